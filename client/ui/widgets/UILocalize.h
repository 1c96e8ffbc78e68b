#pragma once

#include <string>

#include "client/Namespace.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Label.h"

namespace vanta {

// Writes the localised text of its key into the label on the same object, unless it is disabled or has no key. This
// happens before the Init of its window or card, which may overwrite it, even if the label is hidden then.
class UILocalize : public Component {
public:
    using Needs = Label;

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("key", &UILocalize::key);
    }

    std::string key;

    // Only the first call has an effect.
    void Apply();

protected:
    void OnCreated() override { Apply(); }

private:
    bool _isApplied = false;
};

}
