/*
 * Finds the table row behind a slot's content. Skill and item ids share one field, so each lookup
 * checks the type first; otherwise a skill's id could find an unrelated item.
 */
#include "client/features/quickslots/QuickInfos.h"

#include "client/data/DataManager.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/data/loaders/skill/LoaderSkillBaseData.h"

namespace vanta {

Row<SkillBaseData> QuickInfos::SkillRow() const {
    if (entityType != eQuickSlotEntityType::Skill) return nullptr;
    return DataManager::Get<LoaderSkillBaseData>().GetSkillBaseData(entityId);
}

Row<ItemData> QuickInfos::ItemRow() const {
    if (entityType != eQuickSlotEntityType::Item && entityType != eQuickSlotEntityType::ConsumeItem) return nullptr;
    return DataManager::Get<LoaderItemData>().GetItemData(entityId);
}

}
