/*
 * Loads the data tables in several ways, one after another, when the component starts: from the
 * application's folder at once, then with preloading, then from the runtime stream with
 * preloading. Each run initialises the one DataManager again, so runs must not overlap.
 */
#include "client/tools/previewer/DataManagerTester.h"

#include "client/core/RuntimeDataStream.h"
#include "client/data/DataManager.h"
#include "client/data/RuntimeDataStreamTools.h"
#include "engine/base/Files.h"
#include "engine/base/PreloadedTexts.h"
#include "engine/object/ComponentKind.h"

namespace vanta {

REGISTER_KIND(DataManagerTester);

void DataManagerTester::OnStarted() {
    StartRoutine(Run());
}

Routine DataManagerTester::Run() {
    using enum eRunType;
    auto folder = std::make_shared<RuntimeDataStreamTools>(Folders::Get().application);
    for (eRunType runType : {serializeJsonToBinary, loadJson, loadBinary}) InitDataSync(folder, runType);
    // Awaiting each run keeps the next from initialising the tables during a preload.
    for (eRunType runType : {loadJson, loadBinary}) co_await InitDataAsync(folder, runType);
    auto content = std::make_shared<RuntimeDataStream>();
    for (eRunType runType : {loadJson, loadBinary}) co_await InitDataAsync(content, runType);
}

void DataManagerTester::InitDataSync(std::shared_ptr<IDataStream> stream, eRunType runType) {
    DataManager& tables = DataManager::Instance();
    tables.Init(std::move(stream), nullptr, true);
    tables.Load(runType);
}

Routine DataManagerTester::InitDataAsync(std::shared_ptr<IDataStream> stream, eRunType runType) {
    // Lives until the routine ends, so it covers both the preload and the load.
    PreloadedTexts::Scope preloaded;
    DataManager& tables = DataManager::Instance();
    tables.Init(std::move(stream), nullptr, true);
    co_await tables.Preload(runType);
    tables.Load(runType);
    co_await NextFrame();
}

}
