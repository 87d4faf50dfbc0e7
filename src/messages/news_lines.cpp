#include "messages/news_lines.h"

#include "calendar/game_controller.h"
#include "competitions/competition_manager.h"
#include "competitions/cups/two_legged_tie.h"
#include "competitions/fixtures/fixture_manager.h"
#include "engine/core/numbers.h"
#include "engine/text/money.h"
#include "engine/text/terms.h"
#include "messages/wordings.h"
#include "staff/market/staff_transfer_market.h"
#include "transfers/transfer_market.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/util/utils.h"

namespace
{
template <class... Values>
std::string NewsLine(std::string_view term, const Values&... values)
{
    return Utils::StringFormat(engine::Terms::Get(term), values...);
}

const char* TermForLoanUntil(int month)
{
    if (month == 0)
        return "NewsBarLoan";
    if (month == DateManager::GetEndOfSeasonDate().Month())
        return "NewsBarEndofSeason";
    if (month == December)
        return "NewsBarEndofDec";
    return (month - DateManager::gameDate.Month() + 12) % 12 < 2 ? "NewsBarLoan1m" : "NewsBarLoan3m";
}

std::string LineOfRenewal(const Player& player, const Club& club, int wage)
{
    if (wage > 5000)
        wage = engine::Truncate(Utils::RoundToIncrement(static_cast<float>(wage), 1000));
    return NewsLine("NewsbarTopPlayer", player._playerName,
                    Wordings::Years(player.GetContractExpiryYear() - DateManager::gameDate.Year()), club._clubName,
                    engine::SpokenMoney(wage));
}

/// Empty for a move that is only agreed.
std::string LineOfMove(const TransferHistory& move)
{
    const Player& player = *move.player;
    const bool isFromAcademy = player._lastClubID <= Player::kSecondYearScholar;
    const std::string &name = player._playerName, &to = move.to->_clubName;
    if (move.fee == TransferHistory::Loan)
        return move.from ? NewsLine(TermForLoanUntil(player._loanExpiryMonth), name, to, move.from->_clubName) : "";
    if (move.fee == 0 || move.fee < TransferHistory::OptionToBuy)
    {
        const bool stepsUp = isFromAcademy && !move.from && move.to == MyClub(); // others take whom it has released
        return NewsLine(stepsUp ? "NewsBarYouthPromoted" : "NewsBarFreeTransfer", name, to);
    }
    if (move.fee < 0)
        return {};
    if (move.from == move.to)
        return LineOfRenewal(player, *move.to, move.fee);
    const Club* seller = isFromAcademy && MyClub() ? MyClub() : move.from;
    return seller ? NewsLine("NewsBarTransfer", name, to, seller->_clubName, engine::SpokenMoney(move.fee)) : "";
}

std::string LineOfManager(const StaffTransferHistory& move)
{
    const std::string role = Utils::GetRoleString(StaffType::Manager);
    if (move.to)
        return NewsLine("NewsBarManagerAppointed", move.staff->_name, role, move.to->_clubName,
                        Wordings::Years(move.term));
    return move.from ? NewsLine("NewsBarManagerSacked", move.staff->_name, role, move.from->_clubName) : "";
}

/// On the day of a cup tie its competition; on any other match day of his, his country from the top division down.
FixtureManager::Fixtures TodaysMatchesOfInterest()
{
    FixtureManager::Fixtures matches = FixtureManager::GetFixturesForDate(DateManager::gameDate);
    std::erase_if(matches, std::not_fn(&Fixture::HasClubs));
    const Fixture* own = GameController::Instance()->GetTodaysFixture();
    if (!own || !MyClub() || own->GetMatchDate() != DateManager::gameDate)
        return matches;

    const bool isPlayoff = own->_fixtureType == FixtureType::Playoffs;
    if (!isPlayoff && own->IsCup())
    {
        std::erase_if(matches, [&](const Fixture* match) { return match->_compID != own->_compID; });
        return matches;
    }
    const Country country = MyClub()->GetCountry();
    std::erase_if(matches, [&](const Fixture* match) {
        return match->_homeTeam->GetCountry() != country || match->_awayTeam->GetCountry() != country ||
               (isPlayoff && match->_fixtureType != FixtureType::Playoffs);
    });
    std::ranges::stable_sort(matches, {}, [](const Fixture* match) { return match->_homeTeam->GetTier(false); });
    return matches;
}

/// None unless it is the last match of a play-off. Leagues differ in how many come before it.
const Club* WinnerOfPlayoff(const Fixture& match)
{
    const auto follows = [&](const Fixture* other) {
        return other->_round > match._round || other->_replay == match._gameID;
    };
    if (match._fixtureType != FixtureType::Playoffs ||
        std::ranges::any_of(FixtureManager::GetAllFixturesForCompetition(match._compID), follows))
        return nullptr;
    return match._replay >= 0 ? DecideTie(match).winner : match.GetWinner();
}

std::string LineOfMatch(const Fixture& match)
{
    const std::string &home = match._homeTeam->_clubName, &away = match._awayTeam->_clubName;
    if (!match._played)
        return NewsLine("NewsBarFixture", home, away);
    if (const Club* winner = WinnerOfPlayoff(match))
        return NewsLine("NewsBarPlayOffFinal", winner->_clubName,
                        CompetitionManager::GetCompetitionName(match._compID));
    const int homePenalties = match._homePenalties, awayPenalties = match._awayPenalties;
    if (homePenalties == awayPenalties)
        return NewsLine("NewsSubTextResult", home, match.HomeGoals(), match.AwayGoals(), away);
    return NewsLine("NewsBarScorePenalties", home, match.HomeGoals(), match.AwayGoals(), away,
                    homePenalties > awayPenalties ? home : away, std::max(homePenalties, awayPenalties),
                    std::min(homePenalties, awayPenalties));
}
}

std::vector<std::string> NewsLines::OfTransfers()
{
    constexpr int kDaysOfNews = 5;
    std::vector<std::string> lines;
    for (const TransferHistory& move : TransferMarket::GetGlobalTransferHistory())
        if (move.player && move.to && DateManager::gameDate - move.timeStamp <= kDaysOfNews)
            lines.push_back(LineOfMove(move));
    for (const StaffTransferHistory& move : StaffTransferMarket::globalStaffTransferHistory)
        if (move.staff)
            lines.push_back(LineOfManager(move));
    std::erase(lines, "");
    return lines;
}

std::vector<std::string> NewsLines::OfResults()
{
    std::vector<std::string> lines;
    CompetitionID competition = CompetitionID::None;
    for (const Fixture* match : TodaysMatchesOfInterest())
    {
        if (std::exchange(competition, match->_compID) != match->_compID)
            lines.push_back(CompetitionManager::GetCompetitionName(competition));
        lines.push_back(LineOfMatch(*match));
    }
    return lines;
}
