#pragma once

#include <filesystem>
#include <functional>
#include <stop_token>
#include <string>

/// Takes an encoded request to the service and waits for its answer; throws when none comes.
using Carrier = std::function<std::string(const std::string& request, std::stop_token stop)>;

/// In the answer of a service inside the game that has lost all that it kept.
inline constexpr const char* kBeganAnew = "beganAnew";

/// To a service of the game's own in this folder, which is opened for the first request.
Carrier CarrierInsideGame(const std::filesystem::path& folder);
Carrier CarrierOverHttp(const std::string& address);
