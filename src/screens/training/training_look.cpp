#include "screens/training/training_look.h"

#include "competitions/competition_manager.h"
#include "competitions/fixtures/fixture_manager.h"
#include "competitions/overview/rounds.h"
#include "engine/core/numbers.h"
#include "engine/text/terms.h"
#include "presentation/competitions/diary_day.h"
#include "presentation/emblems/club_badge.h"
#include "presentation/people/avatar_3d.h"
#include "presentation/players/care_widgets.h"
#include "show/staff.h"
#include "squad/youth/youth_manager.h"
#include "staff/desk/staff_notes.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/date_label.h"
#include "world/util/utils.h"

static const char* IconOfSession(DiarySession session)
{
    using enum DiarySession;
    // clang-format off
    // Each holds from its session up to the next one's.
    constexpr std::pair<DiarySession, const char*> kIcons[] = {
        {none, "plus"},                 {analysis, "film"},             {dayOff, "rest"},
        {tacticalMeeting, "board"},     {recovery, "heart"},            {lowIntensity, "ball"},
        {teamBonding, "people"},        {medIntensity, "cone"},         {highIntensity, "pulse"},
        {attackingSetPlays, "target"},  {defendingSetPlays, "shield"},  {passingPossession, "pitch"},
        {gym, "weights"},               {hydroTherapy, "water"},        {fiveaside, "whistle"},
        {passingDrills, "boot"},        {boxtoboxruns, "pulse"},        {headTennis, "ball"},
        {specialistGoalkeeping, "star"}, {travelStandardNational, "coach"},
        {travelStandardInternational, "plane"}, {travelFirstClassNational, "coach"}, {travelFirstClassInternational, "plane"},
    };
    // clang-format on
    return (std::ranges::upper_bound(kIcons, session, {}, [](const auto& row) { return row.first; }) - 1)->second;
}

static void ShowMatchOfDay(View card, const Fixture& match)
{
    for (const auto& [side, club] : {std::pair("home", match._homeTeam), {"away", match._awayTeam}})
    {
        card[side]["badge"].As<ClubBadge>().SetBadge(club);
        card[side]["club"].Text(club ? club->_clubName : engine::Terms::Get("TBC"));
    }
    card["what"].Text(CompetitionManager::GetCompetitionName(match._compID));
    card["round"].Text(Rounds::Name(match));
}

std::string TrainingLook::Signed(float change)
{
    return engine::FormatText(change > 0   ? "+{0, number, 0.##}"
                              : change < 0 ? "-{0, number, 0.##}"
                                           : "0",
                              std::abs(change));
}

const char* TrainingLook::TacticalTerm(float tactical)
{
    return tactical < 0.02f   ? "TacticsGainLow"
           : tactical < 0.04f ? "TacticsGainMedium"
           : tactical < 0.06f ? "TacticsGainHigh"
                              : "TacticsGainVeryHigh";
}

float TrainingLook::MoodOf(float moraleChange, bool ofWholeDay)
{
    const float change = ofWholeDay ? moraleChange / 2 : moraleChange;
    return change > 0.3f ? 100 : change > 0.1f ? 80 : change > -0.1f ? 60 : change > -0.3f ? 45 : 20;
}

float TrainingLook::LearntOf(DiarySession drill)
{
    constexpr float kLeast = DiaryManager::minTacticalEffectiveness, kMost = DiaryManager::maxTacticalEffectiveness;
    const float share = (User().diary.GetTacticalEffectivenessForEvent(drill) - kLeast) / (kMost - kLeast);
    return engine::Rounded(std::clamp(share, 0.0f, 1.0f) * 100);
}

void TrainingLook::ShowSign(View sign, DiarySession session)
{
    sign.Tone(DiaryManager::GetSessionColour(session))["glyph"].Icon(IconOfSession(session));
}

void TrainingLook::ShowEffects(View effects, const SessionEffect& effect, bool ofWholeDay)
{
    const float tiring = ofWholeDay ? 5 : 3;
    effects["mood"].Value(MoodOf(effect.morale, ofWholeDay));
    effects["legs"].Show(effect.intensity != 0);
    if (effect.intensity > 0) // a night's sleep gives back more than most days take
        effects["legs"].Term("TrainingEffort", engine::FormatText("{0, number, 0.#}", effect.intensity));
    else
        effects["legs"].Term("DiaryFitness", Signed(-effect.intensity));
    effects["legs"].Style(effect.intensity < 0 ? "good" : effect.intensity > tiring ? "bad" : "muted");
    effects["touch"].Show(effect.sharpness != 0).Term("DiarySharpness", Signed(effect.sharpness));
    effects["touch"].Style(effect.sharpness > 0 ? "good" : "warn");
    effects["tactics"].Show(effect.tactical > 0);
    effects["tactics"].Term("TrainingTacticsGain", engine::Terms::Get(TacticalTerm(effect.tactical)));
}

void TrainingLook::ShowSlot(View row, const TrainingSlot& slot, int eligible, bool mayChange)
{
    const bool isEmpty = slot.session == DiarySession::none;
    row.Mark("fixed", !mayChange).Mark("vacant", isEmpty);
    ShowSign(row["kind"], slot.session);
    row["session"].Text(isEmpty ? engine::Terms::Get("SelectSession")
                                : DiaryManager::GetDiarySessionDetails(slot.session));
    row["count"].Text(slot.players.empty() ? eligible : static_cast<int>(slot.players.size()));
    row["choose"].Usable(mayChange);
    row["pick"].Show(!isEmpty).Usable(mayChange);
}

/// Within a week of `date` the first day with something to do. A friendly may end the holiday before training does.
static std::optional<engine::Date> BackFromHoliday(engine::Date date)
{
    constexpr int kSoon = 7;
    for (int days = 1; days <= kSoon; ++days)
        if (const DiaryEntry* day = User().diary.GetDaysEvent(date.AddDays(days));
            day && day->todaysEvent != DiaryEvent::none && !day->IsDayOff())
            return date.AddDays(days);
    return std::nullopt;
}

static void ShowIdleDay(View words, engine::Date date)
{
    if (User().diary.IsTrainingAvailable(date))
        words.Term("TrainingNothingPlanned");
    else if (const auto back = BackFromHoliday(date))
        words.Term("TrainingBackOn", Utils::ToDateString(*back, "dddd d MMMM"));
    else
        words.Term("TrainingHoliday");
}

std::string TrainingLook::WithBoys(const std::string& day, const std::vector<Player*>& pupils)
{
    const auto boys = std::ranges::count_if(
        pupils, [](Player* pupil) { return std::ranges::count(YouthManager::youthPlayers, pupil) > 0; });
    return boys > 0 ? Utils::StringFormat(engine::Terms::Get("TrainingWithSomeOfAcademy"), day, boys) : day;
}

/// A session that nobody was picked for is open to the academy as well, so it counts more players than the squad has.
static std::string WithAcademy(const std::string& day, const std::vector<TrainingSlot>& slots,
                               DiaryManager::YouthSelection boys)
{
    const auto open = std::ranges::find_if(
        slots, [](const TrainingSlot& slot) { return slot.session != DiarySession::none && slot.players.empty(); });
    if (open == slots.end() || YouthManager::youthPlayers.empty())
        return day;
    return boys == DiaryManager::YouthSelection::AllYouth
               ? Utils::StringFormat(engine::Terms::Get("TrainingWithAcademy"), day)
               : TrainingLook::WithBoys(day, DiaryManager::GetPlayersEligibleActivity(open->session, boys, 0));
}

void TrainingLook::ShowDay(View card, engine::Date date, const DiaryEntry& entry, int openSlots,
                           const std::function<void(View, int)>& bindSlot)
{
    const bool isMatch = entry.todaysEvent == DiaryEvent::match || entry.todaysEvent == DiaryEvent::friendly;
    const Fixture* match = isMatch ? FixtureManager::GetFixture(entry.eventParam) : nullptr;
    const DiaryEvent trip = entry.RunningEvent();
    const bool isRecovery = entry.todaysEvent == DiaryEvent::recovery;
    const bool isWork = entry.todaysEvent == DiaryEvent::training && !entry.IsDayOff();
    card.Mode(match                      ? "playing"
              : trip != DiaryEvent::none ? "booked"
              : isRecovery               ? "recovering"
              : entry.IsDayOff()         ? "resting"
              : isWork                   ? "working"
                                         : "idle-day");
    card["date"].Text(DateLabel(date, "dddd d MMMM"));
    const std::vector<TrainingSlot> slots = isWork ? entry.GetSlots() : std::vector<TrainingSlot>();
    const std::string what = ShowDiaryDay(card["sign"], &entry, match, true);
    // The user himself trains with the squad, and with boys only to make up the numbers.
    const bool wasTakenByUser = date == DateManager::GetDate() && User().userMessageData.managerTookTodaysTraining;
    const auto boys =
        wasTakenByUser ? DiaryManager::YouthSelection::YouthNeededToFillSquad : DiaryManager::YouthSelection::AllYouth;
    card["what"].Text(WithAcademy(what, slots, boys));
    ShowIdleDay(card["idle"], date);
    if (match)
        ShowMatchOfDay(card, *match);
    if (trip != DiaryEvent::none)
        card["trip"].Image(engine::FormatText("diary/{0}", trip));

    card["slots"].Rows(slots, [&](View row, const TrainingSlot& slot, int index) {
        const auto eligible = DiaryManager::GetPlayersEligibleActivity(slot.session, boys, 0);
        ShowSlot(row, slot, static_cast<int>(eligible.size()), index < openSlots);
        row.Show(index < openSlots || slot.session != DiarySession::none);
        if (bindSlot)
            bindSlot(row, index);
    });
    SessionEffect effect = DiaryManager::GetEffectOfDay(slots);
    if (HasHiredManager()) // his staff prepare each match at one go, whatever stands in the diary
        effect.tactical = 0;
    ShowEffects(card["effects"], effect, true);
}

void TrainingLook::ShowPick(View table, PlayerPick& pick, const std::function<void()>& changed)
{
    table.Rows(pick.rows, [&pick, changed](View row, const PlayerPick::Row& his, int index) {
        Player& player = *his.player;
        ShowPlayerInRow(row, player);
        row["age"].Term("TrainingAge", player.GetAge());
        ShowFitness(row, player);
        row["morale"].Value(player._morale);
        const float asHeIs = player.GetRatingForPosition(player._position, {.inTodaysForm = true, .asIfAtHome = true});
        row["effectiveness"].Text(
            engine::PerCent(100 * (2 * asHeIs - player._overall) / std::max(player._overall, 1.0f)));
        row["today"].Value(engine::Truncate(player.GetRatingForPosition(player._position, {.inTodaysForm = true})));
        row.Mark("picked", his.isSelected).OnClick([&pick, changed, index] {
            bool& isSelected = pick.rows.at(index).isSelected;
            isSelected = !isSelected;
            changed();
        });
    });
}

void TrainingLook::ShowHost(View host, StaffType post)
{
    Staff* staff = MyClub()->GetStaffMember(post);
    host["stage"].Tone(Utils::HexToColor(MyClub()->_color1));
    host["figure"].As<Avatar3D>().SetFromSeed(staff ? staff->_avatarID : User()._avatar, MyClub());
    host["hostName"].Text(staff ? staff->_name : engine::Terms::Get("TrainingPostEmpty"));
    host["post"].Text(StaffNotes::TitleOf(post, MyClub()));
    host["person"].OnClick([staff] { Show::StaffProfile(staff); }).Usable(staff);
}
