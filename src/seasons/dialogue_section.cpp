#include "engine/core/enum_names.h"
#include "messages/dialogues/dialogues.h"
#include "seasons/report_section.h"

namespace
{
/// How often the user has answered each kind of dialogue.
class DialogueSection : public ReportSection
{
public:
    DialogueSection()
    {
        _listening +=
            Dialogues::Answered.Subscribe([this](TickerTapePanelType kind) { ++_answered[engine::NameOf(kind)]; });
    }

    void AddToTop(Json& report) override { report["user"]["dialogues"] = _answered; }

private:
    std::map<std::string, int> _answered;
};

const InReport<DialogueSection> kDialogueSection("dialogues");
}
