#include "messages/mail/mail_reader.h"

#include "engine/core/enum_names.h"
#include "engine/text/text_util.h"
#include "messages/mail/table/mail_row.h"
#include "show/goals.h"
#include "squad/squad_controller.h"
#include "world/date_manager.h"
#include "world/persistence/data_manager.h"

namespace letters
{
namespace
{
/// None when it names something that has gone.
template <class Rule>
auto Attempt(Rule rule) -> std::optional<decltype(rule())>
try
{
    return rule();
}
catch (const Passed&)
{
    return std::nullopt;
}

void Follow(Consequence consequence, Mail& mail)
try
{
    if (consequence)
        consequence(mail);
}
catch (const Passed&) // what is left of it concerns somebody who has gone
{
}

std::optional<std::string> Say(const std::string& key, const Arguments& arguments, const Mail& mail)
{
    return Attempt([&] {
        Values values;
        for (const Argument argument : arguments)
            if (argument)
                std::ranges::move(argument(mail), std::back_inserter(values));
        return Utils::FormatSafely(engine::Terms::Get(key), values);
    });
}

bool Holds(Condition condition, const Mail& mail)
{
    return !condition || Attempt([&] { return condition(mail); }).value_or(false);
}

std::optional<std::string> BodyOf(const Row& row, const Mail& mail)
{
    const std::string key = row.keyOfException && Holds(row.exception, mail)        ? row.keyOfException
                            : row.keyForCoach && User().userRole == UserRole::Coach ? row.keyForCoach
                            : row.keyForManager && UserRunsFootball()               ? row.keyForManager
                            : row.key                                               ? row.key
                                                                                    : "E_" + engine::NameOf(row.kind);
    std::string wording = Wordings::Of(key, mail._wording);
    if (mail.GetStaff() && !mail.GetPlayer()) // who coaches doesn't hope to play
        wording = engine::Terms::Variant(std::move(wording), "staff");
    const std::optional<std::string> text = Say(wording, row.arguments, mail);
    const std::string remark = row.remark ? Attempt([&] { return row.remark(mail); }).value_or("") : "";
    return text && !remark.empty() ? *text + "\n\n" + remark : text;
}

bool IsInInbox(const Mail& mail) { return std::ranges::count(MailManager::GetMail(false), &mail) > 0; }

/// Nothing is asked of a user who has lost his job.
bool StillApplies(const Row& row, const Mail& mail)
{
    return MyClub() && IsInInbox(mail) && Holds(row.condition, mail) && BodyOf(row, mail);
}

std::optional<MailAnswer> Offered(const Reply& reply, const Mail& mail)
{
    if (!reply.caption || !Holds(reply.condition, mail))
        return std::nullopt;
    return Attempt([&] {
        if (reply.way)
            reply.way(mail); // fails when it leads to somebody who is gone
        return MailAnswer{.caption = engine::Terms::Get(reply.caption),
                          .coins = reply.coins ? reply.coins() : 0,
                          .isDecision = reply.removesMail,
                          .onlyLeaves = !reply.removesMail && !reply.way};
    });
}

std::vector<Player*> OurBestOf(PlayingPosition position)
{
    constexpr std::size_t kCompared = 5;
    std::vector<Player*> rivals;
    if (MyClub())
        std::ranges::copy_if(MyClub()->_squadController->_allPlayers, std::back_inserter(rivals),
                             [&](const Player* player) { return player->_position == position; });
    std::ranges::stable_sort(rivals, std::greater(), &Player::_overall);
    rivals.resize(std::min(rivals.size(), kCompared));
    return rivals;
}

bool IsActive(const Staff* staff) { return staff && staff->_clubID > 0; }

/// Who writes is not shown a second time, unless he writes about himself.
void ShowPerson(const Row& row, const Mail& mail, MailPage& page)
{
    if (Player* player = mail.GetPlayer(); player && !player->IsRetired())
    {
        page.player = player;
        page.canOpenProfile = row.hasProfile || !player->GetClub();
    }
    else if (Staff* staff = mail.GetStaff();
             mail._playerID < 0 && IsActive(staff) && (row.from == From::Himself || mail._sender != staff->_name))
        page.staff = staff;
}

void Illustrate(const Row& row, const Mail& mail, MailPage& page)
{
    if (row.sponsor)
        page.sponsor = Attempt([&] { return row.sponsor(mail); });
    else if (row.ListsPlayers())
        page.players = ListedPlayers(mail);
    else if (row.card != Card::Applicants)
        ShowPerson(row, mail, page);

    if (row.card == Card::Club)
        page.club = mail.GetClub();
    page.isComparison = row.card == Card::Comparison && page.player;
    if (page.isComparison)
        page.players = OurBestOf(page.player->_position);
    if (row.card == Card::Targets)
        std::erase_if(page.players, [](const Player* player) { return MyClub() && player->GetClub() == MyClub(); });
    if (row.card == Card::Applicants)
        page.applicants = ListedStaff(mail);
}

MailOutcome Give(const Reply& reply, Mail& mail)
{
    const std::shared_ptr<Mail> kept = mail.shared_from_this();
    const Row& row = RowOf(mail._mailType);
    const std::optional<MailAnswer> answer = StillApplies(row, mail) ? Offered(reply, mail) : std::nullopt;
    if (!answer)
        return {};
    if (!row.waitsForDeed && mail._requiresAction >= Urgency::MustBeAnswered)
        mail._requiresAction = Urgency::None;
    if (reply.obstacle && reply.obstacle(mail))
        return {};

    MailOutcome outcome{.leavesMail = !reply.way || reply.leaves};
    if (!User().CanAfford(answer->coins))
        outcome.show = [] { Show::BuyCoins(CoinPopUpReason::NotEnoughCoins); };
    else
        Follow(reply.consequence, mail);
    if (reply.way)
        outcome.show = reply.way(mail);
    if (reply.removesMail)
        MailManager::DestroyMail(&mail);
    MailManager::MailBoxUpdated.Raise();
    return outcome;
}
}
}

std::string Mail::GetHeader() const
{
    const letters::Row& row = letters::RowOf(_mailType);
    return engine::GreatInitial(
        letters::Say(row.subject.key, row.subject.arguments, *this).value_or(engine::Terms::Get("MailNoSubject")));
}

std::string Mail::GetBody() const
{
    return letters::BodyOf(letters::RowOf(_mailType), *this).value_or(engine::Terms::Get("MailOutdated"));
}

bool Mail::IsDealOpen() const
{
    const letters::Condition runs = letters::RowOf(_mailType).deal;
    return runs && letters::Holds(runs, *this);
}

std::optional<Date> Mail::GetLastDay() const
{
    if (const auto day = letters::RowOf(_mailType).lastDay)
        return letters::Attempt([&] { return day(*this); });
    if (_mailExpiry < 1 || IsUnread() || IsDealOpen())
        return std::nullopt;
    return DateManager::gameDate.AddDays(_mailExpiry - 1);
}

void Mail::OnWritten() { letters::Follow(letters::RowOf(_mailType).written, *this); }
void Mail::OnDestroy() { letters::Follow(letters::RowOf(_mailType).unanswered, *this); }
void Mail::OnRemoved() { letters::Follow(letters::RowOf(_mailType).removed, *this); }

bool MailReader::IsPressing(const Mail& mail)
{
    constexpr int kFewDays = 3;
    if (mail.HoldsUpAdvance())
        return true;
    const std::optional<Date> lastDay = mail.GetLastDay();
    if (!lastDay || *lastDay - DateManager::gameDate >= kFewDays)
        return false;
    if (letters::RowOf(mail._mailType).lastDay)
        return true;
    const std::optional<MailAnswer> answer = Compose(mail).accept;
    return answer && answer->isDecision;
}

MailPage MailReader::Compose(const Mail& mail)
{
    const letters::Row& row = letters::RowOf(mail._mailType);
    MailPage page;
    page.body = mail.GetBody();
    letters::Illustrate(row, mail, page);
    if (!letters::StillApplies(row, mail))
    {
        page.hasLapsed = row.condition || row.accept.removesMail;
        return page;
    }
    page.back = letters::Offered(row.back, mail);
    page.accept = letters::Offered(row.accept, mail);
    page.offersSquadReport = row.hasSquadReport;
    return page;
}

MailPage MailReader::Open(Mail& mail)
{
    const std::shared_ptr<Mail> kept = mail.shared_from_this();
    const letters::Row& row = letters::RowOf(mail._mailType);
    letters::Follow(row.opened, mail);
    const MailPage page = Compose(mail);
    const bool asks =
        page.accept || (page.back && !page.back->onlyLeaves) || (row.waitsForDeed && letters::StillApplies(row, mail));
    if (mail._requiresAction == Urgency::MustBeRead || !asks)
        mail._requiresAction = Urgency::None;
    mail.SetRead();
    return page;
}

std::optional<MailQuestion> MailReader::GetQuestionBeforeAccepting(const Mail& mail)
{
    const letters::Row& row = letters::RowOf(mail._mailType);
    const bool isAsked = row.accept.question && letters::StillApplies(row, mail);
    return isAsked ? std::optional(row.accept.question(mail)) : std::nullopt;
}

MailOutcome MailReader::OnAccept(Mail& mail) { return letters::Give(letters::RowOf(mail._mailType).accept, mail); }
MailOutcome MailReader::OnBack(Mail& mail) { return letters::Give(letters::RowOf(mail._mailType).back, mail); }
