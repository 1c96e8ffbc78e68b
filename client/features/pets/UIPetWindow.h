#pragma once

#include <array>
#include <vector>

#include "client/features/pets/PetPreview.h"
#include "client/features/pets/UICardPetSlot.h"
#include "client/features/pets/UIPetSubPanel.h"
#include "client/ui/CachedIcons.h"
#include "client/ui/UITopStateBar.h"
#include "client/ui/widgets/GradeTabs.h"

namespace vanta {

// All pets, those of the player first, and six tabs for what can be done with them.
class UIPetWindow : public UIBase, public ITopBar {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Screen; }
    void SetTopBar() override { UITopStateBar::SetMenu(ScreenContentsType::Pet, this); }
    void OnClose() override { Close(); }

    void ShowPetChangeTab() { ShowTab(PetUIMenu::PetChange); }
    void ShowPetCombineTab() { ShowTab(PetUIMenu::PetCombine); }
    void ShowPetLevelUpTab() { ShowTab(PetUIMenu::PetLevel); }
    // No toggle leads to it.
    void ShowPetSkillTab() { ShowTab(PetUIMenu::PetSkill); }
    void UpdateItems();
    // As long as it is open, they need not be loaded again.
    void KeepIcons(const CachedIcons& icons) { _icons = icons; }

    // Another pet is chosen.
    Event<> OnSelected;
    // Also one that the list does not show at present.
    void ChoosePet(int32_t petId);
    // The pet that is chosen, if the player has it, else 0.
    int32_t GetSelectedSummonPetId() const;
    // While the favourites are arranged, their window stands in the place of the tab.
    void ShowPetFavorite(bool isShown);

    // For the tutorial: the first pet of the list. Null while it is empty.
    Ref<UICardPetSlot> GetFirstSlot() const;
    void SetTutorialPetScroll(int32_t petId);

protected:
    void Init() override;
    void OnShow() override;
    void OnHide() override;
    void OnStackBackBtn(BackButton& back) override;

private:
    static constexpr int TOP_TAB_MAX = 6;

    void BindTabs();
    void BindList();
    void ShowTab(PetUIMenu tab);
    bool HasList() const { return _currentCategory < PetUIMenu::PetCollection; }
    UIPetSubPanel& Panel() const { return *_panels[static_cast<size_t>(_currentCategory)]; }

    // The pets have changed.
    void Refresh() override;
    void ShowChangeTab();
    void ListPets();
    bool IsListed(const PetData& row) const;
    // Chooses another one if that is not listed.
    void KeepSelection();
    void Select(int32_t petId);
    // Null if none is chosen.
    const PetUIData* Selected() const;
    void ShowCards();
    void ShowSelected();
    void ShowCard(UICardPetSlot& card) const;
    void ShowModel(bool isShown);

    PetUIMenu _currentCategory = PetUIMenu::PetInfo;
    std::array<Ref<UIPetSubPanel>, TOP_TAB_MAX> _panels;
    std::array<Ref<Toggle>, TOP_TAB_MAX> _toggles;
    Ref<GradeTabs> _grades;
    Ref<ReusableScrollRect> _list;
    std::vector<PetUIData> _pets;
    int32_t _selectedId = 0;
    Ref<PetPreview> _preview;
    CachedIcons _icons;
};

}
