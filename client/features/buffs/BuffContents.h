#pragma once

#include <memory>
#include <vector>

#include "client/core/ContentsBase.h"
#include "client/data/Lookup.h"
#include "client/features/buffs/IntegratedBuff.h"
#include "client/protocol/enums/Collection.h"
#include "engine/base/Event.h"

namespace vanta {

// The buffs of the player's character, as the player sees them. Windows share them, so that their times run on.
class BuffContents : public ContentsBase<BuffContents> {
public:
    using Buff = std::shared_ptr<const IntegratedBuff>;
    using Buffs = std::vector<Buff>;

    static constexpr ContentsType Type = ContentsType::Buff;

    // Also for those of events.
    Event<const Buff&, eOnSkillBuffType> OnIntegratedBuff;

    // In the order in which they came.
    Buffs GetIntegratedBuff() const { return Buffs(_integratedBuffs.begin(), _integratedBuffs.end()); }
    Buffs GetEventBuff() const { return Buffs(_eventBuffs.begin(), _eventBuffs.end()); }
    // Those that end by themselves, and all others with collections and the guild.
    Buffs GetActiveBuff() const;
    Buffs GetPassiveBuff() const;
    Buffs GetBuff() const { return GetBuffOf(eViewType::Buff); }
    Buffs GetDeBuff() const { return GetBuffOf(eViewType::DeBuff); }

    // Whether the player sees it only as part of what the guild's skills give.
    static bool IsGuildSkillBuff(int32_t buffId);
    static eCollectionType CollectionTypeToBuff(eContentsBuff type);

    // Takes in what collections and guild skills give now.
    void UpdateIntegratedBuff();
    // All anew, from those that the character has. Call it whenever its list has been replaced, which removes the
    // list's listeners.
    void InitPlayerBuff();
    void Clear();

protected:
    void OnCreate() override;

private:
    using Entry = std::shared_ptr<IntegratedBuff>;

    Buffs GetBuffOf(eViewType view) const;

    void SetIntegratedBuff(const SkillBuffInstance& buff, eOnSkillBuffType type);
    void AddNewBuff(const SkillBuffInstance& buff);
    void DeleteBuff(const SkillBuffInstance& buff);
    void RefreshBuff(const SkillBuffInstance& buff);
    // A set is shown from when it is complete until the last of its buffs has ended.
    void AddToSet(const SkillBuffInstance& buff);
    // A pet has two buffs: the passive one says what it does, and the summoning one for how long.
    void AddOfPet(const SkillBuffInstance& buff);
    void Add(std::vector<Entry>& list, Entry entry);

    void UpdateCollectionBuff();
    void UpdateGuildBuff();
    void AddContentsBuff(eContentsBuff kind, const StatOptions& stats);

    std::vector<Entry> _integratedBuffs;
    std::vector<Entry> _eventBuffs;
    Buffs _contentsBuffs;
    // Which buffs of each set the character has.
    Lookup<int32_t, RowList<SkillBuff>> _buffsOfSets;
    // Those that wait for the pet's other one.
    std::vector<SkillBuffInstance> _buffsOfPet;
    Subscription _onSkillBuff;
};

}
