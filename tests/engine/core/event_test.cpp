#include "engine/core/event.h"
#include "engine/core/ref.h"

#include <gmock/gmock.h>

using namespace engine;
using testing::ElementsAre;

TEST(Event, HandlersMayChangeTheListWhileItIsRaised)
{
    Event<int> event;
    std::vector<std::string> heard;
    Subscription once;
    Subscription added;
    EXPECT_FALSE(event.HasListeners());
    event.Raise(0);

    once = event.Subscribe([&](int) {
        heard.push_back("once");
        once.Leave();
        added = event.Subscribe([&](int) { heard.push_back("added"); });
    });
    Subscription kept = event.Subscribe([&](int day) { heard.push_back("kept " + std::to_string(day)); });
    event.Raise(1);
    EXPECT_THAT(std::exchange(heard, {}), ElementsAre("once", "kept 1"));
    event.Raise(2);
    EXPECT_THAT(std::exchange(heard, {}), ElementsAre("kept 2", "added"));

    kept = event.Subscribe([&](int) { heard.push_back("again"); });
    event.Raise(3);
    EXPECT_THAT(std::exchange(heard, {}), ElementsAre("added", "again")) << "registered anew means registered once";

    const Subscription last = event.Subscribe([&](int) { event.Clear(); });
    const Subscription after = event.Subscribe([&](int) { heard.push_back("after"); });
    event.Raise(4);
    EXPECT_THAT(heard, ElementsAre("added", "again"));
    EXPECT_FALSE(event.HasListeners() || after.IsActive());
}

TEST(Event, AHandlerMayDestroyTheSender)
{
    auto sender = std::make_unique<Event<>>();
    int heard = 0;
    const Subscription first = sender->Subscribe([&] { sender.reset(); });
    const Subscription second = sender->Subscribe([&] { ++heard; });
    sender->Raise();
    EXPECT_EQ(heard, 0);
    EXPECT_FALSE(second.IsActive());
}

TEST(Event, RegistrationsEndTogetherAndCopiesStartAlone)
{
    Event<> event;
    int heard = 0;
    Subscriptions whileEnabled;
    whileEnabled += event.Subscribe([&] { ++heard; });
    whileEnabled += event.Subscribe([&] { ++heard; });
    Event<> copy = event;
    copy.Raise();
    EXPECT_EQ(heard, 0);
    event.Raise();
    EXPECT_EQ(heard, 2);
    whileEnabled.Leave();
    EXPECT_FALSE(event.HasListeners());
}

TEST(Event, AnErrorEndsOnlyItsHandlerAndIsLoggedWithThePlaceOfItsRegistration)
{
    Event<> event;
    std::vector<std::string> errors;
    int heard = 0;
    const Subscription broken = event.Subscribe([] { throw std::runtime_error("No club"); });
    const Subscription sound = event.Subscribe([&] { ++heard; });
    Log::SetTap([&](Log::Level, std::string_view line) { errors.emplace_back(line); });
    event.Raise();
    Log::SetTap({});
    EXPECT_EQ(heard, 1);
    EXPECT_THAT(errors, ElementsAre(testing::StartsWith("No club at event_test.cpp:")));
}

TEST(Event, TheLastAnswerToAQuestionCounts)
{
    Question<int, int> question;
    EXPECT_EQ(question.Ask(1), std::nullopt);
    const Subscription first = question.Subscribe([](int value) { return value + 1; });
    const Subscription second = question.Subscribe([](int value) { return value * 10; });
    EXPECT_EQ(question.Ask(2), 20);
}

TEST(Ref, ReadsAsNoneOnceTheObjectIsGone)
{
    struct Badge : Tracked
    {
        int stars = 3;
    };
    auto badge = std::make_unique<Badge>();
    const Ref<Badge> ref = *badge;
    const Ref<Badge> copy = ref;
    const auto other = std::make_unique<Badge>(*badge);
    EXPECT_EQ(copy->stars, 3);
    badge.reset();
    EXPECT_TRUE(!ref && !copy && ref == nullptr);
    EXPECT_THROW(ref->stars = 1, std::logic_error);
}
