/*
 * Keeps the current stage of the arena and tells from it whether a round is being played and how
 * long the wait lasts. SetRound stores the record of the stage and the state together and raises
 * OnChanged last, so listeners find both up to date. IsArenaPlaying joins that state with the zone
 * the player is in, and RefreshInfoChangedUserFlag applies the result to the players around.
 */
#include "client/features/arena/ArenaContents.h"

#include "client/core/text/Localization.h"
#include "client/core/util/ServerTime.h"
#include "client/data/records/Zone.h"
#include "client/features/hud/nameplates/UINameplateBase.h"
#include "client/startup/scenes/SceneLoader.h"
#include "client/ui/ClientConst.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "client/zone/objects/ZoneBattleCharacter.h"
#include "client/zone/objects/ZoneObjectManager.h"

namespace vanta {
namespace {

const ContentsManager::Registered<ArenaContents> arenaContents;

constexpr int EntryFee = 1000;
// Gates of the arena's zones.
constexpr int EntranceGate = 2;
constexpr int RoundGate = 3;

std::unique_ptr<ArenaRoundStepBase> MakeRound(eArenaStage stage) {
    switch (stage) {
        case eArenaStage::Waiting:
            // The base record stands for Waiting, which is the default stage of its constructor.
            return std::make_unique<ArenaRoundStepBase>();
        case eArenaStage::BattleFlag:
            return std::make_unique<ArenaRoundStepBattleFlag>();
        case eArenaStage::DefeatMonster:
            return std::make_unique<ArenaRoundStepDefeatMonster>();
        case eArenaStage::KillCountMission:
            return std::make_unique<ArenaRoundStepKillCountMission>();
        case eArenaStage::DeathMatch:
            return std::make_unique<ArenaRoundStepDeathMatch>();
        default:
            // SetRound takes null as the end of the event.
            return nullptr;
    }
}

bool IsInArena() {
    Row<ZoneSettingData> zone = SceneLoader::Instance().loadZoneSettingData();
    // Relies on the order of eZoneType: whatever lies between these two values counts as the
    // arena, the waiting room included. There may be no zone row, and then the answer is no.
    return zone && zone->ZoneType >= eZoneType::ArenaWaitRoom && zone->ZoneType <= eZoneType::ArenaFourthRound;
}

}

void ArenaContents::SetRound(eArenaStage stage, DateTime endTime) {
    std::unique_ptr<ArenaRoundStepBase> round = MakeRound(stage);
    // Taken before the record is moved into the array. Moving the unique_ptr leaves the record
    // where it is, so the pointer stays valid until the same stage is set again, and by then it
    // points to the new record.
    _currentRound = round.get();
    if (round) {
        _state = stage == eArenaStage::Waiting ? eArenaState::Waiting : eArenaState::Playing;
        round->EndTime = endTime;
        // Only stages that MakeRound knows come here, so a value such as Max is never used as an
        // index.
        _roundInfos[static_cast<size_t>(stage)] = std::move(round);
    } else {
        _state = eArenaState::None;
    }
    OnChanged();
}

bool ArenaContents::IsArenaPlaying() {
    const ArenaContents* arena = Existing();
    // Both are needed: a round may be running while the player is in a zone outside the arena.
    // Existing may give null, which means that nothing is being played.
    return arena && arena->_state == eArenaState::Playing && IsInArena();
}

void ArenaContents::RefreshInfoChangedUserFlag() {
    bool isPlaying = IsArenaPlaying();
    for (const auto& [zid, character] : ZoneObjectManager::Instance().BattleCharacterDictionary()) {
        if (!character->IsPC()) continue;
        // A character may have no nameplate.
        if (character->Nameplate) character->Nameplate->RefreshName();
        character->Loco.SetAuth(EntranceGate, true);
        // The entrance stays open to players, while the gate to the round is closed to them as
        // long as one is being played.
        character->Loco.SetAuth(RoundGate, !isPlaying);
    }
}

void ArenaContents::SendArenaJoin() {
    PopupCurrencyParam popup;
    popup.title = "UI_Arena_popupIn_Title";
    popup.body = Localization::Format("UI_Arena_popupIn_Dese", 1, EntryFee);
    popup.yes = "UI_Arena_popupIn_Ok";
    popup.no = "UI_Arena_popupIn_Cancel";
    popup.currencyItemId = ClientConst::GOLD_ITEMID;
    popup.currencyInfo = "입장 비용";
    // The same constant as in the text above, so that the sum the player reads and the amount
    // agree.
    popup.amount = EntryFee;
    UIManager::Instance().ShowPopup(popup);
}

void ArenaContents::SendArenaLeave() {
    UIManager::Instance().ShowPopup(PopupYesNoParam{.title = "UI_Arena_popupOut_Title",
                                                    .body = "UI_Arena_popupOut_Dese",
                                                    .yes = "UI_Arena_popupOut_Ok",
                                                    .no = "UI_Arena_popupOut_Cancel"});
}

std::string ArenaContents::GetWaitingString() {
    return UIUtil::ParseColorTag(Localization::Get("인원:여유"), Color::FromBytes(0x92, 0xD0, 0x50));
}

std::string ArenaContents::GetWaitingTimeString() const {
    // In the Waiting state _currentRound is not null, since SetRound sets the two together. This
    // check therefore has to come before the pointer is used.
    if (_state != eArenaState::Waiting) return "";
    double left = (_currentRound->EndTime - TroskUtil::ServerTime()).TotalSeconds();
    return left > 0 ? UIUtil::GetTimeString2(left) : "";
}

}
