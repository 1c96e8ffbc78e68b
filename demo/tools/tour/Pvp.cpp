// What players do to each other, and what comes of it. Each chapter begins and ends in the zone, with no window open.

#include "client/core/util/ServerTime.h"
#include "client/features/arena/ArenaContents.h"
#include "client/features/arena/UIArenaInfo.h"
#include "client/features/arena/UIArenaSideInfo.h"
#include "client/features/losses/LossRules.h"
#include "client/features/losses/UICardPKDrop.h"
#include "client/features/losses/UIWidgetPKDrop.h"
#include "client/features/pvp/UICardPVPRecordList.h"
#include "client/features/pvp/UIPvpHistoryHUDMessage.h"
#include "client/features/pvp/UIPvpHistoryWindow.h"
#include "client/features/rankings/UIRankingWindow.h"
#include "client/player/ZonePlayer.h"
#include "client/ui/UIManager.h"
#include "client/zone/objects/ZoneCharacter.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "client/zone/objects/ZoneObjectManager.h"
#include "demo/server/Health.h"
#include "demo/server/ScriptedPlayers.h"
#include "demo/server/Travel.h"
#include "demo/tools/tour/Tour.h"

namespace vanta {
namespace {

// The servers hold no arena, so the tour tells the client of each stage.
void BeginArenaStage(eArenaStage stage, int minutes) {
    // It is rounded down for display.
    ArenaContents::Instance().SetRound(stage, TroskUtil::ServerTime() + TimeSpan::FromMinutes(minutes + 0.9));
}

void WaitForArena(Guide& guide) {
    // Twelve becomes 12.9 minutes, so the display keeps saying 12 for the first 54 seconds, enough
    // for the pictures.
    BeginArenaStage(eArenaStage::Waiting, 12);
    guide.Reach("arena-awaits", 1);
    guide.Push("btn_Arena");
    guide.Reach("arena-entry", 0.5);
    // The entry is declined, as no server would let the player in. FightInArena opens the windows
    // of the arena by itself.
    guide.Push("btn_no");
}

// Shows the question on leaving, and then clears away by hand what an answer of the server would
// end: both windows, and the round, which is set to Max with an empty time.
void LeaveArena(Guide& guide) {
    ArenaContents::SendArenaLeave();
    guide.Reach("arena-exit", 0.5);
    guide.Push("btn_yes");
    UIManager::Instance().CloseUI<UIArenaInfo>();
    UIManager::Instance().CloseUI<UIArenaSideInfo>();
    ArenaContents::Instance().SetRound(eArenaStage::Max, {});
}

void FightInArena(Guide& guide) {
    using enum eArenaStage;
    WaitForArena(guide);
    UIArenaInfo& board = *UIManager::Instance().ShowUI<UIArenaInfo>();
    UIArenaSideInfo& notice = *UIManager::Instance().ShowUI<UIArenaSideInfo>();
    // The stage is kept in three places: the contents with its end, the board and the notice at
    // the side. This sets them together, so that no picture mixes two stages. What the two values
    // mean depends on the stage.
    auto begin = [&](eArenaStage stage, int minutes, int value1, int value2) {
        BeginArenaStage(stage, minutes);
        board.SetStage(stage);
        notice.SetSideInfo(stage, value1, value2);
    };
    begin(BattleFlag, 9, 3, 17);
    board.SetRound1Point(3, 5);
    guide.Reach("arena-flags", 1);
    begin(DefeatMonster, 10, 1250, 4);
    board.SetRound2Point(1000, 640);
    guide.Reach("arena-monsters", 1);
    begin(KillCountMission, 8, 42, 100);
    board.SetRound3Point(42);
    guide.Reach("arena-kills", 1);
    // Here the first value is 840, the fourteen minutes of the stage in seconds.
    begin(DeathMatch, 14, 14 * 60, 0);
    board.SetRound4Point(7);
    guide.Reach("arena-death-match", 1);
    // Closes both windows, so board and notice must not be used after it.
    LeaveArena(guide);
}

// Lets the hero die on the server, outside of any fight, to have losses that RestoreExperience and
// RestoreItems can bring back. Without this chapter their button would not be there to push.
void DieAndRise(Guide& guide) {
    demo::Player& me = guide.ServerPlayer();
    demo::Die(me.CurrentZone(), me.Body(), me.Body().zId);
    guide.Await("btn_respawn");
    guide.Reach("dead", 3);
    guide.Push("btn_respawn");
    guide.Await("btn_PKDrop");
    // The messages of achievements have gone by then.
    guide.Reach("back-with-losses", 12);
}

// With what the button says that is shown.
void Restore(Guide& guide, std::string_view button, std::string_view stage) {
    guide.Push(std::string(button));
    guide.Reach(stage, 0.5);
    // Counted before the answer and captured by value. The condition asks only for fewer than
    // that, so it serves for every kind of loss and way to pay, down to the last one.
    size_t losses = PKDropContents::Instance().LstPKDropItems().size();
    guide.Push("btn_yes");
    guide.Await("what was lost", [=] { return PKDropContents::Instance().LstPKDropItems().size() < losses; });
}

// Brings back one loss for free and a later one for an item, then makes more room for losses. The
// window stays open, as RestoreItems goes on in it.
void RestoreExperience(Guide& guide) {
    guide.Push("btn_PKDrop");
    guide.Reach("lost-experience", 0.5);
    guide.Push("btn_guide");
    guide.Reach("loss-guide", 0.5);
    guide.Push("btn_close");
    Restore(guide, "btn_restoration_free", "for-free");
    UIWidgetPKDrop& window = *UIManager::Instance().GetActiveUI<UIWidgetPKDrop>();
    // Looks for a loss of experience that can't be had back for free any more, so that the payment
    // with an item has a case to show.
    guide.Tap(guide.ScrollToEntry<LossEntry>(window, "scrollview", [](const LossEntry& entry) {
        return !LossRules(eLossListItemType::Exp).Allows(*entry.loss, ePkDropCurrencyType::Free);
    }));
    guide.Push("toggle_item");
    guide.Reach("late-experience", 0.5);
    Restore(guide, "btn_restoration_cost", "for-a-tear");
    guide.Push("btn_plus");
    guide.Reach("more-room", 0.5);
    guide.Push("btn_yes");
    guide.Reach("room-for-losses", 0.5);
}

// Brings back four items, each in another way: free, for gold, for diamonds and for a stone.
// Restore waits each time until the list has become shorter, so the next payment isn't chosen for
// an item that is already back. Closes the window that RestoreExperience opened.
void RestoreItems(Guide& guide) {
    guide.Push("tab_item");
    guide.Reach("lost-items", 0.5);
    Restore(guide, "btn_restoration_free", "item-for-free");
    guide.Push("toggle_gold");
    guide.Reach("no-more-for-free", 0.5);
    Restore(guide, "btn_restoration_cost", "for-gold");
    guide.Push("toggle_dia");
    Restore(guide, "btn_restoration_cost", "for-diamonds");
    guide.Push("toggle_item");
    Restore(guide, "btn_restoration_cost", "for-a-stone");
    guide.Reach("no-more-losses", 0.5);
    guide.Push("btn_close");
}

void VisitChaplain(Guide& guide) {
    constexpr int32_t Chaplain = 2016;
    // Picking him sends the character on its way, and the button appears only when his window
    // opens; hence the wait for it.
    ZonePlayer::Instance().Picking(&Guide::FindCharacter(Chaplain));
    guide.Await("btn_guide");
    guide.Reach("chaplain", 1);
    guide.Push("btn_close");
}

void RestoreLosses(Guide& guide) {
    DieAndRise(guide);
    RestoreExperience(guide);
    RestoreItems(guide);
    VisitChaplain(guide);
}

void LookAtFighters(Guide& guide) {
    guide.OpenFromMenu("Record");
    // Serves first as the condition of the wait and then to fetch the window, which may be
    // dereferenced only after the wait.
    auto find = [] { return UIManager::Instance().GetActiveUI<UIPvpHistoryWindow>(); };
    guide.Await("the fighters", [find] { return static_cast<bool>(find()); });
    guide.Reach("champions", 4);
    UIPvpHistoryWindow& window = *find();
    guide.PushIn(window, "toggle_menu_Ranking");
    guide.Reach("ranking-of-fighters", 1);
    guide.PushIn(window, "toggle_menu_Message");
    guide.PushIn(window, "toggle_check");
    guide.Reach("lines-after-fights", 1);
    guide.PushIn(window, "toggle_menu_Rules");
    guide.Reach("rules-of-fights", 1);
    guide.Hit(Key::Escape);
    guide.Wait(0.5);
}

void LookAtRankings(Guide& guide) {
    guide.OpenFromMenu("Rank");
    auto find = [] { return UIManager::Instance().GetActiveUI<UIRankingWindow>(); };
    guide.Await("the ranking", [find] { return static_cast<bool>(find()); });
    guide.Reach("ranking", 1);
    UIRankingWindow& window = *find();
    guide.PushIn(window, "Dropdown");
    guide.Reach("ranges-of-places", 0.5);
    // Closes just the open list of ranges, not the window. The second range is then set directly,
    // as value 1, since values count from 0.
    guide.Hit(Key::Escape);
    window.Element<Dropdown>("Dropdown")->SetValue(1);
    guide.Reach("second-range", 0.5);
    // The last card of the menu, so there must be at least one.
    guide.Tap(window.Object().FindAll<UICardRankMenu>().back()->RectTransform());
    guide.Reach("ranking-of-a-class", 1);
    UITopStateBar::SetCurrentMenu(1, true);
    guide.Reach("what-places-bring", 0.5);
    guide.Hit(Key::Escape);
    guide.Wait(0.5);
}

// The rival as the server knows him. Tests read and change him there, while FindRival gives what
// the client sees of him.
demo::Player& Rival(Guide& guide) {
    return guide.server.players.at(demo::Garrick);
}

// Empty as long as the client hasn't been told of him, which is why ProvokeRival waits on it
// before picking him.
Ref<ZoneBattleCharacter> FindRival(Guide& guide) {
    return ZoneObjectManager::Instance().FindBattleCharacterByZid(Rival(guide).place.zId);
}

// The next blow kills it, whatever it drinks.
void LetDie(Guide& guide, demo::Player& player) {
    demo::Actor& body = player.Body();
    // Each check sets the health back to 1, so a drink helps only until the next one. The death
    // itself is left to a real blow, so it counts as a fight with a winner and a loser. It works
    // for the rival and for the player alike, but only while the two are fighting.
    guide.Await("a death", [&] {
        if (!body.IsDead()) body.HP = 1;
        return body.IsDead();
    });
}

// Brings the player close to the rival and attacks him. Both duels begin with it.
void ProvokeRival(Guide& guide) {
    demo::Player& me = guide.ServerPlayer();
    // He may still be dead from the duel before, so this waits until he has risen.
    guide.Await("Garrick", [&] { return !Rival(guide).Body().IsDead(); });
    // Zone and position are read after the wait, as he may have risen elsewhere. The player
    // arrives 4 away from him, near enough for the client to be told of him.
    demo::Transport(me, {Rival(guide).place.zoneId, Rival(guide).Body().position + Vector2{0, -4}});
    guide.Await("a look at him", [&] { return static_cast<bool>(FindRival(guide)); });
    // Until the area's name is gone.
    guide.Wait(5);
    ZonePlayer::Instance().Picking(FindRival(guide).Get());
    guide.Reach("rival", 1);
    guide.Push("btn_attack");
}

void OpenRecords(Guide& guide) {
    guide.OpenFromMenu("Record");
    guide.Push("toggle_menu_MyHistory");
}

// The card of the latest fight with that outcome to which the player can react so many times.
UICardPVPRecordList& FindRecord(Guide& guide, eBattleResult part, int reactions) {
    // Both values must match exactly: a won fight with one reaction left is not found when two are
    // asked for. Captured by value, as the condition is handed on.
    auto isMeant = [=](const PvpHistoryListPacket& record) {
        return record.battleResult == part && record.reactionCount == reactions;
    };
    UIPvpHistoryWindow& window = *UIManager::Instance().GetActiveUI<UIPvpHistoryWindow>();
    Rectangle& card = guide.ScrollToEntry<PvpHistoryListPacket>(window, "scroll_history", isMeant);
    // The card belongs to the scrolling list, so callers use it at once and look it up again later
    // instead of keeping it.
    return *card.Object().Get<UICardPVPRecordList>();
}

void LookAtDetails(Guide& guide, UICardPVPRecordList& record, std::string_view stage) {
    guide.PushIn(record, "btn_openDetailPopup");
    guide.Await("btn_ok");
    guide.Reach(stage, 1);
    guide.Push("btn_ok");
}

// Wins a duel, compares the details of a won and a lost fight, and taunts the loser. The lost
// fight must already be among the records, since this chapter comes before the player's own
// defeat.
void WinAndTaunt(Guide& guide) {
    ProvokeRival(guide);
    guide.Reach("duel", 1);
    LetDie(guide, Rival(guide));
    guide.Reach("victory", 1);
    OpenRecords(guide);
    guide.Reach("records", 1);
    LookAtDetails(guide, FindRecord(guide, eBattleResult::Win, 1), "won-fight");
    LookAtDetails(guide, FindRecord(guide, eBattleResult::Lose, 2), "lost-fight");
    // Looked up anew, as the list has been scrolled to another record in between.
    guide.PushIn(FindRecord(guide, eBattleResult::Win, 1), "btn_laugh");
    guide.Reach("taunt-question", 0.5);
    guide.Push("btn_yes");
    guide.Reach("taunt", 1);
    guide.Hit(Key::Escape);
    guide.Wait(4);
}

// Loses a duel to the same rival, waits for his taunt and answers with revenge from the records.
void LoseAndTakeRevenge(Guide& guide) {
    ProvokeRival(guide);
    LetDie(guide, guide.ServerPlayer());
    guide.Await("btn_respawn");
    guide.Reach("defeat", 1);
    // Waited for before rising, so that the taunt is seen over the defeat.
    guide.Await("his taunt",
                [] { return static_cast<bool>(UIManager::Instance().GetActiveUI<UIPvpHistoryHUDMessage>()); });
    guide.Reach("taunted", 1);
    guide.Push("btn_respawn");
    guide.Wait(5);
    OpenRecords(guide);
    guide.Reach("more-records", 1);
    guide.Push("btn_revenge");
    guide.Reach("revenge-question", 0.5);
    guide.Push("btn_yes");
    guide.Reach("revenge", 4.5);
}

void FightRival(Guide& guide) {
    WinAndTaunt(guide);
    LoseAndTakeRevenge(guide);
}

// WinAndTaunt leaves the rival dead and LoseAndTakeRevenge waits for his return, so these two keep
// their order within FightRival. The losses come last, with a death of their own.
const Tour pvp(
    "pvp",
    [](Guide& guide) {
        LookAtFighters(guide);
        LookAtRankings(guide);
        FightRival(guide);
        FightInArena(guide);
        RestoreLosses(guide);
    },
    Tour::Begin::InZone);

}
}
