/*
 * Shows the name of a monster or an item on a list card and hides the card when its row is empty.
 */
#include "client/features/collections/UICardCollectInfo.h"

#include "client/core/text/Localization.h"
#include "client/data/records/Character.h"
#include "client/data/records/Item.h"

namespace vanta {

REGISTER_KIND(UICardCollectInfo, "UI/Collection/UICardCollectInfo.prefab");

void UICardCollectInfo::Init() {
    SetToggleChangeHandler("toggle", [this](bool isOn) {
        ToggleChange(isOn);
        if (isOn && _monsterData && onButtonCallback) onButtonCallback(_monsterData->Id);
    });
}

void UICardCollectInfo::UpdateItemData(const ListData& data) {
    Object().SetActive(static_cast<bool>(data));
    // Cards are reused, so the former monster has to go: for an item row this becomes null, and
    // the toggle handler then reports nothing.
    _monsterData = data.Is<CharacterBase>() ? data.Get<CharacterBase>() : nullptr;
    if (_monsterData) SetText("lbl_titlename", Localization::Get(_monsterData->CharacterName));
    if (data.Is<ItemData>()) SetText("lbl_titlename", Localization::Get(data.Get<ItemData>()->ItemName));
}

}
