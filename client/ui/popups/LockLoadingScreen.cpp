/*
 * Covers the screen with an image and turns post effects on while it shows, then opens a growing
 * hole in the image before closing. Init gives the image its own material, SetHide starts
 * Dissolve, and Dissolve lowers one shader value frame by frame until it calls Close. OnHide turns
 * the effects off again, also when the popup goes without dissolving.
 */
#include "client/ui/popups/LockLoadingScreen.h"

#include "client/ui/UIManager.h"
#include "engine/base/Clock.h"
#include "engine/base/Layers.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/Shader.h"
#include "engine/ui/InterfaceShader.h"
#include "engine/world/Camera.h"

namespace vanta {

REGISTER_KIND(LockLoadingScreen, "UI/Common/LockLoadingScreen.prefab");

namespace {

constexpr float Duration = 2;
// The material's value goes from this, where all is covered, to its negative.
constexpr float Covered = 1500;
// From here on the world is seen as it is.
constexpr float Uncovered = -750;
constexpr std::string_view Edge = "Vector1_569D0B69";

const Shader dissolve("Interface/Dissolve", InterfaceShader::VertexSource, R"(
uniform sampler2D _MainTex;
uniform vec2 _PixelsToClip;
uniform float Vector1_569D0B69;
in vec2 pixelUv;
in vec4 pixelColor;
out vec4 color;

void main() {
    // A soft hole that grows from the middle of the screen to beyond its corners.
    float hole = 0.6 - Vector1_569D0B69 / 1500.0;
    float fromMiddle = length(gl_FragCoord.xy * _PixelsToClip - 1.0);
    color = texture(_MainTex, pixelUv) * pixelColor;
    color.a *= smoothstep(hole, hole + 0.4, fromMiddle);
}
)");

// The interface and the world below it glow alike.
void SetPostEffects(bool on) {
    UIManager* ui = UIManager::Existing();
    if (!ui) return;
    ui->uiCamera().postEffects = on;
    ui->uiCamera().postLayers = {on ? Layers::Mask(Layers::Default) : 0};
}

}

void LockLoadingScreen::Init() {
    RectTransform().SetSize(Axis::Vertical, RectTransform().Width());
    Ref<Image> image = Object().Find<Image>(Search::WithInactive);
    if (!image || !image->GetMaterial()) return;
    // A copy, so that changing the value leaves the material the image came with as it was.
    // Without an image or a material _mat stays empty, and Dissolve still waits its two seconds
    // and closes.
    _mat = image->GetMaterial()->Copy();
    _mat->SetFloat(Edge, Covered);
    image->SetMaterial(_mat);
}

void LockLoadingScreen::OnShow() {
    SetPostEffects(true);
}

void LockLoadingScreen::OnHide() {
    SetPostEffects(false);
}

Routine LockLoadingScreen::Dissolve() {
    for (float time = 0; time < Duration;) {
        time += Clock::FrameTime();
        // Falls from 1500 to -1500: 0 after 1 second, below -750 after 1.5. In the shader 1500
        // puts the hole at -0.4, which covers even the middle, and -1500 puts it at 1.6, beyond a
        // corner's distance of about 1.41.
        float edge = Covered * (1 - 2 * time / Duration);
        if (_mat) _mat->SetFloat(Edge, edge);
        if (edge < Uncovered) SetPostEffects(false);
        co_await NextFrame();
    }
    Close();
}

}
