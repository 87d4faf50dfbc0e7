#include "engine/core/enum_names.h"
#include "messages/newspaper.h"
#include "messages/newspaper_headline.h"
#include "seasons/report_section.h"

namespace
{
/// How many front pages of each kind the user has read.
class HeadlineSection : public ReportSection
{
public:
    HeadlineSection()
    {
        _listening += Newspaper::Printed.Subscribe(
            [this](const FrontPage& page) { ++_read[engine::NameOf(page.headlineData.PendingNewsPaperHeadline)]; });
    }

    void AddToTop(Json& report) override { report["user"]["headlines"] = _read; }

private:
    std::map<std::string, int> _read;
};

const InReport<HeadlineSection> kHeadlineSection("headlines");
}
