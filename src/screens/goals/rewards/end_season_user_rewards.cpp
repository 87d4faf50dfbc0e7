/*
 * Pays out the season's rewards line by line on two pages, coins before reputation. Present opens
 * the reckoning and starts ShowPage, a routine that shows a line, waits, pays it and shows it
 * again as judged. SeasonRewards::paid is the shared cursor: lines before it are paid, and the
 * line at it comes next. Continue is held back until a page is done, then it starts the second
 * page or closes the screen.
 */
#include "screens/goals/rewards/end_season_user_rewards.h"

#include "competitions/competition_manager.h"
#include "competitions/leagues/league.h"
#include "engine/core/numbers.h"
#include "engine/text/terms.h"
#include "presentation/emblems/club_badge.h"
#include "presentation/emblems/trophy_manager.h"
#include "presentation/people/avatar.h"
#include "presentation/sound/sound_manager.h"
#include "screens/goals/rewards/prize.h"
#include "show/notices.h"
#include "ui/kit/pages/wallet.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

namespace
{
constexpr float kSuspenseSeconds = 1;

std::string DetailsOf(const SeasonRewardLine& line)
{
    if (line.current.empty())
        return line.expectation;
    return Utils::StringFormat(engine::Terms::Get("SeasonAskedAndReached"), line.expectation, line.current);
}

void ShowSeasonLine(View row, const SeasonRewardLine& line, bool isJudged)
{
    row.Text(line.title);
    row["caption"].Text(DetailsOf(line));
    const Club* club = SeasonRewards::GetClub();
    const League* league = club ? club->_currentLeague : nullptr;
    // Only a milestone that was met earns the trophy, and without a club there is no league to
    // take it from.
    const bool showsTrophy = line.leagueMilestone && line.complete && league;
    row["sign"].Show(!showsTrophy).Icon(line.leagueMilestone ? "arrow-down" : "target");
    row["trophy"].Show(showsTrophy);
    if (showsTrophy)
        row["trophy"].As<TrophyManager>().SetCompetition(league->_compID);

    row["verdict"].Show(isJudged && !line.leagueMilestone).Style(line.complete ? "good" : "bad");
    row["verdict"]
        .Term(line.complete ? "SeasonTargetMet" : "SeasonTargetMissed")
        .Icon(line.complete ? "check" : "close");
    const bool isLost = isJudged && !line.complete;
    row["coins"].Coins(line.pays == EndSeasonUserRewardsType::coins ? engine::Truncate(line.amount) : 0);
    row["coins"].Style(isLost ? "body muted" : "");
}
}

void EndSeasonUserRewards::Present()
{
    SeasonRewards::Open();
    const View screen = *this;
    const Club* club = SeasonRewards::GetClub();
    screen["club"].Show(club != nullptr).As<ClubBadge>().SetBadge(club);
    if (club && club->_currentLeague)
        screen["page"]["subtitle"].Term("SeasonFinishedIn", club->GetCurrentPositionString(),
                                        CompetitionManager::GetCompetitionName(club->_currentLeague->_compID));
    StartRoutine(ShowPage());
}

bool EndSeasonUserRewards::IsNextLineOnThisPage() const
{
    return SeasonRewards::paid < SeasonRewards::lines.size() &&
           SeasonRewards::lines[SeasonRewards::paid].pays == currentPanel;
}

engine::Routine EndSeasonUserRewards::ShowPage()
{
    // Coins are tried first. With lines that pay coins, coins, reputation, the first page stops at
    // paid = 2, and the next call finds no coins there and turns to reputation. With nothing left
    // to pay, it is the reputation page that says so.
    currentPanel = EndSeasonUserRewardsType::coins;
    const bool paysCoins = IsNextLineOnThisPage();
    if (!paysCoins)
        currentPanel = EndSeasonUserRewardsType::reputation;

    const View screen = *this;
    canDismiss = false;
    screen["continue"].Usable(false);
    screen["card"].Term(paysCoins ? "SeasonBonuses" : "SeasonReputation");
    screen["nothing"].Show(!IsNextLineOnThisPage());
    screen["reputation"].Show(!paysCoins);
    ShowReputation(screen["reputation"], User().GetReputation(true));
    Prize prize(screen["prize"]);
    if (paysCoins)
        prize.Picture("rewards/coins").Amount(0).Caption(engine::Terms::Get("Coins"));
    else
        prize.Words(User().GetFormalName()).Face().SetFromUser();
    ShowLines(SeasonRewards::paid);
    SoundManager::Get().PlaySoundEffect(SFX::swoosh1);

    const int coinsBefore = User().GetCoinBalance();
    while (IsNextLineOnThisPage())
    {
        // Read before PayNext, which moves paid on to the next line.
        const bool isGood = SeasonRewards::lines[SeasonRewards::paid].complete;
        ShowLines(SeasonRewards::paid + 1);
        SoundManager::Get().PlaySoundEffect(SFX::buttonclick3);
        co_await engine::Seconds(kSuspenseSeconds);
        // When the manager closes the screen during the wait, PayWhatIsLeft pays the rest, so
        // paying here again would go too far.
        if (!IsShown())
            co_return;

        // SlideReputation takes its goal from the user, so the start has to be noted before the
        // payment.
        const float reputationBefore = User().GetReputation(true);
        SeasonRewards::PayNext();
        ShowLines(SeasonRewards::paid);
        SoundManager::Get().PlaySoundEffect(isGood ? SFX::winclaps : SFX::boos);
        // A running total: bonuses of 10000 and then 5000 show 10000 and then 15000, as far as
        // they reach the balance.
        if (paysCoins)
            prize.Amount(User().GetCoinBalance() - coinsBefore);
        else
            StartRoutine(SlideReputation(screen["reputation"], reputationBefore));
        co_await engine::Seconds(kSuspenseSeconds);
        co_await engine::Until([&screen] { return !screen["page"]["wallet"].As<kit::Wallet>().IsAnimating(); });
    }
    canDismiss = true;
    screen["continue"].Usable(true);
}

void EndSeasonUserRewards::ShowLines(std::size_t end)
{
    std::vector<std::size_t> shown;
    for (std::size_t i = 0; i < end; ++i)
        if (SeasonRewards::lines[i].pays == currentPanel)
            shown.push_back(i);
    View(*this)["lines"].Rows(
        shown, [](View row, std::size_t i) { ShowSeasonLine(row, SeasonRewards::lines[i], i < SeasonRewards::paid); });
}

void EndSeasonUserRewards::OnClaimReward()
{
    // Going back leads here as well, so it can't cut a page short either.
    if (!canDismiss)
        return;
    if (currentPanel == EndSeasonUserRewardsType::coins)
    {
        StartRoutine(ShowPage());
        return;
    }
    Dismiss();
    Show::NotifiedSave();
}

void EndSeasonUserRewards::PayWhatIsLeft()
{
    while (SeasonRewards::paid < SeasonRewards::lines.size())
        SeasonRewards::PayNext();
}
