#pragma once

#include <stdexcept>

#include "engine/base/TypeName.h"

namespace engine {

// An engine subsystem of which one instance exists while the engine runs. The code that runs the engine owns it: a
// program owns all of them, a test those that it needs, each declared before the run of objects so that it outlives
// them. All other code reaches it through Instance().
template <class T>
class Module {
public:
    Module(const Module&) = delete;
    Module& operator=(const Module&) = delete;

    static T& Instance() {
        if (!_instance) throw std::logic_error("not running: " + TypeName<T>());
        return *Existing();
    }
    static T* Existing() { return static_cast<T*>(_instance); }

protected:
    Module() { _instance = this; }
    ~Module() { _instance = nullptr; }

private:
    // Not yet a T while it is being constructed.
    static inline Module* _instance = nullptr;
};

}
