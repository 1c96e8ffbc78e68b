#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "client/features/quickslots/UIQuickslot.h"
#include "client/ui/UIBase.h"
#include "engine/ui/PageSnap.h"

namespace vanta {

// Half of the quick slots: four pages of five, of which one is shown, and a row above them that can be folded.
class UIQuickslotContainer : public UIBase {
public:
    static constexpr int _SLOT_PER_SET_ = 5;
    static constexpr int _SET_ = 4;
    static constexpr int _MAX_SLOT_COUNT_ = _SLOT_PER_SET_ * (_SET_ + 1);

    eUIDrawType GetDrawType() const override { return eUIDrawType::HUD; }

    // The left one has the first ids. Its template is that of the left one, and is mirrored for the other.
    void SetLeftOrRight(bool isLeft);
    bool IsLeft() const { return _left; }

    // Page by page, and then the row above them.
    const std::vector<Ref<UIQuickslot>>& GetAllSlots() const { return _slots; }
    Ref<UIQuickslot> GetSlotByIndex(int index) const { return _slots.at(static_cast<size_t>(index)); }
    // Null if it has no such slot.
    Ref<UIQuickslot> FindSlot(int slotId) const;
    // The one that holds the item, or the skill that a book teaches; null if there is none.
    Ref<UIQuickslot> GetSettingSlot(const InstanceItem& item) const;

    int CurrentSlotPage() const { return _pages->Page(); }
    void SetScrollSnapPage(int page) { _pages->JumpTo(page); }

    // The row above the pages.
    void SetActiveTopQuickslot(bool on) { _objTopSlot->SetActive(on); }
    bool IsActiveTopQuickslot() const { return _objTopSlot->IsActiveSelf(); }
    // Whether it is shown, for each character.
    void SaveQuickslotPreferences() const;

    // The buttons appear that remove and use what this slot holds; with null they disappear.
    void ShowRemove(Ref<UIQuickslot> slot);

protected:
    void Init() override;
    void OnShow() override;

private:
    static std::string QuickslotPreferenceKey(std::string_view appendKey);
    int FirstId() const { return _left ? 0 : _MAX_SLOT_COUNT_; }
    void ShowPage(int page);
    void OnBtnModifyUse();

    bool _left = true;
    std::vector<Ref<UIQuickslot>> _slots;
    Ref<PageSnap> _pages;
    Ref<SceneObject> _objTopSlot;
    // Whose content the buttons remove and use.
    Ref<UIQuickslot> _chosen;
};

}
