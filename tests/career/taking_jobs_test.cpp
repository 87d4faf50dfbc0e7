#include "career/career_world.h"

#include "career/desk/job_board.h"
#include "career/desk/user_requests.h"
#include "career/jobs/job_application.h"
#include "career/jobs/job_offer.h"
#include "career/talks/contract_offer.h"
#include "career/talks/interview.h"
#include "finance/finance_controller.h"
#include "messages/mail/mail_reader.h"
#include "messages/mail_manager.h"
#include "messages/social_media_news.h"
#include "show/career.h"
#include "show/transfers.h"
#include "squad/morale/user_morale_data.h"
#include "squad/squad_controller.h"
#include "world/util/utils.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::StartsWith;

class TakingJobs : public CareerWorld
{
protected:
    using Obstacle = JobProspects::Obstacle;
    using Step = Interview::InterviewState;
    using Stage = ContractOffer::ContractOfferState;

    TakingJobs()
    {
        user.SetReputation(70);
        user.managerReputation = 70;
        Show::Interview.Answer([this](Club*, InterviewType, int term, bool) {
            ++interviews;
            yearsOffered = term;
        });
    }
    ~TakingJobs() override { Show::Interview = _interview; }

    static std::vector<Step> HearOut(Interview& interview)
    {
        interview.Update(1);
        std::vector<Step> steps = {interview.currentState};
        for (; !interview.IsDeciding(); steps.push_back(interview.currentState))
            interview.OnAccept();
        return steps;
    }

    int interviews = 0, yearsOffered = 0;

private:
    decltype(Show::Interview) _interview = Show::Interview;
};

TEST_F(TakingJobs, EachRoleHasItsOwnWayIntoAnotherClub)
{
    using enum TickerTapePanelType;
    Club &own = English(5), &other = English(5, 2);
    const auto apply = [&](bool isAllowed = false) {
        JobApplication::ApplyPressed(other, InterviewType::Standard, isAllowed);
        return Heard();
    };

    user.playingAnyClubMode = true;
    EXPECT_EQ(JobProspects::At(own, true).GetInterviewType(), InterviewType::AnyClub) << "so he has begun his career";
    Employ(UserRole::Director, own, 10);
    EXPECT_TRUE(JobProspects::At(own, false).canBuy);
    EXPECT_FALSE(JobProspects::At(other, false).canBuy);
    EXPECT_THAT(apply(), ElementsAre(ResignationRequestReject));
    user._currentClubRecords->_startDate = "1/1/2026";
    EXPECT_THAT(apply(), ElementsAre(ResignationRequestAccept));

    Employ(UserRole::Chairman, own);
    EXPECT_TRUE(JobProspects::At(own, false).canSell);
    EXPECT_FALSE(JobProspects::At(own, false).canBuy);
    EXPECT_THAT(apply(), ElementsAre(SellClubBeforeApplying));

    Employ(UserRole::Manager, own);
    EXPECT_EQ(JobProspects::At(other, false).obstacle, Obstacle::ManagerInPost);
    EXPECT_FALSE(JobProspects::At(other, false).canPersuade);
    EXPECT_THAT(apply(), ElementsAre(DeclareInterestinJob));
    EXPECT_EQ(interviews, 0);
    EXPECT_THAT(apply(true), IsEmpty());
    EXPECT_EQ(interviews, 1);
    user._currentClubRecords->_startDate = DateManager::gameDate.ToText();
    std::string refusal;
    Show::DealNews.Answer([&](const std::string& line, bool) { refusal = line; });
    JobApplication::AskAgentToPersuade(other);
    Show::DealNews.Answer({});
    EXPECT_THAT(refusal, StartsWith(Utils::GetAgentName(User().GetAgent()))) << "his new board wouldn't let him go";
    EXPECT_THAT(Heard(), IsEmpty());

    LeaveClub();
    JobApplication::AskAgentToPersuade(other);
    EXPECT_THAT(Heard(), ElementsAre(Jobpersuadeconfirm));
    EXPECT_EQ(JobProspects::At(own, false).obstacle, Obstacle::ManagedLately);
    EXPECT_FALSE(JobProspects::At(other, false).canBuy);
    EXPECT_FALSE(JobProspects::At(English(1), false).canPersuade) << "he couldn't have the job anyway";
    EXPECT_TRUE(JobProspects::At(other, false).canPersuade);
    EXPECT_EQ(JobProspects::At(other, false).obstacle, Obstacle::ManagerInPost);
    other._staffController->Fire(other.GetStaffMember(StaffType::Manager), {});
    EXPECT_TRUE(JobProspects::At(other, false).CanApply());
    apply();
    EXPECT_EQ(interviews, 2);

    for (const auto& [day, obstacle] : {std::pair(6, Obstacle::Licence), std::pair(7, Obstacle::None),
                                        std::pair(10, Obstacle::None), std::pair(11, Obstacle::Licence)})
    {
        DateManager::SetDate(Date(2027, 6, day));
        EXPECT_EQ(JobProspects::At(English(1), false).obstacle, obstacle) << day;
    }
    user.userRole = UserRole::Director;
    EXPECT_TRUE(JobProspects::At(other, false).canBuy);
    EXPECT_FALSE(JobProspects::At(own, false).canBuy);

    EXPECT_EQ(JobBoard::InterviewAt(other), InterviewType::Standard);
    user.playingAnyClubMode = true;
    const auto underFindAJob = [](Club& club) { return JobProspects::At(club, true).GetInterviewType(); };
    for (const auto& interviewAt : {std::function(JobBoard::InterviewAt), std::function(underFindAJob)})
    {
        EXPECT_EQ(interviewAt(other), InterviewType::Standard) << "he has earned it, and finds back into a career";
        EXPECT_EQ(interviewAt(English(1)), InterviewType::AnyClub) << "he may choose, so no wage comes with it";
    }
    std::set<Club*> drawn;
    for (int draw = 0; draw < 100; ++draw)
        for (Club* club : JobBoard::DrawClubsForCareer())
            drawn.insert(club);
    EXPECT_TRUE(drawn.contains(&other));
    for (Club* club : drawn)
        EXPECT_EQ(JobBoard::InterviewAt(*club), InterviewType::Standard);
}

TEST_F(TakingJobs, WhoPaysForItChoosesAnyClubUntilHeHasAJob)
{
    Employ(UserRole::Manager, English(5));
    EXPECT_FALSE(JobApplication::CanBuyChoiceOfClub());
    LeaveClub();
    DateManager::SetDate(Date(2027, 6, 8));
    EXPECT_FALSE(JobApplication::CanBuyChoiceOfClub()) << "boards see anybody for nothing";
    DateManager::SetDate(Date(2026, 10, 1));
    Club &dream = English(1), &modest = English(5, 2);
    modest._staffController->Fire(modest.GetStaffMember(StaffType::Manager));
    EXPECT_EQ(JobProspects::At(dream, true).obstacle, Obstacle::Licence);

    const int price = JobApplication::GetPriceOfChoice();
    user._coins = price - 1;
    EXPECT_FALSE(JobApplication::BuyChoiceOfClub());
    user._coins = price;
    EXPECT_TRUE(JobApplication::BuyChoiceOfClub());
    EXPECT_EQ(user.GetCoinBalance(), 0);
    EXPECT_FALSE(JobApplication::CanBuyChoiceOfClub());

    EXPECT_TRUE(JobProspects::At(dream, true).CanApply());
    EXPECT_EQ(JobProspects::At(dream, true).GetInterviewType(), InterviewType::AnyClub);
    EXPECT_EQ(JobProspects::At(modest, true).GetInterviewType(), InterviewType::Standard) << "it would have him anyway";

    Interview interview(&modest, InterviewType::Standard, 2, false);
    HearOut(interview);
    interview.OnAccept();
    LeaveClub();
    EXPECT_EQ(JobProspects::At(dream, true).obstacle, Obstacle::Licence);
}

TEST_F(TakingJobs, AnAgentsOfferToADirectorComesWithAContract)
{
    Employ(UserRole::Director, English(5));
    user.UpgradeToLevel(6);
    user.SetAgent(1);
    user.dirChairReputation = 45;
    for (int summer = 0; summer < 50 && interviews == 0; ++summer)
    {
        GameController::Instance()->CheckForAgentJobOffers();
        DateManager::SetDate(DateManager::gameDate.AddDays(1));
        MailManager::AdvanceDate();
        if (Mail* offer = MailManager::GetMail(MailType::AgentJobOffer))
            MailReader::OnAccept(*offer).show();
    }
    EXPECT_EQ(yearsOffered, 2);
}

TEST_F(TakingJobs, LookingCostsAClubNothingAndTheUserGetsWhatHeWasShown)
{
    Club& club = English(2);
    FinanceController& accounts = *club._financeController;
    accounts.SetSupplementaryPayment(30'000'000);
    const auto record = [&] {
        engine::ByteWriter writer;
        accounts.Fields(writer);
        return writer.Take();
    };
    const auto before = record();
    {
        const JobBudgets preview(club, InterviewType::AnyClub);
        EXPECT_NE(record(), before);
    }
    EXPECT_EQ(record(), before);

    DateManager::SetDate(Date(2027, 2, 1));
    user.userRole = UserRole::Manager;
    user.signingOnBonus = 99'999;
    const JobOffer shown = JobOffer::At(club, false);
    Interview interview(&club, InterviewType::Standard, 2, false);
    HearOut(interview);
    const std::string promise = interview.displayText;
    interview.OnAccept();
    EXPECT_EQ(MyClub(), &club);
    EXPECT_EQ(user.userRole, club.GetManagerRoleAtClub());
    EXPECT_THAT(promise, HasSubstr(std::to_string(user.contractExpiry)));
    EXPECT_EQ(std::tie(user.monthlyWage, user.winBonus, user.hitTargetBonus, user.signingOnBonus),
              std::tie(shown.monthlyWage, shown.winBonus, shown.hitTargetBonus, shown.signingOnBonus));
}

TEST_F(TakingJobs, ANewClubComesWithItsOwnBooksAndItsOwnLeaguesNews)
{
    DateManager::SetDate(Date(2027, 3, 1)); // its last season was before the world began
    Club &old = English(5), &club = English(2);
    const int& lastRevenue = club._financeController->_lastYearsRevenue;
    Employ(UserRole::Director, old);
    for (Club* about : {&old, &club})
        SocialMediaNews::NewMessage(SocialMediaEntryType::NewsNoRenew, about, nullptr,
                                    about->_squadController->_allPlayers.front(), nullptr);

    Employ(UserRole::Director, club);
    const int found = lastRevenue;
    EXPECT_GT(found, 0);
    const auto isNews = [](Club& about) {
        return std::ranges::count(SocialMediaNews::GetNewsFeed(), &about, &SocialMediaNewsEntry::club1) > 0;
    };
    EXPECT_EQ(std::pair(isNews(old), isNews(club)), std::pair(false, true));

    Employ(UserRole::Chairman, club);
    EXPECT_EQ(lastRevenue, found) << "he has only bought it";
}

TEST_F(TakingJobs, NobodyIsAskedForAStyleThatHeHasJustChosenHimself)
{
    using enum TickerTapePanelType;
    for (const UserRole role : {UserRole::Director, UserRole::Chairman})
    {
        Heard();
        GameController::Instance()->SetClub(&English(3), 3, role);
        UserRequests::ChangePhilosophy();
        const auto questions = Heard();
        EXPECT_EQ(std::ranges::count(questions, BoardSetPhilosophy) +
                      std::ranges::count(questions, BoardSetPhilosophyForCustom),
                  1);
    }
}

TEST_F(TakingJobs, AnyClubGivesTheBudgetsThatItsPageShowed)
{
    for (const int tier : {1, 3, 4})
    {
        Club& club = English(tier);
        FinanceController& accounts = *club._financeController;
        user.userRole = UserRole::Director;
        int shown = 0;
        {
            const JobBudgets preview(club, InterviewType::AnyClub);
            shown = accounts._transferBudget;
        }
        GameController::Instance()->SetClub(&club, 3, UserRole::Director, true);
        EXPECT_EQ(accounts._transferBudget, shown) << "his own pay counts in both, in tier " << tier;
        GameController::Instance()->LeaveClub();
    }

    Club& club = English(2);
    club._financeController->_wageBudget *= 2; // others would have more to spend
    user.userRole = UserRole::Manager;
    int wage = 0;
    {
        const JobBudgets preview(club, InterviewType::AnyClub);
        wage = 2 * club._financeController->GetAverageWage();
    }
    GameController::Instance()->SetClub(&club, 3, UserRole::Manager, true);
    EXPECT_NEAR(club.GetStaffMember(StaffType::Manager)->Wage(), wage, 0.01 * wage) << "as the interview said";
}

TEST_F(TakingJobs, InterviewsTellEachRoleWhatConcernsIt)
{
    using enum Interview::InterviewState;
    Club& club = English(3);
    const auto stepsOf = [&](UserRole role, InterviewType type) {
        user.userRole = role;
        Interview interview(&club, type, 3, false);
        return HearOut(interview);
    };
    const std::vector withoutMoney = {intro, clubInfo, currentManager, squadDetails, summary};
    EXPECT_THAT(stepsOf(UserRole::Director, InterviewType::Standard),
                ElementsAre(intro, clubInfo, currentManager, squadDetails, funds, summary));
    EXPECT_EQ(stepsOf(UserRole::Director, InterviewType::EmailJob3PlusFive), withoutMoney);
    EXPECT_EQ(stepsOf(UserRole::Manager, InterviewType::Standard), withoutMoney);
    EXPECT_THAT(stepsOf(UserRole::Manager, InterviewType::AnyClub), ElementsAre(intro));

    Interview declined(&club, InterviewType::Standard, 3, false);
    declined.OnAccept();
    EXPECT_EQ(declined.currentState, introPause);
    declined.Update(1);
    declined.OnDecline();
    EXPECT_EQ(declined.currentState, summary);
    declined.OnDecline();
    declined.OnAccept();
    EXPECT_EQ(MyClub(), nullptr);
    EXPECT_EQ(declined.GetDesiredCoachingBadge(), Staff::GetCoachingStringForLevel(3));

    Employ(UserRole::Manager, English(5), 0);
    MyClub()->_boardStyle = 5;
    for (const bool isApproach : {false, true})
    {
        for (int visit = 0; visit < 50; ++visit)
        {
            Interview elsewhere(&club, InterviewType::Standard, 3, isApproach);
            HearOut(elsewhere);
            elsewhere.OnDecline();
        }
        EXPECT_EQ(std::ranges::count(Heard(), TickerTapePanelType::JobApproachYouSacked) > 0, isApproach);
    }

    Interview takeover(&club, InterviewType::PurchaseClub, -1, false);
    HearOut(takeover);
    user.OverrideCoinBalance(club.GetTakeoverCost() - 1);
    takeover.OnAccept();
    EXPECT_FALSE(takeover.IsOver());
    user.OverrideCoinBalance(club.GetTakeoverCost());
    takeover.OnAccept();
    EXPECT_EQ(std::tuple(MyClub(), user.userRole, user.GetCoinBalance()), std::tuple(&club, UserRole::Chairman, 0));
    EXPECT_TRUE(English(5)._staffController->IsVacant(StaffType::Manager));
}

TEST_F(TakingJobs, ABoardBargainsForAsLongAsItsPatienceLasts)
{
    using Rating = Club::EndSeasonRating;
    user.managerReputation = 40;
    Employ(UserRole::Manager, English(6));
    const int ends = user.contractExpiry;

    ContractOffer bettered(60, Rating::brilliant, 2);
    bettered.OnAcceptOffer();
    EXPECT_EQ(bettered.GetShownFigures(), bettered.starting);
    bettered.Leave();
    const int firstWage = bettered.offered[ContractOffer::monthlyWage];
    bettered.OnRejectOffer();
    EXPECT_EQ(bettered.currentState, Stage::improveOfferIntro);
    bettered.Leave();
    bettered.OnAcceptOffer();
    bettered.OnAcceptOffer();
    EXPECT_EQ(std::pair(user.monthlyWage, user.contractExpiry), std::pair(firstWage * 11 / 10, ends + 2));

    user.userMoraleData.boardConfidenceInYou = 70;
    ContractOffer refused(30, Rating::good, 1);
    refused.Leave();
    refused.OnRejectOffer();
    EXPECT_EQ(refused.currentState, Stage::bestOfferGiven);
    EXPECT_THAT(refused.displayText, testing::HasSubstr("keep your present contract"));
    refused.OnRejectOffer();
    refused.Leave();
    EXPECT_EQ(refused.ending, Talks::Ending::Home);
    EXPECT_LT(user.userMoraleData.boardConfidenceInYou, 60);
    EXPECT_EQ(user.contractExpiry, ends + 2);

    user.playingAnyClubMode = true;
    user.currentAgent = 4;
    for (const auto& [bonus, rating, offered] :
         {std::tuple(22'500, Rating::bad, 22'750), std::tuple(23'900, Rating::good, 24'000),
          std::tuple(10'000, Rating::bad, 10'000), std::tuple(10'000, Rating::good, 10'750)})
    {
        user.hitTargetBonus = bonus;
        EXPECT_EQ(ContractOffer(60, rating, 1).offered[ContractOffer::targetBonus], offered);
    }

    user.contractExpiry = DateManager::gameDate.Year();
    ContractOffer patient(32, Rating::medium, 1), withdrawn(10, Rating::medium, 1);
    patient.Leave();
    withdrawn.Leave();
    EXPECT_THAT(patient.displayText, testing::Not(testing::HasSubstr("let you go")));
    EXPECT_THAT(withdrawn.displayText, testing::HasSubstr("let you go"));
    withdrawn.OnRejectOffer();
    EXPECT_EQ(withdrawn.currentState, Stage::refuseContract);
    withdrawn.OnAcceptOffer();
    EXPECT_EQ(withdrawn.acceptButton, "");
    EXPECT_EQ(user.GetRemainingContractYears(), 0);
    withdrawn.Leave();
    EXPECT_EQ(MyClub(), nullptr);
    EXPECT_FALSE(user.firedFromJob);
}
