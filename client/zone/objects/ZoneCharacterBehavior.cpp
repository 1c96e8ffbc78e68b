/*
 * Decides what a tap on an object of the zone does, and starts it. Init chooses the behavior from
 * the kind of object, and TrySelect runs it, so Init has to come first; before it, TrySelect
 * returns false. Talk goes down a chain in which the first match wins: a tutorial that targets the
 * character, a quest that concerns it now, the function of the NPC, and at last a quest on offer.
 * Shop, storage, guild places and pickup only send a request here, so true means that something
 * was started, not that it is done.
 */
#include "client/zone/objects/ZoneCharacterBehavior.h"

#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/quest/LoaderEventTask.h"
#include "client/data/loaders/zone/LoaderNpcData.h"
#include "client/data/loaders/zone/LoaderTeleportLinkData.h"
#include "client/features/losses/UIWidgetPKDrop.h"
#include "client/features/quests/QuestManager.h"
#include "client/features/shop/NpcShopContents.h"
#include "client/features/storage/StorageContents.h"
#include "client/features/tutorial/TutorialContents.h"
#include "client/net/NetworkManager.h"
#include "client/player/ZonePlayer.h"
#include "client/protocol/FieldObject.h"
#include "client/protocol/GuildPlace.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "client/zone/objects/ZoneCharacter.h"

namespace vanta {

void ZoneCharacterBehavior::Init(ZoneCharacter& zoneCharacter) {
    _zoneCharacter = &zoneCharacter;
    _curBehavior.reset();
    _tellOfSilence = UIBaseFunction::OncePerDoubleTap(
        [] { UIManager::Instance().ShowSystemMessageLocalized("SystemMessage_NothingToSay"); });
    // An object that fits neither test keeps the empty value from the reset above. CanInteraction
    // is then false, even if this component served an NPC before.
    if (zoneCharacter.IsDropObject())
        _curBehavior = BehaviorID::CollectableObject;
    else if (zoneCharacter.GetCharacterBaseType() == eCharacterBaseType::NPC)
        _curBehavior = BehaviorID::OpenDialog;
}

bool ZoneCharacterBehavior::IsOpenDialog() {
    QuestManager* quests = QuestManager::Existing();
    return quests && quests->Talk().GetCurrentTalkPortrait() != 0;
}

bool ZoneCharacterBehavior::TrySelect() {
    // Past this line the behavior has a value, and whatever is not CollectableObject is taken for
    // OpenDialog. A new BehaviorID would need a case of its own below.
    if (!_zoneCharacter || !_curBehavior) return false;
    return _curBehavior == BehaviorID::CollectableObject ? Collect() : OpenDialog();
}

// A drop with zone id -57 is asked for as 57. Nothing is removed here; true only says that the
// request went out.
bool ZoneCharacterBehavior::Collect() const {
    // What lies there has the negative of its id on the server, so that it never has that of a character.
    NetworkManager::Instance().Send(CS_PickupItem{-_zoneCharacter->zId});
    return true;
}

bool ZoneCharacterBehavior::OpenDialog() const {
    const CharacterBase& character = *_zoneCharacter->CharacterData;
    TutorialContents& tutorials = TutorialContents::Instance();
    // The tutorial's answer is final: even if it is false, neither quests nor the NPC's own
    // function are tried.
    if (tutorials.hasTutorialTarget(character.Id)) return tutorials.Screens().OnTalk(character.Id);
    QuestTalk& talk = QuestManager::Instance().Talk();
    // Without a quest that concerns it now, it does what it does for everybody.
    if (talk.TryGetCurrentQuest(character)) return talk.OnTalk(character.Id);
    // Holds back only what follows. Tutorial and quest talk have returned by now and do not depend
    // on it.
    if (!UIManager::CanOpenScreenUI()) return false;
    switch (_zoneCharacter->npcFuncType) {
        case eNpcFuncType::InGameShop:
            OpenShop();
            return true;
        case eNpcFuncType::InGameStorage:
            StorageContents::Instance().ReqStorageInfo();
            return true;
        case eNpcFuncType::RestoreNpc:
            UIManager::Instance().ShowUI<UIWidgetPKDrop>(nullptr);
            return true;
        case eNpcFuncType::TeleportNPC:
            OfferTeleport();
            return true;
        case eNpcFuncType::GuildTeleportNPC:
            AskForGuildPlace();
            return true;
        default:
            // Automatic play comes by without a question.
            if (!ZonePlayer::Instance().AutoPlay().HasAutoPlay()) AcceptOffer();
            // Also false when AcceptOffer has just accepted a quest, so a caller can't take it to
            // mean that nothing happened.
            return false;
    }
}

void ZoneCharacterBehavior::AcceptOffer() const {
    QuestManager& quests = QuestManager::Instance();
    InstanceQuest::Ptr offered = quests.Talk().FindOfferedQuest(*_zoneCharacter->CharacterData);
    if (!offered) return _tellOfSilence();
    quests.Accept(*offered);
}

void ZoneCharacterBehavior::OpenShop() const {
    Row<NpcData> npc =
        DataManager::Get<LoaderNpcData>().GetCharacterInteractionNpcData(_zoneCharacter->CharacterData->Id);
    // The row is found by the table id of the character, while the request names this one object
    // by its zone id.
    NpcShopContents::Instance().ReqNpcShopInfo(_zoneCharacter->zId, CellOf(npc, &NpcData::NpcFuncTypeValue));
}

void ZoneCharacterBehavior::AskForGuildPlace() const {
    // Automatic play is cleared before the request goes out. Without a player that step is
    // skipped, and the request is sent all the same.
    if (ZonePlayer* player = ZonePlayer::Existing()) player->AutoPlay().ClearAutoPlay(false, true, true);
    Row<NpcData> npc =
        DataManager::Get<LoaderNpcData>().GetCharacterInteractionNpcData(_zoneCharacter->CharacterData->Id);
    NetworkManager::Instance().Send(CS_GuildPlaceTeleportInfo{CellOf(npc, &NpcData::TeleportLinkGroupID)});
}

void ZoneCharacterBehavior::OfferTeleport() const {
    constexpr int FirstLink = 1;
    const auto& npcs = DataManager::Get<LoaderNpcData>();
    Row<NpcData> npc = npcs.GetCharacterInteractionNpcData(_zoneCharacter->CharacterData->Id);
    Row<TeleportLinkData> link = npc ? npcs.GetNPCTeleportLinkData(npc->Id, FirstLink) : nullptr;
    ZonePlayer* player = ZonePlayer::Existing();
    // If the NPC's row, its first link or the player is missing, nothing is offered, though
    // OpenDialog still returns true.
    if (link && player) player->OfferTeleport(*link, eTeleportType::Fixed);
}

}
