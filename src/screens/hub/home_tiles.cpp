#include "screens/hub/home_tiles.h"

#include "calendar/diary/diary_manager.h"
#include "calendar/training/training_texts.h"
#include "career/desk/club_health.h"
#include "competitions/competition_manager.h"
#include "competitions/snapshots.h"
#include "engine/core/numbers.h"
#include "engine/text/terms.h"
#include "finance/accounts/available_funds.h"
#include "finance/board/board_expectations.h"
#include "finance/board/season_review.h"
#include "finance/fanbase_campaign_controller.h"
#include "finance/finance_controller.h"
#include "goals/weekly_targets_controller.h"
#include "messages/mail/mail_reader.h"
#include "messages/mail_manager.h"
#include "presentation/competitions/fixture_list.h"
#include "presentation/emblems/club_badge.h"
#include "presentation/emblems/competition_badge.h"
#include "presentation/emblems/kit_colorer.h"
#include "presentation/money/money_views.h"
#include "presentation/news/league_snapshot_panel.h"
#include "presentation/people/avatar.h"
#include "screens/hub/health_look.h"
#include "show/inbox.h"
#include "squad/match_practice.h"
#include "squad/morale/user_morale_data.h"
#include "squad/squad_controller.h"
#include "staff/staff_controller.h"
#include "transfers/deals/talks.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/fixture.h"
#include "world/records/player.h"
#include "world/user/rud_user.h"
#include "world/util/date_label.h"
#include "world/util/score_text.h"
#include "world/util/utils.h"

#include <fmt/ranges.h>

using engine::Terms;

namespace
{
void RefreshLeague(View screen, const Club& club)
{
    screen["table"].As<LeagueSnapshotPanel>().RefreshPanel();
    const bool isOnTarget = HasReachedTarget(club);
    screen["expectation"].Term(User().userRole == UserRole::Chairman ? "HubOwnTarget" : "HubExpectation");
    screen["target"].Text(club.GetExpectedFinishAsString());
    screen["onTarget"].Show(IsTargetUnderWay(club)).Term(isOnTarget ? "HubOnTarget" : "HubOffTarget");
    screen["onTarget"].Icon(isOnTarget ? "check" : "alert").Style(isOnTarget ? "good" : "warn");
}

void ShowFixture(View row, const Fixture* match)
{
    const Club* opponent = match->_homeTeam == MyClub() ? match->_awayTeam : match->_homeTeam;
    const Club *host = CompetitionManager::GetHost(*match), *winner = match->GetWinner();
    row["badge"].As<ClubBadge>().SetBadge(opponent);
    row["opponent"].Text(opponent ? opponent->_clubName : Terms::Get("HubOpponentsToCome"));
    const std::string day = DateLabel(match->GetMatchDate(), "ddd d MMM");
    if (host)
        row["day"].Term(host == MyClub() ? "HubDayAtHome" : "HubDayAway", day);
    else
        row["day"].Text(day);
    row["competition"].As<CompetitionBadge>().SetCompetition(match->_compID);
    row["score"].Text(match->_played ? ScoreText(match->GetScoreText(true), match->GetScoreText(false)) : "");
    row["result"].Form(!match->_played ? "" : !winner ? "D" : winner == MyClub() ? "W" : "L");
    row["result"].Show(match->_played);
    row["competition"].Show(!match->_played);
}

void RefreshSquad(View tile, Club& club)
{
    constexpr std::size_t kFaces = 3;
    const SquadController& squad = *club._squadController;
    std::vector<Player*> best = squad._allPlayers;
    std::ranges::stable_sort(best, std::greater(), &Player::GetRoundedOverallRating);
    tile["stars"].Rows(best | std::views::take(kFaces),
                       [](View face, const Player* player) { face.As<Avatar>().SetFromPlayer(player); });
    const bool isAnyInjured = std::ranges::any_of(squad.GetFirstStringPlayers(), &Player::IsInjured);
    tile["condition"].Bars(
        {{isAnyInjured ? "HubFitnessWithInjured" : "HubRegularsFitness", std::ceil(squad.GetSquadFitness())},
         {"AdviceSquadSharpness", squad.GetAverageSquadSharpness(), kFairSharpness}});
    tile["morale"].Value(squad.GetAverageSquadMorale());
    tile["moraleTrend"].Value(squad.GetAverageSquadMoraleChange());
    tile["dressingRoom"].Text(squad.GetDressingRoomRatingString());
    tile["squadRating"].Value(club.GetClubRating());
    tile["staffRating"].Value(club.GetStaffRating());
}

void RefreshTraining(View tile)
{
    constexpr int kFocuses = static_cast<int>(TrainingFocus::Condition) + 1;
    DiaryManager& diary = User().diary;
    const DiaryEntry* today = diary.GetScheduleForToday();
    const DiaryEvent trip = today ? today->RunningEvent() : DiaryEvent::none;
    std::vector<DiarySession> sessions;
    for (const DiarySession session : today ? today->todaysSessions : DiaryEntry::Sessions())
        if (session != DiarySession::none && trip == DiaryEvent::none && !std::ranges::count(sessions, session))
            sessions.push_back(session);
    tile["idle"].Show(sessions.empty());
    if (trip == DiaryEvent::none)
        tile["idle"].Term("HubNoSessions");
    else
        tile["idle"].Term("HubSessionsToday", DiaryManager::GetEventStr(trip));
    tile["sessions"].Show(!sessions.empty()).Rows(sessions, [](View tag, DiarySession session) {
        tag.Text(DiaryManager::GetDiarySessionDetails(session));
        tag.Tone(Blend(DiaryManager::GetSessionColour(session), kPaper, 0.5f));
    });
    tile["focus"]
        .Options(std::views::iota(0, kFocuses),
                 [](int focus) { return Utils::StringFormat(Terms::Get("HubFocusOn"), GetTrainingFocusText(focus)); })
        .Choose(std::clamp(User().TrainingFocus, 0, kFocuses - 1));
    tile["boosts"].Show(!diary.GetBoostsForToday().empty());
}

/// Who is new at a club has still to win people over; nobody is unhappy with him yet.
Avatar& ShowConfidence(View row, const char* who, float confidence)
{
    constexpr const char* kVerdicts[] = {"HubDelighted", "HubPleased", "HubSatisfied", "HubUnconvinced", "HubFedUp"};
    const int whole = engine::Truncate(confidence);
    row.Term(who)["caption"].Term(kVerdicts[static_cast<int>(Utils::GetMoraleState(confidence))]);
    row["caption"].Style(HealthLook::Of(ClubHealth::OfConfidence(whole)).style);
    row["rating"].Value(whole);
    return row["face"].As<Avatar>();
}

/// A chairman is his own board: only the fans judge him, and his manager. A director also sees how his manager stands.
/// A board may be pleased with somebody whom it won't keep.
void RefreshConfidence(View tile, Club& club)
{
    const UserMoraleData& morale = User().userMoraleData;
    const bool isChairman = User().userRole == UserRole::Chairman;
    tile.Term(isChairman ? "HubFansConfidence" : "HubConfidenceInYou");
    const bool hasManager = !club._staffController->IsVacant(StaffType::Manager);
    tile["judges"].Repeat(isChairman && !hasManager ? 1 : 2, [&](View row, int index) {
        if (isChairman && index == 0)
            ShowConfidence(row, "HubInYou", morale.fansConfidenceInYou).SetFromUser();
        else if (isChairman)
            ShowConfidence(row, "HubInManager", morale.fansConfidenceInManager)
                .SetFromStaff(club.GetStaffMember(StaffType::Manager));
        else if (index == 0)
        {
            ShowConfidence(row, "The Board", morale.boardConfidenceInYou).SetFromBoard(&club);
            if (IsUsersJobAtRisk(club))
                row["caption"].Term("HubJobAtRisk").Style("bad");
        }
        else
            ShowConfidence(row, "HubFans", morale.fansConfidenceInYou).SetFromFans(&club);
    });
    tile["inManager"].Show(hasManager && User().userRole == UserRole::Director);
    tile["managerRating"].Value(engine::Truncate(morale.boardConfidenceInManager));
    tile["media"].Text(User().GetMediaRatingString());
}

/// The higher the user stands at his club, the more of its books he sees.
void RefreshFinances(View tile, const Club& club)
{
    const FinanceController& books = *club._financeController;
    const UserRole role = User().userRole;
    const int funds = FundsAvailableAt(club), freeWages = Talks::AvailableWages(), net = books.GetAnnualNet();
    tile["kit"].As<KitColorer>().SetHomeKit(&club);
    const char* overspent = MoneyViews::StyleOfOverspending(club);
    tile["funds"].Money(funds)["text"].Style(funds >= 0 ? "" : role == UserRole::Chairman ? "bad" : overspent);
    tile["overdrawn"].Show(WagesBeyondBudgetsAt(club) > 0);
    tile["balance"].Show(role == UserRole::Chairman).Money(books._balance);
    tile["wages"].Money(books.GetTotalWageBill(true));
    tile["freeWages"].Money(freeWages)["text"].Style(freeWages < 0 ? overspent : "");
    tile["net"].Show(!IsFootballRole(role)).Money(net)["text"].Style(net < 0 ? "bad" : "good");
    MoneyViews::ShowHealth(tile["health"].Show(role == UserRole::Director)["text"], club);
    tile["fanbase"].Text(engine::FormatValue(club._fanbase).ToText("#,##0"));
    tile["fanbaseTrend"].Value(club._fanbase - User().campaignController.lastMonthsFanbase);
}

void RefreshChallenges(View tile)
{
    const WeeklyTargetsController& challenges = User().weeklyTargets;
    if (!tile.Show(challenges.AreChallengesAvailable()).IsShown())
        return;
    float share = 0;
    int done = 0;
    constexpr int kChallenges = std::ssize(WeeklyTargetsController::kAllChallenges);
    for (const int i : WeeklyTargetsController::kAllChallenges)
    {
        share += std::clamp(challenges.Progress(i).fraction, 0.0f, 1.0f);
        done += challenges.Challenge(i).completed;
    }
    const ChallengeProgress first = challenges.Progress(WeeklyTargetsController::kPrimary);
    if (first.description.empty())
        tile["challenge"].Text("");
    else
        tile["challenge"].Term("HubChallengeStands", first.description, first.progress1Str);
    tile["challengesBar"].Value(share, kChallenges);
    tile["challengesDone"].Term("HubChallengesDone", done, kChallenges);
    const bool isDue = challenges.AreRewardsWaitingToBeClaimed();
    tile["challengeNews"].Show(isDue || challenges.highlightNewChallenges).Term(isDue ? "HubRewardWaiting" : "HubNew");
}
}

/// What can't wait comes first, then the newest of what is unread.
void HomeTiles::RefreshInbox(View tile)
{
    constexpr std::size_t kMailsShown = 3;
    std::vector<Mail*> mails = MailManager::GetMail(false);
    const auto unread = std::ranges::count(mails, false, &Mail::_read);
    std::ranges::reverse(mails);
    std::ranges::stable_sort(mails, {}, &Mail::_read);
    std::ranges::stable_partition(mails, [](const Mail* mail) { return MailReader::IsPressing(*mail); });
    tile["unread"].Show(unread > 0).Term("HubUnread", unread);
    tile["mails"].Rows(mails | std::views::take(kMailsShown), [](View row, Mail* mail) {
        Show::SenderOfMail(*mail, row["face"].As<Avatar>());
        row["sender"].Text(MailReader::GetSender(*mail));
        row["subject"].Text(mail->GetHeader());
        row.Mark("read", mail->_read);
        const bool isPressing = MailReader::IsPressing(*mail);
        row["urgent"].Show(isPressing);
        row["new"].Show(!mail->_read && !isPressing);
        row.OnClick([letter = mail->shared_from_this()] { Show::MailboxAt(*letter); });
    });
    tile["noMail"].Show(mails.empty());
}

void HomeTiles::Refresh(View screen, Club& club)
{
    constexpr int kFixturesShown = 6;
    RefreshInbox(screen["inboxTile"]);
    RefreshLeague(screen, club);
    screen["fixtures"].Rows(Snapshots::OfFixtures(club, kFixturesShown), ShowFixture);
    RefreshSquad(screen["squadTile"], club);
    RefreshTraining(screen["trainingTile"]);
    RefreshConfidence(screen["confidenceTile"], club);
    RefreshFinances(screen["financeTile"], club);
    RefreshChallenges(screen["challengesTile"]);
}
