#include "screens/career/jobs_screen_panel.h"

#include "calendar/game_controller.h"
#include "career/jobs/rest_of_leagues.h"
#include "competitions/competition_manager.h"
#include "competitions/leagues/league.h"
#include "engine/scene/stage.h"
#include "engine/text/terms.h"
#include "messages/ticker_tape_list.h"
#include "presentation/emblems/club_badge.h"
#include "presentation/emblems/flag.h"
#include "screens/career/job_views.h"
#include "show/career.h"
#include "show/hub.h"
#include "show/inbox.h"
#include "show/start.h"
#include "ui/kit/pages/confirmation.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

namespace
{
bool IsCareerBeginning() { return engine::Stage::ActiveScene() == kUserCreationScene; }

/// From the day after the season's end until October, a manager who may choose any club has no reason to wait.
bool IsChoosingInSummer()
{
    const Date today = DateManager::gameDate;
    return IsFootballRole(User().userRole) && User().playingAnyClubMode && today >= Date(today.Year(), 6, 8) &&
           today.Month() <= September;
}

/// 0 where they'd see him, 1 where somebody would have to be persuaded first, 2 where he has no chance.
int DistanceFromJob(Club* club)
{
    const JobProspects prospects = JobProspects::At(*club, true);
    return prospects.IsOpen() ? 0 : prospects.CanApply() || prospects.canPersuade ? 1 : 2;
}

/// Where a career can begin, if not at one of these clubs.
std::string NameOpenLeague(const std::vector<Club*>& clubs)
{
    const League* open = std::ranges::count(clubs, 0, DistanceFromJob) == 0 ? JobLists::GetLeagueOpenToUser() : nullptr;
    return open ? Utils::StringFormat(engine::Terms::Get("JobsOpenIn"), Utils::GetCountryString(open->_country),
                                      CompetitionManager::GetCompetitionName(open->_compID))
                : "";
}

void ShowJobButton(View row, Club& club)
{
    const JobProspects prospects = JobProspects::At(club, true);
    row.Text(club._clubName)["caption"].Text(JobViews::GetStanding(club));
    row["badge"].As<ClubBadge>().SetBadge(&club);
    row["flag"].As<Flag>().SetCountry(club._countryID);
    row["appeal"].Value(std::trunc(club.GetClubAttractiveness()));
    row["chance"]
        .Text(JobViews::GetVerdict(club, prospects))
        .Icon(prospects.IsOpen() ? "check" : "lock")
        .Style(prospects.IsOpen()                              ? "good"
               : prospects.CanApply() || prospects.canPersuade ? "warn"
                                                               : "muted");
}
}

void JobsScreen_Panel::Bind(engine::Binder& layout)
{
    RefreshingPanel::Bind(layout);
    layout.On("Country", [this] { CountryChanged(); });
    layout.On("Competition", [this] { CompetitionChanged(); });
    layout.On("Mode", [this] {
        careerModeSelection = static_cast<CareerModeSelection>(View(*this)["mode"].Chosen());
        CompetitionChanged();
    });
    layout.On("ViewAllClubs", [this] { OnViewAllClubs(); });
    layout.On("AnyClub", [this] { OnBuyChoice(); });
    layout.On("Advance", [this] { OnAdvanceWhileUnemployed(); });
    layout.On("CreateClub", std::cref(Show::ClubCreation));
    BindDetails(layout);
}

void JobsScreen_Panel::Created()
{
    _events += DateManager::DateChanged.Subscribe([this] { RefreshSoon(); });
    _events += GameController::AdvanceFinished.Subscribe([this] {
        if (IsShown())
            TickerTapeList::ShowNextMessage(); // the day on which he was let go may only have ended now
    });
    _events += RUDUser::BadgeChanged.Subscribe([this] {
        _listedOn.reset();
        RefreshSoon();
    });
}

void JobsScreen_Panel::ShowList(GameMode mode, CareerModeSelection selection)
{
    displayClubOptions = mode;
    careerModeSelection = selection;
    _selectedClub = nullptr;
    View(*this)["browser"].Mark("open", false);
    InitialiseCountryAndeageOptions();
    _listedOn.reset();
    if (IsShown())
        RefreshPanel();
    BringIn();
}

void JobsScreen_Panel::OnCareerMode(CareerModeSelection modeSelection) { ShowList(GameMode::Career, modeSelection); }
void JobsScreen_Panel::OnChooseAnyClub() { ShowList(GameMode::AnyClub, CareerModeSelection::Standard); }

/// After the final whistle there is no next job, and he looks back.
void JobsScreen_Panel::Open()
{
    if (GameController::HasCareerEnded())
        return Show::MyProfile(true);
    JobApplication::MayChooseAnyClub() ? OnChooseAnyClub() : OnCareerMode({});
}

void JobsScreen_Panel::SetJustLostJob()
{
    justLostJob = true;
    Open();
}

void JobsScreen_Panel::BringIn(bool calledByManager)
{
    if (countryReference.empty())
        InitialiseCountryAndeageOptions();
    RefreshingPanel::BringIn(calledByManager);
}

/// He hears first what has become of his name. Who is let go on the season's last day finds the new season's jobs only
/// once it has begun.
void JobsScreen_Panel::BringInCompleteEvent()
{
    RefreshingPanel::BringInCompleteEvent();
    if (!std::exchange(justLostJob, false))
        return;
    if (IsFirstDayOfSeason(DateManager::gameDate))
        OnAdvanceWhileUnemployed();
    else
        TickerTapeList::ShowNextMessage();
}

bool JobsScreen_Panel::ShowingAllClubs() const
{
    return !IsFootballRole(User().userRole) || displayClubOptions == GameMode::AnyClub;
}

/// A director's career starts at the bottom; whoever may choose looks at the top first.
void JobsScreen_Panel::InitialiseCountryAndeageOptions()
{
    countryReference = JobLists::GetCountries();
    View(*this)["mode"].Choose(static_cast<int>(careerModeSelection));
    OfferLeagues(0, displayClubOptions == GameMode::Career
                        ? CompetitionManager::GetLeagueCountForCountry(countryReference.front()) - 1
                        : 0);
}

void JobsScreen_Panel::OfferLeagues(int chosenCountry, int chosenLeague)
{
    const View screen = *this;
    screen["country"].Options(countryReference, Utils::GetCountryString).Choose(chosenCountry);
    const Country country = GetChosenCountry();
    screen["countryFlag"].As<Flag>().SetCountry(country);
    screen["competition"]
        .Options(std::views::iota(1, CompetitionManager::GetLeagueCountForCountry(country) + 1),
                 [country](int tier) {
                     return CompetitionManager::GetCompetitionName(CompetitionManager::GetLeagueID(country, tier));
                 })
        .Choose(chosenLeague);
}

Country JobsScreen_Panel::GetChosenCountry() const
{
    return countryReference.at(static_cast<std::size_t>(View(*this)["country"].Chosen()));
}

void JobsScreen_Panel::CountryChanged()
{
    View(*this)["competition"].Choose(0);
    CompetitionChanged();
}

void JobsScreen_Panel::CompetitionChanged()
{
    View(*this)["browser"].Mark("open", false);
    _selectedClub = nullptr;
    _listedOn.reset();
    RefreshPanel();
}

void JobsScreen_Panel::RefreshPanel()
{
    const View screen = *this;
    screen["page"]["title"].Term(IsCareerBeginning() ? "JobsChooseClub" : "JobsTitle");
    const bool areDoorsOpen = !MyClub() && !IsCareerBeginning() && !JobApplication::MayChooseAnyClub() &&
                              JobApplication::AreBoardsSeeingAnybody();
    const bool areTermsOld = MyClub() && IsFirstDayOfSeason(DateManager::gameDate);
    screen["page"]["subtitle"].Text(areDoorsOpen  ? engine::Terms::Get("JobsOpenDays")
                                    : areTermsOld ? engine::Terms::Get("JobsNewTermsTomorrow")
                                                  : Utils::ToLongDateString(DateManager::gameDate));
    screen["country"].Show(ShowingAllClubs());
    screen["competition"].Show(ShowingAllClubs() && !RestOfLeagues::Has(GetChosenCountry()));
    screen["mode"].Show(!ShowingAllClubs());
    OfferLeagues(screen["country"].Chosen(), screen["competition"].Chosen());
    UpdateButtons();

    if (std::exchange(_listedOn, DateManager::gameDate) != DateManager::gameDate)
        PopulateJobsList();
    screen["openIn"].Text(IsCareerBeginning() && ShowingAllClubs() ? NameOpenLeague(_listed) : "");
    if (std::ranges::find(_listed, _selectedClub) != _listed.end())
        return SelectClub(_selectedClub);
    const auto first = std::ranges::min_element(_listed, {}, DistanceFromJob);
    screen["browser"].Mark("open", false);
    SelectClub(_listed.empty() ? nullptr : *first);
    screen["jobs"].ScrollTo(static_cast<int>(first - _listed.begin()));
}

void JobsScreen_Panel::PopulateJobsList()
{
    if (ShowingAllClubs())
        _listed = JobLists::GetClubsOfLeague(GetChosenCountry(), View(*this)["competition"].Chosen() + 1);
    else
        _listed = JobLists::GetClubsForCareerMode(careerModeSelection);
}

void JobsScreen_Panel::CreateJobEntries()
{
    const View screen = *this;
    screen["jobs"].Rows(_listed, [this, screen](View row, Club* club) {
        ShowJobButton(row, *club);
        row["flag"].Show(!ShowingAllClubs());
        row.Mark("chosen", club == _selectedClub).OnClick([this, screen, club] {
            screen["browser"].Mark("open");
            SelectClub(club);
        });
    });
}

void JobsScreen_Panel::UpdateButtons()
{
    const View screen = *this;
    const bool hasBoughtChoice = JobApplication::MayChooseAnyClub() && User().IsPlayingCareerMode();
    const int price = JobApplication::GetPriceOfChoice();
    screen["anyClub"]
        .Show(JobApplication::CanBuyChoiceOfClub())
        .Coins(price)
        .OffUnless(User().CanAfford(price), JobViews::WhatIsMissing(price));
    screen["viewAll"]
        .Show(!MyClub() && (IsChoosingInSummer() || (hasBoughtChoice && IsFootballRole(User().userRole))))
        .Term(displayClubOptions == GameMode::AnyClub ? "View Jobs" : "ViewAllClubs");
    screen["advance"].Show(!MyClub() && !IsCareerBeginning() && !IsChoosingInSummer());
    screen["createClub"].Show(IsCareerBeginning() && User().IsPlayingCareerMode());
}

void JobsScreen_Panel::OnViewAllClubs()
{
    displayClubOptions == GameMode::AnyClub ? OnCareerMode({}) : OnChooseAnyClub();
}

void JobsScreen_Panel::OnBuyChoice()
{
    const std::string terms =
        Utils::StringFormat(engine::Terms::Get("JobsAnyClubText"), JobApplication::GetPriceOfChoice());
    Confirmation::Ask("JobsAnyClubTitle", terms, "JobsAnyClubDeed", [this] {
        if (JobApplication::BuyChoiceOfClub())
            OnChooseAnyClub();
    });
}

/// The calendar strip shows the days, and a touch stops them.
void JobsScreen_Panel::OnAdvanceWhileUnemployed()
{
    if (GameController::Instance()->IsAdvancing())
        return;
    if (GameController::GetMailHoldingUpAdvance())
        Show::MailboxToGoOn();
    else
        Show::CalendarDisplay();
}
