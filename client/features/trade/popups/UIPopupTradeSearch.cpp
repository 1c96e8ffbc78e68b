/*
 * Looks up item names for what the player types and hands the result to a callback. A repeated
 * check compares the visible text with the last search and runs a new one when they differ, which
 * refreshes the list and the guide text. Both OK and a touched suggestion end in Finish.
 */
#include "client/features/trade/popups/UIPopupTradeSearch.h"

#include <utility>

#include "client/core/text/Localization.h"
#include "client/features/trade/popups/UICardTradeSearch.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "engine/base/Strings.h"
#include "engine/ui/InputField.h"

namespace vanta {

REGISTER_KIND(UIPopupTradeSearch, "UI/Trade/UIPopupTradeSearch.prefab");

namespace {

constexpr int MostSuggestions = 10;
constexpr float SearchInterval = 0.1f;

}

void UIPopupTradeSearch::Init() {
    AutocomplateManager::Trade().Prepare();
    Ref<InputField> input = Element<InputField>("obj_input");
    input->filter = UIUtil::FilterInput;
    input->TakeFocus();
    ListenUntilDestroyed(input->Ended, [this, input] {
        // Editing can end without a submit, which must not start the search.
        if (UIManager::IsInputSummit(input)) OnBtnSearch();
    });
    _list = Element<ReusableScrollRect>("scrollView");
    _list->LoadBaseItem<UICardTradeSearch>([this](UICardTradeSearch& card) {
        card.onSelect = [this](const AutocomplateObject& name) { OnSelectItemCard(name); };
    });
    SetCloseButton("btn_close");
    SetCloseButton("btn_bgclose");
    SetButtonClickHandler("btn_OK", [this] { OnBtnSearch(); });
    ShowSuggestions();
    CallRepeatedly("Search", SearchInterval, SearchInterval, [this] { CheckText(); });
}

void UIPopupTradeSearch::CheckText() {
    // The last one stays when the field is emptied.
    if (!Typed().empty() && Typed() != _text) RunSearchWord(Typed());
}

void UIPopupTradeSearch::RunSearchWord(std::string text) {
    // The text is stored first because ShowSuggestions chooses its guide text by it, and CheckText
    // compares with it.
    _text = std::move(text);
    AutocomplateManager::Trade().SearchWords(_text, _filteredList, MostSuggestions);
    ShowSuggestions();
}

// Only the visible list is emptied. The name stays in _filteredList, so OK then hands over just
// that one. With the label still on the old text, the next check would search for that and replace
// the choice.
void UIPopupTradeSearch::Choose(AutocomplateObject name) {
    _text = name.name;
    _filteredList = {std::move(name)};
    Element<InputField>("obj_input")->SetText(_text);
    // The field writes it only at the end of the frame.
    SetText("lbl_search", _text);
    _list->SetData(std::vector<AutocomplateObject>());
}

void UIPopupTradeSearch::ShowSuggestions() {
    _list->SetData(_filteredList);
    // What fits best.
    _list->MoveToScroll(0);
    _list->Object().SetActive(!_filteredList.empty());
    SetActive("lbl_guide", _filteredList.empty());
    SetText("lbl_guide", Localization::Get(Trim(_text).empty() ? "UI_Trade_Search_Hint" : "UI_Trade_Search_None"));
}

void UIPopupTradeSearch::OnSelectItemCard(const AutocomplateObject& name) {
    Finish({name}, name.name);
}

void UIPopupTradeSearch::OnBtnSearch() {
    // This catches letters typed since the last repeated check.
    CheckText();
    std::string text(Trim(_text));
    // A text without matches still goes to the callback, with an empty list; only when both are
    // missing does the popup stay open with a message.
    if (_filteredList.empty() && text.empty()) {
        return UIManager::Instance().ShowSystemMessageLocalized("UI_ItemCollection_SearchEntry");
    }
    Finish(_filteredList, text);
}

void UIPopupTradeSearch::Finish(std::vector<AutocomplateObject> names, std::string text) {
    if (onResultCallback) onResultCallback(std::move(names), std::move(text));
    Close();
}

}
