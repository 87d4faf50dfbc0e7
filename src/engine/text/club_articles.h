#pragma once

#include <string>
#include <string_view>

namespace engine
{
/// A club that is called after what it is brings its article into a sentence: "contre l’AS …", "contra la UD …", "beim
/// SV …". Empty for any other name, and where the words before and after it want none.
std::string ClubArticleBetween(std::string_view text, std::string_view name, std::string_view next);
}
