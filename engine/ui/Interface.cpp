/*
 * Connects the canvases to the frame and to the pointer. Canvases are fitted to the screen in the
 * input phase and drawn in the drawing phase, while pointer events ask here what lies under a
 * point. Hit testing and drawing both settle the layout first, so that neither works with outdated
 * rectangles. The order of the canvases is shared: drawing runs from back to front and hit testing
 * from front to back.
 */
#include "engine/ui/Interface.h"

#include "engine/content/KeyPrefixes.h"
#include "engine/device/Device.h"
#include "engine/graphics/GraphicsDevice.h"
#include "engine/input/PointerEvents.h"
#include "engine/object/FrameLoop.h"
#include "engine/ui/ScreenCanvas.h"
#include "engine/ui/Surrounding.h"

namespace engine {
namespace {

void AddKeyPrefixes(KeyPrefixes& prefixes) {
    const std::pair<std::vector<std::string>, std::vector<std::string>> kinds[] = {
        {{"img", "image", "spr"}, {"Image"}},
        {{"txt", "text", "lbl", "label"}, {"Label"}},
        {{"btn"}, {"Image", "Button"}},
        {{"tgl", "toggle", "tab_", "tap_"}, {"Image", "Toggle"}},
        {{"tglgroup", "tgl_group", "tgg_", "toggleGroup"}, {"ToggleGroup"}},
        {{"slr_", "slider"}, {"Image", "Slider"}},
        {{"sb_"}, {"Image", "ScrollBar"}},
        {{"inp_", "input"}, {"Image", "InputField"}},
        {{"scroll", "scr_", "sr_"}, {"ScrollView"}},
        {{"scrollsnap", "scrollSnap", "snap_"}, {"PageSnap"}},
    };
    for (auto& [keys, names] : kinds) {
        for (const std::string& key : keys) prefixes.Add(key, names);
    }
}

}

Interface::Interface() {
    if (KeyPrefixes* prefixes = KeyPrefixes::Existing()) AddKeyPrefixes(*prefixes);
    // Before anyone reads a size in this frame.
    _input = FrameLoop::At(Phase::Input).Subscribe([this] {
        for (const Ref<ScreenCanvas>& canvas : _canvases) canvas->FitToScreen();
    });
    _drawing = FrameLoop::At(Phase::Drawing).Subscribe([this] { Draw(); });
    if (PointerEvents* events = PointerEvents::Existing()) {
        events->hitTest = [this](Vector2 screenPoint) { return HitTest(screenPoint); };
    }
}

Ref<SceneObject> Interface::HitTest(Vector2 screenPoint) const {
    Layout::Instance().Settle();
    // The index is tested before it is lowered, so the unsigned count stops after 0 instead of
    // wrapping around.
    for (size_t i = _canvases.size(); i-- > 0;) {
        if (!_canvases[i]->IsShown()) continue;
        if (Ref<SceneObject> hit = _canvases[i]->HitTest(screenPoint)) return hit;
    }
    return {};
}

void Interface::Draw() {
    GraphicsDevice* device = GraphicsDevice::Existing();
    // Without a canvas no pass is begun, so the screen is not cleared from here either.
    if (!device || _canvases.empty()) return;
    _layout.Settle();
    Vector2 size = Device::Instance().screen.Size();
    ShaderValues frame;
    // Clip space is two units across, so on a screen 1920 pixels wide one pixel is 2 / 1920.
    frame.SetVector("_PixelsToClip", {2 / size.x, 2 / size.y, 0, 0});
    // What is there is the world, if it is drawn.
    bool isFirst = device->Counts().passes == 0;
    device->Begin({.clearColor = isFirst ? std::optional(Color{0, 0, 0, 1}) : std::nullopt});
    for (const Ref<ScreenCanvas>& canvas : _canvases) {
        if (!canvas->IsShown()) continue;
        canvas->Draw({.open = {0, 0, size.x, size.y}, .pixelsPerUnit = canvas->Object().Scale().x}, frame);
    }
}

}
