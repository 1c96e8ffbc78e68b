/*
 * Supplies the look of the developer kit's windows: the scale of their units, named styles and
 * icons. Scale derives pixels per unit from the screen's density, and ScreenSize divides by it, so
 * layout in these units has a similar physical size on different screens. Styles come from a fixed
 * table, icons from the content system.
 */
#include "client/tools/devkit/VArevorSkinManager.h"

#include <utility>

#include "engine/base/Format.h"
#include "engine/base/Lists.h"
#include "engine/content/Content.h"
#include "engine/device/Device.h"
#include "engine/graphics/Texture.h"

namespace vanta {
namespace {

// The density at which one unit is one pixel.
constexpr float targetDPI = 180;

using Skin = VArevorSkinManager;

// An entry names just what differs from a default GuiStyle, so a change to those defaults shows in
// all entries that leave the field out.
const std::pair<std::string_view, GuiStyle> Styles[] = {
    {"Box", {.background = Skin::darkGrayColor}},
    {"NoneBox", {}},
    {"ZeroMarginBox", {.background = Skin::darkGrayColor, .padding = 0}},
    {"RoundUnderlineBox", {.background = Skin::deepGrayColor}},
    {"RoundBoxLeft", {.background = Skin::lightGrayColor, .alignment = Alignment::Center}},
    {"RoundBoxMiddle", {.background = Skin::lightGrayColor, .alignment = Alignment::Center}},
    {"RoundBoxRight", {.background = Skin::lightGrayColor, .alignment = Alignment::Center}},
    {"Button", {.background = Skin::lightstGrayColor, .alignment = Alignment::Center}},
    {"Label", {}},
    {"ZeroMarginLabel", {.padding = 0}},
    {"LogLevel",
     {.fontSize = 11, .bold = true, .background = Skin::lightGrayColor, .alignment = Alignment::Center, .padding = 1}},
    {"LogLabel", {.fontSize = 13, .cuts = true}},
    {"LogLabelGray", {.fontSize = 11, .text = Skin::ButtonColor, .padding = 1}},
    {"LogDataBox", {.background = Skin::DataBoxColor}},
    {"StackFrameBox", {.background = Skin::darkGrayColor}},
    {"MethodTag", {.fontSize = 10, .text = Skin::ButtonColor, .background = Skin::lightGrayColor, .padding = 2}},
    {"OutlineToggle", {.fontSize = 12, .background = Skin::grayColor, .alignment = Alignment::Center}},
    {"ObsoleteNameLabel", {.text = Skin::darkWhiteColor}},
    {"WhiteBoldLabel", {.bold = true}},
    {"ModalBox", {.background = Skin::grayColor}},
};

}

float VArevorSkinManager::Scale() {
    // A density of 360 gives a scale of 2, so a screen of 1920 by 1080 pixels measures 960 by 540
    // units. An unknown density of 0 gives 1, which also keeps ScreenSize from dividing by zero.
    float density = Device::Instance().screen.density;
    return density > 0 ? density / targetDPI : 1;
}

Vector2 VArevorSkinManager::ScreenSize() {
    return Device::Instance().screen.Size() / Scale();
}

GuiStyle VArevorSkinManager::Style(std::string_view name) {
    // A name that is not in the table gets the default style instead of an error. The style is
    // returned by value, so callers can adjust theirs without touching the table.
    auto* style = FindBy(Styles, name, [](const auto& entry) { return entry.first; });
    return style ? style->second : GuiStyle();
}

std::shared_ptr<Texture> VArevorSkinManager::Icon(std::string_view name) {
    return Content::Instance().LoadNow<Texture>(Format("VArevor/{0}", name));
}

}
