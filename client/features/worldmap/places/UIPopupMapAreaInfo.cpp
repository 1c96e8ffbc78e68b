/*
 * Lists the monsters of a place and, below the selected one, the items that it drops. SetData
 * finds the monsters once and selects the first; a touch on a card changes only the selection.
 * Both ways end in ShowMonsters and ShowItems, which fill the lists from _monsters and _selected.
 */
#include "client/features/worldmap/places/UIPopupMapAreaInfo.h"

#include <vector>

#include "client/core/item/InstanceItem.h"
#include "client/core/item/ItemUtil.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/character/LoaderCharacterBase.h"
#include "client/data/loaders/zone/LoaderTeleportData.h"
#include "client/data/records/Zone.h"
#include "client/features/worldmap/places/UICardAreaRewardInfo_Item.h"
#include "client/features/worldmap/places/UICardAreaRewardInfo_Monster.h"
#include "client/ui/UIUtil.h"
#include "client/ui/lists/ReusableScrollRect.h"
#include "engine/base/Lists.h"

namespace vanta {

REGISTER_KIND(UIPopupMapAreaInfo, "UI/WorldMap/UIPopupMapAreaInfo.prefab");

namespace {

RowList<CharacterBase> MonstersAt(const TeleportLinkData& place) {
    const auto& characters = DataManager::Get<LoaderCharacterBase>();
    Row<TeleportData> point = DataManager::Get<LoaderTeleportData>().GetTeleportData(place.ZoneId, place.TeleportKey);
    RowList<CharacterBase> monsters;
    for (int32_t id : CellOf(point, &TeleportData::monsterIds)) {
        Row<CharacterBase> monster = characters.GetCharacterBaseData(id);
        // Leaves out ids that have no row as well as NPCs, so the list can be empty even if the
        // point names some ids.
        if (monster && monster->CharacterBaseType != eCharacterBaseType::NPC) monsters.push_back(monster);
    }
    return monsters;
}

// Each item once.
RowList<ItemData> DropsOf(const CharacterBase& monster) {
    RowList<ItemData> drops;
    for (const auto& item : ItemUtil::GetDrops(monster)) {
        // Drops with a count of 0 are passed over, and an item that occurs in several drops is
        // listed once.
        if (item->count != 0) AddOnce(drops, item->itemData());
    }
    return drops;
}

}

void UIPopupMapAreaInfo::Init() {
    SetCloseButton("btnClose");
    _monsterList = Element<ReusableScrollRect>("scrollviewMonster");
    _monsterList->LoadBaseItem<UICardAreaRewardInfo_Monster>([this](UICardAreaRewardInfo_Monster& card) {
        card.onSelect = [this](int32_t monsterId) { OnClickMonsterCard(monsterId); };
    });
    _itemList = Element<ReusableScrollRect>("scrollviewItem");
    _itemList->LoadBaseItem<UICardAreaRewardInfo_Item>();
}

void UIPopupMapAreaInfo::SetData(const TeleportLinkData& place) {
    SetText("lbl_title", UIUtil::ToAreaFullName(place));
    _monsters = MonstersAt(place);
    // Must follow the line above: the selection is the id of one of the new monsters, or 0 if
    // there are none.
    _selected = _monsters.empty() ? 0 : _monsters.front()->Id;
    ShowMonsters();
    ShowItems();
}

void UIPopupMapAreaInfo::OnClickMonsterCard(int32_t monsterId) {
    _selected = monsterId;
    ShowMonsters();
    ShowItems();
}

// Fills the whole list again, because the toggles follow the entries: this is what switches off
// the card that was selected before.
void UIPopupMapAreaInfo::ShowMonsters() {
    std::vector<AreaMonster> entries;
    for (Row<CharacterBase> monster : _monsters) entries.push_back({monster, monster->Id == _selected});
    _monsterList->SetData(entries);
    SetActive("txt_nomonsters", entries.empty());
}

void UIPopupMapAreaInfo::ShowItems() {
    // With nothing selected no row matches, and the list of items is emptied.
    Row<CharacterBase> monster = FindRow(_monsters, &CharacterBase::Id, _selected);
    RowList<ItemData> drops = monster ? DropsOf(*monster) : RowList<ItemData>();
    _itemList->SetData(drops);
    // Back to the top, as the list may still be scrolled to where the last monster's items were.
    _itemList->MoveToScroll(0);
    // Stays hidden if there is no monster at all, since txt_nomonsters tells that already.
    SetActive("txt_nodrops", monster && drops.empty());
}

}
