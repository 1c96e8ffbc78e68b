#pragma once

#include <array>
#include <cstdint>
#include <vector>

#include "client/features/quickslots/QuickInfos.h"
#include "client/features/quickslots/QuickslotAutoUse.h"
#include "client/protocol/QuickSlot.h"
#include "engine/base/Event.h"
#include "engine/base/Routine.h"
#include "engine/object/ComponentKind.h"

namespace vanta {

class InstanceItem;
class SkillInfo;
class UIHUDPotionSlot;
class UIQuickslot;
class UIQuickslotContainer;
class UIQuickslotSkill;

// The quick slots: two containers of 25 and the potions beside them. The server keeps what they hold, so all that the
// player changes there shows with its reply. It exists while the HUD does.
class UIQuickslotManager : public Component {
public:
    // Null without a HUD.
    static Ref<UIQuickslotManager> Find();
    // With the HUD. The slots follow as their templates load.
    static void CreateQuickslotUI();
    static void DeleteQuickslot();

    // What the slots hold.

    // All of it, on entering a zone.
    void SetQuickslot(const std::vector<QuickSlotPacket>& slots);
    // After a lost connection, when bag and buffs have been set anew. The server may leave the slots out.
    void OnReconnected(const std::vector<QuickSlotPacket>& slots);
    // The server's reply to a change; null if it was refused.
    void SetQuickslot(const SC_QuickSlotAction* reply);
    // Asks the server to empty them all.
    void QuickslotClear();

    // False before there are all slots.
    bool IsResourceReady() const { return _containers[0] && _containers[1]; }
    // The left one has the ids from 0 to 24, the other those from 25 to 49. Null while it loads.
    const Ref<UIQuickslotContainer>& GetContainer(bool left) const { return _containers[left]; }
    // These are null if there is none.
    Ref<UIQuickslot> FindSlot(int slotIndex) const;
    Ref<UIQuickslot> FindSlot(eQuickSlotEntityType entityType, int32_t entityId) const;

    static AwaitedReply SendSetQuickslot(int slotId, const QuickInfos& info, eQuickSlotActionType action);
    void RemoveSkillSlot(int32_t skillId) const;
    // Asks the server to end the automatic use of it, if a slot holds it.
    static AwaitedReply SetAutoOff(eQuickSlotEntityType entityType, int32_t entityId);

    // Use.

    // Of a shortcut: five on the left, then five on the right; with `extend` those of the second row, if it is shown.
    void OnActiveQuickSlot(int index, bool extend) const;
    // Items of the bag have changed.
    void OnUpdateItem(const QuickslotAutoUse::Items& items);
    // The player's character has a new body, and with it other actions.
    void OnModelReload() const;
    // Whether the area allows automatic use.
    void SetSlotAutoColor(bool canAutoField) const;
    // The player has changed the options.
    void UpdatePotionSlotAutoData() const;
    QuickslotAutoUse& AutoUse() { return _autoUse; }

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
    bool IsQuickslotItemPickingAndRegistable() const { return CanQuickslot(_toSet); }
    // Puts what has been picked into a slot.
    void EquipQuickslot(int slotId);
    // Exchanges what two slots hold.
    void MoveQuickslot(int fromId, int toId) const;
    // The slot that the player has chosen, to move or remove what it holds; -1 for none.
    int SelectSlotIdByEditMode() const { return _chosenSlotId; }
    // Chooses it, unless it is empty.
    void SetRemoveButton(int slotId);
    // In the windows that offer something.
    static void SetAllDeselect();

protected:
    void OnEnabled() override { _autoUse.StartUpdate(); }

private:
    static bool IsModifyMode();
    // By its row, its class and whether it is learned.
    static bool CanQuickslot(const QuickInfos& info);
    static bool HasLevelFor(const QuickInfos& info);
    void SetQuickslotPicking(const QuickInfos& info);

    void AddContainer(UIQuickslotContainer& container);
    // The character's buffs drop their listeners whenever they are set anew.
    void AddEvent();
    template <class Do>
    void ForEachSlot(Do action) const;
    template <class Do>
    void ForEachSkill(Do action) const;

    void FillSlots(const std::vector<QuickSlotPacket>& slots);
    Routine SetSlotsCo(std::vector<QuickSlotPacket> slots);
    void SetSlot(const QuickSlotPacket& slot) const;
    // What it holds is about to be replaced.
    void Release(const UIQuickslot& slot);
    void StopAutoConsume(int32_t itemId);
    void OnSkillUse(int32_t skillId) const;
    void ExpandQuickslot(bool expand) const;
    Routine CloseAfterPvP();

    // The right one, and the left one.
    std::array<Ref<UIQuickslotContainer>, 2> _containers;
    Ref<UIHUDPotionSlot> _potionSlot;
    std::vector<Subscription> _events;
    RoutineHandle _setSlotWait;
    // What the player has picked for a slot.
    QuickInfos _toSet;
    int _chosenSlotId = -1;
    // In seconds.
    float _closeTime = 0;
    RoutineHandle _coAutoClose;
    QuickslotAutoUse _autoUse{*this};
};

}
