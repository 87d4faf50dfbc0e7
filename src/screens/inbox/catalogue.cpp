#include "ui/panels/catalogue.h"

#include "calendar/unattended_play.h"
#include "engine/core/numbers.h"
#include "messages/letter.h"
#include "messages/mail/mail_reader.h"
#include "messages/mail_manager.h"
#include "messages/samples/samples.h"
#include "presentation/sound/sound_manager.h"
#include "screens/inbox/email_entry.h"
#include "screens/inbox/mail_box_panel.h"
#include "show/hub.h"
#include "show/inbox.h"
#include "squad/squad_controller.h"
#include "staff/staff_controller.h"
#include "transfers/deals/selling_talks.h"
#include "ui/panels/panel_manager.h"
#include "ui/panels/samples.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"

namespace
{
/// At his worth, and at a wage that he would move for.
void BidFor(Player& player, MailType kind)
{
    Club& bidder = Sample::OtherClub();
    Letter{.kind = kind,
           .sender = Mail::GetManagerAtClubAddressLine(&bidder),
           .player = &player,
           .club = &bidder,
           .values = {player.GetGenericPlayerValuation(),
                      engine::Truncate(SellingTalks::GetPlayerAcceptedWage(player)) + 1},
           .urgency = Urgency::MustBeAnswered}
        .Send();
}

void BidForStriker() { BidFor(Sample::OwnPlayer(), MailType::TransferOfferReceived1); }

void RequestSigning()
{
    Letter{.kind = MailType::ManagerSigningReq1stString,
           .sender = MyClub()->GetStaffMember(StaffType::Manager)->_name,
           .player = &Sample::OtherPlayer(PlayingPosition::CB)}
        .Send();
}

void ApproachManager()
{
    StaffController& theirs = *Sample::OtherClub()._staffController;
    theirs.Fire(theirs.GetStaffMember(StaffType::Manager));
    Letter{.kind = MailType::StaffApproachRequest,
           .sender = Sample::OtherClub()._clubName,
           .staff = MyClub()->GetStaffMember(StaffType::Manager),
           .club = &Sample::OtherClub(),
           .values = {60'000, 4000},
           .urgency = Urgency::MustBeAnswered}
        .Send();
}

void LosePhysio()
{
    StaffController& staff = *MyClub()->_staffController;
    staff.Fire(staff.GetStaffMember(StaffType::Physiotherapist));
    staff.GenerateApplicantsForSupportStaffRole(StaffType::Physiotherapist, true, 6);
}

void OfferStadiumsName()
{
    Letter{.kind = MailType::NamingRightsOffer,
           .sender = MyClub()->GetStaffMember(StaffType::CommercialManager)->_name,
           .staff = MyClub()->GetStaffMember(StaffType::CommercialManager),
           .club = MyClub(),
           .values = {3, 4'500'000, 2029},
           .urgency = Urgency::MustBeAnswered}
        .Send();
}

void BidForDepartedPlayer() { BidFor(Sample::OtherPlayer(), MailType::OfferWithNoFee); }

template <void (*Arrange)()>
void OpenNewest(MailBox_Panel& inbox)
{
    Arrange();
    inbox.SetMailOnLoad(MailManager::GetMail(false).back());
}

/// Signed by whoever usually writes it.
void OpenSample(MailBox_Panel& inbox, MailType kind)
{
    samples::MailOf(kind).Send();
    Mail* mail = MailManager::GetMail(false).back();
    const std::string anybody = std::exchange(mail->_sender, "");
    const Staff* writer = MailReader::GetSenderLook(*mail).staff;
    mail->_sender = writer ? writer->_name : anybody;
    inbox.SetMailOnLoad(mail);
}

void PlayNewMailSound()
{
    if (SoundManager* sound = SoundManager::Instance(); sound && !sound->IsSoundEffectPlaying(SFX::incomingMail))
        sound->PlaySoundEffect(SFX::incomingMail);
}

void DealWithMail()
{
    UnattendedPlay::AnswerMail(UnattendedPlay::Answers::Declining);
    if (PanelManager::GetShown<MailBox_Panel>())
        Show::HomeScreen();
}

void ListInbox(Catalogue& area)
{
    area.Widget<EmailEntry>();
    // clang-format off
    area.Screen<MailBox_Panel>(Layer::Main, SceneID::Hub).From("director")
        .SetUp([](auto&) { RequestSigning(), ApproachManager(), BidForStriker(); })
        .Variant("offer").SetUp(OpenNewest<BidForStriker>)
        .Variant("request").SetUp(OpenNewest<RequestSigning>)
        .Variant("staff").SetUp(OpenNewest<ApproachManager>)
        .Variant("applicants").SetUp(OpenNewest<LosePhysio>)
        .Variant("sponsor").SetUp(OpenNewest<OfferStadiumsName>)
        .Variant("lapsed").SetUp(OpenNewest<BidForDepartedPlayer>)
        .ForEach<MailType>(OpenSample)
        .Variant("empty").SetUp([](auto&) { MailManager::ClearMail(true); });
    // clang-format on
    area.Answer(Show::Mailbox, &MailBox_Panel::Open);
    area.Answer(Show::MailboxAt, &MailBox_Panel::OpenAt);
    area.Answer(Show::MailboxToGoOn, &MailBox_Panel::OpenToGoOn);
    Show::SenderOfMail.Answer(EmailEntry::SetupAvatar);
    Show::NewMailSound.Answer(PlayNewMailSound);

    area.Step("answer-mail", [](const std::string&) { DealWithMail(); });
    area.Step("bids-for-players", [](const std::string&) {
        BidFor(Sample::OwnPlayer(PlayingPosition::CB), MailType::OfferWithNoFee);
        BidForStriker();
    });
}

const Catalogue::Entry kInbox("inbox", ListInbox);
}
