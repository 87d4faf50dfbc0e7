#include "messages/paper/story.h"

#include "competitions/competition_manager.h"
#include "competitions/fixtures/fixture_manager.h"
#include "engine/core/random.h"
#include "finance/finance_controller.h"
#include "finance/sponsorship_manager.h"
#include "messages/wordings.h"
#include "squad/squad_controller.h"
#include "staff/desk/staff_notes.h"
#include "staff/market/staff_transfer_market.h"
#include "staff/staff_controller.h"
#include "world/date_manager.h"
#include "world/records/club.h"
#include "world/records/fixture.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/score_text.h"
#include "world/util/utils.h"

namespace paper
{
using dialogue::AnyClub, dialogue::AnyPlayer, dialogue::AnyStaff, dialogue::OurClub, dialogue::OurManager;
using dialogue::MoneyText, dialogue::Require, dialogue::Still, dialogue::Within;

namespace
{
const SquadController& OurSquad() { return *OurClub()._squadController; }
std::string NameOf(const League& league) { return CompetitionManager::GetCompetitionName(league._compID); }

std::string WorthOfDeal(int wage, int years)
{
    return MoneyText(Utils::RoundFigure(static_cast<float>(wage) * static_cast<float>(years) * Money::kWeeks));
}

SponsorshipType SlotOf(const Story& story)
{
    Require(story.First() >= 0 && story.First() < static_cast<int>(SponsorshipType::Max));
    return static_cast<SponsorshipType>(story.First());
}

/// One that runs out this summer counts as a year.
int YearsOfSponsorship(const Story& story)
{
    return std::max(OurClub()._financeController->GetSponsorExpiry(SlotOf(story)).Year() - DateManager::gameDate.Year(),
                    1);
}

/// A squad of youngsters has no leader, but somebody wears the armband.
Player* Skipper()
{
    Player* captain = OurSquad().GetCaptain();
    return captain ? captain : OurSquad().GetHighestRatedPlayer();
}
}

bool IsManagerHeard() { return HasHiredManager() && StaffController::IsReal(&OurManager()); }

std::string Us(const Story&) { return OurClub()._clubName; }
std::string OurLeague(const Story&) { return NameOf(Still(OurClub()._currentLeague)); }
std::string Manager(const Story&)
{
    return StaffController::IsReal(&OurManager()) ? OurManager()._name : engine::Terms::Get("TheCaretaker");
}
std::string Captain(const Story&) { return Still(Skipper())._playerName; }
std::string Assistant(const Story&) { return Still(OurClub().GetAssistantManager())._name; }
std::string You(const Story&) { return User().GetFormalName(); }
std::string YourSurname(const Story&) { return User().GetSurname(); }
std::string Spokesman(const Story&) { return Still(OurSquad().GetLastMatchSpokesman(true))._playerName; }
std::string Character(const Story&) { return Still(OurSquad().GetLastMatchSpokesman(false))._playerName; }

std::string LeagueAbove(const Story&) { return NameOf(Still(CompetitionManager::GetLeagueAbove(OurClub()))); }

std::string Club1(const Story& story) { return AnyClub(story.First())._clubName; }
std::string Club2(const Story& story) { return AnyClub(story.Second())._clubName; }
std::string Club1OrUs(const Story& story) { return story.First() == -1 ? Us(story) : Club1(story); }
std::string Club2OrNone(const Story& story) { return story.Second() == -1 ? "" : Club2(story); }
std::string Player1(const Story& story) { return AnyPlayer(story.First())._playerName; }
std::string Player2(const Story& story) { return AnyPlayer(story.Second())._playerName; }
std::string Staff1(const Story& story) { return AnyStaff(story.First())._name; }
std::string Surname1(const Story& story) { return AnyPlayer(story.First()).GetSurnameOnly(); }
std::string StaffSurname1(const Story& story) { return AnyStaff(story.First()).GetSurnameOnly(); }
std::string PlayersClub1(const Story& story) { return Still(AnyPlayer(story.First()).GetClub())._clubName; }
std::string PlayersClub2(const Story& story) { return Still(AnyPlayer(story.Second()).GetClub())._clubName; }
std::string StaffsClub1(const Story& story) { return Still(AnyStaff(story.First()).GetClub())._clubName; }
std::string PoachersClub(const Story& story) { return Still(AnyPlayer(story.First()).HomeClub())._clubName; }
std::string Post1(const Story& story) { return Within(StaffNotes::TitleOf(AnyStaff(story.First()))); }
std::string Position2(const Story& story) { return Within(Player::GetRoleString(AnyPlayer(story.Second())._position)); }
std::string League1(const Story& story) { return NameOf(Still(AnyClub(story.First())._currentLeague)); }

std::string Number1(const Story& story) { return std::to_string(story.First()); }
std::string Years1(const Story& story) { return Wordings::Years(story.First()); }
std::string Years2(const Story& story) { return Wordings::Years(story.Second()); }
std::string Years3(const Story& story) { return Wordings::Years(story.Third()); }
std::string Sum1(const Story& story) { return MoneyText(story.First()); }
std::string ShortSum2(const Story& story) { return Utils::GetFormattedShortValCurrency(story.Second()); }
std::string Competition(const Story& story) { return CompetitionManager::GetCompetitionName(story.compIDParam); }
std::string Given(const Story& story) { return story.PendingNewsStringPaperParam1; }
std::string Country2(const Story& story) { return Utils::GetCountryString(static_cast<Country>(story.Second())); }
std::string Country3(const Story& story) { return Utils::GetCountryString(static_cast<Country>(story.Third())); }

std::string Place2(const Story& story)
{
    Require(story.Second() > 0);
    return Club::GetPositionString(story.Second());
}

/// Nations play no matches, so the paper makes one up.
std::string FinalScore(const Story&)
{
    const int winners = engine::Random::Between(1, 3);
    return ScoreText(winners, engine::Random::Between(0, winners - 2));
}

std::string Successor(const Story& story)
{
    return Still(StaffTransferMarket::FindRumouredManagerForRole(AnyClub(story.Second())))._name;
}

std::string Facility(const Story& story)
{
    return Utils::GetFacilityTypeString(static_cast<ConstructionType>(story.First()));
}

std::string PlayersDeal(const Story& story) { return WorthOfDeal(AnyPlayer(story.First()).Wage(), story.Second()); }
std::string StaffsDeal(const Story& story) { return WorthOfDeal(AnyStaff(story.First()).Wage(), story.Second()); }
std::string SponsorshipKind(const Story& story) { return SponsorshipManager::GetSponsorShipTypeString(SlotOf(story)); }
std::string SponsorYears(const Story& story) { return Wordings::Years(YearsOfSponsorship(story)); }

std::string Sponsor(const Story& story)
{
    const int sponsor = OurClub()._financeController->GetSponsor(SlotOf(story));
    Require(sponsor != FinanceController::kNoSponsor);
    return SponsorshipManager::GetSponsorName(sponsor);
}

/// The whole deal's. Of a stadium's name the books keep just that.
std::string SponsorSum(const Story& story)
{
    const FinanceController& accounts = *OurClub()._financeController;
    const SponsorshipType type = SlotOf(story);
    if (type == SponsorshipType::NamingRights)
        return MoneyText(accounts._sponsorshipRevenueWeekly[static_cast<std::size_t>(type)]);
    return MoneyText(std::int64_t{YearsOfSponsorship(story)} * accounts.GetSponsorshipRevenue(type, true));
}

const Fixture& MatchOf(const Story& story)
{
    const Fixture& match = Still(FixtureManager::GetFixture(story.Third() >= 0 ? story.Third() : story.First()));
    Require(match._played && match.HasClubs());
    return match;
}

std::string Home(const Story& story) { return MatchOf(story)._homeTeam->_clubName; }
std::string Away(const Story& story) { return MatchOf(story)._awayTeam->_clubName; }
std::string HomeGoals(const Story& story) { return std::to_string(MatchOf(story).HomeGoals()); }
std::string AwayGoals(const Story& story) { return std::to_string(MatchOf(story).AwayGoals()); }
std::string Winner(const Story& story) { return Still(MatchOf(story).GetWinner())._clubName; }
std::string Loser(const Story& story) { return Still(MatchOf(story).GetLoser())._clubName; }

NewsPhoto OfUser(const Story&) { return {.isUser = true}; }
NewsPhoto OfManager(const Story&) { return {.staff = &OurManager()}; }
NewsPhoto OfPlayer1(const Story& story) { return {.player = &AnyPlayer(story.First())}; }
NewsPhoto OfPlayer2(const Story& story) { return {.player = &AnyPlayer(story.Second())}; }
NewsPhoto OfChampion1(const Story& story)
{
    return {.player = &AnyPlayer(story.First()), .nation = static_cast<Country>(story.Second())};
}
NewsPhoto OfStaff1(const Story& story) { return {.staff = &AnyStaff(story.First())}; }
NewsPhoto OfBoard(const Story&) { return {.boardOf = &OurClub()}; }
NewsPhoto OfFans(const Story&) { return {.fansOf = &OurClub()}; }
NewsPhoto OfFans1(const Story& story) { return {.fansOf = &AnyClub(story.First())}; }
NewsPhoto OfBoard1(const Story& story)
{
    return story.First() == -1 ? OfBoard(story) : NewsPhoto{.boardOf = &AnyClub(story.First())};
}
NewsPhoto OfManager1(const Story& story)
{
    return {.staff = AnyClub(story.First()).GetStaffMember(StaffType::Manager)};
}
NewsPhoto OfSpokesman(const Story&) { return {.player = OurSquad().GetLastMatchSpokesman(true)}; }
NewsPhoto OfCharacter(const Story&) { return {.player = OurSquad().GetLastMatchSpokesman(false)}; }
NewsPhoto OfStaff1OrManager(const Story& story) { return story.First() == -1 ? OfManager(story) : OfStaff1(story); }
NewsPhoto OfStaff1OrPlayer2(const Story& story) { return story.First() == -1 ? OfPlayer2(story) : OfStaff1(story); }
NewsPhoto OfCulprit(const Story& story) { return story.angle == 1 ? OfPlayer2(story) : OfManager(story); }

NewsPhoto OfManagerOrCaptain(const Story& story)
{
    return IsManagerHeard() || story.First() != -1 ? OfStaff1OrManager(story) : NewsPhoto{.player = Skipper()};
}

NewsPhoto OfManagerOrAssistant(const Story& story)
{
    return HasHiredManager() ? OfManager(story) : NewsPhoto{.staff = OurClub().GetAssistantManager()};
}

NewsPhoto OfDealMaker(const Story& story)
{
    return HasHiredManager() ? NewsPhoto{.staff = OurClub().GetStaffMember(StaffType::CommercialManager)}
                             : OfBoard(story);
}
}
