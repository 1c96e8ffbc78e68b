/*
 * Fills an applicant's row from a recruit packet and sends the officer's accept or reject. Rows
 * are reused for other applicants while the list scrolls, so the stored character id decides both
 * whom an answer concerns and whether an earlier answer still blocks the buttons.
 */
#include "client/features/guild/tabs/UICardGuildApplyList.h"

#include <utility>

#include "client/core/text/PlainText.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/character/LoaderCharacterBase.h"
#include "client/features/guild/GuildManager.h"
#include "client/ui/UIUtil.h"
#include "client/ui/widgets/DynamicIcon.h"

namespace vanta {

REGISTER_KIND(UICardGuildApplyList, "UI/Guild/UICardGuildApplyList.prefab");

void UICardGuildApplyList::UpdateItemData(const ListData& data) {
    const auto* recruit = data.Get<GuildRecruitPacket>();
    // An entry that holds no recruit hides the row, and its old contents stay untouched.
    Object().SetActive(recruit != nullptr);
    if (recruit) SetData(*recruit);
}

void UICardGuildApplyList::SetData(const GuildRecruitPacket& recruit) {
    // Only another applicant clears the awaited answer. A refresh with the same one keeps it, so
    // the buttons cannot send a second answer meanwhile.
    if (std::exchange(_charId, recruit.charId) != recruit.charId) _answer = {};
    eCharacterClass characterClass = DataManager::Get<LoaderCharacterBase>().GetCharacterClass(recruit.charTableId);
    Element<DynamicIcon>(_keys.icon)->ShowIcon(UIUtil::GetClassFillterIconId(characterClass));
    SetText(_keys.name, PlainText(recruit.charName));
    SetText(_keys.introduce, PlainText(recruit.introduce));
    SetText(_keys.date, GuildManager::LeftTime(recruit.regDate));
}

void UICardGuildApplyList::Init() {
    SetButtonClickHandler(_keys.accept, [this] { Answer(eGuildActionType::JoinAccept); });
    SetButtonClickHandler(_keys.reject, [this] { Answer(eGuildActionType::JoinReject); });
}

void UICardGuildApplyList::Answer(eGuildActionType answer) {
    // The first of two different ones counts.
    if (_answer.IsAwaited()) return;
    _answer = GuildManager::SendGuildAction(answer, {{.type = eGuildParamType::TargetCharId, .value = _charId}});
}

}
