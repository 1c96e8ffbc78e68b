/*
 * Sends a system message about an item to the players in a zone, the maker included. The item is
 * written as its id and enchant level, such as "#1234#5".
 */
#include "demo/server/Announcements.h"

#include "client/protocol/ZoneNotice.h"
#include "demo/server/World.h"
#include "engine/base/Format.h"

namespace vanta::demo {

void Announce(const Player& player, int32_t messageId, const ItemPacket& item) {
    // Clients have a word for a name that is a space.
    std::string name = player.hidesName ? " " : player.Hero().info.charProfile.name.Value();
    SC_NotifyMessage notice{{{messageId, {name, Format("#{0}#{1}", item.itemId, item.enchantLevel)}}}};
    for (const auto& [uId, other] : player.world.players) {
        if (other.IsAt(Stage::Zone)) other.Send(notice);
    }
}

}
