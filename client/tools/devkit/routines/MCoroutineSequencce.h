#pragma once

#include <cstddef>
#include <memory>
#include <vector>

#include "client/tools/devkit/routines/MCoroutine.h"

namespace vanta {

// Runs routines one after another. While it does, its list stays as it is.
class MCoroutineSequencce : public MCoroutine {
public:
    using Entry = std::shared_ptr<MCoroutine>;

    MCoroutineSequencce& AddCoroutine(Entry routine);
    // The first one, the one at an index, all of them.
    MCoroutineSequencce& RemoveCoroutine(const Entry& routine);
    MCoroutineSequencce& RemoveCoroutineAt(size_t index);
    MCoroutineSequencce& RemoveCoroutineAll(const Entry& routine);

protected:
    Routine Steps() override;

private:
    bool IsFixed() const { return state() == COROUTINE_STATE::PROCESSING; }

    std::vector<Entry> _sequencceList;
};

}
