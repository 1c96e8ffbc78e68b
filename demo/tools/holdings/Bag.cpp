/*
 * Puts what the client believes the player has beside what the demo server has stored. Each
 * constant pairs a name with a function that writes the client's view into one set of lines and
 * the server's into another. Both sides have to use the same labels and the same form of values,
 * or equal holdings would look different. The functions only read.
 */
#include <algorithm>
#include <utility>

#include "client/core/Client.h"
#include "client/core/util/ServerTime.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/features/losses/PKDropContents.h"
#include "client/features/quickslots/QuickslotContents.h"
#include "client/player/PlayerInfo.h"
#include "client/protocol/QuickSlot.h"
#include "demo/server/Goods.h"
#include "demo/server/Losses.h"
#include "demo/server/World.h"
#include "demo/tools/holdings/Holding.h"

namespace vanta {
namespace {

const Holding bag("bag", [](demo::Player& player, Lines& client, Lines& server) {
    const InventoryManager& bag = InventoryManager::Instance();
    client.AddEach("item", bag.Backpack());
    server.AddEach("item", player.Hero().items);
    client.Add("slots", bag.SlotMax());
    server.Add("slots", demo::Goods(player).SlotCount());
    client.Add("equipment set", bag.equipSet());
    server.Add("equipment set", player.Hero().equipSet);
});

const Holding money("money", [](demo::Player& player, Lines& client, Lines& server) {
    const AccountCurrency& has = Client::Account().Currency();
    // The first pair sets the type for the whole list. Exp is the one amount that the client keeps
    // outside of its currencies.
    for (auto [type, amount] : {std::pair(eItemType::Gold, has.Gold),
                                {eItemType::Dia, has.Cash},
                                {eItemType::Mileage, has.Mileage},
                                {eItemType::RestoreExpPoint, has.RestorePoint},
                                {eItemType::GuildLeavePenaltyRemoveCount, has.GuildLeavePenaltyRemoveCount},
                                {eItemType::Exp, PlayerInfo::Instance().Exp()}}) {
        client.Add(EnumName(type), amount);
        server.Add(EnumName(type), demo::Goods(player).Amount(type));
    }
});

const Holding losses("losses", [](demo::Player& player, Lines& client, Lines& server) {
    const PKDropContents& known = PKDropContents::Instance();
    // Each side drops what is too old when it next looks at its list.
    DateTime now = std::max(player.world.now, TroskUtil::ServerTime());
    auto add = [now](Lines& lines, const ItemPacket& loss) {
        // Nothing that is lost is worn, which the two write in different ways.
        if (loss.limitCooltime > now) lines.Add("loss", loss, {"equipSlot", "equipSlotLR"});
    };
    // The client has the losses of both kinds in one list, the server one list for each kind, so
    // the server's are added in the loop below.
    for (const auto& loss : known.LstPKDropItems()) add(client, *loss);
    for (eLossListItemType kind : {eLossListItemType::Exp, eLossListItemType::Item}) {
        const demo::LossListRecord& list = demo::Losses(player).Of(kind);
        for (const ItemPacket& loss : list.kept) add(server, loss);
        client.Add("slots", std::pair(kind, known.OpenSlots(kind)));
        // The rule gives the basic number and the record what was added: 10 and 3 make 13. The
        // kind goes with it, so that the two numbers are not mixed up.
        server.Add("slots", std::pair(kind, demo::Losses::RuleOf(kind, "List").Value1 + list.moreSlots));
    }
});

const Holding quickSlots("quick slots", [](demo::Player& player, Lines& client, Lines& server) {
    for (int id = 0; id < QuickslotContents::SlotCount; ++id) {
        const auto& [content, isAuto] = QuickslotContents::Instance().At(id);
        // The client has a place for each slot, even an empty one. Those are skipped so that only
        // filled slots are set against the server's list.
        if (content.IsEmpty()) continue;
        client.Add("slot", QuickSlotPacket{id, content.entityType, content.itemSerial, content.entityId, isAuto});
    }
    server.AddEach("slot", player.Hero().quickSlots);
});

}
}
