#pragma once

/// Why a board speaks to the user.
enum class InterviewType { Standard = 0, EmailJob3PlusFive = 1, GameIntroduction = 2, AnyClub = 3, PurchaseClub = 4 };
