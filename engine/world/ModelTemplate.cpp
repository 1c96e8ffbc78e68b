/*
 * Reads binary glTF models and turns them into scene objects, with a box to stand in for a missing
 * one. ReadModel parses the bytes into a Model, which a ModelTemplate keeps. Build fills that
 * model's materials with textures first, then makes one object per node, then the renderers, and
 * last the clip player. Meshes and materials are handed over from the kept Model, not made anew
 * for a build.
 */
#include "engine/base/DataError.h"
#include "engine/base/Files.h"
#include "engine/content/TemplateFormat.h"
#include "engine/graphics/Mesh.h"
#include "engine/graphics/Texture.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/object/Scene.h"
#include "engine/world/MeshRenderer.h"
#include "engine/world/Model.h"
#include "engine/world/SkinnedMesh.h"
#include "engine/world/SkinnedRenderer.h"

namespace engine {
namespace {

// Makes the objects of a model file: one for each of its nodes, below one that plays its clips.
class ModelTemplate final : public TemplateSource {
public:
    ModelTemplate(Model model, std::string_view name) : _model(std::move(model)), _name(name) {}

    void Build(ObjectRoots& roots, AssetLinks& links) override {
        // Asks for each texture before looking whether one is still awaited, so a single pass
        // requests them all. Nothing is created in `roots` until none is awaited, so no half-built
        // model is left there.
        for (auto& [material, address] : _model.textures) material->SetTexture("_BaseMap", links.Get<Texture>(address));
        if (links.Waiting()) return;
        Ref<SceneObject> root = roots.Create(_name);
        MakeNodes(root);
        if (_model.clips.empty()) return;
        Ref<ClipPlayer> player = root->Add<ClipPlayer>();
        player->SetDefaultClip(_model.clips.front());
        for (const Asset<AnimationClip>& clip : _model.clips) player->Add(clip);
    }

private:
    void MakeNodes(Ref<SceneObject> root) {
        std::vector<Ref<SceneObject>> objects;
        for (const Model::Node& node : _model.nodes) {
            // A parent must come before its children in the list: node 3 with parent 1 finds
            // objects[1] already made. A negative parent means directly below the root.
            Ref<SceneObject> object = SceneObject::Create(node.name, node.parent < 0 ? root : objects[node.parent]);
            object->SetLocalPosition(node.position);
            object->SetLocalRotation(node.rotation);
            object->SetLocalScale(node.scale);
            objects.push_back(object);
        }
        // Needs a pass of its own, because a skinned node may name bones that come after it in the
        // list.
        for (size_t i = 0; i < objects.size(); ++i) AddRenderer(_model.nodes[i], *objects[i], objects);
    }

    static void AddRenderer(const Model::Node& node, SceneObject& object,
                            const std::vector<Ref<SceneObject>>& objects) {
        if (node.mesh) {
            Ref<MeshRenderer> renderer = object.Add<MeshRenderer>();
            renderer->SetMesh(node.mesh);
            SetLook(*renderer, node);
        }
        if (node.skinnedMesh) {
            Ref<SkinnedRenderer> renderer = object.Add<SkinnedRenderer>();
            renderer->SetMesh(node.skinnedMesh);
            SetLook(*renderer, node);
            for (int bone : node.bones) renderer->bones.push_back(objects[bone]);
            // The first bone counts as the root, so a skinned node must list at least one.
            renderer->rootBone = renderer->bones.front();
        }
    }

    static void SetLook(Renderer& renderer, const Model::Node& node) {
        renderer.materials = node.materials;
        renderer.castsShadow = node.castsShadow;
    }

    Model _model;
    std::string _name;
};

std::unique_ptr<TemplateSource> ReadModel(std::string bytes, const std::string& address) {
    return std::make_unique<ModelTemplate>(Model::ReadGltf(bytes, address), AssetName(address));
}

// Takes the text ending only to fail with advice on what to export instead.
std::unique_ptr<TemplateSource> RefuseTextModel(std::string, const std::string&) {
    throw DataError("only binary glTF is read: export the model as .glb");
}

// An unmistakable box, as tall as a person.
void ShowMissingModel(SceneObject& object) {
    constexpr Vector3 Size{0.8f, 1.8f, 0.8f};
    // Lifts the box by half its height, so it stands on the object's origin, from 0 to 1.8.
    constexpr Vector3 Middle{0, Size.y / 2, 0};
    std::vector<Vertex> vertices;
    std::vector<uint32_t> indices;
    for (Vector3 turn : {Vector3{0, 0, 0}, {0, 90, 0}, {0, 180, 0}, {0, 270, 0}, {90, 0, 0}, {-90, 0, 0}}) {
        Quaternion side = Quaternion::Euler(turn);
        auto first = static_cast<uint32_t>(vertices.size());
        for (Vector2 corner : {Vector2{0, 0}, {0, 1}, {1, 1}, {1, 0}}) {
            // One unit square is turned to each of the six sides and only then stretched, so Size
            // counts along the box's own axes. Stretched first, the top would come out 1.8 deep
            // instead of 0.8.
            Vector3 place = Scale(side * Vector3{corner.x - 0.5f, corner.y - 0.5f, -0.5f}, Size) + Middle;
            vertices.push_back({place, side * Vector3{0, 0, -1}, corner, {}});
        }
        // Two triangles a side; the second side, with first = 4, gets 4, 5, 6 and 4, 6, 7.
        for (uint32_t corner : {0, 1, 2, 0, 2, 3}) indices.push_back(first + corner);
    }
    auto mesh = std::make_shared<Mesh>();
    mesh->SetVertices(vertices);
    mesh->SetIndices(indices);
    auto material = std::make_shared<Material>("World/Lit");
    material->SetTexture("_BaseMap", Texture::Placeholder());
    Ref<MeshRenderer> renderer = object.Add<MeshRenderer>();
    renderer->SetMesh(mesh);
    renderer->materials = {material};
}

const TemplateFormat models(".glb", &ReadModel, &ShowMissingModel);
const TemplateFormat textModels(".gltf", &RefuseTextModel, &ShowMissingModel);

}
}
