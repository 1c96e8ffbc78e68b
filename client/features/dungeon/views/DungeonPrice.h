#pragma once

#include <cstdint>
#include <functional>

#include "client/Namespace.h"
#include "client/protocol/enums/Item.h"
#include "engine/base/Event.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace vanta {

// The price that a view shows, and asks for.
class DungeonPrice {
public:
    DungeonPrice(Ref<Image> icon, Ref<Label> amount);

    // Red while the player cannot pay it.
    void Show(eItemType currency, int64_t price);
    // False if gold or diamonds are lacking; the player is told so.
    bool CheckBalance() const;
    // Asks whether to enter that zone for it. `enter` may run when the view is gone.
    void AskToEnter(int zoneId, std::function<void()> enter) const;
    void Ask(std::string_view title, std::string_view body, std::string_view yes, std::string_view no,
             std::function<void()> onYes) const;

private:
    void ShowAmount() const;

    Ref<Image> _icon;
    Ref<Label> _amount;
    Color _usualColor;
    eItemType _currency{};
    int64_t _price = 0;
    Subscription _items;
    Subscription _money;
};

}
