/*
 * Collects arrangers that may have work and runs them until none has any left. Note puts them in
 * _noted, TakeNotes moves those with work to _listed, sorted by Place, and Settle goes through
 * that list in rounds, widths before heights. Once per frame, after settling, TellResized informs
 * those who follow the size of an element.
 */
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

void Layout::ContentChanged(const Rectangle& element, Axis from) {
    for (Arranger* arranger : element._arrangers) {
        if (arranger->ChangesOwnSize()) arranger->MarkStale(from);
    }
    SizeChanged(element, from);
}

void Layout::SizeChanged(const Rectangle& element, Axis from) {
    const Rectangle* above = element.Above();
    // What an arranger does to its own children must not mark it stale again, or it would never
    // come to rest.
    if (!above || above == _arranging) return;
    for (Arranger* arranger : above->_arrangers) arranger->MarkStale(from);
}

void Layout::Note(Arranger& arranger) {
    // The flag keeps an arranger from being noted twice. It stays set while the arranger is
    // listed, and has to be cleared when it leaves, or later changes would go unnoticed.
    if (!std::exchange(arranger._isNoted, true)) _noted.push_back(&arranger);
}

void Layout::TakeNotes() {
    for (const Ref<Arranger>& arranger : _noted) {
        if (!arranger) continue;
        if (arranger->HasWork()) {
            int depth = DepthOf(arranger->Object());
            // At depth 3, one that changes its own size gets -4 and so comes before its parent's
            // -3; all others get 0 or more and follow, parents first. The number keeps keys
            // distinct, as the map would drop a second arranger with an equal one.
            _listed.emplace(Place(arranger->ChangesOwnSize() ? -1 - depth : depth, ++_lastNumber), arranger);
        } else {
            arranger->_isNoted = false;
        }
    }
    _noted.clear();
}

void Layout::Settle() {
    // A call from within a running pass returns here, so passes never nest.
    if (_noted.empty() || std::exchange(_settling, true)) return;
    // Whatever is thrown, the next pass can begin.
    struct Pass {
        Layout& layout;
        ~Pass() {
            layout._settling = false;
            layout._arranging = nullptr;
        }
    } pass{*this};
    TakeNotes();
    for (int round = 0; round < MostRounds && !_listed.empty(); ++round) {
        Arrange(Axis::Horizontal);
        Arrange(Axis::Vertical);
        DropSettled();
    }
    // What still has work after the last round is given up with a warning. Clearing the flag lets
    // its next change note it again.
    for (auto& [place, arranger] : std::exchange(_listed, {})) {
        if (!arranger) continue;
        Log::Warning("the layout of " + arranger->Object().Name() + " does not come to rest");
        arranger->_isNoted = false;
    }
}

void Layout::Arrange(Axis axis) {
    // Whoever is arranged may list others below it, whose turn then comes as well.
    for (auto& [place, arranger] : _listed) {
        // Widths are checked again in the vertical pass, because arranging heights may have made
        // some stale. Entries added to the map during the loop are reached if they sort after the
        // current one, otherwise in the next round.
        Arrange(arranger, Axis::Horizontal);
        if (axis == Axis::Vertical) Arrange(arranger, axis);
    }
}

void Layout::Arrange(const Ref<Arranger>& arranger, Axis axis) {
    if (!arranger || !arranger->IsActiveAndEnabled() || !arranger->IsStale(axis)) return;
    _arranging = &arranger->Element();
    arranger->Arrange(axis);
    _arranging = nullptr;
    TakeNotes();
}

void Layout::DropSettled() {
    std::erase_if(_listed, [](auto& entry) {
        Arranger* arranger = entry.second.Get();
        if (!arranger) return true;
        return !(arranger->_isNoted = arranger->HasWork());
    });
}

void Layout::TellResized() {
    for (int round = 0; round < MostRounds && !_moved.empty(); ++round) {
        // The list is taken out first, since a handler may move further elements; these wait for
        // the next round. What remains after the last round is kept for the next frame.
        for (const Ref<Rectangle>& element : std::exchange(_moved, {})) {
            if (!element || element->Size() == element->_toldSize) continue;
            element->_toldSize = element->CurrentSize();
            element->_resized.CallEach([&] { Log::CurrentException("what follows the size of an element"); });
        }
    }
}

}
