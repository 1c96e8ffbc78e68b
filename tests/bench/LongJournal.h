/*
 * Makes a copy of the sample content and swells its tables, so that lists in the client become
 * long. The constructor does all of this on disk: Repeat appends numbered copies of one existing
 * row to a JSON table, and AddPoints appends the matching points to the village's CSV. The static
 * Held functions build packets whose ids refer to those new rows, so they make sense only together
 * with content that was written here.
 */
#pragma once

#include <algorithm>
#include <filesystem>
#include <stdexcept>
#include <string>
#include <vector>

#include "client/protocol/Achievement.h"
#include "client/protocol/Pet.h"
#include "client/protocol/Quest.h"
#include "demo/tools/NewHome.h"
#include "engine/base/Files.h"
#include "engine/base/Format.h"
#include "engine/base/Json.h"

namespace bench {

using namespace vanta;

// The sample's content, with many more daily missions, achievements, products, collections, recipes, pets and places
// of the vale.
struct LongJournal : NewHome {
    static constexpr int Missions = 500;
    static constexpr int Achievements = 500;
    static constexpr int Products = 200;
    static constexpr int Collections = 1000;
    static constexpr int Recipes = 2000;
    static constexpr int Pets = 300;
    static constexpr int Places = 200;

    LongJournal() {
        constexpr int DailyVale = 301;
        constexpr int TenSlain = 200001;
        constexpr int Potion = 401;
        constexpr int ShopPotion = 1;
        constexpr int MonthlyChest = 6;
        constexpr int SixBlades = 1001;
        constexpr int PotionRecipe = 410101;
        constexpr int MoonWolf = 14002;
        constexpr int Lake = 7;
        // The source is relative to the working directory. The copy has to come first, since the
        // calls below read and rewrite the files in it.
        std::filesystem::copy("demo/content", path, std::filesystem::copy_options::recursive);
        // An event belongs to one quest.
        Repeat("QuestData", "QuestId", DailyVale, FirstMission, Missions, "CallEvent1Id");
        Repeat("AchievementData", "ID", TenSlain, FirstAchievement, Achievements, "PreAchievementId");
        // A shop has each item once.
        Repeat("ItemData", "ItemId", Potion, FirstProduct, Products, "ItemSell");
        // Item and shop row share their number: shop row 10003 sells item 10003. That is why both
        // calls use the same first id and count.
        Repeat("ShopItemData", "Id", ShopPotion, FirstProduct, Products, "ItemId", true);
        Repeat("BMStoreData", "ID", MonthlyChest, FirstProduct, Products, "LimitLevel");
        Repeat("CollectionItemData", "Id", SixBlades, FirstCollection, Collections, "CollectionItemId8");
        // Linked like the shop: collection 10003 refers to the CollectionItemData row 10003 that
        // was added just before.
        Repeat("CollectionData", "Id", SixBlades, FirstCollection, Collections, "CollectionItemDataId", true);
        Repeat("CraftingData", "Id", PotionRecipe, FirstRecipe, Recipes, "CraftingCount");
        Repeat("PetData", "Id", MoonWolf, FirstPet, Pets);
        Repeat("TeleportLinkData", "Id", Lake, FirstPlace, Places, "TeleportKey", true);
        // Each new link's TeleportKey equals its own id, and the point with that key is added
        // here.
        AddPoints(path + "/Assets/ResourceBundles/Data/TeleportData/Village_teleport.csv");
    }

    // The first ones, as the player holds them: the reward of each fifth waits.
    static std::vector<QuestPacket> Held(int count) {
        std::vector<QuestPacket> quests;
        for (int i = 0; i < count; ++i) {
            // Quests 10000, 10005, 10010 and so on can be rewarded. `count` should not exceed
            // Missions, or there are ids without a row.
            eQuestState state = i % 5 == 0 ? eQuestState::RewardAndComplete : eQuestState::Proceeding;
            quests.push_back({FirstMission + i, state, {0}, {0}, eQuestTalkState::TalkEnd});
        }
        return quests;
    }

    // As many in the category of hunting: the reward of each fifth waits, and that of the next has been taken.
    static std::vector<AchievementPacket> HeldAchievements() {
        // Indexed by the remainder of 5. Unlike with the quests above, a waiting reward is
        // `Completed` here, and `RewardAndComplete` means that it has been taken: 900005 waits,
        // 900006 is done.
        constexpr eAchievementState States[] = {eAchievementState::Completed, eAchievementState::RewardAndComplete,
                                                eAchievementState::Proceeding, eAchievementState::Proceeding,
                                                eAchievementState::Proceeding};
        std::vector<AchievementPacket> achievements;
        for (int i = 0; i < Achievements; ++i) achievements.push_back({FirstAchievement + i, i % 10, States[i % 5]});
        return achievements;
    }

    static std::vector<PetPacket> HeldPets() {
        std::vector<PetPacket> pets;
        // Stacks run from 0 to 2 and levels from 1 to 15: the pet with `i` = 17 has stack 2 and
        // level 3.
        for (int i = 0; i < Pets; ++i) pets.push_back({.petId = FirstPet + i, .stack = i % 3, .level = 1 + i % 15});
        return pets;
    }

private:
    // Where the copies' ids begin. They must not meet ids that the sample already uses in the same
    // table; equal numbers in different tables do no harm.
    static constexpr int FirstMission = 10000;
    static constexpr int FirstAchievement = 900000;
    static constexpr int FirstProduct = 10000;
    static constexpr int FirstCollection = 10000;
    static constexpr int FirstRecipe = 900000;
    static constexpr int FirstPet = 900000;
    static constexpr int FirstPlace = 10000;

    // All over the vale.
    static void AddPoints(const std::string& file) {
        // The new lines are appended directly, so the file has to end with a line break.
        std::string points = *Files::ReadText(file);
        for (int i = 0; i < Places; ++i) {
            // Twenty to a row, 15 apart, with 30 between the rows: Place47 is in column 7 of row
            // 2, at x = -35 and z = -80, with the key 10047.
            points += Format("Place{0},\"({1},0,{2})\",2,\"\",2,0,8,{3}\r\n", i, i % 20 * 15 - 140, i / 20 * 30 - 140,
                             FirstPlace + i);
        }
        Files::Write(file, points);
    }

    // Adds copies of a row to its table, without what `link` refers to, or with that row's copy of the same number.
    void Repeat(const std::string& table, const char* idColumn, int id, int firstId, int count,
                const char* link = nullptr, bool linksToCopy = false) {
        std::string file = path + "/Assets/ResourceBundles/Data/GameData/" + table + ".json";
        Json sheets = Json::Parse(*Files::ReadText(file));
        Json rows = sheets[table];
        const Json::List& items = rows.Items();
        // Compares the id column of each row with `id` and takes the first match.
        auto found = std::ranges::find(items, Json(id), [&](const Json& each) { return each[idColumn]; });
        if (found == items.end()) throw std::runtime_error(Format("{0} has no row {1}", table, id));
        Json row = *found;
        for (int i = 0; i < count; ++i) {
            row.Set(idColumn, firstId + i);
            // With `linksToCopy`, copy 3 of a table that starts at 10000 refers to 10003;
            // otherwise the column is set to 0. The other columns stay as in the original row.
            if (link) row.Set(link, linksToCopy ? firstId + i : 0);
            rows.Add(row);
        }
        // Puts the longer table back in its place, so that whatever else the file holds is kept.
        sheets.Set(table, rows);
        Files::Write(file, sheets.ToText());
    }
};

}
