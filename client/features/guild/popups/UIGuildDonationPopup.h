#pragma once

#include <list>
#include <string_view>

#include "client/data/records/Guild.h"
#include "client/ui/UIBase.h"
#include "client/ui/cards/ItemRow.h"

namespace vanta {

// What a member can donate, in three ways beside each other: what it costs, what the guild and the member gain, and how
// often it can still be done today.
class UIGuildDonationPopup : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Popup; }

protected:
    void Init() override;
    void OnShow() override;

private:
    // The elements of one way to donate.
    struct Slot {
        std::string_view button;
        std::string_view image;
        std::string_view costImage;
        std::string_view experience;
        std::string_view contribution;
        std::string_view amount;
        std::string_view count;
        std::string_view reward;
    };
    static const Slot Slots[];

    void SetDataSlot(const Slot& slot, const GuildGive& give);
    void UpdateData();
    void UpdateDataSlot(const Slot& slot, const GuildGive& give);
    void OnBtnGive(const GuildGive& give);
    void OnBtnClose();

    std::list<ItemRow> _rewards;
};

}
