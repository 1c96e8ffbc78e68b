/*
 * Builds the UI root with its canvases, switches those canvases on and off, and connects the
 * manager to the rest of the program. Other code reaches it through the GameWindows interface,
 * while leaving the game and clearing or halting a zone run the steps registered here. These entry
 * points look the manager up with Existing before they use it, so most of them do nothing while
 * there is none. CreateRoot must have filled the canvases before a window can be placed, and Init
 * calls it first for that reason.
 */
#include "client/ui/UIManager.h"

#include "client/core/Waiters.h"
#include "client/ui/UINeighbours.h"
#include "client/ui/popups/LockProgressScreen.h"
#include "client/ui/popups/LockProgressScreenForNonPacket.h"
#include "client/ui/popups/UIPopupContentsLock.h"
#include "client/ui/widgets/ScreenChangeDetector.h"
#include "engine/base/DataError.h"
#include "engine/content/Content.h"
#include "engine/content/Template.h"
#include "engine/graphics/Atlas.h"
#include "engine/graphics/Material.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/FadeGroup.h"
#include "engine/ui/RawImage.h"
#include "engine/world/Camera.h"

namespace vanta {

namespace {

// A guide points at what the popup would cover, and a zone that loads would close it.
bool MustUnlockWait() {
    return GameTutorial::Get().IsProcessing() || GameScenes::Get().IsInLoadingSequence();
}

// How often the player has left the game: what has waited in one is not for the next.
int timesLeft = 0;

// The rows are taken by value because the routine outlives the call that started it.
Routine AnnounceUnlocked(RowList<UIConfig> rows) {
    int begunAfter = timesLeft;
    // After the pause the condition is checked again, so a guide that starts within those five
    // seconds prolongs the wait. If nothing blocks at the start, there is no pause at all.
    while (MustUnlockWait()) {
        co_await While(MustUnlockWait);
        // The next guide may follow at once, and the name of the area comes first.
        co_await Waiters::Seconds(5);
    }
    // If the count was 2 at the start and the player has left since, it is now 3, and the popup is
    // dropped.
    if (begunAfter != timesLeft) co_return;
    // The popup may be created in a later frame, when this routine has ended, so the callback
    // holds its own copy of the rows.
    UIManager::Instance().CreateUIAsync<UIPopupContentsLock>(
        [rows](UIPopupContentsLock& popup) { popup.EnqueuePopup(rows); });
}

class WindowsOfManager : public GameWindows {
public:
    // Instance is called only after this check, so a request that comes before Init is dropped and
    // not kept for later.
    bool Initialized() override { return UIManager::Existing() && UIManager::Existing()->IsInitialized(); }

    void ShowPopup(PopupOKParam&& param) override {
        if (Initialized()) UIManager::Instance().ShowPopup(std::move(param));
    }

    void ShowPopup(PopupYesNoParam&& param) override {
        if (Initialized()) UIManager::Instance().ShowPopup(std::move(param));
    }

    void WithdrawPopups(const void* owner) override {
        if (Initialized()) UIManager::Instance().Messages()->WithdrawPopups(owner);
    }

    void ShowPacketResultMessage(ePacketCommonResult result) override {
        if (Initialized()) UIManager::Instance().ShowPacketResultMessage(result);
    }

    void ShowProgressScreen() override { LockProgressScreen::ShowProgressScreen(true); }
    void HideProgressScreen() override { LockProgressScreen::HideProgressScreen(); }

    void ShowUnlockedContents(const RowList<UIConfig>& rows) override {
        if (Initialized()) UIManager::Instance().StartRoutine(AnnounceUnlocked(rows));
    }

    void OnChangedContentsOnOff() override { GameHUD::Get().OnChangedContentsOnOff(); }
};

const GameWindows::Provided<WindowsOfManager> windowsOfManager;

const LeaveGame::Step closeLocks(LeaveGame::LockWindows, [] {
    // Counted before the manager is looked up, so that waiting announcements lapse in any case.
    ++timesLeft;
    UIManager* manager = UIManager::Existing();
    if (!manager) return;
    manager->CloseLockUI();
    manager->ResetShowQueue();
});

const ClearZone::Step closeWindows(ClearZone::CloseWindows, [](eZoneChangeType) {
    if (UIManager* manager = UIManager::Existing()) manager->CloseScreenAndWidgetAndPopup();
});

const ClearZone::Step deleteWindows(ClearZone::DeleteWindows, [](eZoneChangeType type) {
    bool leavesAccount = type == eZoneChangeType::Logout || type == eZoneChangeType::Kickout;
    UIManager* manager = UIManager::Existing();
    if (!manager) return;
    // The HUD goes only on logout or kickout; other zone changes keep it and at most hide its
    // canvas.
    if (leavesAccount) manager->DeleteHUD();
    manager->DeleteUIAll(leavesAccount, type);
    // Until play begins in the next zone there is nothing to do with it.
    if (type != eZoneChangeType::LastPosition) manager->ShowHUD(false, false);
});

const HaltZone::Step haltWindows(HaltZone::Windows, [] {
    if (UIManager* manager = UIManager::Existing()) manager->DeleteUIAll(false);
});

Ref<FadeGroup> FadeOf(const Ref<SceneObject>& canvas) {
    return canvas ? canvas->Get<FadeGroup>() : nullptr;
}

}

Asset<Template> UIManager::LoadShipped(const std::string& address) {
    Asset<Template> source = Content::Instance().LoadNow<Template>(address);
    if (!source) throw DataError("the program lacks " + address);
    return source;
}

void UIManager::CreateRoot() {
    // Init calls this each time, so an existing root must be kept.
    if (_uiRoot) return;
    Asset<Template> source = LoadShipped("System/UIRoot");
    uiCamera().Object().SetActive(false);
    _uiRoot = SceneObject::Copy(source->Root(), &Object());
    size_t canvases = 0;
    for (const Ref<SceneObject>& child : _uiRoot->Children()) {
        if (child->Name() == "gamescreen") _gameScreen = child->Get<RawImage>();
        if (child->Name() == "touchscreen") _touchScreen = child;
        // Canvases are numbered by their order in the template, not by name, and GetCanvas indexes
        // them by draw type. The third child whose name starts with "canvas" thus serves the draw
        // type of value 2, and reordering the children would put windows on the wrong canvas. More
        // canvases than draw types make at() throw.
        if (child->Name().starts_with("canvas")) _canvases.at(canvases++) = child;
    }
    if (_gameScreen && !_gameScreen->GetMaterial()) {
        _gameScreen->SetMaterial(std::make_shared<Material>("Interface/GameScreen"));
    }
    _uiRoot->GetOrAdd<ScreenChangeDetector>();
}

void UIManager::Init(const Action& onLoad) {
    CreateRoot();
    GameView::Get().ShowTouchesOn(GetCanvas(eUIDrawType::UIEffect));
    // An update may have brought another one.
    _commonAtlas = Content::Instance().Load<Atlas>(GetAtlasAddress(eAtlasTypes::Common));
    // The exchange sets the flag and returns its old value, so this block runs once, while the
    // steps above it are repeated on each call.
    if (!std::exchange(_initialized, true)) {
        _messageManager = SceneObject::Create("MessageManager", &Object())->Add<MessageManager>();
        _isLogPrinter = Debug::isDebugBuild();
        if (_isLogPrinter) {
            Debug::SetExceptionTracking(true);
            Debug::SetLogPrinter(this);
        }
        _poolItemsRoot = SceneObject::Create("UI Pool Items", _uiRoot);
        _poolItemsRoot->Add<Rectangle>();
        _poolItemsRoot->SetFirst();
        // Being inactive, this object hides the cards that are parented to it.
        _poolItemsRoot->SetActive(false);
        SetMainCameraScreenSize(Device::Instance().screen.Size());
        SetScreenSpaceCamera(true);
        LockProgressScreenForNonPacket::LoadProgressScreen();
    }
    if (onLoad) onLoad();
}

bool UIManager::IsBillBoardActive() const {
    return GetBillboardCanvas() && GetBillboardCanvas()->IsActive();
}

void UIManager::ShowHUD(bool active, bool includeBillboardAndWidget) {
    UIBaseFunction::SetActive(GetCanvas(eUIDrawType::HUD), active);
    if (!includeBillboardAndWidget) return;
    ShowBillboard(active);
    ShowWidget(active);
}

void UIManager::ShowBillboard(bool active) {
    UIBaseFunction::SetActive(GetBillboardCanvas(), active);
}

void UIManager::ShowWidget(bool active) {
    UIBaseFunction::SetActive(GetCanvas(eUIDrawType::Widget), active);
}

void UIManager::HideCanvas(eUIDrawType canvas, bool show) {
    // Only the alpha changes, so a canvas without a fade group stays as it is.
    if (Ref<FadeGroup> fade = FadeOf(GetCanvas(canvas))) fade->SetAlpha(show ? 1 : 0);
}

bool UIManager::IsShowingCanvas(eUIDrawType canvas) const {
    Ref<FadeGroup> fade = FadeOf(GetCanvas(canvas));
    return fade && fade->Alpha() > 0.5f && fade->Object().Get<Canvas>()->IsEnabled();
}

void UIManager::ActiveCanvases() {
    if (!_uiRoot) return;
    // One flag is applied to all canvases, so switching them back on also shows one that ShowHUD
    // or ShowWidget had hidden.
    _isActiveCanvases = !_isActiveCanvases;
    for (const Ref<SceneObject>& canvas : _canvases) UIBaseFunction::SetActive(canvas, _isActiveCanvases);
}

void UIManager::OnEnabled() {
    StartRoutine(_showingQueue, ShowQueueUpdate());
    StartRoutine(_watchingOrientation, DetectDeviceOrientation());
}

void UIManager::OnDestroyed() {
    // OnQuit calls this too, so it can run twice; the exchange lets only the first run detach the
    // log printer, and only if Init attached it.
    if (!std::exchange(_isLogPrinter, false)) return;
    Debug::SetExceptionTracking(false);
    Debug::SetLogPrinter(nullptr);
}

}
