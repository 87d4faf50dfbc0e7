/*
 * Gathers static helpers for texts, rounding, agents, referees, countries and chance, so callers
 * need no object and the class itself holds no data. The bodies are spread over several source
 * files, named above each group. The templates have to stay in the header, because each caller
 * instantiates them for its own types. StringFormat packs its arguments and leaves the work to
 * FormatSafely, and GetRandomElements builds on Shuffle. The enumerations here also fix the order
 * of text tables in display_texts.cpp.
 */
#pragma once

#include "engine/core/color.h"
#include "engine/core/date.h"
#include "engine/core/random.h"
#include "engine/text/format.h"
#include "world/records/country.h"
#include "world/records/football.h"
#include "world/user/user_role.h"

#include <string>
#include <vector>

// Player and Staff appear below only as pointers and references, so a declaration is enough and
// their headers stay out of every file that includes this one.
class Player;
class Staff;
struct ClubRecord;

// GetContractStatusString uses these numbers as positions in its table. A new status needs a term
// at the same place there.
enum class ContractStatus {
    FreeAgent,
    UnderContract,
    Retiring,
    Expiring,
    OnLoan,
    WontRenew,
    TransferListed,
    YouthPlayer,
    PreContractAgreed
};

/// How a league limits foreign players.
enum class ForeignPlayerPolicy {
    WorkPermit,
    Min12NationalPlayers,
    Max6NonEU,
    Max8NonEU,
    Max6Foreign,
    Max8Foreign,
    Max10Foreign,
    Max14Foreign,
    NoRestriction,
};

/// Small helpers that the whole game shares.
class Utils
{
public:
    using ContractStatus = ::ContractStatus;
    // From best to worst, the order in which GetMoraleString lists its words.
    enum class MoraleState { VeryHappy, Happy, Okay, Unhappy, VeryUnhappy };
    using ForeignPlayerPolicy = ::ForeignPlayerPolicy;

    // Texts of values, and round figures: world/util/value_texts.cpp
    /// Never fails: a malformed text is logged and comes back as it is.
    template <class... Values>
    static std::string StringFormat(const std::string& format, const Values&... values)
    {
        // The extra 0 keeps the array from having no elements when there are no values, which C++
        // doesn't allow. The span leaves it out again: two values make an array of three and a
        // span of two.
        const engine::FormatValue list[] = {engine::FormatValue(values)..., engine::FormatValue(0)};
        return FormatSafely(format, std::span(list, sizeof...(values)));
    }
    // Catches engine::FormatError alone; any other exception still reaches the caller.
    static std::string FormatSafely(const std::string& format, std::span<const engine::FormatValue> values);
    static std::string GetFormattedCurrency(std::int64_t wage);
    static std::string GetFormattedShortValCurrency(int value);
    // The rounding step for an amount of this size, from 50 up to 5,000,000. Limits are exclusive,
    // so exactly 1,000 still gets 50 and 1,001 gets 100.
    static float GetIncrement(float amount);
    // Divides by the increment, which therefore must not be 0. GetIncrement returns 50 at the
    // least.
    static float RoundToIncrement(float value, float increment);
    // Rounds to the step that GetIncrement picks: 1,234,567 has a step of 100,000 and becomes
    // 1,200,000.
    static float RoundToSignificantFigure(float amount);
    /// The same as whole money.
    static int RoundFigure(float amount);
    static float RoundSeverance(float compensation);
    // The step for raising or lowering an amount by hand. It uses the same table as GetIncrement,
    // but never goes beyond 1,000,000.
    static float GetSignificantFigureInterval(float amount, bool goingUp);
    static std::string ToLongDateString(engine::Date date);
    // The pattern is applied in the language that Terms is set to, so the result changes with it.
    static std::string ToDateString(engine::Date date, const std::string& formatStr);

    // Agents, referees and fixed characters: world/util/characters.cpp
    static int GetAgent(PlayStyle playStyle);
    static int GetAgent(Staff* staff);
    static int GetAgent(Player* player);
    static std::string GetAgentName(PlayStyle playStyle, bool dodgyAgent);
    static std::string GetAgentName(Staff* staff, bool dodgyAgent);
    static std::string GetAgentName(Player* player, bool dodgyAgent);
    static std::string GetAgentName(int agent);
    static std::string GetThirdPartyStaffName(int staff);
    static int GetAgentAvatar(PlayStyle playStyle, bool dodgyAgent);
    static int GetAgentAvatar(Staff* staff, bool dodgyAgent);
    static int GetAgentAvatar(Player* player, bool dodgyAgent);
    static int GetAgentAvatar(int agent);
    static int GetThirdPartyStaffAvatar(int staff);
    static int GetFansAvatar();
    static int GetMediaRelationsAvatar();
    static float GetAgentFee(int agent);
    static int GetAgentRepBoost(int agent);
    static int GetBadgeReputationBoost(int badge);
    static int GetDefaultAgent() { return 1; }
    static int GetRandomAgent();
    static int GetPressAvatar();
    static int GetRandomPressAvatar();
    static void ClearPressAvatar();
    static int GetRandomReferee();
    static int GetRefereeAvatar(int id);
    static std::string GetRefereeName(int id);
    static int GetRefereeLevel(int id);
    static float GetRefereePersonalityForMatch(int id);

    // What agents think of the user: world/util/agent_confidence.cpp
    static void SetAgentConfidenceInYou(PlayStyle p, int confidence);
    static int GetAgentConfidenceInYou(PlayStyle p);
    static void AdjustAgentConfidenceInYou(int agent, float adjustment);
    static bool HasAgentLostConfidenceInYou(Staff* staff);
    static bool HasAgentLostConfidenceInYou(Player* player);
    static void DropAgentConfidenceOnFailedBid(Player* player);
    static void DropAgentConfidenceOnFailedBid(Staff* staff);
    static void DropAgentConfidenceOnAwfulBid(Player* player);
    static void DropAgentConfidenceOnAwfulBid(Staff* staff);
    static void BoostAgentConfidenceOnSuccessfulDeal(Player* player);
    static void BoostAgentConfidenceOnSuccessfulDeal(Staff* staff);
    static void BoostAgentConfidenceOnBribe(int agent);
    static void ResetAllAgentsConfidenceInYou();
    static void UpdateAllAgentsConfidenceInYou();

    // Colours and words for what people and clubs are: world/util/display_texts.cpp, colors.cpp
    static engine::Color HexToColor(const std::string& hex, bool invert = false);
    static std::string ColorToHex(engine::Color color);
    static engine::Color GetRoleColour(PlayerRole role);
    static engine::Color GetRoleColour(PlayingPosition position);
    static engine::Color GetContractStatusColour(ContractStatus status);
    static std::string GetMentalityString(Mentality mentality);
    static std::string GetTacticString(DefensiveTactic tactic);
    static std::string GetShootingTacticString(ShootingTactic tactic);
    static std::string GetFinal3rdTacticString(Final3rdTactic tactic);
    static std::string GetExploitTacticString(ExploitTactic tactic);
    static std::string GetBuildTacticString(BuildTactic tactic);
    static std::string GetCreateTacticString(CreateTactic tactic);
    static std::string GetPlayingStyleString(PlayStyle style);
    // For numbers from records. It always gives a style, while the overload above may return an
    // empty text.
    static std::string GetPlayingStyleString(int style);
    static std::string GetSelectionPolicyString(SelectionPreference preference);
    static std::string GetTacticalInfoString(int staffPlayingStyle, int managerplayingStyle);
    static std::string GetFormationString(FormationID formation);
    static std::string GetRoleString(StaffType role);
    static std::string GetRoleString(UserRole role);
    // Chooses between the two overloads above and GetStaffTypeString, depending on whether the
    // person is the user, employed or without a club.
    static std::string GetRoleString(Staff* staff, bool showFavouredRole);
    static std::string GetStaffTypeString(StaffType role);
    static std::string GetContractStatusString(ContractStatus status);
    static MoraleState GetMoraleState(float morale);
    static std::string GetMoraleString(float morale);
    static std::string GetPersonalityString(int personality);
    static std::string GetPlayerPersonalityString(int personality);
    static std::string GetBehaviourString(int behaviour);
    static std::string GetAggressionString(int aggression);
    static std::string GetWorkRateString(float workRate);
    static std::string GetDressingRoomString(float rating);
    static std::string GetDressingRoomExtraInfoString(float rating);
    static std::string GetFacilityTypeString(ConstructionType type);
    static std::string GetFacilityString(int faclevel);
    static std::string GetExpectedFinishAsString(ExpectedFinish finish, Country forCountry);

    // Countries and work permits: world/util/countries.cpp
    static std::string GetCountryString(Country country);
    static std::string GetNationality(Country country) { return GetCountryString(country); }
    static Country GetRegionFromCountry(Country country);
    static bool IsEUCountry(Country country);
    static bool IsEUPlayer(const Player& player);
    static bool IsAfricanCountry(Country country);
    static bool IsAfricanPlayer(const Player& player);
    static float GetRegionValue(Country country);
    static ForeignPlayerPolicy GetLeagueForeignPolicy(Country country, int tier);
    static std::string GetLeagueForeignPolicyString(Country country, int tier);
    static int GetRatingNeededForWorkPermit(Country country);
    static bool WillPlayerBeGrantedWorkPermit(Player& player);

    // Chance
    template <class T>
    static void Shuffle(std::vector<T>& list)
    {
        // Position i swaps with one drawn from i to the end, so the places before i are settled
        // and each element is dealt out once. Drawing from the whole list every time would favour
        // some orders. An empty list skips the loop.
        const int count = static_cast<int>(list.size());
        for (int i = 0; i < count; ++i)
            std::swap(list[i], list[engine::Random::Between(i, count - 1)]);
    }
    // Works on its own copy, so the caller's list keeps its order. No position is drawn twice,
    // though equal values in the list can both turn up. T needs a default constructor, because
    // resize asks for one even when it only shortens.
    template <class T>
    static std::vector<T> GetRandomElements(std::vector<T> sequence, int elementsCount)
    {
        Shuffle(sequence);
        // The size is cast to int so that a negative count compares as negative. From five
        // elements, 3 gives three, 8 gives all five in random order, and -1 gives none.
        if (elementsCount < static_cast<int>(sequence.size()))
            sequence.resize(elementsCount > 0 ? elementsCount : 0);
        return sequence;
    }
    // Adds an offset to 'A': 0 gives A, 25 gives Z.
    static char GetRandomLetter() { return static_cast<char>('A' + engine::Random::Below(0, 26)); }
};
