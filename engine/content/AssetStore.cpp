/*
 * Loads assets in steps and shares one entry among the requests for the same address and kind. A
 * worker reads and decodes the file; then calls of GoOn take the result, advance the dependencies
 * and run the asset's link function, again and again until a run leaves nothing waiting. The
 * finished asset is remembered by a weak reference, so later requests find it as long as somebody
 * holds it. A damaged download is repaired once and decoded anew, while other errors end the entry
 * without an asset.
 */
#include "engine/content/AssetStore.h"

#include <algorithm>

#include "engine/base/DataError.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/content/DownloadStore.h"

namespace engine {
namespace {

// An asset lacks one that it cannot do without, of which the log tells already.
class LinkError : public DataError {
public:
    using DataError::DataError;
};

// A type of its own, so that TakeDecoded can answer it with a repair where other errors end the
// load.
class CorruptDownload : public DataError {
public:
    CorruptDownload() : DataError("its download is damaged") {}
};

}

AssetEntry::AssetEntry(AssetStore& store, AssetKey key, std::shared_ptr<void> asset)
    : _store(store), _key(std::move(key)), _ended(true) {
    _asset = std::move(asset);
}

AssetEntry::AssetEntry(AssetStore& store, AssetKey key) : _store(store), _key(std::move(key)) {
    Decode();
}

bool AssetEntry::GoOn() {
    if (_ended) return true;
    if (_decoding.Running()) return false;
    if (_decoded) TakeDecoded();
    if (!_asset && !_ended) {
        // The file is being repaired.
        if (_repair.Done()) Decode();
        return _ended;
    }
    bool linked = true;
    // The operator does not short-circuit, so every dependency advances in this step even if an
    // earlier one is still loading.
    for (auto& [key, link] : _links) linked &= !link || link->GoOn();
    // An entry that TakeDecoded has just failed gets here without an asset, and must not be
    // linked.
    if (linked && !_ended) Link();
    return _ended;
}

void AssetEntry::Finish() {
    // No download can be waited for here, so the load stays pending while one runs.
    while (!GoOn() && !AwaitsRepair()) {
        // Also lifts the delay of a stepped run; otherwise GoOn would see the task as running for
        // the rest of the frame.
        _decoding.Wait();
        for (auto& [key, link] : _links) {
            if (link) link->Finish();
        }
    }
}

LoadProgress AssetEntry::Progress() const {
    // The entry counts as one beside its parts: if it is loading and has two simple parts, one of
    // them ended, the result is 1 of 3. The total grows as Link requests more.
    LoadProgress progress{_ended, 1};
    for (auto& [key, link] : _links) {
        if (!link) continue;
        LoadProgress part = link->Progress();
        progress.done += part.done;
        progress.total += part.total;
    }
    return progress;
}

void AssetEntry::Decode() {
    std::string path = _store._files.Find(_key.first);
    if (path.empty()) return Fail("there is none");
    // The worker fills this shared slot and captures no pointer to the entry, which may therefore
    // be destroyed while the work runs.
    _decoded = std::make_shared<std::shared_ptr<void>>();
    bool isDownloaded = _store._files.IsDownloaded(_key.first);
    _decoding = WorkerTask::Run([key = _key, path, isDownloaded, decoded = _decoded] {
        std::optional<std::string> bytes = isDownloaded ? DownloadStore::ReadChecked(path) : Files::Read(path);
        if (!bytes && isDownloaded) throw CorruptDownload();
        if (!bytes) throw DataError("the file cannot be read");
        *decoded = key.second->decode(std::move(*bytes), key.first);
        if (!*decoded) throw DataError("the file is damaged");
    });
    if (_key.second->decodesAtOnce) _decoding.Wait();
}

void AssetEntry::TakeDecoded() {
    _asset = std::move(*_decoded);
    _decoded = nullptr;
    try {
        _decoding.Rethrow();
    } catch (const CorruptDownload& failure) {
        // A repair was already made, so damage found now is final.
        if (_repair) return Fail(_repair.Succeeded() ? failure.what() : _repair.Error());
        Log::Warning(_key.first + " cannot be read, and is downloaded again unless it is intact");
        _repair = _store._catalogue.Repair(_key.first);
    } catch (const std::exception& failure) {
        Fail(failure.what());
    }
}

void AssetEntry::Link() {
    _waiting = false;
    try {
        _key.second->link(_asset.get(), *this);
    } catch (const LinkError& failure) {
        _asset = nullptr;
        _ended = true;
        _error = failure.what();
        return;
    } catch (const std::exception& failure) {
        Fail(failure.what());
        return;
    }
    if (_waiting) return;
    _ended = true;
    _store.Keep(_key, *this, _asset);
}

std::shared_ptr<void> AssetEntry::Get(const AssetKind& kind, std::string_view address) {
    AssetEntry* link = FindLink(kind, address);
    if (!link || !link->_ended) return nullptr;
    if (link->_asset) return link->_asset;
    if (!link->_placeholder && kind.placeholder) link->_placeholder = kind.placeholder();
    return link->_placeholder;
}

std::shared_ptr<void> AssetEntry::Require(const AssetKind& kind, std::string_view address) {
    AssetEntry* link = FindLink(kind, address);
    if (!link) throw LinkError(_key.first + " is a part of itself");
    if (link->Failed()) throw LinkError(link->_error);
    return link->_ended ? link->_asset : nullptr;
}

AssetEntry* AssetEntry::FindLink(const AssetKind& kind, std::string_view address) {
    // A circular dependency leaves its null in the map, so that further runs of Link neither open
    // it nor log it again.
    auto [link, isNew] = _links.try_emplace(AssetKey(address, &kind));
    if (isNew) {
        std::shared_ptr<AssetEntry> entry = _store.Open(kind, address);
        if (entry->LeadsTo(*this)) {
            Log::Error(_key.first + " is a part of itself, through " + link->first.first);
        } else {
            link->second = std::move(entry);
        }
    }
    // The link is stored before it advances: if A requests B, and B's Link then requests A,
    // LeadsTo finds the way from A to B and refuses it. GoOn, Finish and Progress recurse along
    // links and would not end in a cycle.
    if (link->second && !link->second->GoOn()) _waiting = true;
    return link->second.get();
}

void AssetEntry::Fail(const std::string& reason) {
    _asset = nullptr;
    _ended = true;
    _error = "cannot load " + _key.first + ": " + reason;
    Log::Error(_error);
}

bool AssetEntry::AwaitsRepair() const {
    return !_repair.Done() ||
           std::ranges::any_of(_links, [](const auto& link) { return link.second && link.second->AwaitsRepair(); });
}

bool AssetEntry::LeadsTo(const AssetEntry& other) const {
    if (this == &other) return true;
    // An ended entry waits for nothing, so no cycle of waiting passes through it.
    if (_ended) return false;
    for (auto& [key, link] : _links) {
        if (link && link->LeadsTo(other)) return true;
    }
    return false;
}

std::shared_ptr<AssetEntry> AssetStore::Open(const AssetKind& kind, std::string_view address) {
    AssetKey key(address, &kind);
    Shelf& shelf = _shelves[key];
    if (auto asset = shelf.asset.lock()) return std::make_shared<AssetEntry>(*this, key, asset);
    std::shared_ptr<AssetEntry> entry = shelf.entry.lock();
    // A failed entry is passed over, so a new request tries the file again even while others still
    // hold the old entry.
    if (entry && !entry->Failed()) return entry;
    entry = std::make_shared<AssetEntry>(*this, key);
    shelf.entry = entry;
    return entry;
}

void AssetStore::Keep(const AssetKey& key, const AssetEntry& entry, const std::shared_ptr<void>& asset) {
    auto shelf = _shelves.find(key);
    // After Forget and a new Open the shelf belongs to a newer entry, and an older one that ends
    // late must not put its asset there.
    if (shelf != _shelves.end() && shelf->second.entry.lock().get() == &entry) shelf->second.asset = asset;
}

}
