#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "client/ui/UIBase.h"
#include "engine/object/Scene.h"
#include "engine/ui/Graphic.h"

namespace vanta {

// Rather than a card, which is a part of one.
inline bool IsWindow(const UIBase& window) {
    eUIDrawType type = window.GetDrawType();
    return type != eUIDrawType::Card && type != eUIDrawType::ETC;
}

// From the back to the front.
inline std::vector<Ref<UIBase>> ShownWindows() {
    std::vector<Ref<UIBase>> windows = Scenes::FindAllLive<UIBase>();
    std::erase_if(windows, [](const Ref<UIBase>& window) { return !IsWindow(*window); });
    std::ranges::stable_sort(windows, {}, [](const Ref<UIBase>& window) { return window->GetDrawType(); });
    return windows;
}

// Whether it keeps the player from the HUD. What cannot be touched, such as the mask of little health, does not.
inline bool IsInTheWay(const UIBase& window) {
    using enum eUIDrawType;
    eUIDrawType type = window.GetDrawType();
    if (type < Widget || type == Message || type > Lock) return false;
    std::vector<Ref<Graphic>> graphics = window.Object().FindAll<Graphic>();
    return std::ranges::any_of(graphics, [](const Ref<Graphic>& graphic) { return graphic->touchable; });
}

}
