#pragma once

#include "transfers/deals/shortcuts.h"
#include "ui/panels/refreshing_panel.h"

#include <vector>

class View;
struct Deed;

/// All that the user knows about a player, and all that he can do about him. Where nobody could answer him, as on match
/// day, he only looks.
class PlayerInfo_Panel : public RefreshingPanel
{
public:
    void Bind(engine::Binder& layout) override;
    void RefreshPanel() override;

    /// Previous and next step through the list, if there is one.
    void SetPlayer(Player* player, std::vector<Player*> playerList = {});
    /// The same, and it comes to the front.
    void ShowPlayer(Player* player, const std::vector<Player*>& playerList = {});
    void ContinueApproach(Player* player);

protected:
    void Created() override;
    void ActivePanelUpdate() override;

private:
    static constexpr float boostLerpTime = 1.5f;

    /// Round and round.
    void StepThroughList(int way);
    void OpenClub();

    // What he is: profile_facts.cpp
    void ShowIdentity() const;
    void UpdateAttributes() const;
    void ShowCondition() const;
    void UpdateChangeableAttributeDisplays() const;
    void ShowForm() const;
    void ShowContract() const;
    void ShowCharacter() const;

    // What is reported of him: profile_reports.cpp
    void ShowScoutReport() const;
    void ShowPotential() const;
    void ShowDevelopment() const;

    // What can be done: profile_deeds.cpp
    static bool MayAct();
    void UpdateButtons();
    void UpdateOffer();
    void Do(void (*deed)(Player&));
    void OnBuy();

    Player* _player = nullptr;
    std::vector<Player*> callingPlayerList;
    std::optional<SigningTerms> _offer; // drawn once for a player, so that the user gets what he has read

    // A programme that has been bought fills its bar before the user's eyes.
    float displayFitnessStart = 0, displaySharpnessStart = 0;
    float attributeLerpTime = 1;

    engine::Subscriptions _whileBuilt;
};
