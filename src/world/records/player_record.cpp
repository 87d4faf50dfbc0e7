/*
 * Turns a player and his statistics into bytes and back, and holds a few small changes to his
 * wage, name and club id. One Fields method serves both directions: the archive passed in decides
 * whether each member is written or filled. Player::Fields runs the season, last-season and career
 * records inside its own sequence, and after reading it repairs values the game couldn't work
 * with. Name packs take a separate, much shorter path through NamePackEntry.
 */
#include "engine/core/numbers.h"
#include "engine/text/text_util.h"
#include "squad/youth/youth_manager.h"
#include "world/records/name_pack_entry.h"
#include "world/records/player.h"
#include "world/util/utils.h"

#include <cmath>

// The order and width of these calls are the byte layout itself. Swapping, adding or widening one
// shifts everything after it, so saves already written would be misread.
template <class Archive>
void PlayerSeasonStats::Fields(Archive& io)
{
    io.Byte(_matchesPlayed);
    io.UInt16(_assists);
    io.UInt16(_successfulPasses);
    io.UInt16(_failedPasses);
    io.UInt16(_shots);
    io.UInt16(_leagueGoals);
    io.UInt16(_nlGoals);
    io.UInt16(_yellowCards);
    io.Byte(_redCards);
    io.Byte(_matchesAvailableForSelection);
    io.Byte(_subbedOn);
    io.UInt16(_fouls);
    io.Byte(_starPlayer);
}
// The template's body is in this file alone, so without this line other files that call Fields
// wouldn't link.
RECORD_FIELDS(PlayerSeasonStats);

template <class Archive>
void PlayerSeasonStatsHistorical::Fields(Archive& io)
{
    io.Byte(_matchesPlayed);
    io.UInt16(_assists);
    io.UInt16(_goals);
    io.Byte(_redCards);
    io.Byte(_subbedOn);
    io.Byte(_starPlayer);
}
RECORD_FIELDS(PlayerSeasonStatsHistorical);

// A career can pass 255 matches, so its match counter takes two bytes where a season's takes one.
template <class Archive>
void PlayerCareerStats::Fields(Archive& io)
{
    io.UInt16(_matchesPlayed);
    io.UInt16(_assists);
    io.UInt16(_goals);
    io.Byte(_redCards);
    io.Byte(_starPlayer);
}
RECORD_FIELDS(PlayerCareerStats);

namespace
{
// NaN compares false with everything, so an ordinary range check would let it through and it would
// spread through later sums.
void ReplaceNaN(float& value, float usual)
{
    if (std::isnan(value))
        value = usual;
}
}

// The sequence differs from the order of declaration in the class: crossing comes before pace, for
// instance, and the second position follows the injury.
template <class Archive>
void Player::Fields(Archive& io)
{
    io.Int16(_pID);
    io.Text(_playerName);
    io.Day(_dob);
    io.Int16(_countryID);
    io.Int16(_clubID);
    io.Int32(_wages);
    io.Day(_contractStartDate);
    io.Int16(_contractEnd);
    io.Byte(_position);
    io.SignedByte(_preferredPlaystyle);
    io.Real(_morale);
    io.Real(_moraleChange);
    io.Byte(_aggression);
    io.Byte(_baseLevel);
    io.Real(_fitness);
    io.Real(_matchSharpness);
    io.Byte(m_goalkeeping);
    io.Byte(m_defending);
    io.Byte(m_midfielding);
    io.Byte(m_attacking);
    io.Byte(m_finishing);
    io.Byte(_crossing);
    io.Byte(m_pace);
    io.Real(_cumulativeGrowth);
    io.Int32(_avatarID);
    io.Int32(_listedValue);
    io.SignedByte(_transferState);
    io.Real(_overall);
    io.Int16(_lastClubID);
    io.Byte(_squadStatus);
    io.Int32(_lastFitnessUpdate);
    io.SignedByte(_injuryIndex);
    io.Byte(_secondaryPosition);
    _seasonStats.Fields(io);
    _seasonStatsHistorical.Fields(io);
    _careerStats.Fields(io);
    for (std::int16_t& rating : _matchRating)
        io.Int16(rating);
    io.Byte(_personality);
    io.Byte(_behaviour);
    io.SignedByte(_loanExpiryMonth);
    io.Int16(_totalMatchesPlayedForClub);
    io.SignedByte(_shirtNumber);
    io.Byte(_dominantFoot);
    io.Byte(_weight);
    io.Byte(_height);
    io.Int16(_lastClubMatchStartTime);
    io.Flags(_onInternationalDuty, _retiring, _wontRenew, _potentialScouted, _canRecallFromLoan);

    if constexpr (Archive::kReading)
    {
        // The raw number went straight into _wages, so it passes through SetWage to become a round
        // figure like any other.
        SetWage(static_cast<float>(_wages));
        if (_preferredPlaystyle < 1 || _preferredPlaystyle > 4)
            _preferredPlaystyle = static_cast<std::int8_t>(engine::Random::Between(1, 4));
        ReplaceNaN(_morale, 50);
        ReplaceNaN(_moraleChange, 0);
        ReplaceNaN(_fitness, 60);
        ReplaceNaN(_matchSharpness, 70);
        ReplaceNaN(_cumulativeGrowth, 1);
        ReplaceNaN(_overall, 0);
        // Keeps the low 16 bits with their sign: 65546 becomes 10, and 65535 becomes -1.
        _lastFitnessUpdate = static_cast<std::int16_t>(_lastFitnessUpdate);
        if (_weight == 0)
            _weight = static_cast<std::uint8_t>(engine::Random::Between(75, 90));
        if (_height == 0)
            _height = static_cast<std::uint8_t>(engine::Random::Between(150, 180));
        // The third argument replaces what lies past the second. Count is thus refused as a main
        // position, but stays valid as a second one, where it means none.
        ReplaceUnknown(_position, PlayingPosition::CF, PlayingPosition::CM);
        ReplaceUnknown(_secondaryPosition, PlayingPosition::Count, PlayingPosition::Count);
        ReplaceUnknown(_squadStatus, SquadStatus::Surplus, SquadStatus::None);
        ReplaceUnknown(_dominantFoot, Side::RightPrefersLeft, Side::Right);
    }
}
RECORD_FIELDS(Player);

Bytes Player::SerializeEditorExportData(const Player& player)
{
    engine::ByteWriter entry;
    NamePackEntry(entry, player._pID, player._playerName, player._avatarID);
    return entry.Take();
}

std::size_t Player::DeserializeEditorExportData(const Bytes& data, std::size_t index, int& playerID, std::string& name,
                                                int& avatarID)
{
    // Reading starts at index, and the position reached is returned, so a caller can walk a pack
    // entry by entry.
    engine::ByteReader entry("of player names", data, index);
    NamePackEntry(entry, playerID, name, avatarID);
    return entry.At();
}

void PlayerSeasonStatsHistorical::InitialiseFromSeasonStats(const PlayerSeasonStats& seasonStats,
                                                            PlayingPosition position)
{
    const int goals = seasonStats._leagueGoals + seasonStats._nlGoals;
    _matchesPlayed = seasonStats._matchesPlayed;
    _assists = seasonStats._assists;
    // A goalkeeper's clean sheets take the place of his goals, which are dropped. For others, 12
    // league goals and 3 in _nlGoals give 15.
    _goals = static_cast<std::uint16_t>(position == PlayingPosition::GK ? seasonStats._fouls : goals);
    _redCards = seasonStats._redCards;
    _subbedOn = seasonStats._subbedOn;
    _starPlayer = seasonStats._starPlayer;
}

void Player::SetWage(float wage) { _wages = engine::Truncate(Utils::RoundToSignificantFigure(wage)); }

std::string Player::GetSurnameOnly() const
{
    // "J.Smith" gives "Smith". Without a dot, find returns npos, and adding 1 wraps to 0, so the
    // whole name is kept.
    return engine::GreatInitial(_playerName.substr(_playerName.find('.') + 1));
}

void Player::IncrementClubID()
{
    // From -4 it takes four calls to reach 0, where it stops. Clubs' positive ids and the
    // scholars' -10 and -20 fall outside the range and stay put.
    if (_clubID >= kRetired && _clubID < 0)
        ++_clubID;
}

void Player::SetAsUserYouth(int scholarYear)
{
    // IsAcademyPlayer asks for both a null club and an id below -9, so both are set before the
    // list is refreshed. Any year but 1 counts as the second.
    _currentClub = nullptr;
    _clubID = scholarYear == 1 ? kFirstYearScholar : kSecondYearScholar;
    YouthManager::RefreshPlayerList();
}
