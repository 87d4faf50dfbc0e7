#include "messages/dialogues/table/row.h"

#include "messages/row_index.h"

namespace dialogue
{
const Row& RowOf(Kind kind)
{
    static const RowIndex<Row> index("src/messages/dialogues/kinds",
                                     {kAgents, kAssistant, kBackroom, kBoardOnMoney, kBoardOnPeople, kBoardOnTargets,
                                      kBoardOnTheUser, kCoach, kCoursesAndRetirement, kDealings, kManagerAndUser,
                                      kManagerOnHisJob, kManagerOnTheTeam, kPlayers, kPublic});
    return index.Of(kind);
}
}
