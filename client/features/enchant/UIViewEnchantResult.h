#pragma once

#include <optional>
#include <string_view>

#include "client/core/CoroutineManager.h"
#include "client/features/enchant/UICardEnchantOption.h"
#include "client/protocol/ItemGrowth.h"
#include "client/ui/HiddenOutcome.h"
#include "client/ui/UIView.h"
#include "client/ui/cards/ItemRow.h"
#include "client/ui/lists/CachedCards.h"

namespace vanta {

class UIWindowEnchant;

// What has become of an item at a level that is not safe, over the whole screen: first a page that waits for a touch,
// then that of the outcome. The window stays in its direction until this is closed.
class UIViewEnchantResult : public UIView {
public:
    ~UIViewEnchantResult() override { Dispose(); }

    // For a success, a failure that keeps the item, or one that destroys it. The item is the slots' ResultItem.
    void UiShow(const SC_EnchantItem& reply, HiddenOutcome outcome);

protected:
    void OnInitalize() override;
    void OnActive() override;
    void OnDeactive() override;
    void OnDispose() override;

private:
    UIWindowEnchant& Window() const;
    void HidePages();
    void UiSetData(const InstanceItem& item);
    void OpenPage(std::string_view key, int sound);
    void Reveal(const SC_EnchantItem& reply);
    Routine ProcessSuccessedEnchant();
    Routine ProcessFailedEnchant(ItemUtil::Items rewards);

    HiddenOutcome _outcome;
    Executor _processResult = CoroutineManager::Create();
    std::optional<CachedCards<UICardEnchantOption>> _successedEnchantOptionCards;
    std::optional<ItemRow> _failedRewardItemCards;
};

}
