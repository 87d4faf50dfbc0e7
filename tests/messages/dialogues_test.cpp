#include "messages/dialogues/dialogues.h"

#include "calendar/diary/diary_manager.h"
#include "calendar/shipped_game.h"
#include "career/desk/user_requests.h"
#include "career/jobs/job_application.h"
#include "competitions/leagues/league.h"
#include "engine/core/enum_names.h"
#include "engine/text/money.h"
#include "engine/text/text_util.h"
#include "finance/accounts/running_costs.h"
#include "finance/board/season_review.h"
#include "finance/finance_controller.h"
#include "goals/store/coaching_badge.h"
#include "goals/targets_controller.h"
#include "match/tactics/forced_tactics.h"
#include "messages/dialogues/table/row.h"
#include "messages/letter.h"
#include "messages/mail/mail_reader.h"
#include "messages/mail_manager.h"
#include "messages/newspaper.h"
#include "messages/samples/samples.h"
#include "messages/well_written.h"
#include "squad/morale/user_morale_data.h"
#include "squad/squad_controller.h"
#include "staff/desk/selection_orders.h"
#include "staff/staff_controller.h"
#include "transfers/deals/approaches.h"
#include "transfers/deals/talks.h"
#include "transfers/loan_agreement_manager.h"
#include "world/persistence/save_slots.h"
#include "world/records/staff.h"
#include "world/util/utils.h"

namespace
{
using Kind = TickerTapePanelType;
using Next = DialogueOutcome::Next;

/// The user at a real club that has a full staff and squad, with money to spend.
class Office : public ShippedGame
{
protected:
    static constexpr int kCoins = 200'000, kPoints = 100;

    struct Message
    {
        int param1 = -1, param2 = -1, param3 = -1;
        std::string text = {};
    };

    /// Puts right whatever the last answer has done to that.
    void Settle(UserRole role)
    {
        if (!MyClub() || User().userRole != role)
        {
            GameController::Instance()->StopAdvance();
            UnattendedPlay::TakeJob(role);
        }
        if (!Us()._staffController->IsVacant(StaffType::AssistantManager2))
            Us()._staffController->Fire(&Ours(StaffType::AssistantManager2));
        for (int seat = 0; seat < static_cast<int>(StaffType::Max); ++seat)
            if (const auto post = static_cast<StaffType>(seat);
                post != StaffType::AssistantManager2 && Us()._staffController->IsVacant(post))
                Us()._staffController->Hire(Jobless(), 1000, 0, 3, -1, post);
        while (Us()._squadController->GetPlayerCount() < 22)
            Us()._squadController->Hire(&TheirPlayer(), 1000, 0, 3, 0);
        User()._coins = kCoins;
        User()._directorsPoints = kPoints;
        Memory().PromotedAssistantManagerToManager = false;
        Memory().daysRemainingUntilBadgeUpgrade = 0;
        TickerTapeList::ClearAllMessages();
    }

    static Club& Us() { return *MyClub(); }
    static UserMessageData& Memory() { return User().userMessageData; }
    static Club& Them() { return samples::Them(); }
    static Player& OurPlayer() { return samples::OurPlayer(); }
    static Player& TheirPlayer() { return samples::TheirPlayer(); }
    static Staff& Jobless() { return samples::Jobless(); }
    static Staff& Ours(StaffType role) { return samples::Ours(role); }

    static TickerTapeEntry Raise(DialogueSpeaker speaker, Kind kind, const Message& message)
    {
        TickerTapeList::NewMessage(speaker, kind, "BtnNo", "BtnYes", -1, message.param1, message.param2, message.param3,
                                   message.text);
        return TickerTapeList::Take(TickerTapeList::tickerMessages.at(0));
    }
    static TickerTapeEntry Raise(DialogueSpeaker speaker, Kind kind) { return Raise(speaker, kind, Message()); }
    static TickerTapeEntry Following() { return TickerTapeList::Take(TickerTapeList::tickerMessages.at(0)); }
    static std::string Words(const TickerTapeEntry& entry)
    {
        return TickerTapeEntry::GetMessage(entry).value_or("(none)");
    }
    static std::vector<std::string> Captions(const TickerTapeEntry& entry)
    {
        std::vector<std::string> captions;
        for (const DialogueAnswer& answer : Dialogues::GetAnswers(entry))
            captions.push_back(answer.caption);
        return captions;
    }
};
}

TEST_F(Office, EveryKindIsSpokenAndEveryAnswerCostsWhatItShows)
{
    UnattendedPlay::TakeJob(UserRole::Director);
    FixtureManager::GetAllFixturesForClub(&Us()).front()->_played = true;
    const auto errors = engine::Log::ErrorCount();
    const auto missing = engine::Terms::Missing();
    std::set<std::string> neverSpoken;
    for (const Kind kind : engine::MembersOf<Kind>())
        neverSpoken.insert(engine::NameOf(kind));

    for (const UserRole role : {UserRole::Director, UserRole::Chairman, UserRole::Manager, UserRole::Coach})
        for (const Kind kind : engine::MembersOf<Kind>())
            for (std::size_t choice = 0, choices = 1; choice < choices; ++choice)
            {
                SCOPED_TRACE(fmt::format("{} for a {}, answer {}", engine::NameOf(kind), engine::NameOf(role), choice));
                Settle(role);
                samples::Raise(kind);
                const TickerTapeEntry entry = Following();
                const std::optional<std::string> words = TickerTapeEntry::GetMessage(entry);
                EXPECT_TRUE(words || choice == 0) << "the answer before has left nothing to answer";
                if (!words)
                    continue;
                neverSpoken.erase(engine::NameOf(kind));
                EXPECT_FALSE(words->empty());
                EXPECT_TRUE(IsWellWritten(*words));

                const std::vector<DialogueAnswer> answers = Dialogues::GetAnswers(entry);
                ASSERT_GE(choices = answers.size(), 2u);
                const auto [button, caption, price] = answers[std::min(choice, choices - 1)];
                if (price.coins > 0 || price.directorPoints > 0)
                {
                    User()._coins = price.coins - 1;
                    User()._directorsPoints = price.directorPoints - 1;
                    (price.coins > 0 ? User()._directorsPoints : User()._coins) = 0;
                    const std::size_t waiting = TickerTapeList::tickerMessages.size();
                    if (kind != Kind::Restart) // its price is a share of what he has
                    {
                        EXPECT_EQ(Dialogues::OnAccept(entry, button).lacking,
                                  price.coins > 0 ? CoinPopUpReason::NotEnoughCoins : CoinPopUpReason::NotEnoughDP);
                    }
                    EXPECT_EQ(TickerTapeList::tickerMessages.size(), waiting);
                    User()._coins = kCoins;
                    User()._directorsPoints = kPoints;
                }
                const auto coins = User().coinsSpent, points = User().dpSpent;
                EXPECT_EQ(Dialogues::OnAccept(entry, button).lacking, CoinPopUpReason::None);
                if (kind != Kind::BoardCheating && kind != Kind::CoinBalanceHighFine) // fines, not prices
                {
                    EXPECT_EQ(std::pair(User().coinsSpent - coins, User().dpSpent - points),
                              (std::pair<std::uint64_t, std::uint64_t>(price.coins, price.directorPoints)));
                }
            }

    EXPECT_THAT(neverSpoken, testing::ElementsAre("BoardWageBudgetHigh"));
    EXPECT_EQ(engine::Terms::Missing(), missing);
    EXPECT_EQ(engine::Log::ErrorCount(), errors);
}

TEST_F(Office, AnAgentWhoIsPaidOffMentionsTheBoardsLimitOnFeesWhileItHolds)
{
    using enum TargetsController::TargetType;
    Settle(UserRole::Director);
    FinanceController& accounts = *Us()._financeController;
    accounts.ResetTransferCosts();
    accounts._netTransferCosts = accounts._netAgentCosts = accounts._twAgentCosts = 0;
    User().targets.targets.fill(None);
    const auto says = [] { return Words(Raise(2, Kind::TerminateClientContractPlayer, {OurPlayer()._pID, 50'000})); };
    EXPECT_THAT(says(),
                testing::AllOf(testing::HasSubstr("£50,000"), testing::Not(testing::HasSubstr("your board allows"))));
    User().targets.targets[3] = TransferFees;
    User().targets.targetValues[3] = 60'000;
    EXPECT_THAT(says(), testing::HasSubstr("£50,000 of the £60,000 that your board allows"));
    accounts.PaySeverance(50'000);
    EXPECT_THAT(says(), testing::HasSubstr("£100,000 of the £60,000 that your board allows"));
    accounts.PaySeverance(50'000);
    EXPECT_THAT(says(), testing::Not(testing::HasSubstr("your board allows"))) << "he has disappointed it already";
}

TEST_F(Office, WhatHasPassedIsDroppedAndHoldsNobodyUp)
{
    Settle(UserRole::Director);
    Player& player = OurPlayer();
    Staff& coach = Ours(StaffType::HeadCoach);
    const auto queue = [](DialogueSpeaker speaker, Kind kind, int param1 = -1, int param2 = -1) {
        TickerTapeList::NewMessage(speaker, kind, "", "ButtonOkay", 0, param1, param2);
    };
    const TickerTapeEntry fine = Raise(&coach, Kind::PlayerBehaviour1, {player._pID, -10});
    Them()._squadController->Hire(&player, 1000, 0, 3, 0);
    Us()._staffController->Fire(&coach);
    TickerTapeList::ClearAllMessages();

    queue(&Ours(StaffType::Manager), Kind::PlayerBehaviour1, player._pID);
    queue(&player, Kind::PlayerUnhappy);
    queue(&coach, Kind::CoachResigns);
    queue(&OurPlayer(), Kind::ImpressedWithManager, coach._staffID);
    queue(&Us(), Kind::NoManagerIntroduction);
    queue(&Us(), Kind::ManagerPlayerNotInPlans, OurPlayer()._pID, 4);
    SelectionOrders::Give(SelectionPreference::RaiseSharpness);
    for (const Kind kind : {Kind::ManagerSelectionQ, Kind::ManagerSelectionChoice})
        queue(&Ours(StaffType::Manager), kind); // who has his orders by now
    User().PreferredPlaystyle = static_cast<std::int8_t>(Ours(StaffType::Manager).GetPreferredPlaystyle());
    for (const Kind kind : {Kind::ManagerAdoptPlaystyle, Kind::ManagerWontAdoptPlaystyle})
        queue(&Ours(StaffType::Manager), kind);                                      // and the style that he likes
    TickerTapeList::tickerMessages.push_back({.panelType = static_cast<Kind>(999)}); // its words can't be built
    queue(&Us(), Kind::BoardWelcome);
    const auto errors = engine::Log::ErrorCount();
    EXPECT_EQ(TickerTapeList::GetNextEntry()->panelType, Kind::BoardWelcome);
    EXPECT_EQ(engine::Log::ErrorCount(), errors + 1);
    EXPECT_EQ(TickerTapeList::GetAvailableEntries(), 1);

    const int fines = Us()._financeController->_lwWageFines;
    Dialogues::OnAccept(fine, 0);
    EXPECT_EQ(Us()._financeController->_lwWageFines, fines);
}

TEST_F(Office, UnansweredMessagesOutliveASaveAndADamagedFileFailsTheLoad)
{
    Settle(UserRole::Manager);
    Us()._staffController->Fire(&Ours(StaffType::HeadCoach)); // a caretaker stands in
    TickerTapeList::ClearAllMessages();
    const auto thank = [](StaffType speaker) {
        TickerTapeList::NewMessage(&Ours(speaker), Kind::ManagerThanksSupport, "", "ButtonOkay", 4, 0, 7, -1, "é");
    };
    TickerTapeList::onScreen = Raise(&Us(), Kind::BoardSacksYou);
    thank(StaffType::Manager);
    thank(StaffType::HeadCoach);
    Dialogues::OnAccept(Raise(&Us(), Kind::ImprovedContractOffer, {60, 0, 2}), 0); // and bargains with the board
    const int club = Us()._clubID;
    DataManager::Instance()->SaveGame();
    UnattendedPlay::LoadGame();

    thank(StaffType::HeadCoach);
    ASSERT_EQ(TickerTapeList::tickerMessages.size(), 5u);
    EXPECT_EQ(Following().panelType, Kind::ImprovedContractOffer);
    EXPECT_EQ(Following().GetMsgClub()->_clubID, club);
    const TickerTapeEntry thanks = Following();
    EXPECT_EQ(thanks.GetMsgStaff(), &Ours(StaffType::Manager)) << "the user himself, whom no list holds";
    EXPECT_EQ(std::tuple(thanks.delay, thanks.param1, thanks.param2, thanks.stringParam), std::tuple(4, 0, 7, "é"));
    for (const int turn : {1, 2})
    {
        const TickerTapeEntry next = Following();
        EXPECT_EQ(next.GetMsgStaff(), &Ours(StaffType::HeadCoach));
        EXPECT_EQ(next.wording, thanks.wording + turn) << "nobody says the same twice, even after loading";
    }

    for (int folder = 1; folder <= DataManager::SaveCount; ++folder) // or the first day's save would take its place
        engine::Files::Write(save_slot::Folder(DataManager::Instance()->currentSaveSlot, folder) +
                                 TickerTapeList::kFileName,
                             std::string("{"));
    EXPECT_ANY_THROW(UnattendedPlay::LoadGame());
}

TEST_F(Office, TheBoardHasMoneyForTheSquadAndForSeatsOnceASeasonAlthoughItsLetterHasGone)
{
    Settle(UserRole::Director);
    Us()._expectedRank = 50;
    Us()._stadiumLevel = 1;
    Us()._financeController->_balance = 50'000'000;
    for (const auto& [use, letter] :
         {std::pair(0, MailType::AllBudgetsIncreaseRequest), {1, MailType::FundsIncreaseCapacity}})
    {
        const auto ask = [use = use] {
            Dialogues::OnAccept(Raise(&Us(), Kind::TalkToBoardAvailableFundsQ1), use);
            return Following().panelType;
        };
        EXPECT_EQ(ask(), Kind::TalkToBoardIncreaseFundsReply);
        ASSERT_TRUE(MailManager::DoesMailExist(letter));
        MailManager::ClearMailOfType(letter);
        EXPECT_EQ(ask(), Kind::TalkToBoardIncreaseFundsAlreadyAsked);
    }
    const auto uses = [] { return Dialogues::GetAnswers(Raise(&Us(), Kind::TalkToBoardAvailableFundsQ1)).size(); };
    const std::size_t usual = uses();
    const Date today = std::exchange(DateManager::gameDate, Date(2027, 6, 7));
    EXPECT_EQ(uses(), usual - 1) << "the new budgets would take the money for seats back tomorrow";
    DateManager::gameDate = today;
    GameController::Instance()->SetClub(&Them(), -1, UserRole::Director);
    EXPECT_EQ(ExtraCosts::OfUsersClub().seatsGranted, 0) << "another board has given nothing yet";
}

TEST_F(Office, ABoardThatFindsALittleMoreGivesIt)
{
    Settle(UserRole::Director);
    Club& own = Us();
    std::map<Kind, int> heard;
    for (Club* club : DataManager::Instance()->Clubs)
    {
        if (!club->_currentLeague)
            continue;
        SetMyClub(club);
        const FinanceController& accounts = *club->_financeController;
        const auto money = std::int64_t{accounts._wageBudget} + accounts._transferBudget;
        Dialogues::OnAccept(Raise(club, Kind::BoardTargetNotHappy), 0);
        const TickerTapeEntry answer = Following();
        ++heard[answer.panelType];
        Dialogues::OnAccept(answer, 0);
        EXPECT_EQ(std::int64_t{accounts._wageBudget} + accounts._transferBudget > money,
                  answer.panelType == Kind::BoardTargetNotHappyBudget4)
            << club->_clubName;
        TickerTapeList::ClearAllMessages();
    }
    SetMyClub(&own);
    EXPECT_GT(heard[Kind::BoardTargetNotHappyBudget4], 100);
}

TEST_F(Office, ADirectorHagglesOverHisSeason)
{
    Settle(UserRole::Director);
    Club& club = Us();
    FinanceController& accounts = *club._financeController;
    accounts._balance = 900'000'000;
    club._expectedRank = 5;
    accounts.CalculateBudgets(BudgetsFor::RestOfSeason);
    ShowNewSeasonMessagesFromClub(club, 0, false);
    TickerTapeEntry budgets = TickerTapeList::Take(*TickerTapeList::GetNextEntryOfType(Kind::BoardBudgetsSet));
    TickerTapeList::ClearAllMessages();

    club._boardStyle = 5;
    for (const Kind refusal :
         {Kind::BoardTargetNotHappyBudget2, Kind::BoardTargetNotHappyBudget2, Kind::BoardTargetNotHappyBudget3})
    {
        Dialogues::OnDecline(budgets);
        Dialogues::OnAccept(Following(), 0); // the money
        const TickerTapeEntry answer = Following();
        EXPECT_EQ(answer.panelType, refusal);
        Dialogues::OnDecline(answer);      // he gets up,
        Dialogues::OnDecline(Following()); // and sits down again
        budgets = Following();
    }

    club._boardStyle = 1;
    const int money = accounts.GetTotalWageBudget() + accounts._transferBudget;
    Dialogues::OnDecline(budgets);
    Dialogues::OnAccept(Following(), 1); // the target
    Dialogues::OnAccept(Following(), 0);
    EXPECT_GT(club._expectedRank, 5);
    EXPECT_LT(accounts.GetTotalWageBudget() + accounts._transferBudget, money);
    EXPECT_EQ(Following().panelType, Kind::BoardTargetsAgreed);
}

TEST_F(Office, ANewSeasonsTargetsAreEachNamedOnce)
{
    using enum TargetsController::TargetType;
    Settle(UserRole::Director);
    TargetsController& board = User().targets;
    for (const auto& [lastSeason, now] :
         {std::pair(std::array{StartU23Team, LeagueTarget}, std::array{LeagueTarget, StartU23Team}),
          {std::array{LeagueTarget, UpgradeBadge}, std::array{StartU23Team, LeagueTarget}}})
    {
        TickerTapeList::ClearAllMessages();
        std::ranges::copy(lastSeason, board.targets.begin());
        ShowNewSeasonMessagesFromClub(Us(), 0, false); // in the old season's last week
        std::ranges::copy(now, board.targets.begin());
        std::string words;
        for (const TickerTapeEntry& entry : TickerTapeList::tickerMessages)
            if (entry.panelType == Kind::BoardTargetSet || entry.panelType == Kind::BoardTargetForSlot)
                words += Words(entry) + "\n";
        for (const std::string& once :
             {engine::SmallInitial(Us().GetExpectedFinishAsString()), std::string("under-23")})
            EXPECT_TRUE(words.find(once) != words.npos && words.find(once) == words.rfind(once)) << words;
    }
}

TEST_F(Office, AChosenTargetLeavesWhatTheSupportersGaveAndTakesWhatIsSpent)
{
    Settle(UserRole::Chairman);
    FinanceController& accounts = *Us()._financeController;
    accounts._balance = 0;
    accounts.CalculateBudgets(BudgetsFor::RestOfSeason);
    const int drawnUp = accounts.GetRemainingTransferBudget(true);
    Dialogues::OnAccept(Raise(&Us(), Kind::SupportersAutoInvestment), 0);
    accounts.PaySeverance(1'234);
    const int left = accounts.GetRemainingTransferBudget(true);
    EXPECT_GT(left, drawnUp);

    const TickerTapeEntry question = Raise(&Us(), Kind::AdvisorTargets);
    const std::vector<std::string> targets = Captions(question);
    const auto sameAsBefore = std::ranges::find(targets, Us().GetExpectedFinishAsString());
    Dialogues::OnAccept(question, static_cast<int>(sameAsBefore - targets.begin()));
    EXPECT_EQ(accounts.GetRemainingTransferBudget(true), left);
}

TEST_F(Office, TheSeasonsBudgetIsTheSameSumInSpeechAndInALetter)
{
    Settle(UserRole::Director);
    FinanceController& accounts = *Us()._financeController;
    accounts.PaySeverance(1'234);
    for (const int budget : {50'000'000, 900'000'000})
    {
        accounts._transferBudget = budget - accounts.GetTotalWageBudget();
        const auto namesIt = testing::HasSubstr(engine::SpokenMoney(budget));
        EXPECT_THAT(Words(Raise(&Us(), Kind::BoardBudgetsSet)), namesIt);
        Letter{.kind = MailType::BudgetIntro}.Send();
        EXPECT_THAT(MailReader::Open(*MailManager::GetMail(false).back()).body, namesIt);
    }
}

TEST_F(Office, AnOwnerHearsInJuneForWhomHeMustPayInJuly)
{
    Settle(UserRole::Chairman);
    Player& borrowed = *DataManager::Instance()->Players.front();
    User().loanAgreementManager.loanAgreements = {
        {borrowed, nullptr, Us(), 100'000, 5'000, 3, 2'200'000, LoanType::ObligationToBuy}};
    for (const Date today : {Date(2026, June, 30), Date(2026, July, 1)})
    {
        DateManager::SetDate(today);
        EXPECT_EQ(Words(Raise(&Us(), Kind::AdvisorBudgets)).find("£2,300,000") != std::string::npos,
                  today.Month() == June);
    }
    User().loanAgreementManager.loanAgreements.clear();
}

TEST_F(Office, TheBoardNamesTheMostThatAHeadCoachsAssistantCanCostHim)
{
    Settle(UserRole::Coach);
    Staff& assistant = Ours(StaffType::AssistantManager1);
    assistant.SetWage(1000);
    const TickerTapeEntry question = Raise(&Us(), Kind::ExtendStaffDealAsCoach, {assistant._staffID});
    const std::string words = Words(question);
    std::string named = words;
    std::erase_if(named, [](char letter) { return letter < '0' || letter > '9'; });
    const int funds = Talks::AvailableFunds();
    Dialogues::OnAccept(question, 0);
    EXPECT_GT(assistant.Wage(), 1000);
    EXPECT_LT(Talks::AvailableFunds(), funds);
    EXPECT_GE(std::stoi(named), funds - Talks::AvailableFunds()) << words;

    Player& highEarner = OurPlayer();
    highEarner.SetWage(1'000'000);
    EXPECT_THAT(Words(Raise(&Us(), Kind::ExtendPlayerDealAsCoach, {highEarner._pID})),
                testing::Not(testing::HasSubstr("-")))
        << "the fees are due, however much less he signs for";
}

TEST_F(Office, PlayersAreFinedTalkedToAndKeptOn)
{
    Settle(UserRole::Coach);
    Player& player = OurPlayer();
    FinanceController& accounts = *Us()._financeController;
    player.SetWage(5000);
    for (const auto& [offence, fine] : {std::pair(Kind::PlayerBehaviour1, 5000), {Kind::PlayerBehaviour4, 10'000}})
    {
        accounts._lwWageFines = 0;
        Dialogues::OnAccept(Raise(&Us(), offence, {player._pID, -10}), 0);
        EXPECT_EQ(accounts._lwWageFines, fine);
        EXPECT_EQ(Following().GetMsgStaff(), Us().GetAssistantManager()) << "he thanks the user in the board's place";
    }

    player._morale = 65;
    Dialogues::OnAccept(Raise(&player, Kind::PLNotPicked), 3);
    EXPECT_EQ(Following().panelType, Kind::PLAResponseBal);
    EXPECT_LT(player._morale, 65);

    const auto asksForLoan = testing::ContainsRegex("loan|lending");
    EXPECT_THAT(Words(Raise(&player, Kind::PLLoanReq)), asksForLoan);
    player.LoanOut();
    EXPECT_THAT(Words(Raise(&player, Kind::PLLoanReq)), testing::Not(asksForLoan))
        << "he's only borrowed, and can't be lent on";
    player.RemoveFromLoan();

    player._behaviour = 60;
    player._aggression = 22;
    Dialogues::OnAccept(Raise(&player, Kind::RedCardExplBadBeh), 1);
    EXPECT_EQ(player._aggression, 20);
    EXPECT_EQ(Following().panelType, Kind::PlayerFineReaction);

    player.SetDateOfBirth(DateManager::gameDate.AddYears(-34).AddDays(-9));
    player.SetContract(DateManager::gameDate, DateManager::gameDate.AddMonths(37));
    Dialogues::OnAccept(Raise(&Us(), Kind::ExtendPlayerDealAsCoach, {player._pID}), 0);
    EXPECT_EQ(Following().panelType, Kind::ExtendPlayerDealAsCoachDisagree);

    player._morale = 80;
    const int lastYear = player.GetContractExpiryYear();
    const TickerTapeEntry notice = Raise(&player, Kind::RetiringPerson);
    engine::Random::Script({46, 45});
    Dialogues::OnAccept(notice, 2);
    EXPECT_EQ(Following().panelType, Kind::StillRetiring);
    Dialogues::OnAccept(notice, 2);
    const TickerTapeEntry terms = Following();
    EXPECT_THAT(Words(terms), testing::HasSubstr("6,000 a week"));
    Dialogues::OnAccept(terms, 0);
    EXPECT_EQ(std::pair(player.Wage(), player.GetContractExpiryYear()), std::pair(6000, lastYear + 1));

    Us()._staffController->Fire(Us().GetStaffMember(StaffType::U23Manager));
    for (const int academy : {1, 20})
    {
        Us()._youthLevel = static_cast<std::int8_t>(academy);
        const std::string answer = Words(Raise(&player, Kind::StaffRoleWanted));
        EXPECT_EQ(answer.find("would have to leave again") != answer.npos, academy == 1) << answer;
    }
    Dialogues::OnAccept(Raise(&player, Kind::StaffRoleWanted), 0);
    EXPECT_EQ(Following().GetMsgStaff(), &Ours(StaffType::AssistantManager2));
    EXPECT_NE(player._currentClub, &Us());
}

TEST_F(Office, APlayerIsBoughtOnTheTermsThatWereShown)
{
    Settle(UserRole::Manager);
    for (const char* years : {"3", "", "", ""})
    {
        Player& player = TheirPlayer();
        User()._coins = kCoins;
        const TickerTapeEntry offer = Raise(&Us(), Kind::BuyNowConfirm, {player._pID, 2000, 300'000, years});
        const std::string shown = Words(offer);
        Dialogues::OnAccept(offer, 0);
        EXPECT_EQ(player._currentClub, &Us());
        EXPECT_THAT(shown, testing::HasSubstr(Utils::ToLongDateString(player.GetContractExpiry())));
        if (*years)
        {
            EXPECT_EQ(player.GetContractExpiryYear(), 2029);
        }

        const int left = User()._coins;
        Dialogues::OnAccept(offer, 0);
        EXPECT_EQ(User()._coins, left) << "a second tap";
    }

    Player& target = TheirPlayer();
    TickerTapeList::ClearAllMessages();
    TickerTapeList::ShowWarning(&Us(), "Not for sale", &target);
    Dialogues::OnAccept(Following(), 0);
    Dialogues::OnAccept(Following(), 0);
    EXPECT_EQ(User().paidToApproachPlayer, target._pID);
    EXPECT_TRUE(std::exchange(PaidApproach::SetupPaidForBid, false));
}

TEST_F(Office, TheManagerIsPraisedPersuadedAndPushedTooFar)
{
    Settle(UserRole::Director);
    Staff& manager = Ours(StaffType::Manager);
    manager._morale = 50;
    Dialogues::OnAccept(Raise(&manager, Kind::TalkToManagerPerformance), 0);
    const float praised = manager._morale;
    Dialogues::OnAccept(Raise(&manager, Kind::TalkToManagerMonthly, {1}), 0);
    EXPECT_GT(praised, 50);
    EXPECT_EQ(manager._morale, praised) << "it works once";
    EXPECT_EQ(TickerTapeList::tickerMessages.size(), 2u);
    Dialogues::OnAccept(Raise(&manager, Kind::TalkToManagerMonthly, {1}), 1);
    EXPECT_EQ(User().userMessageData.ManagerQuestionDisciplineWeek, DateManager::GetWeek()) << "he keeps his word";

    Dialogues::OnAccept(Raise(&manager, Kind::ManagerRequestsBonus, {3}), 1);
    EXPECT_FLOAT_EQ(User().hittingTargetBonus, 0.05f);
    EXPECT_EQ(Following().panelType, Kind::ManagerThanksSupport);

    manager._personality = 4;
    manager._mentality = Mentality::Cautious;
    manager._shootingTactic = ShootingTactic::ShootEarly;
    TacticSettings wish = TacticSettings::Of(manager);
    wish.formation = FormationID::Preset_433;
    wish.playStyle = PlayStyle::Counter;
    wish.mentality = Mentality::Attacking;
    wish.defensiveTactic = DefensiveTactic::DropOff;
    wish.exploit = ExploitTactic::RightSide;
    TickerTapeList::tickerMessages.clear();
    ForcedTactics::Suggest(manager, wish);
    const TickerTapeEntry doubts = Following();
    const float morale = manager._morale;
    Dialogues::OnAccept(doubts, 0);
    const TickerTapeEntry trial = Following();
    User()._directorsPoints = 1;
    EXPECT_EQ(Dialogues::OnAccept(trial, 0).next, Next::Stay);
    EXPECT_EQ(manager._mentality, Mentality::Cautious);
    User()._directorsPoints = 3;
    Dialogues::OnAccept(trial, 0);
    EXPECT_EQ(std::tuple(manager._tactic, manager._mentality, manager._shootingTactic, manager._exploitTactic,
                         manager._preferredFormation, manager.GetPreferredPlaystyle()),
              std::tuple(DefensiveTactic::DropOff, Mentality::Attacking, ShootingTactic::ShootEarly,
                         ExploitTactic::RightSide, FormationID::Preset_433, PlayStyle::Counter));
    EXPECT_EQ(Memory().ManagerMentalityBeforeForceChange, 0);
    EXPECT_LT(manager._morale, morale);
    Memory().UpdateMatchHistory(1);
    Dialogues::OnAccept(doubts, 0);
    EXPECT_EQ(Following().panelType, Kind::ManagerRefusesTacticChange) << "he is winning";

    wish.formation = FormationID::Preset_541;
    User().ForceManagerToMatchYourPlayStyle = 1; // he once gave in to another style
    User().PreferredPlaystyle = static_cast<std::int8_t>(PlayStyle::Possession);
    for (const int personality : {5, 1})
    {
        manager._personality = static_cast<std::int8_t>(personality);
        ForcedTactics::Suggest(manager, wish);
        EXPECT_EQ(manager._preferredFormation == wish.formation, personality == 1);
        EXPECT_EQ(manager.GetPreferredPlaystyle() == wish.playStyle, personality == 1);
        EXPECT_EQ(Following().panelType,
                  personality == 1 ? Kind::ManagerForceTacticsAgree : Kind::ManagerForceTacticsDisagree);
    }
    manager._personality = 4;

    Memory().ResetMatchHistory();
    const auto soundsHopeless = [&] {
        return Words(Raise(&manager, Kind::SixGameTargetSet)).find("out of reach") != std::string::npos;
    };
    EXPECT_FALSE(soundsHopeless());
    Memory().UpdateMatchHistory(-1);
    EXPECT_TRUE(soundsHopeless());
    Memory().UpdateMatchHistory(1);
    EXPECT_FALSE(soundsHopeless());
    Dialogues::OnAccept(Raise(&manager, Kind::SixGameTargetSet), 3);
    EXPECT_EQ(std::tuple(Memory().PtsPerGameSetTarget, Memory().SetTargetDifficulty, User()._directorsPoints),
              std::tuple(2.5f, 3, 0));

    Staff& coach = Ours(StaffType::HeadCoach);
    coach.SetRating(49, StaffType::HeadCoach);
    manager.SetRating(80, StaffType::Manager);
    Dialogues::OnDecline(Raise(&manager, Kind::ManagerStaffNotWanted, {coach._staffID}));
    for (const Kind worse : {Kind::ManagerDemandsStaffTermination, Kind::ManagerThreatensQuitStaffTermination})
    {
        const TickerTapeEntry demand = Following();
        ASSERT_EQ(demand.panelType, worse);
        Dialogues::OnDecline(demand);
    }
    Dialogues::OnAccept(Following(), 0);
    EXPECT_TRUE(Us()._staffController->IsVacant(StaffType::Manager));
    EXPECT_EQ(coach._currentClub, &Us());
}

TEST_F(Office, ATreatThatFallsThroughCostsNothing)
{
    Settle(UserRole::Director);
    Dialogues::OnAccept(Raise(&OurPlayer(), Kind::PlayerDemandsTreat, {static_cast<int>(DiaryEvent::spaDay)}), 0);
    EXPECT_EQ(User()._coins, kCoins - 2000);
    User().diary.RefundBookings();
    EXPECT_EQ(User()._coins, kCoins);
}

TEST_F(Office, NobodyIsSentOnACourseWhoIsOnOneOrHasThemAll)
{
    Settle(UserRole::Manager);
    const auto isTold = [] { return Words(Raise(&Us(), Kind::UpgradeCoachingBadge)) != "(none)"; };
    const auto isOffered = [](int badge) { return Words(Raise(&Us(), Kind::CoachingBadgeFree, {badge})) != "(none)"; };
    User().currentBadge = 2;
    EXPECT_TRUE(isTold());
    EXPECT_TRUE(isOffered(3));
    EXPECT_FALSE(isOffered(2)) << "he has passed since the board made up its mind";
    Memory().daysRemainingUntilBadgeUpgrade = 13;
    EXPECT_FALSE(isTold());
    Memory().daysRemainingUntilBadgeUpgrade = 0;
    while (CoachingBadge::Next() != 0)
        ++User().currentBadge;
    EXPECT_FALSE(isTold());
}

TEST_F(Office, TreatmentPlansAreAnnouncedOnlyWhenThereAreSome)
{
    Settle(UserRole::Director);
    for (const float fitness : {40.0f, 99.0f})
    {
        for (Player* player : Us()._squadController->_allPlayers)
        {
            player->_fitness = fitness;
            player->_matchSharpness = player->_morale = 99;
        }
        EXPECT_EQ(Words(Raise(&Ours(StaffType::SportsScientist), Kind::SStreatmentplan)) != "(none)", fitness < 99);
    }
}

TEST_F(Office, ACourseIsPaidOnceAndEndsWithANewContract)
{
    Settle(UserRole::Director);
    Staff& coach = Ours(StaffType::HeadCoach);
    coach.SetRating(55, StaffType::HeadCoach);
    coach.SetWage(1000);
    const int rating = coach.GetRating();
    const TickerTapeEntry course = Raise(&Us(), Kind::TrainingConf, {coach._staffID});
    Dialogues::OnAccept(course, 0);
    EXPECT_EQ(Words(course), "(none)");
    for (int day = 0; day < 60; ++day)
    {
        if (day == 30)
            GameController::Instance()->SetClub(
                &Us(), -1, UserRole::Chairman); // the course goes on when its director buys the club
        EXPECT_EQ(TickerTapeList::GetNextEntryOfType(Kind::StaffTrainingComplete), nullptr);
        TickerTapeList::AdvanceDay();
    }
    Dialogues::OnAccept(TickerTapeList::Take(*TickerTapeList::GetNextEntryOfType(Kind::StaffTrainingComplete)), 2);
    EXPECT_GT(coach.GetRating(), rating + 5);
    EXPECT_EQ(coach.Wage(), 1200);

    const Date today = DateManager::gameDate;
    for (const bool isInTime : {true, false}) // to finish before the club looks through its staff
    {
        coach._contractEndDate = Date(2027, 6, 30);
        DateManager::SetDate(Date(2027, 4, isInTime ? 10 : 11));
        EXPECT_EQ(Words(Raise(&Us(), Kind::TrainingConf, {coach._staffID})).find("contract ends before") ==
                      std::string::npos,
                  isInTime);
    }
    DateManager::SetDate(today);

    const int keepersCoach = Ours(StaffType::GKCoach)._staffID; // nobody else's course is for the average alone
    EXPECT_THAT(Words(Raise(&Us(), Kind::TrainingConf, {keepersCoach})), testing::HasSubstr("only in the average"));
}

TEST_F(Office, WhoStaysForANewContractNamesItsFees)
{
    Settle(UserRole::Director);
    FinanceController& accounts = *Us()._financeController;
    const std::tuple<DialogueSpeaker, Kind, std::string> cases[] = {
        {&Ours(StaffType::HeadCoach), Kind::StaffTrainingComplete, "One more year"},
        {&Ours(StaffType::HeadCoach), Kind::StaffTrainingComplete, "Two years, with the rise"},
        {&Ours(StaffType::HeadCoach), Kind::PostponeRetiring, "OK"},
        {&OurPlayer(), Kind::PostponeRetiring, "OK"},
        {&Ours(StaffType::AssistantManager1), Kind::AssistantResigns, "Give him the better contract"}};
    for (const auto& [speaker, kind, answer] : cases)
    {
        SCOPED_TRACE(engine::NameOf(kind));
        TickerTapeList::NewMessage(speaker, kind, "BtnNo", "ButtonOkay", -1);
        const TickerTapeEntry entry = Following();
        const std::string words = Words(entry);
        const std::vector<std::string> captions = Captions(entry);
        const auto button = std::ranges::find(captions, answer);
        ASSERT_NE(button, captions.end()) << testing::PrintToString(captions);
        const int before = accounts.GetTransferOutgoings();
        Dialogues::OnAccept(entry, static_cast<int>(button - captions.begin()));
        const int paid = accounts.GetTransferOutgoings() - before;
        EXPECT_GT(paid, 0);
        EXPECT_THAT(words, testing::HasSubstr(dialogue::MoneyText(paid)));
        TickerTapeList::ClearAllMessages();
    }
}

TEST_F(Office, AnAssistantCanMakeRoomForTheInterimManagerInJuneWhateverItCosts)
{
    const Date june(2027, June, 5), inSeason(2026, October, 22);
    for (const auto& [today, isWaiting] : {std::pair{june, false}, {inSeason, true}, {june, true}})
    {
        Settle(UserRole::Director);
        DateManager::SetDate(today);
        StaffController& staff = *Us()._staffController;
        staff.PromoteAssistantManagerToManager(StaffType::AssistantManager1);
        for (const StaffType seat : {StaffType::AssistantManager1, StaffType::AssistantManager2})
            staff.Hire(Jobless(), 1000, 0, 3, -1, seat);
        if (isWaiting) // no day passes until an assistant has gone
            staff.RestoreManagerToAssistantManager();
        FinanceController& accounts = *Us()._financeController;
        accounts._transferBudget -= accounts.GetProjectedSurplusDeficit() + 1;

        Staff& assistant = Ours(StaffType::AssistantManager1);
        const TickerTapeEntry demand =
            Raise(Utils::GetAgent(&assistant), Kind::TerminateClientContractStaff, {assistant._staffID, 500'000'000});
        const bool isLastResort = isWaiting && today == june;
        EXPECT_EQ(Words(demand).find("(This costs"), std::string::npos) << "the next budget doesn't suffer";
        Dialogues::OnAccept(demand, 0);
        EXPECT_EQ(assistant.GetClub() != &Us(), isLastResort);
        EXPECT_EQ(MailManager::DoesMailExist(MailType::InterimManagerReturns), isWaiting && !isLastResort);
        MailManager::ClearMailOfType(MailType::InterimManagerReturns);
    }
}

TEST_F(Office, OnlyAScoutWhoFillsTheShortlistLeadsToIt)
{
    Settle(UserRole::Manager);
    for (const StaffType scout : {StaffType::HeadScout, StaffType::YouthScout})
        EXPECT_EQ(std::ranges::count(Captions(Raise(&Ours(scout), Kind::ScoutAssignmentEnded)),
                                     engine::Terms::Get("PlayerShortlists")),
                  scout == StaffType::HeadScout);
}

TEST_F(Office, NobodyIsSurprisedByWhatAnAnswerLosesHim)
{
    Settle(UserRole::Director);
    EXPECT_THAT(Words(Raise(&Us(), Kind::ResignationRequestAccept, {Them()._clubID})), testing::HasSubstr("is safe"));
    EXPECT_THAT(Words(Raise(&Us(), Kind::ResignationRequestAccept)), testing::HasSubstr("the door is closed"));

    for (const StaffType post : {StaffType::Manager, StaffType::HeadCoach})
        EXPECT_EQ(Words(Raise(Utils::GetAgent(&Ours(post)), Kind::TerminateClientContractStaff,
                              {Ours(post)._staffID, 500'000'000}))
                          .find("(This costs £500,000,000") != std::string::npos,
                  post == StaffType::Manager)
            << "for anybody else the board refuses";

    for (const bool isLeftToHim : {false, true})
    {
        User().leaveLoaningOutPlayersToStaff = isLeftToHim;
        EXPECT_EQ(Words(Raise(&Ours(StaffType::AssistantManager1), Kind::LoantermQ, {OurPlayer()._pID})),
                  engine::Terms::Get(isLeftToHim ? "LoantermQLeftToMe" : "LoantermQ"));
    }

    User().userRole = UserRole::Coach;
    for (const bool isHisToFill : {false, true})
        for (const StaffType post :
             {StaffType::Physiotherapist, StaffType::AcademyManager, StaffType::CommercialManager})
        {
            const bool isBusiness = post == StaffType::CommercialManager; // never his to fill
            (post == StaffType::AcademyManager ? User().hireSupportStaff : User().hireMinorStaff) = isHisToFill;
            const std::string words = Words(
                Raise(Utils::GetAgent(&Ours(post)), Kind::TerminateClientContractStaff, {Ours(post)._staffID, 1'000}));
            EXPECT_EQ(words.find("replace him at once") != std::string::npos, isBusiness || !isHisToFill);
            EXPECT_EQ(words.find("take that over first") != std::string::npos, !isBusiness && !isHisToFill);
        }
    User().userRole = UserRole::Director;

    Us()._staffController->Fire(&Ours(StaffType::Manager));
    Staff& assistant = Ours(StaffType::AssistantManager1);
    for (const int lead : {-3, -2})
    {
        assistant.SetRating(Us().GetClubRating() + lead, StaffType::AssistantManager1);
        const TickerTapeEntry notice = Raise(&assistant, Kind::AssistantResigns);
        const bool warns = Words(notice).find("too big for me") != std::string::npos;
        Dialogues::OnAccept(notice, 1);
        EXPECT_EQ(warns, Following().panelType == Kind::AssistantManPromoteNo);
        TickerTapeList::ClearAllMessages();
    }

    User().contractExpiry = DateManager::gameDate.Year();
    for (const Kind offer : {Kind::EndSeasonContractNewDeal, Kind::ContractExpireNewDealOffer})
    {
        EXPECT_THAT(Words(Raise(&Us(), offer)), testing::HasSubstr("Your contract is up"));
        ++User().contractExpiry;
        EXPECT_THAT(Words(Raise(&Us(), offer)), testing::HasSubstr("keep you for longer"));
        --User().contractExpiry;
    }

    for (const UserRole role : {UserRole::Director, UserRole::Manager})
    {
        Settle(role);
        EXPECT_EQ(Words(Raise(&Us(), Kind::ResignationRequestAccept)).find("bigger knock") != std::string::npos,
                  role == UserRole::Manager)
            << "he has only just come";
        for (const TrainingFocus focus : {TrainingFocus::Defending, TrainingFocus::Morale})
            EXPECT_EQ(Words(Raise(&Ours(StaffType::HeadCoach), Kind::TrainingFocusChange, {static_cast<int>(focus)}))
                              .find("drills would fade") != std::string::npos,
                      role == UserRole::Manager && focus == TrainingFocus::Morale);
    }
}

TEST_F(Office, ABonusBeyondTheFundsSaysSo)
{
    Settle(UserRole::Manager);
    DateManager::SetDate(Date(2026, 7, 25));
    FinanceController& accounts = *Us()._financeController;
    for (const bool isRich : {false, true})
    {
        accounts._transferBudget = isRich ? 500'000'000 : 0;
        accounts._wageBudget = accounts.GetProjectedAnnualWage();
        const TickerTapeEntry question = Raise(&Us(), Kind::ManagerRequestsBonus, {3});
        EXPECT_EQ(Words(question).find("trust") != std::string::npos, !isRich) << "the board will look at it in August";
        const auto answers = Captions(question);
        for (const std::string& bonus : {answers.at(1), answers.at(2)})
            EXPECT_EQ(bonus.ends_with("Over budget"), !isRich) << bonus;
        TickerTapeList::ClearAllMessages();
    }

    Settle(UserRole::Chairman);
    accounts._wageBudget = accounts.GetProjectedAnnualWage();
    const TickerTapeEntry request = Raise(&Ours(StaffType::Manager), Kind::ManagerRequestsBonus, {3});
    EXPECT_THAT(Words(request), testing::EndsWith("Left in the wage budget: £0"));
    EXPECT_THAT(Captions(request).at(1), testing::EndsWith("Over budget")) << "however much is in the bank";
}

TEST_F(Office, TheBoardListensForbidsAndDismisses)
{
    Settle(UserRole::Manager);
    DateManager::SetDate(Date(2026, 9, 1));
    User().userMoraleData.boardConfidenceInYou = 29;
    const TickerTapeEntry meeting = Raise(&Us(), Kind::TalkToBoardIntro);
    EXPECT_THAT(Captions(meeting), testing::ElementsAre("Budgets", "Ask for their backing", "Close", "No"));
    Dialogues::OnAccept(meeting, 1);
    EXPECT_EQ(User()._directorsPoints, kPoints - 2);
    EXPECT_GT(User().userMoraleData.boardConfidenceInYou, 40);

    Dialogues::OnAccept(Raise(&Us(), Kind::BoardSetPhilosophy), 3);
    EXPECT_EQ(Ours(StaffType::Manager).GetPreferredPlaystyle(true), PlayStyle::Counter);
    EXPECT_THAT(Captions(Raise(&Us(), Kind::BoardSetPhilosophy)).at(3), testing::Not(testing::EndsWith("as now")))
        << "in a new job he has none yet";
    TickerTapeList::ClearAllMessages();
    UserRequests::ChangePhilosophy();
    EXPECT_THAT(Captions(Following()).at(3), testing::EndsWith("as now"));
    EXPECT_EQ(Words(Raise(&Us(), Kind::BoardSetPhilosophyForCustom)), Words(Raise(&Us(), Kind::BoardSetPhilosophy)))
        << "whoever buys a club is told what its fans are used to";
    User().CustomClub = Us()._clubID;
    EXPECT_EQ(Words(Raise(&Us(), Kind::BoardSetPhilosophy)), engine::Terms::Get("BoardSetPhilosophyForCustom"))
        << "nobody was brought up on a new club";
    User().CustomClub = -1000;

    for (const auto& [dislike, view] : {std::pair(24, "JobApproachApproved"),
                                        {25, "JobApproachAllowedNotHappy"},
                                        {35, "JobApproachAllowedNotHappy"},
                                        {36, "JobApproachDenied"}})
        EXPECT_THAT(Words(Raise(&Us(), Kind::JobApproach, {Them()._clubID, dislike, 1})),
                    testing::EndsWith(engine::Terms::Get(view)));
    Dialogues::OnAccept(Raise(&Us(), Kind::JobApproach, {Them()._clubID, 0, 1}), 0);
    EXPECT_EQ(Following().panelType, Kind::JobApproachRejected) << "a beginner at a great club";
    EXPECT_FALSE(JobProspects::At(Them(), true).hasRecord) << "as the list of jobs told him";

    User()._coins = 0;
    Dialogues::OnAccept(Raise(&Us(), Kind::EndSeasonContractDismiss, {20'000}), 0);
    ASSERT_NE(MyClub(), nullptr);
    const TickerTapeEntry payOff = Following();
    EXPECT_EQ(Dialogues::OnAccept(payOff, 0).next, Next::Close);
    Dialogues::OnAccept(payOff, 0);
    EXPECT_EQ(std::tuple(MyClub(), User().firedFromJob, User()._coins), std::tuple(nullptr, true, 20'000));
}

TEST_F(Office, AManagerNamesTheKeyPostsThatAreEmpty)
{
    Settle(UserRole::Chairman);
    for (const StaffType post : {StaffType::HeadCoach, StaffType::HeadScout, StaffType::AcademyManager})
        Us()._staffController->Fire(&Ours(post));
    EXPECT_THAT(Words(Raise(&Ours(StaffType::Manager), Kind::KeyStaffInPlace)),
                testing::HasSubstr(": head coach, academy manager."));
}

TEST_F(Office, AStandInIsPaidWhatTheBoardNames)
{
    Settle(UserRole::Director);
    Us()._staffController->Fire(&Ours(StaffType::Manager));
    Staff& assistant = Ours(StaffType::AssistantManager1);
    assistant.SetWage(2600);
    const TickerTapeEntry question =
        Raise(&Us(), Kind::PromoteAssistantManagerToManagerAllSeason, {static_cast<int>(StaffType::AssistantManager1)});
    const std::string words = Words(question);
    Dialogues::OnAccept(question, 1);
    EXPECT_THAT(words, testing::HasSubstr(dialogue::MoneyText(assistant.Wage())));
}

TEST_F(Office, ADirectorsTeamPlaysAsItsManagerLikesUntilHeIsToldOtherwise)
{
    Settle(UserRole::Director);
    User().ForceManagerToMatchYourPlayStyle = 0;
    User().PreferredPlaystyle = static_cast<std::int8_t>(PlayStyle::Possession);
    Ours(StaffType::Manager).SetPreferredPlaystyle(PlayStyle::Counter);
    UserRequests::ChangePhilosophy();
    const auto styles = Captions(Following());
    EXPECT_THAT(styles.at(0), testing::Not(testing::EndsWith("as now")));
    EXPECT_THAT(styles.at(3), testing::EndsWith("as now"));
}

TEST_F(Office, WhoDropsOutOfTheLowestLeagueIsToldThatThisIsWhyHeGoes)
{
    Settle(UserRole::Manager);
    Us()._currentLeague->_bottomLeague = true;
    Us()._leagueRank = static_cast<std::int8_t>(Us()._currentLeague->GetTeamCount());
    EndOfSeasonReview(Us());
    const auto verdict =
        std::ranges::find(TickerTapeList::tickerMessages, Kind::EndSeasonExpireDismiss, &TickerTapeEntry::panelType);
    ASSERT_NE(verdict, TickerTapeList::tickerMessages.end());
    EXPECT_THAT(Words(*verdict), testing::HasSubstr("out of the league"));
}

TEST_F(Office, TheBoardThreatensToSellOnlyWhenItWould)
{
    Settle(UserRole::Manager);
    FinanceController& accounts = *Us()._financeController;
    for (const int health : {0, 5})
    {
        accounts._financialHealth = static_cast<std::int8_t>(health);
        EXPECT_EQ(Words(Raise(&Us(), Kind::OverBudgetAvailableFunds2)).find("we will") != std::string::npos,
                  accounts.ShouldForceSell());
        EXPECT_EQ(Words(Raise(&Us(), Kind::OverBudgetAvailableFunds)).find("ourselves") != std::string::npos,
                  accounts.ShouldForceSell());
        EXPECT_EQ(accounts.ShouldForceSell(), health == 5);
    }
}

TEST_F(Office, WhoIsPaidOffHearsWhatHisWalletWontHold)
{
    constexpr int kCoins = 15'000;
    for (const auto& [kind, role] : {std::pair(Kind::SellClub, UserRole::Chairman),
                                     {Kind::AdministratorClubSale, UserRole::Chairman},
                                     {Kind::ContractDismissCompensation, UserRole::Director},
                                     {Kind::NewBoardWantsNewDirector, UserRole::Director},
                                     {Kind::NewBoardWantsNewDirector, UserRole::Manager}})
    {
        Settle(role);
        const auto offer = [kind] { return Words(Raise(&Us(), kind, {kCoins})); };
        User()._coins = User().GetCoinLimit() - kCoins;
        EXPECT_THAT(offer(),
                    testing::AllOf(testing::HasSubstr("15,000 coins"), testing::Not(testing::HasSubstr("lost"))));
        User()._coins += kCoins - 1000;
        EXPECT_THAT(offer(), testing::HasSubstr("no more than 1,000"));
    }
}

TEST_F(Office, ADirectorReadsOfHisOwnGoingInThePaper)
{
    for (const Kind verdict : {Kind::ContractDismissCompensation, Kind::EndSeasonExpireDismiss})
    {
        Settle(UserRole::Director);
        const std::string club = Us()._clubName;
        Dialogues::OnAccept(Raise(&Us(), verdict, {1}), 0);
        ASSERT_EQ(MyClub(), nullptr);
        Newspaper::AdvanceDay();
        const std::optional<FrontPage> page = Newspaper::TakeFrontPage(true);
        ASSERT_TRUE(page);
        EXPECT_THAT(page->headline + page->subHeading, testing::HasSubstr(club));
    }
}
