#include "world/persistence/data_manager.h"
#include "world/records/fixture.h"

template <class Archive>
void Fixture::Fields(Archive& io)
{
    io.Byte(_compID);
    io.Int32(_gameID);
    io.Day(_matchDate);
    io.Byte(_round);
    io.Int32(_replay);
    io.Bool(_played);
    io.Byte(_homeScore);
    io.Byte(_awayScore);
    io.Byte(_homePenalties);
    io.Byte(_awayPenalties);
    io.Int32(_homeTeamID);
    io.Int32(_awayTeamID);
    io.Byte(_fixtureType);
}
RECORD_FIELDS(Fixture);

void Fixture::Initialise()
{
    const DataManager& data = *DataManager::Instance();
    _homeTeam = data.FindClub(_homeTeamID);
    _awayTeam = data.FindClub(_awayTeamID);
}
