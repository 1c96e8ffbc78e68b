#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "client/features/morphs/UICardMorphSlot.h"
#include "client/ui/lists/ReusableScrollRect.h"

namespace vanta {

// A list of morphs, one of which is chosen, with the buttons that turn the player's character into it and back, and the
// switch that fixes it.
class UIMorphPicker : public UIBase {
protected:
    void Init() override;
    void OnShow() override;

    virtual void ListMorphs() = 0;
    // The player's cards, or what is marked.
    virtual void OnMorphsChanged() = 0;
    virtual void ShowSelected();

    // Chooses the first one. Of an empty list there is none, and the previous choice stays.
    void SetMorphs(std::vector<InstanceMorphUI> morphs);
    // Their order may have changed. The choice stays.
    void RelistMorphs();
    // The same ones, as they are now.
    void RenewMorphs();
    const std::optional<InstanceMorphUI>& Selected() const { return _selected; }

    void TakeSelected() const;
    static void EndMorph();
    void MarkSelected(eFavoritesType type, bool isOn);
    // The switch can be used only for a morph that the player has.
    void ShowMark(std::string_view toggle, eFavoritesType type);
    // A scroll in the quick slots is no longer used by itself.
    static void StopAutoUse();

private:
    void TurnTo(const InstanceMorphUI& morph);
    void Select(const InstanceMorphUI& morph);
    void ShowSelection(UICardMorphSlot& card) const;

    Ref<ReusableScrollRect> _list;
    std::vector<InstanceMorphUI> _morphs;
    std::optional<InstanceMorphUI> _selected;
};

}
