// What the server has decided of a fight.

#include <algorithm>
#include <utility>

#include "client/combat/ProjectileManager.h"
#include "client/combat/SkillInfoManager.h"
#include "client/combat/action/AttackEvents.h"
#include "client/core/Client.h"
#include "client/core/util/BitFlag.h"
#include "client/core/util/StringHash.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/skill/LoaderSkillBaseData.h"
#include "client/features/hud/nameplates/UIDamageTextBase.h"
#include "client/features/quests/QuestManager.h"
#include "client/net/PacketEntries.h"
#include "client/platform/options/VantaOptions.h"
#include "client/player/ZonePlayer.h"
#include "client/ui/UIManager.h"
#include "client/zone/ZoneManager.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "client/zone/objects/ZoneObjectManager.h"
#include "client/zone/visual/EffectManager.h"

namespace vanta {

using Result = ePacketCommonResult;
using Flag = eBattleDamageActionFlag;

namespace {

// Null if no such fighter is in the zone, which is normal for a packet that names someone who has
// left. Callers have to check.
Ref<ZoneBattleCharacter> FighterOf(int32_t zid) {
    return ZoneObjectManager::Instance().FindBattleCharacterByZid(zid);
}

Row<SkillBaseData> SkillOf(int32_t id) {
    return DataManager::Get<LoaderSkillBaseData>().GetSkillBaseData(id);
}

// Nobody sees that of monsters and other players, but that of an NPC whom the player has to guard.
void SetHealth(ZoneBattleCharacter& character, const BattleActionResultPacket& action) {
    if (!character.IsMyPC && character.GetCharacterBaseType() != eCharacterBaseType::NPC) return;
    character.CharacterStatus.SetHP(action.hpValue);
    character.CharacterStatus.SetMP(action.mpValue);
    // Comes last, so that whoever is notified finds both values already set.
    character.CharacterStatus.Notify();
}

// Null if the attacker's script has no such event.
const FrameEvent* EventOf(const ZoneBattleCharacter& attacker, const BattleActionResultPacket& action) {
    const BattleCharacterControl* control = attacker.BattleControl();
    const ActionChart* chart = control ? control->FindActionChart(action.actionDataHash) : nullptr;
    return chart ? chart->GetFrameEvent(action.fEventIndex) : nullptr;
}

// Ids without a skill row are skipped. The effect plays on the target only if the skill applies to
// it, otherwise on the attacker.
void PlayItemSkills(const BattleActionResultPacket& action, ZoneBattleCharacter& attacker,
                    ZoneBattleCharacter& target) {
    for (int32_t id : action.itemSkillList) {
        Row<SkillBaseData> skill = SkillOf(id);
        if (!skill) continue;
        bool isOnTarget = skill->SkillApplyTargetType == eSkillApplyTargetType::target;
        EffectManager::Instance().PlayCEOnAdd(skill->SkillEffectId, isOnTarget ? &target : &attacker);
    }
}

}

// The order matters: first each action, then the projectiles that those actions have put aside,
// then learned skills and quests. If the server has refused the skill, the rest of the packet is
// not looked at.
void ZoneManager::Process_SC_BattleEvent(const SC_BattleEvent& packet) {
    if (packet.result != Result::Success) return ZonePlayer::Instance().OnSkillRefused(packet.result);
    ForEachEntry("ZoneManager.ProcessBattleEvent", packet.battleActionList,
                 [this](const BattleActionResultPacket& action) { ProcessBattleEvent(action); });
    // The list is emptied before the calls are made, so none is told twice and a call may add to
    // the member without disturbing the loop.
    for (const auto& tellProjectiles : std::exchange(_projectileResults, {})) tellProjectiles();
    for (const auto& [zid, skill] : packet.skillLearnedInfoDic) ProcessLearnedSkillEvent(zid, skill);
    QuestManager::Instance().ProcessQuestAction(packet.questActionList);
}

void ZoneManager::Process_SC_BattleCancel(const SC_BattleCancel& packet) {
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    if (packet.result == Result::Success && pc && pc->zId == packet.zId) pc->CancelAction(packet.cancelType);
}

// Only Damage and Move look up a hit in the attacker's script. It points into the action chart and
// is not owned here.
void ZoneManager::ProcessBattleEvent(const BattleActionResultPacket& action) {
    const FrameEventAttackNormal* hit = nullptr;
    switch (action.actionType) {
        case eBattleActionType::Attack:
            ProcessBattleEventAction_Start(action);
            break;
        case eBattleActionType::Damage:
        case eBattleActionType::Move:
            hit = ProcessActionResult_FrameEvent(action);
            if (hit) DrawDamageText(action, *hit);
            break;
        case eBattleActionType::Heal:
            if (Ref<ZoneBattleCharacter> healed = FighterOf(action.receiverZid)) SetHealth(*healed, action);
            break;
        case eBattleActionType::LevelUp:
            ProcessBattleEventAction_LevelUp(action);
            break;
        default:
            break;
    }
    // Done for each type, even those without a case above, since the buffs of an action don't
    // depend on it. Here hit is null unless an attack event was found.
    ProcessSkillBuff(action, hit);
}

void ZoneManager::ProcessBattleEventAction_Start(const BattleActionResultPacket& action) {
    // Measured without the height. An attacker that is 0.05 away from the server's place stays
    // where it is, one that is 0.3 away is moved there. The player's own character is not
    // corrected here.
    constexpr float TolerableDistance = 0.1f;
    Ref<ZoneBattleCharacter> attacker = FighterOf(action.senderZid);
    Row<SkillBaseData> skill = SkillOf(action.skillGroupId);
    if (!attacker || attacker->Dead() || !skill) return;
    if (Ref<ZoneBattleCharacter> target = FighterOf(action.receiverZid)) {
        attacker->TargetRef.Set(target);
        bool isBlow = target->IsMyPC && !attacker->IsMyPC && SkillInfo(skill).IsForEnemy();
        // Told only of hostile skills that others aim at the player, not of an ally's help or the
        // player's own.
        if (isBlow) ZonePlayer::Instance().Battles().OnBlowBegun(attacker->zId);
    }

    if (attacker->IsMyPC) {
        ZonePlayer::Instance().SetUseSkill(action.skillGroupId, action.receiverZid);
        ZonePlayer::Instance().LookAtTarget();
        SkillInfoManager::Instance().UseSkill(skill->SkillId);
    } else if (DistanceXZ(attacker->Position(), action.curPos.Position()) > TolerableDistance) {
        attacker->SetPosition(action.curPos.Position());
    }

    BattleCharacterControl* control = attacker->BattleControl();
    if (!control) return;
    // A character already playing a chart switches to that of the skill at once; otherwise the
    // skill is queued and begins from there.
    if (control->GetCurrentChart()) {
        control->SetActiveActionChart(TroskUtil::GetCrcHashCode(skill->ActionName.Value()), true);
    } else {
        attacker->actionQueuingInfo.SetSkillInfo(*control, skill->SkillId, skill->SkillId);
    }
}

// Deals with the target first and with the attacker afterwards, as either may be absent. What it
// returns decides whether a damage text is drawn and is also handed to the damage action.
const FrameEventAttackNormal* ZoneManager::ProcessActionResult_FrameEvent(const BattleActionResultPacket& action) {
    Ref<ZoneBattleCharacter> target = FighterOf(action.receiverZid);
    Ref<ZoneBattleCharacter> attacker = FighterOf(action.senderZid);
    const FrameEvent* event = attacker ? EventOf(*attacker, action) : nullptr;
    const FrameEventAttackNormal* hit = event ? event->As<FrameEventAttackNormal>() : nullptr;
    if (target) {
        // Others die as the hit lands, if it is seen to.
        bool landsLater = !target->IsMyPC && action.actionType == eBattleActionType::Damage && action.stiffenTime > 0 &&
                          !action.IsFlag(Flag::Miss) && hit;
        // A monster killed by a found hit with a stiffen time above zero doesn't die here;
        // ProcessSkillBuff passes the Dead flag on with the hit. With a stiffen time of zero, or
        // if the hit isn't found, it dies at once, and so does the player's character.
        if (action.IsFlag(Flag::Dead) && !landsLater) target->Die();
        // What it drops lies there as well.
        Vector3 place = action.targetPos.Position();
        // A place equal to the default Vector3 counts as not given, and the body stays where it
        // fell.
        if (action.IsFlag(Flag::Dead) && !target->IsMyPC && place != Vector3()) target->SetPosition(place);
        // A Move leaves the health as it was.
        if (action.actionType == eBattleActionType::Damage) SetHealth(*target, action);
        if (action.IsFlag(Flag::HitCancel) && target->IsPC() && target->BattleControl()) {
            target->BattleControl()->ClearNextSkill();
        }
    }
    // The target has had its share by now. Without an attacker there is neither a projectile nor a
    // damage text.
    if (!attacker) return nullptr;
    bool isHit = action.actionType == eBattleActionType::Damage && !action.IsFlag(Flag::Miss);
    if (isHit && attacker->IsMyPC) ZonePlayer::Instance().AutoPlay().OnHit(action.receiverZid);

    // EventOf finds an event only through the attacker's control, so wherever event is set,
    // BattleControl can be used without a check. The target may still be null.
    if (const auto* move = event ? event->As<FrameEventAttackMove>() : nullptr) {
        attacker->BattleControl()->Act_AttackMove(target, *move, action.curPos.Position());
    } else if (event && event->_type == FrameEventType::CFE_AttackRange) {
        LaunchProjectiles(action, attacker->BattleControl()->GetCalcDamageWaitTime(*event, 1));
    }
    if (target) PlayItemSkills(action, *attacker, *target);
    return hit;
}

// The attacker may have left by then, and its projectile still ends as the server has decided.
void ZoneManager::LaunchProjectiles(const BattleActionResultPacket& action, float delay) {
    // The values are copied, because the call may come after the packet is gone.
    auto launch = [attacker = action.senderZid, chart = action.actionDataHash, event = action.fEventIndex,
                   flag = action.flag] {
        ProjectileManager::Instance().SetAttackElement(attacker, chart, event, flag);
    };
    // With a delay of 0 the launch waits until Process_SC_BattleEvent has gone through all actions
    // of the packet; with 0.4 it comes 0.4 seconds later.
    delay > 0 ? CallLater("projectiles", delay, launch) : _projectileResults.push_back(launch);
}

// Only what concerns the player: its own blows, and those that miss it.
void ZoneManager::DrawDamageText(const BattleActionResultPacket& action, const FrameEventAttackNormal& hit) {
    Ref<ZoneBattleCharacter> attacker = FighterOf(action.senderZid);
    Ref<ZoneBattleCharacter> target = FighterOf(action.receiverZid);
    if (!BitFlag::Is(VantaOptions::showing.ShowingFlag, eShowingFlag::Showing_DamageFont)) return;
    // A monster that misses the player gets a text, one that hits the player does not. For the
    // player's own attacks it is the other way round.
    if (!attacker || !target || !(action.IsFlag(Flag::Miss) ? target : attacker)->IsMyPC) return;
    // Should the target's object be given to another character during the delay, GetZC returns
    // null and DamageText draws nothing.
    ZCCRef struck;
    struck.Set(target);
    // The hit was found through this attacker's control, so the control exists.
    float delay = attacker->BattleControl()->GetCalcDamageWaitTime(hit, 0);
    if (delay <= 0) return DamageText(action.flag, struck);
    CallLater("hit texts", delay, [flag = action.flag, struck] { DamageText(flag, struck); });
}

void ZoneManager::DamageText(int32_t damageFlag, const ZCCRef& target) {
    using Floating = eCombatFloatingCondition;
    if (!target.GetZC() || !UIManager::Instance().IsBillBoardActive()) return;
    // The flags are tested one by one, so a blow that is both critical and double shows two texts,
    // and one with none of the four shows nothing.
    for (auto [flag, condition] : {std::pair(Flag::Miss, Floating::Miss),
                                   {Flag::Critical, Floating::Critical},
                                   {Flag::Double, Floating::Double},
                                   {Flag::Maximum, Floating::Maximum}}) {
        if (BitFlag::Is(damageFlag, flag)) UIDamageTextBase::Show(condition, target.GetZC());
    }
}

// Concerns only the player's own character. The experience at the end is set even if SetLevel
// reports no change.
void ZoneManager::ProcessBattleEventAction_LevelUp(const BattleActionResultPacket& action) {
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    if (!pc || pc->zId != action.senderZid) return;
    PlayerInfo& info = PlayerInfo::Instance();
    int32_t before = pc->Level();
    if (pc->SetLevel(before, action.level, action.hpValue, action.mpValue)) {
        // Has to be worked out before TopLevel is raised. With a TopLevel of 15, a rise from 11 to
        // 12 still notifies of the level but shows no effect; a rise from 15 to 16 does both.
        bool isHighest = action.level > info.TopLevel;
        if (action.level > before && isHighest) UIManager::Instance().AddLevelUpEffect();
        if (ProfilePacket* profile = Client::Account().CurrentSelectCharacter()) profile->level = action.level;
        info.SetAP(action.statPoint, false);
        info.TopLevel = std::max(info.TopLevel, action.level);
        pc->CharacterInfo.NotifyLevelup();
        if (isHighest) pc->CharacterInfo.NotifyMaxLevelup();
    }
    info.SetExp(action.exp);
}

void ZoneManager::ProcessSkillBuff(const BattleActionResultPacket& action, const FrameEventAttackNormal* hit) {
    // The bearers are named by their own ids and need not be the attacker or the target. One that
    // has left is skipped without holding up the others.
    for (const auto& [zid, buffs] : action.buffDic) {
        Ref<ZoneBattleCharacter> bearer = FighterOf(zid);
        if (!bearer) continue;
        bearer->seControl.Change(buffs);
        // Follows the change of buffs, so that it works from the new ones.
        if (auto* pc = dynamic_cast<ZoneCharacterPC*>(bearer.Get())) pc->RefreshMorph();
    }
    // A miss may still change buffs above, but causes no damage action.
    if (action.IsFlag(Flag::Miss) || action.actionType != eBattleActionType::Damage) return;
    Ref<ZoneBattleCharacter> target = FighterOf(action.receiverZid);
    if (!target) return;
    // Both methods take the same arguments, among them a hit that may be null. The switch decides
    // whether the damage is processed now or registered for the attacker's event.
    auto process =
        new_hit_sync ? &ZoneBattleCharacter::RegisterDamageAction : &ZoneBattleCharacter::ProcessDamageAction;
    ((*target).*process)(action.senderZid, action.stiffenTime, hit, action.flag, action.targetPos.Position());
}

// The player's own skills are kept by SkillInfoManager, those of others on the character itself.
// An id that belongs to no player character, or to nobody here, ends at the check.
void ZoneManager::ProcessLearnedSkillEvent(int32_t zid, int32_t skillGroupId) {
    auto* pc = dynamic_cast<ZoneCharacterPC*>(FighterOf(zid).Get());
    Row<SkillBaseData> skill = SkillOf(skillGroupId);
    if (!pc || !skill) return;
    if (pc->IsMyPC) {
        SkillInfoManager::Instance().AddSkill(skill->SkillId, 1);
    } else {
        pc->AddSkill(skill->SkillId, 1);
    }
}

}
