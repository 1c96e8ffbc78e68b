// Items and buffs for testers: lines for CheatCommand::Command.

#include <cmath>

#include "client/core/PopupParam.h"
#include "client/data/DataManager.h"
#include "client/data/VantaCommon.h"
#include "client/data/loaders/crafting/LoaderCraftingMaterial.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/data/loaders/item/LoaderItemRenewedData.h"
#include "client/player/ZonePlayer.h"
#include "client/tools/cheat/CheatCommand.h"
#include "client/tools/cheat/ClientCheats.h"
#include "client/ui/UIManager.h"
#include "client/zone/objects/ZoneCharacterPC.h"

namespace vanta {
namespace {

// How many of an item are added where a single one would be of little use for testing.
constexpr int UsualCount = 100;

// Builds a line such as "additem 90002 100" and hands it to Command. Nothing is added here: the
// effect depends on who listens to OnCommand.
void AddItem(int itemId, int count = 1) {
    CheatCommand::Instance().Command(Format("additem {0} {1}", itemId, count));
}

// One line of count 1 for each row, so a long list makes as many commands.
void AddEach(const RowList<ItemData>& items) {
    for (Row<ItemData> item : items) AddItem(item->ItemId);
}

const LoaderItemData& AllItems() {
    return DataManager::Get<LoaderItemData>();
}

// Falls back to Warrior while there is no character or its data is not there yet, so callers
// always get a class to search with.
eCharacterClass PlayerClass() {
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    return pc && pc->CharacterData ? pc->CharacterData->CharacterClass : eCharacterClass::Warrior;
}

void AddPetScrolls(CheatArgs) {
    for (int itemId : {90002, 90004, 90005, 90006, 90007, 90008, 90021, 90022, 90023, 90024}) {
        AddItem(itemId, UsualCount);
    }
}

void AddRareEquipment(CheatArgs) {
    // Without this check PlayerClass would fall back to Warrior and add that class's equipment.
    if (!ZonePlayer::FindPC()) return;
    for (Row<ItemData> item : AllItems().GetCheatEquips(PlayerClass(), eItemRank::Rare)) {
        AddItem(item->ItemId);
        // Equipment whose slot type passes IsEquipItemLR is added twice, by two separate commands.
        if (VantaCommon::IsEquipItemLR(item->EquipSlotType)) AddItem(item->ItemId);
    }
}

// Adds each material line of one group with the count from the table. A missing number and a group
// without lines each end in a message to the tester.
void AddCraftMaterials(CheatArgs args) {
    UIManager& ui = UIManager::Instance();
    if (args.empty()) {
        return ui.ShowOKPopup(
            {}, "추가 파라메터를 넣어야 사용 가능합니다\nMaterialGroupId 에 맞는 숫자를 추가값에 넣어주세요");
    }
    // Rounds before ToWhole would cut: 2.6 becomes 3, not 2. A number too large becomes group 0,
    // which is then looked up like any other.
    int groupId = ToWhole(std::nearbyint(args[0])).value_or(0);
    const auto& lines = DataManager::Get<LoaderCraftingMaterial>().GetMaterialItemList(groupId);
    if (lines.empty()) return ui.ShowSystemMessage("[debug] 사용할 수 없는 인덱스 입니다");
    for (Row<CraftingMaterial> line : lines) AddItem(line->MaterialId01, line->MaterialIdCount);
}

// Three fixed items, then those that the renewed item table lists as materials, 100 of each.
void AddAppraisalItems(CheatArgs) {
    for (int itemId : {43830011, 43840011, 43850011}) AddItem(itemId, UsualCount);
    for (int itemId : DataManager::Get<LoaderItemRenewedData>().MaterialItemIdAllList()) AddItem(itemId, UsualCount);
}

void AddSkillMaterials(CheatArgs args) {
    constexpr int First = 50310011;
    constexpr int Last = 50310071;
    // Only a single number counts. With none, with several or with one too large, 100 are added.
    int count = args.size() == 1 ? WholeAt(args, 0).value_or(UsualCount) : UsualCount;
    // The ids lie ten apart, so this adds seven items: 50310011, 50310021 and so on up to
    // 50310071, which is included.
    for (int itemId = First; itemId <= Last; itemId += 10) AddItem(itemId, count);
}

void AddManyBuffs(CheatArgs) {
    // Sends "addse 1" to "addse 29", one command for each id. 30 is not included.
    for (int buffId = 1; buffId < 30; ++buffId) CheatCommand::Instance().Command(Format("addse {0}", buffId));
}

// Names typed by testers, which differ from the commands they send: "petscroll" turns into ten
// "additem" lines.
constexpr ClientCheat CheatsOfItems[] = {
    {"morphcard", [](CheatArgs) { AddEach(AllItems().GetCheatMorphCardItems()); }},
    {"petcard", [](CheatArgs) { AddEach(AllItems().GetCheatPetCardItems()); }},
    {"petscroll", AddPetScrolls},
    {"getskillbook", [](CheatArgs) { AddEach(AllItems().GetCheatSkillbook(PlayerClass())); }},
    {"getequip", AddRareEquipment},
    {"myequipmodels", [](CheatArgs) { AddEach(AllItems().GetDiffModelItems(PlayerClass())); }},
    {"craftmaterial", AddCraftMaterials},
    {"addappraisalitem", AddAppraisalItems},
    {"skillmaterialitem", AddSkillMaterials},
    {"manyseinsert", AddManyBuffs},
};

}

// Searched after DisplayCheats and before PlayCheats, so a name used there too is taken from the
// display table.
std::span<const ClientCheat> ItemCheats() {
    return CheatsOfItems;
}

}
