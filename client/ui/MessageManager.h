#pragma once

#include <deque>
#include <functional>
#include <optional>
#include <set>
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

// Decides when the common popups and the one-line messages are shown. UIManager owns the only instance.
//
// A yes/no popup queues behind one in the same popup, and a notice with only OK behind any yes/no popup; of such
// notices the newest comes first. Answering one never drops another, and one that closes unanswered runs its
// `onDismissed`.
class MessageManager : public Component {
public:
    using Request =
        std::variant<PopupOKParam, PopupYesNoParam, PopupCurrencyParam, PopupInputFieldParam, PopupSimpleExtendParam>;

    // Drops the queued popups, notices and adverts.
    void Init();
    // Drops the queued popups.
    void ClearSimplePopup();

    // Dropped if the content is not loaded yet.
    void ShowPopup(Request param);
    // Those of this owner, without any of their actions.
    void WithdrawPopups(const void* owner);
    // Only while no other failure is shown or queued: one may recur in every frame. Its actions are not used.
    void ShowFailure(PopupYesNoParam param);
    // Called by a popup when it has been answered and closes,
    void OnAnswer(UICommonPopup& popup, const std::function<void()>& action);
    // or has closed unanswered.
    void OnPopupGone(std::function<void()> onDismissed, const void* owner);

    // A toast.
    void ShowSystemMessage(std::string msg);
    // The arguments are text keys or plain strings.
    void ShowSystemMessage(const SystemMessageData& data, std::vector<std::string> args);
    void ShowNotice(std::string msg);
    void ShowOrQueue_ADMessage(std::string msg);
    void ShowOrQueue_EventMessage(std::string msg);

    // The persistent status line, such as where the character is auto-moving to.
    void SetAODMessage(std::string msg);
    void DisableAOD();
    void AddAodDisableTarget(eAodDisableTargetType type);
    void RemoveAodDisableTarget(eAodDisableTargetType type);

    static std::string_view GetMessageColor(eMessageType type);

private:
    // Whether its turn has come.
    static bool CanDisplay(const Request& param);
    void Display(Request param);
    // False if the popup is not available.
    bool DisplayOnPopup(const Request& param);
    void ReportDismissal(std::function<void()> onDismissed, const void* owner);
    void ReportDismissal(const Request& request);
    void NextPopup();
    Routine DisplayNextPopup();

    // Both run `use` synchronously if the window exists, else when it has loaded.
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
    // While one popup is replacing another, new requests are queued.
    bool _isChanging = false;
    RoutineHandle _popupCo;
    bool _hasFailurePopup = false;

    Ref<UISystemMessage> _uiTop;
    std::deque<std::string> _noticeQueue;
    bool _noticeRunning = false;
    std::deque<std::string> _adQueue;
    std::deque<std::string> _eventQueue;
    // The text for the persistent line, kept while its window is loading.
    std::string _aodMessage;
    // What hides that line. It outlasts the line's window.
    std::set<eAodDisableTargetType> _aodDisableTargets;
};

}
