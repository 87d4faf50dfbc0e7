#include "screens/match_day/selection/team_selection_panel.h"

#include "competitions/competition_manager.h"
#include "engine/text/terms.h"
#include "presentation/emblems/club_badge.h"
#include "presentation/highlights/highlight_viewer.h"
#include "presentation/people/avatar.h"
#include "screens/match_day/advice/opponent_scout_report.h"
#include "screens/match_day/side/team_board.h"
#include "screens/match_day/tactics/formation_choice.h"
#include "screens/match_day/tactics/tactical_selection_panel.h"
#include "squad/planning/squad_advice.h"
#include "ui/kit/pages/toast.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <set>

using engine::Terms;

namespace
{
struct Policy
{
    SelectionPreference preference;
    const char* hint;
};
// In the order of the layout's options.
constexpr Policy kPolicies[] = {{SelectionPreference::Default, "FullStrengthHint"},
                                {SelectionPreference::RestPlayers, "RestingPlayersHint"},
                                {SelectionPreference::RaiseSharpness, "RaiseSharpnessHint"},
                                {SelectionPreference::Tinkerer, "TinkeringHint"}};
constexpr int kOwnSide = std::size(kPolicies); // the last option, which is only shown, never offered

MatchSquad& OurSide() { return TodaysMatch().Side(TodaysMatch().UsersTeam()); }
MatchSquad& TheirSide() { return TodaysMatch().Side(1 - TodaysMatch().UsersTeam()); }

std::set<Player*> MenOf(const MatchSquad& side) { return {side._activePlayers.begin(), side._activePlayers.end()}; }

std::string WordsFor(SideSelection::Refusal refusal)
{
    using enum SideSelection::Refusal;
    if (refusal == ElevenIncomplete)
        return Terms::Get("ElevenIncomplete");
    const int needed = refusal == BenchNotFilled ? SideSelection::kUsualBench : SideSelection::kLeastBench;
    return refusal == None ? "" : Utils::StringFormat(Terms::Get("BenchTooShort"), needed);
}

void ShowRemark(View remark, const Staff* speaker, const std::string& words)
{
    remark["face"].As<Avatar>().SetFromStaff(speaker);
    remark["who"].Text(speaker ? speaker->_name : "");
    remark.Text(words);
}

/// The user's club stands on the left, wherever the match is played.
void CompareSides(View comparison)
{
    const SideRatings ours = SideRatings::Of(OurSide()), theirs = SideRatings::Of(TheirSide());
    comparison["ourBadge"].As<ClubBadge>().SetBadge(OurSide()._club);
    comparison["theirBadge"].As<ClubBadge>().SetBadge(TheirSide()._club);
    comparison["overall"].Versus(ours.overall, theirs.overall);
    comparison["defence"].Versus(ours.defence, theirs.defence);
    comparison["midfield"].Versus(ours.midfield, theirs.midfield);
    comparison["attack"].Versus(ours.attack, theirs.attack);
    comparison["fitness"].Versus(ours.fitness, theirs.fitness, engine::Terms::Get("SquadPerCent"));
    const Club &us = *OurSide()._club, &them = *TheirSide()._club;
    comparison["xG"].Show(us._seasonStats.played > 0 && them._seasonStats.played > 0); // friendlies don't count
    comparison["xG"].Versus(us.GetAverageXG(), them.GetAverageXG(), "{0, number, 0.00}");
}
}

void TeamSelection_Panel::Bind(engine::Binder& layout)
{
    MatchDayPanel::Bind(layout);
    layout.On("MakeChanges", [this] { MakeChanges(); });
    layout.On("ToggleTeams", [this] { OnToggleTeams(); });
    layout.On("Tactics", [this] { OnTactics(); });
    layout.On("More", [] { PanelManager::Open<TeamSelectPopUp>(); });
    layout.On("Autopick", [this] {
        _selection->Autopick();
        Refresh();
    });
    View(*this).As<TeamBoard>().moved = [this](TeamSheet::Place from, TeamSheet::Place to) {
        _selection->Move(from, to);
        Refresh();
    };
}

void TeamSelection_Panel::BringIn(bool calledByManager)
{
    BasePanel::BringIn(calledByManager);
    if (!calledByManager)
        return;
    HighlightViewer::Get().InitialiseVisual();
    _selection.emplace(OurSide(), TodaysMatch().GetFixture());
    _isEditing = IsFootballRole(User().userRole);
    Refresh();
    if (!_isEditing && !TodaysMatch().IsUnder23())
        PanelManager::Open<TeamSelectPopUp>();
}

void TeamSelection_Panel::Confirm()
{
    if (_selection->Check() != SideSelection::Refusal::None || TodaysMatch().CurrentStep() != _step)
        return;
    _selection->Sheet().ApplyTo(OurSide());
    TodaysMatch().preMatchMeddlingCost = _selection->GetChangesCost();
    TodaysMatch().Done(_step);
}

void TeamSelection_Panel::MakeChanges()
{
    _isEditing = showingYourClub = true;
    Refresh();
}

void TeamSelection_Panel::OnToggleTeams()
{
    showingYourClub = !showingYourClub;
    Refresh();
    PlayPanelAnimator();
}

void TeamSelection_Panel::OnTactics()
{
    PanelManager::Get<TacticalSelectionPanel>()->OnChangeTacticsPreMatch(*_selection, [this] { Refresh(); });
}

void TeamSelection_Panel::Refresh()
{
    const View screen = *this;
    const MatchDay_Controller& day = TodaysMatch();
    screen.Mark("editing", _isEditing && showingYourClub).Mark("first-team", !day.IsUnder23());
    if (const Club* host = CompetitionManager::GetHost(day.GetFixture()))
        screen["page"]["subtitle"].Term(host == MyClub() ? "AtHomeTo" : "AwayTo", TheirSide()._club->_clubName);
    else
        screen["page"]["subtitle"].Term("NewsBarFixture", day.GetClub(0)._clubName, day.GetClub(1)._clubName);
    screen["toggleTeams"].Term(showingYourClub ? "Opponent" : "YourTeam").Icon(showingYourClub ? "scout" : "shirt");
    showingYourClub ? ShowOwnSide() : ShowOpponents();
    if (!day.IsUnder23())
    {
        ShowManagersRemark(screen["managerSpeech"]);
        ShowOptions(screen["options"]);
    }
    screen["tactics"].Show(_isEditing && showingYourClub && !day.IsUnder23());
    OfferChanges(screen["makeChanges"]);
    const SideSelection::Refusal refusal = _selection->Check();
    screen["advance"].OffUnless(refusal == SideSelection::Refusal::None, WordsFor(refusal));
    if (auto* popUp = PanelManager::GetShown<TeamSelectPopUp>())
        popUp->Refresh();
}

void TeamSelection_Panel::ShowOwnSide()
{
    using enum TeamBoard::Use;
    const View screen = *this;
    const TeamSheet sheet = _selection->Sheet();
    const FormationID formation = OurSide().GetFormation(true);
    screen.As<TeamBoard>().Show(sheet, formation, SideRatings::Of(OurSide()),
                                !_isEditing                 ? Watching
                                : TodaysMatch().IsUnder23() ? Swapping
                                                            : Selecting);
    const bool hasKeeper = OurSide().IsSubAvailable(PlayingPosition::GK) || sheet.bench.empty();
    screen["board"]["benchNote"].Term(!hasKeeper                  ? "NoGoalkeeperOnBench"
                                      : TodaysMatch().IsUnder23() ? "SubstitutesNamed"
                                                                  : "SubstitutesNamedAndLeftOut",
                                      sheet.bench.size(), sheet.unpicked.size());
    screen["board"]["benchNote"].Style(hasKeeper ? "" : "warn");
    screen["formation"].Usable(_isEditing).As<FormationPicker>().Show(formation, [this](FormationID chosen) {
        _selection->SetFormation(chosen);
        Refresh();
    });
    CompareSides(screen["strength"]);
}

void TeamSelection_Panel::ShowOpponents()
{
    const View screen = *this;
    const MatchSquad& theirs = TheirSide();
    const FormationID formation = theirs.GetFormation(false);
    screen.As<TeamBoard>().ShowStrangers(
        formation, theirs._club->_squadController->GetPredictedLineup(TodaysMatch().GetFixture()._compID, formation));
    ShowScoutsRemark(screen["scoutSpeech"], theirs);
    CompareSides(screen["comparison"]);
    screen.As<OpponentScoutReportComponent>().SetUpDisplay(*theirs._club);
}

void TeamSelection_Panel::ShowManagersRemark(View remark) const
{
    ShowRemark(remark, SquadAdvice::Adviser(*OurSide()._club), _selection->ManagersRemark());
}

void TeamSelection_Panel::ShowOptions(View options)
{
    options.Show(_isEditing && showingYourClub);
    const Policy* policy = std::ranges::find(kPolicies, _selection->Policy(), &Policy::preference);
    const bool isOwnSide = _selection->IsHandPicked(), isKnown = policy != std::end(kPolicies);
    options["policyHint"].Show(isOwnSide || isKnown);
    if (isOwnSide || isKnown)
        options["policyHint"].Term(isOwnSide ? "OwnSideHint" : policy->hint);
    options["policy"].Choose(isOwnSide ? kOwnSide : isKnown ? static_cast<int>(policy - kPolicies) : -1);
    options["policy"].OnChange([this](int index) {
        const std::set<Player*> before = MenOf(OurSide());
        _selection->SetPolicy(kPolicies[index].preference);
        Refresh();
        if (MenOf(OurSide()) == before)
            Toast::Show(Terms::Get("PolicySameEleven"));
    });
    options.Mark("crowded", _selection->CanUseLastMatchTactics() && _selection->CanSetAsDefaultTactics());
    options["lastGameTactics"].Show(_selection->CanUseLastMatchTactics()).OnClick([this] {
        _selection->UseLastMatchTactics();
        Refresh();
    });
    options["setAsDefaultTactics"].Show(_selection->CanSetAsDefaultTactics()).OnClick([this] {
        _selection->SetAsDefaultTactics();
        Toast::Show(Terms::Get("UsualTacticsSaved"));
        Refresh();
    });
}

void TeamSelection_Panel::OfferChanges(View button) const
{
    button.Show(!_isEditing && !TodaysMatch().IsUnder23());
    button.OffUnless(!TodaysMatch().IsSelectionLeftToManager(), Terms::Get("SelectionLeftToManager"));
}

void TeamSelectPopUp::Bind(engine::Binder& layout)
{
    BasePanel::Bind(layout);
    layout.On("MakeChanges", [this] {
        PanelManager::Get<TeamSelection_Panel>()->MakeChanges();
        Dismiss();
    });
}

void TeamSelectPopUp::BringIn(bool calledByManager)
{
    BasePanel::BringIn(calledByManager);
    if (calledByManager)
        Refresh();
}

void TeamSelectPopUp::Refresh()
{
    const View popUp = *this;
    TeamSelection_Panel& selection = *PanelManager::Get<TeamSelection_Panel>();
    selection.ShowManagersRemark(popUp["managerSpeech"]);
    selection.ShowOptions(popUp["options"]);
    selection.OfferChanges(popUp["makeChanges"]);
}
