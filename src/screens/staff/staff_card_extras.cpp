#include "screens/staff/staff_card_extras.h"

#include "calendar/diary/diary_manager.h"
#include "calendar/training/training_texts.h"
#include "engine/core/numbers.h"
#include "finance/finance_controller.h"
#include "goals/store_manager.h"
#include "presentation/money/money_views.h"
#include "presentation/players/care_widgets.h"
#include "presentation/players/person_cards.h"
#include "presentation/players/player_advice_display.h"
#include "presentation/scouting/scout_widgets.h"
#include "show/players.h"
#include "squad/match_practice.h"
#include "squad/squad_controller.h"
#include "staff/desk/manager_meeting.h"
#include "staff/desk/own_staff.h"
#include "staff/desk/staff_notes.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <cmath>

namespace
{
std::vector<View::Bar> AttributesOf(const Staff& person)
{
    const float values[] = {person._attribute1, person._attribute2, person._attribute3, person._attribute4,
                            person._attribute5};
    const auto named = [&](std::initializer_list<const char*> terms) {
        std::vector<View::Bar> bars;
        for (const char* term : terms)
            bars.push_back({term, std::trunc(values[bars.size()])});
        return bars;
    };
    switch (person.GetStaffType())
    {
    case StaffType::Manager:
        return named({"StaffReputation", "StaffTactical", "StaffDevelopment", "StaffCoaching", "StaffManManagement"});
    case StaffType::HeadCoach:
        return named({"StaffGoalkeeping", "StaffDefence", "StaffMidfield", "StaffAttack", "StaffSetPieces"});
    case StaffType::HeadScout:
        return named({"StaffScoutsAtHome", "StaffScoutsAbroad", "StaffScoutsYouth"});
    default:
        return {};
    }
}

/// The finer points are known only of the user's own manager.
std::vector<View::Fact> TacticsOf(const Staff& person)
{
    std::vector<View::Fact> facts = {{"StaffManner", Utils::GetPersonalityString(person._personality)},
                                     {"StaffStyle", Utils::GetPlayingStyleString(person.GetPreferredPlaystyle(true))},
                                     {"StaffFormation", Utils::GetFormationString(person._preferredFormation)},
                                     {"StaffMentality", Utils::GetMentalityString(person._mentality)},
                                     {"StaffDefending", Utils::GetTacticString(person._tactic)}};
    if (person.GetStaffType() != StaffType::Manager)
        return facts;
    if (const FormationID second = person.GetSecondaryFormation(); second != FormationID::Count)
        facts.push_back({"StaffSecondFormation", Utils::GetFormationString(second)});
    const bool isOurManager = OwnStaff::IsOwn(person) && person._position == StaffType::Manager;
    facts.push_back({"StaffSelection", Utils::GetSelectionPolicyString(
                                           isOurManager ? ManagerMeeting::PolicyInForce(person)
                                                        : static_cast<SelectionPreference>(person._selection))});
    if (isOurManager)
        facts.insert(facts.end(), {{"StaffBuildUp", Utils::GetBuildTacticString(person.GetBuildTactic())},
                                   {"StaffChances", Utils::GetCreateTacticString(person.GetCreateTactic())},
                                   {"StaffExploit", Utils::GetExploitTacticString(person._exploitTactic)},
                                   {"StaffFinalThird", Utils::GetFinal3rdTacticString(person._final3rdTactic)},
                                   {"StaffShooting", Utils::GetShootingTacticString(person._shootingTactic)}});
    return facts;
}

/// A club counts from his first match.
void ShowCareer(View card, const StaffCareerStats& career)
{
    const int won = career._matchesWon, drawn = career._matchesDrawn, lost = career._matchesLost;
    const int games = won + drawn + lost;
    const double points = kPointsForWin * won + drawn;
    card.Term("StaffCareerSince", DateManager::GetGameStartDate().Year());
    card["tally"].Facts({{"StaffGames", games}, {"StaffWon", won}, {"StaffDrawn", drawn}, {"StaffLost", lost}});
    card["honours"].Facts(
        {{"StaffPointsPerGame", games ? Utils::StringFormat("{0, number, 0.0}", points / games) : "0"},
         {"StaffWinRate", engine::PerCent(games ? 100 * won / games : 0)},
         {"StaffTitles", career._leaguesWon},
         {"StaffCups", career._cupsWon},
         {"StaffPromotions", career._promotions},
         {"StaffRelegations", career._relegations},
         {"StaffClubsManaged", games ? career._clubsManaged : 0},
         {"StaffMonthlyAwards", career._managerOfTheMonthAwards}});
}

void ShowRecordAtClub(View card, const Club&)
{
    const ClubRecord record = User()._currentManagerRecords.value_or(ClubRecord());
    const double perGame = record._leaguePlayed ? static_cast<double>(record._points) / record._leaguePlayed : 0;
    card["results"].Facts({{"StaffGames", record._played},
                           {"StaffWon", record._won},
                           {"StaffDrawn", record._drawn},
                           {"StaffLost", record._lost},
                           {"StaffLeaguePointsPerGame", Utils::StringFormat("{0, number, 0.0}", perGame)}});
    card["resultsInBrief"].Term("StaffResultsInBrief", record._played, record._won, record._drawn, record._lost,
                                perGame);
}

void ShowTraining(View card, const Club& club)
{
    constexpr int kFocuses = static_cast<int>(TrainingFocus::Condition) + 1, kIntensities = 3;
    const SquadController& squad = *club._squadController;
    card["focus"].Options(std::views::iota(0, kFocuses), GetTrainingFocusText);
    card["focus"].Choose(std::clamp(User().TrainingFocus, 0, kFocuses - 1));
    card["intensity"].Options(std::views::iota(0, kIntensities), GetTrainingIntensityString);
    card["intensity"].Choose(User().trainingIntensity);
    card["shape"].Bars({{"Sharpness", squad.GetAverageSquadSharpness(), kFairSharpness},
                        {"Fitness", squad.GetAverageSquadCondition()}});
    card["injured"].Text(squad.GetNumInjuredPlayers());
}

void ShowInjuries(View card, const Club& club)
{
    card["players"].Rows(club._squadController->GetInjuredPlayers(),
                         [](View row, Player* player) { row.As<InjuredPlayerBtn>().SetPlayer(player, true); });
    card["rehab"].Show(OwnStaff::IsSquadRehabOnOffer());
}

/// Of the first team all whom he speaks of before a match. A programme would help most of the others, too, so that
/// only those who worry him are listed.
void ShowShortOf(View rows, const Club& club, float Player::*quality, float enoughForFirstTeam,
                 PlayerAdvice_Display::AdviceDisplayType kind)
{
    constexpr float kWorrying = 70;
    const auto isShort = [=](const Player* player) {
        const bool isFirstTeam = player->_squadStatus == SquadStatus::FirstString;
        return !player->IsInjured() && player->*quality < (isFirstTeam ? enoughForFirstTeam : kWorrying);
    };
    rows.Rows(club._squadController->_allPlayers | std::views::filter(isShort),
              [kind](View row, Player* player) { row.As<PlayerAdvice_Display>().SetPlayer(player, kind); });
}

void ShowScience(View cards, const Club& club)
{
    using enum PlayerAdvice_Display::AdviceDisplayType;
    ShowShortOf(cards["unfit"], club, &Player::_fitness, StoreManager::fitnessRequiredForBoost, Fitness);
    ShowShortOf(cards["rusty"], club, &Player::_matchSharpness, StoreManager::sharpnessRequiredForBoost, Sharpness);
}

void ShowCommerce(View card, const Club& club)
{
    const FinanceController& money = *club._financeController;
    card["figures"].Facts(
        {{"StaffSponsorship", Utils::GetFormattedCurrency(money.GetSponsorshipRevenue(SponsorshipType::Max, true))},
         {"StaffCommerce", Utils::GetFormattedCurrency(std::int64_t{52} * money.GetWeeklyCommercialIncome())},
         MoneyViews::AverageFact("StaffGate", money.GetGateReceiptsPerGame()),
         MoneyViews::AverageFact("StaffMerchandise", money.GetMerchRevenuePerGame()),
         MoneyViews::AverageFact("StaffTicket", money.GetAverageTicketPrice()),
         {"StaffFans", Utils::StringFormat("{0, number, integer}", club._fanbase)}});
}

void ShowUnder23s(View card, const Club& club)
{
    const std::vector<Player*> squad = club._squadController->GetU23Squad();
    card["prospects"].Rows(squad, [squad](View row, Player* player) {
        row.As<SquadComparerEntry>().SetPlayer(player);
        row.OnClick([=] { Show::PlayerProfileInList(player, squad); });
    });
}
}

void StaffCardExtras::ShowAbilities(View card, const Staff& person)
{
    constexpr int kAbilityTab = 1;
    const bool hasAbilities = StaffNotes::IsFootballMan(person);
    const View tabs = card["tabs"];
    tabs.Option(kAbilityTab).Show(hasAbilities);
    tabs.Choose(hasAbilities || tabs.Chosen() != kAbilityTab ? tabs.Chosen() : 0);
    card["attributes"].Bars(AttributesOf(person));
    card["tactics"].Facts(TacticsOf(person));
    if (card["career"].Show(person.GetStaffRole(true) == StaffType::Manager).IsShown())
        ShowCareer(card["career"], person._careerStats);
}

void StaffCardExtras::ShowWork(View card, Staff& person, bool isOwn)
{
    const auto part = [&](const char* id, bool isHis, auto fill) {
        if (card[id].Show(isOwn && isHis).IsShown())
            fill(card[id], *MyClub());
    };
    const StaffType role = person._position;
    part("record", role == StaffType::Manager, ShowRecordAtClub);
    part("training", role == StaffType::HeadCoach, ShowTraining);
    part("injuries", role == StaffType::Physiotherapist, ShowInjuries);
    part("science", role == StaffType::SportsScientist, ShowScience);
    part("commerce", role == StaffType::CommercialManager, ShowCommerce);
    part("under23s", role == StaffType::U23Manager, ShowUnder23s);
    part("academy", role == StaffType::AcademyManager,
         [](View card, const Club&) { card.As<AcademyManager_Panel>().SetUp(); });
    part("scouting", person.GetStaffType() == StaffType::HeadScout, [role](View cards, const Club&) {
        cards["search"].As<SearchDisplay>().SetSearch(role);
        cards["reports"].As<ScoutedPlayersCard>().SetupScoutedPlayers();
    });

    card["playingStyle"].Show(isOwn && role == StaffType::HeadCoach && OwnStaff::IsEmployee(person) &&
                              !User().ForceCoachToMatchYourPlayStyle);
    const std::vector<std::string> remarks = isOwn ? StaffNotes::Remarks(person) : std::vector<std::string>();
    card["says"].Show(!remarks.empty());
    card["remarks"].Rows(remarks, [](View line, const std::string& remark) { line.Text(remark); });
}
