#pragma once

#include <cstdint>
#include <vector>

#include "client/core/ContentsBase.h"
#include "client/features/morphs/InstanceMorphUI.h"
#include "client/net/PacketHandlers.h"
#include "engine/base/Event.h"
#include "engine/base/OrderedMap.h"

namespace vanta {

struct ItemData;

// The morphs whose cards the player has. A scroll turns its character into one of them, for as long as the buff lasts.
class MorphContents : public ContentsBase<MorphContents> {
public:
    static constexpr ContentsType Type = ContentsType::Morph;
    static const PacketHandlers<MorphContents> Handlers;

    // The cards, or what is marked.
    Event<> OnChanged;
    // The player's character looks like another morph now, or like itself again.
    Event<> OnMorphed;

    // By their groups.
    const OrderedMap<int32_t, MorphPacket>& DicMorphInstance() const { return _morphs; }
    InstanceMorphUI ViewOf(const MorphData& row) const;
    // All that there are for the player's class.
    std::vector<InstanceMorphUI> Morphs() const;
    // The one that is fixed, which scrolls take by themselves, or 0.
    int32_t CurrentMorphID() const;

    // Since the game was entered, the server has told of the cards.
    bool IsListed() const { return _isListed; }

    void RequireMorphList();
    // Without a scroll nothing happens.
    static void ReqMorph(int32_t morphId);
    static void ReqMorphCancel();
    // Marks it as a favourite, or fixes it.
    static void SendFavoritesType(int32_t morphId, eFavoritesType type, bool enable);

    // The card of a morph has been used.
    void AddCard(const ItemData& item);

protected:
    void OnReset() override { _isListed = false; }

private:
    void Process_SC_MorphInfo(const SC_MorphInfo& packet);
    void Process_SC_MorphFavorites(const SC_MorphFavorites& packet);
    // The character changes with its buff.
    void Process_SC_MorphCancel(const SC_MorphCancel&) {}

    OrderedMap<int32_t, MorphPacket> _morphs;
    bool _isListed = false;
};

}
