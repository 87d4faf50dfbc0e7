#pragma once

#include <cstdint>
#include <map>
#include <nlohmann/json.hpp>
#include <string>
#include <string_view>
#include <vector>

namespace service
{
/// Thrown by whatever will not do as it is asked. The reason is all that the caller is told.
struct Refused
{
    std::string_view reason;
};
inline constexpr Refused kBadRequest{"BadRequest"}, kServiceFault{"ServiceFault"}, kNotLoggedIn{"NotLoggedIn"},
    kWrongPassword{"WrongPassword"}, kTooManyAttempts{"TooManyAttempts"}, kInvalidEmail{"InvalidEmail"},
    kInvalidPassword{"InvalidPassword"}, kEmailTaken{"EmailTaken"}, kEmailAlreadyLinked{"EmailAlreadyLinked"},
    kNotFound{"NotFound"}, kTooLarge{"TooLarge"}, kDeviceLinkedElsewhere{"DeviceLinkedElsewhere"},
    kFileOperationPending{"FileOperationPending"}, kServiceFull{"ServiceFull"};

inline constexpr const char* kCallPath = "/v1";
inline constexpr const char* kMessageType = "application/x-corvallen";
inline constexpr std::size_t kLargestFile = 32 << 20, kLongestHead = 1 << 20;
inline constexpr std::size_t kLargestMessage = kLongestHead + 1 + kLargestFile;
inline constexpr std::size_t kShortestPassword = 8, kLongestPassword = 256;

/// A request or its answer, however it travels: one line of JSON, then the bytes of a file if there is one.
///
///     {"call":"Send","ticket":"9f3c...","address":"17.1798312345.b04e...","size":442754}
///     {"refused":"NotFound"}
struct Message
{
    using Fields = nlohmann::json;

    Fields fields = Fields::object();
    std::string file = {};

    std::string Encode() const;
    /// Refuses what is malformed or was cut short.
    static Message Decode(std::string_view encoded);

    // Each refuses a field that is missing, of another kind or out of bounds.
    const std::string& Text(const char* name, std::size_t longest = kLongestHead) const;
    std::int64_t Whole(const char* name, std::int64_t least, std::int64_t most) const;
    bool Flag(const char* name) const;
    std::vector<std::string> Texts(const char* name) const;
    std::map<std::string, std::string> NamedTexts(const char* name) const;
    std::vector<Message> Parts(const char* name) const;
};
}
