/*
 * Compares views by what their shots hold, not by pointer; shots must not be null.
 */
#include "engine/ui/painting/draw_list.h"

#include "engine/space/shot.h"

namespace engine
{
bool DrawList::View::operator==(const View& other) const { return bounds == other.bounds && *shot == *other.shot; }
}
