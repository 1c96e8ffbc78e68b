/*
 * Reads the NPCs and the teleport links they offer, and follows an NPC and an order number to a
 * link. Offers sit in groups, and an NPC names its group.
 */
#include "client/data/loaders/zone/LoaderNpcData.h"

#include "client/data/loaders/zone/LoaderTeleportLinkData.h"

namespace vanta {

Row<TeleportLinkGroupData> LoaderNpcData::GetTeleportLinkGroupData(int groupId, int orderId) const {
    return FindRow(_linkGroups[groupId], &TeleportLinkGroupData::OrderID, orderId);
}

// Goes from the NPC to its group, to the offer with this OrderID, to the link; null as soon as a
// step finds nothing.
Row<TeleportLinkData> LoaderNpcData::GetNPCTeleportLinkData(int npcId, int orderId) const {
    Row<NpcData> npc = _byId[npcId];
    Row<TeleportLinkGroupData> offer = npc ? GetTeleportLinkGroupData(npc->TeleportLinkGroupID, orderId) : nullptr;
    return offer ? Get<LoaderTeleportLinkData>().GetTeleportLinkData(offer->TeleportLinkId) : nullptr;
}

void LoaderNpcData::ReadStream() {
    _rows = GetDataObjects<NpcData>();
    _byId = KeyRows(_rows, &NpcData::Id);
    for (const NpcData& npc : _rows) {
        if (npc.ActorId != 0) _byBody.TryAdd(npc.ActorId, &npc);
    }

    Sheet<TeleportLinkGroupData> offers = GetDataObjects<TeleportLinkGroupData>();
    _linkGroups = GroupRows(offers, &TeleportLinkGroupData::GroupID);
    for (const TeleportLinkGroupData& offer : offers) {
        Row<TeleportLinkGroupData>& lowest = _byLink.GetOrAdd(offer.TeleportLinkId);
        // Only a strictly lower group replaces the offer: groups 5, 3, 3 leave the first offer of
        // group 3.
        if (!lowest || offer.GroupID < lowest->GroupID) lowest = &offer;
    }
}

}
