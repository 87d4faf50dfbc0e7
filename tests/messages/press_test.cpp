#include "competitions/cups/two_legged_tie.h"
#include "match/talk/match_review.h"
#include "match/talk/team_talk.h"
#include "messages/press/post_match_conference.h"
#include "messages/press/pre_match_conference.h"
#include "messages/press_question.h"
#include "messages/press_world.h"
#include "squad/morale/user_morale_data.h"
#include "test_folders.h"
#include "world/persistence/career_file.h"

#include <gmock/gmock.h>

using engine::Random;
using engine::Terms;
using testing::AnyOf;
using testing::Contains;
using testing::Not;

namespace
{
class Press : public PressWorld
{
protected:
    using enum PreConferenceType;

    PreConferenceType QuestionBefore(const Fixture& match)
    {
        MatchDayPrePressConference press(match, *home);
        return press.ShowPressConference() ? press.conferenceType : None;
    }
    /// All that may be asked on such a day.
    std::set<PreConferenceType> QuestionsBefore(const Fixture& match)
    {
        std::set<PreConferenceType> asked;
        for (int time = 0; time < 200; ++time)
            asked.insert(QuestionBefore(match));
        asked.erase(None);
        return asked;
    }
    float Fans() const { return user->userMoraleData.fansConfidenceInYou; }
};
}

TEST_F(Press, AFinalComesFirstThenWhatWaitsThenTheFirstLegThenTheMonth)
{
    MatchDayPrePressConference::SetPendingPreMatchQuestion(PressConfQ7, -1);
    EXPECT_EQ(QuestionBefore(NewMatch(FixtureType::Friendly)), None);
    EXPECT_THAT(QuestionBefore(NewMatch(FixtureType::Playoffs)), AnyOf(BigGame, BigGame1));

    DateManager::SetDate(Date(2027, 3, 20));
    const int semiFinal = CompetitionManager::GetRoundCount(CompetitionID::ChampionsLeague) - 1;
    Fixture& firstLeg = Schedule(CompetitionID::ChampionsLeague, semiFinal, -14);
    Fixture& secondLeg = Schedule(CompetitionID::ChampionsLeague, semiFinal);
    DrawTie(firstLeg, secondLeg, away, home);
    End(firstLeg, {3}, {1});
    EXPECT_EQ(QuestionBefore(secondLeg), PressConfQ7);
    EXPECT_EQ(QuestionsBefore(secondLeg), (std::set{PressConf2behindalotQ1, PressConf2behindalotQ2}));
    EXPECT_EQ(QuestionBefore(NewMatch()), General1); // the second match of March
}

TEST_F(Press, NobodyIsAskedAboutADebtThatHeHasPaid)
{
    for (const auto& [warnings, question] : {std::pair(2, PressConfOwnerQ1), {0, None}})
    {
        user->userMessageData.OverdraftWarningsTriggered = static_cast<std::int8_t>(warnings);
        MatchDayPrePressConference::SetPendingPreMatchQuestion(PressConfOwnerQ1, -1);
        EXPECT_EQ(QuestionBefore(NewMatch()) == PressConfOwnerQ1, question == PressConfOwnerQ1) << warnings;
    }
}

TEST_F(Press, NobodyIsAskedAboutAManagerWhoHasCheeredUp)
{
    GiveUser(*home, UserRole::Director);
    for (const float morale : {30.0f, 60.0f})
    {
        home->GetStaffMember(StaffType::Manager)->_morale = morale;
        MatchDayPrePressConference::SetPendingPreMatchQuestion(ManagerMorale, -1);
        EXPECT_EQ(QuestionBefore(NewMatch()) == ManagerMorale, morale < 40) << morale;
    }
}

TEST_F(Press, NobodyIsAskedAboutSomebodyWhoHasGone)
{
    GiveUser(*home, UserRole::Director);
    home->_staffController->_allStaff[static_cast<int>(StaffType::Manager)] = nullptr;
    user->userMoraleData.boardConfidenceInManager = user->userMoraleData.fansConfidenceInManager = 10;
    const int elsewhere = PlayersOf(away)[0]->_pID;
    for (const auto& [question, about] : {std::pair(ManagerMorale, -1),
                                          {SoldFirstStringPlayer, 9999},
                                          {PressConfCanYouKeepStriker, elsewhere},
                                          {PreConferenceType(500), -1}})
    {
        MatchDayPrePressConference::SetPendingPreMatchQuestion(question, about);
        EXPECT_THAT(QuestionsBefore(NewMatch()), testing::IsEmpty());
    }
    MatchDayPrePressConference::SetPendingPreMatchQuestion(SoldFirstStringPlayer, elsewhere);
    EXPECT_EQ(QuestionBefore(NewMatch()), SoldFirstStringPlayer);
}

TEST_F(Press, OnlyAManagerIsAskedAboutHisSelectionAndAnAnsweredQuestionRests)
{
    const Fixture& match = NewMatch();
    Player& struggler = *SideOf(home)._activePlayers[5];
    struggler._seasonStats._matchesPlayed = 1;
    struggler._matchRating[0] = 450;
    user->userMoraleData.fansConfidenceInYou = 20;
    EXPECT_EQ(QuestionsBefore(match), (std::set{PressConfPlayerInTeamPoorLastGame, FansConfInYou}));

    MatchDayPrePressConference press(match, *home);
    while (!press.ShowPressConference() || press.conferenceType == FansConfInYou)
        ;
    EXPECT_THAT(press.GetQuestionText(), testing::HasSubstr(struggler.GetSurnameOnly()));
    press.OnPositiveResponse();
    EXPECT_GT(struggler._morale, 75);
    EXPECT_EQ(QuestionsBefore(match), std::set{FansConfInYou});

    DateManager::SetDate(DateManager::gameDate.AddDays(28));
    EXPECT_THAT(QuestionsBefore(match), Contains(PressConfPlayerInTeamPoorLastGame));
    GiveUser(*home, UserRole::Chairman);
    EXPECT_EQ(QuestionsBefore(match), std::set{FansConfInYou});
}

TEST_F(Press, NoQuestionAndNoGreetingComesAgainBeforeAllOthers)
{
    const auto expectNew = [](const auto& words, auto& latest) {
        EXPECT_EQ(std::ranges::count(latest, words), 0);
        std::ranges::rotate(latest, latest.end() - 1);
        latest.front() = words;
    };
    std::array<std::string, 18> questions;
    std::array<std::string, 15> greetings;
    const SideOfMatch side = End(NewMatch(), {1}, {0});

    const TemporaryFolder folder;
    data->GlobalFilePath = folder.Path().string() + "/";
    engine::Files::Write(data->GlobalFilePath + CareerFile::kFileName, "saidOnMatchDays null");
    CareerFile::Load(); // somebody has altered it
    for (int interview = 0; interview < 46; ++interview)
    {
        const auto [greeting, question] = PressQuestion::General(side);
        expectNew(question, questions);
        expectNew(greeting, greetings);
    }
}

TEST_F(Press, TheQuestionAfterTheMatchFollowsFromHowItWent)
{
    using enum OwnInterview::PlayerManagerPostConferenceType;
    const struct
    {
        Figures ours, theirs;
        float fans;
        OwnInterview::PlayerManagerPostConferenceType asked;
    } cases[] = {
        {{0}, {1}, 25, PostMatchFansBoo},
        {{0}, {1}, 25, Default}, // not twice in four weeks
        {{0, 0, 1}, {1, 7}, 60, PostMatchPoorPerformance},
        {{0, 0}, {2, 5}, 60, PostMatchHeavyDefeat},
        {{0, 0}, {2, 5}, 60, PostMatchHeavyDefeat}, // once more
        {{0, 3, 1}, {1}, 60, PostMatchLossRedCard},
        {{1, 1}, {1, 10}, 60, PostMatchPoorPerformanceNoLoss},
        {{1, 1}, {0, 8}, 60, PostMatchPoorPerformanceButWin},
        {{1}, {0}, 60, PostMatchWinTightGame},
        {{3}, {0}, 60, Default},
        {{2, 3}, {0, 5}, 60, Default}, // as even by the figures as the one goal above
    };
    for (const auto& each : cases)
    {
        user->userMoraleData.fansConfidenceInYou = each.fans;
        OwnInterview interview(End(NewMatch(), each.ours, each.theirs));
        EXPECT_EQ(interview.AskQuestion().answers.All().size(), 4u);
        EXPECT_EQ(interview.conferenceType, each.asked) << &each - cases;
    }
    // Away only the shots count.
    const SideOfMatch hosts = End(NewMatch(), {0, 11}, {1, 3});
    EXPECT_EQ(hosts.GetMatchPoints(), 6);
    EXPECT_EQ(hosts.Opponents().GetMatchPoints(), -8);
}

TEST_F(Press, NobodyCallsAClearResultCloseNorOneGoalARoutNorReadsATableBeforeThereIsOne)
{
    const Staff& manager = *home->GetStaffMember(StaffType::Manager);
    std::set<std::string> ofEvenMatches;
    for (const char* text : {"WinText16", "WinText17", "WinText20", "WinText22", "WinText77", "LoseText17",
                             "LoseText21", "LoseText84", "LoseText85"})
        ofEvenMatches.insert(Terms::Get(std::string("PostMatch") + text));
    for (const auto& [goals, onTarget] : {std::pair(1, 3), {2, 3}})
    {
        const SideOfMatch side = End(NewMatch(), {goals, onTarget}, {0, 2 * goals + 1});
        int even = 0;
        for (int time = 0; time < 100; ++time)
            even += ofEvenMatches.contains(Statements::GetMatchPointsText(side, manager)) +
                    ofEvenMatches.contains(Statements::GetMatchPointsText(side.Opponents(), manager));
        EXPECT_EQ(even > 0, goals == 1);
    }
    const SideOfMatch siege = End(NewMatch(), {2, 12}, {1, 1});
    for (int time = 0; time < 100; ++time)
        EXPECT_THAT(Statements::GetMatchPointsText(siege, manager),
                    Not(AnyOf(Terms::Get("PostMatchWinText40"), Terms::Get("PostMatchWinText75"))));

    away->_leagueRank = 1;
    away->_expectedRank = 9;
    for (const int played : {0, 1})
    {
        away->_leagueInfo.played = played;
        EXPECT_EQ(QuestionsBefore(NewMatch()).contains(PressConfOppGood), played > 0);
    }
}

TEST_F(Press, AManagerHasSixOpeningsAndMostlyAWordOnTheFigures)
{
    const SideOfMatch side = End(NewMatch(), {2, 5}, {1, 3});
    int onFigures = 0;
    const Lines remarks = Statements::GetPotentialMatchStatsStrings(side).onFigures;
    std::map<std::string, int> heardAfter;
    std::string lastRemark;
    for (int match = 0; match < 300; ++match)
    {
        const auto [opening, remark] = Statements::OfManager(side, *home->GetStaffMember(StaffType::Manager));
        const auto [last, isNew] = heardAfter.try_emplace(opening, match);
        EXPECT_TRUE(isNew || match - std::exchange(last->second, match) == 6) << "before all others have been heard";
        EXPECT_NE(remark, std::exchange(lastRemark, remark));
        onFigures += std::ranges::count(remarks.All(), remark);
    }
    EXPECT_EQ(heardAfter.size(), 6u);
    EXPECT_GT(onFigures, 150);
}

TEST_F(Press, FansMindWhenHeTalksUpADefeatAndThePressWhenHeWalksOut)
{
    const Fixture& match = End(NewMatch(), {0, 1}, {1, 4}).fixture;
    const auto fanSays = [&] { return SocialPost::Write(SocialPost::TweetType::fans, match, *home)->text; };
    const auto answer = [&](std::optional<int> answerIdx) {
        PostMatchConference conference(match);
        conference.AskQuestion();
        if (answerIdx)
            conference.ManagerQuestionAnswered(*answerIdx);
        EXPECT_TRUE(conference.OnAdvance());
        EXPECT_FALSE(conference.IsUsersTurn());
    };
    answer(0);
    answer(2);
    EXPECT_EQ(Fans(), 60);
    EXPECT_EQ(fanSays(), Terms::Get("SM_Fan_Loss9"));
    EXPECT_NE(fanSays(), Terms::Get("SM_Fan_Loss9"));
    SocialPost::SetPendingFanTweet(static_cast<SocialPost::PendingFanTweet>(99)); // from a save
    EXPECT_NE(fanSays(), "");
    answer(3);
    EXPECT_LT(Fans(), 57);
    EXPECT_EQ(user->mediaRating, 50);
    answer(std::nullopt);
    EXPECT_EQ(user->mediaRating, 47);
}

TEST_F(Press, NobodyHasFollowedForYearsAClubThatTheUserFounded)
{
    const auto fansSay = [&](const Fixture& match) {
        std::set<std::string> said;
        for (int time = 0; time < 300; ++time)
            said.insert(SocialPost::Write(SocialPost::TweetType::fans, match, *home)->text);
        return said;
    };
    const Fixture &won = End(NewMatch(), {1}, {}).fixture, &lost = End(NewMatch(), {}, {1}).fixture;
    const std::string renews = Utils::StringFormat(Terms::Get("SM_Fan_Win2"), home->_clubName),
                      inherited = Utils::StringFormat(Terms::Get("SM_Fan_Loss4"), home->_clubName);
    EXPECT_TRUE(fansSay(won).contains(renews) && fansSay(lost).contains(inherited));
    user->CustomClub = home->_clubID;
    EXPECT_FALSE(fansSay(won).contains(renews) || fansSay(lost).contains(inherited));
}

TEST_F(Press, ThePressPostsAnotherHeadlineThanStoodBesideTheResult)
{
    const Fixture& match = End(NewMatch(), {1}, {1}).fixture;
    for (int time = 0; time < 50; ++time)
    {
        const std::string shown = SocialPost::GetPotentialPressTweetHeadlines(match, *home).Any();
        EXPECT_NE(SocialPost::Write(SocialPost::TweetType::press, match, *home)->text, shown);
    }
}

TEST_F(Press, PeopleSpeakOnlyOfWhatIsTheirs)
{
    const SideOfMatch hosts = End(NewMatch(), {0}, {1});
    for (int hurt = 11; hurt < 15; ++hurt)
        PlayersOf(home)[hurt]->_injuryIndex = 0;
    EXPECT_THAT(Statements::GetPotentialMatchStatsStrings(hosts).onFigures.All(),
                Contains(Terms::Get("MatchStatsText100")));
    EXPECT_THAT(Statements::GetPotentialMatchStatsStrings(hosts.Opponents()).onFigures.All(),
                Not(Contains(Terms::Get("MatchStatsText82"))));

    // One who was taken off can't complain that he wasn't picked.
    for (Player* player : PlayersOf(home))
        player->_squadStatus = SquadStatus::Surplus;
    Player*& place = SideOf(home)._activePlayers[4];
    std::exchange(place, PlayersOf(home)[20])->_squadStatus = SquadStatus::FirstString;
    for (int time = 0; time < 20; ++time)
        EXPECT_FALSE(SocialPost::Write(SocialPost::TweetType::player, hosts.fixture, *home));

    for (const StaffType seat : {StaffType::HeadCoach, StaffType::AssistantManager1, StaffType::AssistantManager2})
        home->_staffController->Fire(home->GetStaffMember(seat));
    EXPECT_FALSE(SocialPost::Write(SocialPost::TweetType::staff, hosts.fixture, *home)) << "nobody is in post";

    away->_staffController->_allStaff.fill(nullptr);
    PostMatchConference conference(hosts.fixture);
    conference.OnAdvance();
    EXPECT_EQ(conference.AskQuestion().words.first, Lines::Of("PostMatchNobodyCame", away->_clubName));
    EXPECT_EQ(conference.Statement().first, "");
}

TEST_F(Press, TheVerdictOpensWithAsMuchPraiseAsTheResultAllowsAndEndsWithANewComplaint)
{
    for (const auto& [goalsAgainst, opening] : {std::pair(2, "+++--"), {3, "++---"}, {4, "+----"}})
    {
        const SideOfMatch side = End(NewMatch(), {3, 5}, {goalsAgainst, 9});
        SideOf(home)._stats._possession = 60;
        std::string signs;
        for (const MatchReview::Remark& remark : MatchReview::Feedback(side, 5))
            signs += remark.isPraise ? '+' : '-';
        EXPECT_EQ(signs, opening);

        std::string lastTime;
        for (int match = 0; match < 20; ++match)
        {
            const std::string complaint = MatchReview::Feedback(side, 4).back().text;
            EXPECT_NE(complaint, std::exchange(lastTime, complaint));
        }
    }
}

TEST_F(Press, WhatHasBeenSaidIsNotNewInOtherWords)
{
    std::ptrdiff_t last = -1;
    for (int time = 0; time < 20; ++time)
    {
        Lines remarks;
        for (const char* term : {"AsstManagerGen1", "AsstManagerGen2"}) // each in ten wordings
            remarks.AddInAnyWording(term);
        const std::ptrdiff_t remark = std::ranges::find(remarks.All(), remarks.Any()) - remarks.All().begin();
        EXPECT_NE(remark, std::exchange(last, remark));
    }
}

TEST_F(Press, TheVerdictIsTrueOfTheMatch)
{
    const auto says = [](const SideOfMatch& side, const std::string& term, const std::string& name = {}) {
        engine::Random::Script(std::vector<double>(100, 0)); // the first wording of everything
        const MatchReview::Remarks remarks = MatchReview::AllRemarks(side);
        engine::Random::Script({});
        return std::ranges::count(remarks.criticism.All(), Lines::Of(term, name)) > 0;
    };
    const SideOfMatch defeat = End(NewMatch(), {0}, {1});
    MatchSquad::Players& players = SideOf(home)._activePlayers;

    // Nobody who has given away a dozen free kicks is too nice.
    for (Player* player : PlayersOf(home))
        player->_aggression = 40;
    for (const auto& [fouls, isTooNice] : {std::pair(12, true), {13, false}})
    {
        players[5]->_lastMatchStats._fouls = fouls;
        EXPECT_EQ(says(defeat, "PMFAggressionNeg"), isTooNice);
        EXPECT_NE(says(defeat, "PMFFoulsNeg"), isTooNice);
    }

    // An injury doesn't make a man tired.
    players[7]->_fitness = 40;
    for (const int injury : {-1, 0})
    {
        players[7]->_injuryIndex = injury;
        EXPECT_EQ(says(defeat, "PMFFitnessIndNeg", players[7]->GetSurnameOnly()), injury < 0);
    }

    // Whoever was out of his position is named, however well he played there.
    players[10]->_position = PlayingPosition::CB;
    players[10]->_matchRating[0] = 860;
    EXPECT_TRUE(says(defeat, "AssistantPlayerOOP", players[10]->GetSurnameOnly()));
}

TEST_F(Press, ATeamTalkThatSuitsTheHalfSendsThePlayersOutFresher)
{
    using enum TeamTalk::ToneOptions;
    MatchEngine match;
    Start(match, NewMatch());
    Player &ours = *SideOf(home)._activePlayers[3], &theirs = *SideOf(away)._activePlayers[3];
    for (const auto& [tone, strength] :
         {std::pair(positive, 7.2f), {realistic, 13.2f}, {honest, 14.4f}, {critical, 14.4f}})
    {
        ours._fitness = theirs._fitness = 70;
        TeamTalk talk(match);
        talk.selectedTone = tone;
        talk.selectedDefence = 4;
        talk.GetIntroSpeechAndAddEffect();
        talk.GetAttackDefenceSpeechAndAddEffect();
        talk.ApplyTeamTalkChanges();
        talk.Skip(); // a second press
        EXPECT_NEAR(ours._fitness, 70 + 28 / 25.0f * strength / 3, 0.01f);
        EXPECT_NEAR(theirs._fitness, 70 + 28 / 25.0f * 4, 0.01f);
        EXPECT_EQ(match.halfTimeTeamTalkDefendingBoost, DiarySession::defendingSetPlays);
    }

    // The keeper is the second worst, but it is the star who is off his game that needs a word.
    MatchSquad::Players& side = SideOf(home)._activePlayers;
    for (Player* player : side)
        player->_matchRating[0] = 700;
    side[0]->_overall = side[6]->_overall = 90;
    for (const auto& [slot, mark] : {std::pair(9, 850), {6, 640}, {0, 600}, {2, 500}})
        side[slot]->_matchRating[0] = mark;
    side[4] = nullptr;
    EXPECT_THAT(TeamTalk(match).individualPlayerQuestions, testing::ElementsAre(side[9], side[6], side[2]));
    EXPECT_THAT(TeamTalk(match).GetIndividualSpeech(), testing::Not(testing::HasSubstr("keep going")));
    side[6]->_matchRating[0] = side[0]->_matchRating[0] = 720;
    Random::Script({0}); // the first wording
    EXPECT_THAT(TeamTalk(match).GetIndividualSpeech(), testing::HasSubstr("keep going")) << "a good half by all";
    side[6]->_matchRating[0] = 640;
    side[0]->_matchRating[0] = 600;

    // Nobody is judged by a half that he watched from the bench.
    match._matchTicks = 450;
    Player* comingOn = SideOf(home)._reserves.at(1);
    match.DoSubstitution(0, 2, comingOn);
    ASSERT_EQ(side[2], comingOn);
    comingOn->_matchRating[0] = 500;
    EXPECT_THAT(TeamTalk(match).individualPlayerQuestions, testing::ElementsAre(side[9], side[6], side[0]));
}
