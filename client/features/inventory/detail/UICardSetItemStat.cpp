/*
 * Shows one step of a set's bonus with its markers and stats. SetData writes the texts and stores
 * how many parts the step takes, then leaves the colours and markers to UpdateUI. When the number
 * of worn parts changes, UpdateUI alone is enough, as the texts stay the same.
 */
#include "client/features/inventory/detail/UICardSetItemStat.h"

#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/character/LoaderStatGroupData.h"
#include "client/ui/UIUtil.h"
#include "engine/base/Format.h"

namespace vanta {

REGISTER_KIND(UICardSetItemStat, "UI/Inventory/UICardSetItemStat.prefab");

namespace {

constexpr int SetMarkerCount = 6;
constexpr int SetStatRowCount = 3;

}

void UICardSetItemStat::SetData(int setCount, int statGroupId, int equipSetCount) {
    Object().SetActive(true);
    _setCount = setCount;
    SetText("txt_setitemtitle", Localization::Format("UI_ItemSet_Detail_PopUp_EquipCount", setCount));
    Row<StatOptions> options = DataManager::Get<LoaderStatGroupData>().GetStatListByGroupId(statGroupId);
    for (int i = 0; i < SetStatRowCount; ++i) {
        // An unknown group or a short list gives an empty option here, so its row is hidden below
        // like one with the value 0.
        StatOption option = options && i < std::ssize(*options) ? (*options)[i] : StatOption();
        std::string name = Format("txt_statname_{0}", i + 1);
        std::string value = Format("txt_statvalue_{0}", i + 1);
        bool isShown = option.Data && option.Value != 0;
        SetActive(name, isShown);
        SetActive(value, isShown);
        if (!isShown) continue;
        SetText(name, Localization::Get(option.Data->Name));
        SetText(value, UIUtil::ToStatValueString(*option.Data, option.Value));
    }
    // This relies on _setCount, which has been stored above.
    UpdateUI(equipSetCount);
}

void UICardSetItemStat::UpdateUI(int equipSetCount) {
    bool isReached = equipSetCount >= _setCount;
    auto setColor = [&](std::string_view label, std::string_view whenReached) {
        // The colours are looked up by name in the prefab's data. Every label shares one name for
        // a step that is not reached.
        Element<Label>(label)->SetColor(GetUIEventObjectMetaColor(isReached ? whenReached : "nonesettextcolor"));
    };
    setColor("txt_setitemtitle", "settitlecolor");
    for (int i = 1; i <= SetMarkerCount; ++i) {
        Ref<Toggle> marker = Element<Toggle>(Format("tgl_count_{0}", i));
        marker->Object().SetActive(i <= _setCount);
        // For a step of 4 with 2 parts worn, markers 1 to 4 are visible, 1 and 2 are on, and 5 and
        // 6 are hidden.
        marker->SetOnSilently(equipSetCount >= i);
    }
    for (int i = 1; i <= SetStatRowCount; ++i) {
        setColor(Format("txt_statname_{0}", i), "setstatcolor");
        setColor(Format("txt_statvalue_{0}", i), "setstatcolor");
    }
}

}
