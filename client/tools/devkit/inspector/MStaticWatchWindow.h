#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "client/tools/devkit/MDragableScrollView.h"
#include "client/tools/devkit/inspector/MToolWindow.h"

namespace vanta {

// Finds classes by a part of their names, and opens the inspector on their static members.
class MStaticWatchWindow : public MToolWindow {
public:
    static void Show();

protected:
    std::string Title() const override { return "[StaticWatch] Class finder"; }
    Vector2 WantedSize() const override { return {420, 420}; }
    bool IsModal() const override { return true; }
    void DrawInside() override;

private:
    class MStaticWatchList : public MDragableScrollView {
    public:
        MStaticWatchList() : MDragableScrollView(30, VArevorSkinManager::darkGrayColor) {}

        void Search(std::string_view text);

        struct MStaticWatchItem {
            std::string_view typeName;
            // With the match marked.
            std::string containLabel;
        };
        std::vector<MStaticWatchItem> items;
        // What the player has chosen; empty for nothing.
        std::string_view chosen;

    protected:
        int ItemCount() const override { return static_cast<int>(items.size()); }
        void DrawItem(int index, Rect area) override;
    };

    std::string _staticStr;
    MStaticWatchList _staticWatchItemList;
};

}
