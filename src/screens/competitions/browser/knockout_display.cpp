#include "screens/competitions/browser/knockout_display.h"

#include "presentation/competitions/fixture_list.h"
#include "presentation/emblems/club_badge.h"
#include "presentation/emblems/trophy_manager.h"
#include "ui/kit/view.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/util/date_label.h"
#include "world/util/utils.h"

#include <algorithm>

static constexpr int kBracketRounds = 4;

static void ShowTies(View holder, const std::vector<Rounds::Tie>& ties)
{
    holder.Rows(ties, [](View row, const Rounds::Tie& tie) { row.As<KnockoutEntry>().SetData(tie); });
}

void KnockoutEntry::SetData(const Rounds::Tie& tie)
{
    const auto goals = [](const Fixture& match, const Club* club) {
        return match._played ? match.GetScoreText(club == match._homeTeam) : "-";
    };
    const View entry = *this;
    entry.Mark("chosen", tie.first->Involves(MyClub()));
    entry.Rows(std::array{tie.first->_homeTeam, tie.first->_awayTeam}, [=](View side, const Club* club) {
        const Club* winner = tie.Winner();
        side.Mark("through", club && club == winner).Mark("out", !club || (winner && club != winner));
        side["badge"].As<ClubBadge>().SetBadge(club);
        side["name"].Text(club ? club->_clubName : engine::Terms::Get("TBC"));
        side["first"].Text(goals(*tie.first, club));
        side["second"].Show(tie.second).Text(tie.second ? goals(*tie.second, club) : "");
    });
}

void KnockoutDisplay::SetCompetition(CompetitionID compID, int roundIndex)
{
    const View display = *this;
    const std::vector<Rounds::Round> rounds = Rounds::OfKnockout(compID);
    constexpr const char* kDay = "dddd d MMMM";
    const auto dayOf = [](const Rounds::Round& round) { return DateLabel(round.FirstDay(), kDay); };

    const Rounds::Round& shown = rounds.at(static_cast<std::size_t>(roundIndex));
    std::vector<Rounds::Tie> ties = shown.IsDrawn() ? shown.ties : std::vector<Rounds::Tie>();
    std::ranges::stable_partition(ties, [](const Rounds::Tie& tie) { return tie.first->Involves(MyClub()); });
    ShowTies(display["ties"], ties);
    display.Mark("final", ties.size() == 1)["atStake"].As<TrophyManager>().SetCompetition(compID);
    display["day"].Show(shown.IsDrawn()).Text(dayOf(shown));
    display["notDrawn"].Show(!shown.IsDrawn())["why"]["hint"].Term("RoundNotDrawnHint",
                                                                   Utils::ToDateString(shown.FirstDay(), kDay));

    const int firstOfBracket = std::max(0, static_cast<int>(rounds.size()) - kBracketRounds);
    display.Mark("bracket", roundIndex >= firstOfBracket);
    display["bracket"].Rows(rounds | std::views::drop(firstOfBracket), [=](View column, const Rounds::Round& round) {
        column["roundName"]
            .Text(Rounds::Name(compID, round.number))
            .Style(round.number == shown.number ? "accent" : "");
        column["roundDay"].Text(dayOf(round));
        column["trophy"].Show(round.ties.size() == 1).As<TrophyManager>().SetCompetition(compID);
        ShowTies(column["slots"], round.ties);
    });
}
