#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "client/Namespace.h"

namespace vanta {

// What the player has marked with a star in a list: ids, which the device keeps for the account.
class BookmarkList {
public:
    static constexpr int MaxCount = 20;

    // The name and the separator are those of what is stored. The title is a text key.
    BookmarkList(std::string_view name, char separator, std::string_view title)
        : _name(name), _separator(separator), _title(title) {}

    // Of the entry in which the device keeps the list of that name for this account.
    static std::string KeyOf(std::string_view name);

    // The oldest first.
    const std::vector<int>& Ids() const { return _ids; }
    bool Has(int id) const;

    // Reads them again. Those that fail the test are dropped.
    void Load(const std::function<bool(int)>& exists);
    // Adds or removes one, and stores all. False if there would be too many, which a popup says.
    bool Set(int id, bool isMarked);

private:
    std::string _name;
    char _separator;
    std::string _title;
    std::vector<int> _ids;
};

}
