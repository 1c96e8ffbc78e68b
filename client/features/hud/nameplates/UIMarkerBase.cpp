/*
 * Registers the kinds of marks and switches the quest mark between its looks, of which at most one
 * is on.
 */
#include "client/features/hud/nameplates/UIMarkerBase.h"

namespace vanta {

REGISTER_KIND(UIMarkerAssist, "UI/Nameplate/UIMarkerAssist.prefab");
REGISTER_KIND(UIQuestMarkerMonster, "UI/Nameplate/UIQuestMarkerMonster.prefab");
REGISTER_KIND(UIMarkerDailyDungeonMonster, "UI/Nameplate/UIMarkerDailyDungeonMonster.prefab");

float UIQuestMarkerMonster::GetWidth() const {
    const Ref<Rectangle>* look = _looks.Find(_currentQuestType);
    // None has no look, so it takes no room in the row.
    return look ? (*look)->Width() : 0;
}

void UIQuestMarkerMonster::SetType(eUIMarkerQuestType type) {
    _currentQuestType = type;
    for (const auto& [looksLike, look] : _looks) look->Object().SetActive(looksLike == type);
}

void UIQuestMarkerMonster::Init() {
    using enum eUIMarkerQuestType;
    _looks = {{Main, Element<Rectangle>("obj_main")},
              {ClassChange, Element<Rectangle>("obj_classchange")},
              {Event, Element<Rectangle>("obj_sub")}};
    // With None every look is turned off, so a new mark shows nothing until SetType names a quest
    // type.
    SetType(None);
}

}
