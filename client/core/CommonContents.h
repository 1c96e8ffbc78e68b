#pragma once

#include "client/core/ContentsBase.h"
#include "client/protocol/enums/Ui.h"
#include "engine/base/Event.h"

namespace vanta {

// The first of the features: it starts what every entry into the game needs, and notifies the player of contents that
// have been unlocked.
class CommonContents : public ContentsBase<CommonContents> {
public:
    static constexpr ContentsType Type = ContentsType::Common;

    // The value is a level, or the id of a tutorial or quest. Nothing shows if that unlocks nothing.
    void ShowContentsUnLockPopup(eUILockType lockType, int lockTypeValue);

protected:
    void OnCreate() override;

private:
    void AddCharacterMaxLevelupDel();
    void OnCharacterMaxLevelup();

    Subscription _maxLevelup;
};

}
