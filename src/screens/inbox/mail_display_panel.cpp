#include "screens/inbox/mail_display_panel.h"

#include "engine/text/text_util.h"
#include "messages/mail_manager.h"
#include "presentation/emblems/club_badge.h"
#include "presentation/emblems/sponsor_logo.h"
#include "presentation/people/avatar.h"
#include "presentation/players/person_cards.h"
#include "screens/inbox/email_entry.h"
#include "show/staff.h"
#include "staff/desk/staff_notes.h"
#include "staff/desk/staff_recruitment.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

namespace
{
void ShowApplicant(View row, Staff* person)
{
    row["face"].As<Avatar>().SetFromStaff(person);
    row.Text(person->_name).OnClick([person] { Show::StaffProfile(person); });
    row["caption"].Term("CardAgeAndNation", person->GetAge(), Utils::GetNationality(person->_countryID));
    if (row["wage"].Show(MyClub()).IsShown())
        row["wage"].Term(StaffRecruitment::CanQuickHire(*person) ? "MailApplicantTakes" : "MailApplicantAsks",
                         Utils::GetFormattedCurrency(StaffRecruitment::WageAsked(*person)));
    row["rating"].Value(person->GetRating());
}

void ShowEnclosures(View reader, const MailPage& page)
{
    reader["player"].As<PlayerDataCard>().SetPlayer(page.player, page.canOpenProfile);
    reader["staff"].As<StaffMailDataCard>().SetStaff(page.staff);
    if (reader["clubCard"].Show(page.club).IsShown())
    {
        const View card = reader["clubCard"];
        card["club"].Text(page.club->_clubName)["caption"].Term("MailClubsGround", page.club->GetGroundName());
        card["badge"].As<ClubBadge>().SetBadge(page.club);
        card["clubRating"].Value(page.club->GetClubRating());
    }
    if (reader["sponsorCard"].Show(page.sponsor.has_value()).IsShown())
        reader["sponsor"].As<SponsorLogo>().SetSponsor(*page.sponsor);

    reader["playerList"].Show(page.isComparison || !page.players.empty());
    reader["playerList"].Text(page.isComparison ? engine::Terms::Get("MailOurOwn") : "");
    reader["players"].Rows(page.players,
                           [](View row, Player* player) { row.As<SquadComparerEntry>().SetPlayer(player); });
    reader["staffList"].Show(!page.applicants.empty());
    reader["applicants"].Rows(page.applicants, ShowApplicant);
}

void ShowAnswer(View button, const MailAnswer* answer)
{
    if (!button.Show(answer).IsShown())
        return;
    button.Text(answer->caption).Coins(answer->coins);
}
}

void MailDisplay_Panel::SetMail(Mail* mail)
{
    _mail = mail ? mail->shared_from_this() : nullptr;
    _wentOnOpening = false;
    if (!mail)
        return;
    MailReader::Open(*mail);
    _wentOnOpening = HasMailGone();
}

bool MailDisplay_Panel::HasMailGone() const
{
    return _mail && !_wentOnOpening && std::ranges::count(MailManager::GetMail(false), _mail.get()) == 0;
}

void MailDisplay_Panel::Fill(View reader, std::string_view next) const
{
    reader["letter"].Show(_mail != nullptr);
    reader["noLetter"].Show(!_mail);
    reader["answers"].Show(false);
    if (!_mail)
        return;
    const MailPage page = MailReader::Open(*_mail);
    FillHeading(reader);
    reader["words"].Text(page.body);
    reader["lapsed"].Show(page.hasLapsed);
    ShowEnclosures(reader, page);
    SetButtons(reader, page, next);
}

void MailDisplay_Panel::FillHeading(View reader) const
{
    const RUDUser& user = User();
    reader["subject"].Text(_mail->GetHeader());
    EmailEntry::SetupAvatar(*_mail, reader["senderFace"].As<Avatar>());
    const std::string sender = MailReader::GetSender(*_mail);
    const Staff* writer = MailReader::GetSenderLook(*_mail).staff;
    if (writer && writer->GetClub() == MyClub() && writer->_name == sender) // a new user doesn't know them yet
        reader["sender"].Term("StartNameAndRole", sender, engine::SmallInitial(StaffNotes::TitleOf(*writer)));
    else
        reader["sender"].Text(sender);
    reader["sender"]["caption"].Term("MailToOn", user.GetFullName(), Utils::ToLongDateString(_mail->_appearDate));
    reader["salutation"].Term(MailReader::GetSalutation(*_mail), user.GetFirstName(), user.GetSurname(),
                              user.GetFullName());
    reader["signOff"].Term(MailReader::GetSignOff(*_mail), MailReader::GetSender(*_mail));
}

/// Where nothing is to be decided, Back does for an answer that only leaves. Only the way on stands out, so that nobody
/// decides in passing.
void MailDisplay_Panel::SetButtons(View reader, const MailPage& page, std::string_view next) const
{
    const bool mustAnswer = _mail->HoldsUpAdvance();
    const bool asks = page.accept && (mustAnswer || page.accept->isDecision);
    const bool hasBack = page.back && (asks || !page.back->onlyLeaves);
    const bool hasNext = !next.empty() && !mustAnswer;
    reader["answers"].Show(page.accept || hasBack || hasNext);
    reader["squadReport"].Show(page.offersSquadReport);
    ShowAnswer(reader["decline"], hasBack ? &*page.back : nullptr);
    const bool leadsOn = page.accept && !page.accept->isDecision && (asks || !hasNext);
    ShowAnswer(reader["accept"].Style(leadsOn ? "primary" : ""), page.accept ? &*page.accept : nullptr);

    const std::optional<Date> lastDay = asks ? _mail->GetLastDay() : std::nullopt;
    const bool isUrgent = _mail->_requiresAction != Urgency::None;
    const View reminder = reader["needsAnswer"].Show(isUrgent || lastDay);
    if (isUrgent)
        reminder.Term("MailAnswerNeeded");
    else if (lastDay)
        reminder.Term("MailAnswerBy", Utils::ToDateString(*lastDay, "d MMMM"));
    if (reader["next"].Show(hasNext).IsShown())
        reader["next"].Term(next).Style(asks ? "" : "primary");
}
