#pragma once

#include <vector>

#include "engine/object/Component.h"

namespace engine {

class Toggle;

// Makes toggles radio buttons: at most one is on. Those that are hidden while the group is shown, such as pooled cards,
// are ignored until they are shown again.
class ToggleGroup : public Component {
public:
    template <class Visitor>
    static void Members(Visitor&& member) {
        member("mayAllBeOff", &ToggleGroup::mayAllBeOff);
    }

    // Otherwise the last one that is on stays so when it is switched off.
    bool mayAllBeOff = false;

    // In the order in which they joined.
    std::vector<Ref<Toggle>> Toggles() const;
    // The one that is on, if any.
    Ref<Toggle> On() const;
    // Whether or not all may be off.
    void SwitchAllOff();

private:
    friend class Toggle;

    bool Counts(const Toggle& toggle) const;
    void SwitchOthersOff(const Toggle& toggle, bool tell);

    // Includes those that are hidden or have been destroyed since.
    std::vector<Ref<Toggle>> _toggles;
};

}
