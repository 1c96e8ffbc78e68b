/*
 * Shows one relation of the guild and turns its buttons into guild actions. UpdateItemData copies
 * the entry, and the relation type in that copy decides the icons, the visible buttons and which
 * action is sent. A character can be searched for, a request for an alliance is answered in a
 * popup, and the other relations can only be removed, by the guild's master.
 */
#include "client/features/guild/tabs/UICardGuildEnemy.h"

#include "client/core/text/Localization.h"
#include "client/core/text/PlainText.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/character/LoaderClassData.h"
#include "client/data/loaders/guild/LoaderGuildCrest.h"
#include "client/features/guild/GuildManager.h"
#include "client/features/party/PartyManager.h"
#include "client/ui/UIManager.h"
#include "client/ui/widgets/DynamicIcon.h"

namespace vanta {

REGISTER_KIND(UICardGuildEnemy, "UI/Guild/UICardGuildEnemy.prefab");

namespace {

// The type decides under which parameter the name travels: as a character's for Enermy, as a
// guild's for all others. The id goes out as GuildId in both cases.
void ActOnRelation(eGuildActionType action, const GuildRelationPacket& relation) {
    bool isCharacter = relation.relationType == static_cast<int32_t>(eGuildRelationType::Enermy);
    eGuildParamType name = isCharacter ? eGuildParamType::TargetCharName : eGuildParamType::GuildName;
    GuildManager::SendGuildAction(action, {{.type = name, .strValue = relation.targetName},
                                           {.type = eGuildParamType::GuildId, .value = relation.targetId}});
}

}

void UICardGuildEnemy::Init() {
    SetButtonClickHandler("btn_remove", [this] { OnBtnRemove(); });
    SetButtonClickHandler("btn_move", [this] { OnBtnMove(); });
    SetButtonClickHandler("btn_more", [this] { OnBtnMore(); });
}

void UICardGuildEnemy::UpdateItemData(const ListData& data) {
    Object().SetActive(static_cast<bool>(data));
    // Has to come before the entry is read, as an empty one has no packet to copy.
    if (!data) return;
    _relation = *data.Get<GuildRelationPacket>();
    bool isCharacter = Type() == eGuildRelationType::Enermy;
    bool isRequest = Type() == eGuildRelationType::AllianceAccept;
    // One field with two meanings: a class id if the target is a character, a crest id if it is a
    // guild. The icon that does not apply is given 0, so that a reused row does not keep the
    // picture of its previous entry.
    int32_t picture = _relation.targetCrestClassId;
    Element<DynamicIcon>("img_class_icon")
        ->ShowIcon(isCharacter ? DataManager::Get<LoaderClassData>().GetClassSymbolId(picture) : 0);
    Element<DynamicIcon>("img_guild_crest")
        ->ShowIcon(isCharacter ? 0 : DataManager::Get<LoaderGuildCrest>().GetIconId(picture));
    SetActive("obj_guild_icon_hostile", Type() == eGuildRelationType::Hostile);
    SetActive("obj_guild_icon_alliance", Type() == eGuildRelationType::Alliance || isRequest);
    SetText("txt_name", PlainText(_relation.targetName));
    SetActive("btn_move", isCharacter);
    // A request is not a relation yet, so it offers the popup in place of removal.
    SetActive("btn_remove", !isRequest && GuildManager::Instance().AmI_Master());
    SetActive("btn_more", isRequest);
}

void UICardGuildEnemy::OnBtnRemove() const {
    switch (Type()) {
        case eGuildRelationType::Alliance:
            return ActOnRelation(eGuildActionType::RemoveAlliance, _relation);
        case eGuildRelationType::Hostile:
            return ActOnRelation(eGuildActionType::RemoveHostile, _relation);
        // Here this means a character, since requests do not show the remove button.
        default:
            return ActOnRelation(eGuildActionType::RemoveEnermy, _relation);
    }
}

void UICardGuildEnemy::OnBtnMove() const {
    PartyManager::Instance().SendEnemySearch(_relation.targetName);
}

// Both handlers hold their own copy of the relation. The row may be reused for another entry while
// the popup is open, and the answer must still go to the guild that is named in it.
void UICardGuildEnemy::OnBtnMore() const {
    UIManager::Instance().ShowPopup(PopupYesNoParam{
        .title = "UI_GuildAlly_Notice_PopUp_Desc_1",
        .body = Localization::Format("UI_GuildApply_Notice_PopUp_Desc_2", PlainText(_relation.targetName)),
        .yes = "UI_Communication_Accept",
        .no = "UI_Communication_Reject",
        .onYes = [relation = _relation] { ActOnRelation(eGuildActionType::AcceptAlliance, relation); },
        .onNo = [relation = _relation] { ActOnRelation(eGuildActionType::RejectAlliance, relation); }});
}

}
