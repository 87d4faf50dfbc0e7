/*
 * Fills seats on a club's staff, above all the support roles: it finds people or makes them up,
 * rates them and signs them. The rating comes from the club's facilities and squad through
 * GetBaseSupportStaffRating, for applicants as well as for those who come with the user.
 * GenerateApplicantsForSupportStaffRole gathers applicants and then either signs the best at once
 * or sends the user a letter with their ids. When the user takes over a club, CreateSupportStaff
 * seats people directly, without applicants.
 */
#include "staff/staff_controller.h"

#include "engine/core/numbers.h"
#include "engine/core/random.h"
#include "engine/text/terms.h"
#include "finance/finance_controller.h"
#include "messages/letter.h"
#include "messages/mail_manager.h"
#include "staff/contract_terms.h"
#include "staff/desk/staff_recruitment.h"
#include "staff/market/staff_transfer_market.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>
#include <cmath>

using engine::Random;

namespace
{
/// What his workplace is worth to him, beside 40.
float FacilityValue(const Club& club, StaffType role)
{
    switch (role)
    {
    case StaffType::Physiotherapist:
        return 8.0f * club._medicalLevel;
    case StaffType::HeadScout:
    case StaffType::OverseasScout:
        return 8.0f * club._scoutingLevel;
    case StaffType::CommercialManager:
        return 1.6f * club._facilitiesLevel;
    case StaffType::SportsScientist:
        return 8.0f * club._fitnessLevel;
    case StaffType::GKCoach:
        return 8.0f * club._trainingLevel;
    case StaffType::YouthScout:
        return 8.0f * club._youthLevel;
    default:
        // Cancels the 40 that the base rating adds, so a role without a workplace of its own
        // counts half the club's rating: 35 at a club of 70.
        return -40;
    }
}

bool IsWithoutClub(const Staff& person, StaffType role) { return person._position == role && !person._currentClub; }

// Gives a free agent with little more than an id; both callers turn it into a person with
// InitialiseAsNewStaffMember before they hand it on.
Staff& NewRecord()
{
    DataManager* data = DataManager::Instance();
    auto created = std::make_unique<Staff>();
    created->_staffID = static_cast<std::int16_t>(data->GetNextFreeStaffID());
    created->_clubID = Club::FREE_AGENT;
    return data->AddStaff(std::move(created));
}

/// The essential ones wait for an answer, the others must at least be read.
Urgency UrgencyOf(StaffType vacancy)
{
    return vacancy == StaffType::OverseasScout || vacancy == StaffType::YouthScout ? Urgency::MustBeRead
                                                                                   : Urgency::MustBeAnswered;
}

struct Signing
{
    Staff& person;
    int wage = 0, fees = 0;
};

// The list must not be empty, as there is no maximum of nothing; between equals the first one
// wins. GetNewMinimumAndAgentDemands fills in the wage, which then goes into both the contract and
// the fees reported back.
Signing SignBestOf(const std::vector<Staff*>& applicants, Club& club, StaffType role)
{
    Staff& best =
        *std::ranges::max(applicants, {}, [&](const Staff* person) { return person->GetRatingForRole(role); });
    int agentDemands = 0, wage = 0;
    best.GetNewMinimumAndAgentDemands(&club, role, agentDemands, wage);
    const int years = ContractTerms::GetRandomAgentTerm(best);
    club._staffController->Hire(best, wage, 0, years, -1, role);
    return {best, wage,
            FinanceController::GetAgentFee(wage, years, Utils::GetAgent(&best)) +
                FinanceController::GetSigningOnFee(wage, years, false)};
}

/// The user's funds pay for him.
void TellOfBoardsChoice(const Signing& signing)
{
    Letter{.kind = MailType::NewContractOfferConfirmed,
           .staff = &signing.person,
           .values = {signing.wage, signing.fees},
           .urgency = Urgency::None,
           .expiry = 5}
        .Send();
}
}

// A medical level of 3 at a club of 70 makes a physiotherapist of (24 + 40 + 70) / 2 = 67.
int StaffController::GetBaseSupportStaffRating(StaffType role) const
{
    return engine::Truncate((FacilityValue(*_club, role) + 40 + static_cast<float>(_club->GetClubRating())) * 0.5f);
}

bool StaffController::IsWithinSupportStaffRating(StaffType role, int rating, int age) const
{
    const int base = GetBaseSupportStaffRating(role);
    return age < 60 && rating >= base + supportStaffRatingLowerBounds && rating <= base + supportStaffRatingUpperBounds;
}

// Draws from the band that IsWithinSupportStaffRating accepts, so somebody made with this rating
// fits by it.
int StaffController::GetSupportStaffRating(StaffType role) const
{
    const int base = GetBaseSupportStaffRating(role);
    return Random::Below(base + supportStaffRatingLowerBounds, base + supportStaffRatingUpperBounds);
}

std::string StaffController::GetFacilitiesRequiredForSupportStaff(StaffType role)
{
    using enum StaffType;
    constexpr std::pair<StaffType, const char*> kWorkplaces[] = {
        {Physiotherapist, "MedicalFacilities"}, {HeadScout, "Training Ground"},
        {OverseasScout, "Training Ground"},     {GKCoach, "Training Ground"},
        {CommercialManager, "Facilities"},      {SportsScientist, "FitnessFacilities"},
        {YouthScout, "AcademyFacilities"},
    };
    for (const auto& [worker, term] : kWorkplaces)
        if (worker == role)
            return engine::Terms::Get(term);
    return {};
}

/// Whoever is free and fits applies. Everybody else's record becomes a new person; every second of them is no better
/// than the club's name allows.
std::vector<Staff*> StaffController::FindApplicants(StaffType supportRole, int count)
{
    std::vector<Staff*> pool;
    // The pointers are copied because NewRecord adds to the world's staff while the loop below
    // runs.
    std::ranges::copy_if(DataManager::Instance()->Staffs, std::back_inserter(pool),
                         [&](const Staff* person) { return IsWithoutClub(*person, supportRole); });
    std::vector<Staff*> applicants;
    for (int i = 0; i < count; ++i)
    {
        const bool isKnown = i < static_cast<int>(pool.size());
        Staff& person = isKnown ? *pool[i] : NewRecord();
        // The record may become another person below, and a bid for the former one must not pass
        // to him.
        StaffTransferMarket::ClearPlayerBid(person);
        // Who was last at this club, is 60 or older or lies outside the band isn't turned away but
        // overwritten, so the list still gets the requested length.
        if (!isKnown || person._lastClub == _club->_clubID ||
            !IsWithinSupportStaffRating(supportRole, person.GetRating(), person.GetAge()))
        {
            int rating = GetSupportStaffRating(supportRole);
            const int attraction = engine::Truncate(std::ceil(person.GetAttractiveness(_club)));
            // At even places a rating above the attraction is pushed just below it. An attraction
            // of 58.2 counts as 59, so a drawn 66 becomes 57 or 58; at odd places it stays 66.
            if (i % 2 == 0 && attraction < rating)
                rating = Random::Between(attraction - 2, attraction - 1);
            person.InitialiseAsNewStaffMember(rating, _club->GetHome(), supportRole);
        }
        person.SetWage(0);
        person.SetClubForYouAsManager(nullptr);
        applicants.push_back(&person);
    }
    return applicants;
}

/// People apply for a support role at the user's club. He chooses among them, or whoever does it for him takes the
/// best. Without mail they are only there for him to find, and nobody is hired. False when nobody applied.
bool StaffController::GenerateApplicantsForSupportStaffRole(StaffType supportRole, bool email, int numApplicants)
{
    constexpr auto kApplications = MailType::MultipleStaffJobApply;
    if (!IsSupportRole(supportRole))
        return false;
    const RUDUser& user = User();
    const int role = static_cast<int>(supportRole);
    const bool isFootballMan = IsFootballRole(user.userRole);
    const bool othersHire = isFootballMan && !user.hireMinorStaff;
    // An older letter for the role is reason enough to write again even without a new mail being
    // asked for, since FindApplicants may overwrite the people it lists.
    const bool notify = (email || MailManager::DoesMailWithArgExist(kApplications, role)) &&
                        StaffRecruitment::WhatRoleNeeds(supportRole).empty(); // or nobody could be taken on
    if (notify)
        MailManager::ClearMailWithArg(kApplications, role);

    const std::vector<Staff*> applicants = FindApplicants(supportRole, numApplicants);
    if (applicants.empty() || !notify)
        return !applicants.empty();

    // Three reasons take the choice from the user: he leaves minor staff to others, he is a
    // football man and the post is commercial, or he is a coach at a club without a commercial
    // manager, whatever the post. A letter that is merely renewed, with email false, still goes to
    // him.
    const bool isBusiness = isFootballMan && supportRole == StaffType::CommercialManager;
    const bool isCoachWithoutBusiness = user.userRole == UserRole::Coach && IsVacant(StaffType::CommercialManager);
    if (email && (othersHire || isBusiness || isCoachWithoutBusiness))
    {
        TellOfBoardsChoice(SignBestOf(applicants, *_club, supportRole));
        return true;
    }
    std::string ids;
    // Each id is followed by a comma, the last one too: 12 and 15 become "12,15,".
    for (const Staff* person : applicants)
        ids += std::to_string(person->_staffID) + ",";
    Letter{.kind = kApplications,
           .staff = applicants.front(),
           .values = {role},
           .text = ids,
           .urgency = UrgencyOf(supportRole)}
        .Send();
    return true;
}

// Signs without a letter to the user; the list must not be empty.
void StaffController::HireBestOf(const std::vector<Staff*>& applicants, StaffType role)
{
    SignBestOf(applicants, *_club, role);
}

/// A new boss brings somebody new. Whoever had the seat is released.
Staff* StaffController::CreateSupportStaff(Club& forClub, StaffType supportRole)
{
    if (IsKeyRole(supportRole))
        return nullptr;
    const int years = Random::Between(1, 2);
    const std::vector<Staff*>& people = DataManager::Instance()->Staffs;
    const auto found =
        std::ranges::find_if(people, [&](const Staff* person) { return IsWithoutClub(*person, supportRole); });
    Staff& member = found == people.end() ? NewRecord() : **found;
    StaffTransferMarket::ClearPlayerBid(member);
    // The rating follows the club of this controller, the home and the wage follow forClub.
    // GenerateSupportingStaffWhenPlayerJoinsClub passes the same club for both.
    const int rating = GetSupportStaffRating(supportRole);
    member.InitialiseAsNewStaffMember(rating, forClub.GetHome(), supportRole);

    int agentDemands = 0, wage = 0;
    member.GetNewMinimumAndAgentDemands(&forClub, supportRole, agentDemands, wage);
    member.SetContract(DateManager::gameDate, ContractTerms::EndAfter(years));
    member.SetClub(_club);
    member.SetWage(static_cast<float>(wage));
    Detach(supportRole);
    Seat(supportRole) = &member;
    if (IsMyClub())
        ClearApplications(supportRole);
    return &member;
}

/// Who comes with the user, and with what chance in percent.
std::vector<std::pair<StaffType, int>> StaffController::GetSupportStaffToCome() const
{
    using enum StaffType;
    std::vector<std::pair<StaffType, int>> people;
    for (const StaffType essential : {Physiotherapist, HeadScout, CommercialManager, SportsScientist, GKCoach})
        people.emplace_back(essential, 100);
    const int tier = _club->GetTier(true);
    if (AreFacilitiesGoodEnoughForOverseasScout() && tier == 1)
        people.emplace_back(OverseasScout, 50);
    if (AreFacilitiesGoodEnoughForYouthScout() && tier <= 2)
        people.emplace_back(YouthScout, 50);
    return people;
}

/// The essential people are there when the user arrives; scouts for abroad and for the young only at better clubs.
void StaffController::GenerateSupportingStaffWhenPlayerJoinsClub()
{
    // A chance of 100 needs no draw; one of 50 succeeds on 0 to 49.
    for (const auto& [role, chance] : GetSupportStaffToCome())
        if (chance == 100 || Random::Below(0, 100) < chance)
            CreateSupportStaff(*_club, role);
    _club->UpdateStaffRating();
}

// Each role is priced with a temporary Staff, one point above the base rating in everything, that
// never enters the world's list. The wage is weighted with the chance, so 900 at 50 percent adds
// 450.
int StaffController::GetLikelyWagesOfSupportStaffToCome() const
{
    int wages = 0;
    for (const auto& [role, chance] : GetSupportStaffToCome())
    {
        Staff usual;
        usual._position = role;
        usual._rating = static_cast<std::int8_t>(GetBaseSupportStaffRating(role) + 1);
        usual._attribute1 = usual._attribute2 = usual._attribute3 = usual._attribute4 = usual._attribute5 =
            usual._rating;
        int agentDemands = 0, wage = 0;
        usual.GetNewMinimumAndAgentDemands(_club, role, agentDemands, wage);
        wages += wage * chance / 100;
    }
    return wages;
}

// Takes one of the interested free agents by lot and hands him over as a list of one, so
// HireBestOf has nothing to compare. Where nobody is found the seat is left as it was.
void StaffController::HireFirstStaffForAnyClubMode()
{
    for (const StaffType role :
         {StaffType::Physiotherapist, StaffType::AcademyManager, StaffType::HeadScout, StaffType::SportsScientist})
    {
        const std::vector<Staff*> people = StaffTransferMarket::GetPotentialStaffForRole(
            *_club, role, {.interestedOnly = true, .freeAgentsOnly = true});
        if (!people.empty())
            HireBestOf({people[Random::Below(0, static_cast<int>(people.size()))]}, role);
    }
}
