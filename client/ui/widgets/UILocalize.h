#pragma once

#include <optional>
#include <string>

#include "client/core/text/Localization.h"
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

    // Runs again when a hidden label is first shown, since the login's window is older than the texts. It then leaves
    // alone what code has written in the meantime.
    void Apply() {
        Ref<Label> label = Object().Get<Label>();
        if (!IsEnabled() || key.empty() || (_written && *_written != label->Text())) return;
        _written = Localization::Get(key);
        label->SetText(*_written);
    }

protected:
    void OnCreated() override { Apply(); }

private:
    std::optional<std::string> _written;
};

}
