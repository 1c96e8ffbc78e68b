#pragma once

#include "client/data/LoaderSet.h"

namespace vanta::demo {

// The sample's tables as a server reads them, with those that clients do not get. They are loaded once for the process.
class Tables {
public:
    template <class Loader>
    static const Loader& Get() {
        return All().Get<Loader>();
    }

    // If one is corrupt, the binary form serves that clients have too. Throws without either.
    static const LoaderSet& All();
};

}
