/*
 * Turns the raw buffs of the player's character into the entries that windows show. InitPlayerBuff
 * subscribes to the character's buff control and takes in the buffs already there; later changes
 * come through SetIntegratedBuff, which adds, deletes or refreshes. Buffs of a set or a pet first
 * wait in _buffsOfSets or _buffsOfPet, since several of them make one entry. Changes to entries
 * are told through OnIntegratedBuff once the lists are up to date. The entries of collections and
 * guild skills are apart from this: UpdateIntegratedBuff rebuilds them and raises no event.
 */
#include "client/features/buffs/BuffContents.h"

#include <algorithm>
#include <utility>

#include "client/combat/SkillBuffControl.h"
#include "client/core/GameSteps.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/character/LoaderStatGroupData.h"
#include "client/data/loaders/guild/LoaderGuildSkill.h"
#include "client/data/loaders/skill/LoaderBuffManagerData.h"
#include "client/data/loaders/skill/LoaderSkillBuff.h"
#include "client/data/loaders/skill/LoaderSkillbuffset.h"
#include "client/features/collections/CollectionContents.h"
#include "client/features/guild/GuildManager.h"
#include "client/player/ZonePlayer.h"
#include "client/protocol/GuildSkill.h"
#include "client/ui/UIManager.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "engine/base/Lists.h"

namespace vanta {
namespace {

const ContentsManager::Registered<BuffContents> buffContents;

const LeaveGame::Step clearBuffs(LeaveGame::Buffs, [] {
    if (BuffContents* buffs = BuffContents::Existing()) buffs->Clear();
});

bool IsOfEvent(const SkillBuff& row) {
    return row.BuffMainType == eBuffMainType::eBuffMainType_Event;
}

bool IsOfPet(const SkillBuff& row) {
    return row.SkillBuffType == eSkillBuffType::PetSummon || row.SkillBuffType == eSkillBuffType::PetPassive;
}

// Without a manager row the entry takes its texts, icon and view type from the buff's own row.
std::shared_ptr<IntegratedBuff> EntryOf(const SkillBuffInstance& buff) {
    auto entry = std::make_shared<IntegratedBuff>();
    entry->SetData(buff);
    entry->SetStat({buff.seData});
    return entry;
}

// Whether the buff is what the entry shows, or the part of it by which the whole is known.
bool Shows(const IntegratedBuff& entry, const SkillBuff& row) {
    // The order of these tests must match that of AddNewBuff: an event buff is known by its id
    // even if its row also names a set.
    if (IsOfEvent(row)) return entry.buffId == row.Id;
    // Any buff of the set finds the one entry of the whole set.
    if (row.ViewBuffSet > 0) return entry.buffsetId == row.ViewBuffSet;
    // The pet's entry is built from the passive buff, so the summoning one has to find it by type,
    // not by id.
    if (row.SkillBuffType == eSkillBuffType::PetSummon)
        return entry.seData->SkillBuffType == eSkillBuffType::PetPassive;
    // A passive pet buff finds no entry, so its end leaves the pet's entry in place until the
    // summoning buff ends.
    return entry.buffId == row.Id && row.SkillBuffType != eSkillBuffType::PetPassive;
}

auto FindEntry(const auto& entries, const SkillBuff& row) {
    return std::ranges::find_if(entries, [&](const auto& entry) { return Shows(*entry, row); });
}

// UseApplyTimeMin is copied too because IsTimed reads it: the summoning buff decides whether the
// pet counts as active or passive.
void TakeTimeOfPet(IntegratedBuff& entry, const SkillBuffInstance& summon) {
    entry.endRealTime = summon.endRealTime;
    entry.UseApplyTimeMin = summon.seData->UseApplyTimeMin;
    entry.UseApplyTimeMax = summon.seData->UseApplyTimeMax;
}

void ShowMessageBuff(int32_t buffId) {
    constexpr std::pair<int32_t, std::string_view> Penalties[] = {{2, "SystemMessage_Inventory_Penalty_01"},
                                                                  {3, "SystemMessage_Inventory_Penalty_02"},
                                                                  {6, "SystemMessage_Inventory_Penalty_03"}};
    // Buff 3 shows the second message, while buff 4 matches no pair and shows nothing.
    for (auto [penalty, message] : Penalties) {
        if (penalty == buffId) UIManager::Instance().ShowSystemMessageLocalized(message);
    }
}

}

BuffContents::Buffs BuffContents::GetActiveBuff() const {
    Buffs buffs = GetIntegratedBuff();
    // Only the copied list shrinks. The entries themselves are shared, so a window that keeps one
    // sees its later refreshes.
    std::erase_if(buffs, [](const Buff& buff) { return !buff->IsTimed(); });
    return buffs;
}

BuffContents::Buffs BuffContents::GetPassiveBuff() const {
    Buffs buffs = GetIntegratedBuff();
    std::erase_if(buffs, [](const Buff& buff) { return buff->IsTimed(); });
    // These have no seData and so are never timed; they come after the character's own buffs.
    buffs.insert(buffs.end(), _contentsBuffs.begin(), _contentsBuffs.end());
    return buffs;
}

BuffContents::Buffs BuffContents::GetBuffOf(eViewType view) const {
    Buffs buffs = GetIntegratedBuff();
    std::erase_if(buffs, [view](const Buff& buff) { return buff->viewType != view; });
    return buffs;
}

bool BuffContents::IsGuildSkillBuff(int32_t buffId) {
    return DataManager::Get<LoaderGuildSkill>().IsGuildSkillBuff(buffId) &&
           DataManager::Get<LoaderSkillBuff>().GetSkillBuff(buffId);
}

// Each kind without a case of its own counts as the item collection.
eCollectionType BuffContents::CollectionTypeToBuff(eContentsBuff type) {
    if (type == eContentsBuff::PetCollectionPavssive) return eCollectionType::Pet;
    if (type == eContentsBuff::EnchantFailCollectionPassive) return eCollectionType::EnchantFail;
    return eCollectionType::Item;
}

void BuffContents::OnCreate() {
    Scheduler().Add(ContentsScheduleTrigger::OnReadyZone, [this] { InitPlayerBuff(); });
}

// Without a character nothing happens, and the present entries stay.
void BuffContents::InitPlayerBuff() {
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    if (!pc) return;
    // This must come before the subscription, because Clear also leaves it.
    Clear();
    _onSkillBuff = pc->seControl.OnSkillBuff.Subscribe(
        [this](const SkillBuffInstance& buff, eOnSkillBuffType type) { SetIntegratedBuff(buff, type); });
    for (const SkillBuffInstance& buff : pc->seControl.BuffList()) AddNewBuff(buff);
}

void BuffContents::Clear() {
    // Left first, so that no change of the character's buffs comes in while the lists are emptied.
    // Entries of collections and the guild go as well and return only with the next
    // UpdateIntegratedBuff.
    _onSkillBuff.Leave();
    _buffsOfSets.Clear();
    _buffsOfPet.clear();
    _contentsBuffs.clear();
    for (auto* list : {&_integratedBuffs, &_eventBuffs}) {
        // The list is emptied before the first listener is told, so a listener that reads it finds
        // none of the removed entries, and the loop runs over its own copy.
        for (const Entry& entry : std::exchange(*list, {})) OnIntegratedBuff(entry, eOnSkillBuffType::remove);
    }
}

void BuffContents::SetIntegratedBuff(const SkillBuffInstance& buff, eOnSkillBuffType type) {
    // The handlers below read the row without a check.
    if (!buff.seData) return;
    if (type == eOnSkillBuffType::addNew) AddNewBuff(buff);
    if (type == eOnSkillBuffType::remove) DeleteBuff(buff);
    if (type == eOnSkillBuffType::refresh) RefreshBuff(buff);
}

void BuffContents::AddNewBuff(const SkillBuffInstance& buff) {
    const SkillBuff& row = *buff.seData;
    // Event buffs have their own list and skip both the merging and the penalty message.
    if (IsOfEvent(row)) return Add(_eventBuffs, EntryOf(buff));
    if (row.ViewBuffSet > 0) {
        AddToSet(buff);
    } else if (IsOfPet(row)) {
        AddOfPet(buff);
    } else if (!IsGuildSkillBuff(row.Id)) {
        // A guild skill's buff gets no entry here, as UpdateGuildBuff sums up those skills in one;
        // the message check below still runs for it.
        Add(_integratedBuffs, EntryOf(buff));
    }
    ShowMessageBuff(row.Id);
}

void BuffContents::AddToSet(const SkillBuffInstance& buff) {
    int32_t setId = buff.seData->ViewBuffSet;
    RowList<SkillBuff>& present = _buffsOfSets.GetOrAdd(setId);
    AddOnce(present, buff.seData);
    // One that has ended is back before the others have ended, too.
    if (FindEntry(_integratedBuffs, *buff.seData) != _integratedBuffs.end()) return RefreshBuff(buff);

    const auto& sets = DataManager::Get<LoaderSkillbuffset>();
    Row<LoaderSkillbuffset::Buffs> whole = sets.GetBuffSetList(setId);
    // For a set of three, the first two buffs stop here and the third one goes on. Comparing
    // counts is enough only while no buff is listed twice in present.
    if (!whole || whole->size() != present.size()) return;
    int32_t managerId = CellOf(sets.GetSkillBuffSet(setId), &Skillbuffset::BuffManagerId);
    Row<BuffManagerData> manager = DataManager::Get<LoaderBuffManagerData>().GetBuffManagerData(managerId);
    if (managerId <= 0 || !manager) return;
    auto entry = std::make_shared<IntegratedBuff>();
    // Time and stack are those of the buff that completed the set, while the stats below are those
    // of all its buffs.
    entry->SetData(buff, manager);
    entry->SetStat(present);
    Add(_integratedBuffs, entry);
}

void BuffContents::AddOfPet(const SkillBuffInstance& buff) {
    _buffsOfPet.push_back(buff);
    if (_buffsOfPet.size() < 2) return;
    // Emptied at once, so that the next pet starts a new pair.
    std::vector<SkillBuffInstance> both = std::exchange(_buffsOfPet, {});
    const SkillBuffInstance* passive = nullptr;
    const SkillBuffInstance* summon = &both.front();
    // The two may come in either order: the condition picks which of the two pointers is set.
    for (const SkillBuffInstance& each : both) {
        (each.seData->SkillBuffType == eSkillBuffType::PetPassive ? passive : summon) = &each;
    }
    if (!passive) return;
    Entry entry = EntryOf(*passive);
    TakeTimeOfPet(*entry, *summon);
    Add(_integratedBuffs, entry);
}

void BuffContents::DeleteBuff(const SkillBuffInstance& buff) {
    const SkillBuff& row = *buff.seData;
    // A waiting buff that ends must not be paired with one that comes later.
    std::erase_if(_buffsOfPet, [&](const SkillBuffInstance& waiting) { return waiting.id == buff.id; });
    if (!IsOfEvent(row) && row.ViewBuffSet > 0) {
        RowList<SkillBuff>& present = _buffsOfSets.GetOrAdd(row.ViewBuffSet);
        std::erase(present, buff.seData);
        // If one buff of a complete set of three ends, two are left and the entry stays as it is,
        // with the stats of all three.
        if (!present.empty()) return;
    }
    std::vector<Entry>& list = IsOfEvent(row) ? _eventBuffs : _integratedBuffs;
    auto found = FindEntry(list, row);
    // Normal for a set that was never complete, a guild skill's buff or a passive pet buff.
    if (found == list.end()) return;
    // The copy keeps the entry alive for the listeners after it has left the list.
    Entry entry = *found;
    list.erase(found);
    OnIntegratedBuff(entry, eOnSkillBuffType::remove);
}

void BuffContents::RefreshBuff(const SkillBuffInstance& buff) {
    auto found = FindEntry(_integratedBuffs, *buff.seData);
    if (found == _integratedBuffs.end()) return;
    Entry entry = *found;
    if (buff.seData->SkillBuffType != eSkillBuffType::PetSummon) {
        // For a set, the buff refreshed last gives the time and stack of the whole.
        entry->UpdateData(buff);
    } else if (_buffsOfPet.empty()) {
        // No passive buff is waiting, so it is the same pet with a new time.
        TakeTimeOfPet(*entry, buff);
    } else {
        // Another pet has come in place of the last one.
        Entry next = EntryOf(_buffsOfPet.front());
        _buffsOfPet.clear();
        TakeTimeOfPet(*next, buff);
        // The new pet takes the old one's place in the order. Listeners then hear of a removal and
        // an addition, both after the list has changed.
        std::ranges::replace(_integratedBuffs, entry, next);
        OnIntegratedBuff(entry, eOnSkillBuffType::remove);
        return OnIntegratedBuff(next, eOnSkillBuffType::addNew);
    }
    OnIntegratedBuff(entry, eOnSkillBuffType::refresh);
}

void BuffContents::Add(std::vector<Entry>& list, Entry entry) {
    list.push_back(entry);
    OnIntegratedBuff(entry, eOnSkillBuffType::addNew);
}

void BuffContents::UpdateIntegratedBuff() {
    // Emptied first, so that repeated calls replace the entries and don't pile them up.
    _contentsBuffs.clear();
    UpdateCollectionBuff();
    UpdateGuildBuff();
}

void BuffContents::UpdateCollectionBuff() {
    using enum eContentsBuff;
    for (eContentsBuff kind : {ItemCollectionPassive, EnchantFailCollectionPassive, PetCollectionPavssive}) {
        StatOptions stats = CollectionContents::Instance().GetCompletedCategoryTypeEffect(CollectionTypeToBuff(kind));
        // A collection that gives nothing yet gets no entry.
        if (!stats.empty()) AddContentsBuff(kind, stats);
    }
}

void BuffContents::UpdateGuildBuff() {
    const std::vector<GuildSkillPacket>& learned = GuildManager::Instance().Skills().Learned();
    if (learned.empty()) return;
    StatOptions stats;
    for (const GuildSkillPacket& skill : learned) {
        Row<SkillBuff> buff = GuildSkills::BuffOf(
            DataManager::Get<LoaderGuildSkill>().GetGuildSkillEnchant(skill.guildSkillId, skill.enchantLevel));
        // The stats of all learned skills go into the same list, which makes a single entry for
        // the guild.
        DataManager::Get<LoaderStatGroupData>().AddStats(stats, CellOf(buff, &SkillBuff::StatGroupId));
    }
    AddContentsBuff(eContentsBuff::GuildSkillPassive, stats);
}

void BuffContents::AddContentsBuff(eContentsBuff kind, const StatOptions& stats) {
    // The number of the kind is also the id of the row that names it; without such a row there is
    // no entry.
    Row<BuffManagerData> manager = DataManager::Get<LoaderBuffManagerData>().GetBuffManagerData(static_cast<int>(kind));
    if (!manager) return;
    auto entry = std::make_shared<IntegratedBuff>();
    entry->SetDataContentsBuff(*manager);
    entry->stat = stats;
    _contentsBuffs.push_back(entry);
}

}
