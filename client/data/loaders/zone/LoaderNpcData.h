/*
 * Finds NPCs by their id or by their character, and the teleport links that they offer. Offers can
 * be reached from their group, or backwards from the link.
 */
#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Npc.h"

namespace vanta {

struct TeleportLinkData;

class LoaderNpcData : public BaseLoader {
public:
    Row<NpcData> GetNpcData(int id) const { return _byId[id]; }
    Sheet<NpcData> GetNpcList() const { return _rows; }
    // The first that has this CharacterBase id.
    Row<NpcData> GetCharacterInteractionNpcData(int characterBaseId) const { return _byBody[characterBaseId]; }

    // Several NPCs may name the same group and then share its offers.
    const RowList<TeleportLinkGroupData>& GetTeleportLinkGroupList(int groupId) const { return _linkGroups[groupId]; }
    Row<TeleportLinkGroupData> GetTeleportLinkGroupData(int groupId, int orderId) const;
    // In the lowest group that has the link.
    Row<TeleportLinkGroupData> GetTeleportLinkGroupData(int teleportLinkId) const { return _byLink[teleportLinkId]; }
    Row<TeleportLinkData> GetNPCTeleportLinkData(int npcId, int orderId) const;

private:
    void ReadStream() override;

    Sheet<NpcData> _rows;
    RowMap<int, NpcData> _byId;
    // Keyed by ActorId. NPCs whose ActorId is 0 are left out, so they are found by their own id
    // only.
    RowMap<int, NpcData> _byBody;
    RowGroups<int, TeleportLinkGroupData> _linkGroups;
    RowMap<int, TeleportLinkGroupData> _byLink;
};

}
