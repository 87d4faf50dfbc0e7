#include "screens/match_day/tactics/formation_choice.h"

#include "match/day/match_day_controller.h"
#include "match/tactics/tactic_settings.h"
#include "screens/match_day/tactics/custom_formation_panel.h"
#include "screens/match_day/tactics/tactic_sketches.h"
#include "ui/kit/view.h"
#include "ui/panels/panel_manager.h"
#include "world/util/utils.h"

static std::vector<FormationID> FormationsOnOffer(bool isDefensive)
{
    if (isDefensive)
        return {std::begin(TacticSettings::defensiveFormationOptions),
                std::end(TacticSettings::defensiveFormationOptions)};
    std::vector<FormationID> all(1);
    while (FormationManager::GetNextUserFormation(all.back()) != all.front())
        all.push_back(FormationManager::GetNextUserFormation(all.back()));
    return all;
}

void FormationPicker::Show(FormationID current, FormationChosen chosen, bool isDefensive)
{
    const auto step = [=](int way) {
        const std::vector<FormationID> all = FormationsOnOffer(isDefensive);
        const auto count = std::ssize(all), at = std::ranges::find(all, current) - all.begin();
        chosen(all[(at + way + count) % count]);
    };
    const View picker = *this;
    picker["previous"].OnClick([step] { step(-1); });
    picker["next"].OnClick([step] { step(1); });
    picker["name"].Text(Utils::GetFormationString(current));
    picker["all"].OnClick([=] { PanelManager::Get<FormationChoice>()->Offer(current, chosen, isDefensive); });
}

void FormationChoice::Bind(engine::Binder& layout)
{
    BasePanel::Bind(layout);
    layout.On("DrawYourOwn", [this] {
        const std::string name = Utils::GetFormationString(_current);
        PanelManager::Get<CustomFormationPanel>()->Edit([=, this](std::optional<FormationID> saved) {
            if (saved)
                Choose(*saved);
            else if (name != Utils::GetFormationString(_current)) // the one in use was reset
                Choose(_current);
            else
                Offer(_current, _chosen, false);
        });
    });
}

void FormationChoice::Offer(FormationID current, FormationChosen chosen, bool isDefensive)
{
    _current = current;
    _chosen = std::move(chosen);
    const View popUp = *this;
    popUp["formations"].Rows(FormationsOnOffer(isDefensive), [=, this](View card, FormationID formation) {
        card.Mark("chosen", formation == current).OnClick([=, this] {
            formation == current ? Dismiss() : Choose(formation);
        });
        card["name"].Text(Utils::GetFormationString(formation));
        card["shape"].Draw([=](const Sketch& sketch) { TacticSketch::Dots(sketch, formation, isDefensive); });
    });
    // Drawing one saves the game, which a match that is running does not allow.
    MatchDay_Controller* day = MatchDay_Controller::Instance();
    popUp["drawYourOwn"].Show(!isDefensive && !(day && day->GetEngine()));
    BringIn();
}

void FormationChoice::Choose(FormationID formation)
{
    Dismiss();
    _chosen(formation);
}
