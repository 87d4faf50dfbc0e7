#pragma once

#include "ui/panels/base_panel.h"

/// The user before his first job: his face, name, badge and rating, and the way out of the game.
class CareerOptionsPanel : public BasePanel
{
public:
    using BasePanel::BringIn;
    void BringIn(bool calledByManager) override;
    /// Asks whether he wants to leave.
    void GoBack() override;

protected:
    void Created() override;

private:
    void OnBadgeChanged();
    engine::Subscription _badgeChanged;
};

/// From the dugout or from the boardroom; through job offers, at any club, or with one of his own.
class RoleSelectionPanel : public CareerOptionsPanel
{
public:
    using BasePanel::BringIn;
    void Bind(engine::Binder& layout) override;
    void BringIn(bool calledByManager) override;

private:
    enum class Way { Career, AnyClub, OwnClub };
    Way ChosenWay() const;
    void ShowWay();
    void Begin();
};

/// Nothing of a career is saved before its first job.
class LeaveSetUpWarning : public BasePanel
{
public:
    void Bind(engine::Binder& layout) override;
};
