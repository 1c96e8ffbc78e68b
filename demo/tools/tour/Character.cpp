// The character sheet: what is worn, the points that are given to the main stats, and the lists of all stats.

#include "client/features/inventory/InventoryManager.h"
#include "client/player/PlayerInfo.h"
#include "demo/tools/tour/Tour.h"

namespace vanta {
namespace {

// Opens the character sheet and works through it by pushes: points are given to main stats, the
// lists of stats are read, and the worn set is changed. Each part goes on from the sheet that the
// one before left open. Where the result is a change of the character, the tour waits for the
// client's data and not only for a picture.
void GivePoints(Guide& guide) {
    guide.Push("toggle_stat_STR");
    guide.Reach("strength", 0.5);
    for (int i = 0; i < 3; ++i) guide.Push("btnStatUp_STR");
    guide.Push("toggle_stat_DEX");
    guide.Push("btnStatUp_DEX");
    guide.Reach("points", 0.5);
    // Read before the points are applied, as the pushes above only mark them. With 10 at this
    // moment, the wait ends at 13. Strength alone is checked, not the single point for dexterity.
    int32_t strength = PlayerInfo::Instance().GetBonusStat(eStatType::STR);
    guide.Push("btnStatApply");
    guide.Await("the points",
                [strength] { return PlayerInfo::Instance().GetBonusStat(eStatType::STR) == strength + 3; });
    guide.Reach("given", 0.5);
}

void ReadStats(Guide& guide) {
    guide.Push("labeltitle");
    guide.Reach("explained", 0.5);
    guide.Hit(Key::Escape);
    guide.Push("toggleDetailElixir");
    guide.Reach("elixirs", 0.5);
    guide.Push("btnStatDetailAll");
    guide.Reach("all", 0.5);
    guide.Push("btn_snapRight");
    guide.Reach("all-else", 1);
    guide.Push("btnStatDetailSummary");
}

void ChangeClothes(Guide& guide) {
    guide.Push("equipslot_Armor");
    guide.Reach("selected", 0.5);
    // Drags 300 to the left from the armour slot, which brings the accessories into view.
    guide.Drag("equipslot_Armor", {-300, 0});
    guide.Reach("accessories", 1);
    guide.Push("btnSwitch1");
    guide.Await("the other set", [] { return InventoryManager::Instance().equipSet() == eEquipSetType::Set_2; });
    guide.Reach("other-set", 1.5);
    // Pushed soon after the first change on purpose. The stage shows the answer to a change that
    // comes too early, so nothing waits for the first set to return.
    guide.Push("btnSwitch0");
    guide.Reach("too-early", 0.3);
    guide.Push("btn_inventory");
    guide.Reach("with-the-bag", 0.7);
}

const Tour character(
    "character",
    [](Guide& guide) {
        guide.Push("obj_hpmp");
        guide.Reach("open", 1.5);
        GivePoints(guide);
        ReadStats(guide);
        ChangeClothes(guide);
        // One for the bag and one for the sheet, both of which ChangeClothes leaves open.
        guide.Hit(Key::Escape);
        guide.Hit(Key::Escape);
        guide.Reach("closed", 1);
    },
    Tour::Begin::InZone);

}
}
