#pragma once

#include <stdexcept>
#include <string>
#include <typeinfo>

namespace engine {

// A part of the engine that exists once while the engine runs. Whoever runs the engine owns it: a program all of them,
// a test those that it needs, each declared before the run of objects so that it outlives them. Everyone else reaches
// it here.
template <class T>
class Module {
public:
    Module(const Module&) = delete;
    Module& operator=(const Module&) = delete;

    static T& Instance() {
        if (!_instance) throw std::logic_error(std::string("not running: ") + typeid(T).name());
        return *_instance;
    }
    static T* Existing() { return _instance; }

protected:
    Module() { _instance = static_cast<T*>(this); }
    ~Module() { _instance = nullptr; }

private:
    static inline T* _instance = nullptr;
};

}
