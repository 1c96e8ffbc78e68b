#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "client/tools/devkit/MDragableScrollView.h"
#include "client/tools/devkit/MLogData.h"

namespace vanta {

// The list of the log tab. A row shows an entry's category by its colour, its level and time, the message in one line,
// and the methods that led to it.
class MLogDataScrollView : public MDragableScrollView {
public:
    using Entry = std::shared_ptr<const MLogData>;

    MLogDataScrollView() : MDragableScrollView(40) {}

    // What a level is called here, and its colour.
    static const char* LevelName(MLogLevel level);
    static Color LevelColor(MLogLevel level);
    static Color CategoryColor(LogCategory category);

    std::vector<Entry> itemList;
    std::function<void(const Entry&)> OnSelectItem;
    bool isTimeView = true;

protected:
    int ItemCount() const override { return static_cast<int>(itemList.size()); }
    void DrawItem(int index, Rect area) override;

private:
    void DrawLevel(const MLogData& data, Rect area) const;
    void DrawMethodTags(const MLogData& data, Rect area) const;
};

}
