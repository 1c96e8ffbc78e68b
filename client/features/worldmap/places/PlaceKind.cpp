/*
 * Switches the marks of a card so that the one whose kind matches is shown and the others are
 * hidden. A kind that has no row in the table hides them all.
 */
#include "client/features/worldmap/places/PlaceKind.h"

#include <string_view>

#include "client/ui/UIBase.h"

namespace vanta {

void ShowPlaceKind(UIBase& card, eMovePointUiType kind) {
    struct Mark {
        eMovePointUiType kind;
        std::string_view key;
    };
    static constexpr Mark Marks[] = {{eMovePointUiType::Camp, "obj_icon_basecamp"},
                                     {eMovePointUiType::Field, "obj_icon_field"},
                                     {eMovePointUiType::Dungeon, "obj_icon_dungeun"},
                                     {eMovePointUiType::Castle, "obj_icon_castle"}};
    for (const Mark& mark : Marks) card.SetActive(mark.key, mark.kind == kind);
}

}
