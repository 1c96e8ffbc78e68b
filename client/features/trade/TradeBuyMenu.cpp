/*
 * Leads the player from a category to an item, an enchant level and single offers, and asks the
 * server anew after a move. _group, _subGroup, _step and _summary say where the player is; a move
 * sets them through OpenGroup and SetStep and ends in Request, which picks its question by them.
 * Replies go to TradeContents, and SetBuyList shows what it holds. A changed filter only needs
 * SetBuyList, since the data is already there. Names have to be set or cleared before SetStep,
 * which writes the searched text.
 */
#include "client/features/trade/TradeBuyMenu.h"

#include <utility>

#include "client/core/item/InstanceItem.h"
#include "client/core/text/Localization.h"
#include "client/core/text/PlainText.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/character/LoaderUseClassData.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/data/loaders/shop/LoaderTradeData.h"
#include "client/features/trade/TradeContents.h"
#include "client/features/trade/UICardTradeBuyItem.h"
#include "client/features/trade/UICardTradeBuyItemGroups.h"
#include "client/features/trade/popups/UIPopupTradeSearch.h"
#include "client/features/trade/popups/UIPopupTradeSearchOption.h"
#include "client/ui/UIManager.h"
#include "client/ui/UINeighbours.h"
#include "client/ui/UIUtil.h"
#include "client/ui/widgets/WaitingSign.h"

namespace vanta {

REGISTER_KIND(TradeBuyMenu);

namespace {

std::vector<eTradeGroup> Groups() {
    std::vector<eTradeGroup> groups = DataManager::Get<LoaderTradeData>().GetTradeGroupList();
    // Main is left out here for the menu's cards, FirstGroup and SelectMainItem alike, so that an
    // index into this list means the same to them.
    std::erase(groups, eTradeGroup::Main);
    return groups;
}

eTradeGroup FirstGroup() {
    std::vector<eTradeGroup> groups = Groups();
    // Without a category to show, All stands in, so that Request still has a group to send.
    return groups.empty() ? eTradeGroup::All : groups.front();
}

std::vector<eTradeSubGroup> SubGroupsOf(eTradeGroup group) {
    Row<std::vector<eTradeSubGroup>> subGroups = DataManager::Get<LoaderTradeData>().GetTradeSubGroupList(group);
    // A group without a row counts as one without subcategories.
    return subGroups ? *subGroups : std::vector<eTradeSubGroup>();
}

// What has broken can't be enchanted any more, but keeps its level.
bool HasLevels(Row<ItemData> item) {
    return item && (item->EnchantGroup > 0 || InstanceItem(item->ItemId, 1).IsBrokenItem());
}

// By what was touched, since the list of the step before stays until the reply has come.
MenuStep StepAfter(const InstanceTradeSummary& summary) {
    // Tested first, because a touched level belongs to an item that HasLevels would accept, and
    // the player would be led back to the same levels. So an enchantable sword goes from the item
    // list to ItemEnchantGroup, and from one of its levels to Item; an item without levels goes
    // straight to Item or ItemConsume.
    bool isLevel = summary.step == MenuStep::ItemEnchantGroup || summary.step == MenuStep::None_EnchantGroup;
    if (isLevel) return MenuStep::Item;
    if (HasLevels(summary.itemData)) return MenuStep::ItemEnchantGroup;
    return UIUtil::IsEquipedCategoryItem(summary.itemData) ? MenuStep::Item : MenuStep::ItemConsume;
}

}

void TradeBuyMenu::Init() {
    BindLists();
    BindButtons();
    // Has to exist before ShowGroups, as the completed reload of the groups calls MarkCategories,
    // which goes through the cards of both.
    _subGroups.emplace(Element("obj_expandcategorylistcontent"));
    ShowGroups();
    _classes.emplace(Element<Dropdown>("btnClassDrop"), [this](eCharacterClass characterClass) {
        _filter.characterClass = characterClass;
        SetBuyList();
    });
}

void TradeBuyMenu::BindButtons() {
    SetButtonClickHandler("btnPrestep", [this] { OnClickPreStep(); });
    SetButtonClickHandler("btnRefresh", [this] { Request(); });
    SetButtonClickHandler("btn_search", [this] { OnClickSearchOption(); });
    SetButtonClickHandler("btn_searchname", [this] { OnClickSearchName(); });
    SetButtonClickHandler("btnSelect", [this] { OnClickAutoSelect(); });
    // The inner lambda is run again when the prices arrive, so it must work out the ticked offers
    // afresh and not capture them.
    SetButtonClickHandler("btnBuy", [this] { CheckPrices([this] { return Selected(); }); });
    SetButtonClickHandler("btn_basket",
                          [this] { CheckPrices([] { return TradeContents::Instance().LstWishItemInfo(); }, true); });
}

void TradeBuyMenu::BindLists() {
    _itemGroups = Element<ReusableScrollRect>("itemGroupsScrolView");
    _itemGroups->LoadBaseItem<UICardTradeBuyItemGroups>([this](UICardTradeBuyItemGroups& card) {
        card.onSelect = [this](const TradeSummaryPtr& summary) { OnClickItemGroupCard(summary); };
    });
    auto bind = [this](UICardTradeOffer& card) {
        card.onSelect = [this](const TradeItemPtr& offer) { CheckPrices(Single(offer)); };
    };
    _items = Element<ReusableScrollRect>("itemScrolView");
    _items->LoadBaseItem<UICardTradeBuyItem>(bind);
    _consumables = Element<ReusableScrollRect>("itemConsumeScrolView");
    _consumables->LoadBaseItem<UICardTradeBuyItemConsume>(bind);
}

void TradeBuyMenu::OnShow() {
    ListenWhileShown(TradeContents::Instance().OnBasketChanged, [this] { ShowBasket(); });
    // Nothing in the basket has changed then, but ShowBasket also puts out the mark of the touched
    // row.
    ListenWhileShown(TradeContents::Instance().OnPricesRefused, [this] { ShowBasket(); });
    ListenWhileShown(TradeContents::Instance().OnBuyResult, [this] {
        // The summaries still count what was bought.
        if (!ShowsOffers()) Request();
    });
}

void TradeBuyMenu::Open() {
    ResetClass();
    _filter.ClearNames();
    OpenGroup(FirstGroup());
    SetStep(MenuStep::ItemGroup, nullptr);
    Request();
}

void TradeBuyMenu::OpenOn(const TradeSummaryPtr& bookmark) {
    ResetClass(bookmark->itemData);
    _filter.ClearNames();
    OpenGroup(FirstGroup());
    // A bookmark names a kind of item and no level, so equipment opens on its levels and other
    // items on their offers.
    bool isEquipment = UIUtil::IsEquipedCategoryItem(bookmark->itemData);
    SetStep(isEquipment ? MenuStep::ItemEnchantGroup : MenuStep::ItemConsume, bookmark);
    Request();
}

void TradeBuyMenu::SearchFor(int itemId) {
    Row<ItemData> item = DataManager::Get<LoaderItemData>().GetItemData(itemId);
    ResetClass(item);
    std::string name = Localization::Get(CellOf(item, &ItemData::ItemName));
    // A single known id takes the same way as a result of the search window, which also opens the
    // first category and sends the request.
    OnSearchNameResult({{.name = name, .itemId = itemId}}, name);
}

void TradeBuyMenu::SelectMainItem(const TradeSummaryPtr& item) {
    _filter.ClearNames();
    // With fewer than two categories the one that is open stays.
    if (Groups().size() > 1) OpenGroup(Groups()[1]);
    SetStep(MenuStep::ItemGroup, nullptr);
    // Sends the request, so none is made for the step before.
    OnClickItemGroupCard(item);
}

void TradeBuyMenu::ShowGroups() {
    _groups.emplace(Element("menuContents"));
    _groups->OnReloaded = [this](int index, UICardTradeMenu& card) {
        card.SetData(Groups()[index]);
        card.onSelect = [this](eTradeGroup group) { ChooseGroup(group); };
    };
    _groups->OnCompleted = [this] { MarkCategories(); };
    _groups->Reload(static_cast<int>(Groups().size()));
}

void TradeBuyMenu::ChooseGroup(eTradeGroup group) {
    std::vector<eTradeSubGroup> subGroups = SubGroupsOf(group);
    // A second touch on the open category narrows it to its first subcategory. Touching a closed
    // one opens it on All, and a category without subcategories is reopened on All each time.
    bool isOpen = group == _group && !subGroups.empty();
    if (!isOpen) OpenGroup(group);
    ChooseSubGroup(isOpen ? subGroups.front() : eTradeSubGroup::All);
}

void TradeBuyMenu::ChooseSubGroup(eTradeSubGroup subGroup) {
    _filter.ClearNames();
    _subGroup = subGroup;
    // If the category was open already its cards aren't reloaded, so OnCompleted won't mark them.
    MarkCategories();
    SetStep(MenuStep::ItemGroup, nullptr);
    Request();
}

void TradeBuyMenu::OpenGroup(eTradeGroup group) {
    _group = group;
    _subGroup = eTradeSubGroup::All;
    std::vector<eTradeSubGroup> subGroups = SubGroupsOf(group);
    SetActive("obj_expandcategory", !subGroups.empty());
    // The list is captured by value, since the cards may be filled after this method has returned.
    _subGroups->OnReloaded = [this, subGroups](int index, UICardTradeMenuSub& card) {
        card.SetData(subGroups[index]);
        card.onSelect = [this](eTradeSubGroup subGroup) { ChooseSubGroup(subGroup); };
    };
    _subGroups->OnCompleted = [this] { MarkCategories(); };
    _subGroups->Reload(static_cast<int>(subGroups.size()));
}

void TradeBuyMenu::MarkCategories() {
    for (const Ref<UICardTradeMenu>& card : _groups->Cards()) card->SetSelect(_group);
    for (const Ref<UICardTradeMenuSub>& card : _subGroups->Cards()) card->SetSelect(_subGroup);
}

// The summary is taken by value because GoBack passes _summary itself. The old offers are dropped
// at once and stay away until ShowOffers finds a matching reply. In ItemGroup the summary is null,
// so nothing may read it there.
void TradeBuyMenu::SetStep(MenuStep step, TradeSummaryPtr summary) {
    _step = step;
    _summary = std::move(summary);
    std::string searched = PlainText(_filter.NameText());
    SetText("UI_Trade_NameSearch", searched.empty() ? Localization::Get("UI_Party_Tab_Search") : searched);
    _offers.clear();
    // Offers of another item would be taken for its own.
    for (const Ref<ReusableScrollRect>& list : {_items, _consumables}) list->SetData(TradeItems());
    // The summaries stay while the player moves between the item and level lists, until the reply
    // replaces them. For the offer steps they are emptied, as the waiting sign in Request shows
    // only while no list holds anything.
    if (ShowsOffers()) _itemGroups->SetData(TradeSummaries());
    _itemGroups->Object().SetActive(!ShowsOffers());
    _items->Object().SetActive(_step == MenuStep::Item);
    _consumables->Object().SetActive(_step == MenuStep::ItemConsume);
    SetActive("btnPrestep", _step != MenuStep::ItemGroup);
    SetActive("btnBuy", ShowsOffers());
    SetActive("btnSelect", ShowsOffers());
    SetActive("obj_empty", false);
    // With _offers empty Selected finds nothing, so btnBuy is out of use until offers arrive.
    ShowBasket();
}

void TradeBuyMenu::OnClickItemGroupCard(const TradeSummaryPtr& summary) {
    SetStep(StepAfter(*summary), summary);
    Request();
}

void TradeBuyMenu::OnClickPreStep() {
    // Only ticked offers in sight make the menu ask; those that lie in the basket from other lists
    // don't count. Going back leaves the basket as it is.
    if (Selected().empty()) return GoBack();
    UIManager::Instance().ShowPopup(PopupYesNoParam{.title = "OBRANTIX_IVENTORY_BAG_WARNING",
                                                    .body = "UI_Trade_PreviousList",
                                                    .yes = "UI_Common_Confirm",
                                                    .no = "UI_Common_Cancel",
                                                    .onYes = Guarded([this] { GoBack(); })});
}

void TradeBuyMenu::GoBack() {
    // _step is tested first, as _summary is null in ItemGroup. Offers of an item with levels lead
    // back to its levels; other offers, and the level list itself, lead to the items.
    bool hasLevels = _step == MenuStep::Item && HasLevels(_summary->itemData);
    hasLevels ? SetStep(MenuStep::ItemEnchantGroup, _summary) : SetStep(MenuStep::ItemGroup, nullptr);
    Request();
}

void TradeBuyMenu::Request() {
    TradeContents& trade = TradeContents::Instance();
    // _summary is dereferenced only in the steps that were set with one.
    AwaitedReply reply = _step == MenuStep::ItemGroup ? trade.ReqTradeSummaryInfo(_group, _subGroup)
                         : ShowsOffers()              ? trade.ReqItemList(*_summary)
                                                      : trade.ReqItemEnchantGroupList(*_summary);
    Element<WaitingSign>("buyWaiting")->ShowWhile([this, reply] {
        // Checked anew while the sign is up, so it goes as soon as entries or the notice that
        // there are none appear, or the reply is no longer awaited.
        bool isBlank = !Element("obj_empty")->IsActiveSelf() && _offers.empty() && _itemGroups->GetDataList().empty();
        return isBlank && reply.IsAwaited();
    });
}

void TradeBuyMenu::ResetClass(Row<ItemData> shown) {
    eCharacterClass own = GamePlayer::Get().CharacterClass();
    // An item whose ClassType doesn't admit the character's class sets the filter to None. Without
    // an item the character's own class is used.
    bool passes = !shown || DataManager::Get<LoaderUseClassData>().IsEnableUse(shown->ClassType, own);
    _filter.characterClass = passes ? own : eCharacterClass::None;
    _classes->Choose(_filter.characterClass);
}

void TradeBuyMenu::OnClickSearchOption() {
    UIManager::Instance().ShowUI<UIPopupTradeSearchOption>(Guarded([this](UIPopupTradeSearchOption& popup) {
        popup.SetData(TradeFilter::searchOption, Guarded([this](const TradeFilter::SearchOption& option) {
                          // The option is a static member, so it isn't tied to the step or
                          // category that is open. The last reply is filtered again without a new
                          // request.
                          TradeFilter::searchOption = option;
                          SetBuyList();
                      }));
    }));
}

void TradeBuyMenu::OnClickSearchName() {
    UIManager::Instance().ShowUI<UIPopupTradeSearch>(Guarded([this](UIPopupTradeSearch& popup) {
        popup.onResultCallback = Guarded([this](std::vector<AutocomplateObject> names, std::string text) {
            OnSearchNameResult(std::move(names), std::move(text));
        });
    }));
}

void TradeBuyMenu::OnSearchNameResult(std::vector<AutocomplateObject> names, std::string text) {
    // Comes before SetStep, which writes the searched name.
    _filter.SetNames(std::move(names), std::move(text));
    OpenGroup(FirstGroup());
    SetStep(MenuStep::ItemGroup, nullptr);
    // What is listed may be of another category.
    Request();
}

}
