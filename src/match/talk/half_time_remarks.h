#pragma once

#include "match/talk/lines.h"

class MatchSquad;
class Staff;

/// What one of the staff makes of the first half.
struct HalfTimeRemark
{
    enum class MsgType { manager = 0, assistant = 1, sportsScientist = 2 };

    /// A director hears the manager, a manager his assistant and his sports scientist; an empty seat says nothing.
    static std::vector<HalfTimeRemark> ForUser(const MatchSquad& ours, const MatchSquad& theirs);
    static Lines AllThatFit(MsgType msgType, const MatchSquad& ours, const MatchSquad& theirs);

    Staff* from = nullptr;
    std::string text;
};
