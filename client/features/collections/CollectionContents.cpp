/*
 * Holds the state of the player's collections and keeps it in step with the server. The full
 * answer to CS_CollectionInfo, asked for when a zone is ready or on renewal, rebuilds the table
 * from the data rows; before it, other packets find no collection to change. The handlers pass
 * what they accept to Take, which stores progress and completion, applies the bonuses and then
 * raises OnChanged for the windows.
 */
#include "client/features/collections/CollectionContents.h"

#include <algorithm>

#include "client/combat/StatUtil.h"
#include "client/core/GameSteps.h"
#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/character/LoaderStatGroupData.h"
#include "client/data/loaders/crafting/LoaderCollectionData.h"
#include "client/net/NetworkManager.h"
#include "client/player/ZonePlayer.h"
#include "client/ui/UIManager.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "engine/base/Lists.h"

namespace vanta {
namespace {

using Result = ePacketCommonResult;

const ContentsManager::Registered<CollectionContents> collectionContents;
const Renew::Step renewCollections(Renew::Collections, [] { CollectionContents::Instance().ReqCollectionPacket(); });

constexpr int CollectionCompleted = 2103;

// Asking for Item takes in each type whose value is below Pet, so the order of the enum matters.
// Other types have to match exactly.
bool IsOfType(eCollectionType own, eCollectionType asked) {
    return asked == eCollectionType::Item ? own < eCollectionType::Pet : own == asked;
}

const StatOptions& BonusOf(const CollectionData& collection) {
    // Static, because a reference to it is returned when the group has no options.
    static const StatOptions none;
    Row<StatOptions> options = DataManager::Get<LoaderStatGroupData>().GetStatListByGroupId(collection.StatGroupId);
    return options ? *options : none;
}

}

const PacketHandlers<CollectionContents> CollectionContents::Handlers = {
    &CollectionContents::OnPacketProgress_CollectionInfo,
    &CollectionContents::OnPacketProgress_RegisterItemCollection,
    &CollectionContents::Process_SC_RegisterPetCollectionSync,
};

void CollectionContents::OnCreate() {
    Scheduler().Add(ContentsScheduleTrigger::OnReadyZone, [this] { ReqCollectionPacket(); });
}

// The vector is the caller's own to sort or thin out, but the collections in it are shared with
// the table.
std::vector<CollectionPtr> CollectionContents::GetTypeCollectionList(eCollectionType type) const {
    std::vector<CollectionPtr> collections;
    for (const auto& [id, collection] : _dicCollectionInfos) {
        if (IsOfType(collection->collectionData.CollectionType, type)) collections.push_back(collection);
    }
    return collections;
}

CollectionPtr CollectionContents::GetCollectionData(int collectionId) const {
    const CollectionPtr* found = _dicCollectionInfos.Find(collectionId);
    return found ? *found : nullptr;
}

int CollectionContents::GetMaterialCount(eCollectionType type) const {
    int count = 0;
    for (const CollectionMaterialCountPacket& entry : _listMaterialCount) {
        // Item may add up several entries: counts of 4 and 2 for two types below Pet give 6.
        if (IsOfType(entry.collectionType, type)) count += entry.materialCount;
    }
    return count;
}

bool CollectionContents::IsMaterialItem(int itemId) const {
    return std::any_of(_dicCollectionInfos.begin(), _dicCollectionInfos.end(), [itemId](const auto& entry) {
        const InstanceCollectionData& collection = *entry.second;
        // One collection that needs the item and does not have it registered is enough.
        return !collection.IsRegistered(itemId) && FindBy(collection.Needs(), itemId, &CollectionNeed::id);
    });
}

int CollectionContents::GetCompletedItemCategoryTypeCount(eCategoryType category, eCollectionType type) const {
    return static_cast<int>(
        std::count_if(_dicCollectionInfos.begin(), _dicCollectionInfos.end(), [=](const auto& entry) {
            const CollectionData& row = entry.second->collectionData;
            return row.CategoryType == category && IsOfType(row.CollectionType, type) &&
                   entry.second->State() == eCollectionState::Completed;
        }));
}

StatOptions CollectionContents::GetCompletedCategoryTypeEffect(eCollectionType type) const {
    StatOptions sums;
    for (const auto& [id, collection] : _dicCollectionInfos) {
        const CollectionData& row = collection->collectionData;
        // The type has to match exactly here; IsOfType is not used, so Item takes in no other
        // types.
        bool counts = row.CollectionType == type && collection->State() == eCollectionState::Completed;
        if (counts) DataManager::Get<LoaderStatGroupData>().AddStats(sums, row.StatGroupId);
    }
    return sums;
}

std::string CollectionContents::SetCollectionEffectCompleteDec(const CollectionData& collection) {
    std::string text;
    for (const StatOption& option : BonusOf(collection)) {
        // A Sum is shown as it is. Other options are divided by 100, so that 300 becomes 3.
        bool isSum = option.Data->CalculationType == eCalculationType::Sum;
        // Without the decimals of a percentage.
        double value = isSum ? option.Value : option.Value / 100;
        if (!text.empty()) text += " / ";
        text += Localization::Get(option.Data->Name) + ' ' + Localization::Format(option.Data->Description, value);
    }
    return text;
}

void CollectionContents::ReqCollectionPacket() {
    NetworkManager::Instance().Send(CS_CollectionInfo());
}

void CollectionContents::ReqRegisterItemCollectionPacket(int collectionId, int64_t itemSerial) {
    NetworkManager::Instance().Send(CS_RegisterItemCollection{collectionId, itemSerial});
}

// OnChanged is not raised, so listeners learn of it only with the next packet that is taken.
void CollectionContents::ClearCollectionData() {
    _dicCollectionInfos.Clear();
    _listMaterialCount.clear();
}

void CollectionContents::OnPacketProgress_CollectionInfo(const SC_CollectionInfo& packet) {
    // A failed answer leaves the table as it was.
    if (packet.result != Result::Success) return;
    _dicCollectionInfos.Clear();
    for (const CollectionData& row : DataManager::Get<LoaderCollectionData>().GetTotalList()) {
        // Each row gets a new object, so old progress cannot linger in a collection that the
        // packet does not mention. Pointers handed out earlier stay valid but are no longer
        // updated, and have to be fetched again by id.
        _dicCollectionInfos.Add(row.Id, std::make_shared<InstanceCollectionData>(row));
    }
    _listMaterialCount = packet.materialCountList;
    Take(packet.collectionList, packet.completedCollectionIdList);
}

void CollectionContents::OnPacketProgress_RegisterItemCollection(const SC_RegisterItemCollection& packet) {
    if (packet.result != Result::Success) return UIManager::Instance().ShowPacketResultMessage(packet.result);
    CollectionPtr collection = GetCollectionData(packet.collectionId);
    if (!collection) return;
    bool isComplete = packet.collectionPacket.state == eCollectionState::Completed;
    // Counted before Take, so that those who listen to OnChanged already find the new count.
    CountMaterial(packet.collectionType, collection->IsPeriod());
    // Take marks as completed only what is in its second list, so the id goes there when the state
    // says so; otherwise that list is empty.
    Take({packet.collectionPacket}, isComplete ? std::vector{packet.collectionId} : std::vector<int32_t>());
    if (!isComplete) return UIManager::Instance().ShowSystemMessageLocalized("UI_ItemCollection_Add_Complete");
    std::string name = Localization::Get(collection->collectionData.CollectionGroupName);
    UIManager::Instance().ShowSystemMessage(CollectionCompleted, {name});
}

void CollectionContents::Process_SC_RegisterPetCollectionSync(const SC_RegisterPetCollectionNotify& packet) {
    if (packet.result != Result::Success || packet.collectionType != eCollectionType::Pet) return;
    // This packet brings the counts with it, so they replace the old ones and CountMaterial is not
    // needed.
    _listMaterialCount = packet.materialCountList;
    Take(packet.collectionList, packet.completedCollectionIdList);
}

// Ids without a collection are skipped. An id may be in both lists, and its progress is stored
// before it is marked as completed. The bonuses come before OnChanged, so that listeners find them
// applied.
void CollectionContents::Take(const std::vector<CollectionPacket>& collections, const std::vector<int32_t>& completed) {
    for (const CollectionPacket& packet : collections) {
        if (CollectionPtr collection = GetCollectionData(packet.collectionId)) collection->Take(packet);
    }
    for (int32_t id : completed) {
        if (CollectionPtr collection = GetCollectionData(id)) collection->SetCompleted();
    }
    ApplyBonuses();
    OnChanged();
}

void CollectionContents::CountMaterial(eCollectionType type, bool isPeriod) {
    auto count = std::ranges::find(_listMaterialCount, type, &CollectionMaterialCountPacket::collectionType);
    // The first material of a type adds its entry. The iterator is taken from insert, because the
    // vector may have moved its contents. A collection with a period can add an entry, too, but
    // does not raise its count.
    if (count == _listMaterialCount.end()) count = _listMaterialCount.insert(count, {type});
    if (!isPeriod) ++count->materialCount;
}

void CollectionContents::ApplyBonuses() {
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    // A pet may have been registered before the server has told of all.
    if (!pc || _dicCollectionInfos.Empty()) return;
    // The completed collections are gathered anew from the whole table and handed over together,
    // not only those that the last packet has completed.
    RowList<CollectionData> completed;
    for (const auto& [id, collection] : _dicCollectionInfos) {
        if (collection->IsCompleted()) completed.push_back(&collection->collectionData);
    }
    StatUtil::ApplyCollectionStat(pc->CharacterStatus, completed);
    // Follows the change of the stats, so that whoever is notified reads the new values.
    StatUtil::NotifyChanges(pc->CharacterStatus);
}

}
