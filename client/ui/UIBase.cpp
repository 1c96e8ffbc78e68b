/*
 * Takes a window or card from creation to hiding. OnAwake collects its elements, runs Init once
 * and, for screens and popups, starts the loading routine; OnEnabled and OnDisabled then bracket
 * each showing. The setters look an element up by key, with a placeholder for a missing one, and
 * pass it on, mostly to UIBaseFunction. The id links the window to UIManager, which closes it and
 * keeps the stack for the back key, so the push onto that stack has to wait until the id is there.
 */
#include "client/ui/UIBase.h"

#include <stdexcept>

#include "client/core/CoroutineManager.h"
#include "client/ui/UIManager.h"
#include "client/ui/lists/ReusableContent.h"
#include "client/ui/widgets/UILocalize.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/ui/ScrollBar.h"

namespace vanta {

REGISTER_KIND(UIEventObjectMeta);

namespace {

void LocalizeLabels(const SceneObject& top) {
    for (const Ref<UILocalize>& label : top.FindAll<UILocalize>(Search::WithInactive)) label->Apply();
}

void AwakeCardsOn(const SceneObject& object) {
    for (const Ref<Component>& component : object.Components()) {
        if (auto* card = dynamic_cast<UIBase*>(component.Get())) card->OnAwake();
    }
}

// In the order in which activating would: children first, and none that is switched off by itself.
void AwakeChildren(const SceneObject& parent) {
    for (const Ref<SceneObject>& child : parent.Children()) {
        if (!child || !child->IsActiveSelf()) continue;
        AwakeChildren(*child);
        // An Init further down may have deleted this child, so the reference is tested again after
        // the recursion.
        if (child) AwakeCardsOn(*child);
    }
}

}

void UIBase::Close() {
    UIManager::Instance().CloseUI(_ID);
}

void UIBase::DeleteSelf() {
    if (UIManager* manager = UIManager::Existing()) manager->CloseUI(_ID);
}

void UIBase::OnAwake() {
    // Set before any work, so that a second call returns at once, even one that arrives while Init
    // is still running.
    if (std::exchange(_isAwake, true)) return;
    LocalizeLabels(Object());
    // Activating creates the children first, so in an active tree they are awake by now.
    if (!IsActive()) AwakeChildren(Object());
    // The search stops at reusable items and list contents. The root is exempt, since a card that
    // is itself a reusable item must still find its own elements.
    _eventObjects = Elements({&Object()}, [this](const SceneObject& element) {
        return &element != &Object() && (element.Get<IReusableItem>() || element.Get<ReusableContent>());
    });
    Init();
    // Set only after Init returns: until then ListenWhileShown throws and OnAfterEnable keeps
    // waiting.
    _initialized = true;
    if (GetDrawType() == eUIDrawType::Screen || GetDrawType() == eUIDrawType::Popup) LoadProcess();
}

// The root's cards are awakened even if the root is switched off, because AwakeChildren tests only
// the objects below it. Cards that are reached twice ignore the second call.
void UIBase::AwakeTree(SceneObject& top) {
    LocalizeLabels(top);
    AwakeChildren(top);
    AwakeCardsOn(top);
}

Ref<SceneObject> UIBase::Element(std::string_view key) {
    Ref<SceneObject> found = GetSceneObject(key);
    return found ? found : StandIn(key);
}

Ref<UIEventObjectMeta> UIBase::GetUIEventObjectMeta(std::string_view key) const {
    for (const Ref<Component>& component : Object().Components()) {
        auto* meta = dynamic_cast<UIEventObjectMeta*>(component.Get());
        // An empty key finds nothing, even if a component's MetaKey is empty too. Of several with
        // the same key the first wins.
        if (meta && !key.empty() && meta->MetaKey == key) return meta;
    }
    return {};
}

Color UIBase::GetUIEventObjectMetaColor(std::string_view key) const {
    Ref<UIEventObjectMeta> meta = GetUIEventObjectMeta(key);
    return meta ? meta->metaColor : Color();
}

void UIBase::SetText(std::string_view key, std::string_view msg) {
    Element<Label>(key)->SetText(msg);
}

void UIBase::SetText(std::string_view key, std::string_view msg, const Color& color) {
    UIBaseFunction::SetText(Element<Label>(key), msg, color);
}

void UIBase::SetImage(std::string_view key, Asset<Sprite> sprite) {
    Element<Image>(key)->SetSprite(std::move(sprite));
}

void UIBase::SetImageColor(std::string_view key, const Color& color, bool applyAllChilden) {
    UIBaseFunction::SetColor(Element<Image>(key), color, applyAllChilden);
}

void UIBase::SetScrollBarSize(std::string_view key, float value) {
    Element<ScrollBar>(key)->SetHandleSize(value);
}

void UIBase::SetButtonClickHandler(std::string_view key, std::function<void()> onClick, eUISoundType clickSound,
                                   int customSoundId) {
    UIBaseFunction::SetButtonClickHandler(Element<Button>(key), std::move(onClick), clickSound, customSoundId);
}

void UIBase::SetButtonBlock(std::string_view key, float duration) {
    UIBaseFunction::SetButtonBlock(Element<Button>(key), duration);
}

void UIBase::SetToggleChangeHandler(std::string_view key, std::function<void(bool)> onValueChange) {
    UIBaseFunction::SetToggleChangeHandler(Element<Toggle>(key), std::move(onValueChange));
}

void UIBase::SetTabHandler(std::string_view key, std::function<void()> onOpen) {
    UIBaseFunction::SetTabHandler(Element<Toggle>(key), std::move(onOpen));
}

void UIBase::SetCloseButton(std::string_view key, eUISoundType clickSound) {
    // This flag makes OnEnabled push the window onto the back stack and OnDisabled remove it.
    IsUseBackButton = true;
    SetButtonClickHandler(key, [this] { Close(); }, clickSound);
}

void UIBase::ListenWhileShown(Subscription subscription) {
    if (!_initialized) throw std::logic_error("ListenWhileShown belongs in OnShow, not in Init");
    // While hidden the subscription is not stored, so it ends with this call.
    if (IsActiveAndEnabled()) _whileShown.push_back(std::move(subscription));
}

void UIBase::OnEnabled() {
    // OnShow may delete the window, so this reference is tested before any member is read again.
    Ref<UIBase> self = this;
    _isOpen = true;
    OnShow();
    if (self && IsUseBackButton) StartRoutine(OnAfterEnable());
}

void UIBase::OnDisabled() {
    // Dropped before OnHide, so that an event fired from there no longer reaches these listeners.
    _whileShown.clear();
    OnHide();
    if (UIManager* manager = UIManager::Existing(); manager && IsUseBackButton) manager->RemoveStack(_ID);
}

Ref<SceneObject> UIBase::StandIn(std::string_view key) {
    if (!_standIns) {
        _standIns = SceneObject::Create("(missing)", &Object());
        // Inactive, so that the placeholders below it are never shown.
        _standIns->SetActive(false);
    }
    if (Ref<SceneObject> known = _standIns->Child(key)) return known;
    // Also logged if the element exists but has no component of the type asked for. The
    // placeholder is named after the key, so the next lookup finds it and logs nothing.
    Log::Error(Format("the template of {0} lacks {1}", Kind().Name(), key));
    Ref<SceneObject> standIn = SceneObject::Create(key, _standIns);
    standIn->Add<Rectangle>();
    return standIn;
}

void UIBase::LoadProcess() {
    Ref<UIBase> self = this;
    OnLoadStarted();
    Executor loading = CoroutineManager::Start(OnLoad());
    auto complete = Guarded([this] {
        // Set first, so that OnLoadCompleted already sees the window as loaded.
        _isLoadCompleted = true;
        OnLoadCompleted();
    });
    Executor waiting = CoroutineManager::Wait(loading, complete);
    CoroutineManager::AutoDispose(self, loading);
    CoroutineManager::AutoDispose(self, waiting);
}

// A new window is enabled before it has its id, so this waits for a frame at least.
Routine UIBase::OnAfterEnable() {
    co_await Until([this] { return IsInitialized(); });
    // The flag may have been cleared during the wait, and a card that UIManager has not registered
    // keeps id 0 and is not pushed.
    if (IsUseBackButton && _ID != 0) UIManager::Instance().PushStack(_ID);
}

}
