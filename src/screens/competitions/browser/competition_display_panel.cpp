#include "screens/competitions/browser/competition_display_panel.h"

#include "competitions/competition_manager.h"
#include "presentation/competitions/league_table_display.h"
#include "presentation/emblems/club_badge.h"
#include "presentation/emblems/competition_badge.h"
#include "presentation/emblems/trophy_manager.h"
#include "screens/competitions/browser/knockout_display.h"
#include "screens/competitions/browser/transfer_rules.h"
#include "show/account.h"
#include "ui/panels/panel_manager.h"
#include "world/my_club.h"
#include "world/user/rud_user.h"

void CompetitionDisplay_Panel::Bind(engine::Binder& layout)
{
    RefreshingPanel::Bind(layout);
    const View screen = *this;
    layout.On("Choose", [=, this] {
        _choice.Read(screen);
        CompetitionChanged();
    });
    layout.On("Stage", [this] { StageChanged(); });
    layout.On("Round", [=, this] {
        ShowRound();
        screen["round"].ScrollTo(0);
    });
    layout.On("Columns", [=](int set) {
        screen.As<LeagueTable_Display>().SetDisplayType(static_cast<LeagueEntryDisplayType>(set));
    });
    layout.On("Rules", [this] { OpenInformation(false); });
    layout.On("Winners", [this] { OpenInformation(true); });
    layout.On("Share", std::cref(Show::ShareScreenshot));
    _tableUpdated = screen.As<LeagueTable_Display>().leagueTableUpdated.Subscribe([=] { screen["columns"].Choose(0); });
}

void CompetitionDisplay_Panel::RefreshPanel()
{
    if (_choice.GetCompetitionID() == CompetitionID::None)
        return SetStartLeague(MyClub());
    _choice.ShowAgain(*this);
    UpdateDisplay();
    ShowRound();
    auto& table = View(*this).As<LeagueTable_Display>();
    table.SetDisplayType(table.GetToggleState());
}

void CompetitionDisplay_Panel::SetStartLeague(const Club* startClub)
{
    const League* league = startClub ? startClub->_currentLeague : nullptr;
    if (!league)
        league = CompetitionManager::GetLeague(startClub ? startClub->_countryID : User()._prefCountry, 1);
    ShowCompetition((league ? league : CompetitionManager::Leagues.at(0).get())->_compID);
}

void CompetitionDisplay_Panel::ShowCompetition(CompetitionID competition)
{
    const Browsing::Place place = CompetitionManager::GetContinental(competition)
                                      ? Browsing::Place{.competition = competition}
                                      : Browsing::Place{CompetitionManager::GetCompetition(competition)._country};
    _choice.Show(*this, Browsing::PlacesWithTables(), place, competition);
    CompetitionChanged();
    BringIn();
}

/// A continental competition opens at the stage that it has reached.
void CompetitionDisplay_Panel::CompetitionChanged()
{
    const CompetitionID id = _choice.GetCompetitionID();
    const ContinentalCompetition* continental = CompetitionManager::GetContinental(id);
    const bool hasTable = continental ? continental->GetCurrentRound() <= continental->_format.leaguePhase
                                      : CompetitionManager::GetLeagueByID(id) != nullptr;
    View(*this)["stage"].Show(continental).Choose(hasTable ? 0 : 1);
    UpdateDisplay();
    StageChanged();
}

void CompetitionDisplay_Panel::StageChanged()
{
    const View screen = *this;
    const CompetitionID id = _choice.GetCompetitionID();
    const std::vector<Rounds::Round> rounds = Rounds::OfKnockout(id);
    const bool showsTable = screen["stage"].Chosen() == 0 || rounds.empty();
    screen.Mode(showsTable ? "table" : "knockout");
    if (showsTable)
        return screen.As<LeagueTable_Display>().SetCompetition(id);

    screen["rounds"].Choose(Rounds::Current(rounds));
    ShowRound();
    screen["round"].ScrollTo(0);
}

void CompetitionDisplay_Panel::ShowRound()
{
    const View screen = *this;
    if (const int round = screen["rounds"].Chosen(); round >= 0)
        screen.As<KnockoutDisplay>().SetCompetition(_choice.GetCompetitionID(), round);
}

void CompetitionDisplay_Panel::UpdateDisplay()
{
    const View screen = *this;
    const CompetitionID id = _choice.GetCompetitionID();
    screen["emblem"].As<CompetitionBadge>().SetCompetition(id);
    screen["prize"].As<TrophyManager>().SetCompetition(id);
    screen["name"].Text(CompetitionManager::GetCompetitionName(id));
    screen["rounds"].Options(Rounds::OfKnockout(id),
                             [id](const Rounds::Round& round) { return Rounds::Name(id, round.number); });
    LeagueTable_Display::ShowKey(screen["key"], id);
    screen["places"].Show(screen["key"].IsShown());

    const std::vector<Browsing::PastWinner> winners = Browsing::PastWinners(id);
    const Club* holder = winners.empty() ? nullptr : winners.front().club;
    screen["holder"].Show(holder);
    if (!holder)
        return;
    screen["holderBadge"].As<ClubBadge>().SetBadge(holder);
    screen["holderName"].Text(holder->_clubName);
}

void CompetitionDisplay_Panel::OpenInformation(bool pastWinners)
{
    PanelManager::Get<TransferRules>()->SetCompetition(_choice.GetCompetitionID(),
                                                       pastWinners ? CompetitionInfoType::CompetitionHistory
                                                                   : CompetitionInfoType::TransferRules);
}
