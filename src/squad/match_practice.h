#pragma once

/// Whoever has less sharpness is rusty. What a match asks of a whole side is more, and stands with each rule.
constexpr float kMatchSharp = 80;
