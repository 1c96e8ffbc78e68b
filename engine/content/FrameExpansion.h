#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/content/TemplateFrame.h"
#include "engine/content/TemplateText.h"

namespace engine {

// Returns null for a frame that cannot be loaded; the line that uses it then stays a plain element.
using FindFrame = std::function<Asset<TemplateFrame>(const std::string& address)>;

// Replaces every `use=` of a frame by that frame's lines, and logs what is wrong under the template's address. Throws a
// DataError when the frames multiply beyond what any window needs.
std::vector<TemplateLine> ExpandFrames(std::vector<TemplateLine> lines, const std::string& address,
                                       const FindFrame& findFrame);

}
