#pragma once

#include <optional>
#include <string_view>

#include "client/core/item/ItemUtil.h"
#include "client/protocol/enums/Ui.h"
#include "client/ui/UIBase.h"
#include "client/ui/cards/ItemRow.h"

namespace vanta {

// A band that says what the player has completed, and what that has brought. The player can play on meanwhile. It goes
// when the clip of its template ends, or at a touch of its button; then the player learns what that has unlocked.
class UIRewardNotice : public UIBase, public IExcudeCloseUI {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Popup; }

    void OnBtnClose();

protected:
    void Init() override;
    // `lockType` and `lockTypeValue` name what has been completed.
    void ShowRewards(std::string_view title, ItemUtil::Items rewards, eUILockType lockType, int lockTypeValue);

private:
    Routine ShowForAWhile();

    std::optional<ItemRow> _rewards;
    eUILockType _lockType = eUILockType::None;
    int _lockTypeValue = 0;
    RoutineHandle _showing;
};

}
