#include "messages/paper/front_page.h"

#include "engine/core/log.h"
#include "engine/core/random.h"
#include "engine/text/terms.h"
#include "engine/text/text_util.h"
#include "messages/newspaper.h"
#include "messages/paper/story.h"
#include "messages/wordings.h"
#include "squad/morale/morale_manager.h"
#include "squad/morale/user_morale_data.h"
#include "squad/squad_controller.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

namespace
{
std::string SetLine(paper::Line line, const paper::Story& story)
{
    if (line.choose)
        return SetLine(line.choose(story), story);
    dialogue::Values values;
    for (const paper::Word word : line.words)
        if (word)
            values.emplace_back(word(story));
    const std::string words = Utils::FormatSafely(engine::Terms::Get(Wordings::Next(line.term)), values);
    return engine::UpperCase(engine::FirstCharacter(words)) + engine::Characters(words, 1);
}

/// A part of the page that can't be made stays empty.
template <class Make>
auto OrBlank(const paper::Story& story, Make make) -> decltype(make())
{
    try
    {
        return make();
    }
    catch (const dialogue::Passed&)
    {
    }
    catch (const std::exception& error)
    {
        engine::Log::Error("Newspaper {}, Exception - {}", static_cast<int>(story.PendingNewsPaperHeadline),
                           error.what());
    }
    return {};
}
}

FrontPage FrontPage::Of(const NewspaperData& headlineData)
{
    FrontPage page;
    page.headlineData = headlineData;
    const paper::Row* row = paper::RowOf(headlineData.PendingNewsPaperHeadline);
    if (!row || (!MyClub() && !Newspaper::CanShowWithNoClub(row->kind)))
        return page;
    const paper::Story story = {headlineData, engine::Random::Below(0, 3)};
    page.headline = OrBlank(story, [&] { return SetLine(row->headline, story); });
    page.subHeading = OrBlank(story, [&] { return SetLine(row->subHeading, story); });
    page.scene = row->scene;
    page.photo = OrBlank(story, [&] { return row->photo(story); });
    page.photo.fortune = row->fortune;
    return page;
}

void FrontPage::OnDismissHeadline() const
{
    using enum NewsPaperHeadline;
    Club* club = MyClub();
    if (!club)
        return;
    const auto moveSubject = [this](float morale) {
        if (photo.player && photo.player->GetClub())
            MoraleManager::AdjustPlayersMorale(photo.player, morale);
    };
    const auto moveEverybody = [club](float morale) {
        MoraleManager::AdjustAllPlayersMoraleByPercentage(club, morale);
        MoraleManager::AdjustAllStaffMoraleByPercentage(club, morale);
    };
    switch (headlineData.PendingNewsPaperHeadline)
    {
    case NewManagerAppointment1:
        if (Newspaper::CanShowHeadlineToday(Squadnotgoodenough))
            Newspaper::SetPendingNewspaper(Squadnotgoodenough, -1, {}, -1, -1, 2);
        return;
    case FansWantYouSacked:
        return User().userMoraleData.AdjustBoardConfidenceInYou(-1);
    case FansTurnOn:
        moveSubject(-3);
        return MoraleManager::UpdateFansConfidenceInManager(-2);
    case NewStadiumPlanned:
        moveEverybody(4);
        MoraleManager::UpdateFansConfidenceInYou(5);
        return MoraleManager::UpdateBoardConfidenceInYou(5);
    case CriticisesTeammates:
        return moveEverybody(-4);
    case PlayersPraiseManager:
        MoraleManager::AdjustStaffMoraleByPercentage(club, StaffType::Manager, 3);
        return MoraleManager::UpdateBoardConfidenceInManager(2);
    case ManagerPraisesImpressive:
        return moveSubject(3);
    case FansUnhappyWithLazy:
        return moveSubject(-2);
    case SlamsHisPlayersForLackOfEffort:
        for (Player* player : club->_squadController->GetPlayers())
            if (player->_personality < 50)
                MoraleManager::AdjustPlayersMorale(player, -3);
        return;
    default:
        return;
    }
}
