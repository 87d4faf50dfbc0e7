#include "world/records/club.h"

#include "engine/core/enum_names.h"
#include "engine/text/terms.h"

std::string Club::GetClubFineString(FineClubMessages message)
{
    const bool isKnown = message >= FineClubMessages::FineAccountIr && message < FineClubMessages::Max;
    return isKnown ? engine::Terms::Get(engine::NameOf(message)) : std::string();
}
