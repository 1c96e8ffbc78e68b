/*
 * Keeps the loaded scenes and, apart from them, the survivors, each with a list of roots that owns
 * its trees. A new root is attached to its list first and activated afterwards. Teardown destroys
 * one root at a time and searches the list afresh, because callbacks can change it. A removed
 * scene ends its life at once, but its memory goes to FrameLoop.
 */
#include "engine/object/Scene.h"

#include <algorithm>

#include "engine/object/FrameLoop.h"

namespace engine {
namespace {

struct LoadedScenes {
    std::vector<std::unique_ptr<Scene>> scenes;
    Ref<Scene> active;
};

LoadedScenes& AllScenes() {
    static auto* all = new LoadedScenes;
    return *all;
}

}

ObjectRoots& ObjectRoots::Survivors() {
    // Never deleted, so no DestroyAll runs callbacks during the program's static teardown.
    static auto* survivors = new ObjectRoots(true);
    return *survivors;
}

std::vector<Ref<SceneObject>> ObjectRoots::Objects() const {
    std::vector<Ref<SceneObject>> objects;
    for (auto& object : _objects) objects.push_back(object.get());
    return objects;
}

Ref<SceneObject> ObjectRoots::Create(std::string_view name) {
    std::unique_ptr<SceneObject> created(new SceneObject(name));
    // The reference is taken before ownership moves into the list, which empties `created`.
    SceneObject& object = *created;
    object.Attach(std::move(created), nullptr, this);
    object.FollowActive();
    return &object;
}

void ObjectRoots::DestroyAll() {
    // A callback that runs meanwhile may leave new objects behind. Who is being destroyed already leaves by itself.
    auto isLeft = [](auto& object) { return !object->_dying; };
    while (true) {
        auto left = std::find_if(_objects.begin(), _objects.end(), isLeft);
        if (left == _objects.end()) return;
        (*left)->Destroy();
    }
}

Scene::Scene(std::string_view name, std::string_view address) : _name(name), _address(address) {
    _roots._scene = this;
}

Scene& Scenes::Active() {
    // The active scene is held weakly: with A and B loaded and B active, removing B makes the next
    // call fall back to A.
    if (Scene* active = AllScenes().active.Get()) return *active;
    if (AllScenes().scenes.empty()) return *Add("");
    SetActive(*AllScenes().scenes.front());
    return *AllScenes().active;
}

void Scenes::SetActive(Scene& scene) {
    AllScenes().active = &scene;
}

Ref<Scene> Scenes::Add(std::string_view name, std::string_view address) {
    AllScenes().scenes.push_back(std::make_unique<Scene>(name, address));
    Scene& added = *AllScenes().scenes.back();
    if (!AllScenes().active) SetActive(added);
    return &added;
}

void Scenes::Remove(Ref<Scene> scene) {
    if (!scene) return;
    // The scene stays listed meanwhile, so objects that callbacks create in it are destroyed as
    // well.
    scene->_roots.DestroyAll();
    auto& scenes = AllScenes().scenes;
    auto place = std::find_if(scenes.begin(), scenes.end(), [&](auto& owned) { return owned.get() == scene.Get(); });
    // A callback may have removed this scene already; then there is nothing left to take out.
    if (place == scenes.end()) return;
    std::unique_ptr<Scene> removed = std::move(*place);
    scenes.erase(place);
    removed->EndLife();
    FrameLoop::FreeAtEndOfFrame(std::move(removed));
}

void Scenes::RemoveAll() {
    while (!AllScenes().scenes.empty()) Remove(AllScenes().scenes.front().get());
}

Ref<Scene> Scenes::Find(std::string_view name) {
    for (auto& scene : AllScenes().scenes) {
        if (scene->Name() == name) return scene.get();
    }
    return {};
}

std::vector<Ref<Scene>> Scenes::Loaded() {
    std::vector<Ref<Scene>> loaded;
    for (auto& scene : AllScenes().scenes) loaded.push_back(scene.get());
    return loaded;
}

std::vector<Ref<SceneObject>> Scenes::LiveRoots() {
    std::vector<Ref<SceneObject>> roots;
    for (auto& scene : AllScenes().scenes) {
        for (const Ref<SceneObject>& root : scene->Roots()) roots.push_back(root);
    }
    for (const Ref<SceneObject>& root : ObjectRoots::Survivors().Objects()) roots.push_back(root);
    return roots;
}

}
