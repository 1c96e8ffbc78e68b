#pragma once

#include <memory>

#include "client/ui/UIBase.h"

namespace vanta {

class DynamicIcon;
struct IntegratedBuff;

// One buff in the strip of the HUD. It blinks in its last seconds, all such icons alike. A touch opens the list of all.
class UIHUDBuffIcon : public UICard {
public:
    using Buff = std::shared_ptr<const IntegratedBuff>;

    void OnReloaded(const Buff& buff);
    const Buff& Shown() const { return _buff; }

protected:
    void Init() override;
    void OnFrame() override;

private:
    Buff _buff;
    Ref<DynamicIcon> _icon;
};

}
