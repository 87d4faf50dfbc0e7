#include "screens/hub/home_screen_panel.h"

#include "calendar/game_controller.h"
#include "calendar/training/user_training.h"
#include "competitions/competition_manager.h"
#include "competitions/fixtures/fixture_manager.h"
#include "competitions/leagues/league.h"
#include "competitions/overview/rounds.h"
#include "engine/text/terms.h"
#include "finance/club_post.h"
#include "finance/sponsorship_manager.h"
#include "goals/weekly_targets_controller.h"
#include "match/match_day.h"
#include "presentation/emblems/club_badge.h"
#include "presentation/emblems/competition_badge.h"
#include "presentation/sound/sound_manager.h"
#include "screens/hub/home_tiles.h"
#include "screens/hub/unemployment_hub.h"
#include "screens/hub/user_summary.h"
#include "show/career.h"
#include "squad/match_readiness.h"
#include "squad/overview/squad_summary.h"
#include "squad/squad_controller.h"
#include "transfers/loans/loan_desk.h"
#include "ui/panels/panel_manager.h"
#include "world/date_manager.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

void HomeScreen_Panel::GoToHomeScreenPanel()
{
    MyClub() ? PanelManager::Open<HomeScreen_Panel>() : PanelManager::Open<UnemploymentHub>();
}

void HomeScreen_Panel::Bind(engine::Binder& layout)
{
    HubPage::Bind(layout);
    layout.On("TrainingFocus", [](int focus) { User().TrainingFocus = focus; });
    layout.On("HomeClub", [this] { ShowClubOfNextMatch(true); });
    layout.On("AwayClub", [this] { ShowClubOfNextMatch(false); });
}

void HomeScreen_Panel::Created()
{
    HubPage::Created();
    for (Event<>* change : {&GameController::ClubChanged, &DiaryManager::DiaryChanged, &RUDUser::ReputationChanged,
                            &WeeklyTargetsController::TargetsUpdated})
        _events += change->Subscribe([this] { RefreshSoon(); });
}

/// A hub that opens without a club opens on the vacancies.
void HomeScreen_Panel::BringIn(bool calledByManager)
{
    HubPage::BringIn(calledByManager);
    if (!calledByManager || MyClub() || !GameController::Instance())
        return;
    PanelManager::Open<UnemploymentHub>();
    RemoveFromHistory();
    Show::JobScreen();
}

void HomeScreen_Panel::ShowWorld()
{
    Club* club = MyClub();
    if (!club)
        return;
    if (!GameController::Instance()->IsAdvancing())
        ReviewUsersSquad(); // or the squad's pages would name other regulars after new tactics
    const View screen = *this;
    screen["page"]["title"].Text(club->_clubName);
    screen["ownBadge"].As<ClubBadge>().SetBadge(club);
    UserSummary::ShowBriefly(screen["user"]);
    UpdateNextMatch(*club);
    UpdateMatchPrep();
    UpdateShortcuts(*club);
    HomeTiles::Refresh(screen, *club);
}

static void ShowSideOfMatch(View side, const Club* club)
{
    constexpr int kFormMatches = 5;
    side["badge"].As<ClubBadge>().SetBadge(club);
    side["name"].Text(club ? club->_clubName : engine::Terms::Get("HubOpponentsToCome"));
    side["position"].Show(club && club->_leagueInfo.played > 0).Text(club ? club->GetCurrentPositionString() : "");
    side["form"].Form(club ? club->GetForm(kFormMatches) : "");
}

void HomeScreen_Panel::UpdateNextMatch(Club& club)
{
    const View screen = *this;
    const Fixture* next = FixtureManager::GetNextFixtureForClub(&club);
    screen["match"].Show(next);
    screen["noMatch"].Show(!next);
    const League* league = club.GetCurrentLeague();
    const bool isOver = GameController::HasCareerEnded(), waits = league && league->WaitsForPlayoff(club);
    screen["noMatchHeading"].Term(waits ? "RoundPlayoff" : "HubNoMatch");
    screen["noMatchHint"].Term(isOver                                     ? "SaveRefusedCareerOver"
                               : waits                                    ? "HubOpponentsToCome"
                               : DateManager::IsFinalSeasonOfCareerMode() ? "HubLastSeasonOver"
                                                                          : "HubNoMatchHint");
    screen["idleBadge"].As<ClubBadge>().SetBadge(&club);
    screen["ground"].Text(next ? CompetitionManager::GetFixtureVenue(*next) : club.GetGroundName());
    if (!next)
        return;

    const std::string competition = CompetitionManager::GetCompetitionName(next->_compID);
    const std::string round = Rounds::Name(*next);
    const int days = GameController::GetDaysToNextMatch();
    const bool isForfeited = days <= 0 && next->IsCompetitive() && MatchDay::IsLossForced();
    screen["competitionBadge"].As<CompetitionBadge>().SetCompetition(next->_compID);
    screen["competition"].Text(round.empty() || round == competition ? competition : competition + " · " + round);
    for (const char* when : {"when", "whenBriefly"})
        screen[when].Term(isForfeited ? "HubMatchForfeited"
                          : days <= 0 ? "HubMatchToday"
                          : days == 1 ? "HubMatchTomorrow"
                                      : "HubMatchInDays",
                          days);
    screen["matchDate"].Text(Utils::ToDateString(next->GetMatchDate(), "d MMMM"));
    int home = 0, away = 0;
    next->GetAggregateScore(0, 0, home, away);
    screen["tie"].Show(next->IsSecondLegMatch()).Term("LiveAggregate", home, away);
    ShowSideOfMatch(screen["homeSide"], next->_homeTeam);
    ShowSideOfMatch(screen["awaySide"], next->_awayTeam);
}

void HomeScreen_Panel::ShowClubOfNextMatch(bool atHome)
{
    const Fixture* next = FixtureManager::GetNextFixtureForClub(MyClub());
    if (Club* club = !next ? nullptr : atHome ? next->_homeTeam : next->_awayTeam)
        Show::ClubOverview(club);
}

void HomeScreen_Panel::UpdateMatchPrep()
{
    float score = 0;
    const bool isShown =
        GameController::IsPreparingForMatch() && !MatchReadiness::GetGoodMatchPrepItemsWithTotalScore(score).empty();
    const View screen = *this;
    screen["preparation"].Show(isShown);
    screen["venue"].Show(!isShown);
    if (!isShown)
        return;
    screen["preparationBar"].Value(std::max(score, 0.0f), MatchReadiness::maxMatchPrepScore);
    screen["preparationBar"].Style(score >= 60 ? "good" : score >= 30 ? "warn" : "bad"); // as its word changes
    screen["preparationRating"].Text(MatchReadiness::GetMatchPrepStatusString(score));
}

void HomeScreen_Panel::UpdateShortcuts(Club& club)
{
    const UserMessageData& memory = User().userMessageData;
    const bool isEve = GameController::Instance()->IsEveOfMatch();
    const bool mayTrain = isEve && UserTraining::IsPossible();
    const bool hasReport = memory.pendingScoutReport != -1;
    const bool needsTreatment =
        isEve && !memory.managerHandledMatchTreatment &&
        MatchReadiness::DoPlayersNeedPreMatchTreatments(FixtureManager::GetNextFixtureForClub(&club));
    const int injured = club._squadController->GetNumInjuredPlayers();
    const int unclaimed = AchievementManager::GetNumUnclaimedAchievementRewards();
    // Both lapse within days.
    const bool hasSponsor = UserRunsBusiness() && SponsorshipManager::GetNumberPendingSponsorshipOffers() > 0;
    const bool isLapsing = SponsorshipManager::GetNumOffersExpiring() > 0;
    const bool hasBorrower = !User().loanOffers.empty(), isLastDay = LoanDesk::IsAnyLapsingToday();

    const auto showOffers = [](View shortcut, bool isAny, bool isUrgent) {
        return shortcut.Show(isAny).Icon(isUrgent ? "clock" : "handshake").Style(isUrgent ? "warn" : "");
    };
    const View screen = *this;
    screen["takeTraining"].Show(mayTrain);
    for (const View shortcuts : {screen["shortcutsInBar"], screen["shortcutsOnPage"]})
    {
        shortcuts.Show(hasReport || needsTreatment || injured > 0 || unclaimed > 0 || hasSponsor || hasBorrower);
        showOffers(shortcuts["sponsorOffers"], hasSponsor, isLapsing);
        showOffers(shortcuts["loanOffers"], hasBorrower, isLastDay).Term(isLastDay ? "HubLoansLastDay" : "LoanOffers");
        shortcuts["scoutReport"].Show(hasReport);
        shortcuts["treatments"].Show(needsTreatment);
        shortcuts["injured"].Show(injured > 0).Term("HubInjured", injured);
        shortcuts["unclaimed"].Show(unclaimed > 0).Term("HubToClaim", unclaimed);
    }
    for (const auto& [wasThere, isThere] : {std::pair(&_couldTrain, mayTrain), {&_hadReport, hasReport}})
        if (!std::exchange(*wasThere, isThere) && isThere)
            SoundManager::Get().PlaySoundEffect(SFX::panelswish);
}
