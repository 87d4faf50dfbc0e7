#include "seasons/report_section.h"
#include "world/my_club.h"
#include "world/user/rud_user.h"

namespace
{
/// What the user owns when the last season is over.
class WalletSection : public ReportSection
{
    void AddToTop(Json& report) override
    {
        report["user"]["coins"] = User().GetCoinBalance();
        report["user"]["directorPoints"] = User().GetDPBalance();
    }
};

const InReport<WalletSection> kWalletSection("wallet");
}
