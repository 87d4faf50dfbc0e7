#include "engine/core/numbers.h"
#include "engine/text/measures.h"
#include "engine/text/text_util.h"
#include "engine/ui/layout/theme.h"
#include "presentation/emblems/club_badge.h"
#include "presentation/emblems/competition_badge.h"
#include "presentation/emblems/flag.h"
#include "presentation/emblems/kit_colorer.h"
#include "presentation/inks.h"
#include "presentation/people/avatar.h"
#include "presentation/people/avatar_3d.h"
#include "presentation/players/care_widgets.h"
#include "presentation/players/player_widgets.h"
#include "presentation/players/spending_power.h"
#include "screens/players/profile/player_info_panel.h"
#include "screens/players/profile/profile_words.h"
#include "show/players.h"
#include "squad/match_practice.h"
#include "transfers/deals/talks.h"
#include "transfers/profile/player_contracts.h"
#include "ui/kit/view.h"
#include "world/my_club.h"
#include "world/player/dominant_foot.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <cmath>

using engine::Terms;
using PlayerReports::Detail;
using PlayerReports::IsKnown;

namespace
{
struct MapSpot
{
    PlayingPosition position;
    float along, across;
};
// clang-format off
constexpr MapSpot kMapSpots[] = {
    {PlayingPosition::GK,  0.09f, 0.5f},
    {PlayingPosition::CB,  0.2f,  0.38f}, {PlayingPosition::CB,  0.2f,  0.62f},
    {PlayingPosition::LB,  0.2f,  0.14f}, {PlayingPosition::RB,  0.2f,  0.86f},
    {PlayingPosition::LWB, 0.39f, 0.14f}, {PlayingPosition::RWB, 0.39f, 0.86f},
    {PlayingPosition::LM,  0.58f, 0.14f}, {PlayingPosition::RM,  0.58f, 0.86f},
    {PlayingPosition::LW,  0.78f, 0.14f}, {PlayingPosition::RW,  0.78f, 0.86f},
    {PlayingPosition::CDM, 0.36f, 0.5f},  {PlayingPosition::CM,  0.53f, 0.5f},
    {PlayingPosition::CAM, 0.7f,  0.5f},  {PlayingPosition::CF,  0.87f, 0.5f},
};
// clang-format on

void ShowFavouredPositions(View pitch, const Player& player)
{
    using PlayerReports::Fit;
    auto spots = kMapSpots | std::views::filter([&](const MapSpot& spot) {
                     return PlayerReports::GetFit(player, spot.position) != Fit::None;
                 });
    pitch.Rows(spots, [&player](View marker, const MapSpot& spot) {
        const Fit fit = PlayerReports::GetFit(player, spot.position);
        marker.Text(Player::GetExactRoleString(spot.position)).At(spot.along, spot.across);
        marker.Mark("chosen", fit == Fit::Best).Mark("fair", fit == Fit::Fair);
    });
}

std::vector<View::Fact> BuildOf(const Player& player)
{
    const bool isForAmericans = Terms::Language() == "en-US";
    const std::string height = isForAmericans ? engine::InFeet(player._height)
                                              : Sentence{"PlayerInfoCentimetres", {int{player._height}}}.Text();
    const std::string weight = isForAmericans ? engine::InPounds(player._weight)
                                              : Sentence{"PlayerInfoKilograms", {int{player._weight}}}.Text();
    const auto known = [&](std::string words) { return IfKnown(player, Detail::Build, std::move(words)); };
    return {{"PlayerInfoAge", player.GetAge()},
            {"PlayerInfoHeight", known(height)},
            {"PlayerInfoWeight", known(weight)},
            {"CardFoot", known(Terms::Get(IsLeftFooted(player) ? "CardLeftFoot" : "CardRightFoot"))}};
}

std::string ClubNameOf(const Player& player)
{
    if (const Club* club = player.HomeClub())
        return club->_clubName;
    return Terms::Get(player.IsRetired() ? "PlayerInfoRetired" : "FreeAgent");
}

/// Value, wage and the contract's end. A loan hides the first and the last: they are his own club's business. Of his
/// wage it shows what the borrower pays. The user may still renew with those whom he has lent out.
std::vector<View::Fact> PriceOf(const Player& player, bool isBrief)
{
    const std::string none = Terms::Get("NotApplicable");
    const bool isScholar = player.IsAcademyPlayer(), isFree = !player.HomeClub();
    const std::string value = Cash(player.GetGenericPlayerValuation());
    const std::string wage =
        isScholar ? Terms::Get("Youth Wage") : IfKnown(player, Detail::Contract, Cash(player.Wage()));
    const std::string end = player._contractEnd == 0
                                ? Terms::Get("Expired")
                                : Utils::ToDateString(Date(player._contractEnd, 6, 30), isBrief ? "yyyy" : "MMMM yyyy");
    if (player.IsOnLoan())
    {
        std::vector<View::Fact> facts = {
            {PlaysForUser(player) ? "LoanWageShare" : "PlayerInfoWageShare", wage},
            {"PlayerInfoLoanEnds", Utils::ToDateString(player.GetLoanExpiryDate(), "d MMM yyyy")}};
        if (!isBrief && player.IsOnLoanFromUser())
            facts.push_back({"PlayerInfoContractEnds", end});
        return facts;
    }
    return {{"CardValue", isScholar || player.IsRetired() ? none : value},
            {"CardWage", isFree ? none : wage},
            {"PlayerInfoContractEnds", isFree ? none : IfKnown(player, Detail::Contract, end)}};
}

struct ProfileSign
{
    std::string words;
    const char *icon, *style;
};

std::vector<ProfileSign> SignsOf(const Player& player)
{
    std::vector<ProfileSign> signs;
    if (player.IsInjured())
        signs.push_back(
            {Sentence{"InjuredExpectedReturn", {engine::SmallInitial(player.GetEstimatedDaysLeftUntilRecoveryString())}}
                 .Text(),
             "injury", "bad"});
    if (player._onInternationalDuty)
        signs.push_back({Terms::Get("PlayerInfoWithCountry"), "plane", "warn"});
    if (signs.empty() && player.GetActiveSuspensions().empty() && !player.IsRetired()) // his bans are listed below
        signs.push_back({Terms::Get("PlayerInfoAvailable"), "check", "good"});
    if (player.IsCaptain())
        signs.push_back({Terms::Get("CardCaptain"), "captain", "neutral"});
    if (PlaysForUser(player) && User().userMessageData.UserSetClubPenaltyTaker == player._pID)
        signs.push_back({Terms::Get("PlayerInfoTakesPenalties"), "target", "neutral"});
    return signs;
}

/// The trim's colour, if the name can be read in it.
Ink InkOfName(Ink cloth, Ink trim)
{
    constexpr float kReadable = 3;
    const auto contrast = [&](Ink ink) { return engine::Theme::Contrast(ink, cloth); };
    return contrast(trim) >= kReadable ? trim : contrast(kPaper) > contrast(kCharcoal) ? kPaper : kCharcoal;
}

/// From behind: his name stands above his number.
void ShowShirt(View back, const Player& player)
{
    const bool isKeeper = player._position == PlayingPosition::GK;
    const Ink cloth = isKeeper ? kPlainGrey : Solid(player.GetKitColor(1));
    const Ink trim = isKeeper ? kPlainWhite : Solid(player.GetKitColor(2));
    back["shirt"].As<KitColorer>().SetFromPlayer(&player);
    back["plate"].Tone(cloth);
    back["surname"].Text(player.GetSurnameOnly()).Tone(InkOfName(cloth, trim));
}

/// His role in the squad, in the manager's words. By status.
constexpr const char* kManagersThoughts[] = {nullptr,
                                             "ManagersThoughtsFirstString",
                                             nullptr,
                                             "ManagersThoughtsReserves",
                                             "ManagersThoughtsProspects",
                                             "ManagersThoughtsSurplus"};
}

void PlayerInfo_Panel::ShowIdentity() const
{
    const View screen = *this;
    const Player& player = *_player;
    const Club* club = player.HomeClub();
    const std::string nation = Utils::GetNationality(player._countryID);

    screen["page"]["subtitle"].Text(ClubNameOf(player));
    screen["stage"].Tone(Blend(Solid(player.GetKitColor(1)), kPaper, 0.15f)); // black would vanish
    screen["badge"].Show(club).As<ClubBadge>().SetBadge(club);
    ShowShirt(screen["back"].Show(player.GetClub() && player._shirtNumber > 0), player);
    screen["roleAndAge"].Term("PlayerInfoPair", Player::GetPositionName(player._position), player.GetAge());
    screen["position"].Text(Player::GetPositionName(player._position));
    screen["tabs"].Option(2).Term(BelongsToUser(player) ? "PlayerInfoCoaching" : "PlayerInfoReports");
    for (const char* id : {"price", "priceBeside"})
        screen[id].Facts(PriceOf(player, true));
    const Sitter::Mood mood = IsKnown(player, Detail::Mood) ? Avatar3D::MoodAt(player._morale) : Sitter::Mood::Neutral;
    screen["face"].As<Avatar>().SetFromPlayer(&player);
    screen["face"].As<Avatar>().SetMood(mood);
    screen["figure"].As<Avatar3D>().SetFromPlayer(&player);
    screen["figure"].As<Avatar3D>().SetMood(mood);
    for (const char* id : {"nation", "bigNation", "nationality"})
        screen[id].Text(nation);
    for (const char* id : {"name", "bigName"})
        screen[id].Text(player._playerName);
    for (const char* id : {"rating", "bigRating"})
        screen[id].Value(player.GetRoundedOverallRating());
    for (const char* id : {"flag", "smallFlag"})
        screen[id].As<Flag>().SetCountry(player._countryID);
    for (const char* id : {"build", "smallBuild"})
        screen[id].Facts(BuildOf(player));
    for (const char* id : {"positions", "smallPositions"})
        ShowFavouredPositions(screen[id], player);
}

void PlayerInfo_Panel::UpdateAttributes() const
{
    std::vector<View::Bar> skills = SkillsOf(*_player);
    if (!IsKnown(*_player, Detail::Attributes))
        for (View::Bar& skill : skills)
            skill.value.reset();
    View(*this)["attributes"].Bars(skills);
}

void PlayerInfo_Panel::ShowCondition() const
{
    const View screen = *this;
    const Player& player = *_player;
    for (const char* id : {"mood", "smallMood"})
        screen[id].Show(IsKnown(player, Detail::Mood)).Value(player._morale);
    screen["moodTrend"].Show(IsKnown(player, Detail::Mood)).Value(player._moraleChange);
    screen["effective"].Value(engine::Truncate(player.GetRatingForPosition(player._position, {.inTodaysForm = true})));

    const std::vector<ProfileSign> signs = SignsOf(player);
    screen["signs"].Show(!signs.empty()).Rows(signs, [](View tag, const ProfileSign& sign) {
        tag.Text(sign.words).Icon(sign.icon).Style(sign.style);
    });
    const std::vector<MatchBan> bans = player.GetActiveSuspensions();
    screen["bans"].Show(!bans.empty()).Rows(bans, [](View row, const MatchBan& ban) {
        row["competition"].As<CompetitionBadge>().SetCompetition(ban._compID);
        row["matches"].Term("Suspension", ban._duration);
    });
    UpdateChangeableAttributeDisplays();
}

void PlayerInfo_Panel::UpdateChangeableAttributeDisplays() const
{
    const bool isKnown = IsKnown(*_player, Detail::Condition);
    const auto rising = [&](float start, float now) -> std::optional<double> {
        if (!isKnown)
            return std::nullopt;
        return std::floor(std::lerp(std::min(start, now), now, attributeLerpTime));
    };
    View(*this)["condition"].Bars(
        {{"Fitness", rising(displayFitnessStart, _player->_fitness)},
         {"Sharpness", rising(displaySharpnessStart, _player->_matchSharpness), kFairSharpness},
         {"Morale", rising(_player->_morale, _player->_morale)}});
}

void PlayerInfo_Panel::ShowForm() const
{
    const View screen = *this;
    const Player& player = *_player;
    const bool isKnown = IsKnown(player, Detail::Form);
    screen["marks"].Rows(PlayerReports::RecentMarks(player), [isKnown](View row, std::optional<double> mark) {
        row.Value(isKnown ? mark : std::nullopt);
        if (!isKnown)
            row.Text("?");
    });
    const PlayerSeasonStats& season = player._seasonStats;
    screen["season"].Facts({{"PlayerStatGames", int{season._matchesPlayed}},
                            {TermOfTally(player), SeasonTally(player)},
                            {"PlayerStatAssists", int{season._assists}}});
    const auto average = isKnown ? PlayerReports::AverageMark(player) : std::nullopt;
    screen["average"].Value(average).Style("").Tone(ColourOfAverage(average));
    if (!isKnown)
        screen["average"].Text("?");
}

void PlayerInfo_Panel::ShowContract() const
{
    const View screen = *this;
    Player& player = *_player;
    const Club *club = player.HomeClub(), *owner = player.LoanOwner();
    screen["status"].Show(!player.IsRetired()).As<ContractStatusColour>().SetContractStatus(&player);
    screen["contract"].Facts(PriceOf(player, false));
    screen["valueNote"].Show(player.GetClub() && !player.IsOnLoan());
    screen["renewInTime"].Show(PlayerContracts::MayStopWaiting(player));
    screen["agent"].Text(Utils::GetAgentName(&player, false));
    screen["agentFace"].As<Avatar>().SetFromSeed(Utils::GetAgentAvatar(&player, false));

    const View employer = screen["club"].Show(club).Text(ClubNameOf(player)).Usable(MayAct());
    employer["clubBadge"].As<ClubBadge>().SetBadge(club);
    if (owner)
        employer["caption"].Term("OnLoanFrom", owner->_clubName);
    else if (player.IsAcademyPlayer())
        employer["caption"].Term("CardScholar");
    else if (player._shirtNumber > 0)
        employer["caption"].Term("PlayerInfoNumber", int{player._shirtNumber});
    else
        employer["caption"].Text("");

    screen["means"].Show(MayAct());
    for (const char* place : {"budgets", "budgetsBelow"})
        if (screen[place].Show(MayAct()).IsShown())
            ShowSpendingPower(screen[place], SpendingOn::Player);
}

void PlayerInfo_Panel::ShowCharacter() const
{
    const View screen = *this;
    const Player& player = *_player;
    const auto known = [&](std::string words) { return IfKnown(player, Detail::Character, std::move(words)); };
    screen["character"].Facts(
        {{"PlayerInfoStyle", IfKnown(player, Detail::Style, Utils::GetPlayingStyleString(player._preferredPlaystyle))},
         {"CardPersonality", known(player.GetPersonalityString())},
         {"Behaviour", known(player.GetBehaviourString())},
         {"CardMentality", known(player.GetAggressionString())},
         {"PlayerInfoWorkRate", known(player.GetWorkRateString())}});
    screen["role"].Show(PlaysForUser(player));
    const bool cannotGo = player._squadStatus == SquadStatus::Surplus && (player.IsRetiring() || player.IsOnLoan());
    const char* thoughts = cannotGo ? nullptr : kManagersThoughts[static_cast<int>(player._squadStatus)];
    screen["thoughts"].Show(thoughts);
    if (thoughts)
        screen["thoughts"].Term(thoughts);
}
