#include "engine/core/numbers.h"
#include "messages/ticker_tape_list.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/user/rud_user.h"

#include <algorithm>

namespace
{
using TrainingType = PlayerRetrainingTimer::TrainingType;

std::uint8_t Player::*AttributeOf(TrainingType course)
{
    switch (course)
    {
    case TrainingType::attributeGK:
        return &Player::m_goalkeeping;
    case TrainingType::attributeDef:
        return &Player::m_defending;
    case TrainingType::attributeMid:
        return &Player::m_midfielding;
    case TrainingType::attributeAtt:
        return &Player::m_attacking;
    default:
        return &Player::m_finishing;
    }
}

/// The record of a player who is out on loan, or the list's end.
auto FindLoaned(std::vector<LoanedPlayerData>& players, const Player* player)
{
    return std::ranges::find_if(players, [&](const auto& each) { return player && each.playerID == player->_pID; });
}

bool IsFrom(const LoanOffer& offer, const Club* club, const Player* player)
{
    return club && player && offer.clubID == club->_clubID && offer.playerID == player->_pID;
}

Staff* HeadCoach() { return MyClub() ? MyClub()->GetStaffMember(StaffType::HeadCoach) : nullptr; }

void TellFromHeadCoach(TickerTapePanelType message, int delay, int playerID, int detail = -1)
{
    if (Staff* coach = HeadCoach())
        TickerTapeList::NewMessage(coach, message, "", "ButtonOkay", delay, playerID, detail);
}

bool IsAtUsersClub(const Player& player)
{
    return player.IsAcademyPlayer() || (player._currentClub && player._currentClub->_clubID == User()._club);
}
}

void RUDUser::LoanOutPlayer(Player* player)
{
    if (player && FindLoaned(loanedPlayerData, player) == loanedPlayerData.end())
        loanedPlayerData.push_back({player->_pID, {}});
}

void RUDUser::RecallLoanedPlayer(Player* player)
{
    if (const auto loaned = FindLoaned(loanedPlayerData, player); loaned != loanedPlayerData.end())
        loanedPlayerData.erase(loaned);
}

void RUDUser::AddLoanedPlayerMatchData(Player* player, int minsPlayed, int goalsScored, int assistsMade,
                                       bool wasStartPlayer, float matchRating)
{
    if (const auto loaned = FindLoaned(loanedPlayerData, player); loaned != loanedPlayerData.end())
        loaned->matchStats.push_back({minsPlayed, goalsScored, assistsMade, wasStartPlayer, matchRating});
}

void RUDUser::AddLoanOffer(Player* loanee, Club* offerClub, int expireMonth, int baseWage, int increments, int maxOffer,
                           LoanType loanType, int buyNowFee)
{
    if (loanee && offerClub && !DoesLoanOfferExistForPlayer(offerClub, loanee))
        loanOffers.push_back({loanee->_pID, offerClub->_clubID, LoanOffer::kDaysToAnswer, expireMonth, baseWage,
                              increments, maxOffer, loanType, buyNowFee});
}

void RUDUser::RemoveLoanOffer(Player* loanee, Club* offerClub)
{
    std::erase_if(loanOffers, [&](const LoanOffer& offer) { return IsFrom(offer, offerClub, loanee); });
}

void RUDUser::ClearLoanOffersForPlayer(Player* player)
{
    std::erase_if(loanOffers, [&](const LoanOffer& offer) { return player && offer.playerID == player->_pID; });
}

int RUDUser::GetNumLoanOffersForPlayer(Player* player) const
{
    return static_cast<int>(std::ranges::count_if(
        loanOffers, [&](const LoanOffer& offer) { return player && offer.playerID == player->_pID; }));
}

bool RUDUser::DoesLoanOfferExistForPlayer(Club* fromClub, Player* forPlayer) const
{
    return std::ranges::any_of(loanOffers, [&](const LoanOffer& offer) { return IsFrom(offer, fromClub, forPlayer); });
}

void RUDUser::AdvanceLoanOffers(int numDays)
{
    std::erase_if(loanOffers, [&](LoanOffer& offer) { return (offer.daysRemaining -= numDays) == 0; });
}

void RUDUser::AddMonthlyAward(CompetitionID compID, int managerID, std::vector<TopScorerInfo> topScorers)
{
    monthlyLeagueAwards.push_back({compID, managerID, std::move(topScorers)});
}

bool RUDUser::IsPlayerRetraining(int pID) const
{
    return std::ranges::find(_retrainingTimers, pID, &PlayerRetrainingTimer::pID) != _retrainingTimers.end();
}

PlayerRetrainingTimer* RUDUser::GetPlayerRetrainingTimer(int pID)
{
    const auto timer = std::ranges::find(_retrainingTimers, pID, &PlayerRetrainingTimer::pID);
    return timer == _retrainingTimers.end() ? nullptr : &*timer;
}

void RUDUser::AddRetrainingTimer(int playerID, int duration, TrainingType trainingType, PlayingPosition newPos)
{
    _retrainingTimers.push_back(
        {static_cast<std::int16_t>(playerID), static_cast<std::int16_t>(duration), newPos, trainingType});

    constexpr int kAtOnce = -1;
    if (trainingType == TrainingType::newPosition)
        TellFromHeadCoach(TickerTapePanelType::SpecialistTrainingCommence, kAtOnce, playerID, static_cast<int>(newPos));
    else
        TellFromHeadCoach(TickerTapePanelType::SpecialistAttTrainingCom, kAtOnce, playerID,
                          static_cast<int>(trainingType));
}

/// A course teaches a new position, or makes the player one point better at something.
void RUDUser::CompleteTraining(const PlayerRetrainingTimer& timer)
{
    Player* player = DataManager::Instance()->FindPlayer(timer.pID);
    if (!player)
        return;
    if (timer.trainingType == TrainingType::newPosition)
    {
        player->RetrainForNewPosition(engine::Truncate(player->GetRatingForPosition(timer.newPos)), timer.newPos);
        if (IsAtUsersClub(*player))
            TellFromHeadCoach(TickerTapePanelType::PlayerTrainedNewPos, 0, player->_pID);
    }
    else
        player->TrainAttribute(AttributeOf(timer.trainingType), 1);
    userMessageData.playersTrainedThisSeason.push_back(player->_pID);
}

void RUDUser::ForceCompleteTraining(const PlayerRetrainingTimer& timer)
{
    CompleteTraining(timer);
    std::erase_if(_retrainingTimers, [&](const PlayerRetrainingTimer& each) { return &each == &timer; });
    retrainCompleted.Raise();
}

/// A day of every course. A loan interrupts it; leaving the club ends it without effect.
void RUDUser::UpdateRetraining()
{
    for (std::size_t i = _retrainingTimers.size(); i-- > 0;)
    {
        PlayerRetrainingTimer& timer = _retrainingTimers[i];
        const Player* player = DataManager::Instance()->FindPlayer(timer.pID);
        if (player && !player->IsOnLoan())
            --timer.countdown;
        if (timer.countdown > 0)
            continue;
        if (player && IsAtUsersClub(*player))
            CompleteTraining(timer);
        _retrainingTimers.erase(_retrainingTimers.begin() + static_cast<std::ptrdiff_t>(i));
        retrainCompleted.Raise();
    }
}
