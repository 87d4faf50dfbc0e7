/*
 * Shows advice on one club's squad: the user's own in full, or another club's likely side with its
 * scout report. SetUpForClub and the layout's actions change showClub and showingFormation, and
 * RefreshPanel then draws everything from those two. For the own club it builds a SquadAdvice and
 * spreads it over the remark, the reserves, the surplus, the eleven and the depth chart.
 * FormationID::Count in showingFormation means that no other formation is being tried out. Without
 * a manager the own squad gets a shorter page, with no eleven and no depth chart.
 */
#include "screens/match_day/advice/manager_advice_panel.h"

#include "engine/core/numbers.h"
#include "messages/dialogues/dialogues.h"
#include "presentation/emblems/club_badge.h"
#include "presentation/people/avatar.h"
#include "presentation/players/player_advice_display.h"
#include "screens/match_day/advice/opponent_scout_report.h"
#include "screens/match_day/side/formation_pitch.h"
#include "screens/match_day/tactics/formation_choice.h"
#include "show/match_day.h"
#include "squad/match_practice.h"
#include "squad/overview/squad_summary.h"
#include "squad/planning/depth_chart.h"
#include "squad/squad_controller.h"
#include "squad/tactics/opponent_report.h"
#include "ui/kit/pages/toast.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

// Indexed by the number the View action brings, so the order has to match the segments in the
// layout. Index 0 is the view that SetUpForClub goes back to.
static constexpr const char* kAdviceViews[] = {"eleven", "depth", "verdict"};
static constexpr std::size_t kDepthShown = 3;
static constexpr float kSecondsToNextLetter = 0.01f;

static Staff* OwnManager() { return MyClub()->GetStaffMember(StaffType::Manager); }

/// As the squad list has it, where he plays in his own position.
static int RatingIn(PlayingPosition role, const Player& player)
{
    // Other positions are cut off instead of rounded, so 71.8 there shows as 71.
    return role == player._position ? player.GetRoundedOverallRating()
                                    : engine::Truncate(player.GetRatingForPosition(role));
}

static void ShowAdviceCards(View rows, const std::vector<SquadAdvice::Card>& cards)
{
    rows.Rows(cards, [](View row, const SquadAdvice::Card& card) { row.As<PlayerAdvice_Display>().SetCard(card); });
}

/// Somebody of the trade that is wanted, whom the eleven has in another position: the line-up of the day may not.
static const Player* StarterOfTrade(const SquadAdvice& advice, PlayingPosition role)
{
    // Cards without a player are passed over, and so is a man who already plays in the wanted
    // position. The first match in the order of the eleven wins.
    for (const SquadAdvice::Card& card : advice._eleven)
        if (card._player && card._player->_position == role && card.requiredPos != role)
            return card._player;
    return nullptr;
}

static void ShowReserves(View rows, const SquadAdvice& advice)
{
    rows.Rows(advice._reserves, [&advice](View row, const SquadAdvice::Card& card) {
        row.As<PlayerAdvice_Display>().SetCard(card);
        // The note is for empty cards alone: nobody is in reserve for the position, but a starter
        // used elsewhere has it as his own.
        if (const Player* busy = card._player ? nullptr : StarterOfTrade(advice, card.requiredPos))
            row["plan"].Show().Term("AdviceCanPlayHere", busy->GetSurnameOnly());
    });
}

static void ShowBackup(View row, Player* player, PlayingPosition role)
{
    constexpr int kExpiringMonths = 6;
    // Copies the pointer and the role, since the click comes after this function has returned.
    row.OnClick([=] { PlayerAdvice_Display::OnPressed(player, role); });
    row.Term("AdviceNameAndAge", player->GetSurnameOnly(), player->GetAge());
    row["caption"].Term("ExpiryShort", player->GetContractExpiryYear(), Player::GetExactRoleString(player->_position));
    // Five months left gives the warning, six does not. The style is set in both cases, so a row
    // filled again doesn't keep an old warning.
    row["caption"].Style(player->GetRemainingContractMonths() < kExpiringMonths ? "warn" : "");
    row["backupFace"].As<Avatar>().SetFromPlayer(player);
    row["injured"].Show(player->IsInjured());
    row["listed"].Show(player->IsTransferListed());
    row["backupRating"].Value(RatingIn(role, *player));
}

void ManagerAdvice_Panel::Bind(engine::Binder& layout)
{
    RefreshingPanel::Bind(layout);
    layout.On("View", [this](int view) { View(*this).Mode(kAdviceViews[view]); });
    layout.On("Tactics", [] { Show::ForceTactics(OwnManager()); });
    layout.On("ScoutReport", [this] { SetUpForClub(OpponentReport::Pending()); });
    layout.On("OwnSquad", [this] { SetUpForClub(nullptr); });
    // Goes back to Count before the report is asked for, so the page no longer shows a formation
    // that was being tried out.
    layout.On("Report", [this] {
        ShowFormation(FormationID::Count);
        SquadAdvice::OnManagersReport();
    });
    // Switches between Count and the manager's second formation. It relies on there being a
    // manager: RefreshPanel shows the switch for a managed club alone, and when the second
    // formation is not Count.
    layout.On("SwitchFormation", [this] {
        ShowFormation(showingFormation == FormationID::Count ? OwnManager()->GetSecondaryFormation()
                                                             : FormationID::Count);
    });
    layout.On("Numbers", [this] {
        // The numbers are given out before the refresh, so that the page is drawn with the new
        // ones.
        MyClub()->_squadController->UpdateSquadStatuses(true);
        RefreshPanel();
        Toast::Show(engine::Terms::Get("AdviceNumbersGiven"));
    });
    // New tactics make a formation on trial out of date, so the view drops it before the refresh.
    _tacticsUpdated = Dialogues::OnTacticsChanged.Subscribe([this] {
        showingFormation = FormationID::Count;
        RefreshSoon();
    });
}

// Null stands for the user's own club. The fields are set before anything is drawn because
// RefreshPanel reads them. A page that is already up is drawn again here, and BringIn follows in
// either case.
void ManagerAdvice_Panel::SetUpForClub(Club* forClub)
{
    if (!MyClub())
        return;
    showClub = forClub;
    showingFormation = FormationID::Count;
    // Forgetting the last remark lets ShowThoughts type it out again, even if the words turn out
    // the same.
    _thoughts.clear();
    // The mode and the chosen segment are set together; otherwise the page could show the eleven
    // with another segment marked.
    View(*this).Mode(kAdviceViews[0])["view"].Choose(0);
    if (IsShown())
        RefreshPanel();
    BringIn();
}

void ManagerAdvice_Panel::ShowFormation(FormationID formation)
{
    showingFormation = formation;
    RefreshPanel();
}

void ManagerAdvice_Panel::RefreshPanel()
{
    if (!MyClub())
        return Dismiss();
    ReviewUsersSquad();
    Club& club = showClub ? *showClub : *MyClub();
    const View screen = *this;
    // Compared by address, so the user's own club counts as own whether it came as null or as a
    // pointer.
    const bool isOwn = &club == MyClub(), runsSide = IsFootballRole(User().userRole);
    const bool isManaged = isOwn && OwnManager();
    screen.Mark("strangers", !isOwn).Mark("leaderless", isOwn && !isManaged);
    screen["formation"].Show(isManaged);
    screen["page"]["title"].Term(isOwn ? "HubSquadAdvice" : "AdviceTheirSide");
    screen["page"]["subtitle"].Text(club._clubName);
    // Whoever has a football role gets the tactics button, and anybody else the manager's report.
    // Both need a manager at the user's own club.
    screen["tactics"].Show(isManaged && runsSide);
    screen["managersReport"].Show(isManaged && !runsSide);
    // Somebody in a football role sees this note whenever there is a manager; others see it while
    // a formation other than the manager's is on view.
    screen["onlyView"].Show(isManaged && (runsSide || showingFormation != FormationID::Count));
    screen["onlyView"].Term(runsSide ? "AdviceYouPick" : "AdviceOnlyAView");
    screen["switch"]
        .Show(isManaged && !runsSide && OwnManager()->GetSecondaryFormation() != FormationID::Count)
        .Mark("chosen", showingFormation != FormationID::Count);
    screen["numbers"].Show(isOwn && SquadAdvice::CanReassignSquadNumbers());
    screen["scoutReport"].Show(isOwn && OpponentReport::Pending());
    // Has to come before ShowOwnSquad, which replaces the team rating and sometimes the note set
    // above with figures from the advice.
    UpdateHeader(club);
    isOwn ? ShowOwnSquad(club) : SetupDisplayForScoutReport(club);
}

void ManagerAdvice_Panel::UpdateHeader(Club& club)
{
    const View screen = *this;
    const SquadController& squad = *club._squadController;
    float firstString = 0;
    screen["crest"].As<ClubBadge>().SetBadge(&club);
    screen["squadRating"].Value(club.GetClubRating());
    // This call also fills firstString, so it must stay ahead of the teamRating line, which would
    // otherwise show 0.
    screen["depthRating"].Value(engine::Truncate(squad.GetSquadDepthRating(firstString)));
    screen["teamRating"].Value(engine::Truncate(firstString));
    screen["dressingRoom"].Text(squad.GetDressingRoomRatingString());
    screen["squadMorale"].Value(squad.GetSquadMorale());
    screen["condition"].Bars({{"AdviceSquadFitness", squad.GetAverageSquadCondition()},
                              {"AdviceSquadSharpness", squad.GetAverageSquadSharpness(), kFairSharpness}});
}

void ManagerAdvice_Panel::ShowOwnSquad(Club& club)
{
    const View screen = *this;
    // Takes showingFormation, which may be Count. The drawing below uses advice.showingFormation
    // instead, as that is the formation the advice was made for.
    const SquadAdvice advice(club, showingFormation);
    const Staff* manager = OwnManager();
    ShowThoughts(manager ? SquadAdvice::Adviser(club) : nullptr, advice);
    ShowReserves(screen["reserves"], advice);
    ShowAdviceCards(screen["surplus"], advice._surplus);
    // The remark, the reserves and the surplus are filled by now; the rest needs a manager and his
    // formation.
    if (!manager)
        return;

    screen["teamRating"].Value(advice.GetElevenRating());
    // Cards with a null player are gaps in the eleven. The note mentions them just to a user who
    // picks the side.
    if (IsFootballRole(User().userRole) && std::ranges::count(advice._eleven, nullptr, &SquadAdvice::Card::_player) > 0)
        screen["onlyView"].Term("AdviceYouPickGap");
    screen["formation"].As<FormationPicker>().Show(advice.showingFormation, [this](FormationID chosen) {
        SquadAdvice::TryFormation(chosen);
        // Choosing the manager's preferred formation is stored as Count, so it isn't marked as one
        // on trial.
        ShowFormation(chosen == OwnManager()->_preferredFormation ? FormationID::Count : chosen);
    });
    ShowEleven(advice);
    SetupDepthDisplay(club, advice.showingFormation);
}

void ManagerAdvice_Panel::ShowEleven(const SquadAdvice& advice)
{
    FormationPitch& pitch = View(*this).As<FormationPitch>();
    // One entry for each card, with null for a gap, so that the players keep the same index as
    // their slots.
    std::vector<Player*> players;
    std::ranges::transform(advice._eleven, std::back_inserter(players), &SquadAdvice::Card::_player);
    pitch.ShowEleven(advice.showingFormation, players, PlayerSelectMarker::Known::InSquad);
    // Zones and cards are paired by order: the first zone gets card 0, the next card 1. With more
    // zones than cards, at() throws.
    for (std::size_t slot = 0; PlayerDropZone * zone : pitch.Zones())
    {
        const SquadAdvice::Card& card = advice._eleven.at(slot++);
        // The card is copied into the click because the advice is a local of ShowOwnSquad and is
        // gone by the time of the click.
        const View place =
            View(*zone).OnClick([card] { PlayerAdvice_Display::OnPressed(card._player, card.requiredPos); });
        PlayerAdvice_Display::ShowAdvice(place["movement"], card);
        place["form"].Show(false); // the advice has its corner of the shirt
    }
}

/// He doesn't begin again unless he has something else to say.
void ManagerAdvice_Panel::ShowThoughts(const Staff* adviser, const SquadAdvice& advice)
{
    const View remark = View(*this)["thoughts"];
    const std::string thoughts = adviser ? engine::Terms::Join(advice.managersThoughts1, advice.managersThoughts2)
                                         : engine::Terms::Get("AdviceNoManager");
    remark["face"].As<Avatar>().SetFromStaff(adviser);
    remark["who"].Text(adviser ? adviser->_name : "");
    // exchange stores the new words and returns the old ones, so one line both compares and
    // remembers. A refresh with the same words leaves the remark alone.
    if (std::exchange(_thoughts, thoughts) != thoughts)
        remark.Type(thoughts, kSecondsToNextLetter);
}

void ManagerAdvice_Panel::SetupDepthDisplay(const Club& club, FormationID primaryFormation)
{
    // The chart is indexed by slot of the formation, with up to three players in each. The columns
    // and the pitch below both read it, so they agree on who covers what.
    const DepthChart chart = DepthChartOf(club._squadController->GetPlayers(), primaryFormation, kDepthShown);
    const auto gapIn = [&](int slot) {
        // Gives the words for a gap, so it means something just where hasGap is true: nobody at
        // all for an empty slot, no cover for one that has somebody.
        return engine::Terms::Get(chart[slot].empty() ? "AdviceNobody" : "AdviceNoCover");
    };
    const auto hasGap = [&](int slot) { return chart[slot].empty() || LacksCover(chart, primaryFormation, slot); };
    View(*this)["depth"].Rows(PositionsOf(primaryFormation), [&](View column, PlayingPosition role, int slot) {
        column["role"].Text(Player::GetExactRoleString(role)).Tone(Utils::GetRoleColour(role));
        column["thin"].Show(hasGap(slot)).Text(gapIn(slot));
        // The role is copied for the later click. The row functions themselves can refer to the
        // chart, since they run while it is still in scope.
        column["find"].OnClick([role] { PlayerAdvice_Display::OnPressed(nullptr, role); });
        column["backups"].Rows(chart[slot], [role](View row, Player* player) { ShowBackup(row, player, role); });
    });
    View(*this)["depthPitch"].Rows(PositionsOf(primaryFormation), [&](View place, PlayingPosition role, int slot) {
        const glm::vec2 spot = FormationPitch::SpotOf(FormationManager::GetPositionOrigin(primaryFormation, slot));
        place.At(spot.x, spot.y);
        place["place"].Text(Player::GetExactRoleString(role)).Tone(Utils::GetRoleColour(role));
        // Empty text clears the warning when the slot is covered, where the column hides its own
        // instead.
        place["alone"].Text(hasGap(slot) ? gapIn(slot) : "");
        place["men"].Rows(chart[slot], [role](View row, const Player* player) {
            row["man"].Text(player->GetSurnameOnly());
            row["worth"].Value(RatingIn(role, *player));
        });
    });
}

void ManagerAdvice_Panel::SetupDisplayForScoutReport(Club& club)
{
    const View screen = *this;
    // The likely side goes into the same eleven part that ShowOwnSquad leaves to the pitch, and
    // the component on this screen fills in the rest of the report.
    ShowLikelySide(screen["eleven"], club);
    screen.As<OpponentScoutReportComponent>().SetUpDisplay(club);
}
