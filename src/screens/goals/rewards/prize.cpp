/*
 * Fills a prize widget piece by piece, writing each part to the layout at once, with setters that
 * can be chained.
 */
#include "screens/goals/rewards/prize.h"

#include "presentation/people/avatar.h"

Prize::Prize(View widget) : _widget(widget)
{
    // The widget may still hold an earlier prize, so its parts are cleared first.
    for (const char* part : {"picture", "face", "rating"})
        _widget[part].Show(false);
    for (const char* part : {"amount", "words", "caption"})
        _widget[part].Text("");
}

Prize& Prize::Picture(const std::string& image)
{
    _widget["picture"].Show().Image(image);
    return *this;
}

// Returns the portrait and not the prize, so it comes last in a chain.
Avatar& Prize::Face() { return _widget["face"].Show().As<Avatar>(); }

Prize& Prize::Amount(int amount)
{
    _widget["amount"].Term("PlusAmount", amount);
    return *this;
}

Prize& Prize::Words(const std::string& words)
{
    _widget["words"].Text(words);
    return *this;
}

Prize& Prize::Caption(const std::string& caption)
{
    _widget["caption"].Text(caption);
    return *this;
}

Prize& Prize::Rating(int rating)
{
    _widget["rating"].Show().Value(rating);
    return *this;
}
