#include "match/talk/half_time_remarks.h"

#include "match/match_squad.h"
#include "match/talk/side_of_match.h"
#include "squad/eleven.h"
#include "squad/spoken_name.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/fixture.h"
#include "world/user/rud_user.h"

namespace
{
/// 0 up to and at the first limit, 1 up to the second, and so on.
int BandOf(float edge, std::initializer_list<float> limits)
{
    return static_cast<int>(std::ranges::count_if(limits, [edge](float limit) { return edge > limit; }));
}

/// The texts are numbered from the worst showing to the best, so many to each band of the balance of shots.
Lines ManagersVerdict(const MatchStats& ours, const MatchStats& theirs)
{
    constexpr int kRout = 3;
    const float edge = ThreatOf(ours) - ThreatOf(theirs);
    const int lead = ours._goals - theirs._goals;
    Lines lines;
    if (lead < 0)
    {
        const int atAnyScore = 7 + 6 * BandOf(edge, {-4, -1.5f, 0, 1.5f}), stillInIt = atAnyScore + 3;
        if (lead <= -kRout)
            lines.AddRun("HalfTimeLose", 1, 6);
        else
            lines.AddRun("HalfTimeLose", stillInIt, stillInIt + 2);
        lines.AddRun("HalfTimeLose", atAnyScore, atAnyScore + 2);
        return lines;
    }
    const int band = BandOf(edge, {-6, -4, -2, 0, 2, 4});
    if (lead == 0)
        lines.AddRun("HalfTimeDraw", 3 * band + 1, 3 * band + 3);
    else
        lines.AddRun("HalfTimeWin", 2 * band + 1, 2 * band + 2);
    if (lead >= kRout)
        lines.AddRun("HalfTimeWin", 15, 18);
    return lines;
}

bool PlaysOutfield(const Player& player) { return player._position != PlayingPosition::GK; }

Lines AssistantsVerdict(const MatchSquad& side)
{
    Lines lines;
    lines.AddInAnyWording("AsstManagerGen1");
    lines.AddInAnyWording("AsstManagerGen2");
    const Player* worst = HighestScoring(
        side._activePlayers, [](const Player& player) { return -player._matchRating[0]; }, PlaysOutfield);
    if (worst && worst->_matchRating[0] < 600)
    {
        const int first = worst->_matchRating[0] < 400 ? 7 : worst->_matchRating[0] < 500 ? 4 : 1;
        for (int text = first; text < first + 3; ++text)
            lines.AddInAnyWording(Lines::Numbered("AsstManagerPer", text), SpokenName(*worst));
    }
    return lines;
}

Lines ScientistsVerdict(const MatchSquad& side)
{
    constexpr float kFlagging = 70;
    const auto weariest = [&side](bool amongInjured) {
        return HighestScoring(
            side._activePlayers, [](const Player& player) { return -player._fitness; },
            [=](const Player& player) { return PlaysOutfield(player) && player.IsInjured() == amongInjured; });
    };
    Lines lines;
    if (const Player* tired = weariest(false); tired && tired->_fitness < kFlagging)
        for (const char* term : {"SportSFitness1", "SportSFitness2", "SportSFitness3"})
            lines.AddInAnyWording(term, SpokenName(*tired));
    else if (const Player* hurt = weariest(true)) // he has been left on the pitch
        lines.AddInAnyWording("SportSFitness3", SpokenName(*hurt));
    else
        lines.AddInAnyWording("SportSFitness4");
    return lines;
}
}

const char* HalfTimeRemark::OnTie(const MatchSquad& ours, const MatchSquad& theirs, const Fixture& match)
{
    if (!match.IsSecondLegMatch())
        return nullptr;
    const bool isHome = match._homeTeam == ours._club;
    const int scored = ours._stats._goals, conceded = theirs._stats._goals;
    int home = 0, away = 0;
    match.GetAggregateScore(isHome ? scored : conceded, isHome ? conceded : scored, home, away);
    const int lead = isHome ? home - away : away - home;
    if ((lead > 0) - (lead < 0) == (scored > conceded) - (scored < conceded))
        return nullptr;
    return lead > 0 ? "TieGoingThrough" : lead < 0 ? "TieGoingOut" : "TieLevel";
}

Lines HalfTimeRemark::AllThatFit(MsgType msgType, const MatchSquad& ours, const MatchSquad& theirs,
                                 const Fixture& match)
{
    if (const char* tie = OnTie(ours, theirs, match); tie && msgType != MsgType::sportsScientist)
    {
        Lines lines;
        lines.Add(tie);
        return lines;
    }
    return msgType == MsgType::manager     ? ManagersVerdict(ours._stats, theirs._stats)
           : msgType == MsgType::assistant ? AssistantsVerdict(ours)
                                           : ScientistsVerdict(ours);
}

std::vector<HalfTimeRemark> HalfTimeRemark::ForUser(const MatchSquad& ours, const MatchSquad& theirs,
                                                    const Fixture& match)
{
    std::vector<HalfTimeRemark> remarks;
    const auto hear = [&](MsgType msgType, Staff* staff) {
        if (!staff)
            return;
        const Lines lines = AllThatFit(msgType, ours, theirs, match);
        // By turns the assistant's general words, which always fit, would hardly ever be due when somebody plays badly.
        remarks.push_back({staff, msgType == MsgType::assistant ? lines.Drawn() : lines.Any()});
    };
    const Club& club = *ours._club;
    if (IsFootballRole(User().userRole))
    {
        hear(MsgType::assistant, club.GetAssistantManager());
        hear(MsgType::sportsScientist, club.GetStaffMember(StaffType::SportsScientist));
    }
    else
        hear(MsgType::manager, club.GetStaffMember(StaffType::Manager));
    return remarks;
}
