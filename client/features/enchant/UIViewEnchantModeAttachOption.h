#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <vector>

#include "client/features/enchant/UICardAttachOption.h"
#include "client/features/enchant/UIViewEnchantModeBase.h"

namespace vanta {

class UIViewEnchantSlots;
struct ItemAttachOption;

// The other mode of the enchant window: for a material and gold, all options of an item are drawn anew, and come on
// reels. The bag has them before that; the window shows the former ones until then.
class UIViewEnchantModeAttachOption : public UIViewEnchantModeBase {
public:
    // Those put into the slots last. The material may be used up meanwhile.
    eItemType LastSetEquipItemType{};
    eItemType LastSetMaterialItemType{};

    void OnChangeEquipmentSlot(const ItemPtr& prev, const ItemPtr& next) override;
    std::optional<int64_t> CalculateNeedGold() const override;

    // The item has its new options already. One that comes after the time-out is not shown here.
    void DoResult(ePacketCommonResult result, const ItemPtr& item, const HiddenOutcome& outcome);
    // Selects among the lines of the guide. The popup beside it has the chances of the selected one.
    UITab& GuideTab() { return _guideTab; }

protected:
    void OnInitalize() override;
    void OnRefresh(bool refreshBody) override;
    void OnActive() override;
    void OnDeactive() override;
    void OnDispose() override;
    int OnReload_GuideCards() override;
    void EndDirection() override;

private:
    // How the cards are filled: as the options are, with reels, or as they are after reels.
    enum class eCondition { Fixed, Roll, RollEnd };

    UIViewEnchantSlots& ViewSlots() const;
    // Null if the two items do not go together.
    Row<ItemAttachOption> FindAttachOption() const;
    bool CanAttach() const;

    void OnAttachOption();
    Routine ProcessTryAttachOption();
    Routine ProcessResultAttachOption();
    void SkipRoll();

    void ShowOptions(const ItemPtr& item);
    void FillCard(int index, UICardAttachOption& card);
    void ShowCenterEffect(size_t slot, eStatColorType color);
    void HideCenterEffects();
    void OnGuide();

    UITab _guideTab;
    std::optional<CachedCards<UICardAttachOption>> _attachOptionCards;
    eCondition _condition = eCondition::Fixed;
    // While the reels turn.
    HiddenOutcome _outcome;
    // What the cards show, by the item's slots, and what they have shown before the last request. 0 is none.
    std::vector<int32_t> _options;
    std::vector<int32_t> _prevOptionStatList;
    // Where the light of each slot appears, in a new order each time.
    std::array<int, EnchantUtil::UI_ATTACHOPTION_SLOT_MAX_COUNT> _centerEffects{1, 2, 3};
};

}
