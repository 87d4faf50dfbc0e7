#pragma once

/// The user's job. Director and chairman run the business while a computer manager picks the side; manager and coach
/// run the football. Known in the game as RUDUser::UserRole.
enum class UserRole { Director, Chairman, Manager, Coach };

constexpr bool IsFootballRole(UserRole role) { return role == UserRole::Manager || role == UserRole::Coach; }
