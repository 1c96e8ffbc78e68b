/*
 * Fills a dropdown with class names and translates between its entry indexes and the classes. The
 * entries are made from Classes() in its order, so an index means the same in both.
 */
#include "client/ui/widgets/ClassDropdown.h"

#include <algorithm>

#include "client/ui/UIUtil.h"

namespace vanta {
namespace {

// Those of players, after None.
const std::vector<eCharacterClass>& Classes() {
    // Built once, on first use. A class whose value is not below NpcClass gets no entry.
    static const std::vector<eCharacterClass> classes = [] {
        std::vector<eCharacterClass> all = EnumValues<eCharacterClass>();
        std::erase_if(all, [](eCharacterClass each) { return each >= eCharacterClass::NpcClass; });
        return all;
    }();
    return classes;
}

}

ClassDropdown::ClassDropdown(Ref<Dropdown> dropdown, std::function<void(eCharacterClass)> onChange)
    : _dropdown(dropdown) {
    std::vector<std::string> names;
    for (eCharacterClass each : Classes()) names.push_back(UIUtil::GetClassName(each));
    _dropdown->SetEntries(std::move(names));
    // The handler owns onChange and uses nothing else of this object, so it does not depend on how
    // long the object lives.
    _dropdown->Changed.Add([onChange = std::move(onChange)](int index) { onChange(Classes().at(index)); });
}

void ClassDropdown::Choose(eCharacterClass characterClass) {
    auto found = std::ranges::find(Classes(), characterClass);
    _dropdown->SetValueSilently(static_cast<int>(found - Classes().begin()));
}

}
