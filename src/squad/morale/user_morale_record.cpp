#include "squad/morale/user_morale_data.h"

#include "world/records/json_archive.h"

template <class Archive>
void UserMoraleData::Fields(Archive& io)
{
    FIELD(Real, fansConfidenceInYou);
    FIELD(Real, fansConfidenceInManager);
    FIELD(Real, boardConfidenceInYou);
    FIELD(Real, boardConfidenceInFinances);
    FIELD(Real, boardConfidenceInManager);
    FIELD(Int32, BoardConfidenceInStaff);
    FIELD(Real, boardMorale);
    FIELD(Real, BoardMoraleChange);
    FIELD(Int32, ManagerConfidenceInYou);
    FIELD(Int32, ManagerConfidenceInSquad);
    FIELD(Int32, ManagerConfidenceInStaff);
    FIELD(Int32, ManagerConfidenceInTransfers);
    FIELD(Int32, ManagerConfidenceInTrainingFacilities);
    FIELD_EACH(Real, agentConfidenceInYou);
}
USER_FIELDS(UserMoraleData);
