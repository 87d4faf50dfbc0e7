#include "ui/panels/catalogue.h"

#include "goals/records/trophy_cabinet.h"
#include "screens/goals/records/records_panel.h"
#include "screens/goals/records/targets_expectations_panel.h"
#include "screens/goals/records/trophy_cabinet_panel.h"
#include "show/goals.h"
#include "ui/kit/view.h"
#include "ui/panels/samples.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/user/rud_user.h"

/// A long spell at another club, with records of every look.
static const ClubRecord& AddFormerSpell()
{
    const Player& star = Sample::OtherPlayer();
    ClubRecord spell = User()._currentClubRecords.value();
    spell._clubID = Sample::OtherClub()._clubID;
    spell._endDate = spell._startDate;
    spell.leagueTitles = spell.promotions = 2;
    spell.transfersInValue = 1'284'000'000;
    spell.recordWinOpponent = spell.recordLossOpponent = Sample::OwnClub()._clubID;
    spell.recordWinSeason = spell.recordLossSeason = spell.leadingScorerSeason = spell.longestwinningStreakSeason =
        2026;
    spell.recordWinHomeScore = spell.recordLossAwayScore = spell.longestwinningStreak = 7;
    spell.leadingScorerAvatar = spell.recordSigningAvatar = star._avatarID;
    spell.leadingScorerName = spell.recordSigningName = star._playerName;
    spell.leadingScorerGoals = 31;
    spell.recordSigningFee = 112'500'000;
    return User()._playerClubRecords.emplace_back(spell);
}

static void ListRecords(Catalogue& area)
{
    area.Screen<RecordsPanel>(Layer::Overlay, SceneID::Hub)
        .Variant("club")
        .From("director")
        .SetUp([](RecordsPanel& panel) { panel.SetClubHistory(&AddFormerSpell()); });
    area.Answer(Show::Records, &RecordsPanel::SetClubHistory);

    area.Widget<TrophyCabinetEntry>();
    area.Screen<TrophyCabinetPanel>(Layer::Overlay, SceneID::Hub)
        .Before([] {
            using enum CompetitionID;
            User().trophiesWon = {
                {EnglandLeague2, 2027}, {EnglandCup1, 2028}, {EnglandCup1, 2030}, {EuropaLeague, 2031}};
        })
        .Variant("full")
        .Before([] {
            User().trophiesWon.clear();
            for (const CompetitionID id : TrophyCabinet::CompetitionsOf(Country::England))
                for (std::int16_t year = 2027; year < 2047; ++year)
                    User().trophiesWon.push_back({id, year});
        });
    area.Answer<TrophyCabinetPanel>(Show::TrophyCabinet);

    area.Widget<TargetsExpectationsPanel>();
    area.Screen<BasePanel>("BoardTargets", Layer::Main, kWorkshop).From("director").SetUp([](BasePanel& page) {
        View(page).As<TargetsExpectationsPanel>().UpdatePanel();
    });
}

static const Catalogue::Entry kRecordScreens("goals/records", ListRecords);
