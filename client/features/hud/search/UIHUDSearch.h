#pragma once

#include <vector>

#include "client/ui/UIBase.h"
#include "client/zone/ZCCRef.h"

namespace engine {
class Template;
}

namespace vanta {

class UIHUDSearchCard;

// Lists the players and monsters that are near, as the player's options ask for them. A search is made on demand; from
// then on the list only loses those who leave, and moves up whom the player fights.
class UIHUDSearch : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::HUD; }

    void FindNewTargets();
    void ClearSearchList();
    // It is shown while there is something to clear.
    void RegistButtonClear(Ref<Button> btnClear);
    // Each card finds out whether its character can still be picked.
    void SetUpdateSearchCard();

protected:
    void Init() override;
    void OnShow() override;
    void OnHide() override;

private:
    void CreateCards(const Template& source);
    void SetDataSearchCard();
    void ShowWhetherEmpty();

    Routine UpdateZCCo();
    // These tell whether the list has changed.
    bool UpdateZCList();
    bool MoveEnemyUp();

    float _searchRadius = 1;
    Ref<Button> _btnClear;
    Ref<ToggleGroup> _searchGroup;
    std::vector<Ref<UIHUDSearchCard>> _listCards;
    // In the order in which they are shown.
    std::vector<ZCCRef> _searchZCList;
};

}
