#pragma once

#include <memory>

#include "client/ui/UIBase.h"

namespace vanta {

class UICardBuffSlot;
struct IntegratedBuff;

// What the rows of the buff window and the details have in common: a buff's icon, its name, and the time that is left.
class UIBuffSummary : public UIBase {
public:
    using Buff = std::shared_ptr<const IntegratedBuff>;

    // Null before the first one.
    const Buff& ShownBuff() const { return _buff; }

protected:
    void Init() override;
    // Null stops the clock.
    void Show(Buff buff);

private:
    void ShowPassiveName();
    // What changes while it runs.
    void FollowBuff();

    Buff _buff;
    Ref<UICardBuffSlot> _buffSlot;
};

}
