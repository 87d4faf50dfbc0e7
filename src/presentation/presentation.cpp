#include "presentation/presentation.h"

#include "engine/ui/layout/layout.h"
#include "presentation/sound/common_button_functions.h"

void RegisterPresentation()
{
    using engine::Layout;
    Layout::AddClass<CommonButtonFunctions>("CommonButtonFunctions");
    CommonButtonFunctions::LetControlsClick();
}
