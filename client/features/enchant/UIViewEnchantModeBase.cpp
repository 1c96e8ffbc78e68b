/*
 * Runs what both modes of the enchant window share: the guide popup with its button, the end of a
 * try that gets no reply, and the marks in the inventory list. Opening the popup fills it through
 * OnReload_GuideCards of the mode at hand, and closing it empties it again. The modes bring their
 * own routines and run them on the two executors that are stopped here on disposal.
 */
#include "client/features/enchant/UIViewEnchantModeBase.h"

#include "client/features/enchant/UIViewEnchantInventory.h"
#include "client/features/enchant/UIWindowEnchant.h"
#include "client/ui/UIExtension.h"
#include "client/ui/UIUtil.h"

namespace vanta {

void UIViewEnchantModeBase::OnInitalize() {
    // The cards must exist before the guide is closed, because closing it empties them.
    _guideCards.emplace(Element("attachOptionContent"));
    OnCloseGuidePopup();
}

void UIViewEnchantModeBase::OnActive() {
    // The two modes share these buttons.
    UIBaseFunction::SetButtonClickHandler(Element<Button>("attachOptionGuideButton"), [this] { OnOpenGuidePopup(); });
    UIBaseFunction::SetButtonClickHandler(
        Element<Button>("guidePopupCloseButton"), [this] { OnCloseGuidePopup(); }, eUISoundType::closeBtnClick);
    ShowGuideButton(true, true);
    OnCloseGuidePopup();
}

void UIViewEnchantModeBase::OnDeactive() {
    OnCloseGuidePopup();
    ShowGuideButton(false, false);
}

void UIViewEnchantModeBase::OnDispose() {
    // The routines stop before the cards go, as they may still close the guide.
    _processTry->Dispose();
    _processWait->Dispose();
    _guideCards.reset();
}

bool UIViewEnchantModeBase::CloseGuide() {
    bool isOpen = Element("attachOptionGuidePopup")->IsActiveSelf();
    if (isOpen) OnCloseGuidePopup();
    return isOpen;
}

UIWindowEnchant& UIViewEnchantModeBase::Window() const {
    return static_cast<UIWindowEnchant&>(*OwnerUI());
}

std::function<void()> UIViewEnchantModeBase::OnTimeOut() {
    return Guarded([this] {
        // A try that has already ended is left alone, so EndDirection does not run a second time
        // for it.
        if (_processTry->IsRunning()) EndDirection();
    });
}

void UIViewEnchantModeBase::UiReload_GuideCards() {
    if (!Element("attachOptionGuidePopup")->IsActiveSelf()) return;
    int count = OnReload_GuideCards();
    _guideCards->OnCompleted = [this] { UIExtension::MoveToTop(Element<ScrollView>("attachOptionScroll")); };
    _guideCards->Reload(count);
}

void UIViewEnchantModeBase::UiRemove_GuideCards() {
    _guideCards->ClearAllEvents();
    _guideCards->Reload(0);
}

void UIViewEnchantModeBase::OnOpenGuidePopup() {
    // It would tell the item's new level.
    if (Window().IsDirecting()) return;
    // Shown before the reload, which does nothing for a hidden popup.
    Element("attachOptionGuidePopup")->SetActive(true);
    ShowGuideButton(true, false);
    UiReload_GuideCards();
}

void UIViewEnchantModeBase::OnCloseGuidePopup() {
    Element("attachOptionGuidePopup")->SetActive(false);
    UiRemove_GuideCards();
    // Ends with a working button whatever it was before. A caller that wants it disabled must call
    // ShowGuideButton afterwards.
    UIUtil::Interactable(Element<Button>("attachOptionGuideButton"), true);
}

void UIViewEnchantModeBase::ShowGuideButton(bool shown, bool works) {
    Ref<Button> button = Element<Button>("attachOptionGuideButton");
    button->Object().SetActive(shown);
    UIUtil::Interactable(button, works);
}

void UIViewEnchantModeBase::MoveMark(const ItemPtr& prev, const ItemPtr& next) {
    // Unmarked first, so an item that is both the former and the next one ends up marked.
    if (prev) prev->checkTarget = false;
    if (next) next->checkTarget = true;
    InventoryManager::Items changed{prev, next};
    std::erase(changed, nullptr);
    Window().ViewInventory().UpdateItemList(changed);
}

}
