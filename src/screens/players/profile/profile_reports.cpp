/*
 * Fills the parts of the player panel that tell what is known of him and what may become of him.
 * ShowScoutReport and ShowPotential put up a note from NoteOnReport while their report is lacking,
 * and the findings once they can be seen. ShowDevelopment picks a line for his stage of growth,
 * then lists the positions he could learn and any course under way. The three read _player, which
 * must be set beforehand.
 */
#include "engine/text/format.h"
#include "engine/text/terms.h"
#include "screens/players/profile/player_info_panel.h"
#include "screens/players/profile/profile_words.h"
#include "squad/development/retraining.h"
#include "transfers/deals/talks.h"
#include "transfers/transfer_market.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

namespace
{
// The pointers are not owned: they lead to literals or to text that comes with the verdict.
struct ReportLine
{
    const char *term, *icon, *style;
};

std::vector<ReportLine> LinesOf(const PlayerReports::ScoutsVerdict& verdict)
{
    // Not interested, interested, persuadable.
    constexpr const char *kIcons[] = {"thumb-down", "thumb-up", "money"}, *kStyles[] = {"bad", "good", "warn"};
    // Serves as an index, so both arrays above must keep the order of the enum and have an entry
    // for each of its values.
    const int response = static_cast<int>(verdict.response);
    std::vector<ReportLine> lines = {
        {verdict.quality, "star", "muted"},
        {verdict.promise, "chart", "muted"},
        {verdict.style, "pitch", "muted"},
        {verdict.status, verdict.wontSell ? "ban" : "shield", verdict.wontSell ? "bad" : "muted"},
        {verdict.interest, kIcons[response], kStyles[response]}};
    // A part of the verdict may be null. Its line goes out here, before the rows look up their
    // terms.
    std::erase_if(lines, [](const ReportLine& line) { return !line.term; });
    return lines;
}

/// When it is due, or else what ordering it would bring.
std::string NoteOnReport(const Player& player, PlayerScoutReportType report, const char* otherwise)
{
    // `otherwise` is the key of a term, used when no such report is on its way.
    if (!TransferMarket::IsScoutReportInProgress(player._pID, report))
        return engine::Terms::Get(otherwise);
    return Sentence{"ReportDue", {TransferMarket::GetRemainingScoutingReportDuration(player._pID, report)}}.Text();
}
}

void PlayerInfo_Panel::ShowScoutReport() const
{
    // No date means no hint. That is so for a scouted or retired player, and also when
    // FreeReportsDue itself returns none.
    const std::optional<Date> freeOn =
        _player->PlayerScouted() || _player->IsRetired() ? std::nullopt : PlayerReports::FreeReportsDue();
    // The hint has two places in the layout. The date is read only where the hint has just been
    // shown, which needs a date.
    for (const char* hint : {"freeHint", "freeHintHere"})
        if (View(*this)[hint].Show(freeOn.has_value()).IsShown())
            View(*this)[hint].Term("PlayerInfoFreeReports", Utils::ToDateString(*freeOn, "d MMMM"));
    const View card = View(*this)["scoutReport"];
    // The card is for players outside the user's club who still play, and it needs the user to
    // have a club. When it is hidden, the rest need not be filled.
    if (!card.Show(MyClub() && !BelongsToUser(*_player) && !_player->IsRetired()).IsShown())
        return;
    const bool isScouted = _player->PlayerScouted();
    card["scoutNote"].Text(
        isScouted ? "" : NoteOnReport(*_player, PlayerScoutReportType::ScoutReport, "PlayerInfoNotScouted"));
    // The verdict is fetched only for a scouted player; until then the note above speaks for it.
    if (card["verdict"].Show(isScouted).IsShown())
        card["verdict"].Rows(LinesOf(PlayerReports::GetScoutReport(*_player)), [](View row, const ReportLine& line) {
            row["sign"].Icon(line.icon).Style(line.style);
            row["words"].Term(line.term);
        });
}

void PlayerInfo_Panel::ShowPotential() const
{
    const Player& player = *_player;
    const bool isKnown = player.CanSeePotential();
    const View card = View(*this)["potential"].Show(isKnown || PlayerReports::IsPotentialOpen(player));
    // Settles which note stands in for a lacking report, and whether a known player has prospects
    // to show.
    const bool mayGrow = PlayerReports::GetGrowth(player) == PlayerReports::Growth::ToCome;
    const char* worth = mayGrow ? "PlayerInfoPotentialUnknown" : "PlayerInfoPotentialReached";
    card["potentialNote"].Text(isKnown ? "" : NoteOnReport(player, PlayerScoutReportType::PotentialReport, worth));
    // Cleared before the early return below, so that no ceiling stays from a player shown earlier.
    card["ceiling"].Value(std::nullopt);
    const PlayerReports::Potential report = PlayerReports::GetPotentialReport(player);
    // Both are set before the return too, and so are hidden while the potential is unknown or when
    // no growth is to come.
    card["prospects"].Show(isKnown && mayGrow);
    card["grown"].Show(isKnown && mayGrow);
    if (!isKnown)
        return;

    card["ceiling"].Value(report.overall);
    card["prospects"].Facts({{"PlayerInfoPotentialRange", PlayerReports::LikelyPeak(player)},
                             {"PlayerInfoPotentialWill", engine::PerCent(report.will)}});
    // The growth is a factor, by which SkillsOf multiplies the skills that can still rise.
    card["grown"].Rows(SkillsOf(player, report.growth), [](View cell, const View::Bar& skill) {
        cell["label"].Term(skill.term);
        cell["skill"].Value(skill.value);
    });
}

void PlayerInfo_Panel::ShowDevelopment() const
{
    // Indexed by the value of GetGrowth, so the order must be that of the enum.
    constexpr ReportLine kStages[] = {{"PlayerInfoGrowthToCome", "trend-up", "good"},
                                      {"PlayerInfoGrowthAchieved", "trend-level", "muted"},
                                      {"PlayerInfoGrowthDecline", "trend-down", "warn"}};
    const View screen = *this;
    const Player& player = *_player;
    constexpr ReportLine kLittleLeft = {"PlayerInfoGrowthLittleLeft", "trend-up", "muted"};
    // MayPassPotential is asked first and overrides the stage of growth.
    const ReportLine& stage = PlayerReports::MayPassPotential(player)
                                  ? kLittleLeft
                                  : kStages[static_cast<int>(PlayerReports::GetGrowth(player))];
    screen["growth"].Term(stage.term).Icon(stage.icon).Style(stage.style);
    // Each stage needs a second term, named after the first: PlayerInfoGrowthDecline goes with
    // PlayerInfoGrowthDeclineHint.
    screen["outlook"].Term(fmt::format("{}Hint", stage.term));

    std::vector<PlayingPosition> positions;
    std::vector<int> ratings;
    // Fills two lists in step: ratings[i] belongs to positions[i], and the rows below rely on it.
    player.GetPotentialPositions(positions, ratings);
    screen["learnable"].Show(!positions.empty());
    screen["retrainPos"].Rows(positions, [ratings](View tag, PlayingPosition position, int index) {
        tag.Text(fmt::format("{} {}", Player::GetExactRoleString(position), ratings[index]));
        tag.Tone(Utils::GetRoleColour(position));
    });

    // Stays null for a player who is not the user's or has no timer, and a null hides the whole
    // section.
    const PlayerRetrainingTimer* course =
        BelongsToUser(player) ? User().GetPlayerRetrainingTimer(player._pID) : nullptr;
    if (!screen["course"].Show(course).IsShown())
        return;
    // The timer counts down while the bar counts up: were kDays 90, a countdown of 30 would show
    // 60 of 90.
    const View progress = screen["courseDays"].Value(Retraining::kDays - course->countdown, Retraining::kDays);
    progress["label"].Text(NameOfCourse(course->trainingType, course->newPos));
    progress.Term("PlayerInfoDaysLeft", course->countdown);
    screen["courseEnd"].Term(player.IsOnLoan() ? "RetrainingRests" : "TrainingInProgress",
                             Utils::ToLongDateString(DateManager::gameDate.AddDays(course->countdown)));
}
