#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Color.h"
#include "engine/base/Enum.h"
#include "engine/content/Asset.h"
#include "engine/graphics/DeviceResource.h"
#include "engine/graphics/PixelArea.h"

namespace engine {

class Picture;

// Shaders read Alpha8 as white with that alpha, and Depth through `sampler2DShadow`.
enum class TextureFormat { Rgba8, Alpha8, RgbaHalf, Depth };

// What lies beyond its edges.
DECLARE_ENUM(TextureWrap, int32_t, Clamp, Repeat);
// How it is drawn in another size. Mipmaps are smooth as well when it is drawn much smaller.
DECLARE_ENUM(TextureFilter, int32_t, Pixels, Smooth, Mipmaps);

// A picture to draw with. Its address is that of a picture, or of a short text that names one and says more of it:
//
//     Ground picture=Art/Ground.png wrap=Repeat filter=Mipmaps
class Texture : public DeviceResource {
public:
    explicit Texture(const Picture& picture);
    // Empty, to be written into.
    Texture(int width, int height, TextureFormat format);
    virtual ~Texture();

    static Asset<Texture> Decode(std::string bytes, const std::string& address);
    void Link(AssetLinks& links);
    // An unmistakable checkerboard.
    static Asset<Texture> Placeholder();

    int Width() const { return _width; }
    int Height() const { return _height; }
    TextureFormat Format() const { return _format; }

    // From the bottom left; beyond the edges the nearest pixel counts.
    Color Pixel(int x, int y) const;
    // `pixels` are those of the area alone, row after row from its bottom left. Only they go to the device.
    void Write(PixelArea area, const uint8_t* pixels);
    // In the texture's own format; empty when it is one that is drawn into.
    const std::vector<uint8_t>& Pixels() const { return _pixels; }

    std::string name;
    TextureWrap wrap = TextureWrap::Clamp;
    TextureFilter filter = TextureFilter::Smooth;

protected:
    struct Drawn {};
    // One that is drawn into.
    Texture(int width, int height, TextureFormat format, Drawn);

private:
    friend class GraphicsDevice;

    void ReadText(std::string_view text, const std::string& address);
    void SetPicture(const Picture& picture);

    int _width = 0;
    int _height = 0;
    TextureFormat _format = TextureFormat::Rgba8;
    std::vector<uint8_t> _pixels;
    // What the device does not have yet.
    mutable PixelArea _changed;
    // Of a texture that is written as text.
    std::string _pictureAddress;
};

}
