// The contracts of the user's own people: demands, renewals and ends.

#include "messages/mail/table/mail_row.h"

#include "squad/morale/morale_manager.h"
#include "squad/spoken_name.h"
#include "staff/contract_terms.h"
#include "staff/market/staff_transfer_market.h"
#include "transfers/deals/signing_forecast.h"
#include "transfers/profile/player_contracts.h"
#include "world/date_manager.h"

namespace letters
{
namespace
{
constexpr int kYearsForLife = 5;

bool PersonIsUnderOurContract(const Mail& mail)
{
    return mail._playerID < 0 ? StaffIsOurs(mail) : PlayerIsUnderOurContract(mail);
}

Values NamesOfListed(const Mail& mail)
{
    std::vector<std::string> names;
    for (const Player* player : ListedPlayers(mail))
        names.push_back(SpokenName(*player));
    Require(!names.empty());
    return {engine::Terms::List(names)};
}

/// The values are the wage, the years, and the signing-on fee.
void RenewAsAsked(Mail& mail)
{
    if (mail._playerID >= 0)
        return ContractTerms::AcceptContractOffer(ThePlayer(mail), mail._value1, mail._value2, mail._value3);
    Staff& staff = TheStaff(mail);
    ContractTerms::AcceptContractOffer(staff, mail._value1, mail._value2, mail._value3, staff.GetStaffRole(true));
}

void RewardForStaying(Mail& mail)
{
    ContractTerms::AcceptContractOffer(ThePlayer(mail), mail._value1, mail._value2, -1);
}

std::string CostAtOnce(const Mail& mail)
{
    const bool isForLife = mail._mailType == PlayerWantsToEndCareerWithClub;
    const int wage = mail._value1, years = isForLife ? kYearsForLife : mail._value2;
    if (wage <= 0 || !PersonIsUnderOurContract(mail))
        return "";
    const int signingOnFee = mail._mailType == ContractNotAgreedHC ? mail._value3 : -1;
    return DueAtOnce(mail._playerID < 0 ? CostOfRenewal(TheStaff(mail), wage, years, signingOnFee)
                                        : CostOfRenewal(ThePlayer(mail), wage, years, signingOnFee));
}

std::string HisCondition(const Mail& mail)
{
    const bool isOurPlayer = mail._playerID >= 0 && PersonIsUnderOurContract(mail);
    return isOurPlayer && PlayerContracts::WantsMoreFootball(ThePlayer(mail)) ? Phrase("MailWantsToPlayMore") : "";
}

/// Until then a birthday, a better rating or the end of a course may bring the deadline forward.
int DaysInHand(const Player&) { return 2; }
int DaysInHand(const Staff& member)
{
    return TickerTapeList::IsStaffTrainingInProgress(&member) ? 2 + member.GetStaffTrainingStatIncrease() : 2;
}

template <class Person>
Date LastDayToRenew(const Person& person)
{
    const int deadline = person.GetDaysToContractDeadline(), left = person.GetRemainingContractDays() - deadline;
    return DateManager::gameDate.AddDays(deadline > 0 && left > 0 ? std::max(left - DaysInHand(person), 0) : left);
}

std::vector<Player*> Clients(const Mail& mail)
{
    return mail._playerID < 0 ? ListedPlayers(mail) : std::vector{&ThePlayer(mail)};
}

/// The agent names the day once, that of the first of them, and it stays in the second value, counted from his letter.
void NameLastDay(Mail& mail)
{
    Require(mail._value2 == 0);
    std::vector<Date> days;
    if (mail._staffID >= 0)
        days.push_back(LastDayToRenew(TheStaff(mail)));
    for (const Player* player : Clients(mail))
        days.push_back(LastDayToRenew(*player));
    Require(!days.empty());
    mail._value2 = std::ranges::min(days) - mail._appearDate;
}
Date LastDayNamed(const Mail& mail) { return mail._appearDate.AddDays(mail._value2); }
bool AgentWaits(const Mail& mail) { return LastDayNamed(mail) > DateManager::gameDate; }
std::string TooLateAfter(const Mail& mail)
{
    const Date day = LastDayNamed(mail);
    return day < DateManager::gameDate ? "" : Phrase("MailTooLateAfter", Utils::ToDateString(day, "d MMMM"));
}

/// He would sign, and is still wanted.
bool CanBeKept(Player* player)
{
    return PlayerContracts::Renewal(*player).IsPossible() && player->IsPlayerAttractedToNewContract() &&
           !PlayerContracts::WantsMoreFootball(*player) && player->_squadStatus != SquadStatus::Surplus &&
           !player->IsTransferListed();
}
Date LastDayToKeepAnybody(const Mail& mail)
{
    const Date day = LastDayNamed(mail);
    Require(day >= DateManager::gameDate && !Memory().IsSpendingLocked());
    Require(mail._staffID < 0 ? std::ranges::any_of(Clients(mail), CanBeKept)
                              : TheStaff(mail).IsStaffMemberAttractedToNewContract());
    return day;
}

std::string HisConditionAndLastDay(const Mail& mail)
{
    if (!PersonIsUnderOurContract(mail))
        return "";
    const std::string lastDay = TooLateAfter(mail);
    if (mail._playerID >= 0)
        return engine::Terms::Join(HisCondition(mail), lastDay);
    const bool isSafe = lastDay.empty() || !StaffTransferMarket::CanBeTempted(TheStaff(mail));
    return isSafe ? lastDay : engine::Terms::Join(lastDay, Phrase("MailMayBePoached"));
}

std::string ConditionsAndLastDayOfListed(const Mail& mail)
{
    std::vector<std::string> unused;
    for (const Player* player : ListedPlayers(mail))
        if (player->HomeClub() == &OurClub() && PlayerContracts::WantsMoreFootball(*player))
            unused.push_back(SpokenName(*player));
    return engine::Terms::Join(unused.empty() ? "" : Phrase("MailSomeWantToPlayMore", engine::Terms::List(unused)),
                               TooLateAfter(mail));
}

/// A manager or head coach hears only of those whose contracts are his business.
std::string WhomClubKeeps(const Mail&) { return IsFootballRole(User().userRole) ? "" : Phrase("MailClubKeepsSupport"); }

/// An unhappy man who misses every other match has had enough.
void RefuseRewardForStaying(Mail& mail)
{
    Player& player = ThePlayer(mail);
    if (player._morale >= 50 || 2 * player._seasonStats._matchesPlayed >= OurClub()._seasonStats.played)
        return;
    player.SetWontRenewContract();
    TickerTapeList::NewMessage(&player, Dialogue::PlayerTransferRequest, "Decline", "Accept", 1);
}

void GrantRise(Mail& mail)
{
    ThePlayer(mail).SetWageAtOwnClub(mail._value1);
    MoraleManager::AdjustPlayersMorale(&ThePlayer(mail), 40);
}

void RefuseRise(Mail& mail) { MoraleManager::AdjustPlayersMorale(&ThePlayer(mail), -40); }

void GrantBetterContract(Mail& mail)
{
    ThePlayer(mail).SetWageAtOwnClub(mail._value1);
    ThePlayer(mail).ExtendContract(mail._value2, -1);
    Print(NewsPaperHeadline::MajorRenewalPlayer, mail._playerID, mail._value2);
}

/// The manager likes to see a young man kept in his place.
void RefuseBetterContract(Mail& mail)
{
    MoraleManager::AdjustStaffMoraleByPercentage(&OurClub(), StaffType::Manager, 30);
    if (Player& player = ThePlayer(mail); player._morale > 40)
        player._moraleChange = 30 - std::exchange(player._morale, 30);
}

/// The agent names the wage once, and it stays in the first value.
void NameWageForLife(Mail& mail)
{
    Require(mail._value1 == 0 && PlayerIsUnderOurContract(mail));
    Player& player = ThePlayer(mail);
    int demand = 0, least = 0;
    player.GetNewMinimumAndAgentDemands(&OurClub(), demand, least);
    mail._value1 =
        Utils::RoundFigure(std::max(engine::Truncate(player.WageAtOwnClub() * 1.25f), engine::Truncate(demand * 1.1f)));
}

bool AsksForLife(const Mail& mail) { return mail._value1 > 0 && PlayerIsUnderOurContract(mail); }

Values TermsForLife(const Mail& mail)
{
    Require(mail._value1 > 0);
    return {ThePlayer(mail).GetAge(), kYearsForLife, MoneyText(mail._value1)};
}

void SignForLife(Mail& mail)
{
    ThePlayer(mail).SetWageAtOwnClub(mail._value1);
    ThePlayer(mail).ExtendContract(kYearsForLife, -1);
}

/// Without the long contract he shrugs, or turns on the club.
void ReactToAnswer(Mail& mail)
{
    constexpr int kLongContract = 49; // months
    Player& player = ThePlayer(mail);
    Require(PlayerIsUnderOurContract(mail) && player.GetRemainingContractMonths() <= kLongContract);
    const bool shrugs = engine::Random::Below(0, 100) > 49;
    Letter{.kind = shrugs ? PlayerReactionPositive : PlayerReactionNegative, .sender = mail._sender, .player = &player}
        .Send();
    if (shrugs)
        return;
    player.SetWontRenewContract();
    player._morale = 35;
}

constexpr Subject kAboutOurMan{"EH_Re-{0}", PersonsFullName};
constexpr Subject kNewContract{"EH_{0}NewContract", PersonsFullName};
constexpr Subject kRenewal{"EH_{0}ContractRenewal", PersonsFullName};
constexpr Subject kRequest{"EH_{0}ContractRequest", PersonsFullName};
constexpr Subject kRequestForNew{"EH_NewContractRequest-{0}", PlayersFullName};
constexpr Subject kRunningOut{"EH_{0}ContractExpiring", PersonsFullName};
constexpr Subject kRenewalRefused{"EH_{0}ContractProposalRejected", PersonsFullName};
constexpr Subject kTermination{"EH_ContractTermination-{0}", PersonsFullName};

constexpr Row Advice(MailType kind, Subject subject)
{
    return Row(kind, From::Bench, subject)
        .With(PersonName)
        .When(PersonIsUnderOurContract)
        .Until(Renews, Leaves)
        .Opens("ViewProfile", Profile);
}
constexpr Row AgentWantsDeal(MailType kind, From agent, Subject subject)
{
    return Row(kind, agent, subject)
        .Until(Renews, Leaves)
        .OnWriting(NameLastDay)
        .OnOpening(NameLastDay) // in older saves
        .StaysWhile(AgentWaits)
        .Names(LastDayToKeepAnybody);
}
}

// clang-format off
constexpr Rows kContracts = {
    Advice(ManagerKeyPlayerDealRequest, kNewContract),
    Advice(ManagerNewPlayerDealRequest, kNewContract).Adds(HisCondition).Leave(),
    Advice(ManagerNewStaffDealRequest, kNewContract).Leave(),
    Advice(ManagerNoNewStaffDealRequest, kAboutOurMan).Gravely().Decline("Decline"),
    Advice(ManagerNoPlayerDealRequest_EmailB, kRenewal).Gravely().Decline("Delete"),
    Advice(ManagerNoNewStaffDealRequest_EmailB, kRenewal).Gravely().Decline("Delete"),

    AgentWantsDeal(PlayerWantsDeal, From::Agent, kRequest).With(PersonName).Adds(HisConditionAndLastDay)
        .When(PersonIsUnderOurContract).Leave().Opens("ViewProfile", Profile),
    AgentWantsDeal(MultiplePlayersWantsDealFromAgent, From::AgentOfList, "ContractExp").With(NamesOfListed).Adds(ConditionsAndLastDayOfListed)
        .Shows(Card::Players),
    Row(PlayerDoesntWantDeal, From::Agent, kRunningOut).Until(Renews, Leaves).Gravely().With(PersonName),
    Row(PlayerNoDealGameTime, From::Agent, kRunningOut).Until(Renews, Leaves).Gravely().Text("E_PlayerWon'tRenewGameTime").With(PersonName),
    Row(PlayerUnhappyNoDeal, From::Agent, kAboutOurMan).Until(Renews, Leaves).Gravely().With(PersonName),
    Row(PersonRetiring, From::Agent, kAboutOurMan).Until(Renews, Leaves).With(PersonName).Opens("ViewProfile", Profile),

    Row(PlayerWantsImprovedDeal, From::Agent, kRequest).Until(Renews, Leaves).Gravely().With(Sum<1>, PlayerName)
        .When(PlayerIsUnderOurContract).Decline("Reject", RefuseRise).PayWage("Accept", GrantRise),
    Row(PlayerWantsImprovedContract, From::Agent, kRequest).Until(Renews, Leaves).Gravely().With(Sum<1>, Years<2>, PlayerName)
        .Adds(CostAtOnce).When(PlayerIsUnderOurContract).Decline("Reject", RefuseBetterContract).PayWage("Accept", GrantBetterContract),
    Row(PlayerInDemandWantsNewDeal, From::Agent, kRequestForNew).Until(Renews, Leaves).Gravely().With(Years<2>, Sum<1>, PlayerName)
        .Adds(CostAtOnce).When(PlayerIsUnderOurContract).Decline("Reject", RefuseRewardForStaying).PayWage("Accept", RewardForStaying),
    Row(PlayerWantsToEndCareerWithClub, From::Agent, kRequestForNew).Until(Renews, Leaves).Text("E_Playerwantstoendcareerwithclub")
        .With(PlayerName, TermsForLife).Adds(CostAtOnce).OnOpening(NameWageForLife).OnRemoval(ReactToAnswer)
        .When(AsksForLife).Leave("NotNow").PayWage("Accept", SignForLife),
    Row(PlayerReactionPositive, From::Agent, kRequestForNew).Until(Renews, Leaves).Text("E_Playerreactionpositive").With(PlayerName),
    Row(PlayerReactionNegative, From::Agent, kRequestForNew).Until(Renews, Leaves).Gravely().Text("E_Playerreactionnegative").With(PlayerName),

    Row(ContractRenewalAccepted, From::Board, {"EH_{0}ContractProposalAccepted", PersonsFullName}).Until(Leaves).With(PersonName, Years<1>, Sum<2>),
    Row(ContractRenewalRejected, From::Agent, kRenewalRefused).Until(Renews, Leaves).Gravely().With(PersonName),
    Row(ContractNotAgreedHC, From::Board, kRenewalRefused).Until(Renews, Leaves).With(Sum<1>, Years<2>, PersonName)
        .Adds(CostAtOnce).When(PersonIsUnderOurContract).Decline("Reject").PayWage("Accept", RenewAsAsked),

    Row(ContractsExpiringEndSeason, From::Board, "EH_ContractExpiring").Until(Renews, Leaves).Shows(Card::Players).Opens("View Squad", OurSquad),
    Row(BoardContractsExpiring, From::Board, "EH_ContractExpiring").Gravely().Text("BoardContractsExpiring").With(FreeText),
    Row(StaffContractsExpiring, From::Board, "EH_ContractExpiring").With(FreeText).Adds(WhomClubKeeps),
    Row(ContractExpired, From::Board, "EH_ContractsExpired").Gravely().With(FreeText),
    Row(ClubRenewedStaff, From::Board, "EH_ContractsRenewed").With(FreeText, Sum<1>),
    Row(TerminateContractAgreed, From::Board, kTermination).Gravely().With(PersonName),
    Row(TerminateContractBoardRefusal1, From::Board, kTermination).Gravely().With(PersonName),
    Row(TerminateContractBoardRefusal3, From::Board, kTermination).Gravely().With(PersonName),
};
// clang-format on
}
