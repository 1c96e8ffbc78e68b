#pragma once

#include <ranges>
#include <vector>

#include "client/ui/lists/ReusableContent.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/ScrollView.h"

namespace vanta {

// A list of any length, shown by the few slots of its ReusableContent, which has its settings and its selection:
//
//     scroll_mail ReusableScrollRect size=600,500 baseItem=card
//       obj_content ReusableContent useBaseItemCellSize=true
//       card use=UI/Mail/UICardMail.prefab active=false
//
//     _list->SetData(MailContents::Instance().Mails());
class ReusableScrollRect : public ScrollView {
public:
    template <class Visitor>
    static void Members(Visitor&& member) {
        ScrollView::Members(member);
        member("baseItem", &ReusableScrollRect::_baseItem);
    }

    ReusableContent& reusableContent();

    // In place of the template's. One that stands in a scene is hidden below the list; it gets a T if it has none.
    void SetBaseItem(Ref<SceneObject> baseItem);
    template <class T>
    void SetBaseItem(Ref<SceneObject> baseItem) {
        if (baseItem) SetBaseItem(&Keep(baseItem)->GetOrAdd<T>()->Object());
    }

    // See ListData for what the entries may be.
    template <std::ranges::range Entries>
    void SetData(const Entries& data) {
        reusableContent().SetData(std::vector<ListData>(std::begin(data), std::end(data)));
    }
    const std::vector<ListData>& GetDataList() { return reusableContent().ItemData(); }
    void AddData(ListData data) { AddData(static_cast<int>(GetDataList().size()), std::move(data)); }
    void AddData(int slotIndex, ListData data) { reusableContent().AddData(slotIndex, std::move(data)); }
    void RemoveData(int slotIndex) { reusableContent().RemoveData(slotIndex); }
    void RemoveData(const ListData& data) { RemoveData(reusableContent().IndexOf(data)); }
    void RemoveLastData() { RemoveData(static_cast<int>(GetDataList().size()) - 1); }
    void UpdateData(int slotIndex) { reusableContent().UpdateData(slotIndex); }
    Ref<Rectangle> GetSlot(int slotIndex) { return reusableContent().GetSlot(slotIndex); }

    // Switches the toggles of all slots on, or clears the selection.
    void ToggleForceSet(bool enable);
    // Brings a line to the start of the view, as far as the list is long.
    void MoveToScroll(int index);

    void ChangeContstraint(Constraint constraint, int constraintCount);
    void ChangeSlotInterval(Edges padding, Vector2 cellSize, Vector2 spacing);
    void ChangeScrollDirection(ScrollDirection direction);
    void ChangeSelectCount(int count) { reusableContent().selectCount = count; }
    void ChangeItemCountMax(int max) { reusableContent().SetItemMax(max); }

protected:
    void OnCreated() override;
    // The slots follow after the view has moved, so that no frame shows a gap.
    void OnLateFrame() override;

private:
    Ref<SceneObject> Keep(Ref<SceneObject> baseItem);

    Ref<SceneObject> _baseItem;
    Ref<ReusableContent> _reusableContent;
    Ref<SceneObject> _container;
    Subscription _resized;
};

}
