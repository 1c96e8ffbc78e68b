#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "client/features/options/ToggleOptionContainer.h"
#include "client/ui/UIView.h"
#include "engine/base/Enum.h"
#include "engine/base/Format.h"

namespace vanta {

// One tab of the settings window. It edits a group of VantaOptions in place.
class UIViewOption : public UIView {
public:
    // Finds the pages, and builds the controls if UIOptionWindow::CanApply.
    virtual void Init() {}
    // Shows this page of the sub-menu alone.
    virtual void SetActiveSubIndex(int index);
    // The window closes, or the game is paused, after which the player may go on: the place for the group's Apply.
    virtual void ApplyOptions() {}

    // Shows another choice of a row without telling its handler.
    static void ToggleExChangeProcess(ToggleOptionRow& row, int index, bool on);

protected:
    // For Init: the view's elements are "obj_{view}", and "obj_{view}_{SubMenu}" for each page.
    template <DeclaredEnum SubMenu>
    void FindPages(std::string_view view) {
        _target = Element(Format("obj_{0}", view));
        for (SubMenu page : EnumValues<SubMenu>()) {
            targetObject.push_back(Element(Format("obj_{0}_{1}", view, EnumName(page))));
        }
        _target->SetActive(IsActive());
    }

    void OnActive() override;
    void OnDeactive() override;

    std::vector<Ref<SceneObject>> targetObject;

private:
    Ref<SceneObject> _target;
};

}
