/*
 * Keeps one list of components per frame callback and calls them in the order they joined. Join
 * appends a component and notes the index in it, so that Leave can blank the slot without a
 * search; the next run of that list closes the gaps. Run starts waiting components before it walks
 * the list. The lists are static and have no lock, so calls must not overlap across threads.
 * Pause, focus and quit notices search the scenes instead.
 */
#include "engine/object/CallbackLists.h"

#include <array>
#include <vector>

#include "engine/base/Log.h"
#include "engine/object/Scene.h"

namespace engine {

struct CallbackLists::List {
    // Who leaves an entry behind leaves a hole; the next run closes it.
    std::vector<Component*> components;
    bool hasHoles = false;
    bool running = false;

    // Keeps the order and updates the stored indices: of A, hole, B, B moves from place 2 to 1 and
    // the size becomes 2. Must not run during a pass over the same list.
    void CloseHoles(int list) {
        if (!hasHoles) return;
        hasHoles = false;
        size_t kept = 0;
        for (Component* component : components) {
            if (!component) continue;
            component->_listPlaces[list] = static_cast<int32_t>(kept);
            components[kept++] = component;
        }
        components.resize(kept);
    }

    static std::array<List, 4>& All() {
        static auto* lists = new std::array<List, 4>;
        return *lists;
    }
    static std::vector<Ref<Component>>& NotStarted() {
        static auto* list = new std::vector<Ref<Component>>;
        return *list;
    }
};

void CallbackLists::Join(Component& component) {
    // A component switched off and on again before its start is queued twice; `_started` makes
    // RunStarted skip the second entry.
    if (component.Kind().UsesStarted() && !component._started) List::NotStarted().push_back(&component);
    for (int i = 0; i < 4; ++i) {
        if (!component.Kind().Uses(static_cast<FrameCallback>(i))) continue;
        List& list = List::All()[i];
        component._listPlaces[i] = static_cast<int32_t>(list.components.size());
        list.components.push_back(&component);
    }
}

void CallbackLists::Leave(Component& component) {
    for (int i = 0; i < 4; ++i) {
        int32_t place = std::exchange(component._listPlaces[i], -1);
        if (place < 0) continue;
        List& list = List::All()[i];
        list.components[place] = nullptr;
        list.hasHoles = true;
    }
}

void CallbackLists::Run(FrameCallback callback) {
    List& list = List::All()[static_cast<int>(callback)];
    // A callback may lead back here for the same list. Returning keeps CloseHoles from moving
    // entries under the outer loop.
    if (list.running) return;
    list.CloseHoles(static_cast<int>(callback));
    list.running = true;
    // Who joins while others are started has not been started itself.
    size_t count = list.components.size();
    RunStarted();
    switch (callback) {
        case FrameCallback::EarlyFrame:
            Run<&Component::OnEarlyFrame>(list, count, "OnEarlyFrame");
            break;
        case FrameCallback::FixedStep:
            Run<&Component::OnFixedStep>(list, count, "OnFixedStep");
            break;
        case FrameCallback::Frame:
            Run<&Component::OnFrame>(list, count, "OnFrame");
            break;
        case FrameCallback::LateFrame:
            Run<&Component::OnLateFrame>(list, count, "OnLateFrame");
            break;
    }
    list.running = false;
}

template <void (Component::*Callback)()>
void CallbackLists::Run(List& list, size_t count, const char* name) {
    // By index, as a callback may Join and reallocate the vector. Leave only blanks slots, so
    // `count` stays within the size.
    for (size_t i = 0; i < count; ++i) {
        Component* component = list.components[i];
        if (!component) continue;
        try {
            (component->*Callback)();
        } catch (...) {
            Log::CurrentException(component->Place(name));
        }
    }
}

void CallbackLists::RunStarted() {
    auto& notStarted = List::NotStarted();
    if (notStarted.empty()) return;
    std::vector<Ref<Component>> round;
    // OnStarted may enable components, which append to the queue; those wait for the next run.
    round.swap(notStarted);
    for (const Ref<Component>& component : round) {
        // One that is off now drops out of the queue, but its next Join queues it again, as
        // `_started` is still false.
        if (!component || component->_started || !component->_on) continue;
        component->_started = true;
        component->Notify(&Component::OnStarted, "OnStarted");
    }
}

template <class Tell>
void CallbackLists::TellAll(const char* name, Tell tell) {
    for (const Ref<Component>& component : Scenes::FindAllLive<Component>(Search::WithInactive)) {
        // An earlier notice may have destroyed this one.
        if (!component || !component->_created) continue;
        try {
            tell(*component);
        } catch (...) {
            Log::CurrentException(component->Place(name));
        }
    }
}

void CallbackLists::TellPaused(bool paused) {
    TellAll("OnPaused", [paused](Component& component) { component.OnPaused(paused); });
}

void CallbackLists::TellFocused(bool focused) {
    TellAll("OnFocused", [focused](Component& component) { component.OnFocused(focused); });
}

void CallbackLists::TellQuit() {
    TellAll("OnQuit", [](Component& component) { component.OnQuit(); });
}

}
