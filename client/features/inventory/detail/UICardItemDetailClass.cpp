/*
 * Shows either one text for everybody or a row of class icons with their names. The id alone
 * decides which, and each call sets both parts anew, so the card can be reused for another item.
 */
#include "client/features/inventory/detail/UICardItemDetailClass.h"

#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/VantaConst.h"
#include "client/data/loaders/character/LoaderUseClassData.h"
#include "client/ui/ClientConst.h"
#include "client/ui/UITooltip.h"
#include "client/ui/widgets/DynamicIcon.h"
#include "engine/base/Format.h"

namespace vanta {

REGISTER_KIND(UICardItemDetailClass, "UI/Inventory/UICardItemDetailClass.prefab");

namespace {

constexpr size_t ClassIconCount = 6;
// So many can be named beside their icons.
constexpr size_t MostNames = 3;

}

void UICardItemDetailClass::SetData(int useClassId) {
    Object().SetActive(useClassId != ClientConst::USECLASS_IMPOSSIBLE);
    Row<std::vector<eCharacterClass>> classes = DataManager::Get<LoaderUseClassData>().GetUseClassData(useClassId);
    bool isForAll = useClassId == VantaConst::ALL_POSSIBLE_USECLASS_ID || !classes;
    SetActive("obj_class", !isForAll);
    SetActive("txt_classall", isForAll);
    if (isForAll) return SetText("txt_classall", Localization::Get("OBRANTIX_IVENTORY_ALL_USE"));

    std::string names;
    for (size_t i = 0; i < ClassIconCount; ++i) {
        std::string key = Format("obj_class{0}", i);
        // Slots past the end of the list count as None and are hidden like a None within it.
        eCharacterClass shown = i < classes->size() ? classes->at(i) : eCharacterClass::None;
        bool isShown = shown > eCharacterClass::None;
        SetActive(key, isShown);
        if (!isShown) continue;
        Element<DynamicIcon>(key)->SetIcon(ClientConst::CLASS_ICON_START + static_cast<int>(shown));
        std::string name = Localization::Get(Format("Class{0}", EnumName(shown)));
        names += (names.empty() ? "" : " / ") + name;
        // The handler holds copies of key and name, because both end with this pass of the loop
        // and the touch comes later.
        SetButtonClickHandler(key, [this, key, name] { UITooltip::ShowTooltip(name, Element<Rectangle>(key)); });
    }
    // Three classes read as "A / B / C". With four the text is emptied, and the names are still
    // told by touching the icons.
    SetText("txt_classes", classes->size() <= MostNames ? names : std::string());
}

}
