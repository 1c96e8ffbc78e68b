#pragma once

#include <functional>
#include <memory>

#include "client/data/Row.h"
#include "client/features/quickslots/QuickInfos.h"
#include "client/net/AwaitedReply.h"
#include "client/ui/UIBase.h"
#include "engine/input/PointerEvent.h"

namespace vanta {

class InstanceItem;
class UICardItemSlot;
class UIQuickslotConsumeItem;
class UIQuickslotSkill;
struct ItemData;
struct SkillBaseData;

// One quick slot, which holds a skill, a consumable or an item, or nothing. Pulled down, it is automatic.
//
// It changes only by the server's replies.
class UIQuickslot : public UICard, public DragHandler {
public:
    template <class Visitor>
    static void Members(Visitor&& member) {
        member("OnClickByForce", &UIQuickslot::OnClickByForce);
        member("OnDragByTutorial", &UIQuickslot::OnDragByTutorial);
    }

    // -1 until its container has placed it.
    int SlotID = -1;

    // What it holds may be another object now, after a new bag.
    void Refresh() override { ShowContent(); }

    const QuickInfos& Content() const { return _content; }
    bool IsEmptySlot() const { return _content.IsEmpty(); }
    bool Holds(eQuickSlotEntityType type, int32_t entityId) const {
        return _content.entityType == type && _content.entityId == entityId;
    }
    // False if the tables lack it; then the slot stays as it is. It may be used up, or not learned yet.
    bool SetContent(const QuickInfos& content);
    void Clear();
    // Null unless it holds a skill, and that is shown.
    const Ref<UIQuickslotSkill>& SkillView() const { return _skill; }
    // An item of the bag has changed, which it may hold or consume.
    void OnItemUpdate(const std::shared_ptr<InstanceItem>& item);

    // As a touch does.
    void OnActiveSlot();
    // It holds some of it, or the player has learned it.
    bool CanUse() const;
    // Asks the server to empty it.
    void SlotRemove();

    // Whether the server has confirmed its automatic use.
    bool IsAuto() const { return _isAuto; }
    void SetAuto(bool isAuto);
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
    Row<SkillBaseData> SkillRow() const;
    Row<ItemData> ItemRow() const;
    // The one of the bag, or a picture of it.
    std::shared_ptr<InstanceItem> SingleItem() const;
    bool IsUsedBySkill(const InstanceItem& item) const;

    void ShowContent();
    // Takes a view from its pool unless there is one.
    template <class T>
    void ShowView(Ref<T> UIQuickslot::* view, std::function<void(T&)> fill);
    template <class T>
    void DropView(Ref<T>& view);

    void OnBtnSetSlot();
    bool MayBecomeAuto() const;
    // How far its icon is pulled down.
    void Pull(float distance);
    // Until the reply has come, its icon stays where the player has pulled it.
    void ShowAuto();
    void TurnPage(void (DragHandler::*step)(PointerEvent&), PointerEvent& event);

    QuickInfos _content;
    bool _isAuto = false;
    // To the last request to turn it on or off.
    AwaitedReply _autoReply;
    Ref<UIQuickslotSkill> _skill;
    Ref<UIQuickslotConsumeItem> _stackItem;
    Ref<UICardItemSlot> _singleItem;

    Ref<Rectangle> _regist;
    // Of the drag: whether it goes up or down, and where it began.
    bool _isPulling = false;
    Vector2 _pullBegan;
};

}
