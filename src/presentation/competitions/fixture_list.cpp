#include "presentation/competitions/fixture_list.h"

#include "competitions/competition_manager.h"
#include "competitions/overview/browsing.h"
#include "competitions/overview/rounds.h"
#include "competitions/short_names.h"
#include "presentation/emblems/club_badge.h"
#include "presentation/emblems/competition_badge.h"
#include "show/career.h"
#include "ui/kit/view.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/util/date_label.h"

#include <algorithm>

static void ShowFixtureSide(View side, const Fixture& fixture, bool home)
{
    const Club* club = home ? fixture._homeTeam : fixture._awayTeam;
    side.Mark("strong", club && club == (fixture._played ? fixture.GetWinner() : MyClub())).Mark("open", !club);
    side["badge"].As<ClubBadge>().SetBadge(club);
    side["name"].Text(club ? club->_clubName : engine::Terms::Get("TBC"));
    side["score"].Text(fixture.GetScoreText(home));
}

void FixtureEntry::SetFixture(const Fixture* fixture, bool viewingYourClubFixtures)
{
    if (!fixture)
        return;
    const View row = *this;
    const bool isOurs = fixture->Involves(MyClub()), isOwnList = isOurs && viewingYourClubFixtures;
    const std::string round = Rounds::Name(*fixture);
    row.Mark("chosen", isOwnList ? fixture == FixtureManager::GetNextFixtureForClub(MyClub()) : isOurs);
    row.Mark("played", fixture->_played).Mark("own", isOwnList);
    row["date"].Text(DateLabel(fixture->GetMatchDate(), "ddd d MMM"));
    row["competition"].As<CompetitionBadge>().SetCompetition(fixture->_compID);
    row["short"].Text(GetShortCompetitionName(fixture->_compID));
    row["round"].Text(round.empty() ? CompetitionManager::GetCompetitionName(fixture->_compID) : round);
    ShowFixtureSide(row["home"], *fixture, true);
    ShowFixtureSide(row["away"], *fixture, false);
    row["shootOut"].Show(fixture->WentToPenalties());

    row["result"].Form(isOwnList && fixture->_played ? std::string(1, fixture->GetResultFor(MyClub())) : "");
    Club* opponent = fixture->_homeTeam == MyClub() ? fixture->_awayTeam : fixture->_homeTeam;
    row.OnClick([opponent] { Show::ClubOverview(opponent); }).Usable(isOurs && opponent);
}

void FixtureList::Bind(engine::Binder& layout)
{
    _fromCurrentDate = layout.Values().Bool("from-today", false);
    _todayOnly = layout.Values().Bool("today-only", false);
    _useDividers = layout.Values().Bool("dividers", true);
    _awaitingUpdate = true;
}

FixtureManager::Fixtures FixtureList::Selected() const
{
    const Date today = DateManager::GetDate();
    return Browsing::Select(_fromCurrentDate ? FixtureManager::GetFixturesFromDate(today)
                            : _todayOnly     ? FixtureManager::GetFixturesForDate(today)
                                             : FixtureManager::GetAllFixtures(),
                            *_competitionID, _month, _yourClubOnly);
}

void FixtureList::OnChangeCompetition(CompetitionID compID, int month, bool yourClubOnly)
{
    _competitionID = compID;
    _month = month;
    _yourClubOnly = yourClubOnly;
    const FixtureManager::Fixtures fixtures = Selected();
    Fill(fixtures);

    const auto next = std::ranges::find(fixtures, false, &Fixture::_played);
    const bool isUnderWay = next != fixtures.begin() && next != fixtures.end() && !_todayOnly;
    const auto latest =
        isUnderWay ? std::ranges::find(fixtures, next[-1]->GetMatchDate(), &Fixture::GetMatchDate) : fixtures.begin();
    View(*this)["matches"].ScrollTo(static_cast<int>(latest - fixtures.begin()));
}

void FixtureList::ShowFixtures(const FixtureManager::Fixtures& fixtures)
{
    _competitionID.reset();
    _yourClubOnly = false;
    Fill(fixtures);
    View(*this)["matches"].ScrollTo(0);
}

void FixtureList::Fill(const FixtureManager::Fixtures& fixtures)
{
    _awaitingUpdate = false;
    const bool hasDividers = _useDividers && _competitionID.value_or(CompetitionID::None) != CompetitionID::None;
    View(*this)["matches"].Rows(fixtures, [=, ours = _yourClubOnly](View row, const Fixture* match, int index) {
        const bool opensRound = hasDividers && (index == 0 || fixtures[index - 1]->_round != match->_round);
        const std::string round = opensRound ? Rounds::Name(match->_compID, match->_round) : "";
        row.Mark("opening", !round.empty())["divider"].Text(round);
        row.As<FixtureEntry>().SetFixture(match, ours);
    });
}

void FixtureList::Enabled()
{
    for (engine::Event<>* change : {&DateManager::DateChanged, &engine::Terms::LanguageChanged})
        _whileEnabled += change->Subscribe([this] { _awaitingUpdate = true; });
    _awaitingUpdate = true;
}

void FixtureList::LateStep()
{
    if (_awaitingUpdate && _competitionID)
        Fill(Selected());
}
