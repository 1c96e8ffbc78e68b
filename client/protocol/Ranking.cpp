/*
 * Unpacks the comma-separated values of a ranking entry into a struct for each type of ranking.
 * The caller picks the operation that fits the type, as none of them looks at rankingType.
 */
#include "client/protocol/Ranking.h"

#include "engine/base/Parse.h"
#include "engine/base/Strings.h"

namespace vanta {

namespace {

// An empty value leaves no piece, so those after it move up.
std::vector<std::string_view> Pieces(const Text& packedValues) {
    // The pieces are views, so the text has to outlive them.
    return Split(packedValues, ",", EmptyPieces::Drop);
}

// Text that is not a number counts as 0.
int32_t ToNumber(std::string_view piece) {
    return Parse<int32_t>(piece).value_or(0);
}

}

CharacterRankingValues RankingPacket::UnPackingCharacterRanking() const {
    auto pieces = Pieces(packingValues);
    if (pieces.size() < 2) return {};
    return {std::string(pieces[0]), ToNumber(pieces[1])};
}

PvpRankingValues RankingPacket::UnPackingPvpRanking() const {
    auto pieces = Pieces(packingValues);
    if (pieces.size() < 3) return {};
    PvpRankingValues values{ToNumber(pieces[0]), ToNumber(pieces[1]), ToNumber(pieces[2])};
    // Without a guild there is its crest alone, or nothing.
    if (pieces.size() == 5) {
        // "10,4,7,Wolves,12," gives five pieces. "10,4,7,,12," gives four, where piece 3 would be
        // the crest.
        values.guildName = pieces[3];
        values.crestId = ToNumber(pieces[4]);
    }
    return values;
}

GuildRankingValues RankingPacket::UnPackingGuildRanking() const {
    auto pieces = Pieces(packingValues);
    if (pieces.size() != 5) return {};
    return {ToNumber(pieces[0]), std::string(pieces[1]), ToNumber(pieces[2]), ToNumber(pieces[3]), ToNumber(pieces[4])};
}

}
