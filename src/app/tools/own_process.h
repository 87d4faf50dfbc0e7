#pragma once

#include <functional>

/// Does the work in a copy of this process and waits for it: whatever it changes in memory is gone afterwards.
/// False when the work says so, throws or crashes.
bool InOwnProcess(const std::function<bool()>& work);
