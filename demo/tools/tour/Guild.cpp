// The guild's window. Its master sees to the notice and to friends and foes; a plain member looks around and leaves.

#include <algorithm>

#include "client/features/guild/GuildManager.h"
#include "client/features/guild/UIGuildWindow.h"
#include "client/features/guild/tabs/UICardGuildEnemy.h"
#include "client/features/worldmap/UIWorldMapWindow.h"
#include "client/ui/UIManager.h"
#include "client/ui/lists/ReusableScrollRect.h"
#include "demo/tools/tour/Tour.h"

namespace vanta {
namespace {

// Also used to come back after another window has taken the place of this one; the reference from
// before should not be used then.
UIGuildWindow& OpenMyGuild(Guide& guide) {
    guide.OpenFromMenu("Guild");
    return guide.AwaitWindow<UIGuildWindow>();
}

// Takes the first card of the list, and at() throws if there is none. The button is looked up
// inside that card, because a name alone would not tell which card is meant.
void TapRelation(Guide& guide, UIGuildWindow& window, std::string_view list, std::string_view button) {
    auto& content = window.Element<ReusableScrollRect>(list)->reusableContent();
    guide.Tap(*content.GetSlotObjectList<UICardGuildEnemy>().at(0)->Element<Rectangle>(button));
    guide.Wait(0.5);
}

// The count is the total of that type and not the number of new ones. It is read from the client's
// data, so the wait ends when the server's answer has arrived; the pause after it gives the window
// time to show the change.
void AwaitRelations(Guide& guide, eGuildRelationType type, int count) {
    guide.Await("the new relation", [=] {
        return count == std::ranges::count(GuildManager::Instance().GetMyGuild().GetGuildRelations(),
                                           static_cast<int32_t>(type), &GuildRelationPacket::relationType);
    });
    guide.Wait(0.3);
}

void WriteGuildNotice(Guide& guide) {
    guide.Push("NoticeModiBut");
    guide.Write("InputField", "오늘 밤 9시, 광산 입구에서 만나요! Bring torches.");
    guide.Reach("notice", 0.3);
    guide.Push("btn_yes");
    guide.Reach("noted", 0.5);
}

// Follows the two lists through their changes. Accepting a request brings the allies to 2;
// declaring Corvin an enemy brings the enemies to 2, and removing the first of them brings them
// back to 1. These totals rest on the relations that the sample's guild starts with.
void MakeFriendsAndFoes(Guide& guide, UIGuildWindow& window) {
    guide.Push("btn_info_guildlist_request");
    guide.Reach("alliance-asked", 0.3);
    TapRelation(guide, window, "sr_info_guildlist", "btn_more");
    guide.Reach("alliance-answer", 0.3);
    guide.Push("btn_yes");
    guide.Push("btn_info_guildlist_alliance");
    AwaitRelations(guide, eGuildRelationType::Alliance, 2);
    guide.Reach("allies", 0.3);
    // The question about the alliance is declined, so the number of allies stays as it is.
    guide.Push("btn_HostileOrAlliance");
    guide.Reach("alliance", 0.3);
    guide.Push("btn_no");

    guide.Push("btn_AddEnemy");
    guide.Write("InputField", "Corvin");
    guide.Reach("enemy", 0.3);
    guide.Push("btn_yes");
    AwaitRelations(guide, eGuildRelationType::Enermy, 2);
    guide.Reach("enemies", 0.3);
    TapRelation(guide, window, "sr_info_enemylist", "btn_move");
    // The map opens in place of the guild's window.
    guide.AwaitWindow<UIWorldMapWindow>();
    guide.Reach("located", 1.5);
    guide.Push("btn_close");
    // The guild's window is opened again, since the map took its place; the window passed in is
    // not used from here on.
    TapRelation(guide, OpenMyGuild(guide), "sr_info_enemylist", "btn_remove");
    AwaitRelations(guide, eGuildRelationType::Enermy, 1);
}

// The membership ends first in the manager's data. The window is checked only after the stage,
// which gives it half a second to close by itself.
void LeaveMyGuild(Guide& guide) {
    guide.Push("btn_leave");
    guide.Reach("leave", 0.3);
    guide.Push("btn_yes");
    guide.Await("the end of the membership", [] { return !GuildManager::Instance().HaveGuild(); });
    guide.Reach("left", 0.5);
    Guide::Expect("the window is closed", !UIManager::Instance().GetActiveUI<UIGuildWindow>());
}

// The window that OpenMyGuild returns is handed on for the relations, whose lists are searched
// inside it. The notice comes first and needs only buttons and fields by name.
const Tour guildOfMaster(
    "guild",
    [](Guide& guide) {
        UIGuildWindow& window = OpenMyGuild(guide);
        guide.Reach("master", 1);
        WriteGuildNotice(guide);
        MakeFriendsAndFoes(guide, window);
        guide.Push("btn_move_skill_defence");
        guide.Reach("skills", 0.5);
        guide.Hit(Key::Escape);
        guide.Wait(0.5);
    },
    Tour::Begin::InZone);

// Begins with a member in place of the master. Leaving comes last, as the window is gone
// afterwards.
const Tour guildOfMember(
    "guildleaving",
    [](Guide& guide) {
        OpenMyGuild(guide);
        guide.Reach("member", 1);
        LeaveMyGuild(guide);
    },
    Tour::Begin::InZone, "guild member");

}
}
