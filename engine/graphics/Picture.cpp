#include "engine/graphics/Picture.h"

#include <algorithm>
#include <cstring>
#include <memory>

#include "engine/base/DataError.h"

#define STBI_ONLY_JPEG
#define STBI_ONLY_PNG
#define STBI_NO_STDIO
#define STB_IMAGE_STATIC
#define STB_IMAGE_IMPLEMENTATION
#define STB_IMAGE_WRITE_STATIC
#define STB_IMAGE_WRITE_IMPLEMENTATION
#define STBI_WRITE_NO_STDIO
#pragma clang diagnostic push
#pragma clang diagnostic ignored "-Wunused-function"
#include <stb/stb_image.h>
#include <stb/stb_image_write.h>
#pragma clang diagnostic pop

namespace engine {
namespace {

// No picture packs more pixels into a byte of its file.
constexpr size_t MostPixelsInByte = 8 * 1032;

// Before any memory is taken for it.
void CheckSize(int width, int height, size_t fileSize) {
    if (width <= Picture::LargestSide && height <= Picture::LargestSide &&
        static_cast<size_t>(width) * height <= fileSize * MostPixelsInByte) {
        return;
    }
    throw DataError("it says that it has " + std::to_string(width) + " x " + std::to_string(height) + " pixels");
}

}

Picture::Picture(int width, int height, ColorBytes color)
    : _width(width), _height(height), _pixels(static_cast<size_t>(width) * height, color) {}

Asset<Picture> Picture::Decode(std::string bytes, const std::string&) {
    auto* data = reinterpret_cast<const stbi_uc*>(bytes.data());
    int size = static_cast<int>(std::min<size_t>(bytes.size(), INT32_MAX));
    int width = 0;
    int height = 0;
    if (!stbi_info_from_memory(data, size, &width, &height, nullptr)) throw DataError("it is no picture");
    CheckSize(width, height, bytes.size());
    stbi_set_flip_vertically_on_load_thread(true);
    std::unique_ptr<stbi_uc, decltype(&stbi_image_free)> pixels(
        stbi_load_from_memory(data, size, &width, &height, nullptr, sizeof(ColorBytes)), stbi_image_free);
    if (!pixels) throw DataError(std::string("the picture is damaged: ") + stbi_failure_reason());
    auto picture = std::make_shared<Picture>(width, height);
    std::memcpy(picture->_pixels.data(), pixels.get(), picture->_pixels.size() * sizeof(ColorBytes));
    return picture;
}

bool Picture::IsPicture(std::string_view bytes) {
    return bytes.starts_with("\x89PNG") || bytes.starts_with("\xFF\xD8\xFF");
}

std::string Picture::ToPng() const {
    std::string png;
    auto append = [](void* text, void* data, int size) {
        static_cast<std::string*>(text)->append(static_cast<char*>(data), size);
    };
    if (_pixels.empty()) return png;
    // The file begins with the top row.
    int row = _width * static_cast<int>(sizeof(ColorBytes));
    stbi_write_png_to_func(append, &png, _width, _height, sizeof(ColorBytes), &At(0, _height - 1), -row);
    return png;
}

}
