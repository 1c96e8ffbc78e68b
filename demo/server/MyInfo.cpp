/*
 * Puts together the packet that describes the played character to its own client. Plain values
 * come straight from the character's record, while goods, quests, achievements and tutorials are
 * asked through local helpers built on the same player. The item lists come last, from BagOf,
 * which splits the items at the bag's slot count.
 */
#include "demo/server/MyInfo.h"

#include <algorithm>
#include <tuple>

#include "demo/server/Achievements.h"
#include "demo/server/Goods.h"
#include "demo/server/Quests.h"
#include "demo/server/Tutorial.h"

namespace vanta::demo {

MyActorDetailInfoPacket MyInfoOf(Player& player) {
    const CharacterRecord& hero = player.Hero();
    const GrowthRecord& growth = hero.growth;
    Goods goods(player);
    // A stat without an entry counts as 0, so the maps need not hold all six.
    auto of = [](const OrderedMap<eStatType, int32_t>& points, eStatType stat) {
        const int32_t* value = points.Find(stat);
        return value ? *value : 0;
    };
    MyActorDetailInfoPacket info{.myActorZid = player.place.zId,
                                 .maxInventoryCount = goods.SlotCount(),
                                 .equipSetType = hero.equipSet,
                                 .exp = goods.Amount(eItemType::Exp),
                                 .gold = goods.Amount(eItemType::Gold),
                                 .dia = goods.Amount(eItemType::Dia),
                                 .mileage = goods.Amount(eItemType::Mileage),
                                 .bonusStatPoint = growth.points,
                                 .bonusStr = of(growth.given, eStatType::STR),
                                 .bonusDex = of(growth.given, eStatType::DEX),
                                 .bonusInt = of(growth.given, eStatType::INT),
                                 .bonusCon = of(growth.given, eStatType::CON),
                                 .bonusWis = of(growth.given, eStatType::WIS),
                                 .bonusFoc = of(growth.given, eStatType::FOC),
                                 .elixirStatPoint = growth.pointElixirs,
                                 .elixirStr = of(growth.statElixirs, eStatType::STR),
                                 .elixirDex = of(growth.statElixirs, eStatType::DEX),
                                 .elixirInt = of(growth.statElixirs, eStatType::INT),
                                 .elixirCon = of(growth.statElixirs, eStatType::CON),
                                 .elixirWis = of(growth.statElixirs, eStatType::WIS),
                                 .elixirFoc = of(growth.statElixirs, eStatType::FOC),
                                 .elixirStatLimit = growth.limitElixirs};
    info.quickSlotPacketList = hero.quickSlots;
    Quests quests(player);
    info.mainQuestId = quests.MainQuestId();
    info.questInfoPacketList = quests.List();
    Achievements achievements(player);
    info.achievementPacketList = achievements.List();
    info.achievementPoint = achievements.Points();
    info.achievementStepPoint = hero.achievements.step;
    info.tutorialPacketList = Tutorial(player).List();
    // Both lists come from one call and thus from one split, so no item is in both or in neither.
    std::tie(info.inventoryList, info.overSlotList) = BagOf(player);
    return info;
}

std::pair<std::vector<ItemPacket>, std::vector<ItemPacket>> BagOf(Player& player) {
    // A copy, since sorting the record itself would change the order in which the character keeps
    // its items.
    std::vector<ItemPacket> items = player.Hero().items;
    std::ranges::sort(items, {}, &ItemPacket::slotIndex);
    // The binary search relies on the sorting above. It finds the first item whose slot index is
    // not below the slot count: with 50 slots, index 49 is still in the bag and 50 begins the
    // second list. Without such an item that list is empty.
    auto end = std::ranges::lower_bound(items, Goods(player).SlotCount(), {}, &ItemPacket::slotIndex);
    return {{items.begin(), end}, {end, items.end()}};
}

}
