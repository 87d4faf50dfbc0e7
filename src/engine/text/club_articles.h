#pragma once

#include <functional>
#include <string>
#include <string_view>

namespace engine
{
/// A name as it stands between these words. A club that is called after what it is brings its article into a sentence:
/// "contre l’AS …", "contra la UD …", "beim SV …". Russian would bend a Russian name, which «ФК «Заря»» spares it.
std::string NameBetween(std::string_view text, std::string_view name, std::string_view next);

/// Any name may be in Russian letters, so the game says which are its clubs'.
inline std::function<bool(std::string_view name)> IsClub = [](std::string_view) { return false; };
}
