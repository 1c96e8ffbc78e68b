/*
 * Replaces the render texture of a camera and an image when the element's size changes. OnCreated
 * subscribes to the resize event, whose handler starts a routine that waits for the end of the
 * frame and then compares size and format.
 */
#include "client/ui/widgets/UIRenderTextureSizeChange.h"

#include <algorithm>
#include <cmath>

#include "engine/graphics/RenderTexture.h"
#include "engine/object/SceneObject.h"

namespace vanta {

REGISTER_KIND(UIRenderTextureSizeChange);

void UIRenderTextureSizeChange::OnCreated() {
    _resized = Element().OnResized([this] { Resize(); });
}

Routine UIRenderTextureSizeChange::ResizeAtEndOfFrame() {
    co_await EndOfFrame();
    auto old = renderImage ? std::dynamic_pointer_cast<RenderTexture>(renderImage->GetTexture()) : nullptr;
    if (!renderCamera || !old) co_return;
    auto pixels = [this](Axis axis) {
        // A size delta that rounds to less than 1, as a stretched element can have, gives way to
        // the full size: 0 with a size of 720 yields 720.
        long own = std::lrint(Along(Element().SizeDelta(), axis));
        return static_cast<int>(std::max(1L, own >= 1 ? own : std::lrint(Along(Element().Size(), axis))));
    };
    int width = pixels(Axis::Horizontal);
    int height = pixels(Axis::Vertical);
    bool fits = old->Width() == width && old->Height() == height && old->Format() == TextureFormat::RgbaHalf;
    if (fits && renderCamera->target) co_return;

    old->Release();
    renderCamera->target = std::make_shared<RenderTexture>(width, height, old->DepthBits(), TextureFormat::RgbaHalf);
    renderImage->SetTexture(renderCamera->target);
    renderImage->Element().SetSize(Axis::Horizontal, static_cast<float>(width));
    renderImage->Element().SetSize(Axis::Vertical, static_cast<float>(height));
}

}
