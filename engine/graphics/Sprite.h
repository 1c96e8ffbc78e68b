#pragma once

#include <memory>
#include <string>

#include "engine/base/Maths.h"
#include "engine/content/Asset.h"

namespace engine {

struct TemplateLine;
class Texture;

// A part of a texture that is shown as an image of its own. It shares the texture. Its address is that of an image,
// which gives the whole of it, or of a short text file:
//
//     Panel picture=Art/Panel.png border=12,12,12,12
class Sprite {
public:
    // The area is in pixels from the bottom left, the pivot normalised to the area.
    Sprite(Asset<Texture> texture, Rect area, Vector2 pivot = {0.5f, 0.5f}, Edges border = {});
    // The whole texture.
    explicit Sprite(Asset<Texture> texture);

    static Asset<Sprite> Decode(std::string bytes, const std::string& address);
    void Link(AssetLinks& links);
    static Asset<Sprite> Placeholder();

    const Asset<Texture>& GetTexture() const { return _texture; }
    const Rect& Area() const { return _area; }
    Vector2 Pivot() const { return _pivot; }
    // The nine-slice border: how much at each side keeps its size when it is stretched, in pixels.
    const Edges& Border() const { return _border; }
    // The area in UV coordinates.
    Rect UvArea() const;

    std::string name;

private:
    friend class Atlas;

    Sprite() = default;
    static Asset<Sprite> FromLine(const TemplateLine& line, const std::string& address, std::string textureAddress);

    Asset<Texture> _texture;
    std::string _textureAddress;
    // For a sprite of the whole texture, empty until the texture has loaded.
    Rect _area;
    Vector2 _pivot{0.5f, 0.5f};
    Edges _border;
};

}
