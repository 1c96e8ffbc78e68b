#include <algorithm>
#include <cmath>
#include <cstring>
#include <limits>
#include <map>
#include <numeric>
#include <optional>
#include <set>
#include <span>
#include <type_traits>

#include <tiny_gltf.h>

#include "engine/base/DataError.h"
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
#include "engine/world/WorldShaders.h"

// The format's axes are x left, y up, z forward, and a triangle's front is where its corners run anticlockwise. Turning
// x around makes them ours.
namespace engine {
namespace {

constexpr size_t DeepestNode = 200;
constexpr size_t MostNumbers = 100'000'000;

Vector3 Turned(Vector3 v) {
    return {-v.x, v.y, v.z};
}
Quaternion Turned(Quaternion q) {
    return {q.x, -q.y, -q.z, q.w};
}
Matrix Turned(Matrix m) {
    for (int i = 0; i < 4; ++i) m.m[0][i] = -m.m[0][i];
    for (int i = 0; i < 4; ++i) m.m[i][0] = -m.m[i][0];
    return m;
}

// The format tells amounts of light.
float AsSeen(float light) {
    return light <= 0.0031308f ? 12.92f * light : 1.055f * std::pow(light, 1 / 2.4f) - 0.055f;
}
Color AsSeen(Vector4 light) {
    return {AsSeen(light.x), AsSeen(light.y), AsSeen(light.z), light.w};
}

// An entry of one of the file's lists; they name each other by number.
template <class T>
const T& At(const std::vector<T>& list, int index, const char* what) {
    if (index < 0 || static_cast<size_t>(index) >= list.size()) throw DataError(std::string("it lacks a ") + what);
    return list[index];
}

// The format asks for no names, nor that they differ. Ours do: clips are played by name, and find their nodes so.
std::string UniqueName(std::string name, size_t number, std::set<std::string>& taken) {
    while (!taken.insert(name).second) name += "_" + std::to_string(number);
    return name;
}

// Three indices for each triangle of a list, a strip or a fan, all wound alike.
std::vector<uint32_t> TriangleList(std::vector<uint32_t> corners, int mode) {
    if (mode != TINYGLTF_MODE_TRIANGLE_STRIP && mode != TINYGLTF_MODE_TRIANGLE_FAN) {
        corners.resize(corners.size() / 3 * 3);
        return corners;
    }
    std::vector<uint32_t> list;
    for (size_t i = 0; i + 2 < corners.size(); ++i) {
        if (mode == TINYGLTF_MODE_TRIANGLE_FAN) {
            list.insert(list.end(), {corners[0], corners[i + 1], corners[i + 2]});
        } else {
            list.insert(list.end(), {corners[i], corners[i + 1 + i % 2], corners[i + 2 - i % 2]});
        }
    }
    return list;
}

// Groups of numbers: the places of vertices, the times of keys.
struct Groups {
    std::vector<float> numbers;
    size_t size = 1;

    size_t Count() const { return numbers.size() / size; }
    // What a group lacks is 0, and the fourth 1.
    Vector4 operator[](size_t i) const {
        auto part = [&](size_t k) { return k < size ? numbers[i * size + k] : k == 3 ? 1.0f : 0.0f; };
        return {part(0), part(1), part(2), part(3)};
    }
    Vector3 Triple(size_t i) const {
        Vector4 group = (*this)[i];
        return {group.x, group.y, group.z};
    }
};

class GltfReader {
public:
    GltfReader(const std::string& bytes, const std::string& address) : _address(address) {
        CheckNesting(bytes);
        tinygltf::TinyGLTF loader;
        // All but textures lies in the file itself.
        loader.SetFsCallbacks(
            {[](const std::string&, void*) { return false; }, [](const std::string& path, void*) { return path; },
             [](std::vector<unsigned char>*, std::string*, const std::string&, void*) { return false; }, nullptr,
             nullptr});
        loader.SetImageLoader(KeepImage, nullptr);
        std::string error;
        std::string warning;
        if (bytes.size() > std::numeric_limits<unsigned>::max() ||
            !loader.LoadBinaryFromMemory(&_file, &error, &warning, reinterpret_cast<const unsigned char*>(bytes.data()),
                                         static_cast<unsigned>(bytes.size()))) {
            throw DataError(error.substr(0, error.find('\n')));
        }
    }

    Model Read() {
        for (size_t i = 0; i < _file.materials.size(); ++i) ReadMaterial(_file.materials[i]);
        ReadNodes();
        for (size_t i = 0; i < _file.nodes.size(); ++i) {
            if (_places[i] >= 0) ReadMesh(_file.nodes[i], _model.nodes[_places[i]]);
        }
        for (const tinygltf::Animation& animation : _file.animations) ReadClip(animation);
        MakeClips();
        if (_hasPointsOrLines) Log::Warning(_address + ": points and lines are not drawn");
        return std::move(_model);
    }

private:
    // The library recurses as deep as its text is nested.
    static void CheckNesting(std::string_view bytes) {
        constexpr size_t TextStart = 20;
        if (bytes.size() < TextStart) return;
        uint32_t size;
        std::memcpy(&size, &bytes[12], sizeof(size));
        Json::Parse(bytes.substr(TextStart, size));
    }

    // Nobody has checked yet that a picture in a view lies within its buffer.
    static bool KeepImage(tinygltf::Image* image, int, std::string*, std::string*, int, int, const unsigned char* bytes,
                          int size, void*) {
        if (image->bufferView < 0) image->image.assign(bytes, bytes + size);
        return true;
    }

    std::span<const uint8_t> Bytes(int viewIndex) const {
        const tinygltf::BufferView& view = At(_file.bufferViews, viewIndex, "view");
        const std::vector<unsigned char>& buffer = At(_file.buffers, view.buffer, "buffer").data;
        if (view.byteOffset > buffer.size() || view.byteLength > buffer.size() - view.byteOffset) {
            throw DataError("a view reaches beyond its buffer");
        }
        return {buffer.data() + view.byteOffset, view.byteLength};
    }

    // Calls `take` with each number of a list, as it is in the file, and answers how many belong together.
    template <class Take>
    size_t VisitNumbers(const tinygltf::Accessor& accessor, Take take) {
        if (accessor.sparse.isSparse) throw DataError("a list of numbers is sparse");
        std::span<const uint8_t> bytes = Bytes(accessor.bufferView);
        int parts = tinygltf::GetNumComponentsInType(static_cast<uint32_t>(accessor.type));
        int partSize = tinygltf::GetComponentSizeInBytes(static_cast<uint32_t>(accessor.componentType));
        int stride = accessor.ByteStride(_file.bufferViews[accessor.bufferView]);
        if (parts <= 0 || partSize <= 0 || stride < parts * partSize) throw DataError("a list has no numbers");
        size_t groupSize = static_cast<size_t>(parts) * partSize;
        if (accessor.count == 0 || accessor.byteOffset > bytes.size() ||
            bytes.size() - accessor.byteOffset < groupSize ||
            (bytes.size() - accessor.byteOffset - groupSize) / stride < accessor.count - 1) {
            throw DataError("a list of numbers reaches beyond its view");
        }
        CountNumbers(accessor.count * parts);
        for (size_t i = 0; i < accessor.count; ++i) {
            const uint8_t* group = bytes.data() + accessor.byteOffset + i * stride;
            for (int part = 0; part < parts; ++part) {
                VisitNumber(group + part * partSize, accessor.componentType, take);
            }
        }
        return parts;
    }

    // Parts may share their lists, and pictures shrink to nothing, so that a small file could ask for any amount of
    // memory.
    void CountNumbers(size_t count) {
        _numbersRead += count;
        if (_numbersRead > MostNumbers) throw DataError("it is too large");
    }

    template <class Take>
    static void VisitNumber(const uint8_t* bytes, int format, Take take) {
        auto read = [&](auto number) {
            std::memcpy(&number, bytes, sizeof(number));
            take(number);
        };
        switch (format) {
            case TINYGLTF_COMPONENT_TYPE_BYTE:
                return read(int8_t());
            case TINYGLTF_COMPONENT_TYPE_UNSIGNED_BYTE:
                return read(uint8_t());
            case TINYGLTF_COMPONENT_TYPE_SHORT:
                return read(int16_t());
            case TINYGLTF_COMPONENT_TYPE_UNSIGNED_SHORT:
                return read(uint16_t());
            case TINYGLTF_COMPONENT_TYPE_UNSIGNED_INT:
                return read(uint32_t());
            case TINYGLTF_COMPONENT_TYPE_FLOAT:
                return read(float());
            default:
                throw DataError("a list holds numbers of an unknown format");
        }
    }

    Groups ReadGroups(int accessorIndex) {
        const tinygltf::Accessor& accessor = At(_file.accessors, accessorIndex, "list of numbers");
        Groups groups;
        groups.size = VisitNumbers(accessor, [&]<class T>(T number) {
            auto value = static_cast<float>(number);
            if (!std::isfinite(value)) throw DataError("a number is infinite or none");
            // Whole numbers may stand for shares.
            bool isShare = accessor.normalized && std::is_integral_v<T>;
            groups.numbers.push_back(isShare ? value / static_cast<float>(std::numeric_limits<T>::max()) : value);
        });
        return groups;
    }

    // The attribute of a surface's vertices, one group for each; none when it has no such attribute.
    std::optional<Groups> ReadAttribute(const tinygltf::Primitive& surface, const char* name, size_t count) {
        auto found = surface.attributes.find(name);
        if (found == surface.attributes.end()) return std::nullopt;
        Groups groups = ReadGroups(found->second);
        if (groups.Count() < count) throw DataError(std::string("some vertices have no ") + name);
        return groups;
    }

    void ReadMaterial(const tinygltf::Material& from) {
        bool isUnlit = from.extensions.contains("KHR_materials_unlit");
        auto material = std::make_shared<Material>(ShaderOf(from).value_or(isUnlit ? "World/Unlit" : "World/Lit"));
        material->name = from.name;
        const std::vector<double>& color = from.pbrMetallicRoughness.baseColorFactor;
        if (color.size() == 4) {
            Vector4 factor{static_cast<float>(color[0]), static_cast<float>(color[1]), static_cast<float>(color[2]),
                           static_cast<float>(color[3])};
            material->SetColor("_BaseColor", AsSeen(factor));
        }
        ReadValues(from.extras, *material);
        if (from.alphaMode == "BLEND") material->surface = Surface::Transparent;
        if (from.alphaMode == "MASK") {
            material->surface = Surface::Cutout;
            material->SetFloat("_Cutoff", static_cast<float>(from.alphaCutoff));
        }
        if (from.doubleSided) material->cull = Cull::None;
        int texture = from.pbrMetallicRoughness.baseColorTexture.index;
        if (texture >= 0) ReadTexture(At(_file.textures, texture, "texture"), material);
        _materials.push_back(material);
    }

    // The one that its extras name, if they do.
    std::optional<std::string> ShaderOf(const tinygltf::Material& from) const {
        if (!from.extras.Has("shader")) return std::nullopt;
        const tinygltf::Value& name = from.extras.Get("shader");
        if (name.IsString() && Shader::Find(name.Get<std::string>())) return name.Get<std::string>();
        Log::Error(_address + ": the material " + from.name + " has an unknown shader");
        return std::nullopt;
    }

    // The extras that begin as names of shader values do: numbers, four of them, or colours.
    void ReadValues(const tinygltf::Value& extras, Material& material) const {
        if (!extras.IsObject()) return;
        for (const std::string& name : extras.Keys()) {
            if (!name.starts_with('_') || ReadValue(name, extras.Get(name), material)) continue;
            Log::Error(_address + ": the material " + material.name + " has no number or colour for " + name);
        }
    }

    static bool ReadValue(const std::string& name, const tinygltf::Value& from, Material& material) {
        if (from.IsString()) {
            const auto& text = from.Get<std::string>();
            float number = 0;
            Color color;
            bool isNumber = ReadFieldValue(text, number);
            if (isNumber) material.SetFloat(name, number);
            if (!isNumber && !ReadFieldValue(text, color)) return false;
            if (!isNumber) material.SetColor(name, color);
            return true;
        }
        bool isVector = from.IsArray() && from.ArrayLen() == 4;
        float numbers[4]{};
        for (int i = 0; i < (isVector ? 4 : 1); ++i) {
            const tinygltf::Value& number = isVector ? from.Get(i) : from;
            if (!number.IsNumber()) return false;
            numbers[i] = static_cast<float>(number.GetNumberAsDouble());
            if (!std::isfinite(numbers[i])) return false;
        }
        material.SetVector(name, {numbers[0], numbers[1], numbers[2], numbers[3]});
        return true;
    }

    void ReadTexture(const tinygltf::Texture& from, const Asset<Material>& material) {
        const tinygltf::Image& image = At(_file.images, from.source, "picture");
        if (!image.uri.empty()) {
            size_t folder = _address.rfind('/') + 1;
            _model.textures.emplace_back(material, _address.substr(0, folder) + image.uri);
            return;
        }
        Asset<Texture>& texture = _textures[from.source];
        if (!texture) {
            std::span<const uint8_t> bytes = image.bufferView < 0 ? image.image : Bytes(image.bufferView);
            Asset<Picture> picture = Picture::Decode({bytes.begin(), bytes.end()}, _address);
            CountNumbers(picture->Pixels().size());
            texture = std::make_shared<Texture>(*picture);
            texture->wrap = TextureWrap::Repeat;
            texture->filter = TextureFilter::Mipmaps;
        }
        material->SetTexture("_BaseMap", texture);
    }

    void ReadNodes() {
        _places.assign(_file.nodes.size(), -1);
        const tinygltf::Scene& scene = At(_file.scenes, std::max(_file.defaultScene, 0), "scene");
        for (int node : scene.nodes) ReadNode(node, -1, 0);
    }

    void ReadNode(int index, int parent, size_t depth) {
        const tinygltf::Node& from = At(_file.nodes, index, "node");
        if (_places[index] >= 0) throw DataError("a node stands in two places");
        if (depth > DeepestNode) throw DataError("its nodes are nested too deeply");
        int place = _places[index] = static_cast<int>(_model.nodes.size());
        Model::Node& node = _model.nodes.emplace_back();
        // A slash separates the names in a clip's path to a node.
        node.name =
            UniqueName(from.name.empty() ? "node" : ReplaceAll(from.name, "/", "_"), index, _childNames[parent]);
        if (from.extras.Has("castsShadow") && from.extras.Get("castsShadow").IsBool()) {
            node.castsShadow = from.extras.Get("castsShadow").Get<bool>();
        }
        node.parent = parent;
        PlaceNode(from, node);
        for (int child : from.children) ReadNode(child, place, depth + 1);
    }

    static void PlaceNode(const tinygltf::Node& from, Model::Node& node) {
        for (const std::vector<double>* numbers : {&from.matrix, &from.translation, &from.rotation, &from.scale}) {
            for (double number : *numbers) {
                if (!(std::abs(number) < std::numeric_limits<float>::max())) throw DataError("a node stands nowhere");
            }
        }
        auto number = [](const std::vector<double>& numbers, size_t i) { return static_cast<float>(numbers[i]); };
        auto triple = [&](const std::vector<double>& n) { return Vector3{number(n, 0), number(n, 1), number(n, 2)}; };
        if (from.matrix.size() == 16) {
            Matrix matrix;
            for (int i = 0; i < 16; ++i) matrix.m[i / 4][i % 4] = number(from.matrix, i);
            matrix = Turned(matrix);
            Vector3 right = matrix.Direction({1, 0, 0});
            Vector3 up = matrix.Direction({0, 1, 0});
            Vector3 forward = matrix.Direction({0, 0, 1});
            node.position = matrix.Position();
            node.rotation = Quaternion::Look(forward, up);
            node.scale = {matrix.IsMirrored() ? -right.Length() : right.Length(), up.Length(), forward.Length()};
        }
        if (from.translation.size() == 3) node.position = Turned(triple(from.translation));
        if (from.scale.size() == 3) node.scale = triple(from.scale);
        if (from.rotation.size() == 4) {
            node.rotation = Turned(Quaternion{number(from.rotation, 0), number(from.rotation, 1),
                                              number(from.rotation, 2), number(from.rotation, 3)});
        }
    }

    void ReadMesh(const tinygltf::Node& from, Model::Node& node) {
        if (from.mesh < 0) return;
        const tinygltf::Mesh& mesh = At(_file.meshes, from.mesh, "mesh");
        for (const tinygltf::Primitive& surface : mesh.primitives) {
            if (IsDrawn(surface)) {
                node.materials.push_back(MaterialOf(surface));
            } else {
                _hasPointsOrLines = true;
            }
        }
        // Several nodes may show the same one.
        Shape& shape = _shapes[{from.mesh, from.skin}];
        if (from.skin >= 0) {
            const tinygltf::Skin& skin = At(_file.skins, from.skin, "skin");
            for (int joint : skin.joints) node.bones.push_back(At(_places, joint, "bone"));
            if (Contains(node.bones, -1)) {
                throw DataError("a bone stands in another scene");
            }
            if (!shape.skinned) shape.skinned = ReadSkinnedMesh(mesh, skin);
        } else if (!shape.rigid) {
            shape.rigid = ReadRigidMesh(mesh);
        }
        node.mesh = shape.rigid;
        node.skinnedMesh = shape.skinned;
    }

    static bool IsDrawn(const tinygltf::Primitive& surface) {
        return surface.mode < 0 || surface.mode == TINYGLTF_MODE_TRIANGLES ||
               surface.mode == TINYGLTF_MODE_TRIANGLE_STRIP || surface.mode == TINYGLTF_MODE_TRIANGLE_FAN;
    }

    Asset<Material> MaterialOf(const tinygltf::Primitive& surface) {
        if (surface.material >= 0) return At(_materials, surface.material, "material");
        if (!_plain) _plain = std::make_shared<Material>("World/Lit");
        return _plain;
    }

    struct Surfaces {
        std::vector<SkinnedVertex> vertices;
        std::vector<uint32_t> indices;
        std::vector<IndexRange> parts;
        // The places in a light map, one for each vertex; empty when no surface has them.
        std::vector<Vector2> lightMapPoints;
    };

    Surfaces ReadSurfaces(const tinygltf::Mesh& mesh) {
        Surfaces all;
        for (const tinygltf::Primitive& surface : mesh.primitives) {
            if (!IsDrawn(surface)) continue;
            std::vector<SkinnedVertex> vertices = ReadVertices(surface);
            std::vector<uint32_t> indices = ReadIndices(surface, vertices.size());
            if (!surface.attributes.contains("NORMAL")) MakeNormals(vertices, indices);
            auto firstVertex = static_cast<uint32_t>(all.vertices.size());
            if (std::optional<Groups> points = ReadAttribute(surface, "TEXCOORD_1", vertices.size())) {
                all.lightMapPoints.resize(firstVertex);
                for (size_t i = 0; i < vertices.size(); ++i) all.lightMapPoints.push_back(TexturePoint((*points)[i]));
            }
            all.parts.push_back({static_cast<int>(all.indices.size()), static_cast<int>(indices.size())});
            all.vertices.insert(all.vertices.end(), vertices.begin(), vertices.end());
            for (uint32_t index : indices) all.indices.push_back(firstVertex + index);
        }
        return all;
    }

    std::vector<SkinnedVertex> ReadVertices(const tinygltf::Primitive& surface) {
        std::optional<Groups> positions = ReadAttribute(surface, "POSITION", 0);
        if (!positions) throw DataError("a surface has no vertices");
        size_t count = positions->Count();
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
        if (!(sum > 0)) return;
        int left = 255;
        for (int i = 0; i < 4; ++i) {
            if (weight[i] < 0 || !(bone[i] < MostBones)) throw DataError("a vertex hangs on a bone that is not there");
            vertex.bones[i] = static_cast<uint8_t>(bone[i]);
            vertex.weights[i] = static_cast<uint8_t>(std::lround(weight[i] / sum * 255));
            left -= vertex.weights[i];
        }
        // What rounding has left over.
        *std::max_element(vertex.weights.begin(), vertex.weights.end()) += left;
    }

    std::vector<uint32_t> ReadIndices(const tinygltf::Primitive& surface, size_t vertexCount) {
        std::vector<uint32_t> indices;
        if (surface.indices < 0) {
            indices.resize(vertexCount);
            std::iota(indices.begin(), indices.end(), 0);
        } else {
            VisitNumbers(At(_file.accessors, surface.indices, "list of indices"),
                         [&](auto number) { indices.push_back(static_cast<uint32_t>(number)); });
        }
        indices = TriangleList(std::move(indices), surface.mode);
        for (uint32_t index : indices) {
            if (index >= vertexCount) throw DataError("an index names no vertex");
        }
        for (size_t i = 0; i < indices.size(); i += 3) std::swap(indices[i + 1], indices[i + 2]);
        return indices;
    }

    static void MakeNormals(std::vector<SkinnedVertex>& vertices, const std::vector<uint32_t>& indices) {
        for (size_t i = 0; i < indices.size(); i += 3) {
            SkinnedVertex& a = vertices[indices[i]];
            SkinnedVertex& b = vertices[indices[i + 1]];
            SkinnedVertex& c = vertices[indices[i + 2]];
            Vector3 normal = Cross(b.position - a.position, c.position - a.position);
            for (SkinnedVertex* corner : {&a, &b, &c}) corner->normal += normal;
        }
        for (SkinnedVertex& vertex : vertices) vertex.normal = vertex.normal.Normalized();
    }

    Asset<Mesh> ReadRigidMesh(const tinygltf::Mesh& from) {
        Surfaces surfaces = ReadSurfaces(from);
        std::vector<LightMappedVertex> vertices;
        vertices.reserve(surfaces.vertices.size());
        for (const SkinnedVertex& v : surfaces.vertices)
            vertices.push_back({{v.position, v.normal, v.uv, v.color}, {}});
        bool isLightMapped = !surfaces.lightMapPoints.empty();
        surfaces.lightMapPoints.resize(isLightMapped ? vertices.size() : 0);
        for (size_t i = 0; i < surfaces.lightMapPoints.size(); ++i) vertices[i].uv2 = surfaces.lightMapPoints[i];
        auto mesh = std::make_shared<Mesh>();
        mesh->name = from.name;
        if (isLightMapped) {
            mesh->SetVertices(vertices);
        } else {
            mesh->SetVertices(std::vector<Vertex>(vertices.begin(), vertices.end()));
        }
        mesh->SetIndices(surfaces.indices);
        mesh->parts = std::move(surfaces.parts);
        return mesh;
    }

    Asset<SkinnedMesh> ReadSkinnedMesh(const tinygltf::Mesh& from, const tinygltf::Skin& skin) {
        if (skin.joints.empty() || skin.joints.size() > MostBones) throw DataError("a skin has no bones or too many");
        std::vector<Matrix> toBones(skin.joints.size());
        if (skin.inverseBindMatrices >= 0) {
            Groups matrices = ReadGroups(skin.inverseBindMatrices);
            if (matrices.size != 16 || matrices.Count() < toBones.size()) throw DataError("a bone has no rest");
            for (size_t i = 0; i < toBones.size(); ++i) {
                std::copy_n(&matrices.numbers[i * 16], 16, &toBones[i].m[0][0]);
                toBones[i] = Turned(toBones[i]);
            }
        }
        Surfaces surfaces = ReadSurfaces(from);
        auto mesh = std::make_shared<SkinnedMesh>(surfaces.vertices, surfaces.indices, std::move(toBones));
        mesh->name = from.name;
        mesh->parts = std::move(surfaces.parts);
        mesh->AddCoarseParts();
        return mesh;
    }

    struct Clip {
        std::string name;
        float length = 0;
        AtEnd atEnd = AtEnd::Loop;
        std::vector<ClipTrack> tracks;
        // The nodes that they move, and in which way.
        std::set<std::pair<int, ClipTrack::Kind>> moved;
    };

    void ReadClip(const tinygltf::Animation& animation) {
        Clip clip{.name = UniqueName(animation.name.empty() ? "clip" : animation.name, _clips.size(), _clipNames)};
        if (animation.extras.Has("atEnd") && animation.extras.Get("atEnd").IsString()) {
            ReadFieldValue(animation.extras.Get("atEnd").Get<std::string>(), clip.atEnd);
        }
        for (const tinygltf::AnimationChannel& channel : animation.channels) {
            std::optional<ClipTrack::Kind> kind = TrackKind(channel.target_path);
            if (!kind || channel.target_node < 0) continue;
            int place = At(_places, channel.target_node, "node");
            if (place < 0) continue;
            const tinygltf::AnimationSampler& sampler = At(animation.samplers, channel.sampler, "row of keys");
            ClipTrack track{.target = PathTo(place), .kind = *kind};
            track.times = ReadGroups(sampler.input).numbers;
            Groups values = ReadGroups(sampler.output);
            // Those of a curve stand between its slopes.
            size_t step = sampler.interpolation == "CUBICSPLINE" ? 3 : 1;
            if (values.Count() < track.times.size() * step) throw DataError("a key has no value");
            for (size_t i = 0; i < track.times.size(); ++i) {
                track.values.push_back(KeyValue(*kind, values[i * step + step / 2]));
            }
            if (sampler.interpolation == "STEP") track.interpolation = Interpolation::Stepped;
            if (step == 3) track.interpolation = Interpolation::Smooth;
            clip.length = std::max(clip.length, track.times.back());
            clip.tracks.push_back(std::move(track));
            clip.moved.emplace(place, *kind);
        }
        _clips.push_back(std::move(clip));
    }

    // A node that a clip leaves alone stands where it always does, also after another clip has moved it.
    void MakeClips() {
        std::set<std::pair<int, ClipTrack::Kind>> moved;
        for (const Clip& clip : _clips) moved.insert(clip.moved.begin(), clip.moved.end());
        for (Clip& clip : _clips) {
            for (auto [place, kind] : moved) {
                if (clip.moved.contains({place, kind})) continue;
                CountNumbers(sizeof(ClipTrack) / sizeof(float));
                clip.tracks.push_back(
                    {.target = PathTo(place), .kind = kind, .times = {0}, .values = {RestOf(place, kind)}});
            }
            _model.clips.push_back(std::make_shared<AnimationClip>(clip.name, clip.length, clip.atEnd, clip.tracks));
        }
    }

    Vector4 RestOf(int place, ClipTrack::Kind kind) const {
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
        if (kind == ClipTrack::Kind::Position) return {-value.x, value.y, value.z, 0};
        if (kind == ClipTrack::Kind::Rotation) return {value.x, -value.y, -value.z, value.w};
        return value;
    }

    std::string PathTo(int place) const {
        std::string path;
        for (; place >= 0; place = _model.nodes[place].parent) {
            const std::string& name = _model.nodes[place].name;
            path = path.empty() ? name : name + "/" + path;
        }
        return path;
    }

    struct Shape {
        Asset<Mesh> rigid;
        Asset<SkinnedMesh> skinned;
    };

    const std::string& _address;
    tinygltf::Model _file;
    size_t _numbersRead = 0;
    std::vector<Asset<Material>> _materials;
    Asset<Material> _plain;
    std::map<int, Asset<Texture>> _textures;
    // Where in the model the file's nodes have come; -1 for those that are not shown.
    std::vector<int> _places;
    // By the place of their parent.
    std::map<int, std::set<std::string>> _childNames;
    std::vector<Clip> _clips;
    std::set<std::string> _clipNames;
    bool _hasPointsOrLines = false;
    // By the numbers of mesh and skin.
    std::map<std::pair<int, int>, Shape> _shapes;
    Model _model;
};

}

Model Model::ReadGltf(const std::string& bytes, const std::string& address) {
    return GltfReader(bytes, address).Read();
}

}
