#pragma once

#include <cstdint>

#include "client/Namespace.h"
#include "engine/object/SceneObject.h"

namespace vanta {

class DynamicIcon;
class UIBase;

// The marks of a character's guild beside its name: "obj_markbox" with its crest and what it is to the player's guild.
// An enemy without a crest has "img_markenermy" instead.
class ChatMarkIcon {
public:
    // Finds its elements in that window or card.
    void Init(UIBase& owner);
    void UpdateInfo(int64_t charId, int64_t guildId, int32_t crestId);
    void SetHide();

private:
    Ref<SceneObject> _objGuildMarkbox;
    Ref<DynamicIcon> _imgGuildIcon;
    Ref<SceneObject> _enemyMark;
    Ref<SceneObject> _allyMark;
    Ref<SceneObject> _hostileMark;
    Ref<SceneObject> _enemyIcon;
};

}
