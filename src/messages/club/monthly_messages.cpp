#include "messages/club/club_talk.h"

#include "engine/core/numbers.h"
#include "engine/text/terms.h"
#include "finance/finance_controller.h"
#include "finance/season_projection.h"
#include "messages/letter.h"
#include "messages/press_question.h"
#include "squad/morale/user_morale_data.h"
#include "squad/youth/youth_manager.h"
#include "world/persistence/data_manager.h"
#include "world/util/utils.h"

using namespace club_talk;

namespace
{
/// -1 until six have been played.
int PointsFromLastSix() { return Memory().GetPointsFromLastFewFixtures(6); }

void FindScapegoat(Club& club)
{
    if (!IsFrom(November, April) || PlacesBehind(club) < 6 || !IsOnRunOf(-1) ||
        User().userMoraleData.fansConfidenceInYou >= 45)
        return;
    const Players poor = Those(club._squadController->GetLastStartingEleven(), [](const Player* player) {
        return SquadController::GetPlayerMatchPoints(player) < 4.5f && player->GetAverageMatchRating() < 4.5f;
    });
    if (poor.empty())
        return;
    const int worst = std::ranges::min(poor, {}, &Player::GetAverageMatchRating)->_pID;
    Print(Headline::FansTurnOn, worst);
    AskAtNextMatch(Question::PressConfQ6, worst);
}

void LoseDressingRoom(Club& club)
{
    const SquadController& squad = *club._squadController;
    const bool isCrisis = (PlacesBehind(club) >= 8 || PlacesAboveBottom(club) < 2) &&
                          User().userMoraleData.boardConfidenceInManager < 35 && squad.GetSquadMorale() < 50 &&
                          squad.GetDressingRoomRating() < 30 && PointsFromLastSix() >= 0 && PointsFromLastSix() <= 5;
    if (IsFrom(December, April) && isCrisis && PrintIfFresh(Headline::HasManagerLostDressingRoom) &&
        HasHiredManager() && Chance(50))
        AskAtNextMatch(Question::PressConfQ8);
}

bool DeservesPlayersPraise(Club& club)
{
    switch (club.GetExpectedFinish())
    {
    case ExpectedFinish::Win:
        return club._leagueRank == 1;
    case ExpectedFinish::Promotion:
        return PlacesBehind(club) <= 0;
    case ExpectedFinish::Playoffs:
        return PlacesBehind(club) < 0 && ManagerOf(club).GetRating() > club.GetClubRating() + 2;
    case ExpectedFinish::TopFour:
    case ExpectedFinish::TopSix:
        return false;
    default:
        return PlacesBehind(club) < -8;
    }
}

void PraiseManagerOrAskForChange(Club& club)
{
    const int points = PointsFromLastSix();
    const Matches last = LastMatches(club, 1);
    if (!IsFrom(September, April) || points < 0)
        return;
    if (DeservesPlayersPraise(club) && !last.empty() && IsOnRunOf(1) && points > 13)
        return Print(Headline::PlayersPraiseManager, OpponentOf(club, *last.front())->_clubID);
    const int culture = engine::Truncate(club._squadController->GetDressingRoomRating());
    if (points <= 9 && PlacesBehind(club) > 0 && culture < 60 && Random::Below(0, 120) < 100 - culture)
        Say(club._squadController->GetBiggestPersonality(), Chance(50) ? PlayerCultureChange1 : PlayerCultureChange);
}

/// A mean board of a poor club that is failing on the pitch too takes back what has not been spent.
void ReviewBudgets(Club& club)
{
    FinanceController& accounts = *club._financeController;
    const int budgets = Money::Sum(accounts._transferBudget, accounts.GetTotalWageBudget());
    const int spent = Money::Less(accounts._transferBudget, accounts.GetRemainingTransferBudget(true));
    const int variance = Money::Less(budgets, accounts.GetProjectedAnnualSpend());
    const bool isCut = variance < 0 && !IsIn(September) && accounts._financialHealth >= 3 && club._boardStyle >= 4 &&
                       club._boardType <= 2 && club.GetRankDifference() > 8;
    Letter{.kind = MailType::QtrBudgetReview,
           .club = &club,
           .values = {budgets, accounts.GetProjectedAnnualWage(), spent, variance, isCut}}
        .Send();
    if (!isCut)
        return;
    TellInDays(1, &club, BudgetReviewNewChanges);
    accounts.ClampBudgetsToCurrentSpending();
}

void ReviewQuarter(Club& club)
{
    if ((!IsIn(September) && !IsIn(December) && !IsIn(March)) || User().userRole == UserRole::Coach)
        return;
    if (!IsChairman())
        return ReviewBudgets(club);
    const SeasonProjection season = SeasonProjection::Of(club);
    Letter{.kind = MailType::QtrBudgetReviewCM,
           .club = &club,
           .values = {club._financeController->_balance, Money::Less(season.income, season.outgoings),
                      season.closingBalance, User().GetOverDraftLimit()}}
        .Send();
}

void RecommendScholars(Club& club)
{
    if (IsIn(March))
        club.RecommendYouthPlayers();
}

/// The better the media like him, the likelier an offer and the greater the brand.
void OfferBrandDeal(Club&)
{
    constexpr int kFirstBrand = 26;
    constexpr int kBrandsBelow[] = {15, 25, 40, 50, 60, 70, 80, 90, 100};
    if (!UserRunsFootball() || (!IsIn(October) && !IsIn(February)))
        return;
    const int fame = Random::Below(0, 200);
    const auto brand = std::ranges::upper_bound(kBrandsBelow, fame);
    if (User().mediaRating > static_cast<float>(fame) && brand != std::end(kBrandsBelow))
        Offer(User().GetAgent(), BrandDealIntro, "Decline", "Accept",
              kFirstBrand + static_cast<int>(brand - kBrandsBelow));
}

void OfferMediaWork(Club& club)
{
    constexpr int kLastCommitment = 10;
    if (!UserRunsFootball() || (!IsIn(August) && !IsIn(January)))
        return;
    if (const int commitment = Random::Between(0, 18); commitment <= kLastCommitment)
        Offer(&club, MediaCommitmentIntro, "BtnNo", "BtnYes", commitment);
}

/// Other clubs of a top division that are at least so far behind their target, the best first.
std::vector<Club*> StrugglingGiants(int places)
{
    std::vector<Club*> giants;
    for (Club* club : DataManager::Instance()->Clubs)
        if (club != MyClub() && club->_currentLeague && club->GetTier(true) == 1 &&
            club->GetRankDifference() >= places && !club->_staffController->IsVacant(StaffType::Manager))
            giants.push_back(club);
    std::ranges::stable_sort(giants, std::greater(), &Club::GetClubRating);
    return giants;
}

void PrintRivalsFears(Club& club)
{
    if (!IsIn(February))
        return;
    for (const Club* rival : StrugglingGiants(5))
        if (rival->_countryID == club._countryID && rival->_currentLeague->HasRelegation() && IsNearTheFoot(*rival, 3))
            return Print(Headline::ManagerAdmitsRelegationFears, ManagerOf(*rival)._staffID);
}

/// After four defeats in a row under an impatient board. A club of the user's country is the better story.
void PrintRivalsCrisis(Club& club)
{
    if (!IsFrom(December, March))
        return;
    std::vector<Club*> rivals = StrugglingGiants(4);
    std::erase_if(rivals, [](const Club* rival) {
        const Matches lastFour = LastMatches(*rival, 4);
        return rival->_boardStyle <= 2 || lastFour.size() < 4 || PointsFrom(*rival, lastFour) > 0;
    });
    if (rivals.empty())
        return;
    const auto neighbour = std::ranges::find(rivals, club._countryID, &Club::_countryID);
    Print(Headline::HasManagerLostDressingRoom,
          ManagerOf(neighbour != rivals.end() ? **neighbour : *rivals[0])._staffID);
}

constexpr void (*kEachMonth[])(Club&) = {
    CheckDiscipline, FindScapegoat,     LoseDressingRoom,       PraiseManagerOrAskForChange,
    ReviewQuarter,   RecommendScholars, CheckFinesAndIncidents, OfferBrandDeal,
    OfferMediaWork,  PrintRivalsFears,  PrintRivalsCrisis,      AdviseOnTrainingFocus,
};
}

void Club::CheckForMonthlyMessages()
{
    for (const auto rule : kEachMonth)
        rule(*this);
}

/// The well-behaved second-year scholars who may become better than the academy's manager is.
void Club::RecommendYouthPlayers()
{
    Staff* teacher = GetStaffMember(StaffType::AcademyManager);
    std::vector<std::string> names;
    int first = 0;
    for (Player* scholar : YouthManager::GetSecondYearScholars())
        if (scholar->GetPotential() > static_cast<float>(teacher->GetRating()) && scholar->_behaviour > 50)
        {
            scholar->PotentialScouted();
            if (names.empty())
                first = scholar->_pID;
            names.push_back(scholar->_playerName);
        }
    if (!names.empty())
        Letter{.kind = MailType::AcademyRecommends,
               .sender = teacher->_name,
               .staff = teacher,
               .values = {first},
               .text = engine::Terms::Row(names),
               .delay = 1}
            .Send();
}

/// When things go badly the press officer suggests a statement, but none that was made in the last seven weeks.
void Club::CheckForMonthlyPressStatements(Date)
{
    if (!_currentLeague)
        return;
    const UserMessageData& memory = Memory();
    const UserMoraleData& trust = User().userMoraleData;
    const auto isFree = [](int lastWeek) { return lastWeek == 0 || DateManager::GetWeek() >= lastWeek + 7; };
    const auto suggest = [](Kind statement, int price) {
        Offer(Utils::GetMediaRelationsAvatar(), statement, "BtnNo", "", price);
    };
    const int behind = PlacesBehind(*this);
    const bool isWobbling = behind > 3 && behind < 9;

    if (IsFrom(September, February) && (behind > 3 || IsNearTheFoot(*this, 2)) &&
        isFree(memory.PressStatementTargetsWillBeHitTriggered))
        suggest(TargetsHitIntro, 3);
    else if (HasHiredManager() && InPost(StaffType::Manager) &&
             (trust.boardConfidenceInManager < 50 || trust.fansConfidenceInManager < 50) &&
             isFree(memory.PressStatementManagerDoingGoodTriggered))
        suggest(ManagerGoodIntro, 2);
    else if (IsFrom(October, February) && behind > 8 && isFree(memory.PressStatementPosNotAcceptableTriggered))
        suggest(PosNotAcceptableIntro, 1);
    else if (IsFrom(September, February) && isWobbling && ManagerOf(*this)._morale < 55 &&
             !memory.PressStatementStaffStrongTriggeredThisSeason)
        suggest(StaffStrongIntro, 2);
    else if (IsFrom(October, April) && isWobbling && isFree(memory.PressStatementSquadBeliefTriggered))
        suggest(SquadBeliefIntro, 2);
}
