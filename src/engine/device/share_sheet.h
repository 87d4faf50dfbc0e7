#pragma once

#include <filesystem>
#include <functional>
#include <string>

namespace engine
{
/// Passes a picture on to other people. A desktop has no sheet of apps for that: the picture is put into the pictures
/// folder, with its words in a text file beside it.
class ShareSheet
{
public:
    using Path = std::filesystem::path;
    enum class Result { Unknown, Shared, NotShared };
    struct Outcome
    {
        Result result = Result::Unknown;
        std::string target; // where it went, or why it didn't
    };
    using Done = std::function<void(const Outcome&)>;

    /// It always answers, at once or in a later frame.
    static void Open(const Path& picture, const std::string& text, const Done& done);
    /// Hands them to this instead, until none is given.
    static void OpenWith(std::function<void(const Path& picture, const std::string& text, Done)> sheet);

    /// For a game that is really played. Until then pictures stay in the game's own folders, as tests and tools need.
    static void UsePlayersPicturesFolder();
    static Path PicturesFolder();
};
}
