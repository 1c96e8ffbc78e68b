#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <utility>

#include "engine/base/WorkerTask.h"
#include "engine/content/Asset.h"
#include "engine/content/ContentFiles.h"
#include "engine/content/Loading.h"

namespace engine {

class AssetStore;
using AssetKey = std::pair<std::string, const AssetKind*>;

// An asset on its way from its file into memory, shared by all who ask for it meanwhile.
class AssetEntry final : public AssetStep, public AssetLinks {
public:
    // Of one that is in memory already.
    AssetEntry(AssetStore& store, AssetKey key, std::shared_ptr<void> asset);
    AssetEntry(AssetStore& store, AssetKey key, const ContentFiles& files);

    bool GoOn() override;
    void Finish() override;
    LoadProgress Progress() const override;

    bool Failed() const { return _ended && !_asset; }

private:
    std::shared_ptr<void> Get(const AssetKind& kind, std::string_view address) override;
    std::shared_ptr<void> Require(const AssetKind& kind, std::string_view address) override;
    bool Waiting() const override { return _waiting; }

    void TakeDecoded();
    void Link();
    // None for what would lead back here.
    AssetEntry* FindLink(const AssetKind& kind, std::string_view address);
    void Fail(const std::string& reason);
    bool LeadsTo(const AssetEntry& other) const;

    AssetStore& _store;
    AssetKey _key;
    WorkerTask _decoding;
    // Where the worker puts it.
    std::shared_ptr<std::shared_ptr<void>> _decoded;
    // None for what would lead back here.
    std::map<AssetKey, std::shared_ptr<AssetEntry>> _links;
    bool _waiting = false;
    bool _ended = false;
    // Shared by all that name it in vain.
    std::shared_ptr<void> _placeholder;
};

// Knows the assets that someone has a share of, and those that are on their way.
class AssetStore {
public:
    explicit AssetStore(const ContentFiles& files) : _files(files) {}

    std::shared_ptr<AssetEntry> Open(const AssetKind& kind, std::string_view address);
    // Leaves what an entry has loaded to those who ask for it next.
    void Keep(const AssetKey& key, const AssetEntry& entry, const std::shared_ptr<void>& asset);
    // Everything is loaded anew for those who ask from now on.
    void Forget() { _shelves.clear(); }

private:
    struct Shelf {
        std::weak_ptr<void> asset;
        std::weak_ptr<AssetEntry> entry;
    };

    const ContentFiles& _files;
    std::map<AssetKey, Shelf> _shelves;
};

}
