// The collections, which take items for good and make the character stronger.

#include "demo/server/Collections.h"

#include "client/data/loaders/crafting/LoaderCollectionData.h"
#include "client/protocol/Collection.h"
#include "demo/server/Goods.h"
#include "demo/server/Requests.h"
#include "demo/server/Tables.h"
#include "demo/server/Tutorial.h"

namespace vanta::demo {
namespace {

SC_CollectionInfo TellCollections(Player& player, const CS_CollectionInfo&) {
    return CollectionsOf(player.Hero());
}

// The reply comes first: the client then still has the item of which it tells.
void Register(Player& player, const CS_RegisterItemCollection& request) {
    Tutorial(player).ExpectOver();
    Row<CollectionData> row = Tables::Get<LoaderCollectionData>().GetCollectionData(request.collectionId);
    if (!row) throw Refusal(Result::NotFoundCollection);
    if (!IsOpen(*row, player.world.now)) throw Refusal(Result::WrongCollectionAction);
    if (row->CollectionType == eCollectionType::Pet) throw Refusal(Result::NotMatchedCollectionType);
    CharacterRecord& hero = player.Hero();
    Goods goods(player);
    ItemPacket& item = goods.Find(request.itemSerialId);
    if (item.isLocked) throw Refusal(Result::CannotDoItByItemLock);
    // What belongs to the other set only may go.
    if (item.EquipSlotType(hero.equipSet) != eEquipSlotType::None) throw Refusal(Result::CannotRegisterEquipedItem);
    const CollectionPacket& progress = Collect(hero, *row, item);
    goods.Take(item, 1);
    player.Send(
        SC_RegisterItemCollection{Result::Success, row->Id, request.itemSerialId, row->CollectionType, progress});
}

const Requests collectionRequests = {{Stage::Zone, TellCollections},
                                     {Stage::Zone, Register, RefusedBy<SC_RegisterItemCollection>()}};

}
}
