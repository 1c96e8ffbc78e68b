/*
 * Builds small binary glTF files, puts them into the content folder and checks what Instance makes
 * of them: objects, renderers, materials and clips, or nothing and a logged reason. Many of the
 * files are the text of Arm with a part replaced, joined by Glb to the bytes of ArmNumbers. The
 * text names places in those bytes by offset, so the two must be changed together. The later tests
 * damage the text or the numbers, or let a small file ask for a lot of memory.
 */
#include <cstring>
#include <random>

#include <gmock/gmock.h>

#include "engine/base/Encoding.h"
#include "engine/base/Strings.h"
#include "engine/graphics/Picture.h"
#include "engine/graphics/Texture.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/motion/Motion.h"
#include "engine/world/MeshRenderer.h"
#include "engine/world/SkinnedRenderer.h"
#include "tests/Near.h"
#include "tests/engine/content/ContentWorld.h"

using namespace engine;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// An arm whose hand hangs one unit above its shoulder, with clips that lower it to the side or its hand. The numbers
// behind it are the arm's three corners, their bones and weights, the rest of both bones, two times and two turns.
constexpr std::string_view Arm = R"({
    "asset": {"version": "2.0"}, "scene": 0, "scenes": [{"nodes": [0, 2]}],
    "nodes": [
        {"name": "Shoulder", "translation": [2, 0, 0], "children": [1]},
        {"name": "Hand", "translation": [0, 1, 0]},
        {"name": "Sleeve", "mesh": 0, "skin": 0, "extras": {"castsShadow": false}}],
    "skins": [{"joints": [0, 1], "inverseBindMatrices": 3}],
    "meshes": [{"primitives": [
        {"attributes": {"POSITION": 0, "JOINTS_0": 1, "WEIGHTS_0": 2}, "material": 0}]}],
    "materials": [{"name": "cloth", "alphaMode": "MASK", "doubleSided": true,
        "pbrMetallicRoughness": {"baseColorFactor": [1, 0.2158605, 0, 1]}}],
    "animations": [{"name": "Lower", "channels": [{"sampler": 0, "target": {"node": 0, "path": "rotation"}}],
        "samplers": [{"input": 4, "output": 5}]},
        {"name": "Nod", "extras": {"atEnd": "Stop"},
        "channels": [{"sampler": 0, "target": {"node": 1, "path": "rotation"}}],
        "samplers": [{"input": 4, "output": 5}]}],
    "accessors": [
        {"bufferView": 0, "byteOffset": 0, "componentType": 5126, "count": 3, "type": "VEC3"},
        {"bufferView": 0, "byteOffset": 36, "componentType": 5121, "count": 3, "type": "VEC4"},
        {"bufferView": 0, "byteOffset": 48, "componentType": 5126, "count": 3, "type": "VEC4"},
        {"bufferView": 0, "byteOffset": 96, "componentType": 5126, "count": 2, "type": "MAT4"},
        {"bufferView": 0, "byteOffset": 224, "componentType": 5126, "count": 2, "type": "SCALAR"},
        {"bufferView": 0, "byteOffset": 232, "componentType": 5126, "count": 2, "type": "VEC4"}],
    "bufferViews": [{"buffer": 0, "byteLength": 264}], "buffers": [{"byteLength": 264}]})";

// The parts follow each other without gaps, as the accessors of Arm expect: corners from 0, bones
// from 36, weights from 48, matrices from 96, times from 224 and turns from 232 to 264.
std::string ArmNumbers() {
    std::string bytes;
    // The type of each number decides how many bytes it takes, so a plain 0 in place of 0.0f would
    // change what is written.
    auto add = [&](auto... numbers) { (bytes.append(reinterpret_cast<const char*>(&numbers), sizeof(numbers)), ...); };
    add(2.0f, 0.0f, 0.0f, 2.0f, 1.0f, 0.0f, 2.5f, 1.0f, 0.0f);
    // Four bones of one byte each per corner. With the lowest byte first, a 1 reads as bone 1 and
    // three times bone 0.
    add(uint32_t(0), uint32_t(1), uint32_t(1));
    // Each corner hangs wholly on its first bone.
    for (int i = 0; i < 3; ++i) add(1.0f, 0.0f, 0.0f, 0.0f);
    // The matrices undo the rest of the bones and are stored column by column, so the move stands
    // in the last four numbers: -2, 0, 0 for the shoulder at 2, 0, 0 and -2, -1, 0 for the hand at
    // 2, 1, 0.
    for (float height : {0.0f, -1.0f}) {
        add(1.0f, 0.0f, 0.0f, 0.0f, 0.0f, 1.0f, 0.0f, 0.0f, 0.0f, 0.0f, 1.0f, 0.0f, -2.0f, height, 0.0f, 1.0f);
    }
    add(0.0f, 1.0f);
    // Turns are x, y, z, w: first none, then 90 degrees clockwise about z, which brings the raised
    // hand down to positive x in the file.
    add(0.0f, 0.0f, 0.0f, 1.0f, 0.0f, 0.0f, -std::sqrt(0.5f), std::sqrt(0.5f));
    return bytes;
}

// A header of 12 bytes, then the text and the numbers, each behind its length and kind of 8 bytes.
// The numbers are not padded here, so their size must already be a multiple of four.
std::string Glb(std::string json, const std::string& numbers) {
    // Chunks end on a multiple of four, and text is filled up with spaces: 5 characters become 8.
    json.resize((json.size() + 3) / 4 * 4, ' ');
    std::string bytes;
    // Takes the low four bytes of a number, which come first in memory on a little-endian machine.
    auto add = [&](size_t number) { bytes.append(reinterpret_cast<const char*>(&number), 4); };
    bytes += "glTF";
    add(2);
    add(12 + 8 + json.size() + 8 + numbers.size());
    add(json.size());
    bytes += "JSON" + json;
    add(numbers.size());
    // The length is given because the kind ends with a zero byte, at which a plain literal would
    // be cut off.
    return bytes + std::string("BIN\0", 4) + numbers;
}

// Materials that each show a picture of their own, though all lie in the same bytes of the file.
std::string Pictured(int count, const std::string& picture, size_t claimedSize) {
    // Each entry starts with a comma, and substr(1) drops the first one of each list. With a count
    // of 0 the lists would be empty and substr would throw.
    std::string materials, textures, images;
    for (int i = 0; i < count; ++i) {
        std::string number = std::to_string(i);
        materials += R"(,{"pbrMetallicRoughness": {"baseColorTexture": {"index": )" + number + "}}}";
        textures += R"(,{"source": )" + number + "}";
        images += R"(,{"bufferView": 0})";
    }
    // The view claims claimedSize bytes while the buffer states its true size, so a test can let
    // the view reach too far.
    return Glb(R"({"asset": {"version": "2.0"}, "scenes": [{}], "materials": [)" + materials.substr(1) +
                   R"(], "textures": [)" + textures.substr(1) + R"(], "images": [)" + images.substr(1) +
                   R"(], "bufferViews": [{"buffer": 0, "byteLength": )" + std::to_string(claimedSize) +
                   R"(}], "buffers": [{"byteLength": )" + std::to_string(picture.size()) + "}]}",
               picture);
}

class ModelTest : public ContentWorld {
protected:
    Motion motion;
};

}

TEST_F(ModelTest, AFileGivesBonesASurfaceAndClips) {
    Write("content/Arm.glb", Glb(std::string(Arm), ArmNumbers()));
    Ref<SceneObject> arm = Instance("Arm.glb");
    ASSERT_TRUE(arm);
    EXPECT_EQ(arm->Name(), "Arm");
    Ref<SceneObject> shoulder = arm->Child("Shoulder");
    Ref<SceneObject> hand = shoulder->Child("Hand");
    // What stood to the left in the file has a positive x there.
    ExpectNear(hand->Position(), {-2, 1, 0});

    Ref<SkinnedRenderer> sleeve = arm->Child("Sleeve")->Get<SkinnedRenderer>();
    EXPECT_THAT(sleeve->bones, ElementsAre(shoulder, hand));
    // Fits a ball around each bone that reaches its farthest corner: radius 0 at the shoulder and
    // 0.5 at the hand. In y that spans 0 to 1.5, with its middle at 0.75, and in x -2.5 to -1.5.
    ExpectNear(sleeve->Bounds().center, {-2, 0.75f, 0});
    EXPECT_FALSE(sleeve->castsShadow);
    Material& cloth = *sleeve->materials.at(0);
    EXPECT_EQ(cloth.name, "cloth");
    EXPECT_EQ(cloth.surface, Surface::Cutout);
    EXPECT_EQ(cloth.cull, Cull::None);
    // Colours in the file are linear. 0.2158605 is 128 of 255 once encoded for the screen.
    EXPECT_EQ(ColorBytes(cloth.GetColor("_BaseColor")), ColorBytes(255, 128, 0));

    Ref<ClipPlayer> player = arm->Get<ClipPlayer>();
    // The first clip of the file plays without being asked to.
    EXPECT_TRUE(player->IsPlaying("Lower"));
    player->Sample("Lower", 1);
    ExpectNear(hand->Position(), {-3, 0, 0});
    // The hand now lies at -3 beside the shoulder at -2, so with its ball of 0.5 the box goes from
    // -3.5 to -2.
    ExpectNear(sleeve->Bounds().center, {-2.75f, 0, 0});
    // What it has moved goes back to its place with any other clip.
    player->Sample("Nod", 0);
    // Nod turns the hand alone. The hand can only be up again if the shoulder has lost the turn
    // that Lower gave it.
    ExpectNear(hand->Position(), {-2, 1, 0});
    EXPECT_EQ(player->Find("Lower")->clip->GetAtEnd(), AtEnd::Loop);
    EXPECT_EQ(player->Find("Nod")->clip->GetAtEnd(), AtEnd::Stop);
}

TEST_F(ModelTest, ASurfaceMayBeUnlit) {
    Write("content/Lit.glb", Glb(std::string(Arm), ArmNumbers()));
    constexpr std::string_view material = R"("name": "cloth")";
    // The extension is put next to the name, inside the same material.
    std::string unlit = std::string(material) + R"(, "extensions": {"KHR_materials_unlit": {}})";
    Write("content/Unlit.glb", Glb(ReplaceAll(Arm, material, unlit), ArmNumbers()));
    auto shaderOf = [&](const char* address) {
        return Instance(address)->Find<SkinnedRenderer>()->materials.at(0)->ShaderName();
    };
    EXPECT_EQ(shaderOf("Lit.glb"), "World/Lit");
    EXPECT_EQ(shaderOf("Unlit.glb"), "World/Unlit");
}

TEST_F(ModelTest, NodesAndClipsNeedNoNamesOfTheirOwn) {
    for (std::string_view name : {"", "Same"}) {
        // The shoulder comes second among its siblings.
        std::string json = ReplaceAll(Arm, "[0, 2]", "[2, 0]");
        // Nodes and clips all get the same name, so bones and channels can be matched by their
        // number in the file, but not by name.
        for (auto given : {"Shoulder", "Hand", "Sleeve", "Lower", "Nod"}) json = ReplaceAll(json, given, name);
        std::string address = std::string(name) + "Arm.glb";
        Write("content/" + address, Glb(json, ArmNumbers()));
        Ref<SceneObject> arm = Instance(address);
        // Must reach Lower, the first of the two clips. Nod would leave the hand at -2, 1, 0.
        arm->Get<ClipPlayer>()->Sample(name.empty() ? "clip" : name, 1);
        // The hand is found through the skin, as its name no longer tells it apart.
        Ref<SceneObject> hand = arm->Find<SkinnedRenderer>()->bones.at(1);
        ExpectNear(hand->Position(), {-3, 0, 0});
    }
}

TEST_F(ModelTest, StripsAndFansBecomeTriangles) {
    constexpr std::string_view FiveCorners = R"({
        "asset": {"version": "2.0"}, "scenes": [{"nodes": [0]}], "nodes": [{"mesh": 0}],
        "meshes": [{"primitives": [{"attributes": {"POSITION": 0}, "mode": MODE}]}],
        "accessors": [{"bufferView": 0, "componentType": 5126, "count": 5, "type": "VEC3"}],
        "bufferViews": [{"buffer": 0, "byteLength": 60}], "buffers": [{"byteLength": 60}]})";
    // The mode stands in the text as a number: 4 is triangles, 5 a strip, 6 a fan and 1 lines. All
    // corners lie at the origin, as only their order is looked at.
    auto indices = [&](std::string mode) {
        Write("content/" + mode + ".glb", Glb(ReplaceAll(FiveCorners, "MODE", mode), std::string(60, '\0')));
        std::span<const uint32_t> read = Instance(mode + ".glb")->Find<MeshRenderer>()->GetMesh()->Indices();
        // Copied, since the span merely points into the mesh.
        return std::vector(read.begin(), read.end());
    };
    // Mirroring x turns a surface inside out, so each triangle changes its winding: 0, 1, 2
    // becomes 0, 2, 1. Two of the five corners are left over and dropped.
    EXPECT_THAT(indices("4"), ElementsAre(0, 2, 1));
    // In a strip the second triangle is already wound the other way, 1, 3, 2, so it comes out as
    // 1, 2, 3.
    EXPECT_THAT(indices("5"), ElementsAre(0, 2, 1, 1, 2, 3, 2, 4, 3));
    EXPECT_THAT(indices("6"), ElementsAre(0, 2, 1, 0, 3, 2, 0, 4, 3));
    EXPECT_THAT(logged, ElementsAre());
    EXPECT_THAT(indices("1"), ElementsAre());
    run.Step();
    EXPECT_THAT(logged, ElementsAre(HasSubstr("1.glb: points and lines")));
}

TEST_F(ModelTest, ASkinMayHaveNoTriangles) {
    // Two corners make no whole triangle. The model must load all the same, with its skin and an
    // empty surface.
    Write("content/Arm.glb",
          Glb(ReplaceAll(Arm, R"(5126, "count": 3, "type": "VEC3")", R"(5126, "count": 2, "type": "VEC3")"),
              ArmNumbers()));
    EXPECT_TRUE(Instance("Arm.glb"));
}

TEST_F(ModelTest, TheNumbersMayStandInTheText) {
    constexpr std::string_view buffer = R"({"byteLength": 264})";
    std::string address = "data:application/octet-stream;base64," + ToBase64(ArmNumbers());
    // The buffer now holds its bytes as base64 in its address, and the binary part of the file is
    // empty.
    Write("content/Arm.glb", Glb(ReplaceAll(Arm, buffer, R"({"uri": ")" + address + "\"}"), ""));
    EXPECT_TRUE(Instance("Arm.glb"));
}

TEST_F(ModelTest, WhatRaysSearchIsBuiltWithTheModel) {
    // Without a skin the sleeve gets a MeshRenderer. Its mesh must have solid at once, before
    // anything has cast a ray.
    Write("content/Sleeve.glb", Glb(ReplaceAll(Arm, R"("mesh": 0, "skin": 0)", R"("mesh": 0)"), ArmNumbers()));
    EXPECT_TRUE(Instance("Sleeve.glb")->Find<MeshRenderer>()->GetMesh()->solid);
}

TEST_F(ModelTest, TheTextFormIsNotTakenForATemplate) {
    Write("content/Arm.gltf", std::string(Arm));
    EXPECT_FALSE(Instance("Arm.gltf"));
    EXPECT_THAT(logged, ElementsAre(HasSubstr(".glb")));
}

TEST_F(ModelTest, ATemplateStandsAModelInItsPlace) {
    Write("content/Arm.glb", Glb(std::string(Arm), ArmNumbers()));
    // The first four bytes are right and then the file ends.
    Write("content/Damaged.glb", "glTF");
    Write("content/Stage.scene",
          "stage\n  left use=Arm.glb position=1,0,0\n  right use=Damaged.glb\n  none use=Lost.glb\n");
    Ref<SceneObject> stage = Instance("Stage.scene");
    // The place from the template is added to that in the model: 1 - 2 = -1.
    ExpectNear(stage->Child("left")->Child("Shoulder")->Position(), {-1, 0, 0});
    // The bones must be the objects of this very instance, or moving them would not move its
    // sleeve.
    EXPECT_EQ(stage->Child("left")->Find<SkinnedRenderer>()->bones.at(0), stage->Child("left")->Child("Shoulder"));
    // What cannot be had is seen all the same.
    for (const char* name : {"right", "none"}) {
        Box box = stage->Child(name)->Get<MeshRenderer>()->Bounds();
        ExpectNear(box.center, {0, 0.9f, 0});
        EXPECT_THAT(logged, testing::Contains(HasSubstr(name[0] == 'r' ? "Damaged.glb" : "Lost.glb")));
    }
    // Asked for directly, the same file gives nothing. The visible replacement is made where a
    // template uses it.
    EXPECT_FALSE(Instance("Damaged.glb"));
}

TEST_F(ModelTest, ExtrasOfAMaterialNameItsShaderAndValues) {
    // Writes to the same address each time, so the test relies on Instance reading the changed
    // file again. The log is cleared, so what it holds afterwards belongs to this file.
    auto read = [&](std::string_view extras) {
        std::string json = ReplaceAll(Arm, R"("doubleSided": true)", R"("extras": )" + std::string(extras));
        Write("content/Arm.glb", Glb(json, ArmNumbers()));
        logged.clear();
        return Instance("Arm.glb")->Find<SkinnedRenderer>()->materials.at(0);
    };
    // The form of a value decides its kind: a number becomes a float, a text with # a colour, and
    // four numbers a vector.
    Asset<Material> material =
        read(R"({"shader": "World/Unlit", "_Wind": 2, "_Glow": "#FF0000", "_Part": [1, 2, 3, 4]})");
    EXPECT_EQ(material->ShaderName(), "World/Unlit");
    EXPECT_EQ(material->GetFloat("_Wind"), 2);
    EXPECT_EQ(material->GetColor("_Glow"), Color(1, 0, 0));
    EXPECT_EQ(material->GetVector("_Part").w, 4);
    EXPECT_THAT(logged, ElementsAre());

    // An unknown shader gives way to World/Lit, and true is no value a material can hold. Both are
    // reported, but the model still loads.
    EXPECT_EQ(read(R"({"shader": "World/Lost", "_Wind": true})")->ShaderName(), "World/Lit");
    run.Step();
    EXPECT_THAT(logged, ElementsAre(HasSubstr("Arm.glb"), HasSubstr("_Wind")));
}

TEST_F(ModelTest, DamagedFilesAreRefused) {
    struct Case {
        // Must occur in Arm, because replace throws if find has found nothing. Unlike ReplaceAll,
        // this changes the first place alone.
        std::string_view part;
        std::string_view damaged;
        std::string_view reason;
    };
    // The cases go just past a rule. An offset of 4294967295 would wrap around to a small one if a
    // size were added to it in 32 bits. A view of 265 bytes is one more than the buffer has. With
    // one joint left, two corners still name bone 1. The shoulder as its own child would make an
    // endless tree. Accessor 0 has three entries as times, for two turns.
    for (const Case& c : std::initializer_list<Case>{
             {R"("count": 3, "type": "VEC3")", R"("count": 99999999, "type": "VEC3")", "reaches beyond its view"},
             {R"("byteOffset": 232)", R"("byteOffset": 4294967295)", "reaches beyond its view"},
             {R"("byteLength": 264}], "buffers")", R"("byteLength": 265}], "buffers")", "reaches beyond its buffer"},
             {R"("joints": [0, 1])", R"("joints": [0])", "a bone that is not there"},
             {R"("joints": [0, 1])", R"("joints": [0, 7])", "lacks a bone"},
             {R"("children": [1])", R"("children": [0])", "stands in two places"},
             {R"("JOINTS_0": 1)", R"("JOINTS_0": 3)", "have no JOINTS_0"},
             {R"("input": 4)", R"("input": 0)", "a key has no value"},
             {R"("material": 0)", R"("material": 1)", "lacks a material"},
             {R"("material": 0)", R"("material": 0, "indices": 5)", "an index names no vertex"},
         }) {
        std::string json(Arm);
        json.replace(json.find(c.part), c.part.size(), c.damaged);
        Write("content/Arm.glb", Glb(json, ArmNumbers()));
        logged.clear();
        EXPECT_FALSE(Instance("Arm.glb"));
        // One message for one damaged file: the first reason ends the reading.
        EXPECT_THAT(logged, ElementsAre(HasSubstr(c.reason)));
    }
}

TEST_F(ModelTest, TextThatIsTooDeepOrTooWideIsRefused) {
    // Valid text, but 20,000 levels deep. A reader that calls itself for each level without a
    // limit could run out of stack.
    std::string deep = std::string(20'000, '[') + std::string(20'000, ']');
    std::string wide = R"({"a": 0)";
    for (int i = 0; i < 1000; ++i) wide += R"(, "a": 0)";
    // The closing brace is missing from wide until here. The log isn't cleared between the two, so
    // it holds both reasons in this order.
    for (const std::string& extras : {deep, wide + "}"}) {
        std::string json = ReplaceAll(Arm, R"("doubleSided": true)", R"("extras": )" + extras);
        Write("content/Arm.glb", Glb(json, ArmNumbers()));
        EXPECT_FALSE(Instance("Arm.glb"));
    }
    EXPECT_THAT(logged, ElementsAre(HasSubstr("nested too deeply"), HasSubstr("too many values")));
}

TEST_F(ModelTest, PicturesTakeNoMoreThanTheFileMay) {
    std::string small = Picture(4, 4).ToPng();
    // Glb doesn't pad its numbers. The zero bytes added here come after the end of the picture.
    small.resize((small.size() + 3) / 4 * 4);
    // It shrinks to a thousandth.
    std::string large = Picture(4096, 4096).ToPng();
    large.resize((large.size() + 3) / 4 * 4);
    // Twelve images may share the same bytes, so sharing alone is no reason to refuse a file.
    Write("content/Sound.glb", Pictured(12, small, small.size()));
    Write("content/Beyond.glb", Pictured(1, small, small.size() + 100));
    // The claim has to be compared with the buffer before memory is taken for it.
    Write("content/FarBeyond.glb", Pictured(1, small, 2'000'000'000));
    // At four bytes a pixel each picture unpacks to 64 MiB, and twelve to 768 MiB, out of one
    // small stretch of the file. The sum counts, not the size of the file.
    Write("content/Large.glb", Pictured(12, large, large.size()));
    EXPECT_TRUE(Instance("Sound.glb"));
    EXPECT_THAT(logged, ElementsAre());
    for (const char* address : {"Beyond.glb", "FarBeyond.glb", "Large.glb"}) EXPECT_FALSE(Instance(address));
    EXPECT_THAT(logged, ElementsAre(HasSubstr("reaches beyond its buffer"), HasSubstr("reaches beyond its buffer"),
                                    HasSubstr("too large")));
}

TEST_F(ModelTest, PartsThatShareWhatTheyHoldTakeNoMoreThanTheFileMay) {
    // Joins 500 copies of a part with commas into one list.
    auto repeated = [](const std::string& part) {
        std::string parts = part;
        for (int i = 1; i < 500; ++i) parts += "," + part;
        return "[" + parts + "]";
    };
    // 500 surfaces of the same 10,000 corners would be five million corners from 30,000 bytes.
    std::string surfaces = R"("meshes": [{"primitives": )" + repeated(R"({"attributes": {"POSITION": 0}})") + "}]";
    // If each of the 500 materials kept the address of a million characters for itself, that would
    // take 500 million.
    std::string materials = R"("images": [{"uri": ")" + std::string(1'000'000, 'x') + R"("}], "materials": )" +
                            repeated(R"({"pbrMetallicRoughness": {"baseColorTexture": {"index": 0}}})");
    // Left open at the end, so that one of the two lists can be added with the closing brace.
    // 10,000 corners of three bytes fill the 30,000 bytes exactly.
    std::string rest = R"({"scenes": [{"nodes": [0]}], "nodes": [{"mesh": 0}], "textures": [{"source": 0}],
        "accessors": [{"bufferView": 0, "componentType": 5121, "type": "VEC3", "count": 10000}],
        "bufferViews": [{"buffer": 0, "byteLength": 30000}], "buffers": [{}], )";
    // Neither file is complete: the first lacks the image its texture names, and the second the
    // mesh of its node. The size must therefore be found too large before either is missed.
    for (const std::string& shared : {surfaces, materials}) {
        Write("content/Shared.glb", Glb(rest + shared + "}", std::string(30'000, '\1')));
        logged.clear();
        EXPECT_FALSE(Instance("Shared.glb"));
        EXPECT_THAT(logged, ElementsAre(HasSubstr("too large")));
    }
}

TEST_F(ModelTest, NoFileDoesHarm) {
    // Refused files are expected by the hundred here, so lesser messages are not printed until the
    // end.
    Log::PrintFrom(LogKind::Exception);
    // The seed is fixed and the standard lays down the sequence, so a file that fails comes again
    // in the next run.
    std::mt19937 random(1);
    std::string numbers = ArmNumbers();
    for (int i = 0; i < 2000; ++i) {
        std::string json(Arm);
        std::string damaged = numbers;
        // Counts down from 0, 1 or 2 to 0, which makes one to three changes.
        for (int change = random() % 3; change >= 0; --change) {
            size_t at = random() % json.size();
            // The characters are digits and marks that JSON gives a meaning, so the text often
            // stays readable and the damage gets past the parser to the model itself.
            if (random() % 2) json[at] = "0123456789-{[,\""[random() % 15];
            if (random() % 4 == 0) json.erase(at, random() % 9);
            // Since C++17 the right side of an assignment is evaluated first, so the new byte is
            // drawn before its place. Otherwise the sequence could differ between compilers.
            if (random() % 2) damaged[random() % damaged.size()] = static_cast<char>(random());
        }
        Write("content/Arm.glb", Glb(json, damaged));
        // Either answer is allowed. A model that does load is also used, since a bad bone or
        // weight may first matter when the bounds are worked out.
        if (Ref<SceneObject> arm = Instance("Arm.glb")) {
            if (Ref<SkinnedRenderer> sleeve = arm->Find<SkinnedRenderer>()) sleeve->Bounds();
            arm->Destroy();
        }
        if (i % 100 == 0) run.Step();
    }
    Log::PrintFrom(LogKind::Info);
}
