#include "staff/caretakers.h"

#include "engine/core/log.h"
#include "engine/text/terms.h"
#include "staff/staff_controller.h"
#include "world/my_club.h"
#include "world/of_career.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/staff.h"

#include <algorithm>

static auto& remembered = OfCareer<std::vector<Staff>>();

static void RenameAll()
{
    const std::string& name = engine::Terms::Get("Caretaker");
    for (Staff& caretaker : remembered)
        caretaker._name = name;
    if (!DataManager::Instance())
        return;
    for (const Club* club : DataManager::Instance()->Clubs)
        for (Staff* member : club->_staffController->GetAllStaff())
            if (member && member->_staffID == Staff::kCaretaker)
                member->_name = name;
}

std::string Caretakers::Name()
{
    static const engine::Subscription s_languageChanged = engine::Terms::LanguageChanged.Subscribe(RenameAll);
    return engine::Terms::Get("Caretaker");
}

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

void Caretakers::Remember(const std::vector<engine::Bytes>& records, int saveVersion)
{
    remembered.clear();
    for (const engine::Bytes& record : records)
        try
        {
            Staff caretaker;
            engine::ByteReader reader("of caretakers", record, 0, saveVersion);
            caretaker.Fields(reader);
            caretaker._staffID = Staff::kCaretaker;
            caretaker._name = Name();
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
