#pragma once

#include <array>
#include <cstdint>
#include <functional>
#include <vector>

#include "client/features/quickslots/QuickslotContents.h"
#include "engine/base/Event.h"
#include "engine/base/Routine.h"
#include "engine/object/ComponentKind.h"

namespace vanta {

class InstanceItem;
class SkillInfo;
class UIHUDPotionSlot;
class UIQuickslot;
class UIQuickslotContainer;

// The quick slots in the HUD: two containers of 25 and the potions beside them. They show QuickslotContents, which
// changes with the server's replies only. It exists while the HUD does.
class UIQuickslotManager : public Component {
public:
    // Null without a HUD.
    static Ref<UIQuickslotManager> Find();
    // With the HUD. The slots follow as their templates load.
    static void CreateQuickslotUI();
    static void DeleteQuickslot();

    // What the slots hold.

    // Asks the server to empty them all.
    void QuickslotClear();

    // False before there are all slots.
    bool IsResourceReady() const { return _containers[0] && _containers[1]; }
    // The left one has the ids from 0 to 24, the other those from 25 to 49. Null while it loads.
    const Ref<UIQuickslotContainer>& GetContainer(bool left) const { return _containers[left]; }
    // These are null if there is none.
    Ref<UIQuickslot> FindSlot(int slotIndex) const;
    Ref<UIQuickslot> FindSlot(eQuickSlotEntityType entityType, int32_t entityId) const;

    static AwaitedReply SendSetQuickslot(int slotId, const QuickInfos& info, eQuickSlotActionType action) {
        return QuickslotContents::Instance().SendSetQuickslot(slotId, info, action);
    }
    void RemoveSkillSlot(int32_t skillId) const;
    static AwaitedReply SetAutoOff(eQuickSlotEntityType entityType, int32_t entityId) {
        return QuickslotContents::Instance().SetAutoOff(entityType, entityId);
    }

    // Use.

    // Of a shortcut: five on the left, then five on the right; with `extend` those of the second row, if it is shown.
    void OnActiveQuickSlot(int index, bool extend) const;
    // Whether the area allows automatic use.
    void SetSlotAutoColor(bool canAutoField) const;
    // The player has changed the options.
    void UpdatePotionSlotAutoData() const;

    // The second row of slots.

    bool IsExpandedQuickslot() const;
    // By the player's options it may stay.
    void ToggleExpandQuickslot();
    // Another player attacks: it is shown until a minute after the last blow.
    void ExpandForPvP();

    // Editing (UIQuickslotManagerEdit.cpp).

    // A window that offers something for the slots has opened or closed. While there is one, touches edit the slots,
    // unless it has something else to do meanwhile, and ends that by `forceOff`.
    void NotifyQuickslot(bool active, bool forceOff);
    // The next touch on a slot puts this there.
    void SetQuickslotPicking(const InstanceItem& item);
    void SetQuickslotPicking(const SkillInfo& skill);
    // Nothing is to be put there any more. `canReg`: the slots show that they can take something.
    void ClearQuickslotPicking(bool canReg);
    bool IsQuickslotItemPicking() const { return !_toSet.IsEmpty(); }
    bool IsQuickslotItemPickingAndRegistable() const { return QuickslotContents::CanQuickslot(_toSet); }
    // Puts what has been picked into a slot.
    void EquipQuickslot(int slotId);
    // The slot that the player has chosen, to move or remove what it holds; -1 for none.
    int SelectSlotIdByEditMode() const { return _chosenSlotId; }
    // Chooses it, unless it is empty.
    void SetRemoveButton(int slotId);
    // In the windows that offer something.
    static void SetAllDeselect();

protected:
    void OnEnabled() override;

private:
    static bool IsModifyMode();
    static bool HasLevelFor(const QuickInfos& info);
    void SetQuickslotPicking(const QuickInfos& info);

    // Those of the player in this zone.
    void FollowBattles();
    void AddContainer(UIQuickslotContainer& container);
    // What the player has chosen may have left its slot, or got another in its place.
    void CheckChoice();
    void ForEachSlot(const std::function<void(UIQuickslot&)>& action) const;

    void ExpandQuickslot(bool expand) const;
    Routine CloseAfterPvP();

    // The right one, and the left one.
    std::array<Ref<UIQuickslotContainer>, 2> _containers;
    Ref<UIHUDPotionSlot> _potionSlot;
    std::vector<Subscription> _events;
    Subscription _hits;
    // What the player has picked for a slot.
    QuickInfos _toSet;
    int _chosenSlotId = -1;
    // What that one held then.
    QuickInfos _chosen;
    // In seconds.
    float _closeTime = 0;
    RoutineHandle _coAutoClose;
};

}
