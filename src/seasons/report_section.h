#pragma once

#include "engine/core/event.h"

#include <functional>
#include <map>
#include <memory>
#include <nlohmann/json.hpp>
#include <string>

/// What one area of the game adds to the report of whole seasons, in a file of its own: see match_section.cpp.
/// A section is made before the first day, when the world is loaded, and counts what it hears until the last.
class ReportSection
{
public:
    using Json = nlohmann::ordered_json;
    using Makers = std::map<std::string, std::function<std::unique_ptr<ReportSection>()>>;

    virtual ~ReportSection() = default;
    /// A season has been played and its tables still stand. `season` holds "leagues", "cups" and "world" already.
    virtual void AddToSeason(Json& /*season*/) {}
    /// All seasons have been played. What is added here stands above them.
    virtual void AddToTop(Json& /*report*/) {}

    /// Sections write in the order of their names.
    static Makers& All()
    {
        static Makers makers;
        return makers;
    }

protected:
    engine::Subscriptions _listening;
};

/// Puts a section into every report: `const InReport<MatchSection> kMatchSection("matches");`
template <class Section>
struct InReport
{
    explicit InReport(const char* name)
    {
        ReportSection::All()[name] = [] { return std::make_unique<Section>(); };
    }
};
