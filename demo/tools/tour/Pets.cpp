// All that players do with their pets. Each chapter begins and ends in the zone, with no window open.

#include <array>
#include <deque>
#include <string_view>
#include <vector>

#include "client/features/pets/PetContents.h"
#include "client/features/pets/UIPetWindow.h"
#include "client/features/pets/UIPopupPetFavorite.h"
#include "client/features/pets/popups/UIPopupPetResult.h"
#include "client/features/pets/tabs/PetLevelButton.h"
#include "client/features/pets/tabs/UICardPetSkill.h"
#include "client/ui/UIManager.h"
#include "demo/tools/tour/Tour.h"

namespace vanta {
namespace {

// Rows of PetData.
constexpr int32_t BrownBat = 11002;
constexpr int32_t SnowFox = 12004;
constexpr int32_t EmberSlime = 13001;
constexpr int32_t CaveBat = 13002;
constexpr int32_t FrostWolf = 13003;
constexpr int32_t MossOwl = 13004;
constexpr int32_t StormBat = 14001;
constexpr int32_t MoonWolf = 14002;
constexpr int32_t FlameFox = 14004;
constexpr int32_t FrostDrake = 15002;
constexpr int32_t DawnDrake = 15001;
// Of ItemData.
constexpr int32_t GreatCompanionCall = 723;
constexpr int32_t SkillScroll = 738;

// A plain function, so that it can be handed to Await as the condition wherever the window is
// opened, from the menu or by a scroll.
bool IsPetWindowOpen() {
    return static_cast<bool>(UIManager::Instance().GetActiveUI<UIPetWindow>());
}

// Only to be called while the window is open, as the result is dereferenced unchecked. Chapters
// close the window and open it again, so it is looked up each time instead of being kept.
UIPetWindow& PetWindow() {
    return *UIManager::Instance().GetActiveUI<UIPetWindow>();
}

// Ends only when the window is there, so callers may use PetWindow() at once. The pause gives it
// time to settle before the first push.
void OpenPets(Guide& guide) {
    guide.OpenFromMenu("Pet");
    guide.Await("the pets", IsPetWindowOpen);
    guide.Wait(0.5);
}

void OpenTab(Guide& guide, PetUIMenu tab) {
    // The name is built from the number of the enumerator, so a change to the values of PetUIMenu
    // would lead to other tabs.
    guide.PushIn(PetWindow(), Format("tab_menu{0}", static_cast<int>(tab)));
    guide.Wait(0.3);
}

// Scrolls the list until the card of this pet is in view, and taps it. The pet has to be in the
// list as it is filtered at that moment, so grade toggles are pushed before this call.
// ArrangeFavorites uses it as well, where the same window is reached through the popup of
// favourites.
void ChoosePet(Guide& guide, int32_t petId) {
    guide.Tap(guide.ScrollToEntry<PetUIData>(PetWindow(), "petcardscroll",
                                             [petId](const PetUIData& pet) { return pet.PetId() == petId; }));
    guide.Wait(0.5);
}

void ClosePets(Guide& guide) {
    guide.Hit(Key::Escape);
    guide.Wait(0.5);
}

void LookAtPets(Guide& guide) {
    OpenPets(guide);
    guide.Reach("pets", 1);
    ChoosePet(guide, MoonWolf);
    guide.Reach("one-with-a-skill", 1);
    guide.PushIn(PetWindow(), "tgl_grade1");
    guide.Wait(0.5);
    ChoosePet(guide, FrostDrake);
    guide.Reach("legendary-ones", 1);
    ClosePets(guide);
}

// Sends a pet out and calls it back. The window is opened a second time to show the card of the
// pet that is out, and the chapter ends without a companion, as it began.
void SummonPet(Guide& guide) {
    OpenPets(guide);
    ChoosePet(guide, FrostWolf);
    guide.PushIn(PetWindow(), "btn_pet");
    guide.Await("the pet", [] { return PetContents::CurrentPetID() == FrostWolf; });
    guide.Reach("companion", 2);
    OpenPets(guide);
    guide.Reach("the-one-that-is-out", 1);
    guide.PushIn(PetWindow(), "btn_petcancel");
    // An id of 0 means that no pet is out.
    guide.Await("its farewell", [] { return PetContents::CurrentPetID() == 0; });
    guide.Reach("alone", 1);
}

// Feeds one pet by hand and then automatically, and afterwards looks at two others on the same
// tab: one that is almost grown, and one without levels.
void FeedPet(Guide& guide) {
    OpenPets(guide);
    OpenTab(guide, PetUIMenu::PetLevel);
    ChoosePet(guide, FrostWolf);
    guide.Reach("levels", 0.5);
    UIBase& berries = *PetWindow().Element<PetLevelButton>("obj_levelupmaterial0");
    // The button is looked up within the first material's slot, which settles which material is
    // meant. It is held for three seconds instead of being tapped, so that it feeds repeatedly.
    guide.Hold(berries.Element<Button>("btn_itemlevelupmaterial")->Element(), 3);
    guide.Reach("fed", 0.3);
    guide.PushIn(PetWindow(), "btn_autolevelup");
    // These two stages show one and the same rise, first under way and then finished.
    guide.Reach("it-rises", 0.8);
    guide.Reach("a-level-higher", 1.5);
    ChoosePet(guide, SnowFox);
    guide.Reach("almost-grown", 0.5);
    ChoosePet(guide, BrownBat);
    guide.Reach("without-levels", 0.5);
    ClosePets(guide);
}

void AwakenPet(Guide& guide) {
    OpenPets(guide);
    OpenTab(guide, PetUIMenu::PetLevel);
    ChoosePet(guide, FlameFox);
    guide.Reach("grown-up", 0.5);
    // Settles the server's next draw, so that the awakening turns out the same in every run. It
    // must come before the push that leads to the question, and above all before the answer.
    guide.server.dice.Preset({0});
    guide.PushIn(PetWindow(), "btn_awaken");
    guide.Reach("awakening-question", 0.3);
    guide.Push("btn_yes");
    // The result waits covered until it is touched, and only then is there something to confirm.
    // ShowAwakening shows the same two steps with pictures.
    guide.Push("btn_effect");
    guide.Wait(1);
    guide.Push("btn_ok");
    guide.Reach("further-levels", 0.5);
    ClosePets(guide);
}

// Reaches the window by using a scroll from the bag instead of the menu, and so waits for it by
// itself. It shows a pet that can learn, one without skills and one that isn't the player's,
// before a skill is replaced.
void TeachPet(Guide& guide) {
    guide.Push("btn_menu_Inventory");
    guide.Wait(0.5);
    guide.Use(guide.FindInBag(SkillScroll));
    guide.Await("the pets", IsPetWindowOpen);
    guide.Wait(0.5);
    ChoosePet(guide, FrostWolf);
    guide.Reach("skills", 0.5);
    ChoosePet(guide, BrownBat);
    guide.Reach("without-skills", 0.5);
    ChoosePet(guide, FrostDrake);
    guide.Reach("skills-of-a-stranger", 0.5);
    // The skill goes to the pet chosen last, so FrostWolf has to be chosen again after the look at
    // the others.
    ChoosePet(guide, FrostWolf);
    guide.PushIn(*PetWindow().Element<UICardPetSkill>("obj_skillslot1"), "btn_skillok");
    guide.PushIn(PetWindow(), "btn_skillup");
    guide.Reach("skill-question", 0.3);
    guide.Push("btn_yes");
    guide.Reach("another-skill", 0.5);
    ClosePets(guide);
}

// These will come out of the next draw.
void PresetDraw(Guide& guide, const std::vector<eItemRank>& ranks) {
    // For each pet the server draws its rank, and then which of that.
    std::deque<double> shares;
    // Every pet takes two shares, in the order in which the server draws them. The eleven ranks of
    // a draw thus give 22 shares; a missing or additional one would shift the meaning of all that
    // follow.
    for (eItemRank rank : ranks) {
        // A rank of value 1 takes 0.0, one of value 3 takes 0.8 and one of value 5 takes 0.99, the
        // lower bounds in the server's draw. Values outside 1 to 5 make at() throw, 0 included,
        // since the subtraction wraps around.
        shares.push_back(std::array{0.0, 0.5, 0.8, 0.95, 0.99}.at(static_cast<size_t>(rank) - 1));
        // Varies which pet of the rank comes. The size already counts the rank's share, so it is
        // odd here: 1, 3, 5, 7, 9 give 0.15, 0.45, 0.75, 0 and 0.3. The remainder is at most 6,
        // which keeps the share at or below 0.9 and so under 1. The pattern repeats after seven
        // pets.
        shares.push_back(0.3 * static_cast<double>(shares.size() % 7) / 2);
    }
    guide.server.dice.Preset(std::move(shares));
}

// Opens the marble in front, and looks at who comes.
void OpenMarble(Guide& guide, std::string_view name) {
    // The marble can be dragged only once its button is there, and the callers see to it that the
    // right one is in front.
    guide.Await("btn_Draw");
    guide.Wait(0.3);
    guide.Drag("btn_Draw", {0, 300});
    guide.Reach(Format("{0}-light", name), 0.5);
    guide.Await("btn_OK");
    guide.Reach(name, 0.5);
    guide.Push("btn_OK");
}

// Draws twice. The first draw holds one legendary, one epic and one rare pet, each of which gets a
// marble to open by hand; the second holds none of these, so it can be skipped to its end without
// marbles.
void DrawPets(Guide& guide) {
    using enum eItemRank;
    // Set before the scroll is used, as the server draws when it is used.
    PresetDraw(guide, {Normal, Quality, Legendary, Normal, Quality, Epic, Normal, Normal, Rare, Quality, Normal});
    guide.Push("btn_menu_Inventory");
    guide.Wait(0.5);
    guide.Use(guide.FindInBag(GreatCompanionCall));
    guide.Await("btn_Skip");
    guide.Reach("draw", 0.3);
    guide.Reach("omen", 1.6);
    guide.Await("btn_OK");
    guide.Reach("lightning", 1.2);
    guide.Await("btn_Draw");
    guide.Reach("marble", 1);
    guide.Press("btn_Draw");
    // Ten moves of 10 make 100, a third of the 300 that OpenMarble drags. After the release the
    // marble is still closed, so OpenMarble can open the same one.
    for (int step = 0; step < 10; ++step) guide.Move({0, 10});
    guide.Reach("marble-half-open", 0.1);
    guide.Release();
    OpenMarble(guide, "legendary");
    guide.Reach("two-more-wait", 1);
    // Turns the next marble to the front, without which OpenMarble would find none to drag.
    guide.Drag("btn_Revolve", {-200, 0});
    OpenMarble(guide, "epic");
    guide.Drag("btn_Revolve", {-200, 0});
    OpenMarble(guide, "rare");
    guide.Reach("all-drawn", 1);
    guide.Push("btn_Redraw");
    guide.Reach("draw-again", 0.5);
    guide.Push("btn_change");
    guide.Reach("draw-again-for-diamonds", 0.5);
    guide.Push("btn_change");
    // Only now, after the first draw has taken its shares and before the answer below starts the
    // second one.
    PresetDraw(guide, {Normal, Quality, Normal, Quality, Normal, Normal, Quality, Normal, Quality, Normal, Normal});
    guide.Push("btn_yes");
    guide.Push("btn_Skip");
    guide.Push("btn_OK");
    guide.Reach("no-rare-ones", 1);
    guide.Push("btn_OK");
    guide.Reach("after-the-draw", 1);
    guide.Hit(Key::Escape);
}

// Goes through the collections by bookmark, by bonus and by name. The bookmark is set at the
// beginning, so that the list of bookmarked ones has an entry later.
void CollectPets(Guide& guide) {
    OpenPets(guide);
    OpenTab(guide, PetUIMenu::PetCollection);
    guide.Reach("collections", 1);
    // The first slot in view, kept only for the next pushes. Once another list is shown, the slot
    // may stand for another collection.
    UIBase& first = *PetWindow().Element<ReusableScrollRect>("obj_listcontainer")->GetSlot(0)->Object().Get<UIBase>();
    guide.PushIn(first, "tgl_bookmark");
    guide.PushIn(first, "obj_pet0");
    guide.Reach("name-of-a-pet", 0.5);
    guide.PushIn(PetWindow(), "obj_subtapcomplet");
    guide.PushIn(PetWindow(), "btn_effectinfo");
    guide.Reach("bonuses-of-collections", 0.5);
    guide.PushIn(PetWindow(), "obj_subtapbookmark");
    guide.Reach("bookmarked-collection", 0.5);
    guide.PushIn(PetWindow(), "btn_collectioneffectfilter");
    guide.Reach("filter-for-collections", 0.5);
    guide.PushIn(PetWindow(), "tgl_preset_202");
    guide.Reach("filtered-collections", 0.5);
    guide.PushIn(PetWindow(), "btn_searchitem");
    // The name comes from the table row and isn't written out here, so the search finds what the
    // client itself calls this pet.
    guide.SearchFor(PetUIData(*PetRow(MoonWolf)).Name(), "search-for-collections");
    guide.Reach("collections-with-that-pet", 0.5);
    ClosePets(guide);
}

// What combinations and exchanges bring.
void WatchThemCome(Guide& guide) {
    guide.Push("btn_Skip");
    guide.Push("btn_OK");
    guide.Wait(1);
}

// By hand those of one grade, which earn a choice, and then as many as possible of the lowest one.
void CombinePets(Guide& guide) {
    OpenPets(guide);
    OpenTab(guide, PetUIMenu::PetCombine);
    guide.Reach("combine", 1);
    guide.PushIn(PetWindow(), "tgl_grade3");
    ChoosePet(guide, CaveBat);
    ChoosePet(guide, FrostWolf);
    guide.Reach("two-of-three", 0.5);
    ChoosePet(guide, CaveBat);
    ChoosePet(guide, MossOwl);
    guide.Reach("rare-ones", 0.5);
    guide.PushIn(PetWindow(), "btn_petcombine");
    guide.Push("btn_Skip");
    // A marble is left even after the skip. OpenMarble confirms the pet in it, and the push that
    // follows closes the results.
    OpenMarble(guide, "made-of-three");
    guide.Push("btn_OK");
    guide.Reach("combined-rare-ones", 1);
    guide.PushIn(PetWindow(), "btn_recieveacc");
    guide.Reach("earned-choice", 0.5);
    // The choice is only looked at: the popup is closed without taking a pet. Its button is looked
    // up within the popup, as the window below stays open.
    guide.PushIn(*UIManager::Instance().GetActiveUI<UIPopupPetResult>(), "btn_close");
    // The grade is set before the automatic filling, which is meant to use up pets of the lowest
    // one.
    guide.PushIn(PetWindow(), "tgl_grade0");
    guide.PushIn(PetWindow(), "btn_petautocombine");
    guide.Reach("filled-in", 1);
    guide.PushIn(PetWindow(), "btn_petcombine");
    WatchThemCome(guide);
    guide.Reach("made-of-many", 0.5);
    guide.Push("btn_OK");
    guide.Reach("combined-many", 0.5);
    ClosePets(guide);
}

// Exchanges one pet for another and keeps the outcome. The first confirmation pays for the
// exchange; the pet is settled only by the later question of whether to keep it.
void ExchangePets(Guide& guide) {
    OpenPets(guide);
    OpenTab(guide, PetUIMenu::PetChange);
    guide.Reach("exchanges", 1);
    guide.Push("btn_detail");
    guide.Reach("what-it-gives", 0.5);
    guide.Push("btn_detailclose");
    guide.Push("btn_petchange");
    guide.Push("btn_pick");
    guide.Push("btn_cost");
    WatchThemCome(guide);
    guide.Reach("another-one", 0.5);
    guide.Push("btn_OK");
    guide.Reach("exchanged", 0.5);
    guide.Push("btn_petcomplited");
    guide.Reach("keep-it", 0.5);
    guide.Push("btn_yes");
    guide.Reach("kept", 1);
    ClosePets(guide);
}

// Opens the favourites by a scroll and from there the pets, which leaves two windows to close at
// the end. One pet is added, moved to another place and removed with all the others.
void ArrangeFavorites(Guide& guide) {
    constexpr int32_t CallScroll = 721;
    guide.Push("btn_menu_Inventory");
    guide.Wait(0.5);
    guide.Use(guide.FindInBag(CallScroll));
    guide.Await("btn_petmanage");
    guide.Reach("favourites", 1);
    guide.Push("btn_petmanage");
    guide.Await("btn_deleteall");
    guide.Reach("places", 1);
    ChoosePet(guide, MoonWolf);
    guide.Reach("a-new-one", 0.5);
    guide.Push("btn_fav_add");
    guide.Reach("in-its-place", 0.5);
    guide.Push("btn_fav_change");
    guide.Reach("changed-places", 0.5);
    guide.Push("btn_deleteall");
    guide.Reach("remove-all", 0.5);
    guide.Push("btn_yes");
    guide.Reach("none-left", 0.5);
    // First the popup by its own button, then the window of pets by Escape.
    guide.PushIn(*UIManager::Instance().GetActiveUI<UIPopupPetFavorite>(), "btn_close");
    ClosePets(guide);
}

// From here on nothing is asked of the server: the outcomes are put into the popup directly, so
// that each kind can be shown without depending on chance. TouchCard calls this again while the
// popup is open, and relies on getting the same one with its content.
UIPopupPetResult& Results() {
    return *UIManager::Instance().ShowUI<UIPopupPetResult>();
}

// The index counts from 0 among the cards of the list, so 1 is the second card; at() throws if
// there are fewer.
void TouchCard(Guide& guide, size_t index) {
    guide.PushIn(*Results().Element("obj_cardlist")->FindAll<UICardPetSlotEx>().at(index), "btn_pick");
}

// Takes two pictures, one with the outcome still covered and one after the touch that uncovers it.
// Failure goes the same way as success, only with hasSucceeded false.
void ShowAwakening(Guide& guide, std::string_view outcome, int32_t petId, bool hasSucceeded) {
    Results().SetAwakenResult(petId, hasSucceeded);
    guide.Reach(Format("{0}-waits", outcome), 1);
    guide.Push("btn_effect");
    guide.Reach(outcome, 1);
    guide.Push("btn_ok");
}

void ShowResults(Guide& guide) {
    ShowAwakening(guide, "awakened", DawnDrake, true);
    ShowAwakening(guide, "not-awakened", MoonWolf, false);
    Results().SetSkillResult(FrostWolf);
    // The skill uncovers itself, so there is no touch between these two pictures.
    guide.Reach("skill-waits", 1);
    guide.Reach("skill", 1.5);
    guide.Push("btn_ok");

    Results().SetCombineResult({{.petId = FrostWolf}, {.petId = EmberSlime}}, {{.petId = StormBat}}, eItemRank::Rare);
    guide.Reach("combined", 0.5);
    // One card is touched by itself, and the rest are opened together by btn_allopen, so both ways
    // are seen.
    TouchCard(guide, 1);
    guide.Reach("combined-reel", 3);
    guide.Push("btn_allopen");
    guide.Reach("combined-open", 2);
    guide.Push("btn_ok");
}

// Shows three choices of a pet, each closed without being confirmed: an exchange with redraws
// left, a special exchange of epic rank, and the reward for combining.
void ShowChoices(Guide& guide) {
    PetChangePacket exchange{.idx = 1, .petId = FrostWolf, .redrawCount = 3};
    Results().SetChangeSelectResult(exchange);
    TouchCard(guide, 1);
    guide.Reach("exchange", 0.5);
    guide.Push("btn_close");
    Results().SetSpecialChangePetSelectResult(eItemRank::Epic, exchange.idx);
    TouchCard(guide, 1);
    TouchCard(guide, 2);
    guide.Reach("special-exchange", 0.5);
    guide.Push("btn_close");
    // The -1 takes the place of an exchange's idx, as this choice belongs to no exchange.
    Results().SetSpecialChangePetSelectResult(eItemRank::Rare, -1);
    guide.Reach("reward-for-combining", 0.5);
    guide.Push("btn_close");
}

// FeedPet and TeachPet come before CombinePets, which offers FrostWolf for a combination and may
// use it up. The staged results come last, since they need nothing from the chapters.
const Tour pets(
    "pets",
    [](Guide& guide) {
        LookAtPets(guide);
        SummonPet(guide);
        FeedPet(guide);
        AwakenPet(guide);
        TeachPet(guide);
        DrawPets(guide);
        CollectPets(guide);
        CombinePets(guide);
        ExchangePets(guide);
        ArrangeFavorites(guide);
        ShowResults(guide);
        ShowChoices(guide);
    },
    Tour::Begin::InZone);

}
}
