#pragma once

#include <string>

#include "client/core/text/Localization.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Label.h"

namespace vanta {

// Writes the text of its key into the label beside it, unless it is off. That is before its window's Init, which may
// write another one.
class UILocalize : public Component {
public:
    using Needs = Label;

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("key", &UILocalize::key);
    }

    std::string key;

protected:
    void OnCreated() override {
        if (IsEnabled()) Object().Get<Label>()->SetText(Localization::Get(key));
    }
};

}
