#pragma once

#include <optional>

#include "client/protocol/Battle.h"
#include "client/ui/UIBase.h"
#include "client/ui/cards/ItemRow.h"

namespace vanta {

// The screen on which the player's character has died: who killed it, what it has lost, and the way back. It opens when
// the character lies on the ground, and closes when it lives again.
class UIDeadInformation : public UIBase, public IExcudeCloseUI {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Screen; }

    // Begins anew if the character has died once more.
    void UpdateUI(const SC_DeadInfo& info);
    // Of a death of which nothing is known, unless it tells of one already.
    void Offer();

protected:
    void Init() override;
    void OnDelete() override;

private:
    static void ReqResponePlayer();
    static void OnClickHelp();

    void ShowKiller(const SC_DeadInfo& info);
    void ShowLosses(const SC_DeadInfo& info);
    Routine coUpdateUI(SC_DeadInfo info);

    std::optional<ItemRow> _dropItems;
    std::optional<ItemRow> _dropExp;
    bool _hasInfo = false;
    RoutineHandle _coUpdateUI;
};

}
