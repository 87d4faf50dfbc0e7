#pragma once

#include "ui/kit/view.h"

#include <string>

class Avatar;

/// The widget <prize>, as code fills it: a picture or a face, a figure, and what it is.
class Prize
{
public:
    /// It begins empty.
    explicit Prize(View widget);

    Prize& Picture(const std::string& image);
    /// Shows the portrait, for the caller to dress.
    Avatar& Face();
    Prize& Amount(int amount);
    /// Instead of an amount: a name, a date, a sum of money.
    Prize& Words(const std::string& words);
    Prize& Caption(const std::string& caption);
    Prize& Rating(int rating);

private:
    View _widget;
};
