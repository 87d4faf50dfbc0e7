/*
 * Carries out one line of text at a time and turns errors in the game's log into exceptions.
 * Answer wraps Do, which fills in remembered words, runs the command and checks the log; Run finds
 * the command in a table, starts the game at its title if the command needs one, and then settles
 * and inspects as the table says. The log tap collects into `_errors`, which CheckLog empties.
 * LoadCareer, GoOnline and Enter are the steps from which a career is begun, in that order.
 */
#include "app/tools/script.h"

#include "app/tools/careers.h"
#include "app/tools/checks/inspector.h"
#include "app/tools/hand.h"
#include "engine/core/random.h"
#include "engine/device/device.h"
#include "engine/scene/stage.h"
#include "engine/text/text_util.h"
#include "engine/ui/pointer.h"
#include "online/cloud_data_manager.h"
#include "online/connection/service_connection.h"
#include "ui/scenes/change_scene.h"
#include "world/my_club.h"
#include "world/records/club.h"

#include <fmt/ranges.h>
#include <ostream>

Script::Script(const engine::ScratchFolder& device, std::ostream& answers, Memory memory)
    : _device(device), _answers(answers), _memory(std::move(memory))
{
    engine::Random::Seed(_memory.seed);
    engine::Device::OpenWith([this](const std::string& address) { _answers << "opens " << address << "\n"; });
    // An error is only kept here; CheckLog throws it later. The expected words are looked up at
    // the time of logging, so `expect-error` has to come before the line that causes the error.
    engine::Log::SetTap([this](engine::Log::Level level, std::string_view line) {
        const auto isExpected = [&](const std::string& words) { return line.find(words) != line.npos; };
        if (level == engine::Log::Level::Error && std::ranges::none_of(_memory.expectedErrors, isExpected))
            _errors.emplace_back(line);
    });
}

Script::~Script()
{
    // Both callbacks hold `this` and would outlive it. With the tap gone first, what clearing the
    // stage may log is no longer collected.
    engine::Log::SetTap({});
    engine::Device::OpenWith({});
    engine::Stage::Clear();
    engine::Pointer::Clear();
    engine::Input::Clear();
}

const Script::Command& Script::CommandNamed(std::string_view name)
{
    using enum After;
    // `after` says what Run does next: Settle waits for rest and inspects, Check only inspects,
    // Nothing returns at once. The last value is false for commands that work without a game or
    // set one up themselves.
    static constexpr Command kCommands[] = {
        {"look", &Script::Look, Nothing},
        {"shot", &Script::Shot, Nothing},
        {"see", &Script::See, Nothing},
        {"miss", &Script::Miss, Nothing},
        {"remember", &Script::Remember, Nothing},
        {"flawless", &Script::Flawless, Nothing},
        {"expect-error", &Script::ExpectError, Nothing, false},
        {"tap", &Script::Tap, Settle},
        {"double-tap", &Script::DoubleTap, Settle},
        {"drag", &Script::Drag, Settle},
        {"slide", &Script::Slide, Settle},
        {"press", &Script::Press, Nothing},
        {"move", &Script::Move, Nothing},
        {"release", &Script::Release, Settle},
        {"scroll", &Script::Scroll, Settle},
        {"type", &Script::Type, Settle},
        {"key", &Script::Key, Settle},
        {"back", &Script::Back, Settle},
        {"quick", &Script::Quick, Nothing},
        {"wait", &Script::Wait, Check},
        {"until", &Script::Until, Check},
        {"push", &Script::Push, Nothing},
        {"size", &Script::Size, Nothing, false},
        {"seed", &Script::Seed, Nothing, false},
        {"career", &Script::BeginCareer, Settle, false},
        {"screen", &Script::ShowScreen, Nothing, false},
        {"do", &Script::DoStep, Settle},
        {"skip", &Script::Skip, Settle},
    };
    const Command* found = std::ranges::find(kCommands, name, &Command::name);
    if (found == std::end(kCommands))
        throw std::invalid_argument(fmt::format("there is no command \"{}\"; there are: {}", name,
                                                fmt::join(kCommands | std::views::transform(&Command::name), " ")));
    return *found;
}

bool Script::Answer(const std::string& line)
{
    try
    {
        Do(line);
        _answers << "ok" << std::endl;
        return true;
    }
    catch (const std::exception& error)
    {
        std::string why = error.what();
        std::ranges::replace(why, '\n', ' ');
        _answers << "error: " << why << std::endl;
        // What was logged before the failure belongs to this line and would otherwise fail the
        // next one.
        ForgetLog();
        return false;
    }
}

void Script::Do(const std::string& line)
{
    Run(WithRemembered(line), true);
    if (engine::Device::IsQuitting())
        _answers << "quits\n";
    engine::Device::ForgetQuit();
    CheckLog();
}

void Script::Run(const std::string& line, bool settle)
{
    // Without a blank both positions become the line's end, so "look" runs with empty words; in
    // "tap  #ok", with two blanks, the name ends at 3 and the words begin at 5.
    const std::size_t blank = std::min(line.find(' '), line.size());
    const Command& command = CommandNamed(line.substr(0, blank));
    if (command.needsGame && engine::Stage::ActiveScene().empty())
    {
        GoOnline(false);
        Enter(SceneID::Startup);
        Hand::Settle();
    }
    (this->*command.run)(line.substr(std::min(line.find_first_not_of(' ', blank), line.size())));
    // `quick` comes here with `settle` false and so skips the wait and the look for flaws.
    if (!settle || command.after == After::Nothing)
        return;
    if (command.after == After::Settle)
        Hand::Settle();
    Inspect(false);
}

std::string Script::WithRemembered(std::string line) const
{
    // The search goes on behind the inserted words, so a value that holds its own name isn't
    // replaced without end.
    for (const auto& [name, words] : _memory.remembered | std::views::reverse) // $dayTwo before $day
        for (std::size_t at = 0; (at = line.find("$" + name, at)) != line.npos; at += words.size())
            line.replace(at, name.size() + 1, words);
    return line;
}

void Script::CheckLog()
{
    // Emptied before it throws, so the same errors aren't told twice; only the first is named.
    if (const std::vector<std::string> errors = std::exchange(_errors, {}); !errors.empty())
        throw std::runtime_error("the game has logged: " + errors.front());
}

void Script::LoadCareer(const std::string& words)
{
    const Career career(words);
    CheckLog();
    _service.reset(); // its folder goes with the device's
    // Seeded twice: before the load, so that a career that has to be played anew starts from the
    // same numbers, and after it, so that what follows doesn't depend on how many the load has
    // drawn.
    engine::Random::Seed(_memory.seed);
    career.Load(_device);
    if (Club* club = MyClub(); club && !_memory.colours.empty())
        club->_color1 = _memory.colours.front(), club->_color2 = _memory.colours.back();
    ForgetLog(); // of a save that was too old, and has been played anew
    engine::Random::Seed(_memory.seed);
}

void Script::Enter(SceneID scene)
{
    ChangeScene::GoToScene(scene);
    Hand::Frame(0);
}

void Script::GoOnline(bool isPastLogin)
{
    if (!_memory.hasService)
        return;
    _service = std::make_unique<ServiceConnection>("", ServiceConnection::Pace::NextFrame);
    OnlineService::Use(_service.get());
    CloudDataManager::awaitingLogin = !isPastLogin;
    if (!isPastLogin)
        return;
    CloudDataManager::PerformInternetCheck();
    _service->LoginWithDevice(OnlineService::DeviceID(),
                              [](const Reply<LoginSession>& login) { CloudDataManager::LoginSuccess(login.value()); });
    // The login is finished before the caller enters a scene.
    _service->WaitForAnswers();
}

void Script::Open(const Exhibit& exhibit)
{
    exhibit.Open();
    for (const std::string& line : exhibit.setUp.then)
        Do(line);
    CheckLog();
}

// What is only on its way somewhere is no flaw: a new one counts when it is still there a second later.
void Script::Inspect(bool tellKnownFlaws)
{
    if (const PanelManager* panels = PanelManager::Instance(); panels && panels->IsAnyTransitioning())
        return;
    std::vector<std::string> flaws = FindFlaws(Sight(), _memory.typed);
    const auto isNew = [this](const std::string& flaw) { return !_memory.flaws.contains(flaw); };
    // Only a new flaw is worth the wait. A flaw that is there at the first look but gone half a
    // second later is erased and not told.
    for (int look = 0; look < 2 && std::ranges::any_of(flaws, isNew); ++look)
    {
        Hand::Wait(0.5);
        const std::vector<std::string> later = FindFlaws(Sight(), _memory.typed);
        std::erase_if(flaws, [&](const std::string& flaw) { return std::ranges::count(later, flaw) == 0; });
    }
    for (const std::string& flaw : flaws)
        if (_memory.flaws.insert(flaw).second || tellKnownFlaws)
            _answers << "flaw: " << flaw << "\n";
}

std::optional<glm::ivec2> Script::SizeWritten(std::string_view text)
{
    constexpr int kLargest = 8192;
    const std::size_t x = text.find('x');
    if (x == text.npos)
        return std::nullopt;
    // What can't be read becomes 0 and is refused with the sizes below 1: "800x360" gives (800,
    // 360), while "0x360" and "9000x100" give none.
    const glm::ivec2 size(engine::ParseWhole(text.substr(0, x)).value_or(0),
                          engine::ParseWhole(text.substr(x + 1)).value_or(0));
    return std::min(size.x, size.y) >= 1 && std::max(size.x, size.y) <= kLargest ? std::optional(size) : std::nullopt;
}
