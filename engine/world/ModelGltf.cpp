/*
 * Turns the bytes of a binary glTF file into a Model. The file is a JSON description and a block
 * of numbers: views cut ranges out of that block, lists of numbers read typed values from them,
 * and surfaces and clips are built from those lists. Materials come first, then the node tree,
 * then the meshes of the nodes that are shown, then the clips, since each step looks up what
 * earlier ones have stored. Positions, rotations and matrices change their axes as they are read.
 * A file that cannot be used ends in a DataError, and a running count limits the memory made from
 * it.
 */
#include <algorithm>
#include <cmath>
#include <limits>
#include <list>
#include <map>
#include <numeric>
#include <optional>
#include <set>
#include <type_traits>

#include "engine/base/ByteReader.h"
#include "engine/base/DataError.h"
#include "engine/base/Encoding.h"
#include "engine/base/Json.h"
#include "engine/base/Lists.h"
#include "engine/base/Log.h"
#include "engine/base/Strings.h"
#include "engine/graphics/Picture.h"
#include "engine/graphics/Shader.h"
#include "engine/graphics/Texture.h"
#include "engine/motion/AnimationClip.h"
#include "engine/object/FieldValue.h"
#include "engine/world/Model.h"
#include "engine/world/SkinnedMesh.h"
#include "engine/world/Solid.h"
#include "engine/world/WorldShaders.h"

// The format's axes are x left, y up, z forward, and a triangle's front is where its corners run anticlockwise. Turning
// x around makes them ours.
namespace engine {
namespace {

// ReadNode calls itself for each level, so this bounds the stack it needs.
constexpr size_t DeepestNode = 200;
// The limit for the sum of all that CountBytes is told of during one file.
constexpr size_t MostBytes = 400'000'000;
// With its place in the tree that rays search.
constexpr size_t BytesOfTriangle = 100;

// Negating x turns a vector over. Scales do not go through here, since a size along an axis is the
// same in both directions.
Vector3 Turned(Vector3 v) {
    return {-v.x, v.y, v.z};
}
Quaternion Turned(Quaternion q) {
    // With one axis turned around, rotations about x keep their sense in numbers, and those about
    // y and z change sign.
    return {q.x, -q.y, -q.z, q.w};
}
Matrix Turned(Matrix m) {
    // Negates the first column and then the first row, which is the change of axes on both sides
    // of the matrix. The entry they share is negated twice and keeps its sign.
    for (int i = 0; i < 4; ++i) m.m[0][i] = -m.m[0][i];
    for (int i = 0; i < 4; ++i) m.m[i][0] = -m.m[i][0];
    return m;
}

// The format tells amounts of light.
float AsSeen(float light) {
    // The sRGB curve: a straight line near black, a power above it. An amount of 0.5 gives about
    // 0.735.
    return light <= 0.0031308f ? 12.92f * light : 1.055f * std::pow(light, 1 / 2.4f) - 0.055f;
}
Color AsSeen(Vector4 light) {
    // Opacity is no amount of light and stays as it is.
    return {AsSeen(light.x), AsSeen(light.y), AsSeen(light.z), light.w};
}

// An entry of one of the file's lists; they name each other by number.
template <class T>
const T& At(const std::vector<T>& list, int index, const char* what) {
    // Also catches the -1 that IndexOf gives for a missing number, so callers need no check of
    // their own.
    if (index < 0 || static_cast<size_t>(index) >= list.size()) throw DataError(std::string("it lacks a ") + what);
    return list[index];
}

// Each value is found by its name among all of its object, and many parts may name one object.
void CheckMembers(const Json& value) {
    // Holds for each object by itself, at every depth; the length of lists is not limited here.
    constexpr size_t Most = 1000;
    if (value.Members().size() > Most) throw DataError("a part of it has too many values");
    for (const Json::Member& member : value.Members()) CheckMembers(member.value);
    for (const Json& item : value.Items()) CheckMembers(item);
}

// The number of such an entry; -1 if there is none.
int IndexOf(const Json& index) {
    return index.AsInt(-1);
}

// The format asks for no names, nor that they differ. Ours do: clips are played by name, and find their nodes so.
std::string UniqueName(std::string name, size_t number, std::set<std::string>& taken) {
    while (!taken.insert(name).second) name += "_" + std::to_string(number);
    // The loop has already put the name into `taken`. A second "arm" with number 3 comes out as
    // "arm_3", and as "arm_3_3" if that is taken too.
    return name;
}

// What the corners of a surface make.
enum Mode { Triangles = 4, Strip, Fan };

// Three indices for each triangle, all wound alike.
std::vector<uint32_t> TriangleList(std::vector<uint32_t> corners, int mode) {
    if (mode == Triangles) {
        // Corners left over at the end make no triangle: of 7, 6 are kept. ReadIndices relies on
        // whole threes.
        corners.resize(corners.size() / 3 * 3);
        return corners;
    }
    std::vector<uint32_t> list;
    // Fewer than three corners give an empty list. The condition adds to i, as subtracting from a
    // size below 2 would wrap around.
    for (size_t i = 0; i + 2 < corners.size(); ++i) {
        if (mode == Fan) {
            // All share the first corner: 0 1 2, then 0 2 3, then 0 3 4.
            list.insert(list.end(), {corners[0], corners[i + 1], corners[i + 2]});
        } else {
            // In a strip every second triangle would be wound the other way, so its last two
            // corners change places: 0 1 2, then 1 3 2, then 2 3 4.
            list.insert(list.end(), {corners[i], corners[i + 1 + i % 2], corners[i + 2 - i % 2]});
        }
    }
    return list;
}

// Groups of numbers: the places of vertices, the times of keys.
struct Groups {
    // One flat row: group i begins at i * size.
    std::vector<float> numbers;
    size_t size = 1;

    size_t Count() const { return numbers.size() / size; }
    // What a group lacks is 0, and the fourth 1.
    Vector4 operator[](size_t i) const {
        // Only the first four numbers of a group can be had this way; the matrices of bones, 16
        // each, are copied from `numbers` directly.
        auto part = [&](size_t k) { return k < size ? numbers[i * size + k] : k == 3 ? 1.0f : 0.0f; };
        return {part(0), part(1), part(2), part(3)};
    }
    Vector3 Triple(size_t i) const {
        Vector4 group = (*this)[i];
        return {group.x, group.y, group.z};
    }
};

// How many numbers belong together.
size_t GroupSize(std::string_view type) {
    constexpr std::pair<std::string_view, size_t> Sizes[] = {{"SCALAR", 1}, {"VEC2", 2}, {"VEC3", 3}, {"VEC4", 4},
                                                             {"MAT2", 4},   {"MAT3", 9}, {"MAT4", 16}};
    auto found = std::ranges::find(Sizes, type, &std::pair<std::string_view, size_t>::first);
    if (found == std::end(Sizes)) throw DataError("a list has no numbers");
    return found->second;
}

// Serves for one file and one call of Read, which moves the model out. It keeps views into the
// bytes and a reference to the address, so both must outlive it.
class GltfReader {
public:
    GltfReader(std::string_view bytes, const std::string& address) : _address(address) {
        constexpr uint32_t Version = 2;
        ByteReader file(bytes);
        // The version is read only if the first four bytes fit.
        bool isKnown = file.ReadBytes(4) == "glTF" && file.Read<uint32_t>() == Version;
        if (!isKnown) throw DataError("it is no binary glTF 2.0");
        // Its length, which its parts tell too.
        file.Read<uint32_t>();
        _file = Json::Parse(ReadChunk(file, "JSON"));
        // Must come before anything is looked up by name, which is what it limits.
        CheckMembers(_file);
        // This chunk may be missing. Its kind is given with a length because the zero at its end
        // belongs to it, and the literal alone would stop before that.
        std::string_view numbers = file.Left() > 0 ? ReadChunk(file, {"BIN\0", 4}) : "";
        for (const Json& buffer : _file["buffers"].Items()) {
            const Json* address = buffer.Find("uri");
            // A buffer without an address is the file's own block of numbers. Decoded ones are
            // kept in a list, whose elements stay where they are as it grows; in a vector the
            // strings could move and leave the views dangling.
            _buffers.push_back(address ? _embedded.emplace_back(EmbeddedBytes(address->AsText())) : numbers);
        }
    }

    Model Read() {
        // Surfaces find their materials by number, so these must all be there before any mesh is
        // read.
        for (const Json& material : _file["materials"].Items()) ReadMaterial(material);
        ReadNodes();
        const Json::List& nodes = _file["nodes"].Items();
        // A second pass, because a skin may name any node as a bone, also one that comes later in
        // the file: every node needs its place first. Nodes outside the scene are passed over with
        // their meshes.
        for (size_t i = 0; i < nodes.size(); ++i) {
            if (_places[i] >= 0) ReadMesh(nodes[i], _model.nodes[_places[i]]);
        }
        for (const Json& animation : _file["animations"].Items()) ReadClip(animation);
        // Needs all clips at once, to know what any of them moves.
        MakeClips();
        if (_hasPointsOrLines) Log::Warning(_address + ": points and lines are not drawn");
        return std::move(_model);
    }

private:
    static std::string_view ReadChunk(ByteReader& file, std::string_view kind) {
        // The size stands before the kind and counts only the bytes after both.
        auto size = file.Read<uint32_t>();
        if (file.ReadBytes(kind.size()) != kind) throw DataError("it lacks its chunk " + std::string(kind));
        return file.ReadBytes(size);
    }

    const Json& Entry(const char* list, const Json& index, const char* what) const {
        return At(_file[list].Items(), IndexOf(index), what);
    }

    // An address may hold the bytes themselves. All but pictures lies in the file itself.
    static bool HoldsBytes(std::string_view address) { return address.starts_with("data:"); }
    static std::string EmbeddedBytes(std::string_view address) {
        constexpr std::string_view Start = ";base64,";
        // What stands between "data:" and the mark, such as the type of a picture, is ignored.
        size_t start = address.find(Start);
        if (!HoldsBytes(address) || start == address.npos) throw DataError("a part of it lies elsewhere");
        return FromBase64(address.substr(start + Start.size()));
    }

    std::string_view Bytes(const Json& viewIndex) const {
        const Json& view = Entry("bufferViews", viewIndex, "view");
        std::string_view buffer = At(_buffers, IndexOf(view["buffer"]), "buffer");
        auto start = static_cast<uint64_t>(view["byteOffset"].AsInt64());
        auto size = static_cast<uint64_t>(view["byteLength"].AsInt64());
        // Compared by subtraction, so that no sum can overflow. In a buffer of 100 bytes, a view
        // from 60 on may have 40. A negative number has become huge by the cast and fails as well.
        if (start > buffer.size() || size > buffer.size() - start) {
            throw DataError("a view reaches beyond its buffer");
        }
        return buffer.substr(start, size);
    }

    // Calls `take` with each number of a list, as it is in the file, and answers how many belong together.
    template <class Take>
    size_t VisitNumbers(const Json& list, Take take) {
        // `take` receives the number in its own type, which is how ReadGroups tells whole numbers
        // from floats and how ReadIndices gets indices unrounded.
        switch (list["componentType"].AsInt()) {
            case 5120:
                return VisitNumbersOf<int8_t>(list, take);
            case 5121:
                return VisitNumbersOf<uint8_t>(list, take);
            case 5122:
                return VisitNumbersOf<int16_t>(list, take);
            case 5123:
                return VisitNumbersOf<uint16_t>(list, take);
            case 5125:
                return VisitNumbersOf<uint32_t>(list, take);
            case 5126:
                return VisitNumbersOf<float>(list, take);
            default:
                throw DataError("a list holds numbers of an unknown format");
        }
    }

    template <class T, class Take>
    size_t VisitNumbersOf(const Json& list, Take take) {
        // Such a list keeps some values apart, as replacements; reading only its main part would
        // give wrong numbers.
        if (list.Find("sparse")) throw DataError("a list of numbers is sparse");
        std::string_view bytes = Bytes(list["bufferView"]);
        size_t parts = GroupSize(list["type"].AsText());
        size_t groupSize = parts * sizeof(T);
        // Without a stride the groups stand close together. With one, other data may lie between
        // them, as when positions and normals alternate.
        size_t stride =
            Entry("bufferViews", list["bufferView"], "view")["byteStride"].AsInt(static_cast<int>(groupSize));
        auto count = static_cast<uint64_t>(list["count"].AsInt64());
        auto start = static_cast<uint64_t>(list["byteOffset"].AsInt64());
        if (stride < groupSize || count == 0) throw DataError("a list has no numbers");
        // The last group needs only its own size, not a whole stride. Three groups of 12 bytes
        // with a stride of 16 need 44: (44 - 12) / 16 is 2, which is enough, while 43 bytes give 1
        // and fail. The first two conditions keep the subtractions from wrapping around.
        if (start > bytes.size() || bytes.size() - start < groupSize ||
            (bytes.size() - start - groupSize) / stride < count - 1) {
            throw DataError("a list of numbers reaches beyond its view");
        }
        // Counted before the first number is handed on, as floats whatever the type in the file.
        // The check above has bounded `count`, so the product cannot overflow.
        CountBytes(count * parts * sizeof(float));
        ByteReader groups(bytes.substr(start));
        for (uint64_t i = 0; i < count; ++i) {
            // The gap is skipped before a group, not after it, since the last may end right at the
            // end of the view.
            if (i > 0) groups.ReadBytes(stride - groupSize);
            for (size_t part = 0; part < parts; ++part) take(groups.Read<T>());
        }
        return parts;
    }

    // Parts may share their lists and names, and pictures shrink to nothing, so that a small file could ask for any
    // amount of memory. Counts what is made of them.
    void CountBytes(size_t count) {
        // The sum never goes down, even for what is soon freed. Exactly MostBytes still passes.
        _bytesMade += count;
        if (_bytesMade > MostBytes) throw DataError("it is too large");
    }

    Groups ReadGroups(const Json& index) {
        const Json& list = Entry("accessors", index, "list of numbers");
        bool isNormalized = list["normalized"].AsBool();
        Groups groups;
        groups.size = VisitNumbers(list, [&]<class T>(T number) {
            auto value = static_cast<float>(number);
            // Thus meshes and clips that take their numbers from here need no such check.
            if (!std::isfinite(value)) throw DataError("a number is infinite or none");
            // Whole numbers may stand for shares.
            bool isShare = isNormalized && std::is_integral_v<T>;
            // Divides by the greatest value of the type: as bytes without sign, 255 becomes 1 and
            // 51 becomes 0.2.
            groups.numbers.push_back(isShare ? value / static_cast<float>(std::numeric_limits<T>::max()) : value);
        });
        return groups;
    }

    // The attribute of a surface's vertices, one group for each; none when it has no such attribute.
    std::optional<Groups> ReadAttribute(const Json& surface, const char* name, size_t count) {
        const Json* list = surface["attributes"].Find(name);
        if (!list) return std::nullopt;
        Groups groups = ReadGroups(*list);
        // More groups than vertices are accepted, and the rest goes unused.
        if (groups.Count() < count) throw DataError(std::string("some vertices have no ") + name);
        return groups;
    }

    void ReadMaterial(const Json& from) {
        bool isUnlit = from["extensions"].Find("KHR_materials_unlit");
        // A known shader named in the extras goes before the unlit extension, and that before the
        // lit default.
        auto material = std::make_shared<Material>(ShaderOf(from).value_or(isUnlit ? "World/Unlit" : "World/Lit"));
        material->name = from["name"].AsText();
        const Json& surface = from["pbrMetallicRoughness"];
        if (std::vector<float> color = Numbers(surface["baseColorFactor"]); color.size() == 4) {
            material->SetColor("_BaseColor", AsSeen({color[0], color[1], color[2], color[3]}));
        }
        // The order decides which value stays: extras replace the base colour set above, and in a
        // cutout material the cutoff below replaces one from the extras.
        ReadValues(from["extras"], *material);
        std::string alphaMode = from["alphaMode"].AsText();
        if (alphaMode == "BLEND") material->surface = Surface::Transparent;
        if (alphaMode == "MASK") {
            material->surface = Surface::Cutout;
            material->SetFloat("_Cutoff", from["alphaCutoff"].AsFloat(0.5f));
        }
        if (from["doubleSided"].AsBool()) material->cull = Cull::None;
        if (const Json* texture = surface["baseColorTexture"].Find("index")) {
            ReadTexture(Entry("textures", *texture, "texture"), material);
        }
        // Each material of the file adds one entry, in order, so that its number in the file is
        // its index here.
        _materials.push_back(material);
    }

    static std::vector<float> Numbers(const Json& list) {
        std::vector<float> numbers;
        for (const Json& number : list.Items()) {
            // NAN stands in for whatever is no number, so the check below refuses it. A missing
            // list gives an empty result, which callers take to mean that nothing was set.
            numbers.push_back(number.AsFloat(NAN));
            if (!std::isfinite(numbers.back())) throw DataError("a number is infinite or none");
        }
        return numbers;
    }

    // The one that its extras name, if they do.
    std::optional<std::string> ShaderOf(const Json& from) const {
        const Json* name = from["extras"].Find("shader");
        if (!name) return std::nullopt;
        if (Shader::Find(name->AsText())) return name->AsText();
        // Only logged, not thrown: the caller then picks a shader as if none had been named.
        Log::Error(_address + ": the material " + from["name"].AsText() + " has an unknown shader");
        return std::nullopt;
    }

    // The extras that begin as names of shader values do: numbers, four of them, or colours.
    void ReadValues(const Json& extras, Material& material) {
        for (const auto& [name, value] : extras.Members()) {
            // Other extras, such as the shader's name, are passed over in silence.
            if (!name.starts_with('_') || ReadValue(name, value, material)) continue;
            // Each message repeats the material's name, so a long name with many bad values would
            // add up.
            CountBytes(material.name.size());
            Log::Error(_address + ": the material " + material.name + " has no number or colour for " + name);
        }
    }

    static bool ReadValue(const std::string& name, const Json& from, Material& material) {
        if (from.IsText()) {
            std::string text = from.AsText();
            float number = 0;
            Color color;
            // A number is tried first, and only text that is none is read as a colour.
            bool isNumber = ReadFieldValue(text, number);
            if (isNumber) material.SetFloat(name, number);
            if (!isNumber && !ReadFieldValue(text, color)) return false;
            if (!isNumber) material.SetColor(name, color);
            return true;
        }
        // Anything but a list of four is taken for a single number: 0.5 becomes (0.5, 0, 0, 0).
        // What is no number gives NAN and ends in false.
        bool isVector = from.Items().size() == 4;
        float numbers[4]{};
        for (int i = 0; i < (isVector ? 4 : 1); ++i) {
            numbers[i] = (isVector ? from.Items()[i] : from).AsFloat(NAN);
            if (!std::isfinite(numbers[i])) return false;
        }
        material.SetVector(name, {numbers[0], numbers[1], numbers[2], numbers[3]});
        return true;
    }

    void ReadTexture(const Json& from, const Asset<Material>& material) {
        const Json& image = Entry("images", from["source"], "picture");
        std::string address = image["uri"].AsText();
        // The address is copied for each material that names it.
        CountBytes(address.size());
        if (!address.empty() && !HoldsBytes(address)) {
            // For "models/tree.glb" this is 7, which leaves "models/". Without a slash, npos + 1
            // wraps to 0 and the folder is empty.
            size_t folder = _address.rfind('/') + 1;
            _model.textures.emplace_back(material, _address.substr(0, folder) + address);
            return;
        }
        // Keyed by where the picture's entry lies in `_file`, which does not change after the
        // constructor. Materials that name the same picture share one texture, and it is decoded
        // once.
        Asset<Texture>& texture = _textures[&image];
        if (!texture) {
            std::string bytes = address.empty() ? std::string(Bytes(image["bufferView"])) : EmbeddedBytes(address);
            Asset<Picture> picture = Picture::Decode(std::move(bytes), _address);
            CountBytes(picture->Pixels().size() * sizeof(ColorBytes));
            texture = std::make_shared<Texture>(*picture);
            texture->wrap = TextureWrap::Repeat;
            texture->filter = TextureFilter::Mipmaps;
        }
        material->SetTexture("_BaseMap", texture);
    }

    void ReadNodes() {
        _places.assign(_file["nodes"].Items().size(), -1);
        const Json& scene = At(_file["scenes"].Items(), _file["scene"].AsInt(), "scene");
        // Only nodes that can be reached from this scene get a place; the others keep -1.
        for (const Json& node : scene["nodes"].Items()) ReadNode(IndexOf(node), -1, 0);
    }

    void ReadNode(int index, int parent, size_t depth) {
        const Json& from = At(_file["nodes"].Items(), index, "node");
        // Also stops a node that is its own ancestor, because the place is set before the children
        // are read.
        if (_places[index] >= 0) throw DataError("a node stands in two places");
        if (depth > DeepestNode) throw DataError("its nodes are nested too deeply");
        // Taken before the children's, so a parent comes before them in the model, as
        // Model::Node::parent promises.
        int place = _places[index] = static_cast<int>(_model.nodes.size());
        // This reference holds only until the first child is read, as that may move the list's
        // elements. So all of the node is filled in before the loop, and the children get `place`
        // instead.
        Model::Node& node = _model.nodes.emplace_back();
        // A slash separates the names in a clip's path to a node.
        std::string name = ReplaceAll(from["name"].AsText(), "/", "_");
        // Names need to differ only among the children of one parent, with -1 for the roots. As no
        // name has a slash either, each path leads to one node.
        node.name = UniqueName(name.empty() ? "node" : name, index, _childNames[parent]);
        node.castsShadow = from["extras"]["castsShadow"].AsBool(true);
        node.parent = parent;
        PlaceNode(from, node);
        for (const Json& child : from["children"].Items()) ReadNode(IndexOf(child), place, depth + 1);
    }

    static void PlaceNode(const Json& from, Model::Node& node) {
        // Both the file and Matrix keep the numbers column by column, so they can be copied as
        // they are.
        if (std::vector<float> numbers = Numbers(from["matrix"]); numbers.size() == 16) {
            Matrix matrix;
            std::ranges::copy(numbers, &matrix.m[0][0]);
            matrix = Turned(matrix);
            Vector3 right = matrix.Direction({1, 0, 0});
            Vector3 up = matrix.Direction({0, 1, 0});
            Vector3 forward = matrix.Direction({0, 0, 1});
            node.position = matrix.Position();
            node.rotation = Quaternion::Look(forward, up);
            // A rotation cannot mirror, so a mirrored matrix gets a negative scale along x. The
            // lengths of the turned axes are the sizes.
            node.scale = {matrix.IsMirrored() ? -right.Length() : right.Length(), up.Length(), forward.Length()};
        }
        std::vector<float> position = Numbers(from["translation"]);
        std::vector<float> rotation = Numbers(from["rotation"]);
        std::vector<float> scale = Numbers(from["scale"]);
        // Each of the three replaces what a matrix has set, and a missing one leaves it alone.
        if (position.size() == 3) node.position = Turned(Vector3{position[0], position[1], position[2]});
        if (rotation.size() == 4) {
            node.rotation = Turned(Quaternion{rotation[0], rotation[1], rotation[2], rotation[3]});
        }
        if (scale.size() == 3) node.scale = {scale[0], scale[1], scale[2]};
    }

    void ReadMesh(const Json& from, Model::Node& node) {
        if (!from.Find("mesh")) return;
        const Json& mesh = Entry("meshes", from["mesh"], "mesh");
        const Json::List& surfaces = mesh["primitives"].Items();
        // Many nodes may show one mesh, and each gets a list of materials of its own.
        CountBytes(surfaces.size() * sizeof(Asset<Material>));
        for (const Json& surface : surfaces) {
            // ReadSurfaces skips the same surfaces, so that the materials stand in the order of
            // the mesh's parts.
            if (IsDrawn(surface)) {
                node.materials.push_back(MaterialOf(surface));
            } else {
                _hasPointsOrLines = true;
            }
        }
        const Json* skin = from.Find("skin") ? &Entry("skins", from["skin"], "skin") : nullptr;
        // Several nodes may show the same one.
        Shape& shape = _shapes[{&mesh, skin}];
        if (skin) {
            const Json::List& joints = (*skin)["joints"].Items();
            if (joints.empty() || joints.size() > MostBones) throw DataError("a skin has no bones or too many");
            CountBytes(joints.size() * sizeof(Matrix));
            // The bones belong to the node, so they are listed even when the mesh itself has been
            // read before.
            for (const Json& joint : joints) node.bones.push_back(At(_places, IndexOf(joint), "bone"));
            if (Contains(node.bones, -1)) {
                throw DataError("a bone stands in another scene");
            }
            // A mesh shown both with and without a skin is read once for each, since the skin is
            // part of the key.
            if (!shape.skinned) shape.skinned = ReadSkinnedMesh(mesh, *skin);
        } else if (!shape.rigid) {
            shape.rigid = ReadRigidMesh(mesh);
        }
        // The key decides which of the two was read, so the other one is null.
        node.mesh = shape.rigid;
        node.skinnedMesh = shape.skinned;
    }

    // A surface that tells no mode is made of triangles.
    static int ModeOf(const Json& surface) { return surface["mode"].AsInt(Triangles); }
    static bool IsDrawn(const Json& surface) { return ModeOf(surface) >= Triangles && ModeOf(surface) <= Fan; }

    Asset<Material> MaterialOf(const Json& surface) {
        if (const Json* material = surface.Find("material")) return At(_materials, IndexOf(*material), "material");
        // Made at the first need and shared by all surfaces without a material.
        if (!_plain) _plain = std::make_shared<Material>("World/Lit");
        return _plain;
    }

    // All drawn surfaces of a mesh in one list. Rigid ones use the same vertices, and
    // ReadRigidMesh leaves the bones out.
    struct Surfaces {
        std::vector<SkinnedVertex> vertices;
        std::vector<uint32_t> indices;
        std::vector<IndexRange> parts;
        // The places in a light map, one for each vertex; empty when no surface has them.
        std::vector<Vector2> lightMapPoints;
    };

    Surfaces ReadSurfaces(const Json& mesh) {
        Surfaces all;
        for (const Json& surface : mesh["primitives"].Items()) {
            if (!IsDrawn(surface)) continue;
            std::vector<SkinnedVertex> vertices = ReadVertices(surface);
            std::vector<uint32_t> indices = ReadIndices(surface, vertices.size());
            // Needs the final indices, since the direction of a normal depends on the order of the
            // corners.
            if (!surface["attributes"].Find("NORMAL")) MakeNormals(vertices, indices);
            auto firstVertex = static_cast<uint32_t>(all.vertices.size());
            if (std::optional<Groups> points = ReadAttribute(surface, "TEXCOORD_1", vertices.size())) {
                // Fills up for earlier surfaces that had no points: after 4 such vertices, a
                // surface of 3 makes 7 entries, the first 4 of them zero. The end is filled up by
                // ReadRigidMesh.
                all.lightMapPoints.resize(firstVertex);
                for (size_t i = 0; i < vertices.size(); ++i) all.lightMapPoints.push_back(TexturePoint((*points)[i]));
            }
            all.parts.push_back({static_cast<int>(all.indices.size()), static_cast<int>(indices.size())});
            all.vertices.insert(all.vertices.end(), vertices.begin(), vertices.end());
            // Indices count from the start of their own surface. After a surface of 4 vertices,
            // index 0 of the next becomes 4.
            for (uint32_t index : indices) all.indices.push_back(firstVertex + index);
        }
        return all;
    }

    std::vector<SkinnedVertex> ReadVertices(const Json& surface) {
        // With a count of 0 any number of positions will do; theirs is what the other attributes
        // must reach.
        std::optional<Groups> positions = ReadAttribute(surface, "POSITION", 0);
        if (!positions) throw DataError("a surface has no vertices");
        size_t count = positions->Count();
        CountBytes(count * sizeof(SkinnedVertex));
        std::optional<Groups> normals = ReadAttribute(surface, "NORMAL", count);
        std::optional<Groups> uvs = ReadAttribute(surface, "TEXCOORD_0", count);
        std::optional<Groups> colors = ReadAttribute(surface, "COLOR_0", count);
        std::optional<Groups> bones = ReadAttribute(surface, "JOINTS_0", count);
        std::optional<Groups> weights = ReadAttribute(surface, "WEIGHTS_0", count);
        std::vector<SkinnedVertex> vertices(count);
        for (size_t i = 0; i < count; ++i) {
            SkinnedVertex& vertex = vertices[i];
            vertex.position = Turned(positions->Triple(i));
            if (normals) vertex.normal = Turned(normals->Triple(i));
            if (uvs) vertex.uv = TexturePoint((*uvs)[i]);
            if (colors) vertex.color = AsSeen((*colors)[i]);
            // Neither is of use without the other.
            if (bones && weights) SetBones(vertex, (*bones)[i], (*weights)[i]);
        }
        return vertices;
    }

    // Pictures begin at their top there.
    static Vector2 TexturePoint(Vector4 point) { return {point.x, 1 - point.y}; }

    static void SetBones(SkinnedVertex& vertex, Vector4 bones, Vector4 weights) {
        const float bone[] = {bones.x, bones.y, bones.z, bones.w};
        const float weight[] = {weights.x, weights.y, weights.z, weights.w};
        float sum = std::accumulate(std::begin(weight), std::end(weight), 0.0f);
        // Without any weight the vertex keeps its default bones, and nothing is divided by zero.
        if (!(sum > 0)) return;
        int left = 255;
        for (int i = 0; i < 4; ++i) {
            if (weight[i] < 0 || bone[i] < 0 || bone[i] >= MostBones) {
                throw DataError("a vertex hangs on a bone that is not there");
            }
            vertex.bones[i] = static_cast<uint8_t>(bone[i]);
            // Weights become shares of 255, whatever their sum was in the file.
            vertex.weights[i] = static_cast<uint8_t>(std::lround(weight[i] / sum * 255));
            left -= vertex.weights[i];
        }
        // What rounding has left over.
        *std::max_element(vertex.weights.begin(), vertex.weights.end()) += left;
    }

    std::vector<uint32_t> ReadIndices(const Json& surface, size_t vertexCount) {
        std::vector<uint32_t> indices;
        if (const Json* list = surface.Find("indices")) {
            VisitNumbers(Entry("accessors", *list, "list of indices"), [&](auto number) {
                // A double holds every index exactly, where a float would round some above
                // 16,777,216. The negated condition also refuses NAN, which is possible here
                // because ReadGroups is not involved.
                auto index = static_cast<double>(number);
                if (!(index >= 0 && index < vertexCount)) throw DataError("an index names no vertex");
                indices.push_back(static_cast<uint32_t>(index));
            });
        } else {
            indices.resize(vertexCount);
            std::iota(indices.begin(), indices.end(), 0);
        }
        // Counted before the list is made. A strip or fan of n corners gives n - 2 triangles, so n
        // is enough.
        CountBytes(indices.size() / (ModeOf(surface) == Triangles ? 3 : 1) * BytesOfTriangle);
        indices = TriangleList(std::move(indices), ModeOf(surface));
        // Turning x around changes the side that a winding faces, and swapping two corners makes
        // up for it.
        for (size_t i = 0; i < indices.size(); i += 3) std::swap(indices[i + 1], indices[i + 2]);
        return indices;
    }

    static void MakeNormals(std::vector<SkinnedVertex>& vertices, const std::vector<uint32_t>& indices) {
        for (size_t i = 0; i < indices.size(); i += 3) {
            SkinnedVertex& a = vertices[indices[i]];
            SkinnedVertex& b = vertices[indices[i + 1]];
            SkinnedVertex& c = vertices[indices[i + 2]];
            // Its length is twice the triangle's area, so in a shared corner large triangles count
            // for more. It is added to what is there, so the normals must begin at zero.
            Vector3 normal = Cross(b.position - a.position, c.position - a.position);
            for (SkinnedVertex* corner : {&a, &b, &c}) corner->normal += normal;
        }
        for (SkinnedVertex& vertex : vertices) vertex.normal = vertex.normal.Normalized();
    }

    Asset<Mesh> ReadRigidMesh(const Json& from) {
        Surfaces surfaces = ReadSurfaces(from);
        std::vector<LightMappedVertex> vertices;
        vertices.reserve(surfaces.vertices.size());
        for (const SkinnedVertex& v : surfaces.vertices)
            vertices.push_back({{v.position, v.normal, v.uv, v.color}, {}});
        bool isLightMapped = !surfaces.lightMapPoints.empty();
        // Vertices of later surfaces without points get zero. If no surface has any, the list
        // stays empty.
        surfaces.lightMapPoints.resize(isLightMapped ? vertices.size() : 0);
        for (size_t i = 0; i < surfaces.lightMapPoints.size(); ++i) vertices[i].uv2 = surfaces.lightMapPoints[i];
        auto mesh = std::make_shared<Mesh>();
        mesh->name = from["name"].AsText();
        if (isLightMapped) {
            mesh->SetVertices(vertices);
        } else {
            // Copies only the Vertex part of each, leaving out the unused second texture point.
            mesh->SetVertices(std::vector<Vertex>(vertices.begin(), vertices.end()));
        }
        mesh->SetIndices(surfaces.indices);
        mesh->parts = std::move(surfaces.parts);
        Solid::Prepare(*mesh);
        return mesh;
    }

    Asset<SkinnedMesh> ReadSkinnedMesh(const Json& from, const Json& skin) {
        std::vector<Matrix> toBones(skin["joints"].Items().size());
        if (const Json* rest = skin.Find("inverseBindMatrices")) {
            Groups matrices = ReadGroups(*rest);
            // The list may have more matrices than there are joints, but not fewer.
            if (matrices.size != 16 || matrices.Count() < toBones.size()) throw DataError("a bone has no rest");
            for (size_t i = 0; i < toBones.size(); ++i) {
                std::copy_n(&matrices.numbers[i * 16], 16, &toBones[i].m[0][0]);
                // The vertices have our axes, so the matrices that take them to the bones must
                // have them as well.
                toBones[i] = Turned(toBones[i]);
            }
        }
        Surfaces surfaces = ReadSurfaces(from);
        auto mesh = std::make_shared<SkinnedMesh>(surfaces.vertices, surfaces.indices, std::move(toBones));
        mesh->name = from["name"].AsText();
        CountBytes(mesh->name.size());
        mesh->parts = std::move(surfaces.parts);
        mesh->AddCoarseParts();
        return mesh;
    }

    // A clip as read, kept until MakeClips has seen all of them.
    struct Clip {
        std::string name;
        float length = 0;
        AtEnd atEnd = AtEnd::Loop;
        std::vector<ClipTrack> tracks;
        // The nodes that they move, and in which way.
        std::set<std::pair<int, ClipTrack::Kind>> moved;
    };

    void ReadClip(const Json& animation) {
        std::string name = animation["name"].AsText();
        Clip clip{.name = UniqueName(name.empty() ? "clip" : name, _clips.size(), _clipNames)};
        ReadFieldValue(animation["extras"]["atEnd"].AsText(), clip.atEnd);
        for (const Json& channel : animation["channels"].Items()) {
            const Json& target = channel["target"];
            std::optional<ClipTrack::Kind> kind = TrackKind(target["path"].AsText());
            // Passes over channels that move something else than a place, rotation or scale, or
            // that name no node. Those of nodes outside the scene follow below.
            if (!kind || !target.Find("node")) continue;
            int place = At(_places, IndexOf(target["node"]), "node");
            if (place < 0) continue;
            const Json& sampler = At(animation["samplers"].Items(), IndexOf(channel["sampler"]), "row of keys");
            std::string interpolation = sampler["interpolation"].AsText();
            ClipTrack track{.target = PathTo(place), .kind = *kind};
            track.times = ReadGroups(sampler["input"]).numbers;
            Groups values = ReadGroups(sampler["output"]);
            // Those of a curve stand between its slopes.
            size_t step = interpolation == "CUBICSPLINE" ? 3 : 1;
            // A curve has three groups for each key, so 5 keys need 15.
            if (values.Count() < track.times.size() * step) throw DataError("a key has no value");
            CountBytes(track.times.size() * sizeof(Vector4));
            for (size_t i = 0; i < track.times.size(); ++i) {
                // The middle of three: with a curve, key 2 takes group 7. With a step of 1, step /
                // 2 is 0 and key i takes group i.
                track.values.push_back(KeyValue(*kind, values[i * step + step / 2]));
            }
            if (interpolation == "STEP") track.interpolation = Interpolation::Stepped;
            if (step == 3) track.interpolation = Interpolation::Smooth;
            // There is a last key, since a list without numbers has been refused. The clip lasts
            // as long as its longest track.
            clip.length = std::max(clip.length, track.times.back());
            clip.tracks.push_back(std::move(track));
            clip.moved.emplace(place, *kind);
        }
        _clips.push_back(std::move(clip));
    }

    // A node that a clip leaves alone stands where it always does, also after another clip has moved it.
    void MakeClips() {
        // All that any clip moves. If one turns a node and another does not, the other gets a
        // track with a single key that holds the node's own rotation.
        std::set<std::pair<int, ClipTrack::Kind>> moved;
        for (const Clip& clip : _clips) moved.insert(clip.moved.begin(), clip.moved.end());
        for (Clip& clip : _clips) {
            for (auto [place, kind] : moved) {
                if (clip.moved.contains({place, kind})) continue;
                CountBytes(sizeof(ClipTrack));
                clip.tracks.push_back(
                    {.target = PathTo(place), .kind = kind, .times = {0}, .values = {RestOf(place, kind)}});
            }
            _model.clips.push_back(std::make_shared<AnimationClip>(clip.name, clip.length, clip.atEnd, clip.tracks));
        }
    }

    Vector4 RestOf(int place, ClipTrack::Kind kind) const {
        // The model's nodes have our axes already, so nothing is turned here, unlike in KeyValue.
        const auto& [x, y, z, w] = _model.nodes[place].rotation;
        if (kind == ClipTrack::Kind::Rotation) return {x, y, z, w};
        return ToNumbers(kind == ClipTrack::Kind::Position ? _model.nodes[place].position : _model.nodes[place].scale);
    }

    static std::optional<ClipTrack::Kind> TrackKind(const std::string& path) {
        if (path == "translation") return ClipTrack::Kind::Position;
        if (path == "rotation") return ClipTrack::Kind::Rotation;
        if (path == "scale") return ClipTrack::Kind::Scale;
        return std::nullopt;
    }

    static Vector4 KeyValue(ClipTrack::Kind kind, Vector4 value) {
        // The same change of axes as in Turned, for keys, which are kept as four numbers.
        if (kind == ClipTrack::Kind::Position) return {-value.x, value.y, value.z, 0};
        if (kind == ClipTrack::Kind::Rotation) return {value.x, -value.y, -value.z, value.w};
        return value;
    }

    std::string PathTo(int place) {
        std::string path;
        // Climbs from the node to its root and puts each name in front, which gives
        // "hips/spine/hand".
        for (; place >= 0; place = _model.nodes[place].parent) {
            const std::string& name = _model.nodes[place].name;
            path = path.empty() ? name : name + "/" + path;
        }
        // Each track holds its own path, and deep nodes with long names make long ones.
        CountBytes(path.size());
        return path;
    }

    struct Shape {
        Asset<Mesh> rigid;
        Asset<SkinnedMesh> skinned;
    };

    const std::string& _address;
    Json _file;
    // By their number in the file; they point into the file's bytes or into `_embedded`.
    std::vector<std::string_view> _buffers;
    std::list<std::string> _embedded;
    size_t _bytesMade = 0;
    std::vector<Asset<Material>> _materials;
    Asset<Material> _plain;
    std::map<const Json*, Asset<Texture>> _textures;
    // Where in the model the file's nodes have come; -1 for those that are not shown.
    std::vector<int> _places;
    // By the place of their parent.
    std::map<int, std::set<std::string>> _childNames;
    std::vector<Clip> _clips;
    std::set<std::string> _clipNames;
    bool _hasPointsOrLines = false;
    // By mesh and skin.
    std::map<std::pair<const Json*, const Json*>, Shape> _shapes;
    Model _model;
};

}

Model Model::ReadGltf(const std::string& bytes, const std::string& address) {
    // The reader lives only for this line, in which both arguments are still there.
    return GltfReader(bytes, address).Read();
}

}
