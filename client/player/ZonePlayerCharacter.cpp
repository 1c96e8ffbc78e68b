// What happens to the player's character itself.

#include "client/combat/SkillInfoManager.h"
#include "client/combat/StatUtil.h"
#include "client/core/Client.h"
#include "client/core/Neighbours.h"
#include "client/core/text/PlainText.h"
#include "client/core/util/BitFlag.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/character/LoaderCharacterExp.h"
#include "client/features/character/StatEquipStruct.h"
#include "client/features/dungeon/DungeonContents.h"
#include "client/features/guild/GuildManager.h"
#include "client/features/hud/UIDeadInformation.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/features/party/PartyManager.h"
#include "client/features/quests/UIScreenQuestTalkPortrait.h"
#include "client/features/skills/UIClassUpPopup.h"
#include "client/features/tutorial/TutorialContents.h"
#include "client/net/NetworkManager.h"
#include "client/platform/options/VantaOptions.h"
#include "client/player/ZonePlayer.h"
#include "client/player/camera/CameraManager.h"
#include "client/protocol/Actor.h"
#include "client/protocol/Battle.h"
#include "client/ui/UIManager.h"
#include "client/ui/UINeighbours.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "client/zone/visual/BattleCharacterModel.h"
#include "client/zone/visual/EffectManager.h"

namespace vanta {

int32_t ZonePlayer::Level() const {
    return _pc ? _pc->Level() : 1;
}

// Without a character Level() gives 1, so the table is still asked for a level that exists.
int64_t ZonePlayer::LevelExp() const {
    constexpr int32_t LevelGroup = 1;
    return DataManager::Get<LoaderCharacterExp>().GetLevelExp(LevelGroup, Level());
}

// The camera's container is put at the height and place of the head once, when the model is there.
// Without a model or a head bone it stays where it was.
void ZonePlayer::OnMyPCModelLoaded(ZoneCharacterPC& pc) {
    pc.ResetStatusInstance();
    // It may have other actions.
    pc.onCanUseChanged(pc.IsControllable());
    Ref<SceneObject> head = pc.BattleModel() ? pc.BattleModel()->FindBone(eCacheBoneType::Head) : nullptr;
    if (head) pc.GetCameraObjectContainer()->SetPosition(head->Position());
}

// Nothing follows unless the character has really taken on the new class: neither the notice about
// its stats, nor the effect, nor the popup. The selected character of the account gets the new
// table id as well, so that both agree.
void ZonePlayer::ClassChange(int32_t characterId) {
    if (!_pc || !_pc->ClassChange(characterId)) return;
    StatUtil::NotifyChanges(_pc->CharacterStatus);
    if (ProfilePacket* profile = Client::Account().CurrentSelectCharacter()) profile->_tableId = characterId;
    ShowSpawnEffect(true);
    // Read after the change, so it is the new class. The popup may have to wait in the queue, and
    // the character may be gone by then; that is why the lambdas hold the class by value and not
    // the character.
    eCharacterClass newClass = _pc->CharacterData->CharacterClass;
    UIManager::Instance().AddShowQueue<UIClassUpPopup>([newClass] {
        UIManager::Instance().ShowUI<UIClassUpPopup>([newClass](UIClassUpPopup& popup) { popup.SetData(newClass); });
    });
}

// The packet carries only what has changed: a field counts only if its bit in the flag is set, and
// the others are left unread. The result covers the propensity grade alone. A change of class does
// not make it true, because ClassChange gives notice of the stats itself.
bool ZonePlayer::ApplyChangedInfo(const UserActorPacket& actor) {
    auto has = [&](eUserActorDirtyFlag flag) { return BitFlag::Is(actor.flag, flag); };
    if (has(eUserActorDirtyFlag::BattleState)) _battles.SetBattleState(actor.battleState == eBattleState::Battle);
    if (has(eUserActorDirtyFlag::ChangeClass)) ClassChange(actor.changedCharTableId);
    if (has(eUserActorDirtyFlag::Guild)) GuildManager::Instance().UpdateMyGuild(actor.guildInfo);
    return has(eUserActorDirtyFlag::PropensityGrade);
}

void ZonePlayer::ShowSpawnEffect(bool isAppear) {
    if (_pc) _pc->ShowSpawnEffect(isAppear);
}

// Several flags may come in one call, so each bit is tested on its own. Without a character the
// cooldowns are not refreshed either.
void ZonePlayer::RefreshStatFlag(eStatRefreshFlag flags) {
    if (!_pc) return;
    if (BitFlag::Is(flags, eStatRefreshFlag::MoveSpeed)) _pc->RefreshMoveSpeed();
    if (BitFlag::Is(flags, eStatRefreshFlag::CoolTime)) {
        SkillInfoManager::Instance().RefreshCoolTime(SkillInfoManager::CoolTimeRate());
    }
}

bool ZonePlayer::HasAbnormalFlag(eBuffConfig bits) const {
    return _pc && _pc->seControl.IsRestriction(bits);
}

// Without a character this is 0. The whole maximum is the limit only when the player has the
// option for PvP on and is in such a fight; then any loss of health is below it. Otherwise it is
// the percentage set for the kind of potion in use: of 12000 health at 70 percent, 12000 * 70 /
// 100 = 8400.
int32_t ZonePlayer::GetAutoUseMaxHP() const {
    const Setting_ControlOptions& options = VantaOptions::control;
    int64_t maxHP = _pc ? _pc->CharacterStatus.MaxHP() : 0;
    if (!options.UseAutoHPPvP || !_battles.IsPvPState()) {
        // The product is formed before the division, and in 64 bits: 40000000 health at 60 percent
        // passes through 2400000000, which 32 bits with a sign cannot hold.
        maxHP *= options.UseSmallHPPotion ? options.AutoSmallHPPotionRate : options.AutoMiddleHPPotionRate;
        maxHP /= 100;
    }
    return static_cast<int32_t>(maxHP);
}

// First the character dies and automatic play ends, then the death is commanded and the windows
// are closed. What comes next depends on where the player is: in the tutorial the return is
// requested at once, a daily dungeon goes on by itself, and elsewhere the screen for the dead
// opens.
void ZonePlayer::OnMyPCDead(const SC_DeadInfo& info) {
    // The result that has killed it may have been lost.
    if (_pc) _pc->Die();
    if (!info.attackerName.Empty()) _battles.MurdererName = PlainText(info.attackerName);
    _autoPlay.ClearAutoPlay(false, true, true);
    // Asked once, before the tutorial hears of the death, so that whatever it does then cannot
    // change which way is taken below.
    bool isTaught = !TutorialContents::IsCompletedTutorial();
    if (isTaught) TutorialContents::Instance().OnPlayerDead();
    CommandDead();
    // They would stay.
    GamePets::Get().CloseDraws();
    UIManager::Instance().CloseUI<UIScreenQuestTalkPortrait>();
    UIManager::Instance().CloseScreenAndWidgetAndPopup();
    UIManager::Instance().ShowHUD(false, true);
    PartyManager::Instance().RejectRequestAll();
    if (isTaught) {
        // The character returns at once. Without a reply the player has to ask for it.
        resurrection = NetworkManager::Instance().Send(CS_Resurrection());
        return;
    }
    // A daily dungeon has its own result.
    if (DungeonContents::CurrentMission()) return;
    // The screen is created later, when the packet may no longer exist, so the lambda keeps a copy
    // of it.
    UIManager::Instance().CreateUIAsync<UIDeadInformation>(
        [info](UIDeadInformation& screen) { screen.UpdateUI(info); });
}

// No packet about the death is at hand here, so the screen is opened with Offer and not with
// UpdateUI.
void ZonePlayer::OfferResurrection() {
    if (!_pc || !_pc->Dead()) return;
    UIManager::Instance().CreateUIAsync<UIDeadInformation>([](UIDeadInformation& screen) { screen.Offer(); });
}

// An index that names no view is ignored: with three views 0 to 2 pass, while -1 and 3 do nothing.
// The cast relies on the values of the enum running from 0 without gaps.
void ZonePlayer::ChangeCamera(int index) {
    CameraManager* camera = CameraManager::Existing();
    bool exists = index >= 0 && index < std::ssize(EnumValues<eCamaraViewType>());
    if (camera && exists) camera->ChangeCamera(static_cast<eCamaraViewType>(index), false);
}

namespace {

// Answers questions about the player for code that knows only GamePlayer. It keeps no character of
// its own but looks it up in each call, as zones and characters come and go while this object
// stays. Where there is none, the answers are plain defaults such as null, false, 0 or an empty
// text.
class PlayerOfZone : public GamePlayer {
public:
    CharacterInfo* Character() override {
        Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
        // This points into the character itself, so it must not be kept beyond the character's
        // life.
        return pc ? &pc->CharacterInfo : nullptr;
    }
    bool IsInZone() override { return ZonePlayer::IsExistInstance(); }
    bool IsMe(int32_t zId) override { return ZonePlayer::FindPC() && ZonePlayer::FindPC()->zId == zId; }
    eCharacterClass CharacterClass() override {
        Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
        return pc ? pc->CharacterData->CharacterClass : eCharacterClass::None;
    }
    // 0 is only for outside of zones. In a zone that has no character yet, it is the experience of
    // level 1.
    int64_t LevelExp() override { return IsInZone() ? ZonePlayer::Instance().LevelExp() : 0; }
    bool IsDead() override { return ZonePlayer::FindPC() && ZonePlayer::FindPC()->Dead(); }
    // Moving, chasing, using a skill and interacting count. A state that is only due in the next
    // frame does not count yet.
    bool IsActing() override {
        using enum ZonePlayer::eState;
        ZonePlayer* player = ZonePlayer::Existing();
        return player && player->currentState() != Idle && player->currentState() != Dead;
    }
    eEquipSetType EquipSet() override {
        InventoryManager* bag = InventoryManager::Existing();
        return bag ? bag->equipSet() : eEquipSetType::Set_1;
    }
    std::string StatText(eStatType stat) override {
        Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
        return pc ? StatEquipStruct::AppendValue(stat, pc->CharacterStatus.GetStatValue(stat)) : std::string();
    }
    bool IsAutoBattle() override {
        ZonePlayer* player = ZonePlayer::Existing();
        return player && player->AutoPlay().IsBattleAutoPlay();
    }
    int TopLevel() override { return PlayerInfo::Instance().TopLevel; }
    void StopPCAction() override {
        if (ZonePlayer* player = ZonePlayer::Existing()) player->StopPCAction();
    }
    void PlayEffect(int effectId) override { EffectManager::Instance().PlayCEOnAdd(effectId, ZonePlayer::FindPC()); }
    // The camera manager may exist before its camera does, so both are checked.
    Ref<SceneObject> View() override {
        CameraManager* camera = CameraManager::Existing();
        return camera && camera->cam ? &camera->cam->Object() : nullptr;
    }
};

// It lives as long as the program and not as long as a zone, hence the lookups in each method
// above.
const GamePlayer::Provided<PlayerOfZone> playerOfZone;

}

}
