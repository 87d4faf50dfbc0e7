#pragma once

#include "engine/ui/layout/binder.h"

/// On a `<portrait>` or a `<figure>`: the user, as he looks at the moment.
class UserAvatar : public engine::Component
{
public:
    void SetupAvatar();

protected:
    void Enabled() override;
    void Disabled() override { _whileEnabled.Leave(); }

private:
    engine::Subscriptions _whileEnabled;
};

/// On a text: his full name.
class UserName : public engine::Component
{
public:
    void SetupName();

protected:
    void Enabled() override;
    void Disabled() override { _whileEnabled.Leave(); }

private:
    engine::Subscription _whileEnabled;
};

/// On a text: his club's name or, with `shows="ground"`, its ground's.
class MyClub_QuickDisplay : public engine::Component, public engine::Bound
{
public:
    enum class DisplayOption { ClubName = 0, Ground = 1 };
    void Bind(engine::Binder& layout) override;

protected:
    void Enabled() override;

private:
    DisplayOption _displayValue = DisplayOption::ClubName;
};
