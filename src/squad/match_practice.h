#pragma once

/// Whoever has less sharpness is rusty. What a match asks of a whole side is more, and stands with each rule.
constexpr float kMatchSharp = 80;
/// Where the bar of somebody's sharpness is amber, between red and green. Other bars are so at less.
constexpr float kFairSharpness = 75;
