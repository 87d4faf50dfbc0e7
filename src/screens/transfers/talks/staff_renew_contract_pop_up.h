#pragma once

#include "screens/transfers/talks/negotiation_pop_up.h"
#include "staff/talks/contract_talks.h"

/// The user talks terms with the agent of a player or a member of staff.
class StaffRenewContractPopUp : public NegotiationPopUp<ContractTalks>
{
public:
    void Bind(engine::Binder& layout) override;
    void SetPlayer(Player* player) { Begin(*player); }
    void SetStaffMember(Staff* staff, StaffType role) { Begin(*staff, role); }

private:
    void ShowSubject() override;
    void ShowTalks() override;
    void ShowCosts();
};
