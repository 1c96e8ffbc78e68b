/*
 * Turns a model into the bytes of one binary glTF file: a header, a chunk of JSON and a chunk of
 * raw values. The writer at the end runs the steps for meshes, bones and clips over one shared
 * store of rows, which takes in values and returns the accessor number that the JSON then refers
 * to. Meshes go first, since the bones' node numbers start after theirs and the clips aim at those
 * numbers. The x axis is mirrored on the way, which touches positions, normals, rotations,
 * matrices and the order of each triangle's corners alike.
 */
#include "demo/tools/art/Glb.h"

#include <algorithm>
#include <cstring>
#include <map>

#include "demo/tools/art/Model.h"
#include "engine/base/Json.h"
#include "engine/base/OrderedMap.h"

namespace engine::art {

namespace {

// The numbers that the format gives to its kinds of values.
enum ValueKind { Byte = 5121, Short = 5123, Int = 5125, Float = 5126 };

// Undoes the sRGB curve, as glTF wants the colours of vertices and materials linear: 0.5 becomes
// about 0.214. Alpha is a plain share and must not go through here.
float Linear(float shown) {
    return shown <= 0.04045f ? shown / 12.92f : std::pow((shown + 0.055f) / 1.055f, 2.4f);
}

// Its x axis points left, ours right.
std::array<float, 3> Flipped(Vector3 v) {
    return {-v.x, v.y, v.z};
}
// Mirroring x keeps a turn about x and reverses those about y and z, so 30 degrees about y become
// -30.
std::array<float, 4> Flipped(Quaternion q) {
    return {q.x, -q.y, -q.z, q.w};
}
std::array<float, 16> Flipped(const Matrix& matrix) {
    std::array<float, 16> turned{};
    // This mirrors on both sides of the matrix. An element changes its sign if just one of its two
    // indices is 0; m[0][0] would change twice and so stays, while the x of the translation,
    // m[3][0], is negated.
    for (size_t i = 0; i < 16; i++) turned[i] = matrix.m[i / 4][i % 4] * ((i / 4 == 0) != (i % 4 == 0) ? -1.0f : 1.0f);
    return turned;
}

// Collects the bytes of all rows of values and tells where each lies.
class Rows {
public:
    // Normalized whole numbers are read as shares of their largest value. Bounded also writes the
    // lowest and highest values, which glTF demands for positions and for the times of keys.
    enum Extra { Plain, Normalized, Bounded };

    // Returns the number of the new accessor. Nothing ties `kind` and `form` to the type of the
    // rows, so the caller has to keep them in step: four uint16_t go with Short and "VEC4".
    // Bounded needs at least one row to start from.
    template <class Value, size_t Width>
    int Add(const std::vector<std::array<Value, Width>>& rows, ValueKind kind, const char* form, Extra extra = Plain) {
        // Each block starts at a multiple of 4, as glTF asks of vertex data, so 10 bytes are first
        // filled up to 12.
        _bytes.resize((_bytes.size() + 3) / 4 * 4);
        // Until Together is called, every block gets a view of its own. Afterwards the last view
        // just grows.
        if (!_together || _views.empty()) _views.push_back({_bytes.size()});
        Json accessor;
        accessor.Set("bufferView", _views.size() - 1);
        // An offset of 0 is what glTF assumes, so it is only written within a shared view.
        if (size_t offset = _bytes.size() - _views.back().start) accessor.Set("byteOffset", offset);
        accessor.Set("componentType", static_cast<int>(kind));
        if (extra == Normalized) accessor.Set("normalized", true);
        accessor.Set("count", rows.size());
        accessor.Set("type", form);
        if (extra == Bounded) {
            std::array<Value, Width> low = rows[0], high = rows[0];
            for (const auto& row : rows) {
                for (size_t i = 0; i < Width; i++) {
                    low[i] = std::min(low[i], row[i]);
                    high[i] = std::max(high[i], row[i]);
                }
            }
            accessor.Set("min", Json::List(low.begin(), low.end()));
            accessor.Set("max", Json::List(high.begin(), high.end()));
        }
        _bytes.append(reinterpret_cast<const char*>(rows.data()), rows.size() * sizeof(rows[0]));
        _views.back().end = _bytes.size();
        _accessors.Add(std::move(accessor));
        return static_cast<int>(_accessors.Items().size()) - 1;
    }

    // What is added from here on lies in one view, which makes a shorter file.
    void Together() {
        // Rounded up just as Add will do before its next block, so that block lies at offset 0 of
        // the shared view and the view itself is aligned.
        _views.push_back({(_bytes.size() + 3) / 4 * 4});
        _together = true;
    }

    const std::string& Bytes() const { return _bytes; }
    const Json& Accessors() const { return _accessors; }
    // The lengths are taken from what has been added so far, so this is for the end, when all rows
    // are in.
    Json Views() const {
        Json views;
        for (const View& view : _views) {
            Json written;
            written.Set("buffer", 0);
            written.Set("byteOffset", view.start);
            written.Set("byteLength", view.end - view.start);
            views.Add(std::move(written));
        }
        return views;
    }

private:
    // Offsets into the collected bytes, with `end` just behind the last one.
    struct View {
        size_t start;
        size_t end = 0;
    };

    std::string _bytes;
    Json _accessors;
    std::vector<View> _views;
    bool _together = false;
};

// Writes one part as a glTF primitive. Vertices are numbered anew in the order in which the
// triangles first use them, so unused ones drop out. The new numbers have 16 bits, which means
// that a part has to stay below 65536 different vertices.
Json WriteSolid(const Solid& solid, bool skinned, bool takesBakedLight, Rows& rows) {
    std::vector<std::array<float, 3>> positions, normals;
    std::vector<std::array<uint16_t, 4>> colors;
    std::vector<std::array<uint16_t, 2>> lightPoints;
    std::vector<std::array<uint8_t, 4>> bones, weights;
    std::vector<std::array<uint16_t, 1>> indices;
    std::map<uint32_t, uint16_t> numbers;
    // From 0 to 1 onto the whole range of 16 bits, rounded: 0.5 becomes 32768. What lies outside
    // is clamped, as it would wrap around otherwise.
    auto share = [](float value) { return static_cast<uint16_t>(std::clamp(value, 0.0f, 1.0f) * 65535 + 0.5f); };

    // Corners 0, 1, 2 are read as 0, 2, 1. This looks one index ahead, so the number of indices
    // must be a multiple of 3.
    for (size_t i = 0; i < solid.indices.size(); i++) {
        // Mirrored, so each triangle runs the other way round.
        uint32_t index = solid.indices[i % 3 == 0 ? i : i % 3 == 1 ? i + 1 : i - 1];
        // The next free number is the count of positions so far. That holds because exactly one
        // position is added for each new vertex; a known one only adds an index.
        auto [number, isNew] = numbers.try_emplace(index, static_cast<uint16_t>(positions.size()));
        indices.push_back({number->second});
        if (!isNew) continue;
        const Vertex& vertex = solid.vertices[index];
        positions.push_back(Flipped(vertex.position));
        normals.push_back(Flipped(vertex.normal));
        colors.push_back({share(Linear(vertex.color.r)), share(Linear(vertex.color.g)), share(Linear(vertex.color.b)),
                          share(vertex.color.a)});
        // In glTF these coordinates run downwards from the top of the image, so y is turned over.
        lightPoints.push_back({share(vertex.lightPoint.x), share(1 - vertex.lightPoint.y)});
        bones.push_back(vertex.bones);
        std::array<uint8_t, 4> bytes{};
        // What rounding leaves over, or takes too much, goes to the largest weight, where it shows
        // least. Two weights of 0.5 become 128 each, `left` is then -1, and adding it as a byte
        // wraps the first one to 127, for a sum of 255.
        int left = 255;
        for (size_t k = 0; k < 4; k++) left -= bytes[k] = static_cast<uint8_t>(vertex.weights[k] * 255 + 0.5f);
        // They must add up.
        *std::ranges::max_element(bytes) += static_cast<uint8_t>(left);
        weights.push_back(bytes);
    }

    Json attributes;
    attributes.Set("POSITION", rows.Add(positions, Float, "VEC3", Rows::Bounded));
    attributes.Set("NORMAL", rows.Add(normals, Float, "VEC3"));
    attributes.Set("COLOR_0", rows.Add(colors, Short, "VEC4", Rows::Normalized));
    if (takesBakedLight) {
        attributes.Set("TEXCOORD_1", rows.Add(lightPoints, Short, "VEC2", Rows::Normalized));
    }
    if (skinned) {
        attributes.Set("JOINTS_0", rows.Add(bones, Byte, "VEC4"));
        attributes.Set("WEIGHTS_0", rows.Add(weights, Byte, "VEC4", Rows::Normalized));
    }
    Json primitive;
    primitive.Set("attributes", std::move(attributes));
    primitive.Set("indices", rows.Add(indices, Short, "SCALAR"));
    return primitive;
}

Json WriteMaterial(const Material& material) {
    Json surface;
    Color color = material.color;
    surface.Set("baseColorFactor", Json::List{Linear(color.r), Linear(color.g), Linear(color.b), material.opacity});
    // Both default to 1 in glTF, so leaving out the first would turn the surface into metal.
    surface.Set("metallicFactor", 0);
    surface.Set("roughnessFactor", 1);
    Json written;
    written.Set("name", material.name);
    written.Set("pbrMetallicRoughness", std::move(surface));
    // Without a mode glTF takes a surface as opaque and ignores its alpha.
    if (material.opacity < 1 || material.blends) written.Set("alphaMode", "BLEND");
    if (material.shines) {
        Json extensions;
        extensions.Set("KHR_materials_unlit", Json(Json::Object()));
        written.Set("extensions", std::move(extensions));
    }
    // glTF leaves extras to the application, so other readers show the plain material instead.
    if (!material.shader.empty()) {
        Json extras;
        extras.Set("shader", material.shader);
        for (const auto& [name, value] : material.values) extras.Set(name, value);
        written.Set("extras", std::move(extras));
    }
    return written;
}

// Leaves out the frames that lie on the way between their neighbours.
template <size_t Width>
std::vector<size_t> NeededFrames(const std::vector<std::array<float, Width>>& values, float tolerance) {
    // From the last kept frame, the line is stretched to later frames until one in between is off
    // by more than the tolerance; the frame before that end is then kept. For 0, 1, 2, 2, 2 the
    // line from frame 0 fails at frame 3, so frames 0, 2 and 4 remain. There must be at least one
    // value.
    std::vector<size_t> kept{0};
    for (size_t end = 2; end < values.size(); end++) {
        size_t start = kept.back();
        bool straight = true;
        for (size_t i = start + 1; i < end && straight; i++) {
            float share = static_cast<float>(i - start) / static_cast<float>(end - start);
            for (size_t k = 0; k < Width; k++) {
                straight &= std::abs(Lerp(values[start][k], values[end][k], share) - values[i][k]) <= tolerance;
            }
        }
        if (!straight) kept.push_back(end - 1);
    }
    // The last frame stays, so that the motion keeps its length. The loop keeps at most the one
    // before it, so it is not listed twice, and a single frame is just 0.
    if (values.size() > 1) kept.push_back(values.size() - 1);
    return kept;
}

class ClipWriter {
public:
    ClipWriter(Rows& rows, int firstBone) : _rows(rows), _firstBone(firstBone) {}

    Json Write(const Clip& clip, const std::vector<Bone>& bones) {
        Json samplers, channels;
        for (size_t bone = 0; bone < bones.size(); bone++) {
            std::vector<std::array<float, 3>> positions, scales;
            std::vector<std::array<float, 4>> rotations;
            // A frame holds one placement for each bone, in the order of `bones`.
            for (const auto& frame : clip.frames) {
                const Placement& placement = frame[bone];
                positions.push_back(Flipped(placement.position));
                scales.push_back({placement.scale.x, placement.scale.y, placement.scale.z});
                auto rotation = Flipped(placement.rotation);
                // A quaternion and its negative are the same rotation, but a blend between them
                // passes through nonsense. So each is put on the side of the one before: (0, 0, 0,
                // -1) after (0, 0, 0, 1) is negated.
                if (!rotations.empty()) {
                    float same = 0;
                    for (size_t i = 0; i < 4; i++) same += rotation[i] * rotations.back()[i];
                    if (same < 0) std::ranges::for_each(rotation, [](float& value) { value = -value; });
                }
                rotations.push_back(rotation);
            }
            auto write = [&](const auto& values, const char* path, const char* form, float tolerance, auto rest) {
                auto frames = NeededFrames(values, tolerance);
                bool resting = std::ranges::all_of(frames, [&](size_t frame) {
                    return std::ranges::equal(values[frame], rest,
                                              [&](float a, float b) { return std::abs(a - b) <= tolerance; });
                });
                // A node without a channel keeps its own placement, which WriteBones sets to the
                // rest pose. So a bone that does not leave it needs no keys.
                if (resting) return;
                std::decay_t<decltype(values)> kept;
                for (size_t frame : frames) kept.push_back(values[frame]);
                Json sampler, target, channel;
                sampler.Set("input", Times(frames));
                sampler.Set("output", _rows.Add(kept, Float, form));
                target.Set("node", _firstBone + static_cast<int>(bone));
                target.Set("path", path);
                channel.Set("sampler", samplers.Items().size());
                channel.Set("target", std::move(target));
                samplers.Add(std::move(sampler));
                channels.Add(std::move(channel));
            };
            write(positions, "translation", "VEC3", 0.001f, Flipped(bones[bone].rest.position));
            write(rotations, "rotation", "VEC4", 0.003f, Flipped(bones[bone].rest.rotation));
            // WriteBones gives its nodes no scale, which means 1 in glTF, so the comparison is
            // with 1 and not with the bone's rest.
            write(scales, "scale", "VEC3", 0.002f, std::array<float, 3>{1, 1, 1});
        }
        Json extras;
        // glTF itself cannot say whether a clip repeats.
        extras.Set("atEnd", clip.loops ? "Loop" : "Stop");
        Json written;
        written.Set("name", clip.name);
        written.Set("extras", std::move(extras));
        written.Set("samplers", std::move(samplers));
        written.Set("channels", std::move(channels));
        return written;
    }

private:
    // Many bones have their keys at the same times.
    int Times(const std::vector<size_t>& frames) {
        // The list of kept frames is the key. Clips share this map too, as frame 6 is the same
        // time in each of them. The 0 only holds the place until the rows are added.
        auto [found, isNew] = _times.try_emplace(frames, 0);
        if (isNew) {
            std::vector<std::array<float, 1>> times;
            for (size_t frame : frames) times.push_back({static_cast<float>(frame) / Clip::FramesPerSecond});
            found->second = _rows.Add(times, Float, "SCALAR", Rows::Bounded);
        }
        return found->second;
    }

    Rows& _rows;
    int _firstBone;
    std::map<std::vector<size_t>, int> _times;
};

// Writes the size, the four letters of the kind and the bytes. The size counts the filler, which
// is a space for JSON and 0 for binary data. It is copied as it lies in memory, so this relies on
// a little-endian machine, as the format is.
void AddChunk(std::string& file, std::string_view kind, std::string bytes, char filler) {
    bytes.resize((bytes.size() + 3) / 4 * 4, filler);
    auto size = static_cast<uint32_t>(bytes.size());
    file.append(reinterpret_cast<const char*>(&size), 4).append(kind).append(bytes);
}

// For a single use, as Write moves the collected JSON out. It refers to the model, which has to
// outlive it.
class GlbWriter {
public:
    explicit GlbWriter(const Model& model) : _model(model) {}

    std::string Write() {
        WriteMeshes();
        WriteBones();
        if (!_model.clips.empty()) WriteClips();
        Json asset, scene, buffer;
        asset.Set("version", "2.0");
        _file.Set("asset", std::move(asset));
        _file.Set("scene", 0);
        scene.Set("nodes", std::move(_topNodes));
        _file.Set("scenes", Json::List{std::move(scene)});
        _file.Set("nodes", std::move(_nodes));
        // Rounded up like the chunk itself, whose filler counts as part of the buffer.
        buffer.Set("byteLength", (_rows.Bytes().size() + 3) / 4 * 4);
        _file.Set("buffers", Json::List{std::move(buffer)});
        _file.Set("bufferViews", _rows.Views());
        _file.Set("accessors", _rows.Accessors());

        // The magic letters, version 2 and a length that is filled in below. The count of 12 is
        // needed because the text contains zeros, at which it would end otherwise.
        std::string bytes("glTF\2\0\0\0\0\0\0\0", 12);
        AddChunk(bytes, "JSON", _file.ToText(), ' ');
        AddChunk(bytes, std::string_view("BIN\0", 4), _rows.Bytes(), '\0');
        auto size = static_cast<uint32_t>(bytes.size());
        std::memcpy(&bytes[8], &size, 4);
        return bytes;
    }

private:
    // Each has a node of its own, before those of the bones.
    void WriteMeshes() {
        // Parts with the same mesh name become primitives of one mesh, each with its own material.
        OrderedMap<std::string, Json> surfaces;
        // Materials are told apart by name alone: the first part with a name decides how it looks.
        std::map<std::string, int> materialNumbers;
        Json materials, meshes;
        for (const Model::Part& part : _model.Parts()) {
            auto [material, isNew] = materialNumbers.try_emplace(part.material.name, materialNumbers.size());
            if (isNew) materials.Add(WriteMaterial(part.material));
            Json surface = WriteSolid(part.solid, !_model.bones.empty(), _model.takesBakedLight, _rows);
            surface.Set("material", material->second);
            surfaces.TryAdd(part.mesh, {});
            surfaces.At(part.mesh).Add(std::move(surface));
        }
        for (auto& [name, primitives] : surfaces) {
            Json mesh, node;
            node.Set("name", name);
            node.Set("mesh", meshes.Items().size());
            // The one skin that WriteBones adds, under the same condition.
            if (!_model.bones.empty()) node.Set("skin", 0);
            if (!_model.castsShadow) {
                Json extras;
                extras.Set("castsShadow", false);
                node.Set("extras", std::move(extras));
            }
            mesh.Set("name", name);
            mesh.Set("primitives", std::move(primitives));
            meshes.Add(std::move(mesh));
            // The count before adding is the number that the node is about to get.
            _topNodes.Add(_nodes.Items().size());
            _nodes.Add(std::move(node));
        }
        _file.Set("materials", std::move(materials));
        _file.Set("meshes", std::move(meshes));
    }

    void WriteBones() {
        const std::vector<Bone>& bones = _model.bones;
        if (bones.empty()) return;
        _firstBone = static_cast<int>(_nodes.Items().size());
        std::vector<Json::List> children(bones.size());
        std::vector<Matrix> places;
        std::vector<std::array<float, 16>> backs;
        Json joints, skin;
        for (size_t i = 0; i < bones.size(); i++) {
            const auto& [name, parent, rest] = bones[i];
            Json number = _firstBone + static_cast<int>(i);
            joints.Add(number);
            if (parent < 0)
                _topNodes.Add(std::move(number));
            else
                children[parent].push_back(std::move(number));
            Matrix place = Matrix::Placed(rest.position, rest.rotation, rest.scale);
            // From the bone's own space to that of the model. A parent has to come before its
            // children in the list, since its place is read here.
            places.push_back(parent < 0 ? place : places[parent] * place);
            // Mirroring on both sides and inverting can be swapped, so this is also the inverse of
            // the mirrored place.
            backs.push_back(Flipped(places.back().Inverse()));
        }
        // A second pass, because a node lists its children and these are only complete after the
        // first.
        for (size_t i = 0; i < bones.size(); i++) {
            auto position = Flipped(bones[i].rest.position);
            auto rotation = Flipped(bones[i].rest.rotation);
            Json node;
            node.Set("name", bones[i].name);
            node.Set("translation", Json::List(position.begin(), position.end()));
            node.Set("rotation", Json::List(rotation.begin(), rotation.end()));
            if (!children[i].empty()) node.Set("children", children[i]);
            _nodes.Add(std::move(node));
        }
        skin.Set("inverseBindMatrices", _rows.Add(backs, Float, "MAT4"));
        skin.Set("skeleton", _firstBone);
        // In the order of the bones, so the bone numbers in the vertices, which count from 0,
        // point straight into this list.
        skin.Set("joints", std::move(joints));
        _file.Set("skins", Json::List{std::move(skin)});
    }

    void WriteClips() {
        // Only after the meshes: vertex attributes that share a view need a stride, which Rows
        // does not write.
        _rows.Together();
        ClipWriter writer(_rows, _firstBone);
        Json animations;
        for (const Clip& clip : _model.clips) animations.Add(writer.Write(clip, _model.bones));
        _file.Set("animations", std::move(animations));
    }

    const Model& _model;
    Rows _rows;
    Json _file;
    Json _nodes;
    Json _topNodes;
    int _firstBone = 0;
};

}

std::string WriteGlb(const Model& model) {
    return GlbWriter(model).Write();
}

}
