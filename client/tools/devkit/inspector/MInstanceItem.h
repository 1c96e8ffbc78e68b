#pragma once

#include <string>
#include <string_view>

#include "client/tools/devkit/inspector/MObject.h"

namespace vanta {

// Which members an inspector shows.
struct MInstanceWindowStyle {
    bool visiblePublic = true;
    // Only those that no base class has listed.
    bool visibleDeclareOnly = true;
};

// What an inspector shows.
struct MInstanceItem {
    static constexpr std::string_view DestroyedNotice = "<color=orange>Missing Instance : [Destroyed]</color>";

    MObject instance;
    std::string alias;
    MInstanceWindowStyle instanceWindowStyle;
    // For when it is gone.
    std::string name = instance.Name();

    bool isDestroyed() const { return !instance.IsThere(); }
};

}
