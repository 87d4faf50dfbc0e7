#pragma once

#include "engine/drawing/easel.h"
#include "presentation/people/likeness.h"

/// Somebody in front of an easel: puts him together from data/drawings. His head lies between 31 and 69 across and 20
/// and 72 down, his shoulders reach from 5 to 95.
class Sitter
{
public:
    enum class Mood { Pleased, Neutral, Cross };
    struct Expression
    {
        static constexpr int kMouths = 4;
        int mouth = 0; // 0 is at rest, the others speak
        bool eyesShut = false;
        Mood mood = Mood::Pleased;

        /// For the name of a drawn picture.
        std::string Words() const;
        static Expression Read(std::istream& words);
    };
    /// The numbers of his parts in faces.svg.
    struct Face
    {
        int head, ears, eyes, brows, nose, mouth, marks;
    };
    /// Where all that moves lies.
    static constexpr engine::Bounds kFeatures{{28, 34}, {72, 84}};

    Sitter(engine::Easel& easel, const Likeness& likeness);

    /// All that keeps still.
    void DrawBust();
    void DrawFeatures(Expression expression);
    void DrawGlasses();

    // For a head in the round: skin from edge to edge, with all that is flat on it.
    void PaintFace(Expression expression);
    void PaintBackOfHead();

    static const Face& FaceOf(const AvatarParts& parts);
    /// Its name in hair.svg.
    static std::string HairOf(const AvatarParts& parts);
    static bool WearsEarrings(const AvatarParts& parts) { return parts.IsWoman() && parts._eyesID % 2 == 0; }
    static Ink SheenOf(Ink hair);

private:
    void MixColours();
    void DrawBody();
    void DrawKit(const engine::Placing& build);
    void DrawHead();
    void DrawComplexion();
    void DrawExpression(Expression expression);
    void DrawMouth(Expression expression);
    void DrawEye(float side, bool shut);
    void DrawFacePart(std::string_view kind, int number, const engine::Placing& placing = {});

    engine::Easel& _easel;
    const Likeness _likeness;
    const AvatarParts& _parts = _likeness.parts;
    const Face& _face = FaceOf(_parts);
    const std::string _hairStyle = HairOf(_parts);
    const engine::Sheet& _faces = engine::Sheet::Get("faces");
    const engine::Sheet& _hair = engine::Sheet::Get("hair");
    const engine::Sheet& _clothes = engine::Sheet::Get("clothes");
};
