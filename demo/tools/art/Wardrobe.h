#pragma once

#include <array>
#include <string>
#include <vector>

#include "demo/tools/art/Hero.h"

// What heroes wear in the game. Cut and dye tell the class, and the material tells the rank: linen, leather, iron,
// gilded steel, dark silver and fur, and white gold with a light of its own.
namespace engine::art {

struct Outfit {
    // The last part of its file's name: pc_knight_leather.
    std::string name;
    void (*wear)(Hero& hero);
};

// By who uses these weapons.
std::vector<Outfit> OutfitsOf(Arms arms);

// One for each class, in the order of Arms.
using Rank = std::array<void (*)(Hero& hero), 6>;

extern const Rank PlainClothes;
extern const Rank LeatherArmor;
extern const Rank GuardArmor;
extern const Rank SentinelArmor;
extern const Rank PackArmor;
extern const Rank DaybreakArmor;

// What a knight wears of it between neck, elbows and thighs.
Solid TorsoOf(const Rank& armor);

// The dyes of a class.
namespace dyes {

constexpr Color Knight = palette::DeepBlue;
constexpr Color Warrior = palette::DarkRed;
constexpr Color Assassin = palette::Rgb(0x4A3B68);
constexpr Color Archer = palette::DeepLeaf;
constexpr Color Cleric = palette::Rgb(0xF1ECE2);
constexpr Color Wizard = palette::Rgb(0x4B3A8C);

}

}
