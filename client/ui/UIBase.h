#pragma once

#include <concepts>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "client/protocol/enums/Ui.h"
#include "client/ui/UIBaseFunction.h"
#include "client/ui/UIEventObjectMeta.h"
#include "engine/base/Event.h"
#include "engine/content/Elements.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/ElementPart.h"

namespace vanta {

// A window that stays open when a screen opens.
struct IExcudeCloseUI {};
// A window whose closing fires UIManager's close event.
struct IFiresCloseEvent {};
// A window that is kept from one zone to the next, and deleted only when the game is left.
struct IKeptBetweenZones {};

// A card that is notified when it is returned to its pool and when it is taken out.
class PoolableUI {
public:
    virtual void OnPush() {}
    virtual void OnPop() {}

protected:
    ~PoolableUI() = default;
};

// The base class of every window, popup, widget and card. It is attached to the root element of its template, whose
// address it registers in its source, and finds the other elements by their keys. An imagined window of letters:
//
//     REGISTER_KIND(LetterWindow, "UI/Letters/LetterWindow.prefab");
//
//     void LetterWindow::Init() {
//         SetCloseButton("btn_close");
//         SetButtonClickHandler("btn_delete", [this] { AskToDelete(); });
//         _list = Element<ReusableScrollRect>("scroll_letters");
//         _list->LoadBaseItem<LetterCard>([this](LetterCard& card) { card.onOpen = [this](int id) { Open(id); }; });
//     }
//
//     void LetterWindow::OnShow() {
//         ListenWhileShown(LetterManager::Instance().OnChanged, [this] { Refresh(); });
//         Refresh();
//     }
//
//     void LetterWindow::AskToDelete() {
//         auto confirm = Guarded([this] { Delete(); });
//         UIManager::Instance().ShowPopup(PopupYesNoParam{.body = "UI_Letters_Delete", .onYes = confirm});
//     }
//
// A callback that is passed to anything but the window's own elements may outlive the window, so it goes through
// Guarded or one of the Listen functions. A class that overrides OnCreated, OnEnabled, OnDisabled or OnDestroyed must
// call the base version.
class UIBase : public ElementPart {
public:
    static constexpr int DefaultOrderInHierachy = 1073741823;

    // What the back key does to the top window. A window that handles the key itself clears both flags.
    struct BackButton {
        bool isCloseUI = true;
        bool isPopstack = true;
    };

    // How a card is parked in its pool: under the pools' hidden root, there and inactive, or inactive where it is.
    enum class PoolRest { Away, AwayAndOff, OffInPlace };

    bool IsUseBackButton = false;

    virtual eUIDrawType GetDrawType() const = 0;
    virtual eUIPositionType GetPositionType() const { return eUIPositionType::None; }
    // Sibling order: a new window is inserted before those on its canvas with a higher value.
    virtual int OrderInHierachy() const { return DefaultOrderInHierachy; }
    // Otherwise closing deletes it.
    virtual bool HideWhenClose() const { return false; }
    virtual bool ChangeFontOnCreateUI() const { return true; }
    virtual PoolRest RestInPool() const { return PoolRest::Away; }
    virtual bool IsInitialized() const { return _initialized; }

    virtual void Refresh() {}
    virtual void Close();
    // The same, for code that may run during shutdown.
    void DeleteSelf();

    // 0 and empty unless UIManager has registered it.
    int GetID() const { return _ID; }
    const std::string& GetPrefabName() const { return _name; }

    bool IsActive() const { return Object().IsActive(); }
    // For screens and popups: OnLoad has finished.
    bool IsLoadCompleted() const { return _isLoadCompleted; }
    Rectangle& RectTransform() const { return ElementPart::Element(); }
    float Height() const { return RectTransform().Height(); }

    // Collects the elements and runs Init, once, after the Init of the active cards inside it. Code that creates a
    // window that may start hidden calls this,
    void OnAwake();
    // or this, for an instance whose root need not be a UIBase.
    static void AwakeTree(SceneObject& top);

    // Never null: a missing element is logged once and replaced by an invisible placeholder. The lookup does not
    // descend into the rows of a list or any other IReusableItem. A card obtained as Element<Card>(key) has run its
    // Init, even a placeholder. One obtained through Get<Card>() has not if it, or an ancestor, has never been active.
    Ref<SceneObject> Element(std::string_view key);
    template <class T>
    Ref<T> Element(std::string_view key) {
        Ref<T> found = GetUIEventObject<T>(key);
        return found ? found : Awakened(StandIn(key)->GetOrAdd<T>());
    }

    // For optional elements: false or null if the template omits them.
    bool HasEventObject(std::string_view key) const { return static_cast<bool>(GetSceneObject(key)); }
    Ref<SceneObject> GetSceneObject(std::string_view key) const { return _eventObjects.Find(key); }
    template <class T>
    Ref<T> GetUIEventObject(std::string_view key) const {
        Ref<SceneObject> element = GetSceneObject(key);
        return element ? Awakened(element->Get<T>()) : nullptr;
    }
    Ref<UIEventObjectMeta> GetUIEventObjectMeta(std::string_view key) const;
    // White if there is none.
    Color GetUIEventObjectMetaColor(std::string_view key) const;

    // UIBaseFunction's helpers, by element key.
    void SetActive(std::string_view key, bool active) { Element(key)->SetActive(active); }
    void SetText(std::string_view key, std::string_view msg);
    void SetText(std::string_view key, std::string_view msg, const Color& color);
    void SetImage(std::string_view key, Asset<Sprite> sprite);
    void SetImageColor(std::string_view key, const Color& color, bool applyAllChilden = false);
    void SetScrollBarSize(std::string_view key, float value);
    void SetButtonClickHandler(std::string_view key, std::function<void()> onClick,
                               eUISoundType clickSound = eUISoundType::buttonClick, int customSoundId = 0);
    void ClearButtonClickHandler(std::string_view key) { SetButtonClickHandler(key, nullptr); }
    void SetButtonBlock(std::string_view key, float duration);
    void SetToggleChangeHandler(std::string_view key, std::function<void(bool)> onValueChange);
    void SetTabHandler(std::string_view key, std::function<void()> onOpen);
    void PlayAni() { UIBaseFunction::PlayAni(&Object()); }

    // For Init: this button calls Close, and the back key closes the window too. Call it for each button that closes.
    void SetCloseButton(std::string_view key, eUISoundType clickSound = eUISoundType::closeBtnClick);

    // For OnShow and later: subscribes until the window is hidden, and does nothing while it is hidden. Throws in Init,
    // since the window would not resubscribe when it is shown again.
    void ListenWhileShown(Subscription subscription);
    template <class... Args, class Listener>
    void ListenWhileShown(Event<Args...>& event, Listener listener) {
        ListenWhileShown(event.Subscribe(std::move(listener)));
    }
    // For Init: stays subscribed, shown or hidden, until the window is destroyed.
    void ListenUntilDestroyed(Subscription subscription) { _untilDestroyed.push_back(std::move(subscription)); }
    template <class... Args, class Listener>
    void ListenUntilDestroyed(Event<Args...>& event, Listener listener) {
        // A card that was never active gets no OnDestroyed, and is freed only at the end of the frame.
        ListenUntilDestroyed(event.Subscribe(Guarded(std::move(listener))));
    }

protected:
    // Called once, when the elements can be looked up. The window has no id yet.
    virtual void Init() {}
    // Called once, when UIManager has created it.
    virtual void OnLoadAfter() {}
    // Just before UIManager deletes it.
    virtual void OnDelete() {}
    virtual void OnShow() {}
    virtual void OnHide() {}
    virtual void OnStackBackBtn(BackButton&) {}

    // Screens and popups get these calls after Init, hidden or not.
    virtual void OnLoadStarted() {}
    virtual Routine OnLoad() { co_return; }
    virtual void OnLoadCompleted() {}

    void OnCreated() override { OnAwake(); }
    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override { _untilDestroyed.clear(); }

private:
    friend class UIManager;

    template <class T>
    static Ref<T> Awakened(Ref<T> component) {
        if constexpr (std::derived_from<T, UIBase>) {
            if (component) component->OnAwake();
        }
        return component;
    }
    Ref<SceneObject> StandIn(std::string_view key);
    void LoadProcess();
    Routine OnAfterEnable();

    Elements _eventObjects;
    Ref<SceneObject> _standIns;
    std::vector<Subscription> _whileShown;
    std::vector<Subscription> _untilDestroyed;
    int _ID = 0;
    std::string _name;
    bool _isAwake = false;
    bool _initialized = false;
    bool _isLoadCompleted = false;
    // From being shown until it gets ITopBar::OnClose. Merely hiding it leaves this set.
    bool _isOpen = false;
    bool _isDeleted = false;
    bool _isInPool = false;
};

// The base class of every card: a part of a window that is made from a template of its own, or attached to one of the
// window's elements.
class UICard : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Card; }
};

}
