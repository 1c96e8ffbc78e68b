/*
 * Adds the attached item and its take button to the common card. Init creates the slot that Set
 * needs, so it must run first.
 */
#include "client/features/mail/UICardMailSystem.h"

#include "client/ui/UIUtil.h"

namespace vanta {

REGISTER_KIND(UICardMailSystem, "UI/Mail/UICardMailSystem.prefab");

void UICardMailSystem::Init() {
    // Without this the read button would have no handler.
    UICardMailBase::Init();
    SetButtonClickHandler("btn_getitem", [this] { MailContents::Instance().GetItem({Mail()}); });
    _itemSlot.emplace(Element<UICardItemSlot>("slot_item"));
}

void UICardMailSystem::Set(const InstanceMail& mail) {
    SetActive("btn_getitem", mail.bAttachItem());
    UIUtil::Interactable(Element<Button>("btn_getitem"), mail.HasItemToTake());
    _itemSlot->Show(mail);
}

}
