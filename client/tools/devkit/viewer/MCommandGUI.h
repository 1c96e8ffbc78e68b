#pragma once

#include "client/tools/devkit/MDragableScrollView.h"

namespace vanta {

// The tab COMMAND: a row with a button for each of the kit's commands.
class MCommandGUI : public MDragableScrollView {
public:
    MCommandGUI() : MDragableScrollView(40) {}

protected:
    int ItemCount() const override;
    void DrawItem(int index, Rect area) override;
};

}
