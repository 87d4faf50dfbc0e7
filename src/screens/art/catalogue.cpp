#include "ui/panels/catalogue.h"

#include "engine/core/random.h"
#include "presentation/emblems/club_badge.h"
#include "presentation/emblems/competition_badge.h"
#include "presentation/emblems/flag.h"
#include "presentation/emblems/kit_colorer.h"
#include "presentation/emblems/sponsor_logo.h"
#include "presentation/emblems/trophy_manager.h"
#include "presentation/people/avatar.h"
#include "presentation/people/avatar_3d.h"
#include "presentation/players/player_widgets.h"
#include "squad/squad_controller.h"
#include "ui/kit/view.h"
#include "ui/panels/samples.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/util/utils.h"

#include <ranges>

// Sheets on which whoever draws can see all that there is.
namespace
{
View Titled(BasePanel& panel)
{
    const View screen = panel;
    screen["page"]["title"].Text(panel.GetNode().Name());
    return screen;
}

void ShowPortraits(BasePanel& panel)
{
    Titled(panel)["people"].Repeat(200, [](View cell, int index) {
        const auto show = [&](const auto* person, auto setFrom) {
            (cell["face"].As<Avatar>().*setFrom)(person);
            cell["nation"].As<Flag>().SetCountry(person->_countryID);
            cell["age"].Text(person->GetAge());
        };
        if (index % 4 == 3)
            show(engine::Random::AnyOf(DataManager::Instance()->Staffs), &Avatar::SetFromStaff);
        else
            show(engine::Random::AnyOf(DataManager::Instance()->Players), &Avatar::SetFromPlayer);
    });
}

/// Sixteen men and sixteen women in all their clothes, and eight players, each beside his portrait.
void ShowFigures(BasePanel& panel)
{
    using enum Avatar3D::Mood;
    constexpr int kOutfits = 16, kFigures = 40, kRooms = 4;
    Titled(panel)["figures"].Repeat(kFigures, [](View cell, int index) {
        auto& figure = cell["figure"].As<Avatar3D>();
        auto& portrait = cell["face"].As<Avatar>();
        if (index < 2 * kOutfits)
        {
            AvatarParts parts = AvatarParts::FromSeed(
                AvatarSeed::GetRandomSeed(Country::England, 25 + index % 7 * 6, StaffType::Manager));
            parts._genderID = index / kOutfits;
            parts._clothesID = index % kOutfits;
            const Club* club = index % 2 == 0 ? &Sample::OwnClub() : nullptr;
            figure.SetFromSeed(parts.Seed(), club);
            portrait.SetFromSeed(parts.Seed(), club);
        }
        else
        {
            const Player* player = engine::Random::AnyOf(DataManager::Instance()->Players);
            figure.SetFromPlayer(player);
            portrait.SetFromPlayer(player);
        }
        figure.SetBackground(Avatar3D::AvatarBackground((index + 3) % kRooms));
        figure.SetMood(index % 10 == 7 ? Cross : index % 10 == 1 ? Neutral : Pleased);
        figure.SetSpeaking(index % 3 == 0);
    });
}

void ShowBadges(BasePanel& panel)
{
    const View screen = Titled(panel);
    const auto& clubs = DataManager::Instance()->Clubs;
    screen["badges"].Rows(clubs | std::views::take(125),
                          [](View cell, const Club* club) { cell.As<ClubBadge>().SetBadge(club); });
    screen["kits"].Rows(clubs | std::views::take(2 * KitColorer::kStyleCount),
                        [](View cell, const Club* club, int index) {
                            KitColorer& kit = cell.As<KitColorer>();
                            kit.SetKit(index % KitColorer::kStyleCount + 1, Utils::HexToColor(club->_color1),
                                       Utils::HexToColor(club->_color2), Utils::HexToColor(club->_color3));
                            kit.SetNumber(index < KitColorer::kStyleCount ? std::nullopt : std::optional(index - 4));
                        });

    std::vector<CompetitionID> competitions;
    for (int id = static_cast<int>(CompetitionID::ArgentinaLeague1); id <= static_cast<int>(CompetitionID::SuperCup);
         ++id)
        if (!engine::NameOf(CompetitionID(id)).ends_with("Playoff"))
            competitions.push_back(CompetitionID(id));
    screen["trophies"].Rows(competitions, [](View cell, CompetitionID id) {
        cell.As<TrophyManager>().SetCompetition(id);
        cell.As<CompetitionBadge>().SetCompetition(id);
    });

    std::vector<Country> countries;
    for (int id = 0; id < static_cast<int>(Country::Count); ++id)
        if (engine::NameOf(Country(id)) != std::to_string(id))
            countries.push_back(Country(id));
    screen["flags"].Rows(countries, [](View cell, Country country) { cell.As<Flag>().SetCountry(country); });
    screen["sponsors"].Repeat(static_cast<int>(SponsorshipManager::sponsors.size()) + 1,
                              [](View cell, int sponsor) { cell.As<SponsorLogo>().SetSponsor(sponsor); });
}

void ShowPlayerWidgets(BasePanel& panel)
{
    const View screen = Titled(panel);
    const std::vector<Player*>& squad = Sample::OwnClub()._squadController->_allPlayers;
    screen["markers"].Rows(squad | std::views::take(11), [](View cell, Player* player, int index) {
        auto& marker = cell.As<InternationalPlayerMarker>();
        index % 2 == 0 ? marker.SetPlayer(player) : marker.SetPlayer(player->_countryID, player);
    });
    screen["contracts"].Rows(
        squad, [](View cell, const Player* player) { cell.As<ContractStatusColour>().SetContractStatus(player); });
    screen["numbers"].Repeat(40, [&panel](View cell, int index) {
        cell.As<AssignShirtNumberBtn>().SetUpBtn(&Sample::OwnPlayer(), index + 1,
                                                 [&panel] { ShowPlayerWidgets(panel); });
    });
}

void ListArt(Catalogue& area)
{
    area.Screen<BasePanel>("Portraits", Layer::Main, kWorkshop).SetUp(ShowPortraits);
    area.Screen<BasePanel>("Figures", Layer::Main, kWorkshop).SetUp(ShowFigures);
    area.Screen<BasePanel>("Badges", Layer::Main, kWorkshop).SetUp(ShowBadges);
    area.Screen<BasePanel>("PlayerWidgets", Layer::Main, kWorkshop).SetUp(ShowPlayerWidgets);
}

const Catalogue::Entry kArt("art", ListArt);
}
