#include "squad/tactics/opponent_report.h"

#include "engine/text/terms.h"
#include "squad/squad_controller.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

#include <algorithm>

namespace OpponentReport
{
/// The first of equals.
template <class Better>
static DiarySession BestDrill(Better better)
{
    auto drills = std::views::iota(static_cast<int>(DiarySession::attackingSetPlays),
                                   static_cast<int>(DiarySession::defendingTheBox) + 1) |
                  std::views::transform([](int drill) { return static_cast<DiarySession>(drill); });
    return *std::ranges::min_element(drills, better, Club::GetAITacticsAndTacticalEffectiveness);
}

Club* Pending() { return DataManager::Instance()->FindClub(User().userMessageData.pendingScoutReport); }

/// A scout who is as good as his club finds out everything.
Level GetLevel()
{
    if (User().userMessageData.fullScoutReportPurchased)
        return Level::Full;
    const Staff* scout = MyClub() ? MyClub()->GetStaffMember(StaffType::HeadScout) : nullptr;
    return scout ? static_cast<Level>(std::clamp(scout->GetRating() - MyClub()->GetClubRating() + 3, 1, 3))
                 : Level::Basic;
}

int GetFullScoutReportCost(Level level) { return level == Level::Basic ? 500 : level == Level::Partial ? 300 : 0; }

bool OnPurchaseFullScoutReport()
{
    if (GetLevel() != Level::Full && !User().SpendCoins(GetFullScoutReportCost(GetLevel())))
        return false;
    User().userMessageData.fullScoutReportPurchased = true;
    return true;
}

std::string Rate(DiarySession drill)
{
    const float drilled = Club::GetAITacticsAndTacticalEffectiveness(drill);
    return engine::Terms::Get(drilled >= 1.05f   ? "HealthVerygood"
                              : drilled >= 1     ? "HealthGood"
                              : drilled >= 0.95f ? "HealthOkay"
                                                 : "HealthWeak");
}

DiarySession Strength() { return BestDrill(std::greater()); }
DiarySession Weakness() { return BestDrill(std::less()); }

std::vector<Player*> StarPlayers(const Club& opponent)
{
    std::vector<Player*> players = opponent._squadController->GetPlayers();
    std::ranges::stable_sort(players, std::greater(), [](const Player* player) {
        return std::pair(player->GetAverageMatchRating(), player->_overall);
    });
    players.resize(std::min<std::size_t>(players.size(), 2));
    return players;
}
}
