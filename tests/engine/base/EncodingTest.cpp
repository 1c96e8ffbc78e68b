/*
 * Checks Base64 in both directions, the escaping of URL paths and MD5 against known results.
 */
#include <string>

#include <gtest/gtest.h>

#include "engine/base/DataError.h"
#include "engine/base/Encoding.h"

using namespace engine;

TEST(Encoding, Base64) {
    struct Case {
        std::string bytes;
        const char* text;
    };
    const Case cases[] = {
        {"", ""}, {"f", "Zg=="}, {"fo", "Zm8="}, {"foo", "Zm9v"}, {std::string("\xFB\xFF\0", 3), "+/8A"},
    };
    for (const Case& c : cases) {
        EXPECT_EQ(ToBase64(c.bytes), c.text);
        EXPECT_EQ(FromBase64(c.text), c.bytes);
    }
    // Decoding is strict: padding must be complete and stand only at the end, and blanks, line
    // breaks and the URL alphabet's underscore are refused.
    for (const char* text : {"Zg", "Zg=", "Z===", "====", "Zg==Zg==", "Zm9v\n", "Zm 9", "Zm9_"}) {
        EXPECT_THROW(FromBase64(text), DataError) << text;
    }
}

TEST(Encoding, UrlPath) {
    // Slashes stay, as they part the path. Other characters are escaped by their UTF-8 bytes, so 가
    // becomes three escapes.
    EXPECT_EQ(ToUrlPath("Audio Mixer/100%_가.mixer"), "Audio%20Mixer/100%25_%ea%b0%80.mixer");
}

TEST(Encoding, Md5) {
    EXPECT_EQ(ToHex(Md5("")), "d41d8cd98f00b204e9800998ecf8427e");
    EXPECT_EQ(ToHex(Md5("abc")), "900150983cd24fb0d6963f7d28e17f72");
}
