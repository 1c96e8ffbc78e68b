/*
 * Converts between PNG bytes and rows of RGBA pixels through libpng's simplified interface. PNG
 * stores the top row first and a Picture the bottom row, so both directions pass a negative row
 * stride, which makes libpng flip the image. Decoding reports failure with DataError, encoding
 * with an empty string.
 */
#include "engine/graphics/Picture.h"

#include <memory>

#include <png.h>

#include "engine/base/DataError.h"

namespace engine {
namespace {

// No file packs more pixels into a byte.
constexpr size_t MostPixelsInByte = 8 * 1032;

// libpng counts a stride in colour components, which are single bytes in the format used here.
constexpr int RowSize(int width) {
    return width * static_cast<int>(sizeof(ColorBytes));
}

}

Picture::Picture(int width, int height, ColorBytes color)
    : _width(width), _height(height), _pixels(static_cast<size_t>(width) * height, color) {}

Asset<Picture> Picture::Decode(std::string bytes, const std::string&) {
    png_image image{.version = PNG_IMAGE_VERSION};
    // Frees what libpng holds on every way out, including the exceptions below.
    std::unique_ptr<png_image, decltype(&png_image_free)> freed(&image, png_image_free);
    if (!png_image_begin_read_from_memory(&image, bytes.data(), bytes.size())) throw DataError(image.message);
    // Checked before the pixels are allocated, so that a tiny file with a huge header cannot claim
    // much memory. 100 bytes allow at most 825,600 pixels, so 1000 x 1000 is refused.
    if (image.width > LargestSide || image.height > LargestSide ||
        static_cast<size_t>(image.width) * image.height > bytes.size() * MostPixelsInByte) {
        throw DataError("it cannot have " + std::to_string(image.width) + " x " + std::to_string(image.height) +
                        " pixels");
    }
    // Asks libpng to convert whatever the file holds to four bytes a pixel.
    image.format = PNG_FORMAT_RGBA;
    auto picture = std::make_shared<Picture>(image.width, image.height);
    // The file begins with the top row.
    if (!png_image_finish_read(&image, nullptr, picture->_pixels.data(), -RowSize(picture->_width), nullptr)) {
        throw DataError(image.message);
    }
    return picture;
}

bool Picture::IsPicture(std::string_view bytes) {
    return bytes.starts_with("\x89PNG");
}

std::string Picture::ToPng() const {
    png_image image{.version = PNG_IMAGE_VERSION,
                    .width = static_cast<png_uint_32>(_width),
                    .height = static_cast<png_uint_32>(_height),
                    .format = PNG_FORMAT_RGBA};
    // Room for the largest possible result. The call takes this size as the limit and replaces it
    // with the bytes written, to which the string is then cut.
    std::string png(PNG_IMAGE_PNG_SIZE_MAX(image), '\0');
    png_alloc_size_t size = png.size();
    bool written =
        png_image_write_to_memory(&image, png.data(), &size, false, _pixels.data(), -RowSize(_width), nullptr);
    png.resize(written ? size : 0);
    return png;
}

}
