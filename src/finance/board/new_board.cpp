#include "finance/board/new_board.h"

#include "engine/core/random.h"
#include "finance/club_post.h"
#include "finance/finance_controller.h"
#include "messages/letter.h"
#include "messages/newspaper.h"
#include "messages/newspaper_headline.h"
#include "squad/morale/user_morale_data.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>

using engine::Random;

namespace
{
std::int8_t DrawStep(int lowest, int highest) { return static_cast<std::int8_t>(Random::Between(lowest, highest)); }

/// Patient boards are mostly followed by impatient ones, and the other way round.
std::int8_t DrawBoardStyle(std::int8_t oldStyle)
{
    const int luck = Random::Between(1, 100);
    if (oldStyle == 1 || oldStyle == 2)
        return luck <= 35 ? 4 : luck <= 70 ? 5 : luck <= 80 ? 1 : luck <= 90 ? 2 : 3;
    if (oldStyle == 4 || oldStyle == 5)
        return luck <= 34 ? 2 : 1;
    return oldStyle == 3 ? DrawStep(1, 5) : oldStyle;
}

/// New owners clear the debts, and rich ones make the club rich.
void BuyComputerClub(Club& club, bool isRichBuyer)
{
    FinanceController& accounts = *club._financeController;
    const float thresholds = isRichBuyer ? Random::Real(3.05f, 3.5f) : Random::Real(0, 3);
    const int wanted = Utils::RoundFigure(thresholds * accounts.GetThreshold());
    if (const int investment = Utils::RoundFigure(std::max(Money::Less(wanted, accounts._balance), 0)))
        accounts.NewBoardInvestment(investment);
    club._boardType = DrawStep(1, 5);
}

/// Measured by the season's transfer budget; the smaller the club, the bigger the leap.
int DrawInvestment(const Club& club)
{
    const int budget = club._financeController->_initialTransferBudget;
    if (club._tier > 2)
        return Utils::RoundFigure(Money::Times(budget, Random::Between(2, 4)));
    return Utils::RoundFigure(Money::Times(budget / 4, club._tier == 1 ? 2 : Random::Between(3, 5)));
}

/// The more loyal the new board, the likelier that it brings money.
void MeetNewOwners(Club& club)
{
    FinanceController& accounts = *club._financeController;
    Letter{.kind = MailType::NewBoardInstalledAtClub, .expiry = 14}.Send();
    User().userMoraleData.boardConfidenceInYou = 75 - 5.0f * club._boardStyle;
    if (const int meanness = Random::Between(0, 2 * club._boardStyle + 3); meanness <= 4)
    {
        const int investment = DrawInvestment(club);
        accounts.NewBoardInvestment(investment);
        TellUser(&club, TickerTapePanelType::NewBoardInvestment, 1, investment);
        club._boardType = DrawStep(3, 5);
    }
    else if (meanness <= 8)
    {
        TellUser(&club, TickerTapePanelType::NewBoardNoInvestment, 1);
        club._boardType = DrawStep(1, 3);
    }
    else
    {
        TellUser(&club, TickerTapePanelType::NewBoardReducedInvestment, 1, accounts.NewBoardInvestmentReduction());
        club._boardType = DrawStep(1, 2);
    }
}
}

void SetupNewBoard(Club& club, int financialHealthTarget)
{
    RUDUser& user = User();
    if (user.userMessageData.BoardTakenOver)
        return;
    Newspaper::SetPendingNewspaper(NewsPaperHeadline::NewBoard, club._clubID, {}, -1, -1, 1);
    club._boardStyle = DrawBoardStyle(club._boardStyle);
    if (&club != MyClub())
        return BuyComputerClub(club, financialHealthTarget == 1);

    user.userMessageData.BoardTakenOver = true;
    const bool mayStay = user.GetRemainingContractYears() > 0 || user.GetTimeInCurrentJob() < 120 ||
                         user.userMoraleData.boardConfidenceInYou > 8 * club._boardStyle + 25;
    if (mayStay)
        MeetNewOwners(club);
    else
        TellUser(&club, TickerTapePanelType::NewBoardWantsNewDirector, 1);
}
