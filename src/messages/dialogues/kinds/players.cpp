// Players speak for themselves, and the captain for all of them.

#include "messages/dialogues/table/row.h"

#include "calendar/diary/diary_manager.h"
#include "show/players.h"
#include "show/staff.h"
#include "squad/morale/morale_manager.h"
#include "squad/spoken_name.h"
#include "squad/squad_controller.h"
#include "world/date_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/user/rud_user.h"

namespace dialogue
{
namespace
{
Values ManagerHeLikes(const Talk& talk) { return UserRunsFootball() ? Values() : OurStaffName(talk); }
Values CoachsName(const Talk&) { return {SpokenName(Still(OurClub().GetStaffMember(StaffType::HeadCoach)))}; }

/// Whoever is only borrowed can't be lent on.
const char* WhatIdlePlayerWants(const Talk& talk) { return talk.SpeakingPlayer().IsOnLoan() ? "PLLowGames" : nullptr; }

void ListHim(Talk& talk)
{
    Player& player = talk.SpeakingPlayer();
    if (!player.IsTransferListed() && !player.IsOnLoan())
        player.TransferListPlayer(player.GetGenericPlayerValuation());
}

void HoldHimToHisContract(Talk& talk) { MoraleManager::AdjustPlayersMorale(&talk.SpeakingPlayer(), -10); }

struct Reaction
{
    Kind reply;
    float morale;
};
constexpr Reaction kUnderstands = {PLAResponsePos, 2}, kShrugs = {PLAResponseBal, 0}, kResents = {PLAResponseNeg, -4};

/// The first parameter is the result of the match that he missed.
Reaction ReactionToReason(const Talk& talk)
{
    const Player& player = talk.SpeakingPlayer();
    if (talk.pressed == "PLAForm")
    {
        const float result = talk.param1 == 1 ? 3 : talk.param1 == 0 ? 1 : -3;
        const float hisCase = static_cast<float>(player._matchRating[0]) / 100 - 6 + result;
        return hisCase < -2.5f ? kUnderstands : hisCase > 2.5f ? kResents : kShrugs;
    }
    if (talk.pressed != "PLANoReason")
        return player._personality > 70 ? kUnderstands : player._personality < 40 ? kResents : kShrugs;
    if (player._morale > 80)
        return {PLAResponsePos, -2};
    return player._morale < 50 ? Reaction{PLAResponseNeg, -6} : Reaction{PLAResponseBal, -4};
}

void GiveReason(Talk& talk)
{
    const Reaction reaction = ReactionToReason(talk);
    if (reaction.morale != 0)
        MoraleManager::AdjustPlayersMorale(&talk.SpeakingPlayer(), reaction.morale);
    Tell(talk.Speaker(), reaction.reply);
}

/// The squad wants to see a troublemaker punished. A warning or a fine calms anybody down a little.
void JudgeRedCard(Talk& talk)
{
    struct Verdict
    {
        float his, squads;
    };
    // A warning, a fine, nothing.
    constexpr Verdict kOnTroublemaker[] = {{-1, -1}, {-6, 2}, {0, -2}}, kOnOthers[] = {{0, 0}, {-2, 0}, {0, 0}};
    Player& player = talk.SpeakingPlayer();
    const bool isTroublemaker = player._behaviour <= 60;
    const Verdict verdict = (isTroublemaker ? kOnTroublemaker : kOnOthers)[talk.button];
    if (verdict.his != 0)
        MoraleManager::AdjustPlayersMorale(&player, verdict.his);
    if (verdict.squads != 0)
        MoraleManager::AdjustAllPlayersMoraleByPercentage(&OurClub(), verdict.squads);
    if (talk.pressed != "ButtonOkay")
        player._aggression = static_cast<std::uint8_t>(std::max(player._aggression - 3, 20));
    if (isTroublemaker && talk.pressed == "FinePlayer")
        Tell(&player, PlayerFineReaction);
}

DiaryEvent Treat(const Talk& talk) { return static_cast<DiaryEvent>(talk.param1); }
/// And how the players come back.
Values TreatAndClubsShare(const Talk& talk)
{
    return {Within(DiaryManager::GetEventStr(Treat(talk))),
            MoneyText(DiaryManager::GetActivityCostToClub(Treat(talk), 0)),
            DiaryManager::GetFitnessChange(Treat(talk)) > 0 ? "fresh" : "tired"};
}
DialoguePrice PriceOfTreat(const Talk& talk) { return {DiaryManager::GetActivityIAPCost(Treat(talk), 0, false)}; }

/// The first on which it fits, this month or next.
std::optional<Date> DayForTreat(const Talk& talk)
{
    DiaryManager& diary = User().diary;
    for (Date day = DateManager::gameDate; diary.GetDaysEvent(day); day = day.AddDays(1))
        if (diary.HasRoomFor(Treat(talk), day))
            return day;
    return std::nullopt;
}

bool HasRoomForTreat(const Talk& talk) { return DayForTreat(talk).has_value(); }

void BookTreat(Talk& talk)
{
    User().diary.SetEventOnDate(DayForTreat(talk).value(), Treat(talk), PriceOfTreat(talk).coins);
    Tell(talk.Speaker(), ManagerThanksSupport);
}

void RefuseTreat(Talk& talk)
{
    Tell(talk.Speaker(), PLAResponsePos);
    MoraleManager::AdjustAllPlayersMoraleByPercentage(&OurClub(), -5);
}

DialoguePrice PriceOfWhim(const Talk&) { return {StoreManager::GetPlayerWeirdRequestCost()}; }

void IndulgeHim(Talk& talk)
{
    talk.SpeakingPlayer().AdjustBehaviourByAmount(2);
    MoraleManager::AdjustAllPlayersMoraleByPercentage(&OurClub(), 1);
}

/// All the awkward ones take his side.
void RefuseWhim(Talk&)
{
    for (Player* player : OurClub()._squadController->_allPlayers)
        if (player->_behaviour < 50)
            player->AdjustBehaviourByAmountWithMinClamp(-3, 15);
}
}

// clang-format off
constinit const Rows kPlayers = {
    Row(PlayerINeedToPlayMore, Who::Player).Crossly(),
    Row(PLLoanReq, Who::Player).Text(WhatIdlePlayerWants),
    Row(PLLowGames, Who::Player),
    Row(PLIambetter, Who::Player).Crossly().With(OurPlayerName),
    Row(PLNotPicked, Who::Player).Crossly().Buttons("PLAForm", "PLATactical", "PLARotation", "PLANoReason")
        .Accept(GiveReason),
    Row(PLAResponsePos, Who::Player),
    Row(PLAResponseBal, Who::Player),
    Row(PLAResponseNeg, Who::Player).Crossly(),

    Row(PlayerUnhappy, Who::Player).Until(Renews).Crossly().Accept(ListHim).Decline(HoldHimToHisContract),
    Row(PlayerVeryUnhappy, Who::Player).Until(Renews).Crossly(),
    Row(PlayerTransferRequest, Who::Player).Until(Renews).Crossly().Accept(ListHim),
    Row(PlayerWantHigherWage, Who::Player).Until(Renews).Text("Playerwanthigherwage"),
    Row(PlayerWantsToJoinClub, Who::Player).With(ClubName<1>),
    Row(PlayerUrgesClubToAcceptOffer, Who::Player).With(ClubName<1>),
    Row(PL_MoraleBoost, Who::Player).Gladly(),

    Row(ImpressedWithManager, Who::Player).Gladly().When(IsAboutOurStaff),
    Row(ManagementChangesNeeded, Who::Player).Opens(Show::StaffOverview),
    Row(ManagersMoodNotHelping, Who::Player).When(IsAboutOurStaff).Accept(ShowManager),
    Row(PlayerLikesManagerStyle, Who::Player).Gladly().TextForManager("PlayerLikesManagerStyleManager")
        .With(ManagerHeLikes),
    Row(PlayerLikesCoach, Who::Player).Gladly().With(CoachsName),
    Row(PlayerChangePlaystyle, Who::Player).Gladly().With(CoachsName, Style<1>),
    Row(PlayerReactionToManagerLeaving, Who::Player).With(AnyStaffName),
    Row(PlayersAskforChange, Who::Player).Crossly(),
    Row(ManagerNotInPlacePlayer, Who::Player).Crossly(),
    Row(KeyStaffNotInPlacePlayer, Who::Player).Crossly(),

    Row(PlayerDoesntLikeTrainingGround, Who::Player).Crossly().Accept(GoTo<ConstructionType::trainingGround>),
    Row(PlayerLikeTrainingGround, Who::Player).Gladly(),
    Row(PlayersMoansAboutTrainingToRelaxed, Who::Player).Crossly(),
    Row(PlayerMoansAboutTrainingToHard, Who::Player).Crossly(),
    Row(SquadRested, Who::Player).Gladly(),

    Row(PlayerSquadNotStrongEnough, Who::Player).Opens(Show::Squad),
    Row(PlayerComplainsTeam, Who::Player).Crossly().Opens(Show::Squad),
    Row(PlayerMoansAboutPlayer, Who::Player).Crossly().With(OurPlayerName).Opens(Show::Squad),
    Row(PlayerCultureChange, Who::Player).Crossly(),
    Row(PlayerCultureChange1, Who::Player).Crossly(),
    Row(SquadMoraleLow, Who::Player),
    Row(ManagerBadRun1, Who::Player),
    Row(ManagerBadRun2, Who::Player),
    Row(TM_PoorDiscipline1, Who::Player),

    Row(PlayerFineReaction, Who::Player).Crossly(),
    Row(RedCardExplGoodBeh, Who::Player).Buttons("WarnPlayer", "FinePlayer", "ButtonOkay").Accept(JudgeRedCard),
    Row(RedCardExplBadBeh, Who::Player).Crossly().Buttons("WarnPlayer", "FinePlayer", "ButtonOkay")
        .Accept(JudgeRedCard),
    Row(PlayerDemandsTreat, Who::Player).With(TreatAndClubsShare).When(HasRoomForTreat).Buttons("AGREE").Costs(PriceOfTreat)
        .Accept(BookTreat).Decline(RefuseTreat),
    Row(PlayerWeirdDemands, Who::Player).Text("PlayerWeirdDemandstext").With(Given).Buttons("AGREE").Costs(PriceOfWhim)
        .Accept(IndulgeHim).Decline(RefuseWhim),
};
// clang-format on
}
