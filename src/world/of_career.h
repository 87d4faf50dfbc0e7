#pragma once

#include <concepts>
#include <functional>
#include <vector>

/// What is to happen whenever a career's world is dropped. It enters itself, and so nobody keeps a list:
///
///     const WhenCareerGoes kNoMatches([] { FixtureManager::HardReset(); });
class WhenCareerGoes
{
public:
    explicit WhenCareerGoes(std::function<void()> deed) { All().push_back(std::move(deed)); }
    static void Run()
    {
        for (const auto& deed : All())
            deed();
    }

private:
    /// Never destroyed: variables of any file may enter themselves before and after this one.
    static std::vector<std::function<void()>>& All()
    {
        static auto& all = *new std::vector<std::function<void()>>;
        return all;
    }
};

/// A variable that must not outlive the career in play. It starts with this value, and has it again in the next one:
///
///     static inline int& paperUsed = OfCareer(0);
template <std::copyable T>
T& OfCareer(T first = T())
{
    T& variable = *new T(first);
    WhenCareerGoes([&variable, first = std::move(first)] { variable = first; });
    return variable;
}
