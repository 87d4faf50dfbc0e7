#pragma once

#include "finance/accounts/budget_planner.h"
#include "screens/business/business_panel.h"

/// The season's two budgets, what is spent of them, and the ways to change them.
class BudgetsPanel : public BusinessPanel
{
public:
    using BasePanel::BringIn;
    void Bind(engine::Binder& layout) override;
    void BringIn(bool calledByManager) override;

protected:
    void Fill(View screen, Club& club) override;
    void ActivePanelUpdate() override;

private:
    static constexpr float timeToShowArrows = 2;

    /// A sum that runs from its old value to its new one.
    struct CountUp
    {
        int from = 0, to = 0;

        int At(float progress) const;
    };

    void ShowWages(View card, const Club& club) const;
    void ShowFunds(View card, const Club& club) const;
    void ShowTotals() const;
    void ChangeWages(int way);
    void ChangeFunds(int way);
    void ShowChange(int wagesWay, int fundsWay);

    std::optional<BudgetPlanner> _planner; // of this visit
    CountUp _annualBudget, _surplus;
    float newBudgetLerp = 1, timeToRemoveArrows = 0;
};
