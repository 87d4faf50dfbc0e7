#include "screens/transfers/talks/negotiation_pop_up.h"

#include "engine/text/terms.h"
#include "presentation/emblems/club_badge.h"
#include "presentation/people/avatar.h"
#include "ui/kit/input/stepper.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/util/utils.h"

void ShowDealFor(View screen, const char* title, const Player& player)
{
    screen["talks"]["title"].Term(title, player._playerName);
    screen["talks"]["subtitle"].Term(player.GetClub() ? "TalksAgeAndWorth" : "TalksAgeAndFree",
                                     Player::GetExactRoleString(player._position), player.GetAge(),
                                     Cash(player.GetGenericPlayerValuation()));
    screen["face"].As<Avatar>().SetFromPlayer(&player);
    screen["rating"].Value(player.GetRoundedOverallRating());
}

void ShowNegotiator(View screen, const Speaker& speaker)
{
    constexpr engine::Color kAgentsOffice = {0.45f, 0.5f, 0.62f, 1};
    Club* club = speaker.club;
    const int seed = speaker.manager ? speaker.manager->_avatarID
                     : club          ? AvatarSeed::GetSeedForBoard(club)
                                     : Utils::GetAgentAvatar(static_cast<PlayStyle>(speaker.agent + 1), false);
    screen["speaker"].As<Avatar3D>().SetFromSeed(seed, club);
    club ? screen["stage"].Tone(Utils::HexToColor(club->_color1)) : screen["stage"].Tone(kAgentsOffice);

    screen["table"]["name"].Text(speaker.name.empty() ? engine::Terms::Get("Board_of_Directors") : speaker.name);
    screen["table"]["role"].Text(club ? club->_clubName : engine::Terms::Get("Agent"));
    screen["table"]["badge"].Show(club).As<ClubBadge>().SetBadge(club);
}

void ForwardSteps(View stepper, std::function<void(bool goingUp)> step)
{
    stepper.As<kit::Stepper>().LeaveStepsTo(std::move(step));
}

void ShowFigure(View stepper, const Stepper& figure, std::string words, bool isAdjustable)
{
    stepper.As<kit::Stepper>().SetWords([words = std::move(words)](int) { return words; });
    stepper.Range(std::min(figure.lowest, figure.amount), std::max(figure.highest, figure.amount)).Value(figure.amount);
    stepper["less"].Show(isAdjustable);
    stepper["more"].Show(isAdjustable);
}
