#pragma once

#include "competitions/fixtures/fixture_manager.h"
#include "ui/panels/base_panel.h"

/// `<fixture-row/>`: when and in what, both clubs, and the score.
class FixtureEntry : public engine::Component
{
public:
    /// A match of the user's club opens the opponent's page; in a list of these alone it says how it went for him.
    void SetFixture(const Fixture* fixture, bool viewingYourClubFixtures = false);
};

/// `<fixture-list/>`: any number of matches, a cup's under the names of their rounds.
class FixtureList : public engine::Component, public engine::Bound
{
public:
    /// `None` and 0 stand for every competition and every month. The list opens at the latest results.
    void OnChangeCompetition(CompetitionID compID, int month, bool yourClubOnly);
    /// These, in this order.
    void ShowFixtures(const FixtureManager::Fixtures& fixtures);
    void Bind(engine::Binder& layout) override;

protected:
    void Enabled() override;
    void Disabled() override { _whileEnabled.Leave(); }
    void LateStep() override;

private:
    FixtureManager::Fixtures Selected() const;
    void Fill(const FixtureManager::Fixtures& fixtures);

    bool _fromCurrentDate = false, _todayOnly = false, _useDividers = true;
    std::optional<CompetitionID> _competitionID; // none while it shows what it was handed
    int _month = 0;
    bool _yourClubOnly = false, _awaitingUpdate = false;
    engine::Subscriptions _whileEnabled;
};
