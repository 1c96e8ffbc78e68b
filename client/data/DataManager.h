#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "client/data/LoaderSet.h"
#include "client/data/loaders/AllLoaders.h"

namespace vanta {

// The tables of the game:
//
//     Row<ItemData> item = DataManager::Get<LoaderItemData>().GetItemData(itemId);
//
// They are empty until a load has ended. A load fills loaders that nobody sees yet, so look-ups meanwhile return the
// previous data. Loaders and rows that were handed out stay valid until the process ends; a load of the same bytes
// brings the same ones back. Main thread only.
class DataManager {
public:
    static DataManager& Instance();

    template <class T>
    static const T& Get() {
        return Instance()._loaders->Get<T>();
    }

    // Empties the tables, unless they are loaded and are not to be cleared. The logger may be null. Throws if the
    // stream has no RSA key.
    void Init(std::shared_ptr<IDataStream> stream, std::shared_ptr<iDataManagerLogger> logger, bool clear,
              std::vector<LoaderKind> kinds = AllLoaders());
    // Preloads the files for the game's stream.
    Routine Preload(eRunType runType);

    // See LoaderSet. They do nothing before Init, and finish by updating the limits of VantaReadOnly.
    void Load(eRunType runType);
    Routine LoadAsyncForClient(eRunType runType);
    void Reload(eRunType runType, std::shared_ptr<iDataManagerLogger> logger = nullptr);
    void Unload();
    void SimpleSerialize(const std::vector<std::string>& fileNames);

    // A load has gone through all its passes.
    bool IsLoaded() const { return _isLoaded; }
    // Of the load that is in progress, if there is one.
    int LoadedCount() const { return (_loading ? _loading : _loaders)->LoadedCount(); }
    int TotalCount() const { return static_cast<int>(_kinds.size()); }

    // Null before Init.
    const std::shared_ptr<IDataStream>& GetStream() const { return _stream; }
    std::string GetRSAKey() const { return _stream ? _stream->GetRSAKey() : std::string(); }

    const std::shared_ptr<iDataManagerLogger>& GetLogger() const { return _logger; }
    void SetLogger(std::shared_ptr<iDataManagerLogger> logger);
    void PrintLog(std::string_view msg) const;
    void PrintLogError(std::string_view msg) const;

private:
    DataManager();

    std::shared_ptr<LoaderSet> NewSet() const;
    void EndLoad(const std::shared_ptr<LoaderSet>& loaders, std::exception_ptr failure);
    void Publish(std::shared_ptr<LoaderSet> loaders);

    std::vector<LoaderKind> _kinds;
    std::shared_ptr<IDataStream> _stream;
    std::shared_ptr<iDataManagerLogger> _logger;

    std::shared_ptr<LoaderSet> _loaders;
    std::shared_ptr<LoaderSet> _loading;
    // All that were ever published, by fingerprint.
    OrderedMap<uint64_t, std::shared_ptr<LoaderSet>> _published;
    bool _isLoaded = false;
};

}
