#pragma once

#include "squad/planning/squad_advice.h"
#include "ui/kit/view.h"

/// `<player-advice/>`: a player in a row, with what the manager thinks of him, or a place that is to be filled. It
/// opens his profile, or the market. Of the user's own players it shows the condition, and follows it.
class PlayerAdvice_Display : public engine::Component
{
public:
    using ManagerAdvice = SquadAdvice::ManagerAdvice;
    /// `Sharpness` and `Fitness` offer the programme that raises it.
    enum class AdviceDisplayType { Standard = 0, Sharpness = 1, Fitness = 2 };

    void SetPlayer(Player* player, AdviceDisplayType displayType = AdviceDisplayType::Standard);
    void SetCard(const SquadAdvice::Card& card, AdviceDisplayType displayType = AdviceDisplayType::Standard);

    /// For any element with an icon. Gives the advice in words; it is hidden where there is none.
    static std::string ShowAdvice(View sign, const SquadAdvice::Card& card);
    /// His profile, or the market for a place that nobody holds.
    static void OnPressed(Player* player, PlayingPosition requiredPos);

protected:
    void Step() override;

private:
    void ShowCondition();
    void UpdateBoostButtons();
    void OnBoost();

    Player* _player = nullptr; // none unless his condition is shown
    AdviceDisplayType adviceDisplayType{};
    float lastFitness = 0, lastSharpness = 0, lastMorale = 0;
};
