/*
 * Connects a scroll view to the ReusableContent whose slots show its entries. That content is
 * found or created on first use, so the list can be filled before OnCreated has run. A base item
 * comes from SetBaseItem or from a load, and both pass it through Keep, which parks it hidden
 * under the list. In each late frame a pending scroll target is applied first, and then the slots
 * follow the view.
 */
#include "client/ui/lists/ReusableScrollRect.h"

#include "client/ui/UIManager.h"
#include "engine/content/Content.h"
#include "engine/content/Template.h"

namespace vanta {

REGISTER_KIND(ReusableScrollRect);

// A list that is hidden from the start has not been created when its window fills it.
ReusableContent& ReusableScrollRect::reusableContent() {
    if (_reusableContent) return *_reusableContent;
    Ref<SceneObject> content = Content() ? &Content()->Object() : SceneObject::Create("content", &Object());
    // Assigned before the calls below, since ChangeScrollDirection and SetBaseItem call
    // reusableContent() again and would otherwise never get past this point.
    _reusableContent = content->GetOrAdd<ReusableContent>();
    SetContent(&_reusableContent->Element());
    ChangeScrollDirection(_reusableContent->scrollDirection);
    if (_reusableContent->infiniteLoop) movement = ScrollMovement::Endless;
    _resized = Opening()->OnResized(_reusableContent->Guarded([this] { _reusableContent->Refit(); }));
    SetBaseItem(_baseItem);
    return *_reusableContent;
}

void ReusableScrollRect::SetBaseItem(Ref<SceneObject> baseItem) {
    if (!baseItem) return;
    // Resets the number to 0, while loads count from 1, so a load that is still running no longer
    // matches and its result is ignored.
    _load = {};
    reusableContent().SetBaseItem(Keep(baseItem));
}

void ReusableScrollRect::AddData(const std::vector<IndexedData>& data) {
    for (const auto& [slotIndex, entry] : data) AddData(slotIndex, entry);
}

void ReusableScrollRect::RemoveData(const std::vector<int>& slotIndexList) {
    for (int slotIndex : slotIndexList) RemoveData(slotIndex);
}

void ReusableScrollRect::UpdateData(const std::vector<int>& slotIndexList) {
    for (int slotIndex : slotIndexList) UpdateData(slotIndex);
}

void ReusableScrollRect::ToggleForceSet(bool enable) {
    if (!enable) return reusableContent().DeselectAll();
    // Only entries that have a slot are reached, not the whole list.
    for (const Ref<IReusableItem>& slot : reusableContent().GetSlotObjectList()) {
        if (Ref<Toggle> toggle = slot->selectToggle()) toggle->SetOn(true);
    }
}

void ReusableScrollRect::MoveToScroll(int index) {
    ReusableContent& content = reusableContent();
    Axis axis = content.ScrollAxis();
    float hidden = Along(Content()->Size() - Opening()->Size(), axis);
    // With a pitch of 110, a content of 1100 and a viewport of 500, index 3 gives 330 / 600 =
    // 0.55. The vertical position runs from 1 at the start to 0 at the end, so it becomes 0.45. A
    // content that fits the viewport stays at the start.
    float share = hidden > 0 ? std::clamp(content.Pitch() * index / hidden, 0.0f, 1.0f) : 0;
    Stop();
    SetPosition(axis, axis == Axis::Vertical ? 1 - share : share);
    content.FollowView();
    // Once more when it is laid out: a window that has just opened has not its final size yet.
    _scrollTarget = index;
}

void ReusableScrollRect::ChangeContstraint(Constraint constraint, int constraintCount) {
    ReusableContent& content = reusableContent();
    content.constraint = constraint;
    content.constraintCount = constraintCount;
    content.Refit();
    // Each slot stands for another index now.
    content.SetItemMax(content.itemCountMax);
}

void ReusableScrollRect::ChangeSlotInterval(Edges padding, Vector2 cellSize, Vector2 spacing) {
    ReusableContent& content = reusableContent();
    content.padding = padding;
    content.cellSize = cellSize;
    content.spacing = spacing;
    content.Refit();
}

void ReusableScrollRect::ChangeScrollDirection(ScrollDirection direction) {
    vertical = direction == ScrollDirection::Vertical;
    horizontal = !vertical;
    reusableContent().scrollDirection = direction;
    reusableContent().Refit();
}

void ReusableScrollRect::OnCreated() {
    ScrollView::OnCreated();
    reusableContent();
}

void ReusableScrollRect::OnLateFrame() {
    ScrollView::OnLateFrame();
    if (_scrollTarget && reusableContent().IsLoadedObject()) {
        MoveToScroll(*_scrollTarget);
        // Cleared after the call, since MoveToScroll sets the target again.
        _scrollTarget.reset();
    }
    reusableContent().FollowView();
}

Loading<> ReusableScrollRect::LoadBaseItem(const ComponentKind& kind, std::string_view address, SlotSetup setup) {
    // First, since it sets the template's own base item, which would cancel this load.
    ReusableContent& content = reusableContent();
    if (address.empty()) address = kind.Address();
    if (_load.kind != &kind || _load.address != address) {
        auto loading = engine::Content::Instance().Load<Template>(address);
        // Set before Then, whose callback captures the number from here. If load 2 is requested
        // while load 1 is running, load 1 finds 2 on arrival and gives up.
        _load = {++_baseItemLoads, &kind, std::string(address), loading};
        loading.Then(Guarded([this, number = _load.number](Asset<Template> source) {
            if (number != _load.number) return;
            if (source) return InstallBaseItem(source->Root());
            // Forgets the failed request, so that asking for the same row again starts a new load.
            _load = {};
        }));
    }
    // Once the base item is installed the set-up can go straight to the slots; until then it waits
    // for InstallBaseItem, and a later one replaces it.
    if (setup && _load.isInstalled) {
        content.SetSlotSetup(std::move(setup));
    } else if (setup) {
        _load.setup = std::move(setup);
    }
    return _load.loading;
}

void ReusableScrollRect::InstallBaseItem(Ref<SceneObject> stored) {
    ReusableContent& content = reusableContent();
    std::vector<Ref<Component>> slots = content.GetSlotObjectList<Component>();
    // Judged from the present slots, so before ClearBaseItem. If they are of another kind, even a
    // null set-up is passed on, because the former one would throw when casting the new slots.
    bool changesKind = !slots.empty() && !_load.kind->Fits(*slots.front());
    content.ClearBaseItem();
    if (_load.setup || changesKind) content.SetSlotSetup(std::exchange(_load.setup, nullptr));
    _load.isInstalled = true;
    content.SetBaseItem(&Keep(stored)->GetOrAdd(*_load.kind)->Object());
}

// A stored template is copied, so that nobody has to hold it.
Ref<SceneObject> ReusableScrollRect::Keep(Ref<SceneObject> baseItem) {
    // Creating the content installs the template's own base item through this same method, so it
    // has to happen before the new one is stored.
    reusableContent();
    if (!_container) {
        _container = SceneObject::Create("BaseObjectContainer", &Object());
        _container->SetActive(false);
        _container->Add<Rectangle>()->SetAnchor(Anchor::Fill);
    }
    // SetBaseItem<T> passes in the copy that an earlier call returned, and that one must survive.
    if (_copy && _copy != baseItem) _copy->Destroy();
    if (!baseItem->IsLive()) {
        baseItem = _copy = SceneObject::Copy(baseItem, _container);
        UIManager::ChangeFont(*baseItem);
    }
    baseItem->SetParent(_container, Placing::KeepLocal);
    baseItem->SetLocalScale({1, 1, 1});
    // Slots are hidden until they are bound.
    baseItem->SetActive(false);
    return baseItem;
}

}
