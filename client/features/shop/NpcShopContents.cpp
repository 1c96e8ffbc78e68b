/*
 * Keeps the NPC shop that is open and the purchase counts for it, and exchanges its packets with
 * the server. A request is noted in _asked, and an accepted list moves it to _open and replaces
 * the record. The list then either opens the window or, if that is open already, raises
 * OnShopInfo. Purchases and sales go out for _open, and their replies raise OnTraded.
 */
#include "client/features/shop/NpcShopContents.h"

#include "client/data/DataManager.h"
#include "client/data/loaders/shop/LoaderShopData.h"
#include "client/features/shop/UIWindowShop.h"
#include "client/net/NetworkManager.h"
#include "client/ui/UIManager.h"

namespace vanta {
namespace {

using Result = ePacketCommonResult;

const ContentsManager::Registered<NpcShopContents> npcShopContents;

}

const PacketHandlers<NpcShopContents> NpcShopContents::Handlers = {
    &NpcShopContents::Process_SC_ShopInfo,
    &NpcShopContents::Process_SC_ShopBuy,
    &NpcShopContents::Process_SC_ShopSell,
};

int NpcShopContents::BuyCount(int productId) const {
    const ShopPacket* product = _dicShopInfo.Find(productId);
    return product ? product->buyCount : 0;
}

void NpcShopContents::ReqNpcShopInfo(int npcZid, int shopId) {
    Shop shop{npcZid, shopId};
    UIManager& windows = UIManager::Instance();
    if (windows.IsActiveUI<UIWindowShop>()) return;
    _window = LateWindow::Ask();
    // Asking again for the shop whose list or window is still coming sends no second packet and
    // only replaces _window.
    bool isOnItsWay = shop == _asked && (_listReply.IsAwaited() || windows.IsUniqueUIAlreadyLoading<UIWindowShop>());
    if (!isOnItsWay) Ask(shop);
}

// The refresh after a purchase comes here directly and leaves _window alone, so its list counts on
// the window still being open.
void NpcShopContents::Ask(Shop shop) {
    _asked = shop;
    _listReply = NetworkManager::Instance().Send(CS_ShopInfo{shop.npcZid, shop.shopId});
}

void NpcShopContents::ReqBuy(const OrderedMap<int32_t, int32_t>& bundles) {
    _tradeReply = NetworkManager::Instance().Send(CS_ShopBuy{_open.npcZid, _open.shopId, bundles});
}

void NpcShopContents::ReqSell(const OrderedMap<int64_t, int64_t>& counts) {
    _tradeReply = NetworkManager::Instance().Send(CS_ShopSell{_open.npcZid, _open.shopId, counts});
}

void NpcShopContents::Clear() {
    // With _open back at its default, a purchase reply that comes later asks for no new list.
    _open = _asked = {};
    _dicShopInfo.Clear();
}

void NpcShopContents::SetList(const std::vector<ShopPacket>& products) {
    _dicShopInfo.Clear();
    for (const ShopPacket& product : products) _dicShopInfo.TryAdd(product.shopItemDataId, product);
}

void NpcShopContents::Process_SC_ShopInfo(const SC_ShopInfo& packet) {
    // Of several that were asked for, only the last one opens.
    if (_listReply.IsAwaited()) return;
    // The window may have been closed since, and a newer server may have shops that the tables lack.
    bool isKnown = static_cast<bool>(DataManager::Get<LoaderShopData>().GetShopData(_asked.shopId));
    UIManager& windows = UIManager::Instance();
    bool isOpen = windows.IsActiveUI<UIWindowShop>();
    // TakePermission stands on the left so that it is called even when the window is open.
    bool mayOpen = _window.TakePermission() || isOpen;
    if (packet.result != Result::Success || !isKnown || !mayOpen) {
        // The list that comes by itself on a new day would open that shop.
        _asked = _open;
        return;
    }
    // A list for another shop is dropped, so _open and the record keep matching the window on
    // screen.
    if (isOpen && _asked != _open) return;
    _open = _asked;
    SetList(packet.shopList);
    if (isOpen) return OnShopInfo();
    windows.ShowUI<UIWindowShop>(
        Guarded([this](UIWindowShop& window) { window.SetData(_open.shopId, eShopMenuType::All); }));
}

void NpcShopContents::Process_SC_ShopBuy(const SC_ShopBuy& packet) {
    // Listeners of OnTraded run inside this call. If one of them ends in Clear, the check below
    // sees an empty _open and sends nothing.
    OnReply(packet.result);
    // How much is left of what is limited.
    if (packet.result == Result::Success && _open != Shop()) Ask(_open);
}

void NpcShopContents::Process_SC_ShopSell(const SC_ShopSell& packet) {
    OnReply(packet.result);
}

void NpcShopContents::OnReply(ePacketCommonResult result) {
    UIManager::Instance().ShowPacketResultMessage(result);
    OnTraded(result == Result::Success);
}

}
