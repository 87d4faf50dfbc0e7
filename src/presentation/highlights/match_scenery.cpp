#include "presentation/highlights/match_scenery.h"

#include "engine/space/model.h"
#include "presentation/bodies/hvq_vis_player.h"
#include "presentation/bodies/touchline_manager.h"
#include "presentation/highlights/blob_shadows.h"
#include "presentation/highlights/goal_nets.h"
#include "world/records/record.h"

using HVQEngine::PitchView;

namespace
{
space::Smoothing EdgesAt(int graphicsLevel)
{
    constexpr int kLowestGraphics = 2;
    return graphicsLevel < kLowestGraphics ? space::Smoothing::Sampled : space::Smoothing::None;
}

/// Of somebody who stands there, with the reach of his arms and his shadow. Nobody runs through the lens.
bool IsInPicture(glm::vec3 feet, const space::Camera& camera, float aspect)
{
    constexpr float kReach = 3.5f, kNearest = 1.5f;
    const glm::vec3 seen = glm::inverse(camera.rotation) * (feet + space::kUp - camera.position);
    const float halfHeight = seen.z * std::tan(glm::radians(camera.fieldOfView) / 2);
    return seen.z > kNearest && std::abs(seen.y) < halfHeight + kReach &&
           std::abs(seen.x) < halfHeight * aspect + kReach;
}

/// It is larger than life, and the more so the further away it is: the eye must never lose it.
space::Place PlaceOfTheBall(const PitchView::Ball& ball, const space::Camera& camera)
{
    constexpr float kLargerThanLife = 1.15f, kLeastShareOfThePicture = 0.017f, kMostGrowth = 1.5f;
    const float halfHeight =
        glm::distance(ball.position, camera.position) * std::tan(glm::radians(camera.fieldOfView) / 2);
    const float growth = std::clamp(kLeastShareOfThePicture * halfHeight / PitchView::kBallRadius, 1.0f, kMostGrowth);
    return {ball.position + space::kUp * (growth - 1) * PitchView::kBallRadius, ball.rotation,
            glm::vec3(kLargerThanLife * growth)};
}

HVQVIS::TeamKit KitInThreeDimensions(const MatchKit& kit)
{
    return {kit.kitStyle, Solid(kit.color1), Solid(kit.color2), Solid(kit.color3)};
}
}

struct MatchScenery::Equipment
{
    explicit Equipment(bool isNight) : shadows(root, isNight) {}

    space::Object root{"HLObjects"};
    GoalNets goalNets{root};
    BlobShadows shadows;
    space::Object& ball = root.Add(space::Model::Load("3DAssets/Ball").root);
};

struct MatchScenery::People
{
    std::array<HVQVIS::HVQVisPlayer, HVQEngine::kPlayerCount> pPlayers;
    std::array<std::optional<HVQVIS::TouchlineManager>, 2> managers;

    /// He is made when he is first asked for.
    HVQVIS::TouchlineManager& Manager(int which, const Occasion& occasion)
    {
        constexpr glm::vec3 kTechnicalAreas[] = {{36, 0, -5.63f}, {36, 0, 5.63f}};
        if (!managers[which])
            managers[which].emplace(occasion.managers[which].avatarID, occasion.managers[which].club,
                                    kTechnicalAreas[which]);
        return *managers[which];
    }
};

MatchScenery::MatchScenery(const Occasion& occasion)
    : _occasion(occasion), _loading(occasion.ground), _people(std::make_unique<People>())
{
}

MatchScenery::~MatchScenery() = default;

void MatchScenery::TakeGround()
{
    if (StadHL)
        return;
    _equipment = std::make_unique<Equipment>(_occasion.ground.night);
    StadHL = _loading.Take();
    StadHL->SetSeatingColours(Solid(_occasion.kits[0].color1), Solid(_occasion.kits[0].color2));
    StadHL->SetAdvertisers(_occasion.advertisers);
    ArrangeCrowd();
}

void MatchScenery::SetGraphicsLevel(int level)
{
    _graphicsLevel = level;
    ArrangeCrowd();
}

void MatchScenery::ShowCrowd(Crowd crowd)
{
    _crowd = crowd;
    ArrangeCrowd();
}

void MatchScenery::ArrangeCrowd()
{
    if (!StadHL)
        return;
    if (std::exchange(_levelOfTheCrowd, _graphicsLevel) != _graphicsLevel)
        StadHL->CreateCrowd(_occasion.crowdDensity, _graphicsLevel);
    StadHL->CrowdShow(_crowd != Crowd::None);
    StadHL->CrowdDisableHalfCharacters(_crowd == Crowd::Half);
    StadHL->CrowdCheer(false);
}

void MatchScenery::ShowCast(Cast cast)
{
    _cast = cast;
    if (cast == Cast::Nobody)
        return;
    TakeGround();
    ShowCrowd(Crowd::All);
    _equipment->goalNets.Rest();
    _closeUp = -1;
    for (int which = 0; which < 2 && cast == Cast::PlayersAndManagers; ++which)
        _people->Manager(which, _occasion).SetCloseUp(false);
}

void MatchScenery::Rehearse(const PitchView& pitch, const Highlight* sides)
{
    if (!space::Rehearsal::IsHeld() || !space::Rehearsal::IsOver() || _cast != Cast::Nobody ||
        (!StadHL && !_loading.IsDone()))
        return;
    TakeGround();
    space::Shot shot{.smoothing = EdgesAt(_graphicsLevel)};
    switch (const int step = ++_rehearsed)
    {
    case 0:
        shot = Picture(pitch, {}, 1);
        break;
    case 1: // a full house, which then cheers
    case 2:
        StadHL->CrowdShow(true);
        StadHL->CrowdDisableHalfCharacters(false);
        StadHL->CrowdCheer(step == 2);
        shot = Picture(pitch, {}, 1);
        ArrangeCrowd();
        break;
    case 3: // a player and a keeper of each side; the last of them also from close by
    case 4:
    case 5:
    case 6: {
        constexpr int kAnySeed = 0, kAnyNumber = 10;
        HVQVIS::HVQVisPlayer player;
        player.PlayerSetVisual(KitInThreeDimensions(_occasion.kits[step % 2]), kAnySeed, kAnyNumber, step < 5);
        player.SetCloseUp(step == 6);
        player.AddTo(shot);
        break;
    }
    case 7: // the managers; the user's is then also seen from close by
    case 8:
    case 9: {
        HVQVIS::TouchlineManager& manager = _people->Manager(step == 8, _occasion);
        manager.SetCloseUp(step == 9);
        manager.AddTo(shot);
        break;
    }
    default:
        if (sides)
            DressNext(*sides, shot);
    }
    space::Rehearsal::Announce(std::move(shot));
}

void MatchScenery::Update(const PitchView& pitch, float ticks)
{
    constexpr float kSecondsOfPatience = 0.8f;
    _seconds += ticks / 60;
    if (!StadHL && (_loading.IsDone() || _seconds > kSecondsOfPatience))
        TakeGround();
    if (_cast == Cast::Nobody)
        return;
    Dress(pitch);
    _equipment->goalNets.Update(ticks);
    if (_cast == Cast::PlayersAndManagers)
        for (auto& manager : _people->managers)
            manager->Advance(ticks / 60);
}

void MatchScenery::Dress(const PitchView& pitch)
{
    for (int slot = 0; slot < HVQEngine::kPlayerCount; ++slot)
        if (const PitchView::Figure& figure = pitch.players[slot]; !figure.hidden)
            Dress(slot, figure.who);
}

void MatchScenery::Dress(int slot, const HighlightPlayer& who)
{
    using HVQEngine::kPlayersPerTeam;
    _people->pPlayers[slot].PlayerSetVisual(KitInThreeDimensions(_occasion.kits[slot / kPlayersPerTeam]), who.avatarID,
                                            who.shirtNumber, slot % kPlayersPerTeam == 0);
}

/// One a frame. Who comes on later is dressed before the next highlight.
void MatchScenery::DressNext(const Highlight& sides, space::Shot& shot)
{
    for (int slot = 0; slot < HVQEngine::kPlayerCount; ++slot)
    {
        const Highlight::LineUp& side =
            slot < HVQEngine::kPlayersPerTeam ? sides.homeTeamPlayers : sides.awayTeamPlayers;
        const auto& who = side[slot % HVQEngine::kPlayersPerTeam];
        HVQVIS::HVQVisPlayer& player = _people->pPlayers[slot];
        if (!who || (player.iCurAvatarID == who->avatarID && player.iCurShirt == who->shirtNumber))
            continue;
        Dress(slot, *who);
        return player.AddTo(shot);
    }
}

void MatchScenery::HitNet(int net, glm::vec3 position, glm::vec3 velocity)
{
    if (_equipment)
        _equipment->goalNets.SetGoal(net, position, velocity);
}

void MatchScenery::Cheer(int scoringSide) { StadHL->CrowdCheer(scoringSide == 0); }

void MatchScenery::ManagerReacts(int EncourageIndex, int FrustratedIndex)
{
    _people->managers[0]->SetCloseUp(true);
    _people->managers[0]->React(EncourageIndex, FrustratedIndex);
}

space::Shot MatchScenery::Picture(const PitchView& pitch, const space::Camera& camera, float aspect)
{
    space::Shot shot{.camera = camera, .smoothing = EdgesAt(_graphicsLevel), .seconds = _seconds};
    StadHL->AddTo(shot);
    _equipment->goalNets.FadeBefore(camera.position);
    BlobShadows& shadows = _equipment->shadows;
    shadows.Begin(shot.light.toSun);
    for (const float end : {1.0f, -1.0f})
        shadows.AddGoal(HVQEngine::Pitch::Goal(end).z * PitchView::feetToMeters);

    space::Object& ball = _equipment->ball;
    if ((ball.on = _cast != Cast::Nobody))
    {
        ball.place = PlaceOfTheBall(pitch.ball, camera);
        AddPeople(pitch, aspect, shot);
        shadows.AddBall(ball.place.position);
    }
    shadows.Show();
    shot.Add(_equipment->root);
    return shot;
}

void MatchScenery::AddPeople(const PitchView& pitch, float aspect, space::Shot& shot)
{
    for (int slot = 0; slot < HVQEngine::kPlayerCount; ++slot)
    {
        HVQVIS::HVQVisPlayer& player = _people->pPlayers[slot];
        if (pitch.players[slot].hidden || !IsInPicture(pitch.players[slot].position, shot.camera, aspect))
            continue;
        player.SetCloseUp(slot == _closeUp);
        player.Set(pitch.players[slot]);
        player.AddTo(shot);
        _equipment->shadows.AddPerson(player.Model()->Root());
        if (slot == pitch.ball.heldBy)
            _equipment->ball.place.position = player.RightHand();
    }
    for (auto& manager : _people->managers)
        if (_cast == Cast::PlayersAndManagers &&
            IsInPicture(manager->Model().Root().place.position, shot.camera, aspect))
        {
            manager->AddTo(shot);
            _equipment->shadows.AddPerson(manager->Model().Root());
        }
}
