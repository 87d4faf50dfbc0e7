#include "messages/press/social_post.h"

#include "match/match_squad.h"
#include "match/talk/lines.h"
#include "match/talk/match_review.h"
#include "squad/eleven.h"
#include "squad/spoken_name.h"
#include "squad/squad_controller.h"
#include "staff/desk/staff_notes.h"
#include "staff/staff_controller.h"
#include "world/my_club.h"
#include "world/persistence/career_file.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

using engine::Random;

namespace
{
using Post = std::optional<SocialPost>;

/// What people know of a club when they write about its match.
struct Backdrop
{
    Backdrop(const Fixture& fixture, const Club& side)
        : result(SideOfMatch{fixture, fixture._homeTeam == &side}.GetResult()), club(side._clubName),
          isMoraleLow(side._squadController->GetSquadMorale() < 50),
          isFitnessLow(side._squadController->GetSquadFitness() < 50), hasPast(!side.IsCustomClub())
    {
        const int form = side.GetPointsEarnedInLastXGames(6, true);
        isFormBad = form >= 0 && form <= 5;
        if (const Staff* boss = side.GetStaffMember(StaffType::Manager);
            StaffController::IsReal(boss) && HasHiredManager() && boss->_morale < 45)
            unsettledManager = SpokenName(*boss);
    }

    int result;
    std::string club, unsettledManager;
    bool isMoraleLow, isFitnessLow, hasPast, isFormBad = false;
};

Lines Headlines(const Backdrop& the)
{
    Lines lines;
    if (the.result == 0)
    {
        lines.AddRun("SM_Press_Draw", 1, 6, the.club);
        return lines;
    }
    const bool won = the.result > 0;
    lines.AddRun(won ? "SM_Press_Win" : "SM_Press_Lose", 1, 8, the.club);
    if (the.isFormBad)
        lines.AddRun(won ? "SM_Press_Win_badform" : "SM_Press_Loss_badform", 0, 2, the.club);
    if (!the.unsettledManager.empty())
        lines.AddRun(won ? "SM_Press_Win_ManagerConflow" : "SM_Press_Loss_ManagerConflow", 0, 2, the.unsettledManager,
                     the.club);
    if (!won && the.isMoraleLow)
        lines.AddRun("SM_Press_Lose_SquadConflow", 0, 2, the.club);
    if (!won && the.isFitnessLow)
        lines.AddRun("SM_Press_Lose_Squadfitnesslow", 0, 2, the.club);
    return lines;
}

Lines FansCheers(const Backdrop& the)
{
    Lines lines;
    lines.Add("SM_Fan_Win1", the.club);
    if (the.hasPast)
        lines.Add("SM_Fan_Win2", the.club); // has renewed his season ticket year after year
    lines.AddRun("SM_Fan_Win", 3, 6, the.club);
    if (the.isFormBad)
        lines.AddRun("SM_Fans_Win_badform", 0, 2, the.club);
    if (!the.unsettledManager.empty())
    {
        lines.AddRun("SM_Fans_Win_ManagerConflow", 0, 1, the.unsettledManager);
        lines.Add("SM_Fans_Win_ManagerConflow2", the.club, the.unsettledManager);
    }
    return lines;
}

Lines FansGroans(const Backdrop& the)
{
    Lines lines;
    lines.AddRun("SM_Fan_Loss", 1, 3, the.club);
    if (the.hasPast)
        lines.Add("SM_Fan_Loss4", the.club); // has it from his father
    lines.AddRun("SM_Fan_Loss", 5, 8, the.club);
    if (the.isFormBad)
        lines.AddRun("SM_Fans_Loss_badform", 0, 2, the.club);
    if (!the.unsettledManager.empty())
    {
        lines.AddRun("SM_Fans_Loss_ManagerConflow", 0, 1, the.unsettledManager, the.club);
        lines.Add("SM_Fans_Loss_ManagerConflow2", the.club);
    }
    if (the.isMoraleLow)
        lines.AddRun("SM_Fans_Lose_SquadConflow", 0, 2, the.club);
    if (the.isFitnessLow)
        lines.AddRun("SM_Fans_Lose_Squadfitnesslow", 0, 2, the.club);
    return lines;
}

std::string HandleOf(std::string name)
{
    std::erase_if(name, [](char letter) { return letter == '.' || letter == ' '; });
    return "@" + name;
}

Post PressPost(const Fixture& fixture, const Club& club)
{
    if (!fixture.IsCompetitive())
        return {};
    return SocialPost{Lines::Of("SportsPressHandle"), Lines::Of("SportsPress"), Headlines({fixture, club}).Any()};
}

Post FanPost(const Fixture& fixture, const Club& club)
{
    constexpr const char* kOnTheInterview[] = {"", "SM_Fan_Win7", "SM_Fan_Draw7", "SM_Fan_Loss9"};
    const int pending = engine::IsMember(SocialPost::pendingTweet) ? static_cast<int>(SocialPost::pendingTweet) : 0;
    const std::vector<Staff*>& people = DataManager::Instance()->Staffs;
    const Staff* fan = people.empty() ? nullptr : Random::AnyOf(people);
    if (!fixture.IsCompetitive() || !fan || fan->_name.empty())
        return {};

    SocialPost::SetPendingFanTweet(SocialPost::PendingFanTweet::none);
    const Backdrop the(fixture, club);
    constexpr int kResults[] = {0, 1, 0, -1};
    const bool isOnThisMatch = pending && (the.result > 0) - (the.result < 0) == kResults[pending];
    const std::string text = isOnThisMatch    ? Lines::Of(kOnTheInterview[pending])
                             : the.result > 0 ? FansCheers(the).Any()
                             : the.result < 0 ? FansGroans(the).Any()
                                              : Lines::OneOf("SM_Fan_Draw", 6, the.club);
    return SocialPost{HandleOf(fan->_name), "", text, fan};
}

/// After a defeat those who played keep quiet. One who was left out may not.
const Player* SomebodyLeftOut(const SquadController& squad)
{
    const std::vector<Player*> leftOut = Those(squad._allPlayers, [&](const Player& player) {
        const bool expectsToPlay =
            player._squadStatus == SquadStatus::FirstString || player._squadStatus == SquadStatus::Reserves;
        return expectsToPlay && !player.IsInjured() && player._lastClubMatchStartTime < 0;
    });
    return Random::Between(0, 99) > 50 && !leftOut.empty() ? Random::AnyOf(leftOut) : nullptr;
}

Lines GrumblesOf(const Player& player, const SquadController& squad, const std::string& club)
{
    Lines lines;
    lines.Add("SM_Player_Loss_Notpicked", club);
    if (squad.WasPlayerOnLastSubsBench(&player))
        lines.Add("SM_Player_Loss_Notpicked1", club); // speaks of the bench
    lines.AddRun("SM_Player_Loss_Notpicked", 2, 3, club);
    return lines;
}

Post PlayerPost(const Fixture& fixture, const Club& club)
{
    if (!fixture.IsCompetitive())
        return {};
    const SquadController& squad = *club._squadController;
    const Backdrop the(fixture, club);
    const Player* player = the.result < 0 ? SomebodyLeftOut(squad) : Random::AnyOf(squad._matchSquad->_activePlayers);
    if (!player)
        return {};
    Lines lines;
    if (the.result > 0)
        lines.AddRun("SM_Player_Win", 1, 6, the.club);
    else if (the.result == 0)
        lines.AddRun("SM_Player_Draw", 1, 4, the.club);
    else
        lines = GrumblesOf(*player, squad, the.club);
    return SocialPost{HandleOf(player->_playerName), the.club, lines.Any(), nullptr, player};
}

/// Somebody who only stands in doesn't write.
Post StaffPost(const Fixture& fixture, const Club& club)
{
    constexpr auto isReal = StaffController::IsReal;
    const Staff *assistant = club.GetAssistantManager(), *coach = club.GetStaffMember(StaffType::HeadCoach);
    const Staff* writer = isReal(assistant) && (!isReal(coach) || Random::Between(0, 99) < 51) ? assistant : coach;
    const std::optional<SideOfMatch> side = SideOfMatch::Of(fixture, club);
    if (!isReal(writer) || !side || fixture._fixtureType == FixtureType::U23)
        return {};
    const auto [praise, criticism] = MatchReview::AllRemarks(*side);
    const auto good = std::ssize(praise.All()), all = good + std::ssize(criticism.All());
    const std::string text = (Random::Below(0, static_cast<int>(all)) < good ? praise : criticism).Any();
    if (text.empty())
        return {};
    return SocialPost{HandleOf(writer->_name), StaffNotes::TitleOf(writer->GetStaffRole(true), &club), text, writer};
}

/// In the order of `TweetType`. The echo of a post is in tenths of the club's following, and then multiplied.
constexpr struct
{
    Post (*write)(const Fixture&, const Club&);
    int leastEcho, mostEcho, comments, retweets;
    bool isFamous; // the echo also multiplies his likes
} kWriters[] = {
    {PressPost, 3, 4, 4, 3, true},
    {FanPost, 2, 2, 2, 1, false},
    {PlayerPost, 6, 7, 6, 5, true},
    {StaffPost, 2, 2, 2, 1, false},
};
}

SocialPost::PendingFanTweet& SocialPost::pendingTweet = OfCareer("fanAboutInterview", PendingFanTweet::none);

Lines SocialPost::GetPotentialPressTweetHeadlines(const Fixture& fixture, const Club& myClub)
{
    if (fixture._fixtureType == FixtureType::Friendly)
        return {};
    return Headlines({fixture, myClub});
}

std::optional<SocialPost> SocialPost::Write(TweetType tweetType, const Fixture& fixture, const Club& myClub)
{
    constexpr int kFansToAFollower = 20'000;
    const auto& writer = kWriters[static_cast<int>(tweetType)];
    Post post = writer.write(fixture, myClub);
    if (!post)
        return post;
    const int following = std::max(myClub._fanbase / kFansToAFollower, 1);
    const auto echo = [&] { return following * Random::Between(writer.leastEcho, writer.mostEcho); };
    post->comments = echo() / 10 * writer.comments;
    post->retweets = echo() / 10 * writer.retweets;
    post->likes = writer.isFamous ? echo() : following;
    return post;
}
