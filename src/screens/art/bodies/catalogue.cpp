#include "ui/panels/catalogue.h"

#include "engine/space/shot.h"
#include "engine/ui/layout/layout.h"
#include "engine/ui/painting/painter.h"
#include "presentation/bodies/gestures.h"
#include "presentation/bodies/model_db.h"
#include "presentation/emblems/kit_colorer.h"
#include "presentation/people/avatar_manager.h"
#include "ui/kit/view.h"

#include <fmt/format.h>

// Sheets of whole figures, for whoever models them.
namespace
{
/// `<dummy/>`: somebody who keeps still. He is only made once he is looked at.
class Dummy : public engine::Element
{
public:
    Attire attire;
    Person::Detail detail = Person::Detail::Near;
    float heading = 0, lowest = -0.05f, highest = 2; // what the camera takes in
    std::function<void(Person&)> pose;

    void Perform(std::string gesture, float seconds)
    {
        pose = [=](Person& person) {
            Gestures gestures;
            gestures.Play(gesture);
            gestures.Advance(seconds, person);
        };
    }

    void Draw(engine::Painter& painter) const override
    {
        if (!painter.Sees(GetRect().LocalBounds()))
            return;
        if (_shot.items.empty())
            Photograph();
        painter.View(GetRect().LocalBounds(), _shot);
    }

private:
    void Photograph() const
    {
        constexpr float kDistance = 4;
        Person person(attire, detail);
        pose(person);
        person.Root().place.rotation = space::Turned(180 + heading);
        _shot.background = engine::Rgb(0x4A6480);
        _shot.camera.position = {0, 1.45f, -kDistance};
        _shot.camera.LookAt({0, (lowest + highest) / 2, 0});
        _shot.camera.fieldOfView = glm::degrees((highest - lowest) / kDistance);
        _shot.Add(person.Root());
    }

    mutable space::Shot _shot;
};

Likeness Somebody(int index, int gender, int clothes)
{
    Likeness likeness;
    likeness.parts = AvatarParts::FromSeed(static_cast<int>((index + 1) * 2654435761u));
    likeness.parts._genderID = gender;
    likeness.parts._clothesID = clothes;
    return likeness;
}

Attire Footballer(int index)
{
    constexpr unsigned kColours[][3] = {{0xC8202F, 0xFFFFFF, 0xFFFFFF}, {0xFFFFFF, 0x15181F, 0x15181F},
                                        {0x1F9D55, 0xFFFFFF, 0xFFFFFF}, {0x1F4FC4, 0xF5C518, 0x14213D},
                                        {0xF5C518, 0x14213D, 0x14213D}, {0x7A1F3D, 0x8CC8F0, 0xFFFFFF}};
    const int style = index % (KitColorer::kStyleCount + 2); // the first is a keeper, the last in training
    const auto& [first, second, shorts] = kColours[index % std::size(kColours)];
    Attire attire{Somebody(index, 0, 0), engine::Rgb(shorts), 1 + index * 7 % 40, style == 0};
    attire.likeness.parts._accessoryID = AvatarParts::kNoAccessory;
    attire.likeness.kit = style % (KitColorer::kStyleCount + 1) + 1;
    attire.likeness.colours = {style == 0 ? kPlainGrey : engine::Rgb(first), engine::Rgb(second)};
    return attire;
}

void LineUp(BasePanel& panel, int count, const std::function<void(Dummy&, int)>& dress)
{
    const View screen = panel;
    screen["page"]["title"].Text(panel.GetNode().Name());
    screen["dummies"].Repeat(count, [&](View cell, int index) {
        Dummy& dummy = cell.As<Dummy>();
        dummy.Perform("Idle", 0);
        dress(dummy, index);
    });
}

/// Every outfit on a man and on a woman: whole, from the waist up, from behind, and as it is seen from afar.
void ShowOutfits(BasePanel& panel)
{
    constexpr int kOutfits = AvatarManager::GetClothesCount(0);
    LineUp(panel, 8 * kOutfits, [](Dummy& dummy, int index) {
        const int round = index / (2 * kOutfits);
        dummy.attire = {Somebody(index % (2 * kOutfits), index / kOutfits % 2, index % kOutfits)};
        dummy.heading = index % 3 * 18 - 18 + (round == 2 ? 160 : 0);
        if (round == 1 || round == 2)
            dummy.lowest = 0.95f;
        if (round == 3)
            dummy.detail = Person::Detail::Far;
    });
}

/// Near from the front, then far from the front and from behind.
void ShowKits(BasePanel& panel)
{
    constexpr int kKits = KitColorer::kStyleCount + 2;
    LineUp(panel, 3 * kKits, [](Dummy& dummy, int index) {
        dummy.attire = Footballer(index % kKits);
        dummy.detail = index < kKits ? Person::Detail::Near : Person::Detail::Far;
        dummy.heading = (index < 2 * kKits ? 0 : 180) + index % 3 * 20 - 20;
    });
}

/// Every fourth clip of the pitch, halfway through.
void ShowPitchPoses(BasePanel& panel)
{
    using HVQEngine::AnimDB;
    constexpr int kEvery = 4;
    if (!AnimDB::db)
        AnimDB::Initialise();
    LineUp(panel, static_cast<int>(AnimDB::db->dbentries.size()) / kEvery, [](Dummy& dummy, int index) {
        dummy.attire = Footballer(index);
        dummy.detail = index % 2 == 0 ? Person::Detail::Near : Person::Detail::Far;
        dummy.heading = 35;
        dummy.highest = 2.5f;
        dummy.pose = [clip = HVQVIS::ModelDB::ClipOf(AnimDB::db->dbentries[index * kEvery])](Person& person) {
            if (clip)
                person.Rig().Pose(*clip, 0.5f);
        };
    });
}

/// Each at two moments.
void ShowGestures(BasePanel& panel)
{
    std::vector<std::string> gestures;
    for (const auto& [kind, count] : {std::pair("Silent", Gestures::kSilences),
                                      {"Talk", Gestures::kTalks},
                                      {"Encourage", Gestures::kReactions},
                                      {"Frustrated", Gestures::kReactions}})
        for (int number = 1; number <= count; ++number)
            gestures.push_back(fmt::format("{}{}", kind, number));
    LineUp(panel, 2 * static_cast<int>(gestures.size()), [&](Dummy& dummy, int index) {
        dummy.attire = {Somebody(index, index % 4 == 3, index % AvatarManager::GetClothesCount(0))};
        dummy.Perform(gestures[index / 2], index % 2 == 0 ? 0.85f : 1.45f);
        dummy.heading = index % 2 * -30;
        dummy.lowest = 0.75f;
        dummy.highest = 2.15f;
    });
}

void ListBodies(Catalogue& area)
{
    engine::Layout::AddClass<Dummy>("dummy");
    area.Screen<BasePanel>("Outfits", Layer::Main, kWorkshop).SetUp(ShowOutfits);
    area.Screen<BasePanel>("Kits", Layer::Main, kWorkshop).SetUp(ShowKits);
    area.Screen<BasePanel>("PitchPoses", Layer::Main, kWorkshop).SetUp(ShowPitchPoses);
    area.Screen<BasePanel>("Gestures", Layer::Main, kWorkshop).SetUp(ShowGestures);
}

const Catalogue::Entry kBodies("art/bodies", ListBodies);
}
