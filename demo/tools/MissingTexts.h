#pragma once

#include <regex>
#include <set>
#include <string>
#include <string_view>

#include "client/core/text/L10NTextManager.h"
#include "engine/base/Log.h"

namespace vanta {

// Names and already localised strings pass through the look-up too. A key is one word with an underscore or an inner
// capital: UI_Mail_Title, ClassNone.
inline bool LooksLikeTextKey(std::string_view text) {
    static const std::regex key(R"([A-Z]\w*(_|[a-z][A-Z])\w* ?)");
    return std::regex_match(text.begin(), text.end(), key);
}

// While it lives, a key that is shown instead of its text is logged as an error, once.
class MissingTexts {
private:
    std::set<std::string> _logged;
    Subscription _misses = L10NTextManager::OnMissingText().Subscribe([this](std::string_view key) {
        if (!LooksLikeTextKey(key) || !_logged.emplace(key).second) return;
        Log::Error(Format("the key {0} is shown: it has no text yet, or one that does not fit its values", key));
    });
};

}
