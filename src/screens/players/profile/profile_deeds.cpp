#include "engine/text/terms.h"
#include "presentation/people/avatar.h"
#include "presentation/sound/sound_manager.h"
#include "screens/players/profile/player_info_panel.h"
#include "screens/players/profile/profile_pop_ups.h"
#include "show/dialogues.h"
#include "squad/development/player_boosts.h"
#include "squad/development/retraining.h"
#include "squad/morale/morale_manager.h"
#include "staff/contract_terms.h"
#include "transfers/deals/talks.h"
#include "transfers/profile/player_approach.h"
#include "transfers/profile/player_contracts.h"
#include "transfers/profile/player_reports.h"
#include "transfers/transfer_market.h"
#include "ui/kit/view.h"
#include "ui/panels/panel_manager.h"
#include "world/my_club.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

namespace
{
void OnTraining(Player& player)
{
    if (User().IsPlayerRetraining(player._pID))
        Retraining::OnCompleteTraining(player);
    else if (Retraining::AsksPlayer(player))
        PanelManager::Get<PlayerRetraining_Popup>()->ShowPlayer(player);
}

void OnShirtNumber(Player& player) { PanelManager::Get<ShirtNumberPicker>()->ShowPlayer(player); }

struct DeedButton
{
    const char* id;
    Deed (*offer)(Player&);
    void (*press)(Player&);
};

// clang-format off
constexpr DeedButton kDeedButtons[] = {
    {"approach",        PlayerApproach::Approach,       PlayerApproach::OnClickMakeApproach},
    {"shortlist",       PlayerApproach::Shortlisting,   PlayerApproach::OnShortlist},
    {"renew",           PlayerContracts::Renewal,       PlayerContracts::OnClickRenewContract},
    {"list",            PlayerContracts::Listing,       PlayerContracts::OnClickTransferListPlayer},
    {"loan",            PlayerContracts::Loan,          PlayerContracts::OnClickLoanOutPlayer},
    {"release",         PlayerContracts::Release,       PlayerContracts::OnClickTerminateContract},
    {"scout",           PlayerReports::Scouting,        PlayerReports::OnScoutPlayer},
    {"scoutHere",       PlayerReports::Scouting,        PlayerReports::OnScoutPlayer},
    {"potentialReport", PlayerReports::PotentialReport, PlayerReports::OnPotentialReport},
    {"both",            PlayerReports::BothReports,     PlayerReports::OnScoutPlayerAndPotential},
    {"captain",         PlayerBoosts::Captaincy,        PlayerBoosts::OnMakeCaptain},
    {"penalties",       PlayerBoosts::Penalties,        PlayerBoosts::OnMakePenaltyTaker},
    {"fitness",         PlayerBoosts::Fitness,          PlayerBoosts::OnBoostFitness},
    {"sharpness",       PlayerBoosts::Sharpness,        PlayerBoosts::OnBoostSharpness},
    {"morale",          PlayerBoosts::Morale,           PlayerBoosts::OnImproveMorale},
    {"psychology",      PlayerBoosts::Psychology,       PlayerBoosts::OnImproveBehaviour},
    {"growthBoost",     PlayerBoosts::Growth,           PlayerBoosts::OnBoostGrowth},
    {"number",          PlayerBoosts::ShirtNumber,      OnShirtNumber},
    {"retrain",         Retraining::Training,           OnTraining},
};
// clang-format on

void ShowDeed(View button, const Deed& deed)
{
    button.Show(deed.IsOffered()).OffUnless(!deed.obstacle, deed.obstacle ? engine::Terms::Get(deed.obstacle) : "");
    if (!deed.IsOffered())
        return;
    button.Term(deed.term);
    deed.coins > 0 ? button.Coins(deed.coins) : button.DirectorPoints(deed.directorPoints);
}
}

bool PlayerInfo_Panel::MayAct() { return MyClub() && Show::DialogueState() != DialoguePopUpState::Absent; }

void PlayerInfo_Panel::UpdateButtons()
{
    const View screen = *this;
    const bool mayAct = MayAct();
    for (const DeedButton& button : kDeedButtons)
        ShowDeed(screen[button.id].OnClick([this, &button] { Do(button.press); }),
                 mayAct ? button.offer(*_player) : Deed{});

    const Sentence standing = mayAct ? PlayerApproach::Standing(*_player) : Sentence();
    for (const char* place : {"standing", "standingBeside"})
    {
        screen[place].Show(!standing.term.empty()).Text(standing.Text());
        screen[place]["points"].Show(standing.term == PlayerApproach::Persuasion(*_player).term); // as in the wallet
    }

    const bool hasCheaperOffer = standing.term == "DealAgentsOffer";
    screen["approach"].Style(hasCheaperOffer ? "" : "primary");
    screen["offer"]["buy"].Style(hasCheaperOffer ? "primary deliberate" : "");

    const char* star = TransferMarket::IsShortlisted(_player) ? "star-filled" : "star";
    screen["star"].Show(screen["shortlist"].Icon(star).IsShown()).Icon(star);
    screen["star"].OnClick([this] { Do(PlayerApproach::OnShortlist); });
    for (const char* id : {"previous", "next"})
        screen[id].Show(callingPlayerList.size() > 1);
    screen["captainHint"].Show(screen["captain"].IsShown());
    if (screen["captain"].IsShown())
        screen["captainHint"].Text(PlayerBoosts::CaptaincyHint().Text());
    screen["growthHint"].Show(screen["growthBoost"].IsShown()).Term(PlayerBoosts::GrowthHint(*_player));
    screen["psychologyHint"].Show(screen["psychology"].IsShown()).Term(PlayerBoosts::PsychologyHint(*_player));
    if (screen["list"].IsShown() && !TransferMarket::IsOpen()) // one reason serves both
        screen["list"].OffUnless(false, "");
    screen["moves"].Show(screen["list"].IsShown() || screen["loan"].IsShown());
    screen.Mark("without-primary", !screen["renew"].IsShown() && !screen["approach"].IsShown());
    screen["page"]["wallet"].Show(mayAct);
}

void PlayerInfo_Panel::UpdateOffer()
{
    Player& player = *_player;
    const bool isQuick = MayAct() && CanQuickBuy(player);
    const View card = View(*this)["offer"];
    if (!card.Show(isQuick || (MayAct() && CanBuyNow(player))).IsShown())
        return _offer.reset();
    if (!_offer)
        _offer = isQuick ? GetQuickDetails(player) : GetBuyNowDetails(player);

    card["offerFace"].As<Avatar>().SetFromSeed(Utils::GetAgentAvatar(&player, false));
    card["buy"].Term(isQuick ? "PlayerInfoSignNow" : "PlayerInfoBuyNow").Coins(_offer->coinCost);
    card["buy"].OffUnless(isQuick || Talks::CanAffordFee(_offer->transferFee),
                          engine::Terms::Get("PlayerInfoBuyNowBeyondBudget"));
    card["offerCaution"].Show(MoraleManager::WouldDisappoint(player));
    const SigningCost cost = _offer->Cost();
    const bool isUnwilling = player.GetApproachResponseForRole(MyClub()) == Player::ClubApproachResponse::NotInterested;
    card["offerTotal"]
        .Show(!isQuick && cost.WagesSetAside() > 0)
        .Money(cost.Total())["text"]
        .Style(cost.IsOverFunds() ? "bad" : "");
    if (isQuick)
        card["offerText"].Term("Quickbuy", _offer->term, Cash(_offer->wage), Cash(_offer->signingFee),
                               Cash(cost.Total()));
    else
        card["offerText"].Term(isUnwilling ? "PlayerInfoBuyNowUnwilling" : "PlayerInfoBuyNowTerms",
                               Cash(_offer->transferFee), Cash(_offer->wage),
                               Utils::ToDateString(ContractTerms::EndAfter(_offer->term), "MMMM yyyy"));
}

void PlayerInfo_Panel::Do(void (*deed)(Player&))
{
    const float fitness = _player->_fitness, sharpness = _player->_matchSharpness;
    deed(*_player);
    if (_player->_fitness > fitness || _player->_matchSharpness > sharpness)
    {
        displayFitnessStart = fitness;
        displaySharpnessStart = sharpness;
        attributeLerpTime = 0;
        SoundManager::Get().PlaySoundEffect(SFX::EnergyBoost);
    }
    IgnoreDoubleTap();
    RefreshSoon();
}

void PlayerInfo_Panel::OnBuy()
{
    if (!_offer)
        return;
    if (_player->GetClub())
        PlayerApproach::OnBuyNow(*_player, *_offer);
    else if (PlayerApproach::OnQuickBuyNow(*_player, *_offer))
        GoBack();
    RefreshSoon();
}
