#include "engine/core/numbers.h"
#include "engine/core/random.h"
#include "engine/text/terms.h"
#include "finance/finance_controller.h"
#include "squad/squad_controller.h"
#include "staff/caretakers.h"
#include "staff/draw_habits.h"
#include "staff/staff_controller.h"
#include "world/avatar_seed.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

#include <algorithm>

using engine::Random;

namespace
{
/// Of several people in one role the first keeps it; the others retire.
void RetireDoubles(std::vector<Staff*>& people)
{
    std::array<bool, static_cast<std::size_t>(StaffType::Max) + 1> taken{};
    std::vector<Staff*> doubles;
    for (Staff* member : people)
        if (std::exchange(taken[static_cast<std::size_t>(member->_position)], true) &&
            member->_position != StaffType::Max)
            doubles.push_back(member);
    for (Staff* member : doubles)
    {
        std::erase(people, member);
        member->Retire();
    }
}

/// The user himself, when he manages this club.
Staff* UserAsManager(const Club& club)
{
    const DataManager* data = DataManager::Instance();
    RUDUser* user = data->CurrentUser;
    if (!user || !IsFootballRole(user->userRole) || user->_club != club._clubID)
        return nullptr;
    if (user->youAsManager)
        return user->youAsManager.get();
    return user->GetYourselfAsManager(user->contractExpiry - DateManager::gameDate.Year(), user->managerModeWages);
}
}

StaffController::StaffController() = default;
StaffController::~StaffController() = default;

void StaffController::Initialise(Club* club)
{
    _club = club;
    _allStaff.fill(nullptr);
    std::vector<Staff*> people = DataManager::Instance()->StaffOfClub(club->_clubID);
    RetireDoubles(people);
    for (Staff* member : people)
        if (member->_position != StaffType::Max)
            Seat(member->_position) = member;
    if (Staff* user = UserAsManager(*club))
        Seat(StaffType::Manager) = user;

    for (int seat = 0; seat < static_cast<int>(StaffType::Max); ++seat)
    {
        const auto role = static_cast<StaffType>(seat);
        Staff*& member = Seat(role);
        const bool isCovered = Staff::IsAssistantRole(role) && (GetAssistantManager() || Caretakers::AreKnown());
        const Staff* former = Caretakers::Former(*club, role);
        if (!member && (former || (!isCovered && ShouldHireCaretaker(role))))
            member = CreateCaretaker(role);
        if (former && !IsReal(member))
            *member = *former;
        if (!member)
            continue;
        member->SetClub(club);
        if (IsReal(member))
            member->InitialiseContract();
    }
}

Staff* StaffController::GetStaffMember(StaffType role)
{
    if (role < StaffType::Manager || role >= StaffType::Max)
        return nullptr;
    Staff*& member = Seat(role);
    if (!member && ShouldHireCaretaker(role) && !Staff::IsAssistantRole(role))
        member = CreateCaretaker(role);
    return member;
}

/// The first of the two, but rather somebody real than a caretaker.
Staff* StaffController::GetAssistantManager() const
{
    Staff* first = _allStaff[static_cast<std::size_t>(StaffType::AssistantManager1)];
    Staff* second = _allStaff[static_cast<std::size_t>(StaffType::AssistantManager2)];
    if (IsReal(first) || !second)
        return first;
    return IsReal(second) || !first ? second : first;
}

StaffType StaffController::SeatFor(StaffType role) const
{
    if (Staff::IsAssistantRole(role))
        for (const StaffType seat : {StaffType::AssistantManager1, StaffType::AssistantManager2})
            if (IsVacant(seat))
                return seat;
    return role;
}

std::string StaffController::GetStaffRoleString(StaffType role)
{
    constexpr const char* kTitles[] = {
        "1st Team Manager", "Assistant Manager", "Head Coach",    "Physio",        "AcademyManager",    "Scout",
        "CommercialMan",    "SportsScientist",   "OverseasScout", "U23Manager",    "Assistant Manager", "GKCoach",
        "DefCoach",         "PassCoach",         "AttCoach",      "SetPieceCoach", "YouthScout"};
    const auto seat = static_cast<std::size_t>(role);
    return seat < std::size(kTitles) ? engine::Terms::Get(kTitles[seat]) : "";
}

bool StaffController::IsReal(const Staff* member) { return member && member->_staffID != Staff::kCaretaker; }
bool StaffController::IsVacant(StaffType role) const { return !IsReal(Seat(role)); }
bool StaffController::IsMyClub() const { return _club == MyClub(); }
bool StaffController::ShouldHireCaretaker(StaffType role) { return IsKeyRole(role) && role != StaffType::U23Manager; }

void StaffController::Detach(StaffType role)
{
    if (Staff* member = std::exchange(Seat(role), nullptr))
        member->SetClub(nullptr);
}

/// A caretaker who leaves keeps his seat until the next one is made: whoever dismisses him still needs his record.
void StaffController::Vacate(StaffType role)
{
    if (!IsVacant(role))
        Seat(role) = nullptr;
    Seat(role) = ShouldHireCaretaker(role) ? CreateCaretakerFromAssistantManager(role) : nullptr;
}

/// The record of one who was replaced serves again. None is ever freed, as old dialogues and line-ups may name it.
Staff& StaffController::NewCaretaker()
{
    const auto idle = std::ranges::find_if(
        _caretakers, [this](const auto& record) { return std::ranges::count(_allStaff, record.get()) == 0; });
    Staff& caretaker = idle == _caretakers.end() ? *_caretakers.emplace_back(std::make_unique<Staff>()) : **idle;
    caretaker = Staff();
    caretaker._staffID = Staff::kCaretaker;
    caretaker._name = Caretakers::Name();
    caretaker._dob = DateManager::gameDate.AddDays(-365 * Random::Between(30, 60));
    caretaker._morale = Random::Real(50, 75);
    return caretaker;
}

/// A local who rates about what the division asks for.
Staff* StaffController::CreateCaretaker(StaffType role)
{
    Staff& caretaker = NewCaretaker();
    caretaker.SetPreferredPlaystyle(static_cast<PlayStyle>(_club->_playingStyle));
    DrawHabits(caretaker);
    caretaker._countryID = _club->GetHome();
    caretaker.SetStaffRole(role);
    caretaker.SetWage(std::max<float>(Staff::minStaffWage, 1.5f * caretaker.GetMinimumWage()));
    PutInCharge(caretaker, role, 80 - 5 * _club->GetTier(true) + Random::Between(-2, 2));
    return &caretaker;
}

Staff* StaffController::CreateCaretakerFromAssistantManager(StaffType role)
{
    const Staff* assistant = Seat(StaffType::AssistantManager1);
    if (!IsReal(assistant))
        return CreateCaretaker(role);
    Staff& caretaker = NewCaretaker();
    caretaker.SetPreferredPlaystyle(assistant->GetPreferredPlaystyle(true));
    caretaker._preferredFormation = assistant->_preferredFormation;
    caretaker._mentality = assistant->_mentality;
    caretaker._personality = assistant->_personality;
    caretaker._tactic = assistant->_tactic;
    caretaker._countryID = assistant->_countryID;
    caretaker._selection = assistant->_selection;
    caretaker.SetWage(std::max<float>(Staff::minStaffWage, 1.5f * caretaker.GetMinimumWage()));
    PutInCharge(caretaker, role, engine::Truncate(0.85f * assistant->GetRating()));
    return &caretaker;
}

void StaffController::PutInCharge(Staff& caretaker, StaffType role, int rating)
{
    caretaker.SetStaffRole(role);
    caretaker.SetClub(_club);
    caretaker.SetRating(rating, role);
    caretaker._avatarID = AvatarSeed::GetRandomSeed(caretaker._countryID, caretaker.GetAge(), role);
}

bool StaffController::IsKeyRole(StaffType role)
{
    switch (role)
    {
    case StaffType::Manager:
    case StaffType::AssistantManager1:
    case StaffType::AssistantManager2:
    case StaffType::HeadCoach:
    case StaffType::AcademyManager:
    case StaffType::U23Manager:
        return true;
    default:
        return false;
    }
}

bool StaffController::IsSupportRole(StaffType staffRole)
{
    switch (staffRole)
    {
    case StaffType::Physiotherapist:
    case StaffType::HeadScout:
    case StaffType::CommercialManager:
    case StaffType::SportsScientist:
    case StaffType::OverseasScout:
    case StaffType::GKCoach:
    case StaffType::YouthScout:
        return true;
    default:
        return false;
    }
}

bool StaffController::AreFacilitiesGoodEnoughForYouthScout() const
{
    return _club->_scoutingLevel >= Club::ScoutingLevelRequiredForYouthScout;
}

bool StaffController::AreFacilitiesGoodEnoughForOverseasScout() const
{
    return _club->_scoutingLevel >= Club::ScoutingLevelRequiredForOverseasScout;
}

bool StaffController::AreFacilitiesGoodEnoughForU23Squad() const
{
    return _club->_youthLevel >= Club::YouthLevelRequiredForU23Squad;
}

bool StaffController::AreFinancesGoodEnoughForU23Squad() const
{
    constexpr int kWeak = 4;
    return _club->_financeController->_financialHealth < kWeak || !IsMyClub() || User().userRole == UserRole::Chairman;
}

bool StaffController::CanHireU23Manager() const
{
    return AreFacilitiesGoodEnoughForU23Squad() && AreFinancesGoodEnoughForU23Squad();
}
