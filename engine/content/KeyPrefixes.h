#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Module.h"

namespace engine {

// Which components an element gets when its template names no kind: "btn_close" may begin with a prefix that stands for
// a button.
class KeyPrefixes : public Module<KeyPrefixes> {
public:
    void Add(std::string_view prefix, std::vector<std::string> kinds) {
        _kinds[std::string(prefix)] = std::move(kinds);
    }
    // Of the longest prefix that fits.
    std::vector<std::string> KindsOf(std::string_view key) const;

private:
    std::map<std::string, std::vector<std::string>, std::less<>> _kinds;
};

}
