#include "engine/object/Scene.h"

#include <algorithm>

#include "engine/object/FrameLoop.h"

namespace engine {
namespace {

struct LoadedScenes {
    std::vector<std::unique_ptr<Scene>> scenes;
    Ref<Scene> active;
};

LoadedScenes& All() {
    static auto* all = new LoadedScenes;
    return *all;
}

}

ObjectRoots& ObjectRoots::Survivors() {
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
    if (Scene* active = All().active.Get()) return *active;
    if (All().scenes.empty()) return *Add("");
    SetActive(*All().scenes.front());
    return *All().active;
}

void Scenes::SetActive(Scene& scene) {
    All().active = &scene;
}

Ref<Scene> Scenes::Add(std::string_view name, std::string_view address) {
    All().scenes.push_back(std::make_unique<Scene>(name, address));
    Scene& added = *All().scenes.back();
    if (!All().active) SetActive(added);
    return &added;
}

void Scenes::Remove(Ref<Scene> scene) {
    if (!scene) return;
    scene->_roots.DestroyAll();
    auto& scenes = All().scenes;
    auto place = std::find_if(scenes.begin(), scenes.end(), [&](auto& owned) { return owned.get() == scene.Get(); });
    if (place == scenes.end()) return;
    std::unique_ptr<Scene> removed = std::move(*place);
    scenes.erase(place);
    removed->EndLife();
    FrameLoop::FreeAtEndOfFrame(std::move(removed));
}

void Scenes::RemoveAll() {
    while (!All().scenes.empty()) Remove(All().scenes.front().get());
}

Ref<Scene> Scenes::Find(std::string_view name) {
    for (auto& scene : All().scenes) {
        if (scene->Name() == name) return scene.get();
    }
    return {};
}

std::vector<Ref<Scene>> Scenes::Loaded() {
    std::vector<Ref<Scene>> loaded;
    for (auto& scene : All().scenes) loaded.push_back(scene.get());
    return loaded;
}

std::vector<Ref<SceneObject>> Scenes::LiveRoots() {
    std::vector<Ref<SceneObject>> roots;
    for (auto& scene : All().scenes) {
        for (const Ref<SceneObject>& root : scene->Roots()) roots.push_back(root);
    }
    for (const Ref<SceneObject>& root : ObjectRoots::Survivors().Objects()) roots.push_back(root);
    return roots;
}

}
