#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/base/DataError.h"
#include "engine/content/Loading.h"
#include "engine/object/Field.h"

namespace engine {

class AssetLinks;

// A shared pointer to a loaded asset, which is freed with the last reference.
//
// Any class can be loaded that can decode itself from the bytes of a file:
//
//     static Asset<Picture> Decode(std::string bytes, const std::string& address);
//
// This runs on a worker thread and throws when the bytes are corrupt. A class that depends on other assets, or has work
// to do on the main thread, also has `void Link(AssetLinks& links)`. A visible one has `static Asset<Picture>
// Placeholder()`, which is shown where another asset refers to one that fails to load.
// One whose files are a few lines long may say `static constexpr bool DecodesAtOnce = true`: the main thread waits for
// it, so an asset that links to it has it in the same frame, unless its download has to be repaired.
template <class T>
using Asset = std::shared_ptr<T>;

// The type-erased functions that create one class of assets.
class AssetKind {
public:
    template <class T>
    static const AssetKind& Of() {
        constexpr bool atOnce = requires { requires T::DecodesAtOnce; };
        static const AssetKind kind = {&Decode<T>, &Link<T>, PlaceholderOf<T>(), atOnce};
        return kind;
    }

    std::shared_ptr<void> (*decode)(std::string bytes, const std::string& address);
    void (*link)(void* asset, AssetLinks& links);
    // Null for a class without one.
    std::shared_ptr<void> (*placeholder)();
    bool decodesAtOnce;

private:
    template <class T>
    static std::shared_ptr<void> Decode(std::string bytes, const std::string& address) {
        return T::Decode(std::move(bytes), address);
    }
    template <class T>
    static void Link(void* asset, AssetLinks& links) {
        if constexpr (requires(T& t) { t.Link(links); }) static_cast<T*>(asset)->Link(links);
    }
    template <class T>
    static constexpr std::shared_ptr<void> (*PlaceholderOf())() {
        if constexpr (requires { T::Placeholder(); }) {
            return []() -> std::shared_ptr<void> { return T::Placeholder(); };
        } else {
            return nullptr;
        }
    }
};

// Resolves an asset's dependencies:
//
//     void Atlas::Link(AssetLinks& links) { _picture = links.Get<Picture>(_pictureAddress); }
//
// Link runs again whenever everything that it requested has loaded; the asset is complete when it requests nothing new.
class AssetLinks {
public:
    virtual ~AssetLinks() = default;

    // Null while it is loading. If it fails to load, its placeholder or null.
    template <class T>
    Asset<T> Get(std::string_view address) {
        return std::static_pointer_cast<T>(Get(AssetKind::Of<T>(), address));
    }
    // Null while it is loading. If it fails to load, so does the asset that requires it.
    template <class T>
    Asset<T> Require(std::string_view address) {
        return std::static_pointer_cast<T>(Require(AssetKind::Of<T>(), address));
    }
    virtual std::shared_ptr<void> Get(const AssetKind& kind, std::string_view address) = 0;
    virtual std::shared_ptr<void> Require(const AssetKind& kind, std::string_view address) = 0;
    // Whether something that this run of Link requested is still loading.
    virtual bool Waiting() const = 0;
};

// The load of one asset, and its result.
class AssetStep : public LoadStep {
public:
    // Null while it is loading, and if it failed to load.
    template <class T>
    Asset<T> Get() const {
        return std::static_pointer_cast<T>(_asset);
    }
    // Throws the load's error when there is no asset.
    template <class T>
    Asset<T> Take() const {
        if (!_asset) throw DataError(_error);
        return Get<T>();
    }

protected:
    std::shared_ptr<void> _asset;
    std::string _error;
};

// The file itself: its bytes, or its text.
struct FileContent {
    std::string bytes;

    static Asset<FileContent> Decode(std::string bytes, const std::string& address);
    // Without the byte-order mark.
    std::string_view Text() const;
};

// A field that holds an asset is written as its address.
template <class T>
bool ReadFieldValue(std::string_view text, Asset<T>& value, const FieldReferences& references) {
    std::shared_ptr<void> found = references.FindAsset(AssetKind::Of<T>(), text);
    if (found) value = std::static_pointer_cast<T>(found);
    return found != nullptr;
}

}
