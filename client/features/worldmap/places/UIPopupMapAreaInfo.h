#pragma once

#include <cstdint>

#include "client/data/Row.h"
#include "client/ui/UIBase.h"

namespace vanta {

class ReusableScrollRect;
struct CharacterBase;
struct TeleportLinkData;

// What lives at a place of the map, and what the selected monster of them can drop.
class UIPopupMapAreaInfo : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Popup; }
    void SetData(const TeleportLinkData& place);

protected:
    void Init() override;

private:
    void OnClickMonsterCard(int32_t monsterId);
    void ShowMonsters();
    void ShowItems();

    Ref<ReusableScrollRect> _monsterList;
    Ref<ReusableScrollRect> _itemList;
    RowList<CharacterBase> _monsters;
    // 0 if there is none.
    int32_t _selected = 0;
};

}
