#include "screens/career/user_contract_offer_panel.h"

#include "career/jobs/job_offer.h"
#include "engine/text/terms.h"
#include "engine/text/text_util.h"
#include "presentation/emblems/club_badge.h"
#include "presentation/people/avatar_3d.h"
#include "presentation/sound/sound_manager.h"
#include "screens/career/job_views.h"
#include "show/hub.h"
#include "world/avatar_seed.h"
#include "world/my_club.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

static JobOffer PayOf(const ContractOffer::Figures& figures)
{
    return {figures[ContractOffer::monthlyWage], figures[ContractOffer::winBonus], figures[ContractOffer::targetBonus],
            figures[ContractOffer::signingFee]};
}

void UserContractOfferPanel::Bind(engine::Binder& layout)
{
    TalkPanel::Bind(layout);
    layout.On("Accept", [this] { Answer([this] { _offer->OnAcceptOffer(); }); });
    layout.On("Reject", [this] { Answer([this] { _offer->OnRejectOffer(); }); });
}

void UserContractOfferPanel::SetupContractOfferPanel(int seasonReviewScore, Club::EndSeasonRating seasonRating,
                                                     int extension)
{
    if (_offer.emplace(seasonReviewScore, seasonRating, extension).IsOver())
        return;
    _counting = _offer->Counting.Subscribe([] { SoundManager::Get().PlaySoundEffect(SFX::rewardGiven); });
    SetupPanel();
    ShowTalks();
    BringIn();
}

void UserContractOfferPanel::SetupPanel()
{
    const View screen = *this;
    const RUDUser& user = User();
    const Club* club = MyClub();
    const bool isNew = user.playingAnyClubMode || user.GetRemainingContractYears() == 0;
    screen["page"]["title"].Term(isNew ? "NewContract" : _offer->AddsYears() ? "ImprovedContract" : "BetterTerms");
    screen["page"]["subtitle"].Text(club->_clubName);
    screen["clubBadge"].As<ClubBadge>().SetBadge(club);
    screen["speaker"].As<Avatar3D>().SetFromSeed(
        user.userRole == UserRole::Chairman ? user._avatar : AvatarSeed::GetSeedForBoard(club), club);
    screen["line"].Show(false);
    screen["terms"].Term("ContractFor", user.GetFormalName(),
                         engine::SmallInitial(Utils::GetRoleString(user.userRole)));
}

void UserContractOfferPanel::ShowTalks()
{
    using enum ContractOffer::ContractOfferState;
    TalkPanel::ShowTalks();
    const View screen = *this;
    const ContractOffer::Figures shown = _offer->GetShownFigures();
    const JobOffer present = PayOf(_offer->starting);
    JobViews::ShowPay(screen["pay"], PayOf(shown), &present);
    screen["ends"].Text(Utils::ToLongDateString(Date(shown[ContractOffer::contractEnd], 6, 30)));
    screen["skip"].Show(_offer->currentState < requestResponse || _offer->currentState == improveOfferIntro);
}

void UserContractOfferPanel::TalksEnded()
{
    Dismiss();
    if (_offer->ending == Talks::Ending::Home)
        Show::HomeScreen();
}
