/*
 * Shows one recipe as a card that a list can use again for another. Init wires the handlers once,
 * and they ask for the recipe at the time of the click, so they follow whatever SetData stored
 * last. SetData ends by calling onUpdated, which lets the owner add its own marks.
 */
#include "client/features/crafting/UICardCraftItemList.h"

#include <utility>

#include "client/core/item/InstanceItem.h"
#include "client/core/sound/SoundManager.h"
#include "client/ui/UIUtil.h"
#include "client/ui/cards/UICardItemSlot.h"
#include "engine/input/PointerEvents.h"

namespace vanta {

REGISTER_KIND(UICardCraftItemList, "UI/Craft/UICardCraftItemList.prefab");

namespace {

constexpr int StarSound = 100005;

}

void UICardCraftItemList::Init() {
    using enum UICardItemSlot::Functions;
    Ref<UICardItemSlot> icon = Element<UICardItemSlot>("obj_icon");
    icon->SetUp(Usable | LongPressDetailInfo | StackText | CanNotUseImage | GradeBackground);
    icon->OverrideUseFunction([this](const auto&) { onClick(Recipe()); }, {});
    SetButtonClickHandler("btn_item", [this] { onClick(Recipe()); });
    SetToggleChangeHandler("tgl_bookmark", [this](bool isOn) {
        SoundManager::PlaySound(StarSound);
        // A copy, since it may set this card up anew.
        auto callback = onBookmark;
        callback(Recipe(), isOn);
    });
}

void UICardCraftItemList::SetData(const InstanceCraftingData& recipe) {
    // The exchange stores the new recipe and returns the old one for comparison. A tap begun on
    // the old recipe must not open the new one, whereas refreshing the same recipe leaves the tap
    // alone.
    bool isOther = std::exchange(_craftData, recipe).craftingData != recipe.craftingData;
    if (isOther) PointerEvents::Instance().CancelClicks(Object());
    auto product = std::make_shared<InstanceItem>(Recipe().CraftingItemID, 1);
    UIUtil::ShowItemName(Element<Label>("txt_itemname"), *product);
    Element<UICardItemSlot>("obj_icon")->SetData(std::move(product));
    SetActive("obj_disabled", !recipe.isCrafting);
    // Only recipes without a limit can be bookmarked from here.
    SetActive("tgl_bookmark", recipe.craftingData->LimitedType == eLimitedType::None);
    if (onUpdated) onUpdated(*this);
}

void UICardCraftItemList::UpdateItemData(const ListData& data) {
    // A card without data is hidden and keeps its last recipe.
    Object().SetActive(static_cast<bool>(data));
    if (data) SetData(*data.Get<InstanceCraftingData>());
}

}
