/*
 * Turns a cue from play, or the score after a goal, into one clip for the commentator. The
 * constructor unrolls runs of clips into one list for each cue, and LineFor uses the cue's number
 * to find the list and take its next line. AfterGoal only sorts a score into a case, which the
 * caller hands to the other LineFor. The lists share one random stream, but each keeps its own
 * place.
 */
#include "presentation/highlights/highlights_commentary.h"

namespace
{
/// One clip, or a run of them.
struct Clips
{
    // Both ends belong to the run. With one clip given, last falls back to first, so {com119} is a
    // run of one.
    SFX first, last = first;
};

HighlightsCommentary::HLComms CueOf(std::initializer_list<Clips> runs)
{
    // The loop counts through the numbers of SFX, so a run needs its clips numbered in sequence
    // there. A clip named twice is kept twice and comes twice in a round.
    std::vector<SFX> lines;
    for (const Clips& run : runs)
        for (int clip = static_cast<int>(run.first); clip <= static_cast<int>(run.last); ++clip)
            lines.push_back(static_cast<SFX>(clip));
    return HighlightsCommentary::HLComms(std::move(lines));
}
}

// In the order of the two enumerations.
HighlightsCommentary::HighlightsCommentary()
{
    using enum SFX;
    // clang-format off
    _inPlay = {
        /* CornerIntros */        CueOf({{com119}, {com123}}),
        /* FreekickShotIntros */  CueOf({{com125, com128}}),
        /* FreekickCrossIntros */ CueOf({{com123}, {com128}, {com126}, {com128}}),
        /* PenaltyIntros */       CueOf({{com148, com149}}),
        /* OpenPlayIntros */      CueOf({{com129, com144}}),
        /* CrossTaken */          CueOf({{com120, com122}, {com124}}),
        /* ThroughPassLow */      CueOf({{com145}}),
        /* ThroughPassHigh */     CueOf({{com146, com147}}),
        /* ShotAttempt */         CueOf({{com152, com155}, {com157, com162}, {com165, com169}}),
        /* ShotLongAttempt */     CueOf({{com152, com154}, {com156, com162}, {com165, com169}}),
        /* CrossAttempt */        CueOf({{com155}, {com160}, {com163, com164}, {com170, com171}}),
        /* ShotScored */          CueOf({{com175, com198}}),
        /* ShotMissed */          CueOf({{com202, com215}}),
        /* ShotSaved */           CueOf({{com219, com228}}),
        /* HeaderSaved */         CueOf({{com219, com228}}),
    };
    // The rows below go in pairs, home before away, and the last serves both sides. LineFor finds
    // them by number, so a row out of place would give the wrong words without an error.
    constexpr Clips kAnyGoal{com270, com273}, kHomeCrowd{com258, com260}, kAwayCrowd{com261, com264};
    _afterGoal = {
        /* ahead by one */  CueOf({{com232, com235}, {com241, com242}, {com249}, kAnyGoal, kHomeCrowd}),
                            CueOf({{com232, com235}, {com241, com242}, {com249}, kAnyGoal, kAwayCrowd}),
        /* ahead by more */ CueOf({{com239, com240}, {com245, com249}, kAnyGoal, {com258}, {com255, com257}}),
                            CueOf({{com239, com240}, {com245, com249}, kAnyGoal, kAwayCrowd, {com255, com257}}),
        /* level */         CueOf({{com236, com238}, {com253, com254}, kAnyGoal, kHomeCrowd, {com257}}),
                            CueOf({{com236, com238}, {com253, com254}, kAnyGoal, kAwayCrowd}),
        /* first goal */    CueOf({{com250, com251}, {com232}, {com234, com235}, {com241, com242}, kHomeCrowd}),
                            CueOf({{com250}, {com252}, {com232}, {com234, com235}, {com241, com242}, kAwayCrowd}),
        /* still behind */  CueOf({{com265, com270}, {com273}}),
    };
    // clang-format on
}

SFX HighlightsCommentary::HLComms::Next(engine::RandomStream& chance)
{
    constexpr int kSwaps = 5, kFewestToShuffle = 3;
    const int count = static_cast<int>(lines.size());
    // The count is never reset; the remainder brings it back to the start. The list must not be
    // empty, or this would divide by zero.
    const std::size_t index = nextLine++ % lines.size();
    if (index == 0 && count >= kFewestToShuffle)
        for (int swap = 0; swap < kSwaps; ++swap)
        {
            const int one = chance.Below(0, count), other = chance.Below(0, count);
            std::swap(lines[one], lines[other]);
        }
    return lines[index];
}

HighlightsCommentary::PostGoal HighlightsCommentary::AfterGoal(int homeGoals, int awayGoals, int scoringSide)
{
    using enum PostGoal;
    const bool isHome = scoringSide == 0;
    const int lead = isHome ? homeGoals - awayGoals : awayGoals - homeGoals;
    if (lead < 0)
        return PostGoalLosingTeamScoresAndIsNowlosingby1or2goals;
    if (lead == 0)
        return isHome ? PostGoalHomeTeamDrawsLevel : PostGoalAwayTeamDrawsLevel;
    if (lead > 1)
        return isHome ? PostGoalHomeTeamGoesAheadBy2orMore : PostGoalAwayTeamGoesAheadBy2orMore;
    // The lead is exactly one here, so a sum of one means 1-0 or 0-1, while 2-1 falls through to
    // the plain lead.
    if (homeGoals + awayGoals == 1)
        return isHome ? PostGoalHomeTeamScoresFirstGoal : PostGoalAwayTeamScoresFirstGoal;
    return isHome ? PostGoalHomeTeamGoesAheadBy1 : PostGoalAwayTeamGoesAheadBy1;
}
