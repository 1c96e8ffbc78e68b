/*
 * Answers whether one skill can be used, from its table row, its own cooldown and the state of the
 * player's character, which is looked up afresh through ZonePlayer::FindPC. CheckSkillAvailable
 * asks for the cooldown first, then for health, mana and items, and stops at the first refusal, so
 * the player gets at most one message. CanSkill covers the character's condition instead: buffs,
 * attack state and control. The checks neither spend nor reserve a thing, so their answers hold
 * only for the moment.
 */
#include "client/combat/SkillInfo.h"

#include <algorithm>

#include "client/combat/SkillInfoManager.h"
#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/VantaCommon.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/data/loaders/skill/LoaderSkillbuffset.h"
#include "client/data/loaders/skill/LoaderUseSkillItem.h"
#include "client/platform/options/VantaOptions.h"
#include "client/player/ZonePlayer.h"
#include "client/ui/UIManager.h"
#include "client/ui/UINeighbours.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "engine/base/Lists.h"

namespace vanta {

std::string SkillInfo::GetIconFileName() const {
    return std::to_string(_skill->SkillIconId);
}

bool SkillInfo::IsNormalAttackSkill() const {
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    using enum eSkillAttackType;
    // With no character the condition is false, so the weapon attack counts as the normal one.
    return _skill->SkillAttackType == (pc && pc->IsBareHands() ? NormalAttack : NormalweaponAttack);
}

bool SkillInfo::IsActiveSkill() const {
    return _skill->SkillType == eSkillType::ActiveSkill || _skill->SkillType == eSkillType::ItemSkillActive;
}

bool SkillInfo::IsItemSkill() const {
    using enum eSkillType;
    return _skill->SkillType == ItemSkillOnHit || _skill->SkillType == ItemSkillOnDamage ||
           _skill->SkillType == ItemSkillActive;
}

bool SkillInfo::IsCommonSkill() const {
    if (_skill->BaseClassType != eCharacterClass::None || _skill->SkillCharacterType != eSkillCharacterType::PC) {
        return false;
    }
    // A set that is not found makes the skill uncommon. So does one whose buffs all lack a row or
    // have the system type; a single other buff is enough.
    auto buffs = DataManager::Get<LoaderSkillbuffset>().GetBuffSetList(_skill->skillBuffSetID);
    return buffs && std::ranges::any_of(*buffs, [](const BuffSet& buff) {
               return buff.data && buff.data->BuffMainType != eBuffMainType::eBuffMainType_system;
           });
}

bool SkillInfo::IsLearned() const {
    return SkillInfoManager::Instance().IsLearnedSkill(SkillBaseId());
}

bool SkillInfo::IsAuto() const {
    // Compared by id and not by address, so a copy from GetSkillInfo gets the same answer as the
    // learned skill itself.
    return std::ranges::count(SkillInfoManager::Instance().GetSlottedSkill(), SkillBaseId(), &SkillInfo::SkillBaseId) >
           0;
}

bool SkillInfo::CanQuickslot() const {
    using enum eSkillType;
    // ItemSkillActive is left out on purpose of this test: the player triggers it, so it may have
    // a quick slot.
    bool worksByItself =
        IsPassiveSkill() || _skill->SkillType == ItemSkillOnHit || _skill->SkillType == ItemSkillOnDamage;
    return _skill->SetTableQuickSlot && IsLearned() && !VantaCommon::IsNormalAttack(*_skill) && !worksByItself;
}

bool SkillInfo::IsValid() const {
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    const BattleCharacterControl* control = pc ? pc->BattleControl() : nullptr;
    return control && control->GetActionData() &&
           !control->GetActionData()->GetSkillSequenceData(SkillBaseId()).empty();
}

bool SkillInfo::CanSkill() const {
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    // A normal attack is spared only IsCanSkillAttack; buffs and a loss of control stop it too.
    return pc && CheckSkillAbnormal() && (IsNormalAttackSkill() || pc->IsCanSkillAttack()) && pc->IsControllable();
}

bool SkillInfo::CheckSkillAbnormal() const {
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    return pc && !pc->seControl.IsRestriction(Restriction());
}

// An automatic use must also leave a share of the mana. With a maximum of 1000, a rate of 30 and a
// cost of 50, it passes at 350 mana (30000 <= 300 * 100) and fails at 349. The products are taken
// in 64 bits so that they cannot overflow.
bool SkillInfo::CheckSkillAvailable(const CharacterStatus& status, bool isAuto, bool isShowMsg) const {
    if (!CheckSkillCycle(isShowMsg) || !CheckSkillCost(status, isShowMsg)) return false;
    int32_t need = RequiredMP(status);
    const Setting_ControlOptions& options = VantaOptions::control;
    if (need <= 0 || !isAuto || !options.UseAutoMPCheck) return true;
    // With this option set, a skill on the character itself may use up the mana kept for the
    // player.
    if (IsSelfSkill() && options.UseAutoMPCheckBuff) return true;
    // What is kept for the player, in hundredths.
    return int64_t{status.MaxMP()} * options.AutoMPCheckRate <= (int64_t{status.MP()} - need) * 100;
}

bool SkillInfo::CheckSkillAvailableForMessage() const {
    // CanSkill comes first because it is false without a character; only then may FindPC be
    // dereferenced. Its own refusal shows no message.
    return CanSkill() && CheckSkillCycle(true) && CheckSkillCost(ZonePlayer::FindPC()->CharacterStatus, true);
}

bool SkillInfo::PassesItemCheck(bool showMsg, bool repeatsMsg) const {
    const ItemUseCount* missing = MissingItem();
    if (!missing) return true;
    // The result is false whether or not a message can be shown: an item without a row only goes
    // unnamed.
    if (Row<ItemData> item = DataManager::Get<LoaderItemData>().GetItemData(missing->itemId); item && showMsg) {
        std::string name = Localization::Get(item->ItemName);
        SkillInfoManager::Instance().ShowSkillSystemMessage(
            Localization::Format("SystemMessage_SkillUse_ExhaustedItem", name), repeatsMsg);
    }
    return false;
}

bool SkillInfo::CheckTargetFilter(const Ref<ZoneCharacter>& target) const {
    bool isSelf = target == ZonePlayer::FindPC();
    eSkillApplyTargetType wanted = isSelf ? eSkillApplyTargetType::Self : eSkillApplyTargetType::target;
    // The null test is needed because without a character a null target would count as self.
    // Skills of other target types, such as InstantTarget, are refused for whatever target.
    return target && _skill->SkillApplyTargetType == wanted;
}

// One buff of the set on the target is enough for false. Skills that are not ActiveSkill, targets
// that cannot bear buffs and unknown sets pass.
bool SkillInfo::CheckSelfBuffStatusEffect(const Ref<ZoneCharacter>& target) const {
    auto* bearer = dynamic_cast<const ZoneBattleCharacter*>(target.Get());
    if (_skill->SkillType != eSkillType::ActiveSkill || !bearer) return true;
    auto buffs = DataManager::Get<LoaderSkillbuffset>().GetBuffSetList(_skill->skillBuffSetID);
    return !buffs || std::ranges::none_of(
                         *buffs, [&](const BuffSet& buff) { return bearer->seControl.GetSkillBuff(buff.buffId); });
}

// Gives CheckSkillAbnormal the bits to look for among the character's buffs. A skill without an
// attack type can be forbidden only as a buff, and only if it is active and has a buff set.
eBuffConfig SkillInfo::Restriction() const {
    switch (_skill->SkillAttackType) {
        case eSkillAttackType::NormalAttack:
            return eBuffConfig::NormalAttack;
        case eSkillAttackType::NormalweaponAttack:
            return eBuffConfig::NormalWeaponAttack;
        case eSkillAttackType::SkillAttack:
            return eBuffConfig::SkillAttack;
        case eSkillAttackType::none:
            return _skill->SkillType == eSkillType::ActiveSkill && _skill->skillBuffSetID > 0 ? eBuffConfig::SkillBuff
                                                                                              : eBuffConfig{};
        default:
            return {};
    }
}

bool SkillInfo::CheckSkillCycle(bool showMsg) const {
    constexpr int IsCoolingDown = 306;
    // A table time below 1 passes without a look at the timer, even if one has been set on the
    // skill.
    if (_skill->ReuseCycleTime < 1 || !IsCoolTime()) return true;
    if (showMsg) UIManager::Instance().ShowSystemMessage(IsCoolingDown);
    return false;
}

bool SkillInfo::CheckSkillCost(const CharacterStatus& status, bool showMsg) const {
    // Returns false in each case, so that a check can show its reason and fail in one statement.
    auto refuse = [showMsg](std::string_view reason) {
        if (showMsg) UIManager::Instance().ShowSystemMessageLocalized(reason);
        return false;
    };
    if (status.HP() < _skill->UseSkillRequireHP) return refuse("SystemMessage_Featured_Stat_LackHP");
    if (status.MP() < RequiredMP(status)) return refuse("SystemMessage_Featured_Stat_LackMP");
    return HasPassedSkillItemCheck(showMsg);
}

// The cast cuts the saving, not the cost: at a cost of 50 and a stat of 0.25, 12.5 becomes 12 and
// 38 is due. CheckSkillCost and the automatic reserve both use this figure.
int32_t SkillInfo::RequiredMP(const CharacterStatus& status) const {
    int32_t cost = _skill->UseSkillRequireMp;
    return cost - static_cast<int32_t>(cost * status.GetStatValue(eStatType::DecreaseSpendMPPer));
}

// Null means that nothing is lacking, also for a skill without an item list. Entries with a count
// below 1 are ignored; one that asks for 3 is missing while the bag holds 2.
const ItemUseCount* SkillInfo::MissingItem() const {
    auto items = DataManager::Get<LoaderUseSkillItem>().GetSkillItemUseList(_skill->UseSkillitemID);
    if (!items) return nullptr;
    return FindIf(*items, [](const ItemUseCount& item) {
        return item.itemCount >= 1 && GameInventory::Get().GetItemStackCount(item.itemId) < item.itemCount;
    });
}

}
