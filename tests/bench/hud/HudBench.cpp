// Frames in which 200 players walk about the village below their names, four of them in the player's party, with the
// whole HUD and all quick slots cooling down, against the same frames without any of it. The graphics card's share is
// left out. Also, how many draw calls the HUD is.

#include "client/combat/SkillInfoManager.h"
#include "client/features/hud/nameplates/UINameplateBase.h"
#include "client/features/party/PartyManager.h"
#include "client/protocol/QuickSlot.h"
#include "client/ui/UIManager.h"
#include "tests/bench/Comparison.h"
#include "tests/bench/VillageRun.h"

using namespace vanta;

namespace {

// Ids run on without gaps, from 90001 to 90200, so player i is FirstPlayer + i wherever it is
// addressed. JoinParty counts on this when it takes the first of them as members.
constexpr int32_t FirstPlayer = 90001;
constexpr int Players = 200;
// Far more slots than skills: FillQuickslots deals the skills out in turn, so one use of each
// skill reaches the whole bar.
constexpr int QuickSlots = 50;
// Sets of buffs that the party sees, and their first ones.
constexpr std::pair<int32_t, int32_t> Buffs[] = {{2, 12}, {4, 14}, {10, 20}, {12, 22}, {18, 51},
                                                 {3, 13}, {6, 16}, {7, 17},  {8, 18},  {9, 19}};
constexpr int32_t Skills[] = {1011, 1012, 1013, 1014};
constexpr int Frames = 2 * bench::VillageRun::FramesPerSecond;

class Promenade : public bench::VillageRun {
public:
    // The order matters. JoinParty looks the players up by id and uses what it finds at once, so
    // the event that makes them appear has to be handled first.
    Promenade() {
        SC_SyncEvent event;
        for (int i = 0; i < Players; ++i) {
            ActorSyncPacket actor{.actionSyncType = eActionSyncType::Appear};
            actor.profilePacket = {
                ._tableId = 1 + i % 6, .name = Format("Player {0}", i), .level = 1, .charId = FirstPlayer + i};
            actor.characterPacket = {.zId = FirstPlayer + i, .HP = 1000, .maxHP = 1000, .position = {PlaceOf(i), 0}};
            event.actorSyncList.push_back(actor);
        }
        Gather(event);
        FillQuickslots();
        JoinParty();
    }

    // All walk to and fro, and so do their plates.
    void Walk(bool withHud) {
        UIManager::Instance().ShowHUD(withHud);
        for (int32_t skill : Skills) SkillInfoManager::Instance().UseSkill(skill);
        SC_SyncEvent event;
        // The side flips between -4 and 4. The first walk goes 4 units from the starting places
        // and each later one 8, whether the HUD is shown or not.
        _side = -_side;
        for (int i = 0; i < Players; ++i) {
            event.moveCharList.push_back({FirstPlayer + i, eMoveType::Move, {PlaceOf(i) + Vector3{_side, 0, 0}, 0}});
        }
        Notify(event);
        Play(Frames);
    }

    int DrawCalls(bool withHud) {
        UIManager::Instance().ShowHUD(withHud);
        // Frames are played after the switch, so that the count read below belongs to a picture
        // with the HUD in its new state.
        Play(2);
        return GraphicsDevice::Instance().Counts().drawCalls;
    }

private:
    void FillQuickslots() {
        for (int slot = 0; slot < QuickSlots; ++slot) {
            Notify(SC_QuickSlotAction{.result = ePacketCommonResult::Success,
                                      .slotIndex = slot,
                                      .entityId = Skills[slot % std::size(Skills)],
                                      .entityType = eQuickSlotEntityType::Skill,
                                      .removedSlotIndex = -1});
        }
        Play(2);
    }

    void JoinParty() {
        int64_t me = ZonePlayer::Instance().PC()->GetCharacterID();
        SC_PartyNotify party{.partyId = 1, .leaderCharId = me, .memberList = {{.charId = me}}};
        // The player is in the list already, as leader, so one place fewer than the maximum is
        // filled here.
        for (int32_t member = FirstPlayer; member < FirstPlayer + PartyManager::MaxMembers - 1; ++member) {
            party.memberList.push_back({.charId = member, .name = "Member", .charClassType = eCharacterClass::Cleric});
            Ref<ZoneBattleCharacter> character = ZoneObjectManager::Instance().FindBattleCharacterByZid(member);
            // Buffs are put straight onto each member's character instead of arriving as packets,
            // so the character must exist by now.
            for (auto [set, buff] : Buffs) {
                character->seControl.AddSkillBuff({.buffId = buff, .skillBuffSetId = set, .remainApplyTime = 1000});
            }
        }
        Notify(party);
        player.Wait(1);
    }

    Vector3 PlaceOf(int player) const {
        // A grid of 20 columns and 10 rows around the middle. Player 45 is in column 5 and row 2,
        // so it stands at x -5 and z -3.6. The row needs the integer division, which therefore
        // comes before the cast.
        return middle + Vector3{static_cast<float>(player % 20) - 10, 0, static_cast<float>(player / 20) * 1.2f - 6};
    }

    float _side = 4;
};

}

int main() {
    Promenade promenade;
    int plates = 0;
    for (const Ref<UINameplateBase>& plate : UIManager::Instance().GetBillboardCanvas()->FindAll<UINameplateBase>()) {
        // The comparison adds 1 or 0, so only plates with a positive x are counted.
        plates += plate->RectTransform().AnchoredPosition().x > 0;
    }
    // C++ does not fix which of the two calls runs first. Either order gives the same difference,
    // because DrawCalls sets the HUD itself before it counts.
    std::printf("%d plates in sight; the HUD is %d draw calls\n", plates,
                promenade.DrawCalls(true) - promenade.DrawCalls(false));
    bench::Compare("hud-against-none", [&] { promenade.Walk(true); }, [&] { promenade.Walk(false); }, 10);
}
