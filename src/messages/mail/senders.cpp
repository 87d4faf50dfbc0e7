// Whose face stands beside a mail.

#include "messages/mail/mail_reader.h"

#include "finance/raise_finances.h"
#include "finance/sponsorship_manager.h"
#include "messages/mail/table/mail_row.h"
#include "staff/staff_controller.h"
#include "world/avatar_seed.h"
#include "world/persistence/data_manager.h"

namespace letters
{
namespace
{
SenderLook BoardOf(const Club* club)
{
    return club ? SenderLook{nullptr, AvatarSeed::GetSeedForBoard(club), club} : SenderLook();
}
SenderLook WithFace(int seed) { return {.seed = seed}; }

StaffType PostOf(From sender)
{
    if (sender == From::Academy)
        return StaffType::AcademyManager;
    return sender == From::Assistant || (sender == From::Bench && IsFootballRole(User().userRole))
               ? StaffType::AssistantManager1
               : StaffType::Manager;
}

/// The board stands in for an empty seat, and for the user himself. A seat passes on, but not the mail that was written
/// from it: beside the name of somebody else its holder isn't shown.
SenderLook SeatAt(const Mail& mail, Club* club, StaffType role)
{
    const Staff* holder = !club                                  ? nullptr
                          : role == StaffType::AssistantManager1 ? club->GetAssistantManager()
                                                                 : club->GetStaffMember(role);
    const bool isFromSeat = !club || mail._sender.empty() || mail._sender == club->_clubName ||
                            MailManager::IsClubsDesk(mail._sender) || mail._sender == kCaretaker ||
                            mail._sender == StaffController::GetStaffRoleString(role); // in older saves
    if (!isFromSeat && !(holder && mail.IsSignedBy(*holder)))
        return {};
    return holder && holder->_staffID != Staff::kUser ? SenderLook{holder} : BoardOf(club);
}

SenderLook AgentOfSubject(const Mail& mail)
{
    if (Player* player = mail.GetPlayer())
        return WithFace(Utils::GetAgentAvatar(player, false));
    return mail.GetStaff() ? WithFace(Utils::GetAgentAvatar(mail.GetStaff(), false)) : SenderLook();
}

std::optional<SenderLook> AgentWhoSigned(const Mail& mail)
{
    constexpr int kAgents = 5;
    for (int agent = 0; agent < kAgents; ++agent)
        if (Utils::GetAgentName(agent) == mail._sender)
            return WithFace(Utils::GetAgentAvatar(agent));
    return std::nullopt;
}

std::optional<SenderLook> WhoHasLeft(const Mail& mail)
{
    for (const Club* club : {MyClub(), mail.GetClub()})
        if (club)
            for (const Staff* person : DataManager::Instance()->Staffs)
                if (person->_lastClub == club->_clubID && mail.IsSignedBy(*person))
                    return SenderLook{person};
    return std::nullopt;
}

/// Some kinds come from different people on different days: the face is that of whoever has signed. A chairman's
/// adviser also writes about the finances.
std::optional<SenderLook> WhoeverSigned(const Mail& mail)
{
    const bool isFromClub = mail._sender == MailManager::GetMyClubsDesk() ||
                            mail._sender == MailManager::GetFromMyClubAddress(); // in older saves
    if (isFromClub && (RowOf(mail._mailType).from != From::Finance || User().userRole == UserRole::Chairman))
        return BoardOf(MyClub());
    for (const Club* club : {MyClub(), mail.GetClub()})
        if (club)
            for (const Staff* member : club->_staffController->GetAllStaff())
                if (member && mail.IsSignedBy(*member))
                    return SenderLook{member};
    const std::optional<SenderLook> agent = AgentWhoSigned(mail);
    return agent ? agent : WhoHasLeft(mail);
}

SenderLook UsualSender(const Mail& mail)
{
    const auto ours = [&](StaffType role) { return SeatAt(mail, MyClub(), role); };
    const Player* player = mail.GetPlayer();
    switch (RowOf(mail._mailType).from)
    {
    // clang-format off
    case From::Board:           return BoardOf(MyClub());
    case From::Finance:         return MyClub() ? WithFace(AvatarSeed::GetSeedForFinance(MyClub())) : SenderLook();
    case From::Manager:         return ours(StaffType::Manager);
    case From::Assistant:       return ours(StaffType::AssistantManager1);
    case From::Bench:           return ours(UserRunsFootball() ? StaffType::AssistantManager1 : StaffType::Manager);
    case From::Recruiter:       return ours(UserRunsFootball() ? StaffType::HeadScout : StaffType::Manager);
    case From::HeadScout:       return ours(StaffType::HeadScout);
    case From::OverseasScout:   return ours(StaffType::OverseasScout);
    case From::YouthScout:      return ours(StaffType::YouthScout);
    case From::Academy:         return ours(StaffType::AcademyManager);
    case From::Under23s:        return ours(StaffType::U23Manager);
    case From::Commercial:      return ours(StaffType::CommercialManager);
    case From::Himself:         return {mail.GetStaff()};
    case From::TheirBoard:      return BoardOf(mail.GetClub());
    case From::TheirManager:    return SeatAt(mail, mail.GetClub(), StaffType::Manager);
    case From::TheirCommercial: return SeatAt(mail, mail.GetClub(), StaffType::CommercialManager);
    case From::HisManager:      return SeatAt(mail, player ? player->GetClub() : nullptr, StaffType::Manager);
    case From::HisClub:         return SeatAt(mail, mail.GetStaff() ? mail.GetStaff()->GetClub() : MyClub(), StaffType::CommercialManager);
    case From::Agent:           return AgentOfSubject(mail);
    case From::AgentOfList:     return WithFace(Utils::GetAgentAvatar(static_cast<PlayStyle>(mail._value1), false));
    case From::UsersAgent:      return WithFace(Utils::GetAgentAvatar(User().GetAgent()));
    case From::Sponsor:         return WithFace(SponsorshipManager::GetSponsorAgentAvatar(mail._value1));
    case From::Bank:            return WithFace(Utils::GetThirdPartyStaffAvatar(RaiseFinances::kBankManager));
    case From::Press:           break;
        // clang-format on
    }
    return {};
}
}
}

std::string MailReader::GetSender(const Mail& mail)
{
    if (mail._sender == letters::kCaretaker)
        return StaffController::GetStaffRoleString(letters::PostOf(letters::RowOf(mail._mailType).from));
    return MailManager::IsClubsDesk(mail._sender) ? engine::Terms::Get(mail._sender) : mail._sender;
}

/// The user's own people write as they talk. A language may let his agent write as a friend, all others be more polite,
/// and banks and companies formal.
std::string MailReader::GetSalutation(const Mail& mail)
{
    const letters::From from = letters::RowOf(mail._mailType).from;
    if (from == letters::From::Bank || from == letters::From::Sponsor)
        if (std::string formal = engine::Terms::Variant("Dear", "formal"); formal != "Dear")
            return formal;
    if (from == letters::From::UsersAgent)
        return engine::Terms::Variant("Dear", "friend");
    const bool isClose = from >= letters::From::Manager && from <= letters::From::Himself;
    return isClose ? "Dear" : engine::Terms::Variant("Dear", "polite");
}

std::string MailReader::GetSignOff(const Mail& mail)
{
    const bool isFriend = letters::RowOf(mail._mailType).from == letters::From::UsersAgent;
    return isFriend ? engine::Terms::Variant("MailSignOff", "friend") : "MailSignOff";
}

SenderLook MailReader::GetSenderLook(const Mail& mail)
{
    const std::optional<SenderLook> signer = letters::WhoeverSigned(mail);
    SenderLook look = signer ? *signer : letters::UsualSender(mail);
    look.isGrave = letters::RowOf(mail._mailType).isGrave;
    return look;
}
