/*
 * Files timelines under one child element per character, which is found by its charId and not by
 * its name.
 */
#include "client/startup/lobby/LobbyTimelineAssets.h"

#include "engine/base/Format.h"
#include "engine/base/Lists.h"

namespace vanta {

REGISTER_KIND(TimelineInfo);
REGISTER_KIND(LobbyTimelineAssets);

Ref<TimelineInfo> LobbyTimelineAssets::GetTimelineInfo(int32_t charId) const {
    // Inactive elements count too; otherwise AddTImelineInfo would create a second one for the
    // same character.
    std::vector<Ref<TimelineInfo>> infos = Object().FindAll<TimelineInfo>(Search::WithInactive);
    auto* found = FindIf(infos, [charId](const auto& info) { return info->charId == charId; });
    return found ? *found : nullptr;
}

void LobbyTimelineAssets::AddTImelineInfo(int32_t charId, SceneObject& timeline) {
    Ref<TimelineInfo> info = GetTimelineInfo(charId);
    if (!info) {
        info = SceneObject::Create(Format("{0}", charId), &Object())->Add<TimelineInfo>();
        info->charId = charId;
    }
    timeline.SetParent(&info->Object(), Placing::KeepLocal);
}

}
