#include "engine/text/terms.h"
#include "world/small_world.h"
#include "world/util/utils.h"

#include <set>

using engine::Terms;

class Cast : public SmallWorld
{
};

TEST_F(Cast, EveryPlayerHasAnAgent)
{
    Player& player = AddPlayer(1, nullptr);
    player._preferredPlaystyle = 2;
    EXPECT_EQ(Utils::GetAgent(&player), 1);
    EXPECT_EQ(Utils::GetAgentName(&player, false), Utils::GetAgentName(1));
    EXPECT_EQ(Utils::GetAgentAvatar(&player, false), 1503882304);

    const std::string dodgy = Utils::GetAgentName(4);
    EXPECT_EQ(Utils::GetAgentName(-1), dodgy);
    EXPECT_EQ(Utils::GetAgentName(&player, true), dodgy);
    player._preferredPlaystyle = 5;
    EXPECT_EQ(Utils::GetAgent(&player), 3);
    EXPECT_EQ(Utils::GetAgentName(&player, false), dodgy);
    EXPECT_EQ(Utils::GetAgentName(7), "");

    std::set<std::string> names = {Utils::GetAgentName(10), Utils::GetAgentName(11)};
    for (int agent = 0; agent <= 4; ++agent)
        names.insert(Utils::GetAgentName(agent));
    for (int id = 0; id < 20; ++id)
        names.insert(Utils::GetRefereeName(id));
    EXPECT_EQ(names.size(), 27u);
}

TEST_F(Cast, ACoachKeepsHisAgentWhenHeCoachesWhatTheUserWants)
{
    Club& club = AddClub(1);
    GiveUser(club, UserRole::Manager);
    Staff& coach = AddStaff(1, &club, StaffType::HeadCoach);
    coach.SetPreferredPlaystyle(PlayStyle::Counter);
    const std::string agent = Utils::GetAgentName(&coach, false);
    user->PreferredPlaystyle = static_cast<int>(PlayStyle::Direct);
    user->ForceCoachToMatchYourPlayStyle = 1;
    ASSERT_EQ(coach.GetPreferredPlaystyle(), PlayStyle::Direct);
    EXPECT_EQ(Utils::GetAgentName(&coach, false), agent);
}

TEST_F(Cast, AgentsRememberHowTheyWereTreated)
{
    Player& player = AddPlayer(1, nullptr);
    Utils::SetAgentConfidenceInYou(PlayStyle::Possession, 45);
    Utils::DropAgentConfidenceOnFailedBid(&player);
    EXPECT_TRUE(Utils::HasAgentLostConfidenceInYou(&player));
    Utils::BoostAgentConfidenceOnBribe(0);
    EXPECT_EQ(Utils::GetAgentConfidenceInYou(PlayStyle::Possession), 85);
    Utils::BoostAgentConfidenceOnSuccessfulDeal(&player);
    EXPECT_EQ(Utils::GetAgentConfidenceInYou(PlayStyle::Possession), 100);
    Utils::AdjustAgentConfidenceInYou(7, -100); // nobody
    Utils::UpdateAllAgentsConfidenceInYou();
    EXPECT_EQ(Utils::GetAgentConfidenceInYou(PlayStyle::Possession), 70);
}

TEST_F(Cast, OneReporterAndOneRefereeForAMatch)
{
    const int reporter = Utils::GetPressAvatar();
    for (int look = 0; look < 20; ++look)
        EXPECT_EQ(Utils::GetPressAvatar(), reporter);
    std::set<int> reporters;
    for (int day = 0; day < 200; ++day)
    {
        Utils::ClearPressAvatar();
        reporters.insert(Utils::GetPressAvatar());
    }
    EXPECT_EQ(reporters.size(), 10u);
    EXPECT_EQ(Utils::GetRefereeLevel(20), -1);
    EXPECT_FLOAT_EQ(Utils::GetRefereePersonalityForMatch(20), 0.3f);
    EXPECT_GT(Utils::GetRefereePersonalityForMatch(1), Utils::GetRefereePersonalityForMatch(0));
}

TEST_F(Cast, WorkPermitsGoToThePromisingAndThoseWhoHaveOne)
{
    Player& player = AddPlayer(1, &AddClub(1, Country::Spain));
    player._countryID = Country::Brazil;
    for (const auto& [rating, isGranted] : {std::pair(78, false), {79, true}})
    {
        player._overall = static_cast<float>(rating);
        EXPECT_EQ(Utils::WillPlayerBeGrantedWorkPermit(player), isGranted);
    }
    player._overall = 50;
    player._currentClub = &AddClub(2, Country::Scotland);
    EXPECT_TRUE(Utils::WillPlayerBeGrantedWorkPermit(player));
    EXPECT_EQ(Utils::GetRegionFromCountry(static_cast<Country>(-1)), Country::RestOfWorld);
    EXPECT_TRUE(Utils::IsAfricanCountry(Country::ACP));
    EXPECT_FALSE(Utils::IsEUCountry(Country::EuropeNonEU));
}

TEST(DisplayTexts, ColoursAreReadAndWritten)
{
    struct Case
    {
        const char* hex;
        bool invert;
        Color color;
    };
    constexpr Color kGrey = {0.5f, 0.5f, 0.5f, 1};
    for (const Case& each : {Case{"#FF0000", false, {1, 0, 0, 1}}, Case{"0x00FF0080", false, {0, 1, 0, 128 / 255.0f}},
                             Case{"FF0000", true, {0, 1, 1, 1}}, Case{"", false, kGrey}, Case{"red", false, kGrey},
                             Case{"12345G", false, kGrey}, Case{"FFF", true, kGrey}})
        EXPECT_EQ(Utils::HexToColor(each.hex, each.invert), each.color) << each.hex;
    EXPECT_EQ(Utils::ColorToHex({1, 128 / 255.0f, 0, 0.1f}), "FF8000");
}

TEST(DisplayTexts, EveryValueHasAWordInTheLanguage)
{
    Terms::SetLanguage("en-GB");
    std::vector<std::string> texts;
    const auto all = [&texts](int first, int last, const auto& text) {
        for (int value = first; value <= last; ++value)
        {
            const std::string word = text(value);
            EXPECT_FALSE(word.empty()) << value;
            texts.push_back(word);
        }
    };
    all(0, 2, [](int v) { return Utils::GetMentalityString(Mentality(v)); });
    all(0, 2, [](int v) { return Utils::GetTacticString(DefensiveTactic(v)); });
    all(0, 2, [](int v) { return Utils::GetShootingTacticString(ShootingTactic(v)); });
    all(0, 2, [](int v) { return Utils::GetFinal3rdTacticString(Final3rdTactic(v)); });
    all(0, 4, [](int v) { return Utils::GetExploitTacticString(ExploitTactic(v)); });
    all(0, 2, [](int v) { return Utils::GetBuildTacticString(BuildTactic(v)); });
    all(0, 2, [](int v) { return Utils::GetCreateTacticString(CreateTactic(v)); });
    all(1, 4, [](int v) { return Utils::GetPlayingStyleString(PlayStyle(v)); });
    all(1, 4, [](int v) { return Utils::GetSelectionPolicyString(SelectionPreference(v)); });
    all(1, 2, [](int v) { return Utils::GetTacticalInfoString(v, 1); });
    all(0, 16, [](int v) { return Utils::GetRoleString(StaffType(v)); });
    all(0, 16, [](int v) { return Utils::GetStaffTypeString(StaffType(v)); });
    all(0, 8, [](int v) { return Utils::GetContractStatusString(ContractStatus(v)); });
    all(0, 7, [](int v) { return Utils::GetFacilityTypeString(ConstructionType(v)); });
    all(0, 8, [](int v) { return Utils::GetExpectedFinishAsString(ExpectedFinish(v), Country::England); });
    all(2, 30, [](int v) { return Utils::GetFacilityString(v); });
    all(1, 6, [](int v) { return Staff::GetCoachingStringForLevel(v); });
    for (const int v : {0, 10, 32, 33, 48, 56, 65, 80, 99})
        for (const std::string& word :
             {Utils::GetMoraleString(v), Utils::GetPersonalityString(v), Utils::GetPlayerPersonalityString(v),
              Utils::GetBehaviourString(v), Utils::GetAggressionString(v), Utils::GetDressingRoomString(v),
              Utils::GetDressingRoomExtraInfoString(v)})
            texts.push_back(word);
    for (int country = 0; country < static_cast<int>(Country::Count); ++country)
        if (const std::string name = Utils::GetCountryString(Country(country)); !name.empty())
        {
            texts.push_back(name);
            texts.push_back(Utils::GetLeagueForeignPolicyString(Country(country), 1));
        }
    EXPECT_GT(texts.size(), 600u);

    // A term without a text shows its key, and keys are written without blanks.
    for (const std::string& text : texts)
        for (std::size_t i = 1; i < text.size(); ++i)
            EXPECT_FALSE(std::islower(text[i - 1]) && std::isupper(text[i])) << text;
}

TEST(DisplayTexts, BandsHaveTheirLimits)
{
    EXPECT_EQ(Utils::GetMoraleState(85), Utils::MoraleState::Happy);
    EXPECT_EQ(Utils::GetMoraleState(85.01f), Utils::MoraleState::VeryHappy);
    EXPECT_EQ(Utils::GetDressingRoomString(65), Terms::Get("DressingRoomPositive"));
    EXPECT_EQ(Utils::GetPlayerPersonalityString(70), Terms::Get("PersonalityHighlyInfluential"));
    EXPECT_EQ(Utils::GetWorkRateString(100), Terms::Get("Medium"));
    EXPECT_EQ(Utils::GetWorkRateString(100.5f), Terms::Get("High"));
    EXPECT_EQ(Utils::GetPlayingStyleString(0), Terms::Get("Counter Attack"));
    EXPECT_EQ(Utils::GetPlayingStyleString(PlayStyle(0)), "");
    EXPECT_EQ(Utils::GetFormationString(FormationID::Preset_541), "5-4-1");
    EXPECT_EQ(Utils::GetCountryString(Country::Bonaire), "");
    EXPECT_EQ(Utils::GetCountryString(Country::EuropeEU), "");
}
