/*
 * Parses a frame's text into an optional leading list of parameters and one root element with its
 * nested lines.
 */
#include "engine/content/TemplateFrame.h"

#include "engine/base/DataError.h"

namespace engine {

Asset<TemplateFrame> TemplateFrame::Decode(std::string text, const std::string& address) {
    auto frame = std::make_shared<TemplateFrame>();
    std::vector<TemplateNode> tops = NestLines(ReadTemplateText(text, address));
    if (!tops.empty() && tops.front().line.key == "@parameters") {
        frame->parameters = std::move(tops.front().line.words);
        tops.erase(tops.begin());
    }
    // A second "@parameters", or one that does not come first, is refused here too.
    if (tops.size() != 1 || tops.front().line.key.starts_with('@')) throw DataError("a frame has one root element");
    frame->root = std::move(tops.front());
    return frame;
}

}
