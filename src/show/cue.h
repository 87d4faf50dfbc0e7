#pragma once

#include <functional>
#include <utility>

template <class Signature>
class Cue;

/// "Show this now": the one way from a rule to a screen. The headers of this folder declare the cues, an area each;
/// the screens of that area answer them. Without a screen a cue does nothing and gives false, zero or none.
template <class Result, class... Arguments>
class Cue<Result(Arguments...)>
{
public:
    Result operator()(Arguments... arguments) const
    {
        return _answer ? _answer(std::forward<Arguments>(arguments)...) : Result();
    }

    bool IsAnswered() const { return static_cast<bool>(_answer); }
    void Answer(std::function<Result(Arguments...)> answer) { _answer = std::move(answer); }

private:
    std::function<Result(Arguments...)> _answer;
};
