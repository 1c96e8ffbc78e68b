/*
 * Turns hex numbers into engine colours at compile time and names the shared set that models are
 * painted with. Each constant is one call of Rgb, so changing a constant recolours whatever uses
 * that name. Other code can build its own constants from the same function and names, because all
 * of it is constexpr.
 */
#pragma once

#include "engine/base/Color.h"

// The colours that everything is made of. Lights are warm, shades cool, and the interface's gold is that of the armour.
namespace engine::art::palette {

// Each channel is shifted down, cut to its low eight bits and divided by 255, so 0xE5B450 gives
// 229, 180 and 80, or about 0.90, 0.71 and 0.31. Bits above the lowest 24 are dropped, and alpha
// is 1.
constexpr Color Rgb(uint32_t number) {
    return {static_cast<float>(number >> 16 & 255) / 255, static_cast<float>(number >> 8 & 255) / 255,
            static_cast<float>(number & 255) / 255, 1};
}

constexpr Color White = Rgb(0xFFFFFF);
constexpr Color Ink = Rgb(0x14181F);
constexpr Color Night = Rgb(0x1D232D);
constexpr Color Slate = Rgb(0x3A4454);
constexpr Color Mist = Rgb(0x8E9AAB);
constexpr Color Cloud = Rgb(0xDDE3EA);
constexpr Color Parchment = Rgb(0xEFE4CC);
constexpr Color Gold = Rgb(0xE5B450);
constexpr Color PaleGold = Rgb(0xFFE3A0);
constexpr Color Bronze = Rgb(0x9A6A32);
constexpr Color Steel = Rgb(0xB4C0CE);
constexpr Color Iron = Rgb(0x5D6878);
constexpr Color Leather = Rgb(0x7C5234);
constexpr Color DarkLeather = Rgb(0x4A3226);
constexpr Color Wood = Rgb(0x9B6E45);
constexpr Color DarkWood = Rgb(0x5E4230);
constexpr Color Ivory = Rgb(0xE6DCC4);
constexpr Color Stone = Rgb(0xA7A59C);
constexpr Color DarkStone = Rgb(0x6E7178);
constexpr Color Plaster = Rgb(0xE9DCC0);
constexpr Color Tile = Rgb(0xB9573C);
constexpr Color Grass = Rgb(0x7FA650);
constexpr Color DarkGrass = Rgb(0x55803F);
constexpr Color Leaf = Rgb(0x5F9446);
constexpr Color DeepLeaf = Rgb(0x3C6E44);
constexpr Color Earth = Rgb(0xB89A6C);
constexpr Color Red = Rgb(0xC8402F);
constexpr Color DarkRed = Rgb(0x7E2530);
constexpr Color Orange = Rgb(0xE88A36);
constexpr Color Green = Rgb(0x5DAA4C);
constexpr Color Teal = Rgb(0x3E9A98);
constexpr Color Blue = Rgb(0x3C78C4);
constexpr Color DeepBlue = Rgb(0x2B4780);
constexpr Color Sky = Rgb(0x8CC8EE);
constexpr Color Violet = Rgb(0x7B50A8);
constexpr Color DeepViolet = Rgb(0x45305F);
constexpr Color Pink = Rgb(0xE38AA0);

}
