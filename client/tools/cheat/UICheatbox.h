#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "client/tools/cheat/UICheatboxTab.h"
#include "client/ui/UIBase.h"
#include "client/ui/lists/CardTabs.h"
#include "client/ui/lists/ReusableScrollRect.h"
#include "engine/base/Text.h"
#include "engine/ui/InputField.h"

namespace vanta {

// The commands of developers: a tab for each category of the table, with a button for each of its rows, and a line for
// those that are typed. HUDMenu::OnBtnCheat opens it.
class UICheatbox : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Widget; }
    eUIPositionType GetPositionType() const override { return eUIPositionType::Left; }

    // Ignored without a character. "jumpquest 12" begins that quest; all others go to CheatCommand.
    static void RunCheat(std::string_view line);

protected:
    void Init() override;
    void OnShow() override;

private:
    void BtnSummit();
    void BtnRemove();
    void CreateCheats(std::string_view category);
    // A button's line, with what the player has written for it.
    std::string WithParameter(std::string_view line) const;

    Ref<InputField> _cheatInput;
    Ref<InputField> _cheatParamInput;
    Ref<ReusableScrollRect> _scroll;
    std::vector<Text> _categories;
    std::optional<CardTabs<UICheatboxTab>> _tabs;
};

}
