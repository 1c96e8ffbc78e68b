/*
 * Writes small pictures and short texts into a content folder, loads them back as textures,
 * sprites, atlases and materials, and checks the results, including what stands in for files that
 * are absent or damaged. The fixture's constructor puts one good and one truncated PNG in place
 * before each test, and the tests add texts whose picture entries lead back to them. Addresses for
 * Load and WriteText leave out the content/ prefix that Write needs. Many checks rest on the one
 * red pixel at (3, 1) or on the size of 40 by 20.
 */
#include "engine/device/Device.h"
#include "engine/graphics/Atlas.h"
#include "engine/graphics/CountingDevice.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/Picture.h"
#include "engine/graphics/Shader.h"
#include "engine/graphics/Sprite.h"
#include "engine/graphics/Texture.h"
#include "engine/object/ComponentKind.h"
#include "tests/engine/content/ContentWorld.h"

using namespace engine;

namespace {

constexpr ColorBytes PureRed(255, 0, 0);

// The material test names this shader by the text Test/Plain and expects this very object back, so
// it has to exist under that name before a material is loaded.
const Shader plain("Test/Plain", "void main() {}", "void main() {}");

// Has one asset field of each kind, so that a template's text can name a picture for both. Members
// lists the fields under the words that the text uses, as in sprite=Art/Missing.png.
class Shown : public Component {
public:
    template <class Visitor>
    static void Members(Visitor&& member) {
        member("sprite", &Shown::sprite);
        member("texture", &Shown::texture);
    }
    Asset<Sprite> sprite;
    Asset<Texture> texture;
};
REGISTER_KIND(Shown);

class GraphicsContentTest : public ContentWorld {
protected:
    GraphicsContentTest() {
        Picture picture(40, 20);
        picture.At(3, 1) = PureRed;
        Write("content/Art/Gold.png", picture.ToPng());
        // A PNG's signature and header take 33 bytes, so the first 60 still begin like a picture,
        // but the rest is cut off and decoding fails.
        Write("content/Art/Broken.png", picture.ToPng().substr(0, 60));
    }

    template <class T>
    Asset<T> Load(std::string_view address) {
        // Waits for the load to end, so that a test can use the asset in its next line. A file
        // that is absent or damaged gives null here.
        return content.Load<T>(address).Wait();
    }
    void WriteText(const std::string& address, std::string_view text) { Write("content/" + address, text); }
};

// Knows the placeholder by two pixels of its first row, black at 0 and magenta at 4. A picture in
// a single color cannot pass, whatever the color.
bool IsPlaceholder(const Texture& texture) {
    return texture.Pixel(0, 0) == Color{0, 0, 0} && texture.Pixel(4, 0) == Color{1, 0, 1};
}

}

TEST_F(GraphicsContentTest, ASpriteSharesItsTextureAndOutlivesItsLoading) {
    Asset<Texture> texture = Load<Texture>("Art/Gold.png");
    ASSERT_TRUE(texture);
    EXPECT_EQ(texture->name, "Gold");
    EXPECT_EQ(texture->Pixel(3, 1), (Color{1, 0, 0}));
    EXPECT_EQ(texture->Pixel(99, -1), Color()) << "beyond the edges the nearest pixel counts";

    Asset<Sprite> sprite = Load<Sprite>("Art/Gold.png");
    ASSERT_TRUE(sprite);
    EXPECT_EQ(sprite->name, "Gold");
    // Compares the pointers: the sprite refers to the texture that was loaded before it, not to a
    // second one.
    EXPECT_EQ(sprite->GetTexture(), texture);
    EXPECT_EQ(sprite->Area(), (Rect{0, 0, 40, 20}));

    texture = nullptr;
    // Takes the texture over from the loaded sprite before that one is let go in the next line.
    // After that the test reaches the texture through this part alone, which has to keep it alive.
    Sprite part(sprite->GetTexture(), {10, 5, 20, 10});
    sprite = nullptr;
    EXPECT_EQ(part.GetTexture()->Pixel(3, 1), (Color{1, 0, 0}));
    // The area divided by the texture's size: 10 / 40, 5 / 20, 20 / 40 and 10 / 20.
    EXPECT_EQ(part.UvArea(), (Rect{0.25f, 0.25f, 0.5f, 0.5f}));
}

TEST_F(GraphicsContentTest, ShortTextsSayMoreOfAPicture) {
    WriteText("Art/Ground.texture", "Ground picture=Art/Gold.png wrap=Repeat filter=Mipmaps");
    Asset<Texture> ground = Load<Texture>("Art/Ground.texture");
    ASSERT_TRUE(ground);
    EXPECT_EQ(ground->Width(), 40);
    EXPECT_EQ(ground->Pixel(3, 1), (Color{1, 0, 0}));
    EXPECT_EQ(ground->wrap, TextureWrap::Repeat);
    EXPECT_EQ(ground->filter, TextureFilter::Mipmaps);

    WriteText("Art/Panel.sprite", "Panel picture=Art/Gold.png border=1,2,3,4 pivot=0,1");
    Asset<Sprite> panel = Load<Sprite>("Art/Panel.sprite");
    ASSERT_TRUE(panel);
    EXPECT_EQ(panel->name, "Panel");
    // The text gives no area, so the sprite covers the whole picture.
    EXPECT_EQ(panel->Area(), (Rect{0, 0, 40, 20}));
    EXPECT_EQ(panel->Border(), (Edges{1, 2, 3, 4}));
    EXPECT_EQ(panel->Pivot(), (Vector2{0, 1}));
}

TEST_F(GraphicsContentTest, PixelsOfAFileAreFreedOnceUploadedAndLoadedAgainWhenAskedFor) {
    constexpr Color Blue{0, 0, 1};
    constexpr Color Clear{0, 0, 0, 0};
    Device screen;
    CountingDevice device;
    WriteText("Art/Ground.texture", "Ground picture=Art/Gold.png");
    // Goes both ways to a texture, by the picture itself and by a text that points to it.
    for (const char* address : {"Art/Gold.png", "Art/Ground.texture"}) {
        // A picture that has changed meanwhile tells where the pixels are from.
        for (const auto& [later, expected] :
             {std::pair(Picture(40, 20, Blue), Blue), std::pair(Picture(1, 1, Blue), Clear)}) {
            run.Step();
            Write("content/Art/Gold.png", Picture(40, 20, PureRed).ToPng());
            Asset<Texture> texture = Load<Texture>(address);
            // The file changes between the load and the upload. Before Prepare the pixel is still
            // red, from memory. After it the pixel comes from the file: blue where the size is the
            // same, clear where the new picture is 1 by 1 and no longer fits the texture.
            Write("content/Art/Gold.png", later.ToPng());
            EXPECT_EQ(texture->Pixel(39, 19), Color(PureRed));
            device.Prepare(*texture);
            EXPECT_EQ(texture->Pixel(39, 19), expected);

            // The bytes of PureRed serve as the one pixel of a 1 by 1 area. After a write the file
            // no longer tells what the texture holds, so these pixels must survive the second
            // upload.
            texture->Write({39, 19, 1, 1}, reinterpret_cast<const uint8_t*>(&PureRed));
            device.Prepare(*texture);
            EXPECT_EQ(texture->Pixel(39, 19), Color(PureRed)) << "no file has what was written";
        }
    }
}

TEST_F(GraphicsContentTest, AnAtlasHasSpritesByName) {
    // The entry named - only gives a picture to the entries below it and is no sprite itself,
    // hence two sprites and not three.
    WriteText("Art/common.spriteatlas",
              "- picture=Art/Gold.png\n"
              "Left area=0,0,20,20\n"
              "Right area=20,0,20,20 border=1,1,1,1\n");
    Asset<Atlas> atlas = Load<Atlas>("Art/common.spriteatlas");
    ASSERT_TRUE(atlas);
    EXPECT_EQ(atlas->Sprites().Size(), 2u);
    Asset<Sprite> right = atlas->Find("Right");
    // Names are told apart by case.
    EXPECT_EQ(atlas->Find("right"), nullptr);
    atlas = nullptr;
    EXPECT_EQ(right->name, "Right");
    EXPECT_EQ(right->Area(), (Rect{20, 0, 20, 20}));
    EXPECT_EQ(right->GetTexture(), Load<Texture>("Art/Gold.png"));

    // Beyond reaches from 30 to 50 in a picture that is 40 wide, and Broken names the truncated
    // file. Each of them gets the placeholder, while the atlas still loads and Whole is unharmed.
    WriteText("Art/damaged.spriteatlas",
              "Beyond picture=Art/Gold.png area=30,0,20,20\n"
              "Broken picture=Art/Broken.png area=0,0,2,2\n"
              "Whole picture=Art/Gold.png\n");
    atlas = Load<Atlas>("Art/damaged.spriteatlas");
    ASSERT_TRUE(atlas);
    EXPECT_TRUE(IsPlaceholder(*atlas->Find("Beyond")->GetTexture()));
    EXPECT_TRUE(IsPlaceholder(*atlas->Find("Broken")->GetTexture()));
    EXPECT_EQ(atlas->Find("Whole")->Area(), (Rect{0, 0, 40, 20}));
}

TEST_F(GraphicsContentTest, MaterialsAreWrittenAsText) {
    // The mask names a file that was not written, and the last word has no value. Neither keeps
    // the material from loading: the first ends as a placeholder, the second leaves no property.
    WriteText("Art/Stone.material",
              "Stone shader=Test/Plain surface=Cutout cull=None _BaseColor=#FF0000 _BaseMap=Art/Gold.png "
              "_Cutoff=0.5 _Tiling=1,2,3,4 _MaskMap=Art/Missing.png surprise");
    Asset<Material> stone = Load<Material>("Art/Stone.material");
    ASSERT_TRUE(stone);
    EXPECT_EQ(stone->name, "Stone");
    // Compares addresses, so the material must find the shader by its name and not make one of its
    // own.
    EXPECT_EQ(stone->GetShader(), &plain);
    EXPECT_EQ(stone->surface, Surface::Cutout);
    EXPECT_EQ(stone->cull, Cull::None);
    EXPECT_EQ(stone->GetColor("_BaseColor"), (Color{1, 0, 0}));
    EXPECT_EQ(stone->GetFloat("_Cutoff"), 0.5f);
    EXPECT_EQ(stone->GetVector("_Tiling"), (Vector4{1, 2, 3, 4}));
    EXPECT_EQ(stone->GetTexture("_BaseMap"), Load<Texture>("Art/Gold.png"));
    ASSERT_TRUE(stone->GetTexture("_MaskMap"));
    EXPECT_TRUE(IsPlaceholder(*stone->GetTexture("_MaskMap")));
    EXPECT_FALSE(stone->Has("surprise"));

    Asset<Material> copy = stone->Copy();
    // The copy has values of its own: 1 is set here, and the original keeps its 0.5.
    copy->SetFloat("_Cutoff", 1);
    EXPECT_EQ(stone->GetFloat("_Cutoff"), 0.5f);
    EXPECT_EQ(copy->ShaderName(), "Test/Plain");
}

TEST_F(GraphicsContentTest, WhatATemplateNamesInVainShowsAPlaceholder) {
    for (const char* address : {"Art/Missing.png", "Art/Broken.png"}) {
        // Asked for directly, such a file gives null. Named by a template, as below, it gives a
        // placeholder, so that the fault can be seen on the screen.
        EXPECT_EQ(Load<Texture>(address), nullptr);
        EXPECT_EQ(Load<Sprite>(address), nullptr);
        WriteText("card", std::string("icon Shown sprite=") + address + " texture=" + address);
        // Drops whatever the loads above have logged, so that the first entry checked below comes
        // from the template.
        logged.clear();
        Ref<SceneObject> card = Instance("card");
        ASSERT_TRUE(card);
        ASSERT_TRUE(card->Get<Shown>()->sprite);
        EXPECT_TRUE(IsPlaceholder(*card->Get<Shown>()->sprite->GetTexture()));
        EXPECT_TRUE(IsPlaceholder(*card->Get<Shown>()->texture));
        // Asserts instead of expecting, because front() must not be called on an empty log.
        ASSERT_FALSE(logged.empty());
        EXPECT_NE(logged.front().find(address), std::string::npos);
    }
}
