/*
 * Builds sprites from an image or from a line of text and works out which part of the texture they
 * show. Decode records just the texture's address; Link fetches the texture, fills in an omitted
 * area and checks it. Until Link has found the texture, a decoded sprite has none, and UvArea must
 * not be called.
 */
#include "engine/graphics/Sprite.h"

#include "engine/base/DataError.h"
#include "engine/base/Files.h"
#include "engine/content/TemplateText.h"
#include "engine/graphics/Picture.h"
#include "engine/graphics/Texture.h"
#include "engine/object/FieldValue.h"

namespace engine {
// The texture is copied and not moved, because the same argument list reads its size and the order
// of evaluation is not fixed.
Sprite::Sprite(Asset<Texture> texture)
    : Sprite(texture, {0, 0, static_cast<float>(texture->Width()), static_cast<float>(texture->Height())}) {}

Sprite::Sprite(Asset<Texture> texture, Rect area, Vector2 pivot, Edges border)
    : _texture(std::move(texture)), _area(area), _pivot(pivot), _border(border) {}

Asset<Sprite> Sprite::Decode(std::string bytes, const std::string& address) {
    // An image serves as its own texture: its address becomes the texture's, and the empty line
    // leaves the other settings at their defaults.
    if (Picture::IsPicture(bytes)) return FromLine({}, address, address);
    std::vector<TemplateLine> lines = ReadTemplateText(bytes, address);
    if (lines.empty()) throw DataError("it is empty");
    return FromLine(lines.front(), address, "");
}

Asset<Sprite> Sprite::FromLine(const TemplateLine& line, const std::string& address, std::string textureAddress) {
    // The default constructor is private, so make_shared cannot call it.
    Asset<Sprite> sprite(new Sprite);
    sprite->name = line.key.empty() ? AssetName(address) : line.key;
    sprite->_textureAddress = std::move(textureAddress);
    for (const TemplateWord& word : line.words) {
        bool read = word.name == "picture"  ? ReadFieldValue(word.value, sprite->_textureAddress)
                    : word.name == "area"   ? ReadFieldValue(word.value, sprite->_area)
                    : word.name == "pivot"  ? ReadFieldValue(word.value, sprite->_pivot)
                    : word.name == "border" ? ReadFieldValue(word.value, sprite->_border)
                                            : false;
        if (!read) ReportTemplate(address, line.number, word);
    }
    // Checked after the words, since a text sprite gets its address from the word picture.
    if (sprite->_textureAddress.empty()) throw DataError("it is no picture and names none");
    return sprite;
}

void Sprite::Link(AssetLinks& links) {
    // A sprite made directly from a texture has no address and nothing to fetch.
    if (_textureAddress.empty()) return;
    _texture = links.Require<Texture>(_textureAddress);
    // Without the texture its size is unknown, so the area stays unchecked.
    if (!_texture) return;
    Rect whole = Sprite(_texture).Area();
    // An area of all zeros stands for the whole picture.
    if (_area == Rect()) _area = whole;
    // In a picture 64 wide, x 40 with width 32 ends at 72 and is refused, while x 32 ends exactly
    // at 64 and passes.
    if (_area.x < 0 || _area.y < 0 || _area.width <= 0 || _area.height <= 0 || _area.x + _area.width > whole.width ||
        _area.y + _area.height > whole.height) {
        throw DataError("the area of " + name + " is not within the picture");
    }
}

Asset<Sprite> Sprite::Placeholder() {
    return std::make_shared<Sprite>(Texture::Placeholder());
}

// In a 64 x 64 texture the area 16, 0, 32, 64 becomes 0.25, 0, 0.5, 1.
Rect Sprite::UvArea() const {
    auto width = static_cast<float>(_texture->Width());
    auto height = static_cast<float>(_texture->Height());
    return {_area.x / width, _area.y / height, _area.width / width, _area.height / height};
}

}
