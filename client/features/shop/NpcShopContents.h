#pragma once

#include <cstdint>

#include "client/core/ContentsBase.h"
#include "client/net/AwaitedReply.h"
#include "client/net/PacketHandlers.h"
#include "client/protocol/Shop.h"
#include "client/ui/LateWindow.h"
#include "engine/base/Event.h"
#include "engine/base/OrderedMap.h"

namespace vanta {

// The shop of an NPC to whom the player has talked, and how much of its products the player has bought.
class NpcShopContents : public ContentsBase<NpcShopContents> {
public:
    static constexpr ContentsType Type = ContentsType::NpcShop;
    static const PacketHandlers<NpcShopContents> Handlers;

    // The server has told the counts anew.
    Event<> OnShopInfo;
    // It has answered a purchase or a sale: whether that took place.
    Event<bool> OnTraded;

    // Of the shop that is open. Both are 0 once its window has closed.
    int NpcZid() const { return _open.npcZid; }
    int ShopId() const { return _open.shopId; }
    // In bundles, by the id of a product. One without a record has not been bought.
    const OrderedMap<int32_t, ShopPacket>& DicShopInfo() const { return _dicShopInfo; }
    int BuyCount(int productId) const;

    // The reply opens the shop's window, unless the player has asked for another shop since. Nothing happens while a
    // shop is open, or this one is being asked for.
    void ReqNpcShopInfo(int npcZid, int shopId);
    // Bundles by product, and units by serial. The reply comes with OnTraded.
    void ReqBuy(const OrderedMap<int32_t, int32_t>& bundles);
    void ReqSell(const OrderedMap<int64_t, int64_t>& counts);
    // Meanwhile another cart would be paid as well.
    bool IsTrading() const { return _tradeReply.IsAwaited(); }
    // The window has closed.
    void Clear();

protected:
    void OnExitZone() override { Clear(); }
    // After a lost connection the player comes back into a zone that was never left.
    void OnReadyZone() override { Clear(); }

private:
    struct Shop {
        int npcZid = 0;
        int shopId = 0;

        bool operator==(const Shop&) const = default;
    };

    void Ask(Shop shop);
    void SetList(const std::vector<ShopPacket>& products);
    void Process_SC_ShopInfo(const SC_ShopInfo& packet);
    void Process_SC_ShopBuy(const SC_ShopBuy& packet);
    void Process_SC_ShopSell(const SC_ShopSell& packet);
    void OnReply(ePacketCommonResult result);

    Shop _open;
    // The last one.
    Shop _asked;
    LateWindow _window;
    AwaitedReply _listReply;
    AwaitedReply _tradeReply;
    OrderedMap<int32_t, ShopPacket> _dicShopInfo;
};

}
