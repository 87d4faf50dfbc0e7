#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

using engine::Random;

// The game's fixed cast. The numbers are the seeds of their faces.
namespace
{
struct Agent
{
    const char* name;
    int avatar;
    float fee;      // his share of a deal
    int reputation; // what the user's name gains when this is his own agent
};
constexpr int kDodgyAgent = 4;
constexpr Agent kAgents[] = {
    {"Felix Brankov", 133399232, 0.15f, 0},       // of those who like to pass
    {"Dominic Sealwright", 1503882304, 0.13f, 0}, // of direct players
    {"Harry Tolquhoun", 150930700, 0.12f, 4},     // of those who play it long
    {"Mateo Larrasque", 1508069644, 0.1f, 6},     // of counter-attackers
    {"Vinny Scarfe", 1746397824, 0.1f, 10},       // the dodgy one takes everybody else
};
constexpr int kDodgyAgentInDisguise = 1185147096;
constexpr Agent kNobody = {"", 0, 0.1f, 0};

const Agent& AgentAt(int agent) { return agent >= 0 && agent <= kDodgyAgent ? kAgents[agent] : kNobody; }

const Agent& AgentOrDodgyOne(int agent) { return kAgents[agent >= 0 && agent < kDodgyAgent ? agent : kDodgyAgent]; }

const Agent& AgentOf(PlayStyle style) { return AgentOrDodgyOne(static_cast<int>(style) - 1); }

// His own: he keeps his agent when he coaches what the user wants.
PlayStyle StyleOf(const Staff* staff) { return staff ? staff->GetPreferredPlaystyle(true) : PlayStyle(); }
PlayStyle StyleOf(const Player* player) { return player ? PlayStyle(player->_preferredPlaystyle) : PlayStyle(); }

constexpr int kFirstContact = 10;
constexpr int kSecondContact = 11;

constexpr int kReporters[] = {1755818700, 165885466,  183483019,  259641498,  1516616860,
                              1727378759, 1211060314, 1341862939, 2147171137, 255787609};
constexpr int kUnknownReporter = 1873786964;
constexpr int kNobodyYet = -1;

struct Referee
{
    const char* name;
    int avatar;
    int level; // the higher, the stricter
};
constexpr Referee kReferees[] = {
    {"Graham Pellworth", 1929336984, 0}, {"Stuart Ockenby", 1928802822, 3},   {"Nigel Farrowdale", 1927750214, 0},
    {"Tomasz Wielgosek", 1928798300, 0}, {"Craig Dunmarrow", 1660881418, 1},  {"Ian Levensby", 1660625416, 1},
    {"Darren Hestwick", 1659844104, 1},  {"Olivier Chastagne", 318710920, 1}, {"Kwame Adusetu", 318180884, 1},
    {"Lars Ekenvik", 855594072, 1},      {"Paul Trenderry", 1928818264, 2},   {"Sandro Bellucone", 318210074, 2},
    {"Miguel Orrantes", 1123756102, 2},  {"Keith Balmerton", 1124016330, 2},  {"Rashid Elmoury", 1660546526, 2},
    {"Holger Haldensee", 1123222090, 2}, {"Owen Pryddes", 820181000, 3},      {"Colm Dunraghan", 1660645018, 3},
    {"Simone Quarley", 83729925, 0},     {"Yannis Kordelas", 49897094, 3},
};
constexpr int kRefereeCount = static_cast<int>(std::size(kReferees));
constexpr Referee kNoReferee = {"", 0, -1};

const Referee& RefereeAt(int id) { return id >= 0 && id < kRefereeCount ? kReferees[id] : kNoReferee; }
}

/// Agents share out the football world by the way people like to play.
int Utils::GetAgent(PlayStyle playStyle)
{
    const bool isStyle = playStyle >= PlayStyle::Possession && playStyle <= PlayStyle::Counter;
    return isStyle ? static_cast<int>(playStyle) - 1 : 3;
}

int Utils::GetAgent(Staff* staff) { return GetAgent(StyleOf(staff)); }
int Utils::GetAgent(Player* player) { return GetAgent(StyleOf(player)); }

std::string Utils::GetAgentName(PlayStyle playStyle, bool dodgyAgent)
{
    return dodgyAgent ? kAgents[kDodgyAgent].name : AgentOf(playStyle).name;
}

std::string Utils::GetAgentName(Staff* staff, bool dodgyAgent) { return GetAgentName(StyleOf(staff), dodgyAgent); }
std::string Utils::GetAgentName(Player* player, bool dodgyAgent) { return GetAgentName(StyleOf(player), dodgyAgent); }

std::string Utils::GetAgentName(int agent)
{
    return agent > kDodgyAgent ? GetThirdPartyStaffName(agent) : AgentOrDodgyOne(agent).name;
}

std::string Utils::GetThirdPartyStaffName(int staff)
{
    if (staff == kFirstContact)
        return "Lionel Garbrand";
    return staff == kSecondContact ? "Petra Hollowick" : "";
}

int Utils::GetAgentAvatar(PlayStyle playStyle, bool dodgyAgent)
{
    return dodgyAgent ? kDodgyAgentInDisguise : AgentOf(playStyle).avatar;
}

int Utils::GetAgentAvatar(Staff* staff, bool dodgyAgent) { return GetAgentAvatar(StyleOf(staff), dodgyAgent); }
int Utils::GetAgentAvatar(Player* player, bool dodgyAgent) { return GetAgentAvatar(StyleOf(player), dodgyAgent); }

int Utils::GetAgentAvatar(int agent)
{
    return agent > kDodgyAgent ? GetThirdPartyStaffAvatar(agent) : AgentOrDodgyOne(agent).avatar;
}

int Utils::GetThirdPartyStaffAvatar(int staff) { return staff == kFirstContact ? 147296844 : 49820301; }
int Utils::GetFansAvatar() { return 53819022; }
int Utils::GetMediaRelationsAvatar() { return 1077412993; }
float Utils::GetAgentFee(int agent) { return AgentAt(agent).fee; }
int Utils::GetAgentRepBoost(int agent) { return AgentAt(agent).reputation; }
int Utils::GetRandomAgent() { return Random::Below(0, kDodgyAgent); }

int Utils::GetBadgeReputationBoost(int badge)
{
    constexpr int kBoosts[] = {0, 0, 3, 6, 10, 14, 20};
    return badge >= 0 && badge < static_cast<int>(std::size(kBoosts)) ? kBoosts[badge] : 0;
}

/// One reporter accompanies the user through his match day.
int Utils::GetPressAvatar()
{
    int& reporter = DataManager::UserMsgData()->matchdayPressAvatar;
    if (reporter == kNobodyYet)
        reporter = GetRandomPressAvatar();
    return reporter >= 0 && reporter < static_cast<int>(std::size(kReporters)) ? kReporters[reporter]
                                                                               : kUnknownReporter;
}

int Utils::GetRandomPressAvatar() { return Random::Below(0, static_cast<int>(std::size(kReporters))); }

void Utils::ClearPressAvatar()
{
    if (UserMessageData* memory = DataManager::UserMsgData())
        memory->matchdayPressAvatar = kNobodyYet;
}

int Utils::GetRandomReferee() { return Random::Below(0, kRefereeCount); }
int Utils::GetRefereeAvatar(int id) { return RefereeAt(id).avatar; }
std::string Utils::GetRefereeName(int id) { return RefereeAt(id).name; }
int Utils::GetRefereeLevel(int id) { return RefereeAt(id).level; }

/// How strict he is today, from 0 to 1.
float Utils::GetRefereePersonalityForMatch(int id)
{
    switch (GetRefereeLevel(id))
    {
    case 0:
        return Random::Real(0.1f, 0.2f);
    case 1:
        return Random::Real(0.2f, 0.4f);
    case 2:
        return Random::Real(0.3f, 0.5f);
    case 3:
        return Random::Real(0.4f, 0.7f);
    default:
        return 0.3f;
    }
}
