/*
 * Hands the place and size of the enclosing mask to a shader, relative to the screen. OnStarted
 * finds the mask and the material, and setClip does nothing until both are there. Without
 * updateScrollValue, the values stay as they were at the start unless others call setClip.
 */
#include "client/ui/widgets/ScrollRectClipper.h"

#include "engine/device/Device.h"
#include "engine/graphics/Material.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/ScrollView.h"

namespace vanta {

REGISTER_KIND(ScrollRectClipper);

void ScrollRectClipper::setClip() {
    if (!_mask || !_material) return;
    const Screen& screen = Device::Instance().screen;
    auto halfWidth = static_cast<float>(screen.width / 2);
    auto halfHeight = static_cast<float>(screen.height / 2);
    std::array<Vector3, 4> corners = _mask->Corners();
    Vector3 size = corners[2] - corners[0];
    Vector3 middle = (corners[0] + corners[2]) / 2;
    _material->SetVector("_QuadSize", {size.y / halfHeight, size.x / halfHeight, 0, 0});
    // A mask in the middle of the screen gives -0.5 for both.
    _material->SetVector("_maskingPostion",
                         {(halfWidth - middle.x) / halfWidth - 0.5f, 0.5f - middle.y / halfHeight, 0, 0});
}

void ScrollRectClipper::OnStarted() {
    Ref<RectMask> mask = Object().FindAbove<RectMask>();
    Ref<Image> image = Object().Get<Image>();
    if (!mask || !image || !image->GetMaterial()) return;
    _mask = &mask->Element();
    // Images that share the material may lie under other masks, so the values go into a copy.
    _material = image->GetMaterial()->Copy();
    image->SetMaterial(_material);
    if (Ref<ScrollView> view = Object().FindAbove<ScrollView>(); view && updateScrollValue) {
        _scrolled = view->Moved.Subscribe([this](Vector2) { setClip(); });
    }
    setClip();
}

}
