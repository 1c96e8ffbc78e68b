/*
 * Loads the server's tables at their first use and keeps them for the process, from JSON if
 * possible and otherwise from the binary form.
 */
#include "demo/server/Tables.h"

#include "client/data/RuntimeDataStreamTools.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"

namespace vanta::demo {
namespace {

std::unique_ptr<LoaderSet> LoadSampleTables(eRunType runType) {
    // Each attempt fills a new set, so nothing of a failed one is left in the next.
    auto tables = std::make_unique<LoaderSet>();
    tables->Load(std::make_shared<RuntimeDataStreamTools>("demo/content", eStreamEnv::server), runType);
    return tables;
}

}

const LoaderSet& Tables::All() {
    // If the binary form fails too, the exception leaves the initialiser and the next call tries
    // again.
    static const std::unique_ptr<LoaderSet> tables = [] {
        try {
            return LoadSampleTables(eRunType::loadJson);
        } catch (const std::exception& failure) {
            Log::Error(Format("the demo server uses the tables that were converted last: {0}", failure.what()));
            return LoadSampleTables(eRunType::loadBinary);
        }
    }();
    return *tables;
}

}
