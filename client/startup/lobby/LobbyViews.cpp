/*
 * Helpers for the lobby's windows: the class of a character, sprites that arrive later, and a
 * panel whose tween drives the group's alpha while the backdrop copies it in each frame.
 */
#include "client/startup/lobby/LobbyViews.h"

#include "client/data/DataManager.h"
#include "client/data/loaders/character/LoaderCharacterBase.h"
#include "client/ui/UIManager.h"

namespace vanta {
namespace {

void SetAlpha(Image& image, float alpha) {
    Color color = image.GetColor();
    color.a = alpha;
    image.SetColor(color);
}

}

eCharacterClass ClassOfCharacter(int32_t characterBaseId) {
    return DataManager::Get<LoaderCharacterBase>().GetCharacterClass(characterBaseId);
}

void ShowLobbySprite(Ref<Image> image, std::string spriteName) {
    UIManager::Instance().LoadSpriteFromAtlas(eAtlasTypes::Lobby, std::move(spriteName), [image](Asset<Sprite> sprite) {
        // The image may be gone by the time the sprite arrives.
        if (image && sprite) image->SetSprite(std::move(sprite));
    });
}

FadingPanel::FadingPanel(UIBase& window, std::string_view group, std::string_view backdrop)
    : _group(window.Element<FadeGroup>(group)), _backdrop(window.Element<Image>(backdrop)) {
    Hide();
}

void FadingPanel::FadeIn(float seconds) {
    // Also stops a running fade-out, which would otherwise hide the panel at its end.
    Hide();
    _group->Object().SetActive(true);
    _backdrop->Object().SetActive(true);
    FadeTo(1, seconds);
}

void FadingPanel::FadeOut(float seconds) {
    FadeTo(0, seconds);
    // Attached after FadeTo, which replaces _fade. It captures this, so the panel must not move or
    // die while it fades.
    _fade.Then([this] { Hide(); });
}

void FadingPanel::Hide() {
    _fade.Stop();
    _group->SetAlpha(0);
    SetAlpha(*_backdrop, 0);
    _group->Object().SetActive(false);
    _backdrop->Object().SetActive(false);
}

void FadingPanel::FadeTo(float alpha, float seconds) {
    _fade = Tween::To<&FadeGroup::Alpha, &FadeGroup::SetAlpha>(_group, alpha, seconds);
    _fade.EachFrame([group = _group, backdrop = _backdrop] { SetAlpha(*backdrop, group->Alpha()); });
}

}
