/*
 * Decides what the back key does, and shows queued windows one after another. `_uiStack` holds the
 * ids of the windows waiting for the key, with popups kept towards the end. Escape goes to
 * BackButtonProcess, which offers it to OnBtnBack and, if no window takes it, turns to the exit
 * popup or the menu. ShowQueueUpdate runs beside this as a routine that empties what AddShowQueue
 * put in.
 */
#include "client/core/Waiters.h"
#include "client/core/text/Localization.h"
#include "client/ui/UIManager.h"
#include "client/ui/UINeighbours.h"
#include "client/ui/UITooltip.h"
#include "client/ui/UITopStateBar.h"
#include "client/ui/popups/UISystemMessage.h"
#include "engine/base/Lists.h"
#include "engine/base/Log.h"
#include "engine/input/Input.h"

namespace vanta {

// True means that the key is used up. A lock window swallows it without closing anything.
bool UIManager::OnBtnBack() {
    if (!_uiRoot) return false;
    if (IsLocked()) return true;

    int id = FrontStack();
    Ref<UIBase> window = GetUI(id);
    bool isConsumed = static_cast<bool>(window);
    UIBase::BackButton back;
    // The window may change `back` to stay open or on the stack, and may be gone after the call,
    // so it is tested again.
    if (window) window->OnStackBackBtn(back);
    if (window && back.isCloseUI) {
        // A window with a top bar is asked and may stay; it then keeps its place on the stack.
        dynamic_cast<ITopBar*>(window.Get()) ? AskToClose(window) : CloseUI(id);
        if (window && window->IsActive()) back.isPopstack = false;
    }
    if (back.isPopstack) {
        RemoveStack(id);
        // Drops the next one if its window is gone.
        PushStack(PopStack());
    }
    if (Ref<UITooltip> tooltip = GetUI<UITooltip>()) tooltip->Close();
    return isConsumed;
}

void UIManager::GameExitPopup() {
    ShowPopup(PopupYesNoParam{.title = "UI_Btn_Confirm",
                              .body = "SystemMessage_Featured_MessageBox_End",
                              .yes = "UI_Btn_Confirm",
                              .no = "UI_Btn_Cancel",
                              .onYes = Device::Quit});
}

void UIManager::PushStack(int uiID) {
    RemoveStack(uiID);
    if (uiID == 0) return;
    auto isPopup = [this](int id) {
        Ref<UIBase> window = GetUI(id);
        return window && window->GetDrawType() == eUIDrawType::Popup;
    };
    // With popups 2 and 3 in the stack 1, 2, 3, a screen 4 goes in as 1, 4, 2, 3, while a popup 4
    // goes to the end.
    auto place = _uiStack.end();
    // What opens beneath a popup leaves the key to it.
    while (!isPopup(uiID) && place != _uiStack.begin() && isPopup(place[-1])) --place;
    _uiStack.insert(place, uiID);
}

void UIManager::PushStackFront(int uiID) {
    RemoveStack(uiID);
    if (uiID != 0) _uiStack.insert(_uiStack.begin(), uiID);
}

int UIManager::PopStack() {
    int id = FrontStack();
    RemoveStack(id);
    return GetUI(id) ? id : 0;
}

void UIManager::AddShowQueue(int uiID, Action action, int uniqueKey) {
    // A key of 0 means no key, so such entries may repeat. Another key is refused while it waits
    // in the queue, and accepted again once its entry has been taken out.
    if (uniqueKey != 0 && std::ranges::count(_showQueue, uniqueKey, &QueuedUI::uniqueKey) > 0) return;
    _showQueue.push_back({uiID, std::move(action), uniqueKey});
}

bool UIManager::IsInputSummit(Ref<InputField> input) {
    return input && (input->keyboard.done || Input::Instance().SubmitWentDown());
}

void UIManager::OnFrame() {
    if (_initialized && Input::Instance().WentDown(Key::Escape)) BackButtonProcess();
}

void UIManager::OnFocused(bool) {
    // The release of a key may go unnoticed while the focus is elsewhere, which would leave it
    // held down.
    Input::Instance().ReleaseKeys();
}

void UIManager::BackButtonProcess() {
    eCurrentSceneType scene = GameScenes::Get().CurrentSceneType();
    if (scene == eCurrentSceneType::None || scene == eCurrentSceneType::CI || OnBtnBack()) return;
    if (scene != eCurrentSceneType::Zone) return GameExitPopup();
    if (!GameTutorial::Get().IsProcessing() && !GamePets::Get().IsDrawShown()) {
        GameHUD::Get().OnMenuButton(eMenuType::Exit);
    }
}

// The loading screens stand on the same canvas, but leave the key alone.
bool UIManager::IsLocked() const {
    return std::ranges::any_of(GetCanvas(eUIDrawType::Lock)->Children(), [](const Ref<SceneObject>& child) {
        Ref<UIBase> window = child->Get<UIBase>();
        return window && window->IsActive() && window->GetDrawType() == eUIDrawType::Lock;
    });
}

Routine UIManager::ShowQueueUpdate() {
    auto canShow = [this] { return !_showQueue.empty() && !GameScenes::Get().IsInLoadingSequence(); };
    while (true) {
        while (!canShow()) co_await Waiters::Seconds(0.5f);
        QueuedUI next = TakeFirst(_showQueue);
        // A failing action must not end the routine, or the entries behind it would stay in the
        // queue.
        try {
            if (next.action) next.action();
        } catch (...) {
            Log::CurrentException("the queue of windows");
        }
        if (next.uiID == 0) continue;

        // The action may still be loading its window. If there is none after this second, the
        // entry counts as done.
        co_await Waiters::Seconds(1);
        Ref<UIBase> window = GetUI(next.uiID);
        if (!window) continue;
        // The toast's window gets a fixed time, while the queue waits for another window to close
        // or be switched off.
        if (next.uiID == IdOf<UISystemMessage>()) {
            co_await Waiters::Seconds(3);
        } else {
            co_await While([window] { return window && window->IsActiveAndEnabled(); });
        }
    }
}

}
