#include "engine/graphics/Texture.h"

#include <algorithm>
#include <cstring>
#include <stdexcept>

#include "engine/base/DataError.h"
#include "engine/base/Files.h"
#include "engine/content/Content.h"
#include "engine/content/TemplateText.h"
#include "engine/graphics/Picture.h"
#include "engine/object/FieldValue.h"

namespace engine {
namespace {

// Bytes for one pixel: 1 for Alpha8, 8 for RgbaHalf and 4 for the rest.
size_t PixelSize(TextureFormat format) {
    return format == TextureFormat::Alpha8 ? 1 : format == TextureFormat::RgbaHalf ? 8 : 4;
}

// The smallest area that holds both: 0, 0, 4, 4 and 8, 2, 4, 4 give 0, 0, 12, 6. An empty first
// area is skipped, or it would stretch the result to the corner at 0, 0.
PixelArea Around(PixelArea a, PixelArea b) {
    if (a == PixelArea()) return b;
    int x = std::min(a.x, b.x);
    int y = std::min(a.y, b.y);
    return {x, y, std::max(a.x + a.width, b.x + b.width) - x, std::max(a.y + a.height, b.y + b.height) - y};
}

}

Texture::Texture(const Picture& picture) {
    SetPicture(picture);
}

Texture::Texture(int width, int height, TextureFormat format) : Texture(width, height, format, Drawn()) {
    _pixels.resize(PixelSize(format) * width * height);
}

// Sets size and format without allocating pixels. A side is at least 1.
Texture::Texture(int width, int height, TextureFormat format, Drawn)
    : _width(std::max(width, 1)), _height(std::max(height, 1)), _format(format) {}

Texture::~Texture() = default;

Asset<Texture> Texture::Decode(std::string bytes, const std::string& address) {
    Asset<Texture> texture;
    if (Picture::IsPicture(bytes)) {
        texture = std::make_shared<Texture>(*Picture::Decode(std::move(bytes), address));
        // Remembered so that the pixels can be freed and later read again from the same address.
        texture->_pictureAddress = address;
    } else {
        texture.reset(new Texture(1, 1, TextureFormat::Rgba8, Drawn()));
        texture->ReadText(bytes, address);
    }
    texture->name = AssetName(address);
    return texture;
}

void Texture::ReadText(std::string_view text, const std::string& address) {
    // Settings may be spread over several lines; if one is repeated, the last readable one counts.
    for (const TemplateLine& line : ReadTemplateText(text, address)) {
        for (const TemplateWord& word : line.words) {
            bool read = word.name == "picture"  ? ReadFieldValue(word.value, _pictureAddress)
                        : word.name == "wrap"   ? ReadFieldValue(word.value, wrap)
                        : word.name == "filter" ? ReadFieldValue(word.value, filter)
                                                : false;
            if (!read) ReportTemplate(address, line.number, word);
        }
    }
    if (_pictureAddress.empty()) throw DataError("it is no picture and names none");
}

void Texture::Link(AssetLinks& links) {
    // A texture that was decoded from an image already has its pixels.
    if (!_pixels.empty()) return;
    if (Asset<Picture> picture = links.Require<Picture>(_pictureAddress)) SetPicture(*picture);
}

Asset<Texture> Texture::Placeholder() {
    constexpr int Side = 16;
    constexpr int Field = 4;
    Picture board(Side, Side, {255, 0, 255});
    for (int y = 0; y < Side; ++y) {
        for (int x = 0; x < Side; ++x) {
            // Fields are 4 pixels wide: at y 0, x 0 to 3 gives 0 and is black, x 4 to 7 gives 1
            // and stays magenta.
            if ((x / Field + y / Field) % 2 == 0) board.At(x, y) = {0, 0, 0};
        }
    }
    auto texture = std::make_shared<Texture>(board);
    texture->filter = TextureFilter::Pixels;
    return texture;
}

void Texture::SetPicture(const Picture& picture) {
    _width = picture.Width();
    _height = picture.Height();
    auto* bytes = reinterpret_cast<const uint8_t*>(picture.Pixels().data());
    _pixels.assign(bytes, bytes + picture.Pixels().size() * sizeof(ColorBytes));
}

const std::vector<uint8_t>& Texture::Pixels() const {
    // Without pixels and without an address there is nothing to load, so the list is returned
    // empty.
    if (!_pixels.empty() || _pictureAddress.empty()) return _pixels;
    Content* content = Content::Existing();
    Asset<Picture> picture = content ? content->LoadNow<Picture>(_pictureAddress) : nullptr;
    // Filled with zeros first, so that the result has the texture's full size even if the picture
    // cannot be loaded.
    _pixels.resize(PixelSize(_format) * _width * _height);
    // Another version of the content may have replaced the file.
    bool isSame = picture && picture->Width() == _width && picture->Height() == _height;
    // A picture of another size is left out: copying it would read past its end or shift its rows.
    if (isSame) std::memcpy(_pixels.data(), picture->Pixels().data(), _pixels.size());
    return _pixels;
}

void Texture::FreePixels() const {
    // An empty list in braces would leave it its memory.
    if (!_pictureAddress.empty()) _pixels = std::vector<uint8_t>();
}

Color Texture::Pixel(int x, int y) const {
    // Formats declared after Alpha8 are not read here and give clear black. Calling Pixels also
    // brings back freed pixels, so _pixels can be used directly below.
    if (_format > TextureFormat::Alpha8 || Pixels().empty()) return {0, 0, 0, 0};
    // Positions outside take the nearest edge pixel: in a texture 4 wide, x 9 becomes 3, and with
    // y 1 the index is 1 * 4 + 3 = 7.
    size_t at = static_cast<size_t>(std::clamp(y, 0, _height - 1)) * _width + std::clamp(x, 0, _width - 1);
    // The format holds only alpha, so the colour is white.
    if (_format == TextureFormat::Alpha8) return Color::FromBytes(255, 255, 255, _pixels[at]);
    const uint8_t* pixel = &_pixels[at * PixelSize(_format)];
    return Color::FromBytes(pixel[0], pixel[1], pixel[2], pixel[3]);
}

void Texture::Write(PixelArea area, const uint8_t* pixels) {
    if (area.width <= 0 || area.height <= 0) return;
    // Pixels comes first to restore freed pixels; otherwise the parts around the area would be
    // missing. The sizes are compared by subtraction because x plus width could overflow. At x 30
    // of 32 there is room for 2, so a width of 4 throws.
    if (Pixels().empty() || area.x < 0 || area.y < 0 || area.width > _width - area.x ||
        area.height > _height - area.y) {
        throw std::out_of_range("a texture is written beyond its edges");
    }
    size_t size = PixelSize(_format);
    for (int row = 0; row < area.height; ++row) {
        // The source rows are packed without gaps, while those of the texture are _width pixels
        // apart, so each row is copied by itself.
        size_t to = static_cast<size_t>(area.y + row) * _width + area.x;
        std::memcpy(&_pixels[to * size], pixels + row * area.width * size, area.width * size);
    }
    // Several writes add up to one area that covers them all.
    _changed = Around(_changed, area);
    // The pixels no longer match the picture. With the address gone, FreePixels keeps them and
    // Pixels does not load the old ones over them.
    _pictureAddress.clear();
}

}
