#include "screens/match_day/tactics/tactics_board.h"

#include "engine/core/enum_names.h"
#include "engine/core/numbers.h"
#include "engine/text/terms.h"
#include "match/tactics/duties.h"
#include "screens/match_day/tactics/formation_choice.h"
#include "screens/match_day/tactics/tactic_sketches.h"
#include "squad/spoken_name.h"
#include "squad/squad_controller.h"
#include "ui/kit/input/choice.h"
#include "world/my_club.h"
#include "world/player/dominant_foot.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

constexpr const char* kTacticTabs[] = {"shape", "attack", "defence", "duties"};

static std::string EntryFor(PlayerSelectionOptions duty, const Player& player)
{
    if (duty == PlayerSelectionOptions::Captain)
        return Utils::StringFormat(engine::Terms::Get("CaptainCandidate"), player._playerName,
                                   player.GetPersonalityString());
    return Utils::StringFormat(engine::Terms::Get(IsLeftFooted(player) ? "LeftFootedTaker" : "RightFootedTaker"),
                               player._playerName, engine::Truncate(Duties::Skill(duty, player)));
}

void TacticsBoard::Edit(const TacticSettings& tactics, std::span<Player* const> candidates, LeftToManager left)
{
    _tactics = tactics;
    _candidates.assign(candidates.begin(), candidates.end());
    _left = left;
    const View board = *this;
    board["formation"]["hint"].Text("");
    board["inPossession"].Draw([this](const Sketch& sketch) { TacticSketch::InPossession(sketch, _tactics); });
    board["attack"].Draw([this](const Sketch& sketch) { TacticSketch::Attack(sketch, _tactics); });
    board["outOfPossession"].Draw([this](const Sketch& sketch) { TacticSketch::OutOfPossession(sketch, _tactics); });
    const auto showTab = [board](int tab) { board.Mode(kTacticTabs[tab]); };
    showTab(board["tabs"].OnChange(showTab).Chosen());
    Refresh();
}

void TacticsBoard::ShowManagersShare(const TacticSettings& his, FormationID secondFormation)
{
    _tactics.build = his.build;
    _tactics.create = his.create;
    _tactics.aggression = his.aggression;
    View(*this)["formation"]["hint"]
        .Show(secondFormation != FormationID::Count)
        .Term("TacticSecondFormation", Utils::GetFormationString(secondFormation));
    Refresh();
}

void TacticsBoard::Changed()
{
    Refresh();
    if (changed)
        changed();
}

/// With each new game plan a hired manager goes back to his own way of building attacks.
template <class Tactic>
static bool MayBeUndone(Tactic)
{
    return HasHiredManager() && (std::is_same_v<Tactic, BuildTactic> || std::is_same_v<Tactic, CreateTactic>);
}

/// What a value means stands under the term "TacticHint_id_Value".
template <class Tactic>
void TacticsBoard::ShowSetting(const char* id, Tactic& setting, bool isLeftToManager, int firstValue)
{
    const View field = View(*this)[id];
    const std::string meaning = engine::Terms::Get(fmt::format("TacticHint_{}_{}", id, engine::NameOf(setting)));
    field["hint"].Text(isLeftToManager        ? engine::Terms::Get("TacticLeftToManager")
                       : MayBeUndone(setting) ? engine::Terms::Join(meaning, engine::Terms::Get("TacticMayBeUndone"))
                                              : meaning);
    const View choice = field.As<kit::Choice>();
    choice.Choose(static_cast<int>(setting) - firstValue)
        .Usable(!isLeftToManager)
        .OnChange([=, this, &setting](int index) {
            setting = static_cast<Tactic>(index + firstValue);
            Changed();
        });
}

void TacticsBoard::Refresh()
{
    const bool isHisCraft = _left == LeftToManager::AllHisOwnCraft;
    const auto sets = [this](FormationID& setting) {
        return [this, &setting](FormationID chosen) {
            setting = chosen;
            Changed();
        };
    };
    const View board = *this;
    board["formation"].As<FormationPicker>().Show(_tactics.formation, sets(_tactics.formation));
    const View fallBack = board["defensiveFormation"].Usable(!isHisCraft);
    fallBack.As<FormationPicker>().Show(_tactics.defensiveFormation, sets(_tactics.defensiveFormation), true);
    fallBack["hint"].Text(isHisCraft ? engine::Terms::Get("TacticLeftToManager") : "");
    ShowSetting("mentality", _tactics.mentality);
    ShowSetting("style", _tactics.playStyle, false, static_cast<int>(PlayStyle::Possession));
    ShowSetting("build", _tactics.build, isHisCraft);
    ShowSetting("create", _tactics.create, isHisCraft);
    ShowSetting("exploit", _tactics.exploit);
    ShowSetting("final3rd", _tactics.final3rd);
    ShowSetting("shooting", _tactics.shooting);
    ShowSetting("defending", _tactics.defensiveTactic);
    ShowSetting("aggression", _tactics.aggression, _left != LeftToManager::Nothing);
    ShowDuties();
}

/// Whom the user has named isn't on offer while he's out of the eleven, but leads the dressing room all the same.
static std::string HintOnCaptain(const std::vector<Player*>& eleven, const char* usualHint)
{
    const Player* captain = MyClub()->_squadController->GetCaptain();
    const bool isAway = captain && captain->_pID == Duties::Holder(PlayerSelectionOptions::Captain) &&
                        std::ranges::count(eleven, captain) == 0;
    return isAway ? Utils::StringFormat(engine::Terms::Get("CaptainNotPlaying"), SpokenName(*captain))
                  : engine::Terms::Get(usualHint);
}

void TacticsBoard::ShowDuties()
{
    View(*this)["duties"].Repeat(static_cast<int>(PlayerSelectionOptions::Count), [this](View field, int index) {
        const auto duty = static_cast<PlayerSelectionOptions>(index);
        const std::vector<Player*> players = Duties::Candidates(duty, _candidates);
        const auto holder = std::ranges::find(players, Duties::Holder(duty), &Player::_pID);
        field["label"].Term("Duty" + engine::NameOf(duty));
        const char* captainHint = _left == LeftToManager::AllHisOwnCraft ? "DutiesAtOnce" : "CaptainHint";
        field["hint"].Text(duty == PlayerSelectionOptions::Captain           ? HintOnCaptain(players, captainHint)
                           : duty == PlayerSelectionOptions::CornerLeftTaker ? engine::Terms::Get("CornerHint")
                                                                             : "");
        // Years count for as much as character with whoever leads them unasked.
        const char* nobody = duty == PlayerSelectionOptions::Captain ? "NobodyNamedCaptain" : "NobodyNamed";
        std::vector<std::string> entries = {engine::Terms::Get(nobody)};
        std::ranges::transform(players, std::back_inserter(entries),
                               [duty](const Player* player) { return EntryFor(duty, *player); });
        field["taker"]
            .Options(entries)
            .Choose(holder == players.end() ? 0 : static_cast<int>(holder - players.begin()) + 1)
            .OnChange([=, this](int chosen) {
                Duties::Holder(duty) = chosen == 0 ? -1 : players.at(chosen - 1)->_pID;
                Changed();
            });
    });
}
