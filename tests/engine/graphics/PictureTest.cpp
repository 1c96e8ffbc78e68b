/*
 * Encodes pictures as PNG and decodes them again, first unharmed, then with random damage, then
 * with a header that claims too large a size. Random damage may end in two ways only, a picture
 * with as many pixels as its size says or a DataError. The generators have fixed seeds, so a round
 * that fails will fail again.
 */
#include <cstring>
#include <random>

#include <gtest/gtest.h>

#include "engine/base/DataError.h"
#include "engine/graphics/Picture.h"

using namespace engine;

namespace {

Picture Colorful(int width, int height) {
    Picture picture(width, height);
    std::mt19937 random(1);
    for (ColorBytes& pixel : picture.Pixels()) {
        uint32_t bits = random();
        std::memcpy(&pixel, &bits, sizeof(pixel));
    }
    return picture;
}

}

TEST(PictureTest, ComesBackFromPng) {
    for (auto [width, height] : {std::pair(1, 1), std::pair(7, 3), std::pair(300, 2)}) {
        Picture picture = Colorful(width, height);
        std::string png = picture.ToPng();
        EXPECT_TRUE(Picture::IsPicture(png));
        Asset<Picture> read = Picture::Decode(png, "");
        ASSERT_EQ(read->Width(), width);
        EXPECT_EQ(read->Pixels(), picture.Pixels());
    }
    EXPECT_EQ(Picture().ToPng(), "");
}

TEST(PictureTest, DamagedBytesAreRefused) {
    std::string png = Colorful(20, 20).ToPng();
    std::mt19937 random(1);
    for (int i = 0; i < 3000; ++i) {
        // About one in four is cut short, perhaps to nothing, and then up to four bits are
        // flipped. Odd rounds flip only within the first 60 bytes, where the header lies; the
        // others flip anywhere.
        std::string damaged = png.substr(0, random() % 4 == 0 ? random() % png.size() : png.size());
        for (size_t flips = random() % 5; flips > 0 && !damaged.empty(); --flips) {
            damaged[random() % std::min<size_t>(damaged.size(), i % 2 ? 60 : damaged.size())] ^= 1 << random() % 8;
        }
        try {
            Asset<Picture> read = Picture::Decode(damaged, "");
            // The cast comes before the product, so that a large size cannot overflow an int.
            ASSERT_EQ(read->Pixels().size(), static_cast<size_t>(read->Width()) * read->Height());
        } catch (const DataError&) {
        }
    }
}

TEST(PictureTest, NoMemoryIsTakenForASizeThatTheFileCannotHold) {
    std::string png = Picture(4, 4).ToPng();
    for (auto [width, height] : {std::pair(8000, 8000), std::pair(1 << 20, 1)}) {
        std::string boastful = png;
        for (int byte = 0; byte < 4; ++byte) {
            // A PNG keeps its width at byte 16 and its height at byte 20, highest byte first. 8000
            // is 0x1F40, so its four bytes become 0, 0, 0x1F and 0x40.
            boastful[16 + byte] = static_cast<char>(width >> (24 - 8 * byte));
            boastful[20 + byte] = static_cast<char>(height >> (24 - 8 * byte));
        }
        EXPECT_THROW(Picture::Decode(boastful, ""), DataError);
    }
}
