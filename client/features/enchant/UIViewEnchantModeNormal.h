#pragma once

#include <cstdint>
#include <optional>

#include "client/features/enchant/UICardEnchantOption.h"
#include "client/features/enchant/UIViewEnchantModeBase.h"
#include "client/protocol/ItemGrowth.h"
#include "client/ui/lists/CachedCards.h"

namespace vanta {

// The mode of the enchant window in which an item gets another level: what that would change, at which chance, and the
// request. Only the server's reply decides what is shown of its outcome. A level that is safe ends in a short message,
// any other in UIViewEnchantResult.
class UIViewEnchantModeNormal : public UIViewEnchantModeBase {
public:
    // Also after the time-out, when another item may lie in the slot, or the other mode be at work.
    void DoResult(const SC_EnchantItem& reply, const HiddenOutcome& outcome);

    // What the last outcome has changed.
    const EnchantChanges& LastChanges() const { return _lastChanges; }

    void OnChangeEquipmentSlot(const ItemPtr& prev, const ItemPtr& next) override;
    void OnChangeMaterialSlot(const ItemPtr& prev, const ItemPtr& next) override;
    std::optional<int64_t> CalculateNeedGold() const override;

protected:
    void OnInitalize() override;
    void OnRefresh(bool refreshBody) override;
    void OnActive() override;
    void OnDeactive() override;
    int OnReload_GuideCards() override;
    void EndDirection() override;

private:
    void ShowLevels();
    void ShowGuideTexts();
    void ReloadOptionCards();

    void OnEnchant();
    Routine ProcessTryEnchant(CS_EnchantItem request, bool isSafe);
    Routine ProcesResultSafeEnchant(SC_EnchantItem reply, HiddenOutcome outcome);
    Routine ProcessResultUnsafeEnchant(SC_EnchantItem reply, HiddenOutcome outcome);

    std::optional<CachedCards<UICardEnchantOption>> _enchantOptionCards;
    // The item of the last request, as it was then: the bag may have its new level before the reply.
    ItemPtr _beforeEnchant;
    EnchantChanges _lastChanges;
};

}
