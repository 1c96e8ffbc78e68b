// Makes the pictures, models and sounds of the sample game. docs/art.md tells how to add some.

#include <cstdio>
#include <exception>
#include <ranges>

#include "demo/tools/art/Drops.h"
#include "demo/tools/art/EffectPictures.h"
#include "demo/tools/art/Glb.h"
#include "demo/tools/art/Heroes.h"
#include "demo/tools/art/Icons.h"
#include "demo/tools/art/Lands.h"
#include "demo/tools/art/Lobby.h"
#include "demo/tools/art/Monsters.h"
#include "demo/tools/art/Pets.h"
#include "demo/tools/art/Relics.h"
#include "demo/tools/art/Scenery.h"
#include "demo/tools/art/Skin.h"
#include "demo/tools/art/Sounds.h"
#include "demo/tools/art/StorePictures.h"
#include "demo/tools/art/Title.h"
#include "demo/tools/art/Villagers.h"
#include "demo/tools/art/Weapons.h"
#include "demo/tools/art/WorldModel.h"
#include "engine/base/CommandLine.h"
#include "engine/base/Files.h"
#include "engine/base/Format.h"
#include "engine/base/Strings.h"
#include "engine/base/Unicode.h"

using namespace engine;

namespace {

// Gathers the outcome of its writes instead of stopping at the first failure, so a run still makes
// what it can and main asks IsComplete() at the end. Each instance has its own root folder, which
// every address is relative to.
class Output {
public:
    explicit Output(std::string folder) : _folder(std::move(folder)) {}

    void Write(const std::string& address, const std::string& bytes) { WriteContent("Art/" + address, bytes); }

    // The parent folder is made first, since an address may lead into one that does not exist yet:
    // root "out" and address "M/circle.png" make "out/M". The && skips the write if that fails,
    // and &= keeps an earlier failure from being forgotten.
    void WriteContent(const std::string& address, const std::string& bytes) {
        std::string path = _folder + "/" + address;
        _complete &= Files::CreateFolder(path.substr(0, path.rfind('/'))) && Files::Write(path, bytes);
    }

    void Write(const std::string& folder, const std::vector<art::Model>& models) {
        for (const art::Model& model : models) Write(folder, model);
    }

    // The file takes the model's name, so models that go into one folder need different names.
    // Templates and clips must spell the same name to find it.
    void Write(const std::string& folder, const art::Model& model) {
        std::printf("%s: %d triangles\n", model.Name().c_str(), model.TriangleCount());
        Write(folder + "/" + model.Name() + ".glb", art::WriteGlb(model));
    }

    // One picture, and each sprite by itself, as templates name them. Answers the atlas of it.
    std::string WriteSprites(const std::string& picture, const std::string& folder, art::Sheet sheet) {
        // The sheet is packed before its sprites are read, since their x and y are written below
        // as places in the packed picture.
        Write(picture, sheet.Pack(512).ToPng());
        std::string lines = "- picture=Art/" + picture + "\n";
        for (const auto& [names, drawing, border, x, y] : sheet.Sprites()) {
            std::string values = " area=" + Joined({x, y, drawing.Width(), drawing.Height()});
            // The left border decides for all four: where it is 0, no border is written. The order
            // in the text is left, bottom, right, top.
            if (border.left) values += " border=" + Joined({border.left, border.bottom, border.right, border.top});
            // Each further name gets a line with the same area, so several names share one piece
            // of the picture. The .sprite file below is made for the first name alone.
            for (const std::string& name : names) lines += name + values + "\n";
            Write(folder + "/" + names[0] + ".sprite", names[0] + " picture=Art/" + picture + values + "\n");
        }
        return lines;
    }

    bool IsComplete() const { return _complete; }

private:
    // The comma goes before each number but the first, when the text is still empty: {4, 8, 32,
    // 32} becomes "4,8,32,32".
    static std::string Joined(std::initializer_list<int> numbers) {
        std::string text;
        for (int number : numbers) text += (text.empty() ? "" : ",") + std::to_string(number);
        return text;
    }

    std::string _folder;
    bool _complete = true;
};

// The game finds bodies and clips by their names, which tell their folders: pc_knight_body, mn_wild_wolf_run.
class Characters {
public:
    explicit Characters(Output& output) : _output(output) {}

    // The whole model carries the clips, so the .anim files are taken from it and not from the
    // pieces. Bodies and faces go into the hero's own folder, but hair goes into one that all
    // heroes share, so names of hair must differ between heroes.
    void Write(const art::HeroModels& hero) {
        std::string name = ToLower(hero.whole.Name());
        std::string folder = "character/pc/" + name;
        _output.Write("Body", hero.whole);
        _output.Write("Preview", hero.preview);
        WriteClips(folder, "pc_" + name, "Body", hero.whole);
        for (const art::Model& body : hero.bodies) {
            WritePiece(folder, body, "BattleCharacterModel ClipPlayer layer=Character");
        }
        for (const art::Model& face : hero.faces) WritePiece(folder, face, "FaceModel" + BonesOf(face));
        for (const art::Model& hair : hero.hairs) WritePiece("character/hair", hair, "HairModel" + BonesOf(hair));
        // The forms into which heroes morph.
        for (std::string form : {"Stone", "Shadow", "Sun"}) {
            // Folder and name are in small letters, while the frame's address and the class keep
            // their capitals: Stone and Knight give mo_stone_knight with
            // use=character/mo/Stone.frame class=Knight.
            std::string formName = "mo_" + ToLower(form) + "_" + name;
            _output.WriteContent("character/mo/" + ToLower(form) + "/" + formName + ".prefab",
                                 formName + " use=character/mo/" + form + ".frame class=" + hero.whole.Name() + "\n");
        }
    }

    void WriteMonster(const art::Model& monster) {
        std::string name = ToLower(monster.Name());
        _output.Write("Monster", monster);
        WriteClips("character/mn/wild", "mn_wild_" + name, "Monster", monster);
        WriteTemplate("character/mn/wild/" + name, "mn_wild_" + name + "_body", "Monster", monster,
                      " BattleCharacterModel layer=Monster");
    }

    // Another look of a monster, which moves by its clips. It keeps one of its own, in which its portrait is taken.
    void WriteVariant(art::Model look, const std::string& aura = "") {
        // The look is a copy of the caller's model, so its clips can be dropped here, before the
        // .glb is written. No .anim files are made for it, unlike in WriteMonster.
        std::erase_if(look.clips, [](const art::Clip& clip) { return clip.name != "WAIT"; });
        std::string name = ToLower(look.Name()), words = " BattleCharacterModel layer=Monster";
        // The line break and the indent set the aura on a line of its own below that of the body.
        // Without an aura the template stays a single line.
        if (!aura.empty()) words += "\n  Aura use=" + aura;
        _output.Write("Monster", look);
        WriteTemplate("character/mn/wild/" + name, "mn_wild_" + name + "_body", "Monster", look, words);
    }

    // The part after the first underscore names the folder, so a pet's name must have one: pet_fox
    // would go to character/pet/fox/pet_fox.prefab. Unlike the names of monsters, it is not turned
    // into small letters.
    void WritePet(const art::Pet& pet) {
        const std::string& name = pet.model.Name();
        _output.Write("Pet", pet.model);
        std::string words = " PetModel Animator moving=RUN movingBy=speedNormal speedBy=moveAniSpeedMul layer=Monster";
        if (!pet.aura.empty()) words += "\n  Aura use=character/pet/Aura.frame " + pet.aura;
        WriteTemplate("character/pet/" + std::string(Split(name, "_")[1]), name, "Pet", pet.model, words);
    }

    void WriteMount(const art::Model& mount) {
        std::string name = "ride_" + ToLower(mount.Name()) + "_brown";
        _output.Write("Ride", mount);
        WriteTemplate("character/ride/" + ToLower(mount.Name()), name, "Ride", mount,
                      " RideModel saddleTrans=Saddle Animator moving=RUN movingBy=moveAniSpeedMul layer=Character");
    }

    // The template is named after the weapon, but it refers to the .glb by the name of the model
    // that HeldModel makes. A weapon without sparks gets no line for a light.
    void WriteWeapon(const art::HeldItem& weapon) {
        art::Model model = art::HeldModel(weapon);
        _output.Write("Weapon", model);
        std::string words;
        if (!weapon.sparks.empty()) {
            Box box = art::SparksOf(weapon);
            // Placeholder 0 is the colour, 1 to 3 are the centre of the box and 4 to 6 its size,
            // each with two decimals at most.
            words = Format(
                "\n  Light use=character/item/Light.frame color={0} position={1:0.##},{2:0.##},{3:0.##} "
                "extent={4:0.##},{5:0.##},{6:0.##}",
                weapon.sparks, box.center.x, box.center.y, box.center.z, box.size.x, box.size.y, box.size.z);
        }
        WriteTemplate("character/item", weapon.name, "Weapon", model, words);
    }

    void WriteDrop(const art::Model& drop) {
        _output.Write("Drop", drop);
        WriteTemplate("character/obj", drop.Name(), "Drop", drop, "");
    }

private:
    // The text begins with a space because it is put right behind the class: bones Head and Jaw
    // give FaceModel bonsNames="Head;Jaw" layer=HairFace.
    static std::string BonesOf(const art::Model& piece) {
        std::string names = Join(std::views::transform(piece.bones, &art::Bone::name), ";");
        return " bonsNames=\"" + names + "\" layer=HairFace";
    }

    void WritePiece(const std::string& folder, const art::Model& piece, const std::string& words) {
        _output.Write("Piece", piece);
        WriteTemplate(folder, piece.Name(), "Piece", piece, " " + words);
    }

    // The words follow ".glb" directly, so they must be empty or begin with a space or a line
    // break. WritePiece puts the space in for its callers.
    void WriteTemplate(const std::string& folder, const std::string& name, const std::string& artFolder,
                       const art::Model& model, const std::string& words) {
        _output.WriteContent(folder + "/" + name + ".prefab",
                             name + " use=Art/" + artFolder + "/" + model.Name() + ".glb" + words + "\n");
    }

    // An .anim file holds no movement, just the name of the clip and the .glb to take it from.
    // That model must therefore be written too, under the same folder and name. Clip WAIT of
    // Knight becomes pc_knight_wait.anim, while the text inside keeps WAIT.
    void WriteClips(const std::string& folder, const std::string& owner, const std::string& artFolder,
                    const art::Model& model) {
        for (const art::Clip& clip : model.clips) {
            _output.WriteContent(folder + "/Animation/" + owner + "_" + ToLower(clip.name) + ".anim",
                                 clip.name + " from=Art/" + artFolder + "/" + model.Name() + ".glb\n");
        }
    }

    // Held by reference, so the Output must outlive this object, and failed writes count in the
    // one that main asks.
    Output& _output;
};

// What the layouts of the zones place, each in a template of its own. Lights are in nobody's way.
void WriteProp(Output& output, art::Model model) {
    std::string name = model.Name();
    // The light becomes a model of its own, named after the prop. If it has no parts, neither its
    // file nor its line in the template is written.
    art::Model light = model.Split(name + "Light", "Light");
    std::string words = " use=Art/World/" + name + ".glb";
    if (model.blocksWay) words += " Solid layer=map_CameraInteractor";
    std::string lights;
    if (!light.Parts().empty()) {
        lights += "\n  Light use=Art/World/" + light.Name() + ".glb";
        output.Write("World", light);
    }
    for (Vector3 lamp : model.lamps) {
        lights += Format("\n  Lamp use=Zone/Prop/LampLight.prefab position={0},{1},{2}", lamp.x, lamp.y, lamp.z);
    }
    // With lights, the model moves from the first line down to a Body line, so that body, light
    // and lamps stand side by side below the prop's name. Without them, the model stays on the
    // first line.
    if (!lights.empty()) words = "\n  Body" + words + lights;
    // By which the game shows its baked light at night only.
    if (model.takesBakedLight) words = " AdditionalStreamingData" + words;
    output.Write("World", model);
    output.WriteContent("Zone/Prop/" + name + ".prefab", name + words + "\n");
}

}

// The try spans the whole function, so an exception from any step, such as unreadable arguments or
// drawing, ends in the handler below with exit code 1.
int main(int count, char** arguments) try {
    std::string content;
    std::string resources;
    std::string zones;
    CommandLine command("make_art", "Makes the pictures, models and sounds of the sample game.");
    command.Add("CONTENT", "the content folder that they go into", content);
    command.Add("RESOURCES", "what the program ships with, which gets the skin", resources);
    command.Add("ZONES", "the folder of the zones' layouts, which tell where roads lead", zones);
    if (std::optional<int> exitCode = command.Read(count, arguments)) return *exitCode;

    Output output(content);
    Output shipped(resources);
    art::Sheet common;
    art::DrawSkin(common);
    // The symbols must be in the sheet before it is moved into WriteSprites, which packs it.
    for (const auto& [name, shape] : art::Symbols()) common.Add("Symbol" + name, art::DrawSymbol(shape, 64));
    // The login needs the skin before there is any content.
    std::string skin = shipped.WriteSprites("UIAtlas/atlas_common.png", "Skin", std::move(common));
    // Just the text of the atlas goes into the content. The picture that it names and the .sprite
    // files were written to the RESOURCES folder.
    output.Write("UIAtlas/atlas_common.spriteatlas", skin);
    shipped.Write("Title.png", art::MakeTitle().ToPng());
    for (const auto& [name, shape] : art::KitSymbols()) {
        constexpr int Size = 32;
        shipped.WriteContent("VArevor/" + name + ".png",
                             art::Drawing(Size, Size, Size / 100.0f).Fill(shape, Color()).ToPng());
    }
    shipped.WriteContent("M/circle.png", art::Drawing(40, 40).Fill(art::Disc(0, 0, 19), Color()).ToPng());

    // The braces make one list of these results, so all of the functions must return the same
    // type.
    for (const auto& icons :
         {art::ItemIcons(), art::SkillIcons(), art::AchievementIcons(), art::AttackIcons(), art::ClassIcons(),
          art::RankingIcons(), art::CrestIcons(), art::GuildSkillIcons(), art::GuildLevelIcons()}) {
        for (const auto& [name, icon] : icons) {
            output.Write("Icon_RuntimeLoad/" + name + ".png", icon.Draw(128).ToPng());
        }
    }
    for (const auto& [name, drawing] : art::MakeStorePictures()) {
        output.Write("Icon_RuntimeLoad/" + name + ".png", drawing.ToPng());
    }
    // Some windows ask for the same pictures by other names.
    std::string lobby, skills;
    // Such a line names its own picture and no area, so it can stand in an atlas below the heading
    // of another picture, as the attack icons do in the one for the hud.
    auto line = [](std::string_view name, const std::string& icon) {
        return std::string(name) + " picture=Art/Icon_RuntimeLoad/" + icon + ".png\n";
    };
    for (const auto& [name, icon] : art::ClassIcons()) {
        std::string_view type = AssetName(name);
        lobby += line("chcreate_icon_class_" + ToLower(type), name);
    }
    art::Sheet marks;
    for (const auto& [name, icon] : art::Marks()) marks.Add(name, icon.Draw(64));
    // Further names must be given before the sheet is moved into WriteSprites, which writes a line
    // for each name.
    marks.Name("Mark_Icon_Friendship", "Friend");
    marks.Name("Mark_Icon_Opponency", "Kill");
    std::string hud = output.WriteSprites("UIAtlas/atlas_hud.png", "Mark", std::move(marks));
    for (const auto& [name, icon] : art::AttackIcons()) hud += line("Attack_" + std::string(AssetName(name)), name);
    for (const auto& [name, icon] : art::SkillIcons()) skills += line(AssetName(name), name);
    // Lines without a picture of their own belong to the heading above them. This one must
    // therefore come before the slots that the loop below adds.
    skills += "- picture=Art/UIAtlas/atlas_common.png\n";
    std::string pets = "- picture=Art/UIAtlas/atlas_common.png\n";
    // The frames of item slots are used again under other names. What follows the prefix is the
    // rest of the line, with area and border, so "itemslot_3 area=0,0,64,64" becomes "skillslot_3
    // area=0,0,64,64". Other lines, the heading among them, are skipped.
    for (std::string_view sprite : Split(skin, "\n")) {
        constexpr std::string_view frame = "itemslot_";
        if (!sprite.starts_with(frame)) continue;
        std::string grade(sprite.substr(frame.size()));
        skills += "skillslot_" + grade + "\n";
        pets += "petslot_" + grade + "\n";
    }
    std::string classes = content + "/Assets/ResourceBundles/Data/GameData/LobbyClassData.json";
    // This table is read from the content folder, so it must be there before the run. A file that
    // cannot be read counts as an empty object, not as a failure.
    Json table = Json::Parse(Files::ReadText(classes).value_or("{}"));
    for (const Json& row : table["LobbyClassData"].Items()) {
        std::string type = row["CharacterClass"].AsText();
        output.Write("Icon_RuntimeLoad/Graph/" + type + ".png", art::DrawStatGraph(row).ToPng());
        lobby += line("chcreate_graph_" + ToLower(type), "Graph/" + type);
    }
    // The atlases are written this late because their lines are gathered in several of the loops
    // above.
    output.Write("UIAtlas/atlas_lobby.spriteatlas", lobby);
    output.Write("UIAtlas/atlas_hud.spriteatlas", hud);
    output.Write("UIAtlas/atlas_skill.spriteatlas", skills);
    output.Write("UIAtlas/atlas_pet.spriteatlas", pets);

    for (const auto& [name, drawing, repeats] : art::EffectPictures()) {
        std::string picture = "Art/Effect/" + name + ".png";
        // A picture that repeats needs a .texture file to say so, and the material then names that
        // file. Otherwise the material names the .png itself.
        std::string texture = repeats ? "Art/Effect/" + name + ".texture" : picture;
        output.WriteContent(picture, drawing.ToPng());
        if (repeats) output.WriteContent(texture, name + " picture=" + picture + " wrap=Repeat\n");
        output.Write("Effect/" + name + ".mat",
                     name + " shader=World/Particle surface=Transparent _BaseMap=" + texture + "\n");
    }

    for (const auto& [name, file] : art::MakeSounds()) output.Write("Sound/" + name + ".wav", file);

    Characters characters(output);
    for (const art::HeroModels& hero : art::MakeHeroes()) characters.Write(hero);
    for (auto make : {art::MakeSlime, art::MakeWolf, art::MakeBat, art::MakeSkeleton, art::MakeOverlord}) {
        characters.WriteMonster(make());
    }
    characters.WriteVariant(art::MakeBoneCaptain());
    characters.WriteVariant(art::MakePaleWarden(), "character/mn/Frost.frame");
    characters.WriteVariant(art::MakeEmberKing(), "character/mn/Embers.frame");
    for (const art::Pet& pet : art::MakePets()) characters.WritePet(pet);
    output.Write("Effect", art::MakePetMarbles());
    output.Write("Effect", art::MakePetRing());
    characters.WriteMount(art::MakeHorse());
    output.Write("Villager", art::MakeVillagers());
    for (const art::HeldItem& weapon : art::MakeWeapons()) characters.WriteWeapon(weapon);
    for (const art::Model& drop : art::MakeDrops()) characters.WriteDrop(drop);
    output.Write("Relic", art::MakeRelicGround());
    for (const art::Model& relic : art::MakeRelics()) {
        output.Write("Relic", relic);
        // Here the clip's name is joined to the relic's as it is, with no underscore and no small
        // letters, unlike in WriteClips: clip OPEN of a relic Cup gives CupOPEN.anim.
        for (const art::Clip& clip : relic.clips) {
            output.Write("Relic/" + relic.Name() + clip.name + ".anim",
                         clip.name + " from=Art/Relic/" + relic.Name() + ".glb\n");
        }
    }
    output.Write("World", art::MakeSelectionRing());
    output.Write("World", art::MakeLobbyGround());
    shipped.Write("World", art::MakeShadowDisc());
    output.Write("World", art::MakeLampLight());
    // WriteProp refers to this template by its address for each lamp of a prop, so the two must
    // agree.
    output.WriteContent("Zone/Prop/LampLight.prefab",
                        "LampLight use=Art/World/LampLight.glb AdditionalStreamingData dayNight=Night\n");
    output.Write("World", art::MakeSky());
    output.Write("World", art::MakeBridges());
    output.Write("World", art::MakeWindmill());
    // The lands are shaped by the rails in the zones' layouts, so after a change to one of these
    // three layouts this program has to run again.
    output.Write("World", art::MakeVillageLand(art::ReadRails(zones + "/Village.txt")));
    output.Write("World", art::MakeCaveLand(art::ReadRails(zones + "/Cave.txt")));
    output.Write("World", art::MakeGuildHallLand(art::ReadRails(zones + "/GuildHall.txt")));
    output.Write("World", art::MakeGuildHallRoof());
    output.Write("World", art::MakeWorldModel());
    for (auto make : {art::MakeScenery, art::MakePlants, art::MakeBuildings, art::MakeVillageHouses,
                      art::MakeVillageGoods, art::MakeAutumn, art::MakeRuin, art::MakeCavern, art::MakeGuildHall}) {
        // Taken by a reference that is not const, so that each prop can be moved into WriteProp,
        // which splits it.
        for (art::Model& prop : make()) WriteProp(output, std::move(prop));
    }
    // One failed write in either folder is enough for exit code 1, though all other files have
    // been tried.
    return output.IsComplete() && shipped.IsComplete() ? 0 : 1;
} catch (const std::exception& failure) {
    // Files that were written before the exception stay where they are.
    std::fprintf(stderr, "%s\n", failure.what());
    return 1;
}
