#include "messages/dialogues/table/talk.h"

#include "calendar/diary/diary_manager.h"
#include "calendar/game_controller.h"
#include "engine/core/enum_names.h"
#include "engine/text/money.h"
#include "engine/text/text_util.h"
#include "goals/store/exchange.h"
#include "goals/store/price_list.h"
#include "messages/dialogues/table/row.h"
#include "messages/newspaper.h"
#include "show/business.h"
#include "show/staff.h"
#include "show/start.h"
#include "squad/spoken_name.h"
#include "staff/staff_controller.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

namespace dialogue
{
void Require(bool holds)
{
    if (!holds)
        throw Passed();
}

bool IsOurs(const Player& player) { return MyClub() && (player.HomeClub() == MyClub() || player.IsOnLoanFromUser()); }
bool IsOurs(const Staff& staff) { return MyClub() && staff._currentClub == MyClub(); }

Staff* InPost(StaffType role)
{
    return MyClub() && !MyClub()->_staffController->IsVacant(role) ? MyClub()->GetStaffMember(role) : nullptr;
}

bool UserRunsFootball() { return IsFootballRole(User().userRole); }
UserMessageData& Memory() { return User().userMessageData; }

Club& OurClub() { return Still(MyClub()); }
Staff& OurManager() { return Still(OurClub().GetStaffMember(StaffType::Manager)); }
Player& AnyPlayer(int playerID) { return Still(TickerTapeEntry::GetPlayer(playerID)); }
Staff& AnyStaff(int staffID) { return Still(TickerTapeEntry::GetStaff(staffID)); }
Club& AnyClub(int clubID) { return Still(TickerTapeEntry::GetClub(clubID)); }

Player& OurPlayer(int playerID)
{
    Player& player = AnyPlayer(playerID);
    Require(IsOurs(player));
    return player;
}

std::vector<Player*> OurPlayersIn(const Talk& talk)
{
    std::vector<Player*> players;
    std::string_view numbers = talk.stringParam;
    for (std::size_t end; (end = numbers.find(',')) != std::string_view::npos; numbers.remove_prefix(end + 1))
        if (Player* player = TickerTapeEntry::GetPlayer(engine::ParseWhole<int>(numbers.substr(0, end)).value_or(-1));
            player && IsOurs(*player))
            players.push_back(player);
    return players;
}

std::vector<Player*> Concerned(const Talk& talk)
{
    std::vector<Player*> players = talk.stringParam.empty() ? std::vector{&OurPlayer(talk.param1)} : OurPlayersIn(talk);
    Require(!players.empty());
    return players;
}

Values NamesOfConcerned(const Talk& talk)
{
    std::vector<std::string> names;
    for (const Player* player : Concerned(talk))
        names.push_back(SpokenName(*player));
    return {engine::Terms::List(names)};
}

Staff& OurStaff(int staffID)
{
    Staff& staff = AnyStaff(staffID);
    Require(IsOurs(staff));
    return staff;
}

void Tell(DialogueSpeaker speaker, Kind kind, int param1) { TellInDays(TickerTapeList::kFirst, speaker, kind, param1); }

void Ask(DialogueSpeaker speaker, Kind kind, const char* back, const char* advance, int param1, int param2, int param3)
{
    TickerTapeList::NewMessage(speaker, kind, back, advance, TickerTapeList::kFirst, param1, param2, param3);
}

void TellInDays(int delay, DialogueSpeaker speaker, Kind kind, int param1)
{
    TickerTapeList::NewMessage(speaker, kind, "", "ButtonOkay", delay, param1);
}

void Print(NewsPaperHeadline headline, int first, int second)
{
    Newspaper::SetPendingNewspaper(headline, first, {}, second, -1, 1);
}

/// The user's own record is no employee: it leaves the manager's seat only with him.
void Release(Staff& staff, bool retiring)
{
    if (staff._staffID != Staff::kUser)
        Still(staff._currentClub)._staffController->Fire(&staff, {.retires = retiring});
}

void Dismiss(Staff& staff, bool withSeverance)
{
    Still(staff._currentClub)._staffController->Fire(&staff, {.withSeverance = withSeverance});
}

DialogueSpeaker Talk::Speaker() const
{
    if (Staff* member = GetMsgStaff())
        return member;
    if (Player* player = GetMsgPlayer())
        return player;
    if (Club* club = GetMsgClub())
        return club;
    return agent;
}

std::string MoneyText(std::int64_t amount) { return engine::SpokenMoney(amount); }
std::string Within(const std::string& name) { return engine::SmallInitial(name); }
std::string StyleText(PlayStyle style) { return Within(Utils::GetPlayingStyleString(style)); }
std::string ClubText(int clubID) { return AnyClub(clubID)._clubName; }

Values OurPlayerName(const Talk& talk) { return {SpokenName(OurPlayer(talk.param1))}; }
Values AnyPlayerName(const Talk& talk) { return {SpokenName(AnyPlayer(talk.param1))}; }
Values OurStaffName(const Talk& talk) { return {SpokenName(OurStaff(talk.param1))}; }
Values AnyStaffName(const Talk& talk) { return {SpokenName(AnyStaff(talk.param1))}; }
Values Given(const Talk& talk) { return {talk.stringParam}; }
Values UsersFirstName(const Talk&) { return {User().GetFirstName()}; }
Values UsersStyle(const Talk&) { return {StyleText(static_cast<PlayStyle>(User().PreferredPlaystyle))}; }
Values SpeakersStyle(const Talk& talk) { return {StyleText(talk.SpeakingStaff().GetPreferredPlaystyle(true))}; }

/// Most of what a club books lifts spirits, and rests no legs.
const char* WhoBookedBreak(const Talk& talk)
{
    using enum TickerTapePanelType;
    if (talk.param1 <= 0)
        return nullptr;
    const bool wasRest = talk.panelType == StaffSquadLuxuryBreak || talk.panelType == SquadRecovery;
    return wasRest ? "BreakBookedByClub" : "OutingBookedByClub";
}

Values CoinsAsked(const Talk& talk) { return {RowOf(talk.panelType).price(talk).coins}; }

std::string CampsBill(Product camp) { return MoneyText(DiaryManager::GetActivityCostToClub(*CampOf(camp), 0)); }

bool IsAboutOurStaff(const Talk& talk) { return IsOurs(AnyStaff(talk.param1)); }
DialoguePrice DirectorsAction(const Talk&)
{
    return {.directorPoints = StoreManager::GetStandardDirectorsActionCost()};
}

DialoguePrice PriceOfAgent(Player& client)
{
    return {.directorPoints = StoreManager::GetDPCostForAgentApproach(true, Utils::GetAgent(&client), client._pID)};
}

DialoguePrice PriceOfAgent(Staff& client)
{
    return {.directorPoints =
                StoreManager::GetDPCostForAgentApproach(false, Utils::GetAgent(&client), client._staffID)};
}

void Buy(Product product) { Require(StoreManager::MakeCurrencyPurchase(StoreManager::GetPurchaseData(product))); }

std::string WithCoinLimit(const std::string& promise, int coins)
{
    const int fitting = Exchange::CoinsThatFit(coins);
    return fitting < coins
               ? engine::Terms::Join(promise, Utils::StringFormat(engine::Terms::Get("SellClubOverLimit"), fitting))
               : promise;
}

std::string CoinsPromised(const Talk& talk)
{
    const std::string& promise = engine::Terms::Get(engine::NameOf(talk.panelType));
    return WithCoinLimit(Utils::StringFormat(promise, talk.param1), talk.param1);
}

void EarnCoins(Talk& talk)
{
    if (talk.param1 > 0)
        User().AddCoins(talk.param1);
}

void LeaveClub(Talk& talk, bool fired)
{
    Require(MyClub());
    User().firedFromJob = fired;
    GameController::Instance()->LeaveClub();
    talk.outcome.next = DialogueOutcome::Next::Close;
}

/// With such a button he has only taken note.
static bool IsPlainOK(const Talk& talk) { return talk.pressed == "ButtonOkay"; }

void SpeakerLeaves(Talk& talk) { Release(talk.SpeakingStaff()); }
void ShowCard(Talk& talk, Staff* staff)
{
    if (!IsPlainOK(talk))
        talk.Open(Show::StaffProfile, &Still(staff));
}
void ShowManager(Talk& talk) { ShowCard(talk, &OurManager()); }

void GoToStadium(Talk& talk)
{
    if (!IsPlainOK(talk))
        talk.Open(Show::SceneAfterLoading, SceneID::Stadium);
}
void GoToBuilding(Talk& talk, ConstructionType building)
{
    if (!IsPlainOK(talk))
        talk.Open(Show::Building, building);
}
}
