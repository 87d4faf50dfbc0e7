#include "engine/drawing/drawn_pictures.h"
#include "engine/space/shot.h"
#include "engine/storage/files.h"
#include "engine/text/terms.h"
#include "engine/ui/ui_test.h"
#include "presentation/emblems/club_badge.h"
#include "presentation/emblems/competition_badge.h"
#include "presentation/emblems/flag.h"
#include "presentation/emblems/kit_colorer.h"
#include "presentation/emblems/sponsor_logo.h"
#include "presentation/emblems/trophy_manager.h"
#include "presentation/people/avatar.h"
#include "presentation/people/avatar_3d.h"
#include "presentation/presentation.h"

#include <set>

namespace
{
constexpr Ink kClubRed{0.8f, 0, 0.1f, 1};

class DrawnElements : public UiTest
{
protected:
    DrawnElements() { RegisterPresentation(); }
    ~DrawnElements() override { space::Driver::Trust(); }

    template <class C>
    C& One(const std::string& element)
    {
        return *Build("<panel><" + element + " place='fill'/></panel>").GetBelow<C>();
    }
    static engine::Easel::Pixels PixelsOf(const std::string& image)
    {
        const auto pixels = engine::DrawnPictures::Draw(image, 40, 40);
        EXPECT_FALSE(pixels.empty()) << image;
        return pixels;
    }
    /// How many different pictures the choices give.
    template <class Choose>
    static int Different(const engine::Picture& picture, int choices, Choose choose)
    {
        std::set<engine::Easel::Pixels> seen;
        for (int choice = 0; choice < choices; ++choice)
        {
            choose(choice);
            seen.insert(PixelsOf(picture.Image()));
        }
        return static_cast<int>(seen.size());
    }
    std::set<std::string> PicturesSeenWithin(double seconds)
    {
        std::set<std::string> names;
        for (int frame = 0; frame < seconds * 20; ++frame)
        {
            Frame(0.05);
            for (const auto& entry : drawn.Entries())
                if (const auto* picture = std::get_if<engine::DrawList::Picture>(&entry.what))
                    names.insert(picture->name);
        }
        return names;
    }
};
}

TEST_F(DrawnElements, EveryChoiceForAFaceShows)
{
    Avatar& face = One<Avatar>("portrait");
    using Parts = AvatarParts;
    const std::tuple<int Parts::*, int, int> parts[] = {
        // and how many there are for men and for women
        {&Parts::_faceID, 16, 8},     {&Parts::_hairStyleID, 64, 32}, {&Parts::_facialHairID, 8, 1},
        {&Parts::_accessoryID, 8, 8}, {&Parts::_clothesID, 16, 16},   {&Parts::_eyesID, 8, 8},
        {&Parts::_skinColorID, 8, 8}, {&Parts::_hairColorID, 8, 8},   {&Parts::_ageID, 2, 2},
    };
    for (const int seed : {0, 1, 2, 3}) // a man and a woman, young and old
        for (const auto& [part, men, women] : parts)
        {
            const auto choose = [&, part = part](int number) {
                Parts chosen = Parts::FromSeed(seed);
                chosen.*part = number;
                face.SetFromSeed(chosen.Seed());
            };
            EXPECT_EQ(Different(face, men, choose), seed % 2 ? women : men) << seed;
        }
    EXPECT_EQ(Different(face, KitColorer::kStyleCount + 2, [&](int id) { face.SetPlayerClothes(id, kClubRed); }),
              KitColorer::kStyleCount + 2);

    face.SetFromSeed(-1);
    EXPECT_EQ(face.GetSeed(), 0x7FFFFFFF);
    face.SetPlayerClothes(-128 + 1); // what a name pack may hold
    PixelsOf(face.Image());
}

TEST_F(DrawnElements, ClubsOfTheSameColoursDifferInBadgeAndKit)
{
    ClubBadge& badge = One<ClubBadge>("badge");
    EXPECT_EQ(Different(badge, ClubBadge::kDesignCount, [&](int id) { badge.SetBadge(id, kClubRed, kPlainWhite); }),
              ClubBadge::kDesignCount);
    KitColorer& kit = One<KitColorer>("kit shorts='yes'");
    EXPECT_EQ(Different(kit, KitColorer::kStyleCount, [&](int n) { kit.SetKit(n + 1, kClubRed, kPlainWhite); }),
              KitColorer::kStyleCount);
    EXPECT_EQ(Different(kit, 100, [&](int number) { kit.SetNumber(number); }), 100);
}

TEST_F(DrawnElements, EveryCompetitionCountryLanguageAndSponsorHasItsPicture)
{
    CompetitionBadge& badge = One<CompetitionBadge>("competition-badge");
    for (int id = 3; id <= static_cast<int>(CompetitionID::SuperCup); ++id)
        PixelsOf(CompetitionBadge::ImageOf(static_cast<CompetitionID>(id)));
    badge.SetCompetition(CompetitionID::Copa);
    badge.SetCompetition(CompetitionID::Under23); // a row of a list doesn't keep the badge that it showed before
    EXPECT_EQ(badge.Image(), "");

    TrophyManager& trophy = One<TrophyManager>("trophy");
    EXPECT_EQ(Different(trophy, 7, [&](int n) { trophy.SetTrophy(Country::Count, false, n + 1); }), 7);
    EXPECT_EQ(Different(trophy, 12, [&](int n) { trophy.SetTrophy(Country::England, n < 8, n % 8 + 1); }), 12);
    trophy.SetTrophy(Country::Poland, true, 1);
    EXPECT_EQ(trophy.Image(), "");

    const auto globe = PixelsOf(Flag::ImageOf(Country::RestOfWorld));
    int withFlag = 0;
    for (int id = 0; id < static_cast<int>(Country::Count); ++id)
        withFlag += PixelsOf(Flag::ImageOf(static_cast<Country>(id))) != globe;
    EXPECT_GT(withFlag, 200);
    for (const std::string_view language : engine::Terms::Languages())
        EXPECT_NE(PixelsOf(Flag::ImageOfLanguage(language)), globe) << language;

    for (int sponsor = -1; sponsor < std::ssize(SponsorshipManager::sponsors); ++sponsor)
        EXPECT_TRUE(
            engine::Files::Exists(engine::Files::Shipped("pictures/" + SponsorLogo::ImageOf(sponsor) + ".png")));
}

TEST_F(DrawnElements, KeepTheirShapeAndSubjectWhenTheScreenIsTurned)
{
    Flag& flag = One<Flag>("flag wide.margin='8'");
    flag.SetCountry(Country::Wales);
    engine::Screen::SetSize(800, 360);
    Frame();
    const auto& picture = std::get<engine::DrawList::Picture>(drawn.Entries().back().what);
    EXPECT_EQ(picture.name, Flag::ImageOf(Country::Wales));
    EXPECT_FLOAT_EQ(picture.bounds.Size().x / picture.bounds.Size().y, 1.5f);
}

TEST_F(DrawnElements, WithoutThreeDimensionsAFigureBlinksSpeaksAndKeepsItsLookUnderAnother)
{
    space::Driver::Refuse("This is a test.");
    Avatar3D& below = One<Avatar3D>("figure background='Office'");
    below.SetFromSeed(1234);
    EXPECT_EQ(PicturesSeenWithin(1).size(), 3u); // room, bust, features
    EXPECT_EQ(PicturesSeenWithin(3).size(), 4u);
    below.SetSpeaking(true);
    const auto speaking = PicturesSeenWithin(2);
    EXPECT_GE(speaking.size(), 5u);
    for (const std::string& picture : speaking)
        PixelsOf(picture);

    Avatar3D& above = One<Avatar3D>("figure");
    EXPECT_EQ(Avatar3D::Instance(), &above);
    Avatar3D::Instance()->SetFromSeed(99);
    above.GetNode().SetOn(false);
    ASSERT_EQ(Avatar3D::Instance(), &below);
    EXPECT_EQ(below.GetSeed(), 1234);
}

TEST_F(DrawnElements, AnEditorGoesRoundEachPartOfAFigureAndTouchesNoOther)
{
    using F = Avatar3D;
    F& figure = One<F>("figure");
    const std::tuple<void (F::*)(), void (F::*)(), int> parts[] = {
        {&F::NextBody, &F::PreviousBody, 2},           {&F::NextHead, &F::PreviousHead, 16},
        {&F::NextHair, &F::PreviousHair, 64},          {&F::NextFacialHair, &F::PreviousFacialHair, 8},
        {&F::NextGlasses, &F::PreviousGlasses, 8},     {&F::NextClothes, &F::PreviousClothes, 15},
        {&F::NextHairColor, &F::PreviousHairColor, 8}, {&F::NextSkinColor, &F::PreviousSkinColor, 8},
        {&F::NextEyes, &F::PreviousEyes, 8},           {&F::NextTattoos, &F::PreviousTattoos, 2},
    };
    const int seed = AvatarParts{0, 1, 3, 4, 5, 6, 2, 1, 9, 7, 1}.Seed();
    figure.SetFromSeed(seed);
    for (const auto& [next, previous, count] : parts)
        for (const auto step : {next, previous})
            for (int steps = 1; steps <= count; ++steps)
            {
                (figure.*step)();
                ASSERT_EQ(figure.GetSeed() == seed, steps == count) << count;
            }
}
