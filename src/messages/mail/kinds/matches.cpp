// Fixtures, draws, bans, awards and national teams.

#include "messages/mail/table/mail_row.h"

#include "competitions/competition_manager.h"
#include "competitions/fixtures/fixture_manager.h"
#include "competitions/leagues/league.h"
#include "goals/awards/team_award.h"
#include "match/talk/round_at_stake.h"
#include "show/competitions.h"
#include "show/match_day.h"
#include "show/players.h"
#include "world/date_manager.h"
#include "world/records/fixture.h"

namespace letters
{
namespace
{
using InternationalType = CompetitionManager::InternationalType;

template <int N>
Fixture& Match(const Mail& mail)
{
    Fixture& match = Still(FixtureManager::GetFixture(Value<N>(mail)));
    Require(match._homeTeam && match._awayTeam);
    return match;
}

template <int N>
Values Venue(const Mail& mail)
{
    return {Phrase(Match<N>(mail)._homeTeam == &OurClub() ? "at home" : "away")};
}
template <int N>
Values MatchDate(const Mail& mail)
{
    return {Utils::ToLongDateString(Match<N>(mail).GetMatchDate())};
}
template <int N>
Values Pairing(const Mail& mail)
{
    const Fixture& match = Match<N>(mail);
    return {Utils::ToLongDateString(match.GetMatchDate()), match._homeTeam->_clubName, match._awayTeam->_clubName};
}
Values Opponent(const Mail& mail)
{
    const Fixture& match = Match<1>(mail);
    return {(match._homeTeam == &OurClub() ? match._awayTeam : match._homeTeam)->_clubName};
}

/// The winner's goals come first.
Values LostBy(const Mail& mail)
{
    const Fixture& match = Match<1>(mail);
    const auto [ours, theirs] = std::minmax({match.HomeGoals(), match.AwayGoals()});
    return {Utils::StringFormat(engine::Terms::Get("ScoreInSentence"), theirs, ours)};
}

Values Cup(const Mail& mail) { return {CompetitionManager::GetCompetitionName(mail._compID)}; }
/// With the leg, as the letters about both come on one day.
Values CupAndLeg(const Mail& mail)
{
    const Fixture* match = FixtureManager::GetFixture(mail._value2);
    const char* leg = "";
    if (match && RoundAtStake::Of(*match).hasTwoLegs)
        leg = match->IsSecondLegMatch() ? "second" : "first";
    return {CompetitionManager::GetCompetitionName(mail._compID), leg};
}
/// Of a tie over two legs each has its own letter.
Values RoundDrawn(const Mail& mail)
{
    const Fixture& match = Match<2>(mail);
    const std::string round = Within(CompetitionManager::GetRoundName(mail._compID, mail._value1));
    if (!RoundAtStake::Of(match).hasTwoLegs)
        return {round};
    return {Phrase(match.IsSecondLegMatch() ? "MailSecondLeg" : "MailFirstLeg", round)};
}
Values CompetitionOfMatch(const Mail& mail) { return {CompetitionManager::GetCompetitionName(Match<1>(mail)._compID)}; }
/// The clubs share it.
Values BroadcastFee(const Mail& mail)
{
    return {MoneyText(CompetitionManager::GetBroadcastMatchTVMoney(Match<1>(mail)) / 2)};
}
/// A super cup has no rounds.
Values Occasion(const Mail& mail)
{
    const Fixture& match = Match<1>(mail);
    const std::string name = CompetitionManager::GetCompetitionName(match._compID);
    const std::string round = match._fixtureType == FixtureType::Playoffs
                                  ? Phrase("Playoffs")
                                  : CompetitionManager::GetRoundName(match._compID, match._round);
    return {round.empty() ? name : Phrase("MailRoundOfCup", name, Within(round))};
}
Values Division(const Mail& mail)
{
    return {CompetitionManager::GetCompetitionName(static_cast<CompetitionID>(mail._value1))};
}
Values OurLeague(const Mail&)
{
    return {CompetitionManager::GetCompetitionName(Still(OurClub()._currentLeague)._compID)};
}
Values RefereeName(const Mail& mail) { return {Utils::GetRefereeName(mail._value1)}; }
/// They count in the competition of the card alone.
Values MatchesBanned(const Mail& mail)
{
    const std::string matches = Counted(mail._value1, "MailOneMatch", "MailMatches");
    if (mail._compID == CompetitionID::None)
        return {matches};
    return {Phrase("MailBanIn", matches, CompetitionManager::GetCompetitionName(mail._compID))};
}
Values MonthOfMail(const Mail& mail) { return {Utils::ToDateString(mail._appearDate, "MMMM")}; }
/// A new season begins without any.
bool AwardsStand(const Mail&) { return !User().monthlyLeagueAwards.empty(); }
bool ReportIsCurrent(const Mail& mail) { return Memory().pendingScoutReport == mail._clubID; }

/// The text and the first two values are the team; the third says that its coins have been handed out.
void PresentTeam(Mail& mail)
{
    TeamAward::SetPendingTeamOfTheWeek(mail._fixedString1, static_cast<FormationID>(mail._value1), mail._value2,
                                       std::exchange(mail._value3, 1) == 0);
}

std::string TournamentText(int type)
{
    constexpr const char* kTournaments[] = {"WorldCup", "EuroChamps", "AfricanNations", "CopaAmerica"};
    Require(type >= 1 && type <= std::ssize(kTournaments));
    return Phrase(kTournaments[type - 1]);
}
/// Of the summer's tournaments: the Friday after the squads have met.
Date OpeningDay()
{
    constexpr int kWeeks = 47, kTuesdayToFriday = 3;
    return DateManager::fixtureWeekOne.AddDays(7 * kWeeks + kTuesdayToFriday);
}
/// The Sunday before the players come home.
Date DayOfFinal()
{
    const Date latest(OpeningDay().Year(), 7, 2);
    return latest.AddDays(-latest.Weekday());
}

template <int N>
Values Tournament(const Mail& mail)
{
    return {TournamentText(Value<N>(mail))};
}
template <InternationalType Type>
Values Finals(const Mail& mail)
{
    return {mail._appearDate.Year(), TournamentText(static_cast<int>(Type))};
}
Values YearOfMail(const Mail& mail) { return {mail._appearDate.Year()}; }
Values YearOfFinals(const Mail&) { return {OpeningDay().Year()}; }
Values DaysOfFinals(const Mail&)
{
    return {Utils::ToLongDateString(OpeningDay()), Utils::ToLongDateString(DayOfFinal())};
}
Values Nation(const Mail& mail) { return {Utils::GetCountryString(static_cast<Country>(mail._value1))}; }
Way NationsSquad(const Mail& mail) { return To(Show::NationalSquad, static_cast<Country>(mail._value1)); }

template <InternationalType Type>
constexpr Row CalledUp(MailType kind)
{
    return Row(kind, From::Board, {"EH_QTeams", Finals<Type>}).With(FreeText);
}

constexpr Subject kBan{"EH_{0}Suspended", PlayersFullName};
constexpr Subject kDraw{"EH_{0}CupDraw", CupAndLeg};
}

// clang-format off
constexpr Rows kMatches = {
    Row(PlayerSuspended, From::Board, kBan).Until(Leaves).Gravely().With(PlayerName, MatchesBanned),
    Row(PlayerSuspendedManyYellows, From::Board, kBan).Until(Leaves).Gravely().With(PlayerName, MatchesBanned, Number<2>),
    Row(RefWarning, From::Board, "EH_TomorrowsReferee").Gravely().With(RefereeName),
    Row(ScoutReport, From::HeadScout, {"EH_ScoutReport-{0}", ClubName}).With(ClubName).Shows(Card::Club)
        .Accept({.caption = "Squad Report", .way = Page<Show::OpponentScoutReport>, .leaves = true, .condition = ReportIsCurrent}),

    Row(Leaguealloc, From::Board, {"EH_Re-{0}", Division}).With(Division, FreeText),
    Row(Fixtures, From::Board, "EH_Fixtures").With(Venue<1>, Opponent, MatchDate<1>)
        .Decline("Delete").Opens("EH_Fixtures", Page<Show::Fixtures>),
    Row(MatchForfeited, From::Board, "EH_MatchForfeited").Gravely().With(Opponent, LostBy),
    Row(Friendlies, From::Board, "EH_PreSeason").Text("EH_Friendlies").With(Pairing<1>, Pairing<2>, Pairing<3>),
    Row(CupDraw, From::Board, kDraw).With(Venue<2>, ClubName, Cup, RoundDrawn, MatchDate<2>).Shows(Card::Club),
    Row(CupDrawFinal, From::Board, kDraw).With(Cup, ClubName, MatchDate<2>).Shows(Card::Club),
    Row(CupGameTV, From::Commercial, "EH_TV").With(CompetitionOfMatch, Opponent, BroadcastFee),
    Row(CupGameAutoTV, From::Commercial, "EH_TV").With(Occasion, BroadcastFee),

    Row(MonthlyAwards, From::Board, "EH_MonthlyAwards").With(MonthOfMail)
        .Accept({.caption = "ViewDetails", .way = Page<Show::MonthlyAwards>, .condition = AwardsStand}),
    Row(TeamOfTheWeek, From::Board, "EH_TeamOfTheWeek").With(OurLeague)
        .Accept({.caption = "ViewDetails", .consequence = PresentTeam, .way = Page<Show::PendingTeamAward>}),

    Row(InternationalCallups, From::Board, "EH_InternationalCallups").With(FreeText),
    Row(InternationalCallupsU21, From::Board, "EH_InternationalCallupsU21").With(FreeText),
    CalledUp<InternationalType::WorldCup>(WorldCup),
    CalledUp<InternationalType::AfricanCupOfNations>(AfricanCupOfNations),
    CalledUp<InternationalType::EuroChamps>(EuropeanChampionships),
    CalledUp<InternationalType::CopaAmerica>(CopaAmerica),
    Row(PlayersReturn, From::Assistant, "EH_PlayersReturn"),
    Row(QualifiedTeams, From::Board, {"EH_QTeams", YearOfFinals, Tournament<1>}).With(YearOfFinals, Tournament<1>, FreeText, DaysOfFinals),
    Row(SquadAnnounced, From::Board, {"EH_Squad", Nation}).With(Nation, YearOfMail, Tournament<2>, FreeText)
        .Opens("View Squad", NationsSquad),
    Row(SquadAnnouncedQ, From::Board, {"EH_Squad", Nation}).With(Nation, FreeText).Opens("View Squad", NationsSquad),
};
// clang-format on
}
