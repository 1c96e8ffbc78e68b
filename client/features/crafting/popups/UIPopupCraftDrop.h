/*
 * Declares a popup that names one item and lists its sources, a card for each.
 */
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "client/ui/UIBase.h"
#include "client/ui/lists/CachedCards.h"

namespace vanta {

// A place where a material is found.
class UICardCraftDrop : public UICard {
public:
    void SetData(std::string_view name) { SetText("txt_name", name); }
};

class UIPopupCraftDrop : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Popup; }
    void SetData(int materialItemId);

protected:
    void Init() override;

private:
    // Empty until Init, because it is built on an element of the loaded popup.
    std::optional<CachedCards<UICardCraftDrop>> _cards;
};

}
