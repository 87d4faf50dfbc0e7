#pragma once

#include "app/tools/sight.h"

/// What a script means by X:
///
///     #id          an element; a control without an id goes by the name of its action
///     #row:3       the third of that id
///     #row:3/buy   the one with the id "buy" inside it
///     #back        where nothing has that id, a widget's part: page.back
///     Sign him     words on the screen, in any case; all of a text is preferred to a piece of one
///     @Name        a screen
///     2027-05-20   that day of the game, or a later one
///     120,300      a point, in units from the upper left corner
///
/// What lies behind a pop-up isn't there; what is only scrolled out of view is.
class Target
{
public:
    explicit Target(std::string words);
    const std::string& Words() const { return _words; }

    bool IsThere(const Sight& sight) const;
    /// None also when it is a point or a day.
    const Sight::Thing* Find(const Sight& sight, bool behindPopUps = false) const;
    /// In pixels.
    std::optional<glm::vec2> Point() const;

private:
    const Sight::Thing* FindById(const Sight& sight, bool hidden) const;
    const Sight::Thing* FindByWords(const Sight& sight, bool hidden) const;

    std::string _words;
};
