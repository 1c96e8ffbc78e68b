/*
 * Keeps attack, both defences and the alignment mark in step with the player's character. Refresh
 * subscribes to the character's stat and info events and draws the present state; each event then
 * leads to OnStatUpdate or SetPropencity. Both compare with what was last shown and skip what is
 * unchanged, so SetStatDirty must clear that memory before a full redraw. The alignment tooltip is
 * filled on a click, follows the value while it is open and is closed by a routine.
 */
#include "client/features/hud/UIHUDAttackInfo.h"

#include <cmath>
#include <utility>

#include "client/combat/StatUtil.h"
#include "client/core/GameSteps.h"
#include "client/core/text/Localization.h"
#include "client/core/util/BitFlag.h"
#include "client/data/DataManager.h"
#include "client/data/VantaCommon.h"
#include "client/data/loaders/social/LoaderPropensityGrade.h"
#include "client/platform/options/VantaOptions.h"
#include "client/player/ZonePlayer.h"
#include "client/ui/NewTouch.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"

namespace vanta {

REGISTER_KIND(UIHUDAttackInfo, "UI/HUD/UIHUDAttackInfo.prefab");

namespace {

constexpr float TooltipKeepTime = 3;

// A static object, so the step is registered when the program starts. The window need not exist
// when the step runs.
const ReturnToLobby::Step resetAlignment(ReturnToLobby::AttackInfo, [] {
    if (Ref<UIHUDAttackInfo> info = UIManager::Find<UIHUDAttackInfo>()) info->ResetCharacterAlignment();
});

// The bonus is a rate in ten-thousandths. In single precision, as the servers count it: 5% of 1000 are 49.
int32_t DefenceOf(const CharacterStatus& status, eStatType defence, eStatType rate) {
    int32_t base = status.WholeStat(defence);
    float bonus = status.GetStatValue(rate);
    // A rate of this kind comes as a fraction and is brought to ten-thousandths: 0.05 becomes 500.
    // Rounding removes the small error of the multiplication.
    if (VantaCommon::IsCalculationAs_Per(rate)) bonus = std::round(bonus * 10'000);
    // The order of the factors matters. With 500 and 1000 the product is just below 50, and the
    // cast cuts it to 49, which gives 1049; multiplying by the base first would give 50.
    return base + static_cast<int32_t>(bonus * 0.0001f * static_cast<float>(base));
}

Row<PropensityGradeData> GradeOf(const CharacterInfo& info) {
    return DataManager::Get<LoaderPropensityGrade>().GetPropensityGradeData(info.PropensityGradeId());
}

}

void UIHUDAttackInfo::Refresh() {
    // The character may be another one than before, so the old subscriptions go first. A window
    // that is not active stays without any.
    RemoveEvent();
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    if (!pc || !IsActiveAndEnabled()) return;
    _stats = pc->CharacterStatus.OnPCStatEvent.Subscribe(
        Guarded([this](const CharacterStatus& status) { OnStatUpdate(status); }));
    _info = pc->CharacterInfo.OnCharacterInfoChangeDel.Subscribe(
        Guarded([this](const CharacterInfo& info, eUserActorDirtyFlag flag) { SetPropencity(info, flag); }));
    OnStatUpdate(pc->CharacterStatus);
}

void UIHUDAttackInfo::SetStatDirty() {
    // An empty value equals no number, so the next update writes even an unchanged one. Nothing on
    // the screen changes here.
    for (Value* value : {&_attack, &_defence, &_magicDefence}) value->last.reset();
    _lastPropensityGradeId.reset();
}

void UIHUDAttackInfo::ResetCharacterAlignment() {
    // The remembered grade stays. The marks return with a different grade, or with the next update
    // after SetStatDirty.
    for (const char* mark : {"obj_lawful", "obj_chaotic", "obj_normal"}) SetActive(mark, false);
}

void UIHUDAttackInfo::Init() {
    _attack.text = Element<Label>("lbl_attack");
    _defence.text = Element<Label>("lbl_defence");
    _magicDefence.text = Element<Label>("lbl_magicDefence");
    _tooltip = Element<Rectangle>("ani_tooltip");
    _tooltip->Object().SetActive(false);
    ResetCharacterAlignment();
    SetButtonClickHandler("btn_chaotic", [this] { OnClickChaotic(); });
}

void UIHUDAttackInfo::OnShow() {
    // Its routine has ended with the window.
    _tooltip->Object().SetActive(false);
    // Must precede Refresh, which already compares with the remembered values.
    SetStatDirty();
    Refresh();
}

void UIHUDAttackInfo::RemoveEvent() {
    _stats.Leave();
    _info.Leave();
}

void UIHUDAttackInfo::OnStatUpdate(const CharacterStatus& status) {
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    if (!pc) return;
    // The option is read at each update, so a change of it shows with the next one. The texts are
    // written even while they are disabled, and are current when they are enabled again.
    bool hasNumbers = BitFlag::Is(VantaOptions::showing.ShowingFlag, eShowingFlag::Showing_MyInfo);
    for (const Value* value : {&_attack, &_defence, &_magicDefence}) value->text->SetEnabled(hasNumbers);
    _attack.Show(StatUtil::GetAttackDamage());
    _defence.Show(DefenceOf(status, eStatType::PhysicalDefense, eStatType::PhysicalDefensePer));
    _magicDefence.Show(DefenceOf(status, eStatType::MagicalDefense, eStatType::MagicalDefensePer));
    // A stat event does not tell what has changed in the character's info, so both parts are
    // checked. The remembered grade keeps this from loading the icon each time.
    SetPropencity(pc->CharacterInfo,
                  BitFlag::Of(eUserActorDirtyFlag::PropensityGrade, eUserActorDirtyFlag::PropensityValue));
}

void UIHUDAttackInfo::SetPropencity(const CharacterInfo& info, eUserActorDirtyFlag flag) {
    Row<PropensityGradeData> grade = GradeOf(info);
    if (!grade) return;
    // Needs both the flag and a different id: the icon is loaded and the marks are switched only
    // when the grade really changes.
    bool isNew = BitFlag::Is(flag, eUserActorDirtyFlag::PropensityGrade) && _lastPropensityGradeId != grade->Id;
    if (isNew) {
        _lastPropensityGradeId = grade->Id;
        UIManager::Instance().LoadIconSpriteAsync(grade->IconId, Element<Image>("img_chaotic"));
        SetActive("obj_lawful", grade->PropensityType == ePropensityType::Lawful);
        SetActive("obj_chaotic", grade->PropensityType == ePropensityType::Chaotic);
        SetActive("obj_normal", grade->PropensityType == ePropensityType::Neutral);
    }
    // A hidden tooltip is left alone, since OnClickChaotic fills it before it appears.
    bool hasTooltip = _tooltip->Object().IsActiveSelf();
    if (hasTooltip && BitFlag::Is(flag, eUserActorDirtyFlag::PropensityValue)) SetPropencityTooltip(info);
}

void UIHUDAttackInfo::SetPropencityTooltip(const CharacterInfo& info) {
    Row<PropensityGradeData> grade = GradeOf(info);
    if (!grade) return;
    Color color = VantaCommon::hexToColor(grade->NamePlateColor);
    SetImageColor("img_TooltipChaotic", color);
    SetText("lbl_chaoticTooltip", Localization::Get(grade->PropensityName), color);
    std::string value = UIUtil::ParseColorTag(Format("{0:N0}", info.PropensityValue()), color);
    SetText("lbl_descTooltip", Localization::Format("Tendency_Value", value));
}

void UIHUDAttackInfo::OnClickChaotic() {
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    if (!pc) return;
    SetPropencityTooltip(pc->CharacterInfo);
    _tooltip->Object().SetActive(true);
    UIBaseFunction::PlayAni(&_tooltip->Object());
    StartRoutine(_coUpdateTooltipAlive, coUpdateTooltipAlive());
}

// A touch beside it hides it early.
Routine UIHUDAttackInfo::coUpdateTooltipAlive() {
    float keepTime = TooltipKeepTime;
    // Checked in every frame, because a touch beside the tooltip must end the wait before the
    // three seconds are over.
    while (keepTime > 0 && !NewTouch::IsBeside(*_tooltip)) {
        keepTime -= Clock::FrameTime();
        co_await NextFrame();
    }
    _tooltip->Object().SetActive(false);
}

void UIHUDAttackInfo::Value::Show(int32_t value) {
    // The exchange stores the new value and returns the old one. After a reset the old one is
    // empty, so even 0 is written.
    if (std::exchange(last, value) == value) return;
    text->SetText(Format("{0}", value));
}

}
