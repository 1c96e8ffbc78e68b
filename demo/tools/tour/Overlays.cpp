// What developers see right on the screen: where characters can be touched, lines of text, the mark of a touch, and
// what the server tells of itself.

#include "client/player/ZonePlayer.h"
#include "client/protocol/Cheat.h"
#include "client/tools/cheat/CheatCommand.h"
#include "client/tools/cheat/DebugDisplayer.h"
#include "client/tools/cheat/DebugPickObject.h"
#include "client/tools/cheat/MTouchPointer.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "demo/tools/tour/Stranger.h"
#include "demo/tools/tour/Tour.h"

namespace vanta {
namespace {

// Puts five strangers into the zone under consecutive zids, so that several touch areas can be
// seen at once. With FirstZid as the base, the last place has index 4 and becomes Walker4 at
// FirstZid + 4. They are not taken away here, and ShowServerInfo later lists the first of them by
// its zid.
void ShowPickRectangles(Guide& guide) {
    std::vector<Vector2> places{{2, -1}, {-2, -2}, {4, 2}, {-4, 3}, {1, 5}};
    for (size_t i = 0; i < places.size(); ++i) {
        int32_t zid = Stranger::FirstZid + static_cast<int32_t>(i);
        Stranger{.zid = zid, .name = Format("Walker{0}", i), .place = places[i]}.Appear();
    }
    guide.Wait(1);
    DebugPickObject::Instance().SetDebugMode(true);
    guide.Reach("crowd", 0.5);
    // The displayer is a singleton, so the mode would stay on through the later stages.
    DebugPickObject::Instance().SetDebugMode(false);
}

// Shows the same component in two uses: one at a fixed place on an object of its own, the other
// following the player's character, to whose object it is added.
void ShowTextLines(Guide& guide) {
    Ref<SceneObject> lines = SceneObject::Create("lines");
    Ref<DebugDisplayer> fixed = lines->Add<DebugDisplayer>();
    fixed->SetPos(20, 180);
    fixed->SetLineHeightWidth(22, 300);
    fixed->SetDebugTexts({"state: walking", "목표: 늑대 3마리", "path: 14 nodes"});
    Ref<DebugDisplayer> beside = ZonePlayer::Instance().PC()->Object().Add<DebugDisplayer>();
    beside->SetFollowActorPostion(true);
    beside->SetPos(30, -80);
    beside->SetLineHeightWidth(22, 120);
    beside->SetTextColor({1, 0.8f, 0.3f, 1});
    beside->SetDebugTexts({"zid 1", "speed 4.3"});
    guide.Reach("lines", 0.3);
    lines->Destroy();
    // Only the component goes here, since the object it sits on is the player's character.
    SceneObject::Destroy(beside);
}

void ShowTouchMark(Guide& guide) {
    Ref<SceneObject> mark = SceneObject::Create("mark");
    mark->Add<MTouchPointer>();
    // The finger stays down until the picture is taken, and is lifted before the mark is
    // destroyed.
    guide.Press({500, 250});
    guide.Reach("touch", 0.3);
    guide.Release();
    mark->Destroy();
}

// Hands the client a made-up reply without asking a server. The tour calls it with 0.25 and then
// 0.1, so that both outcomes of the tick can be compared over the same lists.
void ShowServerInfo(Guide& guide, std::string_view stage, float averageTick) {
    SC_Cheat_Data reply{.averageUpdateTick = averageTick};
    reply.data.characterInfoList.Set(1, {});
    reply.data.targetAggroMeterList = {{1, 350}, {Stranger::FirstZid, 20}};
    CheatCommand::Instance().SetInfo(reply);
    guide.Reach(stage, 0.7);
}

const Tour overlays(
    "overlays",
    [](Guide& guide) {
        ShowPickRectangles(guide);
        ShowTextLines(guide);
        ShowTouchMark(guide);
        ShowServerInfo(guide, "slow-server", 0.25f);
        ShowServerInfo(guide, "quick-server", 0.1f);
        // An empty reply replaces the last one, so that its figures don't outlive the tour.
        CheatCommand::Instance().SetInfo({});
        guide.Reach("over", 0.3);
    },
    Tour::Begin::InZone);

}
}
