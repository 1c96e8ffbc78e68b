/*
 * Ties two UI classes to their prefabs; a rate of 0.5 fills half the image and is written as 50
 * percent.
 */
#include "client/startup/scenes/UIPopupTestProgress.h"

#include "engine/base/Format.h"
#include "engine/ui/Image.h"

namespace vanta {

REGISTER_KIND(UIPopupTestProgress, "UI/Lobby/UIPopupTestProgress.prefab");
REGISTER_KIND(UILoadingJoinZone, "UI/Loading/UILoadingJoinZone.prefab");

void UIPopupTestProgress::SetValue(float rate) {
    Element<Image>("img_progress")->SetFill(rate);
    SetText("lbl_progress", Format("{0:P0}", rate));
}

}
