#pragma once

#include <string>
#include <string_view>

/// All of the service's cryptography. Results are hexadecimal, but for the hash of a password.
namespace service::secrets
{
std::string Random(std::size_t bytes = 32);
/// For a secret that is too random to be guessed: a ticket, a device's id, a link.
std::string Hash(std::string_view secret);
/// What only he can work out who has the key, which came from Random.
std::string Signature(std::string_view key, std::string_view text);
/// Takes the same time wherever the two differ.
bool AreSame(std::string_view one, std::string_view other);

/// Argon2id, salted: a tenth of a second and 64 MB.
std::string HashPassword(std::string_view password);
/// Takes as long when there is no hash to compare with, so that the time doesn't tell who has an account.
bool IsPassword(std::string_view password, const std::string& hash);
}
