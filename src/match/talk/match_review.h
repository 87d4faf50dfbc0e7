#pragma once

#include "match/talk/lines.h"
#include "match/talk/side_of_match.h"

#include <string>
#include <vector>

/// What the coaching staff have noticed in a match.
namespace MatchReview
{
struct Remark
{
    std::string text;
    bool isPraise = false;
};

struct Remarks
{
    Lines praise, criticism;
};

Remarks AllRemarks(const SideOfMatch& side);
/// Some of them for the assistant's verdict. It opens with praise: three after a win, two after a draw, one after a
/// defeat. All the rest is criticism.
std::vector<Remark> Feedback(const SideOfMatch& side, int most);
}
