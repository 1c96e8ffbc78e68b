/*
 * Turns touches on a group of combat buttons into orders for the player's character, and shows
 * what it is doing. The current target decides which of the attack, talk and interaction faces is
 * visible. A touch on one of them first asks IsCancelActiveState whether it should end the action
 * already running, and only otherwise gives a new order. The resulting state comes back through
 * the events that OnShow listens to, and OnChangeState colours the faces by it. The fills of the
 * two cooldown images are the cooldowns themselves: handlers set them to 1 and test them, and
 * OnFrame lowers them.
 */
#include "client/features/hud/UIAttackButton.h"

#include <algorithm>
#include <utility>

#include "client/combat/SkillInfoManager.h"
#include "client/core/Waiters.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/character/LoaderCharacterBase.h"
#include "client/data/loaders/character/LoaderClassData.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/data/records/Zone.h"
#include "client/features/hud/search/UIHUDTapQuestSearch.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/features/party/PartyManager.h"
#include "client/features/quests/QuestManager.h"
#include "client/features/quests/UIScreenQuestTalkPortrait.h"
#include "client/features/tutorial/TutorialContents.h"
#include "client/platform/options/VantaOptions.h"
#include "client/player/ZonePlayer.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "client/zone/objects/ZoneCharacterDropObject.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "client/zone/objects/ZoneObjectManager.h"
#include "engine/base/Clock.h"

namespace vanta {

REGISTER_KIND(UIAttackButton, "UI/HUD/UIAttackButton.prefab");

namespace {

constexpr int FightClick = 100007;
constexpr int HelpClick = 100008;

// In seconds.
constexpr float LootingCoolTime = 1;
constexpr float CooldownStep = 0.1f;
constexpr float CounterTime = 10;

// Of the faces, while the character acts by itself.
const Color ActiveFace = Color::FromBytes(110, 38, 35);

// Validity is tested first, so a null or vanished target is not asked for its kind.
bool IsDropToPickUp(const Ref<ZoneCharacter>& target) {
    return ZonePlayer::IsValidZC(target) && target->IsDropObject();
}

// False, with a message, if a buff keeps the character from looting.
bool CanLoot() {
    const ZonePlayer& player = ZonePlayer::Instance();
    if (!player.HasAbnormalFlag(eBuffConfig::ItemLoot) && !player.IsProvoked()) return true;
    UIManager::Instance().ShowSystemMessageLocalized("SystemMessage_Abnormal_Disable");
    return false;
}

// Stops at exactly 0, because the handlers take any fill above 0 as still cooling down: 0.05 less
// 0.12 gives 0, not -0.07.
void LowerCooldown(Image& fill, float share) {
    if (fill.Fill() > 0) fill.SetFill(std::max(fill.Fill() - share, 0.0f));
}

}

void UIAttackButton::Refresh() {
    // The character's data must be there as well, since ShowTarget can lead to ShowAttackIcon,
    // which reads it.
    if (!IsPCExist()) return;
    ShowTarget();
    SetAutoUIState(ZonePlayer::Instance().AutoPlay().GetAutoPlayType());
}

// At most one of the three faces is left active; None stands for the plain attack. Others rely on
// this: OnActiveAttackOrTalk clicks the active one, and OnChangeState asks whether it is the talk
// face.
void UIAttackButton::SetAttackButtonMode(eAttackButtonType type) {
    if (!ZonePlayer::FindPC()) return;
    _attack.button->Object().SetActive(type == eAttackButtonType::None);
    _talk.button->Object().SetActive(type == eAttackButtonType::Talk);
    _interaction.button->Object().SetActive(type == eAttackButtonType::Botanize);
    if (type == eAttackButtonType::None) ShowAttackIcon();
}

void UIAttackButton::SetAutoUIState(eAutoPlayType type) {
    SetActive("auto_on", type == eAutoPlayType::BattleAround);
}

void UIAttackButton::RefreshCounterBtn(int32_t zid) {
    if (!ZonePlayer::FindPC()) return;
    // Drops the former attacker with his subscriptions and timer, which could otherwise hide the
    // button too early. With hits at 0 and 6 seconds it stays until 16, unless the second attacker
    // dies or disappears before. An attacker who is not found leaves it off.
    CountBtnOff();
    Ref<ZoneBattleCharacter> attacker = ZoneObjectManager::Instance().FindBattleCharacterByZid(zid);
    if (!attacker) return;
    _lastHit.Set(attacker);
    auto leaves = Guarded([this] { CountBtnOff(); });
    _lastHitLeaves.push_back(attacker->OnDeadEvent.Subscribe(leaves));
    _lastHitLeaves.push_back(attacker->OnDisapperEvent.Subscribe(leaves));
    SetActive("btn_counter", true);
    CallLater("CountBtnOff", CounterTime, leaves);
}

void UIAttackButton::SetActiveAttackButton(bool active) {
    for (const char* key : {"btn_attack", "btn_auto"}) Element<Button>(key)->SetInteractable(active);
}

void UIAttackButton::CheckAssistButton() {
    const PartyManager& party = PartyManager::Instance();
    // A leader has the button to share a target, a member only while there is an attack to assist;
    // OnBtnAssistTarget makes the same distinction.
    SetActive("btn_assist", party.AmILeader() || (party.HaveParty() && party.CanAssistAttack()));
}

void UIAttackButton::OnBtnFindTarget() {
    if (_searchCooldown->Fill() > 0) return;
    if (Ref<UIHUDTapQuestSearch> tabs = UIManager::Instance().GetUI<UIHUDTapQuestSearch>()) tabs->ActiveSearchTab(true);
    _searchCooldown->SetFill(1);
}

void UIAttackButton::OnBtnLootingTarget() {
    if (!IsPCExist()) return;
    UIManager& ui = UIManager::Instance();
    Ref<ZoneCharacter> drop;
    switch (ZonePlayer::Instance().AutoPlay().FindAutoDropObjectTarget(drop, false)) {
        using enum DropItemFindingResult;
        case FailedInventoryWeight:
        case FailedInventoryEmptySlot:
            return ui.ShowSystemMessageLocalized("SystemMessage_Weight_Disable");
        case FailedHasnotPriority:
            return ui.ShowSystemMessageLocalized("SystemMessage_Featured_NotGetItem");
        case Fail:
            return;
        case Ok:
            // CanLoot comes first, so its message appears even during the cooldown, which itself
            // refuses silently. IsCancelActiveState is asked only about the current target,
            // because it can also end automatic play.
            if (!CanLoot() || _lootingCooldown->Fill() > 0) return;
            // The one that is on its way already is given up.
            if (drop == ZonePlayer::Instance().curEnemy() && IsCancelActiveState(eAutoState::Interaction)) return;
            PickUp(drop);
    }
}

void UIAttackButton::OnAutoAttack(eAutoPlayType type) {
    if (!IsPCExist() || !Element<Button>("btn_auto")->IsInteractable()) return;
    ZonePlayer& player = ZonePlayer::Instance();
    PlayerAutoPlay& autoPlay = player.AutoPlay();
    // Read before the quest and the tutorial are interrupted, so that what ran at the moment of
    // the touch decides between starting and stopping.
    bool isRunning = autoPlay.GetAutoPlayType() == type || Element("auto_on")->IsActiveSelf();
    QuestManager::Instance().InterruptAutoQuest();
    TutorialContents::Instance().SetAutoTutorial(nullptr);
    if (!isRunning) {
        if (InventoryManager::CheckWeight()) autoPlay.StartAutoPlay(type, player.PC()->Position(), 0);
        return;
    }
    // Asked before the clearing, since the call and the line after it must go by the same answer.
    // The attack state is set last, so that the clearing cannot take it away.
    bool hasEnemy = player.IsValidAttackTarget(player.curEnemy()) == TargetTestResult::Ok;
    autoPlay.ClearAutoPlay(false, !hasEnemy, true);
    // The enemy at hand is fought to the end.
    if (hasEnemy) player.Target().SetAutoState(eAutoState::Attack);
}

void UIAttackButton::OnActiveAttackOrTalk() {
    if (!ZonePlayer::FindPC()) return;
    // As by a touch, also if the key is hit twice out of habit.
    for (const char* key : {"btn_attack", "btn_talk"}) {
        // With the interaction face showing, neither button is active, and the normal attack is
        // reserved below instead.
        Ref<Button> button = Element<Button>(key);
        if (button->IsActiveAndEnabled()) return button->Clicked();
    }
    if (ZonePlayer::Instance().RefusesAsProvoked()) return;
    // What is to be picked up comes first.
    SkillInfoManager& skills = SkillInfoManager::Instance();
    bool isOnTheWay = ZonePlayer::Instance().Target().AutoState() == eAutoState::Interaction;
    skills.SetReserveSkill(skills.NormalAttackSkillId(), isOnTheWay);
}

void UIAttackButton::Init() {
    _attack = {Element<Image>("btn_attack"), Element("attackEff")};
    _talk = {Element<Image>("btn_talk"), Element("talkEff")};
    _interaction = {Element<Image>("btn_interaction"), Element("interactionEff")};
    _searchCooldown = Element<Image>("imgSearchCooldown");
    _lootingCooldown = Element<Image>("imgLootingCooldown");
    _atkBtnPressedColor = Element<Button>("btn_attack")->pressedColor;
    _searchCoolTime =
        static_cast<float>(DataManager::Get<LoaderConstantConfig>().Expect("ObjectSearchCoolTime").Value1);

    constexpr eUISoundType Custom = eUISoundType::custom;
    // A second touch ends what the first one has begun.
    auto bindSwitch = [this](std::string_view key, UIBaseFunction::Action onClick, int sound) {
        // Without this, a double tap on btn_attack could start an attack and cancel it at once
        // through IsCancelActiveState.
        SetButtonClickHandler(key, UIBaseFunction::OncePerDoubleTap(std::move(onClick)), Custom, sound);
    };
    bindSwitch("btn_auto", [this] { OnAutoAttack(eAutoPlayType::BattleAround); }, FightClick);
    bindSwitch("btn_attack", [this] { OnBtnNormalAttack(); }, FightClick);
    bindSwitch("btn_talk", [this] { OnBtnTalk(); }, FightClick);
    bindSwitch("btn_interaction", [this] { OnBtnLootingCurTarget(); }, HelpClick);
    bindSwitch("btnLooting", [this] { OnBtnLootingTarget(); }, FightClick);
    SetButtonClickHandler("btnSearch", [this] { OnBtnFindTarget(); }, Custom, HelpClick);
    SetButtonClickHandler("btn_counter", [this] { OnBtnPKCounter(); }, Custom, HelpClick);
    SetButtonClickHandler("btn_assist", [this] { OnBtnAssistTarget(); }, Custom, HelpClick);

    _searchCooldown->SetFill(0);
    _lootingCooldown->SetFill(0);
    SetActive("btn_counter", false);
    SetAutoUIState(eAutoPlayType::None);
    // Reads all three faces, so it must come after they have been assigned above.
    OnChangeState(eAutoState::None);
    CheckAssistButton();
    SetActiveSearchButton(true);
}

void UIAttackButton::OnShow() {
    ZonePlayer* player = ZonePlayer::Existing();
    if (!player) return;
    // Not tied to the time shown, unlike the listeners below, so a hit while the buttons are
    // hidden can still offer the counter. Showing again replaces the subscription.
    _hits = player->Battles().OnHitByPlayer.Subscribe(Guarded([this](int32_t zid) { RefreshCounterBtn(zid); }));
    ListenWhileShown(player->OnAreaChange, [this](Row<AreaSettingData> area) { OnAreaChanged(area); });
    ListenWhileShown(player->Target().OnAutoEvent, [this](eAutoState state) { OnChangeState(state); });
    ListenWhileShown(player->AutoPlay().OnModeChanged, [this](eAutoPlayType type) { SetAutoUIState(type); });
    ListenWhileShown(player->Target().OnChanged, [this] { ShowTarget(); });
    ListenWhileShown(player->OnAttackAllowed, [this](bool isAllowed) { SetActiveAttackButton(isAllowed); });
    ListenWhileShown(player->OnSkillBegun, [this] { StartAttackBtnEffect(); });
    PartyManager& party = PartyManager::Instance();
    ListenWhileShown(party.OnMyPartyMemberChange, [this] { CheckAssistButton(); });
    ListenWhileShown(party.OnLeaderTargetChange, [this] { CheckAssistButton(); });
    // Comes after the listeners, so that an area change reported by this call reaches
    // OnAreaChanged.
    player->UpdatePCAreaType(false);
    Refresh();
    CheckAssistButton();
    // What has changed while it was hidden.
    OnAreaChanged(player->GetAreaSettingData());
    OnChangeState(player->Target().AutoState());
    // Who is provoked is told so in each frame.
    SetActiveAttackButton(true);
}

void UIAttackButton::OnFrame() {
    _checkDelta += Clock::FrameTime();
    if (_checkDelta < CooldownStep) return;
    // The whole time gathered is charged, so setting it to 0 below loses nothing. With frames of
    // 0.04 seconds the third one gets here with 0.12, and the looting fill goes from 1 to 0.88.
    LowerCooldown(*_searchCooldown, _checkDelta / _searchCoolTime);
    LowerCooldown(*_lootingCooldown, _checkDelta / LootingCoolTime);
    _checkDelta = 0;
}

void UIAttackButton::ShowTarget() {
    SetAttackButtonMode(ZonePlayer::GetAttackButtonType(ZonePlayer::Instance().curEnemy()));
}

bool UIAttackButton::IsPCExist() {
    return ZonePlayer::FindPC() && ZonePlayer::FindPC()->CharacterData;
}

// True means that the touch has been used up by ending the given state, and the caller must do
// nothing more. False does not mean that nothing happened: quest play is cleared for either
// button, battle play only for an interaction, before any of the tests below.
bool UIAttackButton::IsCancelActiveState(eAutoState state) {
    ZonePlayer& player = ZonePlayer::Instance();
    PlayerAutoPlay& autoPlay = player.AutoPlay();
    if (autoPlay.IsQuestAutoPlay() || (state == eAutoState::Interaction && autoPlay.IsBattleAutoPlay())) {
        autoPlay.ClearAutoPlay(false, true, true);
    }
    if (player.Target().AutoState() != state || VantaOptions::control.IsManualAttackSearch) return false;
    // The player calls the character back from a step aside.
    if (player.IsTouchMoving()) return false;
    Ref<ZoneCharacter> picked = player.currentPickingZC();
    Ref<ZoneCharacter> enemy = player.curEnemy();
    // Picking someone other than the current target asks for a new action, so the running one is
    // not merely cancelled.
    if (picked && picked != enemy) return false;
    // Whom the server has refused, or who is safe by now, is not being attacked.
    bool isAttack = state == eAutoState::Attack && enemy;
    if (isAttack && player.IsValidAttackTarget(enemy) != TargetTestResult::Ok) return false;
    // While IsAttackToCome holds, the state is kept, yet the touch still counts as used.
    if (!player.Target().IsAttackToCome()) autoPlay.ResetAutoState();
    if (state == eAutoState::Interaction) player.GoOnFighting();
    return true;
}

void UIAttackButton::OnBtnNormalAttack() {
    // The cancel test stands last because it acts as well as asks; a disabled button must not end
    // anything.
    if (!IsPCExist() || !Element<Button>("btn_attack")->IsInteractable() || IsCancelActiveState(eAutoState::Attack))
        return;
    int32_t skill = SkillInfoManager::Instance().NormalAttackSkillId();
    ZonePlayer& player = ZonePlayer::Instance();
    // Nobody else is attacked in place of a player who is safe here.
    if (skill == 0 || player.ShowSkillFailMessage(player.IsValidAttackTarget(player.curEnemy()))) return;
    // OnAttacked is left to the case where the skill was used; otherwise the order goes to the
    // target that FindSkillTarget gives.
    if (!player.Use_PlayerSkill(skill)) return player.AttackOnceFree(player.FindSkillTarget());
    // What this button has begun, it also ends on the way.
    player.Target().OnAttacked();
}

void UIAttackButton::OnBtnTalk() {
    if (!IsPCExist() || IsCancelActiveState(eAutoState::Interaction)) return;
    // While the talk screen is open, the same button turns its pages instead of approaching the
    // target again.
    if (Ref<UIScreenQuestTalkPortrait> talk = UIManager::Instance().GetActiveUI<UIScreenQuestTalkPortrait>()) {
        return talk->OnBtnNext();
    }
    Ref<ZoneCharacter> target = ZonePlayer::Instance().curEnemy();
    // The cast serves only as a test of the kind, and it is also false for no target at all.
    if (dynamic_cast<ZoneBattleCharacter*>(target.Get())) ZonePlayer::Instance().TryInteraction(target, true, false);
}

void UIAttackButton::OnBtnLootingCurTarget() {
    // The cooldown is tested before the cancel, so in the second after a pick-up a touch neither
    // cancels the way there nor clears automatic play.
    if (!IsPCExist() || _lootingCooldown->Fill() > 0 || IsCancelActiveState(eAutoState::Interaction)) return;
    Ref<ZoneCharacter> target = ZonePlayer::Instance().curEnemy();
    if (!IsDropToPickUp(target)) return;
    // A cast to a reference throws on another type; IsDropToPickUp above keeps such targets out.
    const auto& drop = dynamic_cast<const ZoneCharacterDropObject&>(*target);
    if (!drop.IsOwnedByPlayer()) {
        return UIManager::Instance().ShowSystemMessageLocalized("SystemMessage_Featured_NotGetItem");
    }
    if (CanLoot()) PickUp(target);
}

void UIAttackButton::OnBtnAssistTarget() {
    PartyManager& party = PartyManager::Instance();
    if (!IsPCExist() || !party.HaveParty()) return;
    if (party.AmILeader()) return party.ShareTarget();
    // Hidden after a successful assist until a party event or the next showing runs
    // CheckAssistButton again.
    if (party.AssistAttack()) SetActive("btn_assist", false);
}

void UIAttackButton::OnBtnPKCounter() {
    ZonePlayer* player = ZonePlayer::Existing();
    Ref<ZoneBattleCharacter> attacker = _lastHit.GetBattleZC();
    if (!player || !attacker || player->RefusesAsProvoked()) return;
    // Whoever has just struck can be reached.
    player->RemoveUnReachableTarget(attacker->zId);
    if (player->IsValidAttackTarget(attacker) != TargetTestResult::Ok) return;
    SkillInfoManager& skills = SkillInfoManager::Instance();
    const SkillInfo* attack = skills.GetPlayerSkill(skills.NormalAttackSkillId());
    if (!attack || !InventoryManager::CheckWeight()) return;
    // All refusals lie above, so a counter that cannot be made leaves automatic play running.
    if (VantaOptions::control.CounterCancelAuto) player->AutoPlay().ClearAutoPlay(false, true, false);
    // The immediate blow is an addition, left out if the character is striking this attacker
    // already or the skill is not ready; AttackOnceFree follows in both cases.
    if (!player->IsStriking(attacker) && player->CanSkill(attack->SkillBaseId())) {
        player->ProcessSkill(*attack, attacker);
    }
    player->AttackOnceFree(attacker);
}

void UIAttackButton::PickUp(Ref<ZoneCharacter> drop) {
    if (IsDropToPickUp(drop)) ZonePlayer::Instance().CommandInteraction(drop, true, false);
    // Starts even if the drop is no longer valid, so repeated touches are slowed down in that case
    // too.
    _lootingCooldown->SetFill(1);
}

void UIAttackButton::OnAreaChanged(Row<AreaSettingData> area) {
    if (area) SetActiveSearchButton(area->SearchViewType);
}

void UIAttackButton::OnChangeState(eAutoState state) {
    bool isActive = state != eAutoState::None;
    // With the talk face showing, the effects still run, but no face takes the active colour.
    bool isTalk = _talk.button->IsActiveAndEnabled();
    for (const Face& face : {_attack, _talk, _interaction}) {
        face.effect->SetActive(isActive);
        face.button->SetColor(isActive && !isTalk ? ActiveFace : Color());
    }
}

void UIAttackButton::ShowAttackIcon() {
    int baseClass = DataManager::Get<LoaderClassData>().GetBaseClassId(ZonePlayer::FindPC()->CharacterData->Id);
    Row<CharacterBase> row = DataManager::Get<LoaderCharacterBase>().GetCharacterBaseData(baseClass);
    if (!row) return;
    std::string name = "Attack_" + UIUtil::GetClassSpriteName(row->CharacterClass);
    if (_iconName == name) return;
    // Noted before the loading starts, so that further calls for the same class do not load it
    // again.
    _iconName = name;
    UIManager::Instance().LoadSpriteFromAtlas(eAtlasTypes::Hud, name, Guarded([this, name](Asset<Sprite> icon) {
                                                  // An icon may arrive after another was asked for: if
                                                  // A comes in when _iconName is already B, it is
                                                  // dropped.
                                                  if (_iconName == name) SetImage("skill_icon_1", icon);
                                              }));
}

Routine UIAttackButton::AttackBtnEffect() {
    _attack.effect->SetActive(false);
    _attack.button->SetColor(_atkBtnPressedColor);
    co_await Waiters::Seconds(0.1f);
    // The state is read after the wait, not before it, as it may have changed in that tenth of a
    // second.
    OnChangeState(ZonePlayer::Instance().Target().AutoState());
}

void UIAttackButton::CountBtnOff() {
    // The key must be the one that RefreshCounterBtn gives to CallLater, or an old timer would end
    // the next attacker's offer.
    CancelCalls("CountBtnOff");
    _lastHitLeaves.clear();
    _lastHit.Reset();
    SetActive("btn_counter", false);
}

}
