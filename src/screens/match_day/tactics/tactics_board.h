#pragma once

#include "match/tactics/tactic_settings.h"
#include "ui/kit/view.h"

#include <span>

class Player;

/// `<tactics-page>`: every setting with its picture, and the duties. The settings are a copy for the screen to
/// apply; a duty is stored as soon as it is given.
class TacticsBoard : public engine::Component
{
public:
    /// What a director has no say in.
    enum class LeftToManager { Nothing, Aggression, AllHisOwnCraft };

    std::function<void()> changed;

    void Edit(const TacticSettings& tactics, std::span<Player* const> candidates, LeftToManager left);
    const TacticSettings& Settings() const { return _tactics; }
    /// What the user has no say in, as it follows from the rest.
    void ShowManagersShare(const TacticSettings& his, FormationID secondFormation);

private:
    void Refresh();
    void Changed();
    template <class Tactic>
    void ShowSetting(const char* id, Tactic& setting, bool isLeftToManager = false, int firstValue = 0);
    void ShowDuties();

    TacticSettings _tactics;
    std::vector<Player*> _candidates;
    LeftToManager _left{};
};
