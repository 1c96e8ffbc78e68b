/*
 * Holds the learned skills of the player's character and takes one at a time from reservation
 * through ready to start, with an event at each step. Cooldowns live in two places: in each
 * SkillInfo, and by key in _coolTimes, from which NewSkill restores a running one when a skill is
 * learned again. The slot lists hold pointers into _dicSkill_Info, so UpdateSlotSkill has to run
 * after skills are added or removed, and before OnSkillsChanged lets listeners read them.
 */
#include "client/combat/SkillInfoManager.h"

#include <algorithm>
#include <iterator>
#include <utility>

#include "client/core/Client.h"
#include "client/core/util/StringHash.h"
#include "client/data/DataManager.h"
#include "client/data/VantaCommon.h"
#include "client/data/loaders/character/LoaderUseClassData.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/data/loaders/skill/LoaderSkillBaseData.h"
#include "client/features/quickslots/QuickslotContents.h"
#include "client/player/ZonePlayer.h"
#include "client/ui/RedDotManager.h"
#include "client/ui/UIManager.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "engine/base/Clock.h"
#include "engine/base/Lists.h"
#include "engine/input/PointerEvents.h"

namespace vanta {
namespace {

Row<SkillBaseData> SkillRow(int32_t skillId) {
    return DataManager::Get<LoaderSkillBaseData>().GetSkillBaseData(skillId);
}

// Skills of one group share a key. The minus sign keeps the others apart from the groups: group 7
// gives 7, while skill 7 without a group gives -7.
int32_t CoolTimeKey(const SkillBaseData& skill) {
    return skill.ReuseGroupId > 0 ? skill.ReuseGroupId : -skill.SkillId;
}

eCharacterClass PlayerClass() {
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    return pc ? pc->CharacterData->CharacterClass : eCharacterClass::None;
}

}

void SkillInfoManager::SetSkillInfo(const std::vector<SkillPacket>& skills) {
    // The old skills are set aside to find those of worn items below. Until UpdateSlotSkill runs,
    // the slot lists do not match the new map.
    OrderedMap<int32_t, SkillInfo> known = std::exchange(_dicSkill_Info, {});
    int64_t characterId = Client::Account().CurrentSelectCharacterID();
    // Another character must not inherit these cooldowns. For the same one they stay, since the
    // new list may leave out skills that still cool down.
    if (std::exchange(_characterId, characterId) != characterId) _coolTimes.Clear();
    for (const SkillPacket& packet : skills) {
        Row<SkillBaseData> row = SkillRow(packet.skillId);
        if (!row) continue;
        SkillInfo skill = NewSkill(row);
        // The server's time goes in after whatever NewSkill has restored, and is then stored for
        // the whole key. If several skills of a group are listed, the last one's time is kept
        // there.
        skill.ReComputeCoolTime(static_cast<float>(packet.usableTime.TimeOfDay().TotalSeconds()));
        _coolTimes.Set(CoolTimeKey(*row), skill.WholeCoolTime());
        _dicSkill_Info.TryAdd(packet.skillId, skill);
    }
    // The list does not tell of the skills of worn items.
    for (const auto& [skillId, skill] : known) {
        // Carried over only if an item granted it and the equipment still does. TryAdd fails for a
        // skill that the list has named, so the packet's version wins and the character is not
        // told of it here.
        bool isWorn = skill.ownedItemId != 0 && ZonePlayer::Instance().Equipment().GrantsSkill(skillId);
        if (!isWorn || !_dicSkill_Info.TryAdd(skillId, skill)) continue;
        if (Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC()) pc->AddSkill(skillId, 1);
    }
    UpdateSlotSkill();
    OnSkillsChanged();
}

bool SkillInfoManager::AddSkill(int32_t skillId, int32_t level) {
    Row<SkillBaseData> row = SkillRow(skillId);
    if (!row || IsLearnedSkill(skillId)) return false;
    // A changed class still learns what its former ones do.
    bool isOwn = DataManager::Get<LoaderSkillBaseData>().IsEnableLearningSkill(static_cast<int>(row->BaseClassType),
                                                                               static_cast<int>(PlayerClass()));
    if (!isOwn) return false;
    _dicSkill_Info.Add(skillId, NewSkill(row));
    UpdateSlotSkill();
    OnSkillsChanged();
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
    // The owner stays 0 unless the item's own ItemSkill cell names this skill. SetSkillInfo later
    // carries over only skills with an owner.
    SkillInfo skill = NewSkill(row);
    // What a book has taught stays without it.
    if (CellOf(item, &ItemData::ItemSkill) == skillId) skill.ownedItemId = itemId;
    // Unlike AddSkill, this replaces a skill that is already known, along with its owner. Its
    // running cooldown is not lost if _coolTimes has it, because NewSkill has put it back.
    _dicSkill_Info.Set(skillId, skill);
    UpdateSlotSkill();
    if (Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC()) pc->AddSkill(skillId, 1);
    OnSkillsChanged();
    if (!reddot) return true;
    // A book teaches any skill.
    RedDotManager& dots = RedDotManager::Instance();
    skill.IsItemSkill() ? dots.AddItemSkill(skillId) : dots.AddSkill(skillId);
    RedDotManager::RefreshMenuUI(eRedDotFlag::Skill);
    return true;
}

bool SkillInfoManager::DeleteSkill(int32_t skillId, bool isItemSkill) {
    if (!IsLearnedSkill(skillId)) return false;
    // Listeners of OnSkillsChanged run in here, before the character and the red dots have dropped
    // the skill.
    RemoveSkillInfo({skillId});
    if (Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC()) pc->RemoveSkill(skillId);
    RedDotManager& dots = RedDotManager::Instance();
    isItemSkill ? dots.RemoveItemSkill(skillId) : dots.RemoveSkill(skillId);
    RedDotManager::RefreshMenuUI(eRedDotFlag::Skill);
    return true;
}

void SkillInfoManager::RemoveSkillInfo(const std::vector<int32_t>& skillIds) {
    for (int32_t skillId : skillIds) _dicSkill_Info.Remove(skillId);
    UpdateSlotSkill();
    // This also runs when nothing was reserved, and then raises no event, as the id is 0. The
    // ready skill is left alone.
    if (!HasReservedSkill()) ClearReserveSkill(false);
    if (!IsLearnedSkill(_instanceSkill)) SetInstanceSkill(0);
    OnSkillsChanged();
}

void SkillInfoManager::SetNormalAttackSkill(bool isBareHands) {
    eSkillAttackType wanted = isBareHands ? eSkillAttackType::NormalAttack : eSkillAttackType::NormalweaponAttack;
    auto* found =
        FindIf(_dicSkill_Info, [wanted](const auto& entry) { return entry.second.Skill().SkillAttackType == wanted; });
    // If no learned skill fits, the former id stays. UpdateSlotSkill leaves it out of the list if
    // it is no longer learned.
    if (found) _normalAttackSkillId = found->first;
    UpdateSlotSkill();
}

void SkillInfoManager::UpdateSlotSkill() {
    _slotSkillList.clear();
    _slotBuffSkillList.clear();
    // Slots may name skills that are not learned or not active; these are skipped. AddOnce keeps
    // the first place: automatic slots A, B, A and a normal attack N give A, B, N.
    auto add = [this](int32_t skillId) {
        SkillInfo* skill = GetPlayerSkill(skillId);
        if (skill && skill->IsActiveSkill()) AddOnce(_slotSkillList, skill);
    };
    const QuickslotContents& slots = QuickslotContents::Instance();
    for (int id = 0; id < QuickslotContents::SlotCount; ++id) {
        const QuickslotContents::Slot& slot = slots.At(id);
        if (slot.isAuto && slot.content.entityType == eQuickSlotEntityType::Skill) add(slot.content.entityId);
    }
    add(_normalAttackSkillId);
    std::ranges::copy_if(_slotSkillList, std::back_inserter(_slotBuffSkillList), &SkillInfo::IsSelfSkill);
}

SkillInfo* SkillInfoManager::GetPlayerSkill_ForAction(int32_t actionCode) {
    for (auto& [skillId, skill] : _dicSkill_Info) {
        if (TroskUtil::GetCrcHashCode(skill.Skill().ActionName) == actionCode) return &skill;
    }
    return nullptr;
}

// The result is a copy, so a cooldown set on it does not reach the learned skill. For one that is
// not learned, a running cooldown in _coolTimes is not looked up.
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
    Row<SkillBaseData> row = SkillRow(skillId);
    if (!row) return;
    _begunSkill = skillId;
    _begunTime = Clock::RealTime();
    const SkillInfo* used = GetPlayerSkill(skillId);
    // A learned skill without a group keeps the length that RefreshCoolTime may have given it.
    // Otherwise the length comes from this row, and the whole group takes it: if the used skill
    // needs 8 seconds, one with 20 in its own row also rests for 8. It is stored even if the
    // character has not learned the skill.
    bool hasOwnTime = used && row->ReuseGroupId <= 0;
    CoolTime& coolTime = _coolTimes.GetOrAdd(CoolTimeKey(*row));
    coolTime.InitCoolTime(hasOwnTime ? used->CoolTime() : CoolTimeRate() * row->ReuseCycleTime);
    std::vector<int32_t> group;
    for (auto& [id, skill] : _dicSkill_Info) {
        if (CoolTimeKey(skill.Skill()) != CoolTimeKey(*row)) continue;
        skill.SetCoolTime(coolTime);
        group.push_back(id);
    }
    // Raised only after the loop, so that listeners find the whole group cooling down and may
    // change the skills without upsetting the walk through the map.
    for (int32_t id : group) EventOnSkillUse(id);
}

bool SkillInfoManager::HasJustBegun(int32_t skillId) const {
    return skillId == _begunSkill && Clock::RealTime() < _begunTime + PointerEvents::DoubleTapTime;
}

void SkillInfoManager::OnCoolTimeRefused(int32_t skillId) {
    constexpr float RestTime = 5;
    SkillInfo* skill = GetPlayerSkill(skillId);
    // A cooldown that is already running is better known than the guess below, so it stays.
    if (!skill || skill->IsCoolTime()) return;
    // Only this skill rests; neither its group nor _coolTimes is told.
    skill->ReComputeCoolTime(RestTime);
    if (readySkillID == skillId) ClearReadySkill();
    EventOnSkillUse(skillId);
}

float SkillInfoManager::CoolTimeRate() {
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    // A stat of 0.2 gives 0.8, so 10 seconds become 8.
    return pc ? 1 - pc->CharacterStatus.GetStatValue(eStatType::DecreaseCooltimePer) : 1;
}

void SkillInfoManager::RefreshCoolTime(float rate) {
    for (auto& [skillId, skill] : _dicSkill_Info) {
        if (skill.Skill().ReuseCycleTime > 0) skill.ApplyCoolTimeBuff(rate);
    }
}

void SkillInfoManager::SetInstanceSkill(int32_t skillId) {
    // The new id is in place before the event, and setting the same one again raises none.
    if (std::exchange(_instanceSkill, skillId) != skillId) EventOnInstanceSkill(skillId);
}

void SkillInfoManager::TouchInstanceSkill(int32_t skillId) {
    if (_instanceSkill != skillId) return SetInstanceSkill(skillId);
    // The target is set before the reservation, whose listeners may read it. For a learned skill
    // SetReserveSkill then ends the wait, so a third touch begins anew.
    instanceTarget.Set(ZonePlayer::FindPC());
    SetReserveSkill(skillId);
}

bool SkillInfoManager::SetReserveSkill(int32_t skillId, bool afterErrand) {
    if (!IsLearnedSkill(skillId)) return false;
    waitsForErrand = afterErrand;
    if (skillId == _instanceSkill) SetInstanceSkill(0);
    // A second touch while the server's reply is on its way. After the death of its target it is for the next one.
    ZonePlayer* player = ZonePlayer::Existing();
    bool isInVain = player && player->IsUnderWayInVain(skillId);
    // A repeat leaves the reservation and its time as they are, though waitsForErrand has taken
    // the new value. If the skill is reserved but not sent, it is reserved anew, with a clear
    // event first.
    if (skillId == reservedSkillID && skillId == sendSkillID && !isInVain) return true;
    ClearReserveSkill(true);
    reservedSkillID = skillId;
    reserveTime = Clock::GameTime();
    EventOnSkillReserve(skillId);
    return true;
}

bool SkillInfoManager::SetSkillReady(int32_t skillId) {
    SkillInfo* skill = GetPlayerSkill(skillId);
    // A normal attack never becomes ready here. Another skill may only if nothing else is
    // reserved.
    if (!skill || skill->IsNormalAttackSkill() || (HasReservedSkill() && reservedSkillID != skillId)) return false;
    readySkillID = skillId;
    EventOnSkillReady(skillId);
    return true;
}

bool SkillInfoManager::SetSkillStart(int32_t skillId) {
    if (!IsLearnedSkill(skillId) || skillId != readySkillID) return false;
    // Reservation and ready state end before the start event, so its listeners find the way free
    // for the next skill.
    ClearReserveSkill(true);
    EventOnSkillStart(skillId);
    return true;
}

void SkillInfoManager::ClearReserveSkill(bool clearReady) {
    // The id is zeroed before the event, so a listener that clears again causes no second one.
    if (int32_t skillId = std::exchange(reservedSkillID, 0)) EventOnSkillReserveClear(skillId);
    if (clearReady) ClearReadySkill();
}

void SkillInfoManager::ClearReadySkill() {
    // Must come before readySkillID is zeroed, or the two could no longer be compared. A sent
    // skill that is not the ready one stays.
    if (sendSkillID == readySkillID) sendSkillID = 0;
    if (int32_t skillId = std::exchange(readySkillID, 0)) EventOnSkillReadyClear(skillId);
}

void SkillInfoManager::ClearRequests() {
    ClearReserveSkill(true);
    // Needed besides the call above, which forgets the sent skill only if it is also the ready
    // one.
    sendSkillID = 0;
    SetInstanceSkill(0);
    instanceTarget.Reset();
}

void SkillInfoManager::ShowSkillSystemMessage(const std::string& text, bool force) {
    constexpr double RepeatTime = 5;
    auto [shown, isNew] = _skillLaunchResultMsg.try_emplace(text, Clock::RealTime());
    // A dropped message does not renew the time: shown at 10, the same text is dropped at 12 and
    // shown again at 16.
    if (!isNew && !force && Clock::RealTime() <= shown->second + RepeatTime) return;
    shown->second = Clock::RealTime();
    UIManager::Instance().ShowSystemMessage(text);
}

SkillInfo SkillInfoManager::NewSkill(Row<SkillBaseData> row) const {
    SkillInfo skill(row);
    skill.InitCoolTime(CoolTimeRate() * row->ReuseCycleTime);
    // InitCoolTime sets the length, and this leaves the skill ready for use. A cooldown still
    // running under its key must come last, as it replaces both.
    skill.SetCoolTimeZero();
    const CoolTime* running = _coolTimes.Find(CoolTimeKey(*row));
    if (running && running->GetCoolTime() > 0) skill.SetCoolTime(*running);
    return skill;
}

}
