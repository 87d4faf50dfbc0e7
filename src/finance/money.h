#pragma once

#include <algorithm>
#include <cstdint>
#include <limits>

/// Arithmetic for accounts. A sum that is too large for its 32 bits stays at the limit instead of turning into a debt.
namespace Money
{
inline constexpr int kWeeks = 52;
inline constexpr int kLargestBalance = 999'999'999;

constexpr int Held(std::int64_t amount)
{
    constexpr std::int64_t kLimit = std::numeric_limits<int>::max();
    return static_cast<int>(std::clamp(amount, -kLimit, kLimit));
}

template <class... Amounts>
constexpr int Sum(Amounts... amounts)
{
    return Held((std::int64_t{0} + ... + amounts));
}
constexpr int Less(int amount, int taken) { return Held(std::int64_t{amount} - taken); }
constexpr int Times(int amount, int count) { return Held(std::int64_t{amount} * count); }
/// Of a sum of money, to the nearest pound.
constexpr int Percent(int amount, int percent) { return Held((std::int64_t{amount} * percent + 50) / 100); }
/// Toward zero; nothing when there is nobody to share among.
constexpr int Shared(int amount, int among) { return among ? Held(std::int64_t{amount} / among) : 0; }

constexpr void Add(int& account, int amount) { account = Sum(account, amount); }
constexpr void Take(int& account, int amount) { account = Less(account, amount); }

template <class... Accounts>
constexpr void Clear(Accounts&... accounts)
{
    ((accounts = 0), ...);
}

/// The figure of a division or a state of health, both counted from 1.
template <class Figure, std::size_t Count>
constexpr Figure Step(const Figure (&figures)[Count], int number, Figure otherwise)
{
    return number >= 1 && number <= static_cast<int>(Count) ? figures[number - 1] : otherwise;
}
}
