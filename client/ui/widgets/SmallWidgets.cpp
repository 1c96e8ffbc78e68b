// The widgets that are whole in their headers, for the templates that name them.

#include "client/ui/widgets/ButtonCollider.h"
#include "client/ui/widgets/GestureButton.h"
#include "client/ui/widgets/LongPressButton.h"
#include "client/ui/widgets/LongPressToggle.h"
#include "client/ui/widgets/RectSizeLimiter.h"
#include "client/ui/widgets/RenderSceneScreen.h"
#include "client/ui/widgets/TurnOffObject.h"
#include "client/ui/widgets/UICameraResize.h"
#include "client/ui/widgets/UILocalize.h"
#include "client/ui/widgets/UIResizer.h"

namespace vanta {

namespace {

const RegisteredKind<ButtonCollider> registeredCollider;
const RegisteredKind<GestureButton> registeredGesture;
const RegisteredKind<LongPressButton> registeredLongButton;
const RegisteredKind<LongPressToggle> registeredLongToggle;
const RegisteredKind<RectSizeLimiter> registeredLimiter;
const RegisteredKind<RenderSceneScreen> registeredScreen;
const RegisteredKind<TurnOffObject> registeredTurnOff;
const RegisteredKind<UICameraResize> registeredCameraResize;
const RegisteredKind<UILocalize> registeredLocalize;
const RegisteredKind<UIResizer> registeredResizer;

}

}
