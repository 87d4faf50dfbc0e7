#include "screens/training/youth_academy_panel.h"

#include "engine/core/numbers.h"
#include "engine/text/terms.h"
#include "presentation/emblems/club_badge.h"
#include "presentation/emblems/flag.h"
#include "presentation/players/care_widgets.h"
#include "screens/training/training_look.h"
#include "show/players.h"
#include "squad/squad_controller.h"
#include "squad/youth/youth_manager.h"
#include "transfers/deals/talks.h"
#include "ui/kit/pages/toast.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/util/utils.h"

void YouthAcademyPanel::Bind(engine::Binder& layout)
{
    RefreshingPanel::Bind(layout);
    layout.On("Side", [this] { RefreshPanel(); });
    layout.On("Promote", [this] { OnPromote(); });
    layout.On("Profile", [this] {
        if (selectedPlayer)
            Show::PlayerProfileInList(selectedPlayer, GetYouthPlayers());
    });
}

/// Beside the list there is somebody to look at from the start: in the season's second half the first who has to sign
/// or leave at its end.
void YouthAcademyPanel::BringIn(bool calledByManager)
{
    if (!calledByManager)
        return RefreshingPanel::BringIn(calledByManager);
    constexpr int kHalfAYear = 180;
    const std::vector<Player*> scholars = GetYouthPlayers();
    const auto leaver = std::ranges::find(scholars, Player::kSecondYearScholar, &Player::_clubID);
    const bool isDue = leaver != scholars.end() && DateManager::GetDaysUntilEndOfSeason() < kHalfAYear;
    const int first = isDue ? static_cast<int>(leaver - scholars.begin()) : 0;
    selectedPlayer = scholars.empty() ? nullptr : scholars[first];
    View(*this)["side"].Choose(0);
    View(*this)["both"].Mark("open", false);
    RefreshingPanel::BringIn(calledByManager);
    View(*this)["scholars"].ScrollTo(first);
}

void YouthAcademyPanel::OpenAt(Player* scholar)
{
    BringIn();
    const std::vector<Player*> scholars = GetYouthPlayers();
    const auto place = std::ranges::find(scholars, scholar);
    if (place == scholars.end())
        return;
    OnSelectPlayer(scholar);
    View(*this)["scholars"].ScrollTo(static_cast<int>(place - scholars.begin()));
}

std::vector<Player*> YouthAcademyPanel::GetYouthPlayers()
{
    std::vector<Player*> scholars = YouthManager::GetFirstYearScholars();
    std::ranges::copy(YouthManager::GetSecondYearScholars(), std::back_inserter(scholars));
    return scholars;
}

void YouthAcademyPanel::RefreshPanel()
{
    Club* club = MyClub();
    if (!club)
        return;
    const View screen = *this;
    const std::vector<Player*> scholars = GetYouthPlayers();
    if (std::ranges::count(scholars, selectedPlayer) == 0)
    {
        selectedPlayer = nullptr;
        screen["both"].Mark("open", false);
    }
    screen.Mode(screen["side"].Chosen() == 1 ? "academy" : "scholars").Mark("selected", selectedPlayer);
    screen["page"]["subtitle"].Term("AcademyPlaces", std::ssize(scholars), YouthManager::GetMaxYouthSquadSize());
    screen["scholars"].Rows(scholars, [this](View row, Player* scholar) {
        ShowPlayerInRow(row, *scholar);
        row["year"].Term(scholar->_clubID == Player::kFirstYearScholar ? "AcademyFirstYear" : "AcademySecondYear",
                         scholar->GetAge());
        row.Mark("chosen", scholar == selectedPlayer).OnClick([this, scholar] { OnSelectPlayer(scholar); });
    });
    ShowAcademy(*club);
    if (selectedPlayer)
        ShowScholar(*selectedPlayer, *club);
}

void YouthAcademyPanel::ShowAcademy(Club& club)
{
    const View screen = *this;
    Staff* manager = club.GetStaffMember(StaffType::AcademyManager);
    screen["badge"].As<ClubBadge>().SetBadge(&club);
    screen["recruiting"].As<AcademyManager_Panel>().SetUp();
    screen["academyRating"].Value(manager ? club.GetAcademyRating() : 0);
    TrainingLook::ShowHost(screen["host"], StaffType::AcademyManager);
    screen["managerRating"].Show(manager);
    screen["manager"].Show(manager);
    if (!manager)
        return;
    screen["managerRating"].Value(engine::Truncate(manager->GetRating()));
    screen["manager"].Facts({{"AcademyPersonality", Utils::GetPersonalityString(manager->_personality)},
                             {"AcademyFormation", Utils::GetFormationString(manager->_preferredFormation)},
                             {"Playing Style", Utils::GetPlayingStyleString(manager->GetPreferredPlaystyle(false))}});
}

void YouthAcademyPanel::ShowScholar(Player& scholar, Club& club)
{
    const View card = View(*this)["scholar"];
    const auto whole = [](float value) { return engine::Truncate(value); };
    ShowPlayerInRow(card, scholar);
    card["role"].Term("AcademyRoleAndAge", Player::GetRoleString(scholar._position), scholar.GetAge());
    card["flag"].As<Flag>().SetCountry(scholar._countryID);
    card["nation"].Text(Utils::GetNationality(scholar._countryID));
    card["skills"].Bars({{"Handling", whole(scholar.GetGoalkeeping())},
                         {"Defending", whole(scholar.GetDefending())},
                         {"Passing", whole(scholar.GetMidfielding())},
                         {"Attacking", whole(scholar.GetAttacking())},
                         {"Finishing", whole(scholar.GetFinishing())},
                         {"AcademyCrossing", scholar._crossing},
                         {"AcademyPace", whole(scholar.GetPace())}});
    card["character"].Facts({{"Behaviour", scholar.GetBehaviourString()},
                             {"AcademyPersonality", scholar.GetPersonalityString()},
                             {"AcademyMentality", scholar.GetAggressionString()},
                             {"Playing Style", Utils::GetPlayingStyleString(scholar._preferredPlaystyle)}});
    const YouthManager::FirstContract terms = YouthManager::GetFirstContract(scholar, club);
    const SigningCost cost = terms.Cost();
    card["terms"].Text(Sentence{"AcademyTerms", {Cash(terms.wage), Cash(terms.signingOnFee)}}.Text());
    const SquadController& squad = *club._squadController;
    const int placesLeft = squad.GetTargetSquadSize() - squad.GetMaxPlayers();
    const char* onPlaces = placesLeft > 1 ? nullptr : placesLeft == 1 ? "AcademyFillsSquad" : "AcademySquadIsFull";
    card["cost"].Text(engine::Terms::Join(Sentence{"AcademyCost", {Cash(cost.Total()), Cash(cost.FundsLeft())}}.Text(),
                                          onPlaces ? engine::Terms::Get(onPlaces) : ""));
    card["cost"].Style(cost.IsOverFunds() || onPlaces ? "caption warn" : "caption");
}

void YouthAcademyPanel::OnSelectPlayer(Player* player)
{
    selectedPlayer = player;
    View(*this)["both"].Mark("open", player);
    View(*this)["scholar"]["body"].ScrollTo(0);
    RefreshPanel();
}

void YouthAcademyPanel::OnPromote()
{
    if (!selectedPlayer)
        return;
    YouthManager::Promote(*selectedPlayer);
    Toast::Show(Sentence{"AcademyPromoted", {selectedPlayer->_playerName}}.Text());
    OnSelectPlayer(nullptr);
}
