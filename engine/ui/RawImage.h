#pragma once

#include "engine/graphics/Texture.h"
#include "engine/ui/Graphic.h"

namespace engine {

// Shows a texture, or a part of it: a generated image, a movie, a camera's render texture.
class RawImage : public Graphic {
public:
    template <class Visitor>
    static void Members(Visitor&& member) {
        Graphic::Members(member);
        member("texture", &RawImage::GetTexture, &RawImage::SetTexture);
        member("area", &RawImage::Area, &RawImage::SetArea);
        member("cover", &RawImage::Covers, &RawImage::SetCovers);
    }

    // Null shows the plain colour.
    const Asset<Texture>& GetTexture() const { return _texture; }
    void SetTexture(Asset<Texture> texture) { Set(_texture, std::move(texture)); }
    // In UV coordinates. Beyond 0..1 the texture's wrap mode applies.
    const Rect& Area() const { return _area; }
    void SetArea(const Rect& area) { Set(_area, area); }
    // Keeps the proportions of the texture, by cutting off two of its sides, instead of stretching it.
    bool Covers() const { return _covers; }
    void SetCovers(bool covers) { Set(_covers, covers); }

protected:
    void BuildShape(Shape& shape) override;

private:
    Rect ShownArea(const Rect& place) const;

    Asset<Texture> _texture;
    Rect _area{0, 0, 1, 1};
    bool _covers = false;
};

}
