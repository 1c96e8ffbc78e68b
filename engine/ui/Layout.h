#pragma once

#include <map>
#include <utility>
#include <vector>

#include "engine/base/Event.h"
#include "engine/base/Module.h"
#include "engine/ui/Arranger.h"

namespace engine {

// Keeps the sizes and positions that depend on content up to date. Changes only set dirty flags; one pass per frame, or
// the first read of a size, recomputes what is dirty. With nothing dirty it does no work.
class Layout : public Module<Layout> {
public:
    Layout();

    // The preferred size of an element's content has changed.
    void ContentChanged(const Rectangle& element, Axis from = Axis::Horizontal);
    void Settle();

private:
    friend class Arranger;
    friend class Rectangle;

    // The order of the pass. Arrangers that change their own size come first, bottom up, since their parents depend on
    // it. Then come those that position and size their children, top down. Each has a unique number.
    using Place = std::pair<int, int>;

    void SizeChanged(const Rectangle& element, Axis from);
    // It may have work to do now.
    void Note(Arranger& arranger);
    void TakeNotes();
    void Arrange(Axis axis);
    void Arrange(const Ref<Arranger>& arranger, Axis axis);
    void DropSettled();
    void TellResized();

    // Includes those of elements that have only moved, such as all cards of a list that scrolls.
    std::vector<Ref<Arranger>> _noted;
    // Those of them that have work to do.
    std::map<Place, Ref<Arranger>> _listed;
    int _lastNumber = 0;
    // Changes to the children of this one do not mark anything dirty.
    const Rectangle* _arranging = nullptr;
    bool _settling = false;
    std::vector<Ref<Rectangle>> _moved;
    Subscription _frame;
};

}
