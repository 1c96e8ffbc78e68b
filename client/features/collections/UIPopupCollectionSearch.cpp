/*
 * Looks up typed words and, on the button, closes the popup or finishes with the suggestions.
 */
#include "client/features/collections/UIPopupCollectionSearch.h"

#include <string>

#include "client/ui/UIManager.h"
#include "engine/base/Unicode.h"

namespace vanta {

REGISTER_KIND(UIPopupCollectionSearch, "UI/Collection/UIPopupCollectionSearch.prefab");

namespace {

// In characters, without blanks.
constexpr size_t MIN_SEARCH_DISTANCE = 2;
constexpr size_t MAX_SEARCH_DISTANCE = 30;

}

void UIPopupCollectionSearch::CheckText() {
    if (Typed() != Text()) RunSearchWord(Typed());
}

void UIPopupCollectionSearch::OnBtnSearch() {
    // The last typing may not have been looked up yet, and its suggestions are needed below.
    CheckText();
    std::string word = Text();
    // Blanks do not count: "a b" has length 2 and passes.
    std::erase(word, ' ');
    size_t length = Utf16View(word).Length();
    if (length < MIN_SEARCH_DISTANCE || length > MAX_SEARCH_DISTANCE) {
        return UIManager::Instance().ShowSystemMessageLocalized("SystemMessage_402");
    }
    Suggestions().empty() ? Close() : Finish(Suggestions(), Text());
}

}
