/*
 * Stores each option with the running total of the chances so far, so that a single roll below the
 * total finds one in proportion to its chance.
 */
#pragma once
// A weighted choice among a few options: what an attacker does next.

#include "pitch/basics/short_list.h"
#include "pitch/basics/umaths.h"

namespace HVQEngine
{
template <class ID>
class OptionPicker
{
public:
    explicit OptionPicker(int stream) : iSeed(stream) {}

    void Add(ID id, int chance = 1)
    {
        // A ninth option is dropped together with its chance.
        if (tOptions.size() < tOptions.kCapacity)
            tOptions.push_back({id, iPickTotal += chance});
    }
    void Clear()
    {
        tOptions.clear();
        iPickTotal = 0;
    }
    ID Pick() const
    {
        const int roll = Rand_GetRange(iSeed, iPickTotal);
        // Chances of 3 and 1 give thresholds of 3 and 4: rolls 0 to 2 take the first, 3 the
        // second.
        for (const Option& option : tOptions)
            if (option.iThresh > roll)
                return option.iID;
        return {};
    }

private:
    struct Option
    {
        ID iID{};
        int iThresh = 0;
    };

    ShortList<Option, 8> tOptions;
    int iPickTotal = 0;
    int iSeed;
};
}
