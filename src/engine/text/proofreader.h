#pragma once

#include "engine/text/message.h"

#include <map>

namespace engine
{
/// Finds what would go wrong with a translation in the game. tools/terms and the tests ask it.
class Proofreader
{
public:
    using Texts = std::map<std::string, std::string, std::less<>>;

    Proofreader(std::string_view language, const Texts& translation, const Texts& english);

    /// In a few words each; none for a good text.
    std::vector<std::string> FaultsOf(const std::string& key) const;
    /// Places of the English text that the translation leaves out, which may be meant.
    std::vector<std::string> MissingPlaces(const std::string& key) const;

private:
    void Check(const Message::Pieces& pieces, std::vector<std::string>& faults) const;

    const Texts& _translation;
    const Texts& _english;
    std::set<std::string, std::less<>> _forms;              // that some name has
    std::set<std::string, std::less<>> _plurals, _ordinals; // the classes that whole numbers have
};
}
