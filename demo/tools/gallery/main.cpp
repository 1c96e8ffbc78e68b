// Plays through the windows that all features share, and writes a picture of each. It lists what is too small in any
// window.

#include <cstdlib>
#include <optional>

#include "client/core/CurrencyHelper.h"
#include "client/core/util/ServerTime.h"
#include "client/data/loaders/presentation/LoaderSystemMessage.h"
#include "client/data/records/Ui.h"
#include "client/features/hud/HUDSet.h"
#include "client/ui/UINeighbours.h"
#include "client/ui/UITopStateBar.h"
#include "client/ui/cards/UICardItemSlotReusable.h"
#include "client/ui/lists/CachedCards.h"
#include "client/ui/lists/ReusableScrollRect.h"
#include "client/ui/popups/UIHelpPopup.h"
#include "client/ui/popups/UIKeyPadPopup.h"
#include "client/ui/widgets/RenderSceneScreen.h"
#include "demo/tools/Album.h"
#include "demo/tools/Complaints.h"
#include "demo/tools/MissingTexts.h"
#include "demo/tools/Player.h"
#include "demo/tools/QuietNeighbours.h"
#include "demo/tools/SampleGame.h"
#include "demo/tools/WindowKinds.h"
#include "demo/tools/gallery/SmallThings.h"
#include "engine/Engine.h"
#include "engine/base/CommandLine.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/Outline.h"

using namespace vanta;

namespace {

struct Example {
    std::string name;
    // Null for the empty card.
    std::shared_ptr<InstanceItem> item;
};

std::vector<Example> CardStates() {
    std::vector<Example> states;
    // Returns the item itself, so that a line can go on to set one more state. The reference stays
    // good while the vector grows, because the item is held by pointer.
    auto add = [&](std::string name, int itemId, int64_t count = 1, int enchantLevel = 0) -> InstanceItem& {
        return *states.emplace_back(name, std::make_shared<InstanceItem>(itemId, count, enchantLevel)).item;
    };
    states.push_back({"empty"});
    add("plain", 111);
    add("count", 401, 128);
    add("many", 1, 1'250'000);
    add("experience", 101, 150);
    add("enchanted", 121, 1, 7);
    add("worn", 301).equipSlot = {1, 0};
    add("locked", 121).isLocked = true;
    add("new", 403).newItem = true;
    add("other class", 114);
    add("options", 121, 1, 3).optionStatList = {601, 602, 603};
    add("broken", 122);
    add("for a time", 302);
    // Reckoned from the server's time, which main has to set before the cards are made.
    add("cooling down", 402, 5).SetLimitCooltime(TroskUtil::ServerTime() + TimeSpan::FromSeconds(20), 30);
    add("checked", 201).checkTarget = true;
    add("done with", 202).disableTarget = true;
    add("collected", 501, 12).collectionComplete = true;
    // A negative serial is what OverflowingBag takes for an item beyond the bag.
    add("beyond the bag", 201).serial = -1;
    add("no room", 998).isLocked = true;
    add("to be bought", 999).isLocked = true;
    return states;
}

// Goes round the ids and varies the items by their index, so that neighbours differ. Index 12 is
// the id 401 again, with a count of 12; index 11 is 111 with the enchant level 11 % 9 = 2. No
// count is zero, since index 0 falls on 111, which gets a count of 1.
std::vector<std::shared_ptr<InstanceItem>> SampleItems(int count) {
    constexpr int Ids[] = {111, 401, 121, 201, 301, 501, 202, 402, 403, 302, 116};
    std::vector<std::shared_ptr<InstanceItem>> items;
    for (int i = 0; i < count; ++i) {
        int id = Ids[i % std::size(Ids)];
        items.push_back(std::make_shared<InstanceItem>(id, id > 400 ? i : 1, id < 200 ? i % 9 : 0));
    }
    return items;
}

// Claims to be too full, so that the windows show that state as well.
struct OverflowingBag : QuietInventory {
    bool Overflows() override { return true; }
    bool IsInOverBackpack(int64_t serial) override { return serial < 0; }
};

class BagScreen : public UIBase, public ITopBar {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Screen; }

    void SetTopBar() override {
        UITopStateBar::SetMenu(ScreenContentsType::Collection, {"All", "Equipment", "Potions", "Materials"}, this,
                               nullptr);
        UITopStateBar::SetDefaultMenu(0);
        UITopStateBar::SetMenuReddot(2, true);
        UITopStateBar::SetMenuLock(3, false);
    }
    void OnClose() override { Close(); }

protected:
    void Init() override {
        _states.emplace(Element("obj_states"));
        std::vector<Example> states = CardStates();
        // Captures the states by value, because the cards call it after Init has returned. It has
        // to be set before Reload, which fills the cards.
        _states->OnReloaded = [states](int index, UICardItemSlot& card) {
            card.SetData(states[index].item);
            // A card that is filled again keeps its one label and only gets another text.
            Ref<Label> name = UIBaseFunction::GetOrAddDebugText(&card.RectTransform());
            name->SetText(states[index].name);
            name->SetFontSize(24);
            name->Object().Get<Outline>()->SetEnabled(false);
            name->Element().SetMargins({-30, -34, -30, 0});
        };
        _states->Reload(static_cast<int>(states.size()));
        // Many more than fit on the screen, so the list has to scroll; Screen drags it.
        Element<ReusableScrollRect>("scroll_items")->SetData(SampleItems(10'000));
    }
    void OnShow() override { SetTopBar(); }

private:
    std::optional<CachedCards<UICardItemSlot>> _states;
};

REGISTER_KIND(BagScreen, "Sample/Bag.prefab");

class SidePanels : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Widget; }

    // May be called again on an open window. The text for an empty list shows only when the count
    // is 0.
    void ShowItems(int count) {
        Element<ReusableScrollRect>("scroll_items")->SetData(SampleItems(count));
        SetActive("txt_empty", count == 0);
    }

protected:
    void Init() override {
        SetText("txt_gold", "1,284,500");
        SetText("txt_daily", "3 / 5");
        // The same share as the text above it: 3 of 5.
        Element<Image>("img_daily")->SetFill(0.6f);
        // Shows how a button looks that cannot be pressed.
        Element<Button>("btn_cancel")->SetInteractable(false);
        Element<Dropdown>("drop_rank")
            ->SetEntries({"Normal", "<color=#8FB8FF>Rare</color>", "<color=#F3D58A>Epic</color>"});
        SetButtonClickHandler("btnClose", [this] { Close(); });
    }
};

REGISTER_KIND(SidePanels, "Sample/SidePanels.prefab");

// Each method opens windows, has pictures taken and closes them again, so that the next one does
// not find them in its way. The player and the album share one run, which moves time only in
// steps, so the waits here are time of the game.
class Gallery {
public:
    Gallery(std::string folder, SteppedRun& run) : _album(std::move(folder), run), _player(run) {}

    void Questions() {
        _ui.ShowOKPopup("Notice", "The server closes for maintenance at noon.\nPlease find a safe place.");
        Take("ok");
        _ui.GameExitPopup();
        Take("yes-no");
        // Escape is for the question about leaving, which lies over the notice. The notice is
        // still open, and btn_yes after the wait is its own button, as in LongText.
        _player.Hit(Key::Escape);
        _player.Wait(0.2);
        _player.Tap("btn_yes");

        PopupInputFieldParam memo{{.title = "Memo", .body = "What do you want to remember of this place?"}};
        memo.placehold = "Up to 14 letters";
        _ui.ShowPopup(memo);
        Take("input");
        _player.Tap("btn_no");

        PopupSimpleExtendParam name{{{.title = "Delete the character", .body = "Write its name to confirm."}}};
        // Only the exact name enables the button. The player types "An", so the picture shows it
        // one letter short, with the button still disabled.
        name.onInputChange = [](const std::string& text, Button& yes) { yes.SetInteractable(text == "Ann"); };
        _ui.ShowPopup(name);
        _player.Tap("InputField");
        _player.Type("An");
        Take("extended");
        _player.Tap("btn_close");
    }

    void Prices() {
        PopupCurrencyParam travel{{.title = "Teleport", .body = "Travel to the guild hall?"}};
        travel.currencyItemId = 1;
        travel.amount = 1500;
        _ui.ShowPopup(travel);
        Take("currency");
        _player.Tap("btn_yes");
        _ui.ShowCashReqPopup(500);
        Take("diamonds");
        _player.Tap("btn_no");

        UIKeyPadPopup::ShowPad({.maxNumber = 9999, .fn = [](int) {}, .isBackBlock = true});
        _player.Wait(0.2);
        // Enters 1250, which is below the greatest number allowed.
        for (const char* key : {"btn_num1", "btn_num2", "btn_num5", "btn_num0"}) _player.Tap(key);
        Take("keypad");
        _player.Tap("btn_ok");
    }

    void Messages() {
        _ui.ShowUI<UIHelpPopup>()->SetData(
            "Whoever defeats a player outside of a combat area loses <color=#FF9A80>propensity</color>.\n"
            "It comes back by hunting monsters. In towns nobody can be attacked.");
        Take("help");
        _player.Tap({10, 10});

        UIConfig guilds{.UILockDesc = "Guilds are open to you now."};
        GameWindows::Get().ShowUnlockedContents({&guilds});
        _player.Wait(0.1);
        Take("unlocked");

        _ui.ShowNotice("The harvest festival begins tonight: all experience counts twice until dawn.");
        // Gives the notice nine seconds before the others come. Those follow each other without a
        // wait, so that one picture has them all.
        _player.Wait(9);
        auto show = [&](eDisplayType type, const char* text) {
            _ui.Messages()->ShowSystemMessage({.DisplayType = type, .ExpressMessage = text}, {});
        };
        show(eDisplayType::Ad, "Ann has found the Captain's Blade!");
        show(eDisplayType::Event, "The Overlord has appeared in the meadow.");
        show(eDisplayType::OnAreaEnter, "Village Square");
        _ui.ShowGoldReqPopup();
        _ui.ShowItemGetMessage(*InstanceItem(121, 1).itemData(), 2);
        _ui.SetAODMessage("On the way to the merchant");
        Take("messages");
        // Clears all that is left at once instead of closing one message after another.
        _ui.DeleteUIAll(false);
    }

    void Screen() {
        CreateHUDSet();
        _player.Wait(0.2);
        _ui.ShowUI<BagScreen>();
        Take("screen");
        _player.Drag("scroll_items", {0, 190});
        // Looked up after the drag, which moves the list. Slot 20 has to be there by then, as the
        // result is used without a check.
        Player::Place slot = *Scenes::FindLive<ReusableScrollRect>()->GetSlot(20);
        _player.Tap(slot);
        Take("tooltip");
        // The finger stays down until Release, and the half second that Take waits is part of the
        // long press.
        _player.Press(slot);
        Take("long-press");
        _player.Release();
        _player.Tap("btn_close");
    }

    void Panels() {
        Ref<SidePanels> panels = _ui.ShowUI<SidePanels>();
        // The same window is first filled and then emptied, so the second picture also shows that
        // the old items are gone.
        panels->ShowItems(60);
        Take("side-panels");
        panels->ShowItems(0);
        Take("empty-list");
        _player.Tap("drop_rank");
        Take("drop-down");
        // Closes the open list of the drop-down, so that the next tap reaches the window's own
        // button.
        _player.Hit(Key::Escape);
        _player.Tap("btnClose");
    }

    // Of a phone with a notch on the left and a home bar below.
    void SafeArea() {
        // A reference to the device's own area, so assigning to it changes what the windows see.
        Rect& safe = Device::Instance().screen.safeArea;
        // The new area is worked out from the old one before the exchange. From 1280 by 720 it is
        // 80, 36, 1200, 684: a sixteenth is cut off on the left and a twentieth below, while the
        // right and upper edges stay, as 80 + 1200 = 1280 and 36 + 684 = 720.
        Rect whole =
            std::exchange(safe, {safe.width / 16, safe.height / 20, safe.width * 15 / 16, safe.height * 0.95f});
        _ui.ShowUI<BagScreen>();
        Take("notch-screen");
        _player.Tap("btn_close");
        _ui.ShowUI<SidePanels>()->ShowItems(60);
        Take("notch-panels");
        _player.Tap("btnClose");
        // Without this the pictures and measurements that follow would still have the notch.
        safe = whole;
    }

    void LongText() {
        std::string rules;
        // Forty lines, to show what the popup does with a text that is much longer than usual.
        for (int i = 1; i <= 40; ++i) rules += Format("Rule {0}: be kind to other players.\n", i);
        _ui.ShowOKPopup("Notice", rules);
        Take("long-text");
        _player.Tap("btn_yes");
    }

    // Also those that are in no picture.
    void ListSmallThings() {
        using enum eUIDrawType;
        // Windows of other draw types are left out of the list.
        auto isShown = [](const UIBase& window) {
            eUIDrawType type = window.GetDrawType();
            return type == HUD || type == Widget || type == Screen || type == Popup || type == Message;
        };
        // One object for all windows, as it remembers what it has already listed.
        SmallThings smallThings;
        for (const std::string& name : NamesOfWindows(isShown)) {
            const ComponentKind& kind = *ComponentKind::Find(name);
            // Created directly by kind, without the data that a feature would give it, so this
            // sees each window as its own code sets it up.
            Ref<UIBase> window = _ui.CreateUI(kind, kind.Address(), true);
            _player.Wait(0.2);
            // Checked after the wait, right before the window is used; one that is not there is
            // passed over.
            if (!window) continue;
            smallThings.Look(*window);
            // Removed at once, so that windows do not pile up while the list is gone through.
            _ui.DeleteUI(window->GetID());
        }
    }

private:
    // Steps half a second first, so that what was just opened or tapped has time to appear.
    // Callers therefore need no wait of their own before a picture.
    void Take(std::string_view name) {
        _player.Wait(0.5);
        _album.Take(name);
    }

    Album _album;
    Player _player;
    UIManager& _ui = UIManager::Instance();
};

}

int main(int count, char** arguments) try {
    std::string folder;
    Language language = Language::English;
    Engine::Settings settings{.title = "Gallery", .width = 1280, .height = 720, .silent = true};
    CommandLine line(
        "gallery",
        "Plays through the common windows, and lists what is too small in any. Fails if the log has warnings.");
    line.Add("FOLDER", "where the pictures go", folder);
    line.Add("--language NAME", "English, Korean or Chinese; English by default", language);
    line.AddSize(settings.width, settings.height);
    if (std::optional<int> exitCode = line.Read(count, arguments)) return *exitCode;
    if (!Files::CreateFolder(folder)) return 1;

    // Has to come before the engine, which opens the display. A driver that is already set is
    // kept.
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    Engine engine(settings);
    // Made before the interface and the scene, so that their complaints count towards the exit
    // code too.
    Complaints complaints;
    MissingTexts missingTexts;
    GamePlayer::Replaced<SamplePlayer> player;
    GameScenes::Replaced<SampleScenes> scenes;
    GameInventory::Replaced<OverflowingBag> bag;

    SteppedRun run;
    Gallery gallery(folder, run);
    StartSampleInterface(run, language);
    // Waits until the scene is there, because the next line needs its camera.
    Content::Instance().LoadScene("Sample/Village.scene").Wait();
    Camera::Main()->Object().Add<RenderSceneScreen>();
    // A fixed time, so that pictures do not differ with the hour at which the tool runs.
    TroskUtil::SetServerTime(DateTime::FromUnixSeconds(1'700'000'000));
    CurrencyHelper::SetGold(1'284'500, {});
    // Less than the 500 that Prices passes to ShowCashReqPopup.
    CurrencyHelper::SetCash(120);

    gallery.Questions();
    gallery.Prices();
    gallery.Messages();
    gallery.Screen();
    gallery.Panels();
    gallery.SafeArea();
    gallery.LongText();
    gallery.ListSmallThings();
    return complaints.ExitCode();
} catch (const std::exception& failure) {
    Log::Error(failure.what());
    return 1;
}
