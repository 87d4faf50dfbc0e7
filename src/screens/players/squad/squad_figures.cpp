#include "screens/players/squad/squad_figures.h"

#include "presentation/people/avatar.h"
#include "presentation/players/person_cards.h"
#include "show/staff.h"
#include "squad/match_practice.h"
#include "squad/squad_controller.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/util/utils.h"

#include <cmath>

static std::string AvailableOfAll(const SquadSummary& summary)
{
    return Utils::StringFormat(engine::Terms::Get("SquadSoManyOf"), summary.available, summary.players);
}

void SquadFigures::ShowBrief(View stats, const SquadSummary& summary)
{
    stats.Facts({{"SquadBestEleven", summary.best11Rating},
                 {"SquadAvailable", AvailableOfAll(summary)},
                 {"SquadWeeklyWages", Utils::GetFormattedCurrency(summary.wages)}});
}

void SquadFigures::ShowStrength(View card, Club& club, const SquadSummary& summary)
{
    constexpr const char* kRoles[] = {"SquadKeepersShort", "SquadDefendersShort", "SquadMidfieldersShort",
                                      "SquadForwardsShort"};
    std::vector<View::Point> bars;
    for (const int count : summary.inRole)
        bars.push_back({static_cast<float>(count), engine::Terms::Get(kRoles[bars.size()]), std::to_string(count)});
    card["roles"].Points(std::move(bars));

    const int size = club._squadController->GetMaxPlayers(), most = club._squadController->GetTargetSquadSize();
    card["size"].Term(size > most ? "SquadOverLimit" : "SquadSize", size, most).Style(size > most ? "bad" : "");
    card["overall"].Value(club.GetClubRating());
    card["eleven"].Value(summary.best11Rating);
    card["depth"].Value(summary.depthRating);
}

void SquadFigures::ShowAvailability(View card, const SquadSummary& summary)
{
    const float share =
        100.0f * static_cast<float>(summary.available) / static_cast<float>(std::max(summary.players, 1));
    card["available"].Term("SquadAvailableShare", summary.available, summary.players, share);
    card["share"].Value(share);
    card["short"].Show(summary.IsShortOfPlayers());
    card["absences"].Facts({{"SquadInjured", summary.injured},
                            {"SquadSuspended", summary.suspended},
                            {"SquadLoanedOut", summary.loanedOut},
                            {"SquadContractsExpiring", summary.contractsExpiring}});
}

void SquadFigures::ShowCondition(View card, const SquadSummary& summary)
{
    card.Term(summary.loanedOut > 0 ? "SquadConditionWithLoans" : "Condition");
    card["mood"].Value(summary.morale);
    card["means"].Bars(
        {{"Fitness", std::floor(summary.fitness)}, {"Sharpness", std::ceil(summary.sharpness), kFairSharpness}});
    card["fitnessVerdict"].Term(summary.FitnessVerdict());
    card["sharpnessVerdict"].Term(summary.SharpnessVerdict());
    card["averageAge"].Text(summary.averageAge);
}

void SquadFigures::ShowMoney(View card, const SquadSummary& summary)
{
    card.Term(summary.loanedOut > 0 ? "SquadValueWithLoans" : "SquadValueAndWages");
    card["sums"].Facts({{"TableSquadValue", Utils::GetFormattedCurrency(summary.value)},
                        {"SquadWeeklyWages", Utils::GetFormattedCurrency(summary.wages)},
                        {"SquadAverageWage", Utils::GetFormattedCurrency(summary.averageWage)}});
    if (!card["earner"].Show(summary.highestEarner).IsShown())
        return;
    card["earner"].As<SquadComparerEntry>().SetPlayer(summary.highestEarner);
    card["earner"]["caption"].Term("SquadHighestEarner", Utils::GetFormattedCurrency(summary.highestEarner->Wage()));
}

void SquadFigures::ShowUnder23Manager(View card, const Club& club, SquadList part)
{
    Staff* manager = club.GetStaffMember(StaffType::U23Manager);
    if (!card.Show(manager && part == SquadList::U23).IsShown())
        return;
    card["who"].Text(manager->_name).OnClick([manager] { Show::StaffProfile(manager); });
    card["who"]["caption"].Text(Utils::GetRoleString(StaffType::U23Manager));
    card["face"].As<Avatar>().SetFromStaff(manager);
    card["rating"].Value(manager->GetRating());
    card["habits"].Facts({{"CardPersonality", Utils::GetPersonalityString(manager->_personality)},
                          {"SquadFormation", Utils::GetFormationString(manager->_preferredFormation)},
                          {"Playing Style", Utils::GetPlayingStyleString(manager->GetPreferredPlaystyle(true))}});
}
