#pragma once

/// The club id of boys whom an academy has let go. They wait there until the window closes; then clubs with an under-23
/// side take them in.
constexpr int kYouthPoolID = 159;
