/*
 * Shows the party-visible buffs and debuffs of one member in two rows of icons. Follow looks the
 * character up in the zone, subscribes to its buff changes and refreshes; each change then
 * refreshes again. The subscription also serves as the sign that a character is being followed, so
 * without one OnFrame tries again.
 */
#include "client/features/party/hud/UIHUDPartyBuff.h"

#include <utility>

#include "client/data/DataManager.h"
#include "client/data/loaders/skill/LoaderSkillbuffset.h"
#include "client/data/records/Buff.h"
#include "client/zone/objects/ZoneBattleCharacter.h"
#include "client/zone/objects/ZoneObjectManager.h"
#include "engine/base/Lists.h"

namespace vanta {

REGISTER_KIND(UIHUDPartyBuff, "UI/Party/UIHUDPartyBuff.prefab");

namespace {

constexpr size_t MostIcons = 5;

bool IsForParty(const SkillBuffInstance& buff) {
    return buff.seData && buff.seData->BuffMainType != eBuffMainType::eBuffMainType_Event &&
           DataManager::Get<LoaderSkillbuffset>().IsPartyView(buff.buffsetId);
}

}

void UIHUDPartyBuff::SetPartyMember(int64_t charId) {
    // Only a new id drops the subscription, and the next frame then follows the new member. The
    // same id again changes nothing.
    if (std::exchange(_charId, charId) != charId) _buffChanges.Leave();
}

void UIHUDPartyBuff::Refresh() {
    std::vector<SkillBuffInstance> buffs;
    std::vector<SkillBuffInstance> debuffs;
    Ref<ZoneBattleCharacter> member = ZoneObjectManager::Instance().FindBattleCharacterByCharId(_charId);
    // If the member is not in the zone, both lists stay empty and the reload below clears the
    // icons.
    if (member) {
        for (const SkillBuffInstance& buff : member->seControl.BuffList()) {
            if (!IsForParty(buff)) continue;
            auto& list = buff.seData->ViewType == eViewType::DeBuff ? debuffs : buffs;
            // A set is shown once.
            bool isShown = FindBy(list, buff.buffsetId, &SkillBuffInstance::buffsetId) != nullptr;
            // The limit holds for each row by itself: 7 buffs and 2 debuffs of different sets show
            // 5 and 2, the first ones in the list.
            if (!isShown && list.size() < MostIcons) list.push_back(buff);
        }
    }
    _buffIcons->Reload(buffs);
    _debuffIcons->Reload(debuffs);
}

void UIHUDPartyBuff::Init() {
    _buffIcons.emplace(Element("obj_buff"), true);
    _debuffIcons.emplace(Element("obj_debuff"));
}

void UIHUDPartyBuff::OnFrame() {
    // Whoever leaves the zone drops the listeners, and may be back at once with new buffs.
    if (!_buffChanges.Active()) Follow();
}

void UIHUDPartyBuff::Follow() {
    Ref<ZoneBattleCharacter> member = ZoneObjectManager::Instance().FindBattleCharacterByCharId(_charId);
    if (member) {
        _buffChanges = member->seControl.OnSkillBuff.Subscribe(
            Guarded([this](const SkillBuffInstance&, eOnSkillBuffType) { Refresh(); }));
    }
    // Buffs that the member already had send no event, so they are read once here.
    Refresh();
}

}
