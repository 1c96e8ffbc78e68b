#pragma once

#include <memory>
#include <string_view>

#include "client/Namespace.h"
#include "engine/base/Color.h"
#include "engine/gui/Gui.h"

namespace vanta {

// What the developer kit's windows look like.
struct VArevorSkinManager {
    static constexpr Color darkWhiteColor{0.5f, 0.5f, 0.5f, 1};
    static constexpr Color deepDarkWhiteColor{0.37f, 0.37f, 0.37f, 1};
    static constexpr Color lightstGrayColor{0.3f, 0.3f, 0.3f, 1};
    static constexpr Color brightGrayColor{0.22f, 0.22f, 0.22f, 1};
    static constexpr Color lightGrayColor{0.18f, 0.18f, 0.18f, 1};
    static constexpr Color grayColor{0.14f, 0.14f, 0.14f, 1};
    static constexpr Color darkGrayColor{0.09f, 0.09f, 0.09f, 1};
    static constexpr Color deepGrayColor{0.06f, 0.06f, 0.06f, 1};
    static constexpr Color DataBoxColor{0.1f, 0.1f, 0.1f, 1};
    static constexpr Color ButtonColor{0.7f, 0.7f, 0.7f, 1};
    static constexpr Color SelectedGreenColor{0.3f, 0.7f, 0.3f, 1};
    static constexpr Color SelectedGreenBoxColor{0.1f, 0.3f, 0.1f, 1};
    static constexpr Color SelectedInstanceWindowColor{0, 0.4f, 0.6f, 1};
    static constexpr Color AlretButtonColor{0.8f, 0.4f, 0.4f, 1};
    static constexpr Color emphasisColor{0.9f, 0.6f, 0.3f, 1};
    static constexpr Color infoColor{1, 1, 1, 1};
    static constexpr Color warnColor{1, 1, 0.3f, 1};
    static constexpr Color errorColor{1, 0.3f, 0.3f, 1};
    static constexpr Color SkyColor{0, 0.6f, 0.9f, 1};

    static constexpr float ButtonHeight = 24;

    // Pixels in a unit: more on a screen whose pixels are small.
    static float Scale();
    // The screen in those units.
    static Vector2 ScreenSize();
    // "Box", "Button", "LogLabel" and others, by the names of the skin.
    static GuiStyle Style(std::string_view name);
    // "pen", "watch" and others; null if there is none.
    static std::shared_ptr<Texture> Icon(std::string_view name);
};

}
