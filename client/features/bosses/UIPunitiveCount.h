/*
 * Declares the widget whose ShowTime starts the CountDown routine and keeps its handle; the
 * routine closes the widget when the time is up.
 */
#pragma once

#include "client/ui/UIBase.h"

namespace vanta {

// Counts the last seconds before a subjugation.
class UIPunitiveCount : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Widget; }
    bool HideWhenClose() const override { return true; }
    bool ChangeFontOnCreateUI() const override { return false; }

    void ShowTime() { StartRoutine(_counting, CountDown()); }

private:
    Routine CountDown();

    RoutineHandle _counting;
};

}
