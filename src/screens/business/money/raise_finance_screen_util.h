#pragma once

#include "screens/business/business_panel.h"

/// New money for the club: investors for those who answer to a board, the bank and his own pocket for a chairman.
class RaiseFinanceScreenUtil : public BusinessPanel
{
protected:
    void Fill(View screen, Club& club) override;
};
