#include "messages/mail_manager.h"

#include "world/records/player.h"
#include "world/records/staff.h"

#include <algorithm>

namespace
{
bool Whichever(const Mail&) { return true; }
auto WithValue(int value1)
{
    return [=](const Mail& mail) { return mail._value1 == value1; };
}
auto About(const Player* player)
{
    return [=](const Mail& mail) { return mail.GetPlayer() == player; };
}
auto About(const Staff* staff)
{
    return [=](const Mail& mail) { return mail.GetStaff() == staff; };
}
auto About(const Club* club)
{
    return [=](const Mail& mail) { return mail.GetClub() == club; };
}
}

std::vector<Mail*> MailManager::GetMail(bool unreadOnly)
{
    std::vector<Mail*> mails;
    for (const auto& mail : _mailBox)
        if (!unreadOnly || mail->IsUnread())
            mails.push_back(mail.get());
    return mails;
}

Mail* MailManager::GetMail(MailType mailType)
{
    const auto oldest = std::ranges::find(_mailBox, mailType, &Mail::_mailType);
    return oldest == _mailBox.end() ? nullptr : oldest->get();
}

int MailManager::Count(MailType mailType, const Test& fits)
{
    const auto counts = [&](const auto& mail) { return mail->_mailType == mailType && fits(*mail); };
    return static_cast<int>(std::ranges::count_if(_mailBox, counts) + std::ranges::count_if(_pendingMail, counts));
}

bool MailManager::DoesMailExist(MailType mailType) { return Count(mailType, Whichever) > 0; }
bool MailManager::DoesUnreadMailExist(MailType mailType) { return Count(mailType, &Mail::IsUnread) > 0; }
bool MailManager::DoesMailWithArgExist(MailType mailType, int value1) { return Count(mailType, WithValue(value1)) > 0; }
bool MailManager::DoesMailForPlayerExist(MailType mailType, Player* player)
{
    return Count(mailType, About(player)) > 0;
}
bool MailManager::DoesMailForStaffExist(MailType mailType, Staff* staff) { return Count(mailType, About(staff)) > 0; }

bool MailManager::DoesAdvertisingOfferExistForTypeMailExist(PremiumAdvertisingType type)
{
    return Count(MailType::PremiumAdvertisingOffer,
                 [=](const Mail& mail) { return mail._value3 == static_cast<int>(type); }) > 0;
}

bool MailManager::DoesMailForClubExist(MailType mailType, Club* club, bool includingPending)
{
    return std::ranges::any_of(includingPending ? All() : _mailBox, [&](const auto& mail) {
        return mail->_mailType == mailType && mail->GetClub() == club;
    });
}

bool MailManager::AreThereEmailsToClear() { return std::ranges::any_of(_mailBox, &Mail::CanBeDeleted); }

/// Newest first. What a consequence adds meanwhile stays.
void MailManager::Clear(MailType mailType, const Test& fits)
{
    Mails going;
    for (const Mails* list : {&_mailBox, &_pendingMail})
        std::copy_if(list->rbegin(), list->rend(), std::back_inserter(going),
                     [&](const auto& mail) { return mail->_mailType == mailType && fits(*mail); });
    for (const auto& mail : going)
    {
        mail->OnDestroy();
        DestroyMail(mail.get());
    }
}

void MailManager::ClearMailOfType(MailType mailType) { Clear(mailType, Whichever); }
void MailManager::ClearMailWithArg(MailType mailType, int value1) { Clear(mailType, WithValue(value1)); }
void MailManager::ClearMailForPlayer(MailType mailType, Player* player) { Clear(mailType, About(player)); }
void MailManager::ClearMailForClub(MailType mailType, Club* club) { Clear(mailType, About(club)); }
void MailManager::ClearMailForStaff(MailType mailType, Staff* staff) { Clear(mailType, About(staff)); }

void MailManager::ClearReadAndActionedEmails()
{
    for (const auto& mail : Mails(_mailBox.rbegin(), _mailBox.rend()))
    {
        if (!mail->CanBeDeleted())
            continue;
        mail->OnDestroy();
        DestroyMail(mail.get());
    }
}

void MailManager::ClearNullPlayerEmails()
{
    using enum MailType;
    for (const MailType type :
         {TransferOfferReceived1, TransferOfferReceived2, OfferWithNoFee, PlayerSuspended, PlayerSuspendedManyYellows,
          ScoutPlayerRecommend, AgentPlayerOffer, TransferOfferWithdrawn, TransferListRemoval, TransferListBlocked,
          TransferCancelled, LoanEnquiryPlayerBlocked, LoanOfferClub, YourTransferCompleted, PlayerWantsImprovedDeal,
          TransferBlocked, TransferBlockedChairman, PlayerSoldByBoard, TransferCompletedAdvisor})
        Clear(type,
              [](const Mail& mail) { return !mail.IsUnread() && (!mail.GetPlayer() || !mail.GetPlayer()->GetClub()); });
}
