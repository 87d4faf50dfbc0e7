#include "screens/inbox/mail_display_panel.h"

#include "messages/mail_manager.h"
#include "presentation/emblems/club_badge.h"
#include "presentation/emblems/sponsor_logo.h"
#include "presentation/people/avatar.h"
#include "presentation/players/person_cards.h"
#include "screens/inbox/email_entry.h"
#include "show/staff.h"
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
    row["rating"].Value(person->GetRating());
}

void ShowEnclosures(View reader, const Letter& letter)
{
    reader["player"].As<PlayerDataCard>().SetPlayer(letter.player, letter.canOpenProfile);
    reader["staff"].As<StaffMailDataCard>().SetStaff(letter.staff);
    if (reader["clubCard"].Show(letter.club).IsShown())
    {
        const View card = reader["clubCard"];
        card["club"].Text(letter.club->_clubName)["caption"].Text(letter.club->GetGroundName());
        card["badge"].As<ClubBadge>().SetBadge(letter.club);
        card["clubRating"].Value(letter.club->GetClubRating());
    }
    if (reader["sponsorCard"].Show(letter.sponsor.has_value()).IsShown())
        reader["sponsor"].As<SponsorLogo>().SetSponsor(*letter.sponsor);

    reader["playerList"].Show(letter.isComparison || !letter.players.empty());
    reader["playerList"].Text(letter.isComparison ? engine::Terms::Get("MailOurOwn") : "");
    reader["players"].Rows(letter.players,
                           [](View row, Player* player) { row.As<SquadComparerEntry>().SetPlayer(player); });
    reader["staffList"].Show(!letter.applicants.empty());
    reader["applicants"].Rows(letter.applicants, ShowApplicant);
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
    const Letter letter = MailReader::Open(*_mail);
    FillHeading(reader);
    reader["words"].Text(letter.body);
    reader["lapsed"].Show(letter.hasLapsed);
    ShowEnclosures(reader, letter);
    SetButtons(reader, letter, next);
}

void MailDisplay_Panel::FillHeading(View reader) const
{
    const RUDUser& user = User();
    reader["subject"].Text(_mail->GetHeader());
    reader["needsAnswer"].Show(_mail->_requiresAction != Mail::kSettled);
    EmailEntry::SetupAvatar(*_mail, reader["senderFace"].As<Avatar>());
    reader["sender"].Text(_mail->_sender)["caption"].Term("MailToOn", user._firstName, user._lastName,
                                                          _mail->_sendDate);
    reader["salutation"].Term("Dear", user._firstName);
    reader["signOff"].Term("MailSignOff", _mail->_sender);
}

/// Where nothing is to be decided, Back does for an answer that only leaves, and the way on stands out.
void MailDisplay_Panel::SetButtons(View reader, const Letter& letter, std::string_view next) const
{
    const bool mustAnswer = _mail->HoldsUpAdvance();
    const bool asks = letter.accept && (mustAnswer || letter.accept->isDecision);
    const bool hasBack = letter.back && (asks || !letter.back->onlyLeaves);
    const bool hasNext = !next.empty() && !mustAnswer;
    reader["answers"].Show(letter.accept || hasBack || hasNext);
    reader["squadReport"].Show(letter.offersSquadReport);
    ShowAnswer(reader["decline"], hasBack ? &*letter.back : nullptr);
    ShowAnswer(reader["accept"].Style(asks || !hasNext ? "primary" : ""), letter.accept ? &*letter.accept : nullptr);
    if (reader["next"].Show(hasNext).IsShown())
        reader["next"].Term(next).Style(asks ? "" : "primary");
}
