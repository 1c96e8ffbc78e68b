#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/content/Asset.h"
#include "engine/content/TemplateText.h"

namespace engine {

// The text of a `.frame` file: a piece of a template with parameters and slots. It creates no objects of its own; its
// lines are expanded into each template that uses it (FrameExpansion.h).
struct TemplateFrame {
    // Otherwise each frame within a frame would delay its window by one iteration of the frame loop.
    static constexpr bool DecodesAtOnce = true;

    // A word without a value is a parameter without a default.
    std::vector<TemplateWord> parameters;
    TemplateNode root;

    static bool IsFrame(std::string_view address) { return address.ends_with(".frame"); }
    static Asset<TemplateFrame> Decode(std::string text, const std::string& address);
};

}
