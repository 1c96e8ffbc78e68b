#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/object/SceneObject.h"

namespace engine {

// A list of objects without parent. Only those of scenes and the survivors are live; a template's objects never are.
class ObjectRoots {
public:
    explicit ObjectRoots(bool live) : _live(live) {}
    ObjectRoots(const ObjectRoots&) = delete;
    ~ObjectRoots() { DestroyAll(); }

    // Persistent objects, which belong to no scene and outlive scene changes.
    static ObjectRoots& Survivors();

    bool AreLive() const { return _live; }
    std::vector<Ref<SceneObject>> Objects() const;
    Ref<SceneObject> Create(std::string_view name);
    // Copies several trees at once: references among them are remapped to the copies, and all are in place, and count
    // as active, before the first callback runs.
    std::vector<Ref<SceneObject>> AddCopies(const std::vector<Ref<SceneObject>>& sources);
    void DestroyAll();

private:
    friend class Scene;
    friend class SceneObject;

    std::vector<std::unique_ptr<SceneObject>> _objects;
    Scene* _scene = nullptr;
    bool _live;
};

// A loaded scene: its objects are created and destroyed with it.
class Scene : public Tracked {
public:
    Scene(std::string_view name, std::string_view address);

    const std::string& Name() const { return _name; }
    // The content address that it was loaded from; empty for the program's own scenes and those created in code.
    const std::string& Address() const { return _address; }
    std::vector<Ref<SceneObject>> Roots() const { return _roots.Objects(); }
    void AddCopies(const std::vector<Ref<SceneObject>>& sources) { _roots.AddCopies(sources); }
    // The first T on a root, in their order.
    template <class T>
    Ref<T> FindOnRoots() const {
        for (const Ref<SceneObject>& root : Roots()) {
            if (Ref<T> found = root->Get<T>()) return found;
        }
        return {};
    }

private:
    friend class SceneObject;
    friend class Scenes;

    std::string _name;
    std::string _address;
    ObjectRoots _roots{true};
};

// The scenes that are loaded now, in the order of loading.
class Scenes {
public:
    // Where new objects go. Created on demand when no scene is loaded.
    static Scene& Active();
    static void SetActive(Scene& scene);

    static Ref<Scene> Add(std::string_view name, std::string_view address = {});
    // Destroys its objects. Even the last scene may be removed.
    static void Remove(Ref<Scene> scene);
    static void RemoveAll();

    static Ref<Scene> Find(std::string_view name);
    static std::vector<Ref<Scene>> Loaded();

    // The first live T, survivors included.
    template <class T>
    static Ref<T> FindLive() {
        for (const Ref<SceneObject>& root : LiveRoots()) {
            if (Ref<T> found = root->Find<T>()) return found;
        }
        return {};
    }
    template <class T>
    static std::vector<Ref<T>> FindAllLive(Search search = Search::ActiveOnly) {
        std::vector<Ref<T>> all;
        for (const Ref<SceneObject>& root : LiveRoots()) {
            for (Ref<T> found : root->FindAll<T>(search)) all.push_back(found);
        }
        return all;
    }

    // The roots of all scenes, then the survivors.
    static std::vector<Ref<SceneObject>> LiveRoots();
};

}
