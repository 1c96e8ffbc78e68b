/*
 * Shows how a speaker's guild stands to the player's by switching scene objects on and off. Init
 * has to run first, since the other two methods use the elements it finds without checking them.
 * UpdateInfo sets each mark anew from the ids it gets, so an owner that is reused for another
 * speaker keeps nothing of the one before.
 */
#include "client/features/chat/ChatMarkIcon.h"

#include "client/data/DataManager.h"
#include "client/data/loaders/guild/LoaderGuildCrest.h"
#include "client/features/guild/GuildManager.h"
#include "client/ui/UIBase.h"
#include "client/ui/widgets/DynamicIcon.h"

namespace vanta {

void ChatMarkIcon::Init(UIBase& owner) {
    _objGuildMarkbox = owner.Element("obj_markbox");
    _imgGuildIcon = owner.Element<DynamicIcon>("img_markguildicon");
    _enemyMark = owner.Element("img_markenermysmall");
    _allyMark = owner.Element("img_markalliance");
    _hostileMark = owner.Element("img_markopposition");
    _enemyIcon = owner.Element("img_markenermy");
}

void ChatMarkIcon::UpdateInfo(int64_t charId, int64_t guildId, int32_t crestId) {
    const InstanceMyGuildData& guild = GuildManager::Instance().GetMyGuild();
    int iconId = DataManager::Get<LoaderGuildCrest>().GetIconId(crestId);
    // Both are needed: guildId 7 with an icon id of 0 leaves the box off, and an enemy then gets
    // _enemyIcon.
    bool hasCrest = guildId > 0 && iconId > 0;
    _objGuildMarkbox->SetActive(hasCrest);
    _enemyIcon->SetActive(!hasCrest && guild.IsEnermy(charId));
    _enemyMark->SetActive(guild.IsEnermy(charId));
    _allyMark->SetActive(guild.IsAllied(guildId));
    _hostileMark->SetActive(guild.IsHostile(guildId));
    if (iconId > 0) _imgGuildIcon->SetIcon(iconId);
}

// The marks within the box keep their state, as they vanish with it.
void ChatMarkIcon::SetHide() {
    _enemyIcon->SetActive(false);
    _objGuildMarkbox->SetActive(false);
}

}
