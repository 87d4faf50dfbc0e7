/*
 * Tallies the signings that the transfer market announces while a season is played and puts the
 * totals into that season's report. The tally is taken out and emptied as the season is written,
 * so the next one starts at zero. The tiers under `world` must already be in the season by then,
 * since each gets a figure of its own.
 */
#include "seasons/report_section.h"
#include "transfers/transfer_market.h"
#include "world/records/club.h"

namespace
{
struct TransferCounts
{
    int bought = 0, free = 0, loans = 0, record = 0;
    std::int64_t fees = 0;
    std::map<int, int> signingsByTier; // without loans

    void Add(const Club& club, int fee)
    {
        // A loan is marked in the fee itself, so it must be caught before fees are summed.
        if (fee == TransferHistory::Loan)
        {
            ++loans;
            return;
        }
        ++(fee > 0 ? bought : free);
        ++signingsByTier[club._tier];
        fees += fee;
        record = std::max(record, fee);
    }
};

/// A season's moves between clubs and from free agency, and how many players a club of each tier signed.
class TransferSection : public ReportSection
{
public:
    TransferSection()
    {
        _listening +=
            TransferMarket::PlayerSigned.Subscribe([this](const Club* club, int fee) { _counts.Add(*club, fee); });
    }

    void AddToSeason(Json& season) override
    {
        TransferCounts counts = std::exchange(_counts, {});
        season["transfers"] = {{"bought", counts.bought},
                               {"free", counts.free},
                               {"loans", counts.loans},
                               {"fees", counts.fees},
                               {"record", counts.record}};
        // Signings per club: 30 in a tier of 20 clubs give 1.5, and a tier that signed nobody gets
        // 0.
        for (Json& tier : season["world"]["tiers"])
            tier["signings"] = counts.signingsByTier[tier["tier"].get<int>()] / tier["clubs"].get<double>();
    }

private:
    TransferCounts _counts;
};

const InReport<TransferSection> kTransferSection("transfers");
}
