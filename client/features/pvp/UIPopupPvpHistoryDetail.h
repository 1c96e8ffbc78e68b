#pragma once

#include <optional>
#include <vector>

#include "client/features/pvp/UICardPopupDetailList.h"
#include "client/protocol/Pvp.h"
#include "client/ui/UIBase.h"
#include "client/ui/cards/ItemRow.h"

namespace vanta {

// What came of one fight: who died, who has done how much for it, and what was lost.
class UIPopupPvpHistoryDetail : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Popup; }
    // `data` is the player's own record; it does not tell who else took part, and what was lost.
    void SetData(const PvpHistoryListPacket& data, std::vector<PvpHistoryPacket> userHistoryList,
                 const std::vector<PvpItemHistoryPacket>& itemHistoryList);

protected:
    void Init() override;

private:
    void ShowDead(const PvpHistoryListPacket& data);

    std::optional<CachedCardList<UICardPopupDetailList, PvpHistoryPacket>> _attackers;
    std::optional<ItemRow> _drops;
};

}
