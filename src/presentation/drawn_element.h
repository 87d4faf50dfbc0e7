#pragma once

#include "engine/ui/picture.h"

/// A picture that is drawn for whoever it shows. Given a width or a height, it finds the other itself.
class DrawnElement : public engine::Picture
{
public:
    DrawnElement(float usualWidth, float ratio) : _usualWidth(usualWidth) { SetShape(ratio); }

    float PreferredWidth() const override
    {
        const float height = GetRect().GetWish().height;
        return height > 0 ? height * _widthToHeight : _usualWidth;
    }
    float PreferredHeight(float) const override
    {
        const float width = GetRect().GetWish().width;
        return (width > 0 ? width : _usualWidth) / _widthToHeight;
    }
    float UsualRatio() const override { return _widthToHeight; }
    bool StopsPointer() const override { return false; }

protected:
    void SetShape(float ratio) { SetRatio(_widthToHeight = ratio); }

private:
    float _usualWidth, _widthToHeight = 1;
};
