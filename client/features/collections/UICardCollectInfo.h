#pragma once

#include <functional>

#include "client/data/Row.h"
#include "client/ui/UIBase.h"
#include "client/ui/lists/IReusableItem.h"

namespace vanta {

struct CharacterBase;

// The name of a monster or an item, which can be selected.
class UICardCollectInfo : public UICard, public IReusableItem {
public:
    // A monster has been selected.
    std::function<void(int monsterId)> onButtonCallback;

    Ref<Toggle> selectToggle() override { return Element<Toggle>("toggle"); }
    // A row of CharacterBase or ItemData.
    void UpdateItemData(const ListData& data) override;

protected:
    void Init() override;

private:
    Row<CharacterBase> _monsterData;
};

}
