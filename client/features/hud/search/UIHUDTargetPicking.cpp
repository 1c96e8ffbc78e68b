#include "client/features/hud/search/UIHUDTargetPicking.h"

#include "client/combat/SkillInfoManager.h"
#include "client/features/hud/UIAttackButton.h"
#include "client/player/ZonePlayer.h"
#include "client/ui/UIManager.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "engine/base/Format.h"

namespace vanta {

REGISTER_KIND(UIHUDTargetPicking, "UI/HUD/UIHUDTargetPicking.prefab");

void UIHUDTargetPicking::Close() {
    SkillInfoManager::Instance().SetInstanceSkill(0);
}

void UIHUDTargetPicking::RefreshParty() {
    ClearParty();
    // TODO(PartyManager): each other member gets an entry, which is enabled with the symbol of the member's class.
}

void UIHUDTargetPicking::ClearParty() {
    for (const UIInstanceTarget& entry : _instanceTargets) entry.Reset();
}

void UIHUDTargetPicking::Init() {
    IsUseBackButton = true;
    for (eInstanceTarget type : EnumValues<eInstanceTarget>()) {
        std::string pick = Format("btn_pick_{0}", type);
        UIInstanceTarget entry{type, Element<Button>(pick), Element<Image>(Format("img_class_{0}", type))};
        SetButtonClickHandler(pick, [entry] { entry.Click(); });
        _instanceTargets.push_back(entry);
    }
    ListenUntilDestroyed(SkillInfoManager::Instance().EventOnInstanceSkill,
                         [](int32_t skillId) { ReplaceAttackPad(skillId != 0); });
}

void UIHUDTargetPicking::OnShow() {
    // TODO(PartyManager): the same whenever its members change.
    RefreshParty();
}

void UIHUDTargetPicking::ReplaceAttackPad(bool replace) {
    UIManager& ui = UIManager::Instance();
    int pad = UIManager::IdOf<UIAttackButton>();
    int picking = UIManager::IdOf<UIHUDTargetPicking>();
    ui.CloseUI(replace ? pad : picking);
    ui.ShowUI(replace ? picking : pad);
}

void UIHUDTargetPicking::UIInstanceTarget::Reset() const {
    if (type == eInstanceTarget::target) return;
    _pick->SetInteractable(false);
    _class->SetEnabled(false);
}

Ref<ZoneCharacter> UIHUDTargetPicking::UIInstanceTarget::Target() const {
    // TODO(PartyManager): the entries of its members stand for their characters.
    Ref<ZoneCharacter> enemy = type == eInstanceTarget::target ? ZonePlayer::Instance().curEnemy() : nullptr;
    return enemy ? enemy : Ref<ZoneCharacter>(ZonePlayer::FindPC());
}

void UIHUDTargetPicking::UIInstanceTarget::Click() const {
    int32_t skill = SkillInfoManager::Instance().InstanceSkill();
    if (skill != 0) ZonePlayer::Instance().UseInstanceSkill(skill, Target());
}

}
