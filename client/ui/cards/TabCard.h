#pragma once

#include <string_view>

#include "client/ui/UIBase.h"
#include "client/ui/UITab.h"

namespace vanta {

// A card that is selected by its button. See CardTabs.
class TabCard : public UICard, public IUITabTarget {
public:
    Ref<Button> TabButton() override { return Element<Button>(_buttonKey); }
    void OnSelect(UITab&, bool isSelected) override {
        _isSelected = isSelected;
        Refresh();
    }

protected:
    explicit TabCard(std::string_view buttonKey) : _buttonKey(buttonKey) {}

    // For the sound alone: the tab listens itself.
    void Init() override {
        SetButtonClickHandler(_buttonKey, [] {});
    }
    bool IsSelected() const { return _isSelected; }

private:
    std::string_view _buttonKey;
    bool _isSelected = false;
};

}
