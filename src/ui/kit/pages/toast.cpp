/*
 * Builds a toast from a small layout at the root of the stage, fills it in, and lets a routine on
 * its animator remove it. Show and Warn differ only in icon and tone. The static last ties the
 * calls together, so that at most one toast stands at a time.
 */
#include "ui/kit/pages/toast.h"

#include "engine/scene/stage.h"
#include "engine/text/text_util.h"
#include "engine/ui/animator.h"
#include "engine/ui/canvas.h"
#include "engine/ui/layout/layout.h"
#include "ui/kit/view.h"

namespace
{
constexpr std::string_view kToastLayout = R"(
<panel id="Toast" may="overlap">
  <column place="safe" line-up="middle" padding="16 68" low.padding="16 8"> <toast id="toast"/> </column>
  <animation on="Come"> <fade target="toast"/> <up target="toast" from="16"/> </animation>
  <animation on="Go"> <fade target="toast" from="1" to="0"/> </animation>
</panel>)";
constexpr int kToastLevel = 100;
constexpr double kLeastToastSeconds = 2, kToastSecondsPerLetter = 0.04, kToastFading = 0.25;

void ShowToast(const std::string& text, std::string_view icon, std::string_view tone)
{
    static engine::Ref<engine::Node> last;
    if (last)
        last->DestroyNow();
    // An empty text thus only takes the last toast away.
    if (text.empty())
        return;
    last = engine::Layout::BuildText(kToastLayout, engine::Stage::Root(), "the toast");
    last->Get<engine::Canvas>()->SetLevel(kToastLevel);
    View(*last)["toast"].Text(text).Icon(icon)["disc"].Style(tone);

    engine::Animator& animator = *last->Get<engine::Animator>();
    // 50 letters stay for 2 + 50 * 0.04 = 4 seconds.
    const double seconds =
        kLeastToastSeconds + kToastSecondsPerLetter * static_cast<double>(engine::CharacterCount(text));
    animator.SetTrigger("Come");
    animator.StartRoutine([&animator, seconds]() -> engine::Routine {
        co_await engine::Seconds(seconds);
        animator.SetTrigger("Go");
        // Leaves the time in which "Go" fades it out.
        animator.GetNode().Destroy(kToastFading);
    });
}
}

void Toast::Show(const std::string& text) { ShowToast(text, "check", "good"); }
void Toast::Warn(const std::string& text) { ShowToast(text, "close", "warn"); }
