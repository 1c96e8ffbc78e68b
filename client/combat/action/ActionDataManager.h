#pragma once

#include <memory>
#include <string>
#include <vector>

#include "client/combat/action/DataFactoryAction.h"
#include "client/core/Singleton.h"
#include "engine/base/OrderedMap.h"

namespace vanta {

// Caches the action scripts by their names, so that all characters of a kind share one. A script that failed to load is
// tried again the next time.
class ActionDataManager : public Singleton<ActionDataManager> {
public:
    using OnResult = DataFactorySharedBase::OnResult;

    // As a server.
    void Init() { InitActionData(std::make_unique<DataFactoryAction>(), true); }
    // Nothing can be loaded before this. Cached scripts stay.
    void InitActionData(std::unique_ptr<DataFactorySharedBase> actionFactory, bool isServer);
    const DataFactorySharedBase* GetActionDataFactory() const { return _actionDataFactory.get(); }

    // Starts to load the scripts of all classes.
    void LoadPlayerActionData();
    // The callback, which may be null, is called synchronously if the script is cached.
    void GetActionData(const std::string& fileName, OnResult onResult);
    // Blocks until it has loaded.
    ActionScript GetActionData(const std::string& fileName);
    // Those that fail are cached as null, and not tried again.
    void GetActionDataAll(const std::vector<std::string>& fileNames);

    // Characters keep the scripts that they have.
    void ReloadAll();
    void ClearSharedDataAll() { _dicSharedData.Clear(); }
    void DestroySharedData(const std::string& fileName) { _dicSharedData.Remove(fileName); }

private:
    // Of two concurrent loads the first wins.
    ActionScript Keep(const std::string& fileName, ActionScript script);

    std::unique_ptr<DataFactorySharedBase> _actionDataFactory;
    OrderedMap<std::string, ActionScript> _dicSharedData;
};

}
