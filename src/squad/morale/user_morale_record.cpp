#include "squad/morale/user_morale_data.h"

#include "world/records/json_archive.h"

template <class Archive>
void UserMoraleData::Fields(Archive& io)
{
    io.Real(fansConfidenceInYou);
    io.Real(fansConfidenceInManager);
    io.Real(boardConfidenceInYou);
    io.Real(boardConfidenceInFinances);
    io.Real(boardConfidenceInManager);
    io.Int32(BoardConfidenceInStaff);
    io.Real(boardMorale);
    io.Real(BoardMoraleChange);
    io.Int32(ManagerConfidenceInYou);
    io.Int32(ManagerConfidenceInSquad);
    io.Int32(ManagerConfidenceInStaff);
    io.Int32(ManagerConfidenceInTransfers);
    io.Int32(ManagerConfidenceInTrainingFacilities);
    for (float& confidence : agentConfidenceInYou)
        io.Real(confidence);
}
USER_FIELDS(UserMoraleData);
