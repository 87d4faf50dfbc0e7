#include "career/jobs/rest_of_leagues.h"
#include "engine/core/random.h"
#include "finance/finance_controller.h"
#include "squad/squad_controller.h"
#include "staff/staff_controller.h"
#include "world/records/club.h"

Club::Club()
    : _financeController(std::make_unique<FinanceController>()), _staffController(std::make_unique<StaffController>()),
      _squadController(std::make_unique<SquadController>())
{
}

Club::~Club() = default;

template <class Archive>
void MatchBan::Fields(Archive& io)
{
    io.Int32(_playerID);
    io.Byte(_compID);
    io.Int16(_duration);
}
RECORD_FIELDS(MatchBan);

template <class Archive>
void ClubHistoryStats::Fields(Archive& io)
{
    io.Byte(_topScorerInASeasonGoals);
    io.Text(_topScorerInASeasonName);
    io.Int32(_recordTransferInFee);
    io.Text(_recordTransferInName);
    io.Int32(_recordTransferOutFee);
    io.Text(_recordTransferOutName);
    io.Byte(_leaguesWon);
    io.Byte(_cupsWon);
    io.Int32(_highestAttendance);
    io.Int16(_highestAttendanceOpponent);
}
RECORD_FIELDS(ClubHistoryStats);

template <class Archive>
void Club::SeasonStats::Fields(Archive& io)
{
    io.SignedByte(played);
    io.SignedByte(won);
    io.SignedByte(drawn);
    io.SignedByte(lost);
    io.Int32(highestAttendance);
    io.Int32(lowestAttendance);
    io.Real(xG);
    io.Real(xGAgainst);
    io.UInt16(shotsOnTarget);
    io.UInt16(shotsOffTarget);
    io.UInt16(successfulPasses);
    io.UInt16(failedPasses);
    io.UInt16(attemptedCrosses);
    io.Real(possession);
    io.ByteList(goalsScored, [&](auto& entry) {
        io.Byte(entry.first);
        io.Int16(entry.second);
    });
}
RECORD_FIELDS(Club::SeasonStats);

namespace
{
/// Levels out of range come from old data sets: none means the lowest, more than there are the highest.
void KeepLevel(std::int8_t& level, int highest)
{
    level = static_cast<std::int8_t>(std::clamp<int>(static_cast<std::uint8_t>(level), 1, highest));
}
}

template <class Archive>
void Club::Fields(Archive& io)
{
    io.Int16(_clubID);
    io.Text(_clubName);
    io.Int16(_countryID);
    io.SignedByte(_tier);
    io.SignedByte(_lastTier);
    io.Text(_ground);
    io.SignedByte(_boardStyle);
    io.SignedByte(_boardType);
    io.SignedByte(_playingStyle);
    io.SignedByte(_stadiumLevel);
    io.SignedByte(_facilitiesLevel);
    io.SignedByte(_trainingLevel);
    io.SignedByte(_youthLevel);
    io.SignedByte(_fitnessLevel);
    io.SignedByte(_medicalLevel);
    io.SignedByte(_scoutingLevel);
    io.SignedByte(_kitStyle);
    io.Text(_color1);
    io.Text(_color2);
    io.Text(_color3);
    io.Int16(_countryNS);
    io.Int32(_fanbase);
    io.SignedByte(_expectedRank);
    io.SignedByte(_oldRank);
    io.SignedByte(_lastSeasonRank);
    _seasonStats.Fields(io);
    io.ByteList(_suspensions, [&](MatchBan& ban) { ban.Fields(io); });
    _clubHistoryStats.Fields(io);
    _financeController->Fields(io);

    if constexpr (Archive::kReading)
    {
        if (_boardType < 1)
            _boardType = static_cast<std::int8_t>(engine::Random::Between(1, 5));
        KeepLevel(_facilitiesLevel, 30);
        for (std::int8_t* level : {&_trainingLevel, &_youthLevel, &_fitnessLevel, &_medicalLevel, &_scoutingLevel})
            KeepLevel(*level, 6);
    }
}
RECORD_FIELDS(Club);

namespace
{
template <class Archive, class Id, class Text, class KitStyle>
void NamePackClub(Archive& io, Id& id, Text& name, Text& ground, KitStyle& kitStyle, Text& colour1, Text& colour2,
                  Text& colour3)
{
    io.Int16(id);
    io.Text(name);
    io.Text(ground);
    io.SignedByte(kitStyle);
    io.Text(colour1);
    io.Text(colour2);
    io.Text(colour3);
}
}

Bytes Club::SerializeEditorExportData(const Club& club)
{
    engine::ByteWriter entry;
    NamePackClub(entry, club._clubID, club._clubName, club._ground, club._kitStyle, club._color1, club._color2,
                 club._color3);
    return entry.Take();
}

std::size_t Club::DeserializeEditorExportData(const Bytes& data, std::size_t index, int& clubID, std::string& name,
                                              std::string& groundName, int& kitStyle, std::string& colour1,
                                              std::string& colour2, std::string& colour3)
{
    engine::ByteReader entry("of club names", data, index);
    NamePackClub(entry, clubID, name, groundName, kitStyle, colour1, colour2, colour3);
    return entry.At();
}

Country Club::GetHome() const { return RestOfLeagues::Has(_countryID) ? static_cast<Country>(_countryNS) : _countryID; }
