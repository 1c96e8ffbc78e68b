/*
 * Runs the guild skill tab: six fixed cards for the chosen category, the category's total stats
 * and progress, and the details and price of the selected card. SetPassiveSkillList picks the
 * rows, UpdateCardSkillList hands them to the cards, and UpdateSkillSelection then refreshes the
 * details and ends in UpdateSkillEnchantInformation, which alone decides whether the pay button
 * works. Events enter this chain at the point from which something may have changed. The shared
 * state is the category, its rows and the selected card, and the details are read from that card,
 * so cards are filled before the selection is refreshed.
 */
#include "client/features/guild/tabs/GuildSkillTab.h"

#include "client/combat/StatUtil.h"
#include "client/core/PopupParam.h"
#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/GuildParams.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/features/guild/GuildManager.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/net/NetworkManager.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "client/ui/widgets/DynamicIcon.h"
#include "engine/base/Format.h"
#include "engine/base/Lists.h"

namespace vanta {

REGISTER_KIND(GuildSkillTab);

namespace {

const GuildSkills& LearnedSkills() {
    return GuildManager::Instance().Skills();
}

}

void GuildSkillTab::Init() {
    for (int i = 0; i < SKILL_SLOT_COUNT_PASSIVE; ++i) {
        _cards[i] = Element<UICardGuildSkillList>(Format("obj_guildskill{0}", i));
        // The card is captured by itself, since each handler must report its own card after the
        // loop has moved on.
        _cards[i]->onSelect = [this, card = _cards[i]] { UpdateSkillSelection(*card); };
    }
    _totals.emplace(Element("obj_passsiveskill_statroot"));
    _stats.emplace(Element("obj_selectedpassiveskill_stats"));
    SetToggleChangeHandler("tgl_skillmenuattack", [this](bool isOn) {
        if (isOn) SetPassiveSkillList(eSkillTabType::Attack);
    });
    SetToggleChangeHandler("tgl_skillmenudefence", [this](bool isOn) {
        if (isOn) SetPassiveSkillList(eSkillTabType::Defence);
    });
    // Reads the selection at the moment of the tap, so the handler never needs to be set again.
    SetButtonClickHandler("btn_passiveskilladdorenchant", [this] { AskToPay(_selected->SkillData()); });
}

// Changed skills reload the whole list, but a lost reply or a change in the inventory can only
// affect the price and the button, so these refresh just that part. Each time it is shown, the tab
// starts with attack.
void GuildSkillTab::OnShow() {
    GuildManager& guild = GuildManager::Instance();
    ListenWhileShown(guild.OnGuildAction, [this](const SC_GuildAction& action) { OnGuildActionSkill(action); });
    ListenWhileShown(guild.OnSkillsChanged, [this] { SetPassiveSkillList(_category); });
    ListenWhileShown(NetworkManager::Instance().OnReplyLost, [this] { UpdateSkillEnchantInformation(); });
    ListenWhileShown(InventoryManager::Instance().OnItemsChanged, [this] { UpdateSkillEnchantInformation(); });
    SetPassiveSkillList(eSkillTabType::Attack);
}

void GuildSkillTab::SetPassiveSkillList(eSkillTabType type) {
    bool isAttack = type == eSkillTabType::Attack;
    // Silently, because the handlers of these toggles call this method themselves.
    Element<Toggle>(isAttack ? "tgl_skillmenuattack" : "tgl_skillmenudefence")->SetOnSilently(true);
    SetActive("img_attackflag", isAttack);
    SetActive("img_defenseflag", !isAttack);
    SetImageColor("img_passiveskill_totalstat_handle",
                  Element<Image>(isAttack ? "img_attackflag" : "img_defenseflag")->GetColor());
    // Another category starts at its first card. A reload of the same one, as after
    // OnSkillsChanged, keeps the card that the player has chosen.
    if (std::exchange(_category, type) != type) _selected = _cards.front();
    _skills = GuildSkills::OfKind(type);
    UpdateCardSkillList();
}

void GuildSkillTab::UpdateCardSkillList() {
    // Every card is set, also those past the end of a short list, so that none keeps a skill of
    // the other category.
    for (int i = 0; i < SKILL_SLOT_COUNT_PASSIVE; ++i) _cards[i]->SetData(RowAt(_skills, i));
    UpdatePassiveSkillStatProgress();
    // The selected card may hold another skill or level now, so its details are built again.
    UpdateSkillSelection(*_selected);
}

// All figures cover only the rows of the current category. The progress is a fraction, used as it
// is for the fill and formatted as a percentage for the text: 0.3 fills 30 percent of the bar.
void GuildSkillTab::UpdatePassiveSkillStatProgress() {
    const GuildSkills& learned = LearnedSkills();
    _totals->Reload(learned.GetPassiveStats(_skills));
    float progress = learned.GetProgress(_skills);
    Element<Image>("img_passiveskill_totalstat_handle")->SetFill(progress);
    SetText("txt_passiveskill_totalstat", Format("({0}/{1})", learned.GetPassiveSkillCurrentLevel(_skills),
                                                 GuildSkills::GetPassiveSkillTotalLevel(_skills)));
    SetText("txt_passiveskill_enchantpercentage", Format("{0:P0}", progress));
}

void GuildSkillTab::UpdateSkillSelection(UICardGuildSkillList& card) {
    _selected = &card;
    // Goes through all cards, so the mark leaves the previous one and exactly one card has it.
    for (const Ref<UICardGuildSkillList>& other : _cards) other->UpdateSelection(other == _selected);
    Element<DynamicIcon>("img_selectedpassiveskillicon")->ShowIcon(CellOf(card.BuffData(), &SkillBuff::BuffIconId));
    Element<DynamicIcon>("img_selectedpassiveskilllevel")
        ->ShowIcon(CellOf(card.EnchantData(), &GuildSkillEnchant::EnchantIcon));
    SetText("txt_selectedpassiveskillname", GuildSkills::NameOf(card.EnchantData()));
    StatOptions stats = StatUtil::StatsOfBuff(CellOf(card.BuffData(), &SkillBuff::Id));
    // Only ever shortens: of six stats the first four stay, while two stay two. Resizing without
    // the check would pad a short list with blank entries.
    if (stats.size() > MaxStatCount) stats.resize(MaxStatCount);
    _stats->Reload(stats);
    UpdateSkillEnchantInformation();
}

void GuildSkillTab::UpdateSkillEnchantInformation() {
    std::optional<GuildSkills::Step> step = NextStep();
    // Needs a skill in the slot, as an empty card has none learned either and would be marked too.
    SetActive("obj_non_acquired", _selected->SkillData() && !_selected->HasSkill());
    SetActive("obj_passiveskillmaterialroot", step.has_value());
    // Stays false if there is no next step, which leaves the button disabled for an empty card and
    // at the highest level.
    bool canPay = false;
    if (step) {
        Row<ItemData> item = DataManager::Get<LoaderItemData>().GetItemData(step->itemId);
        int64_t held = InventoryManager::Instance().GetItemStackCount(step->itemId, true);
        // With 30 held and a price of 50 the count takes the warning colour and the button is off;
        // with 50 it is on. A step whose count is zero cannot be paid at all.
        canPay = step->itemCount > 0 && held >= step->itemCount;
        Element<DynamicIcon>("img_passiveskillmaterialicon")->ShowIcon(CellOf(item, &ItemData::IconId));
        SetText("txt_passiveskillmaterialname", Localization::Get(CellOf(item, &ItemData::ItemName)));
        SetText("txt_passiveskillmaterialcount",
                Format("{0}/{1}", UIUtil::GetItemStack(held), UIUtil::GetItemStack(step->itemCount)),
                canPay ? Color() : UIUtil::GetImpossibleColor());
    }
    // Having the material is not enough: while a payment is under way the button stays off, so
    // that a second tap cannot pay again.
    Element<Button>("btn_passiveskilladdorenchant")->SetInteractable(canPay && !GuildManager::Instance().IsPaying());
    SetText("txt_passiveskilladdorenchant", Localization::Get(StepName()));
}

// A raise moves the selection to the raised skill and refills the cards, as levels, totals and
// price all change with it. Any other guild action refreshes only the price and the button.
void GuildSkillTab::OnGuildActionSkill(const SC_GuildAction& action) {
    // Also after an attempt of the player that has failed, and cost its material.
    if (action.result != ePacketCommonResult::Success || !GuildSkills::HasRaised(action)) {
        return UpdateSkillEnchantInformation();
    }
    int64_t id = GuildParams::ValueOf(action.paramList, eGuildParamType::GuildSkillId);
    // No card matches if the skill belongs to the other category, and the selection then stays
    // where it is.
    auto* raised = FindIf(_cards, [&](const auto& card) { return CellOf(card->SkillData(), &GuildSkill::id) == id; });
    if (raised) _selected = *raised;
    UpdateCardSkillList();
}

std::optional<GuildSkills::Step> GuildSkillTab::NextStep() const {
    Row<GuildSkill> skill = _selected->SkillData();
    return skill ? LearnedSkills().NextStep(*skill) : std::nullopt;
}

// The empty card is tested first, because it has no next step either and would otherwise be
// labelled as having reached the highest level.
std::string_view GuildSkillTab::StepName() const {
    if (!_selected->SkillData()) return "UI_GuildSkill_ButtonEnchant";
    if (!NextStep()) return "UI_GuildInfo_LevelMax";
    return _selected->HasSkill() ? "UI_GuildSkill_ButtonEnchant" : "UI_GuildSkill_ButtonGet";
}

void GuildSkillTab::AskToPay(Row<GuildSkill> skill) {
    std::optional<GuildSkills::Step> step = skill ? LearnedSkills().NextStep(*skill) : std::nullopt;
    // A missing step is looked up as item 0. The check for a null row has to return before the
    // step is read below.
    Row<ItemData> item = DataManager::Get<LoaderItemData>().GetItemData(step ? step->itemId : 0);
    if (!item) return;
    // The level that the step leads to, so 1 means learning the skill and anything higher means
    // raising it. Title and body both follow from that.
    int level = step->level->EnchantLevel;
    PopupCurrencyParam popup;
    popup.title = level > 1 ? "UI_GuildSkill_ButtonEnchant" : "UI_GuildSkill_ButtonGet";
    popup.body =
        Localization::Format(level > 1 ? "UI_GuildSkill_PopupEnchant" : "UI_GuildSkill_PopupGet",
                             Localization::Get(item->ItemName), step->itemCount, GuildSkills::NameOf(step->level));
    popup.yes = "UI_Common_Button_1";
    popup.no = "UI_Common_Cancel";
    popup.currencyItemId = step->itemId;
    popup.currencyInfo = "UI_GuildSkill_UI";
    popup.amount = step->itemCount;
    // Keeps the skill and level that the popup was opened for, since the selection may change
    // before the player answers. For a step to level 3 the guild must still be at 2; if it is at 3
    // by then, the player is asked again with the price of the step after it.
    popup.onYes = Guarded([this, skill, level] {
        // Another member may have taken that step meanwhile, and the next one has another price.
        if (LearnedSkills().LevelOf(skill->id) != level - 1) return AskToPay(skill);
        GuildManager::Instance().AddOrEnchantGuildSkill(skill->id);
        // Checks the button again at once, without waiting for the reply to the request.
        UpdateSkillEnchantInformation();
    });
    UIManager::Instance().ShowPopup(std::move(popup));
}

}
