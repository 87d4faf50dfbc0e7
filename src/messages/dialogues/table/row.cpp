#include "messages/dialogues/table/row.h"

#include "engine/core/enum_names.h"

#include <span>

namespace dialogue
{
namespace
{
using Index = std::array<const Row*, TickerTapeList::kKinds>;

template <std::size_t... Counts>
Index IndexOf(const std::array<Row, Counts>&... tables)
{
    static_assert((Counts + ...) == TickerTapeList::kKinds, "every kind of dialogue needs one row");
    Index index{};
    for (const std::span<const Row> table : {std::span<const Row>(tables)...})
        for (const Row& row : table)
            if (std::exchange(index.at(static_cast<std::size_t>(row.kind)), &row))
                throw std::logic_error("The dialogue " + engine::NameOf(row.kind) + " has two rows");
    return index;
}
}

const Row& RowOf(Kind kind)
{
    static const Index index = IndexOf(kAgents, kAssistant, kBackroom, kBoardOnMoney, kBoardOnPeople, kBoardOnTargets,
                                       kBoardOnTheUser, kCoach, kCoursesAndRetirement, kDealings, kManagerAndUser,
                                       kManagerOnHisJob, kManagerOnTheTeam, kPlayers, kPublic);
    return *index.at(static_cast<std::size_t>(kind));
}
}
