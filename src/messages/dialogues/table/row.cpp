#include "messages/dialogues/table/row.h"

#include "messages/row_index.h"

namespace dialogue
{
const Row& RowOf(Kind kind)
{
    static const RowIndex<Row, TickerTapeList::kKinds> index(
        kAgents, kAssistant, kBackroom, kBoardOnMoney, kBoardOnPeople, kBoardOnTargets, kBoardOnTheUser, kCoach,
        kCoursesAndRetirement, kDealings, kManagerAndUser, kManagerOnHisJob, kManagerOnTheTeam, kPlayers, kPublic);
    return index.Of(kind);
}
}
