#pragma once

#include <functional>
#include <string>

#include "engine/graphics/Picture.h"

namespace engine {

// Writes an MP4 file of so many pictures, which all have one size. Throws if it cannot.
void WriteMovie(const std::string& path, int count, int perSecond, const std::function<Picture(int)>& picture);

}
