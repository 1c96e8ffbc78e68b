/*
 * Fills a list card with an NPC's icon and names, and reports touches through the function it was
 * given. SetData must come first: until then a touch does nothing and SetSelect leaves the card
 * unmarked. The same code serves both prefabs.
 */
#include "client/features/hud/map/UICardMapNpcList.h"

#include <utility>

#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/character/LoaderCharacterBase.h"
#include "client/data/loaders/zone/LoaderNpcData.h"
#include "client/data/records/Placement.h"
#include "client/ui/widgets/DynamicIcon.h"
#include "engine/base/Format.h"

namespace vanta {

REGISTER_KIND(UICardMapNpcList, "UI/HUD/UICardMapNpcList.prefab");
REGISTER_KIND(UICardWorldMapNpcList, "UI/WorldMap/UICardMapNpcList.prefab");

void UICardMapNpcList::SetData(Row<SpawnNPCData> npc, std::function<void(int32_t)> onSelect) {
    _npc = npc;
    _onSelect = std::move(onSelect);
    Element<DynamicIcon>("img_icon")->ShowIcon(Filter(npc->npcId));
    Row<CharacterBase> character = DataManager::Get<LoaderCharacterBase>().GetCharacterBaseData(npc->npcId);
    std::string name = Localization::Get(CellOf(character, &CharacterBase::CharacterName));
    std::string title = Localization::Get(CellOf(character, &CharacterBase::ActorTitle));
    // With a title, the name goes below it in brackets, as in "Guard" over "(Rolf)"; without one
    // the name stands alone.
    SetText("lbl_titlename", title.empty() ? name : Format("{0}\n({1})", title, name));
}

void UICardMapNpcList::SetSelect(int32_t characterId) {
    bool isSelected = _npc && _npc->npcId == characterId;
    SetActive("obj_select", isSelected);
    SetActive("icon_nonselect", !isSelected);
    // Its clip begins anew.
    SetActive("ani_select", isSelected);
}

void UICardMapNpcList::Init() {
    SetButtonClickHandler("btn_select", UIBaseFunction::OncePerDoubleTap([this] { OnClickSelect(); }));
}

// The character must be of type NPC in the character table; another type gets 0, whatever the NPC
// table says. For an NPC the icon is NpcHeadIcon2, the column that the minimap uses too.
int32_t UICardMapNpcList::Filter(int32_t npcId) {
    Row<CharacterBase> character = DataManager::Get<LoaderCharacterBase>().GetCharacterBaseData(npcId);
    if (CellOf(character, &CharacterBase::CharacterBaseType) != eCharacterBaseType::NPC) return 0;
    return CellOf(DataManager::Get<LoaderNpcData>().GetCharacterInteractionNpcData(npcId), &NpcData::NpcHeadIcon2);
}

void UICardMapNpcList::OnClickSelect() {
    if (_npc && _onSelect) _onSelect(_npc->npcId);
}

}
