/*
 * Gives the tutorial's guides the elements they point at in other windows. Each Process method
 * wraps its lookup in a finder and passes it, directly or through a PointAt helper, to PointAt,
 * which drops it unless the scene's event key is the one for n and otherwise hands it to
 * AttachWhenFound. A finder looks its window up when it runs, and gives null as long as the
 * window, card or slot is not there. Some finders also act on the window, for example by turning
 * to the quest tab, so running one can change what the player sees.
 */
#include <string>
#include <utility>

#include "client/combat/SkillInfoManager.h"
#include "client/core/item/InstanceItem.h"
#include "client/features/bmstore/UIWindowBMStore.h"
#include "client/features/crafting/UIScreenCraft.h"
#include "client/features/enchant/UIWindowEnchant.h"
#include "client/features/hud/search/UIHUDTapQuestSearch.h"
#include "client/features/inventory/UIWidgetInventory.h"
#include "client/features/pets/UIPetWindow.h"
#include "client/features/quests/UIHUDQuest.h"
#include "client/features/quickslots/UIQuickslotContainer.h"
#include "client/features/quickslots/UIQuickslotManager.h"
#include "client/features/skills/UICardSkillSlot.h"
#include "client/features/skills/UIWidgetSkill.h"
#include "client/features/tutorial/TutorialUIBase.h"
#include "client/features/tutorial/UIHUDTutorialQuestCard.h"
#include "client/player/ZonePlayer.h"
#include "client/ui/UIManager.h"
#include "client/ui/cards/UICardItemSlot.h"

// What the guides point at in other windows.
namespace vanta {
namespace {

// Keeps null as null, so that a finder can pass on a failed lookup without a check of its own.
Ref<SceneObject> ObjectOf(const Ref<UIBase>& element) {
    return element ? &element->Object() : nullptr;
}

// Finders call this on each run instead of keeping the window, which may open after the finder was
// made or close between two runs.
template <class Window>
Ref<Window> OpenWindow() {
    return UIManager::Instance().GetActiveUI<Window>();
}

}

// What the pause returns is kept in _autoPlay, so that it lasts beyond this call. A further call
// replaces it.
void TutorialUIBase::PauseAutoPlay() {
    _autoPlay = ZonePlayer::Instance().AutoPlay().PauseAutoPlay();
}

void TutorialUIBase::PointAt(const SceneSequence& scene, int n, Finder find, std::function<void()> onFound,
                             float period) {
    // Callers need not know which step is running: a scene with another key ends here, and neither
    // the finder nor onFound is used.
    if (scene.uiEventKey() != GetSceneUIEventKey(n)) return;
    AttachWhenFound(GetTargetUIEventKey(n), std::move(find), period, std::move(onFound));
}

// Tries three things in turn: the slot with this very item, the same again after the inventory has
// been told the item's id, and at last a slot with an item of the same type.
void TutorialUIBase::ProcessInventory(const SceneSequence& scene, int n, ItemPtr target) {
    // The item data is checked here because the finder reads ItemType from it in the last resort.
    if (!target || !target->itemData()) return;
    PointAt(scene, n, [target]() -> Ref<SceneObject> {
        Ref<UIWidgetInventory> inventory = OpenWindow<UIWidgetInventory>();
        if (!inventory) return {};
        Ref<UICardItemSlot> card = inventory->GetItemSlot(target->serial);
        if (!card) {
            inventory->SetTutorialEquipItem(target->itemId);
            // The slot has to be asked for again, as the first answer was null and the call before
            // may have changed what the inventory shows.
            card = inventory->GetItemSlot(target->serial);
        }
        return ObjectOf(card ? card : inventory->GetItemSlotByItemType(target->itemData()->ItemType));
    });
}

void TutorialUIBase::ProcessEnchantInventory(const SceneSequence& scene, int n, ItemPtr target) {
    // The finder dereferences the item, so a null one must not get that far.
    if (!target) return;
    PointAt(scene, n, [target]() -> Ref<SceneObject> {
        Ref<UIWindowEnchant> window = OpenWindow<UIWindowEnchant>();
        return window ? ObjectOf(window->GetScrollCard(*target)) : nullptr;
    });
}

void TutorialUIBase::ProcessQuickSlotReg(const SceneSequence& scene, int n, int slotIndex) {
    // The index counts through both sets, left one first. If a set had 4 slots, index 5 would be
    // on the right, and PointAtQuickSlot would turn it into 5 % 4 = 1 there.
    bool isRight = slotIndex >= UIQuickslotContainer::_SLOT_PER_SET_;
    // Without an item the slot is pointed at whatever it holds, since the player has yet to fill
    // it.
    PointAtQuickSlot(scene, n, nullptr, isRight, slotIndex, 0.1f);
}

// A null item is allowed here, and then the slot given by its index is pointed at without regard
// to what it holds.
void TutorialUIBase::ProcessQuickSlotUse(const SceneSequence& scene, int n, ItemPtr item, bool isRight, int slot) {
    PointAtQuickSlot(scene, n, std::move(item), isRight, slot, 0.5f);
}

void TutorialUIBase::ProcessQuickSlotStart(const SceneSequence& scene, int n, ItemPtr item, bool isRight, int slot) {
    // Unlike ProcessQuickSlotUse, this does nothing without an item.
    if (item) PointAtQuickSlot(scene, n, std::move(item), isRight, slot, 0.25f);
}

// A negative slot means wherever the item lies. Otherwise the slot is given by its index, and if
// there is an item too, it must lie in that very slot before anything is found.
void TutorialUIBase::PointAtQuickSlot(const SceneSequence& scene, int n, ItemPtr item, bool isRight, int slot,
                                      float period) {
    auto find = [item = std::move(item), isRight, slot]() -> Ref<SceneObject> {
        Ref<UIQuickslotManager> slots = UIQuickslotManager::Find();
        Ref<UIQuickslotContainer> container = slots ? slots->GetContainer(!isRight) : nullptr;
        if (!container || !container->IsActiveAndEnabled()) return {};
        Ref<UIQuickslot> holder = item ? container->GetSettingSlot(*item) : nullptr;
        // This has to come before the remainder below, which stays negative for a negative slot.
        // Without an item the holder is null, so nothing is found.
        if (slot < 0) return ObjectOf(holder);
        // The remainder lets callers pass an index within one set or one that counts through both.
        Ref<UIQuickslot> meant = container->GetSlotByIndex(slot % UIQuickslotContainer::_SLOT_PER_SET_);
        // Until the server has put the item there, a touch would do nothing.
        return !item || meant == holder ? ObjectOf(meant) : nullptr;
    };
    PointAt(scene, n, find, nullptr, period);
}

void TutorialUIBase::ProcessTutorialTeleport(const SceneSequence& scene, int n) {
    PointAtTutorialCard(scene, n, UIHUDTutorialQuestCard::TutorialTeleport, nullptr);
}

void TutorialUIBase::ProcessTutorialAuto(const SceneSequence& scene, int n, bool pauseAutoPlay) {
    // The pause sits in onFound and not in this method, so that a call for another scene does not
    // interrupt auto play.
    PointAtTutorialCard(scene, n, UIHUDTutorialQuestCard::TutorialCardBG, [this, pauseAutoPlay] {
        if (pauseAutoPlay) PauseAutoPlay();
    });
}

// The finder keeps `key` as a view and runs after this method has returned. The callers pass
// constants of the card's class, which last; a view of a temporary string would dangle.
void TutorialUIBase::PointAtTutorialCard(const SceneSequence& scene, int n, std::string_view key,
                                         std::function<void()> onFound) {
    auto find = [this, key]() -> Ref<SceneObject> {
        // The panel may be put away, or show the other tab.
        if (Ref<UIHUDTapQuestSearch> panel = OpenWindow<UIHUDTapQuestSearch>()) panel->ActiveQuestTab();
        Ref<UIHUDQuest> tracker = OpenWindow<UIHUDQuest>();
        // The card is looked up by the tutorial's id on each run, so a tracker that has rebuilt
        // its cards does no harm.
        Ref<UIHUDTutorialQuestCard> card = tracker ? tracker->TryGetTutorialCard(_tutorialId) : nullptr;
        return card ? card->GetSceneObject(key) : nullptr;
    };
    PointAt(scene, n, find, std::move(onFound));
}

void TutorialUIBase::ProcessSkillWidgetDetail(const SceneSequence& scene, int n, ItemPtr skillbook) {
    PointAtSkill(scene, n, std::move(skillbook), "btn_tooltip");
}

void TutorialUIBase::ProcessSkillWidgetSelect(const SceneSequence& scene, int n, ItemPtr skillbook) {
    PointAtSkill(scene, n, std::move(skillbook), "btn_skill");
}

// The skill's id is the ItemFunction of the book. The key is copied into a string, so that the
// finder does not depend on the caller's text.
void TutorialUIBase::PointAtSkill(const SceneSequence& scene, int n, ItemPtr skillbook, std::string_view key) {
    if (!skillbook || !skillbook->itemData()) return;
    // Asking for the card turns the list, so that is done only when the card shows something else.
    auto find = [skillId = skillbook->itemData()->ItemFunction, key = std::string(key),
                 card = Ref<UICardSkillSlot>()]() mutable -> Ref<SceneObject> {
        Ref<UIWidgetSkill> window = OpenWindow<UIWidgetSkill>();
        // A skill that the server has not taught yet cannot be put into a slot.
        if (!window || !SkillInfoManager::Instance().GetPlayerSkill(skillId)) return {};
        // The card stays in the finder from one run to the next, which is why the lambda is
        // mutable. A card that has since been given another skill is noticed by its id and
        // replaced.
        if (!card || card->SkillBaseID() != skillId) card = window->GetSkillCard(skillId);
        return card ? card->GetSceneObject(key) : nullptr;
    };
    PointAt(scene, n, find, [this] { PauseAutoPlay(); });
}

void TutorialUIBase::ProcessCraftMenuSelect(const SceneSequence& scene, int n) {
    PointAt(scene, n, []() -> Ref<SceneObject> {
        Ref<UIScreenCraft> screen = OpenWindow<UIScreenCraft>();
        // The category is fixed, so a guide that crafts something from another one needs a change
        // here.
        Ref<UICardCraftCategory> card = screen ? screen->GetMenuCard(eMainCategoryMenu::TShirt) : nullptr;
        return card ? card->GetSceneObject("btn_category") : nullptr;
    });
}

void TutorialUIBase::ProcessCraftTargetSelect(const SceneSequence& scene, int n, Row<ItemData> target) {
    // The finder dereferences the row each time the window is open, so null is turned away before
    // it is made.
    if (!target) return;
    PointAt(scene, n, [target]() -> Ref<SceneObject> {
        Ref<UIScreenCraft> screen = OpenWindow<UIScreenCraft>();
        Ref<UICardCraftItemList> card = screen ? screen->GetTargetCard(*target) : nullptr;
        return card ? card->GetSceneObject("btn_item") : nullptr;
    });
}

void TutorialUIBase::ProcessSelectBMMainMenu(const SceneSequence& scene, int n) {
    PointAt(scene, n, []() -> Ref<SceneObject> {
        Ref<UIWindowBMStore> store = OpenWindow<UIWindowBMStore>();
        Ref<UICardBMCategory> tab = store ? store->GetMainMenu(eStoreCategory::Summon) : nullptr;
        // The target is the toggle inside the tab, not the tab's own object.
        return tab ? &tab->GetToggle()->Object() : nullptr;
    });
}

void TutorialUIBase::ProcessSelectBMSubMenu(const SceneSequence& scene, int n) {
    PointAt(scene, n, []() -> Ref<SceneObject> {
        Ref<UIWindowBMStore> store = OpenWindow<UIWindowBMStore>();
        Ref<UICardBMSubCategory> tab = store ? store->GetSubMenu(eStoreSubCategory::Summons) : nullptr;
        return tab ? &tab->GetToggle()->Object() : nullptr;
    });
}

void TutorialUIBase::ProcessSelectBMItem(const SceneSequence& scene, int n, int productId) {
    PointAt(scene, n, [productId]() -> Ref<SceneObject> {
        Ref<UIWindowBMStore> store = OpenWindow<UIWindowBMStore>();
        Ref<UICardBMProduct> card = store ? store->GetProductCard(productId) : nullptr;
        return card ? &card->GetSelectButton()->Object() : nullptr;
    });
}

void TutorialUIBase::ProcessSelectPet(const SceneSequence& scene, int n) {
    auto findCard = []() -> Ref<UICardPetSlot> {
        Ref<UIPetWindow> window = OpenWindow<UIPetWindow>();
        Ref<UICardPetSlot> card = window ? window->GetFirstSlot() : nullptr;
        // An empty first slot counts as not found, so whoever gets a card from here may use its
        // pet without a check.
        return card && card->Pet() ? card : nullptr;
    };
    // The player may have scrolled half of it out of sight.
    auto showWhole = [findCard] {
        // The card is looked up anew, since this is a callback of its own and the finder's result
        // is not passed to it.
        if (Ref<UICardPetSlot> card = findCard()) {
            // The window needs no check, because findCard has just got the card from it.
            OpenWindow<UIPetWindow>()->SetTutorialPetScroll(card->Pet()->PetId());
        }
    };
    PointAt(scene, n, [findCard] { return ObjectOf(findCard()); }, showWhole);
}

}
