#pragma once

#include "finance/construction_job.h"

class ConstructionController
{
public:
    static void UpdateConstruction();
    static void HardReset();
    static bool JobExists(int clubID, ConstructionType type);
};
