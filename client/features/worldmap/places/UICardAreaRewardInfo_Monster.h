#pragma once

#include <cstdint>
#include <functional>

#include "client/data/Row.h"
#include "client/ui/UIBase.h"
#include "client/ui/lists/IReusableItem.h"

namespace vanta {

struct CharacterBase;

// An entry in the list of an area's monsters.
struct AreaMonster {
    Row<CharacterBase> monster;
    bool isSelected = false;
};

class UICardAreaRewardInfo_Monster : public UICard, public IReusableItem {
public:
    // The player has selected it.
    std::function<void(int32_t monsterId)> onSelect;

    // The entry is an AreaMonster.
    void UpdateItemData(const ListData& data) override;

protected:
    void Init() override;

private:
    void OnToggleChange(bool isOn);

    Row<CharacterBase> _monster;
};

}
