/*
 * Holds a monster card and an item card in one place, and gives each entry to the card that can
 * show it. The other card gets an empty entry, on which it hides itself.
 */
#include "client/features/worldmap/places/UICardAreaRewardInfo.h"

namespace vanta {

REGISTER_KIND(UICardAreaRewardInfo, "UI/WorldMap/UICardAreaRewardInfo.prefab");

void UICardAreaRewardInfo::Init() {
    // Looks at onSelect when the touch comes, so it can be set after Init.
    Element<UICardAreaRewardInfo_Monster>("obj_monster")->onSelect = [this](int32_t monsterId) {
        if (onSelect) onSelect(monsterId);
    };
}

void UICardAreaRewardInfo::UpdateItemData(const ListData& data) {
    bool isMonster = data.Is<AreaMonster>();
    Object().SetActive(static_cast<bool>(data));
    Element<UICardAreaRewardInfo_Monster>("obj_monster")->UpdateItemData(isMonster ? data : ListData());
    Element<UICardAreaRewardInfo_Item>("obj_item")->UpdateItemData(isMonster ? ListData() : data);
}

}
