#pragma once

#include "ui/panels/base_panel.h"
#include "world/records/football.h"

using FormationChosen = std::function<void(FormationID)>;

/// `<formation-picker/>`: the arrows step through the formations, the name opens them all.
class FormationPicker : public engine::Component
{
public:
    /// A defensive one offers only the shapes into which a side can fall back.
    void Show(FormationID current, FormationChosen chosen, bool isDefensive = false);
};

/// Every formation on a card of its own.
class FormationChoice : public BasePanel
{
public:
    void Bind(engine::Binder& layout) override;
    void Offer(FormationID current, FormationChosen chosen, bool isDefensive);

private:
    void Choose(FormationID formation);

    FormationID _current{};
    FormationChosen _chosen;
};
