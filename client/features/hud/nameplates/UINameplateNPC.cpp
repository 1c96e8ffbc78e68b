#include "client/features/hud/nameplates/UINameplateNPC.h"

#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/zone/LoaderNpcData.h"
#include "client/player/ZonePlayer.h"
#include "client/ui/UIManager.h"
#include "client/zone/objects/ZoneCharacter.h"

namespace vanta {

REGISTER_KIND(UINameplateNPC, "UI/Nameplate/UINameplateNPC.prefab");

void UINameplateNPC::CheckQuestIconTarget() {
    _imgIcon->Object().SetActive(false);
    SetVisibleHPBar(false);
    if (!ZC() || ZC()->GetCharacterBaseType() != eCharacterBaseType::NPC) return;
    // TODO(DungeonContents): in the zone of a daily dungeon it has no icon, but its health if the mission is to guard
    // it. The status of an NPC has no maximum yet.
    // TODO(QuestManager): the target of a main quest has icon 8105, else that of a change of the class 8106.
    // TODO(TutorialContents): its target has 8105 if a quest asks for it, too, but no main quest.
    Row<NpcData> row = DataManager::Get<LoaderNpcData>().GetCharacterInteractionNpcData(ZC()->CharacterData->Id);
    int icon = CellOf(row, &NpcData::NpcHeadIcon1);
    if (icon <= 0) return;
    _imgIcon->Object().SetActive(true);
    UIManager::Instance().LoadIconSpriteAsync(icon, _imgIcon);
}

void UINameplateNPC::SetVisibleHPBar(bool active) {
    SetActive("go_hp", active);
    _hpChanges = {};
    if (!active || !ZC()) return;
    _hpChanges = ZC()->CharacterStatus.OnPCStatEvent.Subscribe([this](const CharacterStatus&) { OnHPMPChange(); });
    OnHPMPChange();
}

void UINameplateNPC::Init() {
    UINameplateBase::Init();
    _title = Element<Label>("txt_title");
    _imgIcon = Element<Image>("img_icon");
    _hp = Element<Image>("img_hp");
    SetActive("img_picking", false);
    SetButtonClickHandler("img_icon", [this] {
        if (ZC()) ZonePlayer::Instance().Picking(ZC());
    });
}

void UINameplateNPC::OnCreateInner(ZoneCharacter& zc) {
    ClearDetailShowCondition();
    bool isScenery = zc.GetCharacterBaseType() == eCharacterBaseType::Enviornment;
    SetTitle(isScenery || !zc.CharacterData ? std::string() : Localization::Get(zc.CharacterData->ActorTitle.Value()));
    // TODO(QuestManager): until the NPC leaves, a new quest and a changed state call CheckQuestIconTarget.
    // TODO(TutorialContents): so do a new tutorial and its next stage.
    CheckQuestIconTarget();
}

void UINameplateNPC::SetTitle(std::string_view title) {
    _title->SetText(title);
    _title->Object().SetActive(!title.empty());
}

void UINameplateNPC::OnHPMPChange() {
    _hp->SetFill(ZC()->CharacterStatus.HPRate());
}

}
