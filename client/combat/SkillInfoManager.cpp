#include "client/combat/SkillInfoManager.h"

#include <algorithm>
#include <iterator>
#include <limits>
#include <utility>

#include "client/core/util/StringHash.h"
#include "client/data/DataManager.h"
#include "client/data/VantaCommon.h"
#include "client/data/loaders/character/LoaderUseClassData.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/data/loaders/skill/LoaderSkillBaseData.h"
#include "client/features/quickslots/UIQuickslot.h"
#include "client/features/quickslots/UIQuickslotManager.h"
#include "client/player/ZonePlayer.h"
#include "client/ui/RedDotManager.h"
#include "client/ui/UIManager.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "engine/base/Clock.h"
#include "engine/base/Lists.h"

namespace vanta {
namespace {

Row<SkillBaseData> SkillRow(int32_t skillId) {
    return DataManager::Get<LoaderSkillBaseData>().GetSkillBaseData(skillId);
}

eCharacterClass PlayerClass() {
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    return pc ? pc->CharacterData->CharacterClass : eCharacterClass::None;
}

}

void SkillInfoManager::SetSkillInfo(const std::vector<SkillPacket>& skills) {
    OrderedMap<int32_t, SkillInfo> known = std::exchange(_dicSkill_Info, {});
    _goneSkills.Clear();
    for (const SkillPacket& packet : skills) {
        Row<SkillBaseData> row = SkillRow(packet.skillId);
        if (!row) continue;
        SkillInfo skill = NewSkill(row);
        skill.ReComputeCoolTime(static_cast<float>(packet.usableTime.TimeOfDay().TotalSeconds()));
        // The list tells nothing of the quick slots, and after a lost connection it comes without them.
        if (const SkillInfo* old = known.Find(packet.skillId)) {
            skill.IsAuto = old->IsAuto;
            skill.quickSlotIndex = old->quickSlotIndex;
        }
        _dicSkill_Info.TryAdd(packet.skillId, skill);
    }
    // Nor does it tell of the skills of worn items.
    for (const auto& [skillId, skill] : known) {
        bool isWorn = skill.ownedItemId != 0 && ZonePlayer::Instance().Equipment().GrantsSkill(skillId);
        if (!isWorn || !_dicSkill_Info.TryAdd(skillId, skill)) continue;
        if (Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC()) pc->AddSkill(skillId, 1);
    }
    UpdateSlotSkill();
}

bool SkillInfoManager::AddSkill(int32_t skillId, int32_t level) {
    Row<SkillBaseData> row = SkillRow(skillId);
    if (!row || IsLearnedSkill(skillId)) return false;
    // A changed class still learns what its former ones do.
    bool isOwn = DataManager::Get<LoaderSkillBaseData>().IsEnableLearningSkill(static_cast<int>(row->BaseClassType),
                                                                               static_cast<int>(PlayerClass()));
    if (!isOwn) return false;
    _dicSkill_Info.Add(skillId, NewSkill(row));
    if (Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC()) pc->AddSkill(skillId, level);
    RedDotManager::Instance().AddSkill(skillId);
    RedDotManager::RefreshMenuUI(eRedDotFlag::Skill);
    return true;
}

bool SkillInfoManager::AddItemSkill(int32_t skillId, int32_t itemId, bool reddot) {
    Row<SkillBaseData> row = SkillRow(skillId);
    Row<ItemData> item = DataManager::Get<LoaderItemData>().GetItemData(itemId);
    int32_t useClass = CellOf(item, &ItemData::ClassType);
    if (!row || !DataManager::Get<LoaderUseClassData>().IsEnableUse(useClass, PlayerClass())) return false;
    SkillInfo skill = NewSkill(row);
    // What a book has taught stays without it.
    if (CellOf(item, &ItemData::ItemSkill) == skillId) skill.ownedItemId = itemId;
    // The server goes on counting while the item is not worn.
    if (const SkillInfo* gone = _goneSkills.Find(skillId)) skill.ReComputeCoolTime(gone->RemainCoolTime());
    // It kept its quick slot while the item was not worn.
    Ref<UIQuickslotManager> slots = UIQuickslotManager::Find();
    if (Ref<UIQuickslot> slot = slots ? slots->FindSlot(eQuickSlotEntityType::Skill, skillId) : nullptr) {
        skill.IsAuto = slot->IsAuto();
        skill.quickSlotIndex = slot->SlotID;
    }
    _dicSkill_Info.Set(skillId, skill);
    UpdateSlotSkill();
    if (Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC()) pc->AddSkill(skillId, 1);
    if (!reddot) return true;
    // A book teaches any skill.
    RedDotManager& dots = RedDotManager::Instance();
    skill.IsItemSkill() ? dots.AddItemSkill(skillId) : dots.AddSkill(skillId);
    RedDotManager::RefreshMenuUI(eRedDotFlag::Skill);
    return true;
}

bool SkillInfoManager::DeleteSkill(int32_t skillId, bool isItemSkill) {
    if (!IsLearnedSkill(skillId)) return false;
    RemoveSkillInfo({skillId});
    if (Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC()) pc->RemoveSkill(skillId);
    RedDotManager& dots = RedDotManager::Instance();
    isItemSkill ? dots.RemoveItemSkill(skillId) : dots.RemoveSkill(skillId);
    RedDotManager::RefreshMenuUI(eRedDotFlag::Skill);
    return true;
}

void SkillInfoManager::RemoveSkillInfo(const std::vector<int32_t>& skillIds) {
    for (int32_t skillId : skillIds) {
        if (const SkillInfo* gone = GetPlayerSkill(skillId)) _goneSkills.Set(skillId, *gone);
        _dicSkill_Info.Remove(skillId);
    }
    if (!HasReservedSkill()) ClearReserveSkill(false);
    if (!IsLearnedSkill(_instanceSkill)) SetInstanceSkill(0);
    UpdateSlotSkill();
}

void SkillInfoManager::SetNormalAttackSkill(bool isBareHands) {
    eSkillAttackType wanted = isBareHands ? eSkillAttackType::NormalAttack : eSkillAttackType::NormalweaponAttack;
    auto* found =
        FindIf(_dicSkill_Info, [wanted](const auto& entry) { return entry.second.Skill().SkillAttackType == wanted; });
    if (found) _normalAttackSkillId = found->first;
    UpdateSlotSkill();
}

void SkillInfoManager::UpdateSlotSkill() {
    _slotSkillList.clear();
    _slotBuffSkillList.clear();
    for (auto& [skillId, skill] : _dicSkill_Info) {
        if (VantaCommon::IsNormalAttack(skill.Skill())) skill.IsAuto = skillId == _normalAttackSkillId;
        if (skill.IsAuto && skill.IsActiveSkill()) _slotSkillList.push_back(&skill);
    }
    std::ranges::stable_sort(_slotSkillList, {}, &SkillInfo::quickSlotIndex);
    std::ranges::copy_if(_slotSkillList, std::back_inserter(_slotBuffSkillList), &SkillInfo::IsSelfSkill);
}

void SkillInfoManager::ResetQuickSlotAuto() {
    for (auto& [skillId, skill] : _dicSkill_Info) {
        if (!skill.IsNormalAttackSkill()) skill.IsAuto = false;
    }
}

SkillInfo* SkillInfoManager::GetPlayerSkill_ForAction(int32_t actionCode) {
    for (auto& [skillId, skill] : _dicSkill_Info) {
        if (TroskUtil::GetCrcHashCode(skill.Skill().ActionName) == actionCode) return &skill;
    }
    return nullptr;
}

SkillInfo SkillInfoManager::GetSkillInfo(int32_t skillId) {
    const SkillInfo* learned = GetPlayerSkill(skillId);
    return learned ? *learned : SkillInfo(SkillRow(skillId));
}

std::vector<SkillInfo*> SkillInfoManager::GetLearnedSkill() {
    std::vector<SkillInfo*> skills;
    for (auto& [skillId, skill] : _dicSkill_Info) skills.push_back(&skill);
    return skills;
}

std::vector<SkillInfo*> SkillInfoManager::GetItemSkill() {
    std::vector<SkillInfo*> skills = GetLearnedSkill();
    std::erase_if(skills, [](const SkillInfo* skill) { return !skill->IsItemSkill(); });
    return skills;
}

void SkillInfoManager::UseSkill(int32_t skillId) {
    SkillInfo* used = GetPlayerSkill(skillId);
    if (!used) return;
    const SkillBaseData& row = used->Skill();
    if (row.ReuseGroupId <= 0) {
        used->SetCoolTime();
        return EventOnSkillUse(skillId);
    }
    std::vector<int32_t> group;
    for (auto& [id, skill] : _dicSkill_Info) {
        if (skill.Skill().ReuseGroupId != row.ReuseGroupId) continue;
        skill.InitCoolTime(CoolTimeRate() * row.ReuseCycleTime);
        group.push_back(id);
    }
    for (int32_t id : group) EventOnSkillUse(id);
}

float SkillInfoManager::CoolTimeRate() {
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    return pc ? 1 - pc->CharacterStatus.GetStatValue(eStatType::DecreaseCooltimePer) : 1;
}

void SkillInfoManager::RefreshCoolTime(float rate) {
    for (auto& [skillId, skill] : _dicSkill_Info) {
        if (skill.Skill().ReuseCycleTime > 0) skill.ApplyCoolTimeBuff(rate);
    }
}

void SkillInfoManager::SetInstanceSkill(int32_t skillId) {
    if (std::exchange(_instanceSkill, skillId) != skillId) EventOnInstanceSkill(skillId);
}

void SkillInfoManager::TouchInstanceSkill(int32_t skillId) {
    if (_instanceSkill != skillId) return SetInstanceSkill(skillId);
    instanceTarget.Set(ZonePlayer::FindPC());
    SetReserveSkill(skillId);
}

bool SkillInfoManager::SetReserveSkill(int32_t skillId) {
    if (!IsLearnedSkill(skillId)) return false;
    if (skillId == _instanceSkill) SetInstanceSkill(0);
    // A second touch while the server's reply is on its way.
    if (skillId == reservedSkillID && skillId == sendSkillID) return true;
    ClearReserveSkill(true);
    reservedSkillID = skillId;
    EventOnSkillReserve(skillId);
    return true;
}

bool SkillInfoManager::SetSkillReady(int32_t skillId) {
    SkillInfo* skill = GetPlayerSkill(skillId);
    if (!skill || skill->IsNormalAttackSkill() || (HasReservedSkill() && reservedSkillID != skillId)) return false;
    // It belongs to a skill that never began.
    if (!skill->IsInstanceTargetSkill()) prevTarget.Reset();
    readySkillID = skillId;
    EventOnSkillReady(skillId);
    return true;
}

bool SkillInfoManager::SetSkillStart(int32_t skillId) {
    if (!IsLearnedSkill(skillId) || skillId != readySkillID) return false;
    ClearReserveSkill(true);
    EventOnSkillStart(skillId);
    if (ZonePlayer* player = ZonePlayer::Existing()) player->RestorePrevTarget();
    return true;
}

void SkillInfoManager::ClearReserveSkill(bool clearReady) {
    if (int32_t skillId = std::exchange(reservedSkillID, 0)) EventOnSkillReserveClear(skillId);
    if (clearReady) ClearReadySkill();
}

void SkillInfoManager::ClearReadySkill() {
    if (sendSkillID == readySkillID) sendSkillID = 0;
    if (int32_t skillId = std::exchange(readySkillID, 0)) EventOnSkillReadyClear(skillId);
}

void SkillInfoManager::ClearRequests() {
    ClearReserveSkill(true);
    sendSkillID = 0;
    SetInstanceSkill(0);
    instanceTarget.Reset();
    prevTarget.Reset();
    prevAutoAttack = false;
}

void SkillInfoManager::ShowSkillSystemMessage(const std::string& text, bool force) {
    constexpr double RepeatTime = 5;
    auto [shown, isNew] = _skillLaunchResultMsg.try_emplace(text, Clock::RealTime());
    if (!isNew && !force && Clock::RealTime() <= shown->second + RepeatTime) return;
    shown->second = Clock::RealTime();
    UIManager::Instance().ShowSystemMessage(text);
}

SkillInfo SkillInfoManager::NewSkill(Row<SkillBaseData> row) {
    SkillInfo skill(row);
    skill.InitCoolTime(CoolTimeRate() * row->ReuseCycleTime);
    skill.SetCoolTimeZero();
    // All others go first.
    if (VantaCommon::IsNormalAttack(*row)) skill.quickSlotIndex = std::numeric_limits<int>::max();
    return skill;
}

}
