/*
 * Shows the HUD button while anything is listed as lost, and colours one mark for each kind. It
 * redraws when PKDropContents reports a change, and a repeated call drops losses whose time is
 * over, except while the window that lists them is open.
 */
#include "client/features/losses/UIHUDPKDrop.h"

#include "client/features/losses/LossRules.h"
#include "client/features/losses/PKDropContents.h"
#include "client/features/losses/UIWidgetPKDrop.h"
#include "client/ui/UIManager.h"

namespace vanta {

REGISTER_KIND(UIHUDPKDrop, "UI/HUD/UIHUDPKDrop.prefab");

void UIHUDPKDrop::Init() {
    SetButtonClickHandler("btn_PKDrop", [] { UIManager::Instance().ShowUI<UIWidgetPKDrop>(nullptr); });
}

void UIHUDPKDrop::OnShow() {
    ListenWhileShown(PKDropContents::Instance().OnChanged, [this] { RefreshButton(); });
    CallRepeatedly("DropExpired", 10, 10, [this] {
        // The window goes on to show them.
        if (UIManager::Instance().GetActiveUI<UIWidgetPKDrop>()) return RefreshButton();
        PKDropContents::Instance().RefreshList();
    });
    RefreshButton();
}

void UIHUDPKDrop::RefreshButton() {
    const PKDropContents& contents = PKDropContents::Instance();
    SetActive("btn_PKDrop", !contents.LstPKDropItems().empty());
    auto show = [&](std::string_view key, eLossListItemType kind) {
        PKDropContents::Losses losses = contents.Of(kind);
        SetActive(key, !losses.empty());
        // Of puts the longest lasting first, so the last one is the most urgent: with 300, 200 and
        // 50 seconds left, the mark takes the colour of the 50.
        if (!losses.empty()) SetImageColor(key, LossRules(kind).ColorOf(*losses.back()));
    };
    show("img_pkdropExp", eLossListItemType::Exp);
    show("img_pkdropItem", eLossListItemType::Item);
}

}
