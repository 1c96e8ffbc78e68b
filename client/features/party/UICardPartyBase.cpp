/*
 * Holds what cards for a character share: the class, the name, the selection mark and the
 * countdown of an invitation. SetData gives the card its character, and OnPush clears it for the
 * pool.
 */
#include "client/features/party/UICardPartyBase.h"

#include "client/core/text/PlainText.h"
#include "client/features/party/PartyCountdown.h"
#include "client/features/party/PartyLook.h"
#include "client/features/party/PartyManager.h"
#include "engine/input/PointerEvents.h"

namespace vanta {
namespace {

const Color OwnName = Color::FromBytes(0xDB, 0xA1, 0x3B);

// Asked at the touch and not when the card is filled, so a change of leader counts at once.
bool IsSelectable(int64_t charId) {
    return !PartyManager::IsMe(charId) && PartyManager::Instance().MayDecide();
}

}

void UICardPartyBase::SetData(int64_t charId, std::string_view name, eCharacterClass characterClass) {
    // Compared before the id is overwritten: a click begun on the former character must not reach
    // the new one.
    if (charId != _charId) PointerEvents::Instance().CancelClicks(Object());
    _charId = charId;
    PartyLook::ShowClass(Element<DynamicIcon>("img_jobicon"), characterClass);
    SetText("txt_name", PlainText(name), PartyManager::IsMe(charId) ? OwnName : Color());
    ShowInvitation(*this, _charId, _countdown);
}

void UICardPartyBase::OnShow() {
    ShowInvitation(*this, _charId, _countdown);
}

// Without this a pooled card would keep its old id, a running countdown and a handler that points
// to its former owner.
void UICardPartyBase::OnPush() {
    _charId = 0;
    _countdown.Stop();
    onSelect = nullptr;
}

void UICardPartyBase::Init() {
    SetSelect(false);
    SetActive("obj_invitewaitprogress", false);
    SetButtonClickHandler("btn_select", UIBaseFunction::OncePerDoubleTap([this] {
                              if (onSelect && IsSelectable(_charId)) onSelect(_charId);
                          }));
    SetButtonClickHandler("btn_invitecancel", [this] {
        SetActive("obj_invitewaitprogress", false);
        PartyManager::Instance().SendInviteCancel(_charId);
    });
}

}
