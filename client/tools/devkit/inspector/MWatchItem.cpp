#include "client/tools/devkit/inspector/MWatchItem.h"

#include <algorithm>

#include "client/tools/devkit/MDebug.h"
#include "client/tools/devkit/inspector/MInstanceItem.h"
#include "engine/base/Lists.h"

namespace vanta {

std::shared_ptr<MWatchItem> MWatchItem::CreateInstance(const MObject& instance, std::string_view alias) {
    auto item = std::make_shared<MWatchItem>();
    item->_type = WatchType::INSTANCE;
    item->_instance = instance;
    item->_alias = alias;
    item->_variableName = instance.TypeName();
    return item;
}

std::shared_ptr<MWatchItem> MWatchItem::CreateVariable(std::string_view name, const MObject& instance,
                                                       std::string_view alias) {
    auto item = std::make_shared<MWatchItem>();
    item->_type = WatchType::CONTINUE;
    item->_instance = instance;
    item->_alias = alias;
    item->_variableName = name;
    return item;
}

std::shared_ptr<MWatchItem> MWatchItem::CreateVariable(std::string_view name, std::string_view value) {
    auto item = std::make_shared<MWatchItem>();
    item->_type = WatchType::ONCE;
    item->_variableName = name;
    item->_watchValue = value;
    return item;
}

std::string MWatchItem::ToString() const {
    if (_type == WatchType::ONCE) return _watchValue;
    if (!_instance.IsThere()) return std::string(MInstanceItem::DestroyedNotice);
    if (_type == WatchType::INSTANCE) return {};
    std::string text = "Not found : " + _variableName;
    _instance.Part(_variableName).View([&](const MMember& member) { text = ValueText(member.value); });
    return text;
}

std::vector<std::shared_ptr<MWatchItem>>& MDebug::watchItemList() {
    static std::vector<std::shared_ptr<MWatchItem>> items;
    return items;
}

void MDebug::WatchInstance(const MObject& instance, std::string_view alias) {
    watchItemList().push_back(MWatchItem::CreateInstance(instance, alias));
}

void MDebug::WatchContinue(std::string_view fieldName, const MObject& instance, std::string_view alias) {
    bool isWatched = std::ranges::any_of(watchItemList(), [&](const auto& item) {
        return item->watchType() == WatchType::CONTINUE && item->instance() == instance;
    });
    if (!isWatched) watchItemList().push_back(MWatchItem::CreateVariable(fieldName, instance, alias));
}

void MDebug::WatchOnce(std::string_view watchName, const FormatValue& watchValue) {
    std::string text;
    watchValue.AppendTo(text, {});
    auto& items = watchItemList();
    auto* known = FindIf(items, [&](const auto& item) {
        return item->watchType() == WatchType::ONCE && item->variableName() == watchName;
    });
    if (known) {
        (*known)->SetWatchValue(text);
    } else {
        items.push_back(MWatchItem::CreateVariable(watchName, text));
    }
}

}
