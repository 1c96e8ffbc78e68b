/*
 * Checks the sample's data tables against what relies on them: pictures and atlases for icons,
 * items for recipes and collections, dialogues for tutorials, and messages for the demo server's
 * results. Some checks read a table's JSON directly, others go through the demo server's loaders.
 * CheckIcons and CheckResults take the table as an argument and return their Problems, so that
 * each runs once on the sample, where nothing may be found, and once on a made-up table, where the
 * exact findings are compared.
 */
#include "client/data/loaders/crafting/LoaderCollectionData.h"
#include "client/data/loaders/crafting/LoaderCollectionItemData.h"
#include "client/data/loaders/crafting/LoaderCraftingData.h"
#include "client/data/loaders/crafting/LoaderCraftingMaterial.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/data/loaders/item/LoaderItemDisassembleData.h"
#include "client/data/loaders/presentation/LoaderIconData.h"
#include "client/data/loaders/quest/LoaderDialogueData.h"
#include "client/data/loaders/quest/LoaderTutorialData.h"
#include "client/data/loaders/reward/LoaderRewardConfirm.h"
#include "client/data/loaders/reward/LoaderRewardGroup.h"
#include "client/data/loaders/reward/LoaderRewardList.h"
#include "client/data/loaders/shop/LoaderShopItemData.h"
#include "client/protocol/enums/PacketResult.h"
#include "client/ui/UIUtil.h"
#include "demo/server/Tables.h"
#include "engine/base/Json.h"
#include "engine/graphics/Atlas.h"
#include "tests/client/ui/UIWorld.h"
#include "tests/content/SourceFile.h"

using namespace vanta;

namespace {

TextFile SampleTable(std::string_view name) {
    return TextFile::Read(Format("{0}/GameData/{1}.json", SampleData, name));
}

// The results that a source names, by their enumeration or an alias of it, each with a place.
std::map<ePacketCommonResult, std::string> ResultsNamedIn(const std::vector<SourceFile>& sources) {
    constexpr std::string_view Enumeration = "ePacketCommonResult";
    std::set<std::string> qualifiers = {std::string(Enumeration)};
    std::set<const SourceFile*> unqualified;
    // All sources are gone through for aliases before any result is looked up, so an alias also
    // counts in files other than the one that declares it.
    for (const SourceFile& source : sources) {
        for (const Token& token : source.AllTokens()) {
            if (!token.Is(Enumeration) || !(&token)[1].Is(";")) continue;
            // In "using Answer = ePacketCommonResult;" the alias stands two tokens before the
            // enumeration.
            if ((&token)[-1].Is("=")) qualifiers.insert((&token)[-2].text);
            // After "using enum" the bare names count too, but only in this same file.
            if ((&token)[-1].Is("enum")) unqualified.insert(&source);
        }
    }
    std::map<ePacketCommonResult, std::string> results;
    for (const SourceFile& source : sources) {
        for (const Token& token : source.AllTokens()) {
            if (!token.IsWord()) continue;
            bool isResult =
                (&token)[-1].Is("::") ? qualifiers.contains((&token)[-2].text) : unqualified.contains(&source);
            auto result = isResult ? FindEnum<ePacketCommonResult>(token.text) : std::nullopt;
            // The first place is kept, so a result that is named often is reported once.
            if (result) results.try_emplace(*result, source.PlaceOf(token));
        }
    }
    return results;
}

// That the rows' keys have texts is checked with those of all tables.
Problems CheckResults(const std::vector<SourceFile>& server, const TextFile& table) {
    std::map<ePacketCommonResult, std::string> results = ResultsNamedIn(server);
    results.erase(ePacketCommonResult::Success);
    // The server refuses what it does not know by an empty reply.
    results.try_emplace(ePacketCommonResult::None, table.PlaceAt(0));
    const Json sheets = Json::Parse(table.text);
    for (const Json& row : sheets["PacketMessageData"].Items()) {
        // A row whose key is empty counts as no message, and its result stays among the problems.
        if (!row["localizeKey"].AsText().empty()) results.erase(ePacketCommonResult{row["id"].AsInt()});
    }
    Problems problems;
    for (const auto& [result, place] : results) {
        // Doubled braces come out as single ones, so the message holds a row ready to paste, such
        // as {"id": -36, "localizeKey": "UIPK_FailedFastLogin"}.
        problems.Add(place, R"({0} would show as a number; add {{"id": {1}, "localizeKey": "UIPK_{0}"}} to {2})",
                     result, static_cast<int>(result), table.path);
    }
    return problems;
}

// Whatever players can have more than once: all but what the tutorial alone gives. What recipes make counts, since
// their materials have to be among these items too.
std::set<int32_t> ItemsWithSource() {
    using demo::Tables;
    std::set<int32_t> items;
    std::set<int32_t> lessons;
    for (const TutorialData& step : Tables::Get<LoaderTutorialData>().GetTutorialList()) {
        lessons.insert(step.RewardConfirmId);
    }
    const Json rewards = Json::Parse(SampleTable("RewardConfirm").text);
    for (const Json& reward : rewards["RewardConfirm"].Items()) {
        int32_t id = reward["RewardConfirmId"].AsInt();
        // Leaves out the reward, not its items: an item that a lesson gives still counts if
        // another reward, a shop or a recipe has it.
        if (lessons.contains(id)) continue;
        for (int groupId : Tables::Get<LoaderRewardConfirm>().GetRewardGroupData(id)) {
            auto group = Tables::Get<LoaderRewardGroup>().GetRewardGroupInfoData(groupId);
            for (const RewardListInfo& list : group->rewardList) {
                for (const auto& item : *Tables::Get<LoaderRewardList>().GetRewardItemData(list.listId)) {
                    items.insert(item.itemId);
                }
            }
        }
    }
    const Json shops = Json::Parse(SampleTable("ShopData").text);
    for (const Json& shop : shops["ShopData"].Items()) {
        // Goods of any other type of shop do not count as a source.
        if (shop["ShopType"].AsText() != "Buy") continue;
        for (auto good : Tables::Get<LoaderShopItemData>().GetShopItemDatas(shop["ShopItemGroupId"].AsInt())) {
            items.insert(good->ItemId);
        }
    }
    for (const CraftingData& recipe : Tables::Get<LoaderCraftingData>().GetAllValues()) {
        items.insert({recipe.CraftingItemID, recipe.GreatCraftingItemID, recipe.FailCraftingItemID});
    }
    const auto& salvage = Tables::Get<LoaderItemDisassembleData>();
    // Goes over all items, not just those found so far, so what an item breaks into counts even if
    // the item itself has no source.
    for (const ItemData& item : Tables::Get<LoaderItemData>().GetItemDatas()) {
        items.insert(item.BrokenItem);
        auto row = salvage.GetItemDisassembleData(item.DisassembleId);
        // An item that cannot be disassembled adds only its BrokenItem.
        if (!row) continue;
        for (auto material : salvage.GetDisassembleMateraiData(row->DisassembleMaterialGroupId)) {
            items.insert(material->DisassembleMaterialItemId);
        }
    }
    return items;
}

// Builds on UIWorld for the address of an atlas and for loading it, which the check of sprites
// needs.
class TablesContent : public UIWorld {
protected:
    Problems CheckIcons(const TextFile& table) {
        Problems problems;
        const Json sheets = Json::Parse(table.text);
        for (const Json& row : sheets["IconData"].Items()) {
            std::string name = row["PrefabData"].AsText();
            // A row without an AtlasType is read as "None", and its PrefabData is then the path of
            // a picture: "item/Gold.png" is looked for at
            // demo/content/Art/Icon_RuntimeLoad/item/Gold.png.
            std::string atlasName = row["AtlasType"].AsText("None");
            // The quotes make the search match the whole value and not a part of a longer one. If
            // several rows share a name, the first is given as the place.
            std::string place = table.PlaceOf('"' + name + '"');
            if (atlasName == "None") {
                std::string path = Format("{0}/{1}{2}", SampleContent, LoaderIconData::prefix, name);
                // An empty name is caught first, since the path would then be only the folder of
                // the pictures.
                if (name.empty() || !Files::Exists(path)) problems.Add(place, "{0} is missing; add the picture", path);
                continue;
            }
            // An AtlasType that is not in the enumeration throws here and so fails the test at
            // once, without a place.
            std::string address = UI().GetAtlasAddress(FindEnum<eAtlasTypes>(atlasName).value());
            // Each atlas is loaded once and kept for the rows after it. One that fails to load
            // stays null, is tried again at the next row, and makes every row that uses it a
            // problem.
            Asset<Atlas>& atlas = _atlases[address];
            if (!atlas) atlas = content.LoadNow<Atlas>(address);
            if (!atlas || !atlas->Find(name)) problems.Add(place, "{0} has no sprite {1}; add it there", address, name);
        }
        return problems;
    }

private:
    std::map<std::string, Asset<Atlas>> _atlases;
};

}

TEST_F(TablesContent, IconRowsHaveTheirPictures) {
    CheckIcons(SampleTable("IconData")).ExpectNone();
}

TEST_F(TablesContent, MissingIconsAreFound) {
    Problems problems = CheckIcons({"a.json", R"({"IconData": [
        {"Id": 1, "PrefabData": "item/Gold.png"}, {"Id": 2, "AtlasType": "Common", "PrefabData": "SymbolStar"},
        {"Id": 3, "PrefabData": "item/gold.png"},
        {"Id": 4, "AtlasType": "Hud", "PrefabData": "Gone"}]})"});
    EXPECT_THAT(
        problems.all,
        testing::ElementsAre("a.json:3: demo/content/Art/Icon_RuntimeLoad/item/gold.png is missing; add the picture",
                             "a.json:4: Art/UIAtlas/atlas_hud.spriteatlas has no sprite Gone; add it there"));
}

TEST(MenuContent, WhatIsLockedSaysThatItHasOpened) {
    const Json sheets = Json::Parse(SampleTable("UIConfig").text);
    for (const Json& row : sheets["UIConfig"].Items()) {
        // Only rows with a UILockType need a UILockDesc; the others pass with or without one.
        bool isLocked = !row["UILockType"].AsText().empty();
        EXPECT_FALSE(isLocked && row["UILockDesc"].AsText().empty()) << row["MenuType"].AsText();
    }
}

TEST(ItemsContent, WhatRecipesAndCollectionsNeedCanBeHad) {
    using demo::Tables;
    const std::set<int32_t> items = ItemsWithSource();
    for (const CraftingData& recipe : Tables::Get<LoaderCraftingData>().GetAllValues()) {
        // A recipe names a group of materials, and each item of that group is checked on its own,
        // so one recipe can fail several times.
        for (int itemId : Tables::Get<LoaderCraftingMaterial>().GetMaterialItemIdList(recipe.MaterialGroupId)) {
            EXPECT_TRUE(items.contains(itemId)) << "recipe " << recipe.Id << " needs item " << itemId;
        }
    }
    for (const CollectionData& collection : Tables::Get<LoaderCollectionData>().GetTotalList()) {
        // The entries of pet collections are not compared with the items.
        if (collection.CollectionType == eCollectionType::Pet) continue;
        for (int itemId :
             Tables::Get<LoaderCollectionItemData>().GetCollectionItemList(collection.CollectionItemDataId)) {
            EXPECT_TRUE(items.contains(itemId)) << "collection " << collection.Id << " needs item " << itemId;
        }
    }
}

// One that goes on by itself ends after its first line.
TEST(TutorialsContent, ATalkOfSeveralLinesWaitsForThePlayer) {
    using demo::Tables;
    for (const TutorialData& step : Tables::Get<LoaderTutorialData>().GetTutorialList()) {
        for (int32_t id : {step.StartDialogueId, step.EndDialogueId}) {
            Row<DialogueData> talk = Tables::Get<LoaderDialogueData>().GetDialogData(id);
            // A step whose start or end has no dialogue is passed over. Only talks with
            // AutoStepActiveType set are held to a single line.
            if (talk && talk->AutoStepActiveType) EXPECT_EQ(UIUtil::GetDialogMaxLineCount(*talk), 1) << id;
        }
    }
}

TEST(ResultsContent, TheResultsOfTheDemoServerHaveTheirMessages) {
    CheckResults(SourceFile::ReadAll("demo/server"), SampleTable("PacketMessageData")).ExpectNone();
}

TEST(ResultsContent, AResultWithoutAMessageIsFound) {
    std::vector<SourceFile> server;
    // Success is never reported, and eOther is no alias of the enumeration, so of these lines only
    // FailedFastLogin, Maintenance and NotFoundUser remain to be matched with rows.
    server.emplace_back(TextFile{"a.cpp",
                                 "using Answer = ePacketCommonResult;\n"
                                 "Send(ok ? Answer::Success : Answer::FailedFastLogin, eOther::NotFoundZone);\n"
                                 "Send(ePacketCommonResult::Maintenance, ePacketCommonResult::NotFoundUser);"});
    server.emplace_back(TextFile{"b.cpp", "using enum ePacketCommonResult;\nreturn InventoryFull;"});
    // The id has to be the value of Maintenance, which is thereby the one result here that has its
    // message.
    TextFile table{"a.json", R"({"PacketMessageData": [{"id": -5008, "localizeKey": "UIPK_Maintenance"}]})"};
    // The problems are in a sorted set, so they are expected in the order of their places and not
    // in that of the results' values. None appears although no source names it.
    EXPECT_THAT(
        CheckResults(server, table).all,
        testing::ElementsAre(testing::StartsWith("a.cpp:2: FailedFastLogin would show as a number; add "
                                                 R"({"id": -36, "localizeKey": "UIPK_FailedFastLogin"})"),
                             testing::StartsWith("a.cpp:3: NotFoundUser"), testing::StartsWith("a.json:1: None"),
                             testing::StartsWith("b.cpp:2: InventoryFull")));
}
