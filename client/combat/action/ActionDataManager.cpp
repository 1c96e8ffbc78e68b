#include "client/combat/action/ActionDataManager.h"

#include "client/data/DataManager.h"
#include "client/data/loaders/character/LoaderCharacterBase.h"

namespace vanta {

void ActionDataManager::InitActionData(std::unique_ptr<DataFactorySharedBase> actionFactory, bool isServer) {
    _actionDataFactory = std::move(actionFactory);
    if (_actionDataFactory) _actionDataFactory->IsServer = isServer;
}

void ActionDataManager::LoadPlayerActionData() {
    for (Row<CharacterBase> row : DataManager::Get<LoaderCharacterBase>().GetCharacterBaseForClassList()) {
        if (!row->ActionScript.Empty()) GetActionData(row->ActionScript, nullptr);
    }
}

void ActionDataManager::GetActionData(const std::string& fileName, OnResult onResult) {
    auto answer = [this, fileName, onResult](ActionScript script) {
        script = Keep(fileName, std::move(script));
        if (onResult) onResult(std::move(script));
    };
    if (_dicSharedData.Has(fileName) || !_actionDataFactory) return answer(nullptr);
    _actionDataFactory->LoadAsync(fileName, answer);
}

ActionScript ActionDataManager::GetActionData(const std::string& fileName) {
    bool needsLoad = !fileName.empty() && !_dicSharedData.Has(fileName) && _actionDataFactory;
    return Keep(fileName, needsLoad ? _actionDataFactory->Load(fileName) : nullptr);
}

void ActionDataManager::GetActionDataAll(const std::vector<std::string>& fileNames) {
    for (const std::string& fileName : fileNames) {
        if (!fileName.empty()) _dicSharedData.TryAdd(fileName, GetActionData(fileName));
    }
}

void ActionDataManager::ReloadAll() {
    ClearSharedDataAll();
    GetActionDataAll(DataManager::Get<LoaderCharacterBase>().GetActionScriptPathList());
}

ActionScript ActionDataManager::Keep(const std::string& fileName, ActionScript script) {
    if (const ActionScript* kept = _dicSharedData.Find(fileName)) return *kept;
    if (script) _dicSharedData.Add(fileName, script);
    return script;
}

}
