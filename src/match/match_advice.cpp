#include "engine/text/terms.h"
#include "match/manager_match_advice_manager.h"
#include "match/match_engine.h"
#include "match/tactics/tactic_settings.h"
#include "squad/eleven.h"
#include "squad/spoken_name.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/util/utils.h"

using engine::Terms;

namespace
{
constexpr int kReadsTheirAttack = 80, kReadsTheirCrossing = 150, kShoutsEvery = 80; // ticks
constexpr int kPoorMatchRating = 549;

/// The user's own side follows no game plan by itself: what he agrees to becomes its mentality and its line.
TacticSettings TacticsOfPlan(const MatchSquad& side, GamePlan plan)
{
    using enum DefensiveTactic;
    constexpr std::pair<Mentality, DefensiveTactic> kByPlan[] = {
        {Mentality::Cautious, Balanced}, // dropping off as well would only invite them
        {Mentality::Cautious, Balanced},
        {}, // as at kick-off
        {Mentality::Attacking, Balanced},
        {Mentality::Attacking, HighPressing}};
    TacticSettings agreed = TacticSettings::Of(side);
    const DefensiveTactic line = agreed.defensiveTactic;
    std::tie(agreed.mentality, agreed.defensiveTactic) = kByPlan[static_cast<int>(plan)];
    if (plan != GamePlan::Normal) // who is asked to push up never drops back, nor the other way round
        agreed.defensiveTactic =
            plan > GamePlan::Normal ? std::max(line, agreed.defensiveTactic) : std::min(line, agreed.defensiveTactic);
    if (const auto kickOff = TacticSettings::OfLastMatch(); kickOff && plan == GamePlan::Normal)
        std::tie(agreed.mentality, agreed.defensiveTactic) = std::tie(kickOff->mentality, kickOff->defensiveTactic);
    return agreed;
}

void FollowPlan(MatchSquad& side, GamePlan plan)
{
    TacticsOfPlan(side, plan).ApplyTo(side, TacticSettings::Of(side), false);
    side.ForceSetGamePlan(plan);
}
}

bool UpcomingAdvice::IsActionable() const
{
    return matchAdviceType != MatchAdviceType::general && matchAdviceType != MatchAdviceType::tactics;
}

void UpcomingAdvice::CarryOut(MatchEngine& match) const
{
    if (!IsActionable())
        return;
    MatchSquad& side = *match.GetTeam(adviceParam1);
    switch (matchAdviceType)
    {
    case MatchAdviceType::tacticsGamePlan:
        return FollowPlan(side, static_cast<GamePlan>(adviceParam2));
    case MatchAdviceType::tacticsExploit:
        return side.SetExploitTactic(static_cast<ExploitTactic>(adviceParam2));
    case MatchAdviceType::tacticsPlayStyle:
        return side.SetPlaystyle(static_cast<PlayStyle>(adviceParam2));
    case MatchAdviceType::tacticsFinal3rd:
        return side.SetFinal3rdTactic(static_cast<Final3rdTactic>(adviceParam2));
    case MatchAdviceType::tacticsShooting:
        return side.SetShootingTactic(static_cast<ShootingTactic>(adviceParam2));
    default:
        if (const auto substitute = std::ranges::find(side._reserves, adviceParam3, &Player::_pID);
            substitute != side._reserves.end() && side._stats._subsMade < match.subCount)
            match.DoSubstitution(adviceParam1, adviceParam2, *substitute);
    }
}

void ManagerMatchAdviceManager::Initialise(MatchEngine* engine, Fixture* fixture)
{
    *this = {};
    matchEngine = engine;
    _activeFixture = fixture;
    if (const Club* club = MyClub())
    {
        ourTeamIdx = club == fixture->_homeTeam ? 0 : 1;
        ourOppTeamIdx = 1 - ourTeamIdx;
        assistant = club->GetAssistantManager();
    }
}

bool ManagerMatchAdviceManager::IsAdviceAvailable() const
{
    return assistant && matchEngine->GetTeam(ourTeamIdx)->IsRunByUser() &&
           _activeFixture->_fixtureType != FixtureType::U23 && matchEngine->AdviceEvent.HasListeners();
}

void ManagerMatchAdviceManager::AddAdvice(UpcomingAdvice advice)
{
    if (advice.delay > 0)
        upcomingAdvice.push_back(std::move(advice));
    else
        ShowAdvice(advice);
}

void ManagerMatchAdviceManager::ShowAdvice(const UpcomingAdvice& advice)
{
    matchEngine->AdviceEvent.Raise(advice.staff, advice.adviceStr, advice.matchAdviceType, advice.adviceParam1,
                                   advice.adviceParam2, advice.adviceParam3, advice.forceClickThrough);
}

/// At most one piece of advice a frame.
void ManagerMatchAdviceManager::Step(float seconds)
{
    if (matchEngine->IsPaused())
        return;
    for (auto advice = upcomingAdvice.begin(); advice != upcomingAdvice.end(); ++advice)
        if ((advice->delay -= seconds) <= 0)
        {
            const UpcomingAdvice due = std::move(*advice);
            upcomingAdvice.erase(advice);
            return ShowAdvice(due);
        }
}

/// No term, nothing to say.
void ManagerMatchAdviceManager::Say(const char* term, MatchAdviceType type)
{
    if (term)
        AddAdvice({assistant, Terms::Get(term), type});
}

/// The user has just done it, so there is nothing left to suggest.
void ManagerMatchAdviceManager::Approve(const char* term)
{
    if (IsAdviceAvailable())
        Say(term, MatchAdviceType::tactics);
}

void ManagerMatchAdviceManager::HandleSubstitution(int teamIdx, int worstPlayerIndex, const Player* subToUse)
{
    const MatchSquad& side = *matchEngine->GetTeam(ourTeamIdx);
    const Player* off = side._activePlayers.at(worstPlayerIndex);
    if (!IsAdviceAvailable() || !off || side._stats._subsMade >= matchEngine->subCount)
        return;
    AddAdvice({assistant,
               Utils::StringFormat(Terms::Get("RecommendReplacing"), SpokenName(*off), SpokenName(*subToUse)),
               MatchAdviceType::substitution, teamIdx, worstPlayerIndex, subToUse->_pID, off->IsInjured()});
}

void ManagerMatchAdviceManager::HandleInjuryWithoutSubstitute(const Player& injured)
{
    if (IsAdviceAvailable())
        AddAdvice({.staff = assistant,
                   .adviceStr = Utils::StringFormat(Terms::Get("AssInjuredStaysOn"), SpokenName(injured)),
                   .forceClickThrough = true});
}

void ManagerMatchAdviceManager::HandleGamePlanSuggestions(int minutesPassed, int minutesRemaining, int teamRating,
                                                          int oppTeamRating)
{
    constexpr const char* kByPlan[] = {"AssTactAdvVeryDefensive", "AssTactAdvCautious", "AssTactAdvNormal",
                                       "AssTactAdvAttack", "AssTactAdvAllOut"};
    if (minutesPassed <= 0 || !IsAdviceAvailable())
        return;
    MatchSquad& side = *matchEngine->GetTeam(ourTeamIdx);
    // Whoever is through on aggregate shouldn't be told to chase the day's score.
    const GamePlan plan =
        side.GetSuggestedGamePlan(teamRating, oppTeamRating, ourTeamIdx == 0, matchEngine->GoalsInTie(ourTeamIdx),
                                  matchEngine->GoalsInTie(ourOppTeamIdx), minutesPassed, minutesRemaining);
    if (plan != side.gamePlan && TacticsOfPlan(side, plan) != TacticSettings::Of(side))
        AddAdvice({assistant, Terms::Get(kByPlan[static_cast<int>(plan)]), MatchAdviceType::tacticsGamePlan, ourTeamIdx,
                   static_cast<int>(plan)});
}

/// Two goals down before half-time, he lets the goal sink in and then speaks his mind.
void ManagerMatchAdviceManager::HandleGoalScored(const Player* scorer)
{
    const bool isFirstHalf = matchEngine->GetCurrentHalf() == 1 && !matchEngine->IsShootout();
    if (!IsAdviceAvailable() || assAdvBeBetterTriggered || !isFirstHalf || scorer->HomeClub() == MyClub() ||
        matchEngine->Lead(ourTeamIdx) > -2)
        return;
    assAdvBeBetterTriggered = true;
    AddAdvice({.staff = assistant, .adviceStr = Terms::Get("AssAdvBeBetter"), .delay = 0.5f});
}

/// Early on he reads the opponents; in the second half he shouts.
void ManagerMatchAdviceManager::UpdateManagerAdvice(int matchTicks)
{
    constexpr const char* kByExploit[] = {nullptr,           "AssTactOppCentral", "AssTactOppSides",
                                          "AssTactOppSides", "AssTactOppSides",   nullptr};
    constexpr const char* kByFinalThird[] = {"AssTactOppCrossPatient", nullptr, "AssTactOppCrossEarly", nullptr};
    if (!IsAdviceAvailable())
        return;
    const MatchSquad& opponents = *matchEngine->GetTeam(ourOppTeamIdx);
    if (matchTicks == kReadsTheirAttack)
        Say(kByExploit[static_cast<int>(opponents.GetExploitTactic())], MatchAdviceType::tactics);
    else if (matchTicks == kReadsTheirCrossing)
        Say(kByFinalThird[static_cast<int>(opponents.GetFinal3rdTactic())], MatchAdviceType::tactics);
    else if (matchEngine->GetCurrentHalf() == 2 && matchTicks % kShoutsEvery == 0)
        Shout();
}

void ManagerMatchAdviceManager::Shout()
{
    const int lead = matchEngine->GoalsInTie(ourTeamIdx) - matchEngine->GoalsInTie(ourOppTeamIdx);
    const int bookings = matchEngine->GetTeam(ourTeamIdx)->_stats._yellowCards;
    const struct
    {
        bool fits;
        bool& wasShouted;
        const char* term;
    } shouts[] = {
        {lead == -2, assShoutsKeepGoingTriggered, "AssShoutsKeepGoing"},
        {lead == -1, assShoutsWeAreInThisTriggered, "AssShoutsWeAreInThis"},
        {lead == 1 || lead == 2, assShoutsKeepItTightTriggered, "AssShoutsKeepItTight"},
        {bookings >= 5, assShoutsWatchDiscTriggered, "AssShoutsWatchDisc"},
    };
    for (const auto& shout : shouts)
        if (shout.fits && !std::exchange(shout.wasShouted, true))
            return Say(shout.term, MatchAdviceType::general);
    CriticiseForm();
}

/// The worst of those who play badly; nobody twice.
void ManagerMatchAdviceManager::CriticiseForm()
{
    const Player* worst = HighestScoring(
        matchEngine->GetTeam(ourTeamIdx)->_activePlayers, [](const Player& player) { return -player._matchRating[0]; },
        [this](const Player& player) {
            return player._matchRating[0] <= kPoorMatchRating &&
                   std::ranges::count(playersFormCriticised, player._pID) == 0;
        });
    if (!worst)
        return;
    playersFormCriticised.push_back(worst->_pID);
    AddAdvice({assistant, Utils::StringFormat(Terms::Get("AssShoutsForm"), SpokenName(*worst))});
}

void ManagerMatchAdviceManager::HandleExploitTacticChange(ExploitTactic tactic)
{
    constexpr const char* kTerms[] = {nullptr,         "AssTactUsCentral", "AssTactUsWide",
                                      "AssTactUsLeft", "AssTactUsRight",   nullptr};
    Approve(kTerms[static_cast<int>(tactic)]);
}

void ManagerMatchAdviceManager::HandlePlayStyleChange(PlayStyle style)
{
    constexpr const char* kTerms[] = {nullptr, "AssTactUsPossession", "AssTactUsDirect",
                                      nullptr, "AssTactUsCounter",    nullptr};
    Approve(kTerms[static_cast<int>(style)]);
}

// Patience is acknowledged once, for whichever of the two settings asks for it first.

void ManagerMatchAdviceManager::HandleFinal3rdTacticChange(Final3rdTactic tactic)
{
    constexpr const char* kTerms[] = {"AssTactUsPatient", nullptr, "AssTactUsCrossEarly", nullptr};
    const bool isPatient = tactic == Final3rdTactic::Patient;
    if (!IsAdviceAvailable() || (isPatient && shootingPatientTriggered))
        return;
    final3rdPatientTriggered = isPatient;
    Approve(kTerms[static_cast<int>(tactic)]);
}

void ManagerMatchAdviceManager::HandleShootingTacticChange(ShootingTactic tactic)
{
    constexpr const char* kTerms[] = {"AssTactUsPatient", nullptr, "AssTactUsShootEarly", nullptr};
    const bool isPatient = tactic == ShootingTactic::Patient;
    if (!IsAdviceAvailable() || (isPatient && final3rdPatientTriggered))
        return;
    shootingPatientTriggered = isPatient;
    Approve(kTerms[static_cast<int>(tactic)]);
}
