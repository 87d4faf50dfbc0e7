#pragma once

#include <string>
#include <string_view>

/// A name as it stands between these words. Clubs bring their article into a sentence: "contre l’AS …",
/// "contra la UD …", "beim SV …". Russian would bend a Russian name, which «ФК «Заря»» spares it.
std::string ClubNameBetween(std::string_view text, std::string_view name, std::string_view next, bool inSentences);
