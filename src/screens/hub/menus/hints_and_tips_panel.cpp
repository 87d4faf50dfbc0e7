#include "screens/hub/menus/hints_and_tips_panel.h"

#include "engine/ui/layout/theme.h"
#include "engine/ui/picture.h"
#include "engine/ui/text.h"
#include "screens/hub/health_look.h"
#include "squad/overview/squad_summary.h"
#include "ui/kit/view.h"

void HintsAndTipsPanel::RefreshPanel()
{
    using Verdict = std::pair<ClubHealth::Health, ClubHealth::HintType>;
    ReviewUsersSquad();
    std::vector<Verdict> verdicts;
    for (const ClubHealth::HintType type : ClubHealth::GetHintTypes())
        verdicts.emplace_back(ClubHealth::GetHealth(type), type);

    const View screen = *this;
    screen["page"]["subtitle"].Term("HintsGoodOfAll",
                                    std::ranges::count(verdicts, ClubHealth::Health::Good, &Verdict::first),
                                    std::ssize(verdicts));
    screen["hints"].Rows(verdicts, [](View card, const Verdict& verdict) {
        const auto [health, type] = verdict;
        const HealthLook& look = HealthLook::Of(health);
        card.Text(ClubHealth::GetTitle(type));
        card["verdict"].Term(look.term).Icon(look.icon).Style(look.style);
        card["advice"].Text(ClubHealth::GetHealthText(type, health));
    });
}

bool HintsAndTipsPanel::GetRandomTip(engine::Picture& ratingImage, engine::Text& ratingText)
{
    const std::optional<ClubHealth::HintType> type = ClubHealth::GetRandomTip();
    if (!type)
        return false;
    const ClubHealth::Health health = ClubHealth::GetHealth(*type);
    ratingImage.SetImage(health == ClubHealth::Health::Poor ? "icons/alert" : "icons/idea");
    ratingImage.SetColor(engine::Theme::Get(HealthLook::Of(health).style));
    ratingText.SetText(ClubHealth::GetHealthText(*type, health));
    return true;
}
