#pragma once

#include <string>

#include "client/tools/devkit/inspector/MInstanceItem.h"
#include "client/tools/devkit/inspector/MMemberScrollView.h"
#include "client/tools/devkit/inspector/MToolWindow.h"

namespace vanta {

// The inspector of an object, of the static members of a class, or of a list.
class MInstanceWindow : public MToolWindow {
public:
    static void ShowWindow(const MInstanceItem& item);

protected:
    std::string Title() const override;
    Vector2 WantedSize() const override { return {460, 420}; }
    void DrawInside() override;

private:
    void DrawToggles();

    MInstanceItem _item;
    MMemberScrollView _members{_item};
};

}
