#pragma once

#include <functional>
#include <optional>
#include <string_view>

#include "engine/object/Ref.h"

namespace engine {

class Component;

// The calls that components have scheduled, by name and time.
class DelayedCalls {
public:
    // With an `interval` it is repeated.
    static void Add(Component& component, std::string_view name, float seconds, std::function<void()> call,
                    std::optional<float> interval = {});
    // An empty name means all names.
    static void Cancel(const Component& component, std::string_view name = {});
    static bool Has(const Component& component, std::string_view name = {});

    static void Run();
    static void Clear();
};

}
