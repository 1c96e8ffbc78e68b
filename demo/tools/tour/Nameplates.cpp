// What stands above players, villagers, monsters and items on the ground.

#include "client/core/util/ServerTime.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/character/LoaderCharacterBase.h"
#include "client/features/guild/GuildManager.h"
#include "client/features/hud/nameplates/UINameplateMonster.h"
#include "client/features/hud/nameplates/UINameplateNPC.h"
#include "client/player/ZonePlayer.h"
#include "client/protocol/Actor.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "client/zone/objects/ZoneObjectManager.h"
#include "demo/server/Champions.h"
#include "demo/server/Drops.h"
#include "demo/server/GuildRelations.h"
#include "demo/server/Player.h"
#include "demo/server/Zone.h"
#include "demo/tools/tour/Stranger.h"
#include "demo/tools/tour/Tour.h"

namespace vanta {
namespace {

// Puts characters and items around the player to show what their nameplates make of names, guilds,
// markers and picking. Passers-by are made by Stranger, monsters are sent as an event through the
// server's player, and items are laid into the server's zone. The groups are shown one after
// another at much the same places, so the passers-by are removed before the next group comes.
// Plates are then reached through the character's zid, which is counted up from a common start.
constexpr int32_t NamedNpc = 2001;
// They stand around the player.
constexpr std::pair<int32_t, Vector3> Monsters[] = {
    {1001, {-3.5f, 0, 4.5f}}, {1002, {2, 0, -1}}, {1003, {4, 0, -3}}, {1101, {7.5f, 0, -1.5f}}};

void ShowPlayers(Guide& guide) {
    std::vector<Ref<ZoneBattleCharacter>> passers;
    // The names try the plate's text: markup that might be taken for formatting, Hangul, and
    // thirty wide letters in a row.
    for (Stranger passer : {Stranger{.name = "Ada", .place = {-4, -3}},
                            {.name = "<b>Bold</b><size=99>", .place = {-1.8f, -3}},
                            {.name = "한글이름", .place = {0.4f, -3}},
                            {.name = std::string(30, 'W'), .place = {2.6f, -3}},
                            {.name = "Rogue", .place = {-4, 1}, .propensityGrade = 1},
                            {.name = "Saint", .place = {-1.8f, 1}, .propensityGrade = 3},
                            {.name = "Killer", .place = {0.4f, 1}}}) {
        // All start with the same zid, so the number of those already there is added: the first
        // gets 0 more, the seventh 6.
        passer.zid += static_cast<int32_t>(passers.size());
        passers.push_back(passer.Appear());
    }
    // Killer must stay last in the list, since back() picks him. The purple state lasts for a
    // minute of server time, well beyond the pictures, and the plate is told to write the name
    // again.
    passers.back()->CharacterInfo.SetPurple(TroskUtil::ServerTime() + TimeSpan::FromMinutes(1));
    passers.back()->Nameplate->RefreshName();
    guide.Reach("names", 3);
    UINameplateBase::SetPickingZC(passers.front());
    guide.Reach("picked", 1);
    for (const Ref<ZoneBattleCharacter>& passer : passers) {
        // They make room for the next group, which counts its zids from the same start.
        ZoneObjectManager::Instance().DespawnCharacter(passer->zId, 0);
    }
}

// How the marks tell friends and foes of the player's guild.
void ShowGuilds(Guide& guide) {
    // The player must belong to a guild: the record is dereferenced without a check. The enemies
    // are entered in this very record.
    demo::GuildRecord& own = *guide.server.guilds.Of(guide.ServerPlayer().Hero());
    GuildSummaryInfoPacket ownSummary{own.info.id, own.info.name, own.info.crestId};
    std::vector<Stranger> passers = {{.name = "Comrade", .place = {-4, -3}, .guild = ownSummary},
                                     {.name = "Ally", .place = {-1.8f, -3}, .guild = demo::SilverTide},
                                     {.name = "Hostile", .place = {0.4f, -3}, .guild = demo::BlackPines},
                                     {.name = "Neutral", .place = {2.6f, -3}, .guild = demo::AshenOath},
                                     // Enemies from here on.
                                     {.name = "Enemy", .place = {-4, 1}},
                                     {.name = "Hostile enemy", .place = {-1.8f, 1}, .guild = demo::BlackPines},
                                     {.name = "Neutral enemy", .place = {0.4f, 1}, .guild = demo::AshenOath}};
    // The index of the first enemy, so the order of the list matters: 0 to 3 are the comrade,
    // ally, hostile and neutral, and 4 to 6 become enemies.
    constexpr int64_t FirstEnemy = 4;
    // By reference, so that the changed zids stay in the vector for the removal below.
    for (Stranger& passer : passers) {
        int64_t index = &passer - passers.data();
        passer.zid += static_cast<int32_t>(index);
        passer.Appear();
        if (index >= FirstEnemy) demo::AddGuildEnemy(guide.server, own, passer.zid);
    }
    // Sent once after the loop, when the server already knows all three enemies.
    GuildManager::SendRelation();
    guide.Reach("guilds", 3);
    for (const Stranger& passer : passers) ZoneObjectManager::Instance().DespawnCharacter(passer.zid, 0);
}

// The index is the place in Monsters: 2 gives the one with table id 1003. The monster must have
// appeared already, and a plate of another kind would make the cast throw.
UINameplateMonster& PlateOf(int index) {
    Ref<ZoneCharacter> monster = ZoneObjectManager::Instance().FindBattleCharacterByZid(Stranger::FirstZid + index);
    return dynamic_cast<UINameplateMonster&>(*monster->Nameplate);
}

void ShowMonsters(Guide& guide) {
    Vector3 center = ZonePlayer::Instance().PC()->Position();
    SC_SyncEvent event;
    for (const auto& [tableId, offset] : Monsters) {
        // The size is read before the actor is added, so the zids run from FirstZid to FirstZid +
        // 3 in the order of Monsters.
        int32_t zid = Stranger::FirstZid + static_cast<int32_t>(event.actorSyncList.size());
        ActorSyncPacket actor{.actionSyncType = eActionSyncType::Appear};
        std::string name = DataManager::Get<LoaderCharacterBase>().GetCharacterBaseData(tableId)->CharacterName;
        actor.profilePacket = {._tableId = tableId, .name = std::move(name), .level = 1};
        actor.characterPacket = {.zId = zid, .HP = 10, .maxHP = 10, .position = {center + offset, 0}};
        event.actorSyncList.push_back(std::move(actor));
    }
    // All four travel in a single event; the pause before the picture gives the client time to
    // place them and their plates.
    guide.ServerPlayer().Send(event);
    guide.Reach("monsters", 2);
    PlateOf(0).ShowMarkerQuest(eUIMarkerQuestType::Main);
    PlateOf(1).ShowMarkerQuest(eUIMarkerQuestType::ClassChange);
    // This plate gets two markers, to show how they stand together.
    PlateOf(2).ShowMarkerDailyDungeon();
    PlateOf(2).ShowMarkerPartyAssist();
    PlateOf(3).ShowMarkerQuest(eUIMarkerQuestType::Event);
    ZonePlayer::Instance().Picking(PlateOf(1).ZC());
    guide.Reach("marked", 1);
}

void ShowItems(Guide& guide) {
    demo::Player& me = guide.ServerPlayer();
    DateTime later = guide.server.now + TimeSpan::FromHours(1);
    int32_t id = 900;
    for (int32_t item : {1, 121, 201, 202, 301, 302, 401, 501}) {
        // Taken as degrees, 900 * 50 is 125 full turns, so the eight items lie at 0, 50 and so on
        // up to 350, in a ring 2.5 units from the player. The id is raised only afterwards, so the
        // first drop is kept under 901.
        Vector2 place = me.Body().position + demo::DirectionOf(static_cast<float>(id) * 50) * 2.5f;
        me.CurrentZone().drops[++id] = {.itemId = item, .count = 1, .position = place, .freedom = later, .end = later};
    }
    guide.Reach("items", 2);
}

const Tour nameplates(
    "nameplates",
    [](Guide& guide) {
        ShowPlayers(guide);
        ShowGuilds(guide);
        guide.Reach("village", 1);
        Row<CharacterBase> row = DataManager::Get<LoaderCharacterBase>().GetCharacterBaseData(NamedNpc);
        // The NPC has to be in the zone, as front() needs a list that is not empty.
        Ref<ZoneCharacter> elder = ZoneObjectManager::Instance().GetZccListByIDs({row}).front();
        // To touch him would begin a talk, which hides the plates.
        UINameplateBase::SetPickingZC(elder);
        dynamic_cast<UINameplateNPC&>(*elder->Nameplate).SetVisibleHPBar(true);
        guide.Reach("picked");
        ShowMonsters(guide);
        ShowItems(guide);
    },
    Tour::Begin::InZone);

}
}
