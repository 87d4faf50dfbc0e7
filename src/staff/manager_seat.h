#pragma once

class Club;
class Staff;

/// Whether an assistant would take the team for good. He knows when the job is too big for him.
bool WouldManage(const Staff& assistant, Club& club);
