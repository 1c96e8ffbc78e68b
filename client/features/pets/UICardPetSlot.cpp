/*
 * Draws one pet, or an empty place, on a card that lists may reuse for other pets. SetPet takes
 * the pet and draws what follows from its row, then UpdateUI draws the marks that depend on the
 * list type and on the player's state. Whoever wants another stack count or dimming must set it
 * after UpdateUI, which puts both back.
 */
#include "client/features/pets/UICardPetSlot.h"

#include "client/features/pets/PetContents.h"
#include "client/ui/RedDotManager.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "client/ui/widgets/DynamicIcon.h"
#include "engine/base/Format.h"

namespace vanta {

REGISTER_KIND(UICardPetSlot, "UI/Pet/UICardPetSlot.prefab");

void UICardPetSlot::Init() {
    auto choose = [this] {
        if (onClick) onClick(*this);
    };
    SetButtonClickHandler("btn_card", choose, eUISoundType::toggleOn);
    // A new card begins as an empty place.
    SetPet({});
}

void UICardPetSlot::UpdateItemData(const ListData& data) {
    // A cell without data is hidden as a whole, unlike an empty place, which stays visible.
    Object().SetActive(static_cast<bool>(data));
    if (!data) return;
    SetPet(*data.Get<PetUIData>());
    if (onUpdated) onUpdated(*this);
}

void UICardPetSlot::SetPet(std::optional<PetUIData> pet) {
    _pet = std::move(pet);
    SetActive("obj_pet", _pet.has_value());
    SetActive("obj_empty", !_pet);
    // A reused card may still carry the mark of the pet before it.
    SetSelect(false);
    if (!_pet) return;
    eItemRank rank = _pet->petData->PetRank;
    Element<DynamicIcon>("img_icon")->SetIcon(_pet->petData->PetIconId);
    UIManager::Instance().LoadSpriteFromAtlas(eAtlasTypes::Pet, std::string(UIUtil::ToPetGradeBGSprite(rank)),
                                              Guarded([this, rank](Asset<Sprite> sprite) {
                                                  // The sprite may arrive when the card already shows
                                                  // another pet, so it is used only if the grade still
                                                  // fits.
                                                  if (_pet && _pet->petData->PetRank == rank)
                                                      SetImage("img_bgGrade", sprite);
                                              }));
    SetActive("obj_bgeff_hero", rank == eItemRank::Epic);
    SetActive("obj_bgeff_legend", rank == eItemRank::Legendary);
    UpdateUI();
}

void UICardPetSlot::UpdateUI() {
    if (!_pet) return;
    using enum PetUIMenu;
    bool tellsState = IsListed() || _listType == PetFavorite;
    SetActive("obj_spawning", tellsState && _pet->PetId() == PetContents::CurrentPetID());
    SetStack(IsListed() || _listType == PetCombine ? _pet->pk.stack : 0);
    ShowLevel();
    SetActive("obj_bgeff_isawakening", _pet->pk.isAwakening);
    SetActive("obj_eff_awkenable", _listType == PetLevel && _pet->IsReadyToAwaken());
    SetActive("obj_reddot", HasRedDot());
    SetActive("obj_disable", IsDisabled());
}

void UICardPetSlot::SetStack(int count) {
    // Visibility follows the copies that the player has, not the given count, so a pet whose
    // copies are all laid in still shows 0.
    SetActive("lbl_stack", _pet && _pet->pk.stack > 0 && (IsListed() || _listType == PetUIMenu::PetCombine));
    SetText("lbl_stack", Format("{0}", count));
}

void UICardPetSlot::ShowLevel() {
    bool isShown = _pet->isRegist && (IsListed() || _listType == PetUIMenu::PetFavorite);
    SetActive("obj_textbg", isShown);
    if (!isShown) return;
    // IsMaxLevel is also true for a pet without levels, which shall read Lv.1 here and not Lv.Max.
    bool isMax = _pet->HasLevels() && _pet->IsMaxLevel();
    SetText("lbl_level", isMax ? "Lv.Max" : Format("Lv.{0}", _pet->HasLevels() ? _pet->pk.level : 1));
}

bool UICardPetSlot::HasRedDot() const {
    const RedDotManager* dots = RedDotManager::Existing();
    // Without a manager there is nothing to mark, and asking does not create one.
    if (!dots) return false;
    if (_listType == PetUIMenu::PetChange) return dots->IsDirtyChangePet(_pet->PetId());
    return (IsListed() || _listType == PetUIMenu::PetCollection) && dots->IsDirtyPet(_pet->PetId());
}

bool UICardPetSlot::IsDisabled() const {
    // For combining, a pet is dimmed when no copies are left to give.
    if (_listType == PetUIMenu::PetCombine) return _pet->pk.stack <= 0;
    // A pet that the player lacks is dimmed, unless a red dot calls attention to it.
    return IsListed() && !_pet->isRegist && !HasRedDot();
}

}
