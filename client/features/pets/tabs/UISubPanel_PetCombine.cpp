/*
 * Gathers copies of pets into units of three and sends them to be combined. Touches on pets,
 * cancelling and the automatic choice all change _units and then call onListChanged; Refresh draws
 * unit i on card i and sets the buttons. Two rules hold between these steps: no unit is empty, and
 * all pets have the grade of the first one. Nothing is taken from the stock here, so copies
 * already chosen must be counted against it.
 */
#include "client/features/pets/tabs/UISubPanel_PetCombine.h"

#include <algorithm>
#include <map>

#include "client/core/sound/SoundManager.h"
#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/pet/LoaderPetMixData.h"
#include "client/features/pets/PetContents.h"
#include "client/features/pets/popups/UIPopupPetResult.h"
#include "client/features/pets/tabs/UICardPetSynthesisList.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "engine/base/Format.h"
#include "engine/ui/PageSnap.h"

namespace vanta {

REGISTER_KIND(UISubPanel_PetCombine);

namespace {

constexpr int CancelSound = 100004;
constexpr size_t UnitsPerPage = 3;
constexpr int64_t CountForReward = 20;

bool IsFull(const PetCompositeUnit& unit) {
    return unit.petIdList.size() == PetContents::PetsPerUnit;
}

bool CanCombine(const PetData& row) {
    // Both are needed: the pet itself must allow it, and the mix table must have a row for its
    // grade.
    return row.PetMix && DataManager::Get<LoaderPetMixData>().GetPetMixData(row.PetRank);
}

// The grade of those pets of the player that can be combined, else None.
eItemRank CombinableRank(int32_t petId) {
    Row<PetData> row = PetRow(petId);
    return row && CanCombine(*row) ? row->PetRank : eItemRank::None;
}

void Tell(std::string_view messageKey) {
    UIManager::Instance().ShowSystemMessageLocalized(messageKey);
}

}

void UISubPanel_PetCombine::Init() {
    for (size_t i = 0; i < _cards.size(); ++i) {
        _cards[i] = Element<UICardPetSynthesisList>(Format("obj_unit{0}", i));
        // The card's number serves as the index into _units, which holds because Refresh draws
        // them in the same order.
        _cards[i]->OnCancel = [this, i](int place) { OnClickCancel(i, place); };
    }
    SetButtonClickHandler("btn_petcombine", [this] { OnClickCombine(); });
    SetButtonClickHandler("btn_petautocombine", [this] { OnClickAuto(); });
    SetButtonClickHandler("btn_recieveacc", [this] { OnClickACCReward(); });
}

// Each visit begins anew.
void UISubPanel_PetCombine::OnShow() {
    _units.clear();
    Element<PageSnap>("combineScrollView")->JumpTo(0);
}

void UISubPanel_PetCombine::Refresh() {
    for (size_t i = 0; i < _cards.size(); ++i) {
        _cards[i]->SetPets(i < _units.size() ? _units[i].petIdList : std::vector<int32_t>());
    }
    UIUtil::Interactable(Element<Button>("btn_petcombine"),
                         std::ranges::any_of(_units, IsFull) && !PetContents::Instance().IsCombining(),
                         Element("spr_disableCombine"));
    // One copy that can be combined is enough to enable the button. Whether three of a grade exist
    // is found out only at the click, which then answers with a message.
    bool hasAny = std::ranges::any_of(PetContents::Instance().DicPetInfoData(), [](const auto& entry) {
        return entry.second.stack > 0 && CombinableRank(entry.first) != eItemRank::None;
    });
    UIUtil::Interactable(Element<Button>("btn_petautocombine"), hasAny && !PetContents::Instance().IsCombining(),
                         Element("spr_disableAuto"));
    RefreshCombineReward();
}

void UISubPanel_PetCombine::RefreshCombineReward() {
    bool hasReward = _rank == eItemRank::Rare || _rank == eItemRank::Epic;
    SetActive("obj_petcombinereward", hasReward);
    if (!hasReward) return;
    int64_t count = PetContents::Instance().GetCompositeCount(_rank);
    SetText("lbl_combinecount",
            Localization::Format(
                _rank == eItemRank::Epic ? "UI_ Synthesis_Screen_Gage_2" : "UI_ Synthesis_Screen_Gage_1", count));
    SetText("lbl_combinegrade", UIUtil::ToItemGradeString(_rank));
    SetImageColor("img_combinegrade", UIUtil::GetItemGradeColor(_rank));
    // A fraction for the bar, but whole rewards for the number: a count of 12 fills 0.6 and shows
    // x 0, while 45 shows x 2.
    Element<Image>("slr_combinereward")->SetFill(static_cast<float>(count) / CountForReward);
    SetText("lbl_recievecount", Format("x {0}", count / CountForReward));
    UIUtil::Interactable(Element<Button>("btn_recieveacc"), count >= CountForReward, Element("spr_disableReceive"));
}

int UISubPanel_PetCombine::GetRegistPetCount(int32_t petId) const {
    int64_t count = 0;
    for (const PetCompositeUnit& unit : _units) count += std::ranges::count(unit.petIdList, petId);
    return static_cast<int>(count);
}

void UISubPanel_PetCombine::OnClickSlot(int32_t petId) {
    // Until the reply has come, the pets that are being combined still seem to be there.
    if (PetContents::Instance().IsCombining()) return;
    const PetPacket* pet = PetContents::Instance().FindPet(petId);
    // The stack still includes the chosen copies. With a stack of 2 and both in units, a third
    // touch is refused.
    if (!pet || pet->stack <= GetRegistPetCount(petId)) {
        return Tell("SystemMessage_Featured_Orbendale_RegisterNoOrbendale");
    }
    if (!AddCard(petId)) return;
    onListChanged();
    // AddCard has succeeded, so there is at least one unit and the subtraction can't wrap. Four
    // units lead to page 3 / 3 = 1, the second one.
    Element<PageSnap>("combineScrollView")->TurnTo(static_cast<int>((_units.size() - 1) / UnitsPerPage));
}

bool UISubPanel_PetCombine::AddCard(int32_t petId) {
    eItemRank rank = CombinableRank(petId);
    if (rank == eItemRank::None) return false;
    // The first pet stands for the grade of all. Reading it needs the rule that no unit is empty.
    if (!_units.empty() && CombinableRank(_units.front().petIdList.front()) != rank) {
        Tell("SystemMessage_Featured_Orbendale_SameGradeOrbendale");
        return false;
    }
    // Takes the first unit with room, so a gap left by cancelling is filled before a new unit
    // begins. Only when all nine are full is the pet refused.
    auto unit = std::ranges::find_if_not(_units, IsFull);
    if (unit == _units.end()) {
        if (_units.size() == _cards.size()) {
            Tell("SystemMessage_Pet_10");
            return false;
        }
        // Adding may move the units in memory, so the iterator must be taken from the result. The
        // new unit gets its pet right below and is never left empty.
        unit = _units.emplace(unit);
    }
    unit->petIdList.push_back(petId);
    return true;
}

void UISubPanel_PetCombine::OnClickCancel(size_t unit, size_t place) {
    SoundManager::PlaySound(CancelSound);
    std::vector<int32_t>& petIds = _units.at(unit).petIdList;
    // The pets behind it move up by one place, and later units move up if this one becomes empty.
    // The indices on the cards are right again only after they are redrawn.
    petIds.erase(petIds.begin() + static_cast<ptrdiff_t>(place));
    std::erase_if(_units, [](const PetCompositeUnit& each) { return each.petIdList.empty(); });
    onListChanged();
}

void UISubPanel_PetCombine::OnClickAuto() {
    eItemRank rank = FindCombinableGrade();
    if (rank == eItemRank::None) return Tell("SystemMessage_Featured_Orbendale_RegisterNoOrbendale");
    std::vector<int32_t> copies;
    // No more than 27 copies fit into nine units, so a huge stack of one pet isn't copied out in
    // full.
    const int32_t most = static_cast<int32_t>(_cards.size() * PetContents::PetsPerUnit);
    for (const auto& [petId, pet] : PetContents::Instance().DicPetInfoData()) {
        if (CombinableRank(petId) == rank) copies.insert(copies.end(), std::clamp(pet.stack, 0, most), petId);
    }
    // Replaces whatever the player had chosen. Eight copies give two units and leave two copies
    // out; 40 copies give nine units. Copies of one pet lie next to each other, so a unit may hold
    // the same pet several times.
    _units.assign(std::min(copies.size() / PetContents::PetsPerUnit, _cards.size()), {});
    auto copy = copies.begin();
    for (PetCompositeUnit& unit : _units) {
        unit.petIdList.assign(copy, copy + PetContents::PetsPerUnit);
        copy += PetContents::PetsPerUnit;
    }
    onListChanged();
    Element<PageSnap>("combineScrollView")->TurnTo(0);
}

eItemRank UISubPanel_PetCombine::FindCombinableGrade() const {
    // The map is ordered by grade, so the first one with enough copies is the lowest. With two
    // copies of one grade and five of the next, the next is returned. Pets that can't be combined
    // gather under None, which is skipped.
    std::map<eItemRank, int64_t> copies;
    for (const auto& [petId, pet] : PetContents::Instance().DicPetInfoData()) {
        copies[CombinableRank(petId)] += pet.stack;
    }
    for (const auto& [rank, count] : copies) {
        bool isMeant = rank != eItemRank::None && (_rank == eItemRank::None || _rank == rank);
        if (isMeant && count >= static_cast<int64_t>(PetContents::PetsPerUnit)) return rank;
    }
    return eItemRank::None;
}

void UISubPanel_PetCombine::OnClickCombine() {
    // Full units leave the list only if the request went out; otherwise they stay for another try.
    // Incomplete ones stay in either case.
    if (PetContents::Instance().SendPetCombine(_units).IsSent()) std::erase_if(_units, IsFull);
    onListChanged();
}

void UISubPanel_PetCombine::OnClickACCReward() const {
    // ForCombinations stands where an exchange would pass its index. The grade is copied, so a
    // later change of the menu doesn't affect the popup.
    UIManager::Instance().ShowUI<UIPopupPetResult>([rank = _rank](UIPopupPetResult& popup) {
        popup.SetSpecialChangePetSelectResult(rank, UIPopupPetResult::ForCombinations);
    });
}

}
