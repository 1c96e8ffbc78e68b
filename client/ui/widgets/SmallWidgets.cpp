// The widgets that are whole in their headers, for the templates that name them.

#include "client/ui/widgets/ButtonCollider.h"
#include "client/ui/widgets/GestureButton.h"
#include "client/ui/widgets/LongPressButton.h"
#include "client/ui/widgets/LongPressToggle.h"
#include "client/ui/widgets/MoveCameraPositionByTouch.h"
#include "client/ui/widgets/RectSizeLimiter.h"
#include "client/ui/widgets/RenderSceneScreen.h"
#include "client/ui/widgets/RotateObjectByTouch.h"
#include "client/ui/widgets/Stick.h"
#include "client/ui/widgets/TurnOffObject.h"
#include "client/ui/widgets/UICameraResize.h"
#include "client/ui/widgets/UIResizer.h"
#include "client/ui/widgets/WaitingSign.h"

namespace vanta {

// The macro takes the type itself, so a kind that is added to this list needs its header among the
// includes above.
REGISTER_KIND(ButtonCollider);
REGISTER_KIND(GestureButton);
REGISTER_KIND(LongPressButton);
REGISTER_KIND(LongPressToggle);
REGISTER_KIND(MoveCameraPositionByTouch);
// It has no members or methods of its own: that it is present on an element is all it tells.
REGISTER_KIND(RectSizeLimiter);
REGISTER_KIND(RenderSceneScreen);
REGISTER_KIND(RotateObjectByTouch);
REGISTER_KIND(Stick);
REGISTER_KIND(TurnOffObject);
REGISTER_KIND(UICameraResize);
REGISTER_KIND(UIResizer);
REGISTER_KIND(WaitingSign);

}
