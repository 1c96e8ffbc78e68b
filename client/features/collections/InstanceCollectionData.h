#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "client/data/Row.h"
#include "client/data/records/Collection.h"
#include "client/protocol/Collection.h"

namespace vanta {

// An item or a pet that a collection needs.
struct CollectionNeed {
    int32_t id = 0;
    int32_t enchantLevel = 0;

    bool operator==(const CollectionNeed&) const = default;
};

// A collection, and how far the player is with it.
class InstanceCollectionData {
public:
    const CollectionData& collectionData;

    explicit InstanceCollectionData(const CollectionData& row);

    int64_t ListKey() const { return collectionData.Id; }

    void Take(const CollectionPacket& packet);
    void SetCompleted() {
        _state = eCollectionState::Completed;
        _isCompleted = true;
    }

    // The server tells in two ways that one is complete, and need not do both at once: by its state, which statistics
    // count,
    eCollectionState State() const { return _state; }
    // and in its list of those that are. Only these give the character their bonus, and are shown as complete.
    bool IsCompleted() const { return _isCompleted; }
    const std::vector<CollectionNeed>& Needs() const { return _needs; }
    bool IsRegistered(int32_t id) const;
    // How many it has, and how many it still lacks.
    int Count() const { return static_cast<int>(_needs.size()) - RemainCount(); }
    int RemainCount() const;

    // Only some can be worked on for a limited time.
    bool IsPeriod() const { return collectionData.CategoryType == eCategoryType::Period; }
    DateTime End() const;
    bool IsOver() const;
    // Items can be added now.
    bool IsOpen() const;

private:
    std::vector<CollectionNeed> _needs;
    std::vector<int32_t> _registered;
    eCollectionState _state{};
    bool _isCompleted = false;
};

using CollectionPtr = std::shared_ptr<InstanceCollectionData>;

}
