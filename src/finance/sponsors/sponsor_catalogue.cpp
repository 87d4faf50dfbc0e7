#include "engine/core/random.h"
#include "finance/finance_controller.h"
#include "finance/sponsorship_manager.h"
#include "world/records/club.h"

#include <algorithm>

namespace
{
// Saves name a company by its row, and its logo is the picture "sponsors/ROW", its board that row of
// "grounds/boards": new ones go at the end.
constexpr Sponsor kSponsors[] = {
    {"Aldergate Bank", "Rupert Hallowby", 2062662266},      {"Brightwick Energy", "Sam Okonjara", 184129984},
    {"Corvane Airways", "Helena Marsquith", 385846459},     {"Dunmoss Dairies", "Owen Tarrowby", 2029590532},
    {"Elvaro Motors", "Matteo Cardossi", 117121768},        {"Fennimark Insurance", "Judith Answorthy", 955745379},
    {"Glimmerjack Games", "Kenji Morisada", 1492617230},    {"Harrowmede Homes", "Colin Peverhill", 1995538560},
    {"Isoquill Software", "Priya Raghunel", 452433711},     {"Juniper & Thrupp", "Miles Thrupp", 435102250},
    {"Kestrova Telecom", "Anika Velstrand", 1995409053},    {"Lumbrook Timber", "Gordon Ashcrombe", 671060118},
    {"Marlowyn Hotels", "Celeste Duvarrin", 133935155},     {"Northspindle Rail", "Alan Drewcott", 452562982},
    {"Orrowell Springs", "Naomi Adekunbi", 1728031633},     {"Pemberlock Security", "Victor Stallbridge", 1744375254},
    {"Quillfeather Books", "Edith Corringale", 2063051393}, {"Rindlewood Bakeries", "Tom Haverlock", 1207143100},
    {"Saltmarrow Shipping", "Nikos Theravanis", 452306152}, {"Tervanto Sportswear", "Lucia Brandolesi", 117146467},
    {"Umberlake Coffee", "Daniel Tesfahun", 1778357696},    {"Voltherra Electronics", "Min-jun Seol", 1475679898},
    {"Wickerdown Gardens", "Rosalind Peake", 1190105121},   {"Xandrel Logistics", "Farid Mansouki", 687145186},
    {"Yarrowgate Health", "Grace Mbelani", 1761579457},     {"Zephyrine Holidays", "Andre Valcourte", 116865028},
    {"Copperfinch Tools", "Barry Slatterby", 385032764},    {"Halcyra Watches", "Etienne Rochabert", 418742958},
    {"Mossbarrow Foods", "Fiona Kerrigold", 184254539},     {"Tidewhistle Radio", "Jamie Lindqvarn", 384630962},
};
constexpr int kCompanies = static_cast<int>(std::size(kSponsors));
static_assert(kCompanies > FinanceController::kSponsorSlots + FinanceController::kAdvertisingBoards,
              "A club with every deal must still find a company");

bool IsCompany(int sponsor) { return sponsor >= 0 && sponsor < kCompanies; }

std::vector<int> CompaniesExcept(std::span<const int> taken)
{
    std::vector<int> companies;
    for (int sponsor = 0; sponsor < kCompanies; ++sponsor)
        if (std::ranges::find(taken, sponsor) == taken.end())
            companies.push_back(sponsor);
    return companies;
}

std::vector<int> PartnersOf(const Club& club)
{
    const FinanceController& accounts = *club._financeController;
    std::vector<int> partners(accounts._sponsorshipIds.begin(), accounts._sponsorshipIds.end());
    partners.insert(partners.end(), accounts._stadiumAdvertisingIds.begin(), accounts._stadiumAdvertisingIds.end());
    return partners;
}
}

const std::span<const Sponsor> SponsorshipManager::sponsors = kSponsors;

std::string SponsorshipManager::GetSponsorName(int sponsor)
{
    return IsCompany(sponsor) ? kSponsors[sponsor].name : "";
}

std::string SponsorshipManager::GetSponsorAgentName(int sponsor)
{
    return IsCompany(sponsor) ? kSponsors[sponsor].agentName : "";
}

int SponsorshipManager::GetSponsorAgentAvatar(int sponsor)
{
    return IsCompany(sponsor) ? kSponsors[sponsor].agentAvatar : 0;
}

std::string SponsorshipManager::GetSponsorImage(int sponsor)
{
    return IsCompany(sponsor) ? "sponsors/" + std::to_string(sponsor) : "";
}

int SponsorshipManager::GenerateRandomSponsor(std::span<const int> excludeList)
{
    const std::vector<int> companies = CompaniesExcept(excludeList);
    return companies.empty() ? FinanceController::kNoSponsor : engine::Random::AnyOf(companies);
}

int SponsorshipManager::GenerateRandomSponsor(const Club* club) { return GenerateRandomSponsor(PartnersOf(*club)); }

/// One of the next three in the catalogue that have no deal with the club.
int SponsorshipManager::GetNextRandomSponsor(const Club* club, int lastSponsor)
{
    const std::vector<int> companies = CompaniesExcept(PartnersOf(*club));
    if (companies.empty())
        return FinanceController::kNoSponsor;
    const auto next = std::ranges::upper_bound(companies, lastSponsor) - companies.begin();
    return companies[(next + engine::Random::Between(0, 2)) % std::ssize(companies)];
}
