/*
 * Fills small tables with rows written in the test and checks what the presentation loaders make
 * of them: lookups, sort orders, default values and the messages left for bad rows. Side tables go
 * in first through Set, then a closing Load brings in the table under test, and after that Get
 * hands out the loaders. FailureWith serves tables that must be refused and yields the error text.
 * One test works on a JSON file in a folder of its own instead, edits it and reads it back.
 */
#include "client/data/RuntimeDataStreamTools.h"
#include "client/data/loaders/presentation/LoaderCameraSettingData.h"
#include "client/data/loaders/presentation/LoaderCombatFloatingData.h"
#include "client/data/loaders/presentation/LoaderCommonEffect.h"
#include "client/data/loaders/presentation/LoaderIconData.h"
#include "client/data/loaders/presentation/LoaderSoundData.h"
#include "client/data/loaders/presentation/LoaderSystemMessage.h"
#include "client/data/loaders/presentation/LoaderUIConfig.h"
#include "client/data/loaders/presentation/LoaderUiStatInfoData.h"
#include "tests/TestFolder.h"
#include "tests/client/data/TableTest.h"

namespace vanta {

using PresentationTablesTest = TableTest;

TEST_F(PresentationTablesTest, AViewIsFoundByItsPlaceAndBringsItsObjects) {
    tables.Set<CameraActiveObject>(
        {{5, "", "Fog", {3, 4}}, {6, "", "Halo", {3}, eCharacterClass::Cleric}, {7, "", "Never"}});
    tables.Set<CameraViewSetting>({{1, 2, 10}, {2, 1, 10}, {3, 1, 10}});
    tables.Load<CameraSettingData>({{8, "", {"Default", "cull0", "Unknown"}, {6, 7, 99}, {5, 6, 5}}});
    const auto& cameras = Get<LoaderCameraSettingData>();
    // Three layer names give three bits: 0, 4 and 31.
    EXPECT_EQ(cameras.GetCameraLayerMask(0), 0x80000011);
    // The argument is the place in the sheet, not the Id, so the row with Id 8 answers to 0. A
    // place outside the sheet gives an empty mask.
    EXPECT_EQ(cameras.GetCameraLayerMask(8) + cameras.GetCameraLayerMask(-1), 0);
    // Of the objects 6, 7 and 99 only 6 qualifies: 7 lists no view and 99 has no row. Halo's class
    // plays no part here, unlike in the character lookups below.
    EXPECT_THAT(cameras.GetEnvironmentObject(0, 3), ElementsAre("Halo.prefab"));
    // The list 5, 6, 5 keeps its repeat, so the Knight gets Fog twice and the Cleric gets Halo as
    // well.
    EXPECT_THAT(cameras.GetCharacterObject(0, 3, eCharacterClass::Knight), ElementsAre("Fog.prefab", "Fog.prefab"));
    EXPECT_EQ(cameras.GetCharacterObject(0, 3, eCharacterClass::Cleric).size(), 3);
    EXPECT_THAT(cameras.GetCharacterObject(0, 9, eCharacterClass::Cleric), IsEmpty());
    // Rows 2 and 3 share this key, and the earlier one wins.
    EXPECT_EQ(cameras.GetViewSettingData(10, 1)->Id, 2);
}

TEST_F(PresentationTablesTest, IconsAreCheckedAndMissesAreTold) {
    tables.Set<SystemMessageData>({});
    tables.Set<CommonEffectData>({});
    // Row 2 names an atlas and is not asked for a .png ending. Row 3 names none, and its empty
    // path breaks both rules, hence two messages.
    tables.Load<IconData>({{1, {}, "a.png"}, {2, eAtlasType::Hud, "b"}, {3, {}, ""}});
    EXPECT_EQ(Get<LoaderIconData>().GetIconPath(1) + Get<LoaderIconData>().GetIconPath(4), "a.png");
    // The first lookup finds nothing, so || goes on to the second and both leave their message, in
    // this order.
    EXPECT_FALSE(Get<LoaderSystemMessage>().GetMessage(5) || Get<LoaderCommonEffect>().GetData(6));
    EXPECT_EQ(tables.Said(),
              "LoaderIconData :: 아이콘 경로가 비어있습니다. id - 3\n"
              "LoaderIconData :: 아이콘 경로에 .png 확장자가 빠졌습니다. id - 3, string - SharedLib.Data.IconData\n"
              "LoaderIconData :: 없는 Icon id -4\n"
              "LoaderSystemMEssage :: 없는 메시지 인덱스 - 5\n"
              "없는 CommonEffect id : 6");
}

TEST_F(PresentationTablesTest, EffectsFloatingTextsAndAlarmsAreReadyToPlay) {
    using enum eCombatFloatingCondition;
    constexpr auto Potion = eSettingType::HpPotionAlarm;
    // Row 1 has three numbers for pos but only one for rot and two for scale. Lists that are too
    // short are dropped whole for the default, zero for the rotation and one for the scale.
    tables.Set<CommonEffectData>({{.index = 1, .pos = {1, 2, 3}, .rot = {1}, .scale = {2, 2}},
                                  {.index = 2, .boneString = "Bip001 Head"},
                                  {.index = 3, .boneString = "Tail"}});
    tables.Set<SoundData>({});
    tables.Set<SettingSoundData>({{3, Potion, 2}, {1, eSettingType::PvPHitAlarm}, {2, Potion, 1}});
    tables.Load<CombatFloatingData>({{1, Critical, "Crit"}});
    const auto& effects = Get<LoaderCommonEffect>();
    EXPECT_THAT(Each(effects.GetAllEffects(), &CommonEffectData::boneInt), ElementsAre(99, 2, 8));
    Row<CommonEffectData> effect = effects.GetData(1);
    EXPECT_THAT((std::array{effect->posVec, effect->rotVec, effect->scaleVec}),
                ElementsAre(Vector3{1, 2, 3}, Vector3{}, Vector3{1, 1, 1}));
    EXPECT_EQ(Get<LoaderCombatFloatingData>().GetTemplateAddress(Critical), "UI/Nameplate/Crit.prefab");
    EXPECT_EQ(Get<LoaderCombatFloatingData>().GetTemplateAddress(Miss), "");
    const auto& sounds = Get<LoaderSoundData>();
    // The number is a place among the rows of this alarm in sheet order: 0 is Id 3 and 1 is Id 2.
    // It is not the third column, where Id 3 holds 2, as the miss below shows.
    EXPECT_EQ(sounds.GetSoundSettingData(Potion, 1)->Id, 2);
    EXPECT_FALSE(sounds.GetSoundSettingData(Potion, 2) || sounds.GetSoundSettingData(Potion, -1));
    // Two rows for one condition fail the load, and the error counts rows from 1.
    EXPECT_THAT(FailureWith<CombatFloatingData>({{1, Miss}, {2, Miss}}),
                HasSubstr("row 2: an earlier row has the key Miss"));
}

TEST_F(PresentationTablesTest, AToolWritesTheEffectsBack) {
    TestFolder folder;
    folder.Write("Assets/ResourceBundles/Data/GameData/CommonEffectData.json",
                 R"({"CommonEffectData": [{"index": 3, "filename": "c"}, {"index": 2},
            {"index": 1, "filename": "a", "rot": [0, 9, 0]}]})");
    auto stream = std::make_shared<RuntimeDataStreamTools>(folder.path);
    const std::vector kinds = {DataLoader<LoaderCommonEffect>("CommonEffectData.json", eReadType::common)};
    // Two separate sets, so that what reread holds can only come from the file and not from the
    // edited rows in memory.
    LoaderSet edited(kinds), reread(kinds);
    edited.Load(stream, eRunType::loadJson);
    auto& effects = edited.Get<LoaderCommonEffect>();
    effects.EditorGetAllEffectDict().At(1)->SetCommonEffectData(1, "note", "b", 2, true, {1, 2, 3}, {}, {1, 1, 1}, true,
                                                                false, false, "Root", 7);
    // Without a written file the second load would read the old rows, so the test stops here on
    // failure.
    ASSERT_TRUE(effects.EditorWriteJSONFile(*stream));
    effects.EditorSort();
    EXPECT_THAT(Each(effects.GetAllEffects(), &CommonEffectData::index), ElementsAre(1, 2, 3));

    reread.Load(stream, eRunType::loadJson);
    RowList<CommonEffectData> written = reread.Get<LoaderCommonEffect>().GetAllEffects();
    // Row 2 has no filename and is left out of the file, although it is still in memory above.
    EXPECT_THAT(Each(written, &CommonEffectData::index), ElementsAre(1, 3));
    // The empty rotation argument leaves the file's {0, 9, 0} in place, and a scale of {1, 1, 1}
    // comes back as an empty list.
    EXPECT_TRUE(
        IsSame(*written.at(0), {1, "note", "b", 2, true, {1, 2, 3}, {0, 9, 0}, {}, true, false, false, "Root", 7}));
}

TEST_F(PresentationTablesTest, MenuButtonsAndTabsKeepTheOrderOfTheirSheets) {
    using enum eButtonPosition;
    constexpr auto Level = eUILockType::Level;
    constexpr auto Tab = eContentTopMenu::QuestMain;
    tables.Set<UICategoryMenuConfig>(
        {{1, eCategoryContentType::Quest, Tab, 2, "b"}, {2, eCategoryContentType::Quest, Tab, 1, "a"}});
    tables.Load<UIConfig>({{4, List, 1, eMenuType::Pet, 0, "", Level, 10},
                           {2, Title, 1, eMenuType::Pet, 0, "", Level, 10},
                           {3, List, 2, eMenuType::Skill, 0, "", Level, 0}});
    const auto& menu = Get<LoaderUIConfig>();
    // Rows 4 and 2 both open Pet. Without a position the first in the sheet is taken, not the
    // lowest Id.
    EXPECT_EQ(menu.GetUIConfigData(eMenuType::Pet)->Id, 4);
    EXPECT_EQ(menu.GetUIConfigData(Title, eMenuType::Pet)->Id, 2);
    EXPECT_THAT(Each(menu.GetUIConfigDataList(List), &UIConfig::Id), ElementsAre(4, 3));
    EXPECT_THAT(Each(menu.GetUnLockContents(Level, 10), &UIConfig::Id), ElementsAre(4, 2));
    // Row 3 has exactly this lock and value, but a value of 0 is never announced as an unlock.
    EXPECT_THAT(menu.GetUnLockContents(Level, 0), IsEmpty());
    EXPECT_THAT(Each(menu.GetCategoryMenuDict(eCategoryContentType::Quest)[Tab], &UICategoryInfo::menuButtonName),
                ElementsAre("b", "a"));
}

TEST_F(PresentationTablesTest, StatLinesAreSortedAndNameRealStats) {
    using enum eUiStatCategory;
    // "3" is read as the number of a stat and gives INT, while "null", "None", "9999" and empty
    // cells add nothing.
    tables.Set<UiStatInfoMerge>({{2, UiAttackGroup, "", "STR", "null", "3", "", "None", "9999"}, {1, UiAttackGroup}});
    tables.Load<UiStatInfoData>(
        {{1, UiUtilGroup, "STR"}, {5, UiAttackGroup, "DEX"}, {4, UiAttackGroup, "INT"}, {2, none, "CON"}});
    const auto& lines = Get<LoaderUiStatInfoData>();
    // Asking for none returns the lines of the real groups, by group and then by Id: 4 and 5 from
    // attack, then 1. Row 2, itself in none, is left out.
    EXPECT_THAT(Each(lines.GetStatInfoData(none), &StatInfoData::Id), ElementsAre(4, 5, 1));
    EXPECT_EQ(lines.GetUIStatInfo(eStatType::DEX)->UistatCategoryID, 5);
    // Place 1 holds the row with Id 2, which came first in the sheet, so the merged lines are
    // sorted by Id too.
    const StatMergeInfoData& merged = lines.GetStatMergeInfoData(UiAttackGroup).at(1);
    EXPECT_THAT(merged.addStatList, ElementsAre(eStatType::STR, eStatType::INT));
    EXPECT_TRUE(merged.perStatList.empty() && merged.applyStatList.empty());

    // Stat names are case-sensitive, and an unknown one fails the load instead of being skipped.
    EXPECT_THAT(FailureWith<UiStatInfoMerge>({{1, none, "", "str"}}),
                HasSubstr("sheet UiStatInfoMerge, row 1: there is no stat \"str\""));
    EXPECT_THAT(FailureWith<UiStatInfoData>({{1, none, "STR"}, {2, none, "STR"}}),
                HasSubstr("row 2: an earlier row has the key STR"));
}

}
