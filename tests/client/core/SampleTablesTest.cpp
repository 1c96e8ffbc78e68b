/*
 * Loads the sample tables in each way the program knows, from JSON and from binary, at once and
 * over several frames, and checks that the rows agree with each other and with the files they
 * name. The fixture works on a copy, so a test can write binaries or delete the key without
 * touching the originals. Binaries exist only after a run of serializeJsonToBinary, which tests
 * that read them must do first. DataManager and the preloaded texts are shared by the tests, so
 * each test loads anew what it needs.
 */
#include <filesystem>
#include <regex>

#include "client/core/RuntimeDataStream.h"
#include "client/core/text/L10NTextManager.h"
#include "client/core/text/Localization.h"
#include "client/core/util/TroskUtil.h"
#include "client/data/RuntimeDataStreamTools.h"
#include "client/data/VantaReadOnly.h"
#include "client/data/loaders/character/LoaderClassData.h"
#include "client/data/loaders/config/LoaderTestData.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/data/loaders/presentation/LoaderIconData.h"
#include "client/data/loaders/social/LoaderBannedWord.h"
#include "client/data/loaders/zone/LoaderTeleportData.h"
#include "client/data/loaders/zone/LoaderTeleportLinkData.h"
#include "client/data/loaders/zone/LoaderZoneSettingData.h"
#include "client/tools/previewer/DataManagerTester.h"
#include "engine/base/DataError.h"
#include "engine/base/Encoding.h"
#include "engine/base/PreloadedTexts.h"
#include "tests/client/GameWorld.h"

namespace vanta {
namespace {

// With a copy of the sample tables as its content.
class SampleTablesTest : public GameWorld<> {
protected:
    SampleTablesTest() {
        Files::CreateFolder(root);
        std::filesystem::copy("demo/content/Assets", root + "/Assets", std::filesystem::copy_options::recursive);
        // Binaries that came along with the copy would hide a failure to write them, so each test
        // starts with JSON alone.
        std::filesystem::remove_all(root + "/" + RuntimeDataStream().BinaryReadPath());
        folder.Write("resources/Sec/RSAKey.xml", Files::Read("client/resources/Sec/RSAKey.xml").value());
    }
    // Preloaded texts are global and would otherwise reach the next test.
    ~SampleTablesTest() override { PreloadedTexts::Clear(); }

    // All sheets, as a server and the client together read them.
    std::string ReadAll(eRunType runType) {
        LoaderSet set;
        set.SetLogger(logger);
        set.Load(std::make_shared<RuntimeDataStreamTools>(root), runType);
        Json sheets;
        for (const auto& [fileName, sheet] : set.Sheets()) sheets.Set(sheet->Name(), sheet->ToJson());
        return sheets.ToText();
    }

    void Await(Routine routine) {
        // The routine needs frames to get on, so they are run here until it has ended.
        RoutineHandle handle = Routines::Start(std::move(routine));
        EXPECT_TRUE(run.RunUntil([&] { return !handle.Running(); }));
    }

    // The folder belongs to the base class, so it is ready when this is set, and root in turn is
    // ready for the constructor's body.
    const std::string root = folder.path + "/content";
    std::shared_ptr<TestLogger> logger = std::make_shared<TestLogger>();
    DataManager& manager = DataManager::Instance();
};

}

TEST_F(SampleTablesTest, BothFormsHoldTheSameRows) {
    // This must be a statement of its own: it writes the binaries that the next line reads, and
    // the order in which a call's arguments are evaluated is not fixed.
    std::string fromJson = ReadAll(eRunType::serializeJsonToBinary);
    EXPECT_EQ(ReadAll(eRunType::loadBinary), fromJson);
    EXPECT_EQ(logger->Said(), "");
}

TEST_F(SampleTablesTest, TheGameLoadsThemFromItsContentWithoutAComplaint) {
    // Called for the binaries it writes; the text it returns is not needed.
    ReadAll(eRunType::serializeJsonToBinary);
    for (eRunType runType : {eRunType::loadBinary, eRunType::loadJson}) {
        manager.Init(std::make_shared<RuntimeDataStream>(), logger, true);
        Await(manager.Preload(runType));
        Await(manager.LoadAsyncForClient(runType));
        // The checks below must get by on the loaded tables alone, and the next round has to
        // preload for itself.
        PreloadedTexts::Clear();

        ASSERT_TRUE(manager.IsLoaded());
        EXPECT_EQ(logger->Said(), "");
        EXPECT_THAT(logged, testing::IsEmpty());
        const auto& classes = DataManager::Get<LoaderClassData>();
        EXPECT_THAT(classes.GetBaseClassIdList(), testing::ElementsAre(1, 2, 3, 4, 5, 6));
        EXPECT_EQ(DataManager::Get<LoaderIconData>().GetIconPath(classes.GetClassSymbolId(61)),
                  "Class/ElementalMaster.png");
        // The banned word is starred when it stands alone, one star for each of its 2 letters, but
        // left as it is at the start of a longer word.
        EXPECT_EQ(DataManager::Get<LoaderBannedWord>().ChatBannedWordFilter("바보온달은 바보"), "바보온달은 **");
        EXPECT_GT(VantaReadOnly::Instance().MAX_FRIEND_COUNT, 0);
    }
    EXPECT_EQ(RsaEncrypt("secret", manager.GetRSAKey()).size(), 256);

    // No Preload comes before this one and the texts are cleared, so the load must fail. It logs
    // one error instead of throwing, and the earlier success no longer counts as loaded.
    Await(manager.LoadAsyncForClient(eRunType::loadBinary));
    EXPECT_FALSE(manager.IsLoaded());
    EXPECT_THAT(logged, testing::ElementsAre(testing::HasSubstr("the file is missing")));
}

TEST_F(SampleTablesTest, WhatTheRowsNameIsThere) {
    manager.Init(std::make_shared<RuntimeDataStreamTools>(root), logger, true);
    manager.Load(eRunType::loadJson);
    for (const ItemData& item : DataManager::Get<LoaderItemData>().GetItemDatas()) {
        std::string icon = DataManager::Get<LoaderIconData>().GetIconPath(item.IconId);
        // The pictures are looked up in the demo folder itself, as the fixture copies only Assets.
        // The item's id is printed to find the row at fault.
        EXPECT_TRUE(icon.ends_with(".png") && Files::Exists("demo/content/Art/Icon_RuntimeLoad/" + icon))
            << item.ItemId;
    }
    for (const ZoneSettingData& zone : DataManager::Get<LoaderZoneSettingData>().GetZoneSettingDataList()) {
        for (auto link : DataManager::Get<LoaderTeleportLinkData>().GetTeleportLinkDataByZoneId(zone.Id)) {
            EXPECT_TRUE(DataManager::Get<LoaderTeleportData>().GetTeleportData(zone.Id, link->TeleportKey)) << link->Id;
        }
    }

    // Keys of texts look like "Item_Gold".
    const std::string sheets = ReadAll(eRunType::loadJson);
    // The colon keeps the match to values and leaves out the names of fields. The raw string needs
    // the delimiter re because the pattern itself contains a bracket followed by a quote.
    const std::regex key(R"re(: ?"([A-Z][a-z]+_\w+)")re");
    folder.Write("resources/Localization.csv", "");
    for (auto [language, gold] : {std::pair{Language::Korean, "골드"}, {Language::English, "Gold"}}) {
        L10NTextManager::Create(language);
        Await(L10NTextManager::Instance().LoadAllAsync());
        EXPECT_EQ(Localization::Get("Item_Gold"), gold);
        // The iterator points into sheets and key, so both must be named objects that outlive it.
        std::sregex_iterator found(sheets.begin(), sheets.end(), key), end;
        // Without a match the loop would check nothing and pass.
        EXPECT_NE(found, end);
        for (; found != end; ++found) {
            // Neither an empty text nor the key itself counts as a translation.
            EXPECT_THAT(Localization::Get(found->str(1)), testing::Not(testing::AnyOf("", found->str(1))));
        }
    }
}

TEST_F(SampleTablesTest, TheKeyMustShipWithTheProgram) {
    Files::Delete(folder.path + "/resources/Sec/RSAKey.xml");
    // A key among the content must not stand in for the one in the resources, so Init throws
    // although this file is there.
    folder.Write("content/Sec/RSAKey", "downloaded");
    EXPECT_THROW(manager.Init(std::make_shared<RuntimeDataStream>(), nullptr, true), DataError);
}

TEST_F(SampleTablesTest, ADeveloperLoadsThemStraightFromTheFolder) {
    // The folders are global, so the former ones are kept and put back before the checks.
    Folders former = Folders::Get();
    Folders::Set({.application = root});
    TroskUtil::DataLoadInTestEditor();
    Folders::Set(former);
    EXPECT_EQ(DataManager::Get<LoaderClassData>().GetNextClassId(1), 11);
}

TEST_F(SampleTablesTest, TheTesterLoadsThemInEveryWay) {
    Folders former = Folders::Get();
    Folders::Set({.application = root});
    SceneObject::Create("tester")->Add<DataManagerTester>();
    // The tester goes through its loads over several frames; the type of the stream tells when it
    // has come to the one from the content.
    auto isOfContent = [&] {
        return manager.IsLoaded() && std::dynamic_pointer_cast<RuntimeDataStream>(manager.GetStream());
    };
    EXPECT_TRUE(run.RunUntil(isOfContent));
    // One more second shows that no other load follows and replaces this one.
    run.Run(1);
    Folders::Set(former);
    EXPECT_TRUE(isOfContent());
    EXPECT_THAT(logged, testing::IsEmpty());
    EXPECT_FALSE(PreloadedTexts::Find("TestData"));

    const auto& samples = DataManager::Get<LoaderTestData>();
    Row<TestData> bow = samples.GetTestData(3);
    ASSERT_TRUE(bow);
    EXPECT_EQ(bow->weaponType, eWeaponType::bow);
    // The second value is the greatest int32_t, which must come through the load unchanged.
    EXPECT_THAT(bow->powerList, testing::ElementsAre(-7, 2147483647));
    EXPECT_TRUE(bow->TestOther.Empty());
    // The two sheets have ids of their own: 40 is missing in one and present in the other.
    EXPECT_FALSE(samples.GetTestData(40));
    EXPECT_TRUE(samples.GetTestOtherData(40));
}

}
