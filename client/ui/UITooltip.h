#pragma once

#include <string>

#include "client/ui/UIBase.h"

namespace vanta {

// A short text beside an element. It closes on a touch elsewhere, on the back key, or with its element or the item on
// that.
class UITooltip : public UIBase {
public:
    enum class PosType { Top, Bottom, Right };

    // While this is false, requests to show or hide it are ignored.
    static inline bool IsActiveShowAndHide = true;

    // With `autoClose` it hides itself after three seconds.
    static void ShowTooltip(std::string text, Ref<Rectangle> target, PosType posType = PosType::Top,
                            bool inScreen = false, bool autoClose = true);
    static void HideTooltip();
    static bool IsVisibleTooltip();

    eUIDrawType GetDrawType() const override { return eUIDrawType::Popup; }
    bool HideWhenClose() const override { return true; }

protected:
    void Init() override;
    void OnFrame() override;

private:
    Routine Show(PosType posType, bool inScreen, bool autoClose);
    // The box's centre, in pixels.
    Vector2 CalculatePosition(PosType posType, bool inScreen) const;
    void SetVisible(bool visible);

    Ref<Rectangle> _target;
    // What the target shows, if it is an item's slot.
    int _itemId = 0;
    Ref<Rectangle> _box;
    RoutineHandle _processTooltip;
};

}
