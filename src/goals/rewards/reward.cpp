#include "engine/core/numbers.h"
#include "engine/core/random.h"
#include "engine/text/terms.h"
#include "goals/rewards_list.h"
#include "goals/row_of_kind.h"
#include "world/my_club.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

namespace
{
struct AgentTerms
{
    int kind; // his level
    int leastDailyCoins, maxWage;
};
constexpr AgentTerms kAgentTerms[] = {
    {1, 100, 1500},
    {2, 200, 3000},
    {3, 300, 2500},
    {4, 400, 2000},
};

const AgentTerms& TermsOfAgent(int agent)
{
    const AgentTerms* terms = RowOfKind(kAgentTerms, agent);
    return terms ? *terms : kAgentTerms[0];
}

int DrawRoundFigure(int least, int most, int step)
{
    return engine::Truncate(engine::Rounded(static_cast<float>(engine::Random::Between(least, most)) / step)) * step;
}

int DailyCoins()
{
    int least = 0, most = 0;
    Reward::GetDailyBonusRange(User().GetAgent(), least, most);
    return DrawRoundFigure(least, most, 10);
}

template <int amount>
int Fixed()
{
    return amount;
}

template <int least, int most>
int Fee()
{
    return DrawRoundFigure(least, most, 50);
}

int SigningOnBonus() { return User().GetSigningOnBonus(); }

struct RewardRule
{
    RewardType kind;
    const char* title;
    int (*amount)();
    RewardItemType item = RewardItemType::Coins;
    float fans = 0, board = 0; // their confidence, for a brand deal
};

using Pays = RewardItemType;
constexpr RewardRule kRewardRules[] = {
    {RewardType::Daily, "RewardDaily", DailyCoins},
    {RewardType::DailyDP, "RewardDaily", Fixed<1>, Pays::Dp},
    {RewardType::ReturnBonus, "RewardReturnBonus", Fixed<1000>},

    {RewardType::MonthlyWage, "MonthlySalary", [] { return User().GetMonthlyWage(); }},
    {RewardType::SigningOnFee, "Signing Fee", SigningOnBonus},
    {RewardType::Remuneration, "Remuneration", SigningOnBonus},
    {RewardType::Dividend, "DividendsPaid", [] { return User().lastDividend; }},
    {RewardType::MatchWin, "RewardWinBonus", [] { return User().GetWinBonus(); }},
    {RewardType::MatchDraw, "RewardDrawBonus", Fixed<0>},
    {RewardType::HitSeasonTarget, "RewardHitSeasonTarget", [] { return User().GetHitTargetBonus(); }},
    {RewardType::JobChange, nullptr, Fixed<0>, Pays::Job},

    {RewardType::ManagerOfTheMonth, "RewardManagerOfTheMonth", Fixed<250>},
    {RewardType::Promotion, "RewardPromotion", Fixed<750>},
    {RewardType::WinLeague, "RewardWinLeague", Fixed<1000>},
    {RewardType::WinMinorCup, "RewardCupWin", Fixed<750>},
    {RewardType::WinMajorCup, "RewardCupWin", Fixed<1000>},
    {RewardType::WinChampionsLeague, "RewardChampionsLeagueWin", Fixed<2000>},

    {RewardType::MatchWinXP, "RewardWinBonus", RUDUser::GetWinBonusXP, Pays::Xp},
    {RewardType::MatchDrawXP, "RewardDrawBonus", RUDUser::GetDrawBonusXP, Pays::Xp},
    {RewardType::HitSeasonTargetXP, "RewardHitSeasonTarget", Fixed<200>, Pays::Xp},
    {RewardType::XPLevelUP, "XPLevel", Fixed<0>, Pays::Xp},

    {RewardType::OpeningSupermarket, "BDOpeningSupermarket", Fee<200, 400>, Pays::Coins, 1, 1},
    {RewardType::LocalRadioGuest, "BDLocalRadio", Fee<300, 500>, Pays::Coins, 1, 1},
    {RewardType::FastFoodAdvert, "BDFastFoodAdvert", Fee<400, 600>, Pays::Coins, -3, -1},
    {RewardType::CommercialVoiceover, "BDVoiceover", Fee<500, 700>, Pays::Coins, -1, -1},
    {RewardType::PodcastGuest, "BDPodcast", Fee<600, 800>, Pays::Coins, 1, 1},
    {RewardType::BettingSponsorship, "BDBettingSponsorship", Fee<700, 900>, Pays::Coins, -2, -2},
    {RewardType::MajorTVAdvert, "BDTVAdvert", Fee<800, 1000>, Pays::Coins, 1, 1},
    {RewardType::KelvanePundit, "BDGuestPundit", Fee<200, 400>, Pays::Coins, 1, 1},
    {RewardType::SportsClothingAmbassador, "BDClothingAmbassador", [] { return engine::Random::Between(1, 2); },
     Pays::Dp, 2, 1},
};

const RewardRule& RuleOfReward(RewardType kind)
{
    static constexpr RewardRule kPaysNothing{RewardType::None, nullptr, Fixed<0>};
    const RewardRule* rule = RowOfKind(kRewardRules, kind);
    return rule ? *rule : kPaysNothing;
}
}

int Reward::GetRewardAmount(RewardType rewardType) { return RuleOfReward(rewardType).amount(); }
RewardItemType Reward::GetRewardType(RewardType rewardType) { return RuleOfReward(rewardType).item; }

std::string Reward::GetRewardTitle(RewardType rewardType)
{
    const char* title = RuleOfReward(rewardType).title;
    if (rewardType == RewardType::XPLevelUP)
        return Utils::StringFormat(engine::Terms::Get(title), User().GetXPLevel());
    return title ? engine::Terms::Get(title) : std::string();
}

bool Reward::IsHonour(RewardType rewardType)
{
    return rewardType == RewardType::Badge || rewardType == RewardType::Achievement ||
           rewardType == RewardType::Trophy || rewardType == RewardType::SponsorUnlocked;
}

void Reward::GetBrandDealEffects(RewardType rewardType, float& fanConfChange, float& boardConfChange)
{
    fanConfChange = RuleOfReward(rewardType).fans;
    boardConfChange = RuleOfReward(rewardType).board;
}

void Reward::GetDailyBonusRange(int agent, int& min, int& max)
{
    min = TermsOfAgent(agent).leastDailyCoins;
    max = min + 100;
}

int Reward::GetMaxWage(int agent) { return TermsOfAgent(agent).maxWage; }
