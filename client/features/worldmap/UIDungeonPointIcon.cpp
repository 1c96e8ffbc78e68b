/*
 * Shows the one mark that fits the marker's type, and keeps the own character's marker up to date.
 */
#include "client/features/worldmap/UIDungeonPointIcon.h"

#include <string_view>

#include "client/core/util/Vectors.h"
#include "client/player/ZonePlayer.h"
#include "client/zone/objects/ZoneCharacterPC.h"

namespace vanta {

REGISTER_KIND(UIDungeonPointIcon, "UI/WorldMap/UIDungeonPointIcon.prefab");

void UIDungeonPointIcon::SetData(const MovableMapUIIconData& data) {
    constexpr std::string_view Marks[] = {"obj_myPC", "obj_party", "obj_enter", "obj_exit"};
    _data = data;
    // The marks stand in the order of eIconType: Enter is 2 and shows "obj_enter". A new type
    // needs its mark at the same place.
    for (size_t i = 0; i < std::size(Marks); ++i) SetActive(Marks[i], i == static_cast<size_t>(data.type));
    // The own character's marker comes without a position, so it gets one before the first frame.
    FollowCharacter();
}

void UIDungeonPointIcon::FollowCharacter() {
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    if (_data.type != MovableMapUIIconData::eIconType::MyPC || !pc) return;
    _data.Position = pc->Position2D();
    Element("obj_myPC")->SetLocalRotation(Quaternion::Euler({0, 0, -GetAngle(pc->Rotation())}));
}

}
