#pragma once

class UserMoraleData;

/// A chairman is the board: he looks at his manager and the books, and any other board at the user.
float MoodOfBoard(const UserMoraleData& trust);
