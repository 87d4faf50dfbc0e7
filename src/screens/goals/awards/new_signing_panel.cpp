#include "screens/goals/awards/new_signing_panel.h"

#include "finance/finance_controller.h"
#include "messages/ticker_tape_list.h"
#include "presentation/emblems/club_badge.h"
#include "presentation/emblems/sponsor_logo.h"
#include "presentation/people/avatar_3d.h"
#include "presentation/sound/sound_manager.h"
#include "ui/kit/view.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/util/utils.h"

bool NewSigningPanel::TakeTurn()
{
    if (IsActive())
        return true;
    const std::optional<NewSigning> signing = NewSigning::TakePending();
    if (signing)
        Present(*signing);
    return signing.has_value();
}

void NewSigningPanel::Present(const NewSigning& signing)
{
    const View screen = *this;
    screen["stage"].Tone(Utils::HexToColor(signing.club->_color1));
    screen["badge"].As<ClubBadge>().SetBadge(signing.club);
    screen["clubName"].Text(signing.club->_clubName);
    screen["signingTxt"].Text(signing.Announcement());
    screen["captain"].Show(signing.player &&
                           signing.player->IsCaptain()); // from the first day, unless another is named
    SetUpBackground(*signing.club);

    Avatar3D& figure = screen["figure"].As<Avatar3D>();
    if (signing.player)
        figure.SetFromPlayer(signing.player);
    else
        figure.SetFromSeed(signing.staff->_avatarID, signing.club);
    SoundManager::Get().PlaySoundEffect(SFX::CameraClick, {.loops = true});
    BringIn();
}

/// The club's sponsors in turn, each with the club's badge beside it.
void NewSigningPanel::SetUpBackground(const Club& club)
{
    constexpr int kPlaces = 40; // enough for the tallest wall
    const FinanceController& accounts = *club._financeController;
    const std::array sponsors = {accounts.GetSponsor(SponsorshipType::Shirt),
                                 accounts.GetSponsor(SponsorshipType::MajorGlobalSponsor),
                                 accounts.GetSponsor(SponsorshipType::Matchday),
                                 accounts.GetSponsor(SponsorshipType::PrimaryPartner),
                                 accounts.GetSponsor(SponsorshipType::NamingRights),
                                 accounts.GetPremiumStadiumAdvertiser(PremiumAdvertisingType::ScoreboardPartner),
                                 accounts.GetPremiumStadiumAdvertiser(PremiumAdvertisingType::DigitalPartner)};
    View(*this)["wall"].Repeat(kPlaces, [&club, sponsors](View place, int number) {
        place["logo"].As<SponsorLogo>().SetSponsor(sponsors[number % sponsors.size()]);
        place["backgroundBadge"].As<ClubBadge>().SetBadge(&club);
    });
}

void NewSigningPanel::DismissCompleteEvent()
{
    BasePanel::DismissCompleteEvent();
    SoundManager::Get().StopSoundEffect(SFX::CameraClick);
    TickerTapeList::ShowNextMessage();
}
