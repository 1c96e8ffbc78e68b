#pragma once

#include <deque>
#include <functional>
#include <string>

#include "client/ui/UIBase.h"
#include "engine/ui/FadeGroup.h"

namespace vanta {

// The upper message lines. Each controls how its text appears, stays and disappears; MessageManager supplies the text.
class UISystemMessage : public UIBase {
public:
    // Called when a line is free again.
    std::function<void()> NextNoticeHandler;
    std::function<void()> NextADHandler;
    std::function<void()> NextEventHandler;

    eUIDrawType GetDrawType() const override { return eUIDrawType::Message; }

    // A newer one is shown below the previous one for a moment, and then replaces it.
    void ShowToastMessage(std::string msg);

    // The ticker for the servers' notices.
    void OnNoticeStart();
    void DisplayNotice(std::string_view msg);
    void OnAllNoticeEnd();

    void ShowAdMessage(std::string_view msg);
    bool IsADDisplaying() const { return _isADDisplaying; }
    void ShowEventMessage(std::string_view msg);
    bool IsEventisplaying() const { return _isEventDisplaying; }
    // Replaces the one that is shown.
    void ShowZoneOrAreaEnterMessage(std::string_view name);

    // How long a line shows its text, by the name of its constant.
    static float DisplaySeconds(std::string_view constant, float otherwise);

protected:
    void OnShow() override;
    void OnHide() override { _toastRunning.clear(); }

private:
    Routine UpdateToastMessage();
    Ref<FadeGroup> ShowToastLine(int number, std::string_view msg);
    Routine HoldToast(std::string msg, float seconds);
    Routine EnterToast(std::string msg);
    Routine MoveNotice(Ref<Label> text, float end);
    Routine EndNotices();
    Routine HoldAd();
    Routine HoldEvent();
    void ClearEventMessage();
    Routine HoldZone();

    std::deque<std::string> _toastRunning;
    RoutineHandle _toastLine1;
    RoutineHandle _toastLine2;
    RoutineHandle _noticeMoveCo;
    RoutineHandle _noticeFadeCo;
    RoutineHandle _showAdCo;
    RoutineHandle _eventCo;
    RoutineHandle _zoneCo;
    bool _isADDisplaying = false;
    bool _isEventDisplaying = false;
};

}
