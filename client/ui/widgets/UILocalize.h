#pragma once

#include <string>

#include "client/Namespace.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Label.h"

namespace vanta {

// Writes the text of its key into the label beside it, unless it is off or has no key. That is before the Init of its
// window or card, which may write another one, even if the label is hidden then.
class UILocalize : public Component {
public:
    using Needs = Label;

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("key", &UILocalize::key);
    }

    std::string key;

    // Only the first call counts.
    void Apply();

protected:
    void OnCreated() override { Apply(); }

private:
    bool _isApplied = false;
};

}
