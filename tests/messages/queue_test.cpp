#include "messages/ticker_tape_list.h"

#include "show/dialogues.h"
#include "world/small_world.h"

namespace
{
class DialogueQueue : public SmallWorld
{
protected:
    using Kind = TickerTapePanelType;
    using Kinds = std::vector<Kind>;

    DialogueQueue()
    {
        GiveUser(club, UserRole::Director);
        TickerTapeList::StartNewJob();
        Show::DialogueState.Answer([this] { return popUp; });
        Show::Dialogue.Answer([this](const TickerTapeEntry& entry) {
            shown.push_back(entry.panelType);
            popUp = DialoguePopUpState::Showing;
            return true;
        });
    }
    ~DialogueQueue() override
    {
        Show::DialogueState.Answer({});
        Show::Dialogue.Answer({});
        for (auto* cue :
             {&Show::TurnOfDailyReward, &Show::TurnOfHeadline, &Show::IsCalendarActive, &Show::IsSchedulingTraining})
            cue->Answer({});
    }

    void Say(Kind kind, int delay = 0, int param1 = -1, int param2 = -1)
    {
        TickerTapeList::NewMessage(&manager, kind, "", "ButtonOkay", delay, param1, param2);
    }
    /// The user reads all that comes.
    Kinds ReadAll()
    {
        do
        {
            popUp = DialoguePopUpState::Closed;
            TickerTapeList::ShowNextMessage();
        } while (popUp == DialoguePopUpState::Showing);
        popUp = DialoguePopUpState::Absent;
        return std::exchange(shown, {});
    }

    Club& club = AddClub(1);
    Staff& manager = AddStaff(7, &club, StaffType::Manager);
    DialoguePopUpState popUp = DialoguePopUpState::Absent;
    Kinds shown;
};
}

TEST_F(DialogueQueue, UrgentWordsComeFirstAndDelayedOnesOnTheirDay)
{
    popUp = DialoguePopUpState::Closed;
    Say(Kind::ManagerThanks);
    EXPECT_EQ(shown, Kinds{Kind::ManagerThanks}) << "at once, as nobody else is speaking";
    Say(Kind::ManagerAwayTrip, 3);
    Say(Kind::SquadMoraleHigh);
    Say(Kind::TalkToManagerIntro, -1);
    Say(Kind::ManagerNothing, -1);
    Say(Kind::TalkToManagerIntro);
    TickerTapeList::NewMessage(static_cast<Player*>(nullptr), Kind::PlayerUnhappy, "", "ButtonOkay");
    EXPECT_EQ(ReadAll(),
              (Kinds{Kind::ManagerThanks, Kind::ManagerNothing, Kind::TalkToManagerIntro, Kind::SquadMoraleHigh}));

    TickerTapeList::AdvanceDay();
    TickerTapeList::AdvanceDay();
    EXPECT_EQ(ReadAll(), Kinds{});
    TickerTapeList::AdvanceDay();
    EXPECT_EQ(ReadAll(), Kinds{Kind::ManagerAwayTrip});
}

TEST_F(DialogueQueue, ThePopUpsOfTheHubTakeTurns)
{
    bool strip = true, reward = true, headline = true, planning = true;
    int headlinesAsked = 0;
    Show::IsCalendarActive.Answer([&] { return strip; });
    Show::IsSchedulingTraining.Answer([&] { return planning; });
    Show::TurnOfDailyReward.Answer([&] { return reward; });
    Show::TurnOfHeadline.Answer([&] { return ++headlinesAsked, headline; });
    Say(Kind::ManagerThanks);
    Say(Kind::CoachCancelDayOff);
    Say(Kind::CoachTrainingAmend);

    for (bool* inTheWay : {&strip, &reward, &headline})
    {
        EXPECT_EQ(ReadAll(), Kinds{});
        EXPECT_EQ(headlinesAsked, inTheWay == &headline ? 1 : 0);
        *inTheWay = false;
    }
    EXPECT_EQ(ReadAll(), (Kinds{Kind::CoachTrainingAmend, Kind::CoachCancelDayOff}));
    planning = false;
    EXPECT_EQ(ReadAll(), Kinds{Kind::ManagerThanks});
}

TEST_F(DialogueQueue, NobodyNags)
{
    const auto mayInWeek = [](int week) {
        DateManager::SetDate(Date(2026, 6, 6).AddDays(7 * week));
        return TickerTapeList::CanShowMessage(Kind::ManagerUpgradeRequest);
    };
    ASSERT_TRUE(mayInWeek(10));
    Say(Kind::ManagerUpgradeRequest);
    Say(Kind::ManagerThanks);
    EXPECT_FALSE(mayInWeek(30)) << "it still waits";
    EXPECT_TRUE(TickerTapeList::CanShowMessage(Kind::ManagerThanks));
    ReadAll();
    EXPECT_FALSE(mayInWeek(22));
    EXPECT_TRUE(mayInWeek(23));
    user->userMessageData.PrepareNewSeason();
    EXPECT_TRUE(mayInWeek(1));

    Say(Kind::SSSquadAdvice);
    ReadAll();
    EXPECT_FALSE(TickerTapeList::CanShowMessage(Kind::SSSquadAdvice));
    mayInWeek(5);
    EXPECT_TRUE(TickerTapeList::CanShowMessage(Kind::SSSquadAdvice));
}

TEST_F(DialogueQueue, MattersThatHavePassedAreWithdrawn)
{
    Player& player = AddPlayer(5, &club);
    Say(Kind::ManagerThanks, 0, 1, 5);
    Say(Kind::ManagerThanks, 0, 2, 6);
    TickerTapeList::RemoveEntriesOfType(Kind::ManagerThanks, -1, 5, -1);
    TickerTapeList::ClearPendingTickerTapeWithParam(Kind::ManagerThanks, -1);
    ASSERT_EQ(TickerTapeList::tickerMessages.size(), 1u);

    TickerTapeList::ShowWarning(&club, "Not for sale", &player);
    TickerTapeList::ShowWarning(&club, "Not for sale", &player);
    TickerTapeList::ShowWarning(&player, "Not now");
    TickerTapeList::RemoveEntriesFromStaff(&manager);
    TickerTapeList::RemoveEntriesFromPlayer(&player);
    EXPECT_EQ(ReadAll(), Kinds{Kind::GenericWarningPlayer});
}

TEST_F(DialogueQueue, ItsFileIsReadInAnyOrderAndRefusedWhenDamaged)
{
    TickerTapeList::Load(
        R"({"$values":[{"param2":4,"clubID":-1,"playerID":-1,"agent":-1,"staffID":7,"panelType":36}]})");
    const TickerTapeEntry entry = TickerTapeList::tickerMessages.at(0);
    EXPECT_EQ(entry.GetMsgStaff(), &manager);
    EXPECT_EQ(std::tuple(entry.panelType, entry.param1, entry.param2), std::tuple(Kind::ManagerThanks, 0, 4));

    for (const char* damaged : {R"({"$values":[{"panelType":535}]})", R"({"$values":[{"delay":"x"}]})", R"({"$val)"})
        EXPECT_ANY_THROW(TickerTapeList::Load(damaged)) << damaged;
    EXPECT_EQ(TickerTapeList::tickerMessages.size(), 1u);
    TickerTapeList::Load(std::nullopt);
    EXPECT_TRUE(TickerTapeList::tickerMessages.empty());
}

TEST_F(DialogueQueue, WhatAnOlderGameToldOfSeveralPlayersAtOnceIsToldOfEach)
{
    for (const int number : {5, 6})
        AddPlayer(number, &club);
    for (const Kind kind : {Kind::SportsScientistPlayerFitnessLow, Kind::PlayerInjured1, Kind::InjuredOnDuty})
    {
        for (Player* player : club._squadController->GetPlayers())
            player->_injuryIndex = kind == Kind::SportsScientistPlayerFitnessLow ? -1 : 1;
        TickerTapeList::Load(fmt::format(
            R"({{"$values":[{{"staffID":7,"playerID":-1,"clubID":-1,"agent":-1,"panelType":{},"stringParam":"5,6,"}}]}})",
            static_cast<int>(kind)));
        EXPECT_EQ(ReadAll(), Kinds(2, kind));
    }
}
