#pragma once

#include "engine/core/random.h"
#include "engine/ui/element.h"
#include "engine/ui/layout/binder.h"
#include "presentation/people/sitter.h"

class FigureSet;
class Player;

/// `<figure background="Office" position="Central_Talk"/>`: a talking person, in three dimensions or else
/// drawn. Every figure keeps its own look, so a screen that opens over another has nothing to give back.
class Avatar3D : public engine::Element, public engine::Bound
{
public:
    using Mood = Sitter::Mood;
    enum class AvatarBackground { LockerRoom, Office, Advertisers, StadiumBox, None };
    enum class AvatarAnimation { Idle, Silent1, Silent2, Talk1, Talk2, Talk3, Talk4, Talk5, Talk6 };
    // clang-format off
    enum class AvatarPosition {
        Left_Close, Left, Central, Central_Close, Central_High, Central_Talk, LeftPlayer, LeftLeft, LeftHub,
        Central_Neg, Player_Sign, PostMatchLand, PostMatchPort, PreMatchPress, YourProfile, Coach, MainLand, TalkLand,
        PlayerLand, AvatarLand, RightLand, Left_NegLand, Cent_NegLand, HomeLand, InterviewLand, PlayerSignLand, Awards,
        PostMatchInterviewer, PostMatchInterviewee
    };
    // clang-format on

    Avatar3D();
    ~Avatar3D() override;
    static void Register();
    /// Of the figures on the screen the one that came last; none when there is none.
    static Avatar3D* Instance();
    void Bind(engine::Binder& layout) override;

    /// In the clothes of his seed; in the club's colours when there is one.
    void SetFromSeed(int seed, const Club* club = nullptr);
    /// In his kit. None leaves the room empty.
    void SetFromPlayer(const Player* player);
    int GetSeed() const { return _likeness.parts.Seed(); }
    const AvatarParts& Parts() const { return _likeness.parts; }
    /// Everything but the gender.
    void RandomizeAvatar();
    static int GetRandomAvatarSeed();

    /// `id` is a club's kit style plus one. Women keep their clothes; men take off their glasses.
    void WearKit(int id, Ink color1, Ink color2, Ink color3);
    void WearKit(const Player* player);
    bool IsWearingKit() const { return _likeness.kit != Likeness::kOwnClothes; }

    /// The rooms are those of the user's club, unless another is given.
    void SetAvatarPosition(AvatarPosition pos, AvatarBackground bg, const Club* owner = nullptr);
    void SetBackground(AvatarBackground bg, const Club* owner = nullptr);
    /// Chooses the next gesture of somebody who is speaking.
    void PlayAnimation(AvatarAnimation anim);
    /// Words that appear at once still take him a moment to say.
    void SetSpeaking(bool speak, bool longOnly = false);
    void SetMood(Mood mood) { _expression.mood = mood; }
    /// Pleased above 0, cross below.
    static Mood MoodAfter(int fortune)
    {
        return fortune > 0 ? Mood::Pleased : fortune < 0 ? Mood::Cross : Mood::Neutral;
    }
    /// For a morale or a confidence from 0 to 100.
    static Mood MoodAt(float morale);

    // A number beyond either end comes in again at the other, so that each Next and Previous goes round.
    void SetBody(int gender) { Choose(&AvatarParts::_genderID, gender, 2); }
    void SetHead(int newAge, int newID);
    void SetHair(int style);
    void SetEyes(int eyes);
    void SetFacialHair(int style);
    void SetGlasses(int glasses);
    void SetClothes(int clothes);
    void SetHairColor(int tone);
    void SetSkinColor(int tone);
    void SetTattoos(int tattoos);

    void NextBody() { SetBody(Parts()._genderID + 1); }
    void PreviousBody() { SetBody(Parts()._genderID - 1); }
    /// Through the young faces, then through the old ones.
    void NextHead();
    void PreviousHead();
    void NextHair() { SetHair(ShownHair() + 1); }
    void PreviousHair() { SetHair(ShownHair() - 1); }
    void NextEyes() { SetEyes(Parts()._eyesID + 1); }
    void PreviousEyes() { SetEyes(Parts()._eyesID - 1); }
    void NextFacialHair() { SetFacialHair(Parts()._facialHairID + 1); }
    void PreviousFacialHair() { SetFacialHair(Parts()._facialHairID - 1); }
    void NextGlasses() { SetGlasses(Parts()._accessoryID + 1); }
    void PreviousGlasses() { SetGlasses(Parts()._accessoryID - 1); }
    void NextClothes() { SetClothes(Parts()._clothesID + 1); }
    void PreviousClothes() { SetClothes(Parts()._clothesID - 1); }
    void NextHairColor() { SetHairColor(Parts()._hairColorID + 1); }
    void PreviousHairColor() { SetHairColor(Parts()._hairColorID - 1); }
    void NextSkinColor() { SetSkinColor(Parts()._skinColorID + 1); }
    void PreviousSkinColor() { SetSkinColor(Parts()._skinColorID - 1); }
    void NextTattoos() { SetTattoos(Parts()._tattoosID + 1); }
    void PreviousTattoos() { SetTattoos(Parts()._tattoosID - 1); }

    void Draw(engine::Painter& painter) const override;

protected:
    void Enabled() override;
    void Disabled() override;
    void Step() override;

private:
    void Choose(int AvatarParts::*part, int number, int count);
    int ShownHair() const;
    bool HoldsMicrophone() const;
    void DrawWall(engine::Painter& painter, const engine::Bounds& frame) const;
    bool DrawInTheRound(engine::Painter& painter, const engine::Bounds& frame) const;
    void DrawFlat(engine::Painter& painter, const engine::Bounds& frame) const;

    Likeness _likeness;
    std::optional<Ink> _shorts;
    bool _isThere = false, _isReporter = false;
    AvatarPosition _currentPosition = AvatarPosition::Central_Close;
    AvatarBackground _currentBackground = AvatarBackground::None;
    const Club* _owner = nullptr; // of the room, unless it is the user's club
    float _heading = 0;
    std::string _room, _crest, _sponsor; // the names of their pictures
    float _cornerRadius = 0;

    bool _speaks = false;
    Sitter::Expression _expression;
    double _untilBlink = 3, _untilSyllable = 0, _leftToSay = 0;
    const std::unique_ptr<FigureSet> _set;
    engine::RandomStream _chance; // its own, so that a long look never changes how a career goes
};
