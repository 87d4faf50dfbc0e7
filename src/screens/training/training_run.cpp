#include "engine/core/numbers.h"
#include "engine/core/random.h"
#include "engine/scene/stage.h"
#include "engine/text/terms.h"
#include "engine/ui/layout/theme.h"
#include "presentation/people/avatar.h"
#include "presentation/players/care_widgets.h"
#include "screens/training/take_training_panel.h"
#include "screens/training/training_look.h"
#include "show/players.h"
#include "ui/kit/figures/sketch.h"
#include "world/util/utils.h"

#include <numbers>

namespace
{
constexpr float kSessionSeconds = 3, kSecondsBeforeReport = 2;
constexpr int kStages = 4; // something may be announced after each fifth of a session

struct Announcement
{
    std::string text;
    const char* icon;
    float benefit;
    SFX setback = SFX::upliftingsound;
};

std::vector<Announcement> AnnouncementsOf(DiarySession session, const SessionEffect& effect)
{
    const auto change = [](const char* term, float by) {
        return Utils::StringFormat(engine::Terms::Get(term), TrainingLook::Signed(by));
    };
    std::vector<Announcement> all = {
        {change("DiaryFitness", -effect.intensity), "pulse", -effect.intensity, SFX::blow},
        {change("DiarySharpness", effect.sharpness), "bolt", effect.sharpness},
        {engine::Terms::Get("Morale"), effect.morale > 0 ? "thumb-up" : "thumb-down", effect.morale, SFX::RepReduction},
        {DiaryManager::GetDiarySessionDetails(session), "board", effect.tactical},
        {DiaryManager::GetDiarySessionDetails(session), "star", DiaryManager::IsSpecialistTraining(session) ? 1.0f : 0},
    };
    std::erase_if(all, [](const Announcement& each) { return each.benefit == 0; });
    return all;
}

/// In whole points. A change that rounds to none has no figure, as a 0 would deny it.
void ShowChange(View figure, float change)
{
    const float whole = engine::Rounded(change);
    figure.Text(whole == 0 ? "" : TrainingLook::Signed(whole)).Style(whole > 0 ? "good" : "warn");
}
}

void TakeTrainingPanel::ActivePanelUpdate()
{
    if (!IsShown())
        return;
    timeInState += static_cast<float>(engine::Time::FrameSeconds());
    if (trainingState == TrainingState::reportDelay && timeInState >= kSecondsBeforeReport)
        SetState(TrainingState::finished);
    if (trainingState != TrainingState::inProgress)
        return;
    if (timeInState >= kSessionSeconds)
        return StartNextSession();
    if (timeInState >= kSessionSeconds * (_stage + 1) / (kStages + 1))
        ShowTrainingProgress(++_stage);
    ShowProgress();
}

void TakeTrainingPanel::StartNextSession()
{
    StopSessionSound();
    const int slots = static_cast<int>(_day.slots.size());
    do
        ++currentTrainingSession;
    while (currentTrainingSession < slots && _day.slots[currentTrainingSession].session == DiarySession::none);
    timeInState = 0;
    _stage = 0;
    ShowProgress();
    const View call = View(*this)["call"].Mark("announced", false);
    if (currentTrainingSession == slots)
        return SetState(TrainingState::reportDelay);

    constexpr SFX kSessionSounds[] = {SFX::session1, SFX::session2, SFX::session3, SFX::session4};
    const TrainingSlot& slot = _day.slots[currentTrainingSession];
    const bool isJourney = DiaryManager::IsTravelSession(slot.session);
    lastTrainingAudio = isJourney ? SFX::travel : engine::Random::AnyOf(kSessionSounds);
    SoundManager::Get().PlaySoundEffect(*lastTrainingAudio);
    _playersOut = isJourney ? 0 : static_cast<int>(slot.players.empty() ? _day.work.size() : slot.players.size());
    call["said"].Text(DiaryManager::GetDiarySessionDetails(slot.session));
    std::vector<Player*> pupils;
    for (const UserTraining::Work& his : _day.work)
        if (DiaryManager::IsSpecialistTraining(slot.session) && std::ranges::count(slot.players, his.player->_pID) > 0)
            pupils.push_back(his.player);
    call["pupils"].Rows(pupils, [](View face, Player* pupil) { face.As<Avatar>().SetFromPlayer(pupil); });
}

void TakeTrainingPanel::StopSessionSound()
{
    if (const std::optional<SFX> sound = std::exchange(lastTrainingAudio, std::nullopt))
        SoundManager::Get().StopSoundEffect(*sound);
}

void TakeTrainingPanel::ShowProgress()
{
    View(*this)["order"].Rows(_day.slots, [this](View row, const TrainingSlot& slot, int index) {
        const bool isOver = index < currentTrainingSession;
        row.Show(slot.session != DiarySession::none).Mark("over", isOver);
        TrainingLook::ShowSign(row["kind"], slot.session);
        row["session"].Text(DiaryManager::GetDiarySessionDetails(slot.session));
        row["done"].Value(isOver                            ? kSessionSeconds
                          : index == currentTrainingSession ? timeInState
                                                            : 0,
                          kSessionSeconds);
    });
}

void TakeTrainingPanel::ShowTrainingProgress(int trainingStage)
{
    // Which effect is announced at which stage, by how many the session has; 0 for none.
    constexpr int kAnnounced[][kStages] = {{}, {1}, {1, 0, 2}, {1, 2, 0, 3}, {1, 2, 3, 4}};
    const DiarySession session = _day.slots[currentTrainingSession].session;
    const auto all = AnnouncementsOf(session, DiaryManager::GetSessionEffect(session, _day.trainingReplacingDayOff));
    const int number = kAnnounced[all.size()][trainingStage - 1];
    if (number == 0)
        return;
    const Announcement& news = all[number - 1];
    const View call = View(*this)["call"].Mark("announced");
    call["said"].Text(news.text);
    call["effect"].Icon(news.icon);
    call["way"].Icon(news.benefit > 0 ? "arrow-up" : "arrow-down").Style(news.benefit > 0 ? "good" : "bad");
    if (!DiaryManager::IsTravelSession(session))
        SoundManager::Get().PlaySoundEffect(news.benefit > 0 ? SFX::upliftingsound : news.setback);
}

/// The players circle in groups and pass a ball across, the faster the harder the session.
void TakeTrainingPanel::DrawSession(const Sketch& pitch) const
{
    constexpr int kInGroup = 7;
    constexpr glm::vec2 kGrounds[] = {{0.5f, 0.5f}, {0.22f, 0.3f}, {0.78f, 0.7f}, {0.22f, 0.74f}, {0.78f, 0.26f}};
    constexpr glm::vec2 kRing = {0.09f, 0.14f};
    if (trainingState != TrainingState::inProgress)
        return;
    const float intensity = DiaryManager::GetSessionEffect(_day.slots[currentTrainingSession].session).intensity;
    const float effort = std::max(intensity, 0.0f) * timeInState;
    for (int group = 0; group < std::ssize(kGrounds) && group * kInGroup < _playersOut; ++group)
    {
        const int players = std::min(_playersOut - group * kInGroup, kInGroup);
        const auto spotOf = [&](int player) {
            const float angle = 2 * std::numbers::pi_v<float> * player / players + effort / 4 + group;
            return kGrounds[group] + kRing * glm::vec2(std::cos(angle), std::sin(angle));
        };
        for (int player = 0; player < players; ++player)
        {
            pitch.Dot(spotOf(player), engine::Theme::Get("ground"), 8);
            pitch.Dot(spotOf(player), engine::Theme::Get(player % 2 ? "warn" : "neutral"), 6.5f);
        }
        const int pass = engine::Truncate(effort), across = players / 2;
        if (intensity > 0)
            pitch.Dot(glm::mix(spotOf(pass * across), spotOf((pass + 1) * across), effort - pass),
                      engine::Theme::Get("text"), 3.5f);
    }
}

void TakeTrainingPanel::SetupAndShowTrainingReport()
{
    const View report = View(*this)["report"];
    report.Mark("drilled", !_day.drills.empty());
    report["drills"].Rows(_day.drills, [](View row, const UserTraining::Drill& drill) {
        constexpr float kRange = DiaryManager::maxTacticalEffectiveness - DiaryManager::minTacticalEffectiveness;
        row["label"].Text(DiaryManager::GetDiarySessionDetails(drill.session));
        row.Value(TrainingLook::LearntOf(drill.session));
        row.Term("TrainingGain", engine::Truncate(engine::Rounded(drill.gain / kRange * 100)));
    });
    report["work"].Rows(_day.work, [](View row, const UserTraining::Work& his) {
        ShowPlayerInRow(row, *his.player);
        row["name"].Text(his.player->GetSurnameOnly());
        row.OnClick([player = his.player] { Show::PlayerProfile(player); });
        row["hurt"].Show(his.player->IsInjured());
        ShowChange(row["fitnessChange"], -his.effect.intensity);
        ShowChange(row["sharpnessChange"], his.effect.sharpness);
        row["fitness"].Value(engine::Truncate(his.player->_fitness));
        row["sharpness"].Value(engine::Truncate(his.player->_matchSharpness));
        row["morale"].Value(his.player->_morale);
        row["trend"].Value(his.effect.morale);
    });
    report["work"].ScrollTo(0);
}
