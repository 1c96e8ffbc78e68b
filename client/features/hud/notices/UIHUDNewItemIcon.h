#pragma once

#include <functional>

#include "client/data/records/Item.h"
#include "client/ui/UIBase.h"
#include "engine/motion/Tween.h"

namespace vanta {

// An item in a strip of new ones. It appears, and goes after a moment.
class UIHUDNewItemIcon : public UICard {
public:
    virtual void SetData(const ItemData& item);
    // Puts it into a slot: at once, or sliding there from where it is.
    void MoveTo(Ref<SceneObject> slot, float seconds);
    // `onEnd` runs when its time is over, even while the HUD is hidden.
    void Play(std::function<void()> onEnd);
    void Stop();

protected:
    void Init() override;
    // In seconds.
    virtual float Stay() const { return 0.7f; }

private:
    Tween _slide;
};

// That of a rare one: it stays longer, and has a glow if its rank deserves one.
class UIHUDNewEquipItemIcon : public UIHUDNewItemIcon {
public:
    void SetData(const ItemData& item) override;

protected:
    float Stay() const override { return 3; }
};

}
