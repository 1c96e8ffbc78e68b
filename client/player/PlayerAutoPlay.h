#pragma once

#include <cstdint>
#include <functional>
#include <utility>

#include "client/core/Switch.h"
#include "client/player/AreaWalk.h"
#include "client/player/AutoTask.h"
#include "client/player/VainPursuits.h"
#include "client/protocol/enums/Item.h"
#include "client/protocol/enums/Option.h"
#include "client/protocol/enums/PacketResult.h"
#include "engine/base/Event.h"
#include "engine/object/Ref.h"

namespace vanta {

class InstanceTutorial;
class ZoneBattleCharacter;
class ZoneCharacter;
class ZoneCharacterDropObject;
class ZonePlayer;
struct ItemData;

// What the player's character does by itself: it fights all around a place, picks up what lies there, or carries out a
// quest. It only asks for commands, as the player does.
class PlayerAutoPlay {
public:
    explicit PlayerAutoPlay(ZonePlayer& player) : _player(player) {}

    // Unless a mode is on, nothing goes on by itself any more.
    void ResetAutoState();

    // Modes (PlayerAutoPlay.cpp).

    // The mode is another one. A fight for a quest counts as one all around.
    Event<eAutoPlayType> OnModeChanged;
    eAutoPlayType GetAutoPlayType() const { return _type; }
    bool HasAutoPlay() const { return _type != eAutoPlayType::None; }
    bool IsBattleAutoPlay() const { return _type == eAutoPlayType::BattleAround; }
    bool IsQuestAutoPlay() const { return _type == eAutoPlayType::QuestMove; }
    bool IsTutorialAutoPlay() const { return _type == eAutoPlayType::TutorialMove; }
    // It carries out that mission.
    bool IsTutorialAutoPlay(int32_t tutorialId) const { return IsTutorialAutoPlay() && _task.id == tutorialId; }
    // It carries out a quest or the tutorial, and fights for it.
    bool IsAutoBattleQuest() const { return HasTask() && _task.kind == AutoTask::eKind::Fight; }
    // Also without a living character.
    bool IsPauseAutoPlay() const;

    void StartAutoBattle();
    void StartAutoPlay(eAutoPlayType type, Vector3 pos, int interactionId);
    // The same, but the character stops first if it is in another mode.
    void ChangeAutoPlay(eAutoPlayType type, Vector3 pos, int interactionId);
    // False if no way leads there. A task of another zone only tells the player where that is, and waits.
    bool StartAutoTask(AutoTask task);
    // The same for a mission of the tutorial.
    bool StartAutoTutorial(const InstanceTutorial& tutorial);
    // Tells the player that it has to go there first.
    static void TellOfZone(int32_t zoneId);
    // The character stops, and does nothing by itself as long as the result is kept, in the next zone as well.
    [[nodiscard]] Switch::Hold PauseAutoPlay();
    void ClearAutoPlay(bool isClearAutoPlayPause, bool clearAggroTable, bool moveStop);
    // For the managers of quests and the tutorial, which have ended one.
    void ClearAutoQuest();
    // The fight goes on around where the character is now.
    void RepositionAutoBattleGround();
    // True if the bag is full, which ends all that runs by itself.
    bool CheckAutoCancelByInventoryWeight(eAutoPlayType type);

    // Commands (PlayerAutoPlayCommands.cpp).

    // A blow of the character has landed on that one.
    void OnHit(int32_t zid) { _vainPursuits.NoteProgress(zid); }
    // What comes next. True if the present move or chase has to end for it.
    bool ProcessCommandAutoPlay();
    // The same for a character that stands idle. Without a mode it goes on with the present target.
    void ProcessIdle();
    // With the first skill that can be used now.
    void AutoBattleCommand(Ref<ZoneBattleCharacter> target, eAutoPlayType type);
    // The player has chosen whom to fight: that ends the modes.
    void SetBattleSearchTarget(Ref<ZoneCharacter> zc);
    // The same, and they go on afterwards.
    void SetPartyTarget(Ref<ZoneBattleCharacter> target);

    // Searches (PlayerAutoPlaySearch.cpp). The nearest by the way there wins, and of equal ones the first that came.

    // Those who have struck the character go first. Null if there is nobody.
    Ref<ZoneBattleCharacter> FindAutoBattleTarget();
    // What to pick up; `target` is set even if it may not be. `isAuto` keeps to the player's options.
    DropItemFindingResult FindAutoDropObjectTarget(Ref<ZoneCharacter>& target, bool isAuto,
                                                   eItemRank lowest = eItemRank::None);
    // For a while: the character has gone after it in vain.
    void LeaveAlone(const ZoneCharacter& thing);
    // With the connection, what it has asked for may have been lost.
    void ForgetVainPursuits() { _vainPursuits = {}; }
    // For a while, too: the server does not let it have that.
    void OnPickupRefused(const ZoneCharacterDropObject& drop, ePacketCommonResult result);

    // The player sends the character there, which ends whatever it does by itself, with `moveStop` at once. False while
    // it is provoked: he is told so, and nothing changes. `onEnd` receives whether it has arrived, and may be empty.
    bool SendToArea(Vector3 place, float arriveDistance, bool moveStop, std::function<void(bool)> onEnd);
    // The walk itself, which automatic play also takes.
    void WalkToArea(Vector3 place, float arriveDistance, std::function<void(bool)> onEnd, int targetId = 0);
    void AutoMoveToArea(AreaWalk::Order order) { _areaWalk.Start(std::move(order)); }
    void StopMoveToArea() { _areaWalk.Stop(); }

private:
    struct Best;

    bool HasTask() const { return IsQuestAutoPlay() || IsTutorialAutoPlay(); }
    void Set(eAutoPlayType type, Vector3 pos, int interactionId);
    void EndMode();

    bool FightAround();
    bool PickUp();
    bool PickUpDrop(eItemRank lowest = eItemRank::None);
    void CommandInteraction(Ref<ZoneCharacter> target);
    void Wander();

    void CarryOutTask();
    // Also what is plain. In a party only just after a fight of its own: companions leave such things all the time, and
    // it would never get on.
    bool LootsBeforeFights() const;
    // Where the task is to fight, even if nobody is left there.
    bool IsAtFight() const;
    // False if the task has nothing to do with that target.
    bool TryTask(Ref<ZoneCharacter> target, bool force);
    void GoToTask();
    void WalkToTask();
    int CheckWalk(Vector3 dest, float arriveDistance) const;

    bool IsAttackable(const Ref<ZoneCharacter>& target) const;
    // Within reach, or in a fight with the character lately: nobody to turn one's back on.
    bool IsAtHand(const ZoneCharacter& enemy) const;
    // It has tried for long enough, and leaves that target alone for a while.
    bool GivesUp(const Ref<ZoneCharacter>& target);
    float DistanceTo(Vector3 place) const;
    Ref<ZoneBattleCharacter> FindAttacker(float radius);
    Ref<ZoneCharacter> FindTaskTarget();
    Ref<ZoneCharacter> FindTaskEnemy();
    // More if the player's options prefer it, and 0 if it cannot be fought.
    int ScoreOf(ZoneBattleCharacter& enemy, float radius, TargetFlag preferred) const;
    bool IsForPlayer(const ZoneCharacterDropObject& drop, bool isAuto) const;
    bool Fits(const ItemData& item, bool isAuto) const;

    static inline Switch _isAllowed;

    ZonePlayer& _player;
    eAutoPlayType _type = eAutoPlayType::None;
    // The middle of the fight, or where the task is.
    Vector3 _pos;
    int _interactionId = 0;
    AutoTask _task;
    // At the task's place, or among its targets.
    bool _hasArrived = false;
    // Of the task's targets, those that are left. Reused.
    RowList<CharacterBase> _openTargets;
    float _randomMoveWaitingTime = 0;
    VainPursuits _vainPursuits;
    // Their rows: more of them lay somewhere than the bag had room for, and so they probably do elsewhere.
    VainPursuits _itemsWithoutRoom;
    AreaWalk _areaWalk{_player};
};

}
