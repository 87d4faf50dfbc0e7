#include "screens/competitions/diary/diary_add_remove_event_pop_up.h"

#include "calendar/diary/journeys.h"
#include "competitions/competition_manager.h"
#include "engine/core/numbers.h"
#include "goals/store_manager.h"
#include "presentation/competitions/diary_day.h"
#include "presentation/emblems/competition_badge.h"
#include "screens/competitions/diary/diary_panel.h"
#include "screens/competitions/diary/friendly_team_select.h"
#include "show/goals.h"
#include "show/hub.h"
#include "ui/kit/pages/toast.h"
#include "ui/panels/panel_manager.h"
#include "world/my_club.h"
#include "world/user/rud_user.h"
#include "world/util/date_label.h"
#include "world/util/utils.h"

struct DiaryAddRemoveEventPopUp::Offer
{
    struct Effect
    {
        const char* term;
        float change;
    };

    std::string name, caption = {}, picture = {};
    std::vector<Effect> effects = {};
    const char* deed = "DiaryAdd";
    int coins = 0;
    std::function<void()> take = {};

    static Offer OfEvent(DiaryEvent event);
    static Offer OfTravel(DiarySession travel);
    Offer To(const char* term, int price, std::function<void()> action) const
    {
        return {name, caption, picture, effects, term, price, std::move(action)};
    }
    void ShowIn(View card) const;
};

DiaryAddRemoveEventPopUp::Offer DiaryAddRemoveEventPopUp::Offer::OfEvent(DiaryEvent event)
{
    const int days = DiaryManager::GetActivityDuration(event);
    const char* morale = event == DiaryEvent::staffBreak        ? "DiaryStaffMoraleUpTo"
                         : event == DiaryEvent::managerAwayTrip ? "DiaryManagerMoraleUpTo"
                                                                : "DiaryMoraleUpTo";
    return {DiaryManager::GetEventStr(event),
            Utils::StringFormat(engine::Terms::Get(days == 1 ? "DiaryEventOneDay" : "DiaryEventDays"), days,
                                Utils::GetFormattedCurrency(DiaryManager::GetActivityCostToClub(event, 0))),
            engine::FormatText("diary/{0}", event),
            {{"DiaryFitness", static_cast<float>(DiaryManager::GetFitnessChange(event))},
             {"DiarySharpness", DiaryManager::GetSharpnessChange(event)},
             {morale, static_cast<float>(DiaryManager::GetMoraleChange(event))}, // as far as they can be cheered up
             {"DiaryBehaviour", static_cast<float>(DiaryManager::GetBehaviourChange(event))}}};
}

DiaryAddRemoveEventPopUp::Offer DiaryAddRemoveEventPopUp::Offer::OfTravel(DiarySession travel)
{
    const SessionEffect effect = DiaryManager::GetSessionEffect(travel);
    return {.name = DiaryManager::GetDiarySessionDetails(travel),
            .effects = {{"DiaryFitness", FitnessFromJourney(travel)},
                        {"DiaryMorale", effect.morale},
                        {"DiarySharpness", effect.sharpness}}};
}

void DiaryAddRemoveEventPopUp::Offer::ShowIn(View card) const
{
    card.Text(name);
    card["caption"].Text(caption);
    card["picture"].Image(picture);
    std::vector<Effect> felt = effects;
    std::erase_if(felt, [](const Effect& effect) { return engine::Truncate(effect.change) == 0; });
    card["effects"].Show(!felt.empty()).Rows(felt, [](View tag, const Effect& effect) {
        const int change = engine::Truncate(effect.change);
        tag.Term(effect.term, (change > 0 ? "+" : "") + std::to_string(change)).Style(change > 0 ? "good" : "bad");
    });
    card["take"].Show(take != nullptr).Term(deed).Coins(coins);
}

DiaryAddRemoveEventPopUp::Offer DiaryAddRemoveEventPopUp::FriendlyOffer(DiaryPlan& plan, const char* deed) const
{
    const char* caption = plan.IsFriendlyFixed(_day) ? "DiaryFriendlyFixed" : "DiaryFriendlyFee";
    return Offer{engine::Terms::Get("Friendly"), engine::Terms::Get(caption),
                 CompetitionBadge::ImageOf(CompetitionID::Friendly)}
        .To(deed, 0, [&plan, day = _day] { PanelManager::Get<FriendlyTeamSelect>()->SetGameDate(plan, day); });
}

std::vector<DiaryAddRemoveEventPopUp::Offer> DiaryAddRemoveEventPopUp::OffersInPlan(DiaryPlan& plan)
{
    const Date day = _day;
    const DiaryEntry& entry = plan.On(day);
    Date begun = day; // a later day of an event stands for its first
    while (plan.On(begun).RunningEvent() != DiaryEvent::none && !plan.On(begun).IsPaidEvent() && begun.Day() > 1)
        begun = begun.AddDays(-1);
    const auto clear = [&plan, begun] { plan.OnClearEvent(begun); };
    if (plan.On(begun).IsPaidEvent())
        return {Offer::OfEvent(entry.RunningEvent()).To("DiaryRemove", 0, clear)};

    std::vector<Offer> offers;
    if (entry.todaysEvent == DiaryEvent::friendly)
    {
        offers.push_back(FriendlyOffer(plan, "DiaryChangeOpponent"));
        if (!plan.IsFriendlyFixed(day))
            offers.push_back(Offer{engine::Terms::Get("DiaryNoFriendly"), engine::Terms::Get("DiaryNoFriendlyHint")}.To(
                "DiaryCallOff", 0, clear));
    }
    if (entry.IsTravelDay())
    {
        const bool upgrades = !entry.TravelsFirstClass();
        offers.push_back(Offer::OfTravel(entry.GetTravel()));
        offers.back().caption = engine::Terms::Get("DiaryAsPlanned");
        offers.push_back(Offer::OfTravel(entry.GetTravel(upgrades))
                             .To(upgrades ? "DiaryUpgrade" : "DiaryDowngrade",
                                 upgrades ? DiaryManager::GetUpgradeTravelCost(entry.GetTravel()) : 0,
                                 [&plan, day, upgrades] { plan.SetTravel(day, upgrades); }));
    }
    for (const DiaryEvent event : plan.GetPotentialEvents(day))
        if (event == DiaryEvent::friendly)
            offers.insert(offers.begin(), FriendlyOffer(plan, "DiaryChooseOpponent"));
        else
            offers.push_back(Offer::OfEvent(event).To("DiaryAdd", DiaryManager::GetActivityIAPCost(event, 0, true),
                                                      [&plan, day, event] { plan.OnSetEvent(day, event); }));
    return offers;
}

std::vector<DiaryAddRemoveEventPopUp::Offer> DiaryAddRemoveEventPopUp::OffersForToday(bool withDayOff)
{
    std::vector<Offer> offers;
    if (withDayOff)
        offers.push_back(
            Offer{engine::Terms::Get("DayOff"), engine::Terms::Get("DiaryDayOffHint")}.To("DiaryGiveDayOff", 0, [this] {
                GoHome();
                User().diary.GiveSquadDayOff();
            }));
    for (const DiaryEvent event : User().diary.GetBoostsForToday())
        offers.push_back(Offer::OfEvent(event).To("DiaryBookNow", DiaryManager::GetActivityIAPCost(event, 0, false),
                                                  [this, event] { OnQuickAddEvent(event); }));
    return offers;
}

/// For the same trips, unless the user has very many coins.
static bool IsShopCheaper(const std::vector<DiaryEvent>& offered, bool isPlanned)
{
    constexpr DiaryEvent kCamp = DiaryEvent::squadMoraleCamp;
    return std::ranges::count(offered, kCamp) > 0 && StoreManager::GetBasePrice(StoreManager::PurchaseID::MoraleCamp) <
                                                         DiaryManager::GetActivityIAPCost(kCamp, 0, isPlanned);
}

void DiaryAddRemoveEventPopUp::SetupOptions(DiaryPanel& diary, Date day, bool quickAdd, bool withDayOff)
{
    _day = day;
    _quickAdd = quickAdd;
    const View screen = *this;
    const DiaryEntry entry = diary.EntryOn(day).value_or(DiaryEntry());
    const Fixture* match = diary.MatchOn(day);
    const std::string what = ShowDiaryDay(screen["sign"], &entry, match);
    screen["sign"].Show(!what.empty());
    screen["sheet"]["title"].Text(DateLabel(day, "dddd d MMMM"));
    screen["sheet"]["subtitle"].Text(match ? what + " · " + CompetitionManager::GetCompetitionName(match->_compID)
                                           : what);
    screen["sheet"]["body"].ScrollTo(0);
    screen["break"].Show(CompetitionManager::IsInternationalBreak(day, false));

    DiaryPlan* plan = diary.PlanFor(day);
    const std::vector<Offer> offers = plan       ? OffersInPlan(*plan)
                                      : quickAdd ? OffersForToday(withDayOff)
                                                 : std::vector<Offer>();
    screen.Mark("many", offers.size() > 2).Mark("buying", quickAdd);
    const std::vector<DiaryEvent> events = plan       ? plan->GetPotentialEvents(day)
                                           : quickAdd ? User().diary.GetBoostsForToday()
                                                      : std::vector<DiaryEvent>();
    const bool isRestBetter =
        entry.todaysEvent == DiaryEvent::recovery && std::ranges::count(events, DiaryEvent::spaDay);
    const std::string why =
        offers.empty()
            ? engine::Terms::Get(!plan   ? "CalText"
                                 : match ? "DiaryMatchDay"
                                         : "DiaryNoRoom")
            : engine::Terms::Join(isRestBetter ? engine::Terms::Get("DiaryRestIsBetter") : "",
                                  IsShopCheaper(events, plan) ? engine::Terms::Get("DiaryCheaperAsBoost") : "");
    screen["why"].Show(!why.empty()).Text(why);
    screen["offers"].Rows(offers, [this](View card, const Offer& offer) {
        offer.ShowIn(card);
        card["take"].OnClick([this, take = offer.take] {
            if (!IsShown())
                return;
            if (!_quickAdd)
                Dismiss();
            take();
        });
    });
    BringIn();
}

void DiaryAddRemoveEventPopUp::OnQuickAddEvent(DiaryEvent event)
{
    if (!User().diary.BuyBoost(event))
        return Show::BuyCoins(CoinPopUpReason::NotEnoughCoins);
    GoHome();
    Toast::Show(Utils::StringFormat(engine::Terms::Get("DiaryBooked"), DiaryManager::GetEventStr(event)));
}

void DiaryAddRemoveEventPopUp::GoHome()
{
    Dismiss();
    PanelManager::Get<DiaryPanel>()->Dismiss();
    Show::HomeScreen();
}

void DiaryAddRemoveEventPopUp::GoBack() { _quickAdd ? GoHome() : Dismiss(); }
