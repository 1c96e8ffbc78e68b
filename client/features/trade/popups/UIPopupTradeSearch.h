#pragma once

#include <functional>
#include <string>
#include <vector>

#include "client/features/trade/Autocomplate.h"
#include "client/ui/UIBase.h"
#include "client/ui/lists/ReusableScrollRect.h"

namespace vanta {

// Finds items by their names, and suggests some while the player types.
class UIPopupTradeSearch : public UIBase {
public:
    // What the player has chosen, or else all suggestions; none if nothing has such a name. And what was typed.
    std::function<void(std::vector<AutocomplateObject>, std::string)> onResultCallback;

    eUIDrawType GetDrawType() const override { return eUIDrawType::Popup; }

protected:
    void Init() override;
    // A suggestion has been touched.
    virtual void OnSelectItemCard(const AutocomplateObject& name);
    virtual void OnBtnSearch();

    // Suggests names, unless the text is the same as before.
    virtual void CheckText();
    // What is in the field. Letters that are still being composed count as well.
    const std::string& Typed() { return Element<Label>("lbl_search")->Text(); }
    void RunSearchWord(std::string text);
    // It goes into the field and is all that is found, until the player goes on typing.
    void Choose(AutocomplateObject name);
    const std::string& Text() const { return _text; }
    const std::vector<AutocomplateObject>& Suggestions() const { return _filteredList; }
    void Finish(std::vector<AutocomplateObject> names, std::string text);

private:
    void ShowSuggestions();

    Ref<ReusableScrollRect> _list;
    std::vector<AutocomplateObject> _filteredList;
    // What was searched for last.
    std::string _text;
};

}
