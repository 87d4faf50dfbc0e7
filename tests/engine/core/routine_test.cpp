#include "engine/core/routine.h"

#include <gmock/gmock.h>

using namespace engine;
using testing::ElementsAre;

namespace
{
class Routines : public testing::Test
{
protected:
    ~Routines() override
    {
        RoutineClock::SkipSeconds(false);
        owner.StopRoutines();
        EXPECT_EQ(RoutineClock::RunningCount(), 0u);
    }

    void Frame(double seconds = 0.5)
    {
        RoutineClock::BeginFrame(seconds);
        RoutineClock::ResumeWaiting();
        diary.push_back("|");
        RoutineClock::EndFrame();
    }
    void Frames(int count)
    {
        while (count-- > 0)
            Frame();
    }
    void Note(std::string what) { diary.push_back(std::move(what)); }

    RoutineOwner owner;
    std::vector<std::string> diary;
};

struct OnExit
{
    std::function<void()> act;
    ~OnExit() { act(); }
};
}

TEST_F(Routines, WaitsLastAsLongAsTheySay)
{
    bool loaded = false;
    owner.StartRoutine([&]() -> Routine {
        Note("start");
        co_await NextFrame();
        Note("next");
        co_await engine::Frames(2);
        Note("two later");
        co_await Seconds(0.9);
        Note("a second");
        co_await Until([&] { return loaded; });
        Note("loaded");
    });
    Note("started");
    Frames(6);
    loaded = true;
    Frames(1);
    EXPECT_THAT(diary, ElementsAre("start", "started", "next", "|", "|", "two later", "|", "|", "a second", "|", "|",
                                   "loaded", "|"));
}

TEST_F(Routines, EndOfFrameComesLastInTheOrderOfStarting)
{
    const auto twice = [this](std::string name) -> Routine {
        co_await EndOfFrame();
        Note(name);
        co_await EndOfFrame();
        Note(name + " again");
    };
    owner.StartRoutine(twice("a"));
    owner.StartRoutine(twice("b"));
    Frames(2);
    EXPECT_THAT(diary, ElementsAre("|", "a", "b", "|", "a again", "b again"));
}

TEST_F(Routines, PartsAndOthersCanBeWaitedFor)
{
    const auto part = [this](int frames) -> Routine {
        co_await engine::Frames(frames);
        Note("part");
    };
    const RoutineHandle other = owner.StartRoutine(part(3));
    owner.StartRoutine([&]() -> Routine {
        co_await part(1);
        Note("after part");
        co_await other;
        Note("after other");
        try
        {
            co_await [&]() -> Routine {
                co_await NextFrame();
                throw std::runtime_error("No league");
            }();
        }
        catch (const std::exception& error)
        {
            Note(error.what());
        }
    });
    Frames(5);
    EXPECT_THAT(diary, ElementsAre("part", "after part", "|", "|", "part", "after other", "|", "No league", "|", "|"));
}

TEST_F(Routines, AnErrorEndsOnlyItsRoutineAndIsLoggedWithThePlaceOfItsStart)
{
    std::vector<std::string> errors;
    Log::SetTap([&](Log::Level, std::string_view line) { errors.emplace_back(line); });
    const RoutineHandle broken = owner.StartRoutine([]() -> Routine {
        co_await NextFrame();
        throw std::runtime_error("No club");
    });
    owner.StartRoutine([&]() -> Routine {
        co_await broken;
        Note("goes on");
    });
    Frames(2);
    Log::SetTap({});
    EXPECT_THAT(errors, ElementsAre(testing::StartsWith("No club at routine_test.cpp:")));
    EXPECT_THAT(diary, ElementsAre("goes on", "|", "|"));
}

TEST_F(Routines, StoppingFreesWhatARoutineHolds)
{
    const auto hold = [this](std::string name) -> Routine {
        const OnExit exit{[this, name] { Note(name + " freed"); }};
        co_await engine::Frames(100);
    };
    const RoutineHandle first = owner.StartRoutine(hold("first"));
    owner.StartRoutine([&]() -> Routine { co_await hold("inner"); });
    RoutineHandle(first).Stop();
    EXPECT_THAT(diary, ElementsAre("first freed"));

    // One that stops itself, or destroys its owner, still runs to its next wait.
    auto other = std::make_unique<RoutineOwner>();
    other->StartRoutine([&]() -> Routine { co_await hold("never"); });
    other->StartRoutine([&]() -> Routine {
        const OnExit exit{[this] { Note("last freed"); }};
        co_await NextFrame();
        other.reset();
        Note("still here");
        co_await NextFrame();
        Note("never said");
    });
    owner.StopRoutines();
    Frames(2);
    EXPECT_THAT(diary, ElementsAre("first freed", "inner freed", "never freed", "still here", "last freed", "|", "|"));
}

TEST_F(Routines, WithoutAScreenSecondsPassAtOnce)
{
    RoutineClock::SkipSeconds(true);
    const RoutineHandle handle = owner.StartRoutine([]() -> Routine { co_await Seconds(3600); });
    Frames(1);
    EXPECT_FALSE(handle.IsRunning());
}
