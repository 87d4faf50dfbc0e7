#pragma once

/// What the user may say to the press when things go badly. The caller has paid; tomorrow's paper has it.
class PressStatements
{
public:
    static void OnTargetsWillBeHit();
    static void OnManagerDoingGood();
    static void OnPosNotAcceptable();
    static void OnStaffStrong();
    static void OnSquadBelief();
};
