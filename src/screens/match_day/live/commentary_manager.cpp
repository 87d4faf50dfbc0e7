#include "screens/match_day/live/commentary_manager.h"

#include "engine/scene/stage.h"
#include "engine/ui/layout/theme.h"
#include "match/day/match_day_controller.h"
#include "messages/wordings.h"
#include "presentation/people/avatar.h"
#include "screens/match_day/match_look.h"
#include "world/util/utils.h"

void CommentaryManager::PanelBringIn()
{
    MatchDisplayPanel::PanelBringIn();
    _commentator.emplace(*_engine, TodaysMatch().Story());
    _listening += _commentator->Spoke.Subscribe([this](const Commentator::Line& line) { ShowCommentary(line); });
    _listening += _engine->MatchEnded_Event.Subscribe([this] { ShowCommentary({engine::Terms::Get("C_Fulltime")}); });
    View(*this)["commentator"].As<Avatar>().SetFromSeed(Utils::GetPressAvatar());
    ShowCommentary({engine::Terms::Get(Wordings::Next("LiveCommentaryBegins"))});
}

void CommentaryManager::Step()
{
    if (!_commentator)
        return;
    _commentator->Step(static_cast<float>(engine::Time::FrameSeconds()));
    _secondsToRead -= engine::Time::FrameSeconds();
    if (_secondsToRead <= 0 && _engine->IsActive())
        View(*this)["commentary"].Text("");
}

void CommentaryManager::ShowCommentary(const Commentator::Line& line)
{
    using engine::Theme;
    const View strip = *this;
    strip["commentator"].As<Avatar>().Speak(!line.text.empty());
    if (!line.text.empty())
    {
        constexpr double kSecondsToRead = 3;
        strip["commentary"].Text(line.text);
        _secondsToRead = kSecondsToRead;
    }

    const MatchKit* kit = line.team < 0 ? nullptr : &TodaysMatch().Kit(line.team);
    const Ink band = kit ? Solid(kit->color1) : Theme::Get("surface");
    const Ink words = kit ? Solid(kit->color2) : Theme::Get(line.text.empty() ? "muted" : "text");
    strip["band"].Tone(band);
    strip["commentary"].Tone(MatchLook::ReadableOn(band, words));
}
