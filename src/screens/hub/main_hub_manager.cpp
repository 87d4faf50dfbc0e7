#include "screens/hub/main_hub_manager.h"

#include "calendar/diary/diary_manager.h"
#include "career/desk/user_requests.h"
#include "engine/scene/screen.h"
#include "goals/achievement_manager.h"
#include "presentation/sound/sound_manager.h"
#include "screens/hub/menus/squad_talks_panel.h"
#include "screens/hub/user_summary.h"
#include "staff/staff_controller.h"
#include "ui/panels/panel_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"

void MainHubManager::Bind(engine::Binder& layout)
{
    LivePage::Bind(layout);
    layout.On("Talks", [] { PanelManager::Open<SquadTalksPanel>(); });
    layout.On("Philosophy", [] { UserRequests::ChangePhilosophy(); });
    layout.On("Resign", [] { UserRequests::Resign(); });
    layout.On("Audio", [this] { OnToggleAudio(); });
}

void MainHubManager::RefreshPanel()
{
    const View screen = *this;
    screen.Mark("employed", MyClub()).Mode(IsFootballRole(User().userRole) ? "coaching" : "directing");
    UserSummary::Show(screen["user"]);
    const bool isPostVacant = MyClub() && MyClub()->_staffController->IsVacant(StaffType::Manager);
    screen["manager"].Term(isPostVacant ? "HubFindManager" : "HubYourManager");
    screen["boosts"].Show(!User().diary.GetBoostsForToday().empty());
    screen["resign"].Show(UserRequests::MayResign());
    screen["display"].Show(!engine::Screen::Modes().empty());
    screen["unclaimed"].Value(AchievementManager::GetNumUnclaimedAchievementRewards());
    UpdateAudioSelection();
}

/// All, effects only, none, and round again.
void MainHubManager::OnToggleAudio()
{
    SoundManager& sound = SoundManager::Get();
    const bool hadEffects = sound.m_bSFXEnabled, hadMusic = sound.m_bMusicEnabled;
    sound.ToggleSFX(!hadEffects || hadMusic);
    sound.ToggleMusic(!hadEffects);
    UpdateAudioSelection();
}

void MainHubManager::UpdateAudioSelection()
{
    const SoundManager& sound = SoundManager::Get();
    const auto [term, icon] = !sound.m_bSFXEnabled    ? std::pair("HubSoundOff", "mute")
                              : sound.m_bMusicEnabled ? std::pair("HubSoundOn", "sound")
                                                      : std::pair("HubEffectsOnly", "sound-low");
    View(*this)["audio"].Term(term).Icon(icon);
}
