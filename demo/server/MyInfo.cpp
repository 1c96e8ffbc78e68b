#include "demo/server/MyInfo.h"

namespace vanta::demo {
namespace {

constexpr int32_t BagSlots = 100;

int64_t AmountOf(const Purse& purse, eItemType currency) {
    const int64_t* amount = purse.Find(currency);
    return amount ? *amount : 0;
}

}

MyActorDetailInfoPacket MyInfoOf(const Player& player) {
    const CharacterRecord& hero = player.Hero();
    const Purse& shared = player.Household().purse;
    return {.myActorZid = player.place.zId,
            .maxInventoryCount = BagSlots,
            .inventoryList = hero.items,
            .exp = AmountOf(hero.purse, eItemType::Exp),
            .gold = AmountOf(shared, eItemType::Gold),
            .dia = AmountOf(shared, eItemType::Dia),
            .mileage = AmountOf(shared, eItemType::Mileage)};
}

}
