/*
 * Shows what has become of the player's pets: an awakening, a new skill, the pets won by
 * combining, or a choice among pets that is sent to the server. Each of these calls ShowPart
 * first, which clears the former timer and reply and leaves only the wanted part and buttons.
 * Awakening and skill keep their result in _reveal until a button or the timer runs it. Combined
 * pets and choices share the same pages of cards, and _choice.send tells them apart: if it is set,
 * a click picks a card, else it turns the card over. A choice closes the popup once its reply has
 * ended.
 */
#include "client/features/pets/popups/UIPopupPetResult.h"

#include <algorithm>

#include "client/core/Client.h"
#include "client/core/text/Localization.h"
#include "client/core/util/TroskUtil.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/pet/LoaderPetMixdrawData.h"
#include "client/data/loaders/pet/LoaderPetRedrawData.h"
#include "client/data/loaders/pet/LoaderPetSpecialdrawData.h"
#include "client/data/loaders/skill/LoaderSkillBuff.h"
#include "client/features/pets/PetContents.h"
#include "client/features/pets/PetPreview.h"
#include "client/features/pets/UICardPetSlot.h"
#include "client/net/NetworkManager.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "client/ui/widgets/DynamicIcon.h"
#include "engine/base/Format.h"
#include "engine/ui/FadeGroup.h"
#include "engine/ui/GridLayout.h"

namespace vanta {

REGISTER_KIND(UIPopupPetResult, "UI/Pet/UIPopupPetResult.prefab");

namespace {

constexpr int PageCount = 3;
// The first two pages hold at most this many; the last has no such limit.
constexpr int CardsPerPage = 10;
constexpr size_t SkillIcons = 4;

// In seconds.
constexpr float UntilSkill = 2;
// The cards that are opened together follow one another by this much, so the fifth one starts
// after 0.2 seconds.
constexpr float BetweenCards = 0.05f;

std::string_view AwakeningTitle(bool success) {
    return success ? "UI_Beyond _Result_Screen_Title_1" : "UI_Beyond _Result_Screen_Title_2";
}

}

void UIPopupPetResult::Init() {
    SetCloseButton("btn_close");
    SetCloseButton("btn_ok", eUISoundType::buttonClick);
    SetButtonClickHandler("btn_effect", [this] { Reveal(); });
    SetButtonClickHandler("btn_cost", [this] { OnClickRedraw(); });
    SetButtonClickHandler("btn_allopen", [this] { OnClickAllOk(); });
    MakePages();
    // Stays connected while the popup is hidden. The price is drawn again because its colour
    // depends on the balance.
    ListenUntilDestroyed(Client::Account().AddOnCashGoldChangeDel([this](int64_t cash, int64_t gold, eItemFromType) {
        SetText("lbl_dia", Format("{0:N0}", cash));
        SetText("lbl_gold", Format("{0:N0}", gold));
        ShowPrice();
    }));
}

void UIPopupPetResult::OnShow() {
    ListenWhileShown(PetContents::Instance().OnChanged, [this] { CloseOnceAnswered(); });
    // A lost reply has to be heard too, or a choice whose answer never comes would leave the popup
    // waiting with its button locked.
    ListenWhileShown(NetworkManager::Instance().OnReplyLost, [this] { CloseOnceAnswered(); });
}

// Whatever the answer is: the next exchange may have another price.
void UIPopupPetResult::CloseOnceAnswered() {
    // Pets may change for other reasons, so the reply itself is asked and not the event.
    if (_reply.HasEnded()) Close();
}

void UIPopupPetResult::ShowPart(std::string_view part, std::string_view title,
                                const std::vector<std::string_view>& buttons) {
    // Stops the timer that SetSkillResult may have set. Otherwise it could reveal a later result
    // too early.
    CancelCalls("Reveal");
    _reply = {};
    for (std::string_view key : {"obj_awaken", "obj_skill", "obj_combine"}) SetActive(key, key == part);
    for (std::string_view key : {"btn_close", "btn_effect", "btn_cost", "btn_allopen", "btn_ok"}) {
        // Every button not in the list is hidden, so a caller names all that it needs.
        SetActive(key, std::ranges::count(buttons, key) > 0);
    }
    SetActive("obj_guild", false);
    SetActive("obj_price", false);
    SetText("txt_title", Localization::Get(title));
}

void UIPopupPetResult::TellAwakening(int32_t petId, bool success) {
    TellOfPet(petId, Localization::Get(AwakeningTitle(success)));
}

void UIPopupPetResult::ShowAwakening(int32_t petId, bool success) {
    HiddenOutcome outcome([=] { TellAwakening(petId, success); });
    // The outcome goes along with the popup, and carries the plain message of TellAwakening.
    // SetAwakenResult calls OnSeen on it when the player sees the result.
    UIManager::Instance().ShowUI<UIPopupPetResult>(
        [=](UIPopupPetResult& popup) { popup.SetAwakenResult(petId, success, outcome); });
}

void UIPopupPetResult::SetAwakenResult(int32_t petId, bool success, HiddenOutcome outcome) {
    Row<PetData> row = PetRow(petId);
    // A pet that the table does not know closes the popup, here and in SetSkillResult, as there is
    // nothing to draw.
    if (!row) return Close();
    ShowPart("obj_awaken", "UI_Pet_Awakening", {"btn_effect"});
    SetText("lbl_petname", PetUIData(*row).Name(), UIUtil::GetItemGradeColor(row->PetRank));
    // Hides all that would give away the result before it is revealed.
    for (std::string_view key : {"obj_success", "obj_fail", "obj_model", "obj_petlevel"}) SetActive(key, false);
    SetActive("eff_awaken_stay", true);
    _outcome = std::move(outcome);
    // Holds the row and the success by value, since it runs long after this method has returned.
    _reveal = [this, row, success] {
        _outcome.OnSeen();
        ShowPart("obj_awaken", AwakeningTitle(success), {"btn_ok"});
        SetActive("eff_awaken_stay", false);
        SetActive(success ? "obj_success" : "obj_fail", true);
        SetActive("obj_model", true);
        Element<PetPreview>("obj_model")->ShowPet(*row);
        SetActive("obj_petlevel", success);
    };
}

void UIPopupPetResult::SetSkillResult(int32_t petId) {
    Row<PetData> row = PetRow(petId);
    if (!row) return Close();
    ShowPart("obj_skill", "UI_Pet_Screen_Tab_Title_Skill", {"btn_effect"});
    Element<UICardPetSlot>("obj_skillpeticon")->SetType(PetUIMenu::PetPopupResult);
    Element<UICardPetSlot>("obj_skillpeticon")->SetPet(PetUIData(*row));
    SetText("lbl_nameskill", PetUIData(*row).Name(), UIUtil::GetItemGradeColor(row->PetRank));
    // The texts and icons are filled in now and only made invisible, so the reveal has just to
    // raise the alpha.
    ShowSkills(*row);
    // It keeps its room.
    Element<FadeGroup>("obj_skillinfo")->SetAlpha(0);
    SetActive("obj_skillresulteffect", true);
    _reveal = [this] {
        ShowPart("obj_skill", "UI_Pet_SkillResult_Title", {"btn_ok"});
        SetActive("obj_skillresulteffect", false);
        Element<FadeGroup>("obj_skillinfo")->SetAlpha(1);
    };
    // Reveals itself if the player does not press btn_effect within two seconds.
    CallLater("Reveal", UntilSkill, [this] { Reveal(); });
}

void UIPopupPetResult::Reveal() {
    // Empties _reveal before running it, so the button and the timer cannot reveal the same result
    // twice. The local copy also keeps the function alive while it calls ShowPart.
    if (auto reveal = std::exchange(_reveal, nullptr)) reveal();
}

// That which it has, and the small icons of all that it can learn.
void UIPopupPetResult::ShowSkills(const PetData& row) {
    const auto& skills = DataManager::Get<LoaderSkillBuff>();
    for (size_t i = 0; i < SkillIcons; ++i) {
        // A pet with two skills fills icons 0 and 1; for 2 and 3 the row is null and the icon is
        // hidden.
        Row<SkillBuff> skill = i < row.PetSkill.size() ? skills.GetSkillBuff(row.PetSkill[i]) : nullptr;
        std::string key = Format("img_skilleffecticon_{0}", i);
        SetActive(key, static_cast<bool>(skill));
        if (skill) Element<DynamicIcon>(key)->SetIcon(skill->BuffIconId);
    }
    const PetPacket* own = PetContents::Instance().FindPet(row.Id);
    // A pet that the player does not own, or whose chosen skill is not in the table, shows no
    // skill of its own.
    Row<SkillBuff> skill = own ? skills.GetSkillBuff(own->selectedBuffId) : nullptr;
    SetActive("obj_newskill", static_cast<bool>(skill));
    if (!skill) return;
    SetText("lbl_skillname", Localization::Get(skill->skillBuffName));
    SetText("lbl_skilldesc", Localization::Get(skill->Desc));
    Element<DynamicIcon>("img_skillicon")->SetIcon(skill->BuffIconId);
}

void UIPopupPetResult::SetCombineResult(const std::vector<PetPacket>& lstReward,
                                        const std::vector<PetChangePacket>& highReward, eItemRank rank) {
    ShowPart("obj_combine", "UI_Pet_Synthesis_Result_Title", {"btn_allopen"});
    // An empty choice has no send, which makes SetUpCard lay the cards face down. This and
    // _baseRank must be set before ShowCards, which sets up the cards.
    _choice = {};
    _baseRank = rank;
    std::vector<int32_t> petIds;
    for (const PetPacket& pet : lstReward) petIds.push_back(pet.petId);
    for (const PetChangePacket& change : highReward) petIds.push_back(change.petId);
    // Mixed, so that the place of a card does not tell whether its pet came from highReward.
    TroskUtil::Shuffle(petIds);
    ShowCards(petIds);
    // Else no card would ever bring the button that closes it.
    if (_pets.empty()) Close();
}

void UIPopupPetResult::SetChangeSelectResult(const PetChangePacket& change) {
    auto rank = static_cast<int>(CellOf(PetRow(change.petId), &PetData::PetRank));
    // The table is read for the exchange that comes next: after 2 exchanges it is row 3 that gives
    // the price and the pets. Without such a row no further exchange is offered, and the popup
    // closes.
    Row<PetRedrawData> row = DataManager::Get<LoaderPetRedrawData>().GetPetRedrawData(rank, change.redrawCount + 1);
    if (!row) return Close();
    ShowChoice("UI_Pet_ReSynthesis_Except_Title", {.heading = "UI_Pet_ReSynthesis_Except_Desc_1",
                                                   .guide = "UI_Pet_ReSynthesis_Except_Desc_2",
                                                   .isExclusion = true,
                                                   .petIds = row->PetId,
                                                   .count = row->ExceptCount,
                                                   .price = row->NeedDiaCount,
                                                   .send = [idx = change.idx](std::vector<int32_t> petIds) {
                                                       // The idx was copied into the function because
                                                       // `change` belongs to the caller and may be gone
                                                       // when the player confirms.
                                                       return PetContents::Instance().SendPetChange(idx,
                                                                                                    std::move(petIds));
                                                   }});
}

void UIPopupPetResult::SetSpecialChangePetSelectResult(eItemRank rank, int64_t petIdx) {
    Choice choice{.heading = "UI_Pet_SpecialChange_Desc_1", .guide = "UI_Pet_SpecialChange_Desc_2"};
    // ForCombinations stands in place of a pet's idx and selects the reward for many combinations;
    // any other value is the pet to be exchanged.
    if (petIdx == ForCombinations) {
        // They bring a pet of the next rank.
        Row<PetMixdrawData> row =
            DataManager::Get<LoaderPetMixdrawData>().GetPetMixdrawData(static_cast<int>(rank) + 1);
        if (!row) return Close();
        choice.petIds = row->PetId;
        choice.count = row->SelectCount;
        // Sends the rank of the combined pets, not the next one that was used to find the row. No
        // price is set, so ShowChoice hides it.
        choice.send = [rank](std::vector<int32_t> petIds) {
            return PetContents::Instance().SendAccumulateReward(rank, std::move(petIds));
        };
        return ShowChoice("UI_Pet_Synthesis_Result_Reward", std::move(choice));
    }
    Row<PetSpecialdrawData> row =
        DataManager::Get<LoaderPetSpecialdrawData>().GetPetSpecialdrawData(static_cast<int>(rank));
    if (!row) return Close();
    choice.petIds = row->PetId;
    choice.count = row->SelectCount;
    // Unlike the reward above, this exchange costs diamonds, and the row is that of the rank
    // itself.
    choice.price = row->NeedDiaCount;
    choice.send = [petIdx](std::vector<int32_t> petIds) {
        return PetContents::Instance().SendPetSpecialChange(petIdx, std::move(petIds));
    };
    ShowChoice("UI_Pet_SpecialChange_Title", std::move(choice));
}

void UIPopupPetResult::ShowChoice(std::string_view title, Choice choice) {
    ShowPart("obj_combine", title, {"btn_close", "btn_cost"});
    // Must come before ShowCards, since SetUpCard looks at send and isExclusion.
    _choice = std::move(choice);
    // ShowPart has just cleared the reply, so it is fetched after that. If an earlier request is
    // still awaited, the button stays locked and the choice cannot be sent twice.
    _reply = PetContents::Instance().ChoiceUnderWay();
    _picked.clear();
    SetActive("obj_guild", true);
    SetText("lbl_redrawtitle", Localization::Get(_choice.heading));
    SetActive("obj_price", _choice.price > 0);
    ShowPrice();
    ShowCards(_choice.petIds);
    // Comes last because it marks the cards that ShowCards has made, and reads the reply for the
    // button.
    ShowPicks();
}

void UIPopupPetResult::ShowPrice() {
    // Runs on each change of the balance as well, so the colour turns back once the player has
    // enough diamonds.
    bool isEnough = UIUtil::CheckBalance(ePriceType::Diamond, _choice.price);
    SetText("lbl_btncost", Format("{0:N0}", _choice.price), isEnough ? Color() : UIUtil::GetImpossibleColor());
}

void UIPopupPetResult::ShowPicks() {
    for (const Ref<UICardPetSlotEx>& card : Cards()) {
        card->SetSelected(std::ranges::count(_picked, card->PetId()) > 0);
    }
    // With a count of 2 and one pet picked, 1 is left and the button stays locked; the second pick
    // brings it to 0 and unlocks it.
    int left = _choice.count - static_cast<int>(_picked.size());
    SetText("lbl_redrawtext", Localization::Format(_choice.guide, left));
    UIUtil::Interactable(Element<Button>("btn_cost"), left <= 0 && !_reply.IsAwaited());
}

void UIPopupPetResult::OnClickRedraw() {
    if (!UIUtil::CheckBalance(ePriceType::Diamond, _choice.price)) {
        // Nothing is sent and the picks are kept, so the player can go on after getting diamonds.
        return UIManager::Instance().ShowCashReqPopup(_choice.price);
    }
    _reply = _choice.send(_picked);
    // Locks the button while the new reply is awaited.
    ShowPicks();
}

void UIPopupPetResult::MakePages() {
    _snap = Element<PageSnap>("snap_list");
    _snap->Changed.Add([this](int page) { OnChangedPage(page); });
    // The arrows do not check the range themselves; OnChangedPage hides the one that would lead
    // past an end.
    SetButtonClickHandler("btn_leftSnap", [this] { _snap->TurnTo(_snap->Page() - 1); });
    SetButtonClickHandler("btn_rightSnap", [this] { _snap->TurnTo(_snap->Page() + 1); });
    for (int i = 0; i < PageCount; ++i) {
        auto& page = _pages.emplace_back(Element(Format("obj_list10_{0}", i)));
        page.OnReloaded = [this, i](int index, UICardPetSlotEx& card) {
            // Turns the place on a page into one in _pets: card 3 of page 1 is pet 13. _pets must
            // therefore not change without a reload of the pages.
            SetUpCard(card, *_pets[i * CardsPerPage + index]);
        };
    }
    // The first page is the fullest.
    _pages.front().OnCompleted = [this] {
        float height = _pages.front().Content()->Get<GridLayout>()->PreferredSize(Axis::Vertical);
        Element<Rectangle>("obj_cardlist")->SetSize(Axis::Vertical, height);
    };
}

void UIPopupPetResult::ShowCards(const std::vector<int32_t>& petIds) {
    _pets.clear();
    for (int32_t petId : petIds) {
        // Unknown pets are dropped here, so the number of cards can be smaller than that of the
        // ids.
        if (Row<PetData> row = PetRow(petId)) _pets.push_back(row);
    }
    auto left = static_cast<int>(_pets.size());
    for (CachedCards<UICardPetSlotEx>& page : _pages) {
        // The last one takes all that are left.
        int count = &page == &_pages.back() ? left : std::min(left, CardsPerPage);
        page.Content()->Parent()->SetActive(count > 0);
        // _pets is complete by now, as the reload reads it for each card. 24 pets make pages of
        // 10, 10 and 4; 35 make 10, 10 and 15.
        page.Reload(count);
        left -= count;
    }
    _snap->JumpTo(0);
    // Called directly so that the arrows are right even if the popup was on the first page already
    // and the jump changes nothing.
    OnChangedPage(0);
}

void UIPopupPetResult::SetUpCard(UICardPetSlotEx& card, const PetData& pet) {
    // Cards are reused, so the handlers are set anew each time, for both kinds of card.
    card.onClick = [this](UICardPetSlotEx& clicked) { OnClickCard(clicked); };
    card.onEnd = [this] { EndResult(); };
    if (_choice.send) return card.SetSelectableCard(pet, _choice.isExclusion);
    card.PrepareSlotMachine(pet, _baseRank);
}

std::vector<Ref<UICardPetSlotEx>> UIPopupPetResult::Cards() const {
    std::vector<Ref<UICardPetSlotEx>> cards;
    for (const CachedCards<UICardPetSlotEx>& page : _pages) {
        // Collected page by page, so OnClickAllOk opens them in the order in which the player sees
        // them.
        for (const Ref<UICardPetSlotEx>& card : page.Cards()) cards.push_back(card);
    }
    return cards;
}

void UIPopupPetResult::OnClickCard(UICardPetSlotEx& card) {
    if (!_choice.send) return card.SetOpenCardEffect();
    // The picks are fixed once sent, until the reply has come.
    if (_reply.IsAwaited()) return;
    // A click on a picked card takes it back. With the count reached, a click on another card
    // changes nothing until one is taken back.
    bool wasPicked = std::erase(_picked, card.PetId()) > 0;
    if (!wasPicked && std::ssize(_picked) < _choice.count) _picked.push_back(card.PetId());
    ShowPicks();
}

void UIPopupPetResult::OnClickAllOk() {
    float delay = 0;
    for (const Ref<UICardPetSlotEx>& card : Cards()) {
        // Cards already seen are skipped and take up no delay. If only the second and fourth are
        // still closed, they start at 0 and 0.05 seconds.
        if (card->RollStep() == PetRollStep::End) continue;
        card->EndAfter(delay);
        delay += BetweenCards;
    }
}

void UIPopupPetResult::EndResult() {
    // Runs each time a card has been seen. Only when the last one is over does btn_ok replace
    // btn_allopen, so the player cannot leave by it before.
    bool isOver = std::ranges::all_of(Cards(), [](const auto& card) { return card->RollStep() == PetRollStep::End; });
    SetActive("btn_allopen", !isOver);
    SetActive("btn_ok", isOver);
}

void UIPopupPetResult::OnChangedPage(int page) {
    SetActive("btn_leftSnap", page > 0);
    // Pages count from 0: of three pages, page 2 gives 3 < 3 and hides the right arrow.
    SetActive("btn_rightSnap", page + 1 < _snap->PageCount());
}

}
