#pragma once

#include "app/tools/camera.h"
#include "app/tools/exhibit.h"
#include "engine/core/log.h"
#include "engine/scene/screenshot.h"

#include <iosfwd>
#include <set>

namespace engine
{
class ScratchFolder;
}
class ServiceConnection;

/// Plays the game by lines of text, through the real pointer. docs/driving.md lists the commands.
class Script
{
public:
    /// What it has to carry through a restart of the program.
    struct Memory
    {
        std::uint64_t seed = 1;
        std::string role = "manager";     // for screens that ask for none
        std::vector<std::string> colours; // of the user's club, first and second, where they aren't its own
        std::map<std::string, std::string> remembered;
        std::vector<std::string> typed, expectedErrors;
        std::set<std::string> flaws;
        bool hasService = false; // the game's own, from the title and in a career; a single screen is shown offline
    };

    /// Unless a career or a screen is asked for first, the game begins at its title.
    Script(const engine::ScratchFolder& device, std::ostream& answers, Memory memory);
    Script(const Script&) = delete;
    ~Script();

    /// Throws when it can't be done, or when the game has logged an error meanwhile.
    void Do(const std::string& line);
    /// The same, answered with "ok" or "error: why".
    bool Answer(const std::string& line);
    /// With its career loaded already.
    void Open(const Exhibit& exhibit);
    void LoadCareer(const std::string& words);
    /// Throws what the game has logged since the last time.
    void CheckLog();
    void ForgetLog() { _errors.clear(); }

    const Memory& GetMemory() const { return _memory; }
    Camera& GetCamera() { return _camera; }
    /// "800x360"; none when it is no size that a picture can have.
    static std::optional<glm::ivec2> SizeWritten(std::string_view text);

private:
    using Words = const std::string&;
    enum class After { Nothing, Check, Settle };
    struct Command
    {
        std::string_view name;
        void (Script::*run)(Words);
        After after;
        bool needsGame = true;
    };
    static const Command& CommandNamed(std::string_view name);
    void Run(const std::string& line, bool settle);
    std::string WithRemembered(std::string line) const;
    void Enter(SceneID scene);
    void GoOnline(bool isPastLogin);
    void Inspect(bool tellKnownFlaws);

    // app/tools/script_commands.cpp
    void Look(Words);
    void Shot(Words file);
    void See(Words target);
    void Miss(Words target);
    void Remember(Words nameAndTarget);
    void Flawless(Words);
    void ExpectError(Words words);
    void Tap(Words target);
    void DoubleTap(Words target);
    void Drag(Words targets);
    void Slide(Words targetAndShare);
    void Press(Words target);
    void Move(Words target);
    void Release(Words);
    void Scroll(Words targetAndNotches);
    void Type(Words text);
    void Key(Words nameAndCount);
    void Back(Words);
    void Quick(Words line) { Run(line, false); }
    void Wait(Words seconds);
    void Until(Words target);
    void Push(Words targetsUntilTarget);
    void Size(Words size);
    void Seed(Words number);
    void BeginCareer(Words career);
    void ShowScreen(Words name);
    void DoStep(Words nameAndArgument);
    void Skip(Words days);

    const engine::ScratchFolder& _device;
    std::ostream& _answers;
    Memory _memory;
    Camera _camera;
    engine::Screenshot _screenshot{
        [this](const std::filesystem::path& file) { _camera.Take().WritePng(file, engine::Image::Channels::Opaque); }};
    std::vector<std::string> _errors;
    std::unique_ptr<ServiceConnection> _service;
};
