// The forms that a character can take, and which of them its player likes.

#include "demo/server/Morphs.h"

#include "client/protocol/Morph.h"
#include "demo/server/Requests.h"

namespace vanta::demo {
namespace {

// The reply copies each morph of the hero as it is stored, favorite flags included, so it also
// shows the marks that Mark has set.
SC_MorphInfo TellMorphs(Player& player, const CS_MorphInfo&) {
    SC_MorphInfo reply;
    for (const auto& [id, morph] : player.Hero().morphs) reply.morphPacketList.push_back(morph);
    return reply;
}

// Only one can be the first.
SC_MorphFavorites Mark(Player& player, const CS_MorphFavorites& request) {
    using enum eFavoritesType;
    auto& morphs = player.Hero().morphs;
    // Find returns a pointer to the stored morph, so the changes below go straight into the
    // player's record.
    MorphPacket* morph = morphs.Find(request.favoriteMorphId);
    if (!morph) throw Refusal(Result::NotFoundMorphEntity);
    // Only these two types pass, since the value serves below as a bit mask on the flags.
    if (request.addType != Favorites && request.addType != FirstFavorites) throw Refusal(Result::InvalidAmount);
    auto mark = static_cast<int32_t>(request.addType);
    if (request.isRemove) {
        morph->favoritesType &= ~mark;
    } else {
        if (request.addType == FirstFavorites) {
            // This clears the bit on the requested morph, too. It is set again only afterwards, so
            // the order matters.
            for (auto& [id, other] : morphs) other.favoritesType &= ~mark;
        }
        morph->favoritesType |= mark;
    }
    return {Result::Success, request.favoriteMorphId, morph->favoritesType};
}

SC_MorphCancel Cancel(Player& player, const CS_MorphCancel&) {
    EndMorph(player);
    return {Result::Success};
}

const Requests morphRequests = {
    {Stage::Game, TellMorphs},
    {Stage::Zone, Mark},
    {Stage::Zone, Cancel},
};

}
}
