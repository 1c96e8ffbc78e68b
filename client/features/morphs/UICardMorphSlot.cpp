/*
 * Draws one place of a morph list and turns its star into a request to the server. UpdateItemData
 * copies the morph, shows its pictures and marks, and calls onUpdated last, so that the owner can
 * add the selection. Cards are reused for other morphs, so nothing shown earlier may be relied on.
 */
#include "client/features/morphs/UICardMorphSlot.h"

#include "client/features/morphs/MorphContents.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "client/ui/widgets/DynamicIcon.h"
#include "engine/base/Format.h"

namespace vanta {

REGISTER_KIND(UICardMorphSlot, "UI/Morph/UICardMorphSlot.prefab");

void UICardMorphSlot::Init() {
    SetButtonClickHandler("btn_card", [this] {
        if (onClick && _morph.morphData) onClick(*this);
    });
    SetToggleChangeHandler("toggle_favorite", [this](bool isOn) { ToggleFavoriteChanged(isOn); });
    SetButtonClickHandler("btn_favorite",
                          [] { UIManager::Instance().ShowSystemMessageLocalized("SystemMessage_400"); });
}

void UICardMorphSlot::UpdateItemData(const ListData& data) {
    Object().SetActive(static_cast<bool>(data));
    if (!data) return;
    _morph = *data.Get<InstanceMorphUI>();
    bool isEmpty = !_morph.morphData;
    SetActive("obj_empty", isEmpty);
    SetActive("obj_morph", !isEmpty);
    // Cleared before the return for empty places, since those never reach onUpdated and would keep
    // the frame of the morph shown before.
    SetSelect(false);
    if (isEmpty) return;
    ShowPictures();
    ShowMarks();
    if (onUpdated) onUpdated(*this);
}

void UICardMorphSlot::ShowPictures() {
    const MorphData& row = *_morph.morphData;
    Element<DynamicIcon>("img_type")->SetIcon(row.MorphTypeSIconId);
    Element<DynamicIcon>("img_icon")->SetIcon(row.MorphIconId);
    // The sprite may arrive after the card has gone to another morph. The background depends on
    // the grade alone, so comparing grades is enough: a different morph of the same grade can
    // still take it.
    auto show = [this, rank = row.MorphRank](Asset<Sprite> sprite) {
        if (CellOf(_morph.morphData, &MorphData::MorphRank) == rank) SetImage("img_bgGrade", sprite);
    };
    UIManager::Instance().LoadSpriteFromAtlas(eAtlasTypes::Common,
                                              std::string(UIUtil::ToItemGradeBGSprite(row.MorphRank)), Guarded(show));
}

void UICardMorphSlot::ShowMarks() {
    SetActive("obj_morphing", _morph.IsWorn());
    SetActive("obj_disable", !_morph.isRegist);
    SetActive("obj_fixed", _morph.Is(eFavoritesType::FirstFavorites));
    SetActive("lbl_stack", _morph.pk.stack > 0);
    SetText("lbl_stack", Format("{0}", _morph.pk.stack));
    UIUtil::Interactable(Element<Toggle>("toggle_favorite"), _morph.isRegist);
    // Silently, or showing the mark would run the toggle's handler and send a new request.
    Element<Toggle>("toggle_favorite")->SetOnSilently(_morph.Is(eFavoritesType::Favorites));
    SetActive("btn_favorite", !_morph.isRegist);
}

void UICardMorphSlot::ToggleFavoriteChanged(bool isOn) {
    MorphContents::SendFavoritesType(_morph.GetMorphGroupId(), eFavoritesType::Favorites, isOn);
    // Until the server has agreed.
    ShowMarks();
}

}
