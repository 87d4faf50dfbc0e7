#pragma once

#include "finance/finance_controller.h"
#include "goals/store_manager.h"

#include <optional>

enum class DiaryEvent;

/// The day that a purchase books in the diary.
std::optional<DiaryEvent> CampOf(StoreManager::PurchaseID kind);
/// The investor whom a purchase brings to the club.
std::optional<FinanceController::InvestmentType> InvestmentOf(StoreManager::PurchaseID kind);
/// What specialists ask for injuries that would take so many days to heal.
int RehabPrice(int days);
