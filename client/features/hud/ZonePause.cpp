#include "client/features/hud/ZonePause.h"

#include "client/ui/UIManager.h"
#include "client/ui/UITopStateBar.h"
#include "engine/ui/Canvas.h"

namespace vanta {

// Meanwhile each of them may still be faded in and out (UIManager::HideCanvas), for reasons of its own.
static void ShowZoneCanvases(bool show) {
    using enum eUIDrawType;
    UIManager* ui = UIManager::Existing();
    if (!ui) return;
    for (eUIDrawType type : {Billboard, HUD, Widget, Screen}) ui->GetCanvas(type)->Get<Canvas>()->SetEnabled(show);
    UITopStateBar::HideCanvas(!show);
}

ZonePause::ZonePause(SoundManager::Window window) : _sounds(window) {
    ShowZoneCanvases(false);
}

ZonePause::~ZonePause() {
    ShowZoneCanvases(true);
}

}
