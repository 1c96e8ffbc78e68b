#include "demo/server/Tables.h"

#include "client/data/RuntimeDataStreamTools.h"

namespace vanta::demo {

const LoaderSet& Tables::All() {
    static const std::unique_ptr<LoaderSet> tables = [] {
        auto loaded = std::make_unique<LoaderSet>();
        loaded->Load(std::make_shared<RuntimeDataStreamTools>("demo/content", eStreamEnv::server), eRunType::loadJson);
        return loaded;
    }();
    return *tables;
}

}
