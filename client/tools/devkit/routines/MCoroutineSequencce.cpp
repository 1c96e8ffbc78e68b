#include "client/tools/devkit/routines/MCoroutineSequencce.h"

#include <algorithm>
#include <utility>

namespace vanta {

MCoroutineSequencce& MCoroutineSequencce::AddCoroutine(Entry routine) {
    if (!IsFixed() && routine) _sequencceList.push_back(std::move(routine));
    return *this;
}

MCoroutineSequencce& MCoroutineSequencce::RemoveCoroutine(const Entry& routine) {
    auto found = std::ranges::find(_sequencceList, routine);
    return RemoveCoroutineAt(static_cast<size_t>(found - _sequencceList.begin()));
}

MCoroutineSequencce& MCoroutineSequencce::RemoveCoroutineAt(size_t index) {
    if (!IsFixed() && index < _sequencceList.size()) {
        _sequencceList.erase(_sequencceList.begin() + static_cast<ptrdiff_t>(index));
    }
    return *this;
}

MCoroutineSequencce& MCoroutineSequencce::RemoveCoroutineAll(const Entry& routine) {
    if (!IsFixed()) std::erase(_sequencceList, Entry(routine));
    return *this;
}

Routine MCoroutineSequencce::Steps() {
    for (const Entry& routine : _sequencceList) co_await routine->Await();
}

}
