#include "ui/panels/catalogue.h"

#include "messages/ticker_tape_list.h"
#include "screens/career/club_overview_panel.h"
#include "screens/career/interview_panel.h"
#include "screens/career/jobs_screen_panel.h"
#include "screens/career/user_contract_offer_panel.h"
#include "show/career.h"
#include "ui/kit/view.h"
#include "ui/panels/samples.h"
#include "world/my_club.h"
#include "world/user/rud_user.h"

namespace
{
constexpr Scenes kWhereJobsAreTaken = {SceneID::UserCreation, SceneID::Hub};

auto AsUser(UserRole role, bool anyClubMode)
{
    return [=] {
        User().userRole = role;
        User().playingAnyClubMode = anyClubMode;
    };
}

void ListJobsScreen(Catalogue& area)
{
    using Jobs = JobsScreen_Panel;
    // clang-format off
    area.Screen<Jobs>(Layer::Main, kWhereJobsAreTaken).From("jobless").SetUp(&Jobs::Open)
        .Variant("details").Then("tap #jobs/button:1")
        .Variant("director").Before(AsUser(UserRole::Director, false))
        .Variant("any-club").Before(AsUser(UserRole::Manager, true))
        .Variant("employed").From("manager");
    // clang-format on
    area.Answer(Show::JobScreen, &Jobs::Open);
    area.Answer(Show::AnyClubJobs, &Jobs::OnChooseAnyClub);
    area.Answer(Show::JobsAfterDismissal, &Jobs::SetJustLostJob);
    area.Answer(Show::JobApplication, &Jobs::ApplyAt);
    area.Answer<Jobs>(Show::CareerJobs, [](Jobs& jobs) { jobs.OnCareerMode(CareerModeSelection::Standard); });
}

void ListClubOverview(Catalogue& area)
{
    using Page = ClubOverviewPanel;
    const auto ownClub = [](Page& page) { page.ShowClub(MyClub(), false); };
    const auto atTab = [](int tab) {
        return [tab](Page& page) {
            page.ShowClub(&Sample::OtherClub(), false);
            View(page)["tabs"].Choose(tab);
        };
    };
    // clang-format off
    area.Screen<Page>(Layer::Overlay, kWhereJobsAreTaken.And(SceneID::MatchDay).And(SceneID::Stadium))
        .SetUp([](Page& page) { page.ShowClub(&Sample::OtherClub(), false); })
        .Variant("squad").SetUp(atTab(1))
        .Variant("facilities").SetUp(atTab(2))
        .Variant("finances").SetUp(atTab(3))
        .Variant("own").From("director").SetUp(ownClub)
        .Variant("owned").From("chairman").SetUp(ownClub)
        .Variant("job").From("jobless")
            .SetUp([](Page& page) { page.ShowClubJobID(&Sample::OtherClub(), InterviewType::Standard); });
    // clang-format on
    area.Answer<Page>(Show::ClubOverview, [](Page& page, Club* club) { page.ShowClub(club, false); });
    area.Answer<Page>(Show::ClubOverviewForInterview, [](Page& page, Club* club) { page.ShowClub(club, true); });
    area.Answer(Show::ClubOverviewForJob, &Page::ShowClubJobID);
}

void ListBoardroom(Catalogue& area)
{
    const auto interview = [](InterviewType type) {
        return [type](InterviewPanel& panel) { panel.StartInterview(&Sample::OtherClub(), type, 2, false); };
    };
    // clang-format off
    area.Screen<InterviewPanel>(Layer::Overlay, kWhereJobsAreTaken)
        .From("jobless").SetUp(interview(InterviewType::Standard)).Then("wait 2")
        .Variant("offer").Then("tap #decline").Then("wait 2")
        .Variant("any-club").SetUp(interview(InterviewType::AnyClub))
        .Variant("takeover").SetUp(interview(InterviewType::PurchaseClub))
        .Variant("founding").SetUp([](auto& panel) { panel.StartFounding({.kit = {}}); })
        .Variant("licence").SetUp([](auto& panel) { panel.StartBadgeDialog(&Sample::OtherClub()); })
        .Variant("welcome").SetUp(&InterviewPanel::StartGameIntroduction);
    area.Screen<UserContractOfferPanel>(Layer::Overlay, SceneID::Hub)
        .SetUp([](auto& panel) { panel.SetupContractOfferPanel(60, Club::EndSeasonRating::brilliant, 2); }).Then("wait 2")
        .Variant("asked").Then("tap #skip");
    // clang-format on
    area.Answer(Show::Interview, &InterviewPanel::StartInterview);
    area.Answer(Show::FoundingOfClub, &InterviewPanel::StartFounding);
    area.Answer(Show::GameIntroduction, &InterviewPanel::StartGameIntroduction);
    area.Answer<UserContractOfferPanel>(Show::ContractOffer, [](auto& panel, int score, int rating, int years) {
        panel.SetupContractOfferPanel(score, static_cast<Club::EndSeasonRating>(rating), years);
    });
    area.Step("offer-contract", [](const std::string&) {
        TickerTapeList::NewMessage(MyClub(), TickerTapePanelType::ImprovedContractOffer, "", "ButtonOkay",
                                   TickerTapeList::kFirst, 60, static_cast<int>(Club::EndSeasonRating::brilliant), 2);
    });
}

void ListCareer(Catalogue& area)
{
    ListJobsScreen(area);
    ListClubOverview(area);
    ListBoardroom(area);
}

const Catalogue::Entry kCareer("career", ListCareer);
}
