#include "calendar/game_controller.h"
#include "calendar/training/drills.h"
#include "career/interview_type.h"
#include "career/job_manager.h"
#include "career/jobs/job_offer.h"
#include "career/season_books.h"
#include "competitions/fixtures/fixture_manager.h"
#include "engine/core/numbers.h"
#include "finance/accounts/running_costs.h"
#include "finance/board/new_job.h"
#include "finance/fanbase_campaign_controller.h"
#include "finance/finance_controller.h"
#include "finance/money.h"
#include "finance/raise_finances.h"
#include "goals/achievement_manager.h"
#include "goals/rewards/season_rewards.h"
#include "goals/rewards_list.h"
#include "goals/targets_controller.h"
#include "match/tactics/suggested_tactics.h"
#include "messages/mail_manager.h"
#include "messages/newspaper.h"
#include "messages/press/pre_match_conference.h"
#include "messages/press_question.h"
#include "messages/social_media_news.h"
#include "messages/ticker_tape_list.h"
#include "online/cloud_data_manager.h"
#include "show/career.h"
#include "show/start.h"
#include "squad/morale/morale_manager.h"
#include "squad/morale/user_morale_data.h"
#include "squad/squad_controller.h"
#include "squad/youth/youth_manager.h"
#include "staff/market/staff_transfer_market.h"
#include "staff/staff_controller.h"
#include "transfers/transfer_market.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/persistence/data_manager.h"
#include "world/persistence/save_slots.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

using engine::Truncate;

namespace
{
using Achievement = AchievementManager::Achievement;

constexpr int kNoCustomClub = -1000;
constexpr float kCostOfShortJob = 3, kLeastCostOfLeaving = 2;
constexpr float kLowestConfidence = 45, kHighestConfidence = 85;

// The longer he stayed, the less of what the job changed in his name is undone by leaving.
constexpr struct
{
    int days;
    float share;
} kSharesLost[] = {{100, 1.15f}, {300, 0.9f}, {400, 0.7f}, {500, 0.6f}, {700, 0.5f}, {900, 0.4f}};
constexpr float kShareLostAfterLongJob = 0.25f;

/// Dialogues wait while the user moves from one desk to the other.
class HoldMessages
{
public:
    HoldMessages() { GameController::pauseMessagesWhileNewClubSetUp = true; }
    ~HoldMessages() { GameController::pauseMessagesWhileNewClubSetUp = false; }
};

/// One change of job: from a club or from none, to a club or to none, or to another role at the same club.
class JobChange
{
public:
    JobChange(Club* from, Club* to, int term, bool anyClubMode, UserRole role)
        : _from(from), _to(to), _term(term), _anyClubMode(anyClubMode),
          _isAnyClubJob(anyClubMode && role != UserRole::Chairman), _role(role), _reputation(_user.GetReputation(true)),
          _daysInLastJob(from ? _user.GetTimeInCurrentJob() : 0)
    {
        _staysAtClub = from && to && from->_clubID == to->_clubID && role != _user.userRole;
        if (to && role != UserRole::Chairman)
            _pay = JobOffer::At(*to, _isAnyClubJob);
    }

    void ChangeDesks();
    void BeginWork();
    bool StaysAtClub() const { return _staysAtClub; } // only the role changes

private:
    // In the order of the change
    void SettleSeason();
    void LeaveOldClub();
    void BindOldClubToDeals();
    void WithdrawNewClubsOffers();
    int PayAsManager() const;
    void ReplaceManager();
    void TakePost();
    void SettleIn();
    void BuyClub();
    void FollowClubsStyle();
    void ClearDesk();
    void ForgetOldClub();
    void MeetClub();
    void StartAtClub();
    void AdjustConfidence();
    void AgreePay();
    void UpdateReputation();
    void ChangeReputation(float change, const std::string& clubName);
    void TakeOverSquad();
    void ChooseFirstTactics();
    void TakeOverDrills();

    bool IsShortJob() const { return _daysInLastJob >= 1 && _daysInLastJob < kShortJob; }

    RUDUser& _user = User();
    Club* _from;
    Club* _to;
    int _term;
    bool _anyClubMode, _isAnyClubJob;
    UserRole _role;
    float _reputation;
    int _daysInLastJob;
    bool _staysAtClub;
    JobOffer _pay; // as it was offered, before his coming changes the club
    bool _hasOverdraft = false;
};

void JobChange::ChangeDesks()
{
    const HoldMessages hold;
    if (_from)
        LeaveOldClub();
    if (_to && IsFootballRole(_role))
        ReplaceManager();
    TakePost();
    if (_to)
        SettleIn();
    ClearDesk();
    ForgetOldClub(); // or else its promises count in what the new board says
    if (_to)
        MeetClub();
    UpdateReputation();
    TransferMarket::ClearManagerRequest(false);
    if (!_staysAtClub)
    {
        StaffTransferMarket::ClearPlayerBids();
        TransferMarket::openPlayerBids.Clear();
        TransferMarket::_prevManagerRequests.clear(); // they were his last manager's
        if (_to)
            WithdrawNewClubsOffers();
    }
}

void JobChange::BeginWork()
{
    if (_staysAtClub)
        return;
    TakeOverSquad();
    ChooseFirstTactics();
    TakeOverDrills();
}

/// The club still pays what he has agreed for players who are weighing its terms.
void JobChange::BindOldClubToDeals()
{
    for (auto& [playerID, list] : TransferMarket::s_activeOffers)
        for (PlayerTransferOffer& offer : list.offers)
            if (offer._club == _from && TransferMarket::HasHadBidAccepted(list.offeree))
                offer._agreedFee = TransferMarket::GetLastPlayerBidAmount(list.offeree);
}

/// From now on he decides whom it signs.
void JobChange::WithdrawNewClubsOffers()
{
    const auto withdraw = [this](auto& market) {
        for (auto& [personID, list] : market)
            std::erase_if(list.offers, [this](const auto& offer) { return offer._club == _to; });
    };
    withdraw(TransferMarket::s_activeOffers);
    withdraw(StaffTransferMarket::ActiveOffers);
    _to->_financeController->_withheldTransfer = 0;
}

/// Once the last match has been played, the season is his, however soon he goes.
void JobChange::SettleSeason()
{
    if (!_from->IsSeasonOver())
        return;
    SeasonRewards::SettleContract();
    if (_to != _from)
        SeasonBooks::Close();
}

void JobChange::LeaveOldClub()
{
    SettleSeason();
    for (const Player* scholar : YouthManager::youthPlayers)
        _from->RemoveAnySuspensionsForPlayer(scholar->_pID);
    if (!_staysAtClub)
        _from->_staffController->DestroySupportStaffUponLeavingYourClub();
    if (_to != _from)
    {
        BindOldClubToDeals();
        _user.targets.OnLeaveJob();
        MoraleManager::ResetAllPlayersMorale(_from);
        _from->_squadController->AdoptLentScholars();
    }
    if (_to != _from || _staysAtClub)
        _user.CheckManagersCareerForRecords(_from->GetStaffMember(StaffType::Manager));
    Staff* manager = _from->_staffController->_allStaff[static_cast<int>(StaffType::Manager)];
    if (manager && manager->_staffID == Staff::kUser)
        _from->_staffController->Fire(manager);
}

/// By the budgets that he is going to have.
int JobChange::PayAsManager() const
{
    const JobBudgets budgets(*_to, _isAnyClubJob ? InterviewType::AnyClub : InterviewType::Standard);
    return 2 * _to->_financeController->GetAverageWage();
}

void JobChange::ReplaceManager()
{
    const int wage = PayAsManager();
    StaffController& staff = *_to->_staffController;
    Staff* manager = _to->GetStaffMember(StaffType::Manager);
    if (manager && manager->_staffID != Staff::kCaretaker)
        staff.Fire(manager, {.retires = manager->RetirementRoll()});
    staff.SetPlayerAsManager(_term, wage);
    MatchDayPrePressConference::SetPendingPreMatchQuestion(PreConferenceType::PressConfYouAppointMan, -1);
}

void JobChange::TakePost()
{
    SetMyClub(_to);
    if (!_to || !_to->IsCustomClub())
        _user.CustomClub = kNoCustomClub;
    _user.userRole = _role;
    _user.playingAnyClubMode = _anyClubMode;
    _user._club = _to ? _to->_clubID : RUDUser::kNoClub;
}

void JobChange::SettleIn()
{
    _user._prefCountry = _to->_countryID;
    if (!_staysAtClub)
    {
        if (!IsFootballRole(_role))
            _user.PreferredPlaystyle = _to->_playingStyle; // until the board asks him for his own
        _to->_financeController->SetSponsorsForNewManager();
        if (_isAnyClubJob && !JobBudgets::KeepPromise(*_to))
            _to->_financeController->CalculateBudgets(BudgetsFor::RestOfSeason);
    }
    if (_isAnyClubJob)
        _user.AnyClubModePurchased = false;
    else if (_role == UserRole::Chairman)
        BuyClub();
    _user.SignContract(_term);
    if (!_staysAtClub)
        _to->_staffController->GenerateSupportingStaffWhenPlayerJoinsClub();
    if (_role == UserRole::Coach)
        FollowClubsStyle();
}

void JobChange::BuyClub()
{
    AchievementManager::UnlockAchievement(Achievement::BuyAClub);
    _to->_boardStyle = 1;
    _to->_boardType = 2;
    _hasOverdraft = _to->_financeController->_financialHealth >= 2;
    if (_hasOverdraft)
        _user.ApplyOverDraft(_to->_financeController->GetOverdraftLimit());
}

void JobChange::FollowClubsStyle()
{
    _user.sportingDirectorStyle = _to->_boardStyle;
    _user.PreferredPlaystyle = _to->_playingStyle;
    if (Staff* himself = _user.GetYourselfAsManager(-1, -1))
        himself->SetPreferredPlaystyle(static_cast<PlayStyle>(_to->_playingStyle));
}

void JobChange::ClearDesk()
{
    _user.userMessageData.PendingPhoneCall = PhoneCallType::None;
    MailManager::ClearMail(true);
    TickerTapeList::StartNewJob();
    Newspaper::ClearNewspaperHeadlines();
    _user.ClearCurrentClubRecords();
}

void JobChange::ForgetOldClub()
{
    _user.userMessageData.NewClub(_staysAtClub);
    if (!_staysAtClub)
    {
        TransferMarket::ClearTransferHistory();
        TransferMarket::ClearGlobalTransferHistory();
        SocialMediaNews::ForgetOtherLeagues();
        _user.ClearLoanOffers();
        _user.ClearLoanPlayerData();
        _user.ForceManagerToMatchYourPlayStyle = _user.ForceCoachToMatchYourPlayStyle = 0;
        _user.TeamMeddlingCostToDate = _user.LastSeasonTargetRankDiff = 0;
        _user.HitTargets = false;
        _user.ResetForNewJob();
        _user.ClearCurrentManagerRecords();
        _user.lastRelegationYear = -1;
        _user.U23OpponentClubID = -1;
        _user.campaignController.ChangeClub(_to);
        _user._managerHireConditions = RUDUser::ManagerControl::None;
        _user.diary.RefundBookings();
        _user.diary.preSeasonStart = PreSeasonStart::standard;
        _user.upgradesThisSeason = {};
        ExtraCosts::OfUsersClub() = {};
    }
    _user.reviewScoreOneYearAgo = _user.reviewScoreTwoYearsAgo = 0;
    _user._bankLoanOutstanding = _user._bankLoanMonthlyPayment = _user._bankLoanInterestRate = 0;
    _user._adminFundsReceived = 0;
    if (!_hasOverdraft)
        _user._overdraftLimit = 0;
}

void JobChange::MeetClub()
{
    if (_user._playerClubRecords.empty())
        CloudDataManager::SendNewJobAdjustEvents();
    SetupNewClubMessage(*_to, _from, _term);
    if (_hasOverdraft)
        TickerTapeList::NewMessage(RaiseFinances::kBankManager, TickerTapePanelType::BankIntro, "", "ButtonOkay", 5,
                                   _user._overdraftLimit);
    if (_user.HasManagedInAnotherCountry(_to->_countryID))
        AchievementManager::UnlockAchievement(Achievement::ManageClubInDifferentCountry);
    if (!_staysAtClub)
        StartAtClub();
    AgreePay();
    _user.userMessageData.ShowNewRecruitStaffID = Staff::kUser;
}

void JobChange::StartAtClub()
{
    _user.diary.InitialiseDiary();
    const Date yesterday = DateManager::gameDate.AddDays(-1);
    _user.diary.PlanWeekAhead(yesterday.AddDays(-yesterday.Weekday())); // as it would have been on Sunday
    _user.userMessageData.SquadRatingAtStartOfTransferWindow = _to->GetClubRating();
    AdjustConfidence();
    _to->_staffController->AdjustStaffMoraleForAnyClubMode();
    _to->_squadController->AdjustSquadMoraleForAnyClubMode();
    ExtraCosts::EstimateSeasonTickets(*_to->_financeController);
    for (Player* player : _to->_squadController->_allPlayers)
        player->_totalMatchesPlayedForClub = 0;
}

/// Whoever has never picked a side begins with what his assistant suggests. A coach keeps to the club's style.
void JobChange::ChooseFirstTactics()
{
    Staff* himself = IsFootballRole(_role) ? _user.GetYourselfAsManager(-1, -1) : nullptr;
    if (!himself || TacticSettings::OfLastMatch())
        return;
    TacticSettings tactics = SuggestTacticsFor(*_to);
    if (_role == UserRole::Coach)
    {
        tactics.playStyle = static_cast<PlayStyle>(_to->_playingStyle);
        std::tie(tactics.build, tactics.create) = CraftOf(tactics.playStyle);
    }
    tactics.TeachTo(*himself);
    tactics.StoreAsUsersOwn();
}

/// The side comes as well drilled as his predecessors left it.
void JobChange::TakeOverDrills()
{
    const Fixture* next = FixtureManager::GetNextFixtureForClub(_to);
    Club* opponent = next && next->HasClubs() ? (next->_homeTeam == _to ? next->_awayTeam : next->_homeTeam) : _to;
    Drills::LeaveToStaff(*_to, *opponent, true);
}

/// A big name is trusted from the first day; nobody is written off at once.
void JobChange::AdjustConfidence()
{
    const float lead = _user.GetRating() - static_cast<float>(_to->GetClubRating());
    for (float* confidence : {&_user.userMoraleData.fansConfidenceInYou, &_user.userMoraleData.boardConfidenceInYou})
        *confidence = std::clamp(*confidence + lead, kLowestConfidence, kHighestConfidence);
}

void JobChange::AgreePay()
{
    _user.monthlyWage = _role == UserRole::Chairman ? _user.GetMonthlyWage() : _pay.monthlyWage;
    _user.winBonus = _pay.winBonus;
    _user.hitTargetBonus = _pay.hitTargetBonus;
    _user.signingOnBonus = _pay.signingOnBonus;
    if (_user.signingOnBonus > 0)
        RewardsList::NewReward(RewardType::SigningOnFee);
}

/// A football man's name moves towards the rating of his new club. Without one it falls back towards what it was.
void JobChange::UpdateReputation()
{
    // If he has found a club before he saw what leaving the last one cost him, that is old news.
    if (_to)
        RewardsList::RemoveEntriesOfType(RewardType::JobChange);
    if (!IsFootballRole(_role))
        return;
    const float costOfShortJob = IsShortJob() ? kCostOfShortJob : 0;
    if (_to)
    {
        const float lead = static_cast<float>(_to->GetClubRating()) - _reputation;
        _user.jobStartReputation = _user.GetReputation(false);
        ChangeReputation(lead * (lead > 0 && _isAnyClubJob ? 0.25f : 0.3f) - costOfShortJob, _to->_clubName);
        return;
    }
    const auto* share = std::ranges::find_if(kSharesLost, [&](const auto& row) { return _daysInLastJob < row.days; });
    float factor = share != std::end(kSharesLost) ? share->share : kShareLostAfterLongJob;
    if (!_user.firedFromJob)
        factor /= 2;
    const float change = factor * (_user.jobStartReputation - _reputation) - costOfShortJob;
    ChangeReputation(std::min(change, -kLeastCostOfLeaving), "");
}

void JobChange::ChangeReputation(float change, const std::string& clubName)
{
    if (change == 0)
        return;
    _user.AdjustReputation(change, false);
    RewardsList::NewReward(RewardType::JobChange, Truncate(change), clubName);
}

void JobChange::TakeOverSquad()
{
    const Staff* academyManager = _to->GetStaffMember(StaffType::AcademyManager);
    const Staff* manager = _to->GetStaffMember(StaffType::Manager);
    if (academyManager && academyManager->_staffID != Staff::kCaretaker)
        _user.youthGenerationFormation = academyManager->_preferredFormation;
    else if (manager)
        _user.youthGenerationFormation = manager->_preferredFormation;
    _to->_squadController->UpdateSquadStatuses(false);
    YouthManager::GenerateYouthAtNewClub();
    DataManager::Instance()->CheckCurrentLoanPlayers();
}

/// His face, his club and its kit are there to come back to, whatever happens before the first day is over.
void SaveNewCareer()
{
    DataManager& data = *DataManager::Instance();
    if (data.DataLoaded && !save_slot::HasSave(data.currentSaveSlot))
        engine::Guard(std::source_location::current(), [&] { data.SaveGame(); });
}
}

void GameController::LeaveClub() { SetClub(nullptr, 0, User().userRole, User().playingAnyClubMode); }

void GameController::SetClub(Club* club, int term, UserRole userRole, bool anyClubMode)
{
    JobChange change(MyClub(), club, term, anyClubMode, userRole);
    // The season before the world's first was never played, so its books are made up once, for whoever asks for them.
    const bool isFirstSeason = SeasonYear(DateManager::gameDate) == DateManager::startYear;
    if (club && isFirstSeason && !club->IsCustomClub() && club->_financeController->_lastYearsRevenue == 0)
        club->_financeController->SimulateLastYearsFinances();
    change.ChangeDesks();
    matchDay = false;
    if (club)
    {
        if (club->IsSeasonOver())
            PreventRelegationFromBottomLeague(); // its day may have passed
        change.BeginWork();
        Show::SceneAfterLoading(SceneID::Hub);
    }
    else
    {
        Advance(); // a day passes at once
        HaltAdvance();
        Show::JobsAfterDismissal();
    }
    if (!IsFootballRole(userRole))
        JobManager::UpdateJobs(false);
    if (club && !IsFirstDayOfSeason(DateManager::gameDate)) // that day ends with the new season's fixtures, these too
        FixtureManager::GenerateFriendlies(club);
    LookForTodaysMatch();
    User().diary.UpdateForNewFixtures();
    ClubChanged.Raise();
    if (!club)
        return;
    if (!change.StaysAtClub())
    {
        TransferMarket::ClearTransferHistory(); // what the setting up has moved is no news
        TransferMarket::ClearGlobalTransferHistory();
    }
    SaveNewCareer();
}
