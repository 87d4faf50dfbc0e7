#include "screens/goals/records/records_panel.h"

#include "career/creation/user_creation.h"
#include "engine/core/numbers.h"
#include "goals/records/career_records.h"
#include "presentation/emblems/club_badge.h"
#include "presentation/people/avatar.h"
#include "ui/kit/view.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

namespace
{
using RecordType = CareerRecords::RecordType;

// In the order of the records. A person's face takes the icon's place.
constexpr const char* kRecordIcons[] = {"stadium", "thumb-up", "thumb-down", "boot", "goal",   "glove", "shirt",
                                        "whistle", "contract", "money",      "bolt", "shield", "medal"};
static_assert(std::size(kRecordIcons) == static_cast<std::size_t>(RecordType::Max));

Club* ClubOfSpell(const ClubRecord* spell)
{
    return spell ? DataManager::Instance()->FindClub(spell->_clubID) : nullptr;
}

void SetRecord(View row, RecordType type, const ClubRecord* history, bool namesClub)
{
    const std::optional<CareerRecords::Entry> record = CareerRecords::Read(type, history);
    const Club* club = record ? ClubOfSpell(history) : nullptr;
    const bool hasFace = record && record->avatar;
    row["recordName"].Text(CareerRecords::TitleOf(type));
    row["recordValue"].Text(record ? record->value : "").Style(type == RecordType::RecordLoss ? "bad" : "");
    row["recordExtraInfo"].Text(record ? record->extraInfo : engine::Terms::Get("RecordNotSet"));
    row["recordImage"].Show(!hasFace)["emblem"].Icon(kRecordIcons[static_cast<int>(type)]);
    if (row["recordAvatar"].Show(hasFace).IsShown())
        row["recordAvatar"].As<Avatar>().SetFromSeed(*record->avatar, club);
    row["club"].Show(club && namesClub);
    row["clubBadge"].As<ClubBadge>().SetBadge(club);
    row["clubName"].Text(club ? club->_clubName : "");
}

void ShowTotals(View screen, const ClubRecord& totals)
{
    const float perGame = totals._leaguePlayed > 0 ? static_cast<float>(totals._points) / totals._leaguePlayed : 0;
    screen["results"].Facts({{"RecordsPlayed", totals._played},
                             {"RecordsWon", totals._won},
                             {"RecordsDrawn", totals._drawn},
                             {"RecordsLost", totals._lost}});
    screen["figures"].Facts({{"RecordsGoalsFor", totals._goalsFor},
                             {"RecordsGoalsAgainst", totals._goalsAgainst},
                             {"RecordsGoalDifference", std::int64_t{totals._goalsFor} - totals._goalsAgainst},
                             {"RecordsPoints", totals._points},
                             {"RecordsPointsPerGame", Utils::StringFormat("{0, number, 0.00}", perGame)}});
    screen["honours"].Facts({{"RecordsLeagueTitles", totals.leagueTitles},
                             {"RecordsCupWins", totals.cupWins},
                             {"RecordsPromotions", totals.promotions},
                             {"RecordsRelegations", totals.relegations}});
    const std::int64_t balance = totals.transfersOutValue - totals.transfersInValue;
    screen["transfers"].Facts({{"RecordsSpent", Utils::GetFormattedCurrency(totals.transfersInValue)},
                               {"RecordsReceived", Utils::GetFormattedCurrency(totals.transfersOutValue)},
                               {"RecordsBalance", Utils::GetFormattedCurrency(balance)}});
}
}

void RecordsPanel::Bind(engine::Binder& layout)
{
    BasePanel::Bind(layout);
    layout.On("ToggleClub", [this] { UpdateHistory(); });
}

void RecordsPanel::SetClubHistory(const ClubRecord* history)
{
    clubHistory = history;
    if (IsShown())
        Refresh();
    BringIn();
}

void RecordsPanel::BringIn(bool calledByManager)
{
    BasePanel::BringIn(calledByManager);
    if (calledByManager)
        Refresh();
}

void RecordsPanel::DismissCompleteEvent()
{
    BasePanel::DismissCompleteEvent();
    if (!IsShown())
        clubHistory = nullptr;
}

void RecordsPanel::Refresh()
{
    const View screen = *this;
    const RUDUser& user = User();
    screen["you"].Text(user.GetFormalName())["caption"].Text(UserCreation::GetNationality());
    screen["yourAvatar"].As<Avatar>().SetFromUser();
    screen["yourRating"].Value(engine::Truncate(user.GetRating()));
    screen["view"].Show(clubHistory).Choose(clubHistory ? 0 : 1);
    UpdateHistory();
}

void RecordsPanel::UpdateHistory()
{
    const View screen = *this;
    const ClubRecord* spell = screen["view"].Chosen() == 0 ? clubHistory : nullptr;
    const Club* club = ClubOfSpell(spell);
    screen["page"]["subtitle"].Text(!spell ? engine::Terms::Get("TotalCareer") : club ? club->_clubName : "");
    ShowTotals(screen, spell ? *spell : CareerRecords::Totals());
    screen["recordLists"].Rows(CareerRecords::ShownTypes(), [spell](View row, RecordType type) {
        SetRecord(row, type, spell ? spell : CareerRecords::GetHistoryRecord(type), !spell);
    });
}
