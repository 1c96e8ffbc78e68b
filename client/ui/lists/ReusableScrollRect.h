#pragma once

#include <functional>
#include <optional>
#include <ranges>
#include <string>
#include <vector>

#include "client/ui/lists/ReusableContent.h"
#include "engine/content/Loading.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/ScrollView.h"

namespace vanta {

// A virtualised list of any length, shown by the few slots of its ReusableContent, which has its settings and its
// selection:
//
//     scroll_letters ReusableScrollRect size=600,500 baseItem=card
//       obj_content ReusableContent useBaseItemCellSize=true
//       card use=UI/Letters/LetterCard.prefab active=false
//
//     _list->SetSlotSetup<LetterCard>([this](LetterCard& card) { card.onOpen = [this](int id) { Open(id); }; });
//     _list->SetData(LetterManager::Instance().Letters());
//
// Without a `baseItem` in the template, LoadBaseItem is used instead of SetSlotSetup.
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

    // Replaces the template's base item. One that is in a scene is hidden under the list; a T is added if it has none.
    void SetBaseItem(Ref<SceneObject> baseItem);
    template <class T>
    void SetBaseItem(Ref<SceneObject> baseItem) {
        if (baseItem) SetBaseItem(&Keep(baseItem)->GetOrAdd<T>()->Object());
    }

    // Loads the template of T, or the one at `address`, and makes it the base item; `setup` is as for SetSlotSetup.
    // Data can be set immediately and shows when the template has loaded, so only code that needs the slots awaits the
    // result. Requesting the same row again keeps the slots, and only replaces the set-up. A null `setup` keeps the
    // previous one, unless the slots are not of type T.
    template <class T>
    Loading<> LoadBaseItem(std::function<void(T&)> setup = nullptr, std::string_view address = {}) {
        return LoadBaseItem(ComponentKind::Of<T>(), address, Untyped(std::move(setup)));
    }
    // Runs once for each slot: now for existing slots, and before the first entry for each one added later, as when the
    // viewport grows. Replaces the previous set-up. Throws for a slot that is not a T.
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
    // Here and below, indices are applied in order: each refers to the list as the earlier ones have left it.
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
    // Scrolls a line to the start of the viewport, clamped to the list's end; a list that is not laid out yet follows
    // as soon as it is.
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
    // The instance of a template asset. The list owns it, and destroys it when it is replaced.
    Ref<SceneObject> _copy;
    // The last one that was requested, which wins. Empty if it has failed, or SetBaseItem came after it.
    BaseItemLoad _load;
    int _baseItemLoads = 0;
    Subscription _resized;
    // Where to scroll as soon as it is laid out.
    std::optional<int> _scrollTarget;
};

}
