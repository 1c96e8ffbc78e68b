#include "client/tools/devkit/viewer/MLogDataScrollView.h"

#include <string_view>

#include "client/tools/devkit/MDebug.h"
#include "client/tools/devkit/MLogCategoryData.h"
#include "engine/base/Format.h"

namespace vanta {

const char* MLogDataScrollView::LevelName(MLogLevel level) {
    return level == MLogLevel::ERROR ? "Error" : level == MLogLevel::WARNING ? "Warn" : "Info";
}

Color MLogDataScrollView::LevelColor(MLogLevel level) {
    using Skin = VArevorSkinManager;
    return level == MLogLevel::ERROR     ? Skin::errorColor
           : level == MLogLevel::WARNING ? Skin::warnColor
                                         : Skin::infoColor;
}

Color MLogDataScrollView::CategoryColor(LogCategory category) {
    return MDebug::logCategory().GetCategoryColor(EnumName(category));
}

void MLogDataScrollView::DrawItem(int index, Rect area) {
    using Skin = VArevorSkinManager;
    constexpr float StripWidth = 10;
    constexpr float LevelWidth = 42;
    constexpr float TimeWidth = 42;
    constexpr float LineHeight = 19;
    // A longer message would not fit on any screen.
    constexpr size_t MostBytes = 1000;
    Entry entry = itemList[index];
    area.height -= 2;
    bool isPressed = Gui::ImageButton("entry", nullptr, {area.width, area.height}, {}, Skin::Style("LogDataBox"));
    Gui::Fill({area.x, area.y, StripWidth, area.height}, CategoryColor(entry->category));
    float left = area.x + StripWidth + 4;
    DrawLevel(*entry, {left, area.y, LevelWidth, area.height});
    left += LevelWidth + 4;
    if (isTimeView) {
        Gui::MoveTo({left, area.y});
        Gui::Label(entry->dateStr, Skin::Style("LogLabelGray"), {TimeWidth, area.height});
        left += TimeWidth;
    }
    float width = area.width - left;
    Gui::MoveTo({left, area.y});
    Gui::Label(std::string_view(entry->message).substr(0, MostBytes), Skin::Style("LogLabel"), {width, LineHeight});
    DrawMethodTags(*entry, {left, area.y + LineHeight, width, area.height - LineHeight});
    if (isPressed && !isDrag()) OnSelectItem(entry);
}

void MLogDataScrollView::DrawLevel(const MLogData& data, Rect area) const {
    constexpr float Height = 18;
    bool isFromEngine = data.isEngineWarn || data.isEngineError;
    float height = isFromEngine ? area.height - 4 : Height;
    Gui::MoveTo({area.x, area.y + (area.height - height) / 2});
    GuiStyle style = VArevorSkinManager::Style("LogLevel");
    style.text = LevelColor(data.level);
    Gui::Label(Format(isFromEngine ? "Code\n{0}" : "{0}", LevelName(data.level)), style, {area.width, height});
}

void MLogDataScrollView::DrawMethodTags(const MLogData& data, Rect area) const {
    constexpr float Gap = 3;
    constexpr float RestWidth = 34;
    const GuiStyle style = VArevorSkinManager::Style("MethodTag");
    float left = area.x + 3;
    for (size_t i = 0; i < data.stackDataList.size(); ++i) {
        const std::string& method = data.stackDataList[i]->shortMethodName;
        float width = Gui::Measure(method, style).x;
        Gui::MoveTo({left, area.y});
        if (left + width + RestWidth > area.x + area.width) {
            Gui::Label(Format("+{0}", data.stackDataList.size() - i), style);
            return;
        }
        Gui::Label(method, style, {width, 0});
        left += width + Gap;
    }
}

}
