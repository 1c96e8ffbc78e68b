/*
 * Shows what a death has cost at once, but reveals the screen only when the fall is over. UpdateUI
 * notes that a death is known, writes the losses and starts coUpdateUI, which keeps the background
 * transparent and the opening clip on its first frame until the character is dead and lies still.
 * Then it names the killer, fades the background in and plays the clip. Offer takes the same path
 * with an empty packet, unless a death has been told already. When the window is deleted, the HUD
 * comes back.
 */
#include "client/features/hud/UIDeadInformation.h"

#include <algorithm>

#include "client/core/Waiters.h"
#include "client/core/text/Localization.h"
#include "client/core/text/PlainText.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/skill/LoaderSkillBuff.h"
#include "client/features/inventory/detail/UIPopupItemDetail.h"
#include "client/features/losses/LossRules.h"
#include "client/net/NetworkManager.h"
#include "client/player/ZonePlayer.h"
#include "client/ui/ClientConst.h"
#include "client/ui/UIManager.h"
#include "client/ui/popups/UIHelpPopup.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "engine/base/Clock.h"
#include "engine/base/Layers.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/motion/Tween.h"
#include "engine/ui/FadeGroup.h"

namespace vanta {

REGISTER_KIND(UIDeadInformation, "UI/HUD/UIDeadInformation.prefab");

namespace {

constexpr size_t MostLostItems = 5;
// How long the screen waits for the end of the fall, in seconds.
constexpr double LongestFall = 5;
constexpr std::string_view OpeningClip = "DeadOpenAnime";

// Without a character or its battle control nothing is falling, so the wait in coUpdateUI ends at
// once.
bool IsFalling() {
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    return pc && pc->BattleControl() && !pc->BattleControl()->AniInfo().IsEnd();
}

}

void UIDeadInformation::UpdateUI(const SC_DeadInfo& info) {
    _hasInfo = true;
    ShowLosses(info);
    StartRoutine(_coUpdateUI, coUpdateUI(info));
}

void UIDeadInformation::Offer() {
    // The empty packet sets _hasInfo as well, so a second Offer does nothing, while a real packet
    // still replaces what is shown.
    if (!_hasInfo) UpdateUI({});
}

void UIDeadInformation::Init() {
    _dropItems.emplace(Element("contents"));
    _dropExp.emplace(Element("contentsExp"));
    Element<FadeGroup>("obj_bg")->SetAlpha(0);
    SetButtonClickHandler("btn_respawn", ReqResponePlayer);
    SetButtonClickHandler("btn_help", OnClickHelp);
}

void UIDeadInformation::OnDelete() {
    UIManager::Instance().ShowHUD(true, true);
    UIManager::Instance().CloseUI<UIPopupItemDetail>();
}

void UIDeadInformation::ReqResponePlayer() {
    NetworkManager::Instance().Send(CS_Resurrection());
}

void UIDeadInformation::OnClickHelp() {
    UIManager::Instance().ShowUI<UIHelpPopup>(
        [](UIHelpPopup& popup) { popup.SetData(LossRules(eLossListItemType::Exp).GetGuide()); });
}

void UIDeadInformation::ShowKiller(const SC_DeadInfo& info) {
    // The packet's name comes first and the murderer noted by the battles is the fallback; if both
    // are empty, the whole killer block is hidden.
    std::string name = PlainText(info.attackerName);
    if (name.empty() && ZonePlayer::Existing()) name = ZonePlayer::Existing()->Battles().MurdererName;
    SetActive("obj_killer", !name.empty());
    SetText("lbl_usertext", Localization::Get(name));
    Row<SkillBuff> buff = DataManager::Get<LoaderSkillBuff>().GetSkillBuff(info.buffIdByDead);
    SetActive("lbl_statuseffect", static_cast<bool>(buff));
    if (!buff) return;
    std::string effect = Localization::Get(buff->skillBuffName);
    SetText("lbl_statuseffect", Localization::Format("UI_DeathInfo_PopUp_DeathDeBuff_Title_1", effect));
}

void UIDeadInformation::ShowLosses(const SC_DeadInfo& info) {
    ItemUtil::Items items;
    for (const ItemPacket& lost : info.dropItemIds) {
        // Further losses are left out: of eight lost items the first five are shown.
        if (items.size() == MostLostItems) break;
        items.push_back(std::make_shared<InstanceItem>(lost.itemId, lost.count, lost.enchantLevel, lost.renewedId));
    }
    ItemUtil::Items experience;
    // A loss comes as a negative number: -1200 becomes an experience item with a count of 1200.
    // Zero or a gain adds no entry.
    if (info.dropExp < 0) {
        experience.push_back(std::make_shared<InstanceItem>(ClientConst::EXP_ITEMID, -info.dropExp));
    }
    SetActive("txt_nothing", items.empty() && experience.empty());
    SetActive("contents", !items.empty());
    SetActive("contentsExp", !experience.empty());
    // The lists are given away here, so the checks for emptiness above have to come first.
    _dropItems->Show(std::move(items));
    _dropExp->Show(std::move(experience));
}

// The packet is taken by value because the routine goes on after its caller has returned, and a
// reference could dangle after the first wait.
Routine UIDeadInformation::coUpdateUI(SC_DeadInfo info) {
    Ref<FadeGroup> background = Element<FadeGroup>("obj_bg");
    Ref<ClipPlayer> player = Object().Get<ClipPlayer>();
    background->SetAlpha(0);
    player->Stop();
    player->Sample(OpeningClip, 0);

    // The packet may arrive before the character counts as dead. A character that has gone ends
    // the wait, too.
    co_await While([] { return ZonePlayer::FindPC() && !ZonePlayer::FindPC()->Dead(); });
    // Taken after the first wait, so the five seconds count from the death and not from the
    // packet.
    double latest = Clock::GameTime() + LongestFall;
    co_await While([latest] { return IsFalling() && Clock::GameTime() < latest; });
    if (Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC()) pc->SetLayer(Layers::Default);
    // Only the blow that has felled the character tells who dealt it.
    ShowKiller(info);

    Tween::To<&FadeGroup::Alpha, &FadeGroup::SetAlpha>(background, 1, 1);
    // As long as the fade, so the clip starts on a full background.
    co_await Waiters::Seconds(1);
    player->Play(OpeningClip);
}

}
