#include "screens/match_day/before/end_game_stats_panel.h"

#include "career/desk/daily_login.h"
#include "competitions/competition_manager.h"
#include "competitions/fixtures/fixture_manager.h"
#include "competitions/leagues/league.h"
#include "engine/storage/settings.h"
#include "presentation/emblems/club_badge.h"
#include "presentation/emblems/competition_badge.h"
#include "presentation/highlights/highlight_viewer.h"
#include "presentation/people/avatar.h"
#include "presentation/sound/sound_manager.h"
#include "screens/match_day/before/club_standing.h"
#include "screens/match_day/match_look.h"
#include "squad/morale/user_morale_data.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/score_text.h"
#include "world/util/utils.h"

using engine::Random;
using engine::Settings;

/// Of this season, as no older matches are kept.
static const Fixture* LastMeeting(const Fixture& match)
{
    const FixtureManager::Fixtures played = FixtureManager::GetLastXFixturesForClub(match._homeTeam->_clubID, 0, false);
    const auto found = std::ranges::find_if(played, [&match](const Fixture* earlier) {
        return earlier->_homeTeam == match._awayTeam || earlier->_awayTeam == match._awayTeam;
    });
    return found == played.end() ? nullptr : *found;
}

void EndGameStats_Panel::Bind(engine::Binder& layout)
{
    MatchDayPanel::Bind(layout);
    layout.On("BeginMatch", [this] { TodaysMatch().Done(_step, MatchDayStep::PreMatchPress); });
    layout.On("Simulate", [this] { TodaysMatch().Simulate(_step); });
    layout.On("Highlights", [this](int on) {
        User().highlightMode = on ? RUDUser::HighlightMode::On : RUDUser::HighlightMode::Off;
        ShowHighlightsChoice();
    });
    layout.On("Graphics", [](int fromHighToLow) {
        Settings::SetInt(DailyLogin::graphicsSettingsKey, fromHighToLow);
        Settings::Save();
    });
}

void EndGameStats_Panel::BringIn(bool calledByManager)
{
    BasePanel::BringIn(calledByManager);
    if (!calledByManager)
        return;
    ShowClub(0);
    ShowClub(1);
    ShowOccasion();
    const View screen = *this;
    const Fixture& match = TodaysMatch().GetFixture();
    const bool isFriendly = match._fixtureType == FixtureType::Friendly;
    screen["simulate"].Show(isFriendly || !IsFootballRole(User().userRole));
    screen["beginMatch"].Show(!isFriendly);
    screen["advance"].Term(isFriendly ? "PreviewKickOff" : "Continue");
    ShowHighlightsChoice();
    screen["graphics"].Choose(std::clamp(Settings::GetInt(DailyLogin::graphicsSettingsKey, 1), 0, 2));

    SoundManager::Get().PlaySoundEffect(SFX::Prematchmusic, {.loops = true});
    introAudio = SoundManager::Get().PlayCommentary(GetIntroCommentary(match), false);
}

void EndGameStats_Panel::ActivePanelUpdate()
{
    HighlightViewer::Get().InitialiseVisual();
    View(*this)["advanceBtnsHolder"].Show(!introAudio || !introAudio->IsPlaying());
}

void EndGameStats_Panel::ShowClub(int team)
{
    const View side = View(*this)[team == 0 ? "home" : "away"];
    ShowClubStanding(side, TodaysMatch().GetClub(team), TodaysMatch().GetClub(team).GetForm(5));
    MatchLook::Shirt(side["kit"], team);
}

void EndGameStats_Panel::ShowOccasion()
{
    constexpr const char* kStrictness[] = {"RefereeLenient", "RefereeFair", "RefereeFirm", "RefereeStrict"};
    const View screen = *this;
    Fixture& match = TodaysMatch().GetFixture();
    screen["competitionBadge"].As<CompetitionBadge>().SetCompetition(match._compID);
    screen["competition"].Text(MatchLook::CompetitionOf(match));
    std::vector<View::Fact> facts = {{"PreviewVenue", CompetitionManager::GetFixtureVenue(match)},
                                     {"Attendance", engine::FormatValue(match.GetAttendance(false)).ToText("#,##0")},
                                     {"PreviewDate", Utils::ToLongDateString(match._matchDate)}};
    if (const Fixture* last = LastMeeting(match))
        facts.push_back({"PreviewLastMeeting", last->_homeTeam == match._homeTeam
                                                   ? ScoreText(last->HomeGoals(), last->AwayGoals())
                                                   : ScoreText(last->AwayGoals(), last->HomeGoals())});
    screen["occasion"].Facts(facts);

    const int referee = User().userMessageData.nextMatchReferee;
    const int level = std::clamp(Utils::GetRefereeLevel(referee), 0, 3);
    screen["refereeAvatar"].As<Avatar>().SetFromSeed(Utils::GetRefereeAvatar(referee));
    screen["referee"].Term("PreviewReferee", Utils::GetRefereeName(referee))["caption"].Term(kStrictness[level]);
    screen["refereeStrictness"].Value(level + 1, 4);
}

/// Who skips a match with highlights is shown them at once.
void EndGameStats_Panel::ShowHighlightsChoice() const
{
    const bool areOn = User().highlightMode == RUDUser::HighlightMode::On;
    View(*this)["highlights"].Switch(areOn);
    View(*this)["simulate"].Term(areOn ? "PreviewToTheHighlights" : "PreviewSimulate");
}

SFX EndGameStats_Panel::GetIntroCommentary(const Fixture& fixture)
{
    using enum SFX;
    if (fixture._fixtureType == FixtureType::Friendly)
        return Random::AnyOf(std::array{com10, com12, com3});
    if (fixture._fixtureType != FixtureType::League)
        return Random::AnyOf(std::array{com3, com6, com7, com9, com10, com11, com12, com15});
    const SFX story = GetMatchSpecificIntroCommentary(*MyClub(), fixture);
    if (Random::Below(0, 100) >= 90 && story != COUNT)
        return story;
    return Random::AnyOf(std::array{com3, com4, com5, com6, com7, com8, com9, com10, com11, com12});
}

SFX EndGameStats_Panel::GetMatchSpecificIntroCommentary(const Club& myClub, const Fixture& fixture)
{
    using enum SFX;
    constexpr float kLowSpirits = 35;
    std::vector<SFX> lines;
    const auto offer = [&](bool isTrue, std::initializer_list<SFX> these) {
        if (isTrue)
            lines.insert(lines.end(), these);
    };
    const Club &home = *fixture._homeTeam, &away = *fixture._awayTeam;
    if (const League* league = myClub.GetCurrentLeague(); league && home._leagueInfo.played >= 4)
    {
        const auto isInForm = [](const Club& club) { return club.GetPointsEarnedInLastXGames(3, true) >= 7; };
        offer(std::max(home._leagueRank, away._leagueRank) <= 7, {com15});
        offer(std::min(home._leagueRank, away._leagueRank) >= 13, {com16});
        offer(isInForm(myClub), {com17, com20});
        offer(isInForm(home), {com18});
        offer(isInForm(away), {com19});
        offer(myClub._leagueRank > league->GetTeamCount() - league->GetRelegationCount(true), {com21, com22});
    }
    const Staff* manager = myClub.GetStaffMember(StaffType::Manager);
    const UserMoraleData& mood = User().userMoraleData;
    offer(manager && manager->_morale <= kLowSpirits, {com23});
    offer(mood.boardConfidenceInManager <= kLowSpirits, {com24, com25, com26, &home == &myClub ? com27 : com28});
    offer(mood.fansConfidenceInYou <= kLowSpirits, {com29, com30});
    offer(mood.fansConfidenceInYou <= kLowSpirits && &home == &myClub, {com32});
    offer(mood.fansConfidenceInManager <= kLowSpirits, {com31});
    return lines.empty() ? COUNT : Random::AnyOf(lines);
}
