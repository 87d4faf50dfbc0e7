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
    };
    /// Where all that moves lies.
    static constexpr engine::Bounds kFeatures{{28, 34}, {72, 84}};

    Sitter(engine::Easel& easel, const Likeness& likeness);

    /// All that keeps still.
    void DrawBust();
    void DrawFeatures(Expression expression);

private:
    struct Face
    {
        int head, ears, eyes, brows, nose, mouth, marks;
    };
    static const Face& FaceOf(const AvatarParts& parts);

    void MixColours();
    void DrawBody();
    void DrawKit(const engine::Placing& build);
    void DrawHead();
    void DrawMouth(Expression expression);
    void DrawEye(float side, bool shut);
    void DrawFacePart(std::string_view kind, int number, const engine::Placing& placing = {});

    engine::Easel& _easel;
    const Likeness _likeness;
    const AvatarParts& _parts = _likeness.parts;
    const Face& _face = FaceOf(_parts);
    std::string _hairStyle;
    const engine::Sheet& _faces = engine::Sheet::Get("faces");
    const engine::Sheet& _hair = engine::Sheet::Get("hair");
    const engine::Sheet& _clothes = engine::Sheet::Get("clothes");
};
