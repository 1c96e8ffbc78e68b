#include "engine/ui/Layout.h"

#include "engine/base/Log.h"
#include "engine/object/FrameLoop.h"
#include "engine/object/SceneObject.h"

namespace engine {
namespace {

// Elements that fit themselves to each other may never come to rest.
constexpr int MostRounds = 10;

int DepthOf(const SceneObject& object) {
    int depth = 0;
    for (Ref<SceneObject> above = object.Parent(); above; above = above->Parent()) ++depth;
    return depth;
}

}

Layout::Layout() {
    _frame = FrameLoop::At(Phase::Layout).Subscribe([this] {
        Settle();
        TellResized();
    });
}

void Layout::ContentChanged(const Rectangle& element) {
    for (Arranger* arranger : element._arrangers) {
        if (arranger->ChangesOwnSize()) arranger->MarkStale();
    }
    SizeChanged(element);
}

void Layout::SizeChanged(const Rectangle& element) {
    const Rectangle* above = element.Above();
    if (!above) return;
    for (Arranger* arranger : above->_arrangers) {
        if (arranger != _arranging) arranger->MarkStale();
    }
}

void Layout::List(Arranger& arranger) {
    if (std::exchange(arranger._listed, true)) return;
    int level = 2 * DepthOf(arranger.Object()) + !arranger.ChangesOwnSize();
    _listed.emplace(Place(level, ++_lastNumber), &arranger);
}

void Layout::Settle() {
    if (_listed.empty() || std::exchange(_settling, true)) return;
    for (int round = 0; round < MostRounds && !_listed.empty(); ++round) {
        Arrange(Axis::Horizontal);
        Arrange(Axis::Vertical);
        DropSettled();
    }
    for (auto& [place, arranger] : std::exchange(_listed, {})) {
        if (!arranger) continue;
        Log::Warning("the layout of " + arranger->Object().Name() + " does not come to rest");
        arranger->_listed = false;
    }
    _settling = false;
}

void Layout::Arrange(Axis axis) {
    // Whoever is arranged may list others below it, whose turn then comes as well.
    for (auto& [place, listed] : _listed) {
        Arranger* arranger = listed.Get();
        if (!arranger || !arranger->IsActiveAndEnabled() || !arranger->IsStale(axis)) continue;
        _arranging = arranger;
        arranger->Arrange(axis);
        _arranging = nullptr;
    }
}

void Layout::DropSettled() {
    std::erase_if(_listed, [](auto& entry) {
        Arranger* arranger = entry.second.Get();
        if (!arranger) return true;
        bool working = arranger->IsActiveAndEnabled();
        if (working && (arranger->IsStale(Axis::Horizontal) || arranger->IsStale(Axis::Vertical))) return false;
        arranger->_listed = false;
        return true;
    });
}

void Layout::TellResized() {
    for (int round = 0; round < MostRounds && !_moved.empty(); ++round) {
        for (const Ref<Rectangle>& element : std::exchange(_moved, {})) {
            if (!element || element->Size() == element->_toldSize) continue;
            element->_toldSize = element->CurrentSize();
            element->_resized.CallEach([&] { Log::CurrentException("what follows the size of an element"); });
        }
    }
}

}
