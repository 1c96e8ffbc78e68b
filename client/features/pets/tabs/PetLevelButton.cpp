/*
 * Turns presses of a repeating button into requests for food. SetFood must come first, since it
 * fills the list on which stock, button state and feeding rest, and the owner must set onFeed
 * before a press can be served. Feed only sends; the displayed number follows when UpdateStock is
 * called. Until a countdown ends, _shownStock may therefore lie above Stock().
 */
#include "client/features/pets/tabs/PetLevelButton.h"

#include <algorithm>

#include "client/data/DataManager.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/data/loaders/pet/LoaderPetLevelData.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/features/pets/PetContents.h"
#include "client/ui/UIUtil.h"
#include "client/ui/widgets/DynamicIcon.h"
#include "client/ui/widgets/RepeatPressButton.h"
#include "engine/base/Format.h"
#include "engine/base/Lists.h"

namespace vanta {

REGISTER_KIND(PetLevelButton);

namespace {

constexpr float SecondsPerNumber = 0.1f;
// A large stock falls in larger steps, so that it is not wrong for long.
constexpr int64_t MostNumbers = 20;

Row<ItemData> ItemRow(int32_t itemId) {
    return DataManager::Get<LoaderItemData>().GetItemData(itemId);
}

}

PetFood::PetFood(int32_t itemId)
    : itemId(itemId),
      exp(CellOf(DataManager::Get<LoaderPetLevelData>().GetExpData(CellOf(ItemRow(itemId), &ItemData::ItemFunction)),
                 &PetExpItemData::ExpAmount)) {}

int64_t PetFood::Stock() const {
    return InventoryManager::Instance().GetItemStackCount(itemId, true);
}

void PetLevelButton::Init() {
    _button = Element<RepeatPressButton>("btn_itemlevelupmaterial");
    _button->onPress.Add([this] { Feed(); });
}

void PetLevelButton::SetFood(int number) {
    const ConstantConfig& items =
        DataManager::Get<LoaderConstantConfig>().Expect(Format("PetLevelUpItemId{0}", number));
    _food = {PetFood(items.Value1), PetFood(items.Value2)};
    // Food without experience is dropped, so one kind or none may remain. With none the icon and
    // text stay as they were, Stock() is 0 and SetWanted keeps the button disabled.
    std::erase_if(_food, [](const PetFood& food) { return food.exp <= 0; });
    if (_food.empty()) return;
    Element<DynamicIcon>("icon_itemlevelupmaterial")->SetIcon(CellOf(ItemRow(_food.front().itemId), &ItemData::IconId));
    SetText("lbl_itemlevelupmaterialexp", "+" + UIUtil::GetItemStack(_food.front().exp));
}

int64_t PetLevelButton::Stock() const {
    int64_t stock = 0;
    for (const PetFood& food : _food) stock += food.Stock();
    return stock;
}

void PetLevelButton::SetWanted(bool isWanted) {
    UIUtil::Interactable(Ref<Button>(_button), isWanted && Stock() > 0);
}

void PetLevelButton::Feed() {
    if (PetContents::Instance().IsGiving()) return;
    auto* food = FindIf(_food, [](const PetFood& kind) { return kind.Stock() > 0; });
    if (!food) return;
    bool isSent = onFeed(*food).IsSent();
    // Off before on, so that the effect is enabled afresh for each item sent. It stays off if
    // nothing was sent.
    SetActive("obj_materialeffect", false);
    SetActive("obj_materialeffect", isSent);
}

void PetLevelButton::OnShow() {
    SetActive("obj_materialeffect", false);
    ShowStock(Stock());
}

void PetLevelButton::UpdateStock() {
    // A countdown that still runs would otherwise write its own numbers over the new one. A rise,
    // or a fall by one, is shown at once: from 50 to 49 directly, from 50 to 48 counted.
    _counting.Stop();
    if (Stock() >= _shownStock - 1) return ShowStock(Stock());
    StartRoutine(_counting, CountDown());
}

Routine PetLevelButton::CountDown() {
    // From 48 to 3 the step is 45 / 20 = 2, giving 46, 44 and so on to 4, and then 3, because the
    // stock is the lower limit. The step stays fixed, but the stock is read anew each time.
    int64_t step = std::max<int64_t>((_shownStock - Stock()) / MostNumbers, 1);
    while (_shownStock > Stock()) {
        ShowStock(std::max(_shownStock - step, Stock()));
        co_await Seconds(SecondsPerNumber);
    }
}

void PetLevelButton::ShowStock(int64_t count) {
    _shownStock = count;
    SetText("lbl_itemlevelupmaterialcount", UIUtil::GetItemStack(count));
}

}
