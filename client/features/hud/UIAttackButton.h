#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "client/data/Row.h"
#include "client/player/PlayerTarget.h"
#include "client/protocol/enums/Player.h"
#include "client/ui/UIBase.h"
#include "client/zone/ZCCRef.h"

namespace vanta {

struct AreaSettingData;

// The attack pad: attack, talk or pick up, whatever suits the target, and the buttons around it.
class UIAttackButton : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::HUD; }
    bool HideWhenClose() const override { return true; }
    void Refresh() override;

    void SetAttackButtonMode(eAttackButtonType type);
    // The mark that shows that the character fights by itself.
    void SetAutoUIState(eAutoPlayType type);
    // Another player has struck the character: for some seconds a button strikes back.
    void RefreshCounterBtn(int32_t zid);
    // The character begins a skill.
    void StartAttackBtnEffect() { StartRoutine(_coAttackBtnEffect, AttackBtnEffect()); }
    // Whether the player may attack at all.
    void SetActiveAttackButton(bool active);
    void SetActiveSearchButton(bool active) { SetActive("btnSearch", active); }

    // Also by keys.
    void OnBtnFindTarget();
    void OnBtnLootingTarget();
    void OnAutoAttack(eAutoPlayType type);
    void OnActiveAttackOrTalk();

protected:
    void Init() override;
    void OnShow() override;
    void OnFrame() override;

private:
    using eAutoState = PlayerTarget::eAutoState;

    // Attack, talk and interaction: one of them is shown.
    struct Face {
        Ref<Image> button;
        Ref<SceneObject> effect;
    };

    // The character stands in a zone, and has its row.
    static bool IsPCExist();
    // The touch has only ended what runs by itself.
    static bool IsCancelActiveState(eAutoState state);

    void OnBtnNormalAttack();
    void OnBtnTalk();
    void OnBtnLootingCurTarget();
    // The party's leader shares the target, and others fight it, too.
    void OnBtnAssistTarget();
    void CheckAssistButton();
    void OnBtnPKCounter();
    void PickUp(Ref<ZoneCharacter> drop);

    // What the player can do with the target.
    void ShowTarget();
    void OnAreaChanged(Row<AreaSettingData> area);
    void OnChangeState(eAutoState state);
    void ShowAttackIcon();
    Routine AttackBtnEffect();
    void CountBtnOff();

    Face _attack;
    Face _talk;
    Face _interaction;
    std::string _iconName;
    Color _atkBtnPressedColor;
    RoutineHandle _coAttackBtnEffect;

    // Full when the button has just been used; it works again when it is empty.
    Ref<Image> _searchCooldown;
    Ref<Image> _lootingCooldown;
    float _searchCoolTime = 1;
    // Since the cooldowns were last lowered.
    float _checkDelta = 0;

    // Also while the choice of a skill's target takes the place of the pad.
    Subscription _hits;
    // Whom the counter-attack strikes, and what ends it early.
    ZCCRef _lastHit;
    std::vector<Subscription> _lastHitLeaves;
};

}
