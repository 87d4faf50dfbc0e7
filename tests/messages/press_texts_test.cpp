#include "competitions/cups/two_legged_tie.h"
#include "engine/storage/files.h"
#include "match/talk/half_time_remarks.h"
#include "match/talk/match_review.h"
#include "match/talk/round_at_stake.h"
#include "match/talk/team_talk.h"
#include "messages/press/post_match_conference.h"
#include "messages/press/pre_match_conference.h"
#include "messages/press_question.h"
#include "messages/press_world.h"
#include "messages/well_written.h"
#include "squad/morale/user_morale_data.h"
#include "squad/spoken_name.h"

#include <nlohmann/json.hpp>
#include <regex>

using engine::Random;
using engine::Terms;

namespace
{
/// Listens to all that is said on match day.
class MatchDayTalk : public PressWorld
{
protected:
    void Hear(const std::string& words) { _heard.insert(words); }
    void Hear(const std::vector<std::string>& all) { _heard.insert(all.begin(), all.end()); }
    void Hear(const PressSpeech& speech) { Hear(std::vector{speech.first, speech.second}); }

    static bool IsMadeFrom(std::string_view words, const std::vector<std::string>& pieces)
    {
        return std::ranges::all_of(pieces, [&](const std::string& piece) { return words.find(piece) != words.npos; });
    }
    bool WasHeard(const std::string& term) const
    {
        static const std::regex kPlace(R"(\{\d[^{}]*(\{[^{}]*\}[^{}]*)*\})");
        const std::string& text = Terms::Get(term);
        const std::vector<std::string> pieces(std::sregex_token_iterator(text.begin(), text.end(), kPlace, -1), {});
        return _heard.contains(text) ||
               std::ranges::any_of(_heard, [&](const std::string& words) { return IsMadeFrom(words, pieces); });
    }

    /// Nothing that was said lacked its text or a value, and all that has been written was said.
    void ExpectAllOf(std::initializer_list<const char*> files, const std::regex& butNot = std::regex("^$")) const
    {
        EXPECT_EQ(Terms::Missing(), _missingBefore);
        for (const std::string& words : _heard)
            EXPECT_TRUE(words.empty() || IsWellWritten(words));
        for (const std::string file : files)
        {
            const auto terms =
                nlohmann::json::parse(engine::Files::ReadText(engine::Files::Shipped("terms/en-GB/" + file)));
            for (const auto& term : terms.items())
                EXPECT_TRUE(std::regex_search(term.key(), butNot) || WasHeard(term.key())) << term.key();
        }
    }

    /// Any kind of day, the best and the worst far more often than in life.
    void ShakeUp(Club& club)
    {
        const auto either = [](int low, int high) { return Random::Between(0, 1) ? low : high; };
        const int mark = Random::Between(300, 900), mood = either(20, 90), character = either(20, 85),
                  style = either(1, 2);
        const int fitness = either(40, 90), sharpness = either(70, 95), injury = either(-1, 0);
        for (Player* player : PlayersOf(&club))
        {
            player->_matchRating[0] = mark + Random::Between(0, 100);
            player->_overall = either(60, 75);
            player->_morale = mood;
            player->_fitness = fitness;
            player->_matchSharpness = sharpness;
            player->_personality = player->_behaviour = player->_aggression = character;
            player->_preferredPlaystyle = style;
            const bool hasStarted = SideOf(&club).PlayerIndex(player) >= 0;
            player->_injuryIndex = !hasStarted && Random::Between(0, 3) ? injury : -1;
            player->_squadStatus = SquadStatus::FirstString;
            player->_lastClubMatchStartTime = hasStarted ? 0 : either(-1, 3000);
            PlayerMatchStats& his = player->_lastMatchStats;
            his._goals = Random::Between(0, 9) ? 0 : either(1, 2);
            his._shots = either(2, 6);
            his._successfulPasses = 20;
            his._failedPasses = either(1, 10);
            his._fouls = either(0, 2);
            his._yellowCards = either(0, 1);
        }
        MatchStats& stats = SideOf(&club)._stats;
        stats._shotsOnTarget = stats._goals + Random::Between(0, either(6, 16));
        stats._shotsOffTarget = Random::Between(0, 3) ? Random::Between(0, 5) : 15;
        stats._expectedGoals = either(0, 2);
        stats._possession = Random::Between(30, 70);
        stats._successfulPasses = 100;
        stats._failedPasses = either(10, 60);
        Staff& manager = *club.GetStaffMember(StaffType::Manager);
        manager._morale = either(30, 80);
        manager._attribute1 = manager._attribute2 = manager._attribute3 = manager._attribute4 = manager._attribute5 =
            manager._rating = either(40, 95);
        club._leagueRank = 20;
        club._expectedRank = 1;
    }

    void HearInterviews(const Fixture& match)
    {
        PostMatchConference conference(match);
        do
        {
            std::optional<PressQuestion> question = conference.AskQuestion();
            if (!conference.IsUsersTurn())
            {
                Hear(question->words);
                Hear(conference.Statement());
                continue;
            }
            for (; question;
                 question = conference.ManagerQuestionAnswered(Random::Below(0, std::ssize(question->answers.All()))))
            {
                Hear(question->words);
                Hear(question->answers.All());
            }
        } while (conference.OnAdvance());
    }

    void HearPosts(const SideOfMatch& side)
    {
        using enum SocialPost::TweetType;
        for (const auto writer : {press, fans, player, staff})
            if (const auto post = SocialPost::Write(writer, side.fixture, side.Us()))
                Hear(std::vector{post->handle, post->name, post->text});
        const auto [praise, criticism] = MatchReview::AllRemarks(side);
        Hear(praise.All());
        Hear(criticism.All());
    }

    void HearDressingRoom(MatchEngine& match)
    {
        using enum HalfTimeRemark::MsgType;
        for (const auto speaker : {manager, assistant, sportsScientist})
            Hear(HalfTimeRemark::AllThatFit(speaker, SideOf(home), SideOf(away), *match._activeFixture).All());
        TeamTalk talk(match);
        talk.selectedTone = Random::UpTo(TeamTalk::ToneOptions::critical);
        talk.selectedPlayerFocus = Random::UpTo(TeamTalk::PlayerFocusOptions::criticise);
        talk.selectedAttack = talk.selectedDefence = Random::Between(0, 4);
        Hear({talk.GetIntroSpeechAndAddEffect(), talk.GetAttackDefenceSpeechAndAddEffect(), talk.GetIndividualSpeech(),
              TeamTalk::GetClosingSpeech()});
    }

    std::set<std::string> _heard;
    const std::set<std::string, std::less<>> _missingBefore = Terms::Missing();
};
}

TEST_F(MatchDayTalk, EveryQuestionBeforeTheMatchIsAskedAndEveryAnswerGiven)
{
    const Fixture& match = NewMatch();
    constexpr UserRole kRoles[] = {UserRole::Director, UserRole::Chairman, UserRole::Manager};
    for (int time = 0; time < 90; ++time) // until every wording has been heard
        for (const PreConferenceType kind : engine::MembersOf<PreConferenceType>())
        {
            if (kind == PreConferenceType::None)
                continue;
            const UserRole role = kRoles[time % 3];
            GiveUser(*home, role);
            MatchDayPrePressConference press(match, *home);
            MatchDayPrePressConference::SetPendingPreMatchQuestion(kind, PlayersOf(home)[3]->_pID);
            user->userMessageData.OverdraftWarningsTriggered = kind == PreConferenceType::PressConfOwnerQ1 ? 2 : 3;
            const bool isOnDefeat =
                kind == PreConferenceType::PressConfTeamLostLast || kind == PreConferenceType::PressConfQ2;
            user->userMessageData.currentStreak = isOnDefeat ? -1 : 0;
            home->GetStaffMember(StaffType::Manager)->_morale = kind == PreConferenceType::ManagerMorale ? 30 : 70;
            const bool isAsked = press.ShowPressConference() && press.conferenceType == kind;
            EXPECT_TRUE(isAsked || role == UserRole::Manager) << engine::NameOf(kind);
            if (!isAsked)
                continue;
            Hear({press.GetIntroText(), press.GetQuestionText(), press.GetPositiveBtnText(), press.GetNegativeBtnText(),
                  press.GetNeutralBtnText(), press.GetFinishText()});
            press.OnPositiveResponse();
            press.OnNegativeResponse();
            press.OnNeutralResponse();
        }
    ExpectAllOf({"press_before.json"});
}

TEST_F(MatchDayTalk, EveryStatementPostAndRemarkHasItsDay)
{
    MatchEngine engine;
    Start(engine, NewMatch());
    std::swap(SideOf(home)._activePlayers[2], SideOf(home)._activePlayers[10]); // out of position
    home->_squadController->StoreMatchLineup();
    home->_seasonStats.played = 20;
    std::vector<Fixture*> lastSix;
    for (int daysAgo = 5; daysAgo >= 0; --daysAgo)
        lastSix.push_back(&Schedule(OurLeague(), 1, -daysAgo));
    Schedule(OurLeague(), 1, 7); // some of them speak of the next match

    for (int day = 0; day < 6000; ++day)
    {
        GiveUser(*home, day % 2 ? UserRole::Director : UserRole::Manager);
        user->mediaRating = Random::Between(25, 60);
        user->userMoraleData.boardConfidenceInYou = 40;
        user->userMoraleData.fansConfidenceInYou = Random::Between(25, 60);
        user->userMessageData.PostMatchFansBooTriggered = 0;
        user->userMessageData.LastMatchMeddlingCost = 4;
        const bool isOnARun = Random::Between(0, 3) == 0;
        for (Fixture* earlier : lastSix)
            End(*earlier, {isOnARun && earlier != lastSix.front() ? 2 : 0}, {1});
        const auto figures = [] { return Figures{Random::Between(0, 3), 0, Random::Between(0, 4) == 0}; };
        const Figures ours = figures(), theirs = figures();
        const SideOfMatch side = End(*lastSix.back(), ours, theirs);
        ShakeUp(*home);
        ShakeUp(*away);

        HearInterviews(side.fixture);
        Random::Script({0}); // the press wants more
        const PressQuestion followUp = OwnInterview(side).AskFollowUpQuestion().value();
        Hear(followUp.words);
        Hear(followUp.answers.All());
        HearPosts(side);
        if (day % 4 == 0)
            HearDressingRoom(engine);
    }
    // Not the words of cup ties, which have the next test, nor those of a club without staff, nor the screen's labels.
    ExpectAllOf({"press_after.json", "match_posts.json", "half_time.json"},
                std::regex(R"((Final|Semi|KOCup|Leg|Through|Out|Pens)\d$|NobodyCame|^Talk|^Tie)"));
}

TEST_F(MatchDayTalk, TheAssistantNamesThePoorestOutfieldPlayerOrNobody)
{
    const Fixture& match = NewMatch();
    const auto remarks = [&] {
        using enum HalfTimeRemark::MsgType;
        return HalfTimeRemark::AllThatFit(assistant, SideOf(home), SideOf(away), match).All();
    };
    MatchSquad::Players& players = SideOf(home)._activePlayers;
    for (Player* player : players)
        player->_matchRating[0] = 700;
    players[0]->_matchRating[0] = 300;
    players[6]->_matchRating[0] = 600;
    EXPECT_EQ(remarks().size(), 2) << "neither the goalkeeper nor one who gets by";
    players[6]->_matchRating[0] = 599;
    EXPECT_EQ(remarks().size(), 5);

    GiveUser(*home, UserRole::Manager);
    int named = 0;
    std::string last;
    for (int time = 0; time < 300; ++time)
    {
        const std::string remark = HalfTimeRemark::ForUser(SideOf(home), SideOf(away), match).front().text;
        EXPECT_NE(remark, std::exchange(last, remark));
        named += remark.find(SpokenName(*players[6])) != std::string::npos;
    }
    EXPECT_NEAR(named, 300 * 3 / 5, 40);
}

TEST_F(MatchDayTalk, AtHalfTimeOfASecondLegTheTieCounts)
{
    Fixture& first = Schedule(OurLeague(), 1, -7);
    End(first, {0}, {3});
    Fixture& second = NewMatch();
    second._fixtureType = FixtureType::Playoffs;
    second._replay = first._gameID;
    second.SetClubs(first._awayTeam, first._homeTeam);
    ASSERT_TRUE(second.IsSecondLegMatch());
    MatchSquad &visitors = SideOf(first._homeTeam), &hosts = SideOf(first._awayTeam);
    visitors._club = first._homeTeam;
    hosts._club = first._awayTeam;
    for (const auto& [scored, words] : {std::pair(0, "TieGoingOut"), {1, "TieGoingOut"}, {3, "TieLevel"}})
    {
        visitors._stats._goals = scored;
        hosts._stats._goals = 0;
        EXPECT_STREQ(HalfTimeRemark::OnTie(visitors, hosts, second), words) << scored;
    }
    visitors._stats._goals = 4;
    EXPECT_EQ(HalfTimeRemark::OnTie(visitors, hosts, second), nullptr) << "the score tells the same story";
    visitors._stats._goals = 1;
    EXPECT_STREQ(HalfTimeRemark::OnTie(hosts, visitors, second), "TieGoingThrough");
}

TEST_F(MatchDayTalk, TheSecondManagerOpensWithWordsThatNobodyHasSaidNotEvenTheUser)
{
    const Fixture& match = End(Schedule(OurLeague(), 1), {1}, {1}).fixture;
    user->mediaRating = 150; // the press always wants more
    for (int time = 0; time < 1000; ++time)
    {
        GiveUser(*home, time % 2 ? UserRole::Manager : UserRole::Director);
        PostMatchConference conference(match);
        std::set<std::string> heard;
        const auto hear = [&](const std::string& words) {
            EXPECT_TRUE(words.empty() || heard.insert(words).second) << words;
        };
        do
        {
            std::optional<PressQuestion> question = conference.AskQuestion();
            if (conference.IsUsersTurn())
                for (int answer = 0; question; answer = time / 2 % 2)
                {
                    hear(question->answers.All()[answer]);
                    question = conference.ManagerQuestionAnswered(answer);
                }
            else
                hear(conference.Statement().first);
        } while (conference.OnAdvance());
    }
}

TEST_F(MatchDayTalk, ManagersKnowWhatTheRoundMeans)
{
    using enum CompetitionID;
    const auto last = [](CompetitionID cup) { return CompetitionManager::GetRoundCount(cup); };
    for (int round = 1; round <= 5; ++round) // a play-off of six clubs
        Schedule(EnglandLeague5_Playoff, round);
    enum Leg { Only, First, Second };
    const struct
    {
        CompetitionID competition;
        int round;
        Leg leg;
        Figures hosts, visitors; // before a second leg the visitors have won 2-0
        std::string hostsSay, visitorsSay;
        int texts = 2;
    } cases[] = {
        {EnglandCup2, 2, Only, {1}, {0}, "WinKOCup", "LossKOCup", 3},
        {EnglandCup2, last(EnglandCup2), Only, {.penalties = 3}, {.penalties = 4}, "LossCupFinal", "WinCupFinal"},
        {ChampionsLeague, last(ChampionsLeague), Only, {1}, {0}, "WinCLFinal", "LossCLFinal"},
        {EuropaLeague, last(EuropaLeague), Only, {1}, {0}, "WinEurFinal", "LossEurFinal"},
        {ChampionsLeague, last(ChampionsLeague) - 1, First, {1}, {0}, "WinFirstLeg", "LossFirstLeg"},
        {ChampionsLeague, last(ChampionsLeague) - 1, Second, {1}, {0}, "LossSemi", "WinSemi", 3},
        {ChampionsLeague,
         last(ChampionsLeague) - 2,
         Second,
         {3, 3, 0, 5},
         {1, 3, 0, 4},
         "SecondLegThrough",
         "SecondLegOut"},
        {EnglandLeague2_Playoff, 1, First, {1}, {1}, "DrawFirstLeg", "DrawFirstLeg"},
        {EnglandLeague2_Playoff, 2, Only, {1}, {0}, "WinPlayOffFinal", "LossPlayOffFinal"},
        {EnglandLeague5_Playoff, 2, Only, {1}, {0}, "WinKOCup", "LossKOCup", 3},
        {EnglandLeague5_Playoff, 5, Only, {1}, {0}, "WinPlayOffFinal", "LossPlayOffFinal"},
        {OurLeague(), 1, Only, {.penalties = 3}, {.penalties = 2}, "WinPens", "LosePens"},
    };
    const auto expectToHear = [&](const SideOfMatch& side, const std::string& stem, int texts) {
        _heard.clear();
        for (int time = 0; time < 40; ++time)
            Hear(Statements::OfManager(side, *side.Us().GetStaffMember(StaffType::Manager)).first);
        EXPECT_EQ(std::ssize(_heard), texts) << stem;
        for (int number = 1; number <= texts; ++number)
            EXPECT_TRUE(WasHeard("PostMatch" + stem + std::to_string(number))) << stem << ": " << *_heard.begin();
        ExpectAllOf({});
    };
    const auto play = [&](CompetitionID competition, int round, Leg leg, Figures hosts, Figures visitors) {
        Fixture& match = Schedule(competition, round);
        if (leg == First)
            DrawTie(match, Schedule(competition, round, 7), home, away);
        if (leg == Second)
        {
            Fixture& firstLeg = Schedule(competition, round, -7);
            DrawTie(firstLeg, match, away, home);
            End(firstLeg, {2}, {0});
        }
        return End(match, hosts, visitors);
    };
    for (const auto& each : cases)
    {
        const SideOfMatch hosts = play(each.competition, each.round, each.leg, each.hosts, each.visitors);
        expectToHear(hosts, each.hostsSay, each.texts);
        expectToHear(hosts.Opponents(), each.visitorsSay, each.texts);
    }

    // Half of a final decides nothing.
    CompetitionManager::GetCupByID(EnglandCup2)->_rounds.back()._roundType = CupData::RoundType::TwoLeg;
    expectToHear(play(EnglandCup2, last(EnglandCup2), First, {2}, {0}), "WinFirstLeg", 2);
    expectToHear(play(EnglandCup2, last(EnglandCup2), Second, {1}, {0}), "LossCupFinal", 2);

    const auto expectItMeant = [&](const SideOfMatch& side, const std::string& term) {
        EXPECT_EQ(RoundAtStake::WhatItMeant(side),
                  term.empty() ? ""
                               : Lines::Of(term, side.Us()._clubName,
                                           CompetitionManager::GetCompetitionName(side.fixture._compID)));
    };
    const SideOfMatch promoted = play(EnglandLeague2_Playoff, 2, Only, {1}, {0});
    expectItMeant(promoted, "MeantPromotion");
    expectItMeant(promoted.Opponents(), "MeantNoPromotion");
    expectItMeant(play(EnglandLeague5_Playoff, 2, Only, {1}, {0}), "MeantNextPlayOff");
    away->_tier = 2;
    const SideOfMatch safe = play(GermanyLeague1_Playoff, 1, Second, {3}, {0});
    expectItMeant(safe, "MeantSafety");
    expectItMeant(safe.Opponents(), "MeantNoPromotion");
    expectItMeant(play(GermanyLeague1_Playoff, 1, Second, {1}, {0}), "MeantRelegation");
    expectItMeant(play(ChampionsLeague, last(ChampionsLeague), Only, {.penalties = 3}, {.penalties = 4}),
                  "MeantLostFinal");
    expectItMeant(play(ChampionsLeague, last(ChampionsLeague) - 1, First, {1}, {0}), "");
    expectItMeant(play(EnglandSuperCup, 1, Only, {1}, {0}), "MeantCup");
    expectItMeant(play(OurLeague(), 1, Only, {1}, {0}), "");
}
