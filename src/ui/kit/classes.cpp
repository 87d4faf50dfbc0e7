#include "ui/kit/figures/chart.h"
#include "ui/kit/figures/figures.h"
#include "ui/kit/figures/pitch_view.h"
#include "ui/kit/figures/segmented_progress_bar.h"
#include "ui/kit/input/choice.h"
#include "ui/kit/input/stepper.h"
#include "ui/kit/lists/carousel_list.h"
#include "ui/kit/lists/picker.h"
#include "ui/kit/lists/scroll_list.h"
#include "ui/kit/lists/table.h"
#include "ui/kit/motion/entrances.h"
#include "ui/kit/motion/typing.h"
#include "ui/kit/pages/page.h"
#include "ui/kit/pages/text_overflow.h"
#include "ui/kit/pages/wallet.h"
#include "ui/panels/catalogue.h"

template <class... Classes>
static void ListClasses(Catalogue& area)
{
    (area.Widget<Classes>(), ...);
}

static void ListKitClasses(Catalogue& area)
{
    using namespace kit;
    ListClasses<Bar, StatBar, Rating, Grade, Morale, Trend, Count, Stars, Chart, PitchView>(area);
    ListClasses<Choice, Stepper, SegmentedProgressBar>(area);
    ListClasses<CarouselList, ManagedScrollList, Picker, ScrollList, ListContents, EmptyState, Table, TableRow>(area);
    ListClasses<Page, ListDetail, Wallet>(area);
    ListClasses<UIPopupAnimator, UIScaleAnimator, UISlideAnimator, TalkText, TypewriterEffect, TextOverflow>(area);
}

static const Catalogue::Entry kKitClasses("kit", ListKitClasses);
