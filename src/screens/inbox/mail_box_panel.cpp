#include "screens/inbox/mail_box_panel.h"

#include "calendar/game_controller.h"
#include "engine/ui/pointer.h"
#include "engine/ui/rect.h"
#include "messages/mail_manager.h"
#include "screens/inbox/email_entry.h"
#include "show/career.h"
#include "show/hub.h"
#include "show/match_day.h"
#include "ui/kit/pages/confirmation.h"

static std::pair<Date, std::uint32_t> ArrivalOf(const std::shared_ptr<Mail>& mail)
{
    return {mail->_appearDate, mail->_mailID};
}

static std::vector<std::shared_ptr<Mail>> NewestFirst(bool onlyUnread = false)
{
    std::vector<std::shared_ptr<Mail>> mails;
    for (Mail* mail : MailManager::GetMail(onlyUnread))
        mails.push_back(mail->shared_from_this());
    std::ranges::stable_sort(mails, std::greater(), ArrivalOf);
    return mails;
}

/// Down the list, and from its end on from the top. The letter itself may have gone.
static Mail* NextNewBelow(const std::shared_ptr<Mail>& letter)
{
    std::vector<std::shared_ptr<Mail>> mails = NewestFirst();
    std::erase_if(mails, [](const auto& mail) { return !mail->IsUnread() && !mail->HoldsUpAdvance(); });
    if (mails.empty())
        return nullptr;
    const auto isBelow = [&](const auto& mail) { return letter && ArrivalOf(mail) < ArrivalOf(letter); };
    const auto next = std::ranges::find_if(mails, isBelow);
    return (next == mails.end() ? mails.front() : *next).get();
}

void MailBox_Panel::Bind(engine::Binder& layout)
{
    RefreshingPanel::Bind(layout);
    layout.On("Accept", [this] { OnAccept(); });
    layout.On("Decline", [this] { OnAnswer(MailReader::OnBack); });
    layout.On("Next", [this] { OnNext(); });
    layout.On("Others", [this] { SetMail(NewestFirst(true).front().get()); });
    layout.On("Clear", [] { MailManager::ClearReadAndActionedEmails(); });
    layout.On("SquadReport", std::cref(Show::SquadAdvice));
    layout.On("Club", [this] { Show::ClubOverview(mailDisplay.GetMail()->GetClub()); });
}

void MailBox_Panel::Created()
{
    _events += MailManager::MailBoxUpdated.Subscribe([this] { RefreshSoon(); });
    _events += Show::OnReturnHome.Subscribe([this] {
        _wantsToGoOn = false;
        mailDisplay.SetMail(nullptr);
    });
}

void MailBox_Panel::SetMailOnLoad(Mail* mail)
{
    _wantsToGoOn = true;
    SetMail(mail);
    BringIn();
}

/// From the newest of those that wait he reads down the list, and passes none.
void MailBox_Panel::OpenToGoOn()
{
    const std::vector<std::shared_ptr<Mail>> mails = NewestFirst();
    const auto waiting = std::ranges::find_if(mails, [](const auto& mail) { return mail->HoldsUpAdvance(); });
    SetMailOnLoad(waiting == mails.end() ? nullptr : waiting->get());
}

void MailBox_Panel::SetMail(Mail* mail)
{
    mailDisplay.SetMail(mail);
    if (mail && mail->HoldsUpAdvance())
        engine::Pointer::IgnoreHastyClick();
    const View screen = *this;
    screen["inbox"].Mark("open", mail);
    screen["reader"]["body"].ScrollTo(0);
    RefreshPanel();
}

bool MailBox_Panel::IsReaderInView() const { return View(*this)["reader"].As<engine::Rect>().IsSeen(); }

/// Who comes back to a letter that he has read finds the new ones instead.
void MailBox_Panel::Open()
{
    if (!IsShown() && !MailManager::GetMail(true).empty())
        mailDisplay.SetMail(nullptr);
    BringIn();
}

void MailBox_Panel::OpenAt(Mail& letter)
{
    SetMail(&letter);
    BringIn();
}

/// Beside the list the reader is never empty while there is mail.
void MailBox_Panel::ActivePanelUpdate()
{
    RefreshingPanel::ActivePanelUpdate();
    if (!IsShown() || !GameController::Instance())
        return;
    if (std::exchange(_wasReading, IsReaderInView()) != IsReaderInView())
        RefreshSoon();
    else if (_wasReading && !mailDisplay.GetMail() && !MailManager::GetMail(false).empty())
    {
        const std::vector<std::shared_ptr<Mail>> unread = NewestFirst(true);
        mailDisplay.SetMail((unread.empty() ? NewestFirst() : unread).front().get());
        View(*this)["reader"]["body"].ScrollTo(0);
        RefreshPanel();
    }
}

/// Who came to go on is only kept by what holds him up; who came to read is led through all that is new.
Mail* MailBox_Panel::NextToRead() const
{
    if (_wantsToGoOn && !GameController::GetMailHoldingUpAdvance())
        return nullptr;
    return NextNewBelow(mailDisplay.GetMail() ? mailDisplay.GetMail()->shared_from_this() : nullptr);
}

void MailBox_Panel::RefreshPanel()
{
    const View screen = *this;
    if (mailDisplay.HasMailGone())
        mailDisplay.SetMail(nullptr);
    if (!mailDisplay.GetMail())
        screen["inbox"].Mark("open", false);
    const char* next = NextToRead() ? "MailNext" : _wantsToGoOn ? "MailBackHome" : "";
    mailDisplay.Fill(screen["reader"], next);
    const std::size_t others = MailManager::GetMail(true).size();
    screen["answers"].Mark("with-others", !NextToRead() && others > 0); // nobody goes on without knowing
    screen["others"].Term("HubUnread", others);
    PopulateList();

    const bool leadsHome =
        _wantsToGoOn && !GameController::GetMailHoldingUpAdvance() && !(mailDisplay.GetMail() && IsReaderInView());
    screen["carryOn"].Show(leadsHome);
    for (const char* id : {"clear", "tidied"})
        screen[id].Show(MailManager::AreThereEmailsToClear());
    screen["listActions"].Show(leadsHome || MailManager::AreThereEmailsToClear());
}

void MailBox_Panel::PopulateList()
{
    const View screen = *this;
    const std::size_t unread = MailManager::GetMail(true).size();
    screen["page"]["subtitle"].Term(unread > 0 ? "HubUnread" : "MailAllRead", unread);
    screen["mails"].Rows(NewestFirst(), [this](View row, const std::shared_ptr<Mail>& mail) {
        row.As<EmailEntry>().SetMail(*mail);
        row.Mark("chosen", mail.get() == mailDisplay.GetMail() && IsReaderInView());
        row.OnClick([this, mail] { SetMail(mail.get()); });
    });
}

void MailBox_Panel::OnAccept()
{
    if (!mailDisplay.GetMail())
        return;
    const auto accept = [this] { OnAnswer(MailReader::OnAccept); };
    if (const auto question = MailReader::GetQuestionBeforeAccepting(*mailDisplay.GetMail()))
        Confirmation::Ask(question->title, question->words, question->deed, accept);
    else
        accept();
}

void MailBox_Panel::OnAnswer(MailOutcome (*answer)(Mail&))
{
    if (!mailDisplay.GetMail())
        return;
    IgnoreDoubleTap();
    const std::shared_ptr<Mail> answered = mailDisplay.GetMail()->shared_from_this();
    const MailOutcome outcome = answer(*answered);
    if (outcome.leavesMail)
        SetMail(GameController::GetMailHoldingUpAdvance() ? NextNewBelow(answered) : nullptr);
    if (outcome.show)
        outcome.show();
}

void MailBox_Panel::OnNext()
{
    IgnoreDoubleTap();
    if (Mail* next = NextToRead())
        SetMail(next);
    else
        Show::HomeScreen();
}
