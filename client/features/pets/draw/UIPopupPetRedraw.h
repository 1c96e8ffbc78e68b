#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "client/data/Row.h"
#include "client/ui/UIBase.h"

namespace vanta {

struct BMStoreData;
struct ItemData;

// Asks before another draw of pets. That is paid for in the store or with a ticket; the player may change from one to
// the other if the tables pair them.
class UIPopupPetRedraw : public UIBase, public IExcudeCloseUI {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Popup; }

    // A product of the store, or else the ticket's item.
    void SetData(int fromID, bool IsFromBM);
    void Refresh() override;

protected:
    void Init() override;
    void OnShow() override;
    void OnHide() override;

private:
    // One of the two, as the popup shows it.
    struct Payment {
        int icon = 0;
        std::string name;
        int64_t price = 0;
        int64_t owned = 0;
        // The stage shows diamonds already.
        bool showsOwned = true;
    };

    Payment ByStore() const;
    Payment ByTicket() const;
    void ShowOwned(std::string_view icon, std::string_view label, const Payment& payment);
    bool CanPay() const;
    void OnClickYes();
    static void ShowTooExpensive(const BMStoreData& product);

    bool _isFromBM = false;
    // Null if there is no such way.
    Row<BMStoreData> _product;
    Row<ItemData> _ticket;
};

}
