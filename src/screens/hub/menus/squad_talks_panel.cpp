#include "screens/hub/menus/squad_talks_panel.h"

#include "engine/text/terms.h"
#include "presentation/people/avatar.h"
#include "squad/morale/squad_talks.h"
#include "squad/squad_controller.h"
#include "ui/kit/pages/toast.h"
#include "ui/kit/view.h"
#include "world/my_club.h"
#include "world/records/club.h"

// In the order of `SquadTalk`.
static constexpr struct
{
    const char *term, *caption, *icon;
} kTalkLooks[] = {
    {"TalkPraise", "TalkPraiseHint", "thumb-up"},   {"TalkEncourage", "TalkEncourageHint", "heart"},
    {"TalkDemand", "TalkDemandHint", "thumb-down"}, {"TalkDiscipline", "TalkDisciplineHint", "card"},
    {"TalkTargets", "TalkTargetsHint", "target"},   {"TalkDayOff", "TalkDayOffHint", "rest"},
};

void SquadTalksPanel::BringIn(bool calledByManager)
{
    BasePanel::BringIn(calledByManager);
    if (!calledByManager)
        return;
    const View screen = *this;
    const Club& club = *MyClub();
    screen["captain"].As<Avatar>().SetFromPlayer(club._squadController->GetSpokesman());
    screen["morale"].Value(club._squadController->GetAverageSquadMorale());
    screen["form"].Form(club.GetForm(SquadTalks::fixturesToCheck));
    screen["lately"].Show(!club.GetForm(1).empty());
    screen["nothing"]["hint"].Term(club._seasonStats.played < SquadTalks::kMatchesBeforeFirstTalk ? "TalkTooEarly"
                                                                                                  : "TalkSaidLately");
    screen["talks"].Rows(SquadTalks::Offered(), [this](View row, SquadTalk talk) {
        const auto& look = kTalkLooks[static_cast<int>(talk)];
        row.Term(look.term).Icon(look.icon)["caption"].Term(look.caption);
        row.OnClick([this, talk] {
            Dismiss();
            SquadTalks::Hold(talk);
            if (talk == SquadTalk::DemandImprovements) // the captain doesn't always answer this one
                Toast::Show(engine::Terms::Get("TalkHeard"));
        });
    });
}
