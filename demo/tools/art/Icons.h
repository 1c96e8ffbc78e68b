#pragma once

#include <string>
#include <vector>

#include "demo/tools/art/Icon.h"

namespace engine::art {

struct NamedIcon {
    // With its folder: "item/Gold".
    std::string name;
    Icon icon;
};

// Of all items, those of the next four among them, whose names are without the folder.
std::vector<NamedIcon> ItemIcons();
// Those of weapons and shields, which show the models.
std::vector<NamedIcon> WeaponIcons();
// Those of what covers the body, in the same way.
std::vector<NamedIcon> ArmorIcons();
std::vector<NamedIcon> PotionIcons();
std::vector<NamedIcon> BookIcons();
// In two pieces, along a crack from the upper left to the lower right.
Icon Broken(const Icon& whole);
std::vector<NamedIcon> SkillIcons();
// Medals of bronze, silver and gold.
std::vector<NamedIcon> AchievementIcons();
// The weapons of the six base classes, for the attack button.
std::vector<NamedIcon> AttackIcons();
// One for each class, also for those that heroes advance to.
std::vector<NamedIcon> ClassIcons();
// The marks of the ranking's grades, and medals for its first places.
std::vector<NamedIcon> RankingIcons();
// Of guilds.
std::vector<NamedIcon> CrestIcons();
std::vector<NamedIcon> GuildSkillIcons();
// How far a guild has enchanted a skill.
std::vector<NamedIcon> GuildLevelIcons();
// Over characters, on the map and in lists.
std::vector<NamedIcon> Marks();

struct Symbol {
    std::string name;
    Shape shape;
};

Shape Paw();
// Signs for buttons and menus.
std::vector<Symbol> Symbols();
// Plain white ones, for the developer kit.
std::vector<Symbol> KitSymbols();
// White, to be tinted, with a dark seam that shows it on any ground.
Drawing DrawSymbol(const Shape& shape, int size);

}
