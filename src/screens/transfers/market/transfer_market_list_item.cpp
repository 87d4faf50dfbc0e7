#include "screens/transfers/market/transfer_market_list_item.h"

#include "engine/text/money.h"
#include "presentation/emblems/club_badge.h"
#include "presentation/emblems/flag.h"
#include "presentation/inks.h"
#include "presentation/people/avatar.h"
#include "presentation/players/player_widgets.h"
#include "screens/transfers/market/market_views.h"
#include "transfers/deals/approaches.h"
#include "transfers/profile/player_reports.h"
#include "transfers/transfer_market.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/util/utils.h"

namespace
{
/// From blue to green, the keener he is. Both are light enough for a dark card, and a word says it to everybody.
void ShowKeenness(View tag, const Player& player, Club& club)
{
    constexpr Ink kJustKeen = engine::Rgb(0x7C8DFF), kVeryKeen = engine::Rgb(0x3DDC84);
    constexpr float kRange = 2; // rating points by which the club outshines him
    const float margin = player.GetAttractiveness(&club) - player.GetRoundedOverallRatingWithPotential();
    const float keenness = std::clamp(margin / kRange, 0.0f, 1.0f);
    tag.Term(keenness > 0.5f ? "MarketVeryKeen" : "MarketKeen").Tone(Blend(kJustKeen, kVeryKeen, keenness));
}

/// Whether he would come, and whether his club would let him. They stand in a column, upright under his name.
void ShowChances(View row, Player& player)
{
    using Response = Player::ClubApproachResponse;
    Club* ours = player.GetClub() == MyClub() ? nullptr : MyClub();
    const Response answer = ours ? player.GetApproachResponseForRole(ours) : Response::NotInterested;
    const bool isLoanable = ours && player.IsPlayerLoanableByClub(ours, true);
    const bool isKept = ours && player.GetClub() && GetClubResponseToApproach(&player, ours) == Response::NotInterested;
    for (const View chances : {row["chances"], row["chancesBelow"]})
    {
        if (chances["interested"].Show(answer == Response::Interested).IsShown())
            ShowKeenness(chances["interested"], player, *ours);
        chances["persuadable"].Show(answer == Response::Persuadable);
        chances["unwilling"].Show(ours && answer == Response::NotInterested && !isLoanable && !isKept);
        chances["loanable"].Show(isLoanable);
        chances["kept"].Show(isKept);
    }
}

/// Everybody hears that a contract runs out, but only who has had him scouted knows the year.
void ShowContract(View row, const Player& player)
{
    const ContractStatus status = player.GetContractStatus();
    const bool isYearKnown = PlayerReports::IsKnown(player, PlayerReports::Detail::Contract);
    const bool isInLastYear = status == ContractStatus::Expiring && isYearKnown;
    row["status"].Show(player.GetClub() && status != ContractStatus::UnderContract && !isInLastYear);
    row["status"].As<ContractStatusColour>().SetContractStatus(&player);
    row["expiry"].Show(player.GetClub()).Style(isInLastYear ? "warn" : "");
    if (isYearKnown)
        row["expiry"].Term(isInLastYear ? "MarketExpires" : "MarketUntil", player.GetContractExpiryYearString());
    else
        row["expiry"].Text("?");
}

void ShowWhoShortlisted(View row, const Player& player)
{
    const bool isShortlisted = TransferMarket::IsShortlisted(&player);
    row["star"].Show(isShortlisted);
    if (!isShortlisted)
        return;
    const StaffType role = TransferMarket::GetShortlistedBy(&player);
    Avatar& face = row["finderFace"].As<Avatar>();
    if (role == StaffType::Max)
        face.SetFromUser();
    else
        face.SetFromStaff(MyClub() ? MyClub()->GetStaffMember(role) : nullptr);
    row["finder"].Text(role == StaffType::Max ? engine::Terms::Get("You") : Utils::GetRoleString(role));
}
}

void TransferMarketListItem::SetPlayer(View row, Player* player)
{
    const Club* club = player->GetClub();
    row["face"].As<Avatar>().SetFromPlayer(player);
    row["name"].Text(player->_playerName);
    row["nation"].As<Flag>().SetCountry(player->_countryID);
    row["injured"].Show(player->IsInjured());
    row["suspended"].Show(player->MatchesToMiss() > 0);
    row["badge"].Show(club).As<ClubBadge>().SetBadge(club);
    row["club"].Text(club ? club->_clubName : engine::Terms::Get("FreeAgent"));
    for (const char* place : {"position", "positionBelow"})
        MarketViews::ShowPosition(row[place], player->_position);
    for (const char* place : {"age", "ageBelow"})
        row[place].Text(player->GetAge());
    row["rating"].Value(player->GetRoundedOverallRating());
    const std::string value =
        !club ? engine::Terms::Get("MarketNoFee") : engine::ShortMoney(player->GetGenericPlayerValuation());
    for (const char* place : {"value", "valueBelow"})
        row[place].Text(value);

    ShowContract(row, *player);

    using PlayerReports::Detail;
    const std::string wage = player->Wage() > 0 ? engine::ShortMoney(player->Wage()) : "–";
    row["wage"].Text(club ? IfKnown(*player, Detail::Contract, wage) : wage);
    row["style"].Text(IfKnown(*player, Detail::Style, Utils::GetPlayingStyleString(player->_preferredPlaystyle)));
    ShowChances(row, *player);
    ShowWhoShortlisted(row, *player);
}
