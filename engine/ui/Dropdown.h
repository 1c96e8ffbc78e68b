#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/base/Event.h"
#include "engine/ui/Control.h"

namespace engine {

class Label;
class Toggle;

// Shows one of a few entries; a click opens the list of all of them. The list lies over the rest of the canvas, and
// closes by a choice, a touch beside it and the back key.
class Dropdown : public Control, public ClickHandler {
public:
    template <class Visitor>
    static void Members(Visitor&& member) {
        Control::Members(member);
        member("caption", &Dropdown::caption);
        member("list", &Dropdown::list);
    }

    // Another entry has been chosen, by the player or by code.
    Event<int> Changed;
    // Adds to an entry what it shows beside its label, whenever the list opens.
    std::function<void(SceneObject& entry, int index)> onShowEntry;

    // Labels with markup. The choice stays at its index as far as there is one.
    const std::vector<std::string>& Entries() const { return _entries; }
    void SetEntries(std::vector<std::string> entries);

    // The index of the chosen entry. One beyond the entries becomes the nearest.
    int Value() const { return _value; }
    void SetValue(int index);
    void SetValueSilently(int index);

    bool IsOpen() const { return static_cast<bool>(_cover); }
    void Open();
    void Close();

    // Shows the chosen entry.
    Ref<Label> caption;
    // The inactive original of the list. The first toggle in it is the original of an entry.
    Ref<Rectangle> list;

    void OnClick(PointerEvent& event) override;

protected:
    void OnEarlyFrame() override;
    void OnLateFrame() override;
    void OnDisabled() override;

private:
    void AddEntry(Toggle& original, int index);
    void PlaceList();

    std::vector<std::string> _entries;
    int _value = 0;
    // Takes the touches beside the open list, which stands on it.
    Ref<SceneObject> _cover;
    Ref<Rectangle> _openList;
};

}
