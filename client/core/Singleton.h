#pragma once

#include <typeinfo>

#include "client/Namespace.h"
#include "engine/object/FrameLoop.h"
#include "engine/object/Scene.h"

// Instance() returns the one T, creating it if needed. Existing() never creates it: it returns null before the first
// use and from the quit notice on, so use it in code that may run during shutdown.
namespace vanta {

// A plain object that lives until the process ends. Any thread may access it.
template <class T>
class Singleton {
public:
    static T& Instance() {
        static T& instance = *new T;
        return instance;
    }
};

enum class SingletonLife { Scene, Process };

// The object for a new singleton, inactive. Throws during shutdown.
Ref<SceneObject> PrepareSingletonObject(const std::type_info& type);

template <class T, SingletonLife Life>
class ComponentSingleton : public Component {
public:
    static T& Instance() {
        if (!_instance) _instance = Scenes::FindLive<T>();
        if (!_instance) Create(nullptr);
        return *_instance;
    }
    static T* Existing() { return FrameLoop::IsQuitting() ? nullptr : _instance.Get(); }
    static bool IsExistInstance() { return Existing() != nullptr; }

protected:
    static void Create(Scene* scene) {
        Ref<SceneObject> object = PrepareSingletonObject(typeid(T));
        if (scene) object->MoveTo(*scene);
        if (Life == SingletonLife::Process) object->Survive();
        // It is the instance before its first callback runs.
        _instance = object->template Add<T>();
        object->SetActive(true);
    }

    static inline Ref<T> _instance;
};

// A component that outlives all scenes.
template <class T>
class PersistentSingleton : public ComponentSingleton<T, SingletonLife::Process> {};

// A component that is destroyed with its scene.
template <class T>
class SceneSingleton : public ComponentSingleton<T, SingletonLife::Scene> {
    using Base = ComponentSingleton<T, SingletonLife::Scene>;

public:
    // The one on the scene's roots, or a new one there, is the instance from now on.
    static T& CreateInScene(Scene& scene) {
        Base::_instance = scene.FindOnRoots<T>();
        if (!Base::_instance) Base::Create(&scene);
        return *Base::_instance;
    }

    static void ClearInstance() {
        if (Base::_instance) Base::_instance->Object().Destroy();
    }
};

}
