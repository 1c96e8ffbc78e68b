#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/base/DataError.h"
#include "engine/content/Loading.h"
#include "engine/object/Field.h"

namespace engine {

class AssetLinks;

// A share of something that was loaded. It works on for as long as anyone holds a share, and is freed with the last.
//
// Any class can be loaded that makes itself from the bytes of a file:
//
//     static Asset<Picture> Decode(std::string bytes, const std::string& address);
//
// This runs on a worker thread and throws the reason when the bytes are damaged. A class that consists of other assets,
// or has something to do on the main thread, also has `void Link(AssetLinks& links)`. One that can be seen has
// `static Asset<Picture> Placeholder()`, which shows where another asset names one that cannot be loaded.
template <class T>
using Asset = std::shared_ptr<T>;

// How a class of assets is made, for those who load it without knowing it.
class AssetKind {
public:
    template <class T>
    static const AssetKind& Of() {
        static const AssetKind kind = {&Decode<T>, &Link<T>, PlaceholderOf<T>()};
        return kind;
    }

    std::shared_ptr<void> (*decode)(std::string bytes, const std::string& address);
    void (*link)(void* asset, AssetLinks& links);
    // None of a class without one.
    std::shared_ptr<void> (*placeholder)();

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

// Gives an asset those that it consists of:
//
//     void Atlas::Link(AssetLinks& links) { _picture = links.Get<Picture>(_pictureAddress); }
//
// Link runs again whenever all that it has asked for has come; the asset is complete when it asks for nothing new.
class AssetLinks {
public:
    virtual ~AssetLinks() = default;

    // None while it is on its way. When it cannot be loaded, its placeholder or none.
    template <class T>
    Asset<T> Get(std::string_view address) {
        return std::static_pointer_cast<T>(Get(AssetKind::Of<T>(), address));
    }
    // None while it is on its way. When it cannot be loaded, the asset that asks for it cannot be either.
    template <class T>
    Asset<T> Require(std::string_view address) {
        return std::static_pointer_cast<T>(Require(AssetKind::Of<T>(), address));
    }
    virtual std::shared_ptr<void> Get(const AssetKind& kind, std::string_view address) = 0;
    virtual std::shared_ptr<void> Require(const AssetKind& kind, std::string_view address) = 0;
    // Whether something that this run of Link has asked for is on its way.
    virtual bool Waiting() const = 0;
};

// An asset on its way, and what has become of it.
class AssetStep : public LoadStep {
public:
    // None while it is on its way, and when it cannot be loaded.
    template <class T>
    Asset<T> Get() const {
        return std::static_pointer_cast<T>(_asset);
    }
    // Throws the reason when there is none.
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

// A field that holds an asset names its address.
template <class T>
bool ReadFieldValue(std::string_view text, Asset<T>& value, const FieldReferences& references) {
    std::shared_ptr<void> found = references.FindAsset(AssetKind::Of<T>(), text);
    if (found) value = std::static_pointer_cast<T>(found);
    return found != nullptr;
}

}
