/*
 * Fills the class, name and guild elements of a card, looking each one up first so that a missing
 * one is skipped. Both names go through PlainText before they are shown.
 */
#include "client/ui/cards/UIGuildAndClassSet.h"

#include "client/core/text/Localization.h"
#include "client/core/text/PlainText.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/character/LoaderClassData.h"
#include "client/data/loaders/guild/LoaderGuildCrest.h"
#include "client/ui/widgets/DynamicIcon.h"

namespace vanta {

REGISTER_KIND(UIGuildAndClassSet);

void UIGuildAndClassSet::SetData(int32_t characterClass, std::string_view userName, int32_t guildEmblem,
                                 std::string_view guildName) {
    if (auto symbol = GetUIEventObject<DynamicIcon>("img_class")) {
        symbol->ShowIcon(DataManager::Get<LoaderClassData>().GetClassSymbolId(characterClass));
    }
    if (HasEventObject("lbl_name")) SetText("lbl_name", PlainText(userName));
    if (auto emblem = GetUIEventObject<DynamicIcon>("img_guild")) {
        emblem->ShowIcon(DataManager::Get<LoaderGuildCrest>().GetIconId(guildEmblem));
    }
    if (!HasEventObject("lbl_guild")) return;
    // The crest decides, not the name: with a crest of zero or less a given guild name is ignored.
    SetText("lbl_guild", guildEmblem > 0 ? PlainText(guildName) : Localization::Get("UI_Common_NoGuild"));
}

}
