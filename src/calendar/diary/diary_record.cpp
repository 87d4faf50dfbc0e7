#include "calendar/diary/diary_manager.h"

DiaryManager::DiaryManager() { tacticalEffectiveness.fill(0.9f); }
