/*
 * Describes one menu row and lists its fields for a visitor, through which the table code can read
 * and write them.
 */
#pragma once

#include <cstdint>

#include "client/Namespace.h"
#include "client/protocol/enums/Ui.h"
#include "engine/base/Text.h"

namespace vanta {

// An entry of the menu, and what unlocks it.
struct UIConfig {
    // A null cell in the table's JSON leaves these defaults as they are.
    int32_t Id = 0;
    eButtonPosition ButtonPosition{};
    int32_t PositionNum = 0;
    eMenuType MenuType{};
    int32_t IconId = 0;
    Text IconText;
    eUILockType UILockType{};
    int32_t UILockTypeValue = 0;
    Text UILockDesc;

    // TableRecord derives each member's offset and cell type from these pointers, so a field not
    // listed here is not loaded.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &UIConfig::Id);
        member(2, "ButtonPosition", &UIConfig::ButtonPosition);
        member(3, "PositionNum", &UIConfig::PositionNum);
        member(4, "MenuType", &UIConfig::MenuType);
        member(5, "IconId", &UIConfig::IconId);
        member(6, "IconText", &UIConfig::IconText);
        member(7, "UILockType", &UIConfig::UILockType);
        member(8, "UILockTypeValue", &UIConfig::UILockTypeValue);
        member(9, "UILockDesc", &UIConfig::UILockDesc);
    }
};

}
