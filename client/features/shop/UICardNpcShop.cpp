/*
 * Fills one reusable row of the shop's lists, either with a product to buy or, when isSale is set,
 * with an entry to sell. UpdateItemData takes the new entry, lets ShowItem draw the icon and name,
 * then sets price, marks and purchase limit. An entry without an item row stands for a group and
 * is drawn from the auto-sell table instead. Touches on the button or the icon both end in Select.
 */
#include "client/features/shop/UICardNpcShop.h"

#include <algorithm>

#include "client/combat/SkillInfoManager.h"
#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/data/loaders/shop/LoaderShopItemAutoSellGroup.h"
#include "client/ui/ClientConst.h"
#include "client/ui/UIManager.h"
#include "client/ui/UINeighbours.h"
#include "client/ui/UIUtil.h"
#include "client/ui/widgets/DynamicIcon.h"

namespace vanta {

REGISTER_KIND(UICardNpcShop, "UI/Shop/UICardNpcShop.prefab");

namespace {

bool IsLearned(const InstanceItem& item) {
    // ItemFunction is read as a skill id only after the item has proved to be a skill book.
    return item.IsSkillBookItem() && SkillInfoManager::Instance().IsLearnedSkill(item.itemData()->ItemFunction);
}

}

void UICardNpcShop::SetUpIcon(UICardItemSlot& icon) {
    icon.SetUp(UICardItemSlot::DISPLAY_ITEM_SLOT_ATTR | UICardItemSlot::LongPressDetailInfo);
}

// Works on any card that has elements of these names. The icon slot and the group picture exclude
// each other, and both are switched each time because a reused card may have shown the other kind
// before.
void UICardNpcShop::ShowItem(UIBase& card, const std::shared_ptr<InstanceShopItem>& item) {
    Row<ItemData> row = item->itemData();
    Row<ShopItemAutoSellGroup> group = DataManager::Get<LoaderShopItemAutoSellGroup>().GetShopItemAutoSellGroupData(
        CellOf(item->shopData, &ShopItemData::AutoSellGroupId));
    auto rank = row ? row->ItemRank : static_cast<eItemRank>(CellOf(group, &ShopItemAutoSellGroup::ItemRank));
    std::string name =
        row ? item->GetNameLocalized() : Localization::Get(CellOf(group, &ShopItemAutoSellGroup::NameKey));
    // The row is tested first because IsLearned reads the item's data without a check of its own.
    if (row && IsLearned(*item)) {
        name += Format(" <color=red>{0}</color>", Localization::Get("UI_Shop_skill_study_end"));
    }
    card.SetText("lbl_itemname", name, UIUtil::GetItemGradeColor(rank));
    card.Element<UICardItemSlot>("icon")->SetData(row ? item : nullptr);
    card.SetActive("icon", static_cast<bool>(row));
    card.SetActive("iconBG", !row);
    if (row) return;
    card.Element<DynamicIcon>("img_group")->ShowIcon(CellOf(group, &ShopItemAutoSellGroup::IconId));
    UIManager::Instance().LoadSpriteFromAtlas(
        eAtlasTypes::Common, std::string(UIUtil::GetItemBGSpriteName(rank)),
        card.Guarded([&card](Asset<Sprite> sprite) { card.SetImage("iconBG", sprite); }));
}

void UICardNpcShop::Init() {
    // Kept before ShowLimit first recolours the label, so that a card reused for a product below
    // its limit can get the normal colour back.
    _limitColor = Element<Label>("lbl_limitcount")->GetColor();
    SetUpProductIcon();
    SetButtonClickHandler("btn_select", [this] { Select(); });
    SetButtonClickHandler("btn_tooltip", [this] { ShowDetail(); });
}

void UICardNpcShop::SetUpProductIcon() {
    UICardItemSlot& icon = *Element<UICardItemSlot>("icon");
    SetUpIcon(icon);
    icon.UseFunctions(UICardItemSlot::Usable | UICardItemSlot::IconRaycast | UICardItemSlot::CanNotUseImage, true);
    // Using the item from its icon only selects it, the same as btn_select.
    icon.OverrideUseFunction([this](const auto&) { Select(); }, {});
    icon.OverrideCanUseCheckFunction([](const InstanceItem& item) { return !IsLearned(item); });
}

void UICardNpcShop::Select() const {
    // An entry with item id 0 is not reported. onSelect must be set before the first touch, since
    // calling an empty std::function throws.
    if (_item->itemId != 0) onSelect(_item->itemId);
}

void UICardNpcShop::UpdateItemData(const ListData& data) {
    _item = data.Shared<InstanceShopItem>();
    // A null entry hides the whole card, and the rest is skipped because it reads _item.
    Object().SetActive(_item != nullptr);
    if (!_item) return;
    ShowItem(*this, _item);
    Row<ItemData> row = _item->itemData();
    const ShopItemData& product = *_item->shopData;
    // A sale pays the item's own sell price in gold, whatever currency the product is bought with.
    // A group has no single price and shows a dash.
    int currency = isSale ? ClientConst::GOLD_ITEMID : product.CurrencyType;
    int price = isSale ? CellOf(row, &ItemData::ItemSell) : product.CurrencyCount;
    SetText("lbl_gold", row ? Format("{0:N0}", price) : "-");
    Row<ItemData> money = row ? DataManager::Get<LoaderItemData>().GetItemData(currency) : nullptr;
    Element<DynamicIcon>("spr_currency")->ShowIcon(CellOf(money, &ItemData::IconId));
    SetActive("btn_tooltip", static_cast<bool>(row));
    SetActive("obj_select", !isSale && _item->checkTarget);
    SetActive("obj_mark", !isSale && _item->IsRegistAuto());
    ShowLimit();
}

void UICardNpcShop::ShowLimit() {
    int limit = _item->shopData->LimitedAbleCount;
    bool isLimited = !isSale && limit > 0;
    // Counts bundles in the cart together with those already bought. With 300 units in the cart,
    // bundles of 100 and 4 bought, used is 7: a limit of 10 leaves the card enabled, a limit of 7
    // disables it. Without a limit the label is hidden, so its colour doesn't matter.
    int used = static_cast<int>(_item->inCart / _item->BundleSize()) + _item->productUseCount;
    SetActive("lbl_limitcount", isLimited);
    SetActive("obj_disable", isLimited && used >= limit);
    SetText("lbl_limitcount", isLimited ? LimitText(used) : "",
            used < limit ? _limitColor : UIUtil::GetImpossibleColor());
}

std::string UICardNpcShop::LimitText(int used) const {
    const ShopItemData& product = *_item->shopData;
    // A belong type takes precedence over the reset type and gives plain numbers such as "(7/10)".
    // With neither, the text stays empty, though ShowLimit still disables the card at the limit.
    if (product.BelongType != eBelongType::None) return Format("({0}/{1})", used, product.LimitedAbleCount);
    if (product.ResetRechargeType == eResetRechargeType::None) return {};
    return UIUtil::ToLocalString(product.ResetRechargeType, used, product.LimitedAbleCount);
}

void UICardNpcShop::ShowDetail() const {
    // A group has no item whose details could be shown.
    if (!_item || !_item->itemData()) return;
    GameInventory::Get().ShowItemDetail(_item, {.posType = ItemDetailRequest::PosType::Center});
}

}
