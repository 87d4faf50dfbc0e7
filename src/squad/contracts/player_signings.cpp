#include "engine/core/numbers.h"
#include "engine/core/random.h"
#include "finance/finance_controller.h"
#include "finance/money.h"
#include "goals/achievement_manager.h"
#include "goals/weekly_targets_controller.h"
#include "messages/newspaper.h"
#include "messages/newspaper_headline.h"
#include "messages/press/pre_match_conference.h"
#include "messages/press_question.h"
#include "messages/settled.h"
#include "messages/social_media_news.h"
#include "messages/ticker_tape_list.h"
#include "squad/morale/morale_manager.h"
#include "squad/squad_controller.h"
#include "staff/contract_terms.h"
#include "transfers/loan_agreement_manager.h"
#include "transfers/transfer_market.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

using engine::Random;
using Achievement = AchievementManager::Achievement;

namespace
{
struct Signing
{
    Player& player;
    Club* from; // none for a free agent and for a scholar
    Club& to;
    int fee;
    bool wasScholar;
    std::optional<LoanAgreement> option; // to buy him, from the loan that brought him
};

struct FeeReward
{
    int fee;
    Achievement achievement;
};
constexpr FeeReward kSales[] = {
    {10'000'000, Achievement::SellPlayerFor10Mil},
    {50'000'000, Achievement::SellPlayerFor20Mil},
    {100'000'000, Achievement::SellPlayerFor40Mil},
};
constexpr FeeReward kPurchases[] = {
    {1'000'000, Achievement::SignPlayer1Mil},
    {10'000'000, Achievement::SignPlayer10Mil},
    {30'000'000, Achievement::SignPlayer30Mil},
    {50'000'000, Achievement::SignPlayer50Mil},
};

/// How many of 1,000 transfers above a fee make the front page anywhere in the world.
struct BigSigning
{
    int above;
    int odds;
};
constexpr BigSigning kBigSignings[] = {{90'000'000, 300}, {50'000'000, 150}, {30'000'000, 100}};

template <std::size_t Count>
void Reward(int fee, const FeeReward (&rewards)[Count])
{
    for (const FeeReward& reward : rewards)
        if (fee >= reward.fee)
            AchievementManager::UnlockAchievement(reward.achievement);
}

void CountUsersSale(const Signing& signing)
{
    Money::Add(User().playerSales, signing.fee);
    const int highPrice = engine::Truncate(1.2f * signing.player.GetGenericPlayerValuation());
    if (signing.player._squadStatus == SquadStatus::FirstString && signing.fee >= highPrice)
        MatchDayPrePressConference::SetPendingPreMatchQuestion(PreConferenceType::SoldFirstStringPlayer,
                                                               signing.player._pID);
    Reward(signing.fee, kSales);
}

/// The seller loses his player, and both clubs settle the fee. For a scholar the user's club is paid.
void LeaveOldClub(const Signing& signing)
{
    FinanceController& buyer = *signing.to._financeController;
    const int agent = Utils::GetAgent(&signing.player);
    if (Club* seller = signing.from)
    {
        buyer.PayTransferFee(seller, signing.fee, agent, false);
        seller->_squadController->ReleasePlayer(&signing.player, false, &signing.to, signing.fee);
        ClubHistoryStats& history = seller->_clubHistoryStats;
        if (signing.fee > history._recordTransferOutFee)
        {
            history._recordTransferOutFee = signing.fee;
            history._recordTransferOutName = signing.player._playerName;
        }
    }
    else if (MyClub() && signing.fee >= 1 && signing.wasScholar)
    {
        buyer.PayTransferFee(MyClub(), signing.fee, agent, false);
        TransferMarket::AddToTransferHistory(&signing.player, DateManager::gameDate, MyClub(), &signing.to,
                                             signing.fee);
    }
}

/// Whether one of the coming papers leads with such news of the player.
auto LeadsWith(NewsPaperHeadline kind, const Player& player)
{
    return [kind, id = player._pID](const NewspaperData& headline) {
        return headline.PendingNewsPaperHeadline == kind && headline.PendingNewsIntPaperParam1 == id;
    };
}

/// Strangers' signings make the front page once a week at most. The user's own do instead of a goodbye or a welcome, so
/// that one man doesn't lead both papers of a day.
void PrintBigSigning(const Signing& signing)
{
    constexpr int kWeek = 7;
    if (&signing.to != MyClub() && signing.from != MyClub())
    {
        if (DateManager::gameDate - TransferMarket::strangersOnFrontPage < kWeek)
            return;
        TransferMarket::strangersOnFrontPage = DateManager::gameDate;
    }
    else
        std::erase_if(User().userMessageData.newspaperData, LeadsWith(NewsPaperHeadline::PlayerSold, signing.player));
    Newspaper::SetPendingNewspaper(NewsPaperHeadline::BigSigning, signing.player._pID, {}, signing.fee, -1, 1);
}

void KeepPurchaseRecord(const Signing& signing)
{
    if (signing.wasScholar)
        return;
    const int luck = Random::Below(0, 1000);
    for (const BigSigning& big : kBigSignings)
        if (signing.fee > big.above && luck < big.odds)
        {
            PrintBigSigning(signing);
            break;
        }
    ClubHistoryStats& history = signing.to._clubHistoryStats;
    if (signing.fee > history._recordTransferInFee)
    {
        history._recordTransferInFee = signing.fee;
        history._recordTransferInName = signing.player._playerName;
    }
}

void JoinComputerClub(const Signing& signing)
{
    constexpr int kNumbersAreHandedOutIn = 7; // July
    SquadController& squad = *signing.to._squadController;
    signing.player._squadStatus = SquadStatus::FirstString;
    signing.player._morale = Random::Real(70, 85);
    const bool isNewSeason = DateManager::gameDate.Month() == kNumbersAreHandedOutIn;
    if (!isNewSeason)
        signing.player._shirtNumber = static_cast<std::int8_t>(squad.GetNewShirtNumber(&signing.player));
    squad.UpdateSquadStatuses(isNewSeason);
    // Deals among themselves end their searches: transfers/clubs/offer_decisions.cpp
    if (signing.from && signing.from == MyClub())
        squad.PositionFilled(signing.player._position);
}

void CelebrateUsersSigning(const Signing& signing)
{
    RUDUser& user = User();
    user.weeklyTargets.OnSignPlayer(signing.fee);
    ++user.PlayersSigned;
    if (user.PlayersSigned == 50)
        AchievementManager::UnlockAchievement(Achievement::Sign50Players);
    if (user.PlayersSigned == 100)
        AchievementManager::UnlockAchievement(Achievement::Sign100Players);
    Reward(signing.fee, kPurchases);
    Money::Add(user.playerPurchases, signing.fee);
}

/// What the fans read about a player who is so many points better than the club.
void PrintFansView(const Signing& signing, int aboveClub)
{
    constexpr int kRealMoney = 500'001;
    if (std::ranges::any_of(User().userMessageData.newspaperData,
                            LeadsWith(NewsPaperHeadline::BigSigning, signing.player)))
        return;
    const auto print = [&](NewsPaperHeadline headline, int clubID) {
        Newspaper::SetPendingNewspaper(headline, signing.player._pID, {}, clubID, -1, 1);
    };
    if (signing.option)
        print(NewsPaperHeadline::LoanSigningPermanent, signing.to._clubID);
    else if (signing.fee >= kRealMoney && aboveClub > 5)
        print(NewsPaperHeadline::NewSigningFans4, -1);
    else if (aboveClub > 1)
        print(NewsPaperHeadline::NewSigningFans1, -1);
    else if (aboveClub < -2)
        print(NewsPaperHeadline::NewSigningFans3, -1);
}

void HearStaffsView(const Signing& signing)
{
    const auto say = [&](Staff* speaker, TickerTapePanelType words) {
        TickerTapeList::NewMessage(speaker, words, "", "ButtonOkay", 1, signing.player._pID);
    };
    Staff* manager = signing.to.GetStaffMember(StaffType::Manager);
    const UserRole role = User().userRole;
    const int id = signing.player._pID;
    if (!manager)
        return;
    if (!IsFootballRole(role) &&
        (TransferMarket::WasPlayerRecentManagerRequest(id) || TransferMarket::WasTransferTarget(id)))
        say(manager, TickerTapePanelType::ManagerHappyPlayerSigned);
    else if (signing.player.GetRoundedOverallRating() >= manager->GetRating() + 3 && !signing.option)
    {
        Staff* speaker = role == UserRole::Manager ? signing.to.GetAssistantManager() : manager;
        if (speaker && role != UserRole::Coach)
            say(speaker, TickerTapePanelType::ManagerLikesNewSigning);
    }
}

/// The best newcomer poses with the scarf.
void PresentNewSigning(const Signing& signing, int aboveClub)
{
    const int rating = signing.player.GetRoundedOverallRating();
    const bool isWorthIt = rating >= 84 || aboveClub > (signing.fee > 0 ? -2 : 4);
    int& presented = User().userMessageData.ShowNewSigningPlayerID;
    const Player* other = presented ? DataManager::Instance()->FindPlayer(presented) : nullptr;
    if (isWorthIt && !signing.wasScholar && (!other || other->GetRoundedOverallRating() < rating))
        presented = signing.player._pID;
}

void NoteInTransferHistory(const Signing& signing)
{
    Club* seller = signing.option ? DataManager::Instance()->FindClub(signing.option->fromClubID) : signing.from;
    if (!signing.option || seller)
        TransferMarket::AddToTransferHistory(&signing.player, DateManager::gameDate, seller, &signing.to, signing.fee);
}

void JoinUsersClub(const Signing& signing)
{
    CelebrateUsersSigning(signing);
    Player& player = signing.player;
    SquadController& squad = *signing.to._squadController;
    squad.UpdateSquadStatuses(false);
    MoraleManager::UpdateMoraleAfterHiringPlayer(&player);

    const int aboveClub = player.GetRoundedOverallRating() - signing.to.GetClubRating();
    if (signing.wasScholar)
    {
        Newspaper::SetPendingNewspaper(NewsPaperHeadline::YouthPlayerPromoted, player._pID, {}, -1, -1, 1);
        User().weeklyTargets.OnPromoteYouthPlayer();
    }
    else
    {
        PrintFansView(signing, aboveClub);
        HearStaffsView(signing);
    }
    NoteInTransferHistory(signing);
    TransferMarket::RemoveShortlistedPlayer(&player);
    squad.PositionFilled(player._position);
    if (aboveClub > 4 || (aboveClub < -4 && player.GetAge() > 21))
        signing.to.AdjustFanbaseByPercentage(1 + aboveClub * 0.001f, true);
    PresentNewSigning(signing, aboveClub);
    signing.to.CheckBudgets(false);
}

/// Whoever takes a scholar has him from the user's club.
void TellLeague(const Signing& signing)
{
    Club* seller = signing.wasScholar && &signing.to != MyClub() ? MyClub() : signing.from;
    if (!SocialMediaNews::IsOfInterest(&signing.to, seller))
        return;
    if (signing.wasScholar && !seller)
        SocialMediaNews::NewMessage(SocialMediaEntryType::NewsBarYouthPromoted, &signing.to, nullptr, &signing.player,
                                    nullptr);
    else if (signing.fee)
        SocialMediaNews::NewMessage(SocialMediaEntryType::NewsBarTransfer, &signing.to, seller, &signing.player,
                                    nullptr, signing.fee);
    else
        SocialMediaNews::NewMessage(SocialMediaEntryType::NewsBarFreeTransfer, &signing.to, nullptr, &signing.player,
                                    nullptr);
}
}

/// The one way into a squad. The old club lets him go first, so that its records still know him as theirs.
/// A loan ends before that: it is the owner who sells.
void SquadController::Hire(Player* hiree, int wage, int fee, int term, int withAlternateSigningOnFee)
{
    const LoanAgreement* agreement = LoanAgreementManager::GetClubsOptionToBuyPlayer(_club->_clubID, hiree->_pID);
    const std::optional<LoanAgreement> option = agreement ? std::optional(*agreement) : std::nullopt;
    if (Club* owner = hiree->LoanOwner())
        owner->_squadController->RetrieveLoan(hiree, hiree->_currentClub == _club ? LoanRecallReason::userRecalled
                                                                                  : LoanRecallReason::loanExpired);
    const Signing signing{*hiree, hiree->_currentClub, *_club, fee, hiree->IsAcademyPlayer(), option};
    if (signing.from || hiree->_clubID == Club::FREE_AGENT)
        TransferMarket::PlayerSigned.Raise(_club, fee);
    if (signing.from && signing.from == MyClub())
        CountUsersSale(signing);
    LeaveOldClub(signing);

    hiree->BlockTransfers();
    hiree->SetClub(_club);
    hiree->SetWage(static_cast<float>(wage));
    hiree->_seasonStats = {};
    hiree->_totalMatchesPlayedForClub = 0;
    AddPlayer(hiree);
    if (_club == MyClub()) // at once, as a squad with a man without a number is numbered anew whenever it is judged
        hiree->_shirtNumber = static_cast<std::int8_t>(GetNewShirtNumber(hiree));

    const Date today = DateManager::gameDate;
    if (term == -1)
        term = hiree->GetRandomTerm();
    hiree->SetContract(today, ContractTerms::EndAfter(term));
    FinanceController& accounts = *_club->_financeController;
    if (withAlternateSigningOnFee == -1)
    {
        accounts.PayAgentFee(wage, term, Utils::GetAgent(hiree));
        accounts.PaySigningOnFee(wage, term, signing.from && !signing.wasScholar);
    }
    else
        accounts.PaySigningOnFee(withAlternateSigningOnFee);

    KeepPurchaseRecord(signing);
    if (_club == MyClub())
        JoinUsersClub(signing);
    else
        JoinComputerClub(signing);

    hiree->UpdateValue();
    TransferMarket::AddToGlobalTransferHistory(hiree, today, signing.from, _club, fee);
    TellLeague(signing);
    _club->UpdateClubRating();
    Settle(*hiree, CareerStep::Joins);
}
