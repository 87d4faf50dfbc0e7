#pragma once

#include "match/talk/lines.h"

class Fixture;
class MatchSquad;
class Staff;

/// What one of the staff makes of the first half.
struct HalfTimeRemark
{
    enum class MsgType { manager = 0, assistant = 1, sportsScientist = 2 };

    /// A director hears the manager, a manager his assistant and his sports scientist; an empty seat says nothing.
    static std::vector<HalfTimeRemark> ForUser(const MatchSquad& ours, const MatchSquad& theirs, const Fixture& match);
    static Lines AllThatFit(MsgType msgType, const MatchSquad& ours, const MatchSquad& theirs, const Fixture& match);
    /// What counts in a second leg whose score tells another story than the tie; elsewhere no term.
    static const char* OnTie(const MatchSquad& ours, const MatchSquad& theirs, const Fixture& match);

    Staff* from = nullptr;
    std::string text;
};
