#include "match/talk/match_review.h"

#include "squad/eleven.h"
#include "squad/squad_controller.h"
#include "staff/staff_controller.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

namespace
{
using Group = std::vector<Player*>;

float Points(const Player& player) { return SquadController::GetPlayerMatchPoints(&player); }
float Effort(const Player& player) { return Points(player) + player.GetWorkRate(); }
bool WasPoor(const Player& player) { return Points(player) > 0 && Points(player) < 5; }
bool WasOutstanding(const Player& player) { return Points(player) > 9; }
bool IsUnhappy(const Player& player) { return player._morale < 50; }
int ShotsOf(const Player& player) { return player._lastMatchStats._shots; }
float GoalsPerShot(const Player& player) { return player._lastMatchStats._goals / static_cast<float>(ShotsOf(player)); }
/// An opponent's goals make him stand out further.
float Menace(const Player& player) { return Points(player) + 0.5f * player._lastMatchStats._goals; }

/// None for a goalkeeper, and for a man who never passed.
std::optional<float> PassShare(const Player& player)
{
    const PlayerMatchStats& stats = player._lastMatchStats;
    const float passes = stats._successfulPasses + stats._failedPasses;
    if (passes == 0 || player.GetRole() == PlayerRole::GoalKeeper)
        return std::nullopt;
    return stats._successfulPasses / passes;
}

auto Plays(PlayerRole role)
{
    return [role](const Player& player) { return player.GetRole() == role; };
}

/// Wherever two are alike, it is the abler who is named.
Group AblestFirst(Group players)
{
    std::erase(players, nullptr);
    std::ranges::stable_sort(players, std::greater(), &Player::GetRoundedOverallRating);
    return players;
}

template <class Measure>
float Total(const Group& players, Measure measure)
{
    float sum = 0;
    for (const Player* player : players)
        sum += std::invoke(measure, *player);
    return sum;
}

/// That of nobody is no number, and fails every comparison.
template <class Measure>
float Average(const Group& players, Measure measure)
{
    return players.empty() ? std::numeric_limits<float>::quiet_NaN() : Total(players, measure) / players.size();
}

template <class Measure, class Suits>
Player* Lowest(const Group& players, Measure measure, Suits suits)
{
    return HighestScoring(
        players, [&](const Player& player) { return -std::invoke(measure, player); }, suits);
}

template <class Suits>
Player* FirstWho(const Group& players, Suits suits)
{
    const Group those = Those(players, suits);
    return those.empty() ? nullptr : those.front();
}

class Review
{
public:
    explicit Review(const SideOfMatch& side) : _side(side)
    {
        Condition();
        Performances();
        Commitment();
        Management();
        TeamPlay();
        Individuals();
        Goalkeepers();
    }

    MatchReview::Remarks remarks;

private:
    Group StartersOf(const Club& club) const
    {
        const SquadController& squad = *club._squadController;
        return AblestFirst(_isUnder23 ? squad._lastStartingU23Eleven : squad._lastStartingEleven);
    }

    void Note(Lines& lines, const char* term, bool holds)
    {
        if (holds)
            lines.AddInAnyWording(term, _side.Them()._clubName);
    }
    void Note(Lines& lines, const char* term, const Player* who)
    {
        if (who)
            lines.AddInAnyWording(term, who->GetSurnameOnly());
    }
    /// Each takes whether it is so, or the player of whom it is true.
    void Praise(const char* term, auto finding) { Note(remarks.praise, term, finding); }
    void Blame(const char* term, auto finding) { Note(remarks.criticism, term, finding); }

    void Condition()
    {
        // An injury takes of both at once, and doesn't make a man tired or rusty.
        const Group unhurt = Those(_ours, [](const Player& he) { return !he.IsInjured(); });
        const float fitness = Average(_ours, &Player::_fitness), sharpness = Average(_ours, &Player::_matchSharpness);
        Praise("PMFFitnessPos", fitness > 70);
        Blame("PMFFitnessNeg", fitness < 60);
        Blame("PMFFitnessIndNeg", Lowest(unhurt, &Player::_fitness, [](const Player& he) { return he._fitness < 65; }));
        const bool wereSharper = sharpness > Average(_theirs, &Player::_matchSharpness);
        Blame("PMFSharpnessNeg", sharpness < 92 && !wereSharper);
        Praise("PMFSharpnessPos", wereSharper);
        Blame("PMFSharpnessInd",
              Lowest(unhurt, &Player::_matchSharpness, [](const Player& he) { return he._matchSharpness < 80; }));
        Blame("PMFMoraleNeg", Total(_ours, IsUnhappy) >= 2);
        Blame("PMFMoraleNeg1", Average(_ours, &Player::_morale) < 60);
        Blame("PMFMoraleIndNeg", Lowest(Those(_ours, IsUnhappy), Points, WasPoor));
    }

    void Performances()
    {
        const Group ablestFive(_ours.begin(), _ours.begin() + std::min<std::ptrdiff_t>(std::ssize(_ours), 5));
        Blame("PMFPerformNeg", Total(_ours, WasPoor) >= 3);
        Blame("PMFPerformNeg1", Average(ablestFive, Points) < 6);
        Praise("PMFPerformPos", Total(_ours, WasOutstanding) >= 4);
        Blame("PMFPerformOppNeg", HighestScoring(_theirs, Menace, [](const Player& he) {
                  return he._position != PlayingPosition::GK && Menace(he) > 0;
              }));
        Praise("PMFPerformIndPos", FirstWho(_ours, WasOutstanding));
        Blame("PMFPerformIndNeg",
              Lowest(_ours, &Player::GetRoundedOverallRating, [](const Player& he) { return Points(he) < 4.5f; }));
    }

    void Commitment()
    {
        const float aggression = Average(_ours, &Player::_aggression), workRate = Average(_ours, &Player::GetWorkRate);
        const auto all = [this](auto PlayerMatchStats::*deed) {
            return Total(_ours, [deed](const Player& he) { return he._lastMatchStats.*deed; });
        };
        const bool wasRough = all(&PlayerMatchStats::_fouls) >= 13;
        const bool lostTheirHeads = all(&PlayerMatchStats::_yellowCards) > 4 || all(&PlayerMatchStats::_redCards) >= 2;
        Blame("PMFAggressionNeg", aggression < 55 && !wasRough && !lostTheirHeads);
        Praise("PMFAggressionPos", aggression > 75);
        Praise("PMFWorkRatePos", workRate > 100.3f);
        Blame("PMFWorkRateNeg", workRate < 99.5f);
        Blame("PMFWorkRateOpp", workRate < Average(_theirs, &Player::GetWorkRate));
        Praise("PMFWorkRateIndPos", HighestScoring(_ours, Effort, [](const Player& he) {
                   return he._position != PlayingPosition::GK && Points(he) > 7 && he.GetWorkRate() > 100;
               }));
        Blame("PMFWorkRateIndNeg", Lowest(_ours, Effort, [](const Player& he) {
                  return he._position != PlayingPosition::GK && Points(he) < 6 && he.GetWorkRate() < 99.5f;
              }));
        Blame("PMFFoulsNeg", wasRough);
        Blame("PMFDiscipline", lostTheirHeads);
    }

    void Management()
    {
        const auto rating = &Player::GetRoundedOverallRating;
        if (_lost)
        {
            Blame("PMFInterference", User().userMessageData.LastMatchMeddlingCost > 0);
            Blame("AssistantPlayerOOP", _squad.GetLastMatchMostOutOfPositionPlayer());
        }
        if (const Staff* manager = _side.Us().GetStaffMember(StaffType::Manager);
            StaffController::IsReal(manager) && HasHiredManager())
        {
            Praise("PMFManagerRatingPos", _won && manager->GetRating() > Average(_ours, rating) + 3);
            Blame("PMFManagerRatingNeg", !_won && manager->GetRating() < Average(_ours, rating) - 3);
            Blame("PMFManagersMoraleNeg", !_won && manager->_morale < 60);
        }
        Blame("PMFTeamDefending", !_won && Average(Those(_ours, Plays(PlayerRole::Forward)), rating) <
                                               Average(Those(_theirs, Plays(PlayerRole::Defender)), rating));
        Blame("PMFStyleNeg", _squad.GetStyleRating() < -1.4f);
        Praise("PMFStylePos", _squad.GetStyleRating() > 1.4f);
        Praise("PMFDressingRoomPos", _squad.GetDressingRoomRating() > 75);
        Blame("PMFDressingRoomNeg", _squad.GetDressingRoomRating() < 50);
        Blame("PMFDisruptPlayNeg", Total(_ours, [](const Player& he) { return he._behaviour < 30; }) > 0);
    }

    void TeamPlay()
    {
        const SideOfMatch them = _side.Opponents();
        const int onTarget = _side.Ours()._shotsOnTarget, faced = them.Ours()._shotsOnTarget;
        Praise("PMFShotsPos", _side.Shots() > 14);
        Blame("PMFShotsNeg", _side.Shots() <= 6);
        Blame("PMFShotsOnNeg", onTarget < 3);
        Blame("PMFShotsGoalsNeg", onTarget > 3 && _side.Conversion() < 0.35f);
        Praise("PMFShotsOnPos", onTarget > 6);
        Blame("PMFShotsOppNeg", faced > 7 && faced > onTarget);
        Praise("PMFShotsGoalsPos", _side.Conversion() > 0.5f);
        Praise("PMFPossPos", _side.Possession() > 53);
        Praise("PMFPassCompPos", _side.Ours().GetPassAccuracy() > 80);
        Blame("PMFPass_CompNeg", _side.Ours().GetPassAccuracy() < 73);
        Blame("PMFOppShotsNeg", them.Conversion() > 0.5f && _side.Conversion() < them.Conversion());
        Praise("PMFDefending", !_lost && _side.Shots() + 6 < them.Shots() && them.Ours()._goals <= 1);
    }

    void Individuals()
    {
        const Group passers = Those(_ours, [](const Player& he) { return PassShare(he).has_value(); });
        const auto share = [](const Player& he) { return *PassShare(he); };
        Blame("PMFIndPassingNeg", Lowest(passers, share, [&](const Player& he) { return share(he) < 0.75f; }));
        Praise("PMFIndPassingPos",
               FirstWho(passers, [&](const Player& he) { return share(he) > 0.8f && Points(he) > 6.5f; }));

        const Group shooters = Those(_ours, [](const Player& he) { return ShotsOf(he) > 4; });
        Praise("PMFIndShotPos", HighestScoring(Those(shooters, Plays(PlayerRole::Forward)), ShotsOf,
                                               [](const Player& he) { return Points(he) >= 6; }));
        Blame("PMFIndFinishNeg1", HighestScoring(shooters, ShotsOf, [](const Player& he) {
                  return Points(he) < 7.5f && GoalsPerShot(he) < 0.2f;
              }));
        Praise("PMFIndFinishPos",
               HighestScoring(
                   _ours, [](const Player& he) { return std::pair(he._lastMatchStats._goals, -ShotsOf(he)); },
                   [](const Player& he) { return ShotsOf(he) > 0 && Points(he) >= 6.5f && GoalsPerShot(he) > 0.3f; }));

        const Group bench = AblestFirst(_isUnder23 ? _squad._lastStartingU23Subs : _squad._lastStartingSubs);
        Praise("PMFSubstitution", HighestScoring(bench, Points, [](const Player& he) {
                   return he._lastClubMatchStartTime >= 0 && Points(he) > 8;
               }));
    }

    /// One who had nothing to save isn't judged. Nor is theirs praised beside a remark that he had nothing to do.
    void Goalkeepers()
    {
        constexpr int kTested = 3;
        const auto savedOf = [](const SideOfMatch& shooting) { return 1 - shooting.Conversion(); };
        const Player* ours = FirstWho(_ours, Plays(PlayerRole::GoalKeeper));
        const Player* theirs = FirstWho(_theirs, Plays(PlayerRole::GoalKeeper));
        if (ours && _side.Theirs()._shotsOnTarget > 0)
        {
            const float saved = savedOf(_side.Opponents());
            if (Points(*ours) > 7 && saved > 0.6f)
                Praise("PMFGKPos", ours);
            else if (Points(*ours) <= 7 && saved < 0.45f)
                Blame("PMFOurGKNeg", ours);
        }
        if (theirs && _side.Ours()._shotsOnTarget >= kTested && Menace(*theirs) > 7 && savedOf(_side) > 0.6f)
            Blame("PMFGKPos", theirs);
    }

    const SideOfMatch _side;
    const SquadController& _squad = *_side.Us()._squadController;
    const bool _isUnder23 = _side.fixture._fixtureType == FixtureType::U23;
    const bool _won = _side.fixture.GetWinner() == &_side.Us(), _lost = _side.fixture.GetWinner() == &_side.Them();
    const Group _ours = StartersOf(_side.Us()), _theirs = StartersOf(_side.Them());
};
}

MatchReview::Remarks MatchReview::AllRemarks(const SideOfMatch& side) { return Review(side).remarks; }

std::vector<MatchReview::Remark> MatchReview::Feedback(const SideOfMatch& side, int most)
{
    const Club* winner = side.fixture.GetWinner();
    const int quota = !winner ? 2 : winner == &side.Us() ? 3 : 1;
    const auto [praise, criticism] = AllRemarks(side);
    std::vector<Remark> verdict;
    const auto say = [&verdict](const Lines& lines, std::ptrdiff_t upTo, bool isPraise) {
        for (std::ptrdiff_t left = std::min(upTo, std::ssize(lines.All())); left > 0; --left)
            verdict.push_back({lines.Any(), isPraise});
    };
    say(praise, std::min(quota, most), true);
    say(criticism, most - std::ssize(verdict), false);
    return verdict;
}
