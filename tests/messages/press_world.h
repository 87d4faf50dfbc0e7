#pragma once

#include "match/match_world.h"
#include "match/talk/side_of_match.h"
#include "messages/press/social_post.h"
#include "squad/morale/morale_manager.h"
#include "squad/morale/user_morale_data.h"

/// The user manages the hosts, and results are written rather than played.
class PressWorld : public MatchWorld
{
protected:
    PressWorld()
    {
        GiveUser(*home, UserRole::Manager);
        user->_firstName = "Robin";
        user->_lastName = "Ashgrove";
        user->mediaRating = 50;
        UserMoraleData& trust = user->userMoraleData;
        trust.fansConfidenceInYou = trust.boardConfidenceInYou = 60;
        trust.fansConfidenceInManager = trust.boardConfidenceInManager = 60;
        SocialPost::SetPendingFanTweet(SocialPost::PendingFanTweet::none);
        MatchDay::PickSides(NewMatch());
        for (const Club* club : {home, away})
            club->_squadController->StoreMatchLineup();
    }
    ~PressWorld() override { engine::Random::Script({}); }

    /// One that the calendar knows.
    Fixture& Schedule(CompetitionID competition, int round = 1, int inDays = 0)
    {
        auto match = FixtureManager::NewMatch(competition, DateManager::gameDate.AddDays(inDays), round);
        match->SetClubs(home, away);
        return *FixtureManager::GetFixture(FixtureManager::AddFixture(std::move(match), false));
    }
    CompetitionID OurLeague() const { return home->_currentLeague->_compID; }

    struct Figures
    {
        int goals = 0, onTarget = 3, redCards = 0, penalties = 0;
    };
    /// As the hosts see it.
    SideOfMatch End(Fixture& match, Figures hosts, Figures visitors)
    {
        const auto write = [](const Club* club, Figures his) {
            return &(
                SideOf(club)._stats = {._goals = his.goals, ._shotsOnTarget = his.onTarget, ._redCards = his.redCards});
        };
        match.SetMatchStats(write(match._homeTeam, hosts), write(match._awayTeam, visitors));
        match._homeScore = hosts.goals + (match._homePenalties = hosts.penalties);
        match._awayScore = visitors.goals + (match._awayPenalties = visitors.penalties);
        match._played = true;
        return {match, true};
    }
};
