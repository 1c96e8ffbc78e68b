#pragma once

#include <utility>

#include "demo/server/Records.h"
#include "engine/base/Members.h"

namespace vanta::demo {

// Puts the records back to what they were at its beginning, unless what has happened since is to be kept.
class Undo {
public:
    explicit Undo(Realm& realm) : _realm(realm), _before(realm) {}
    ~Undo() {
        if (!_isKept) _realm = std::move(_before);
    }
    Undo(const Undo&) = delete;
    Undo& operator=(const Undo&) = delete;

    bool HasChanges() const { return !IsSame(_realm, _before); }
    void Keep() { _isKept = true; }

private:
    Realm& _realm;
    Realm _before;
    bool _isKept = false;
};

}
