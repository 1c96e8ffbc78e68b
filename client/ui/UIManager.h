#pragma once

#include <array>
#include <deque>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "client/core/Debug.h"
#include "client/core/Singleton.h"
#include "client/core/util/StringHash.h"
#include "client/protocol/enums/Contents.h"
#include "client/protocol/enums/PacketResult.h"
#include "client/protocol/enums/Zone.h"
#include "client/ui/MessageManager.h"
#include "client/ui/UIBase.h"
#include "engine/content/Loading.h"
#include "engine/device/Device.h"
#include "engine/world/Camera.h"

namespace engine {
class Atlas;
class RawImage;
class RenderTexture;
class Template;
}

namespace vanta {

struct ItemData;
struct LateContents;

// The root of the UI. Windows are requested by class, instantiated from their template on first use, and put on the
// canvas of their draw type:
//
//     UIManager::Instance().ShowUI<UIMailPopup>([mail](UIMailPopup& popup) { popup.ReadMail(mail); });
//
// A window's id is the hash of its template's address. A callback that may run in a later frame captures its owner only
// through Guarded.
class UIManager : public PersistentSingleton<UIManager>, public Debug::iGameLogInGamePrinter {
public:
    using Action = std::function<void()>;
    template <class T>
    using OnLoad = std::function<void(T&)>;

    // The root and its canvases (UIManager.cpp).

    void CreateRoot();
    // Call when the tables are loaded. Only the first call initialises, but `onLoad` runs each time.
    void Init(const Action& onLoad = nullptr);
    bool IsInitialized() const { return _initialized; }

    // All of these are null before CreateRoot.
    Ref<SceneObject> UIRoot() const { return _uiRoot; }
    Ref<SceneObject> GetCanvas(eUIDrawType type) const { return _canvases.at(static_cast<size_t>(type)); }
    Ref<SceneObject> GetBillboardCanvas() const { return GetCanvas(eUIDrawType::Billboard); }
    Ref<SceneObject> GetLoadingCanvas() const { return GetCanvas(eUIDrawType::Lock); }

    bool IsBillBoardActive() const;
    void ShowHUD(bool active, bool includeBillboardAndWidget = true);
    void ShowBillboard(bool active);
    void ShowWidget(bool active);
    // Makes it transparent; it stays active.
    void HideCanvas(eUIDrawType canvas, bool show = false);
    bool IsShowingCanvas(eUIDrawType canvas) const;
    // For debugging: toggles all canvases off or on.
    void ActiveCanvases();

    // Existing windows, shown or hidden (UIManagerWindows.cpp).

    template <class T>
    static const std::string& GetAddress() {
        return ComponentKind::Of<T>().Address();
    }
    template <class T>
    static int IdOf() {
        static const int id = TroskUtil::GetCrcHashCode(GetAddress<T>());
        return id;
    }

    Ref<UIBase> GetUI(int uiID) const;
    Ref<UIBase> GetUI(std::string_view address) const { return GetUI(TroskUtil::GetCrcHashCode(address)); }
    // Throws if a window of another class has that address.
    template <class T>
    Ref<T> GetUI() const {
        return As<T>(GetUI(IdOf<T>()));
    }
    template <class T>
    Ref<T> GetUI(std::string_view address) const {
        return As<T>(GetUI(address));
    }
    template <class T>
    Ref<T> GetActiveUI() const {
        return IsActiveUI<T>() ? GetUI<T>() : nullptr;
    }
    template <class T>
    bool IsActiveUI() const {
        return IsActiveUI(IdOf<T>());
    }
    bool IsActiveUI(int uiID) const;
    bool IsActiveUI(std::string_view address) const { return IsActiveUI(TroskUtil::GetCrcHashCode(address)); }
    // For callers that must not create the manager: also null if it does not exist.
    template <class T>
    static Ref<T> Find() {
        return Existing() ? Existing()->GetUI<T>() : nullptr;
    }

    template <class T>
    bool IsUniqueUIAlreadyLoading() const {
        return _asyncLoadingUI.Has(IdOf<T>());
    }
    std::vector<int> GetAsyncLoadingIds() const;
    // For a routine to await: waits while the window is loading or shown.
    template <class T>
    While WaitInvalidUiState() const {
        return WaitInvalidUiState(IdOf<T>());
    }

    // Gets or creates a window. An existing one is passed to `onLoad` synchronously, and stays hidden if it is; one
    // that is loading is waited for. Without `isUnique` each call creates a new one. On failure a toast is shown and
    // `onLoad` is not called.
    template <class T>
    void CreateUIAsync(OnLoad<T> onLoad = nullptr, bool isUnique = true) {
        CreateUIAsync<T>(GetAddress<T>(), std::move(onLoad), isUnique);
    }
    template <class T>
    void CreateUIAsync(const std::string& address, OnLoad<T> onLoad = nullptr, bool isUnique = true) {
        CreateUIAsync(ComponentKind::Of<T>(), address, Untyped(std::move(onLoad)), isUnique);
    }
    // The synchronous version. Null on failure.
    template <class T>
    Ref<T> CreateUI(bool isUnique = true) {
        return As<T>(CreateUI(ComponentKind::Of<T>(), GetAddress<T>(), isUnique));
    }
    Ref<UIBase> CreateUI(const ComponentKind& kind, const std::string& address, bool isUnique);

    // Opens a window, in a later frame if it has to be created. While it is loading, further requests are dropped.
    template <class T>
    void ShowUI(OnLoad<T> onLoad) {
        ShowUI(ComponentKind::Of<T>(), Untyped(std::move(onLoad)));
    }
    // Opens it synchronously.
    template <class T>
    Ref<T> ShowUI() {
        if (!GetUI(IdOf<T>())) return CreateUI<T>();
        ShowUI(IdOf<T>());
        return GetUI<T>();
    }
    void ShowUI(int uiID) { Open(GetUI(uiID), nullptr); }
    // Locks the screen until the contents have come, then shows them, unless the player has turned to something else.
    // On a slow network the player is free again after LongestLock seconds. The next call replaces this one.
    void ShowLate(LateContents contents);
    static constexpr double LongestLock = 5;
    template <class T>
    void ToggleUI(OnLoad<T> onload = nullptr) {
        ToggleUI(ComponentKind::Of<T>(), Untyped(std::move(onload)));
    }

    // It keeps its screen position reserved against other windows.
    void HideUI(int uiID);
    template <class T>
    void HideUI() {
        HideUI(IdOf<T>());
    }
    // Hides or deletes it, according to HideWhenClose, with its companion windows. One that is loading is closed when
    // it has loaded, unless it is requested again.
    void CloseUI(int uiID);
    void CloseUI(std::string_view address) { CloseUI(TroskUtil::GetCrcHashCode(address)); }
    template <class T>
    void CloseUI() {
        CloseUI(IdOf<T>());
    }
    void DeleteUI(int uiID);

    // All but CloseLockUI also drop the queued popups.
    void CloseScreenAndWidgetAndPopup(int excludeUIID = 0, bool closeTopbar = true);
    void CloseScreenUI();
    void ClosePopupUI(int excludeUIID = 0);
    void CloseLockUI();
    // All but the top bar, the loading screens and the lock for local work.
    void DeleteUIAll(bool includeHUD, eZoneChangeType changeType = eZoneChangeType::None);

    // For the top bar alone, with the screen that it serves. The screen gets OnClose, and keeps the bar if it stays.
    void AskToClose(Ref<UIBase> screen);
    void OnTopBarHidden(Ref<UIBase> screen);

    // Closes the windows whose position conflicts with it.
    void SetUIPosition(UIBase& ui);
    // One that is still loading does not count.
    bool IsScreenOpen() const;
    // Whether a window stands in that place beside the game.
    bool IsTaken(eUIPositionType position) const;
    // The ids of what the player uses: a screen, and the popups and windows beside the game that any screen would
    // close. What comes by itself waits for them or stays away, and so does what comes later than asked for
    // (LateWindow).
    std::vector<int> WindowsInUse() const;
    // No screen is open, and no window is loading.
    static bool CanOpenScreenUI();

    // Its listeners are notified once, when the next IFiresCloseEvent window closes.
    Event<>& CloseUIEvent() { return *_onCloseUIEvent; }

    // The back key's stack and the show queue (UIManagerStack.cpp).

    // False if there was nothing to go back from.
    bool OnBtnBack();
    void GameExitPopup();

    // An id is on the stack at most once; 0 means no window.
    void PushStack(int uiID);
    void PushStackFront(int uiID);
    void RemoveStack(int uiID) { std::erase(_uiStack, uiID); }
    // Also 0 if the window no longer exists.
    int PopStack();
    int FrontStack() const { return _uiStack.empty() ? 0 : _uiStack.back(); }
    void ClearStack() { _uiStack.clear(); }

    // `action` opens a T, once all windows queued earlier have closed. At most one entry is queued per non-zero
    // `uniqueKey`.
    template <class T>
    void AddShowQueue(Action action, int uniqueKey = 0) {
        AddShowQueue(IdOf<T>(), std::move(action), uniqueKey);
    }
    void AddShowQueue(int uiID, Action action, int uniqueKey = 0);
    void ResetShowQueue() { _showQueue.clear(); }

    static bool IsInputSummit(Ref<InputField> input);

    // Cards, sprites and fonts (UIManagerPools.cpp). A card has no id; its owner positions it, sets all the state that
    // it relies on, and returns it to the pool.

    // Loads the template of T without instantiating it. `onLoad` runs in a later frame, with null if the load has
    // failed. For the rows of a list there is ReusableScrollRect::LoadBaseItem.
    template <class T>
    static Loading<Asset<Template>> LoadUI(std::function<void(Asset<Template>)> onLoad = nullptr) {
        return LoadUI(GetAddress<T>(), std::move(onLoad));
    }
    // Releases it early; it is also released with its last reference. Instances are not affected.
    static void UnloadUI(Asset<Template>& source) { source = nullptr; }
    // An unpooled instance that has run its Init. A T is added if it has none.
    template <class T>
    static Ref<T> Instantiate(const Template& source, Ref<SceneObject> parent) {
        return As<T>(Instantiate(ComponentKind::Of<T>(), source, parent));
    }

    // `onCreated` runs when the template has loaded, and never if that fails. The default path is the class's own.
    template <class T>
    void CreateUIPool(Action onCreated = nullptr) {
        CreateUIPool(ComponentKind::Of<T>(), {}, std::move(onCreated));
    }
    Loading<> CreateUIPool(const ComponentKind& uiType, std::string_view path = {}, Action onCreated = nullptr);
    // Its template has loaded.
    template <class T>
    bool IsPoolReady() {
        return IsPoolReady(ComponentKind::Of<T>());
    }
    bool IsPoolReady(const ComponentKind& uiType) { return FindReadyPool(uiType) != nullptr; }
    // Cards in use are destroyed when they are returned.
    template <class T>
    void RemoveUIPool() {
        RemoveUIPool(ComponentKind::Of<T>());
    }
    void RemoveUIPool(const ComponentKind& uiType);

    struct CardPlace {
        // If null, the card is parented to the pools' hidden root. If it is destroyed before the template has loaded,
        // there is no card and no callback.
        Ref<SceneObject> parent;
        Vector3 localPosition;
        // In world space.
        Quaternion rotation;
        std::string path;
    };
    // Synchronous if the pool exists; otherwise the pool is created first.
    template <class T>
    void PopPoolObjectAsync(CardPlace place, OnLoad<T> onLoad) {
        PopPoolObjectAsync(ComponentKind::Of<T>(), std::move(place), Untyped(std::move(onLoad)));
    }
    void PopPoolObjectAsync(const ComponentKind& uiType, CardPlace place, OnLoad<UIBase> onLoad);
    // Null without a pool. Only a newly created card is parented to `parent`, and OnPop is never called.
    template <class T>
    Ref<T> PopPoolObject(Ref<SceneObject> parent = {}) {
        return As<T>(PopPoolObject(ComponentKind::Of<T>(), parent));
    }
    Ref<UIBase> PopPoolObject(const ComponentKind& uiType, Ref<SceneObject> parent);
    template <class T>
    void PushPoolObject(Ref<T> obj) {
        PushPoolObject(obj, ComponentKind::Of<T>());
    }
    void PushPoolObject(Ref<UIBase> obj, const ComponentKind& uiType);
    // How many cards rest in each pool, for developers.
    std::string DebugShowPoolCount() const;

    using OnSprite = std::function<void(Asset<Sprite>)>;
    std::string GetAtlasAddress(eAtlasTypes atlas);
    // The common atlas is cached, and calls back synchronously. A missing sprite shows a toast and yields null.
    void LoadSpriteFromAtlas(eAtlasTypes atlasType, std::string spriteName, OnSprite onLoadSprite);
    // The image is disabled until the sprite has loaded; of several requests for one image the last one wins.
    void LoadSpriteAsync(std::string_view address, Ref<Image> image);
    // The same by an id in the icon table.
    void LoadIconSpriteAsync(int iconId, Ref<Image> icon, Action onLoad = nullptr);
    // A missing file yields a placeholder, a missing sprite of an atlas null.
    static void LoadIconSpriteAsync(int iconId, OnSprite onLoad);
    // Applies the language's font to all labels whose font is of another family.
    static void ChangeFont(SceneObject& obj);

    // Messages and the HUD (UIManagerMessages.cpp). Before Init nothing is shown.

    Ref<MessageManager> Messages() const { return _messageManager; }

    // A toast.
    void ShowSystemMessage(std::string_view msg);
    void ShowSystemMessageLocalized(std::string_view localKey);
    // As its table row specifies. The arguments are text keys or plain strings.
    void ShowSystemMessage(int idx, std::vector<std::string> formatArgs = {});
    void ShowPopup(MessageManager::Request param);
    void ShowOKPopup(std::string title, std::string body, std::string ok = {}, Action okCallback = nullptr);
    void ShowNotice(std::string_view msg);
    void SetAODMessage(std::string_view msg);
    void DisableAOD();
    void ShowPacketResultMessage(ePacketCommonResult result, bool toastOrPopup = true);
    void ShowItemGetMessage(const ItemData& data, int64_t count);
    void ShowUseItemMessage(const ItemData& data);

    struct CashReqTexts {
        std::string title = "PVPAchive_CurrencyLack_PopUp_Title";
        std::string body = "UI_Shop_Move_Confirm_Desc";
        std::string currencyInfo;
        std::string yes = "UI_Shop_Move_Confirm_Ok";
        std::string no = "UI_Shop_Move_Confirm_Cancel";
    };
    // Shows how many diamonds are lacking for a price, and offers to open the store.
    void ShowCashReqPopup(int64_t amount, Action extraActionOnYes, CashReqTexts texts);
    void ShowCashReqPopup(int64_t amount, Action extraActionOnYes = nullptr);
    void ShowGoldReqPopup();
    // False, with a toast, if the servers have closed that content.
    bool CheckOpen(eContentsType type);
    // The same for the cash store, which the tutorial also keeps closed until its lesson.
    bool CheckStoreOpen();
    void ShowStoreCurrencies();

    void PrintWarning(std::string_view) override {}
    void PrintException(std::string_view title, std::string_view message) override;

    void DeleteHUD();
    void AddLevelUpEffect();

    // The camera and the screen (UIManagerScreen.cpp).

    Camera& uiCamera();
    Ref<Camera> worldCam() const { return _worldCam; }
    // Whether the UI is visible only while its camera is enabled.
    static void SetScreenSpaceCamera(bool useCamera);
    void UIEffectCameraEnable(bool enable);
    // The UI is drawn over this camera's view; with null, over black.
    void SetCameraRender(Ref<Camera> baseCamera);
    // Shows the world as a render texture behind the canvases; null hides it. False if the root has no element for it.
    static bool SetRenderTexture(std::shared_ptr<RenderTexture> rt, Ref<Camera> cam, bool isRaycastTarget = true);
    // Lays a copy of it on top, which is shifted by a share of the screen.
    static void SetRenderTextureAlpha(Vector2 screenOffset, float alpha);
    static void ActiveTouchScreen(bool isActive);

    // In UI units.
    Vector2 UIRootSize() const;
    // In pixels.
    Vector2 UIScreenSize() const;
    // The size of the world's render target, in pixels.
    Vector2 mainCameraScreenSize() const { return _mainCameraScreenSize; }
    void SetMainCameraScreenSize(Vector2 screenSize);
    Vector3 GetUIPositionByScreenPoint(Vector3 screenPoint) const {
        return {screenPoint.x * _mainToUIrate.x, screenPoint.y * _mainToUIrate.y, screenPoint.z};
    }
    // Both return zero without a world camera.
    Vector3 GetWorldToScreenPoint(Vector3 worldPos) const;
    Vector3 GetUIPositionByWorldPosition(Vector3 worldPos) const {
        return GetUIPositionByScreenPoint(GetWorldToScreenPoint(worldPos));
    }
    // Fires when the device is rotated to a landscape orientation.
    [[nodiscard]] Subscription SubscribeOrientationEvent(Action action) {
        return _landscapeEvent.Subscribe(std::move(action));
    }

protected:
    void OnEnabled() override;
    void OnFrame() override;
    void OnFocused(bool focused) override;
    void OnQuit() override { OnDestroyed(); }
    void OnDestroyed() override;

private:
    using Filter = std::function<bool(const UIBase&)>;

    // Which windows a close is for.
    struct Closing {
        bool isForHUD = false;
        bool isForKept = false;
        bool isForAll = false;

        bool operator==(const Closing&) const = default;
        bool operator()(const UIBase& window) const;
    };

    struct PendingUI {
        std::string address;
        std::vector<OnLoad<UIBase>> waiters;
        // While it was loading, each once. Whether one is for it shows when it has loaded.
        std::vector<Closing> closings;
    };

    struct QueuedUI {
        int uiID;
        Action action;
        int uniqueKey;
    };

    struct Pool {
        Loading<Asset<Template>> source;
        std::vector<Ref<UIBase>> cards;
    };

    template <class T>
    static Ref<T> As(const Ref<UIBase>& window) {
        return window ? &dynamic_cast<T&>(*window) : nullptr;
    }
    template <class T>
    static OnLoad<UIBase> Untyped(OnLoad<T> onLoad) {
        if (!onLoad) return nullptr;
        return [onLoad = std::move(onLoad)](UIBase& window) { onLoad(dynamic_cast<T&>(window)); };
    }
    // A template shipped with the program. Throws if it is missing.
    static Asset<Template> LoadShipped(const std::string& address);
    static Loading<Asset<Template>> LoadUI(const std::string& address, std::function<void(Asset<Template>)> onLoad);
    // An initialised instance of the template, whose root is of this kind.
    static Ref<UIBase> Instantiate(const ComponentKind& kind, const Template& source, Ref<SceneObject> parent);

    While WaitInvalidUiState(int uiID) const;
    void CreateUIAsync(const ComponentKind& kind, const std::string& address, OnLoad<UIBase> onLoad, bool isUnique);
    void OnTemplateLoaded(const ComponentKind& kind, const Asset<Template>& source, const PendingUI& pending);
    PendingUI* FindPending(int uiID) const;
    void Register(UIBase& window, const std::string& address);
    void PlaceOnCanvas(UIBase& window);
    void ShowUI(const ComponentKind& kind, OnLoad<UIBase> onLoad);
    void ToggleUI(const ComponentKind& kind, OnLoad<UIBase> onLoad);
    void Open(Ref<UIBase> window, const OnLoad<UIBase>& onLoad);
    void MakeRoomFor(Ref<UIBase> window);
    void HideOrDelete(UIBase& window);
    // False if it is no ITopBar, or has had its OnClose since it was opened.
    bool CallOnClose(Ref<UIBase> window);
    // The screen that the top bar serves, or null.
    Ref<UIBase> TopBarScreen() const;
    // Has the screen set the bar again, if it is still open and the bar serves no other.
    void RestoreTopBar(Ref<UIBase> screen);
    // Unless it serves a screen that is open.
    void CloseIdleTopBar();
    // The ids of the windows that match.
    std::vector<int> Collect(const Filter& fits) const;
    void CloseAll(const Filter& fits);
    void DropWaitingPopups();

    void BackButtonProcess();
    bool IsLocked() const;
    Routine ShowQueueUpdate();
    Routine AwaitContents(LateContents contents);

    Pool* FindReadyPool(const ComponentKind& uiType);
    // Disables the image, and returns the callback that shows the sprite unless a newer one was requested.
    OnSprite AwaitSprite(Ref<Image> image, Action onLoad);
    Routine DetectDeviceOrientation();

    Ref<SceneObject> _uiRoot;
    std::array<Ref<SceneObject>, static_cast<size_t>(eUIDrawType::__ORDER_MAX__)> _canvases;
    Ref<RawImage> _gameScreen;
    Ref<SceneObject> _touchScreen;
    Ref<SceneObject> _poolItemsRoot;
    Ref<MessageManager> _messageManager;
    bool _initialized = false;
    bool _isActiveCanvases = true;
    bool _isLogPrinter = false;

    OrderedMap<int, Ref<UIBase>> _activeUIDict;
    OrderedMap<int, std::shared_ptr<PendingUI>> _asyncLoadingUI;
    std::map<eUIPositionType, Ref<UIBase>> _activeUIPostionDic;
    // Non-unique windows use the hashes of "1", "2" and so on as their ids.
    int _commonUIIDCount = 0;
    // A screen that closes the top bar from its OnClose is ignored: the bar may serve the next screen by then.
    bool _isInOnClose = false;
    std::unique_ptr<Event<>> _onCloseUIEvent = std::make_unique<Event<>>();

    RoutineHandle _awaitingContents;

    // The top is at the end.
    std::vector<int> _uiStack;
    std::deque<QueuedUI> _showQueue;
    RoutineHandle _showingQueue;

    std::map<const ComponentKind*, Pool> _pools;
    Loading<Asset<Atlas>> _commonAtlas;
    // The images that wait for a sprite, each with the number of its last request.
    std::unordered_map<Ref<Image>, int> _awaitedSprites;
    int _spriteRequests = 0;

    Ref<Camera> _uiCamera;
    Ref<Camera> _worldCam;
    Vector2 _mainCameraScreenSize;
    // UI units per pixel of the world's render target.
    Vector2 _mainToUIrate{1, 1};
    Event<> _landscapeEvent;
    RoutineHandle _watchingOrientation;
};

}
