#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "client/protocol/Battle.h"
#include "client/ui/UIBase.h"
#include "client/ui/cards/UICardItemSlot.h"
#include "client/ui/lists/CachedCards.h"

namespace vanta {

// The screen on which the player's character has died: who killed it, what it has lost, and the way back. It opens when
// the character lies on the ground, and closes when it lives again.
class UIDeadInformation : public UIBase, public IExcudeCloseUI {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Screen; }

    // Begins anew if the character has died once more.
    void UpdateUI(const SC_DeadInfo& info);

protected:
    void Init() override;
    void OnDelete() override;

private:
    using Items = std::vector<std::shared_ptr<InstanceItem>>;

    static void ReqResponePlayer();
    static void OnClickHelp();

    void ShowKiller(const SC_DeadInfo& info);
    void ShowLosses(const SC_DeadInfo& info);
    void ShowCards(std::optional<CachedCards<UICardItemSlot>>& cards, Items items);
    Routine coUpdateUI(SC_DeadInfo info);

    std::optional<CachedCards<UICardItemSlot>> _dropItems;
    std::optional<CachedCards<UICardItemSlot>> _dropExp;
    RoutineHandle _coUpdateUI;
};

}
