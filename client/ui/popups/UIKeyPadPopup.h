#pragma once

#include <functional>
#include <string>

#include "client/ui/UIBase.h"

namespace vanta {

// Asks for a number:
//
//     UIKeyPadPopup::ShowPad(
//         {.maxNumber = count, .fn = Guarded([this](int chosen) { Sell(chosen); }), .isBackBlock = true});
class UIKeyPadPopup : public UIBase {
public:
    // Counting has digit separators, and buttons for plus one, minus one and the maximum.
    enum class eKeyPadMode { Counting, SimpleInt };

    struct Request {
        // Empty for the default title.
        std::string title;
        int maxNumber = 0;
        std::function<void(int)> fn;
        eKeyPadMode mode = eKeyPadMode::Counting;
        // The back key does not run it.
        std::function<void()> onCancel;
        bool allowZero = true;
        // With both, the pad is placed beside that rectangle and takes this position.
        eUIPositionType eCustomPosType = eUIPositionType::None;
        Ref<Rectangle> dependentRect;
        // Without it the player can touch what lies behind the pad, and close the window that has asked.
        bool isBackBlock = false;
    };

    // Does not open without a number to choose, or without a callback.
    static void ShowPad(Request request);

    eUIDrawType GetDrawType() const override { return eUIDrawType::Popup; }
    eUIPositionType GetPositionType() const override { return _eUIPosType; }
    void Close() override;

protected:
    void Init() override;

private:
    void SetRequest(const Request& request);
    void ApplyCustomPosition(eUIPositionType customPos, const Rectangle& dependentRootRect);
    void SetNumber(int64_t number);
    void OnClickOK();

    Request _request;
    eUIPositionType _eUIPosType = eUIPositionType::None;
    int _currentNumber = 0;
};

}
