#include "screens/goals/awards/season_awards_panel.h"

#include "competitions/competition_manager.h"
#include "goals/awards/season_awards.h"
#include "messages/ticker_tape_list.h"
#include "presentation/emblems/competition_badge.h"
#include "presentation/emblems/trophy_manager.h"
#include "presentation/people/avatar.h"
#include "screens/goals/awards/award_rows.h"
#include "show/hub.h"
#include "show/notices.h"
#include "world/date_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/util/utils.h"

namespace
{
void SetCompetition(View card, CompetitionID id)
{
    card["trophy"].As<TrophyManager>().SetCompetition(id);
    card["compBadge"].As<CompetitionBadge>().SetCompetition(id);
    card["competition"].Text(CompetitionManager::GetCompetitionName(id));
    card["undecided"].Show(!ShowWinner(card["winner"], AwardsCeremony::WinnerOf(id)).IsShown());

    const League* league = CompetitionManager::GetLeagueByID(id);
    const SeasonAwards best = league ? SeasonAwards::GetBestOfLeagueWinners(*league) : SeasonAwards();
    card["people"].Show(league);
    ShowWinner(card["manager"], best.manager);
    ShowWinner(card["topScorer"], best.topScorer);
    ShowWinner(card["bestPlayer"], best.bestPlayer);
    ShowWinner(card["bestYoungPlayer"], best.bestYoungPlayer);
}

void SetPlayerOfTheYear(View card, Player* player, int place)
{
    constexpr const char* kMedals[AwardsCeremony::starPlayersToShow] = {"first", "second", "third"};
    const PlayerSeasonStats& season = player->_seasonStats;
    card.Mode(kMedals[place]);
    card["place"].Text(place + 1);
    ShowWinner(card["player"], player);
    card["picture"].As<Avatar>().SetFromPlayer(player);
    card["rating"].Value(player->GetRoundedOverallRating());
    card["season"].Facts({{"AwardsMatches", season._matchesPlayed},
                          {"AwardsGoals", season._leagueGoals + season._nlGoals},
                          {"AwardsAssists", season._assists},
                          {"AwardsStarPlayer", season._starPlayer}});
}
}

void SeasonAwardsPanel::Bind(engine::Binder& layout)
{
    BasePanel::Bind(layout);
    layout.On("Next", [this] { OnNext(); });
    layout.On("Skip", [this] { OnSkip(); });
    layout.On("Hurry", [this] { View(*this)["speechText"].FinishTyping(); });
}

bool SeasonAwardsPanel::TakeTurn()
{
    if (!IsActive() && AwardsCeremony::AreAwardsPending())
        BringIn();
    return IsActive();
}

void SeasonAwardsPanel::BringIn(bool calledByManager)
{
    BasePanel::BringIn(calledByManager);
    if (!calledByManager)
        return;
    _programme = AwardsCeremony::Programme();
    View(*this)["host"].As<Avatar>().SetFromSeed(Utils::GetMediaRelationsAvatar());
    ShowSlide(_programme.at(_shown));
}

void SeasonAwardsPanel::ShowSlide(const AwardsCeremony::Slide& slide)
{
    const View screen = *this;
    const bool isOfPlayers = slide.awardState == AwardsCeremony::AwardState::PlayerOfTheYearAwards;
    const auto players =
        isOfPlayers ? SeasonAwards::GetPlayersOfTheYear(AwardsCeremony::starPlayersToShow) : std::vector<Player*>();
    screen.Mark("intro", slide.awardState == AwardsCeremony::AwardState::Intro);
    screen["poty"].Show(!players.empty()).Rows(players, SetPlayerOfTheYear);
    screen["noPlayers"].Show(isOfPlayers && players.empty());
    screen["competitions"].Show(!isOfPlayers).Rows(slide.competitions, SetCompetition);
    screen["page"]["subtitle"].Text(slide.country == Country::Count ? "" : Utils::GetCountryString(slide.country));
    screen["page"]["body"].ScrollTo(0);
    screen["slides"].Term("AwardsSlideOfAll", _shown + 1, _programme.size());
    screen["skipButton"].Show(_shown + 1 < _programme.size());
    screen["nextButton"].Term(_shown + 1 < _programme.size() ? "AwardsNext" : "AwardsFinish");
    const std::string words = slide.GetDisplayText();
    screen.Mark("spoken", words.empty());
    if (screen["speechText"].Show(!words.empty()).IsShown())
        screen["speechText"].Type(words, timeToNextLetter, [screen] { screen.Mark("spoken"); });
}

void SeasonAwardsPanel::OnNext()
{
    if (_shown + 1 < _programme.size())
        ShowSlide(_programme.at(++_shown));
    else
        GoBack();
}

void SeasonAwardsPanel::OnSkip()
{
    GoBack();
    Show::HomeScreen();
}

void SeasonAwardsPanel::GoBack()
{
    AwardsCeremony::awardsPending = false;
    _shown = 0;
    BasePanel::GoBack();
}

/// Whoever only looks at a champion's table finds the ceremony where he left it when he comes home.
void SeasonAwardsPanel::DismissCompleteEvent()
{
    BasePanel::DismissCompleteEvent();
    if (AwardsCeremony::AreAwardsPending())
        return;
    if (DateManager::IsFinalSeasonOfCareerMode())
        Show::NotifiedSave(); // from now on the career opens at its end
    TickerTapeList::ShowNextMessage();
}
