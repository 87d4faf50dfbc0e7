#include "messages/samples/samples.h"

#include "competitions/fixtures/fixture_manager.h"
#include "competitions/leagues/league.h"
#include "engine/core/enum_names.h"
#include "finance/finance_controller.h"
#include "messages/mail/table/mail_row.h"
#include "squad/youth/youth_manager.h"
#include "staff/staff_controller.h"
#include "transfers/loan_agreement_manager.h"
#include "world/persistence/data_manager.h"
#include "world/records/fixture.h"

Letter samples::MailOf(MailType kind)
{
    using enum MailType;
    const auto is = [kind](auto... kinds) { return ((kind == kinds) || ...); };
    const auto within = [kind](MailType first, MailType last) { return kind >= first && kind <= last; };
    const std::string name = engine::NameOf(kind);
    Club& us = *MyClub();
    const Fixture& match = *FixtureManager::GetNextFixtureForClubInCompetition(&us, us._currentLeague->_compID);
    Letter mail{.kind = kind,
                .sender = "A. Sender",
                .player = &OurPlayer(),
                .club = &Them(),
                .values = {1, 2, 1, 1, 1},
                .text = "As given",
                .urgency = Urgency::MustBeAnswered};

    if (within(ScoutYouthPlayerRecommend2, ManagerSigningReqReserveUpgrade) ||
        within(AcademyPlayerSearch, OurApproachRejected) ||
        is(U23ManagerSigningReq, U23ManagerSigningReqSS, PlayerPreInterest, ContractOfferInterested, LoanOfferClub,
           LoanToBuy))
        mail.player = &TheirPlayer(), mail.player->ResetPlayerTransferState(); // he has been there for long
    if (name.find("Staff") != std::string::npos || within(MediaReportsManagerInDemand, BoardSacksManager) ||
        is(ManagerForceHire, AssistantManagerReturns, InterimManagerReturns))
        mail.player = nullptr, mail.staff = &Ours(StaffType::HeadCoach);
    if (is(StaffApproachRequest, StaffApproachStaffRequest, StaffWantsBetterDeal, StaffWantsDealDir))
    {
        const int vacant = static_cast<int>(StaffType::Physiotherapist);
        Them()._staffController->Fire(Them().GetStaffMember(StaffType::Physiotherapist));
        mail.values = {1, 2, vacant, 1, vacant + 1};
    }
    if (is(LoanEnquiryPlayerBlocked))
        mail.staff = &Ours(StaffType::HeadCoach);
    if (within(AdvertisingEmailGreat, NamingRightsOffer) || is(AllBudgetsIncreaseRequest, SponsorshipRenewalAgreed))
        mail.club = &us, us._financeController->ClearAllAdvertisingSlots();
    if (is(AdvertisingSpaceAvailable))
        us._financeController->_remainingStadiumAdvertisingOffers = 0;
    if (name.find("Offer") != std::string::npos && name.starts_with("Transfer"))
        mail.values = {500'000, 50'000, 1, 300'000};
    if (is(Fixtures, Friendlies, CupGameTV, MatchForfeited))
        mail.values = {match._gameID, match._gameID, match._gameID};
    if (is(U23Game))
        mail.values = {OurPlayer()._pID, TheirPlayer()._pID};
    if (is(Leaguealloc))
        mail.values = {static_cast<int>(match._compID)};
    if (letters::RowOf(kind).ListsPlayers() || is(TeamOfTheWeek))
        mail.text = fmt::format("{},,x,{}", OurPlayer()._pID, TheirPlayer()._pID);
    if (is(MultipleStaffJobApply))
    {
        StaffController& staff = *us._staffController;
        if (!staff.IsVacant(StaffType::AssistantManager2))
            staff.Fire(staff.GetStaffMember(StaffType::AssistantManager2));
        mail.values = {static_cast<int>(StaffType::AssistantManager2)}, mail.text = std::to_string(Jobless()._staffID);
    }
    if (is(AcadPlayerApproach))
    {
        mail.player = YouthManager::GenerateNewYouthPlayer(2);
        mail.club = *std::ranges::find_if(DataManager::Instance()->Clubs,
                                          [](const Club* club) { return club->GetTier(true) == 3; });
    }
    if (within(AcademyPlayerSearch, AcadPlayerOurApproachEPR))
        YouthManager::ReleaseAllYouth(1, false);
    if (is(LoanOffers, LoanFinishedNewOffer))
        User().AddLoanOffer(&OurPlayer(), &Them(), 5, 900, 100, 1500, LoanType::standard, 0);
    if (is(LoanToBuy))
        User().loanAgreementManager.AddLoanAgreement(
            {TheirPlayer(), &Them(), us, -1, 900, 2, 50'000, LoanType::optionToBuy});
    if (is(MonthlyAwards))
        User().AddMonthlyAward(us._currentLeague->_compID, -1, {});
    User().userMessageData.PromotedAssistantManagerToManager = is(InterimManagerReturns);
    User().userMessageData.pendingScoutReport = User().U23OpponentClubID = Them()._clubID;

    const auto cupTie =
        std::ranges::find(FixtureManager::GetAllFixtures(), FixtureType::DomCup, &Fixture::_fixtureType);
    if (is(CupDraw, CupDrawFinal))
        mail.values = {1, match._gameID};
    if (is(CupGameAutoTV))
        mail.values = {(*cupTie)->_gameID}, (*cupTie)->SetClubs(&us, &Them());
    mail.competition = (*cupTie)->_compID;
    return mail;
}
