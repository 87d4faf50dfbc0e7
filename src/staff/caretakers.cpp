#include "staff/caretakers.h"

#include "engine/core/log.h"
#include "engine/text/terms.h"
#include "staff/staff_controller.h"
#include "world/my_club.h"
#include "world/of_career.h"
#include "world/records/club.h"
#include "world/records/staff.h"

#include <algorithm>

static auto& remembered = OfCareer<std::vector<Staff>>();

std::vector<engine::Bytes> Caretakers::Records()
{
    std::vector<engine::Bytes> records;
    if (!MyClub())
        return records;
    for (Staff* member : MyClub()->_staffController->GetAllStaff())
        if (member && member->_staffID == Staff::kCaretaker)
        {
            engine::ByteWriter record;
            member->Fields(record);
            records.push_back(record.Take());
        }
    return records;
}

void Caretakers::Remember(const std::vector<engine::Bytes>& records)
{
    remembered.clear();
    for (const engine::Bytes& record : records)
        try
        {
            Staff caretaker;
            engine::ByteReader reader("of caretakers", record);
            caretaker.Fields(reader);
            caretaker._staffID = Staff::kCaretaker;
            caretaker._name = engine::Terms::Get("Caretaker"); // in today's language
            if (StaffController::ShouldHireCaretaker(caretaker._position))
                remembered.push_back(caretaker);
        }
        catch (const std::exception& error) // no reason to lose a career: somebody else stands in
        {
            engine::Log::Warning("A caretaker was not restored: {}", error.what());
        }
}

const Staff* Caretakers::Former(const Club& club, StaffType role)
{
    const auto former = std::ranges::find_if(remembered, [&](const Staff& caretaker) {
        return caretaker._clubID == club._clubID && caretaker._position == role;
    });
    return former == remembered.end() ? nullptr : &*former;
}
