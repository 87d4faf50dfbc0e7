#include "goals/records/career_records.h"

#include "engine/core/enum_names.h"
#include "engine/text/terms.h"
#include "staff/staff_controller.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/score_text.h"
#include "world/util/utils.h"

#include <algorithm>
#include <cmath>

namespace
{
using RecordType = CareerRecords::RecordType;
using Entry = CareerRecords::Entry;

constexpr int kUnset = -1;

/// A record of one spell. Between spells the higher merit wins; one without any doesn't compete.
struct Mark
{
    std::optional<Entry> entry;
    std::optional<double> merit;
};

Mark Highest(bool isSet, double value, Entry entry)
{
    return {isSet ? std::optional(std::move(entry)) : std::nullopt, value > 0 ? std::optional(value) : std::nullopt};
}

std::string Against(int season, int opponentID)
{
    const Club* opponent = DataManager::Instance()->FindClub(opponentID);
    return opponent ? Utils::StringFormat(engine::Terms::Get("RecordSetAgainst"), season, opponent->_clubName) : "";
}

/// The user's goals come first wherever the match was played, so that a win never reads as a defeat.
Mark Result(bool isWin, int opponentID, int home, int away, int season)
{
    const auto [fewer, more] = std::minmax(home, away);
    return Highest(opponentID != kUnset, std::abs(static_cast<double>(home) - away),
                   {ScoreText(isWin ? more : fewer, isWin ? fewer : more), Against(season, opponentID)});
}

Mark OfSeason(int amount, int season)
{
    return Highest(season != kUnset, amount, {std::to_string(amount), std::to_string(season)});
}

Mark OfPerson(int amount, const std::string& name, int avatar)
{
    return Highest(avatar != kUnset, amount, {std::to_string(amount), name, avatar});
}

Mark Fee(int fee, const std::string& name, int avatar)
{
    return Highest(avatar != kUnset, fee, {Utils::GetFormattedCurrency(fee), name, avatar});
}

float PointsPerMatch(const ClubRecord& spell)
{
    return spell._played > 0 ? static_cast<float>(spell._points) / static_cast<float>(spell._played) : 0;
}

/// Until a manager has left with a record, the one in charge holds it.
Mark BestManager(const ClubRecord& spell)
{
    const auto worded = [](float points) { return Utils::StringFormat("{0, number, 0.00}", points); };
    const float stored = spell.mostSuccessfulManagerPtsPerGame;
    Mark mark = Highest(spell.mostSuccessfulManagerAvatar > 0, stored,
                        {worded(stored), spell.mostSuccessfulManagerName, spell.mostSuccessfulManagerAvatar});

    const bool isRunning = MyClub() && spell._endDate.empty();
    const Staff* manager = isRunning ? MyClub()->GetStaffMember(StaffType::Manager) : nullptr;
    if (!mark.entry && StaffController::IsReal(manager) && spell._played > 0)
        mark.entry = Entry{worded(PointsPerMatch(spell)), manager->_name, manager->_avatarID};
    return mark;
}

Mark MarkOf(RecordType type, const ClubRecord& spell)
{
    switch (type)
    {
    case RecordType::HighestAttendance:
        return Highest(spell.highestAttendanceSeason != kUnset, spell.highestAttendanceAmount,
                       {Utils::StringFormat("{0, number, integer}", spell.highestAttendanceAmount),
                        Against(spell.highestAttendanceSeason, spell.highestAttendanceOpponent)});
    case RecordType::RecordWin:
        return Result(true, spell.recordWinOpponent, spell.recordWinHomeScore, spell.recordWinAwayScore,
                      spell.recordWinSeason);
    case RecordType::RecordLoss:
        return Result(false, spell.recordLossOpponent, spell.recordLossHomeScore, spell.recordLossAwayScore,
                      spell.recordLossSeason);
    case RecordType::LeadingScorer:
        return Highest(spell.leadingScorerSeason != kUnset, spell.leadingScorerGoals,
                       {std::to_string(spell.leadingScorerGoals), spell.leadingScorerName, spell.leadingScorerAvatar});
    case RecordType::HighestGoalsScored:
        return OfSeason(spell.mostGoalsScoredAmount, spell.mostGoalsScoredSeason);
    case RecordType::LowestGoalsConceded:
        if (spell.leastGoalsConcededSeason < 0)
            return {};
        return {OfSeason(spell.leastGoalsConcededAmount, spell.leastGoalsConcededSeason).entry,
                -static_cast<double>(spell.leastGoalsConcededAmount)};
    case RecordType::HighestAppearances:
        return OfPerson(spell.mostPlayedGamesAmount, spell.mostPlayedGamesName, spell.mostPlayedGamesAvatar);
    case RecordType::LongestServingManager:
        return OfPerson(spell.longestManagerGames, spell.longestManagerName, spell.longestManagerAvatar);
    case RecordType::RecordSigning:
        return Fee(spell.recordSigningFee, spell.recordSigningName, spell.recordSigningAvatar);
    case RecordType::RecordSale:
        return Fee(spell.recordSaleFee, spell.recordSaleName, spell.recordSaleAvatar);
    case RecordType::RecordWinningStreak:
        return OfSeason(spell.longestwinningStreak, spell.longestwinningStreakSeason);
    case RecordType::RecordUnbeatenStreak:
        return OfSeason(spell.longestUnbeatenStreak, spell.longestUnbeatenStreakSeason);
    case RecordType::MostSuccessfulManager:
        return BestManager(spell);
    case RecordType::Max:
        break;
    }
    return {};
}
}

std::vector<RecordType> CareerRecords::ShownTypes()
{
    std::vector<RecordType> types;
    for (int number = 0; number < static_cast<int>(RecordType::Max); ++number)
    {
        const auto type = static_cast<RecordType>(number);
        const bool isOfManagers =
            type == RecordType::LongestServingManager || type == RecordType::MostSuccessfulManager;
        if (!isOfManagers || !IsFootballRole(User().userRole))
            types.push_back(type);
    }
    return types;
}

std::string CareerRecords::TitleOf(RecordType type) { return engine::Terms::Get(engine::NameOf(type)); }

std::optional<Entry> CareerRecords::Read(RecordType type, const ClubRecord* history)
{
    return history ? MarkOf(type, *history).entry : std::nullopt;
}

const ClubRecord* CareerRecords::GetHistoryRecord(RecordType recordType)
{
    const ClubRecord* holder = nullptr;
    std::optional<double> best;
    const auto consider = [&](const ClubRecord& spell, std::optional<double> merit) {
        if (merit > best)
        {
            best = merit;
            holder = &spell;
        }
    };

    const RUDUser& user = User();
    for (const ClubRecord& spell : user._playerClubRecords)
        consider(spell, MarkOf(recordType, spell).merit);
    if (const auto& spell = user._currentClubRecords; spell && spell->_clubID >= 0)
        consider(*spell, MarkOf(recordType, *spell).merit);
    if (const auto& reign = user._currentManagerRecords; recordType == RecordType::MostSuccessfulManager && reign &&
                                                         PointsPerMatch(*reign) > 0 &&
                                                         BestManager(*reign).entry) // a caretaker's reign is nobody's
        consider(*reign, PointsPerMatch(*reign));
    return holder;
}

ClubRecord CareerRecords::Totals()
{
    ClubRecord totals = User()._currentClubRecords.value_or(ClubRecord());
    for (const ClubRecord& spell : User()._playerClubRecords)
        totals.AddToRecord(spell);
    return totals;
}
