#pragma once

#include "screens/business/business_panel.h"

#include <memory>

class Mail;

/// Who comes to a home match, and what he leaves behind.
class MatchdayRevenuePanel : public BusinessPanel
{
protected:
    void Fill(View screen, Club& club) override;
};

/// One setting makes the price of both kinds of ticket. The pop-up shows what a change would do before it is made.
class SetTicketPricePopUp : public BasePanel
{
public:
    enum class TicketType { StandardTicket = 0, SeasonTicket = 1 };

    void Bind(engine::Binder& layout) override;
    /// The mail that asked for the price goes once it is set.
    void ShowTicketPricePopUp(TicketType forTicketType, Mail* ticketMail);

private:
    int ChosenPrice() const;
    void UpdateTicketPriceText();
    void OnSetTicketPrice();

    TicketType ticketType{};
    std::weak_ptr<Mail> seasonTicketMail;
};
