/*
 * Loads the sample tables from JSON, appends thousands of generated rows to them and writes the
 * whole out in binary form. Maker does the work: Grow fills the rows of one sheet with random
 * values, sets their keys, then lets `mend` replace the values that must agree with other rows.
 * The functions after it group these calls by subject. They link sheets by computing ids from
 * FirstId instead of looking rows up, so no sheet has to exist before another refers to it. One
 * generator with a fixed seed serves them all.
 */
#include "tests/bench/tables/FullSet.h"

#include <random>

#include "client/data/Columns.h"
#include "client/data/RuntimeDataStreamTools.h"
#include "client/data/records/Achievement.h"
#include "client/data/records/Buff.h"
#include "client/data/records/CashStore.h"
#include "client/data/records/Character.h"
#include "client/data/records/Collection.h"
#include "client/data/records/Crafting.h"
#include "client/data/records/Item.h"
#include "client/data/records/ItemGrowth.h"
#include "client/data/records/Pet.h"
#include "client/data/records/Quest.h"
#include "client/data/records/Reward.h"
#include "client/data/records/Shop.h"
#include "client/data/records/Skill.h"
#include "client/data/records/Sound.h"
#include "client/data/records/Spawn.h"
#include "client/data/records/Stat.h"
#include "client/data/records/Texts.h"
#include "client/data/records/Ui.h"
#include "client/data/records/Zone.h"

namespace vanta {
namespace {

// Clear of those of the sample.
constexpr int FirstId = 1'500'000;
// Zones have the ids FirstId to FirstId + 99. Areas, teleport links and the teleport targets of
// quests are computed from this count.
constexpr int ZoneCount = 100;

// New rows go into the loaded sample itself, so what is written holds the sample's own rows as
// well.
class Maker {
public:
    Maker() { _sample.Load(std::make_shared<RuntimeDataStreamTools>("demo/content"), eRunType::loadJson); }

    // Adds rows in which about every second number and most texts are set; `mend` makes them fit together.
    template <class T, class Key>
    void Grow(int count, Key T::* key, const std::function<void(T&)>& mend = [](T&) {}) {
        // The cast holds because SheetOf finds the sheet by the record type of the same T.
        auto& rows = static_cast<SheetDataOf<T>&>(SheetOf(typeid(T))).rows;
        for (int i = 0; i < count; ++i) {
            // Columns of types not filled below, int64_t among them, keep the default of a new row
            // unless `mend` sets them.
            T& row = rows.emplace_back();
            // The limit is itself drawn, as a power of two from 1 to 524,288, so short numbers are
            // as common as long ones. With 1 << 4 the value is 0 to 15, and the factor Below(2)
            // then clears about half of them.
            for (const auto& column : ColumnsOf<int32_t, T>()) row.*column.member = Below(2) * Below(1 << Below(20));
            for (const auto& column : ColumnsOf<float, T>()) row.*column.member = static_cast<float>(Below(3));
            for (const auto& column : ColumnsOf<bool, T>()) row.*column.member = Below(2);
            for (const auto& column : ColumnsOf<Text, T>()) {
                row.*column.member = Below(4) ? Format("{0}_{1}", column.name, FirstId + i) : "null";
            }
            // Set after the random fill, which could otherwise overwrite it. `mend` runs last
            // because it reads the key and replaces drawn values.
            row.*key = FirstId + i;
            mend(row);
        }
    }

    // Only the first few of the numbered columns stay set.
    template <class Value, class T>
    void KeepSlots(T& row, std::string_view pattern, size_t count, const std::function<Value()>& value,
                   const Value& unused = {}) {
        // Kept for each pair of Value and T, so that the columns are not looked up again for
        // thousands of rows. The keys are views: a pattern has to outlive the map, as a string
        // literal does.
        static std::map<std::string_view, std::vector<Column<Value, T>>> known;
        auto& columns = known[pattern];
        if (columns.empty()) columns = NumberedColumns<Value, T>(pattern);
        // `value` is called once for a kept column, in column order, so it may count up from call
        // to call. With a count of 3 the first three columns get values and the rest `unused`,
        // which also removes what Grow drew for them.
        for (size_t i = 0; i < columns.size(); ++i) row.*columns[i].member = i < count ? value() : unused;
    }

    // Gives 0 to limit - 1. The limit must be at least 1, as zero would divide by zero.
    int Below(int limit) { return static_cast<int>(_random() % limit); }
    // Of the first rows that were added to any sheet.
    int SomeId() { return FirstId + Below(2000); }
    // The same, and another one for each `slot` of `slots`.
    int SomeId(int slot, int slots) {
        // The 2,000 ids are cut into equal ranges, so different slots cannot give the same id.
        // With 6 slots a share is 333: slot 0 adds 0 to 332, slot 1 adds 333 to 665. More than
        // 2,000 slots would leave a share of zero.
        int share = 2000 / slots;
        return FirstId + slot * share + Below(share);
    }

    std::shared_ptr<MemoryDataStream> Write() const {
        auto stream = std::make_shared<MemoryDataStream>();
        stream->PutBinary(_sample.Sheets());
        stream->PutSampleZoneFiles();
        return stream;
    }

private:
    SheetData& SheetOf(const std::type_info& record) {
        const RecordType& type = RecordType::Of(record);
        for (const auto& [fileName, sheet] : _sample.Sheets()) {
            // Types are compared by address, which relies on RecordType::Of giving the same object
            // for the same record.
            if (&sheet->Type() == &type) return *sheet;
        }
        throw std::logic_error("the sample has no sheet " + type.name);
    }

    LoaderSet _sample;
    // Seeded by default, so runs draw the same numbers. A Grow call that is added or moved changes
    // the random values of the sheets after it, but not their ids.
    std::mt19937 _random;
};

// Builds a chain: a confirm row names 1 to 4 groups, a group 1 to 5 lists, and a list 1 to 6
// items.
void GrowRewards(Maker& maker) {
    auto someId = [&] { return maker.SomeId(); };
    auto amount = [&] { return 1 + maker.Below(10000); };
    maker.Grow<RewardList>(16'000, &RewardList::RewardListId, [&](RewardList& row) {
        // One count serves the items, their rates and their amounts, so a slot is either complete
        // or empty.
        size_t count = 1 + maker.Below(6);
        maker.KeepSlots<int32_t>(row, "ItemId{0:D2}", count, someId);
        for (const char* pattern : {"ItemId{0:D2}Rate", "ItemId{0:D2}Count"}) {
            maker.KeepSlots<int32_t>(row, pattern, count, amount);
        }
        // A count of 0 clears all the enchant columns.
        maker.KeepSlots<int32_t>(row, "ItemId{0:D2}Enchant", 0, amount);
    });
    maker.Grow<RewardGroup>(8'000, &RewardGroup::RewardGroupId, [&](RewardGroup& row) {
        size_t count = 1 + maker.Below(5);
        // These columns are 64 bits wide, so Grow has left them alone and this is what first fills
        // them.
        maker.KeepSlots<int64_t>(row, "RewardListId{0:D2}", count, someId);
        maker.KeepSlots<int32_t>(row, "RewardListId{0:D2}Rate", count, amount);
    });
    maker.Grow<RewardConfirm>(6'000, &RewardConfirm::RewardConfirmId, [&](RewardConfirm& row) {
        maker.KeepSlots<int32_t>(row, "RewardGroupId{0:D2}", 1 + maker.Below(4), someId);
    });
}

void GrowItems(Maker& maker) {
    auto someId = [&] { return maker.SomeId(); };
    maker.Grow<ItemData>(20'000, &ItemData::ItemId, [&](ItemData& row) {
        row.ItemViewType = 1 + maker.Below(6);
        row.ClassType = 1 + maker.Below(6);
        row.StatGroupId = someId();
        // Random numbers here would refer to rows that do not exist.
        row.BrokenItem = row.ItemSet = 0;
    });
    maker.Grow<ItemEnchantData>(3'000, &ItemEnchantData::Id, [&](ItemEnchantData& row) {
        // Fifteen rows make a group, with the levels 1 to 15. Id 1,500,016 falls into group
        // 100,001 at level 2. This works out because FirstId is a multiple of 15.
        row.EnchantGroupId = row.Id / 15;
        row.Level = row.Id % 15 + 1;
        row.StatGroupId = someId();
        row.FailedItemGroupId = 0;
    });
    maker.Grow<CollectionItemData>(2'000, &CollectionItemData::Id, [&](CollectionItemData& row) {
        // Starts at a random item and counts up, so a row does not name the same item twice.
        maker.KeepSlots<int32_t>(row, "CollectionItemId{0}", 1 + maker.Below(6),
                                 [id = someId()]() mutable { return id++; });
    });
    maker.Grow<CollectionData>(2'000, &CollectionData::Id, [&](CollectionData& row) {
        row.CollectionType = eCollectionType::Item;
        // Both sheets have 2,000 rows, so a collection finds its items under its own id.
        row.CollectionItemDataId = row.Id;
        row.StatGroupId = someId();
    });
    maker.Grow<PetData>(300, &PetData::Id,
                        [&](PetData& row) { row.TranscendNeedItemId = row.SkillNeedItemId = someId(); });
}

void GrowEconomy(Maker& maker) {
    maker.Grow<CraftingCategory>(100, &CraftingCategory::Id);
    maker.Grow<CraftingMaterial>(6'000, &CraftingMaterial::Id, [&](CraftingMaterial& row) {
        int line = (row.Id - FirstId) / 2000;
        // Assigns the whole row, which also resets the columns that Grow filled and that are not
        // named here.
        row = {.Id = row.Id,
               .MaterialGroupId = FirstId + row.Id % 2000,
               .MaterialId01 = maker.SomeId(2 * line, 6),
               .MaterialId02 = maker.SomeId(2 * line + 1, 6),
               .MaterialIdCount = 1 + maker.Below(100)};
    });
    maker.Grow<CraftingData>(2'000, &CraftingData::Id, [&](CraftingData& row) {
        row.CraftingCategoryId = FirstId + maker.Below(100);
        row.CraftingItemID = row.GreatCraftingItemID = row.FailCraftingItemID = maker.SomeId();
        // The material groups cover the same 2,000 ids, so a recipe has one of its own.
        row.MaterialGroupId = row.Id;
    });
    maker.Grow<ShopItemData>(1'500, &ShopItemData::Id, [&](ShopItemData& row) {
        // Thirty rows make a shop group, and the slot keeps their items apart. Id 1,500,031 is in
        // group 50,001 and takes its item from slot 1.
        row.GroupId = row.Id / 30;
        row.ItemId = maker.SomeId(row.Id % 30, 30);
        row.BelongType = eBelongType::Account;
        row.CurrencyType = 1;
    });
    maker.Grow<BMStoreData>(500, &BMStoreData::ID, [&](BMStoreData& row) {
        row.RewardConfirmID = maker.SomeId();
        row.SkipInventory = 0;
        row.Android = row.IOS = row.OrrinStore = row.Onestore = Format("product_{0}", row.ID);
    });
}

void GrowQuests(Maker& maker) {
    maker.Grow<QuestData>(5'000, &QuestData::QuestId, [&](QuestData& row) {
        int id = row.QuestId;
        // Fifty main quests alternate with fifty side quests. The chains of PreQuestId below are
        // fifty long too, so they stay within one category: 1,500,049 follows 1,500,048, while
        // 1,500,050 starts anew with 0.
        row.QuestCategory = id % 100 < 50 ? eQuestCategory::Main : eQuestCategory::Sub;
        row.Episode = id / 500;
        row.QuestGroupId = row.QuestGroupReward = id / 10;
        row.PreQuestId = id % 50 != 0 ? id - 1 : 0;
        row.RewardConfirmId = maker.SomeId();
        row.MoveTeleportId = FirstId + maker.Below(ZoneCount);
        // Quests and event tasks refer to each other by the same id, so both sheets need the same
        // number of rows.
        row.CallEvent1Id = id;
        row.CallEvent2Id = 0;
    });
    maker.Grow<MissionTargetGroup>(2'000, &MissionTargetGroup::Id, [&](MissionTargetGroup& row) {
        maker.KeepSlots<int32_t>(row, "TargetId{0:D2}", 1 + maker.Below(5), [&] { return maker.SomeId(); });
    });
    maker.Grow<EventTask>(5'000, &EventTask::EventId, [&](EventTask& row) {
        row.MainCategory = eMainCategory::Quest;
        row.TaskId = row.EventId;
        // About half the tasks have a group of targets to kill. The others get a character to
        // interact with, so that no task is without a target.
        row.KillEventTargetGroupId = maker.Below(2) * maker.SomeId();
        if (row.KillEventTargetGroupId == 0) row.InteractionEventCharacterId = {maker.SomeId()};
    });
    maker.Grow<DialogueData>(4'000, &DialogueData::Id);
    maker.Grow<AchievementData>(1'500, &AchievementData::ID, [&](AchievementData& row) {
        // Chains of ten, the first of which has no predecessor.
        row.PreAchievementId = row.ID % 10 != 0 ? row.ID - 1 : 0;
        row.CompleteCount = 1 + maker.Below(1000);
        row.RewardConfirmId = maker.SomeId();
    });
}

void GrowWorld(Maker& maker) {
    maker.Grow<ZoneSettingData>(ZoneCount, &ZoneSettingData::Id, [](ZoneSettingData& row) {
        row.SpawnerName = "Village";
        row.ZoneType = eZoneType::Normal;
        row.ServerType = eServerType::Game;
        // The link of the same id leads back to this zone: for the first 100 links, FirstId + Id %
        // ZoneCount is the id itself.
        row.TeleportLinkId = row.Id;
    });
    maker.Grow<AreaSettingData>(10 * ZoneCount, &AreaSettingData::AreaId,
                                [](AreaSettingData& row) { row.ZoneId = FirstId + row.AreaId % ZoneCount; });
    maker.Grow<TeleportLinkData>(10 * ZoneCount, &TeleportLinkData::Id,
                                 [](TeleportLinkData& row) { row.ZoneId = FirstId + row.Id % ZoneCount; });
    maker.Grow<MonsterSpawnData>(2'000, &MonsterSpawnData::Id, [&](MonsterSpawnData& row) {
        row.CharacterBaseId = maker.SomeId();
        row.SpawnGroupId = row.Id;
    });
}

void GrowBattle(Maker& maker) {
    maker.Grow<CharacterBase>(4'000, &CharacterBase::Id, [&](CharacterBase& row) {
        // Keeps the range for giving up just beyond the range of sight, whatever was drawn for the
        // latter.
        row.AwayRange = row.SightRange + 1;
        row.CharacterStatGroupId = maker.SomeId();
        row.DropRewardConfirmId = row.EveryoneRewardConfirmId = maker.SomeId();
    });
    maker.Grow<CharacterNpcStat>(2'000, &CharacterNpcStat::Id);
    maker.Grow<CharacterLevelStat>(1'200, &CharacterLevelStat::Id, [](CharacterLevelStat& row) {
        // A hundred rows make a group with the levels 1 to 100, which gives twelve groups from
        // 15,000 on.
        row.CharacterStatGroupId = row.Id / 100;
        row.Level = row.Id % 100 + 1;
    });
    maker.Grow<SkillBaseData>(4'000, &SkillBaseData::SkillId,
                              [](SkillBaseData& row) { row.LearningRequireSkillId = 0; });
    maker.Grow<SkillBuff>(4'000, &SkillBuff::Id, [&](SkillBuff& row) { row.skillBuffLevel = maker.Below(20); });
    maker.Grow<Skillbuffset>(3'000, &Skillbuffset::SkillBuffsetID, [&](Skillbuffset& row) {
        size_t count = 1 + maker.Below(3);
        for (const char* pattern : {"SkillBuff_ID_{0:D2}", "Buffapply_Value_{0:D2}"}) {
            maker.KeepSlots<int32_t>(row, pattern, count, [&] { return maker.SomeId(); });
        }
    });
    maker.Grow<StatGroupData>(8'000, &StatGroupData::StatGroupId, [&](StatGroupData& row) {
        // Names and values share the count. Unused names must read "None" instead of the text that
        // Grow has put there.
        size_t count = 1 + maker.Below(4);
        maker.KeepSlots<Text>(
            row, "StatData{0:D2}", count, [&] { return EnumName(eStatType{1 + maker.Below(100)}); }, "None");
        maker.KeepSlots<int32_t>(row, "StatValue{0:D2}", count, [&] { return maker.Below(1000); });
    });
}

}

std::shared_ptr<MemoryDataStream> MakeFullSet() {
    Maker maker;
    GrowItems(maker);
    GrowEconomy(maker);
    GrowQuests(maker);
    GrowWorld(maker);
    GrowRewards(maker);
    GrowBattle(maker);
    maker.Grow<CharacterModel>(1'500, &CharacterModel::Id);
    maker.Grow<IconData>(6'000, &IconData::Id,
                         [](IconData& row) { row.PrefabData = Format("item/Icon{0}.png", row.Id); });
    maker.Grow<SoundData>(3'000, &SoundData::Id);
    maker.Grow<SystemMessageData>(1'500, &SystemMessageData::Id);
    return maker.Write();
}

}
