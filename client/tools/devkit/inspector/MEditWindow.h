#pragma once

#include <memory>

#include "client/tools/devkit/inspector/MInstanceMemberEditItem.h"
#include "client/tools/devkit/inspector/MToolWindow.h"

namespace vanta {

// Shows the editor of one value, until the player is done.
class MEditWindow : public MToolWindow {
public:
    static void ShowWindow(std::unique_ptr<MInstanceMemberEditItem> editor);

protected:
    std::string Title() const override { return "Edit Window"; }
    Vector2 WantedSize() const override { return {340, 210}; }
    void DrawInside() override { _editor->Draw(); }

private:
    std::unique_ptr<MInstanceMemberEditItem> _editor;
};

}
