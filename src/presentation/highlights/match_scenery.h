#pragma once

#include "engine/space/rehearsal.h"
#include "match/match_kit.h"
#include "pitch/pitch_view.h"
#include "presentation/stadium/stadium_hl.h"

/// Where a match is played, and in whose colours.
struct Occasion
{
    struct Manager
    {
        int avatarID = 0;
        const Club* club = nullptr;
    };

    GroundScene ground;
    float crowdDensity = 1;
    std::array<MatchKit, 2> kits;    // the home side first
    std::array<Manager, 2> managers; // the user's first
    std::vector<int> advertisers;    // none where nobody knows them
};

/// All that is seen of a match: the ground and its crowd, the goals, the people, the ball and their shadows. Nothing
/// but the ground is made before it is first shown, and nobody is posed who isn't in the picture.
class MatchScenery
{
public:
    enum class Cast { Nobody, Players, PlayersAndManagers };
    enum class Crowd { None, Half, All };

    /// The ground loads in the background.
    explicit MatchScenery(const Occasion& occasion);
    ~MatchScenery();

    /// 0 is the best; 2 has no crowd.
    void SetGraphicsLevel(int level);
    void ShowCrowd(Crowd crowd);
    /// Players wait for the ground, and come out before a full house that has sat down again.
    void ShowCast(Cast cast);
    /// Once a frame. Throws when a model is missing or damaged.
    void Update(const HVQEngine::PitchView& pitch, float ticks);

    /// Once a frame while nobody plays: the driver gets to know what a highlight will show, the ground first. Then
    /// whoever is on the pitch is dressed, if that is known.
    void Rehearse(const HVQEngine::PitchView& pitch, const Highlight* sides);
    /// Whether the ground can be shown at once.
    bool IsReady() const { return StadHL && (_rehearsed > 0 || !space::Rehearsal::IsHeld()); }

    void HitNet(int net, glm::vec3 position, glm::vec3 velocity);
    /// The crowd is the home side's.
    void Cheer(int scoringSide);
    /// Until the cast is next shown, this one has a face and fingers. Making them takes a frame, so it is for a cut.
    void ShowCloseUp(int figure) { _closeUp = figure; }
    /// Of the user's manager, in close-up. Both count from 1, and the one that isn't meant is -1.
    void ManagerReacts(int EncourageIndex, int FrustratedIndex);

    /// None while it loads.
    const StadiumHL* Ground() const { return StadHL.get(); }
    /// `aspect` is the picture's width over its height. The ground must be there.
    space::Shot Picture(const HVQEngine::PitchView& pitch, const space::Camera& camera, float aspect);

private:
    struct Equipment;
    struct People;

    void TakeGround();
    void ArrangeCrowd();
    void Dress(const HVQEngine::PitchView& pitch);
    void Dress(int slot, const HighlightPlayer& who);
    void DressNext(const Highlight& sides, space::Shot& shot);
    void AddPeople(const HVQEngine::PitchView& pitch, float aspect, space::Shot& shot);

    Occasion _occasion;
    StadiumLoad _loading;
    std::unique_ptr<StadiumHL> StadHL;
    std::unique_ptr<Equipment> _equipment;
    std::unique_ptr<People> _people;
    Cast _cast = Cast::Nobody;
    Crowd _crowd = Crowd::Half;
    int _graphicsLevel = 1, _levelOfTheCrowd = -1, _closeUp = -1;
    int _rehearsed = -1; // the last that the driver has got to know
    float _seconds = 0;
};
