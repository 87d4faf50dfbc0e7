#include "squad/morale/mood_trend.h"

#include "squad/squad_controller.h"
#include "world/of_career.h"
#include "world/records/club.h"
#include "world/util/utils.h"

namespace
{
struct KnownMood
{
    const Club* club = nullptr;
    Utils::MoraleState state{};
};
KnownMood& s_known = OfCareer(KnownMood());

Utils::MoraleState MoodOf(const Club& club) { return Utils::GetMoraleState(club._squadController->GetSquadMorale()); }
}

void MoodTrend::Remember(const Club* club) { s_known = club ? KnownMood{club, MoodOf(*club)} : KnownMood(); }

/// What each player felt last decides, so that a good day's training shows after a defeat. But where the word itself
/// has changed, the arrow never points the other way.
float MoodTrend::Of(const Club& club)
{
    if (const Utils::MoraleState now = MoodOf(club); s_known.club == &club && now != s_known.state)
        return now < s_known.state ? 1 : -1; // the happiest comes first
    return club._squadController->GetAverageSquadMoraleChange();
}
