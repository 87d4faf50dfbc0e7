#include "screens/match_day/before/squad_preview_panel.h"

#include "competitions/competition_manager.h"
#include "competitions/fixtures/fixture_manager.h"
#include "engine/core/numbers.h"
#include "engine/scene/stage.h"
#include "presentation/inks.h"
#include "presentation/news/news_bar.h"
#include "presentation/people/avatar.h"
#include "presentation/sound/sound_manager.h"
#include "screens/match_day/before/club_standing.h"
#include "screens/match_day/match_day_ambient_sound_manager.h"
#include "screens/match_day/side/formation_pitch.h"
#include "staff/desk/staff_notes.h"
#include "ui/kit/motion/entrances.h"
#include "world/records/staff.h"
#include "world/util/utils.h"

/// Before the first league match friendlies are all there is to go by, and then they stay among the rest.
static void ShowForm(View screen, const Club& club)
{
    constexpr int kMatches = 6;
    std::string form;
    bool hasFriendly = false;
    for (const Fixture* match : FixtureManager::GetLastXFixturesForClub(club._clubID, kMatches, false))
    {
        form += match->GetResultFor(&club);
        hasFriendly = hasFriendly || match->_compID == CompetitionID::Friendly;
    }
    ShowClubStanding(screen, club, form);
    screen["friendlies"].Show(hasFriendly && screen["rank"].IsShown());
}

void SquadPreviewPanel::SetTeam(int team)
{
    _step = team == 0 ? MatchDayStep::HomeLineUp : MatchDayStep::AwayLineUp;
    const View screen = *this;
    const MatchSquad& side = TodaysMatch().Side(team);
    ShowForm(screen, *side._club);
    const Ink first = Solid(Utils::HexToColor(side._club->_color1));
    screen["colours"].Tone(Lightness(first) < 0.8f ? first
                                                   : Solid(Utils::HexToColor(side._club->_color2))); // not white
    const std::string formation = Utils::GetFormationString(side.GetFormation(true));
    const bool hasHosts = CompetitionManager::GetHost(TodaysMatch().GetFixture());
    if (hasHosts)
        screen["lineUp"].Term(IsHome() ? "HostsLineUpIn" : "VisitorsLineUpIn", formation);
    else
        screen["lineUp"].Text(formation);
    screen["advance"].Term(hasHosts ? "OnToTheVisitors" : "Continue");
    screen.As<FormationPitch>().ShowEleven(side.GetFormation(true), side._activePlayers);
    BringInEleven();
    if (screen["manager"].Show(side._manager).IsShown())
        screen["manager"].Text(side._manager->_name)["caption"].Text(StaffNotes::TitleOf(*side._manager));
    screen["managerAvatar"].As<Avatar>().SetFromStaff(side._manager);
    screen["substitutes"].Rows(side._reserves, [](View row, const Player* player) {
        row["number"].Text(player->_shirtNumber > 0 ? std::to_string(player->_shirtNumber) : "");
        row["sub"].Text(player->_playerName);
    });
    timetoContinue = timeBeforeContinue;
    ShowCountdown();
    BringIn();
    screen.As<NewsBar>().Startup();

    StopSpeech();
    SoundManager::Get().PlaySoundEffect(SFX::Panelshoosh);
    SoundManager::Get().PlaySoundEffect(lineUpSpeech = GetLineCommentary());
}

/// One by one, from the goalkeeper to the strikers.
void SquadPreviewPanel::BringInEleven()
{
    constexpr float kSecondsBetween = 0.12f;
    float delay = 0;
    for (const PlayerDropZone* zone : View(*this).As<FormationPitch>().Zones())
    {
        engine::Node& marker = zone->GetMarker().GetNode();
        auto* entrance = marker.Get<UIPopupAnimator>();
        UIPopupAnimator& popUp = entrance ? *entrance : marker.Add<UIPopupAnimator>();
        popUp.animationDuration = kSecondsBetween;
        popUp.startDelay = delay += kSecondsBetween;
        View(marker).Show(false).Show(zone->GetPlayer());
    }
}

SFX SquadPreviewPanel::GetLineCommentary() const
{
    using enum SFX;
    return IsHome() ? engine::Random::AnyOf(std::array{com35, com36, com37, com38, com39})
                    : engine::Random::AnyOf(std::array{com42, com43, com44, com45, com46, com47});
}

void SquadPreviewPanel::ActivePanelUpdate()
{
    const auto seconds = static_cast<float>(engine::Time::FrameSeconds());
    MatchDayAmbientSoundManager::Instance().UpdateCrowdSounds(seconds);
    if (timetoContinue <= 0)
        return;
    timetoContinue -= seconds;
    ShowCountdown();
    if (!IsHome())
        Continue();
}

void SquadPreviewPanel::ShowCountdown()
{
    const View screen = *this;
    const int seconds = engine::Truncate(std::ceil(timetoContinue));
    screen["continueText"].Show(seconds > 0).Term(IsHome() ? "Continuein" : "Kickoffin", seconds);
    screen["advance"].Show(IsHome() && seconds <= 0);
}

/// Not before the time is up.
void SquadPreviewPanel::Continue()
{
    if (timetoContinue <= 0)
        MatchDayPanel::Continue();
}

void SquadPreviewPanel::Dismiss(bool calledByManager)
{
    BasePanel::Dismiss(calledByManager);
    StopSpeech();
}

void SquadPreviewPanel::StopSpeech()
{
    if (lineUpSpeech != SFX::COUNT)
        SoundManager::Get().StopSoundEffect(std::exchange(lineUpSpeech, SFX::COUNT));
}
