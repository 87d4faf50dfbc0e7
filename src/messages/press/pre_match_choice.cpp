#include "competitions/competition_manager.h"
#include "competitions/fixtures/fixture_manager.h"
#include "competitions/leagues/league.h"
#include "engine/core/random.h"
#include "finance/finance_controller.h"
#include "match/match_squad.h"
#include "match/talk/lines.h"
#include "messages/press/pre_match_conference.h"
#include "messages/press_question.h"
#include "squad/eleven.h"
#include "squad/morale/club_mood.h"
#include "squad/morale/user_morale_data.h"
#include "squad/squad_controller.h"
#include "transfers/transfer_market.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

using engine::Random;

namespace
{
/// What a journalist looks into, in search of a question. Each line of enquiry gives `None` when it leads nowhere.
class Enquiry
{
public:
    using Question = PreConferenceType;
    using enum PreConferenceType;

    Enquiry(const Fixture& match, Club& us, Club& them) : _match(match), _us(us), _them(them) {}

    Question AboutTheOccasion() const
    {
        const bool isFinal = CompetitionManager::GetMatchCount(_match._compID, _match._round) == 1;
        return isFinal || _match._fixtureType == FixtureType::Playoffs ? Either(BigGame, BigGame1) : None;
    }

    Question AboutAnythingElse()
    {
        return FirstOf({&Enquiry::AboutTheFirstLeg, &Enquiry::AboutTheTimeOfYear, &Enquiry::AboutFootball,
                        &Enquiry::AboutScholars, &Enquiry::AboutCongestion, &Enquiry::AboutUnrest});
    }

private:
    static Question Either(Question one, Question other) { return Random::Between(1, 99) <= 50 ? one : other; }
    static bool Chance(int percent) { return Random::Between(0, 99) < percent; }
    bool MayAsk(Question question) const { return _memory.CanAskPreMatchQuestion(question); }
    Question About(const Player& player, Question question)
    {
        _memory.PendingPreMatchParam = player._pID;
        return question;
    }
    Question FirstOf(std::initializer_list<Question (Enquiry::*)()> lines)
    {
        for (const auto line : lines)
            if (const Question question = std::invoke(line, this); question != None)
                return question;
        return None;
    }

    Question AboutTheFirstLeg()
    {
        constexpr Question kByLead[][2] = {{PressConf2behindalotQ1, PressConf2behindalotQ2},
                                           {PressConf2behindQ1, PressConf2behindQ2},
                                           {PressConf2LevelQ1, PressConf2LevelQ2},
                                           {PressConf2LeadQ1, PressConf2LeadQ2},
                                           {PressConf2LGoodLeadQ1, PressConf2LGoodLeadQ2}};
        const FixtureType type = _match._fixtureType;
        const bool isContinental =
            type == FixtureType::Europa || type == FixtureType::Champs || type == FixtureType::Copa;
        const bool isReturn =
            isContinental ? _match._replay >= 0 : type == FixtureType::DomCup && _match.IsSecondLegMatch();
        const Fixture* firstLeg = isReturn ? FixtureManager::GetFixture(_match._replay) : nullptr;
        if (!firstLeg)
            return None;
        const int lead =
            (firstLeg->_homeScore - firstLeg->_awayScore) * (firstLeg->_homeTeamID == _us._clubID ? 1 : -1);
        const auto& pair = kByLead[std::clamp(lead, -2, 2) + 2];
        return Either(pair[0], pair[1]);
    }

    Question AboutTheTimeOfYear()
    {
        constexpr int kSecondMatch = 1, kFourthMatch = 3, kFewSignings = 2;
        int number = 0, total = 0;
        MatchDayPrePressConference::GetFixtureNumberForMonth(_us, number, total);
        const int month = DateManager::gameDate.Month();
        if (number == kFourthMatch)
            return month == February && IsBehindExpectations() && HasHiredManager() ? BehindExpectations
                   : month == December                                              ? General6
                                                                                    : None;
        switch (number == kSecondMatch ? month : 0)
        {
        case 1:
            return User().userRole != UserRole::Chairman && _us._financeController->GetProjectedSurplusDeficit() < 0
                       ? FinancialIssues
                       : None;
        case 2:
            return General4;
        case 3:
            return General1;
        case 9:
            return TransferMarket::GetNumPlayersBoughtByUsThisWindow() <= kFewSignings ? NoMajorAdditions : General5;
        case 11:
            return AboutTheManagersClass();
        case 12:
            return Manager() ? ThoughtsOnManager : None;
        default:
            return None;
        }
    }

    Question AboutTheManagersClass() const
    {
        if (!Manager())
            return None;
        const int aboveSquad = Manager()->GetRating() - _us.GetClubRating();
        return aboveSquad < 0 && IsBehindExpectations() ? ManagerLowerThanSquad
               : aboveSquad > 0                         ? ManagerHigherThanSquad
                                                        : None;
    }

    Question AboutFootball()
    {
        if (HasHiredManager() || Random::Between(1, 99) > 30)
            return None;
        return FirstOf({&Enquiry::AboutAStarLeftOut, &Enquiry::AboutPoorForm, &Enquiry::AboutInjuries,
                        &Enquiry::AboutTheOpponentsGame, &Enquiry::AboutChanges, &Enquiry::AboutTheOpponentsStrength});
    }

    /// Nobody wonders when he is rested against a club from further down.
    Question AboutAStarLeftOut()
    {
        if (_them.GetTier(true) > _us.GetTier(false))
            return None;
        for (const Player* player : _squad._allPlayers)
        {
            const bool isStar = player->_squadStatus == SquadStatus::FirstString &&
                                player->GetRoundedOverallRating() > _us.GetClubRating() - 2;
            const bool couldPlay = player->_fitness > 75 && !player->IsInjured() &&
                                   !player->IsSuspended(_match._compID) && !player->_onInternationalDuty;
            if (!isStar || !couldPlay || _side.PlayerIndex(player) >= 0)
                continue;
            const bool isOnBench = std::ranges::count(_side._reserves, player) > 0;
            if (isOnBench && MayAsk(PressConfPlayerNotInTeam) && Chance(50))
                return About(*player, PressConfPlayerNotInTeam);
            if (!isOnBench && MayAsk(PressConfPlayerNotInSquad))
                return About(*player, PressConfPlayerNotInSquad);
        }
        return None;
    }

    Question AboutPoorForm()
    {
        const Player* inASlump = HighestScoring(
            _side._activePlayers, [](const Player& he) { return -he.GetAverageMatchRating(); },
            [](const Player& he) { return he._seasonStats._matchesPlayed > 2 && he.GetAverageMatchRating() < 6.5f; });
        if (inASlump && MayAsk(PressConfPlayerInTeamFormPoor))
            return About(*inASlump, PressConfPlayerInTeamFormPoor);
        const Player* hadABadDay = HighestScoring(
            _side._activePlayers, [](const Player& he) { return -he._matchRating[0]; },
            [](const Player& he) { return he._seasonStats._matchesPlayed > 0 && he._matchRating[0] < 500; });
        if (hadABadDay && MayAsk(PressConfPlayerInTeamPoorLastGame))
            return About(*hadABadDay, PressConfPlayerInTeamPoorLastGame);
        return None;
    }

    /// A regular who is out for more than a month, once a season, or a crisis.
    Question AboutInjuries()
    {
        constexpr int kCrisis = 6;
        const std::vector<Player*> injured = Those(_squad._allPlayers, &Player::IsInjured);
        for (const Player* player : injured)
            if (MayAsk(PressConfPlInj1) && player->_squadStatus == SquadStatus::FirstString &&
                player->GetEstimatedDaysLeftUntilRecovery() > 30 &&
                std::ranges::count(_memory.playersUsedInPressConfPlInj1, player->_pID) == 0)
            {
                _memory.playersUsedInPressConfPlInj1.push_back(player->_pID);
                return About(*player, PressConfPlInj1);
            }
        return std::ssize(injured) >= kCrisis && MayAsk(PressConfInjGen) ? PressConfInjGen : None;
    }

    Question AboutTheOpponentsGame()
    {
        const auto goesLong = [](PlayStyle style) {
            return style == PlayStyle::Direct || style == PlayStyle::LongBall;
        };
        const PlayStyle ours = _side.GetPlayStyle(false),
                        theirs = _them._squadController->_matchSquad->GetPlayStyle(false);
        const int rank = _them._leagueRank;
        const bool hasTable = _them._leagueInfo.played > 0;
        if (goesLong(theirs) && !goesLong(ours) && Chance(50))
            return PressConfOppTacticsDirect;
        if (theirs == PlayStyle::Possession && ours != theirs && rank <= 9 && Chance(50))
            return PressConfOppTacticsPoss;
        if (hasTable && rank < _them._expectedRank && _them._currentLeague &&
            rank < _them._currentLeague->GetTeamCount() / 2 && Chance(50))
            return PressConfOppGood;
        if (hasTable && _them._currentLeague == _us._currentLeague &&
            _them.GetClubRating() > _us.GetClubRating() && rank < _us._leagueRank && Chance(50))
            return PressConfOppThoughts;
        return None;
    }

    Question AboutChanges()
    {
        constexpr int kManyChanges = 4;
        const std::vector<int>& lastTime = _memory.lastMatchLineup;
        if (lastTime.empty())
            return None;
        if (User().lastMatchFormation != _side.GetFormation(false) && Chance(30))
            return PressConfFormChg;
        const auto isNew = [&](const Player* he) { return he && std::ranges::count(lastTime, he->_pID) == 0; };
        const bool isMuchChanged = std::ranges::count_if(_side._activePlayers, isNew) >= kManyChanges;
        return isMuchChanged ? PressConfTeamChg : None;
    }

    Question AboutTheOpponentsStrength()
    {
        if (_them.GetClubRating() > _us.GetClubRating() + 5)
            return PressConfOppStrong;
        return _them.GetPointsEarnedInLastXGames(3, false) >= 7 ? PressConfOppForm : None;
    }

    Question AboutScholars()
    {
        const auto isScholar = [](const Player* he) { return he && he->IsAcademyPlayer(); };
        std::vector<Player*> starting;
        std::ranges::copy_if(_side._activePlayers, std::back_inserter(starting), isScholar);
        const Player* youngest = HighestScoring(starting, [](const Player& he) { return -he.GetAge(); });
        const Player* prospect = HighestScoring(starting, &Player::GetPotential, [this](const Player& he) {
            return he.GetPotential() > std::min(84, _us.GetClubRating() + 4);
        });
        if (youngest && starting.size() <= 2 && MayAsk(PressConfAcadPlinTeam))
            return About(*youngest, PressConfAcadPlinTeam);
        if (!youngest && std::ranges::any_of(_side._reserves, isScholar) && MayAsk(PressConfAcadPlinSquad))
            return PressConfAcadPlinSquad;
        return prospect && MayAsk(PressConfAcadPlinTeamTopPot) ? About(*prospect, PressConfAcadPlinTeamTopPot) : None;
    }

    Question AboutCongestion()
    {
        const Date today = DateManager::gameDate;
        const auto lastWeek =
            FixtureManager::GetAllFixturesForClubBetweenDates(_us._clubID, today.AddDays(-7), today.AddDays(-1));
        return lastWeek.size() >= 2 && MayAsk(PressConfCongestion) ? PressConfCongestion : None;
    }

    /// Each sore point comes up one time in ten.
    Question AboutUnrest()
    {
        const UserMoraleData& trust = User().userMoraleData;
        const UserRole role = User().userRole;
        const float morale = _squad._allPlayers.empty() ? 100 : _squad.GetSquadMorale();
        const bool hasManager = Manager(), answersForManager = hasManager && role == UserRole::Director;
        const std::pair<Question, bool> sorePoints[] = {
            {LowPlayerMorale1, morale < 50},
            {LowPlayerMorale2, morale < 35},
            {BoardConfInManager2, answersForManager && trust.boardConfidenceInManager < 40},
            {BoardConfInManager1, answersForManager && trust.boardConfidenceInManager < 25},
            {FansConfInYou, trust.fansConfidenceInYou < 30},
            {BoardConf, role != UserRole::Chairman && trust.boardConfidenceInYou < 28},
            {FansConfInManager1, hasManager && trust.fansConfidenceInManager < 40},
            {FansConfInManager2, hasManager && trust.fansConfidenceInManager < 25},
        };
        int drawn = Random::Below(0, 10);
        for (const auto& [question, isSore] : sorePoints)
            if (isSore && MayAsk(question) && drawn-- == 0)
                return question;
        return None;
    }

    bool IsBehindExpectations() const { return _us._leagueRank > _us._expectedRank; }
    const Staff* Manager() const { return MatchDayPrePressConference::HiredManagerOf(_us); }

    const Fixture& _match;
    Club &_us, &_them;
    const SquadController& _squad = *_us._squadController;
    const MatchSquad& _side = *_squad._matchSquad;
    UserMessageData& _memory = User().userMessageData;
};
}

void MatchDayPrePressConference::SetPendingPreMatchQuestion(PreConferenceType question, int param)
{
    User().userMessageData.PendingPreMatchQuestion = static_cast<int>(question);
    User().userMessageData.PendingPreMatchParam = param;
}

/// A final or a play-off comes before all else, and leaves a waiting question for the next match.
bool MatchDayPrePressConference::ShowPressConference()
{
    conferenceType = PreConferenceType::None;
    if (!_match.IsCompetitive())
        return false;
    Enquiry enquiry(_match, myClub, Opponent());
    conferenceType = enquiry.AboutTheOccasion();
    if (conferenceType == PreConferenceType::None && !TakePendingQuestion())
        conferenceType = enquiry.AboutAnythingElse();
    return conferenceType != PreConferenceType::None;
}

/// Nobody asks about the bank's warnings once it has taken them back, or has made them good, nor about a run that the
/// last match has ended, nor about a manager who has cheered up.
static bool IsStillSo(PreConferenceType question, const UserMessageData& memory)
{
    using enum PreConferenceType;
    if (question == ManagerMorale)
    {
        const Staff* manager = MyClub() ? MatchDayPrePressConference::HiredManagerOf(*MyClub()) : nullptr;
        return manager && manager->_morale < kGloomy;
    }
    if (question == PressConfTeamLostLast || question == PressConfQ2)
        return memory.currentStreak < 0;
    if (question == PressConfTeamPoorLastFew)
        return memory.currentStreak <= 0;
    if (question == PressConfTeamGoodLastFew)
        return memory.currentStreak >= 0;
    const int warnings = memory.IsInAdministration() ? 0 : memory.OverdraftWarningsTriggered;
    return question == PreConferenceType::PressConfOwnerQ1       ? warnings == 2
           : question == PreConferenceType::PressConfOwnerAdminQ ? warnings == 3
                                                                 : true;
}

/// One about somebody who has gone since is forgotten.
bool MatchDayPrePressConference::TakePendingQuestion()
{
    UserMessageData& memory = User().userMessageData;
    conferenceType = static_cast<PreConferenceType>(std::exchange(memory.PendingPreMatchQuestion, 0));
    return IsStillSo(conferenceType, memory) && !Question().All().empty();
}

bool MatchDayPrePressConference::GetFixtureNumberForMonth(const Club& club, int& fixtureNumber, int& totalFixtures)
{
    const Date today = DateManager::gameDate;
    FixtureManager::Fixtures matches = FixtureManager::GetFixturesForClubForMonth(&club, today.Month());
    std::ranges::stable_sort(matches, {}, &Fixture::GetMatchDate);
    const auto todays = std::ranges::find(matches, today, &Fixture::GetMatchDate);
    totalFixtures = static_cast<int>(matches.size());
    fixtureNumber = todays == matches.end() ? -1 : static_cast<int>(todays - matches.begin());
    return fixtureNumber >= 0;
}

const Staff* MatchDayPrePressConference::HiredManagerOf(const Club& club)
{
    const Staff* manager = club.GetStaffMember(StaffType::Manager);
    return HasHiredManager() && manager && manager->_staffID != -1 ? manager : nullptr;
}

Club& MatchDayPrePressConference::Opponent() const
{
    return _match._homeTeam == &myClub ? *_match._awayTeam : *_match._homeTeam;
}
