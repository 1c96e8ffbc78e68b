#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "client/data/Row.h"
#include "client/features/worldmap/InstanceTeleport.h"
#include "client/ui/UIBase.h"
#include "engine/ui/InputField.h"

namespace vanta {

class ReusableScrollRect;
struct AreaSettingData;

// The places that the player has saved. It saves the one where its character stands, gives places new names, deletes
// them and travels to them, which costs an item.
class UIWidgetTeleportSave : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Widget; }
    eUIPositionType GetPositionType() const override { return eUIPositionType::Left; }
    bool HideWhenClose() const override { return true; }
    // How many items and places there are.
    void UpdateCounts();

protected:
    void Init() override;
    void OnShow() override;
    void OnHide() override;

private:
    void CreateSortMenu();
    void ShowArea(Row<AreaSettingData> area);
    // Sorted, and with a place selected if there is one.
    void UpdateUI();
    // On top, whatever the order.
    void AddWayPointUI(const WayPoint& place);
    void ShowCards();
    void Select(int64_t idx);

    void OnClickSave();
    void OnClickEdit() const;
    void OnClickDelete() const;

    Ref<InputField> _name;
    // That of the area. What the player has written instead stays until a place has it.
    std::string _suggestedName;
    Ref<ReusableScrollRect> _list;
    // Where the character is.
    Row<AreaSettingData> _area;
    // As they are listed.
    std::vector<WayPoint> _places;
    // 0 if there is none.
    int64_t _selected = 0;
};

}
