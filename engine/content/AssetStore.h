#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <utility>

#include "engine/base/WorkerTask.h"
#include "engine/content/Asset.h"
#include "engine/content/Catalogue.h"
#include "engine/content/ContentFiles.h"
#include "engine/content/Loading.h"

namespace engine {

class AssetStore;
using AssetKey = std::pair<std::string, const AssetKind*>;

// An asset that is being loaded from its file, shared by all requests for it meanwhile.
class AssetEntry final : public AssetStep, public AssetLinks {
public:
    // For an asset that is already loaded.
    AssetEntry(AssetStore& store, AssetKey key, std::shared_ptr<void> asset);
    AssetEntry(AssetStore& store, AssetKey key);

    bool GoOn() override;
    void Finish() override;
    LoadProgress Progress() const override;

    bool Failed() const { return _ended && !_asset; }

private:
    std::shared_ptr<void> Get(const AssetKind& kind, std::string_view address) override;
    std::shared_ptr<void> Require(const AssetKind& kind, std::string_view address) override;
    bool Waiting() const override { return _waiting; }

    void Decode();
    void TakeDecoded();
    void Link();
    // Null for a circular dependency.
    AssetEntry* FindLink(const AssetKind& kind, std::string_view address);
    void Fail(const std::string& reason);
    // Its own, or that of a part.
    bool AwaitsRepair() const;
    bool LeadsTo(const AssetEntry& other) const;

    AssetStore& _store;
    AssetKey _key;
    WorkerTask _decoding;
    // Where the worker puts it.
    std::shared_ptr<std::shared_ptr<void>> _decoded;
    // The download of a file that was found corrupt. It is tried once.
    Loading<> _repair;
    // Null for a circular dependency.
    std::map<AssetKey, std::shared_ptr<AssetEntry>> _links;
    bool _waiting = false;
    bool _ended = false;
    // Shared by all assets that refer to this one if it fails to load.
    std::shared_ptr<void> _placeholder;
};

// The asset cache: tracks the assets that are still referenced, and those that are loading.
class AssetStore {
public:
    AssetStore(const ContentFiles& files, Catalogue& catalogue) : _files(files), _catalogue(catalogue) {}

    std::shared_ptr<AssetEntry> Open(const AssetKind& kind, std::string_view address);
    // Caches what an entry has loaded for later requests.
    void Keep(const AssetKey& key, const AssetEntry& entry, const std::shared_ptr<void>& asset);
    // Clears the cache: later requests load everything again.
    void Forget() { _shelves.clear(); }

private:
    friend class AssetEntry;

    struct Shelf {
        std::weak_ptr<void> asset;
        std::weak_ptr<AssetEntry> entry;
    };

    const ContentFiles& _files;
    Catalogue& _catalogue;
    std::map<AssetKey, Shelf> _shelves;
};

}
