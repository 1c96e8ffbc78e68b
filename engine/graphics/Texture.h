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

// How it is sampled beyond its edges.
DECLARE_ENUM(TextureWrap, int32_t, Clamp, Repeat);
// How it is sampled when scaled: nearest, bilinear, or with mipmaps, which stay smooth when it is drawn much smaller.
DECLARE_ENUM(TextureFilter, int32_t, Pixels, Smooth, Mipmaps);

// An image for the GPU. Its address is that of an image, or of a short text file that names one and adds settings:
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

    // From the bottom left; clamped to the edges.
    Color Pixel(int x, int y) const;
    // `pixels` are those of the area alone, row after row from its bottom left. Only they are uploaded.
    void Write(PixelArea area, const uint8_t* pixels);
    // In the texture's own format; empty for a render texture. Those of a file are freed once they are uploaded, and
    // loaded again when they are asked for.
    const std::vector<uint8_t>& Pixels() const;

    std::string name;
    TextureWrap wrap = TextureWrap::Clamp;
    TextureFilter filter = TextureFilter::Smooth;

protected:
    struct Drawn {};
    // For a render texture.
    Texture(int width, int height, TextureFormat format, Drawn);

private:
    friend class GraphicsDevice;

    void ReadText(std::string_view text, const std::string& address);
    void SetPicture(const Picture& picture);
    // If they can come again from their file.
    void FreePixels() const;

    int _width = 0;
    int _height = 0;
    TextureFormat _format = TextureFormat::Rgba8;
    mutable std::vector<uint8_t> _pixels;
    // The dirty area, still to be uploaded.
    mutable PixelArea _changed;
    // The image that the pixels are from. Empty for a texture that was made or written by the program.
    std::string _pictureAddress;
};

}
