#include "screens/match_day/live/pitch_overlays.h"

#include "match/day/match_day_controller.h"
#include "presentation/emblems/club_badge.h"
#include "presentation/people/avatar.h"
#include "screens/match_day/match_look.h"
#include "ui/kit/motion/entrances.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

static constexpr std::size_t kRegularKicks = 5;

View PitchPopIn::ShowFor(float seconds)
{
    for (PitchPopIn* popIn : GetNode().Parent()->GetAllBelow<PitchPopIn>())
        popIn->Hide();
    StartRoutine([this, seconds]() -> engine::Routine {
        co_await engine::Seconds(seconds);
        View(*GetNode().Children().front()).As<UIScaleAnimator>().Hide();
    });
    return View(*GetNode().Children().front()).Show();
}

bool PitchPopIn::IsShowing() const { return GetNode().Children().front()->IsOn(); }

void PitchPopIn::Hide()
{
    StopRoutines();
    GetNode().Children().front()->SetOn(false);
}

void InfoBoxGoalScoredObj::ShowGoal(const Player& player)
{
    const int team = TodaysMatch().TeamOf(player);
    const MatchKit& kit = TodaysMatch().Kit(team);
    const View banner = ShowFor(screenTime);
    banner["teamBar"].Tone(kit.color1);
    banner["words"].Tone(MatchLook::ReadableOn(Solid(kit.color1), Solid(kit.color2)));
    banner["scorerName"].Text(player.GetSurnameOnly() + "  " + TodaysMatch().Story().incidents.back().minute);
    banner["scorersBadge"].As<ClubBadge>().SetBadge(&TodaysMatch().GetClub(team));
    MatchLook::Portrait(banner["scorerAvatar"], player);
}

void PitchDisplay_Card::ShowCardDisplay(const Player& player, int cardType)
{
    const bool isYellow = cardType == MatchEngine::Yellow;
    const View card = ShowFor(1);
    MatchLook::Portrait(card["booked"], player);
    card["bookedName"].Text(player._playerName);
    card["cardType"].Term(isYellow ? "YellowCard" : "RedCard");
    card["cardColour"].Icon(isYellow                                ? "yellow-card"
                            : cardType == MatchEngine::SecondYellow ? "second-yellow"
                                                                    : "red-card");
    card["referee"].As<Avatar>().SetFromSeed(Utils::GetRefereeAvatar(User().userMessageData.nextMatchReferee));
}

void PitchDisplay_Sub::ShowSubDisplay(const Club& club, const Player& on, const Player& off)
{
    if (std::exchange(_club, &club) != &club || !IsShowing())
        _changes.clear();
    _changes.push_back({&on, &off});
    const View board = ShowFor(1.5f + 0.5f * static_cast<float>(_changes.size()));
    board["subBadge"].As<ClubBadge>().SetBadge(&club);
    board["subClub"].Text(club._clubName);
    board["substitutions"].Rows(_changes, [](View row, const Change& change) {
        row["subOn"].Text(change.on->GetSurnameOnly());
        row["subOff"].Text(change.off->GetSurnameOnly());
    });
}

void PenaltyDisplay::PanelBringIn()
{
    MatchDisplayPanel::PanelBringIn();
    _listening += _engine->PenaltyShootout_Event.Subscribe([this] { ShowKicks(); });
    _listening += _engine->MatchEnded_Event.Subscribe([this] { ShowAllKicks(); });
    ShowAllKicks();
}

void PenaltyDisplay::ShowAllKicks()
{
    if (!_engine->IsShootout())
        return;
    StopRoutines();
    _kicks = TodaysMatch().Story().kicks;
    ShowKicks();
}

void PenaltyDisplay::AddResult(bool home, bool goal, Player* scorer)
{
    _kicks[home ? 0 : 1].push_back({scorer, goal});
    ShowKicks();
    if (!home && _kicks[0].size() > kRegularKicks && _kicks[0].back().scored == goal)
        StartRoutine(ResetGoldenGoal());
}

engine::Routine PenaltyDisplay::ResetGoldenGoal()
{
    co_await engine::Seconds(0.5);
    for (auto& kicks : _kicks)
        kicks.resize(kRegularKicks);
    ShowKicks();
}

void PenaltyDisplay::ShowKicks()
{
    const bool isSuddenDeath = _kicks[1].size() >= kRegularKicks && _engine->GetStateIndex() > 2 * int(kRegularKicks);
    View(*this).Show()["sides"].Repeat(2, [&](View side, int team) {
        const std::vector<MatchStory::Kick>& kicks = _kicks[team];
        side["kickersBadge"].As<ClubBadge>().SetBadge(&TodaysMatch().GetClub(team));
        side["kicks"].Repeat(kRegularKicks + isSuddenDeath, [&](View place, std::size_t index) {
            const MatchStory::Kick* kick = index >= kicks.size()   ? nullptr
                                           : index < kRegularKicks ? &kicks[index]
                                                                   : &kicks.back();
            place["mark"].Style(!kick ? "" : kick->scored ? "won" : "lost");
            place["sign"].Icon(!kick ? "" : kick->scored ? "check" : "close");
            place["taker"].Text(kick ? kick->taker->GetSurnameOnly() : " ");
        });
    });
}
