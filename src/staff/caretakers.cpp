#include "staff/caretakers.h"

#include "engine/core/log.h"
#include "engine/text/terms.h"
#include "staff/staff_controller.h"
#include "world/my_club.h"
#include "world/of_career.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

#include <algorithm>

static auto& remembered = OfCareer<std::vector<Staff>>();

template <class Deed>
static void ForEach(Deed deed)
{
    for (const Club* club : DataManager::Instance()->Clubs)
        for (Staff* member : club->_staffController->GetAllStaff())
            if (member && member->_staffID == Staff::kCaretaker)
                deed(*member);
}

static void RenameAll()
{
    const std::string& name = engine::Terms::Get("Caretaker");
    for (Staff& caretaker : remembered)
        caretaker._name = name;
    if (DataManager::Instance())
        ForEach([&name](Staff& caretaker) { caretaker._name = name; });
}

std::string Caretakers::Name()
{
    static const engine::Subscription s_languageChanged = engine::Terms::LanguageChanged.Subscribe(RenameAll);
    return engine::Terms::Get("Caretaker");
}

std::vector<engine::Bytes> Caretakers::Records()
{
    std::vector<engine::Bytes> records;
    const auto add = [&records](Staff& person) {
        engine::ByteWriter record;
        person.Fields(record);
        records.push_back(record.Take());
    };
    ForEach(add);
    if (User().youAsManager)
        add(*User().youAsManager);
    return records;
}

void Caretakers::Remember(const std::vector<engine::Bytes>& records, int saveVersion)
{
    remembered.clear();
    for (const engine::Bytes& record : records)
        try
        {
            Staff person;
            engine::ByteReader reader("of caretakers", record, 0, saveVersion);
            person.Fields(reader);
            if (person._staffID == Staff::kUser)
            {
                person.SetClubForYouAsManager(DataManager::Instance()->FindClub(person._clubID));
                person.InitialiseContract();
                User().youAsManager = std::make_unique<Staff>(person);
                continue;
            }
            person._staffID = Staff::kCaretaker;
            person._name = Name();
            if (StaffController::ShouldHireCaretaker(person._position))
                remembered.push_back(person);
        }
        catch (const std::exception& error) // no reason to lose a career: somebody else stands in
        {
            engine::Log::Warning("A caretaker was not restored: {}", error.what());
        }
}

bool Caretakers::AreKnown() { return !remembered.empty(); }

const Staff* Caretakers::Former(const Club& club, StaffType role)
{
    const auto former = std::ranges::find_if(remembered, [&](const Staff& caretaker) {
        return caretaker._clubID == club._clubID && caretaker._position == role;
    });
    return former == remembered.end() ? nullptr : &*former;
}

// A seat's number is -(1000 + 10 x club + role). Roles of two digits have a range of their own, further down.
static constexpr int kHighestSeat = -100, kSeatsStart = 1000, kTwoDigitRolesStart = 1'000'000;

int Caretakers::SeatOf(const Staff& caretaker)
{
    const bool isFree = caretaker._clubID == Club::FREE_AGENT;
    const int club = isFree ? caretaker._lastClub : caretaker._clubID;
    const int role = static_cast<int>(caretaker.GetStaffRole(!isFree));
    return -(kSeatsStart + 10 * club + role % 10 + role / 10 * kTwoDigitRolesStart);
}

bool Caretakers::IsSeat(int staffID) { return staffID <= kHighestSeat; }

Staff* Caretakers::HolderOf(int seat)
{
    const std::int64_t number = -std::int64_t{seat} - kSeatsStart;
    const auto role = static_cast<StaffType>(number / kTwoDigitRolesStart * 10 + number % 10);
    const int clubID = static_cast<int>(number % kTwoDigitRolesStart / 10);
    const DataManager& data = *DataManager::Instance();
    if (clubID != Club::FREE_AGENT)
        return data.FindClub(clubID) ? data.FindClub(clubID)->GetStaffMember(role) : nullptr;
    const auto first = std::ranges::find(data.Staffs, role, [](Staff* each) { return each->GetStaffRole(false); });
    return first == data.Staffs.end() ? nullptr : *first;
}
