#include "calendar/unattended_play.h"

#include "calendar/diary/diary_manager.h"
#include "calendar/game_controller.h"
#include "career/creation/user_creation.h"
#include "engine/core/random.h"
#include "engine/scene/stage.h"
#include "goals/awards/honours.h"
#include "goals/rewards/collect_rewards.h"
#include "messages/dialogues/dialogues.h"
#include "messages/newspaper.h"
#include "messages/ticker_tape_list.h"
#include "show/match_day.h"
#include "show/notices.h"
#include "squad/squad_controller.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/fixture.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

using engine::RoutineClock;
using engine::Stage;

namespace
{
class InstantCalendarStrip : public engine::Component
{
    void Step() override
    {
        if (GameController* game = GameController::Instance())
            game->ResumeAdvance();
    }
};

/// Waits in seconds pass at once while this lives, the strip shows every day, and neither a match nor a save waits for
/// a screen.
class NoScreen
{
public:
    NoScreen()
        : _strip(Stage::Survivors().AddChild("Calendar Strip")), _matchDay(std::exchange(Show::MatchDay, {})),
          _save(std::exchange(Show::NotifiedSave, {}))
    {
        _strip.Add<InstantCalendarStrip>();
        RoutineClock::SkipSeconds(true);
    }
    ~NoScreen()
    {
        RoutineClock::SkipSeconds(false);
        _strip.DestroyNow();
        Show::MatchDay = std::move(_matchDay);
        Show::NotifiedSave = std::move(_save);
    }

private:
    engine::Node& _strip;
    decltype(Show::MatchDay) _matchDay;
    decltype(Show::NotifiedSave) _save;
};

void RenewContracts(Club& club)
{
    for (Player* player : club._squadController->_allPlayers)
    {
        if (player->IsOnLoan() || player->GetWontRenewContract() ||
            player->GetContractExpiryYear() > DateManager::gameDate.Year())
            continue;
        int agentDemands = 0, wage = 0;
        player->GetNewMinimumAndAgentDemands(&club, agentDemands, wage);
        player->SetWage(static_cast<float>(wage));
        player->ExtendContract(player->GetRandomTerm(), -1);
    }
}

/// Those of the first side, then those of the second: scholars first, then young men from elsewhere.
void FillGaps(Club& club)
{
    constexpr int kAge = 22;
    const FormationID formation = club.GetStaffMember(StaffType::Manager)->_preferredFormation;
    for (int side = 1; side <= 2; ++side)
    {
        std::vector<Player*> players = club._squadController->_allPlayers;
        for (const PlayingPosition position : SquadController::GetRequirementsFromPlayers(formation, players, 0))
            club._squadController->PromoteYouthPlayer(position, false, kAge);
    }
}

/// What every user does for his squad, or he would soon have none.
void LookAfterSquad(Club& club, Date today)
{
    if (today.Day() != 1)
        return;
    if (today.Month() == May)
        RenewContracts(club);
    else if (today.Month() == July || today.Month() == January)
        FillGaps(club);
}

/// Until something halts them. False when one of them never ends.
bool LetDaysPass(const GameController& game)
{
    constexpr int kLongestDay = 100'000; // in frames; far more than a change of season takes
    Date day = DateManager::gameDate;
    for (int frames = 0; game.IsAdvancing(); ++frames)
    {
        if (std::exchange(day, DateManager::gameDate) != DateManager::gameDate)
            frames = 0;
        if (frames > kLongestDay)
            return false;
        Stage::Frame(0);
    }
    return true;
}

void ReadThePaper()
{
    for (auto page = Newspaper::TakeFrontPage(true); page; page = Newspaper::TakeFrontPage(false))
        page->OnDismissHeadline();
}

/// The first answer that he can afford.
bool AnswerNext()
{
    if (UnattendedPlay::habit == UnattendedPlay::Answers::ByChance)
        return Dialogues::AnswerNextByChance();
    const TickerTapeEntry* next = TickerTapeList::GetNextEntry();
    if (!next)
        return false;
    const TickerTapeEntry entry = TickerTapeList::Take(*next);
    for (const DialogueAnswer& answer : Dialogues::GetAnswers(entry))
        if (Dialogues::OnAccept(entry, answer.button).next != DialogueOutcome::Next::Stay)
            break;
    return true;
}

/// An answer that costs him his job lets a day pass.
bool HearEverybodyOut(const GameController& game)
{
    do
    {
        UnattendedPlay::AnswerPhone();
        if (!LetDaysPass(game))
            return false;
        ReadThePaper();
        UnattendedPlay::AnswerMail(UnattendedPlay::habit);
    } while (AnswerNext());
    return true;
}

/// One step of the user: a match, or days until something halts them. False when time stands still.
bool GoOn(GameController& game)
{
    const Date before = DateManager::gameDate;
    const bool wasMatchDay = game.IsMatchDay();
    if (game.PassAdvanceGates() == GameController::NextStep::Mail)
        UnattendedPlay::AnswerMail(UnattendedPlay::habit);
    game.Advance();
    if ((wasMatchDay && !game.GetTodaysFixture()->_played) || !LetDaysPass(game) || !HearEverybodyOut(game))
        return false;
    CollectHonours();
    CollectRewards();
    return DateManager::gameDate != before || game.IsMatchDay() != wasMatchDay;
}
}

void UnattendedPlay::StartNewGame()
{
    if (!DataManager::Instance())
        Stage::Survivors().AddChild("Data Manager").Add<DataManager>();
    LoadGame();
    CreateUser();
}

void UnattendedPlay::CreateUser()
{
    UserCreation::CreateUser(UserCreation::kFirstName, UserCreation::kLastName, Country::England, "British");
    User().SetAvatarID(UserCreation::GetRandomDefaultSeed());
    User().diary.InitialiseDiary();
}

void UnattendedPlay::LoadGame()
{
    const NoScreen noScreen;
    DataManager& data = *DataManager::Instance();
    if (data.DataLoaded)
    {
        data.ResetDataForRestart();
        Stage::DestroyByTag("DestroyOnRestart");
        Stage::Frame(0);
    }
    data.PostLogin(true, DataManager::GetSaveVersion(data.currentSaveSlot), data.currentSaveSlot, data._dataSet);
    while (!data.DataLoaded && RoutineClock::RunningCount() > 0)
        Stage::Frame(0);
    if (!data.DataLoaded)
        throw std::runtime_error("The game could not be loaded. The log says why");
}

bool UnattendedPlay::Until(Date day)
{
    GameController& game = *GameController::Instance();
    const NoScreen noScreen;
    const bool wantsJob = MyClub() || User().firedFromJob;
    const auto haltOnDay = DateManager::DateChanged.Subscribe([&] {
        if (Club* club = MyClub())
            LookAfterSquad(*club, DateManager::gameDate);
        if (DateManager::gameDate >= day || (wantsJob && !MyClub()))
            game.HaltAdvance();
    });
    while (DateManager::gameDate < day)
    {
        if (wantsJob && !MyClub())
            LookForJob();
        if (!GoOn(game))
            return false;
    }
    return true;
}

bool UnattendedPlay::UntilMatchDay()
{
    GameController& game = *GameController::Instance();
    const NoScreen noScreen;
    while (!game.IsMatchDay())
        if (!GoOn(game))
            return false;
    return true;
}

std::string UnattendedPlay::WhereItStands()
{
    const GameController& game = *GameController::Instance();
    if (GameController::HasCareerEnded())
        return "the career is over";
    const std::string day = "the game stands still on " + Utils::ToDateString(DateManager::gameDate, "d MMMM yyyy");
    const Fixture* match = game.GetTodaysFixture();
    if (!match || match->_played || match->GetMatchDate() != DateManager::gameDate)
        return day;
    return fmt::format("{}, because {} against {} could not be played", day, match->_homeTeam->_clubName,
                       match->_awayTeam->_clubName);
}
