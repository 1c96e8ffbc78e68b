/*
 * Shows an NPC's title, head icon and, for those to be guarded in a daily mission, a health bar.
 * OnCreateInner sets the title, subscribes to quest target changes and runs CheckQuestIconTarget,
 * which later events for this character's row run again. That method switches both bar and icon,
 * so the two follow the same mission state. OnPushPoolInner drops both subscriptions before the
 * plate serves another character.
 */
#include "client/features/hud/nameplates/UINameplateNPC.h"

#include <utility>

#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/zone/LoaderNpcData.h"
#include "client/features/dungeon/DungeonContents.h"
#include "client/features/quests/QuestManager.h"
#include "client/player/ZonePlayer.h"
#include "client/ui/UIManager.h"
#include "client/zone/objects/ZoneCharacter.h"

namespace vanta {

REGISTER_KIND(UINameplateNPC, "UI/Nameplate/UINameplateNPC.prefab");

namespace {

// Rows of the icon table.
constexpr int MainQuestIcon = 8105;
constexpr int ClassChangeIcon = 8106;

}

void UINameplateNPC::CheckQuestIconTarget() {
    const DailyMissionInfo* mission = DungeonContents::CurrentMission();
    SetVisibleHPBar(mission && ZC() && mission->IsGuardTarget(CellOf(ZC()->CharacterData, &CharacterBase::Id)));
    int icon = mission ? 0 : FindHeadIcon();
    _imgIcon->Object().SetActive(icon > 0);
    // _iconId is the last sprite asked for. It is left alone when the icon is 0, so 8105, 0, 8105
    // loads once and then just shows the image again.
    if (icon > 0 && std::exchange(_iconId, icon) != icon) UIManager::Instance().LoadIconSpriteAsync(icon, _imgIcon);
}

void UINameplateNPC::SetVisibleHPBar(bool active) {
    SetActive("go_hp", active);
    // The old subscription goes first, so repeated calls leave one listener at most, and hiding
    // the bar leaves none.
    _hpChanges = {};
    if (!active || !ZC()) return;
    _hpChanges =
        ZC()->CharacterStatus.OnPCStatEvent.Subscribe(Guarded([this](const CharacterStatus&) { OnHPMPChange(); }));
    // The event reports later changes, so the present value is filled in here.
    OnHPMPChange();
}

void UINameplateNPC::Init() {
    UINameplateBase::Init();
    _title = Element<Label>("txt_title");
    _imgIcon = Element<Image>("img_icon");
    _hp = Element<Image>("img_hp");
    SetActive("img_picking", false);
    SetButtonClickHandler("img_icon", [this] {
        // Looked up at the touch, since the handler stays while the plate passes from one
        // character to the next.
        if (ZC()) ZonePlayer::Instance().Picking(ZC());
    });
}

void UINameplateNPC::OnCreateInner(ZoneCharacter& zc) {
    ClearDetailShowCondition();
    bool isScenery = zc.GetCharacterBaseType() == eCharacterBaseType::Enviornment;
    SetTitle(isScenery || !zc.CharacterData ? std::string() : Localization::Get(zc.CharacterData->ActorTitle.Value()));
    _questChanges = QuestManager::Instance().Targets().OnChanged.Subscribe(Guarded([this](int characterBaseId) {
        if (ZC() && ZC()->CompareTableId(characterBaseId)) CheckQuestIconTarget();
    }));
    CheckQuestIconTarget();
}

void UINameplateNPC::OnPushPoolInner() {
    _questChanges = {};
    SetVisibleHPBar(false);
}

int UINameplateNPC::FindHeadIcon() const {
    if (!ZC() || ZC()->GetCharacterBaseType() != eCharacterBaseType::NPC) return 0;
    int row = ZC()->CharacterData->Id;
    switch (QuestManager::Instance().Targets().CheckNPCIconQuestType(row)) {
        case eUIMarkerQuestType::Main:
            return MainQuestIcon;
        case eUIMarkerQuestType::ClassChange:
            return ClassChangeIcon;
        default:
            return CellOf(DataManager::Get<LoaderNpcData>().GetCharacterInteractionNpcData(row),
                          &NpcData::NpcHeadIcon1);
    }
}

void UINameplateNPC::SetTitle(std::string_view title) {
    _title->SetText(title);
    _title->Object().SetActive(!title.empty());
}

void UINameplateNPC::OnHPMPChange() {
    _hp->SetFill(ZC()->CharacterStatus.HPRate());
}

}
