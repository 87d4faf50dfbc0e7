#pragma once

/// Whoever has less sharpness is rusty, and so is a side whose mean is lower. Its bar turns amber there, too.
constexpr float kMatchSharp = 80;
