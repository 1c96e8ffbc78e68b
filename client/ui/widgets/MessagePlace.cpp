/*
 * Moves a message on the screen to where it covers neither windows nor other messages. While
 * enabled, each part is in the shared list _shown, and its rank there decides who gives way. A
 * look, every tenth of a second or as soon as the size changes, goes through FindPlace, which
 * tries places with IsFree and falls back on WithoutRoom. Elements are placed in UI units, but
 * overlaps and hits are tested in screen pixels, so AreaAt converts between the two.
 */
#include "client/ui/widgets/MessagePlace.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <optional>

#include "client/ui/UIManager.h"
#include "client/ui/UITopStateBar.h"
#include "engine/base/Clock.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Interface.h"

namespace vanta {

REGISTER_KIND(MessagePlace);

std::vector<MessagePlace*> MessagePlace::_shown;

namespace {

// In seconds.
constexpr double TimeBetweenLooks = 0.1;
// In UI units.
constexpr float SearchStep = 24;
constexpr float MostAside = 480;
constexpr float TouchGrid = 40;

// Up to half a pixel in common is rounding. Without this margin, messages that InTitleBar puts
// edge to edge could still count as overlapping.
bool Overlap(const Rect& one, const Rect& other) {
    Rect common = one.Common(other);
    return common.width > 0.5f && common.height > 0.5f;
}

// Windows let the world be seen through what is as wide as the screen: veils and backdrops.
std::optional<Rect> FindTaken(Vector2 point, const SceneObject& message) {
    UIManager& ui = UIManager::Instance();
    for (eUIDrawType type : {eUIDrawType::HUD, eUIDrawType::Widget, eUIDrawType::Screen, eUIDrawType::Popup}) {
        if (!ui.IsShowingCanvas(type)) continue;
        Ref<SceneObject> hit = ui.GetCanvas(type)->Get<Canvas>()->HitTest(point);
        if (!hit || hit->IsWithin(message)) continue;
        Ref<Rectangle> element = hit->Get<Rectangle>();
        if (element->Width() >= ui.UIRootSize().x * 0.98f) continue;
        std::array<Vector3, 4> corners = element->Corners();
        return Rect{corners[0].x, corners[0].y, corners[2].x - corners[0].x, corners[2].y - corners[0].y};
    }
    return std::nullopt;
}

}

void MessagePlace::OnEnabled() {
    // FindOther stops at the message itself, so each gives way only to those before it, and no two
    // push each other about.
    _shown.insert(moves ? _shown.end() : _shown.begin(), this);
    _nextLook = 0;
}

void MessagePlace::OnDisabled() {
    std::erase(_shown, this);
}

void MessagePlace::OnLateFrame() {
    if (!moves) return;
    // Its text may change at any time.
    Vector2 size = Element().Size();
    if (Clock::RealTime() < _nextLook && size == _size) return;
    _nextLook = Clock::RealTime() + TimeBetweenLooks;
    _size = size;
    // An empty element must not get to IsFree, which would divide by zero columns or rows.
    if (UIManager::Existing() && size.x > 0 && size.y > 0) Element().SetAnchoredPosition(FindPlace());
}

Vector2 MessagePlace::FindPlace() const {
    if (UITopStateBar::InSight()) return WithoutRoom();
    std::vector<Rect> taken;
    // Most stay where they are.
    for (Vector2 place : {_home, Element().AnchoredPosition()}) {
        if (IsFree(place, taken)) return place;
    }
    // A whole column is searched, below before above, before the next one 24 units further aside.
    // So a place far down in its own column wins over a near one beside it.
    for (float side = 0; side <= MostAside; side += SearchStep) {
        for (float away = 0; away < Interface::ReferenceSize.y; away += SearchStep) {
            for (Vector2 way : {Vector2{side, -away}, {side, away}, {-side, -away}, {-side, away}}) {
                if (IsFree(_home + way, taken)) return _home + way;
            }
        }
    }
    // A window fills the screen.
    return WithoutRoom();
}

// In its middle, one below the other, and left of what does not move.
Vector2 MessagePlace::InTitleBar() const {
    Rect home = AreaAt(_home);
    Vector2 screen = Device::Instance().screen.Size();
    Rect there = home;
    there.x = (screen.x - home.width) / 2;
    there.y = screen.y - home.height;
    // Each round moves the area clear of the message it met, then looks again, as it may now lie
    // on another.
    while (const MessagePlace* other = FindOther(there)) {
        if (other->moves) {
            there.y = other->Area().y - home.height;
        } else {
            there.x = other->Area().x - home.width;
        }
    }
    return _home + Vector2{there.x - home.x, there.y - home.y} / PixelsPerUnit();
}

bool MessagePlace::IsFree(Vector2 place, std::vector<Rect>& taken) const {
    Rect area = AreaAt(place);
    Vector2 screen = Device::Instance().screen.Size();
    // The cheap tests come first; the hit tests below go through up to four canvases for each
    // point.
    if (area.y < 0 || area.y + area.height > screen.y || FindOther(area)) return false;
    if (std::ranges::any_of(taken, [&](const Rect& each) { return Overlap(each, area); })) return false;
    float grid = TouchGrid * PixelsPerUnit();
    // Rounded up, so that points are at most 40 units apart. A message 300 units wide gets 8
    // columns, thus 9 points 37.5 units apart, both edges included.
    int columns = static_cast<int>(std::ceil(area.width / grid));
    int rows = static_cast<int>(std::ceil(area.height / grid));
    for (int row = 0; row <= rows; ++row) {
        for (int column = 0; column <= columns; ++column) {
            Vector2 share{static_cast<float>(column) / columns, static_cast<float>(row) / rows};
            Vector2 point{area.x + area.width * share.x, area.y + area.height * share.y};
            if (std::optional<Rect> there = FindTaken(point, Object())) {
                taken.push_back(*there);
                return false;
            }
        }
    }
    return true;
}

Rect MessagePlace::AreaAt(Vector2 place) const {
    const Rectangle& element = Element();
    float perUnit = PixelsPerUnit();
    Vector2 size = element.Size() * perUnit;
    // The present position of the pivot is the base, and only the difference to `place` is added.
    // At 2 pixels a unit, with the pivot at x 300 in the middle of a 100 unit wide element, a
    // place 10 units to the right begins at 300 + 20 - 100 = 220.
    Vector3 pivot = Object().Position();
    Vector2 moved = (place - element.AnchoredPosition()) * perUnit;
    return {pivot.x + moved.x - element.Pivot().x * size.x, pivot.y + moved.y - element.Pivot().y * size.y, size.x,
            size.y};
}

const MessagePlace* MessagePlace::FindOther(const Rect& area) const {
    for (const MessagePlace* other : _shown) {
        if (other == this) break;
        if (Overlap(other->Area(), area)) return other;
    }
    return nullptr;
}

}
