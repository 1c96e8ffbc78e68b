#pragma once

#include <deque>
#include <functional>
#include <optional>
#include <string>
#include <variant>
#include <vector>

#include "client/protocol/enums/Ui.h"
#include "client/ui/PopupInputParam.h"
#include "client/ui/popups/UISystemMessageBottom.h"

namespace vanta {

class UICommonPopup;
class UISystemMessage;
struct SystemMessageData;

// Decides when the common popups and the one-line messages are shown. UIManager has the one there is.
//
// A question waits behind one in the same popup, and a notice with only OK behind any question; of such notices the
// newest comes first. None is lost by another one's answer, and one that ends unanswered runs its `onDismissed`.
class MessageManager : public Component {
public:
    using Request =
        std::variant<PopupOKParam, PopupYesNoParam, PopupCurrencyParam, PopupInputFieldParam, PopupSimpleExtendParam>;

    // Drops the popups, notices and adverts that wait.
    void Init();
    // Drops the popups that wait.
    void ClearSimplePopup();

    // Before the content is there it is dropped.
    void ShowPopup(Request param);
    // Only while no other failure is shown or waits: one may recur in every frame. Its actions are not used.
    void ShowFailure(PopupYesNoParam param);
    // For the popups: one of them has been answered, and goes,
    void OnAnswer(UICommonPopup& popup, const std::function<void()>& action);
    // or has gone without an answer.
    void OnPopupGone(std::function<void()> onDismissed);

    // A toast.
    void ShowSystemMessage(std::string msg);
    // The values are keys or texts.
    void ShowSystemMessage(const SystemMessageData& data, std::vector<std::string> args);
    void ShowNotice(std::string msg);
    void ShowOrQueue_ADMessage(std::string msg);
    void ShowOrQueue_EventMessage(std::string msg);

    // The line that stays, such as where the character is going by itself.
    void SetAODMessage(std::string msg);
    void DisableAOD();
    void AddAodDisableTarget(eAodDisableTargetType type);
    void RemoveAodDisableTarget(eAodDisableTargetType type);

    static std::string_view GetMessageColor(eMessageType type);

private:
    // Whether its turn has come.
    static bool CanDisplay(const Request& param);
    void Display(Request param);
    // False if there is no such popup to be had.
    bool DisplayOnPopup(const Request& param);
    void ReportDismissal(std::function<void()> onDismissed);
    void NextPopup();
    Routine DisplayNextPopup();

    // Each at once if the window is there, else when it has come.
    void WithTop(std::function<void(UISystemMessage&)> use);
    static void WithBottom(std::function<void(UISystemMessageBottom&)> use);
    void Hold(UISystemMessage& top);
    std::string TextOf(const SystemMessageData& data, std::vector<std::string> args);
    Routine NextNotice();
    void NextAD();
    void NextEvent();

    std::deque<Request> _yesnoParams;
    // The newest is at the end.
    std::vector<PopupOKParam> _okParams;
    // While one popup gives way to the next, new requests wait with the others.
    bool _isChanging = false;
    RoutineHandle _popupCo;
    bool _hasFailurePopup = false;

    Ref<UISystemMessage> _uiTop;
    std::deque<std::string> _noticeQueue;
    bool _noticeRunning = false;
    std::deque<std::string> _adQueue;
    std::deque<std::string> _eventQueue;
    // What is wished for the line that stays, while its window is on its way.
    std::string _aodMessage;
};

}
