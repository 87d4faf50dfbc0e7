#include "screens/hub/main_nav_panel.h"

#include "calendar/game_controller.h"
#include "career/desk/daily_login.h"
#include "engine/ui/group.h"
#include "engine/ui/rect.h"
#include "messages/mail_manager.h"
#include "presentation/emblems/club_badge.h"
#include "presentation/sound/sound_manager.h"
#include "screens/hub/calendar_display.h"
#include "screens/hub/main_hub_manager.h"
#include "screens/hub/unemployment_hub.h"
#include "screens/hub/ways.h"
#include "show/hub.h"
#include "ui/kit/view.h"
#include "ui/panels/catalogue.h"

namespace
{
/// The place of the navigation to which the screens of an area belong. All others are found under "more".
constexpr std::pair<std::string_view, const char*> kPlaceOfArea[] = {
    {"inbox", "inbox"},       {"players", "squad"},       {"match_day", "squad"}, {"transfers", "transfers"},
    {"training", "training"}, {"competitions", "league"}, {"business", "club"},
};
/// Screens whose way leads through another place than the rest of their area.
constexpr std::pair<std::string_view, const char*> kPlaceOfPage[] = {
    {"JobsScreen_Panel", "jobs"},
    {"SocialMediaNewsPanel", "league"},
    {"TacticalEffectivenessPanel", "training"},
    {"PlayerSearchPanel", "transfers"},
};
constexpr const char* kNavigationPlaces[] = {"home",   "inbox", "squad", "transfers", "training",
                                             "league", "club",  "jobs",  "more"};

PanelGroup& Pages() { return *PanelManager::Instance()->GetPanelGroup(LayerRules::Of(Layer::Main).groupID); }

std::string_view AreaOf(const BasePanel& page)
{
    const auto row = std::ranges::find(Catalogue::Rows(), page.GetNode().Name(), &ScreenRow::name);
    return row == Catalogue::Rows().end() ? "" : std::string_view(row->area).substr(0, row->area.find('/'));
}

std::string_view PlaceOf(const BasePanel& page)
{
    if (dynamic_cast<const HubPage*>(&page))
        return "home";
    for (const auto& [name, place] : kPlaceOfPage)
        if (page.GetNode().Name() == name)
            return place;
    for (const auto& [area, place] : kPlaceOfArea)
        if (AreaOf(page) == area)
            return place;
    return "more";
}
}

void MainNavPanel::Bind(engine::Binder& layout)
{
    BasePanel::Bind(layout);
    BindWays(layout);
    layout.On("More", [] { LeavePageFor([] { PanelManager::Open<MainHubManager>(); }); });
}

void MainNavPanel::Created()
{
    m_allowBackOnEsc = false;
    View(*this)["places"].GetNode().Add<engine::Group>();
    _events += GameController::ClubChanged.Subscribe([this] { ClubChanged(); });
    if (!SoundManager::Get().IsSoundEffectPlaying(SFX::musicintro))
        SoundManager::Get().PlayMusic(SFX::musicintro);
    if (GameController::Instance())
        DailyLogin::CheckForDailyBonusAndLoginMsgs();
}

void MainNavPanel::Destroyed()
{
    if (SoundManager* sound = SoundManager::Instance())
        sound->StopSoundEffect(SFX::musicintro);
}

void MainNavPanel::EnableNavButtons(bool enable) { View(*this)["places"].As<engine::Group>().SetUsable(enable); }

void MainNavPanel::ActivePanelUpdate()
{
    GameController* game = GameController::Instance();
    if (!game)
        return;
    if (game->IsAdvancing() && !CalendarDisplay::_isActive) // days that nobody shows would wait for ever
    {
        game->HaltAdvance();
        game->ResumeAdvance();
    }
    UpdateFields();
    LightPlace();
}

void MainNavPanel::UpdateFields()
{
    const View bar = *this;
    bar.Mode(MyClub() ? "employed" : "jobless");
    bar["badge"].As<ClubBadge>().SetBadge(MyClub());
    bar["inbox"].Value(static_cast<double>(MailManager::GetMail(true).size()));
}

void MainNavPanel::LightPlace()
{
    const BasePanel* page = Pages().ShownPanel();
    if (!page)
        return;
    const View bar = *this;
    std::string_view lit = PlaceOf(*page);
    if (!bar[lit].As<engine::Rect>().IsShown())
        lit = "more";
    for (const char* place : kNavigationPlaces)
        bar[place].Mark("chosen", place == lit);
}

/// Who has lost his job must not find the way back to his old club's pages.
void MainNavPanel::ClubChanged()
{
    if (MyClub())
        return;
    BasePanel* home = PanelManager::Get<UnemploymentHub>();
    if (const BasePanel* page = Pages().ShownPanel(); !page || AreaOf(*page) != "career")
        home->BringIn();
    Pages().m_panelHistory = {home};
}
