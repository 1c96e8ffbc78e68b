#pragma once

#include <functional>
#include <string>

#include "engine/graphics/Picture.h"

namespace engine {

enum class MovieForm { Mp4, AnimatedPng };

// Writes a file of so many pictures, which all have one size. Throws if it cannot.
void WriteMovie(MovieForm form, const std::string& path, int count, int perSecond,
                const std::function<Picture(int)>& picture);

}
