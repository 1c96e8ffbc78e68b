/*
 * Lets the player choose who receives an instance skill: the enemy or a member of the party. Init
 * makes one entry for each kind of target, RefreshParty assigns the members to the entries, and a
 * click uses the pending skill on whoever the entry resolves to. A skill id other than 0 brings
 * this view up in place of the attack button, and 0 brings the button back.
 */
#include "client/features/hud/search/UIHUDTargetPicking.h"

#include "client/combat/SkillInfoManager.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/character/LoaderClassData.h"
#include "client/features/hud/UIAttackButton.h"
#include "client/features/party/PartyManager.h"
#include "client/player/ZonePlayer.h"
#include "client/ui/UIManager.h"
#include "client/ui/widgets/DynamicIcon.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "client/zone/objects/ZoneObjectManager.h"
#include "engine/base/Format.h"
#include "engine/input/PointerEvents.h"

namespace vanta {

REGISTER_KIND(UIHUDTargetPicking, "UI/HUD/UIHUDTargetPicking.prefab");

void UIHUDTargetPicking::RefreshParty() {
    PartyMembers members = PartyManager::Instance().GetOtherMembers();
    // The first entry is that of the enemy.
    for (size_t i = 1; i < _instanceTargets.size(); ++i) {
        UIInstanceTarget& entry = _instanceTargets[i];
        // Kept before Reset sets it to 0, for the comparison below.
        int64_t former = entry.charId;
        entry.Reset();
        // Entry i takes member i - 1. With two members, entries 1 and 2 are filled and any further
        // ones stay empty.
        if (i <= members.size()) entry.SetMember(members[i - 1]);
        // A press begun for the former member must not land on the new one. If the member is the
        // same, the press stays valid.
        if (entry.charId != former) PointerEvents::Instance().CancelClicks(entry._pick->Object());
    }
}

void UIHUDTargetPicking::Init() {
    IsUseBackButton = true;
    for (eInstanceTarget type : EnumValues<eInstanceTarget>()) {
        std::string pick = Format("btn_pick_{0}", type);
        // Captures the index, as the entry itself is a local that is copied in afterwards; the
        // size before that push is its place.
        SetButtonClickHandler(pick, [this, place = _instanceTargets.size()] { _instanceTargets[place].Click(); });
        UIInstanceTarget entry{type, Element<Button>(pick)};
        // The enemy's entry has no class icon, so SetMember must not be called on it. RefreshParty
        // relies on this entry being the first.
        if (type != eInstanceTarget::target) entry._class = Element<DynamicIcon>(Format("img_class_{0}", type));
        _instanceTargets.push_back(entry);
    }
    // Listens while hidden too, because this event is what brings the view up.
    ListenUntilDestroyed(SkillInfoManager::Instance().EventOnInstanceSkill,
                         [](int32_t skillId) { ReplaceAttackPad(skillId != 0); });
}

void UIHUDTargetPicking::OnShow() {
    ListenWhileShown(PartyManager::Instance().OnMyPartyMemberChange, [this] { RefreshParty(); });
    RefreshParty();
}

void UIHUDTargetPicking::OnStackBackBtn(BackButton& back) {
    back = {false, false};
    // Going back gives up the pending skill: 0 means that there is none.
    SkillInfoManager::Instance().SetInstanceSkill(0);
}

void UIHUDTargetPicking::ReplaceAttackPad(bool replace) {
    UIManager& ui = UIManager::Instance();
    int pad = UIManager::IdOf<UIAttackButton>();
    int picking = UIManager::IdOf<UIHUDTargetPicking>();
    ui.CloseUI(replace ? pad : picking);
    ui.ShowUI(replace ? picking : pad);
}

void UIHUDTargetPicking::UIInstanceTarget::SetMember(const InstancePartyMember& member) {
    Ref<ZoneBattleCharacter> zc = member.GetZC();
    // A member whose character cannot be found gets symbol 0 and a disabled button. The id is
    // stored all the same, so the next refresh still knows the member.
    int symbol = zc ? DataManager::Get<LoaderClassData>().GetClassSymbolId(zc->CharacterData->Id) : 0;
    charId = member.charId;
    _pick->SetInteractable(symbol > 0);
    _class->ShowIcon(symbol);
}

void UIHUDTargetPicking::UIInstanceTarget::Reset() {
    // This entry finds its target at the moment of the click and has nothing to clear.
    if (type == eInstanceTarget::target) return;
    charId = 0;
    _pick->SetInteractable(false);
    _class->ShowIcon(0);
}

Ref<ZoneCharacter> UIHUDTargetPicking::UIInstanceTarget::Target() const {
    const ZonePlayer& player = ZonePlayer::Instance();
    // Not a thing on the ground.
    Ref<ZoneCharacter> chosen = player.Target().GetFighter();
    // Another player who is touched while a quest plays by itself is no target yet.
    if (!chosen && player.IsBystander(player.currentPickingZC())) chosen = player.currentPickingZC();
    // For a member, replaces whatever was found above, so the enemy is not hit by a click on a
    // party entry, even if the member is not found.
    if (type != eInstanceTarget::target) chosen = ZoneObjectManager::Instance().FindBattleCharacterByCharId(charId);
    // With nobody found, the skill goes to the player's own character.
    return chosen ? chosen : Ref<ZoneCharacter>(ZonePlayer::FindPC());
}

void UIHUDTargetPicking::UIInstanceTarget::Click() const {
    // Read at the click, not when the view opened, so a skill given up in the meantime is not
    // used.
    int32_t skill = SkillInfoManager::Instance().InstanceSkill();
    if (skill != 0) ZonePlayer::Instance().UseInstanceSkill(skill, Target());
}

}
