#pragma once

#include <functional>
#include <ranges>
#include <string>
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
    // A type of its own, since a pair may well be an entry.
    struct IndexedData {
        int slotIndex = 0;
        ListData data;
    };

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
    // Asking for the same row again keeps the slots, and only takes the new set-up. Without one the former stays,
    // unless the slots are no T.
    template <class T>
    Loading<> LoadBaseItem(std::function<void(T&)> setup = nullptr, std::string_view address = {}) {
        return LoadBaseItem(ComponentKind::Of<T>(), address, Untyped(std::move(setup)));
    }
    // Runs once for each slot: now for those that there are, and before its first entry for each that is added later,
    // as when the view grows. It replaces the former one. Throws for a slot that is no T.
    template <class T>
    void SetSlotSetup(std::function<void(T&)> setup) {
        _load.setup = nullptr;
        reusableContent().SetSlotSetup(Untyped(std::move(setup)));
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
    // Lists of indices are taken in turn, here and below: each index counts in the list as the former have left it.
    void AddData(const std::vector<IndexedData>& data);
    void RemoveData(const std::vector<int>& slotIndexList);
    void RemoveData(int slotIndex) { reusableContent().RemoveData(slotIndex); }
    void RemoveData(const ListData& data) { RemoveData(reusableContent().IndexOf(data)); }
    void RemoveLastData() { RemoveData(static_cast<int>(GetDataList().size()) - 1); }
    void UpdateData(int slotIndex) { reusableContent().UpdateData(slotIndex); }
    void UpdateData(const std::vector<int>& slotIndexList);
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
    using SlotSetup = ReusableContent::SlotSetup;

    struct BaseItemLoad {
        int number = 0;
        const ComponentKind* kind = nullptr;
        std::string address;
        Loading<> loading;
        // It waits here for the new base item, since it may not fit the present slots.
        SlotSetup setup;
        bool isInstalled = false;
    };

    template <class T>
    static SlotSetup Untyped(std::function<void(T&)> setup) {
        if (!setup) return nullptr;
        return [setup = std::move(setup)](IReusableItem& slot) { setup(dynamic_cast<T&>(slot)); };
    }
    Loading<> LoadBaseItem(const ComponentKind& kind, std::string_view address, SlotSetup setup);
    void InstallBaseItem(Ref<SceneObject> stored);
    Ref<SceneObject> Keep(Ref<SceneObject> baseItem);

    Ref<SceneObject> _baseItem;
    Ref<ReusableContent> _reusableContent;
    Ref<SceneObject> _container;
    // Of a stored template. It is the list's own, and destroyed when it is replaced.
    Ref<SceneObject> _copy;
    // The last one that was requested, which wins. Empty if it has failed, or SetBaseItem came after it.
    BaseItemLoad _load;
    int _baseItemLoads = 0;
    Subscription _resized;
};

}
