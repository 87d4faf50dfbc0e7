#include "screens/match_day/press/pre_match_press_panel.h"

#include "engine/text/terms.h"
#include "presentation/emblems/club_badge.h"
#include "presentation/emblems/sponsor_logo.h"
#include "presentation/highlights/highlight_viewer.h"
#include "screens/match_day/widgets/match_score.h"
#include "screens/match_day/widgets/user_standing.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/util/utils.h"

static constexpr float kTimeToSeeEffect = 1.5f;

bool PreMatchPress_Panel::ShowPressConference()
{
    MatchDay_Controller& day = TodaysMatch();
    if (!MyClub() || !_conference.emplace(day.GetFixture(), *MyClub()).ShowPressConference())
        return false;
    HighlightViewer::Get().StartIdle(true);
    BringIn();
    const View screen = *this;
    screen["page"]["subtitle"].Term("PressBefore", day.GetClub(0)._clubName, day.GetClub(1)._clubName);
    screen.As<MatchScore>().Refresh();
    screen["effect"].Show(false);
    Figure().SetFromSeed(Utils::GetPressAvatar());
    SetupAdBoard();
    StartRoutine(Hold());
    return true;
}

void PreMatchPress_Panel::SetupAdBoard() const
{
    constexpr int kRows = 4, kPlacesInARow = 4;
    const Club& hosts = TodaysMatch().GetClub(0);
    const MatchDayPrePressConference::AdBoard board = _conference->SetupAdBoard();
    const View stage = View(*this)["stage"].Tone(Utils::HexToColor(hosts._color1));
    stage["wall"].Repeat(kRows, [&](View row, int line) {
        row.Repeat(kPlacesInARow, [&](View place, int across) {
            const bool isBadge = (line + across) % 2 == 0;
            place["badge"].Show(isBadge).As<ClubBadge>().SetBadge(&hosts);
            place["sponsor"].Show(!isBadge).As<SponsorLogo>().SetSponsor(line % 2 == 0 ? board.shirtSponsor
                                                                                       : board.kitSponsor);
        });
    });
}

engine::Routine PreMatchPress_Panel::Hold()
{
    constexpr float kBeat = 0.5f;
    const bool mayRefuse = MatchDayPrePressConference::MayRefuse();
    Offer({});
    co_await Pause(kBeat);
    if (mayRefuse)
        Offer({engine::Terms::Get("BtnYes"), engine::Terms::Get("BtnNo")});
    co_await Say(_conference->GetIntroText());
    if (mayRefuse)
        co_await AwaitAnswer();
    else
        co_await Pause(kBeat);
    if (mayRefuse && _answer != 0)
    {
        MatchDayPrePressConference::Refuse();
        Figure().SetMood(Avatar3D::Mood::Cross);
    }
    else
        co_await PutQuestion();
    co_await Pause(kBeat);
    Continue();
}

engine::Routine PreMatchPress_Panel::PutQuestion()
{
    MatchDayPrePressConference& conference = *_conference;
    Figure().SetMood(Avatar3D::Mood::Neutral);
    Offer({conference.GetPositiveBtnText(), conference.GetNegativeBtnText(), conference.GetNeutralBtnText()});
    co_await Say(conference.GetQuestionText());
    co_await AwaitAnswer();
    const UserStanding before = UserStanding::Now();
    if (_answer == 0)
        conference.OnPositiveResponse();
    else if (_answer == 1)
        conference.OnNegativeResponse();
    else
        conference.OnNeutralResponse();
    Figure().SetMood(Avatar3D::MoodAfter(1 - _answer));
    co_await Say(conference.GetFinishText());
    if (before.ShowChanges(View(*this)["effect"]))
        co_await Pause(kTimeToSeeEffect);
}
