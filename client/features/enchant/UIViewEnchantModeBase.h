#pragma once

#include <cstdint>
#include <functional>
#include <optional>

#include "client/core/CoroutineManager.h"
#include "client/features/enchant/UICardEnchantGuide.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/ui/UIView.h"
#include "client/ui/lists/CachedCards.h"

namespace vanta {

class UIWindowEnchant;

// What the two modes of the enchant window have in common: their routines, and the guide, a list of chances behind a
// button.
class UIViewEnchantModeBase : public UIView {
public:
    using ItemPtr = InventoryManager::ItemPtr;

    ~UIViewEnchantModeBase() override { Dispose(); }

    // Another item, or none, lies in a slot. Either may be null.
    virtual void OnChangeEquipmentSlot(const ItemPtr& prev, const ItemPtr& next) { MoveMark(prev, next); }
    virtual void OnChangeMaterialSlot(const ItemPtr& prev, const ItemPtr& next) { MoveMark(prev, next); }
    // What the next attempt costs; nullopt if there is none.
    virtual std::optional<int64_t> CalculateNeedGold() const { return std::nullopt; }
    // False if it was not open.
    bool CloseGuide();
    // A request or the presentation of its outcome runs.
    bool IsRunningDirection() const { return _processTry->IsRunning() || _processWait->IsRunning(); }

protected:
    void OnInitalize() override;
    void OnActive() override;
    void OnDeactive() override;
    // Stops the routines.
    void OnDispose() override;

    // In seconds: how long the window waits for a reply. One that comes later counts all the same, and until then the
    // button that asks for it stays disabled.
    static constexpr float LongestTry = 5;

    UIWindowEnchant& Window() const;
    // Ends the try that waits for a reply, unless that has come.
    std::function<void()> OnTimeOut();
    // Whatever the mode was at. The player can try again.
    virtual void EndDirection() = 0;

    // How many lines the guide has; it also says how they are filled, by _guideCards->OnReloaded.
    virtual int OnReload_GuideCards() { return 0; }
    // The guide is filled while it is open, and when it opens.
    void UiReload_GuideCards();
    // Else the next guide would open with these lines.
    void UiRemove_GuideCards();
    void OnOpenGuidePopup();
    void OnCloseGuidePopup();
    // Whether the button is there, and whether it works.
    void ShowGuideButton(bool shown, bool works);

    // The request, and the presentation of its outcome, unless the first one includes that.
    Executor _processTry = CoroutineManager::Create();
    Executor _processWait = CoroutineManager::Create();
    std::optional<CachedCards<UICardEnchantGuide>> _guideCards;

private:
    // The list marks what lies in the slots.
    void MoveMark(const ItemPtr& prev, const ItemPtr& next);
};

}
