/*
 * Keeps the entries it is given and shows either a filtered list of them or one in detail,
 * depending on whether an entry is selected. New entries join the full list, and the next drawing
 * of the list passes them through the filter into the scroll view. Removals, and controls that
 * change the filter, set a dirty flag, on which logDataFilter builds the shown list anew. Entries
 * added while the detail is open wait unfiltered until the list returns.
 */
#include "client/tools/devkit/viewer/MLogGUI.h"

#include <algorithm>

#include "client/tools/devkit/MDebug.h"
#include "client/tools/devkit/VArevorMain.h"
#include "engine/base/Unicode.h"
#include "engine/device/Preferences.h"

namespace vanta {
namespace {

constexpr float LogRowHeight = 22;

}

MLogGUI::MLogGUI()
    : _categoryStrList{"ALL"},
      _levels{{"Log", "MLog isShowLog", MLogLevel::INFO},
              {"Warn", "MLog isShowWarning", MLogLevel::WARNING},
              {"Error", "MLog isShowError", MLogLevel::ERROR}} {
    // "ALL" takes place 0, so a category's place here is one more than its place in the
    // enumeration.
    for (LogCategory category : EnumValues<LogCategory>()) _categoryStrList.emplace_back(EnumName(category));
    // The callback holds this object's address, so the object must not be moved or copied once it
    // is built.
    _logDataScrollView.OnSelectItem = [this](const Entry& entry) {
        _selectedLogData = entry;
        // Unfolded frames are remembered by depth, so a view kept from the last entry would unfold
        // the same depths in this one.
        _detailView = {};
    };
}

void MLogGUI::addLogData(const MLogData& data) {
    _itemList.push_back(std::make_shared<MLogData>(data));
    _isNewLogAdded = true;
}

void MLogGUI::Clear() {
    std::erase_if(_itemList, [](const Entry& entry) { return !entry->isEngineError; });
    // Removal shifts the places that _filteredCount counts, so the shown list has to be built from
    // the start.
    _isDirty = true;
}

void MLogGUI::RemoveEngineComplierLog() {
    std::erase_if(_itemList, [](const Entry& entry) { return entry->isEngineWarn || entry->isEngineError; });
    _isDirty = true;
}

void MLogGUI::Draw() {
    if (MDebug::state() != MDebug::State::READY) {
        Gui::Label(
            "<color=orange>Not inited log setting</color> : check [M Util] -> [V Arevor] -> [Window] -> [Setting]",
            VArevorSkinManager::Style("LogDataBox"), {Gui::SpaceLeft().x, 0});
    }
    _selectedLogData ? DrawLogDetail() : DrawLogList();
}

void MLogGUI::DrawLogList() {
    DrawFilterRow();
    DrawLevelRow();
    // It comes after the rows, so that what was changed in them counts in this same frame.
    logDataFilter();
    _logDataScrollView.Draw();
}

void MLogGUI::DrawFilterRow() {
    using Skin = VArevorSkinManager;
    // Without the words before the fields there is room for these on any phone.
    constexpr float ShortWidth = 520;
    Gui::Row row;
    bool isShort = Gui::SpaceLeft().x < ShortWidth;
    if (!isShort) Gui::Label("Category", Skin::Style("Label"), {0, LogRowHeight});
    // The |= calls the control in any case; with a short-circuit || it would not be drawn once the
    // flag is set.
    _isDirty |= Gui::Choice("Category list", _selectedCategory, _categoryStrList, {90, LogRowHeight});
    if (!isShort) Gui::Label("Filter", Skin::Style("Label"), {0, LogRowHeight});
    _isDirty |= Gui::TextField("Filter text", _filterStr, Gui::FieldStyle, {140, LogRowHeight});
    _isDirty |= Gui::Toggle("ignoreCase", _isIgnoreCase, Skin::Style("OutlineToggle"), {80, LogRowHeight});
    VArevorMain* assistant = VArevorMain::Existing();
    if (!assistant || !assistant->SendLogToSlackAction) return;
    if (Gui::Button("SendToSlack", Skin::Style("Button"), {90, LogRowHeight})) assistant->SendLogToSlackAction();
}

void MLogGUI::DrawLevelRow() {
    using Skin = VArevorSkinManager;
    constexpr Vector2 IconSize{25, LogRowHeight};
    auto tint = [](bool isOn) { return isOn ? Skin::infoColor : Skin::deepDarkWhiteColor; };
    Gui::Row row;
    bool& isTimeView = _logDataScrollView.isTimeView;
    if (Gui::ImageButton("Time", Skin::Icon("watch"), IconSize, tint(isTimeView))) isTimeView = !isTimeView;
    if (Gui::ImageButton("Newest", Skin::Icon(_isNewLogViewDisable ? "eye_off" : "eye_on"), IconSize,
                         tint(!_isNewLogViewDisable))) {
        _isNewLogViewDisable = !_isNewLogViewDisable;
    }
    for (Level& level : _levels) {
        GuiStyle style = Skin::Style("OutlineToggle");
        style.text = level.isHidden ? Skin::deepDarkWhiteColor : MLogDataScrollView::LevelColor(level.level);
        if (!Gui::Button(level.label, style, {56, LogRowHeight})) continue;
        level.isHidden = !level.isHidden;
        Preferences::Instance().SetInt(level.key, level.isHidden);
        _isDirty = true;
    }
}

void MLogGUI::logDataFilter() {
    if (_isDirty) {
        _logDataScrollView.itemList.clear();
        _filteredCount = 0;
    }
    const std::string filter = _isIgnoreCase ? ToLower(_filterStr) : _filterStr;
    // With 3 entries already filtered and a fourth added, only place 3 is tested; after a reset
    // all 4 are.
    for (; _filteredCount < _itemList.size(); ++_filteredCount) {
        const Entry& entry = _itemList[_filteredCount];
        if (IsShown(*entry, filter)) _logDataScrollView.itemList.push_back(entry);
    }
    if (_isNewLogAdded && !_isNewLogViewDisable) _logDataScrollView.GotoEndOfScroll();
    // The flag goes even when following is off, so turning that on again does not jump before the
    // next entry.
    _isNewLogAdded = _isDirty = false;
}

bool MLogGUI::IsShown(const MLogData& data, const std::string& filter) const {
    if (_selectedCategory > 0 && EnumName(data.category) != _categoryStrList[_selectedCategory]) return false;
    if (std::ranges::any_of(_levels, [&](const Level& level) { return level.isHidden && level.level == data.level; })) {
        return false;
    }
    if (filter.empty()) return true;
    size_t place = _isIgnoreCase ? ToLower(data.message).find(filter) : data.message.find(filter);
    return place != std::string::npos;
}

void MLogGUI::DrawLogDetail() {
    bool isBack = Gui::Button("< Back", VArevorSkinManager::Style("Button"), {70, LogRowHeight});
    _detailView.Draw(*_selectedLogData);
    // Only now, because the view above still reads the entry.
    if (isBack) _selectedLogData = nullptr;
}

}
