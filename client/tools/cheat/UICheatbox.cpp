/*
 * Fills a window with developer commands and runs them. Init wires the elements and callbacks;
 * OnShow fetches the categories and reloads the tabs, and selecting a tab puts the rows of its
 * category into the scroll list. Typed lines and the lines of the row buttons both end in
 * RunCheat, but only the buttons' lines get the text of the parameter field appended.
 */
#include "client/tools/cheat/UICheatbox.h"

#include "client/data/DataManager.h"
#include "client/data/loaders/config/LoaderCheatboxUIData.h"
#include "client/features/quests/QuestManager.h"
#include "client/player/ZonePlayer.h"
#include "client/tools/cheat/CheatCommand.h"
#include "client/tools/cheat/UICheatboxButton.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "engine/base/Parse.h"
#include "engine/base/Strings.h"
#include "engine/base/Unicode.h"

namespace vanta {

REGISTER_KIND(UICheatbox, "UI/Cheatbox/UICheatbox.prefab");

void UICheatbox::RunCheat(std::string_view line) {
    if (!ZonePlayer::FindPC() || line.empty()) return;
    std::vector<std::string_view> words = Split(line, " ");
    // Slashes and case are dropped only for this comparison: "/JumpQuest 12" begins quest 12,
    // while any other line reaches CheatCommand as it was written.
    if (ToLower(ReplaceAll(words[0], "/", "")) != "jumpquest") return CheatCommand::Instance().Command(line);
    std::optional<int> questId = words.size() > 1 ? Parse<int>(words[1]) : std::nullopt;
    // Without a readable number the line ends here; it does not go on to CheatCommand.
    if (questId) QuestManager::Instance().CheatQuestJump(*questId);
}

void UICheatbox::Init() {
    SetCloseButton("btn_close");
    SetButtonClickHandler("btn_summit", [this] { BtnSummit(); });
    SetButtonClickHandler("btn_cancel", [this] { BtnRemove(); }, eUISoundType::cancelBtnClick);
    _cheatInput = Element<InputField>("inp_cheat");
    _cheatParamInput = Element<InputField>("inp_param");
    _scroll = Element<ReusableScrollRect>("scr_cheat");
    _scroll->LoadBaseItem<UICheatboxButton>([this](UICheatboxButton& button) {
        button.onRun = [this](std::string_view line) { RunCheat(WithParameter(line)); };
    });
    _tabs.emplace(Element("tgl_taps"));
    _tabs->onFill = [this](int index, UICheatboxTab& tab) { tab.SetData(_categories[index]); };
    _tabs->onSelected = [this](int index) { CreateCheats(_categories[index]); };
}

void UICheatbox::OnShow() {
    // Has to come before Reload: the tab callbacks index into _categories, so the list and the
    // count must agree.
    _categories = DataManager::Get<LoaderCheatboxUIData>().GetAllCategory();
    _tabs->Reload(static_cast<int>(_categories.size()));
}

void UICheatbox::BtnSummit() {
    RunCheat(_cheatInput->Text());
}

void UICheatbox::BtnRemove() {
    _cheatInput->SetText("");
    _cheatParamInput->SetText("");
}

void UICheatbox::CreateCheats(std::string_view category) {
    _scroll->SetData(DataManager::Get<LoaderCheatboxUIData>().GetCheat(category));
    _scroll->MoveToScroll(0);
}

std::string UICheatbox::WithParameter(std::string_view line) const {
    std::string whole(line);
    // "gold" with "500" in the field becomes "gold 500"; an empty field adds no trailing space.
    return _cheatParamInput->Text().empty() ? whole : whole + " " + _cheatParamInput->Text();
}

}
