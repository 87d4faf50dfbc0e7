#include "calendar/unattended_play.h"

#include "calendar/game_controller.h"
#include "engine/core/random.h"
#include "messages/mail/mail_reader.h"
#include "messages/mail_manager.h"
#include "staff/staff_controller.h"
#include "transfers/deals/selling_talks.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/staff.h"

namespace
{
bool TossesHeads() { return engine::Random::Below(0, 2) == 0; }

void HaggleOver(Mail& offer)
{
    SellingTalks talks(*offer.GetPlayer(), *offer.GetClub(), offer._value1, offer._value2, offer._value3, &offer);
    while (!talks.IsOver())
    {
        talks.Update(1);
        talks.backButton.empty() || TossesHeads() ? talks.OnAccept() : talks.OnBack();
    }
}

/// What a user would go to the staff's screens for.
void SeeToStaff(const Mail& mail, const MailPage& page)
{
    StaffController& staff = *MyClub()->_staffController;
    if (mail._mailType == MailType::InterimManagerReturns)
        staff.Fire(staff.GetStaffMember(StaffType::AssistantManager2), {.withSeverance = true});
    else
        staff.HireBestOf(page.applicants, static_cast<StaffType>(mail._value1));
}

void DealWith(Mail& mail, UnattendedPlay::Answers answers)
{
    const MailPage page = MailReader::Open(mail);
    const bool isAboutStaff =
        mail._mailType == MailType::MultipleStaffJobApply || mail._mailType == MailType::InterimManagerReturns;
    if (isAboutStaff && mail.HoldsUpAdvance())
        return SeeToStaff(mail, page);
    const bool onlyLooks = mail._mailType == MailType::SetSeasonTicketPrice ||
                           mail._mailType == MailType::ContractOfferInterested; // which settles nothing
    const bool accepts = answers == UnattendedPlay::Answers::ByChance
                             ? !onlyLooks && page.accept && (!page.back || TossesHeads())
                             : !page.back && mail.HoldsUpAdvance();
    accepts ? MailReader::OnAccept(mail) : MailReader::OnBack(mail);
    if (accepts && mail._mailType == MailType::TransferOfferReceived1)
        HaggleOver(mail);
}
}

void UnattendedPlay::AnswerMail(Answers answers)
{
    for (std::shared_ptr<Mail> last;;)
    {
        const std::vector<Mail*> unread = MailManager::GetMail(true);
        Mail* waiting = unread.empty() ? GameController::GetMailHoldingUpAdvance() : unread.front();
        if (!waiting || waiting == last.get())
            return;
        last = waiting->shared_from_this();
        DealWith(*last, answers);
    }
}
