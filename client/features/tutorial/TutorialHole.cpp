/*
 * In each late frame it goes from the highlight's target up to the window around it and cuts a
 * hole over that window's "obj_Tutorial"; if a link in that chain is missing, it cuts nothing in
 * that frame.
 */
#include "client/features/tutorial/TutorialHole.h"

#include "client/features/tutorial/SceneSequenceUI.h"
#include "client/features/tutorial/TutorialFollowTarget.h"
#include "client/ui/UIBase.h"
#include "engine/object/SceneObject.h"

namespace vanta {

REGISTER_KIND(TutorialHole);

void TutorialHole::OnLateFrame() {
    Ref<TutorialFollowTarget> highlight = Object().Get<TutorialFollowTarget>();
    Ref<SceneObject> target = highlight ? highlight->Target() : nullptr;
    Ref<UIBase> window = target ? target->FindAbove<UIBase>() : nullptr;
    Ref<Rectangle> shown = window ? window->Element<Rectangle>("obj_Tutorial") : nullptr;
    Ref<SceneSequenceUI> view = Object().FindAbove<SceneSequenceUI>();
    if (shown && view) view->CutHole(*shown, HoleShape::Rectangle);
}

}
