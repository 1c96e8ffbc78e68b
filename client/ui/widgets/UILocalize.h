#pragma once

#include <string>

#include "client/Namespace.h"
#include "engine/ui/Label.h"

namespace vanta {

// Writes the text of its key into the label beside it, for as long as it is on.
class UILocalize : public Component {
public:
    using Needs = Label;

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("key", &UILocalize::key);
    }

    std::string key;

protected:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override { _languageChanged.Leave(); }

private:
    void Write();

    Subscription _languageChanged;
    int _language = -1;
};

}
