#include "service/backend/secrets.h"

#include <array>
#include <semaphore>
#include <sodium.h>
#include <span>
#include <stdexcept>
#include <vector>

namespace service::secrets
{
namespace
{
void Prepare()
{
    static const bool isReady = sodium_init() >= 0;
    if (!isReady)
        throw std::runtime_error("The system gives no random numbers");
}

std::string Hexadecimal(std::span<const unsigned char> bytes)
{
    std::string text(2 * bytes.size(), '\0');
    sodium_bin2hex(text.data(), text.size() + 1, bytes.data(), bytes.size());
    return text;
}

/// A crowd of logins must not use up the memory: four passwords are worked on at a time.
struct HashingTurn
{
    static inline std::counting_semaphore<> free{4};
    HashingTurn() { Prepare(), free.acquire(); }
    ~HashingTurn() { free.release(); }
};
}

std::string Random(std::size_t bytes)
{
    Prepare();
    std::vector<unsigned char> random(bytes);
    randombytes_buf(random.data(), random.size());
    return Hexadecimal(random);
}

std::string Hash(std::string_view secret) { return Signature("", secret); }

std::string Signature(std::string_view key, std::string_view text)
{
    Prepare();
    const auto bytes = [](std::string_view of) { return reinterpret_cast<const unsigned char*>(of.data()); };
    std::array<unsigned char, crypto_generichash_BYTES> hash;
    if (crypto_generichash(hash.data(), hash.size(), bytes(text), text.size(), bytes(key), key.size()) != 0)
        throw std::invalid_argument("The key of a signature is too long");
    return Hexadecimal(hash);
}

bool AreSame(std::string_view one, std::string_view other)
{
    return one.size() == other.size() && sodium_memcmp(one.data(), other.data(), one.size()) == 0;
}

std::string HashPassword(std::string_view password)
{
    const HashingTurn turn;
    char hash[crypto_pwhash_STRBYTES];
    if (crypto_pwhash_str_alg(hash, password.data(), password.size(), crypto_pwhash_OPSLIMIT_INTERACTIVE,
                              crypto_pwhash_MEMLIMIT_INTERACTIVE, crypto_pwhash_ALG_ARGON2ID13) != 0)
        throw std::runtime_error("There is too little memory to hash a password");
    return hash;
}

bool IsPassword(std::string_view password, const std::string& hash)
{
    if (hash.empty())
    {
        HashPassword(password);
        return false;
    }
    const HashingTurn turn;
    return crypto_pwhash_str_verify(hash.c_str(), password.data(), password.size()) == 0;
}
}
