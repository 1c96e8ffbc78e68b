#pragma once

#include <memory>
#include <vector>

#include "client/features/quickslots/QuickslotContents.h"
#include "client/net/AwaitedReply.h"
#include "client/ui/UIBase.h"
#include "engine/input/PointerEvent.h"

namespace vanta {

class InstanceItem;
class UIQuickslotView;

// One quick slot, which shows a skill, a consumable or an item, or nothing. Pulled down, it is automatic.
class UIQuickslot : public UICard, public DragHandler {
public:
    template <class Visitor>
    static void Members(Visitor&& member) {
        member("OnClickByForce", &UIQuickslot::OnClickByForce);
        member("OnDragByTutorial", &UIQuickslot::OnDragByTutorial);
    }

    // -1 until its container has placed it.
    int SlotID = -1;

    void Refresh() override;

    const QuickInfos& Content() const { return Held().content; }
    bool IsEmptySlot() const { return Content().IsEmpty(); }
    bool Holds(eQuickSlotEntityType type, int32_t entityId) const {
        return Content().entityType == type && Content().entityId == entityId;
    }
    // Items of the bag have changed.
    void OnItemsChanged(const std::vector<std::shared_ptr<InstanceItem>>& items);

    // As a touch does.
    void OnActiveSlot();
    // The bag holds some of it, or the player has learned it.
    bool CanUse() const;
    // Asks the server to empty it.
    void SlotRemove();

    // Whether the server has confirmed its automatic use.
    bool IsAuto() const { return Held().isAuto; }
    // Whether the tables allow it.
    bool CanAuto() const;
    // The frame of an automatic slot shows whether the area allows it.
    void OnAreaChange(bool canAutoArea);
    // Asks the server to turn it on or off.
    void OnAutoChanged(bool on);

    // While the slots are edited, a touch puts something there, or chooses what it holds.
    void OnChangeModifyMode(bool isModifyMode);
    // `canQuickslot`: it shows that it can take something.
    void OnQuickslotItemPicking(bool canQuickslot);
    void SetChosen(bool isChosen) { SetActive("img_chosen", isChosen); }

    // For the tutorial: puts there what has been picked, or uses the consumable.
    void OnClickByForce();
    void OnDragByTutorial() {
        if (!IsEmptySlot()) OnAutoChanged(true);
    }

    // A finger that moves across it turns its page.
    void OnBeforeDrag(PointerEvent& event) override;
    void OnDragBegin(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnDragEnd(PointerEvent& event) override;

protected:
    void Init() override;
    // A finger may have been pulling it when it was hidden.
    void OnShow() override { ShowAuto(); }

private:
    const QuickslotContents::Slot& Held() const { return QuickslotContents::Instance().At(SlotID); }
    // The kind of view for what it holds, or null.
    const ComponentKind* ViewKind() const;
    void ShowContent();

    void OnBtnSetSlot();
    bool MayBecomeAuto() const;
    // How far its icon is pulled down.
    void Pull(float distance);
    // Until the reply has come, its icon stays where the player has pulled it.
    void ShowAuto();
    void TurnPage(void (DragHandler::*step)(PointerEvent&), PointerEvent& event);

    // To the last request to turn it on or off.
    AwaitedReply _autoReply;
    // Null while it loads.
    Ref<UIQuickslotView> _view;

    Ref<Rectangle> _regist;
    // Of the drag: whether it goes up or down, and where it began.
    bool _isPulling = false;
    Vector2 _pullBegan;
};

}
