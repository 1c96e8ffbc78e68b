#pragma once

#include <memory>

#include "client/ui/UIBase.h"

namespace vanta {

struct IntegratedBuff;

// One buff in the strip of the HUD. A touch opens the list of all.
class UIHUDBuffIcon : public UIBase, public PoolableUI {
public:
    using Buff = std::shared_ptr<const IntegratedBuff>;

    eUIDrawType GetDrawType() const override { return eUIDrawType::Card; }

    void SetData(Buff buff);
    const Buff& Shown() const { return _buff; }
    // It blinks in its last seconds, all such icons alike.
    void UpdateBlinking();

    void OnPush() override;

protected:
    void Init() override;

private:
    Buff _buff;
    Ref<Image> _iconImg;
};

}
