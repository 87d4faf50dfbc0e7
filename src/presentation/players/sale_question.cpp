#include "presentation/players/sale_question.h"

#include "squad/spoken_name.h"
#include "transfers/deals/talks.h"
#include "ui/kit/pages/confirmation.h"

void AskBeforeSale(const Player& player, std::function<void()> sell)
{
    Confirmation::Ask("Sell Player", Sentence{"SaleIsFinal", {SpokenName(player)}}.Text(), "Sell Player",
                      std::move(sell));
}
