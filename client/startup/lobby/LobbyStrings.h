#pragma once

#include <string>

#include "client/core/text/Localization.h"
#include "client/ui/UIUtil.h"
#include "engine/base/Unicode.h"

namespace vanta {

// What the lobby says of a class, in the player's language.
struct LobbyStrings {
    static std::string GetClassName(eCharacterClass type) { return Get(type, 1); }
    static std::string GetDescriptionLocalKey(eCharacterClass type) { return Get(type, 2); }
    static std::string GetUseWeaponLocalKey(eCharacterClass type) { return Get(type, 3); }
    // A sprite of the lobby's atlas.
    static std::string GetClassIconPath(eCharacterClass type) {
        return "chcreate_icon_class_" + ToLower(UIUtil::GetClassSpriteName(type));
    }

private:
    static std::string Get(eCharacterClass type, int number) {
        return Localization::Get(Format("UI_Lobby_Create_{0}_{1}", type, number));
    }
};

}
