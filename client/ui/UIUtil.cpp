/*
 * Helpers that switch controls on and off, tint graphics, measure labels, load class icons, filter
 * typed characters and name clones. Both Interactable overloads check for null and then go through
 * SetUsable, which needs an existing control. CopyBeside is the part of the header's Duplicate
 * template that does not depend on the widget type.
 */
#include "client/ui/UIUtil.h"

#include "client/data/loaders/presentation/LoaderIconData.h"
#include "client/ui/UIBaseFunction.h"
#include "client/ui/UIManager.h"
#include "client/ui/widgets/ButtonCollider.h"
#include "engine/base/Strings.h"
#include "engine/graphics/Sprite.h"

namespace vanta {
namespace {

// The touchable flags have to follow the interactable state, or a disabled control would go on
// catching touches. The collider is looked up among inactive objects too, so one that is hidden
// now is right when it appears.
void SetUsable(Control& control, bool enable) {
    control.SetInteractable(enable);
    if (Ref<Graphic> target = control.Target()) target->touchable = enable;
    if (Ref<ButtonCollider> collider = control.Object().Find<ButtonCollider>(Search::WithInactive)) {
        collider->touchable = enable;
    }
}

}

void UIUtil::Interactable(Ref<Button> button, bool enable, Ref<SceneObject> disabledOverlay) {
    if (!button) return;
    SetUsable(*button, enable);
    UIBaseFunction::SetActive(disabledOverlay, !enable);
}

void UIUtil::Interactable(Ref<Toggle> toggle, bool enable) {
    if (!toggle) return;
    SetUsable(*toggle, enable);
    // The check mark is a graphic apart from the toggle's target, so SetUsable does not reach it.
    if (toggle->check) toggle->check->touchable = enable;
}

void UIUtil::SetUIColor(Ref<Graphic> graphic, bool enable) {
    UIBaseFunction::SetColor(graphic, enable ? Color() : Color::FromBytes(90, 90, 90), true);
}

float UIUtil::CalculateLineHeight(Label& text) {
    // Reading a size lets a fitter do its work.
    text.Element().Size();
    return text.Element().SizeDelta().y;
}

void UIUtil::SetClassSpriteIcon(Ref<Image> image, eCharacterClass characterClass) {
    if (!image) return;
    std::string address = Format("{0}Class/{1}.png", LoaderIconData::prefix, GetClassSpriteName(characterClass));
    UIManager::Instance().LoadSpriteAsync(address, image);
}

char32_t UIUtil::isValidateChar(char32_t ch) {
    // The second range holds single consonants and vowels, so a syllable that is still being typed
    // passes as well.
    bool isKorean = (ch >= U'가' && ch <= U'힣') || (ch >= U'ㄱ' && ch <= U'ㅣ');
    return (ch >= U' ' && ch <= U'~') || isKorean || ch == U'\n' ? ch : U'\0';
}

Ref<SceneObject> UIUtil::CopyBeside(SceneObject& origin, int number) {
    Ref<SceneObject> copy = SceneObject::Copy(&origin, origin.Parent());
    // Adding "(Clone)" first makes only a "(0)" at the very end match: copy 2 of "Slot(0)" becomes
    // "Slot(2)", while copy 2 of "Slot" becomes "Slot(Clone)(2)".
    copy->SetName(Format("{0}({1})", ReplaceAll(origin.Name() + "(Clone)", "(0)(Clone)", ""), number));
    return copy;
}

}
