#pragma once

#include "ui/panels/base_panel.h"
#include "world/records/competition_id.h"

enum class CompetitionInfoType { TransferRules = 0, CompetitionHistory = 1 };

/// A competition's rules, or its past winners.
class TransferRules : public BasePanel
{
public:
    /// Brings it in.
    void SetCompetition(CompetitionID competitionID, CompetitionInfoType competitionInfoType);

private:
    void SetupTransferRules(CompetitionID compID);
    void SetupCompetitionHistory(CompetitionID compID);
};
