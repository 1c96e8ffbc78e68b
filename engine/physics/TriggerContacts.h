#pragma once

#include <vector>

#include "engine/physics/TriggerListener.h"

namespace engine {

struct TriggerContact {
    Ref<Collider> trigger;
    Ref<Collider> other;

    bool operator==(const TriggerContact&) const = default;
};

// Notifies the listeners of both objects of each contact that began, stayed or ended since the last step.
class TriggerContacts {
public:
    void Update(std::vector<TriggerContact> now);

private:
    std::vector<TriggerContact> _contacts;
};

}
