#pragma once

#include "engine/core/bytes.h"

class Club;
class Staff;
enum class StaffType;

/// Whoever stands in at a club is in no list of people, and neither is the user himself in the dugout. The staff
/// market's file keeps them, so that the same men are there after loading.
namespace Caretakers
{
std::vector<engine::Bytes> Records();
/// They are called after what they are, in the language of the day.
std::string Name();
/// Before the clubs take their people back.
void Remember(const std::vector<engine::Bytes>& records, int saveVersion);
/// Older saves don't tell who stood in where.
bool AreKnown();
/// The caretaker who had this seat when the game was saved. None if nobody had.
const Staff* Former(const Club& club, StaffType role);

/// What a letter or a talk keeps in place of the id that he doesn't have: a number for his seat.
int SeatOf(const Staff& caretaker);
bool IsSeat(int staffID);
/// Whoever has it now, caretaker or not.
Staff* HolderOf(int seat);
}
