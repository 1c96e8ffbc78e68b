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

private:
    // Letters that are still being composed count as well.
    void CheckText();
    void RunSearchWord();
    void ShowSuggestions();
    void OnSelectItemCard(const AutocomplateObject& name);
    void OnBtnSearch();
    void Finish(std::vector<AutocomplateObject> names, std::string text);

    Ref<ReusableScrollRect> _list;
    std::vector<AutocomplateObject> _filteredList;
    // What was searched for last. It stays when the field is emptied.
    std::string _text;
};

}
