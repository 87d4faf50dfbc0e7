#pragma once

#include <cstdlib>
#include <random>
#include <string>

/// Damages requests, the same way in every run.
class Mutator
{
public:
    /// CORVALLEN_FUZZ_FACTOR=500 makes a long run of it.
    static int Rounds(int usually)
    {
        const char* factor = std::getenv("CORVALLEN_FUZZ_FACTOR");
        return usually * (factor ? std::atoi(factor) : 1);
    }

    std::size_t Below(std::size_t count) { return _random() % count; }
    const auto& AnyOf(const auto& list) { return *std::next(std::begin(list), Below(std::size(list))); }

    std::string Damage(std::string text)
    {
        for (std::size_t blows = 1 + Below(3); blows > 0 && !text.empty(); --blows)
        {
            const std::size_t at = Below(text.size()), length = 1 + Below(12);
            switch (Below(5))
            {
            case 0:
                text[at] = static_cast<char>(Below(256));
                break;
            case 1:
                text.erase(at, length);
                break;
            case 2:
                text.insert(at, text.substr(Below(text.size()), length));
                break;
            case 3:
                text.insert(at, Below(20'000), AnyOf("[{9\"%-"));
                break;
            default:
                text.resize(at);
            }
        }
        return text;
    }

private:
    std::mt19937 _random{20};
};
