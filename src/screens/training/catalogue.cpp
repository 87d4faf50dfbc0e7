#include "ui/panels/catalogue.h"

#include "messages/letter.h"
#include "messages/mail_manager.h"
#include "screens/training/session_pickers.h"
#include "screens/training/take_training_panel.h"
#include "screens/training/training_planner_panel.h"
#include "screens/training/training_schedule_panel.h"
#include "screens/training/treatment_center_panel.h"
#include "screens/training/youth_academy_panel.h"
#include "show/dialogues.h"
#include "show/players.h"
#include "show/training.h"
#include "squad/injury_data.h"
#include "squad/squad_controller.h"
#include "squad/youth/youth_manager.h"
#include "ui/panels/samples.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"

static DiaryEntry& DiaryIn(int days) { return *User().diary.GetDaysEvent(DateManager::GetDate().AddDays(days)); }

static DiaryEntry UsualTrainingDay()
{
    return {DiaryEvent::training,
            static_cast<int>(TrainingIntensity::medium),
            {DiarySession::lowIntensity, DiarySession::attackingCrosses},
            {}};
}

static void TrainToday() { DiaryIn(0) = UsualTrainingDay(); }

static void RestToday()
{
    DiaryIn(0) = {DiaryEvent::training, static_cast<int>(TrainingIntensity::dayOff), {DiarySession::dayOff}, {}};
}

/// This week's Monday, with a day of every kind to come.
static void BeginFullWeek()
{
    const Date today = DateManager::GetDate();
    DateManager::SetDate(today.AddDays(1 - today.Weekday()));
    DiaryIn(1) = DiaryIn(4) = UsualTrainingDay();
    DiaryIn(2).Replan(DiaryEvent::training, static_cast<int>(TrainingIntensity::dayOff));
    DiaryIn(3).Replan(DiaryEvent::spaDay, 0);
}

static void WearOutSquad()
{
    const std::vector<Player*>& squad = Sample::OwnClub()._squadController->_allPlayers;
    for (Player* player : std::span(squad).first(4))
        player->_injuryIndex = -1;
    squad[0]->_fitness = 62;
    squad[1]->_fitness = 45;
    squad[2]->_morale = 25;
    squad[3]->_matchSharpness = 50;
    squad[3]->_squadStatus = SquadStatus::FirstString;
}

/// The injury that heals most slowly, and nobody else's.
static void InjureBadly()
{
    constexpr int kInjuries = 48;
    for (Player* player : Sample::OwnClub()._squadController->_allPlayers)
        player->_injuryIndex = -1;
    Sample::OwnClub()._medicalLevel = Club::medicalLevelForFreeSpecialistRehab - 1;
    Sample::OwnPlayer().InjurePlayer(
        std::ranges::min(std::views::iota(0, kInjuries), {}, InjuryData::GetInjuryHealRate));
}

static void FillMedicalCentre()
{
    InjureBadly();
    WearOutSquad();
}

static void AskAboutUnder23s()
{
    Club& club = Sample::OwnClub();
    User().U23OpponentClubID = Sample::OtherClub()._clubID;
    MailManager::ClearMailOfType(MailType::U23GameThisWeekToManager);
    Letter{.kind = MailType::U23GameThisWeekToManager,
           .sender = club._clubName,
           .club = &Sample::OtherClub(),
           .text = club.GetFirstTeamPlayersInU23MatchString(),
           .urgency = Urgency::MustBeAnswered,
           .expiry = 1}
        .Send();
}

static void FillTheDay(TakeTrainingPanel& training)
{
    training.BringIn();
    training.OnChangeSession(2, DiarySession::highPress);
    training.OnChangeSession(5, DiarySession::specialistDefending);
}

static void ListSessions(Catalogue& area)
{
    area.Screen<TrainingSchedulePanel>(Layer::Main, SceneID::Hub)
        .Before(TrainToday)
        .Variant("director")
        .From("director")
        .Before(RestToday);
    area.Answer<TrainingSchedulePanel>(Show::TrainingSchedule);
    Show::IsSchedulingTraining.Answer([] {
        const BasePanel* schedule = PanelManager::GetShown<TrainingSchedulePanel>();
        return schedule && !PanelManager::Instance()->IsBuried(*schedule);
    });

    area.Screen<TrainingPlannerPanel>(Layer::Main, SceneID::Hub).Before(BeginFullWeek).Variant("sunday").Before([] {
        DateManager::SetDate(DateManager::GetDate().AddDays(7 - DateManager::GetDate().Weekday()));
    });
    area.Answer<TrainingPlannerPanel>(Show::TrainingPlanner);

    const auto planner = []() -> TrainingPlannerPanel& {
        Show::TrainingPlanner();
        return *PanelManager::Get<TrainingPlannerPanel>();
    };
    area.Screen<TrainingSessionOptions>(Layer::PopUp, SceneID::Hub).Before(BeginFullWeek).SetUp([=](auto&) {
        planner().OnSelectSession(0, 1);
    });
    area.Screen<TrainingPlannerPlayers>(Layer::Overlay, SceneID::Hub).Before(BeginFullWeek).SetUp([=](auto&) {
        planner().OnSelectPlayers(0, 1);
    });
    area.Screen<PlayersSelectPopUp>(Layer::Overlay, SceneID::Hub);
    area.Step("ask-about-under-23s", [](auto&) { AskAboutUnder23s(); });
    area.Answer<PlayersSelectPopUp>(Show::PlayersSelectPopUp);

    area.Screen<TakeTrainingPanel>(Layer::Main, SceneID::Hub)
        .Before([] {
            TrainToday();
            Sample::OwnClub()._trainingLevel = 5;
            User()._directorsPoints = 20;
        })
        .SetUp(FillTheDay)
        .Variant("running")
        .SetUp([](TakeTrainingPanel& training) {
            FillTheDay(training);
            training.OnStartTraining();
        })
        .Variant("report")
        .SetUp([](TakeTrainingPanel& training) {
            FillTheDay(training);
            training.OnStartTraining();
            training.SetState(TakeTrainingPanel::TrainingState::finished);
        })
        .Variant("day-off")
        .Before(RestToday)
        .SetUp([](auto&) {});
    area.Answer<TakeTrainingPanel>(Show::TakeTraining);
    area.Step("train-today", [](auto&) { TrainToday(); });
    area.Step("rest-today", [](auto&) { RestToday(); });
    area.Step("train-tomorrow", [](auto&) { DiaryIn(1) = UsualTrainingDay(); });
}

static void ListCare(Catalogue& area)
{
    area.Screen<TreatmentCenterPanel>(Layer::Main, SceneID::Hub)
        .Before(FillMedicalCentre)
        .Variant("injuries")
        .SetUp([](TreatmentCenterPanel& centre) { centre.Open(true); })
        .Variant("again")
        .Before([] {
            FillMedicalCentre();
            User().userMessageData.treatmentsRunToday.fill(2);
        })
        .Variant("empty")
        .Before([] {
            for (Player* player : Sample::OwnClub()._squadController->_allPlayers)
            {
                player->_injuryIndex = -1;
                player->_fitness = player->_matchSharpness = player->_morale = 90;
            }
        });
    area.Answer<TreatmentCenterPanel>(Show::TreatmentCentre, [](TreatmentCenterPanel& centre) { centre.Open(false); });
    area.Answer<TreatmentCenterPanel>(Show::MedicalCentre, [](TreatmentCenterPanel& centre) {
        centre.Open(MyClub() && MyClub()->_squadController->GetNumInjuredPlayers() > 0);
    });
    area.Step("injure-badly", [](auto&) { InjureBadly(); });
    area.Step("wear-out-squad", [](auto&) { WearOutSquad(); });

    area.Screen<YouthAcademyPanel>(Layer::Main, SceneID::Hub)
        .Variant("scholar")
        .From("director")
        .Then("tap #scholars/name:2")
        .Variant("empty")
        .Before([] { YouthManager::youthPlayers.clear(); })
        .Variant("academy")
        .SetUp([](YouthAcademyPanel& academy) {
            academy.BringIn();
            View(academy)["side"].Choose(1);
            academy.RefreshPanel();
        });
    area.Answer<YouthAcademyPanel>(Show::YouthAcademy);
    area.Answer(Show::Scholar, &YouthAcademyPanel::OpenAt);
}

static const Catalogue::Entry kTrainingScreens("training", [](Catalogue& area) {
    ListSessions(area);
    ListCare(area);
});
