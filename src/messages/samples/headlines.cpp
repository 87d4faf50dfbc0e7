#include "messages/samples/samples.h"

#include "competitions/leagues/league.h"
#include "engine/core/random.h"
#include "messages/paper/story.h"
#include "squad/squad_controller.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/fixture.h"
#include "world/records/player.h"
#include "world/records/staff.h"

NewspaperData samples::HeadlineOf(NewsPaperHeadline kind, const Fixture& match, bool isOtherStory)
{
    using enum NewsPaperHeadline;
    Club &us = *MyClub(), &them = *match._awayTeam;
    const int player = us._squadController->GetCaptain()->_pID;
    const int staff = them.GetStaffMember(StaffType::Manager)->_staffID;
    const auto with = [&](int first, int second = -1, int third = -1, std::string text = {}) {
        return NewspaperData{kind, first, second, third, text, 0, us._currentLeague->_compID};
    };
    const auto isAmong = [=](std::initializer_list<NewsPaperHeadline> kinds) {
        return std::ranges::count(kinds, kind) > 0;
    };

    if ((kind >= Win && kind <= Loss) || (kind >= WinvBigTeam && kind <= LosevSmallTeam))
        return with(them._clubID, kind == Win && isOtherStory ? player : -1, match._gameID, us.GetGroundName());
    if (isAmong({NewsHeadlineScoreWin, NewsHeadlineScoreLose, ManNotHappyWithWin}))
        return with(match._gameID, player);
    if (isAmong({ManagerAdmitsRelegationFears, HasManagerLostDressingRoom}))
        return with(isOtherStory ? staff : -1);
    if (isAmong({PersonOneMoreYear, PersonRetires}))
        return isOtherStory ? with(staff, -1, 7) : with(-1, player, 7);
    if (isAmong({ManagerAdmitsWeInDogFight, GoodCulture, PoorCulture, MajorSponsorshipDeal}))
        return with(kind == MajorSponsorshipDeal ? 0 : -1);
    if (kind == ContractNewDealYou)
        return with(isOtherStory ? 0 : 3); // years
    if (isAmong({YouAppointed, YouAppointedNeg, WinlessRun, UnbeatenRun, WinStreak, FansInv, UpgradeAnnounced}))
        return with(4);
    if (kind == TournamentWin)
        return with(player, static_cast<int>(Country::Spain), static_cast<int>(Country::Italy), "World Cup");
    if (kind == Prediction)
        return with(us._clubID, engine::Random::Between(1, 24));
    const int second = isAmong({BigSigning, MajorRenewalStaff, MajorRenewalPlayer}) ? 3 : them._clubID;
    const auto photo = paper::RowOf(kind)->photo;
    return with(photo == paper::OfPlayer1                            ? player
                : photo == paper::OfStaff1 || kind == InterimManager ? staff
                                                                     : them._clubID,
                second);
}
