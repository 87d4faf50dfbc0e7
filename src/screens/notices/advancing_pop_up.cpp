#include "screens/notices/advancing_pop_up.h"

#include "calendar/game_controller.h"
#include "ui/kit/view.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/util/utils.h"

static constexpr double kReadingTime = 1;

void AdvancingPopUp::Enabled()
{
    m_allowBackOnEsc = false;
    _whileEnabled += GameController::ClubChanged.Subscribe([this] {
        if (!MyClub() && GameController::Instance()->IsAdvancing())
            BringIn();
    });
    _whileEnabled += GameController::AdvanceFinished.Subscribe([this] {
        if (IsShown())
            StartRoutine([this]() -> engine::Routine {
                co_await engine::Seconds(kReadingTime); // the day itself is over in no time
                Dismiss();
            });
    });
}

void AdvancingPopUp::BringIn(bool calledByManager)
{
    BasePanel::BringIn(calledByManager);
    View(*this)["date"].Text(Utils::ToLongDateString(DateManager::GetDate()));
}
