#pragma once

#include "engine/core/event.h"
#include "engine/scene/node.h"

#include <set>

namespace engine
{
class Dropdown;
}

/// Lets options of the dropdown that it sits on be seen but not chosen.
class DropDownController : public engine::Component
{
public:
    void EnableOption(int index, bool enable);
    void EnableOption(const std::string& label, bool enable);
    /// These two leave the last option as it is; switching all off chooses it.
    void EnableAllOptions();
    void DisableAllOptions();

protected:
    void Created() override;

private:
    engine::Dropdown& Dropdown() const;
    int OptionCount() const;
    void ShowInOpenList();

    std::set<int> indexesToDisable;
    engine::Subscription _opened;
};
