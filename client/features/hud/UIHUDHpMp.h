#pragma once

#include <cstdint>
#include <string_view>

#include "client/ui/UIBase.h"

namespace vanta {

class CharacterStatus;

// Health and mana of the player's character. Other windows have copies of it, which ignore touches.
class UIHUDHpMp : public UIBase {
public:
    // At which the tutorial points.
    static constexpr std::string_view TutorialPanel = "obj_hpmp";

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("canvas", &UIHUDHpMp::CanvasDrawType, &UIHUDHpMp::SetCanvasDrawType);
    }

    eUIDrawType GetDrawType() const override { return eUIDrawType::HUD; }
    // The one on which it is seen: that of the window that has the copy.
    eUIDrawType CanvasDrawType() const { return _canvasDrawType; }
    void SetCanvasDrawType(eUIDrawType type) { _canvasDrawType = type; }

    void Refresh() override;
    // The next change writes all of it anew.
    void SetStatDirty();
    // Also by a key.
    void OnClickCharacterDetail();

protected:
    void Init() override;
    void OnShow() override { Refresh(); }
    void OnHide() override { _stats.Leave(); }

private:
    struct Gauge {
        Ref<Image> fill;
        Ref<Label> text;
        // As it is shown.
        int32_t value = -1;
        int32_t maximum = -1;

        void Show(int32_t newValue, int32_t newMaximum);
        void Hide(int32_t newMaximum);
    };

    void OnStatUpdate(const CharacterStatus& status);

    Gauge _hp;
    Gauge _mp;
    Subscription _stats;
    eUIDrawType _canvasDrawType = eUIDrawType::HUD;
};

}
