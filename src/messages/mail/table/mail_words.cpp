#include "messages/mail/table/mail_words.h"

#include "finance/accounts/available_funds.h"
#include "finance/finance_controller.h"
#include "show/players.h"
#include "show/staff.h"
#include "squad/morale/club_mood.h"
#include "squad/spoken_name.h"
#include "staff/desk/staff_notes.h"
#include "transfers/deals/selling_talks.h"
#include "transfers/deals/signing_cost.h"
#include "transfers/deals/talks.h"
#include "world/persistence/data_manager.h"

namespace letters
{
Player& ThePlayer(const Mail& mail)
{
    Player& player = Still(mail.GetPlayer());
    Require(!player.IsRetired());
    return player;
}

Staff& TheStaff(const Mail& mail)
{
    Staff& staff = Still(mail.GetStaff());
    Require(staff._clubID > 0);
    return staff;
}

Club& TheClub(const Mail& mail) { return Still(mail.GetClub()); }

std::vector<Player*> ListedPlayers(const Mail& mail)
{
    std::vector<Player*> players;
    for (const int id : mail.GetListedIDs())
        if (Player* player = DataManager::Instance()->FindPlayer(id); player && !player->IsRetired())
            players.push_back(player);
    return players;
}

std::vector<Staff*> ListedStaff(const Mail& mail)
{
    std::vector<Staff*> people;
    for (const int id : mail.GetListedIDs())
        if (Staff* person = DataManager::Instance()->FindStaff(id); person && person->_clubID == Club::FREE_AGENT)
            people.push_back(person);
    return people;
}

Values PlayersFullName(const Mail& mail)
{
    const std::string& name = mail.GetPlayer() ? mail.GetPlayer()->_playerName : mail._namedPlayer.name;
    Require(!name.empty());
    return {name};
}

Values StaffsFullName(const Mail& mail)
{
    const std::string& name = mail.GetStaff() ? mail.GetStaff()->_name : mail._namedStaff.name;
    Require(!name.empty());
    return {name};
}

Values PersonsFullName(const Mail& mail) { return mail._playerID < 0 ? StaffsFullName(mail) : PlayersFullName(mail); }

Values PlayerName(const Mail& mail)
{
    return mail.GetPlayer() ? Values{SpokenName(*mail.GetPlayer())} : PlayersFullName(mail);
}

Values StaffName(const Mail& mail)
{
    return mail.GetStaff() ? Values{SpokenName(*mail.GetStaff())} : StaffsFullName(mail);
}

Values ManagersChoice(const Mail& mail)
{
    if (mail._value1 <= 0)
        return {""};
    return {Phrase(UserRunsFootball() ? "MailBoardsChoice" : "MailManagersChoice", MoneyText(mail._value1),
                   MoneyText(mail._value2))};
}

std::string CoachOfOtherMind(const Mail& mail)
{
    const Staff *manager = dialogue::InPost(StaffType::Manager), *coach = dialogue::InPost(StaffType::HeadCoach);
    const bool isHisChoice = mail._value1 > 0 && !UserRunsFootball() && coach && coach == mail.GetStaff();
    return isHisChoice && manager && manager->GetPreferredPlaystyle() != coach->GetPreferredPlaystyle()
               ? Phrase("MailCoachOfOtherMind")
               : "";
}

Values PersonName(const Mail& mail) { return mail._playerID < 0 ? StaffName(mail) : PlayerName(mail); }
Values ClubName(const Mail& mail) { return {TheClub(mail)._clubName}; }
Values FreeText(const Mail& mail) { return {mail._fixedString1}; }
std::string Counted(int count, const char* one, const char* several)
{
    return Phrase(count == 1 ? one : several, count);
}
std::string LackOfRoom(const Mail&)
{
    return OurClub()._squadController->CanPurchaseAnyMorePlayers() ? "" : Phrase("MailSquadIsFull");
}
std::string DueAtOnce(const SigningCost& cost)
{
    return Phrase("MailContractCost", MoneyText(Money::Held(cost.paidAtOnce)));
}
/// Who counts on the same share of the next sale would be wrong.
static std::string WhenBoardKeepsMore(int fee)
{
    const std::optional<int> sales = SalesBeforeBoardKeepsMore(*MyClub(), fee);
    return sales ? Phrase("MailBoardWillKeepMore", MoneyText(Utils::RoundFigure(static_cast<float>(*sales)))) : "";
}
std::string OfficeOnShares(int fee, int agent)
{
    if (!MyClub() || fee <= 0)
        return "";
    const std::string agents = MoneyText(FinanceController::GetAgentFee(fee, agent));
    const int boards = SellingTalks::BoardsPartOf(fee);
    return boards > 0 ? engine::Terms::Join(Phrase("MailOfficeOnShares", MoneyText(boards), agents),
                                            engine::Terms::Join(SellingTalks::WarningOfShares(fee, agent).Text(),
                                                                WhenBoardKeepsMore(fee)))
                      : Phrase("MailOfficeOnAgent", agents);
}
Values Post(const Mail& mail) { return {Within(StaffNotes::TitleOf(static_cast<StaffType>(mail._value1), MyClub()))}; }

MailQuestion AskAboutWage(const Mail& mail)
{
    const std::string left = Phrase("AvailableWages", MoneyText(Talks::AvailableWages()));
    return {"MailAcceptTerms", engine::Terms::Join(mail.GetBody(), left), "Accept"};
}

MailQuestion AskAboutSale(const Mail& mail)
{
    const Player& player = ThePlayer(mail);
    return {"Sell Player", engine::Terms::Join(Phrase("SaleIsFinal", SpokenName(player)), WarningOfLoss(player)),
            "Sell Player"};
}

bool PlayerIsUnderOurContract(const Mail& mail)
{
    const Player& player = ThePlayer(mail);
    return player.IsOnLoan() ? player.IsOnLoanFromUser() : IsOurs(player);
}

bool PlayerIsAtTheirClub(const Mail& mail)
{
    return ThePlayer(mail).GetClub() == &TheClub(mail) && !ThePlayer(mail).IsOnLoan() && !IsForOurClub(mail);
}

bool StaffIsOurs(const Mail& mail) { return IsOurs(TheStaff(mail)); }
bool IsForOurClub(const Mail& mail) { return &TheClub(mail) == MyClub(); }

Way Profile(const Mail& mail)
{
    return mail._playerID < 0 ? To(Show::StaffProfile, &TheStaff(mail)) : To(Show::PlayerProfile, &ThePlayer(mail));
}

Way OurSquad(const Mail&) { return To(Show::SquadOfClub, &OurClub()); }
}
