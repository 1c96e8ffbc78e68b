#include "demo/tools/art/Animate.h"
#include "demo/tools/art/Bending.h"
#include "demo/tools/art/Clay.h"
#include "demo/tools/art/Monsters.h"
#include "demo/tools/art/Palette.h"

namespace engine::art {

using namespace palette;

namespace {

// The legs of the right side are followed at once by those of the left.
enum HorseBone {
    HorseRoot,
    HorseHips,
    HorseSpine,
    HorseChest,
    HorseNeck,
    HorseHead,
    HorseEffect,
    HorseSaddle,
    HorseTail,
    HorseTailEnd,
    HorseEar,
    HorseForeLeg = HorseEar + 2,
    HorseForeShin = HorseForeLeg + 2,
    HorseForeHoof = HorseForeShin + 2,
    HorseHindLeg = HorseForeHoof + 2,
    HorseHindShin = HorseHindLeg + 2,
    HorseHindHoof = HorseHindShin + 2,
    HorseBoneCount = HorseHindHoof + 2
};

struct HorsePose {
    Vector3 body;
    float pitch = 0;
    float neck = 0;
    float head = 0;
    float look = 0;
    float ears = 0;
    float tail = 0;
    float wag = 0;
    // Fore right, fore left, hind right, hind left: from where they stand.
    std::array<Vector3, 4> hooves;
};

class Horse : Skeleton {
public:
    Horse() : Skeleton(HorseBoneCount) {
        Set(HorseRoot, "Root", -1, {});
        Set(HorseHips, "Bip001", HorseRoot, {0, 0.98f, -0.45f});
        Set(HorseSpine, "Bip001 Spine", HorseHips, {0, 0.98f, 0});
        Set(HorseChest, "Chest", HorseSpine, {0, 0.97f, 0.32f});
        Set(HorseNeck, "Bip001 Neck", HorseChest, {0, 1.12f, 0.5f});
        Set(HorseHead, "Bip001 Head", HorseNeck, {0, 1.6f, 0.78f});
        Set(HorseEffect, "Effect_Head", HorseHead, {0, 2.05f, 0.8f});
        // Where a rider's feet would be if they stood.
        Set(HorseSaddle, "Saddle", HorseSpine, {0, 0.66f, 0.02f});
        Set(HorseTail, "Tail1", HorseHips, {0, 1.1f, -0.68f});
        Set(HorseTailEnd, "Tail2", HorseTail, {0, 0.82f, -0.84f});
        for (int side : {0, 1}) {
            float x = side ? -1.0f : 1.0f;
            Set(HorseEar + side, side ? "Ear_L" : "Ear_R", HorseHead, {x * 0.07f, 1.74f, 0.74f});
            Set(HorseForeLeg + side, side ? "ForeLeg_L" : "ForeLeg_R", HorseChest, {x * 0.15f, 0.84f, 0.4f});
            Set(HorseForeShin + side, side ? "ForeShin_L" : "ForeShin_R", HorseForeLeg + side,
                {x * 0.15f, 0.46f, 0.42f});
            Set(HorseForeHoof + side, side ? "ForeHoof_L" : "ForeHoof_R", HorseForeShin + side,
                {x * 0.15f, 0.1f, 0.4f});
            Set(HorseHindLeg + side, side ? "HindLeg_L" : "HindLeg_R", HorseHips, {x * 0.15f, 0.86f, -0.5f});
            Set(HorseHindShin + side, side ? "HindShin_L" : "HindShin_R", HorseHindLeg + side,
                {x * 0.16f, 0.5f, -0.58f});
            Set(HorseHindHoof + side, side ? "HindHoof_L" : "HindHoof_R", HorseHindShin + side,
                {x * 0.16f, 0.1f, -0.54f});
        }
    }

    Model Make() const {
        Model model("Horse");
        model.bones = bones;
        model.Add("body", {"fur"}, Body());
        model.Add("body", {"fur"}, Harness());
        model.Shade(0.3f, 0.45f);
        model.clips = Motions();
        return model;
    }

private:
    static constexpr Color Coat = Rgb(0x9A5E38);
    static constexpr Color Dark = Rgb(0x4A2C20);
    static constexpr Color Pale = Rgb(0xF2E4CC);

    Solid Body() const {
        Clay clay(0.03f);
        clay.On(HorseHips, Coat).Add(Ball(at[HorseHips] + Vector3{0, 0, -0.02f}, {0.25f, 0.27f, 0.3f}));
        clay.On(HorseSpine, Coat).Add(Ball(at[HorseSpine], {0.235f, 0.25f, 0.4f}), 0.1f);
        clay.On(HorseChest, Coat).Add(Ball(at[HorseChest] + Vector3{0, 0.01f, 0.04f}, {0.235f, 0.28f, 0.26f}), 0.1f);
        clay.On(HorseNeck, Coat).Add(Limb({0, 1.08f, 0.46f}, 0.19f, {0, 1.52f, 0.72f}, 0.115f), 0.1f);
        clay.On(HorseHead, Coat).Add(Ball({0, 1.62f, 0.8f}, {0.125f, 0.135f, 0.145f}), 0.05f);
        clay.On(HorseHead, Coat).Add(Limb({0, 1.58f, 0.86f}, 0.105f, {0, 1.43f, 1.05f}, 0.08f), 0.06f);
        clay.On(HorseHead, Pale).Add(Ball({0, 1.415f, 1.075f}, {0.085f, 0.078f, 0.085f}), 0.04f);
        clay.On(HorseHead, Pale).Add(Limb({0, 1.7f, 0.91f}, 0.03f, {0, 1.49f, 1.1f}, 0.035f), 0.03f);
        // The mane, a forelock and the tail.
        clay.On(HorseNeck, Dark).Add(Limb({0, 1.25f, 0.2f}, 0.045f, {0, 1.67f, 0.51f}, 0.07f), 0.01f);
        clay.On(HorseHead, Dark).Add(Limb({0, 1.67f, 0.51f}, 0.07f, {0, 1.82f, 0.74f}, 0.055f), 0.01f);
        clay.On(HorseHead, Dark).Add(Limb({0, 1.82f, 0.74f}, 0.055f, {0.015f, 1.72f, 0.97f}, 0.022f), 0.01f);
        clay.On(HorseTail, Dark).Add(Limb({0, 1.1f, -0.66f}, 0.05f, at[HorseTailEnd], 0.095f), 0.04f);
        clay.On(HorseTailEnd, Dark).Add(Limb(at[HorseTailEnd], 0.095f, {0, 0.42f, -0.86f}, 0.025f), 0.05f);
        for (int side : {0, 1}) {
            float x = side ? -1.0f : 1.0f;
            clay.On(HorseEar + side, Coat)
                .Add(Limb({x * 0.09f, 1.72f, 0.76f}, 0.05f, {x * 0.145f, 1.97f, 0.77f}, 0.008f), 0.015f);
            auto leg = [&](int upper, int shin, int hoof, float thick) {
                clay.On(upper + side, Coat)
                    .Add(Limb(at[upper + side], thick, at[shin + side] + Vector3{0, 0.02f, 0}, 0.066f), 0.06f);
                clay.On(shin + side, Coat)
                    .Add(Limb(at[shin + side], 0.063f, at[hoof + side] + Vector3{0, 0.12f, 0}, 0.046f), 0.03f);
                clay.On(hoof + side, Pale)
                    .Add(Limb(at[hoof + side] + Vector3{0, 0.11f, 0}, 0.062f, at[hoof + side], 0.075f), 0.03f);
                clay.On(hoof + side, Ink)
                    .Add(Slab(at[hoof + side] + Vector3{0, -0.06f, 0.01f}, {0.075f, 0.04f, 0.085f}, 0.025f), 0.008f);
            };
            leg(HorseForeLeg, HorseForeShin, HorseForeHoof, 0.1f);
            leg(HorseHindLeg, HorseHindShin, HorseHindHoof, 0.14f);
        }
        Solid solid = clay.Mesh(0.055f);
        for (float x : {-1.0f, 1.0f}) {
            Vector3 eye{x * 0.3f, 1.64f, 0.98f}, out{x, 0.05f, 0.55f};
            solid.Add(clay.Patch(eye, out, {0.046f, 0.05f}, Ink, 0.003f));
            solid.Add(clay.Patch(eye + Vector3{0, 0.018f, 0.014f}, out, {0.015f, 0.016f}, White, 0.006f));
            solid.Add(clay.Patch({x * 0.045f, 1.43f, 1.3f}, {x * 0.2f, 0, 1}, {0.011f, 0.017f}, Dark, 0.003f));
        }
        return solid;
    }

    // The saddle with its blanket and stirrups, and the bridle.
    Solid Harness() const {
        Clay saddle(0.012f);
        saddle.On(HorseSpine, DeepBlue).Add(Ball({0, 0.99f, 0.01f}, {0.262f, 0.268f, 0.34f}));
        saddle.Cut(Behind({0, 0.9f, 0}, {0, 1, 0}), 0.01f);
        saddle.Cut(Behind({0, 0, -0.26f}, {0, 0, 1}), 0.01f);
        saddle.Cut(Behind({0, 0, 0.28f}, {0, 0, -1}), 0.01f);
        saddle.On(HorseSpine, Leather).Add(Ball({0, 1.19f, 0.01f}, {0.17f, 0.075f, 0.22f}), 0.015f);
        saddle.Add(Limb({-0.12f, 1.27f, -0.2f}, 0.035f, {0.12f, 1.27f, -0.2f}, 0.035f), 0.05f);
        saddle.On(HorseSpine, Gold).Add(Limb({0, 1.24f, 0.2f}, 0.03f, {0, 1.32f, 0.22f}, 0.034f), 0.02f);
        Solid solid = saddle.Mesh(0.05f);
        auto strap = [&](const std::vector<Vector3>& way, int bone, Color color, float thick) {
            for (size_t i = 1; i < way.size(); i++) {
                std::vector<Hoop> ends{{way[i - 1], {thick, thick}, color}, {way[i], {thick, thick}, color}};
                solid.Add(Tube(ends, 6, {1, 0, 0}).Bind(bone));
            }
        };
        for (float x : {-1.0f, 1.0f}) {
            strap({{x * 0.25f, 1.02f, 0.06f}, {x * 0.285f, 0.78f, 0.07f}}, HorseSpine, DarkLeather, 0.012f);
            strap({{x * 0.285f, 0.78f, 0.07f},
                   {x * 0.285f, 0.7f, 0.13f},
                   {x * 0.285f, 0.7f, 0.01f},
                   {x * 0.285f, 0.78f, 0.07f}},
                  HorseSpine, Steel, 0.012f);
            // Cheek strap, nose band and reins.
            strap({{x * 0.12f, 1.7f, 0.77f}, {x * 0.112f, 1.5f, 0.98f}}, HorseHead, DarkLeather, 0.013f);
            strap({{x * 0.112f, 1.5f, 0.98f}, {0, 1.57f, 1.07f}}, HorseHead, DarkLeather, 0.013f);
            strap({{x * 0.112f, 1.5f, 0.98f}, {x * 0.17f, 1.36f, 0.68f}}, HorseHead, DarkLeather, 0.01f);
            strap({{x * 0.17f, 1.36f, 0.68f}, {x * 0.04f, 1.36f, 0.26f}}, HorseNeck, DarkLeather, 0.01f);
        }
        return solid;
    }

    std::vector<Placement> Take(const HorsePose& pose) const {
        Bending body(*this);
        auto pitch = [](float degrees) { return Quaternion::About({1, 0, 0}, degrees); };
        Quaternion hips = pitch(pose.pitch), neck = hips * pitch(pose.neck);
        Quaternion head = neck * Quaternion::Euler({pose.head, pose.look, 0});
        body.Turn(HorseRoot, {});
        body.Turn(HorseHips, hips, pose.body);
        for (int bone : {int{HorseSpine}, int{HorseChest}}) body.Turn(bone, hips);
        body.Turn(HorseNeck, neck * Quaternion::About({0, 1, 0}, pose.look * 0.5f));
        body.Turn(HorseHead, head);
        body.Follow(HorseEffect);
        body.Follow(HorseSaddle);
        body.Turn(HorseTail, hips * Quaternion::Euler({pose.tail, 0, pose.wag}));
        body.Turn(HorseTailEnd, hips * Quaternion::Euler({pose.tail * 1.7f, 0, pose.wag * 2}));
        for (int i = 0; i < 4; i++) {
            bool fore = i < 2;
            int side = i % 2, upper = (fore ? HorseForeLeg : HorseHindLeg) + side;
            int shin = (fore ? HorseForeShin : HorseHindShin) + side,
                hoof = (fore ? HorseForeHoof : HorseHindHoof) + side;
            // Knees bend forward, hocks back.
            Vector3 pole{0, 0, fore ? 1.0f : -1.0f};
            body.Reach(upper, shin, hoof, at[hoof] + pose.hooves[i], hips * pole, pole);
            body.Turn(hoof, pitch(std::clamp(pose.hooves[i].y * 190, 0.0f, 70.0f)));
            if (fore) body.Turn(HorseEar + side, head * pitch(-pose.ears));
        }
        return body.Placements();
    }

    std::vector<Clip> Motions() const {
        auto play = [&](const char* name, float length, const std::function<HorsePose(float)>& poseAt) {
            return Animate(name, length, bones, [&](float t, std::vector<Placement>& body) { body = Take(poseAt(t)); });
        };
        return {
            play("WAIT", 4.8f,
                 [](float t) {
                     float breath = std::sin(t * 6 * Pi), nod = Bump(t, 0.5f, 0.56f, 0.7f);
                     HorsePose pose;
                     pose.body = {0, 0.006f * breath, 0};
                     pose.neck = 2 * breath + 10 * nod;
                     pose.head = 8 * Bump(t, 0.53f, 0.6f, 0.7f);
                     pose.look = 14 * Bump(t, 0.12f, 0.2f, 0.4f);
                     pose.ears = 14 * (Bump(t, 0.3f, 0.32f, 0.36f) + Bump(t, 0.78f, 0.8f, 0.84f));
                     pose.wag = 14 * std::sin(t * 4 * Pi);
                     // It paws the ground.
                     pose.hooves[0] = Vector3{0, 0.09f, 0.1f} * (Bump(t, 0.8f, 0.84f, 0.9f));
                     return pose;
                 }),
            // A gallop: the hind legs land first, then the fore legs, and for a moment none.
            play("RUN", 0.56f,
                 [](float t) {
                     constexpr float Grounded = 0.34f, Stride = 0.95f;
                     const std::array<float, 4> starts{0.42f, 0.28f, 0, 0.86f};
                     HorsePose pose;
                     for (size_t i = 0; i < 4; i++) {
                         float own = t + starts[i] - std::floor(t + starts[i]);
                         float air = own < Grounded ? 0 : (own - Grounded) / (1 - Grounded);
                         float along = own < Grounded ? 0.5f - own / Grounded : 0.5f - (1 + std::cos(air * Pi)) / 2;
                         pose.hooves[i] = {0, 0.3f * std::sin(air * Pi), Stride * along};
                     }
                     float wave = std::sin(t * 2 * Pi), late = std::sin((t - 0.15f) * 2 * Pi);
                     pose.body = {0, 0.05f * wave - 0.03f, 0};
                     pose.pitch = 5 * late;
                     pose.neck = 16 - 10 * late;
                     pose.head = -6 + 4 * wave;
                     pose.ears = 24;
                     pose.tail = -46 + 10 * wave;
                     return pose;
                 }),
        };
    }
};

}

Model MakeHorse() {
    return Horse().Make();
}

}
