/*
 * Lets random things happen to the quick-start player by acting on the demo server directly:
 * finds, kills, deaths, a curse or a boss. Strike draws one of the member functions and calls it
 * with that player. A blow whose conditions are not met returns without a note; otherwise the note
 * is written before the deed, so the diary has it even if the deed fails.
 */
#include "demo/tools/monkey/Fate.h"

#include <vector>

#include "client/data/loaders/item/LoaderItemData.h"
#include "client/data/loaders/skill/LoaderSkillBuff.h"
#include "demo/server/Buffs.h"
#include "demo/server/Goods.h"
#include "demo/server/Health.h"
#include "demo/server/ScriptedPlayers.h"
#include "demo/server/Tables.h"
#include "demo/server/World.h"
#include "demo/tools/QuickStart.h"

namespace vanta {

void Fate::Strike() {
    // How often a blow stands here sets its chance: with an even draw, Win comes up in 3 of 9
    // strikes, FindItem in 2 and the others in 1 each.
    static constexpr Blow blows[] = {
        &Fate::FindItem, &Fate::FindItem, &Fate::Win,    &Fate::Win,        &Fate::Win,
        &Fate::Lose,     &Fate::LoseDuel, &Fate::Suffer, &Fate::CallToArms,
    };
    auto player = _servers.game.world.players.find(QuickStart::PlayerId);
    if (player == _servers.game.world.players.end() || !player->second.IsPlaying()) return;
    (this->*blows[_random.Below(std::size(blows))])(player->second);
}

void Fate::FindItem(demo::Player& player) {
    std::vector<int32_t> items = demo::Tables::Get<LoaderItemData>().GetItemDataDic().Keys();
    int32_t itemId = items[_random.Below(items.size())];
    int count = 1 + _random.Below(10);
    _diary.Note(Format("fate: find {0} of the item {1}", count, itemId));
    // A full bag takes none.
    demo::Goods(player).GiveAll({{.itemId = itemId, .count = count}});
}

void Fate::Win(demo::Player& player) {
    demo::Zone& zone = player.CurrentZone();
    std::vector<demo::Actor*> foes;
    // The living monsters are gathered first, so that nobody dies while the zone's actors are
    // being walked through.
    for (auto& [zid, actor] : zone.actors) {
        if (actor.IsMonster() && !actor.IsDead()) foes.push_back(&actor);
    }
    if (foes.empty() || player.Body().IsDead()) return;
    int kills = 1 + _random.Below(10);
    _diary.Note(Format("fate: kill {0} monsters, if there are as many", kills));
    // Ends with whatever runs out first: 7 kills among 3 monsters make 3. Each victim is taken off
    // the list, so that none is killed twice.
    for (; kills > 0 && !foes.empty(); --kills) {
        auto foe = foes.begin() + _random.Below(foes.size());
        demo::Die(zone, **foe, player.Body().zId);
        foes.erase(foe);
    }
}

void Fate::Lose(demo::Player& player) {
    if (player.Body().IsDead()) return;
    _diary.Note("fate: die");
    // The last argument is where Win passes the player's zId and LoseDuel the rival's; this death
    // has no killer to name.
    demo::Die(player.CurrentZone(), player.Body(), 0);
}

void Fate::LoseDuel(demo::Player& player) {
    auto rival = player.world.players.find(demo::Garrick);
    // The rival may be missing from the world, so that is checked before the iterator is used.
    // Both have to be in the same zone, since the death takes place in the player's.
    if (player.Body().IsDead() || rival == player.world.players.end() || !rival->second.SharesZone(player)) return;
    _diary.Note("fate: lose a duel");
    demo::Die(player.CurrentZone(), player.Body(), rival->second.Body().zId);
}

void Fate::Suffer(demo::Player& player) {
    if (player.Body().IsDead()) return;
    std::vector<Row<SkillBuff>> curses;
    for (eSkillBuffType type : EnumValues<eSkillBuffType>()) {
        for (const Row<SkillBuff>& buff : demo::Tables::Get<LoaderSkillBuff>().GetSkillBuffList(type, 1)) {
            // Of all buff types, only debuffs with a duration above 0 are candidates.
            if (buff->ViewType == eViewType::DeBuff && buff->UseApplyTimeMax > 0) curses.push_back(buff);
        }
    }
    const SkillBuff& curse = *curses[_random.Below(curses.size())];
    _diary.Note(Format("fate: suffer from {0}", curse.skillBuffName));
    demo::GiveBuff(player.CurrentZone(), player.Body(), curse);
}

// Like FindItem, and unlike the other blows, this one does not ask whether the character is alive.
// The boss and the call get the same length, so the two have to be changed together.
void Fate::CallToArms(demo::Player& player) {
    constexpr double FightSeconds = 60;
    _diary.Note("fate: a boss comes, and volunteers are called");
    player.world.hiddenBoss.Summon(FightSeconds);
    player.world.subjugation.Announce(_random.Between(10, 60), FightSeconds);
}

}
