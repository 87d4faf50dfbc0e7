#pragma once

#include "engine/ui/layout/binder.h"
#include "presentation/drawn_element.h"
#include "presentation/people/sitter.h"

class Player;
class Staff;

/// `<portrait shape="round|square|bare"/>`: somebody's head and shoulders, a silhouette until it is told whose.
class Avatar : public DrawnElement, public engine::Bound, public AvatarSeed
{
public:
    Avatar() : DrawnElement(40, 1) {}
    static void Register();
    void Bind(engine::Binder& layout) override;

    // Whoever is shown anew smiles.
    /// In the clothes of his seed; in the club's colours when there is one.
    void SetFromSeed(int seed, const Club* club = nullptr);
    /// In his club's kit. None is the silhouette, here and for staff.
    void SetFromPlayer(const Player* player);
    void SetFromStaff(const Staff* staff);
    void SetFromUser();
    void SetFromBoard(const Club* club);
    /// The supporters' spokesman, in the club's shirt.
    void SetFromFans(const Club* club);
    void SetNullAvatar();
    /// After SetFromSeed. `id` is a club's kit style plus one; 1 is a training shirt, 0 a white one.
    void SetPlayerClothes(int id, Ink color1 = kPlainGrey, Ink color2 = kPlainWhite);
    void SetMood(Sitter::Mood mood);
    void Speak(bool speak);

    int GetSeed() const { return _likeness.parts.Seed(); }
    const AvatarParts& Parts() const { return _likeness.parts; }
    /// A gender or an age other than 0 and 1 is left to chance as well.
    void Randomize(int gender, int age);

protected:
    void Created() override { UpdateAvatar(); }

private:
    void UpdateAvatar();

    Likeness _likeness;
    Sitter::Expression _expression;
    int _shape = 0;
    bool _isNobody = true;
};
