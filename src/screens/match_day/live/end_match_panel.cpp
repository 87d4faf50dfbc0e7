#include "screens/match_day/live/end_match_panel.h"

#include "engine/core/random.h"
#include "match/day/match_day_controller.h"
#include "presentation/sound/sound_manager.h"
#include "screens/match_day/match_display_panel.h"
#include "screens/match_day/match_look.h"
#include "screens/match_day/widgets/match_score.h"

void EndMatchPanel::Bind(engine::Binder& layout)
{
    BasePanel::Bind(layout);
    layout.On("Continue", [this] {
        Dismiss();
        TodaysMatch().Done(MatchDayStep::Live);
    });
}

void EndMatchPanel::BringIn(bool calledByManager)
{
    BasePanel::BringIn(calledByManager);
    if (!calledByManager)
        return;
    View(*this).As<MatchScore>().Refresh();
    MatchLook::StarMan(View(*this)["star"]);
    MatchDisplayPanel::BringInAll(GetNode(), *TodaysMatch().GetEngine());
    SoundManager::Get().PlayCommentary(engine::Random::AnyOf(std::array{SFX::com111, SFX::com112}), false);
}
