#include "client/data/DataManager.h"

#include "client/data/VantaReadOnly.h"

namespace vanta {

DataManager& DataManager::Instance() {
    static DataManager& instance = *new DataManager;
    return instance;
}

DataManager::DataManager() {
    Publish(std::make_shared<LoaderSet>());
}

void DataManager::Init(std::shared_ptr<IDataStream> stream, std::shared_ptr<iDataManagerLogger> logger, bool clear,
                       std::vector<LoaderKind> kinds) {
    if (clear || !IsLoaded()) {
        _kinds = std::move(kinds);
        Unload();
    }
    SetLogger(std::move(logger));
    stream->LoadRSAKey();
    _stream = std::move(stream);
}

Routine DataManager::Preload(eRunType runType) {
    std::shared_ptr<IDataStream> stream = _stream;
    if (!stream || !IsClient(stream->GetEnviorment())) co_return;
    co_await stream->PreloadDatafile(ReadsJson(runType) ? "jsongamedata" : "binarygamedata");
    co_await stream->PreloadDatafile("teleportdata");
    co_await stream->PreloadDatafile("bannedword");
}

void DataManager::Load(eRunType runType) {
    if (!_stream || _kinds.empty()) return;
    std::shared_ptr<LoaderSet> loaders = _loading = NewSet();
    std::exception_ptr failure;
    try {
        loaders->Load(_stream, runType);
    } catch (...) {
        failure = std::current_exception();
    }
    EndLoad(loaders, failure);
}

Routine DataManager::LoadAsyncForClient(eRunType runType) {
    if (!_stream || _kinds.empty()) co_return;
    std::shared_ptr<LoaderSet> loaders = _loading = NewSet();
    std::exception_ptr failure;
    try {
        co_await LoaderSet::LoadAsync(loaders, _stream, runType);
    } catch (...) {
        failure = std::current_exception();
    }
    EndLoad(loaders, failure);
}

void DataManager::Reload(eRunType runType, std::shared_ptr<iDataManagerLogger> logger) {
    if (logger) SetLogger(std::move(logger));
    Unload();
    Load(runType);
}

void DataManager::Unload() {
    _loading = nullptr;
    _isLoaded = false;
    Publish(NewSet());
}

void DataManager::SimpleSerialize(const std::vector<std::string>& fileNames) {
    if (_stream) NewSet()->SimpleSerialize(_stream, fileNames);
}

void DataManager::SetLogger(std::shared_ptr<iDataManagerLogger> logger) {
    _logger = std::move(logger);
    for (const auto& [fingerprint, loaders] : _published) loaders->SetLogger(_logger);
}

void DataManager::PrintLog(std::string_view msg) const {
    if (_logger) _logger->DataLoadLog(msg);
}

void DataManager::PrintLogError(std::string_view msg) const {
    if (_logger) _logger->DataLoadLogError(msg);
}

std::shared_ptr<LoaderSet> DataManager::NewSet() const {
    auto loaders = std::make_shared<LoaderSet>(_kinds);
    loaders->SetLogger(_logger);
    return loaders;
}

void DataManager::EndLoad(const std::shared_ptr<LoaderSet>& loaders, std::exception_ptr failure) {
    // Another load, or Unload, may have come in between.
    if (_loading == loaders) {
        Publish(std::exchange(_loading, nullptr));
        _isLoaded = !failure;
        if (_isLoaded) VantaReadOnly::Instance().Init();
    }
    if (failure) std::rethrow_exception(failure);
}

void DataManager::Publish(std::shared_ptr<LoaderSet> loaders) {
    uint64_t fingerprint = loaders->Fingerprint();
    _published.TryAdd(fingerprint, std::move(loaders));
    _loaders = _published.At(fingerprint);
    _loaders->SetLogger(_logger);
}

}
