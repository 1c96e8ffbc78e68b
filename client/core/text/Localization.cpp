/*
 * Asks the text manager for the text if one exists and otherwise returns the key itself, so a
 * caller has something to show at any time.
 */
#include "client/core/text/Localization.h"

#include "client/core/text/L10NTextManager.h"

namespace vanta {

std::string Localization::Get(std::string_view key) {
    const L10NTextManager* texts = L10NTextManager::Existing();
    return texts ? texts->GetText(key) : std::string(key);
}

std::string Localization::FormatText(std::string_view key, FormatValues values) {
    const L10NTextManager* texts = L10NTextManager::Existing();
    return texts ? texts->GetText(key, values) : std::string(key);
}

}
