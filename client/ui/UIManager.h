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

// The root of the interface. Windows are asked for by their class, made from their template on first use, and put on
// the canvas of their draw type:
//
//     UIManager::Instance().ShowUI<UIMailWindow>([](UIMailWindow& window) { window.Select(0); });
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
    // When the tables are loaded. Only the first time counts, but `onLoad` runs each time.
    void Init(const Action& onLoad = nullptr);
    bool IsInitialized() const { return _initialized; }

    // All of these are none before CreateRoot.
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
    // For developers: all canvases off, or on again.
    void ActiveCanvases();

    // The windows that there are, shown or hidden (UIManagerWindows.cpp).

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
        return IsActiveUI(IdOf<T>()) ? GetUI<T>() : nullptr;
    }
    bool IsActiveUI(int uiID) const;
    bool IsActiveUI(std::string_view address) const { return IsActiveUI(TroskUtil::GetCrcHashCode(address)); }
    // For who must not make the manager: none without it as well.
    template <class T>
    static Ref<T> Find() {
        return Existing() ? Existing()->GetUI<T>() : nullptr;
    }

    template <class T>
    bool IsUniqueUIAlreadyLoading() const {
        return _asyncLoadingUI.Has(IdOf<T>());
    }
    std::vector<int> GetAsyncLoadingIds() const;
    // For a routine to await: lasts while the window is loading or shown.
    template <class T>
    While WaitInvalidUiState() const {
        return WaitInvalidUiState(IdOf<T>());
    }

    // Makes sure of a window. One that is there is handed over inside the call, and stays hidden if it is; one that is
    // loading is waited for. One that is not unique is another one each time. A failure shows a toast and calls nobody.
    template <class T>
    void CreateUIAsync(OnLoad<T> onLoad = nullptr, bool isUnique = true) {
        CreateUIAsync<T>(GetAddress<T>(), std::move(onLoad), isUnique);
    }
    template <class T>
    void CreateUIAsync(const std::string& address, OnLoad<T> onLoad = nullptr, bool isUnique = true) {
        CreateUIAsync(ComponentKind::Of<T>(), address, Untyped(std::move(onLoad)), isUnique);
    }
    // The same within this frame. None if it fails.
    template <class T>
    Ref<T> CreateUI(bool isUnique = true) {
        return As<T>(CreateUI(ComponentKind::Of<T>(), GetAddress<T>(), isUnique));
    }
    Ref<UIBase> CreateUI(const ComponentKind& kind, const std::string& address, bool isUnique);

    // Opens a window, in a later frame if it has to be made. While it is loading, further requests are dropped.
    template <class T>
    void ShowUI(OnLoad<T> onLoad) {
        ShowUI(ComponentKind::Of<T>(), Untyped(std::move(onLoad)));
    }
    // Opens it within this frame.
    template <class T>
    Ref<T> ShowUI() {
        if (!GetUI(IdOf<T>())) return CreateUI<T>();
        ShowUI(IdOf<T>());
        return GetUI<T>();
    }
    void ShowUI(int uiID) { Open(GetUI(uiID), nullptr); }
    template <class T>
    void ToggleUI(OnLoad<T> onload = nullptr) {
        ToggleUI(ComponentKind::Of<T>(), Untyped(std::move(onload)));
    }

    // It keeps its place on the screen against other windows.
    void HideUI(int uiID);
    template <class T>
    void HideUI() {
        HideUI(IdOf<T>());
    }
    // Hides or deletes it, as it wishes, with the windows that belong beside it. One that is loading is closed when it
    // has come, unless somebody asks for it again.
    void CloseUI(int uiID);
    void CloseUI(std::string_view address) { CloseUI(TroskUtil::GetCrcHashCode(address)); }
    template <class T>
    void CloseUI() {
        CloseUI(IdOf<T>());
    }
    void DeleteUI(int uiID);

    // All but CloseLockUI also drop the popups that wait for their turn.
    void CloseScreenAndWidgetAndPopup(int excludeUIID = 0, bool closeTopbar = true);
    void CloseScreenUI();
    void ClosePopupUI(int excludeUIID = 0);
    void CloseLockUI();
    // All but the top bar, the loading screens and the lock for local work.
    void DeleteUIAll(bool includeHUD, eZoneChangeType changeType = eZoneChangeType::None);

    // For the top bar alone, with the screen that it serves. The screen gets OnClose, and keeps the bar if it stays.
    void AskToClose(Ref<UIBase> screen);
    void OnTopBarHidden(Ref<UIBase> screen);

    // Closes those that are in its way.
    void SetUIPosition(UIBase& ui);
    // No screen is open, and no window is on its way.
    static bool CanOpenScreenUI();

    // Its listeners hear of the next IFiresCloseEvent that closes, and of no other.
    Event<>& CloseUIEvent() { return *_onCloseUIEvent; }

    // The back key, and what is shown one after the other (UIManagerStack.cpp).

    // False if there was nothing to go back from.
    bool OnBtnBack();
    void GameExitPopup();

    // An id stands on the stack once at most; 0 is none.
    void PushStack(int uiID);
    void PushStackFront(int uiID);
    void RemoveStack(int uiID) { std::erase(_uiStack, uiID); }
    // Also 0 if the window is gone.
    int PopStack();
    int FrontStack() const { return _uiStack.empty() ? 0 : _uiStack.back(); }
    void ClearStack() { _uiStack.clear(); }

    // `action` opens a T, when all that were queued before have closed. Of one `uniqueKey` but 0, one waits at most.
    template <class T>
    void AddShowQueue(Action action, int uniqueKey = 0) {
        AddShowQueue(IdOf<T>(), std::move(action), uniqueKey);
    }
    void AddShowQueue(int uiID, Action action, int uniqueKey = 0);
    void ResetShowQueue() { _showQueue.clear(); }

    static bool IsInputSummit(Ref<InputField> input);

    // Cards, sprites and fonts (UIManagerPools.cpp). A card has no id; its owner places it, sets all of it that he
    // relies on, and gives it back.

    // Loads the template of T without making a copy. `onLoad` runs in a later frame, with null if the load has failed.
    // For the rows of a list there is ReusableScrollRect::LoadBaseItem.
    template <class T>
    static Loading<Asset<Template>> LoadUI(std::function<void(Asset<Template>)> onLoad = nullptr) {
        return LoadUI(GetAddress<T>(), std::move(onLoad));
    }
    // Releases it early; it is also released with its last holder. Copies are not affected.
    static void UnloadUI(Asset<Template>& source) { source = nullptr; }
    // A copy outside of any pool, which gets a T if it has none and has run its Init.
    template <class T>
    static Ref<T> Instantiate(const Template& source, Ref<SceneObject> parent) {
        return As<T>(Instantiate(ComponentKind::Of<T>(), source, parent));
    }

    // `onCreated` runs when the template has come, and never if it cannot. Without a path it is the class's own.
    template <class T>
    void CreateUIPool(Action onCreated = nullptr) {
        CreateUIPool(ComponentKind::Of<T>(), {}, std::move(onCreated));
    }
    Loading<> CreateUIPool(const ComponentKind& uiType, std::string_view path = {}, Action onCreated = nullptr);
    // Its template has come.
    template <class T>
    bool IsPoolReady() {
        return IsPoolReady(ComponentKind::Of<T>());
    }
    bool IsPoolReady(const ComponentKind& uiType) { return FindReadyPool(uiType) != nullptr; }
    // Cards that are out are destroyed when they come back.
    template <class T>
    void RemoveUIPool() {
        RemoveUIPool(ComponentKind::Of<T>());
    }
    void RemoveUIPool(const ComponentKind& uiType);

    struct CardPlace {
        // Without one the card stands below the pools' hidden root. If it has gone when the template comes, there is no
        // card and no call.
        Ref<SceneObject> parent;
        Vector3 localPosition;
        // In the world.
        Quaternion rotation;
        std::string path;
    };
    // Inside the call if the pool is there; else it is made first.
    template <class T>
    void PopPoolObjectAsync(CardPlace place, OnLoad<T> onLoad) {
        PopPoolObjectAsync(ComponentKind::Of<T>(), std::move(place), Untyped(std::move(onLoad)));
    }
    void PopPoolObjectAsync(const ComponentKind& uiType, CardPlace place, OnLoad<UIBase> onLoad);
    // None without a pool. Only a card that has to be made comes below `parent`, and none hears OnPop.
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

    using OnSprite = std::function<void(Asset<Sprite>)>;
    std::string GetAtlasAddress(eAtlasTypes atlas);
    // The common atlas is kept, and answers inside the call. What is missing shows a toast, and comes as none.
    void LoadSpriteFromAtlas(eAtlasTypes atlasType, std::string spriteName, OnSprite onLoadSprite);
    // The image is off until the sprite has loaded; of several requests for one image the last one wins.
    void LoadSpriteAsync(std::string_view address, Ref<Image> image);
    // The same by a row in the table of icons.
    void LoadIconSpriteAsync(int iconId, Ref<Image> icon, Action onLoad = nullptr);
    // Only for icons that are files of their own. One that is missing comes as a placeholder.
    static void LoadIconSpriteAsync(int iconId, OnSprite onLoad);
    // Gives the language's font to all texts that have one of another family.
    static void ChangeFont(SceneObject& obj);

    // Messages and the HUD (UIManagerMessages.cpp). Before Init nothing is shown.

    Ref<MessageManager> Messages() const { return _messageManager; }

    // A toast.
    void ShowSystemMessage(std::string_view msg);
    void ShowSystemMessageLocalized(std::string_view localKey);
    // As its row has it. The values are keys or texts.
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
    // Tells how many diamonds are lacking for a price, and offers the way to the store.
    void ShowCashReqPopup(int amount, Action extraActionOnYes, CashReqTexts texts);
    void ShowCashReqPopup(int amount, Action extraActionOnYes = nullptr);
    void ShowGoldReqPopup();
    // False, with a toast, if the servers have closed it.
    bool CheckStoreOpen();
    void ShowStoreCurrencies();

    void PrintWarning(std::string_view) override {}
    void PrintException(std::string_view title, std::string_view message) override;

    void CreateHUD();
    void CreateHUD_OnPCCreate();
    void DeleteHUD();
    void AddLevelUpEffect();

    // The camera and the screen (UIManagerScreen.cpp).

    Camera& uiCamera();
    Ref<Camera> worldCam() const { return _worldCam; }
    // Whether the interface is seen only while its camera is on.
    static void SetScreenSpaceCamera(bool useCamera);
    void UIEffectCameraEnable(bool enable);
    // The interface is drawn over what this camera sees; without one, on black.
    void SetCameraRender(Ref<Camera> baseCamera);
    // Shows the world as a picture behind the canvases; without one, that is hidden. False if the root has no place for
    // it.
    static bool SetRenderTexture(std::shared_ptr<RenderTexture> rt, Ref<Camera> cam, bool isRaycastTarget = true);
    static void SetRenderTextureAlpha(Vector2 screenOffset, float alpha);
    static void ActiveTouchScreen(bool isActive);

    // In interface units.
    Vector2 UIRootSize() const;
    // In pixels.
    Vector2 UIScreenSize() const;
    // Of the picture that the world is drawn into, in pixels.
    Vector2 mainCameraScreenSize() const { return _mainCameraScreenSize; }
    void SetMainCameraScreenSize(Vector2 screenSize);
    Vector3 GetUIPositionByScreenPoint(Vector3 screenPoint) const {
        return {screenPoint.x * _mainToUIrate.x, screenPoint.y * _mainToUIrate.y, screenPoint.z};
    }
    // Both are zero without a camera of the world.
    Vector3 GetWorldToScreenPoint(Vector3 worldPos) const;
    Vector3 GetUIPositionByWorldPosition(Vector3 worldPos) const {
        return GetUIPositionByScreenPoint(GetWorldToScreenPoint(worldPos));
    }
    // The device has been turned to one of its long sides.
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

    struct PendingUI {
        std::string address;
        std::vector<OnLoad<UIBase>> waiters;
        // Set when it was closed meanwhile: whether that was meant for such a window.
        Filter isClosed;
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
    // A template that comes with the program. Throws if it is not there.
    static Asset<Template> LoadShipped(const std::string& address);
    static Loading<Asset<Template>> LoadUI(const std::string& address, std::function<void(Asset<Template>)> onLoad);
    // A copy of the template whose first element is of this kind, and set up.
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
    // The ids of the windows that fit.
    std::vector<int> Collect(const Filter& fits) const;
    void CloseAll(const Filter& fits);
    void DropWaitingPopups();

    void BackButtonProcess();
    bool IsLocked() const;
    Routine ShowQueueUpdate();

    Pool* FindReadyPool(const ComponentKind& uiType);
    // Switches the image off, and returns the callback that shows the sprite unless a newer one was requested.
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
    // Further windows of one template have the hashes of "1", "2" and so on for their ids.
    int _commonUIIDCount = 0;
    // A screen that closes the top bar from its OnClose is ignored: the bar may serve the next screen by then.
    bool _isInOnClose = false;
    std::unique_ptr<Event<>> _onCloseUIEvent = std::make_unique<Event<>>();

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
    // Interface units for a pixel of the world's picture.
    Vector2 _mainToUIrate{1, 1};
    Event<> _landscapeEvent;
    RoutineHandle _watchingOrientation;
};

}
