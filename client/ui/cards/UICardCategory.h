#pragma once

#include <functional>
#include <string_view>

#include "client/ui/UIBase.h"

namespace vanta {

// An entry of a menu of categories, with a look of its own while it is selected.
class UICardCategory : public UICard {
public:
    std::function<void()> onClick;

    void SetSelect(bool isSelected) { SetActive("obj_select", isSelected); }

protected:
    void Init() override;
    void ShowName(std::string_view name);
};

}
