#pragma once

#include "world/user/user_role.h"

#include <string>

/// What a language calls the user's own post, which it may name otherwise for a woman.
std::string TitleOfPost(UserRole role, bool isWoman);
