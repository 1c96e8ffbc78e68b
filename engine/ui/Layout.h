#pragma once

#include <map>
#include <utility>
#include <vector>

#include "engine/base/Event.h"
#include "engine/base/Module.h"
#include "engine/ui/Arranger.h"

namespace engine {

// Keeps the sizes and places in order that depend on contents. Changes only leave a note; one pass in each frame, or
// the first read of a size, mends all that is noted. Without notes there is nothing to do.
class Layout : public Module<Layout> {
public:
    Layout();

    // What is on or in an element wants another size than before.
    void ContentChanged(const Rectangle& element, Axis from = Axis::Horizontal);
    void Settle();

private:
    friend class Arranger;
    friend class Rectangle;

    // Who changes his own size comes first, from the bottom of the tree up: what is around him builds on it. Then comes
    // who gives his children their places and sizes, from the top down. Each has a number of his own.
    using Place = std::pair<int, int>;

    void SizeChanged(const Rectangle& element, Axis from);
    // It may have work to do now.
    void Note(Arranger& arranger);
    void TakeNotes();
    void Arrange(Axis axis);
    void Arrange(const Ref<Arranger>& arranger, Axis axis);
    void DropSettled();
    void TellResized();

    // Also of elements that have only moved, such as all cards of a list that scrolls.
    std::vector<Ref<Arranger>> _noted;
    // Those of them that have work to do.
    std::map<Place, Ref<Arranger>> _listed;
    int _lastNumber = 0;
    // What is done to the children of this one is no change to mend.
    const Rectangle* _arranging = nullptr;
    bool _settling = false;
    std::vector<Ref<Rectangle>> _moved;
    Subscription _frame;
};

}
