#pragma once

#include <string>

#include "client/protocol/enums/Character.h"
#include "client/ui/UIBase.h"
#include "engine/motion/Tween.h"
#include "engine/ui/FadeGroup.h"
#include "engine/ui/Image.h"

// What the lobby's windows have in common.
namespace vanta {

// Rows of the sound table.
constexpr int LobbyTouchSound = 100003;
constexpr int LobbyChoiceSound = 100005;

// `None` for an id without a row.
eCharacterClass ClassOfCharacter(int32_t characterBaseId);
// The image is unchanged unless the sprite loads.
void ShowLobbySprite(Ref<Image> image, std::string spriteName);

// A panel and its backdrop, which fade as one.
class FadingPanel {
public:
    FadingPanel() = default;
    // It begins hidden.
    FadingPanel(UIBase& window, std::string_view group, std::string_view backdrop);

    bool IsShowing() const { return _group->Object().IsActiveSelf() && _group->Alpha() > 0.5f; }
    // From fully transparent.
    void FadeIn(float seconds);
    // It is hidden at the end.
    void FadeOut(float seconds);
    void Hide();

private:
    void FadeTo(float alpha, float seconds);

    Ref<FadeGroup> _group;
    Ref<Image> _backdrop;
    Tween _fade;
};

}
