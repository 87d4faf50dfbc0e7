#pragma once

#include "presentation/drawn_element.h"
#include "presentation/inks.h"

class Club;

/// `<badge/>`: a club's badge in its colours; a grey one for no club.
class ClubBadge : public DrawnElement
{
public:
    /// Every shape with every field and emblem, but for the one of no club: more than there are clubs. An editor
    /// offers the first ones.
    static constexpr int kDesignCount = 2474, kDesignsOnOffer = 60;
    static constexpr int kNoClub = 5000;

    ClubBadge() : DrawnElement(32, 1) {}
    static void Register();

    void SetBadge(const Club* club) { SetImage(ImageOf(club)); }
    void SetBadge(int index, Ink color1, Ink color2) { SetImage(ImageOf(index, color1, color2)); }

    /// For wherever a picture is named, such as the icon of a dropdown's option.
    static std::string ImageOf(const Club* club);
    static std::string ImageOf(int index, Ink color1, Ink color2);

protected:
    void Created() override;
};
