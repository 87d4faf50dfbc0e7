#include "engine/core/enum_names.h"
#include "messages/mail_manager.h"
#include "seasons/report_section.h"

namespace
{
/// How many mails of each kind have reached the user.
class MailSection : public ReportSection
{
public:
    MailSection()
    {
        _listening += MailManager::MailDelivered.Subscribe(
            [this](const Mail& mail) { ++_received[engine::NameOf(mail._mailType)]; });
    }

    void AddToTop(Json& report) override { report["user"]["mails"] = _received; }

private:
    std::map<std::string, int> _received;
};

const InReport<MailSection> kMailSection("mails");
}
