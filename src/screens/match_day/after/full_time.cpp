#include "screens/match_day/after/full_time.h"

#include "engine/core/numbers.h"
#include "match/day/match_rewards.h"
#include "presentation/sound/sound_manager.h"
#include "squad/morale/user_morale_data.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/fixture.h"
#include "world/user/rud_user.h"

namespace
{
struct PrizeLook
{
    const char* icon;
    SFX sound;
};
// In the order of MatchPrize::Kind.
constexpr PrizeLook kPrizeLooks[] = {
    {"coin", SFX::rewardplusregister}, {"experience", SFX::countup2}, {"director-points", SFX::itemacquired}};
}

void FullTime::ShowPrize(View row, const MatchPrize& prize, float share)
{
    row["symbol"].Icon(kPrizeLooks[prize.kind].icon);
    row["amount"].Term("SummaryAmount", engine::Truncate(static_cast<float>(prize.amount) * share));
    row["amount"].Style(share > 0 ? "" : "muted");
}

void FullTime::Pay(View row, MatchPrize& prize)
{
    const int won = prize.amount;
    prize.Pay();
    if (prize.amount < won)
        row["caption"].Term("WalletAtLimit");
}

void FullTime::PayBonus(View row, MatchPrize& bonus)
{
    Pay(row, bonus);
    SoundManager::Get().PlaySoundEffect(kPrizeLooks[bonus.kind].sound);
    ShowPrize(row, bonus, 1);
    if (bonus.kind == MatchPrize::XP) // no caption says so
        row["amount"].Term("SummaryXP", bonus.amount);
}

SFX FullTime::GetFullTimeCommentary(const Fixture& fixture)
{
    using enum SFX;
    const Club& club = *MyClub();
    const int homeGoals = fixture._homeScore - fixture._homePenalties;
    const int lead = homeGoals - (fixture._awayScore - fixture._awayPenalties);
    const bool hasWon = fixture.GetWinner() == &club;
    const struct
    {
        bool holds;
        SFX first, last;
    } runs[] = {
        {true, com100, com101},
        {lead == 0, com87, com88},
        {lead == 0, com91, com92},
        {lead == 0 && homeGoals == 0, com89, com90},
        {lead > 0, com93, com99},
        {lead < 0, com79, com86},
        {hasWon, com102, com103},
        {hasWon && club._leagueRank >= 16, com106, com107},
        {hasWon && club._leagueInfo.played >= 3 && club.GetPointsEarnedInLastXGames(3, true) >= 7, com108, com108},
        {fixture.GetLoser() == &club && User().userMoraleData.boardConfidenceInManager < 50, com104, com105},
    };
    std::vector<SFX> lines;
    for (const auto& run : runs)
        for (int line = static_cast<int>(run.first); run.holds && line <= static_cast<int>(run.last); ++line)
            lines.push_back(static_cast<SFX>(line));
    return engine::Random::AnyOf(lines);
}
