#pragma once

#include <cstdint>
#include <optional>

#include "client/data/Row.h"
#include "client/features/hud/map/UICardMapNpcList.h"
#include "client/ui/UIBase.h"
#include "client/ui/lists/CachedCards.h"

namespace vanta {

struct AreaSettingData;

// The area's NPCs, to whom the character walks when one is touched.
class UIMinimapNpcList : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::HUD; }

    // With null the list stays as it is.
    void SetData(Row<AreaSettingData> data);

protected:
    void Init() override;

    // A UICardMapNpcList.
    virtual const ComponentKind& CardKind() const { return ComponentKind::Of<UICardMapNpcList>(); }
    // Whether a touch also breaks off what the character does.
    virtual bool StopsAction() const { return false; }

private:
    static constexpr int32_t Nobody = -1;

    void Select(int32_t npcId);
    // A second touch ends the walk.
    void OnClickCardSelect(int32_t npcId);
    void WalkTo(const SpawnNPCData& npc);
    void OnWalkEnded(int32_t npcId, bool hasArrived);

    RowList<SpawnNPCData> _npcs;
    std::optional<CachedCards<UICardMapNpcList>> _cards;
    int32_t _selectedNpcId = Nobody;
};

}
