#include "client/features/chat/ChatMarkIcon.h"

#include "client/data/DataManager.h"
#include "client/data/loaders/guild/LoaderGuildCrest.h"
#include "client/ui/UIBase.h"
#include "client/ui/widgets/DynamicIcon.h"

namespace vanta {

void ChatMarkIcon::Init(UIBase& owner) {
    _objGuildMarkbox = owner.Element("obj_markbox");
    _imgGuildIcon = owner.Element<DynamicIcon>("img_markguildicon");
}

void ChatMarkIcon::UpdateInfo(int64_t /*charId*/, int64_t guildId, int32_t crestId) {
    int iconId = DataManager::Get<LoaderGuildCrest>().GetIconId(crestId);
    // TODO(GuildManager): img_markenermysmall, img_markalliance and img_markopposition tell what the guild is to the
    // player's, and img_markenermy, in place of the box, that someone without a guild is its enemy.
    _objGuildMarkbox->SetActive(guildId > 0 && iconId > 0);
    if (iconId > 0) _imgGuildIcon->SetIcon(iconId);
}

void ChatMarkIcon::SetHide() {
    _objGuildMarkbox->SetActive(false);
}

}
