/*
 * Carries out the commands that the lines of a script name. A command that touches something turns
 * its words into a Target, lets Hand::Reach find the point and passes that to Hand; the ones that
 * only look take a fresh Sight instead. Words that can't be read, or a thing that isn't there, end
 * in an exception, which Script::Answer turns into an error. Settling afterwards is left to
 * Script::Run, while Until and Push look again and again by themselves, and Push runs whole
 * commands on the way.
 */
#include "app/tools/careers.h"
#include "app/tools/hand.h"
#include "app/tools/script.h"
#include "calendar/game_controller.h"
#include "calendar/unattended_play.h"
#include "engine/core/random.h"
#include "engine/scene/screen.h"
#include "engine/scene/stage.h"
#include "engine/text/text_util.h"
#include "messages/ticker_tape_list.h"
#include "ui/panels/catalogue.h"
#include "world/date_manager.h"

#include <iomanip>
#include <sstream>

namespace
{
constexpr double kLongestWait = 300; // seconds of the game's own time
constexpr double kSecondsBetweenLooks = 0.1;

/// Blanks part them, except between quotation marks.
std::vector<std::string> Split(const std::string& words)
{
    std::vector<std::string> pieces;
    std::istringstream stream(words);
    // With the null character as escape, a backslash is an ordinary one. From "Go on" #ok come two
    // pieces, Go on and #ok.
    for (std::string piece; stream >> std::quoted(piece, '"', '\0');)
        pieces.push_back(piece);
    return pieces;
}

std::pair<std::string, std::string> TwoOf(const std::string& words)
{
    const std::vector<std::string> pieces = Split(words);
    if (pieces.size() != 2)
        throw std::invalid_argument("this takes two things; put words with blanks between quotation marks");
    return {pieces[0], pieces[1]};
}

std::pair<std::string, std::string> FirstAndRest(const std::string& words)
{
    // Only the first blank parts them: "day #label two" gives "day" and "#label two". Without a
    // blank the rest is empty.
    const std::size_t blank = words.find(' ');
    return {words.substr(0, blank), blank == words.npos ? "" : words.substr(blank + 1)};
}

std::string Unquoted(const std::string& words)
{
    const bool isQuoted = words.size() >= 2 && words.front() == '"' && words.back() == '"';
    return isQuoted ? words.substr(1, words.size() - 2) : words;
}

template <class Number>
Number NumberIn(const std::string& words, Number least, Number most)
{
    Number number{};
    const auto [end, error] = std::from_chars(words.data(), words.data() + words.size(), number);
    // The number has to use up the whole text, so "12a" is refused. The range is tested as a
    // negation because comparisons with NaN are false, which refuses it too.
    if (error != std::errc() || end != words.data() + words.size() || !(number >= least && number <= most))
        throw std::invalid_argument(fmt::format("\"{}\" should be a number from {} to {}", words, least, most));
    return number;
}

bool IsOffered(const Sight& sight, const Target& target)
{
    const Sight::Thing* thing = target.Find(sight);
    // A thing without a control of its own isn't offered, though Hand::Reach would look for one
    // inside it.
    return thing && thing->control >= 0 && sight[thing->control].usable && !sight[thing->control].IsCovered();
}

bool HasArrived(const Sight& sight, const Target& target)
{
    const PanelManager* panels = PanelManager::Instance();
    // While a panel is in transition nothing counts as arrived, even if the target can be seen.
    return !(panels && panels->IsAnyTransitioning()) && target.IsThere(sight);
}
}

void Script::Look(Words)
{
    _answers << Sight().Describe();
    Inspect(true);
}

void Script::Shot(Words file)
{
    engine::Files::CheckWritable(Unquoted(file));
    _camera.Take().WritePng(Unquoted(file));
    Inspect(true);
}

void Script::See(Words target)
{
    if (!Target(Unquoted(target)).IsThere(Sight()))
        throw std::runtime_error(target + " isn't on the screen");
}

void Script::Miss(Words target)
{
    if (Target(Unquoted(target)).IsThere(Sight()))
        throw std::runtime_error(target + " is on the screen");
}

void Script::Remember(Words nameAndTarget)
{
    const auto [name, target] = FirstAndRest(nameAndTarget);
    const Sight sight;
    const Sight::Thing* thing = Target(Unquoted(target)).Find(sight);
    if (!thing || thing->words.empty())
        throw std::runtime_error(target + " shows no words");
    _memory.remembered[name] = thing->words;
}

void Script::Flawless(Words)
{
    // This look adds to the flaws of earlier lines, and one that has gone since still counts.
    Inspect(false);
    if (!_memory.flaws.empty())
        throw std::runtime_error("there was a flaw: " + *_memory.flaws.begin());
}

void Script::ExpectError(Words words)
{
    // Empty words are found in any line, so the log tap would take whatever error came for an
    // expected one.
    if (Unquoted(words).empty())
        throw std::invalid_argument("say some words of the error");
    _memory.expectedErrors.push_back(Unquoted(words));
}

void Script::Tap(Words target) { Hand::Tap(Hand::Reach(Target(Unquoted(target)), true)); }

void Script::DoubleTap(Words target)
{
    // One Reach for both taps, and no Settle between them, which would wait until the second no
    // longer made a double click.
    const glm::vec2 at = Hand::Reach(Target(Unquoted(target)), true);
    Hand::Tap(at);
    Hand::Tap(at);
}

void Script::Drag(Words targets)
{
    const auto [from, to] = TwoOf(targets);
    Hand::Reach(Target(to), false); // before the finger is down
    Press(from);
    Move(to);
    Hand::Release();
}

void Script::Slide(Words targetAndShare)
{
    const auto [words, share] = TwoOf(targetAndShare);
    const float way = NumberIn(share, 0.0f, 1.0f);
    const glm::vec2 at = Hand::Reach(Target(words), true);
    // Reach may have scrolled, so the slider is looked for in a new Sight, as the one whose point
    // is exactly the one reached.
    const Sight sight;
    const auto slider = std::ranges::find_if(sight.things, [&](const Sight::Thing& thing) {
        return thing.kind == Sight::Kind::Slider && thing.reachAt == at;
    });
    if (slider == sight.things.end())
        throw std::runtime_error(words + " is no slider");
    // The ends are drawn in by 1 so that shares of 0 and 1 still land on the slider: from 100 to
    // 300, a share of 0.25 taps at 150.5.
    Hand::Tap({std::lerp(slider->seen.low.x + 1, slider->seen.high.x - 1, way), at.y});
}

void Script::Press(Words target) { Hand::Press(Hand::Reach(Target(Unquoted(target)), false)); }
void Script::Move(Words target) { Hand::MoveTo(Hand::Reach(Target(Unquoted(target)), false)); }
void Script::Release(Words) { Hand::Release(); }

void Script::Scroll(Words targetAndNotches)
{
    const auto [target, notches] = TwoOf(targetAndNotches);
    Hand::TurnWheel(Hand::Reach(Target(target), false), NumberIn(notches, -1e6f, 1e6f));
}

void Script::Type(Words text)
{
    Hand::Type(Unquoted(text));
    if (std::ranges::count(_memory.typed, Unquoted(text)) == 0)
        _memory.typed.push_back(Unquoted(text));
}

void Script::Key(Words nameAndCount)
{
    using K = engine::Key;
    static const std::map<std::string, K> kKeys = {
        {"enter", K::Enter}, {"tab", K::Tab}, {"space", K::Space}, {"backspace", K::Backspace}, {"left", K::Left},
        {"right", K::Right}, {"up", K::Up},   {"down", K::Down},   {"home", K::Home},           {"end", K::End}};
    const auto [name, count] = FirstAndRest(nameAndCount);
    if (!kKeys.contains(name))
        throw std::invalid_argument("there is no key \"" + name + "\"");
    for (int left = count.empty() ? 1 : NumberIn(count, 1, 1000); left > 0; --left)
        Hand::Strike(kKeys.at(name));
}

void Script::Back(Words) { Hand::Strike(engine::Key::Escape); }

void Script::Wait(Words seconds) { Hand::Wait(NumberIn(seconds, 0.0, 86400.0)); }

void Script::Until(Words target)
{
    const Target goal(Unquoted(target));
    // It looks before it waits, so what is there already costs no time. The log is checked on the
    // way, so that an error ends the wait at once rather than after 300 seconds.
    for (double waited = 0; !HasArrived(Sight(), goal); waited += kSecondsBetweenLooks)
    {
        if (waited > kLongestWait)
            throw std::runtime_error(target + " has not come");
        Hand::Wait(kSecondsBetweenLooks);
        CheckLog();
    }
}

/// A page that only shows something, as an answer may open it. Those of the user's career ask for more answers.
static bool IsOnDetour()
{
    const BasePanel* front = PanelManager::Instance() ? PanelManager::Instance()->PanelInFront() : nullptr;
    const auto& screens = Catalogue::Rows();
    const auto row = front ? std::ranges::find(screens, front->GetNode().Name(), &ScreenRow::name) : screens.end();
    return row != screens.end() && (row->layer == Layer::Main || row->layer == Layer::Overlay) &&
           row->area != "career" && row->area != "inbox" && row->name != "HomeScreen_Panel" &&
           row->name != "UnemploymentHub";
}

void Script::Push(Words targetsUntilTarget)
{
    constexpr int kMostPressesInOneDay = 300;
    const std::vector<std::string> pieces = Split(targetsUntilTarget);
    if (pieces.size() < 3 || pieces[pieces.size() - 2] != "until")
        throw std::invalid_argument("this reads like: push #accept \"Go on\" until @Screen");
    // Their order is their rank: of those offered at the same time, the first one named is tapped.
    const std::vector<Target> choices(pieces.begin(), pieces.end() - 2);
    const Target goal(pieces.back()), inbox("@MailBox_Panel");
    // If it begins in the inbox, mail is left to the choices; otherwise an inbox that comes up is
    // answered without being named.
    const bool beganInInbox = inbox.IsThere(Sight());

    Date day = DateManager::gameDate;
    int presses = 0;
    bool hasAnswered = false;
    // Two limits end it: 300 game seconds in which nothing was pressed, and 300 presses on one
    // date. Both start again when the date changes, so a push over many days isn't cut short.
    for (double idle = 0; idle < kLongestWait && presses < kMostPressesInOneDay; CheckLog())
    {
        const Sight sight;
        if (HasArrived(sight, goal))
            return;
        const auto offered = std::ranges::find_if(choices, [&](const Target& each) { return IsOffered(sight, each); });
        const bool isHeldUpByMail = !beganInInbox && HasArrived(sight, inbox) && !PanelManager::IsPopUpActive();
        if (hasAnswered && IsOnDetour() && !Hand::IsLocked())
        {
            Run("back", true);
            ++presses, idle = 0;
        }
        else if ((isHeldUpByMail || offered != choices.end()) && !Hand::IsLocked())
        {
            // Asked before the press, which may change it; the next round goes back from a detour
            // only if this is true.
            hasAnswered = TickerTapeList::IsShowingMsg();
            Run(isHeldUpByMail ? "do answer-mail" : "tap " + offered->Words(), true);
            ++presses, idle = 0;
        }
        else
        {
            Hand::Wait(kSecondsBetweenLooks);
            idle += kSecondsBetweenLooks;
        }
        if (std::exchange(day, DateManager::gameDate) != DateManager::gameDate)
            presses = 0, idle = 0;
    }
    throw std::runtime_error(goal.Words() + " has not come");
}

void Script::Size(Words size)
{
    const auto pixels = SizeWritten(size);
    if (!pixels)
        throw std::invalid_argument("a size reads like 800x360");
    engine::Screen::SetSize(pixels->x, pixels->y, engine::Screen::Scale());
    for (int frame = 0; frame < 3; ++frame) // lists find their rows; no time passes
        Hand::Frame(0);
}

void Script::Seed(Words number)
{
    // Kept as well, because LoadCareer seeds from it again.
    _memory.seed = NumberIn<std::uint64_t>(number, 0, UINT64_MAX);
    engine::Random::Seed(_memory.seed);
}

void Script::BeginCareer(Words career)
{
    LoadCareer(career);
    const SceneID first = Career(career).FirstScene();
    // The service has to be in use before the scene is entered, but only after LoadCareer, which
    // drops the one before.
    GoOnline(first != SceneID::Startup);
    Enter(first);
}

void Script::ShowScreen(Words name)
{
    const Exhibit exhibit = Exhibit::Named(name).front();
    LoadCareer(exhibit.CareerFor(_memory.role));
    Open(exhibit);
    Inspect(false);
}

void Script::DoStep(Words nameAndArgument)
{
    const auto [name, argument] = FirstAndRest(nameAndArgument);
    Catalogue::Do(name, argument);
}

void Script::Skip(Words days)
{
    const Date day = DateManager::gameDate.AddDays(NumberIn(days, 1, 20000));
    if (!GameController::Instance())
        throw std::runtime_error("no career is being played");
    // The scene is left before the days are played and the hub is entered afterwards, even if the
    // career has ended, so there is a scene again before the error is thrown.
    Career::LeaveScene();
    const bool arrived = UnattendedPlay::Until(day);
    Enter(SceneID::Hub);
    if (!arrived)
        throw std::runtime_error("the career has ended before");
}
