#include "screens/players/squad/player_info_entry.h"

#include "engine/core/enum_names.h"
#include "engine/core/numbers.h"
#include "engine/text/money.h"
#include "presentation/players/care_widgets.h"
#include "presentation/players/player_widgets.h"
#include "show/players.h"
#include "squad/overview/player_rankings.h"
#include "squad/overview/squad_actions.h"
#include "transfers/profile/player_contracts.h"
#include "transfers/profile/player_reports.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <ranges>

namespace
{
using engine::Terms;
using PlayerReports::Detail;

std::optional<double> FigureIfKnown(const Player& player, Detail detail, double figure)
{
    return IsKnown(player, detail) ? std::optional(figure) : std::nullopt;
}

struct Situation
{
    std::string words;
    const char *icon = "", *style = "";
};

/// The one thing to know about him first; his nation when there is nothing.
Situation SituationOf(const Player& player)
{
    if (player.IsInjured())
        return {Terms::Get("SquadInjured"), "cross", "bad"};
    if (player.MatchesToMiss() > 0)
        return {Terms::Get("SquadSuspended"), "card", "bad"};
    if (player._onInternationalDuty)
        return {Terms::Get("SquadWithCountry"), "plane", "warn"};
    if (player.IsOnLoanFromUser() && player.GetClub())
        return {Utils::StringFormat(Terms::Get("OnLoanTo"), player.GetClub()->_clubName), "handshake", "warn"};
    if (player.IsOnLoan())
        return {Terms::Get("SquadWhyOnLoan"), "handshake", "warn"};
    if (player.IsTransferListed())
        return {Terms::Get("SquadListed"), "swap", "warn"};
    if (player.IsAcademyPlayer())
        return {Terms::Get("SquadFromAcademy"), "youth"};
    return {Utils::GetNationality(player._countryID)};
}

void ShowIdentity(View row, const Player& player)
{
    ShowPlayerInRow(row, player);
    row["role"].Text(Player::GetExactRoleString(player._position)).Tone(Utils::GetRoleColour(player._position));
    row["number"].Text(player._shirtNumber > 0 ? std::to_string(player._shirtNumber) : "");
    row["age"].Text(player.GetAge());
    row["captain"].Show(player.IsCaptain());
    row["pentaker"].Show(PlaysForUser(player) && player._pID == User().userMessageData.UserSetClubPenaltyTaker);
    const Situation situation = SituationOf(player);
    row["sign"].Icon(situation.icon).Style(situation.style);
    row["about"].Text(situation.words).Style(situation.style);
}

void ShowSeason(View row, const Player& player)
{
    const PlayerSeasonStats& season = player._seasonStats;
    row["appearances"].Term("SquadWithPart", int{season._matchesPlayed}, int{season._subbedOn});
    PlayerInfoEntry::ShowGoals(row, player);
    row["assists"].Text(season._assists);
    row["cards"].Term("SquadYellowsAndReds", season._yellowCards, int{season._redCards});
    row["awards"].Text(IfKnown(player, Detail::Statistics, std::to_string(season._starPlayer)));
    const auto ifKnown = [isKnown = IsKnown(player, Detail::Form)](std::optional<double> mark) {
        return isKnown ? mark : std::nullopt;
    };
    const std::optional<double> average = ifKnown(PlayerReports::AverageMark(player));
    row["form"].Value(average).Style("").Tone(ColourOfAverage(average));
    row["recent"].Rows(PlayerReports::RecentMarks(player),
                       [=](View grade, std::optional<double> mark) { grade.Value(ifKnown(mark)); });
}

bool IsAboutToLeave(ContractStatus status)
{
    using enum ContractStatus;
    return status == Expiring || status == WontRenew || status == PreContractAgreed;
}

/// A scholar has neither a price nor a wage, nor a place in the squad. Who is on loan would be valued by the borrower's
/// measure, which is nobody's price.
void ShowContract(View row, const Player& player)
{
    const auto unlessScholar = [&](std::string words) {
        return player.IsAcademyPlayer() ? Terms::Get("NotApplicable") : words;
    };
    const auto known = [&](std::string words) { return IfKnown(player, Detail::Contract, std::move(words)); };
    const int wage = PlaysForUser(player) ? player.Wage() : player.WageAtOwnClub();
    row["wage"].Text(unlessScholar(known(Utils::GetFormattedCurrency(wage))));
    const std::string value = engine::ShortMoney(player.GetGenericPlayerValuation());
    row["value"].Text(player.IsOnLoan() ? Terms::Get("NotApplicable") : unlessScholar(value));
    row["expiry"].Text(known(player.GetContractExpiryYearString()));
    row["expiry"].Style(IsAboutToLeave(player.GetContractStatus()) ? "warn" : "");
    row["squadStatus"].Text(unlessScholar(player.GetSquadStatusString()));
    row["contract"].As<ContractStatusColour>().SetContractStatus(&player);
}

void ShowAttributes(View row, const Player& player)
{
    const std::pair<const char*, float> attributes[] = {{"handling", player.GetGoalkeeping()},
                                                        {"defending", player.GetDefending()},
                                                        {"passing", player.GetMidfielding()},
                                                        {"attacking", player.GetAttacking()},
                                                        {"finishing", player.GetFinishing()},
                                                        {"crossing", player._crossing},
                                                        {"pace", player.GetPace()}};
    for (const auto& [id, value] : attributes)
        row[id].Value(FigureIfKnown(player, Detail::Attributes, engine::Truncate(value)));
}

void ShowCharacter(View row, const Player& player)
{
    constexpr int kPoorBelow = 30, kRecklessAbove = 85;
    const bool isKnown = IsKnown(player, Detail::Character);
    const auto show = [=](const char* id, const std::string& words, bool isWorrying) {
        row[id].Text(isKnown ? words : "?").Style(isKnown && isWorrying ? "bad" : "");
    };
    show("behaviour", player.GetBehaviourString(), player._behaviour < kPoorBelow);
    show("personality", player.GetPersonalityString(), player._personality < kPoorBelow);
    show("mentality", player.GetAggressionString(), player._aggression > kRecklessAbove);
    show("workRate", player.GetWorkRateString(), false);
    row["playstyle"].Text(IfKnown(player, Detail::Style, Utils::GetPlayingStyleString(player._preferredPlaystyle)));
}

void ShowCondition(View row, const Player& player)
{
    const bool isOurs = PlaysForUser(player);
    ShowFitness(row, player);
    for (const char* part : {"fitness", "fitnessWord", "sharpness", "sharpnessWord"})
        row[part].Show(isOurs);
    row["morale"].Show(isOurs).Value(player._morale);
    row["trend"].Show(isOurs).Value(player._moraleChange);
    row["today"].Value(engine::Truncate(player.GetRatingForPosition(player._position, {.inTodaysForm = true})));
    row["conditionWord"].Text(IfKnown(player, Detail::Condition, player.GetConditionStr()));
    row["moraleWord"].Text(IfKnown(player, Detail::Mood, Utils::GetMoraleString(player._morale)));
}

/// Where neither can be done, the reason stands in their place. Who can only be listed is injured, as his row says.
void UpdateButtons(View row, Player* player, const std::function<void()>& changed)
{
    const char* noListing = SquadActions::WhyNoListing(*player);
    const char* noLoan = SquadActions::WhyNoLoan(*player);
    const auto press = [=](void (*deed)(Player&)) {
        return [=] {
            deed(*player);
            changed();
        };
    };
    row["transferButton"].Show(!noListing).Term(player->IsTransferListed() ? "SquadUnlist" : "SquadList");
    row["transferButton"].OnClick(press(PlayerContracts::OnClickTransferListPlayer));
    row["loanButton"]
        .Show(!noLoan || !noListing)
        .Usable(!noLoan)
        .Term(player->IsOnLoan() ? "SquadRecall" : "SquadLend");
    row["loanButton"].OnClick(press(SquadActions::OnLoan));
    row["why"].Text(noListing ? Terms::Get(noListing) : "");
    row["reason"].Mark("alone", noListing && noLoan);
}
}

void PlayerInfoEntry::UpdateToggleState(View table, ToggleState state, bool isOurClub)
{
    constexpr const char* kModes[] = {"season", "contract", "deeds", "attributes", "personality", "condition"};
    table.Mode(state == ToggleState::condition && !isOurClub ? "hearsay" : kModes[static_cast<int>(state)]);
}

void PlayerInfoEntry::SetPlayers(View table, const std::vector<Player*>& players, std::function<void()> changed)
{
    const auto list = std::make_shared<const std::vector<Player*>>(players);
    table.Rows(players, [=](View row, Player* player) {
        row.OnClick([=] { Show::PlayerProfileInList(player, *list); });
        for (const auto show : {ShowIdentity, ShowSeason, ShowContract, ShowAttributes, ShowCharacter, ShowCondition})
            show(row, *player);
        UpdateButtons(row, player, changed);
    });
}

void PlayerInfoEntry::ShowGoals(View row, const Player& player)
{
    if (row["keeper"].Show(player._position == PlayingPosition::GK).IsShown())
        row["goals"].Text(player._seasonStats._fouls);
    else
        row["goals"].Term("SquadWithPart", PlayerRankings::GoalsOf(player), player._seasonStats._leagueGoals);
}
