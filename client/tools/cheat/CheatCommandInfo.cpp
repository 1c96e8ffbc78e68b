/*
 * Puts the server's figures into a text on a debug canvas. SetInfo creates or removes that text
 * depending on whether characters are listed, then fills it through infoText, which also serves as
 * the sign that the text is shown.
 */
#include "client/data/VantaConst.h"
#include "client/protocol/Cheat.h"
#include "client/tools/cheat/CheatCommand.h"
#include "client/tools/cheat/GlobalInfoText.h"
#include "engine/ui/ScreenCanvas.h"

namespace vanta {

ScreenCanvas& CheatCommand::CreateDebugCanvas() {
    constexpr std::string_view Name = "DebugCanvas";
    constexpr int AboveAllWindows = 2;
    Ref<SceneObject> object = SceneObject::FindActive(Name);
    if (!object) object = SceneObject::Create(Name);
    // The order is read when the canvas is shown.
    object->SetActive(false);
    Ref<ScreenCanvas> canvas = object->GetOrAdd<ScreenCanvas>();
    canvas->order = AboveAllWindows;
    // FindActive looks only for active objects, so this also lets the next call reuse this canvas
    // instead of creating another.
    object->SetActive(true);
    return *canvas;
}

void CheatCommand::SetShowText(bool show) {
    if (show == showText()) return;
    if (show) {
        infoText = SceneObject::Create("GlobalInfoText", &CreateDebugCanvas().Object())->Add<GlobalInfoText>();
    } else {
        infoText->Object().Destroy();
    }
}

void CheatCommand::SetInfo(const SC_Cheat_Data& recv) {
    constexpr Color Red{1, 0, 0, 1};
    constexpr Color White;
    // Comes first because it decides whether infoText exists for the lines below.
    SetShowText(!recv.data.characterInfoList.Empty());
    if (!infoText) return;
    // A tenth of a second above the usual step is tolerated: if ChannelUpdateSec were 0.2, 0.25
    // would be white and 0.35 red.
    bool isSlow = recv.averageUpdateTick > VantaConst::ChannelUpdateSec + 0.1;
    infoText->SetServerUpdateTick(recv.averageUpdateTick, isSlow ? Red : White);
    infoText->SetAgroParam(recv.data.targetAggroMeterList);
}

}
