/*
 * Runs the pet window: tabs, a list of pets with a grade filter, and a model of the chosen pet.
 * ShowTab sets the current tab, and for tabs with the list ListPets filters and sorts the pets,
 * then KeepSelection settles on one; the other tabs are updated with null. Changes from outside go
 * through Refresh, which renews the pets in place without sorting. The chosen pet is kept as an id
 * and looked up in _pets, so a pet that the filter drops is no longer selected.
 */
#include "client/features/pets/UIPetWindow.h"

#include <algorithm>
#include <tuple>

#include "client/core/sound/SoundManager.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/pet/LoaderPetData.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/features/pets/PetContents.h"
#include "client/features/pets/PetSummonButtons.h"
#include "client/features/pets/UIPopupPetFavorite.h"
#include "client/features/pets/tabs/UISubPanel_PetCombine.h"
#include "client/net/NetworkManager.h"
#include "client/ui/RedDotManager.h"
#include "client/ui/UIManager.h"
#include "engine/base/Format.h"
#include "engine/base/Lists.h"

namespace vanta {

REGISTER_KIND(UIPetWindow, "UI/Pet/UIPetWindow.prefab");

namespace {

constexpr int OpenSound = 100013;

// The index is the value of PetUIMenu, so the order here must follow that enum.
constexpr std::string_view PanelKeys[] = {"obj_petinfo",    "obj_petlevel",      "obj_petskill",
                                          "obj_petcombine", "obj_petcollection", "obj_petchange"};

}

void UIPetWindow::Init() {
    IsUseBackButton = true;
    _preview = Element<PetPreview>("render");
    _grades = Element<GradeTabs>("menuContents");
    _grades->onChoose = [this](eItemRank) { ListPets(); };
    BindList();
    BindTabs();
}

void UIPetWindow::BindTabs() {
    for (int i = 0; i < TOP_TAB_MAX; ++i) {
        _panels[i] = Element<UIPetSubPanel>(PanelKeys[i]);
        // A tab calls this when its own state alters what the cards show, such as the copies laid
        // in for combining.
        _panels[i]->onListChanged = [this] { ShowSelected(); };
        _panels[i]->onShowModel = [this](bool isShown) { ShowModel(isShown); };
        std::string key = Format("tab_menu{0}", i);
        _toggles[i] = Element<Toggle>(key);
        SetTabHandler(key, [this, i] { ShowTab(PetUIMenu{i}); });
    }
    // Only the toggle is hidden. The tab itself can still be opened through ShowTab.
    _toggles[static_cast<size_t>(PetUIMenu::PetSkill)]->Object().SetActive(false);
}

void UIPetWindow::BindList() {
    _list = Element<ReusableScrollRect>("petcardscroll");
    _list->LoadBaseItem<UICardPetSlot>([this](UICardPetSlot& card) {
        card.onUpdated = [this](UICardPetSlot& shown) { ShowCard(shown); };
        card.onClick = [this](UICardPetSlot& clicked) {
            // While combining, a touch goes to the tab and does not change the selection. The cast
            // relies on the panel of that tab being of this type and throws otherwise.
            if (_currentCategory == PetUIMenu::PetCombine) {
                auto& combine = dynamic_cast<UISubPanel_PetCombine&>(Panel());
                return combine.OnClickSlot(clicked.Pet()->PetId());
            }
            ChoosePet(clicked.Pet()->PetId());
        };
    });
}

void UIPetWindow::OnShow() {
    SetTopBar();
    SoundManager::PlaySound(OpenSound);
    // A change redraws the pets where they stand; only a draw that has been seen sorts them again.
    ListenWhileShown(PetContents::Instance().OnChanged, [this] { Refresh(); });
    // What has been used up and what is new take their places, now that the player looks again.
    ListenWhileShown(PetContents::Instance().OnDrawSeen, [this] {
        if (HasList()) ListPets();
    });
    ListenWhileShown(NetworkManager::Instance().OnReplyLost, [this] { Refresh(); });
    ListenWhileShown(InventoryManager::Instance().OnItemsChanged, [this] { UpdateItems(); });
    ShowTab(PetUIMenu::PetInfo);
}

void UIPetWindow::OnHide() {
    // Hiding may happen while the managers are being torn down, so they are looked up without
    // being created.
    UIManager* windows = UIManager::Existing();
    if (!windows) return;
    windows->CloseUI<UIPopupPetFavorite>();
    // The player has seen what is new.
    if (RedDotManager* dots = RedDotManager::Existing()) dots->RemoveDirty(eRedDotFlag::Pet);
    PetContents* pets = PetContents::Existing();
    // There is none that a quick slot could summon.
    if (pets && pets->FirstFixedPetID() == 0) PetSummonButtons::StopAutoSummon();
}

void UIPetWindow::OnStackBackBtn(BackButton& back) {
    // If the tab has closed something of its own, the key is used up and the window stays.
    if (Panel().OnBack()) back = {false, false};
}

void UIPetWindow::ShowTab(PetUIMenu tab) {
    // Set before all else, since the list, its order and the cards read it. Clearing the selection
    // makes ListPets choose the first pet of the new tab.
    _currentCategory = tab;
    _selectedId = 0;
    Toggle& toggle = *_toggles[static_cast<size_t>(tab)];
    // That of the skills is never seen, so the others would ignore it.
    if (tab == PetUIMenu::PetSkill) toggle.Group()->SwitchAllOff();
    // Silently, or the handler from BindTabs would call ShowTab again.
    toggle.SetOnSilently(true);
    _grades->SetRank(eItemRank::None);
    _grades->ShowLegendary(tab != PetUIMenu::PetCombine);
    SetActive("obj_petlist", HasList());
    ShowModel(tab == PetUIMenu::PetInfo || tab == PetUIMenu::PetSkill);
    for (const Ref<UIPetSubPanel>& panel : _panels) panel->Object().SetActive(panel.Get() == &Panel());
    if (tab != PetUIMenu::PetInfo) UIManager::Instance().CloseUI<UIPopupPetFavorite>();
    ShowChangeTab();
    if (HasList()) return ListPets();
    Panel().UpdateUI(nullptr);
}

void UIPetWindow::Refresh() {
    ShowChangeTab();
    if (!HasList()) return Panel().UpdateUI(nullptr);
    // The rows stay and only the player's side is read anew, so a pet that has just been won
    // changes from lacking to owned in its old place.
    for (PetUIData& pet : _pets) pet = PetContents::Instance().ViewOf(*pet.petData);
    // They keep their places, so that the one under the player's finger does not run away.
    _list->SetData(_pets);
    ShowSelected();
}

void UIPetWindow::ShowChangeTab() {
    // The tab disappears when there is nothing to change, but not while it is open, or the player
    // would stand on a tab without a toggle.
    bool hasChanges = !PetContents::Instance().DicPetChangeData().Empty();
    _toggles[static_cast<size_t>(PetUIMenu::PetChange)]->Object().SetActive(hasChanges ||
                                                                            _currentCategory == PetUIMenu::PetChange);
    SetActive("obj_reddot0", RedDotManager::Instance().IsDirtyPet(0));
    SetActive("obj_reddot5", RedDotManager::Instance().IsDirtyChangePet(0));
}

void UIPetWindow::ListPets() {
    _pets.clear();
    for (const PetData& row : DataManager::Get<LoaderPetData>().GetPetDataList()) {
        if (IsListed(row)) _pets.push_back(PetContents::Instance().ViewOf(row));
    }
    // Tuples compare from left to right and false sorts before true, hence the negated flags: the
    // pet that is out, then owned ones, then new ones, then higher rank and higher level. The id
    // settles ties, so the order does not vary between calls.
    auto order = [this](const PetUIData& pet) {
        int rank = -static_cast<int>(pet.petData->PetRank);
        if (_currentCategory == PetUIMenu::PetCombine) {
            // Both returns must have the same tuple type, so true and 0 only fill places that do
            // not matter here. Pets with copies to give come before those without.
            return std::tuple(true, !pet.isRegist, pet.pk.stack <= 0, rank, 0, pet.PetId());
        }
        bool isOut = pet.PetId() == PetContents::CurrentPetID();
        bool isNew = RedDotManager::Instance().IsDirtyPet(pet.PetId());
        return std::tuple(!isOut, !pet.isRegist, !isNew, rank, -pet.pk.level, pet.PetId());
    };
    std::ranges::sort(_pets, {}, order);
    _list->SetData(_pets);
    // The tab learns of the rank first, because KeepSelection leads to its UpdateUI.
    Panel().OnChangeGradeMenu(_grades->Rank());
    KeepSelection();
}

bool UIPetWindow::IsListed(const PetData& row) const {
    if (_grades->Rank() != eItemRank::None && row.PetRank != _grades->Rank()) return false;
    // Legendary pets and those without PetMix cannot be combined, so that tab leaves them out.
    return _currentCategory != PetUIMenu::PetCombine || (row.PetMix && row.PetRank != eItemRank::Legendary);
}

void UIPetWindow::KeepSelection() {
    const PetUIData* selected = Selected();
    // The choice survives if the pet is still listed and the player has it. Otherwise the list
    // returns to its top and the first pet is taken, or 0 if the list is empty.
    if (selected && selected->isRegist) return ShowSelected();
    _list->MoveToScroll(0);
    Select(_pets.empty() ? 0 : _pets.front().PetId());
}

void UIPetWindow::Select(int32_t petId) {
    _selectedId = petId;
    const PetUIData* pet = Selected();
    bool hasNoSkill = pet && std::ranges::none_of(pet->petData->PetSkill, [](int32_t buffId) { return buffId != 0; });
    // The message does not prevent the choice; the pet is selected and shown all the same.
    if (_currentCategory == PetUIMenu::PetSkill && hasNoSkill) {
        UIManager::Instance().ShowSystemMessageLocalized("UIPK_CannotChangeSkillPet");
    }
    ShowSelected();
    OnSelected();
}

const PetUIData* UIPetWindow::Selected() const {
    // Null for 0 or a pet that is not listed. The pointer leads into _pets, so it must not be kept
    // beyond the next ListPets.
    return FindBy(_pets, _selectedId, &PetUIData::PetId);
}

void UIPetWindow::ShowCards() {
    for (const Ref<UICardPetSlot>& card : _list->reusableContent().GetSlotObjectList<UICardPetSlot>()) ShowCard(*card);
}

void UIPetWindow::ShowSelected() {
    ShowCards();
    Panel().UpdateUI(Selected());
    // Passing on the present state leaves the view open or closed as it is, but brings the model
    // in line with the selection.
    ShowModel(Element("obj_modelview")->IsActiveSelf());
}

void UIPetWindow::ShowCard(UICardPetSlot& card) const {
    if (!card.Pet()) return;
    // The type comes before UpdateUI, which decides by it what to show.
    card.SetType(_currentCategory);
    card.UpdateUI();
    card.SetSelect(_currentCategory != PetUIMenu::PetCombine && card.Pet()->PetId() == _selectedId);
    if (_currentCategory != PetUIMenu::PetCombine) return;
    auto& combine = dynamic_cast<UISubPanel_PetCombine&>(Panel());
    // After UpdateUI, which would write the full stack again. With 3 copies, 2 of them laid in,
    // the card shows 1.
    card.SetStack(card.Pet()->pk.stack - combine.GetRegistPetCount(card.Pet()->PetId()));
}

void UIPetWindow::ShowModel(bool isShown) {
    SetActive("obj_modelview", isShown);
    const PetUIData* pet = Selected();
    _preview->Object().SetActive(pet);
    // A hidden view loads nothing; the model is fetched once the view is shown.
    if (pet && isShown) _preview->ShowPet(*pet->petData);
}

void UIPetWindow::UpdateItems() {
    // A pet may have become ready for its awakening.
    if (HasList()) ShowCards();
    Panel().UpdateItems();
}

void UIPetWindow::ChoosePet(int32_t petId) {
    // The filter may hide the wanted pet, for instance when a caller names one of another rank.
    // Then the filter is lifted and the list built anew before the pet is selected.
    if (std::ranges::count(_pets, petId, &PetUIData::PetId) == 0) {
        _grades->SetRank(eItemRank::None);
        ListPets();
    }
    Select(petId);
}

int32_t UIPetWindow::GetSelectedSummonPetId() const {
    const PetUIData* pet = Selected();
    // A pet that is only looked at cannot be summoned, so it gives 0 just as no selection does.
    return pet && pet->isRegist ? pet->PetId() : 0;
}

void UIPetWindow::ShowPetFavorite(bool isShown) {
    // The favourites stand in place of the info tab. Closing them brings it back only if it is
    // still the current one, since ShowTab also closes them on the way to another tab.
    _panels[static_cast<size_t>(PetUIMenu::PetInfo)]->Object().SetActive(!isShown &&
                                                                         _currentCategory == PetUIMenu::PetInfo);
}

Ref<UICardPetSlot> UIPetWindow::GetFirstSlot() const {
    auto cards = _list->reusableContent().GetSlotObjectList<UICardPetSlot>();
    // Null while the list has no cards, so callers must check it.
    return cards.empty() ? nullptr : cards.front();
}

void UIPetWindow::SetTutorialPetScroll(int32_t petId) {
    auto found = std::ranges::find(_pets, petId, &PetUIData::PetId);
    if (found == _pets.end()) return;
    // The list scrolls by rows: with 3 pets to a row, the pet at index 7 is in row 2, counted from
    // 0.
    _list->MoveToScroll(static_cast<int>(found - _pets.begin()) / _list->reusableContent().constraintCount);
}

}
