/*
 * Ends loads in one of two ways: once a frame, in the round that the Answers phase starts, or at
 * once through EndNow. Only the round tells listeners, so a load ended by EndNow stays queued
 * until then.
 */
#include "engine/content/LoadQueue.h"

#include "engine/base/Clock.h"
#include "engine/object/FrameLoop.h"

namespace engine {

LoadQueue::LoadQueue() : _answers(FrameLoop::At(Phase::Answers).Subscribe([this] { EndReady(); })) {}

LoadQueue::~LoadQueue() {
    // Listeners may hold the handle of their own load.
    for (auto& load : _loads) load->_listeners.clear();
}

void LoadQueue::EndNow(LoadState& load) {
    load.Finish();
    if (load.GoOn()) End(load);
}

void LoadQueue::EndReady() {
    std::vector<std::shared_ptr<LoadState>> round;
    // Listeners may ask for new loads during the round, which would otherwise change the list
    // under the loop.
    round.swap(_loads);
    std::vector<std::shared_ptr<LoadState>> left;
    for (auto& load : round) {
        if (!TryToEnd(*load)) left.push_back(load);
    }
    // Before those that were asked for meanwhile.
    _loads.insert(_loads.begin(), left.begin(), left.end());
}

bool LoadQueue::TryToEnd(LoadState& load) {
    if (load._askedInFrame == Clock::Frame()) return false;
    if (!load.GoOn() || faults.Holds(load.Address())) return false;
    End(load);
    load.TellListeners();
    return true;
}

void LoadQueue::End(LoadState& load) {
    load.End(faults.Fails(load.Address()) ? "failed on purpose" : "");
}

}
