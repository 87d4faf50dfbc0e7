#include "messages/post_room.h"

#include "calendar/unattended_play.h"
#include "competitions/competition_manager.h"
#include "finance/season_projection.h"
#include "goals/awards/team_award.h"
#include "show/staff.h"
#include "squad/morale/user_morale_data.h"
#include "squad/youth/youth_manager.h"
#include "transfers/loan_agreement_manager.h"
#include "transfers/transfer_market.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace
{
class Mailbox : public PostRoom
{
protected:
    Mailbox() { Settle(); }

    static std::string Sum(int amount) { return Utils::GetFormattedCurrency(amount); }
    static std::shared_ptr<Mail> ManagerAsksFor(Player& player)
    {
        return Post({.kind = MailType::ManagerSigningReq1stString,
                     .sender = Us().GetStaffMember(StaffType::Manager)->_name,
                     .player = &player,
                     .expiry = 1});
    }
    static std::shared_ptr<Mail> Bid(MailType kind, Player& player, int wage = 90'000)
    {
        return Post({.kind = kind,
                     .player = &player,
                     .club = &Them(),
                     .values = {1'234'567, wage, 1},
                     .urgency = Urgency::MustBeAnswered});
    }
};
}

TEST_F(Mailbox, MailArrivesCountsDownAndExpiresWithItsConsequence)
{
    using enum MailType;
    Letter{.kind = TransferWindowClosed, .urgency = AnswerWithin(2), .expiry = 0}.Send();
    Letter{.kind = TransferWindowClosing, .expiry = 2, .delay = 1}.Send();
    EXPECT_TRUE(MailManager::DoesMailExist(TransferWindowClosing));
    PassDays(1);
    EXPECT_THAT(Inbox(), ElementsAre(TransferWindowClosed, TransferWindowClosing));
    EXPECT_EQ(Newest()->_sendDate, Utils::ToLongDateString(DateManager::gameDate));
    EXPECT_EQ(GameController::GetMailHoldingUpAdvance(), Newest().get());
    PassDays(1);
    EXPECT_EQ(GameController::GetMailHoldingUpAdvance()->_mailType, TransferWindowClosed);
    PassDays(20);
    EXPECT_THAT(Inbox(), ElementsAre(TransferWindowClosed, TransferWindowClosing)) << "Nobody has read it";
    MailReader::Open(*Newest());
    PassDays(1);
    EXPECT_THAT(Inbox(), ElementsAre(TransferWindowClosed, TransferWindowClosing)) << "Its days begin now";
    PassDays(1);
    EXPECT_THAT(Inbox(), ElementsAre(TransferWindowClosed));

    // Its day is among those that the season's end skips.
    Letter{.kind = PromotionWageRise, .delay = 2}.Send();
    DateManager::SetDate(DateManager::gameDate.AddDays(5));
    PassDays(1);
    EXPECT_EQ(Newest()->_mailType, PromotionWageRise);

    // A manager minds requests that are left to expire, and none that are turned down.
    for (const bool declines : {true, false})
    {
        for (int request = 0; request < 20; ++request)
        {
            const auto mail = ManagerAsksFor(TheirPlayer());
            MailReader::Open(*mail);
            if (declines)
                MailReader::OnBack(*mail);
        }
        PassDays(1);
        EXPECT_EQ(TickerTapeList::IsTickerTapePending(TickerTapePanelType::ManagerUnhappyNoSigning), !declines);
    }
}

TEST_F(Mailbox, WhatTheSummersDeadlineMeantIsReadUnchangedInWinter)
{
    DateManager::SetDate(TransferMarket::GetSummerWindowEndDate());
    const auto mail = Post({.kind = MailType::TransferWindowClosed});
    const std::string body = mail->GetBody();
    DateManager::SetDate(DateManager::gameDate.AddDays(150));
    EXPECT_EQ(mail->GetBody(), body);
}

TEST_F(Mailbox, OnlyAPlayerWhoIsOutOfReachHasSlippedAway)
{
    const auto ignore = [](Player& target) { MailReader::Open(*ManagerAsksFor(target)); };
    const auto pullOut = [](Player& target) {
        TransferMarket::SetManagerRequest(&target, TransferPrio::FirstString, nullptr);
        TransferMarket::PlayerTransferBidAccepted(&target, 1'000'000);
        TransferMarket::ClearPlayerBid(&target);
    };
    const Date lastDay = TransferMarket::GetSummerWindowEndDate();
    for (const auto& [loseHim, isTooLate] :
         {std::pair<void (*)(Player&), bool>{ignore, false}, {ignore, true}, {pullOut, false}, {pullOut, true}})
    {
        TickerTapeList::ClearAllMessages();
        DateManager::SetDate(lastDay.AddDays(isTooLate ? 5 : -5));
        Player& target = TheirPlayer();
        target.ResetPlayerTransferState();
        for (int request = 0; request < 20; ++request)
            loseHim(target);
        PassDays(1);
        const TickerTapeEntry& complaint = TickerTapeList::tickerMessages.front();
        EXPECT_EQ(complaint.panelType, TickerTapePanelType::ManagerUnhappyNoSigning);
        EXPECT_THAT(TickerTapeEntry::GetMessage(complaint).value_or(""),
                    HasSubstr(isTooLate ? "slip away" : "still waiting"));
    }
}

TEST_F(Mailbox, ABoardWithMoreMoneyNamesATargetOnlyWhenItRises)
{
    const auto offer = [](ExpectedFinish target) {
        return Post({.kind = MailType::AllBudgetsIncreaseRequest,
                     .club = &Us(),
                     .values = {0, 0, static_cast<int>(target)}})
            ->GetBody();
    };
    const std::string words = "Your target would become";
    Us()._expectedRank = 50;
    EXPECT_THAT(offer(ExpectedFinish::MidTable), testing::ContainsRegex(words + ".*mid-table .*th or better"));
    EXPECT_THAT(offer(Us().GetExpectedFinish()), testing::Not(HasSubstr(words)));
    EXPECT_THAT(offer(ExpectedFinish::TopFour), testing::HasSubstr("in the top four.")) << "which says it already";
}

TEST_F(Mailbox, ABudgetThatTheBankWouldNotBearComesWithAWarning)
{
    for (const int balance : {500'000'000, -500'000'000})
    {
        Accounts()._balance = balance;
        const std::string letter = MailReader::Open(*Post({.kind = MailType::BudgetIntro})).body;
        EXPECT_EQ(letter.find(engine::Terms::Get("BudgetBeyondBank")) != letter.npos, balance < 0);
    }

    constexpr int kFunds = 50'000'000;
    DateManager::SetDate(Date(2026, June, 23));
    Accounts()._transferBudget += kFunds - Accounts().GetProjectedSurplusDeficit();
    Accounts()._balance = kFunds;
    Accounts()._balance -= SeasonProjection::Of(Us(), kFunds).closingBalance - 1'000'000;
    User().loanAgreementManager.loanAgreements = {
        LoanAgreement(TheirPlayer(), &Them(), Us(), 1'000'000, 5'000, 3, 20'000'000, LoanType::ObligationToBuy)};
    EXPECT_THAT(MailReader::Open(*Post({.kind = MailType::BudgetIntro})).body,
                testing::Not(HasSubstr(engine::Terms::Get("BudgetBeyondBank"))))
        << "what is promised is a part of the funds";
}

TEST_F(Mailbox, TheSummersBudgetWarnsOfTheSquadsBonusAndByWhenTheWagesMustFitIn)
{
    Accounts()._wageBudget = Accounts()._transferBudget = 0;
    for (const auto month : {June, October})
    {
        DateManager::SetDate(Date(2026, month, 23));
        const std::string letter = MailReader::Open(*Post({.kind = MailType::BudgetIntro})).body;
        EXPECT_EQ(letter.find("On 25 July the players will ask for a bonus. Even a small one takes 5%") != letter.npos,
                  month == June);
        EXPECT_EQ(letter.find("still well over it on 23 August") != letter.npos, month == June);
    }
}

TEST_F(Mailbox, TheSummersBudgetNamesAllThatIsAlreadyPromised)
{
    DateManager::SetDate(Date(2026, June, 23));
    User().loanAgreementManager.loanAgreements = {
        LoanAgreement(TheirPlayer(), &Them(), Us(), 1'000'000, 5'000, 3, 2'200'000, LoanType::ObligationToBuy)};
    const std::shared_ptr<Mail> letter = Post({.kind = MailType::BudgetIntro});
    const auto read = [&] { return MailReader::Open(*letter).body; };
    const auto figures = [&] { return read().substr(0, read().find("\n\n")); };
    const std::string firstRead = figures();
    for (const int funds : {50'000'000, 3'300'000}) // his wages come to £245,000
    {
        Accounts()._transferBudget += funds - Accounts().GetProjectedSurplusDeficit();
        EXPECT_THAT(read(), HasSubstr("£3,200,000"));
        EXPECT_EQ(read().find("With that, the new season is") != std::string::npos, funds == 3'300'000);
        EXPECT_EQ(figures(), firstRead) << "the warnings go by today, what the board gave doesn't";
    }
    DateManager::SetDate(Date(2026, July, 17)); // what is agreed now is paid next summer
    EXPECT_THAT(read(), testing::Not(HasSubstr("£3,200,000")));
}

TEST_F(Mailbox, IsThereAfterLoadingAndADamagedFileBringsTheSaveBefore)
{
    Player& player = OurPlayer();
    const int playerID = player._pID;
    MailReader::Open(*Bid(MailType::OfferWithNoFee, player));
    const std::string body = Newest()->GetBody();
    Letter{.kind = MailType::TransferWindowClosing, .delay = 1}.Send();
    DataManager::Instance()->SaveGame();
    MailManager::ClearMail(true);
    DataManager::Instance()->SaveGame();

    engine::Files::Write(DataManager::Instance()->GlobalFilePath + MailManager::kFileName,
                         R"({"$values":[{"_mailType":)");
    UnattendedPlay::LoadGame();
    ASSERT_THAT(Inbox(), ElementsAre(MailType::OfferWithNoFee));
    EXPECT_EQ(Newest()->GetBody(), body);
    EXPECT_EQ(Newest()->GetPlayer(), DataManager::Instance()->FindPlayer(playerID));
    EXPECT_TRUE(Newest()->_read && Newest()->HoldsUpAdvance());

    EXPECT_ANY_THROW(MailManager::Load(R"({"$values":[{"_mailType":9999}]})"));
    PassDays(1);
    EXPECT_THAT(Inbox(), ElementsAre(MailType::OfferWithNoFee, MailType::TransferWindowClosing));
}

TEST_F(Mailbox, KnowsACaretakerByHisSeat)
{
    StaffController& seats = *Them()._staffController;
    for (const StaffType role : {StaffType::Manager, StaffType::AssistantManager2})
    {
        Staff* caretaker = seats._allStaff[static_cast<std::size_t>(role)] = seats.CreateCaretaker(role);
        const auto mail = Post({.kind = MailType::StaffTransferFailed, .staff = caretaker});
        EXPECT_EQ(mail->GetStaff(), caretaker);
        EXPECT_EQ(mail->_staffID == -1000 - 10 * Them()._clubID, role == StaffType::Manager);

        Staff& hired = Jobless();
        seats.Hire(hired, 1000, 0, 2, -1, role);
        mail->RevertCaretakerID();
        EXPECT_EQ(mail->_staffID, hired._staffID);
        mail->_staffID = -1000 - 10 * 4999;
        EXPECT_EQ(mail->GetStaff(), nullptr);
    }
}

TEST_F(Mailbox, AnUnnamedSenderIsCalledByHisPostInEveryLanguage)
{
    StaffController& seats = *Them()._staffController;
    const Staff* caretaker = seats._allStaff[static_cast<std::size_t>(StaffType::Manager)] =
        seats.CreateCaretaker(StaffType::Manager);
    const auto mail = Post({.kind = MailType::PlayersReturn, .sender = caretaker->_name});
    EXPECT_EQ(MailReader::GetSender(*mail), "Assistant manager");
    engine::Terms::SetLanguage("de-DE");
    EXPECT_EQ(MailReader::GetSender(*mail), StaffController::GetStaffRoleString(StaffType::AssistantManager1));
    EXPECT_NE(MailReader::GetSender(*mail), "Assistant manager");
    EXPECT_EQ(caretaker->_name, engine::Terms::Get("Caretaker"));
    engine::Terms::SetLanguage("en-GB");
}

TEST_F(Mailbox, TheClubsMailIsFromTheClubInEveryLanguage)
{
    const auto mail = Post({.kind = MailType::PlayersReturn});
    const auto face = MailReader::GetSenderLook(*mail).seed;
    ASSERT_TRUE(face);
    engine::Terms::SetLanguage("de-DE");
    EXPECT_EQ(MailReader::GetSender(*mail), MailManager::GetFromMyClubAddress());
    EXPECT_EQ(MailReader::GetSenderLook(*mail).seed, face);
    engine::Terms::SetLanguage("en-GB");
}

TEST_F(Mailbox, NobodysMailShowsTheFaceOfHisSuccessor)
{
    // Who was only support staff leaves the game, and a silhouette stands for him.
    for (const StaffType role : {StaffType::HeadCoach, StaffType::CommercialManager})
    {
        StaffController& seats = *Us()._staffController;
        Staff* writer = Us().GetStaffMember(role);
        const auto mail = Post({.kind = MailType::SponsorshipRenewalAgreed, .sender = writer->_name});
        EXPECT_EQ(MailReader::GetSenderLook(*mail).staff, writer);
        seats.Fire(writer);
        seats.Hire(Jobless(), 1000, 0, 2, -1, role);
        const SenderLook look = MailReader::GetSenderLook(*mail);
        EXPECT_EQ(look.staff, role == StaffType::HeadCoach ? writer : nullptr);
        EXPECT_FALSE(look.seed);
    }
}

TEST_F(Mailbox, ASigningWhoTakesTheArmbandIsAnnouncedAsCaptain)
{
    int& named = User().userMessageData.UserSetClubCaptain;
    named = -1;
    Player* captain = Us()._squadController->GetCaptain();
    ASSERT_TRUE(captain);
    const auto mail = Post({.kind = MailType::YourTransferCompleted, .player = captain, .club = &Us()});
    const std::string& news = engine::Terms::Get("MailNewCaptain");
    EXPECT_THAT(mail->GetBody(), HasSubstr(news));
    named = captain->_pID;
    EXPECT_THAT(mail->GetBody(), testing::Not(HasSubstr(news))) << "It was the user who named him";
    named = -1;
}

TEST_F(Mailbox, ASaleBringsTheSumShownAndEndsTheOtherOffers)
{
    for (const MailType kind : {MailType::OfferWithNoFee, MailType::TransferOfferReceived2})
    {
        Settle();
        Player& player = OurPlayer();
        const int before = Accounts().GetTransferIncome();
        const auto rival = Bid(MailType::TransferOfferReceived1, player), offer = Bid(kind, player);
        const std::string shown = MailReader::Open(*offer).body;
        MailReader::OnAccept(*offer);
        EXPECT_EQ(player.GetClub(), offer->GetClub());
        EXPECT_THAT(shown, HasSubstr(Sum(Accounts().GetTransferIncome() - before)));
        EXPECT_THAT(Inbox(), ElementsAre(MailType::TransferCompleted));

        EXPECT_FALSE(MailReader::OnAccept(*offer).leavesMail || MailReader::OnBack(*rival).leavesMail);
        EXPECT_THAT(Inbox(), ElementsAre(MailType::TransferCompleted));
    }
}

TEST_F(Mailbox, ABidThatTheDirectorHaggledForStopsTheDaysBeforeItLapses)
{
    Settle(UserRole::Coach);
    User().userMoraleData.boardConfidenceInYou = 100;
    MailReader::OnAccept(*Bid(MailType::TransferOfferDirectorAsk, OurPlayer()));
    ASSERT_THAT(Inbox(), ElementsAre(MailType::TransferOfferDirectorNegAsk));
    MailReader::Open(*Newest());
    const Date lastDay = Newest()->GetLastDay().value();
    PassDays(lastDay - DateManager::gameDate - 1);
    EXPECT_FALSE(GameController::GetMailHoldingUpAdvance());
    PassDays(1);
    EXPECT_EQ(GameController::GetMailHoldingUpAdvance(), Newest().get());
}

TEST_F(Mailbox, AClubThatWasToldThatHeIsntForSaleSaysSoWhenItWritesAgain)
{
    Player& player = OurPlayer();
    const std::string& words = engine::Terms::Get("MailAsksAgain");
    const auto first = Bid(MailType::TransferOfferReceived1, player);
    EXPECT_THAT(first->GetBody(), testing::Not(HasSubstr(words)));
    MailReader::OnBack(*first);
    const int playerID = player._pID;
    DataManager::Instance()->SaveGame();
    UnattendedPlay::LoadGame();
    Player& again = *DataManager::Instance()->FindPlayer(playerID);
    EXPECT_THAT(Bid(MailType::TransferOfferReceived1, again)->GetBody(), HasSubstr(words));
}

TEST_F(Mailbox, ASaleWaitsForTheAgentsPaymentAndSparesAThinSquad)
{
    Player& player = OurPlayer();
    const auto offer = Bid(MailType::OfferWithNoFee, player, 1);
    const std::string question = MailReader::GetQuestionBeforeAccepting(*offer).value().words;
    MailReader::OnAccept(*offer);
    ASSERT_THAT(Inbox(), ElementsAre(MailType::TransferAgreePayment));
    EXPECT_EQ(player.GetClub(), &Us());
    const int before = Accounts()._twTransferCosts;
    const std::string shown = Newest()->GetBody();
    MailReader::OnAccept(*Newest());
    EXPECT_NE(player.GetClub(), &Us());
    const std::string payment = Sum(Accounts()._twTransferCosts - before);
    EXPECT_THAT(shown, HasSubstr("payment of " + payment));
    EXPECT_THAT(question, HasSubstr("if your club gives him " + payment)) << "he has known it all along";

    while (Us()._squadController->GetPlayerCount() > 18)
        Us()._squadController->ReleasePlayer(&OurPlayer(), false, nullptr, 0);
    for (const MailType kind : {MailType::TransferOfferReceived1, MailType::OfferWithNoFee})
    {
        TickerTapeList::ClearAllMessages();
        EXPECT_FALSE(MailReader::OnAccept(*Bid(kind, OurPlayer())).show) << "Nobody haggles over a man who can't go";
        EXPECT_TRUE(TickerTapeList::IsTickerTapePending(TickerTapePanelType::GenericWarning));
        EXPECT_EQ(Newest()->_mailType, kind) << "The offer stands until the squad is larger";
    }
    EXPECT_EQ(Us()._squadController->GetPlayerCount(), 18);
}

TEST_F(Mailbox, AContractForLifeIsSignedAtTheWageShownOrResented)
{
    const auto ask = [](Player& player) {
        return Post({.kind = MailType::PlayerWantsToEndCareerWithClub, .player = &player});
    };
    Player& player = OurPlayer();
    player.SetContract(Date(2025, 7, 1), Date(2027, 6, 30));
    MailManager::DestroyMail(ask(player).get());
    EXPECT_THAT(Inbox(), ElementsAre(player.GetWontRenewContract() ? MailType::PlayerReactionNegative
                                                                   : MailType::PlayerReactionPositive));

    MailManager::ClearMail(true);
    const std::string shown = MailReader::Open(*ask(player)).body;
    EXPECT_EQ(MailReader::Open(*Newest()).body, shown);
    MailReader::OnAccept(*Newest());
    EXPECT_THAT(shown, HasSubstr(Sum(player.Wage())));
    EXPECT_EQ(player.GetContractExpiryYear(), 2032);
    EXPECT_THAT(Inbox(), IsEmpty());

    // Who retires meanwhile takes his wish with him.
    Player& veteran = *Us()._squadController->_allPlayers.back();
    veteran.SetContract(Date(2025, 7, 1), Date(2027, 6, 30));
    ask(veteran);
    veteran.Retire();
    EXPECT_THAT(Inbox(), IsEmpty());

    // Who is sold meanwhile takes no grudge to his new club.
    player.SetContract(Date(2025, 7, 1), Date(2027, 6, 30));
    ask(player);
    Them()._squadController->Hire(&player, 1000, 0, 1, 0);
    EXPECT_THAT(Inbox(), IsEmpty());
}

TEST_F(Mailbox, ATicketPriceIsSetOrKeptButNotByLookingAtItsPage)
{
    const auto ask = [] { return Post({.kind = MailType::SetSeasonTicketPrice, .urgency = Urgency::MustBeAnswered}); };
    const auto question = ask();
    MailReader::Open(*question);
    MailReader::OnAccept(*question);
    EXPECT_TRUE(question->HoldsUpAdvance());
    MailReader::OnBack(*question);
    EXPECT_THAT(Inbox(), ElementsAre());

    for (int season = 0; season < 5; ++season) // the stand-in has no page to set it on
    {
        ask();
        UnattendedPlay::AnswerMail(UnattendedPlay::Answers::ByChance);
        EXPECT_THAT(Inbox(), ElementsAre());
    }
}

TEST_F(Mailbox, AnAgentAsksForTermsUntilTheyArePutToHim)
{
    Player& target = *Them()._squadController->_allPlayers.back();
    TransferMarket::PlayerTransferBidAccepted(&target, 1'000'000);
    Post({.kind = MailType::ContractOfferInterested, .player = &target});
    for (const bool isInsult : {true, false})
    {
        EXPECT_FALSE(MailReader::Open(*Newest()).hasLapsed);
        TransferMarket::PlayerWagesProposed(&target, isInsult);
    }
    EXPECT_THAT(Inbox(), IsEmpty());
}

TEST_F(Mailbox, ALetterStaysUntilItsDealIsOverOrTellsItsLastDay)
{
    Player& target = *Them()._squadController->_allPlayers.back();
    TransferMarket::PlayerTransferBidAccepted(&target, 1'000'000);
    const auto talks = Post({.kind = MailType::ContractOfferInterested, .player = &target, .expiry = 3});
    const auto bid = Bid(MailType::OfferWithNoFee, OurPlayer());
    EXPECT_FALSE(bid->GetLastDay()) << "Nobody has read it";
    for (const auto& mail : {bid, talks})
    {
        MailReader::Open(*mail);
        mail->_requiresAction = Urgency::None; // he has opened talks, and left them
    }
    ASSERT_TRUE(bid->GetLastDay());
    EXPECT_FALSE(MailReader::IsPressing(*bid));
    PassDays(*bid->GetLastDay() - DateManager::gameDate);
    EXPECT_TRUE(MailReader::IsPressing(*bid));
    EXPECT_FALSE(MailReader::IsPressing(*talks));
    EXPECT_EQ(Inbox().size(), 2u);
    PassDays(10);
    MailManager::ClearReadAndActionedEmails();
    EXPECT_THAT(Inbox(), ElementsAre(MailType::ContractOfferInterested));

    TransferMarket::ClearPlayerBid(&target);
    PassDays(3);
    EXPECT_THAT(Inbox(), IsEmpty());
}

TEST_F(Mailbox, LoadingDropsOnlyWhatHasBeenReadAboutMenWithoutAClub)
{
    Player& player = TheirPlayer();
    const auto report = Post({.kind = MailType::ScoutPlayerRecommend, .player = &player});
    player.GetClub()->_squadController->ReleasePlayer(&player, false, nullptr, 0);
    const auto late = Post({.kind = MailType::ScoutPlayerRecommend, .player = &player});
    MailManager::ClearNullPlayerEmails();
    EXPECT_THAT(Inbox(), ElementsAre(MailType::ScoutPlayerRecommend));
    MailReader::Open(*late);
    MailManager::ClearNullPlayerEmails();
    EXPECT_THAT(Inbox(), IsEmpty());
}

TEST_F(Mailbox, ACoachWhoIsDeniedAMoveAsksAgainThenForMoney)
{
    Staff& coach = OurCoach();
    coach._morale = 70;
    coach.SetRating(92, StaffType::HeadCoach);
    Them()._staffController->Fire(Them().GetStaffMember(StaffType::HeadCoach));
    const int wage = coach.Wage(), end = coach.GetContractExpiryYear();
    Post({.kind = MailType::StaffApproachRequest, .staff = &coach, .club = &Them(), .values = {5000, 1, 2}});
    for (const MailType next : {MailType::StaffApproachStaffRequest, MailType::StaffWantsBetterDeal})
    {
        MailReader::OnBack(*Newest());
        PassDays(1);
        ASSERT_THAT(Inbox(), ElementsAre(next));
    }
    const std::string shown = Newest()->GetBody();
    MailReader::OnAccept(*Newest());
    EXPECT_GT(coach.Wage(), wage);
    EXPECT_THAT(shown, HasSubstr(Sum(coach.Wage())));
    EXPECT_EQ(coach.GetContractExpiryYear(), end + 1);

    for (const int offered : {1, 900'000})
    {
        constexpr int kFee = 5000;
        const auto request = Post(
            {.kind = MailType::StaffApproachRequest, .staff = &coach, .club = &Them(), .values = {kFee, offered, 2}});
        const std::string promised = request->GetBody();
        const int before = Accounts()._transferBudget;
        MailReader::OnAccept(*request);
        EXPECT_EQ(coach.GetClub() == &Us(), offered == 1);
        if (const int reinvested = Accounts()._transferBudget - before; offered > 1)
        {
            EXPECT_THAT(promised, HasSubstr(Sum(kFee - reinvested))) << "the board's part";
        }
    }
}

TEST_F(Mailbox, AnAdvertiserRaisesALowOfferAndPaysWhatHeWrote)
{
    Accounts().ClearAllAdvertisingSlots();
    Accounts()._remainingStadiumAdvertisingOffers = 5;
    const auto offer = [](int weekly) {
        return Post({.kind = MailType::AdvertisingOffer, .club = &Us(), .values = {3, weekly}});
    };
    MailReader::OnBack(*offer(40));
    PassDays(1);
    ASSERT_THAT(Inbox(), ElementsAre(MailType::AdvertisingOfferIncrease));
    const std::string shown = Newest()->GetBody(), price = engine::Terms::Get("E_HagglingCosts");
    EXPECT_THAT(shown, HasSubstr(price));
    EXPECT_EQ(std::exchange(Accounts()._remainingStadiumAdvertisingOffers, 0), 4) << "one advertiser fewer will call";
    EXPECT_THAT(Newest()->GetBody(), testing::Not(HasSubstr(price)));
    MailReader::OnAccept(*Newest());
    EXPECT_EQ(Accounts().GetStadiumAdvertiserRevenue(0), 42 * DateManager::GetWeeksUntilEndOfSeason());
    EXPECT_THAT(shown, HasSubstr(Sum(Accounts().GetStadiumAdvertiserRevenue(0))));

    MailReader::OnBack(*offer(9'000'000));
    PassDays(1);
    EXPECT_THAT(Inbox(), ElementsAre(MailType::AdvertisingOfferNotInterested));

    User()._coins = 0;
    const int offers = Accounts()._remainingStadiumAdvertisingOffers;
    EXPECT_TRUE(MailReader::OnAccept(*Post({.kind = MailType::AdvertisingSpaceAvailable, .club = &Us()})).show);
    EXPECT_EQ(Accounts()._remainingStadiumAdvertisingOffers, offers);
}

TEST_F(Mailbox, ABoyLeavesHisClubForAnAcademyThatHasRoom)
{
    Player& boy = TheirPlayer();
    Club& former = Them();
    const auto terms = Post({.kind = MailType::OurApproachNoEPR, .player = &boy, .club = &former, .values = {7000}});
    for (int year = 0; YouthManager::CanGenerateYouthPlayer(year);)
        YouthManager::GenerateNewYouthPlayer(year);
    EXPECT_FALSE(MailReader::OnAccept(*terms).leavesMail);
    EXPECT_EQ(boy.GetClub(), &former);
    EXPECT_FALSE(TickerTapeList::tickerMessages.empty());

    YouthManager::ReleaseAllYouth(1, false);
    MailReader::OnAccept(*terms);
    EXPECT_THAT(YouthManager::GetAllScholars(), testing::Contains(&boy));
    EXPECT_THAT(former._squadController->_allPlayers, testing::Not(testing::Contains(&boy)));
    EXPECT_NO_THROW(DataManager::Instance()->CheckWorld());
}

TEST_F(Mailbox, ATeamOfTheWeekPaysOnceAndListsDropTheRetired)
{
    const auto award = Post({.kind = MailType::TeamOfTheWeek});
    award->_fixedString1 = std::to_string(OurPlayer()._pID);
    for (const bool isFirst : {true, false})
    {
        MailReader::OnAccept(*award);
        EXPECT_EQ(TeamAward::TakePending()->teamCoinsPending, isFirst);
    }

    Player &leaver = TheirPlayer(), &stayer = *Them()._squadController->_allPlayers.front();
    const auto list = Post({.kind = MailType::AgentPlayerOffers});
    list->_fixedString1 = fmt::format("{},{},,x,{}", leaver._pID, OurPlayer()._pID, stayer._pID);
    leaver.GetClub()->_squadController->RemovePlayer(&leaver);
    leaver.Retire();
    leaver._clubID = Club::FREE_AGENT;
    EXPECT_THAT(MailReader::Open(*list).players, ElementsAre(&stayer));
}

TEST_F(Mailbox, TheUnder23SideIsOnlyAskedForOnTheEveOfItsMatch)
{
    User().U23OpponentClubID = Them()._clubID;
    const std::shared_ptr<Mail> letter = Post({.kind = MailType::U23GameThisWeekToManager, .club = &Them()});
    MailReader::Open(*letter);
    EXPECT_TRUE(MailReader::Compose(*letter).accept && !letter->GetLastDay());
    PassDays(1);
    EXPECT_FALSE(MailReader::Compose(*letter).accept);
    Post({.kind = MailType::WatchU23Match, .club = &Them()});
    EXPECT_TRUE(MailReader::Compose(*letter).accept) << "they wait for him";
}

TEST_F(Mailbox, AScoutSpellsOutWhereTheSquadIsLight)
{
    const int wanted = 1 << static_cast<int>(PlayingPosition::CB) | 1 << static_cast<int>(PlayingPosition::CDM);
    const auto report = Post({.kind = MailType::TransferTargets, .values = {wanted}});
    report->_fixedString1 = std::to_string(TheirPlayer()._pID);
    EXPECT_THAT(MailReader::Open(*report).body, testing::HasSubstr("centre-back, defensive midfielder"));
    for (const int budget : {0, 1'000'000'000})
    {
        MyClub()->_financeController->_transferBudget = budget;
        EXPECT_EQ(MailReader::Open(*report).body.find("have to sell") != std::string::npos, budget == 0);
    }
    User().userRole = UserRole::Chairman;
    MyClub()->_financeController->_transferBudget = 0;
    MyClub()->_financeController->_balance = 1'000'000'000;
    EXPECT_THAT(MailReader::Open(*report).body, testing::Not(testing::HasSubstr("have to sell")));
}

TEST_F(Mailbox, AManagerSaysWhomHeWantsOnlyForHisSecondFormation)
{
    Staff& manager = samples::Ours(StaffType::Manager);
    manager._preferredFormation = FormationID::Preset_442;
    manager._mentality = Mentality::Attacking; // and so a 4-3-3
    manager._tactic = DefensiveTactic::HighPressing;
    for (const auto& [position, isForSecond] : {std::pair(PlayingPosition::LW, true), {PlayingPosition::CB, false}})
    {
        const auto list = Post({.kind = MailType::TransferTargets, .values = {1 << static_cast<int>(position)}});
        EXPECT_EQ(MailReader::Open(*list).body.find("(only for 4-3-3)") != std::string::npos, isForSecond);

        OurPlayer()._position = position;
        TickerTapeEntry thanks{.staffID = manager._staffID, .panelType = TickerTapePanelType::ManagerHappyPlayerSigned};
        thanks.param1 = OurPlayer()._pID;
        EXPECT_EQ(TickerTapeEntry::GetMessage(thanks).value().find("won't always start") != std::string::npos,
                  isForSecond);
    }
}

TEST_F(Mailbox, AManagersCoachOfAnotherMindIsIntroducedAsOne)
{
    Staff& manager = samples::Ours(StaffType::Manager);
    manager.SetPreferredPlaystyle(PlayStyle::Direct);
    for (const PlayStyle style : {PlayStyle::Direct, PlayStyle::Possession})
        for (const int wage : {0, 4000}) // 0 where the user has signed him himself
        {
            OurCoach().SetPreferredPlaystyle(style);
            const auto news =
                Post({.kind = MailType::StaffTransferComplete, .staff = &OurCoach(), .values = {wage, 50'000}});
            EXPECT_EQ(news->GetBody().find("the same way") != std::string::npos,
                      wage > 0 && style == PlayStyle::Possession);
        }
}

TEST_F(Mailbox, ApplicationsAreNoMoreTheOwnersOnceHisManagerChoosesTheCoach)
{
    using enum RUDUser::ManagerControl;
    Settle(UserRole::Chairman);
    Us()._staffController->Fire(&OurCoach());
    const auto mail = Post({.kind = MailType::MultipleStaffJobApply,
                            .values = {static_cast<int>(StaffType::HeadCoach)},
                            .text = std::to_string(Jobless()._staffID) + ",",
                            .urgency = Urgency::MustBeAnswered});
    for (const auto& [promised, lapses] : {std::pair{None, false}, {HireMajorStaff, true}})
    {
        User()._managerHireConditions = promised;
        EXPECT_EQ(MailReader::Open(*mail).hasLapsed, lapses);
        EXPECT_EQ(GameController::GetMailHoldingUpAdvance() == nullptr, lapses);
    }
}

TEST_F(Mailbox, OnceAllApplicantsHaveGoneTheLetterLeadsToTheMarket)
{
    for (const UserRole role : {UserRole::Director, UserRole::Chairman})
    {
        Settle(role);
        Us()._staffController->Fire(&OurCoach());
        Staff& applicant = Jobless();
        const auto mail = Post({.kind = MailType::MultipleStaffJobApply,
                                .values = {static_cast<int>(StaffType::HeadCoach)},
                                .text = std::to_string(applicant._staffID) + ",",
                                .urgency = Urgency::None});
        const MailPage before = MailReader::Open(*mail);
        EXPECT_FALSE(before.accept);
        Them()._staffController->Hire(applicant, 1000, 0, 2, -1, StaffType::HeadCoach);
        const MailPage page = MailReader::Open(*mail);
        EXPECT_FALSE(page.hasLapsed);
        EXPECT_NE(page.body, before.body);
        StaffType shown = StaffType::Max;
        Show::StaffMarketForRole.Answer([&](StaffType post) { shown = post; });
        MailReader::OnAccept(*mail).show();
        Show::StaffMarketForRole.Answer(nullptr);
        EXPECT_EQ(shown, StaffType::HeadCoach);
    }
}

TEST_F(Mailbox, ABanNamesTheCompetitionInWhichItCounts)
{
    const CompetitionID cup = CompetitionID::EnglandCup1;
    OurPlayer().SuspendPlayer(3, cup, true, 0);
    EXPECT_THAT(MailReader::Open(*Newest()).body,
                HasSubstr("2 matches (" + CompetitionManager::GetCompetitionName(cup)));
}

TEST_F(Mailbox, NobodyIsSentToAwardsThatHaveGoneWithTheirSeason)
{
    const auto mail = Post({.kind = MailType::MonthlyAwards});
    User().AddMonthlyAward(CompetitionID::EnglandLeague1, -1, {});
    EXPECT_TRUE(MailReader::Open(*mail).accept);
    User().ClearMonthlyAwards();
    EXPECT_FALSE(MailReader::Open(*mail).accept);
}
