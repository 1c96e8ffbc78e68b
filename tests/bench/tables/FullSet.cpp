#include "tests/bench/tables/FullSet.h"

#include <random>

#include "client/data/Columns.h"
#include "client/data/RuntimeDataStreamTools.h"
#include "client/data/records/Buff.h"
#include "client/data/records/Character.h"
#include "client/data/records/Item.h"
#include "client/data/records/Quest.h"
#include "client/data/records/Reward.h"
#include "client/data/records/Skill.h"
#include "client/data/records/Sound.h"
#include "client/data/records/Stat.h"
#include "client/data/records/Texts.h"
#include "client/data/records/Ui.h"

namespace vanta {
namespace {

// Above those of the sample.
constexpr int FirstId = 100'000;

template <class T, auto Key>
class KeyedLoader : public BaseLoader {
    void ReadStream() override { _rows = KeyRows(GetDataObjects<T>(), Key); }

    RowMap<std::remove_reference_t<decltype(T().*Key)>, T> _rows;
};

class Maker {
public:
    Maker() { _sample.Load(std::make_shared<RuntimeDataStreamTools>("demo/content"), eRunType::loadJson); }

    // Adds rows in which about every second number and most texts are set; `mend` makes them fit together.
    template <class T, class Key>
    void Grow(int count, Key T::* key, const std::function<void(T&)>& mend = [](T&) {}) {
        auto& rows = static_cast<SheetDataOf<T>&>(SheetOf(typeid(T))).rows;
        for (int i = 0; i < count; ++i) {
            T& row = rows.emplace_back();
            for (const auto& column : ColumnsOf<int32_t, T>()) row.*column.member = Below(2) * Below(1 << Below(20));
            for (const auto& column : ColumnsOf<float, T>()) row.*column.member = static_cast<float>(Below(3));
            for (const auto& column : ColumnsOf<bool, T>()) row.*column.member = Below(2);
            for (const auto& column : ColumnsOf<Text, T>()) {
                row.*column.member = Below(4) ? Format("{0}_{1}", column.name, FirstId + i) : "null";
            }
            row.*key = FirstId + i;
            mend(row);
        }
    }

    // Only the first few of the numbered columns stay set.
    template <class Value, class T>
    void KeepSlots(T& row, std::string_view pattern, size_t count, const std::function<Value()>& value,
                   const Value& unused = {}) {
        static std::map<std::string_view, std::vector<Column<Value, T>>> known;
        auto& columns = known[pattern];
        if (columns.empty()) columns = NumberedColumns<Value, T>(pattern);
        for (size_t i = 0; i < columns.size(); ++i) row.*columns[i].member = i < count ? value() : unused;
    }

    int Below(int limit) { return static_cast<int>(_random() % limit); }
    // Of the first rows that were added to any sheet.
    int SomeId() { return FirstId + Below(2000); }

    std::shared_ptr<MemoryDataStream> Write() const {
        auto stream = std::make_shared<MemoryDataStream>();
        stream->PutBinary(_sample.Sheets());
        stream->PutBinary(_others);
        return stream;
    }

private:
    SheetData& SheetOf(const std::type_info& record) {
        const RecordType& type = RecordType::Of(record);
        for (const auto& [fileName, sheet] : _sample.Sheets()) {
            if (&sheet->Type() == &type) return *sheet;
        }
        return *_others.emplace_back(LoaderSet::LoadedSheet{type.name, SheetData::Create(record)}).data;
    }

    LoaderSet _sample;
    std::vector<LoaderSet::LoadedSheet> _others;
    std::mt19937 _random;
};

void GrowRewards(Maker& maker) {
    auto someId = [&] { return maker.SomeId(); };
    auto amount = [&] { return 1 + maker.Below(10000); };
    maker.Grow<RewardList>(16'000, &RewardList::RewardListId, [&](RewardList& row) {
        size_t count = 1 + maker.Below(6);
        maker.KeepSlots<int32_t>(row, "ItemId{0:D2}", count, someId);
        for (const char* pattern : {"ItemId{0:D2}Rate", "ItemId{0:D2}Count"}) {
            maker.KeepSlots<int32_t>(row, pattern, count, amount);
        }
        maker.KeepSlots<int32_t>(row, "ItemId{0:D2}Enchant", 0, amount);
    });
    maker.Grow<RewardGroup>(8'000, &RewardGroup::RewardGroupId, [&](RewardGroup& row) {
        size_t count = 1 + maker.Below(5);
        maker.KeepSlots<int64_t>(row, "RewardListId{0:D2}", count, someId);
        maker.KeepSlots<int32_t>(row, "RewardListId{0:D2}Rate", count, amount);
    });
    maker.Grow<RewardConfirm>(6'000, &RewardConfirm::RewardConfirmId, [&](RewardConfirm& row) {
        maker.KeepSlots<int32_t>(row, "RewardGroupId{0:D2}", 1 + maker.Below(4), someId);
    });
}

void GrowBattle(Maker& maker) {
    maker.Grow<CharacterBase>(4'000, &CharacterBase::Id, [&](CharacterBase& row) {
        row.AwayRange = row.SightRange + 1;
        row.CharacterStatGroupId = maker.SomeId();
        row.DropRewardConfirmId = row.EveryoneRewardConfirmId = maker.SomeId();
    });
    maker.Grow<CharacterNpcStat>(2'000, &CharacterNpcStat::Id);
    maker.Grow<CharacterLevelStat>(1'200, &CharacterLevelStat::Id, [](CharacterLevelStat& row) {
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
        size_t count = 1 + maker.Below(4);
        maker.KeepSlots<Text>(
            row, "StatData{0:D2}", count, [&] { return EnumName(eStatType{1 + maker.Below(100)}); }, "None");
        maker.KeepSlots<int32_t>(row, "StatValue{0:D2}", count, [&] { return maker.Below(1000); });
    });
}

}

std::shared_ptr<MemoryDataStream> MakeFullSet() {
    Maker maker;
    maker.Grow<ItemData>(20'000, &ItemData::ItemId);
    maker.Grow<QuestData>(5'000, &QuestData::QuestId);
    GrowRewards(maker);
    GrowBattle(maker);
    maker.Grow<CharacterModel>(1'500, &CharacterModel::Id);
    maker.Grow<IconData>(6'000, &IconData::Id,
                         [](IconData& row) { row.PrefabData = Format("item/Icon{0}.png", row.Id); });
    maker.Grow<SoundData>(3'000, &SoundData::Id);
    maker.Grow<SystemMessageData>(1'500, &SystemMessageData::Id);
    return maker.Write();
}

std::vector<LoaderKind> FullSetLoaders() {
    std::vector<LoaderKind> kinds = AllLoaders();
    kinds.push_back(DataLoader<KeyedLoader<QuestData, &QuestData::QuestId>>("QuestData.json", eReadType::common));
    kinds.push_back(
        DataLoader<KeyedLoader<RewardList, &RewardList::RewardListId>>("RewardList.json", eReadType::common));
    kinds.push_back(
        DataLoader<KeyedLoader<RewardGroup, &RewardGroup::RewardGroupId>>("RewardGroup.json", eReadType::common));
    return kinds;
}

}
