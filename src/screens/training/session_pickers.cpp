#include "screens/training/session_pickers.h"

#include "calendar/training/user_training.h"
#include "engine/core/numbers.h"
#include "engine/text/terms.h"
#include "screens/training/training_look.h"
#include "show/hub.h"
#include "ui/kit/pages/toast.h"
#include "world/util/utils.h"

// In the order of SessionPick::Group.
static constexpr const char* kPickGroups[] = {
    "PickAuto",     "PickAll",  "PickNone",    "PickWithoutTired", "PickDefenders", "PickMidfielders",
    "PickForwards", "PickWide", "PickCentral", "PickAttacking",    "PickDefensive",
};

void TrainingSessionOptions::CreateAndShowSessionOptions(const std::vector<DiarySession>& sessionOptions,
                                                         DiarySession sessionSelected, bool trainingReplacingDayOff,
                                                         const std::function<void(DiarySession)>& onSelected)
{
    const View screen = *this;
    screen["sheet"]["body"].ScrollTo(0);
    screen["sessions"].Rows(sessionOptions, [&](View card, DiarySession session) {
        const bool isEmpty = session == DiarySession::none, isDrill = DiaryManager::AreaOf(session).has_value();
        TrainingLook::ShowSign(card["kind"], session);
        if (isEmpty)
            card["kind"]["glyph"].Icon("minus");
        card["session"].Text(isEmpty ? engine::Terms::Get("TrainingNoSession")
                                     : DiaryManager::GetDiarySessionDetails(session));
        TrainingLook::ShowEffects(card["effects"].Show(!isEmpty),
                                  DiaryManager::GetSessionEffect(session, trainingReplacingDayOff));
        card["drilled"].Show(isDrill);
        if (isDrill)
        {
            card["learnt"].Value(TrainingLook::LearntOf(session));
            card["share"].Term("TrainingLearnt", TrainingLook::LearntOf(session));
        }
        card.Mark("chosen", session == sessionSelected).OnClick([this, onSelected, session] {
            if (!IsShown())
                return;
            Dismiss();
            onSelected(session);
        });
    });
    BringIn();
}

void TrainingPlannerPlayers::Bind(engine::Binder& layout)
{
    BasePanel::Bind(layout);
    layout.On("Group", [this](int option) { OnSelect(option - 1); }); // the first option only names the list
    layout.On("Submit", [this] { OnSubmitPlayers(); });
}

void TrainingPlannerPlayers::ShowPlayerSelection(SessionPick pick, bool trainingReplacingDayOff, Listener onSubmit)
{
    _pick = std::move(pick);
    _onSubmit = std::move(onSubmit);
    const View screen = *this;
    screen["page"]["title"].Text(DiaryManager::GetDiarySessionDetails(_pick.diarySession));
    TrainingLook::ShowEffects(screen["effects"],
                              DiaryManager::GetSessionEffect(_pick.diarySession, trainingReplacingDayOff));
    std::vector<std::string> groups{engine::Terms::Get("PickQuickly")};
    for (const char* term : kPickGroups)
        groups.push_back(engine::Terms::Get(term));
    screen["groupList"].Options(groups).Choose(0);
    screen["groups"].Rows(kPickGroups, [this](View button, const char* term, int group) {
        button.Term(term).OnClick([this, group] { OnSelect(group); });
    });
    OnPlayersChanged();
    screen["players"].ScrollTo(0);
    BringIn();
}

void TrainingPlannerPlayers::OnSelect(int group)
{
    if (group >= 0)
        _pick.Select(static_cast<SessionPick::Group>(group));
    View(*this)["groupList"].Choose(0);
    OnPlayersChanged();
}

void TrainingPlannerPlayers::OnPlayersChanged()
{
    const View screen = *this;
    const DiarySession session = _pick.diarySession;
    TrainingLook::ShowPick(screen["players"], _pick, [this] { OnPlayersChanged(); });
    const int needed = _pick.GetPlayersNeeded();
    screen["page"]["subtitle"].Term(needed > 1 ? "PickCountNeeded" : "PickCount", _pick.Count(), std::ssize(_pick.rows),
                                    needed);
    float relevance = 0;
    screen["relevance"].Show(
        DiaryManager::HasSessionGotTacticalTrainingRelevance(session, _pick.GetPlayers(), relevance));
    screen["relevance"].Term("PickRelevance", engine::Truncate(engine::Rounded(relevance)));

    const char* why = _pick.HasTooMany() ? "PickTooMany" : needed > 1 ? "PickTooFew" : "PickSomebody";
    const int bound = _pick.HasTooMany() ? DiaryManager::GetMaxPlayersForSession(session) : needed;
    screen["submit"]
        .DirectorPoints(UserTraining::GetSessionCost(session, static_cast<int>(_pick.GetPlayersInvolved().size())))
        .OffUnless(!_pick.HasTooFew() && !_pick.HasTooMany(), Utils::StringFormat(engine::Terms::Get(why), bound));
}

void TrainingPlannerPlayers::OnSubmitPlayers()
{
    if (!IsShown() || !_onSubmit)
        return;
    Dismiss();
    _onSubmit(_pick.GetPlayersInvolved());
}

void PlayersSelectPopUp::Bind(engine::Binder& layout)
{
    BasePanel::Bind(layout);
    layout.On("SelectAll", [this](int isSelected) {
        _approval.SelectAll(isSelected != 0);
        OnPlayersChanged();
    });
    layout.On("Submit", [this] { OnSubmitPlayers(); });
}

void PlayersSelectPopUp::BringIn(bool calledByManager)
{
    BasePanel::BringIn(calledByManager);
    if (!calledByManager)
        return;
    _approval = Under23Approval::OfThisWeek();
    OnPlayersChanged();
    View(*this)["players"].ScrollTo(0);
}

void PlayersSelectPopUp::OnPlayersChanged()
{
    constexpr int kMost = Under23Approval::kMostSeniors, kAge = Under23Approval::kOldestJunior;
    const View screen = *this;
    TrainingLook::ShowPick(screen["players"], _approval, [this] { OnPlayersChanged(); });
    screen["page"]["subtitle"].Term("PickCount", _approval.Count(), std::ssize(_approval.rows));
    screen["seniors"].Term("Under23Seniors", kAge, _approval.CountSeniors(), kMost);
    screen["seniors"].Style(_approval.IsAllowed() ? "good" : "bad");
    screen["submit"].OffUnless(_approval.IsAllowed(),
                               Utils::StringFormat(engine::Terms::Get("Under23TooManySeniors"), kMost, kAge));
}

void PlayersSelectPopUp::OnSubmitPlayers()
{
    if (!IsShown())
        return;
    _approval.Submit();
    Dismiss();
    Show::HomeScreen();
    Toast::Show(engine::Terms::Get("Under23Approved"));
}
