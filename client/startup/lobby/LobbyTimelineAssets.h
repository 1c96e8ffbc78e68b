#pragma once

#include <cstdint>
#include <vector>

#include "client/Namespace.h"
#include "engine/object/SceneObject.h"

namespace vanta {

// The timelines of one character; they lie below its element.
class TimelineInfo : public Component {
public:
    // A row of CharacterBase.
    int32_t charId = 0;

    std::vector<Ref<SceneObject>> timeLines() const { return Object().Children(); }

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("charId", &TimelineInfo::charId);
    }
};

// An asset with the timelines that the characters of the lobby can play:
//
//     Timelines LobbyTimelineAssets
//       Knight TimelineInfo charId=1
//         Bow TimelinePlayer automatic=false timeline=Lobby/Bow.timeline
class LobbyTimelineAssets : public Component {
public:
    // Null if that character has none.
    Ref<TimelineInfo> GetTimelineInfo(int32_t charId) const;
    // One more for that character.
    void AddTImelineInfo(int32_t charId, SceneObject& timeline);
};

}
