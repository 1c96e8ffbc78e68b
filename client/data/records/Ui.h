/*
 * Declares the records behind menus, stat lines, elixir tooltips, icons and name plates. They hold
 * data and no logic: a visitor given to Members receives the number, name and pointer of each
 * field, in rising order from 1. A new field needs its own call there, or visitors will pass it by
 * and it keeps its default. Number, name and pointer in a call belong together, so a change to one
 * has to be checked against the other two.
 */
#pragma once

#include <cstdint>

#include "client/Namespace.h"
#include "client/protocol/enums/Stat.h"
#include "client/protocol/enums/Ui.h"
#include "engine/base/Text.h"

namespace vanta {

// A button of the menu, and what unlocks it.
struct UIConfig {
    int32_t Id = 0;
    eButtonPosition ButtonPosition{};
    int32_t PositionNum = 0;
    eMenuType MenuType{};
    int32_t IconId = 0;
    Text IconText;
    eUILockType UILockType{};
    // A bare number whatever the UILockType is, so the two have to be read together.
    int32_t UILockTypeValue = 0;
    Text UILockDesc;

    // The visitor is called by its name, as an lvalue, so one visitor serves the nine calls and
    // can keep state between them.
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

// An entry under a tab of a window.
struct UICategoryMenuConfig {
    int32_t Id = 0;
    eCategoryContentType CategoryContentType{};
    // The field is named ContentMenu though its type is eContentTopMenu; the name handed to the
    // visitor follows the field.
    eContentTopMenu ContentMenu{};
    int32_t CategoryNo = 0;
    Text CategoryButtonName;
    int32_t CategoryBG = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &UICategoryMenuConfig::Id);
        member(2, "CategoryContentType", &UICategoryMenuConfig::CategoryContentType);
        member(3, "ContentMenu", &UICategoryMenuConfig::ContentMenu);
        member(4, "CategoryNo", &UICategoryMenuConfig::CategoryNo);
        member(5, "CategoryButtonName", &UICategoryMenuConfig::CategoryButtonName);
        member(6, "CategoryBG", &UICategoryMenuConfig::CategoryBG);
    }
};

// A line of the character's stats.
struct UiStatInfoData {
    // The key is spelt with a small s in "Uistat", unlike the UiStatCategory beside it. The string
    // in Members has the same spelling, so a visitor that goes by name sees it so.
    int32_t UistatCategoryID = 0;
    eUiStatCategory UiStatCategory{};
    Text StatDataCodeName;
    Text StatDesc;
    int32_t MainStatCharacter = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "UistatCategoryID", &UiStatInfoData::UistatCategoryID);
        member(2, "UiStatCategory", &UiStatInfoData::UiStatCategory);
        member(3, "StatDataCodeName", &UiStatInfoData::StatDataCodeName);
        member(4, "StatDesc", &UiStatInfoData::StatDesc);
        member(5, "MainStatCharacter", &UiStatInfoData::MainStatCharacter);
    }
};

// A line that shows several stats as one.
struct UiStatInfoMerge {
    int32_t UistatInfoMergeID = 0;
    eUiStatCategory UiStatCategory{};
    Text UiStatDataName;
    // Four separate fields and not a list, so a line merges at most four of these, and a fifth
    // would need a new field and a new call in Members.
    Text UiStatData01;
    Text UiStatData02;
    Text UiStatData03;
    Text UiStatData04;
    Text UiPerStatData;
    Text UiApplyStatData;
    Text StatDesc;
    int32_t MainStatCharacter = 0;

    // The numbers are those of this record alone. UiStatData01 to UiStatData04 are 4 to 7, and
    // StatDesc is 10 here but 4 in UiStatInfoData.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "UistatInfoMergeID", &UiStatInfoMerge::UistatInfoMergeID);
        member(2, "UiStatCategory", &UiStatInfoMerge::UiStatCategory);
        member(3, "UiStatDataName", &UiStatInfoMerge::UiStatDataName);
        member(4, "UiStatData01", &UiStatInfoMerge::UiStatData01);
        member(5, "UiStatData02", &UiStatInfoMerge::UiStatData02);
        member(6, "UiStatData03", &UiStatInfoMerge::UiStatData03);
        member(7, "UiStatData04", &UiStatInfoMerge::UiStatData04);
        member(8, "UiPerStatData", &UiStatInfoMerge::UiPerStatData);
        member(9, "UiApplyStatData", &UiStatInfoMerge::UiApplyStatData);
        member(10, "StatDesc", &UiStatInfoMerge::StatDesc);
        member(11, "MainStatCharacter", &UiStatInfoMerge::MainStatCharacter);
    }
};

// The tooltip of a category of elixirs.
struct UiElixirInfoData {
    // The fields have the same types in the same order as those of UiStatInfoData, save for the
    // enum. The records are still unrelated types, and a pointer to a member of one does not work
    // on the other.
    int32_t Id = 0;
    eUiElixirCategory UiElixirCategory{};
    Text ElixirDataCodeName;
    Text ElixirDesc;
    int32_t MainStatCharacter = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &UiElixirInfoData::Id);
        member(2, "UiElixirCategory", &UiElixirInfoData::UiElixirCategory);
        member(3, "ElixirDataCodeName", &UiElixirInfoData::ElixirDataCodeName);
        member(4, "ElixirDesc", &UiElixirInfoData::ElixirDesc);
        member(5, "MainStatCharacter", &UiElixirInfoData::MainStatCharacter);
    }
};

// An icon: the path of an image, or the name of a sprite in an atlas.
struct IconData {
    int32_t Id = 0;
    eAtlasType AtlasType{};
    // Either meaning is kept as plain text, so the string alone does not say whether it is a path
    // or a sprite's name.
    Text PrefabData;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &IconData::Id);
        member(2, "AtlasType", &IconData::AtlasType);
        member(3, "PrefabData", &IconData::PrefabData);
    }
};

// A name plate; no table holds it.
struct NamePlate {
    int32_t Id = 0;
    Text NP_Prefab;
    // Both coordinates are whole numbers and may be negative; a fraction cannot be kept.
    int32_t X_Location = 0;
    int32_t Y_Location = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &NamePlate::Id);
        member(2, "NP_Prefab", &NamePlate::NP_Prefab);
        member(3, "X_Location", &NamePlate::X_Location);
        member(4, "Y_Location", &NamePlate::Y_Location);
    }
};

}
