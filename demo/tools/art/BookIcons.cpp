/*
 * Draws the icons of books by laying flat shapes over each other and putting a shrunken class or
 * skill sign on the cover. BookIcons gathers both sets of signs in one list first, then finds the
 * sign of each title there by name and hands it to Book.
 */
#include <algorithm>

#include "demo/tools/art/Icons.h"
#include "demo/tools/art/Palette.h"

namespace engine::art {

using namespace palette;

namespace {

// The sign of its class, or of its skill, is on the cover.
Icon Book(Color cover, const NamedIcon& sign, bool isRare) {
    Icon icon;
    // The parchment reaches to x 32 and the cover only to 26, so a strip of pages shows at that
    // edge.
    icon.Part(Polygon({{-28, 34}, {30, 38}, {32, -30}, {-26, -40}}, 2), Parchment, 0.2f)
        .Part(Polygon({{-32, 38}, {24, 42}, {26, -28}, {-30, -36}}, 3), cover);
    // Shares the two left corners of the cover, which makes its darker edge the spine.
    icon.Part(Polygon({{-32, 38}, {-22, 39}, {-20, -35}, {-30, -36}}, 3), Lerp(cover, Ink, 0.4f));
    if (isRare) {
        for (Vector2 corner : {Vector2{20, 37}, Vector2{22, -24}}) icon.Part(Disc(corner.x, corner.y, 6), Gold);
    }
    // Scales a copy, so the sign in the list keeps its size.
    return icon.Add(Icon(sign.icon).Scaled(0.48f).Moved(2, 3));
}

}

std::vector<NamedIcon> BookIcons() {
    std::vector<NamedIcon> signs = ClassIcons();
    for (NamedIcon& skill : SkillIcons()) signs.push_back(std::move(skill));
    struct Title {
        const char* name;
        Color cover;
        const char* sign;
        bool isRare = false;
    };
    std::vector<NamedIcon> icons;
    for (const Title& title : {Title{"BookKnight", DeepBlue, "Class/Knight"},
                               {"BookWarrior", DarkRed, "Class/Warrior"},
                               {"BookAssassin", DeepViolet, "Class/Assassin"},
                               {"BookArcher", DeepLeaf, "Class/Archer"},
                               {"BookCleric", Bronze, "Class/Cleric"},
                               {"BookWizard", Violet, "Class/Wizard"},
                               {"BookToughness", Iron, "skill/Stone"},
                               {"BookBandage", Teal, "skill/Bandage"},
                               {"BookOath", DeepBlue, "skill/Oath", true},
                               {"BookRage", DarkRed, "skill/Rage", true}}) {
        // Each sign named above has to be in the gathered list, since the result of the search is
        // dereferenced at once.
        icons.push_back(
            {title.name, Book(title.cover, *std::ranges::find(signs, title.sign, &NamedIcon::name), title.isRare)});
    }
    return icons;
}

}
