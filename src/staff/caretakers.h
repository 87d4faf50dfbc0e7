#pragma once

#include "engine/core/bytes.h"

class Club;
class Staff;
enum class StaffType;

/// Whoever stands in at the user's club is in no list of people. The staff market's file keeps him, so that the same
/// man is there after loading.
namespace Caretakers
{
std::vector<engine::Bytes> Records();
/// They are called after what they are, in the language of the day.
std::string Name();
/// Before the clubs take their people back.
void Remember(const std::vector<engine::Bytes>& records, int saveVersion);
/// The caretaker who had this seat when the game was saved. None if nobody had.
const Staff* Former(const Club& club, StaffType role);
}
