/*
 * Finds a remark about the day's training and has the squad's spokesman or the head coach say it.
 * GetComments gathers the numbers that fit the day's effect and the state of the squad, partly by
 * chance, and SelectTrainingMessage draws one of them and finds its speaker. GetComments uses the
 * club without asking whether there is one, so the check in SelectTrainingMessage has to come
 * first.
 */
#include "calendar/game_controller.h"
#include "calendar/training/training_intensity.h"
#include "calendar/training/user_training.h"
#include "messages/ticker_tape_list.h"
#include "squad/squad_controller.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

static TickerTapePanelType TrainingComment(int number)
{
    // Numbers start at 1, which gives TrainingComment1 itself; number 5 lies four further on. The
    // enumerators must therefore follow one another without a gap.
    return static_cast<TickerTapePanelType>(static_cast<int>(TickerTapePanelType::TrainingComment1) + number - 1);
}

static bool IsCaptainsComment(TickerTapePanelType comment)
{
    constexpr int kCaptains[] = {1, 2, 4, 6, 7, 8, 10, 11, 13, 15, 16, 21, 22, 23, 25};
    // Each number is turned into its comment before the comparison, so the list can stay in plain
    // numbers. Whatever isn't in it belongs to the head coach.
    return std::ranges::count(kCaptains, comment, TrainingComment) > 0;
}

std::vector<TickerTapePanelType> UserTraining::GetComments(int daysToNextMatch) const
{
    struct Occasion
    {
        bool holds;
        // Both ends are included.
        int first, last; // numbers of the comments
        int percent = 100;
    };
    const SessionEffect day = // without the specialist's lesson, which is for two
        DiaryManager::GetEffectOfDay(std::span(slots).first(SpecialistSlot()), trainingReplacingDayOff);
    const SquadController& squad = *MyClub()->_squadController;
    const Utils::MoraleState mood = Utils::GetMoraleState(squad.GetSquadMorale());
    const bool isEve = daysToNextMatch == 1, wasHard = day.intensity > 6;
    // At the highest intensity the row for a fit squad shrinks to comment 27 alone.
    const bool mayWorkHarder = User().trainingIntensity != kVeryIntenseTraining;
    // clang-format off
    const Occasion ofTheDay[] = {
        {day.morale < -0.6f,              1,  2, 70},
        {day.morale <= -0.2f,             3,  5, 50},
        {day.morale >= 0.2f,              6,  9, 70},
        {day.tactical > 0.04f,           10, 11, 50},
        {day.tactical < 0.04f && isEve,  12, 13, 70},
        {wasHard && isEve,               14, 14, 50},
        {wasHard && daysToNextMatch > 1, 15, 18, 70},
    };
    // No percentage means that the row comes up whenever it holds. Sharpness of 84 with a day's
    // gain below 4 brings both 20 and 21, so such rows weigh more in the final draw.
    const Occasion ofTheSquad[] = {
        {squad.GetAverageSquadSharpness() <= 84 && day.sharpness < 4, 20, 21},
        {mood < Utils::MoraleState::Okay,                             22, 24},
        {mood > Utils::MoraleState::Okay,                             25, 26},
        {squad.GetAverageSquadCondition() > 85,                       27, mayWorkHarder ? 28 : 27},
        {squad.GetAverageSquadCondition() < 70,                       29, 30},
    };
    // clang-format on

    std::vector<TickerTapePanelType> comments;
    const auto comesUp = [](const Occasion& each) {
        // The dice are rolled only for what holds.
        return each.holds && engine::Random::Below(0, 100) < each.percent;
    };
    const auto addAll = [&](const Occasion& each) {
        if (comesUp(each))
            for (int number = each.first; number <= each.last; ++number)
                comments.push_back(TrainingComment(number));
    };
    // One remark from each row that comes up. The rows are rolled separately, so a morale effect
    // of -0.7 meets the first two and can bring one of 1 to 2 and one of 3 to 5.
    for (const Occasion& each : ofTheDay)
        if (comesUp(each))
            comments.push_back(TrainingComment(engine::Random::Between(each.first, each.last)));
    std::ranges::for_each(ofTheSquad, addAll);
    // Has to come last, as it depends on nothing else having been found. Half the time it adds
    // nothing either, and then no message appears that day.
    addAll({comments.empty(), 31, 33, 50}); // small talk
    return comments;
}

bool UserTraining::SelectTrainingMessage() const
{
    if (!MyClub())
        return false;
    const std::vector<TickerTapePanelType> comments = GetComments(GameController::GetDaysToNextMatch());
    if (comments.empty())
        return false;
    const TickerTapePanelType comment = engine::Random::AnyOf(comments);
    // Takes either kind of speaker and reports whether there was one. If the post is vacant the
    // remark is dropped and not passed to the other speaker.
    const auto sayIt = [comment](auto* speaker) {
        if (speaker)
            TickerTapeList::NewMessage(speaker, comment, "", "ButtonOkay");
        return speaker != nullptr;
    };
    return IsCaptainsComment(comment) ? sayIt(MyClub()->_squadController->GetSpokesman())
                                      : sayIt(MyClub()->GetStaffMember(StaffType::HeadCoach));
}
