#include "messages/social_media_news.h"

#include "engine/core/enum_names.h"
#include "engine/core/random.h"
#include "engine/text/money.h"
#include "engine/text/terms.h"
#include "engine/text/text_util.h"
#include "messages/wordings.h"
#include "squad/injury_data.h"
#include "staff/desk/staff_notes.h"
#include "world/my_club.h"
#include "world/persistence/career_file.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/util/utils.h"

template <class Archive>
void SocialMediaNewsEntry::JsonFields(Archive& io)
{
    constexpr int kNobody = -1;
    int club = club1 ? club1->_clubID : kNobody, otherClub = club2 ? club2->_clubID : kNobody;
    int playerID = player ? player->_pID : kNobody, staffID = staff ? staff->_staffID : kNobody;
    io("kind", entryType);
    io("club", club);
    io("otherClub", otherClub);
    io("player", playerID);
    io("staff", staffID);
    io("arg1", arg1);
    io("arg2", arg2);
    io("days", daysInFeed);
    if constexpr (Archive::kReading)
    {
        const DataManager& world = *DataManager::Instance();
        club1 = world.FindClub(club);
        club2 = world.FindClub(otherClub);
        player = world.FindPlayer(playerID);
        staff = world.FindStaff(staffID);
    }
}
std::vector<SocialMediaNewsEntry>& SocialMediaNews::newsFeed =
    OfCareer<std::vector<SocialMediaNewsEntry>>("leagueNews");

/// Each kind's term has its name.
std::string SocialMediaNewsEntry::GetNews() const
{
    using enum SocialMediaEntryType;
    const bool isAboutStaff = (entryType >= NewsBarManagerAppointed && entryType <= NewsBarManagerSacked) ||
                              (entryType == NewsNoRenew && !player);
    if (!club1 || (isAboutStaff ? !staff : !player))
        return {};
    const std::string& name = isAboutStaff ? staff->_name : player->_playerName;
    const std::string& club = club1->_clubName;
    const auto post = [this] { return engine::SmallInitial(StaffNotes::TitleOf(static_cast<StaffType>(arg1), club1)); };
    const auto text = [this](const auto&... values) {
        return Utils::StringFormat(engine::Terms::Get(engine::NameOf(entryType)), values...);
    };
    switch (entryType)
    {
    case NewsBarFreeTransfer:
    case NewsBarYouthPromoted:
    case NewsNoRenew:
        return text(name, club);
    case NewsBarTransfer:
        return club2 ? text(name, club, club2->_clubName, engine::SpokenMoney(arg1)) : "";
    case NewsBarManagerAppointed:
        return text(name, post(), club, Wordings::Years(arg2));
    case NewsBarStaffAppointed:
        return text(name, club, post());
    case NewsBarStaffLeft:
        return text(post(), name, club);
    case NewsBarManagerSacked:
        return text(name, post(), club);
    case NewsBarInjury:
        return text(club, name, engine::SmallInitial(player->GetEstimatedDaysLeftUntilRecoveryString()),
                    engine::SmallInitial(InjuryData::GetInjuryName(player->_injuryIndex)));
    default:
        return club2 ? text(name, club, club2->_clubName) : "";
    }
}

bool SocialMediaNews::IsOfInterest(const Club* club, const Club* otherClub)
{
    const League* league = MyClub() ? MyClub()->_currentLeague : nullptr;
    return league && ((club && club->_currentLeague == league) || (otherClub && otherClub->_currentLeague == league));
}

void SocialMediaNews::NewMessage(SocialMediaEntryType entryType, Club* club1, Club* club2, Player* player, Staff* staff,
                                 int arg1, int arg2)
{
    if (staff && staff->_staffID < 0) // caretakers and the user's own record don't last for a week
        return;
    newsFeed.push_back({entryType, club1, club2, player, staff, arg1, arg2});
}

void SocialMediaNews::AdvanceDay()
{
    for (SocialMediaNewsEntry& entry : newsFeed)
        ++entry.daysInFeed;
    std::erase_if(newsFeed, [](const SocialMediaNewsEntry& entry) { return entry.daysInFeed > 7; });
}

void SocialMediaNews::ForgetOtherLeagues()
{
    std::erase_if(newsFeed, [](const SocialMediaNewsEntry& entry) { return !IsOfInterest(entry.club1, entry.club2); });
}

const SocialMediaNewsEntry* SocialMediaNews::GetBiggestNewsStory()
{
    const auto weightOf = [](const SocialMediaNewsEntry& entry) {
        if (entry.entryType == SocialMediaEntryType::NewsBarTransfer)
            return std::pair(2, entry.arg1);
        const bool isFree = entry.entryType == SocialMediaEntryType::NewsBarFreeTransfer && entry.club1;
        return isFree ? std::pair(1, entry.club1->GetClubRating()) : std::pair(0, 0);
    };
    if (newsFeed.empty())
        return nullptr;
    const SocialMediaNewsEntry& biggest = *std::ranges::max_element(newsFeed.rbegin(), newsFeed.rend(), {}, weightOf);
    return weightOf(biggest).first > 0 ? &biggest
                                       : &newsFeed[engine::Random::Below(0, static_cast<int>(newsFeed.size()))];
}
