#pragma once

#include <cstdint>
#include <functional>

#include "client/data/Row.h"
#include "client/ui/UIBase.h"

namespace vanta {

struct SpawnNPCData;

// An NPC on a list of those to whom the player can walk.
class UICardMapNpcList : public UICard {
public:
    // `onSelect` gets the NPC's character id with each touch.
    void SetData(Row<SpawnNPCData> npc, std::function<void(int32_t)> onSelect);
    // Marks the card if that id is its NPC's.
    void SetSelect(int32_t characterId);

protected:
    void Init() override;

private:
    // The NPC's icon, or 0.
    static int32_t Filter(int32_t npcId);
    void OnClickSelect();

    Row<SpawnNPCData> _npc;
    std::function<void(int32_t)> _onSelect;
};

// The same on the list of the world map, which has more room.
class UICardWorldMapNpcList : public UICardMapNpcList {};

}
