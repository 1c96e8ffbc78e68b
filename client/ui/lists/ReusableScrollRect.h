#pragma once

#include <functional>
#include <ranges>
#include <vector>

#include "client/ui/lists/ReusableContent.h"
#include "engine/content/Loading.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/ScrollView.h"

namespace vanta {

// A list of any length, shown by the few slots of its ReusableContent, which has its settings and its selection:
//
//     scroll_mail ReusableScrollRect size=600,500 baseItem=card
//       obj_content ReusableContent useBaseItemCellSize=true
//       card use=UI/Mail/UICardMail.prefab active=false
//
//     _list->SetSlotSetup<UICardMail>([this](UICardMail& card) { card.onOpen = [this](int id) { Open(id); }; });
//     _list->SetData(MailContents::Instance().Mails());
//
// Without a `baseItem` in the template, LoadBaseItem takes the place of SetSlotSetup.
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

    // Loads the template of T, or the one at `address`, and makes it the base item; `setup` is as for SetSlotSetup.
    // Data can be set at once and shows when the template has loaded, so only what needs the slots awaits the result.
    template <class T>
    Loading<> LoadBaseItem(std::function<void(T&)> setup = nullptr, std::string_view address = {}) {
        if (setup) SetSlotSetup<T>(std::move(setup));
        return LoadBaseItem(ComponentKind::Of<T>(), address);
    }
    // Runs once for each slot: now for those that there are, and before its first entry for each that is added later,
    // as when the view grows. It replaces the former one. Throws for a slot that is no T.
    template <class T>
    void SetSlotSetup(std::function<void(T&)> setup) {
        reusableContent().SetSlotSetup(
            [setup = std::move(setup)](IReusableItem& slot) { setup(dynamic_cast<T&>(slot)); });
    }

    // See ListData for what the entries may be.
    template <std::ranges::range Entries>
    void SetData(const Entries& data) {
        reusableContent().SetData(std::vector<ListData>(std::begin(data), std::end(data)));
    }
    const std::vector<ListData>& GetDataList() { return reusableContent().ItemData(); }
    void AddData(ListData data) { AddData(static_cast<int>(GetDataList().size()), std::move(data)); }
    template <std::ranges::range Entries>
    void AddData(const Entries& data) {
        for (const auto& entry : data) AddData(ListData(entry));
    }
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
    Loading<> LoadBaseItem(const ComponentKind& kind, std::string_view address);
    Ref<SceneObject> Keep(Ref<SceneObject> baseItem);

    Ref<SceneObject> _baseItem;
    Ref<ReusableContent> _reusableContent;
    Ref<SceneObject> _container;
    // Of several loads the last one that was requested wins.
    int _baseItemLoads = 0;
    Subscription _resized;
};

}
