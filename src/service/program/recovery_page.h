#pragma once

#include <string>

namespace service
{
class Backend;

inline constexpr const char* kRecoveryPath = "/recover";

/// Where the link of a recovery mail leads. Looking doesn't use the link up: mail scanners look too.
std::string RecoveryPage(Backend& backend, const std::string& token);
/// What its form leads to.
std::string RecoveryOutcome(Backend& backend, const std::string& token, const std::string& password,
                            const std::string& passwordAgain);
}
