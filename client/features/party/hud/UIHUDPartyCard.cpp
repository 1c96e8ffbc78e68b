/*
 * Fills one card with either a party member or an invited person and keeps it current while it is
 * shown. Both SetData overloads go through Set, which stores the character id that the buttons,
 * the countdown and the buff list work with. OnShow starts a routine that checks membership and
 * distance again and again, and so decides whether the card can be touched and shows its buffs.
 */
#include "client/features/party/hud/UIHUDPartyCard.h"

#include "client/combat/SkillInfoManager.h"
#include "client/core/text/PlainText.h"
#include "client/features/party/PartyCountdown.h"
#include "client/features/party/PartyLook.h"
#include "client/features/party/PartyManager.h"
#include "client/player/ZonePlayer.h"
#include "client/ui/UIUtil.h"
#include "client/zone/objects/ZoneBattleCharacter.h"
#include "engine/input/PointerEvents.h"

namespace vanta {

REGISTER_KIND(UIHUDPartyCard, "UI/Party/UIHUDPartyCard.prefab");

namespace {

constexpr float WatchTime = 0.1f;

}

void UIHUDPartyCard::SetData(const InstancePartyMember& member) {
    Set(member.charId, member.name.Value(), member.charClassType, member.IsPartyLeader);
    SyncHPMP(member);
}

void UIHUDPartyCard::SetData(const InviteWaitData& invitation) {
    Set(invitation.charId, invitation.name, invitation.charClass, false);
    // An invitation carries no health or mana, and a reused card would otherwise still show the
    // bars of its last member.
    for (const char* key : {"img_hp", "img_mp"}) Element<Image>(key)->SetFill(0);
}

void UIHUDPartyCard::Set(int64_t charId, std::string_view name, eCharacterClass characterClass, bool isLeader) {
    // A press that began on the former person must not count as a click on the new one. The ids
    // have to be compared before _charId is overwritten.
    if (charId != _charId) PointerEvents::Instance().CancelClicks(Object());
    _charId = charId;
    PartyLook::ShowClass(Element<DynamicIcon>("img_classicon"), characterClass);
    SetText("txt_name", PlainText(name));
    SetActive("obj_leader", isLeader);
    ShowInvitation(*this, _charId, _countdown);
    _buffs->SetPartyMember(charId);
}

void UIHUDPartyCard::SyncHPMP(const InstancePartyMember& member) {
    Element<Image>("img_hp")->SetFill(member.GetHPRatio());
    Element<Image>("img_mp")->SetFill(member.GetMPRatio());
}

void UIHUDPartyCard::OnPush() {
    _charId = 0;
    _countdown.Stop();
}

void UIHUDPartyCard::Init() {
    _buffs = Element<UIHUDPartyBuff>("obj_bufflist");
    _buffs->Object().SetActive(false);
    SetActive("obj_invitewaitprogress", false);
    SetButtonClickHandler("btn_party", [this] { AimSkill(); });
    SetButtonClickHandler("btn_invitecancel", [this] { PartyManager::Instance().SendInviteCancel(_charId); });
}

void UIHUDPartyCard::OnShow() {
    ShowInvitation(*this, _charId, _countdown);
    StartRoutine(_watching, Watch());
}

void UIHUDPartyCard::AimSkill() const {
    int32_t skill = SkillInfoManager::Instance().InstanceSkill();
    // Looked up at the click, since the member may have left by then. Without a member or a skill
    // nothing happens.
    const InstancePartyMember* member = PartyManager::Instance().GetPartyMember(_charId);
    if (skill != 0 && member) ZonePlayer::Instance().UseInstanceSkill(skill, member->GetZC());
}

Routine UIHUDPartyCard::Watch() {
    while (true) {
        bool isMember = PartyManager::Instance().IsPartyMember(_charId);
        // Somebody who is only invited is no member, so no distance is asked for and the button
        // stays off.
        bool isNear = isMember && PartyManager::IsNear(PartyManager::DistanceTo(_charId));
        UIUtil::Interactable(Element<Button>("btn_party"), isNear);
        _buffs->Object().SetActive(isNear);
        co_await Seconds(WatchTime);
    }
}

}
