/*
 * Queues and shows the common popups, and hands one-line messages to the two message windows.
 * ShowPopup displays a request at once or stores it in one of two queues; when a popup is answered
 * or goes, NextPopup starts a short pause, after which DisplayNextPopup picks whatever may be
 * shown by then. `_isChanging` holds new requests back while one popup gives way to another.
 * Messages reach their window through WithTop or WithBottom, and those of the top window that have
 * to wait are fetched later by the handlers that Hold installs.
 */
#include "client/ui/MessageManager.h"

#include <array>

#include "client/core/text/Localization.h"
#include "client/core/text/StringExtension.h"
#include "client/data/loaders/presentation/LoaderSystemMessage.h"
#include "client/net/ConnectionSteps.h"
#include "client/ui/UIManager.h"
#include "client/ui/UINeighbours.h"
#include "client/ui/popups/UICurrencyPopup.h"
#include "client/ui/popups/UISimplePopup.h"
#include "client/ui/popups/UISystemMessage.h"
#include "engine/base/Lists.h"
#include "engine/base/Log.h"
#include "engine/base/Strings.h"

namespace vanta {

namespace {

// Seconds between two popups, so that the player sees that it is another one.
constexpr float PopupGap = 0.05f;

const LeaveGame::Step dropMessages(LeaveGame::Messages, [] {
    UIManager* manager = UIManager::Existing();
    if (manager && manager->Messages()) manager->Messages()->Init();
});

// The plain or the extended one; they are never shown together.
Ref<UISimplePopup> ShownSimplePopup() {
    UIManager& manager = UIManager::Instance();
    Ref<UISimplePopup> plain = manager.GetActiveUI<UISimplePopup>();
    return plain ? plain : manager.GetActiveUI<UISimplePopup_Extend>();
}

// A simple popup and a price popup can be up together, so there are two places; either may be
// null.
std::array<Ref<UICommonPopup>, 2> ShownPopups() {
    return {ShownSimplePopup(), UIManager::Instance().GetActiveUI<UICurrencyPopup>()};
}

const MakeWay::Step dismissPopups(MakeWay::Popups, [] {
    UIManager* manager = UIManager::Existing();
    if (!manager || !manager->Messages()) return;
    // The queues are emptied first, so that NextPopup finds nothing to start when a popup that is
    // hidden below reports that it has gone.
    manager->Messages()->ClearSimplePopup();
    for (const Ref<UICommonPopup>& popup : ShownPopups()) {
        if (popup) popup->Object().SetActive(false);
    }
});

template <class Popup, class Param>
bool DisplayOn(void (Popup::*display)(const Param&), const Param& param) {
    Ref<Popup> popup = UIManager::Instance().CreateUI<Popup>();
    if (!popup) return false;
    try {
        ((*popup).*display)(param);
    } catch (...) {
        // The request counts as dismissed, so its buttons must go.
        if (popup) popup->Withdraw();
        throw;
    }
    // Set only after the display has succeeded: on failure, Display reports the dismissal from the
    // request itself.
    popup->SetOnDismissed(param.onDismissed);
    popup->SetOwner(param.owner);
    return true;
}

// The name of the calls that tell this owner what has been dismissed.
std::string DismissalsOf(const void* owner) {
    return Format("dismissal of {0}", reinterpret_cast<uintptr_t>(owner));
}

}

void MessageManager::Init() {
    ClearSimplePopup();
    _noticeQueue.clear();
    _adQueue.clear();
}

void MessageManager::ClearSimplePopup() {
    // Stops the popup that is waiting for the gap to pass. Each queue is emptied before its
    // requests are reported, and popups already on the screen stay.
    _popupCo.Stop();
    for (const Request& param : std::exchange(_yesnoParams, {})) ReportDismissal(param);
    for (const PopupOKParam& param : std::exchange(_okParams, {})) ReportDismissal(param);
}

void MessageManager::ShowPopup(Request param) {
    // A dropped request still reports its dismissal, so that whoever asked does not wait for an
    // answer.
    if (GameScenes::Get().IsBeforeContent()) return ReportDismissal(param);
    if (!_isChanging && !_popupCo.Running() && CanDisplay(param)) return Display(std::move(param));
    // Notices are taken from the back of their list. The other four kinds share one queue,
    // searched from the front.
    if (auto* ok = std::get_if<PopupOKParam>(&param)) return _okParams.push_back(std::move(*ok));
    _yesnoParams.push_back(std::move(param));
}

void MessageManager::WithdrawPopups(const void* owner) {
    // Dismissals that are already due must go too, as their callbacks may use the owner. For the
    // same reason the queued requests below are erased without a report.
    CancelCalls(DismissalsOf(owner));
    auto isTheirs = [owner](const auto& param) { return param.owner == owner; };
    std::erase_if(_yesnoParams, [&](const Request& request) { return std::visit(isTheirs, request); });
    std::erase_if(_okParams, isTheirs);
    for (const Ref<UICommonPopup>& popup : ShownPopups()) {
        if (popup && popup->Owner() == owner) popup->Withdraw();
    }
}

void MessageManager::ShowFailure(PopupYesNoParam param) {
    if (std::exchange(_hasFailurePopup, true)) return;
    // However the popup ends, one of these lets the next failure through. Until then a failure
    // that recurs in 100 frames makes a single popup.
    param.onYes = param.onNo = param.onDismissed = [this] { _hasFailurePopup = false; };
    // It may have happened anywhere, such as in the middle of the layout.
    CallLater("failure", 0, [this, param = std::move(param)] { ShowPopup(param); });
}

void MessageManager::OnAnswer(UICommonPopup& popup, const std::function<void()>& action) {
    // A popup that `action` asks for is queued, not shown, and NextPopup brings it up after the
    // gap. The former value is put back because an answer may come in the middle of another
    // change.
    bool wasChanging = std::exchange(_isChanging, true);
    popup.Withdraw();
    try {
        if (action) action();
    } catch (...) {
        // An exception must not leave here, or `_isChanging` would stay set and every later popup
        // would only be queued.
        Log::CurrentException("the answer to a popup");
    }
    _isChanging = wasChanging;
    NextPopup();
    UIBaseFunction::PlayUISound(eUISoundType::popupClose);
}

void MessageManager::OnPopupGone(std::function<void()> onDismissed, const void* owner) {
    ReportDismissal(std::move(onDismissed), owner);
    // During a change, OnAnswer or Display decides what follows.
    if (!_isChanging) NextPopup();
}

void MessageManager::ShowSystemMessage(std::string msg) {
    WithTop([msg = std::move(msg)](UISystemMessage& top) { top.ShowToastMessage(msg); });
}

void MessageManager::ShowSystemMessage(const SystemMessageData& data, std::vector<std::string> args) {
    std::string text = TextOf(data, std::move(args));
    // Without a text there is no chat line either.
    if (text.empty()) return;
    switch (data.DisplayType) {
        case eDisplayType::Battle:
            WithBottom([text](UISystemMessageBottom& bottom) { bottom.ShowOrQueue_BattleMessage(text); });
            break;
        case eDisplayType::Event:
            ShowOrQueue_EventMessage(StringExtension::Color(text, GetMessageColor(data.MessageType)));
            break;
        case eDisplayType::Ad:
            ShowOrQueue_ADMessage(text);
            break;
        case eDisplayType::OnAreaEnter:
            WithTop([text](UISystemMessage& top) { top.ShowZoneOrAreaEnterMessage(text); });
            break;
        default:
            ShowSystemMessage(text);
    }
    // This depends on the data alone: an advert that is dropped in the lobby still gets its chat
    // line.
    if (data.ChatMessage) GameChat::Get().AddSystemMessage(text);
}

void MessageManager::ShowNotice(std::string msg) {
    WithTop([this, msg = std::move(msg)](UISystemMessage& top) {
        // The first notice sets the flag and is displayed; a second one that comes meanwhile finds
        // it set and waits for NextNotice.
        if (std::exchange(_noticeRunning, true)) return _noticeQueue.push_back(msg);
        top.OnNoticeStart();
        top.DisplayNotice(msg);
    });
}

void MessageManager::ShowOrQueue_ADMessage(std::string msg) {
    // Such adverts are dropped, not kept for later.
    if (!GamePlayer::Get().Character() || GameScenes::Get().CurrentSceneType() == eCurrentSceneType::Lobby) return;
    WithTop([this, msg = std::move(msg)](UISystemMessage& top) {
        // Queued even if nothing is displayed, so that NextAD takes the oldest first.
        _adQueue.push_back(msg);
        if (!top.IsADDisplaying()) NextAD();
    });
}

void MessageManager::ShowOrQueue_EventMessage(std::string msg) {
    WithTop([this, msg = std::move(msg)](UISystemMessage& top) {
        _eventQueue.push_back(msg);
        if (!top.IsEventisplaying()) NextEvent();
    });
}

void MessageManager::SetAODMessage(std::string msg) {
    _aodMessage = std::move(msg);
    WithBottom([this](UISystemMessageBottom& bottom) {
        // The members are read when the window is there, not when the text was set: the latest
        // text wins, and one that DisableAOD has cleared meanwhile is not shown. The targets come
        // first, so that they already apply to the text.
        for (eAodDisableTargetType type : _aodDisableTargets) bottom.AddAodDisableTarget(type);
        if (!_aodMessage.empty()) bottom.SetAODMessage(_aodMessage);
    });
}

void MessageManager::DisableAOD() {
    _aodMessage.clear();
    if (auto bottom = UIManager::Find<UISystemMessageBottom>()) bottom->DisableAODMessage();
}

void MessageManager::AddAodDisableTarget(eAodDisableTargetType type) {
    // Remembered even without a window; SetAODMessage passes the whole set on.
    _aodDisableTargets.insert(type);
    if (auto bottom = UIManager::Find<UISystemMessageBottom>()) bottom->AddAodDisableTarget(type);
}

void MessageManager::RemoveAodDisableTarget(eAodDisableTargetType type) {
    _aodDisableTargets.erase(type);
    if (auto bottom = UIManager::Find<UISystemMessageBottom>()) bottom->RemoveAodDisableTarget(type);
}

std::string_view MessageManager::GetMessageColor(eMessageType type) {
    switch (type) {
        case eMessageType::warning:
            return "#e6d495";
        case eMessageType::TIP:
            return "#3f78cf";
        case eMessageType::Notice:
            return "#c64242";
        default:
            return "#FFF5D8";
    }
}

// A notice waits for both kinds of question, while a question waits only for one in its own popup.
// With a yes/no popup open, a price request may appear beside it, but a text input has to wait. A
// shown notice blocks nothing, since Display moves it out of the way.
bool MessageManager::CanDisplay(const Request& param) {
    Ref<UISimplePopup> simple = ShownSimplePopup();
    bool asks = simple && !simple->ShownOK();
    bool asksPrice = static_cast<bool>(UIManager::Instance().GetActiveUI<UICurrencyPopup>());
    if (std::holds_alternative<PopupOKParam>(param)) return !asks && !asksPrice;
    return std::holds_alternative<PopupCurrencyParam>(param) ? !asksPrice : !asks;
}

void MessageManager::Display(Request param) {
    _isChanging = true;
    if (Ref<UISimplePopup> simple = ShownSimplePopup(); simple && simple->ShownOK()) {
        // The notice that gives way becomes the newest in the list. If A is shown when question Q
        // comes, A is stored, Q appears, and A returns after Q unless a newer notice or another
        // question comes first.
        _okParams.push_back(*simple->ShownOK());
        simple->Withdraw();
    }
    bool isShown = DisplayOnPopup(param);
    _isChanging = false;
    if (isShown) return UIBaseFunction::PlayUISound(eUISoundType::popupOpen);
    // What cannot be shown counts as dismissed, and the next one gets its turn, so that the queue
    // does not stall.
    ReportDismissal(param);
    NextPopup();
}

bool MessageManager::DisplayOnPopup(const Request& param) {
    struct Displays {
        bool operator()(const PopupOKParam& p) { return DisplayOn(&UISimplePopup::DisplayOK, p); }
        bool operator()(const PopupYesNoParam& p) { return DisplayOn(&UISimplePopup::DisplayYesNo, p); }
        bool operator()(const PopupCurrencyParam& p) { return DisplayOn(&UICurrencyPopup::Display, p); }
        bool operator()(const PopupInputFieldParam& p) { return DisplayOn(&UISimplePopup::DisplaySimpleInput, p); }
        bool operator()(const PopupSimpleExtendParam& p) {
            return DisplayOn(&UISimplePopup_Extend::DisplaySimplePopupExtend, p);
        }
    };
    try {
        return std::visit(Displays(), param);
    } catch (...) {
        // Display still has to reset `_isChanging`, so an exception becomes a plain failure here.
        Log::CurrentException("a popup");
        return false;
    }
}

// Not at once: windows may be closing all around, and the callback may well ask again.
void MessageManager::ReportDismissal(std::function<void()> onDismissed, const void* owner) {
    if (onDismissed) CallLater(DismissalsOf(owner), 0, std::move(onDismissed));
}

void MessageManager::ReportDismissal(const Request& request) {
    std::visit([this](const auto& param) { ReportDismissal(param.onDismissed, param.owner); }, request);
}

void MessageManager::NextPopup() {
    // While this routine runs, ShowPopup queues whatever comes in.
    if (!_yesnoParams.empty() || !_okParams.empty()) StartRoutine(_popupCo, DisplayNextPopup());
}

Routine MessageManager::DisplayNextPopup() {
    co_await Seconds(PopupGap);
    // Not necessarily the first in the queue: if a yes/no popup is open and the queue holds a
    // yes/no and then a price request, the price request is taken.
    auto question = std::ranges::find_if(_yesnoParams, CanDisplay);
    if (question != _yesnoParams.end()) {
        Request param = std::move(*question);
        _yesnoParams.erase(question);
        Display(std::move(param));
    } else if (!_okParams.empty() && !ShownSimplePopup() && CanDisplay(_okParams.back())) {
        // Notices come after all questions that fit, and only if no simple popup is open.
        // CanDisplay alone would let a queued notice push out the one on the screen.
        Request param = std::move(_okParams.back());
        _okParams.pop_back();
        Display(std::move(param));
    }
}

void MessageManager::WithTop(std::function<void(UISystemMessage&)> use) {
    UIManager::Instance().CreateUIAsync<UISystemMessage>([this, use = std::move(use)](UISystemMessage& top) {
        // A different window has replaced the last one. Hold must run before `use`, which may call
        // NextAD or NextEvent, and these need `_uiTop`.
        if (_uiTop.Get() != &top) Hold(top);
        use(top);
    });
}

void MessageManager::WithBottom(std::function<void(UISystemMessageBottom&)> use) {
    UIManager::Instance().CreateUIAsync<UISystemMessageBottom>(std::move(use));
}

// The window goes with every zone. What waited for the last one is shown by this one.
void MessageManager::Hold(UISystemMessage& top) {
    _uiTop = &top;
    top.NextNoticeHandler = [this] { StartRoutine(NextNotice()); };
    top.NextADHandler = [this] { NextAD(); };
    top.NextEventHandler = [this] { NextEvent(); };
    // The last window may have gone in the middle of a notice. If the flag stayed set, new notices
    // would be queued with nothing left to fetch them.
    _noticeRunning = !_noticeQueue.empty();
    if (_noticeRunning) {
        top.OnNoticeStart();
        top.DisplayNotice(TakeFirst(_noticeQueue));
    }
    NextAD();
    NextEvent();
}

std::string MessageManager::TextOf(const SystemMessageData& data, std::vector<std::string> args) {
    std::string format = Localization::Get(data.ExpressMessage);
    for (std::string& arg : args) arg = Localization::Get(arg);
    // Without a format the arguments are the text: "a" and "b" give "ab".
    if (format.empty()) return Join(args, "");
    if (args.empty()) return format;

    std::vector<FormatValue> values(args.begin(), args.end());
    std::string text;
    // The report goes to the overload for finished strings, so it does not come back here.
    if (!TryFormat(text, format, FormatValues(values))) {
        ShowSystemMessage(Format("MessageManager :: 잘못된 format 입니다. id - {0}, ExpressMessage - {1}, args - {2}",
                                 data.Id, data.ExpressMessage, Join(args, ", ")));
    }
    return text;
}

Routine MessageManager::NextNotice() {
    // This stays the window that asked. If it goes during the frame, the routine ends and Hold
    // passes the queue to the next window.
    Ref<UISystemMessage> top = _uiTop;
    co_await NextFrame();
    if (!top) co_return;
    _noticeRunning = !_noticeQueue.empty();
    _noticeRunning ? top->DisplayNotice(TakeFirst(_noticeQueue)) : top->OnAllNoticeEnd();
}

void MessageManager::NextAD() {
    if (!_adQueue.empty()) _uiTop->ShowAdMessage(TakeFirst(_adQueue));
}

void MessageManager::NextEvent() {
    if (!_eventQueue.empty()) _uiTop->ShowEventMessage(TakeFirst(_eventQueue));
}

}
