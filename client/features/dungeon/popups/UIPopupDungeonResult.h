#pragma once

#include <optional>

#include "client/features/dungeon/DungeonRewards.h"
#include "client/ui/UIBase.h"

namespace vanta {

// How a daily dungeon has ended, and what it brings. It closes when the player has left.
class UIPopupDungeonResult : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Popup; }

    void UiShow(int dailyDungeonTableID, bool isSuccess, ItemUtil::Items rewards);

protected:
    void Init() override;

private:
    Routine Present(bool isSuccess);

    std::optional<DungeonRewards> _rewardCards;
    RoutineHandle _presenting;
};

}
