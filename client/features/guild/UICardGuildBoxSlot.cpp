/*
 * Shows a guild crest and marks it by looking up the character and the guild in the relations of
 * the player's guild. The marks are set on each call, so a reused card keeps none from before.
 */
#include "client/features/guild/UICardGuildBoxSlot.h"

#include "client/data/DataManager.h"
#include "client/data/loaders/guild/LoaderGuildCrest.h"
#include "client/features/chat/ChatMessage.h"
#include "client/features/guild/GuildManager.h"
#include "client/ui/widgets/DynamicIcon.h"

namespace vanta {

REGISTER_KIND(UICardGuildBoxSlot, "UI/Guild/UICardGuildBoxSlot.prefab");

void UICardGuildBoxSlot::SetData(int64_t charId, int64_t guildId, int32_t crestId) {
    const InstanceMyGuildData& guild = GuildManager::Instance().GetMyGuild();
    bool isEnemy = guild.IsEnermy(charId);
    // An enemy character outranks the guild's relation: an enemy from an allied guild gets only
    // the enemy mark.
    bool isAllied = !isEnemy && guild.IsAllied(guildId);
    SetCrestIcon(crestId);
    SetActive("obj_enermayguild", isEnemy);
    SetActive("obj_allianceguild", isAllied);
    SetActive("obj_hostileguild", !isEnemy && !isAllied && guild.IsHostile(guildId));
}

void UICardGuildBoxSlot::SetData(const ChatMessage& line) {
    const InstanceMyGuildData& guild = GuildManager::Instance().GetMyGuild();
    SetCrestIcon(line.crestId);
    // The three tests are independent here, so the same sender would get both marks.
    SetActive("obj_enermayguild", guild.IsEnermy(line.senderCID));
    SetActive("obj_allianceguild", guild.IsAllied(line.guildId));
    SetActive("obj_hostileguild", guild.IsHostile(line.guildId));
}

void UICardGuildBoxSlot::SetCrestIcon(int32_t crestId) {
    int iconId = DataManager::Get<LoaderGuildCrest>().GetIconId(crestId);
    // An icon id of 0 or less is not passed on.
    if (iconId > 0) Element<DynamicIcon>("img_guildicon")->SetIcon(iconId);
}

}
