#pragma once

#include "client/tools/devkit/MDragableScrollView.h"

namespace vanta {

// The tab WATCH: what MDebug watches, with the ways into the class finder and the device's description.
class MWatchGUI {
public:
    void Draw();

private:
    class MWatchDataScrollView : public MDragableScrollView {
    public:
        MWatchDataScrollView() : MDragableScrollView(40) {}

    protected:
        int ItemCount() const override;
        void DrawItem(int index, Rect area) override;
    };

    MWatchDataScrollView _scrollView;
};

}
