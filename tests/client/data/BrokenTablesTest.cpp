/*
 * Damages one file or sheet of a complete sample at a time and checks how the load ends. The
 * fixture loads the sample from JSON and writes it to a stream in memory in binary form; every
 * attempt then loads a changed copy of that stream with a new loader set. The sample stays loaded,
 * because its sheets are needed again to rebuild files.
 */
#include <random>

#include "client/data/RuntimeDataStreamTools.h"
#include "tests/client/data/TableTest.h"

namespace vanta {
namespace {

// With the sample in its binary form.
class BrokenTablesTest : public TableTest {
protected:
    BrokenTablesTest() {
        sample.Load(std::make_shared<RuntimeDataStreamTools>("demo/content"), eRunType::loadJson);
        stream->PutBinary(sample.Sheets());
        stream->PutSampleZoneFiles();
    }

    // With other bytes in one file, or without it.
    std::string FailureWith(const std::string& name, std::optional<std::string> bytes,
                            eStreamEnv env = eStreamEnv::clientTools) {
        // The copy has its own map of files, so the shared stream stays whole for the next
        // attempt. Erasing first makes an absent value mean a missing file rather than an
        // unchanged one.
        auto copy = std::make_shared<MemoryDataStream>(*stream);
        copy->env = env;
        copy->files.erase(name);
        if (bytes) copy->Put(name, *bytes);
        return FailureOf([&] { LoaderSet().Load(copy, eRunType::loadBinary); });
    }

    // With so many rows of nothing but zeros in place of the sheet's.
    std::string FailureWithBlankRows(const LoaderSet::LoadedSheet& changed, int count) {
        ByteWriter file;
        // A file can hold several sheets, so the others in it are written again unchanged and in
        // their order. The replaced block is its size in bytes and then two bytes a row: two rows
        // give the size 4. The explicit length is needed because the second byte is zero.
        for (const auto& [fileName, sheet] : sample.Sheets()) {
            if (sheet == changed.data) {
                file.Write<int32_t>(2 * count);
                for (int i = 0; i < count; ++i) file.WriteBytes({"\x0A\x00", 2});
            } else if (fileName == changed.fileName) {
                sheet->WriteBlock(file);
            }
        }
        return FailureWith(Format("{0}.bytes", AssetName(changed.fileName)), file.Take());
    }

    LoaderSet sample;
    std::shared_ptr<MemoryDataStream> stream = std::make_shared<MemoryDataStream>();
};

}

TEST_F(BrokenTablesTest, DamageAnywhereEndsTheLoadWithItsFileAtWorst) {
    std::mt19937 random;
    for (auto [name, whole] : stream->files) {
        for (int round = 0; round < 8 && !whole->empty(); ++round) {
            std::string bytes = *whole;
            // Even rounds write any byte, odd ones a value below 8. A change that does no harm is
            // fine, hence the empty string among the accepted results. The generator has its
            // default seed, so a failure can be repeated.
            bytes[random() % bytes.size()] = static_cast<char>(random() % (round % 2 ? 8 : 256));
            std::string failure = FailureWith(name, bytes, round < 4 ? eStreamEnv::clientEditor : eStreamEnv::server);
            EXPECT_THAT(failure, testing::AnyOf("", testing::StartsWith(name + ", sheet "),
                                                HasSubstr("Data/" + name + ": line "), HasSubstr(" has no row ")));
        }
    }
}

TEST_F(BrokenTablesTest, EveryFileMustBeThere) {
    for (auto [name, whole] : stream->files) {
        EXPECT_THAT(FailureWith(name, std::nullopt), testing::AllOf(HasSubstr(name), testing::EndsWith("is missing")));
    }
}

TEST_F(BrokenTablesTest, ABrokenFileOfAZoneIsNamed) {
    const char* const cases[][3] = {
        {"Village_teleport.csv", "teleportKey\r\n1\r\nsecond", "/TeleportData/Village_teleport.csv: line 3: "},
        {"Village_npc.csv", "\"center(x,y,z)\"\r\n\"(1,2)\"", "/TeleportData/Village_npc.csv: line 2: "},
        {"GuildHall_spawn.csv", "shape\r\nTriangle", "/SpawnData/GuildHall_spawn.csv: line 2: "},
        {"Village_areaLattice.bytes", "\020AreaDataLattice \001", "/SpawnData/Village_areaLattice.bytes: "},
    };
    for (auto [name, bytes, failure] : cases) EXPECT_THAT(FailureWith(name, bytes), testing::StartsWith(failure));
}

TEST_F(BrokenTablesTest, OnlyAFewSheetsMustHaveRows) {
    std::vector<std::string> failures;
    for (const LoaderSet::LoadedSheet& sheet : sample.Sheets()) {
        if (std::string failure = FailureWithBlankRows(sheet, 0); !failure.empty()) failures.push_back(failure);
    }
    // The first sheet may itself be empty; its load fails because a constant is looked up by name.
    EXPECT_THAT(failures, ElementsAre("ConstantConfig has no row PropensityPointRange",
                                      "GuildPlace.bytes, sheet GuildPlace: the sheet must have a row",
                                      "MissionTargetGroup.bytes, sheet MissionTargetGroup: the sheet must have a row",
                                      "RewardConfirm.bytes, sheet RewardConfirm: the sheet must have a row"));
}

TEST_F(BrokenTablesTest, ARepeatedKeyEndsTheLoadUnlessTheSheetAllowsIt) {
    std::set<std::string> lenient;
    for (const LoaderSet::LoadedSheet& sheet : sample.Sheets()) {
        // Two blank rows have equal keys, so a load that succeeds shows that the sheet tolerates
        // repeats. A sheet that newly does so has to be added to the list below, which is in the
        // sorted order of the set.
        std::string failure = FailureWithBlankRows(sheet, 2);
        if (failure.empty()) {
            lenient.insert(sheet.data->Name());
        } else {
            EXPECT_THAT(failure, HasSubstr(Format(", sheet {0}, row ", sheet.data->Name())));
        }
    }
    EXPECT_EQ(Join(lenient, " "),
              "AreaSettingData ArenaWaitRoom CameraSettingData CharacterProvide CheatboxUIData ClassPvpBalanceConfig "
              "EventExchange "
              "FailItemGroup FormulaData GuildBenefit ItemAttachOptionGroup ItemAttachOptionStat PropensityGradeData "
              "QuestSchedule RankingData RewardContribution RewardMixGroup SettingSoundData SkillBuffTypeConfig "
              "StatParameterData TeleportLinkGroupData TradeData UseClassData");
}

}
