#pragma once

enum class DiaryEvent;

/// What the user has paid for an event of his diary, and gets back if it falls through. The event's parameter says so;
/// below 0 it stands for the usual price of planning ahead, unless the club has booked the event by itself.
int GetCoinsPaid(DiaryEvent activity, int param);
