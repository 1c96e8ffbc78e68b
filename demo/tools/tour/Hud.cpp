// The HUD at a glance: who is near, a fight, the attack pad, the words over a hit, little health and death; then the
// village and the menu.

#include "client/data/DataManager.h"
#include "client/data/loaders/presentation/LoaderCombatFloatingData.h"
#include "client/features/hud/UIAttackButton.h"
#include "client/features/hud/UIDeadInformation.h"
#include "client/features/hud/nameplates/UIDamageTextBase.h"
#include "client/player/ZonePlayer.h"
#include "client/protocol/Battle.h"
#include "client/ui/UIManager.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "demo/server/Health.h"
#include "demo/server/Player.h"
#include "demo/server/Zone.h"
#include "demo/tools/tour/Tour.h"

namespace vanta {
namespace {

void FindAndFight(Guide& guide) {
    guide.Push("btnSearch");
    guide.Reach("search", 1);
    guide.Push("root");
    guide.Push("btn_attack");
    guide.Reach("fight", 2);
    guide.Push("btnClear");
    guide.Push("tapSearch");
    ZonePlayer::Instance().StopPCAction();
    ZonePlayer::Instance().ReleaseTarget(nullptr);
}

void ShowPad(Guide& guide) {
    Ref<UIAttackButton> pad = UIManager::Instance().GetActiveUI<UIAttackButton>();
    pad->SetAttackButtonMode(eAttackButtonType::Botanize);
    guide.Reach("pick-up");
    pad->SetAttackButtonMode(eAttackButtonType::Talk);
    guide.Reach("talk");
    pad->SetAttackButtonMode(eAttackButtonType::None);
    ZonePlayer::Instance().Target().OnAutoEvent(PlayerTarget::eAutoState::Attack);
    pad->SetAutoUIState(eAutoPlayType::BattleAround);
    pad->RefreshCounterBtn(ZonePlayer::Instance().PC()->zId);
    guide.Reach("by-itself", 0.6);
    ZonePlayer::Instance().Target().OnAutoEvent(PlayerTarget::eAutoState::None);
    pad->SetAutoUIState(eAutoPlayType::None);
}

void ShowHits(Guide& guide) {
    using enum eCombatFloatingCondition;
    for (eCombatFloatingCondition condition : {Maximum, Critical, Double, Miss}) {
        UIDamageTextBase::Show(condition, ZonePlayer::Instance().PC());
        guide.Reach(EnumName(condition), 0.2);
        guide.Wait(0.8);
    }
}

// The game shows them nowhere.
template <class Word>
void ShowOtherHit(Guide& guide, std::string_view stage) {
    UIManager& windows = UIManager::Instance();
    windows.PopPoolObjectAsync<Word>({.parent = windows.GetBillboardCanvas()}, [](Word& word) {
        const auto& places = DataManager::Get<LoaderCombatFloatingData>();
        word.SetPosition(places.GetCombatFloatingData(eCombatFloatingCondition::Maximum));
        word.SetTarget(ZonePlayer::Instance().PC());
    });
    guide.Reach(stage, 0.2);
    guide.Wait(0.8);
}

void Die(Guide& guide) {
    demo::Player& me = guide.ServerPlayer();
    demo::Zone& zone = me.CurrentZone();
    demo::Actor& body = me.Body();
    int32_t whole = ZonePlayer::Instance().PC()->CharacterStatus.MaxHP();
    // It does not recover meanwhile.
    body.nextRecovery = guide.server.now + TimeSpan::FromHours(1);
    for (int percent : {25, 15, 5, 0}) {
        demo::ChangeHealth(zone, body, whole * percent / 100 - body.HP, 0, body.zId);
        guide.Reach(Format("health-{0}", percent), 0.5);
    }
    guide.Await("btn_respawn");
    guide.Reach("dead", 1);
    // Only other players take items.
    SC_DeadInfo info{.attackerName = "Monster_Wolf", .buffIdByDead = 1, .dropExp = -150};
    for (int32_t item : {121, 401, 201, 302, 501}) info.dropItemIds.push_back({.itemId = item, .count = 1});
    UIManager::Instance().GetActiveUI<UIDeadInformation>()->UpdateUI(info);
    guide.Reach("losses", 3);
    guide.Push("btn_help");
    guide.Reach("help", 0.5);
    guide.Push("btn_yes");
    guide.Push("btn_respawn");
    guide.Await("btn_attack");
    guide.Reach("village", 3);
    guide.Push("btn_menu_Menu");
    guide.Reach("menu", 0.5);
}

const Tour hud(
    "hud",
    [](Guide& guide) {
        FindAndFight(guide);
        ShowPad(guide);
        ShowHits(guide);
        ShowOtherHit<UIDamageTextDamage>(guide, "damage");
        ShowOtherHit<UIDamageTextFail>(guide, "no-effect");
        Die(guide);
    },
    Tour::Begin::InZone, "fighters");

}
}
