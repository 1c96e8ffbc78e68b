#pragma once

#include <atomic>
#include <memory>
#include <string>
#include <vector>

#include "client/data/BaseLoader.h"
#include "client/data/IDataStream.h"
#include "client/data/loaders/AllLoaders.h"

namespace vanta {

// One loader of each kind, with all their rows. It is loaded once, in three passes: every table is read, then connected
// to the others, then checked. One step runs at a time. The first failure aborts the load and is thrown; the tables
// stay partly loaded. The game's set belongs to DataManager. A tool or a server has one of its own.
class LoaderSet {
public:
    struct LoadedSheet {
        std::string fileName;
        std::unique_ptr<SheetData> data;
    };

    // Throws std::logic_error if a class is named twice.
    explicit LoaderSet(std::vector<LoaderKind> kinds = AllLoaders());

    // Without one, messages are dropped. Do not call during a load.
    void SetLogger(std::shared_ptr<iDataManagerLogger> logger) { _logger = std::move(logger); }

    void Load(std::shared_ptr<IDataStream> stream, eRunType runType);
    // Only files are fetched on the main thread. When the routine is stopped, the worker finishes what it has begun.
    static Routine LoadAsync(std::shared_ptr<LoaderSet> set, std::shared_ptr<IDataStream> stream, eRunType runType);
    // Instead of a load: writes the binary form of the files that are named, in any letter case.
    void SimpleSerialize(std::shared_ptr<IDataStream> stream, const std::vector<std::string>& fileNames);

    // Throws std::logic_error for a class that is not in the set.
    template <class T>
    T& Get() const {
        return static_cast<T&>(Get(LoaderSlot<T>(), typeid(T)));
    }

    int TotalCount() const { return static_cast<int>(_loaders.size()); }
    // The number of loaders that the first pass has read or skipped. May be called during the load.
    int LoadedCount() const { return _loadedCount; }
    // In the order in which they were read.
    const std::vector<LoadedSheet>& Sheets() const { return _sheets; }
    // The same for sets whose loaders have read the same bytes.
    uint64_t Fingerprint() const { return _fingerprint; }

private:
    friend class BaseLoader;
    struct Entry {
        LoaderKind kind;
        std::unique_ptr<BaseLoader> loader;
    };

    BaseLoader& Get(size_t slot, const std::type_info& type) const {
        if (slot >= _bySlot.size() || !_bySlot[slot]) ThrowUnknown(type);
        return *_bySlot[slot];
    }
    [[noreturn]] static void ThrowUnknown(const std::type_info& type);

    // For the loaders of the next priority. False when there are no more.
    bool FetchNext(const std::shared_ptr<IDataStream>& stream, eRunType runType);
    void ReadFetched();
    void ConnectAndCheck(eStreamEnv env);
    void Fetch(Entry& entry, const std::shared_ptr<IDataStream>& stream, eRunType runType);
    void Read(BaseLoader& loader);
    void AddToFingerprint(uint64_t number);

    iDataManagerLogger& Logger() const;
    SheetData& AddSheet(std::string fileName, const std::type_info& record);
    std::string PlaceOf(const void* row) const;

    std::vector<LoadedSheet> _sheets;
    // By priority.
    std::vector<Entry> _loaders;
    std::vector<BaseLoader*> _bySlot;
    std::shared_ptr<iDataManagerLogger> _logger;
    int _fetchedCount = 0;
    std::atomic<int> _loadedCount = 0;
    uint64_t _fingerprint = 0;
};

}
