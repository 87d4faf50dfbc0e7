/*
 * Judges one snapshot of the screen and gives back its flaws as sentences. The constructor does
 * all the work: it goes through the things that aren't hidden, texts for leftover places and
 * missing terms and controls for size and reach, then through the ink for cutting, ground and
 * contrast. Both passes leave claims to space behind, so the search for overlaps has to come last.
 * Positions are in pixels, while the limits are in units and are converted by the screen's scale.
 */
#include "app/tools/checks/inspector.h"

#include "engine/scene/node.h"
#include "engine/scene/screen.h"
#include "engine/text/text_util.h"
#include "engine/ui/controls/scroll_view.h"
#include "engine/ui/layout/theme.h"

namespace
{
using Thing = Sight::Thing;

constexpr float kLeastTarget = 48;
constexpr float kLeastContrast = 3;
constexpr float kTolerance = 1.5f; // units

bool HasPlaceForValue(std::string_view words)
{
    // At least one digit has to follow the brace: "{0}", "{12:x}" and "{3,5}" count, while "{}",
    // "{name}" and an unclosed "{0" don't.
    for (std::size_t at = words.find('{'); at != words.npos; at = words.find('{', at + 1))
        if (const std::size_t end = words.find_first_not_of("0123456789", at + 1);
            end != words.npos && end > at + 1 && (words[end] == '}' || words[end] == ':' || words[end] == ','))
            return true;
    return false;
}

/// A key with places for values shows with the values in them: its longest piece between them tells it.
std::string_view TellingPiece(std::string_view key)
{
    std::string_view longest;
    while (!key.empty())
    {
        // "Won {0} of {1} games" has the pieces "Won ", " of " and " games", and the last is
        // taken. Of equally long pieces the first stays.
        if (const std::string_view piece = key.substr(0, key.find('{')); piece.size() > longest.size())
            longest = piece;
        // Without a closing brace find gives npos, and npos + 1 would wrap to 0 and keep the loop
        // running for ever. The minimum drops the whole rest instead.
        key.remove_prefix(std::min(key.find('}'), key.size() - 1) + 1);
    }
    return longest;
}

bool BreaksInsideWord(const engine::TextLayout& layout, const std::u32string& words)
{
    // An index past the end counts as a space. Characters from 0x2000 on are no letters here, so
    // Korean or Chinese may break between any two of them.
    const auto isLetter = [&](std::uint32_t at) {
        const char32_t letter = at < words.size() ? words[at] : U' ';
        return letter < 0x80 ? std::isalnum(static_cast<int>(letter)) != 0 : letter >= 0xC0 && letter < 0x2000;
    };
    const auto& glyphs = layout.Glyphs();
    // A glyph that lies lower than the one before by more than the letter size begins a new line.
    // The break is inside a word if the characters on both sides of it are letters; after a space
    // or hyphen it is allowed.
    return std::ranges::adjacent_find(glyphs, [&](const auto& one, const auto& next) {
               return next.position.y - one.position.y > layout.Style().size && next.character > 0 &&
                      isLetter(next.character - 1) && isLetter(next.character);
           }) != glyphs.end();
}

// The top colour's alpha is the share that it takes: white with alpha 0.25 over black gives a grey
// of 0.25. The result is opaque, so it can be the ground for the next layer.
engine::Color LaidOver(engine::Color top, engine::Color below)
{
    return {std::lerp(below.r, top.r, top.a), std::lerp(below.g, top.g, top.a), std::lerp(below.b, top.b, top.a), 1};
}

class Inspection
{
public:
    Inspection(const Sight& sight, const std::vector<std::string>& typed) : _sight(sight), _typed(typed)
    {
        for (const Thing& thing : sight.things)
            if (!thing.hidden && thing.kind == Sight::Kind::Text)
                CheckWords(thing);
            else if (!thing.hidden && thing.IsControl())
                CheckTarget(thing);
        for (const Sight::Ink& ink : sight.inks)
            if (!sight[ink.thing].hidden)
                CheckInk(ink);
        CheckOverlaps();
    }

    std::vector<std::string> flaws;

private:
    /// Letters or a control: what needs a place of its own.
    struct Claim
    {
        int thing;
        Sight::Bounds bounds;
    };

    void CheckWords(const Thing& text)
    {
        const auto shows = [&](std::string_view piece) { return text.words.find(piece) != std::string::npos; };
        // What the user typed may look like a place itself: with "a{0}" among the typed texts, a
        // label that shows "a{0}" is excused.
        if (HasPlaceForValue(text.words) &&
            std::ranges::none_of(_typed, [&](const std::string& own) { return HasPlaceForValue(own) && shows(own); }))
            Report(text, "a place for a value is left in {}");
        // An empty piece would be found in every text, so a key made of places alone, such as
        // "{0}", has to be passed over.
        for (const std::string& key : engine::Terms::Missing())
            if (const std::string_view piece = TellingPiece(key); !piece.empty() && shows(piece))
                Report(text, "{} shows the missing term \"" + key + "\"");
    }

    void CheckTarget(const Thing& control)
    {
        const glm::vec2 size = control.bounds.Size() / engine::Screen::Scale();
        // Half a unit is forgiven: 47.5 passes and 47.4 doesn't. The doubled braces come out of
        // the format as "{}", where Report puts the name.
        if (std::min(size.x, size.y) < kLeastTarget - 0.5f && !control.May("small"))
            Report(control, fmt::format("{{}} is too small to hit: {:.0f} x {:.0f}", size.x, size.y));
        CheckReach(control, control.bounds);
        _claims.push_back({_sight.IndexOf(control), control.bounds});
    }

    void CheckInk(const Sight::Ink& ink)
    {
        const Thing& thing = _sight[ink.thing];
        // Typed text may be longer than its field, so its ink is neither tested for cutting nor
        // given a claim; only its contrast counts.
        if (thing.kind == Sight::Kind::Field) // it scrolls what is typed
            return CheckContrast(ink);
        if (thing.kind == Sight::Kind::Text && !thing.May("cut"))
        {
            const std::u32string words = engine::ToCharacters(thing.words);
            // Text is cut in two ways: the layout holds fewer characters than the words have, or
            // the ink runs over the edge of its own box.
            if (ink.layout.CharacterCount() < std::ssize(words) || SticksOut(ink.bounds, thing.bounds))
                Report(thing, "{} is cut off");
            else if (BreaksInsideWord(ink.layout, words))
                Report(thing, "{} is broken inside a word");
        }
        CheckReach(thing, ink.bounds);
        CheckGround(ink);
        CheckContrast(ink);
        _claims.push_back({ink.thing, ink.bounds});
    }

    /// All of it has to be in view, or to come into view by scrolling.
    void CheckReach(const Thing& thing, Sight::Bounds bounds)
    {
        if (thing.May("cut"))
            return;
        // Goes outwards from the innermost clip. The bounds are a copy, so what one clip changes
        // in them holds for the clips further out.
        for (int at = thing.clip; at >= 0; at = _sight[at].clip)
        {
            const Thing& clip = _sight[at];
            const auto* scroll = clip.node->Get<engine::ScrollView>();
            // Along an axis that scrolls, the thing can be brought into view, so it is treated as
            // lying in the middle of the clip. A row far below the end of a vertical list passes
            // there, but still has to fit the list's width, and the list's middle has to be in
            // view further out.
            for (const int axis : {0, 1})
                if (scroll && (axis == 0 ? scroll->ScrollsHorizontally() : scroll->ScrollsVertically()))
                    bounds.low[axis] = bounds.high[axis] = Sight::Middle(clip.bounds)[axis];
            if (SticksOut(bounds, clip.bounds))
                return Report(thing, "{} is cut off");
        }
        if (SticksOut(bounds, {{0, 0}, glm::vec2(engine::Screen::Width(), engine::Screen::Height())}))
            Report(thing, "{} leaves the screen");
    }

    /// Letters stay on the card or button that they stand on.
    void CheckGround(const Sight::Ink& ink)
    {
        const Thing& thing = _sight[ink.thing];
        // From the top coat downwards, the first coloured one that belongs to a holder of the
        // thing is its ground, and no other is looked at.
        for (const Sight::Coat& coat : CoatsBelow(ink) | std::views::reverse)
            if (coat.color && coat.thing != ink.thing && _sight.Holds(coat.thing, ink.thing))
            {
                const Thing& ground = _sight[coat.thing];
                const bool isScreen = ground.node->Name() == thing.screen;
                // The screen's own ground is exempt, and so is a coat whose index isn't above the
                // clip's: CheckReach has already measured the ink against the clips.
                if (!isScreen && coat.thing > thing.clip && !thing.May("overlap") &&
                    SticksOut(ink.bounds, ground.bounds))
                    Report(thing, "{} sticks out of what it stands on");
                return;
            }
    }

    /// What lies on a picture can't be judged; what is switched off may be faint.
    void CheckContrast(const Sight::Ink& ink)
    {
        const Thing& thing = _sight[ink.thing];
        if (thing.May("faint") || (thing.control >= 0 && !_sight[thing.control].usable))
            return;
        std::optional<engine::Color> ground = engine::Theme::Get("ground");
        for (const Sight::Coat& coat : CoatsBelow(ink))
        {
            // Within one scroll area the positions can be compared directly. Across two they shift
            // against each other, so there only a coat of a holder counts as lying below.
            const bool liesBelow = _sight[coat.thing].scroll == thing.scroll
                                       ? coat.bounds.Contains(Sight::Middle(ink.bounds))
                                       : _sight.Holds(coat.thing, ink.thing);
            // A coat without a colour is a picture and makes the ground unknown. Only a nearly
            // opaque coat above it makes the ground known again; laid over itself, it gives its
            // own colour.
            if (liesBelow && !coat.color)
                ground.reset();
            else if (liesBelow && (ground || coat.color->a > 0.9f))
                ground = LaidOver(*coat.color, ground.value_or(*coat.color));
        }
        // The ink is blended with its ground first, so half-transparent letters are judged by the
        // colour that is really seen.
        if (ground && engine::Theme::Contrast(LaidOver(ink.color, *ground), *ground) < kLeastContrast)
            Report(thing, "{} is too faint to read");
    }

    void CheckOverlaps()
    {
        // The two passes have mixed the order of the claims. Overlap asks Holds in one direction
        // only, from the lower index to the higher, and so needs them sorted.
        std::ranges::stable_sort(_claims, {}, &Claim::thing);
        for (auto one = _claims.begin(); one != _claims.end(); ++one)
            for (auto other = one + 1; other != _claims.end(); ++other)
                if (Overlap(*one, *other))
                    Report(_sight[one->thing], "{} overlaps " + NameOf(_sight[other->thing]));
    }

    bool Overlap(const Claim& back, const Claim& front) const
    {
        const Thing &one = _sight[back.thing], &other = _sight[front.thing];
        // Under different clips only the parts that are seen can collide. Both sides of the shared
        // area must exceed the tolerance, so a strip 1 unit wide and 200 high is no overlap.
        Sight::Bounds both = Sight::Shared(back.bounds, front.bounds);
        if (one.clip != other.clip)
            both = Sight::Shared(both, Sight::Shared(one.seen, other.seen));
        return std::min(both.Size().x, both.Size().y) > Tolerance() && one.surface == other.surface &&
               !_sight.Holds(back.thing, front.thing) && !one.May("overlap") && !other.May("overlap");
    }

    std::span<const Sight::Coat> CoatsBelow(const Sight::Ink& ink) const
    {
        // The count kept with the ink says how many coats, from the first on, were there before
        // it. The span points into the sight and copies nothing.
        return {_sight.coats.data(), ink.coatsBelow};
    }
    static float Tolerance() { return kTolerance * engine::Screen::Scale(); }
    static bool SticksOut(const Sight::Bounds& inner, const Sight::Bounds& outer)
    {
        const Sight::Bounds room{outer.low - Tolerance(), outer.high + Tolerance()};
        return !room.Contains(inner.low) || !room.Contains(inner.high);
    }

    static std::string NameOf(const Thing& thing)
    {
        constexpr std::size_t kMostCharacters = 40;
        std::string words = engine::Characters(thing.words, 0, kMostCharacters);
        std::ranges::replace(words, '\n', ' ');
        return fmt::format("#{}{}", Sight::IdOf(thing), words.empty() ? "" : " \"" + words + "\"");
    }

    /// The thing is named where the sentence first has "{}".
    void Report(const Thing& thing, std::string sentence)
    {
        // The sentence must contain "{}", or replace throws. Only the first is filled, so braces
        // within the name stay as they are.
        sentence.replace(sentence.find("{}"), 2, NameOf(thing));
        if (!thing.screen.empty())
            sentence += ", on " + thing.screen;
        if (std::ranges::count(flaws, sentence) == 0)
            flaws.push_back(std::move(sentence));
    }

    // Both are borrowed from the caller, so an Inspection mustn't outlive them.
    const Sight& _sight;
    const std::vector<std::string>& _typed;
    std::vector<Claim> _claims;
};
}

std::vector<std::string> FindFlaws(const Sight& sight, const std::vector<std::string>& typed)
{
    return Inspection(sight, typed).flaws;
}
