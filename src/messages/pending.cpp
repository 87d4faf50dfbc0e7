// What this folder still owes: each of these answers neutrally until its rule is written, and then goes.

#include "engine/core/pending.h"
#include "messages/newspaper.h"
#include "messages/social_media_news.h"
#include "messages/ticker_tape_list.h"
#include "squad/morale/morale_manager.h"
#include "squad/youth/youth_manager.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"

[[gnu::weak]] void Newspaper::SetPendingNewspaper(NewsPaperHeadline, int, const std::string&, int, int, int)
{
    PENDING("Newspaper::SetPendingNewspaper");
}

[[gnu::weak]] void Newspaper::SetPendingNewspaper(NewsPaperHeadline, CompetitionID, int, int)
{
    PENDING("Newspaper::SetPendingNewspaper");
}
[[gnu::weak]] void Newspaper::AdvanceDay() { PENDING("Newspaper::AdvanceDay"); }
[[gnu::weak]] bool Newspaper::IsPendingNewsPaperHeadline()
{
    PENDING("Newspaper::IsPendingNewsPaperHeadline");
    return {};
}
[[gnu::weak]] void Newspaper::ClearNewspaperHeadlines() { PENDING("Newspaper::ClearNewspaperHeadlines"); }
[[gnu::weak]] void Newspaper::ClearNewspaperHeadline(NewsPaperHeadline)
{
    PENDING("Newspaper::ClearNewspaperHeadline");
}
[[gnu::weak]] bool Newspaper::IsNewspaperHeadlinePending(NewsPaperHeadline)
{
    PENDING("Newspaper::IsNewspaperHeadlinePending");
    return {};
}
[[gnu::weak]] bool Newspaper::CanShowHeadlineToday(NewsPaperHeadline)
{
    PENDING("Newspaper::CanShowHeadlineToday");
    return {};
}

[[gnu::weak]] void SocialMediaNews::NewMessage(SocialMediaEntryType, Club*, Club*, Player*, Staff*, int, int)
{
    PENDING("SocialMediaNews::NewMessage");
}
[[gnu::weak]] void SocialMediaNews::AdvanceDay() { PENDING("SocialMediaNews::AdvanceDay"); }

[[gnu::weak]] void Club::CheckForMonthlyMessages() { PENDING("Club::CheckForMonthlyMessages"); }
[[gnu::weak]] void Club::CheckForMonthlyPressStatements(Date) { PENDING("Club::CheckForMonthlyPressStatements"); }
[[gnu::weak]] void Club::CheckForBiWeeklyFeedbackMessages(bool) { PENDING("Club::CheckForBiWeeklyFeedbackMessages"); }
[[gnu::weak]] void Club::CheckTrainingFocus(Fixture*) { PENDING("Club::CheckTrainingFocus"); }
/// The squad's own dates stand here already, and stay when the rest is written.
[[gnu::weak]] void Club::CheckDailyMessage()
{
    PENDING("Club::CheckDailyMessage");
    const Date today = DateManager::gameDate;
    const bool isPromotionDay = today == Date(today.Year(), 7, 1) || today == Date(today.Year(), 8, 31);
    if (isPromotionDay && User()._managerHireConditions <= RUDUser::ManagerControl::Youth)
        YouthManager::CheckManagerYouthPromotions(today.Month());
    if (today.Weekday() == 1 && today.Day() <= 7 && (today.Month() == 7 || today.Month() == 1))
        MoraleManager::SeasonPlayerMoraleChecks();
    RunUnder23Week();
}
[[gnu::weak]] int Club::GetManagerHonorsScore() const
{
    PENDING("Club::GetManagerHonorsScore");
    return {};
}
[[gnu::weak]] void Club::CheckForPostMatchMessages(int, int, int) { PENDING("Club::CheckForPostMatchMessages"); }
