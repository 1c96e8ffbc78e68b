#pragma once

#include <array>
#include <vector>

#include "client/data/BaseLoader.h"
#include "client/data/records/Crafting.h"

namespace vanta {

// A recipe consumes the lines of one group. A line takes its main item or one of three substitutes, and each of the
// four is a pair of items that are interchangeable.
class LoaderCraftingMaterial : public BaseLoader {
public:
    // Each of the two may be 0.
    struct Pair {
        int first = 0;
        int second = 0;
        // The recipe that makes it, or 0.
        int recipeId = 0;

        // 0 if there is none.
        int ItemId() const { return first != 0 ? first : second; }
    };
    // The main items, and then the substitutes.
    static std::array<Pair, 4> PairsOf(const CraftingMaterial& line);

    Row<CraftingMaterial> GetCraftingMaterial(int id) const { return _byId[id]; }
    // All items that the line takes.
    Row<std::vector<int>> GetMaterialIdList(int id) const { return _itemIds.Find(id); }

    std::vector<int> GetMaterialGroupIdList() const { return _groups.Keys(); }
    const RowList<CraftingMaterial>& GetMaterialItemList(int groupId) const { return _groups[groupId]; }
    // All items that the group's lines take, and how many these are.
    std::vector<int> GetMaterialItemIdList(int groupId) const;
    int GetCraftingMaterialCount(int groupId) const { return static_cast<int>(GetMaterialItemIdList(groupId).size()); }

    bool IsCraftingMaterial(int groupId, int materialId) const {
        return static_cast<bool>(LineOf(groupId, materialId));
    }
    bool IsMaterialVerify(int groupId, const std::vector<int>& materialIds) const;
    // How many of the item one craft needs.
    int GetCraftingMaterialCount(int groupId, int materialId) const;

    // The group of the first line that takes the item, and the group of each such line.
    int GetCraftingMaterialItem(int itemId) const;
    std::vector<int> GetCraftingMaterialList(int itemId) const;

    // The substitutes of a main item.
    std::vector<int> GetChangeMaterialList(int groupId, int materialId) const;
    // The recipe that makes a substitute.
    int GetCraftingMaterialLink(int changeId) const { return _links[changeId]; }
    // The second item of the pair that begins with this one.
    int GetSecondMaterialItemId(int groupId, int materialId) const;

private:
    Row<CraftingMaterial> LineOf(int groupId, int materialId) const;

    void ReadStream() override;
    void Check() const override;

    RowMap<int, CraftingMaterial> _byId;
    RowGroups<int, CraftingMaterial> _groups;
    Lookup<int, std::vector<int>> _itemIds;
    Lookup<int, int> _links;
};

}
