#pragma once

#include <string>
#include <vector>

#include "client/tools/devkit/viewer/MLogDataScrollView.h"
#include "client/tools/devkit/viewer/MLogDetailView.h"

namespace vanta {

// The tab LOG: the kit's entries, filtered by category, level and text, and one of them in detail.
class MLogGUI {
public:
    MLogGUI();

    void addLogData(const MLogData& data);
    // All but errors in code.
    void Clear();
    // Warnings and errors in code.
    void RemoveEngineComplierLog();
    void Draw();

private:
    using Entry = MLogDataScrollView::Entry;
    // A level that can be hidden.
    struct Level {
        const char* label;
        // In the preferences.
        const char* key;
        MLogLevel level;
        bool isHidden = false;
    };

    void DrawLogList();
    void DrawFilterRow();
    void DrawLevelRow();
    void DrawLogDetail();
    // Takes only what is new into the list, unless what is shown has changed.
    void logDataFilter();
    bool IsShown(const MLogData& data, const std::string& filter) const;

    std::vector<Entry> _itemList;
    // So many of them have been through the filter.
    size_t _filteredCount = 0;
    bool _isDirty = false;
    bool _isNewLogAdded = false;

    std::vector<std::string> _categoryStrList;
    int _selectedCategory = 0;
    std::string _filterStr;
    bool _isIgnoreCase = true;
    bool _isNewLogViewDisable = false;
    std::vector<Level> _levels;

    MLogDataScrollView _logDataScrollView;
    MLogDetailView _detailView;
    // The one in detail; null while the list is shown.
    Entry _selectedLogData;
};

}
