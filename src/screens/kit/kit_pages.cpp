#include "screens/kit/kit_pages.h"

#include "engine/ui/layout/theme.h"
#include "ui/kit/figures/sketch.h"
#include "ui/panels/panel_manager.h"
#include "world/util/utils.h"

using engine::Terms;

void KitPage::Bind(engine::Binder& layout)
{
    BasePanel::Bind(layout);
    layout.On("Open", [](int page) { Open(page); });
    Fill(*this, layout);
}

void KitPage::BringIn(bool calledByManager)
{
    BasePanel::BringIn(calledByManager);
    engine::Theme::ResetAccent();
}

void KitPage::Open(int page)
{
    constexpr std::array kPages = {"KitHome",         "KitSquad", "KitInbox", "KitPlayer",
                                   "KitConversation", "KitOffer", "KitMatch", "KitQuestion"};
    if (BasePanel* panel = PanelManager::GetPanelByName(kPages.at(page)))
        panel->BringIn();
}

static void ShowSides(View screen)
{
    screen["home"].Text(MadeUp::ClubName(0));
    screen["away"].Text(MadeUp::ClubName(1));
    MadeUp::ShowBadge(screen["homeBadge"], 0);
    MadeUp::ShowBadge(screen["awayBadge"], 1);
}

void KitHome::Fill(View screen, engine::Binder&)
{
    screen["page"]["title"].Text(MadeUp::ClubName(0));
    screen["page"]["subtitle"].Term("KitFridayOctober");
    screen["places"].Choose(0)["inbox"].Value(3);
    MadeUp::ShowBadge(screen["own"], 0);
    ShowSides(screen);
    screen["day"].Term("KitSaturdayOctober");
    screen["homeForm"].Form("WDWLW");
    screen["awayForm"].Form("WWLDW");

    using Line = std::pair<const char*, const char*>;
    const Line mails[] = {{"KitPhysiotherapist", "KitKOdanneOutFor"},
                          {"KitChiefScout", "KitReportOnSBenharo"},
                          {"KitTheBoard", "KitPleasedWithRecentResults"}};
    screen["unread"].Term("KitUnread", 3);
    screen["mails"].Rows(mails, [](View row, const Line& mail, int index) {
        row.Term(mail.first)["caption"].Term(mail.second);
        MadeUp::ShowOfficial(row["face"], index + 3);
    });
    MadeUp::ShowLeague(screen["league"], 5);
    screen["condition"].Bars({{"KitFitness", 88}, {"KitSharpness", 74}});
    screen["morale"].Value(80);
    screen["trend"].Value(1);
    screen["confidence"].Repeat(2, [](View row, int index) {
        row.Term(index == 0 ? "KitTheBoard" : "KitFans")["caption"].Term(index == 0 ? "Happy" : "Okay");
        row["rating"].Value(index == 0 ? 78 : 66);
        index == 0 ? MadeUp::ShowOfficial(row["face"], 5) : MadeUp::ShowFootballer(row["face"], 20);
    });
    screen["finances"].Facts({{"KitAvailableFunds", "£6,400,000"}, {"KitFanBase", "48,200"}});
}

void KitSquad::Fill(View screen, engine::Binder& layout)
{
    const auto chooseColumns = [screen](int set) {
        screen["players"].Mode(set == 0 ? "condition" : "contract");
        screen["columns"].Choose(set);
        screen["folded"].Choose(set);
    };
    layout.On("Columns", chooseColumns);
    layout.On("Sort", [this] {
        _bestFirst = !_bestFirst;
        ShowPlayers(_count);
    });
    chooseColumns(0);
    screen["page"]["subtitle"].Text(MadeUp::ClubName(0));
    screen["brief"].Facts({{"KitBestEleven", 76}, {"KitAvailable", 22}, {"KitWeeklyWages", "£412,000"}});
    screen["roles"].Points({{3, "GK", "3"}, {8, "DEF", "8"}, {8, "MID", "8"}, {5, "FWD", "5"}});
    screen["availability"].Facts({{"KitInjured", 1},
                                  {"KitSuspended", 1},
                                  {"KitSquadValue", "£96m"},
                                  {"KitWeeklyWages", "£412,000"},
                                  {"KitContractsExpiring", 3}});
    ShowPlayers(24);
}

void KitSquad::ShowPlayers(int count)
{
    std::vector<MadeUp::Footballer> players = MadeUp::Footballers(_count = count);
    if (!_bestFirst)
        std::ranges::stable_sort(players, {}, &MadeUp::Footballer::rating);
    View(*this)["players"]
        .SortedBy("byRating", _bestFirst)
        .Rows(players, [](View row, const MadeUp::Footballer& player) {
            const bool isInjured = player.fitness < 50;
            row.OnClick([] { Open(3); });
            row["name"].Text(player.name);
            row["about"].Term(isInjured ? "KitInjured" : "KitFirstTeam").Style(isInjured ? "bad" : "");
            row["position"].Text(player.position).Tone(MadeUp::PositionColour(player));
            row["age"].Text(player.age);
            row["fitness"].Value(player.fitness);
            row["sharpness"].Value(player.sharpness);
            row["morale"].Value(player.morale);
            row["trend"].Value(player.morale / 20 - 3);
            row["wage"].Money(player.rating * 250);
            row["ends"].Text(2027 + player.age % 4);
            row["rating"].Value(player.rating);
            MadeUp::ShowFootballer(row["face"], player.face);
        });
}

void KitInbox::Fill(View screen, engine::Binder& layout)
{
    _letters = {{"KitDunmarrow", "KitOfferForLNakasumi", 0, false},
                {"KitPhysiotherapist", "KitKOdanneOutFor", 3, false},
                {"KitChiefScout", "KitReportOnSBenharo", 4, false}};
    for (int week = 0; week < 4; ++week)
        _letters.insert(_letters.end(), {{"KitTheBoard", "KitPleasedWithRecentResults", 5, true},
                                         {"KitAssistantManager", "KitThisWeeksTrainingReport", 7, true}});
    _open = _letters.front();
    layout.On("Clear", [this] {
        std::erase_if(_letters, std::mem_fn(&Letter::isRead));
        Refresh();
    });
    screen["player"].Text("L. Nakasumi")["caption"].Term("KitYears", "LW", 22);
    screen["rating"].Value(75);
    screen["figures"].Facts({{"KitValue", "£3m"}, {"KitWeeklyWage", "£14,000"}, {"KitContractEnds", 2029}});
    MadeUp::ShowFootballer(screen["playerFace"], 4);
    Refresh();
}

void KitInbox::Refresh()
{
    const View screen = *this;
    screen["page"]["subtitle"].Term("KitUnread", std::ranges::count(_letters, false, &Letter::isRead));
    screen["subject"].Term(_open.subject);
    screen["sender"].Term(_open.from)["caption"].Term("KitFridayOctober");
    MadeUp::ShowOfficial(screen["senderFace"], _open.face);
    screen["mails"].Rows(_letters, [this, screen](View row, const Letter& letter, int index) {
        row.Term(letter.from).Mark("read", letter.isRead).Mark("chosen", letter.face == _open.face && index < 5);
        row["caption"].Term(letter.subject);
        row["date"].Term("KitOct", 15 - index);
        row["urgent"].Show(letter.face == 0);
        row["unread"].Show(!letter.isRead);
        MadeUp::ShowOfficial(row["face"], letter.face);
        row.OnClick([this, screen, index] {
            _letters[index].isRead = true;
            _open = _letters[index];
            screen["inbox"].Mark("open");
            Refresh();
        });
    });
}

void KitPlayer::Fill(View screen, engine::Binder&)
{
    screen["page"]["subtitle"].Text(MadeUp::ClubName(2));
    screen["stage"].Tone(MadeUp::ClubColour(2));
    MadeUp::ShowFootballer(screen["face"], 13, 2);
    MadeUp::ShowBadge(screen["badge"], 2);
    screen["name"].Text("S. Benharo");
    screen["role"].Term("KitRightWinger");
    screen["rating"].Value(81);
    screen["identity"].Text("S. Benharo").Style("heading")["caption"].Term("KitRightWinger");
    screen["bigRating"].Value(81);
    screen["body"].Facts({{"KitAge", 23}, {"KitHeight", "178 cm"}, {"KitWeight", "72 kg"}});
    screen["positions"].Repeat(3, [](View marker, int index) {
        marker.Text(std::array{"RW", "RM", "LW"}[index])
            .At(index == 1 ? 0.58f : 0.84f, index == 2 ? 0.15f : 0.85f)
            .Mark("chosen", index == 0);
    });
    screen["attributes"].Bars({{"KitHandling", 12},
                               {"KitDefending", 44},
                               {"KitPassing", 76},
                               {"KitAttacking", 83},
                               {"KitFinishing", 78},
                               {"KitCrossing", 81},
                               {"KitPace", 88}});
    screen["contract"].Facts(
        {{"KitValue", "£4m"}, {"KitWeeklyWage", "£18,500"}, {"KitContractEnds", 2030}, {"KitAgent", "V. Castellune"}});
    screen["character"].Facts({{"KitPersonality", Terms::Get("KitGood")}, {"KitWorkRate", Terms::Get("WorkRateHigh")}});
    screen["morale"].Value(80);
    screen["condition"].Bars({{"KitFitness", 93}, {"KitSharpness", 85}});
    screen["season"].Facts({{"KitGames", 10}, {"KitGoals", 4}, {"KitAssists", 6}});
    screen["marks"].Points({{6.2f}, {6.9f}, {6.6f}, {7.1f}, {7.4f}, {6.8f}, {7.9f}});
    screen["report"].Coins(50);
}

void KitConversation::Fill(View screen, engine::Binder&)
{
    constexpr float kSecondsPerLetter = 0.01f;
    MadeUp::ShowOfficial(screen["speaker"], 6);
    screen["question"].Type(Terms::Get("KitMarluneHasScoredIn"), kSecondsPerLetter);
}

void KitOffer::Fill(View screen, engine::Binder& layout)
{
    constexpr int kFunds = 6'400'000;
    screen["offer"]["subtitle"].Text("S. Benharo");
    screen["stage"].Tone(MadeUp::ClubColour(2));
    MadeUp::ShowOfficial(screen["speaker"], 2);
    MadeUp::ShowFootballer(screen["face"], 13, 2);
    screen["fee"].Value(4'600'000).Limit("KitAvailableFunds", kFunds);
    layout.On("Fee", [screen](int fee) { screen["submit"].OffUnless(fee <= kFunds, Terms::Get("KitThatIsMoreThan")); });
}

void KitMatch::Fill(View screen, engine::Binder&)
{
    ShowSides(screen);
    screen["score"].Text("2 – 1");
    screen["minute"].Text("67′");
    screen["pitch"].Rows(std::array{21, 44, 35}, [](View pill, int share, int third) {
        pill.Text(engine::PerCent(share)).At(0.2f + 0.3f * static_cast<float>(third), 0.92f);
    });
    screen["pitch"].Draw([](const Sketch& sketch) {
        const engine::Color white = engine::Theme::Get("text");
        sketch.Glow({0.8f, 0.45f}, engine::Theme::Get("warn").WithAlpha(0.6f), 0.14f);
        sketch.Arrow({0.3f, 0.7f}, {0.52f, 0.3f}, white.WithAlpha(0.9f));
        sketch.Arrow({0.55f, 0.28f}, {0.77f, 0.43f}, white);
        sketch.Picture({0.8f, 0.45f}, "icons/football", 16);
    });

    struct Incident
    {
        int minute;
        const char *name, *icon;
        bool isHome;
    };
    constexpr Incident kIncidents[] = {{61, "D. Ferrowe", "substitution", true},
                                       {54, "T. Marlune", "football", true},
                                       {33, "N. Solvari", "football", false},
                                       {12, "J. Velstrom", "football", true}};
    screen["events"].Rows(kIncidents, [](View row, const Incident& incident) {
        row["minute"].Text(fmt::format("{}′", incident.minute));
        for (const bool isHome : {true, false})
            row[isHome ? "home" : "away"]
                .Text(isHome == incident.isHome ? incident.name : "")
                .Icon(isHome == incident.isHome ? incident.icon : "");
    });
    using Figure = std::tuple<const char*, int, int>;
    constexpr Figure kFigures[] = {
        {"KitPossession", 56, 44}, {"KitShots", 11, 7}, {"KitOnTarget", 5, 3}, {"KitCorners", 6, 2}};
    screen["statistics"].Rows(kFigures, [](View row, const Figure& figure) {
        const auto& [term, home, away] = figure;
        row.Versus(home, away)["label"].Term(term);
    });
}
