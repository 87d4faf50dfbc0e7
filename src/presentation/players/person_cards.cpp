#include "presentation/players/person_cards.h"

#include "engine/core/enum_names.h"
#include "engine/core/numbers.h"
#include "engine/text/money.h"
#include "engine/text/text_util.h"
#include "presentation/emblems/club_badge.h"
#include "presentation/emblems/kit_colorer.h"
#include "presentation/people/avatar.h"
#include "presentation/players/player_widgets.h"
#include "presentation/players/stats_change_manager.h"
#include "show/players.h"
#include "show/staff.h"
#include "squad/match_practice.h"
#include "staff/desk/staff_notes.h"
#include "transfers/profile/player_reports.h"
#include "ui/kit/view.h"
#include "world/my_club.h"
#include "world/player/dominant_foot.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/util/utils.h"

using engine::Terms;

namespace
{
void ShowFaceAndPosition(View view, const Player& player)
{
    view["face"].As<Avatar>().SetFromPlayer(&player);
    view["position"].Text(Player::GetExactRoleString(player._position)).Tone(Utils::GetRoleColour(player._position));
    view["rating"].Value(player.GetRoundedOverallRating());
}

std::string WhereHePlays(const Player& player)
{
    if (!player.GetClub())
        return Terms::Get(player.IsAcademyPlayer() ? "CardScholar" : "FreeAgent");
    const std::string& club = player.GetClub()->_clubName;
    return player.IsOnLoan() ? Utils::StringFormat(Terms::Get("OnLoanTo"), club) : club;
}

void ShowAbsences(View card, const Player& player)
{
    if (card["injury"].Show(player.IsInjured()).IsShown())
        card["injury"].Term("InjuredExpectedReturn",
                            engine::SmallInitial(player.GetEstimatedDaysLeftUntilRecoveryString()));
    const int toMiss = player.MatchesToMiss();
    card["ban"].Show(toMiss > 0).Term("Suspension", toMiss);
}

/// A man is worth what his club makes of him, so whoever has sold him may read of a higher price than he got.
const char* WhoseValue(const Player& player)
{
    const Club* club = player.GetClub();
    const bool wasOurs = MyClub() && club != MyClub() && player._lastClubID == MyClub()->_clubID;
    return !club ? "CardValue" : wasOurs ? "CardValueAtNewClub" : "CardValueAtClub";
}

/// What his profile hides from the user stays a question mark here too. While he is on loan he would be valued by the
/// borrower's measure, which is nobody's price.
std::vector<View::Fact> FiguresOf(const Player& player)
{
    using PlayerReports::Detail, PlayerReports::IfKnown;
    const auto ifScouted = [&](std::string words) { return IfKnown(player, Detail::Character, std::move(words)); };
    const auto ofContract = [&](std::string words) {
        return player.HomeClub() ? IfKnown(player, Detail::Contract, std::move(words)) : "–";
    };
    const bool isScholar = player.IsAcademyPlayer();
    const int wage = player.IsOnLoanFromUser() ? player.WageAtOwnClub() : player.Wage();
    std::vector<View::Fact> figures = {
        {WhoseValue(player), engine::ShortMoney(player.GetGenericPlayerValuation())},
        {"CardWage", ofContract(isScholar ? Terms::Get("Youth Wage") : Utils::GetFormattedCurrency(wage))},
        {"CardContractEnds", ofContract(std::to_string(player.GetContractExpiryYear()))},
        {"CardPotential", player.CanSeePotential() ? PlayerReports::LikelyPeak(player) : "?"},
        {"CardFoot", Terms::Get(IsLeftFooted(player) ? "CardLeftFoot" : "CardRightFoot")},
        {"CardPersonality", ifScouted(player.GetPersonalityString())},
        {"Behaviour", ifScouted(player.GetBehaviourString())},
        {"CardMentality", ifScouted(player.GetAggressionString())}};
    if (!player.CanSeePotential() && !PlayerReports::IsPotentialOpen(player)) // he has reached it
        std::erase_if(figures, [](const View::Fact& figure) { return figure.term == "CardPotential"; });
    if (player.IsOnLoan() || isScholar) // nobody puts a value on a scholar yet
        figures.erase(figures.begin());
    return figures;
}
}

void PlayerDataCard::SetPlayer(Player* player, bool opensProfile)
{
    const View card = *this;
    if (!card.Show(player).IsShown())
        return;
    PlayerReports::AssessOwnYoungster(*player);
    ShowFaceAndPosition(card, *player);
    card["who"].Text(player->_playerName).OnClick([=] {
        if (opensProfile)
            Show::PlayerProfile(player);
    });
    card["who"]["caption"].Term("CardAgeAndNation", player->GetAge(), Utils::GetNationality(player->_countryID));
    card["rating"]["text"].Style(StatsChangeManager::QueryStatChange("overall", player->_pID));
    card["arrow"].Show(opensProfile);
    card["status"].As<ContractStatusColour>().SetContractStatus(player);
    card["captain"].Show(player->IsCaptain());
    ShowAbsences(card, *player);

    card["club"].Text(WhereHePlays(*player));
    card["badge"].Show(player->HomeClub()).As<ClubBadge>().SetBadge(player->HomeClub());
    card["shirt"].Show(player->GetClub() && player->_shirtNumber > 0).As<KitColorer>().SetFromPlayer(player);
    card["figures"].Facts(FiguresOf(*player));
    card["condition"].Show(PlayerReports::IsKnown(*player, PlayerReports::Detail::Condition));
    card["condition"].Bars({{"Fitness", player->_fitness}, {"Sharpness", player->_matchSharpness, kFairSharpness}});
}

void StaffMailDataCard::SetStaff(Staff* staff)
{
    const View card = *this;
    if (!card.Show(staff).IsShown())
        return;
    const Club* club = staff->GetClub();
    const bool hasContract = club && staff->GetContractExpiry().IsSet(); // caretakers have none
    card["face"].As<Avatar>().SetFromStaff(staff);
    card["who"].Text(staff->_name).OnClick([id = staff->_staffID, staff] {
        if (id >= 0) // caretakers have no profile
            Show::StaffProfile(staff);
    });
    card["who"]["caption"].Term("CardAgeAndNation", staff->GetAge(), Utils::GetNationality(staff->_countryID));
    card["role"].Text(StaffNotes::TitleOf(*staff));
    card["status"].As<ContractStatusColour>().SetContractStatus(staff);
    card["rating"].Value(staff->GetRating());
    card["employer"].Show(club);
    card["badge"].As<ClubBadge>().SetBadge(club);
    card["club"].Text(club ? club->_clubName : "");
    card["figures"].Facts({{"CardWage", club ? Utils::GetFormattedCurrency(staff->Wage()) : "–"},
                           {"CardContractEnds", hasContract ? std::to_string(staff->GetContractExpiryYear()) : "–"},
                           {"Playing Style", Utils::GetPlayingStyleString(staff->GetPreferredPlaystyle())}});
}

void SquadComparerEntry::SetPlayer(Player* player)
{
    const View row = *this;
    ShowFaceAndPosition(row, *player);
    row.Text(player->_playerName).OnClick([player] { Show::PlayerProfile(player); });
    row["caption"].Term("CardAgeAndNation", player->GetAge(), WhereHePlays(*player));
}
