/*
 * Fits an element to the safe area through its anchors, or, as a background, to the whole UI root.
 * The same method runs on enabling, on start, and whenever the orientation or the watched size
 * changes.
 */
#include "client/ui/widgets/SafeAreaUI.h"

#include "client/ui/UIManager.h"

namespace vanta {

REGISTER_KIND(SafeAreaUI);

void SafeAreaUI::OnEnabled() {
    OnLandscape();
    UIManager& manager = UIManager::Instance();
    _turned = manager.SubscribeOrientationEvent([this] { OnLandscape(); });
    // A background keeps its size whatever its parent does.
    Rectangle& watched = IsBG && manager.UIRoot() ? *manager.UIRoot()->Get<Rectangle>() : Element();
    _resized = watched.OnResized([this] { OnLandscape(); });
}

void SafeAreaUI::OnDisabled() {
    // The callbacks hold `this`, and OnEnabled subscribes anew.
    _turned.Leave();
    _resized.Leave();
}

void SafeAreaUI::OnLandscape() {
    if (IsBG) return IgnoreSafeArea();
    const Screen& screen = Device::Instance().screen;
    if (screen.width <= 0 || screen.height <= 0) return;
    const Rect& safe = screen.safeArea;
    // Anchors are shares of the screen: a safe area from 100 to 1900 on a width of 2000 gives 0.05
    // and 0.95.
    Element().SetAnchorMin({safe.x / screen.width, safe.y / screen.height});
    Element().SetAnchorMax({(safe.x + safe.width) / screen.width, (safe.y + safe.height) / screen.height});
}

void SafeAreaUI::IgnoreSafeArea() {
    UIManager* manager = UIManager::Existing();
    if (!manager || !manager->UIRoot()) return;
    Element().SetAnchor(Anchor::Center);
    Element().SetSizeDelta(manager->UIRootSize());
    Object().SetPosition(manager->UIRoot()->Position());
}

}
