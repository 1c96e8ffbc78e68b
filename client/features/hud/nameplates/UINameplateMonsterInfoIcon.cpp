/*
 * Ties the icon card to its prefab and has the sprite for an id loaded into its image.
 */
#include "client/features/hud/nameplates/UINameplateMonsterInfoIcon.h"

#include "client/ui/UIManager.h"

namespace vanta {

REGISTER_KIND(UINameplateMonsterInfoIcon, "UI/Nameplate/UINameplateMonsterInfoIcon.prefab");

void UINameplateMonsterInfoIcon::SetIcon(int iconId) {
    UIManager::Instance().LoadIconSpriteAsync(iconId, Element<Image>("img_icon"));
}

}
