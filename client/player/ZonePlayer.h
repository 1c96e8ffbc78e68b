#pragma once

#include <array>
#include <cstdint>
#include <functional>
#include <memory>
#include <set>

#include "client/core/FSMInfo.h"
#include "client/core/Singleton.h"
#include "client/core/Switch.h"
#include "client/net/AwaitedReply.h"
#include "client/player/MoveReporter.h"
#include "client/player/PlayerAlarms.h"
#include "client/player/PlayerAutoPlay.h"
#include "client/player/PlayerBattles.h"
#include "client/player/PlayerCommand.h"
#include "client/player/PlayerEquipment.h"
#include "client/player/PlayerInfo.h"
#include "client/player/PlayerTarget.h"
#include "client/player/RewardPopups.h"
#include "client/player/SkillRequests.h"
#include "client/protocol/enums/Battle.h"
#include "client/protocol/enums/Buff.h"
#include "client/protocol/enums/Movement.h"
#include "client/protocol/enums/Option.h"
#include "client/protocol/enums/PacketResult.h"
#include "client/protocol/enums/Player.h"
#include "client/protocol/enums/Teleport.h"
#include "client/protocol/enums/Zone.h"

namespace vanta {

class PathDisplay;
class SkillInfo;
class StateBase;
class ZoneCharacterPC;
struct AreaSettingData;
struct Picking;
struct QuestData;
struct TeleportLinkData;
struct SC_DeadInfo;
struct UserActorPacket;

// Controls the player's own character in a zone. Touches, keys, windows and the server's replies only ask for commands;
// a machine of six states takes them over, one at a time, and carries them out frame by frame.
class ZonePlayer : public SceneSingleton<ZonePlayer> {
public:
    enum class eState { Idle, Move, Chase, Skill, Dead, Interaction };

    static constexpr float DEFAULT_SEARCH_ATTACK_DISTANCE = 50;

    // Movement by keys, joystick and touch is accepted. Guides and provocation hold it off, in the next zone as well.
    static inline Switch EnableMoveInput;
    // To the request that brings the character back by itself, while the player still learns.
    AwaitedReply resurrection;
    // Where the joystick on the screen points: to the right and up, each from -1 to 1.
    Vector2 joystickDir;
    // Of ActionConstants' CI_ bits: what the player does now, for the branches of action scripts.
    int64_t NowInputStateFlag = 0;
    // By real time: when the character last ran.
    double LastMoveTime = 0;

    ZonePlayer();
    ~ZonePlayer() override;

    // The character, also for callers outside of zones: null while there is none.
    static Ref<ZoneCharacterPC> FindPC();
    Ref<ZoneCharacterPC> PC() const { return _pc; }

    // The character and its zone (ZonePlayer.cpp).

    // It may be the same one as in the last zone.
    void SetPC(Ref<ZoneCharacterPC> player, bool respawn);
    void Respawn();
    void ReleasePC();
    // The server is ready for the player's moves: the controller runs from now on, and input counts.
    void PlayReady();
    // While it is not ready no state runs. False also takes back what ReadyPlayerQuest has allowed.
    void SetPlayerReady(bool ready);
    bool IsPlayerReady() const { return _isPlayerReady; }
    // Quests and the tutorial may walk the player.
    void ReadyPlayerQuest() { _isPlayerQuestReady = true; }
    bool IsPlayerQuestReady() const { return _isPlayerQuestReady; }
    // Ready, and the transition from the lobby's picture is over.
    bool IsReadyComplited() const;

    // Commands (ZonePlayer.cpp). One waits at a time: while there is one, others are refused. Those for somebody say in
    // Target() what the player wants from then on; the states only carry it out.

    bool CommandMove(eMoveMethod moveType, Vector3 dest, int32_t targetId = 0);
    bool CommnadQuestMove(Vector3 dest, int32_t interId) { return CommandMove(eMoveMethod::AutoLong, dest, interId); }
    bool CommandSkill(Row<SkillBaseData> skill, Ref<ZoneCharacter> target);
    // `force` is for what the player touches: it ends all that runs by itself, and goes before the command that waits.
    void CommandInteraction(Ref<ZoneCharacter> target, bool force, bool isNoLimitRange);
    // The same amid a blow, which goes on to its end.
    void SetForceNextInteraction(Ref<ZoneCharacter> target);
    // The player sends the character far away. That goes before whatever waits, and a skill that he has chosen for
    // somebody here is given up: it would begin a fight with a stranger there.
    void SetOut();
    // It replaces any other.
    void CommandDead() { _cmdNext.SetCmdDead(); }
    // Drops the command that waits and the one that is carried out.
    void ResetCommand();
    // The same, and the character stands still.
    void StopPCAction();
    // With `bSendPacket` the server is told at once.
    void MoveStop(bool bSendPacket);

    // The state machine (ZonePlayer.cpp).

    eState currentState() const { return _fsm.GetState(); }
    eState nextState() const { return _fsm.GetNextState(); }
    bool IsWaitState() const { return currentState() == eState::Idle && nextState() == eState::Idle; }
    // Changes the state in the next frame. The new one lasts `endTime` seconds, unless it sets a time itself.
    void NextState(eState next, float endTime = 0);
    void EndCurState(float endTime) { _fsm.EndCurState(endTime); }
    // Takes over the command that waits. False if there is none.
    bool DecideNextState();
    const PlayerCommand& cmdCur() const { return _cmdCur; }
    const PlayerCommand& cmdNext() const { return _cmdNext; }
    // Of the character's action: whether it may be broken off, and whether it is a run.
    bool IsExcuteAction() const;
    bool IsMovingAction() const;

    // Movement (ZonePlayerMovement.cpp).

    bool CanMove() const;
    // By a stun or another buff. Its own blows and dashes, which are soon over, do not count.
    bool IsHeldDown() const;
    bool MoveDest(Vector3 dest, ePathfindMethod pathType);
    // The trail of markers on the way there. Every move of another kind hides it.
    void ShowPath(Vector3 dest);
    void HidePath();
    void OnJoystickDirUpdate(Vector2 dir) { joystickDir = dir; }
    // The player has touched the ground.
    void TouchGround(Vector2 screenPoint);
    // Walks to the ground that is seen there.
    void TouchMove(Vector2 screenPoint);
    bool IsTouchMoving() const { return _isTouchMoving; }
    // With `force` the character stops, too.
    void StopTouchMove(bool force);
    // The character calls this with the speed at which it runs, or with 0 when it stands.
    void AnimateMove(float speed);
    // The player moves the character or turns the camera. For some seconds the camera does not turn back by itself.
    void SetRecentCommandTime();
    bool IsRecoveryCameraTime() const;
    // The server may have the character elsewhere. It is told as soon as the character can move, and accepts that or
    // puts it back. Whoever respawns, or is corrected, needs no call.
    void ReportPlace() { _moveReporter.ResetMovePacketBuildTime(); }
    // The server has refused the last steps, and put the character back.
    void OnMoveCorrected();

    // Targets (ZonePlayerTargeting.cpp).

    PlayerTarget& Target() { return _target; }
    const PlayerTarget& Target() const { return _target; }
    Ref<ZoneCharacter> curEnemy() const { return _target.Get(); }
    // An interaction with it is requested every time.
    void SetCurEnemy(Ref<ZoneCharacter> zcc, bool forceInteration);
    // The player wants it attacked, but the character may still pick something up, be stunned, or end a blow: the fight
    // begins as soon as it can. Whoever cannot be attacked is ignored.
    void AttackOnceFree(Ref<ZoneCharacter> target);
    // A blow on it, or a skill for it, is on its way. Another one would break that off.
    bool IsStriking(const Ref<ZoneCharacter>& target) const;
    // The player has taken back what was to come after the blow: whom the character is striking is wanted again.
    void GoOnFighting();
    void ResetCurEnemy();
    // Null is whoever it is; anyone else stays.
    void ReleaseTarget(Ref<ZoneCharacter> zc);
    // It is there, alive, and in the zone.
    static bool IsValidZC(const Ref<ZoneCharacter>& zc);
    // The character has to fight whoever provokes it, whatever the player touches.
    bool IsProvoked() const;
    // The same, for a touch: the player is told so.
    bool RefusesAsProvoked() const;
    TargetTestResult IsValidAttackTarget(Ref<ZoneCharacter> target) const;
    static bool IsValidTarget(Ref<ZoneCharacter> target);
    // Another player with whom the character has no fight: one touch on him is no attack, whatever goes on by itself.
    bool IsBystander(const Ref<ZoneCharacter>& zc) const;
    // It does not hide from the player.
    static bool IsTargetable(const Ref<ZoneCharacter>& target);
    // The player's manners forbid it: someone else fights it.
    bool CheckMannerMode(const ZoneBattleCharacter& target) const;
    // The character is left alone until a search has found another target, or the player touches it.
    void AddUnReachableTargets(int32_t zid) { _unReachableTargets.insert(zid); }
    void RemoveUnReachableTarget(int32_t zid) { _unReachableTargets.erase(zid); }
    bool IsUnReachable(int32_t zid) const { return _unReachableTargets.contains(zid); }
    void ClearUnReachableTargets() { _unReachableTargets.clear(); }
    // For a skill without a target, by the player's options. Null if there is none.
    Ref<ZoneBattleCharacter> FindManualTarget();
    // The same, or else the enemy at hand, whom the kinds that the player searches for may leave out.
    Ref<ZoneBattleCharacter> FindSkillTarget();
    // 1000 less the length of the way there; 0 beyond that distance, and where no way leads.
    float CalcPathDistAggroPoint(const ZoneCharacter& target, float maxDistance) const;
    // Removes the mark below the target; the next target gets a new one.
    void ClearMark();
    // Turns to the target while the character stands.
    void LookAtTarget();
    // Whether the player may attack at all.
    Event<bool> OnAttackAllowed;

    // Skills (ZonePlayerSkills.cpp). An id is that of a row of SkillBaseData.

    // The player has chosen it: it is tried in every frame until it begins, or cannot.
    bool UseActiveSkill(int32_t skillId);
    // Whether the server has been asked for it on somebody who has died meanwhile.
    bool IsUnderWayInVain(int32_t skillId) const;
    // One that waited for its target.
    bool UseInstanceSkill(int32_t skillId, Ref<ZoneCharacter> target);
    // Once. On a failure the player is told why.
    bool Use_PlayerSkill(int32_t skillId) { return TryPlayerSkill(skillId) == SkillAttempt::Commanded; }
    // The first of those that are used by themselves and can be used now. False if there is none.
    bool UseSlottedSkill(Ref<ZoneBattleCharacter> target, bool withNormalAttacks);
    bool ProcessSkill(const SkillInfo& skill, Ref<ZoneBattleCharacter> target);
    // None is reserved that would have to come first.
    bool CheckReservedSkill(const SkillInfo& skill) const;
    // The character has it, and can use it now.
    bool CanSkill(int32_t skillId) const;
    // Whether there was something to tell.
    bool ShowSkillFailMessage(TargetTestResult result);
    // Sends the skill that is carried out, and waits for the reply. False without a target.
    bool RequestSkill(const PlayerCommand& cmd);
    // The server has refused one.
    void OnSkillRefused(ePacketCommonResult result);
    // The server has it begin.
    void SetUseSkill(int32_t skillId, int32_t targetZid);
    Event<> OnSkillBegun;
    void SendBattleCancel();
    // The next buff on itself that is used by itself.
    void UpdateSelfSkill();
    // No skill is on its way any more.
    void ForgetSkills();

    // What the player touches (ZonePlayerPicking.cpp).

    Ref<ZoneCharacter> currentPickingZC() const { return _currentPickingZC.GetZC(); }
    // False if it cannot be picked. Scenery, and null, count as a touch on the ground, which may give the target up.
    bool Picking(Ref<ZoneCharacter> zc);
    bool CanPicking(const Ref<ZoneCharacter>& zc) const;
    void ReleasePick();
    // Another window may have closed it. If the player has only looked at that one, the next skill is not for him.
    void OnPickingMenuHidden(const Ref<ZoneCharacter>& zc);
    // What has been done with the NPC is over. Others stay picked.
    void ReleasePickedNPC();
    // The character has a new plate, which shows whether it is picked, or the target.
    void MarkPlateOf(const ZoneCharacter& zc) const;
    // That character has died.
    void SetDeadPickingObj(const ZoneCharacter& zc);
    static Row<vanta::Picking> GetPickingDataByZC(const Ref<ZoneCharacter>& zc);
    static eAttackButtonType GetAttackButtonType(const Ref<ZoneCharacter>& zc);

    // Requests (ZonePlayerRequests.cpp).

    // False if it is not possible now.
    bool TryInteraction(Ref<ZoneCharacter> zcc, bool force, bool isNoLimitRange);
    // See ZoneManager.
    static bool IsTeleporting();
    // Ignored while another journey is awaited.
    void SendTeleport(eTeleportType type, int64_t targetValue);
    // The same, and whatever the player does by itself ends,
    void Depart(eTeleportType type, int64_t targetValue);
    // or goes on after the journey.
    void DepartForGoal(eTeleportType type, int64_t targetValue);
    // Asks first whether to pay for it.
    void OfferTeleport(const TeleportLinkData& link, eTeleportType type);
    // Asks first whether to pay for it; `onResult` runs on yes, and may be empty.
    void SendQuestTeleport(const QuestData& quest, std::function<void()> onResult);

    // The area (ZonePlayerArea.cpp).

    // May be null: the character is in none.
    Event<Row<AreaSettingData>> OnAreaChange;
    Row<AreaSettingData> GetAreaSettingData() const { return _pcAreaData; }
    // 0 outside of all areas.
    eAreaType PCAreaType() const;
    // The zone of the last area that had a name.
    int lastZoneId() const { return _lastZoneId; }
    // Finds out where the character is, and lets an NPC go that it has left behind. Call it in each frame: it does so
    // every two seconds, or with `forced` at once.
    void UpdatePCAreaType(bool forced);

    // The character's own affairs (ZonePlayerCharacter.cpp).

    int32_t Level() const;
    // The total experience that the level requires.
    int64_t LevelExp() const;
    void OnMyPCModelLoaded(ZoneCharacterPC& pc);
    void ClassChange(int32_t characterId);
    // What the server says that has changed about it. True if its stats may have changed.
    bool ApplyChangedInfo(const UserActorPacket& actor);
    void ShowSpawnEffect(bool isAppear);
    // Of eStatRefreshFlag.
    void RefreshStatFlag(eStatRefreshFlag flags);
    // The health below which potions are drunk by themselves.
    int32_t GetAutoUseMaxHP() const;
    void OnMyPCDead(const SC_DeadInfo& info);
    // If the character is still dead, and nothing asks the player yet where it shall return.
    void OfferResurrection();
    void ChangeCamera(int index);

    PlayerEquipment& Equipment() { return _equipment; }
    PlayerAlarms& Alarms() { return _alarms; }
    PlayerAutoPlay& AutoPlay() { return _autoPlay; }
    const PlayerAutoPlay& AutoPlay() const { return _autoPlay; }
    PlayerBattles& Battles() { return _battles; }
    const PlayerBattles& Battles() const { return _battles; }
    // Buffs of the character keep it from any of these.
    bool HasAbnormalFlag(eBuffConfig bits) const;
    RewardPopups& Rewards() { return _rewards; }

protected:
    void OnCreated() override;
    void OnFrame() override;

private:
    bool IsSkillForSelf(const PlayerCommand& cmd) const;
    // A skill for an enemy goes to the one whom the player wants attacked by now.
    void AimAtEnemy(PlayerCommand& cmd) const;
    // The character talks to it, or picks it up, right now.
    bool IsInteractingWith(const Ref<ZoneCharacter>& target) const;
    void OrderInteraction(Ref<ZoneCharacter> target, bool force, bool isNoLimitRange);
    // What the player has just touched in the world goes before whatever waits, but for a death, and a skill for the
    // character itself.
    void Overtake();
    // They would soon lead the character away again from whom the player wants. With a mode of automatic play on, that
    // one decides.
    void EndWalks();

    void UpdateFSM(float dt);
    bool IsTrans() const { return _fsm.Cur != _fsm.Next || _fsm.IsTrans(); }
    StateBase& State() const { return *_states[static_cast<size_t>(_fsm.Cur)]; }

    enum class SkillAttempt { Commanded, NotYet, Impossible };
    SkillAttempt TryPlayerSkill(int32_t skillId);
    SkillAttempt TrySkillOnEnemy(const SkillInfo& skill);
    bool IsForSelf(const SkillInfo& skill) const;
    // The player has touched a place or somebody else since, and that is still to come.
    bool WaitsForErrand(const SkillInfo& skill) const;
    // Nobody is fought any more, and once it is ready it would begin another fight by itself.
    bool IsOutdated(const SkillInfo& skill) const;
    void UpdateReservedSkill();
    void CheckReadySkill();
    bool UseSkill(int32_t skillId, const Ref<ZoneCharacter>& target);
    // It need not be the current enemy any more.
    void OnTargetRefused(const SkillRequests::Request& refused);
    // Breaks off the skill that is carried out.
    void CancelSkill();

    void ProcessCommandMoveInput();
    // Whatever came in the same moment as the end of the steering has taken the command to stop with it.
    bool RunsOnUnsteered() const;
    // Of keys and joystick together, in the world.
    Vector3 DirectionalInput() const;
    Routine coTouchMove(Vector3 destPos);
    // Steers the character to the place. False once it is there, or something else leads it.
    bool GoOnWithTouchMove(Vector3 destPos);

    void OnTargetChanged();
    void MoveTargetMark();
    void LoadTargetMark();
    Routine coLookAtTarget();
    void AddManualTarget(ZoneBattleCharacter& zcc, int& bestRank);

    bool SetPicking(Ref<ZoneCharacter> zc);
    void SetOverlapPicking();
    void ChangeTargetByPicking();
    // Skills that were chosen for it stay.
    void ForgetPick();
    void TouchGroundForOverlap();
    Routine CheckPickingTarget();
    Routine CheckDoubleTouch();

    void ChangePlayerArea();

    Ref<ZoneCharacterPC> _pc;
    bool _isPlayerReady = false;
    bool _isPlayerQuestReady = false;

    PlayerCommand _cmdNext;
    PlayerCommand _cmdCur;
    std::array<std::unique_ptr<StateBase>, 6> _states;
    FSMInfo<eState> _fsm;
    // By game time: from then on the server's reply to the last skill is not expected any more.
    double _skillReplyLimit = 0;
    SkillRequests _skillRequests;

    // The DirectionalInput of this frame, and of the last one.
    Vector3 _moveDir;
    Vector3 _moveDirPrev;
    // By game time: since when the player has led the character away from what he has touched.
    double _steeringStart = 0;
    bool _isTouchMoving = false;
    // The touch came during a skill: the character goes on attacking afterwards.
    bool _prevAttack = false;
    RoutineHandle _coTouchMove;
    // The mark where the player has touched the ground, as its ticket.
    int64_t _touchMoveEffectID = 0;
    Ref<PathDisplay> _pathDisplay;
    // By real time: until then the camera does not turn back by itself.
    double _recentCommandTime = 0;

    std::set<int32_t> _unReachableTargets;
    // Of the last search: their scores, by their zone ids.
    OrderedMap<int32_t, int> _canAttackTargetList;
    Ref<SceneObject> _objTargetMark;
    bool _isTargetMarkLoading = false;
    RoutineHandle _coLookAtTarget;

    ZCCRef _currentPickingZC;
    int _touchCount = 0;
    // By real time: until then a touch on the ground is the second one.
    double _secondTouchLimit = 0;
    RoutineHandle _coCheckPickingTarget;
    RoutineHandle _coCheckDoubleTouch;

    Row<AreaSettingData> _pcAreaData;
    int _lastAreaId = 0;
    int _lastZoneId = 0;
    float _updateAreaTimer = 0;

    MoveReporter _moveReporter;
    PlayerEquipment _equipment;
    PlayerAlarms _alarms{*this};
    PlayerAutoPlay _autoPlay{*this};
    PlayerTarget _target{_autoPlay};
    PlayerBattles _battles{*this};
    RewardPopups _rewards{*this};
};

}
