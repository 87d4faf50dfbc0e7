#include "screens/career/interview_panel.h"

#include "career/jobs/job_offer.h"
#include "engine/core/random.h"
#include "engine/scene/stage.h"
#include "engine/text/terms.h"
#include "finance/accounts/available_funds.h"
#include "finance/board/new_job.h"
#include "finance/money.h"
#include "presentation/emblems/club_badge.h"
#include "presentation/people/avatar_3d.h"
#include "screens/career/job_views.h"
#include "ui/scenes/change_scene.h"
#include "world/avatar_seed.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

void InterviewPanel::Bind(engine::Binder& layout)
{
    TalkPanel::Bind(layout);
    layout.On("Accept", [this] { Answer([this] { _interview->OnAccept(); }); });
    layout.On("Decline", [this] { Answer([this] { _interview->OnDecline(); }); });
}

void InterviewPanel::StartInterview(Club* club, InterviewType jobInterviewType, int termOffered, bool inJobClubApproach)
{
    _interview.emplace(club, jobInterviewType, termOffered, inJobClubApproach);
    Open();
}

void InterviewPanel::StartFounding(const ClubCreationData& wish)
{
    _interview.emplace(ClubCreation::GetClubToReplace(wish.country), InterviewType::PurchaseClub, -1, false, wish);
    Open();
}

void InterviewPanel::Open()
{
    ShowBoardroom();
    ShowTalks();
    BringIn();
}

void InterviewPanel::StartBadgeDialog(Club* club)
{
    StartInterview(club, InterviewType::Standard, 0, false);
    _interview->StartBadgeDialog();
}

void InterviewPanel::ShowBoardroom()
{
    constexpr int kStrangers = 99'999'999;
    const View screen = *this;
    Club* club = _interview->interviewingForClub;
    const bool isPurchase = _interview->interviewType == InterviewType::PurchaseClub;
    const auto& founding = _interview->founding;
    screen["page"]["title"].Term(!club         ? "InterviewWelcome"
                                 : !isPurchase ? "InterviewTitle"
                                 : founding    ? "FoundTitle"
                                               : "InterviewTakeover");
    screen["page"]["subtitle"].Text(founding ? founding->clubName : club ? club->_clubName : "");
    screen["page"]["wallet"].Show(isPurchase);
    // The page has no wallet before the career has begun, but a buyer must see what he can spend.
    screen["firstCoins"].Show(isPurchase && engine::Stage::ActiveScene() == ChangeScene::NameOf(SceneID::UserCreation));
    ClubBadge& badge = screen["clubBadge"].Show(club).As<ClubBadge>();
    founding ? badge.SetBadge(founding->badge, founding->kit.colors[0], founding->kit.colors[1]) : badge.SetBadge(club);
    const Club* home = founding ? nullptr : club;
    auto& speaker = screen["speaker"].As<Avatar3D>();
    speaker.SetFromSeed(club ? AvatarSeed::GetSeedForBoard(club)
                             : AvatarSeed::GetSeedForBoard(engine::Random::Below(0, kStrangers)),
                        home);
    speaker.SetBackground(Avatar3D::AvatarBackground::StadiumBox, home);
    screen["line"].Show(false)["who"].Text(club ? engine::Terms::Get("The Board") : "");
    if (!screen["club"].Show(club && !founding).IsShown()) // a club that isn't there yet has nothing to show
        return;
    screen["club"].Text(JobViews::GetStanding(*club));
    JobViews::ShowStrength(screen["strength"], *club);
    screen["withYou"].Show(!isPurchase && club != MyClub());
    JobViews::ShowBoard(screen["board"], *club);
    screen["terms"].Text(JobApplication::GetJobTitle(*club));
    JobViews::ShowPay(screen["pay"], JobOffer::At(*club, _interview->interviewType == InterviewType::AnyClub));
    const JobBudgets preview(*club, _interview->interviewType);
    const int funds = FundsOfPostAt(*club);
    screen["booked"].Term(funds >= 0                                         ? "InterviewPayBooked"
                          : Money::Sum(funds, SupportersGiftFor(*club)) >= 0 ? "InterviewPaySupporters"
                                                                             : "InterviewPayOverBudget",
                          Utils::GetFormattedCurrency(UsersPayAt(*club)));
}

void InterviewPanel::ShowTalks()
{
    TalkPanel::ShowTalks();
    const View screen = *this;
    if (!_interview->interviewingForClub)
        screen["speaker"].As<Avatar3D>().SetMood(Avatar3D::Mood::Pleased); // she bids him welcome
    const bool isPurchase = _interview->interviewType == InterviewType::PurchaseClub;
    const int price = isPurchase ? _interview->GetPrice() : 0;
    screen["terms"].Show(_interview->IsDeciding() && !isPurchase);
    screen["accept"].Style(_interview->IsDeciding() ? "deliberate" : "");
    screen["accept"].Coins(price).OffUnless(User().CanAfford(price), JobViews::WhatIsMissing(price));
}
