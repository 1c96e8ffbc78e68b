#pragma once

#include <string>

#include "client/ui/UIBase.h"

namespace vanta {

// A short text beside an element. It goes with a touch elsewhere, the back key, or its element.
class UITooltip : public UIBase {
public:
    enum class PosType { Top, Bottom, Right };

    // While this is off, it is neither shown nor hidden.
    static inline bool IsActiveShowAndHide = true;

    // With `autoClose` it goes by itself after three seconds.
    static void ShowTooltip(std::string text, Ref<Rectangle> target, PosType posType = PosType::Top,
                            bool inScreen = false, bool autoClose = true);
    static void HideTooltip();
    static bool IsVisibleTooltip();

    eUIDrawType GetDrawType() const override { return eUIDrawType::Popup; }

protected:
    void Init() override;
    void OnFrame() override;

private:
    Routine Show(PosType posType, bool inScreen, bool autoClose);
    // Of the box's middle, in pixels.
    Vector2 CalculatePosition(PosType posType, bool inScreen) const;
    void SetVisible(bool visible);

    Ref<Rectangle> _target;
    Ref<Rectangle> _box;
    RoutineHandle _processTooltip;
};

}
