#include "client/startup/lobby/LobbyTimelineAssets.h"

#include <algorithm>

#include "engine/base/Format.h"

namespace vanta {

REGISTER_KIND(TimelineInfo);
REGISTER_KIND(LobbyTimelineAssets);

Ref<TimelineInfo> LobbyTimelineAssets::GetTimelineInfo(int32_t charId) const {
    std::vector<Ref<TimelineInfo>> infos = Object().FindAll<TimelineInfo>(Search::WithInactive);
    auto found = std::ranges::find_if(infos, [charId](const auto& info) { return info->charId == charId; });
    return found == infos.end() ? nullptr : *found;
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
