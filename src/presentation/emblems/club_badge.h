#pragma once

#include "presentation/drawn_element.h"
#include "presentation/inks.h"

class Club;

/// `<badge/>`: a club's badge in its colours; a grey one for no club.
class ClubBadge : public DrawnElement
{
public:
    /// Numbers that lie this far apart share a design.
    static constexpr int kDesignCount = 120;
    static constexpr int kNoClub = 5000;

    ClubBadge() : DrawnElement(32, 1) {}
    static void Register();

    void SetBadge(const Club* club) { SetImage(ImageOf(club)); }
    void SetBadge(int index, ::Color color1, ::Color color2) { SetImage(ImageOf(index, color1, color2)); }

    /// For wherever a picture is named, such as the icon of a dropdown's option.
    static std::string ImageOf(const Club* club);
    static std::string ImageOf(int index, ::Color color1, ::Color color2);

protected:
    void Created() override;
};
