#pragma once

#include <memory>
#include <vector>

#include "engine/base/Event.h"
#include "engine/base/Module.h"
#include "engine/content/ContentFaults.h"
#include "engine/content/Loading.h"

namespace engine {

// The pending loads. Once a frame it completes those that are ready, in request order.
class LoadQueue : public Module<LoadQueue> {
public:
    LoadQueue();
    ~LoadQueue();

    void Add(std::shared_ptr<LoadState> load) { _loads.push_back(std::move(load)); }
    void EndNow(LoadState& load);

    ContentFaults faults;

private:
    void EndReady();
    bool TryToEnd(LoadState& load);
    void End(LoadState& load);

    std::vector<std::shared_ptr<LoadState>> _loads;
    Subscription _answers;
};

}
