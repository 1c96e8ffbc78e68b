// What the player asks of the server.

#include <utility>

#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/zone/LoaderTeleportLinkData.h"
#include "client/data/records/Quest.h"
#include "client/features/quests/QuestManager.h"
#include "client/player/TeleportPopup.h"
#include "client/player/ZonePlayer.h"
#include "client/protocol/Teleport.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "client/zone/ZoneManager.h"
#include "client/zone/objects/ZoneCharacterPC.h"

namespace vanta {

// False means that looting is blocked at the moment. True does not promise an interaction: without
// a character of its own the player commands nothing and still gets true.
bool ZonePlayer::TryInteraction(Ref<ZoneCharacter> zcc, bool force, bool isNoLimitRange) {
    if (!_pc) return true;
    if (zcc && zcc->IsDropObject() && HasAbnormalFlag(eBuffConfig::ItemLoot)) {
        UIManager::Instance().ShowSystemMessageLocalized("SystemMessage_Abnormal_Disable");
        return false;
    }
    CommandInteraction(zcc, force, isNoLimitRange);
    return true;
}

bool ZonePlayer::IsTeleporting() {
    ZoneManager* zone = ZoneManager::Existing();
    return zone && zone->IsTeleporting();
}

// Asks neither whether the player may leave nor what runs by itself. Depart and DepartForGoal
// settle both before they call it.
void ZonePlayer::SendTeleport(eTeleportType type, int64_t targetValue) {
    ZoneManager::Instance().Depart(CS_Teleport{type, targetValue}, type == eTeleportType::DungeonDie);
}

void ZonePlayer::Depart(eTeleportType type, int64_t targetValue) {
    // Tested before anything is cleared, so a journey that is not allowed leaves automatic play
    // and the automatic quest as they were.
    if (!ZoneManager::Instance().MayDepart()) return;
    _autoPlay.ClearAutoPlay(false, true, true);
    QuestManager::Instance().SetAutoQuest(nullptr);
    SendTeleport(type, targetValue);
}

void ZonePlayer::DepartForGoal(eTeleportType type, int64_t targetValue) {
    ZoneManager& zone = ZoneManager::Instance();
    if (!zone.MayDepart()) return;
    // Unlike Depart, this journey serves what is under way, so automatic play is paused and not
    // cleared.
    Switch::Hold pause = _autoPlay.PauseAutoPlay();
    SendTeleport(type, targetValue);
    // The hold is handed over because it would otherwise end with this call, before the arrival.
    zone.KeepUntilArrival(std::move(pause));
}

void ZonePlayer::OfferTeleport(const TeleportLinkData& link, eTeleportType type) {
    PopupCurrencyParam popup = TeleportPopup(link);
    popup.body = Localization::Format("UI_Featured_WorldMap_Teleport", UIUtil::ToAreaFullName(link));
    // The id is copied, since the link is only a reference and the answer to the popup comes
    // later.
    popup.onYes = Guarded([this, type, linkId = link.Id] { Depart(type, linkId); });
    UIManager::Instance().ShowPopup(std::move(popup));
}

void ZonePlayer::SendQuestTeleport(const QuestData& quest, std::function<void()> onResult) {
    Row<TeleportLinkData> link = DataManager::Get<LoaderTeleportLinkData>().GetTeleportLinkData(quest.MoveTeleportId);
    // Without a link there is no popup, and onResult is not called either.
    if (!link) return;
    PopupCurrencyParam popup = TeleportPopup(*link);
    popup.body = "UI_Teleport_PopUp_TeleportNotice_Quest_Desc";
    popup.onYes = Guarded([this, onResult, questId = quest.QuestId] {
        // Runs before DepartForGoal asks whether the player may leave. It therefore tells that the
        // player has agreed, not that the journey has begun.
        if (onResult) onResult();
        DepartForGoal(eTeleportType::Quest, questId);
    });
    UIManager::Instance().ShowPopup(std::move(popup));
}

}
