#pragma once

#include "engine/graphics/Sprite.h"
#include "engine/ui/Arranger.h"
#include "engine/ui/Graphic.h"

namespace engine {

// The direction in which an image grows with its fill. The last two sweep around its centre, from the top on.
DECLARE_ENUM(FillDirection, int32_t, Right, Left, Up, Down, Clockwise, CounterClockwise);

// Shows a sprite, or its plain colour when it has none. The nine-slice borders of a sprite keep their size, whatever
// the size of the element.
class Image : public Graphic, public Sized {
public:
    template <class Visitor>
    static void Members(Visitor&& member) {
        Graphic::Members(member);
        member("sprite", &Image::GetSprite, &Image::SetSprite);
        member("fill", &Image::Fill, &Image::SetFill);
        member("fillDirection", &Image::GetFillDirection, &Image::SetFillDirection);
        member("keepAspect", &Image::KeepsAspect, &Image::SetKeepAspect);
        member("tiled", &Image::IsTiled, &Image::SetTiled);
    }

    const Asset<Sprite>& GetSprite() const { return _sprite; }
    virtual void SetSprite(Asset<Sprite> sprite);

    // How much of it is shown, from 0 to 1.
    float Fill() const { return _fill; }
    void SetFill(float share);
    FillDirection GetFillDirection() const { return _fillDirection; }
    void SetFillDirection(FillDirection direction) { Set(_fillDirection, direction); }

    // Whether the sprite keeps its aspect ratio, centred in the element.
    bool KeepsAspect() const { return _keepsAspect; }
    void SetKeepAspect(bool keep) { Set(_keepsAspect, keep); }
    // Whether the sprite is repeated in its own size instead of being stretched.
    bool IsTiled() const { return _tiled; }
    void SetTiled(bool tiled) { Set(_tiled, tiled); }

    // The sprite's own size; of one with borders, the least that these need.
    float PreferredSize(Axis axis) const override;

protected:
    void BuildShape(Shape& shape) override;

private:
    Rect Filled(const Rect& area) const;

    Asset<Sprite> _sprite;
    float _fill = 1;
    FillDirection _fillDirection = FillDirection::Right;
    bool _keepsAspect = false;
    bool _tiled = false;
};

}
