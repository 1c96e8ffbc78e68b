/*
 * Opens, hides, closes and deletes windows, made at once or after their template has loaded.
 * `_activeUIDict` finds a window by its id, `_asyncLoadingUI` holds requests still loading, and
 * `_activeUIPostionDic` tells who stands in which position. A new window passes through
 * Instantiate and Register, and MakeRoomFor then closes what it displaces. CloseUI hides or
 * deletes, while DeleteUI destroys, and both give a screen with a top bar its OnClose first.
 * Callbacks may close or destroy windows, so a Ref is tested again after calling out.
 */
#include <algorithm>
#include <optional>

#include "client/core/Filling.h"
#include "client/ui/LateWindow.h"
#include "client/ui/UIManager.h"
#include "client/ui/UITopStateBar.h"
#include "client/ui/popups/LockProgressScreenForNonPacket.h"
#include "client/ui/popups/UISystemMessage.h"
#include "engine/base/Clock.h"
#include "engine/base/Lists.h"
#include "engine/base/Log.h"
#include "engine/content/Content.h"
#include "engine/content/Template.h"
#include "engine/input/PointerEvents.h"
#include "engine/ui/InputField.h"

namespace vanta {

namespace {

using Positions = std::vector<eUIPositionType>;

// It is loaded all the time, and holds no screen back.
constexpr std::string_view PickingNameplate = "UINameplatePicking.prefab";

// Goes by the actual type of the window, so it also finds interfaces that UIBase itself does not
// have.
template <class T>
bool Is(const UIBase& window) {
    return dynamic_cast<const T*>(&window) != nullptr;
}

// Those that close with a window in this position.
Positions CloseWithUIPostion(eUIPositionType pos) {
    using enum eUIPositionType;
    switch (pos) {
        case Center:
            return {CenterSub, CenterLeft, CenterRight};
        case CenterSub:
            return {CenterLeft, CenterRight};
        case Left:
            return {LeftSub, LeftNext};
        case LeftSub:
            return {LeftNext};
        case Right:
            return {RightSub, RightNext};
        case RightSub:
            return {RightNext};
        default:
            return {};
    }
}

// Those that close when a window takes this position.
Positions OverlapUIPostion(eUIPositionType pos) {
    using enum eUIPositionType;
    if (pos == LeftNext) return {LeftNext, RightNext};
    if (pos == RightNext) return {RightNext, LeftNext};
    // The position itself comes first, then its companions: Left gives Left, LeftSub, LeftNext.
    // The two Next positions above displace each other instead.
    Positions overlapped = CloseWithUIPostion(pos);
    overlapped.insert(overlapped.begin(), pos);
    return overlapped;
}

bool IsWriting() {
    const Ref<SceneObject>& selected = PointerEvents::Instance().Selected();
    Ref<InputField> input = selected ? selected->Get<InputField>() : nullptr;
    // A selected field without text does not count as writing.
    return input && !input->Text().empty();
}

// A callback that fails leaves no window half opened or half closed.
void Tell(const UIManager::OnLoad<UIBase>& onLoad, const Ref<UIBase>& window) {
    if (!onLoad || !window) return;
    // Taken before the call, since the window may be gone when the failure is logged.
    const std::string& name = window->Kind().Name();
    try {
        onLoad(*window);
    } catch (...) {
        Log::CurrentException("a callback for " + name);
    }
}

}

Ref<UIBase> UIManager::GetUI(int uiID) const {
    const Ref<UIBase>* window = _activeUIDict.Find(uiID);
    return window ? *window : nullptr;
}

bool UIManager::IsActiveUI(int uiID) const {
    Ref<UIBase> window = GetUI(uiID);
    return window && window->Object().IsActiveSelf();
}

std::vector<int> UIManager::GetAsyncLoadingIds() const {
    std::vector<int> ids;
    for (const auto& [id, pending] : _asyncLoadingUI) ids.push_back(id);
    return ids;
}

// Waits for the template on the spot, unlike CreateUIAsync. A unique window that exists is
// returned as it is, neither shown nor given room. Null comes back when the template cannot be
// loaded.
Ref<UIBase> UIManager::CreateUI(const ComponentKind& kind, const std::string& address, bool isUnique) {
    if (Ref<UIBase> known = GetUI(address); known && isUnique) return known;
    Asset<Template> source = Content::Instance().Load<Template>(address).Wait();
    if (!source) return {};
    CreateRoot();
    Ref<UIBase> window = Instantiate(kind, *source, _uiRoot);
    // OnLoadAfter runs before Register here, so the window cannot yet be found by its id; in
    // OnTemplateLoaded it is registered by then.
    if (window) window->OnLoadAfter();
    if (window) Register(*window, address);
    MakeRoomFor(window);
    return window;
}

void UIManager::HideUI(int uiID) {
    if (Ref<UIBase> window = GetUI(uiID)) window->Object().SetActive(false);
}

void UIManager::CloseUI(int uiID) {
    // The top bar stays while a screen's OnClose runs. CloseIdleTopBar decides about it
    // afterwards.
    if (_isInOnClose && uiID == IdOf<UITopStateBar>()) return;
    // A window that is still loading cannot be closed yet, so the wish is noted and
    // OnTemplateLoaded carries it out.
    if (PendingUI* pending = FindPending(uiID)) AddOnce(pending->closings, {.isForAll = true});
    Ref<UIBase> window = GetUI(uiID);
    if (CallOnClose(window)) CloseIdleTopBar();
    if (!window) return;
    // Asked now, because the window may be destroyed before the event is due.
    bool firesEvent = Is<IFiresCloseEvent>(*window);

    // One that has lost its position has nothing to do with those who stand there now.
    eUIPositionType pos = window->GetPositionType();
    if (_activeUIPostionDic[pos] == window) {
        _activeUIPostionDic.erase(pos);
        for (eUIPositionType beside : CloseWithUIPostion(pos)) {
            if (Ref<UIBase> companion = _activeUIPostionDic[beside]) HideOrDelete(*companion);
        }
    }
    if (window) HideOrDelete(*window);
    // The event is swapped for an empty one before it fires, so a listener hears one close. One
    // that subscribes during the call waits for the next.
    if (firesEvent) (*std::exchange(_onCloseUIEvent, std::make_unique<Event<>>()))();
}

void UIManager::DeleteUI(int uiID) {
    if (CallOnClose(GetUI(uiID))) CloseIdleTopBar();
    Ref<UIBase> window = GetUI(uiID);
    // It may close itself once more while it goes.
    if (window && std::exchange(window->_isDeleted, true)) return;
    // Removed before OnDelete, so a lookup by id from there no longer finds the window.
    _activeUIDict.Remove(uiID);
    Tell(&UIBase::OnDelete, window);
    if (window) window->Object().Destroy();
}

// Windows with IExcudeCloseUI stay open here, whereas CloseScreenUI and ClosePopupUI do not ask
// for that interface. MakeRoomFor passes the new screen's own id, or the screen would close
// itself.
void UIManager::CloseScreenAndWidgetAndPopup(int excludeUIID, bool closeTopbar) {
    DropWaitingPopups();
    CloseAll([&](const UIBase& window) {
        using enum eUIDrawType;
        return Contains(std::array{Screen, Popup, Widget}, window.GetDrawType()) && window.GetID() != excludeUIID &&
               !Is<IExcudeCloseUI>(window);
    });
    if (closeTopbar) CloseUI<UITopStateBar>();
}

void UIManager::CloseScreenUI() {
    DropWaitingPopups();
    CloseAll([](const UIBase& window) { return window.GetDrawType() == eUIDrawType::Screen; });
    CloseUI<UITopStateBar>();
}

void UIManager::ClosePopupUI(int excludeUIID) {
    DropWaitingPopups();
    CloseAll([&](const UIBase& window) {
        // The top bar is spared even if it is drawn as a popup, since the screen it serves stays
        // open.
        return window.GetDrawType() == eUIDrawType::Popup && window.GetID() != excludeUIID &&
               !Is<UITopStateBar>(window);
    });
}

void UIManager::CloseLockUI() {
    CloseAll([](const UIBase& window) { return window.GetDrawType() == eUIDrawType::Lock; });
}

void UIManager::DeleteUIAll(bool includeHUD, eZoneChangeType changeType) {
    // Kept windows go when the change type is greater than Resurrection, so the order of the
    // values in eZoneChangeType matters here.
    Closing closing{.isForHUD = includeHUD, .isForKept = changeType > eZoneChangeType::Resurrection};
    // Windows still loading get the same rule noted, and are judged by it once they exist and
    // their type is known.
    for (auto& [id, pending] : _asyncLoadingUI) AddOnce(pending->closings, closing);
    _awaitingContents.Stop();
    DropWaitingPopups();
    for (int id : Collect(closing)) DeleteUI(id);
    // Closing spares the top bar, so it is closed here if the screen it served has gone.
    CloseIdleTopBar();
}

// The rule both for windows that exist and for those still loading. `isForAll` comes from CloseUI
// and is tested first, so it also closes the kinds that are spared below.
bool UIManager::Closing::operator()(const UIBase& window) const {
    if (isForAll) return true;
    if (window.GetDrawType() == eUIDrawType::Loading) return false;
    if (window.GetDrawType() == eUIDrawType::HUD && !isForHUD) return false;
    if (Is<IKeptBetweenZones>(window) && !isForKept) return false;
    return !Is<UITopStateBar>(window) && !Is<LockProgressScreenForNonPacket>(window);
}

// Leaves the going to the screen's own OnClose, whereas CloseUI hides or deletes the window after
// it.
void UIManager::AskToClose(Ref<UIBase> screen) {
    // A screen that chooses to stay gets another OnClose when it does go.
    if (CallOnClose(screen) && screen) screen->_isOpen = screen->IsActive();
    CloseIdleTopBar();
}

void UIManager::OnTopBarHidden(Ref<UIBase> screen) {
    if (!screen) return;
    AskToClose(screen);
    // Gives the bar back to a screen that has chosen to stay.
    RestoreTopBar(screen);
}

void UIManager::SetUIPosition(UIBase& ui) {
    Ref<UIBase> window = &ui;
    eUIPositionType pos = ui.GetPositionType();
    // The list below includes `pos` itself, so without this test a window that already stands
    // there would close itself.
    if (pos == eUIPositionType::None || _activeUIPostionDic[pos] == window) return;
    // It may have stood elsewhere before.
    std::erase_if(_activeUIPostionDic, [&](const auto& held) { return held.second == window; });
    // A window that takes Left closes those in Left, LeftSub and LeftNext. One that takes LeftNext
    // closes LeftNext and RightNext, but leaves Left alone.
    for (eUIPositionType overlapped : OverlapUIPostion(pos)) {
        if (Ref<UIBase> other = _activeUIPostionDic[overlapped]) other->Close();
    }
    _activeUIPostionDic[pos] = window;
}

bool UIManager::IsScreenOpen() const {
    return std::ranges::any_of(_activeUIDict, [](const auto& entry) {
        const Ref<UIBase>& window = entry.second;
        return window && window->GetDrawType() == eUIDrawType::Screen && window->IsActive();
    });
}

bool UIManager::IsTaken(eUIPositionType position) const {
    auto found = _activeUIPostionDic.find(position);
    // A hidden window may still be listed, so it must also be active to hold the position.
    return found != _activeUIPostionDic.end() && found->second && found->second->IsActive();
}

std::vector<int> UIManager::WindowsInUse() const {
    return Collect([](const UIBase& window) {
        if (!window.IsActive()) return false;
        eUIDrawType type = window.GetDrawType();
        // Tested before the interfaces, so an active screen counts whichever of them it has.
        if (type == eUIDrawType::Screen) return true;
        if (Is<IExcudeCloseUI>(window)) return false;
        // The chat may be open for hours.
        if (Is<IKeptBetweenZones>(window)) return IsWriting();
        // One without a position only lies over the game, such as the menu of a picked player.
        return type == eUIDrawType::Popup ||
               (type == eUIDrawType::Widget && window.GetPositionType() != eUIPositionType::None);
    });
}

bool UIManager::CanOpenScreenUI() {
    UIManager* manager = Existing();
    if (!manager) return false;
    for (const auto& [id, pending] : manager->_asyncLoadingUI) {
        // What is loading may turn out to be a screen, which is not known until it is made, so it
        // holds a new one back.
        if (!pending->address.ends_with(PickingNameplate)) return false;
    }
    return !manager->IsScreenOpen();
}

// Makes a window without registering it, which is what the pools need too; Register then makes it
// known by its id. The font is changed before OnAwake, so OnAwake already sees the final one. A
// failing OnAwake is logged and the window is still returned.
Ref<UIBase> UIManager::Instantiate(const ComponentKind& kind, const Template& source, Ref<SceneObject> parent) {
    Ref<SceneObject> object = SceneObject::Copy(source.Root(), parent);
    Ref<Component> component = object ? object->GetOrAdd(kind) : nullptr;
    Ref<UIBase> window = dynamic_cast<UIBase*>(component.Get());
    if (window && window->ChangeFontOnCreateUI()) ChangeFont(*object);
    Tell(&UIBase::OnAwake, window);
    return window;
}

While UIManager::WaitInvalidUiState(int uiID) const {
    // Goes on while the window is active or still loading. The Ref to the manager ends the wait if
    // the manager goes first.
    return While([self = Ref<const UIManager>(this), uiID] {
        Ref<UIBase> window = self ? self->GetUI(uiID) : nullptr;
        return (window && window->IsActive()) || (self && self->_asyncLoadingUI.Has(uiID));
    });
}

// Loads a unique window once, however many ask for it meanwhile. A window that already exists is
// handed to the callback without being switched on; ShowUI does that.
void UIManager::CreateUIAsync(const ComponentKind& kind, const std::string& address, OnLoad<UIBase> onLoad,
                              bool isUnique) {
    int id = TroskUtil::GetCrcHashCode(address);
    if (isUnique) {
        if (PendingUI* pending = FindPending(id)) {
            // The latest wish counts: asking for the window again takes back the closings noted so
            // far.
            pending->closings.clear();
            return pending->waiters.push_back(std::move(onLoad));
        }
        if (Ref<UIBase> known = GetUI(id)) return Tell(onLoad, known);
    }
    auto pending = std::make_shared<PendingUI>(PendingUI{address, {std::move(onLoad)}});
    // Entered before the loading starts, since OnTemplateLoaded recognizes a unique request by
    // finding it here. The callback shares ownership, so the request outlives its removal from the
    // dictionary.
    if (isUnique) _asyncLoadingUI.Add(id, pending);
    Content::Instance().Load<Template>(address).Then(
        Guarded([this, &kind, pending](Asset<Template> source) { OnTemplateLoaded(kind, source, *pending); }));
}

void UIManager::OnTemplateLoaded(const ComponentKind& kind, const Asset<Template>& source, const PendingUI& pending) {
    int id = TroskUtil::GetCrcHashCode(pending.address);
    // A request that is not the one listed under its id was made as not unique, and gets a window
    // of its own.
    bool isUnique = FindPending(id) == &pending;
    // Somebody who could not wait may have made it meanwhile.
    Ref<UIBase> window = isUnique ? GetUI(id) : nullptr;
    bool isNew = !window;
    // A screen takes the top bar as it is made, even one that is closed at once.
    Ref<UIBase> topBarScreen = TopBarScreen();
    if (isNew && source) {
        CreateRoot();
        window = Instantiate(kind, *source, _uiRoot);
        if (window) Register(*window, pending.address);
    }
    // Removed before the callbacks run, so one that asks for this window again finds it made and
    // does not join the list being walked.
    if (isUnique) _asyncLoadingUI.Remove(id);
    if (!window) {
        // Without its own window a toast would fail again, for ever.
        if (!source && id != IdOf<UISystemMessage>()) ShowSystemMessage("UI 로드 실패!!!!!!!!!!!" + pending.address);
        return;
    }

    // The noted closings can be judged now that the window exists. They do not touch a window that
    // somebody else made meanwhile.
    bool isClosed =
        isNew && std::ranges::any_of(pending.closings, [&](const Closing& closing) { return closing(*window); });
    // The first waiter is told before room is made and before OnLoadAfter, the others after both.
    // A callback that relies on OnLoadAfter therefore cannot count on it having run.
    Tell(pending.waiters.front(), window);
    // A window that is about to close must not push out those on show.
    if (!isClosed) MakeRoomFor(window);
    if (isNew) Tell(&UIBase::OnLoadAfter, window);
    for (size_t i = 1; i < pending.waiters.size(); ++i) Tell(pending.waiters[i], window);
    if (!isClosed) return;
    if (window) CloseUI(window->GetID());
    // The new screen may have taken the bar, so it goes back to the screen that had it before.
    RestoreTopBar(topBarScreen);
}

UIManager::PendingUI* UIManager::FindPending(int uiID) const {
    const std::shared_ptr<PendingUI>* pending = _asyncLoadingUI.Find(uiID);
    return pending ? pending->get() : nullptr;
}

void UIManager::Register(UIBase& window, const std::string& address) {
    // Those that their owners have placed go with these.
    for (const auto& [id, known] : _activeUIDict) {
        // The id is copied, because the key it refers to goes with the entry.
        if (!known) _activeUIDict.Remove(int{id});
    }
    window._ID = TroskUtil::GetCrcHashCode(address);
    // The first window of an address keeps the id hashed from it. A further copy gets one hashed
    // from a running number, so it is not found by its address.
    if (GetUI(window._ID)) window._ID = TroskUtil::GetCrcHashCode(std::to_string(++_commonUIIDCount));
    window._name = AssetName(address);
    _activeUIDict.Set(window._ID, &window);
    PlaceOnCanvas(window);
}

void UIManager::PlaceOnCanvas(UIBase& window) {
    SceneObject& object = window.Object();
    eUIDrawType type = window.GetDrawType();
    if (type >= eUIDrawType::__ORDER_MAX__) {
        // It is not seen until its owner places it.
        object.SetParent(nullptr, Placing::KeepLocal);
        return object.MoveTo(Scenes::Active());
    }
    Ref<SceneObject> canvas = GetCanvas(type);
    object.SetParent(canvas, Placing::KeepLocal);
    if (type == eUIDrawType::Billboard) return;
    // Goes in front of the first sibling with a greater order, so equals keep the order in which
    // they came. Among siblings of 0, 10 and 20 a new 10 stands right before the 20, and a 30
    // stays at the end.
    for (const Ref<SceneObject>& child : canvas->Children()) {
        Ref<UIBase> other = child->Get<UIBase>();
        if (other && other->OrderInHierachy() > window.OrderInHierachy()) return object.SetOrder(child->Order());
    }
}

void UIManager::ShowUI(const ComponentKind& kind, OnLoad<UIBase> onLoad) {
    int id = TroskUtil::GetCrcHashCode(kind.Address());
    if (Ref<UIBase> window = GetUI(id)) return Open(window, onLoad);
    PendingUI* pending = FindPending(id);
    // While the window is loading, a second call changes nothing and its callback is not added. If
    // a closing was noted, CreateUIAsync takes it back and adds the callback.
    if (!pending || !pending->closings.empty()) CreateUIAsync(kind, kind.Address(), std::move(onLoad), true);
}

void UIManager::ShowLate(LateContents contents) {
    StartRoutine(_awaitingContents, AwaitContents(std::move(contents)));
}

// The contents are taken by value so that they live in the routine across its waits. Requests go
// out in turn, until the contents have been told or the list ends.
Routine UIManager::AwaitContents(LateContents contents) {
    LateWindow window = LateWindow::Ask();
    std::optional<ProgressLock> lock(std::in_place);
    // One moment for the whole routine, not a fresh limit for each wait.
    double limit = Clock::RealTime() + LongestLock;
    auto until = [&](std::function<bool()> isReady) {
        return Until([&, isReady = std::move(isReady)] {
            // Past the limit the lock alone is dropped. The wait goes on until it is ready or the
            // window may no longer open.
            if (Clock::RealTime() > limit) lock.reset();
            return isReady() || !window.MayOpen();
        });
    };
    for (const auto& send : contents.requests) {
        AwaitedReply reply = send();
        // A reply that is no longer awaited ends the wait as well, so a request without an answer
        // does not hold up the next.
        co_await until([&] { return contents.isTold() || !reply.IsAwaited(); });
    }
    if (!contents.isTold()) co_return;
    CachedIcons icons = contents.loadIcons();
    co_await until([&icons] { return icons.IsLoadedAllIcons(); });
    if (!window.MayOpen()) co_return;
    contents.show(icons);
    // Until then the player could open another one, which it would close.
    co_await until([this] { return _asyncLoadingUI.Empty(); });
}

void UIManager::ToggleUI(const ComponentKind& kind, OnLoad<UIBase> onLoad) {
    int id = TroskUtil::GetCrcHashCode(kind.Address());
    // A window that is still loading counts as missing here, so a second toggle joins the request
    // and does not cancel it.
    if (!GetUI(id)) return CreateUIAsync(kind, kind.Address(), std::move(onLoad), true);
    IsActiveUI(id) ? CloseUI(id) : ShowUI(kind, std::move(onLoad));
}

void UIManager::Open(Ref<UIBase> window, const OnLoad<UIBase>& onLoad) {
    // Switched on first, so the callback fills an active window.
    if (window) window->Object().SetActive(true);
    Tell(onLoad, window);
    MakeRoomFor(window);
}

void UIManager::MakeRoomFor(Ref<UIBase> window) {
    if (window && window->GetDrawType() == eUIDrawType::Screen) {
        // A screen with ITopBar keeps the bar that is there; for another one the bar is closed
        // too.
        CloseScreenAndWidgetAndPopup(window->GetID(), !Is<ITopBar>(*window));
    }
    // Closing the others runs their callbacks, which may have taken this window along.
    if (window) SetUIPosition(*window);
}

void UIManager::HideOrDelete(UIBase& window) {
    window.HideWhenClose() ? HideUI(window.GetID()) : DeleteUI(window.GetID());
}

bool UIManager::CallOnClose(Ref<UIBase> window) {
    // The mark is cleared before the call, so an OnClose that closes its own screen does not start
    // over. It is called once for each opening, and true tells the caller that it was.
    if (!window || !Is<ITopBar>(*window) || !std::exchange(window->_isOpen, false)) return false;
    Filling<bool> inOnClose(_isInOnClose, true);
    Tell([](UIBase& screen) { dynamic_cast<ITopBar&>(screen).OnClose(); }, window);
    return true;
}

Ref<UIBase> UIManager::TopBarScreen() const {
    Ref<UITopStateBar> bar = GetUI<UITopStateBar>();
    return bar ? bar->GetScreenUI() : nullptr;
}

void UIManager::RestoreTopBar(Ref<UIBase> screen) {
    // The screen must still be open and active, and a bar that already serves a screen is not
    // taken from it.
    if (!screen || !screen->_isOpen || !screen->IsActive() || TopBarScreen()) return;
    Tell([](UIBase& open) { dynamic_cast<ITopBar&>(open).SetTopBar(); }, screen);
}

void UIManager::CloseIdleTopBar() {
    Ref<UITopStateBar> bar = GetActiveUI<UITopStateBar>();
    // A bar is idle when it has no screen, or when that screen has had its OnClose and did not
    // stay.
    if (bar && !(bar->GetScreenUI() && bar->GetScreenUI()->_isOpen)) bar->Close();
}

// Gathers ids instead of acting on the windows, because closing and deleting change the dictionary
// being walked.
std::vector<int> UIManager::Collect(const Filter& fits) const {
    std::vector<int> ids;
    for (const auto& [id, window] : _activeUIDict) {
        if (window && fits(*window)) ids.push_back(id);
    }
    return ids;
}

void UIManager::CloseAll(const Filter& fits) {
    // A window may have gone along with an earlier one by the time its turn comes; CloseUI then
    // finds nothing under the id and returns.
    for (int id : Collect(fits)) CloseUI(id);
}

void UIManager::DropWaitingPopups() {
    if (_messageManager) _messageManager->ClearSimplePopup();
}

}
