/*
 * Indexes crafting material lines by id and by group, and flattens the items that a line accepts
 * into one list per line. Queries go from a group to its lines and from there to these lists, so
 * ReadStream has to fill them first. It also links substitutes to recipes. Check then walks the
 * finished lists and reports unknown items and items that repeat within a group.
 */
#include "client/data/loaders/crafting/LoaderCraftingMaterial.h"

#include <algorithm>

#include "client/data/loaders/item/LoaderItemData.h"
#include "engine/base/Lists.h"

namespace vanta {
namespace {

using Pair = LoaderCraftingMaterial::Pair;

Pair MainOf(const CraftingMaterial& line) {
    return {line.MaterialId01, line.MaterialId02, line.LinkCrafting};
}

std::array<Pair, 3> SubstitutesOf(const CraftingMaterial& line) {
    return {{{line.ChangeMaterialId101, line.ChangeMaterialId102, line.LinkChangeCrafting101},
             {line.ChangeMaterialId201, line.ChangeMaterialId202, line.LinkChangeCrafting201},
             {line.ChangeMaterialId301, line.ChangeMaterialId302, line.LinkChangeCrafting301}}};
}

}

std::array<Pair, 4> LoaderCraftingMaterial::PairsOf(const CraftingMaterial& line) {
    auto [one, two, three] = SubstitutesOf(line);
    return {MainOf(line), one, two, three};
}

// Repeats are kept: an item that two lines take appears twice, which is what Check counts on.
std::vector<int> LoaderCraftingMaterial::GetMaterialItemIdList(int groupId) const {
    std::vector<int> all;
    for (Row<CraftingMaterial> line : _groups[groupId]) std::ranges::copy(_itemIds[line->Id], std::back_inserter(all));
    return all;
}

// Looks at each item alone, so an empty list passes and lines left uncovered go unnoticed.
bool LoaderCraftingMaterial::IsMaterialVerify(int groupId, const std::vector<int>& materialIds) const {
    return std::ranges::all_of(materialIds, [&](int materialId) { return IsCraftingMaterial(groupId, materialId); });
}

// The count belongs to the line, so a main item and its substitutes share one number.
int LoaderCraftingMaterial::GetCraftingMaterialCount(int groupId, int materialId) const {
    return CellOf(LineOf(groupId, materialId), &CraftingMaterial::MaterialIdCount);
}

int LoaderCraftingMaterial::GetCraftingMaterialItem(int itemId) const {
    std::vector<int> groupIds = GetCraftingMaterialList(itemId);
    return groupIds.empty() ? 0 : groupIds.front();
}

// Scans the lines of all groups. A group appears once for each of its lines that takes the item,
// so it can be listed twice.
std::vector<int> LoaderCraftingMaterial::GetCraftingMaterialList(int itemId) const {
    std::vector<int> groupIds;
    for (const auto& [id, itemIds] : _itemIds) {
        if (Contains(itemIds, itemId)) groupIds.push_back(_byId[id]->MaterialGroupId);
    }
    return groupIds;
}

std::vector<int> LoaderCraftingMaterial::GetChangeMaterialList(int groupId, int materialId) const {
    const RowList<CraftingMaterial>& lines = _groups[groupId];
    // ItemId() prefers the first of the pair: for a main pair 101/102, 101 finds the line and 102
    // does not.
    auto* line = FindBy(lines, materialId, [](Row<CraftingMaterial> row) { return MainOf(*row).ItemId(); });
    // A line whose main pair is empty has ItemId() 0 and would match a materialId of 0, hence the
    // lower bound.
    if (materialId < 1 || !line) return {};
    std::vector<int> itemIds;
    for (const Pair& substitute : SubstitutesOf(**line)) {
        if (substitute.ItemId() > 0) itemIds.push_back(substitute.ItemId());
    }
    return itemIds;
}

int LoaderCraftingMaterial::GetSecondMaterialItemId(int groupId, int materialId) const {
    for (Row<CraftingMaterial> line : _groups[groupId]) {
        for (const Pair& pair : PairsOf(*line)) {
            // The first pair that begins with the item decides, even if its second is 0.
            if (pair.first == materialId) return pair.second;
        }
    }
    return 0;
}

Row<CraftingMaterial> LoaderCraftingMaterial::LineOf(int groupId, int materialId) const {
    for (Row<CraftingMaterial> line : _groups[groupId]) {
        if (Contains(_itemIds[line->Id], materialId)) return line;
    }
    return {};
}

void LoaderCraftingMaterial::ReadStream() {
    Sheet<CraftingMaterial> lines = GetDataObjects<CraftingMaterial>();
    _byId = KeyRows(lines, &CraftingMaterial::Id);
    _groups = GroupRows(lines, &CraftingMaterial::MaterialGroupId);
    _itemIds.Reserve(lines.Size());
    std::vector<int> itemIds;
    for (const CraftingMaterial& line : lines) {
        // One buffer serves all lines, so the items of the line before must go.
        itemIds.clear();
        for (const Pair& pair : PairsOf(line)) {
            // Empty slots are left out: pairs 101/102, 201/0, 0/0 and 0/0 give 101, 102, 201.
            if (pair.first != 0) itemIds.push_back(pair.first);
            if (pair.second != 0) itemIds.push_back(pair.second);
        }
        _itemIds.Add(line.Id, itemIds);
        for (const Pair& substitute : SubstitutesOf(line)) {
            // Only the item that stands for the pair gets a link. If several lines offer the same
            // substitute, the first line's recipe stays.
            if (substitute.ItemId() != 0) _links.TryAdd(substitute.ItemId(), substitute.recipeId);
        }
    }
}

void LoaderCraftingMaterial::Check() const {
    const auto& items = Get<LoaderItemData>();
    for (const auto& [id, itemIds] : _itemIds) {
        // Also among the lines: each would count on all that the player has.
        std::vector<int> ofGroup = GetMaterialItemIdList(_byId[id]->MaterialGroupId);
        bool hasRepeat = false;
        for (int itemId : itemIds) {
            if (!items.GetItemData(itemId)) {
                Report(*_byId[id], "CraftingMaterial. materialItemId({0})가 ItemData에 없습니다.", itemId);
            }
            // The group's list includes this very entry, so a repeat starts at two. The flag
            // limits the report to one per line.
            hasRepeat = hasRepeat || std::ranges::count(ofGroup, itemId) > 1;
        }
        if (hasRepeat) Report(*_byId[id], "CraftingMaterial. Id({0})에 중복된 materialId가 있습니다.", id);
    }
}

}
