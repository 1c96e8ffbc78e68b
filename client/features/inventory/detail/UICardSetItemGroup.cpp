/*
 * Joins the stats of one bonus step into a text and colours it by whether the step is reached. The
 * colours for a reached step are those of the prefab, which Init reads before Set paints over
 * them.
 */
#include "client/features/inventory/detail/UICardSetItemGroup.h"

#include "client/core/text/Localization.h"
#include "client/ui/UIUtil.h"
#include "engine/base/Format.h"
#include "engine/base/Strings.h"

namespace vanta {

REGISTER_KIND(UICardSetItemGroup, "UI/Inventory/UICardSetItemGroup.prefab");

void UICardSetItemGroup::Set(const StatOptions& seGroupList, int setCount, bool isActive) {
    std::vector<std::string> lines;
    for (const StatOption& option : seGroupList) {
        lines.push_back(Format("{0} {1}", Localization::Get(option.Data->Name), UIUtil::ToBonusString(option)));
    }
    std::string text = Join(lines, "\n");
    SetText("txtStatus", isActive ? text : Format("<color=grey>{0}</color>", text));
    // The number shown is one higher than the argument: a setCount of 1 asks for 2 parts.
    SetText("txtSet", Localization::Format("UI_SetItem_RequierEquipItem_Number", setCount + 1),
            isActive ? _txtActiveColor : Color::FromBytes(130, 130, 130, 255));
    SetImageColor("imgSetBg", isActive ? _bgActiveColor : Color::FromBytes(82, 82, 82, 255));
}

void UICardSetItemGroup::Init() {
    // Set must not run before this, or the colours read here would be its own grey.
    _bgActiveColor = Element<Image>("imgSetBg")->GetColor();
    _txtActiveColor = Element<Label>("txtSet")->GetColor();
}

}
