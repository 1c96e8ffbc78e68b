#pragma once

#include <functional>

#include "client/features/morphs/InstanceMorphUI.h"
#include "client/ui/UIBase.h"
#include "client/ui/lists/IReusableItem.h"

namespace vanta {

// A morph on the background of its grade. Its star makes it a favourite.
class UICardMorphSlot : public UICard, public IReusableItem {
public:
    std::function<void(UICardMorphSlot&)> onClick;
    // It shows a morph now, or the same one anew.
    std::function<void(UICardMorphSlot&)> onUpdated;

    // An InstanceMorphUI.
    void UpdateItemData(const ListData& data) override;
    const InstanceMorphUI& Morph() const { return _morph; }
    void SetSelect(bool isSelected) { SetActive("obj_select", isSelected); }

protected:
    void Init() override;

private:
    void ShowPictures();
    void ShowMarks();
    void ToggleFavoriteChanged(bool isOn);

    InstanceMorphUI _morph;
};

}
