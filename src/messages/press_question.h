#pragma once

/// What a journalist asks before a match. The numbers stand in save files.
enum class PreConferenceType : int
{
    None, ThoughtsOnManager, General1, General2, General3, General4, General5, General6, ManagerLowerThanSquad,
    ManagerHigherThanSquad, FinancialIssues, LowPlayerMorale1, LowPlayerMorale2, Points1, Points2, Points3,
    BoardConfInManager1, BoardConfInManager2, FansConfInYou, BoardConf, BehindExpectations, ManagerMorale,
    FansConfInManager1, FansConfInManager2, ManagerNoConfidence1, ManagerNoConfidence2, BigGame, BigGame1,
    SoldFirstStringPlayer, NoMajorAdditions, ManagerChange, PressConfQ1, PressConfQ2, PressConfQ3, PressConfQ4,
    PressConfQ5, PressConfQ6, PressConfQ7, PressConfQ8, PressConfQ9, PressConfQ10, PressConfQ11,
    PressConfCanYouKeepStriker, PressConf2LGoodLeadQ1, PressConf2LGoodLeadQ2, PressConf2LeadQ1, PressConf2LeadQ2,
    PressConf2LevelQ1, PressConf2LevelQ2, PressConf2behindQ1, PressConf2behindQ2, PressConf2behindalotQ1,
    PressConf2behindalotQ2, PressConfOwnerQ1, PressConfOwnerAdminQ, PressConfYouAppointMan,
    PressConfPlayerNotInTeam, PressConfPlayerNotInSquad, PressConfPlayerInTeamFormPoor,
    PressConfPlayerInTeamPoorLastGame, PressConfPlInj1, PressConfPlayerNotInSquadInjury, PressConfInjGen,
    PressConfFormChg, PressConfTeamChg, PressConfOppTacticsDirect, PressConfOppTacticsPoss, PressConfOppGood,
    PressConfOppThoughts, PressConfOppForm, PressConfOppStrong, PressConfAcadPlinTeam, PressConfAcadPlinSquad,
    PressConfAcadPlinTeamTopPot, PressConfTeamLostLast, PressConfTeamPoorLastFew, PressConfTeamGoodLastFew,
    PressConfCongestion,
};
