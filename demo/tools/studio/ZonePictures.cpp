/*
 * Loads a zone around one place and takes smooth pictures of it. EnterZone comes first: it loads
 * tables and scene, then steps the run until the streaming has ended, so that the scenery stands
 * before a camera draws. Photograph draws larger than asked and averages.
 */
#include "demo/tools/studio/ZonePictures.h"

#include "client/core/util/Ground.h"
#include "client/core/util/ServerTime.h"
#include "client/zone/streaming/ZoneStreaming.h"
#include "demo/tools/SampleGame.h"
#include "engine/content/Content.h"
#include "engine/graphics/GraphicsDevice.h"
#include "engine/graphics/RenderTexture.h"

namespace vanta {

void EnterZone(SteppedRun& run, std::string_view scene, Vector3 place, float hour) {
    LoadSampleTables();
    TroskUtil::SetServerTime(DateTime::Now());
    Content::Instance().LoadScene(scene).Wait();
    ZoneStreaming& streaming = ZoneStreaming::Instance();
    streaming.SetStreamRadius(90);
    streaming.Init();
    RoutineHandle stream = streaming.StartStream(place);
    run.RunUntil([&] { return !stream.Running(); });
    // A zone without days keeps its own light, and the hour is ignored.
    if (!streaming.dayNight) return;
    streaming.DebugTime(hour);
    streaming.dayNight->ApplyImmediatley();
}

Vector3 InWorld(Vector3 place) {
    return place + Vector3{0, TroskUtil::GetGround({place.x, 0, place.z}).position.y, 0};
}

Picture Photograph(Camera& camera, int width, int height) {
    // Each pixel is the mean of so many on both axes.
    constexpr int Fine = 2;
    camera.target = std::make_shared<RenderTexture>(width * Fine, height * Fine);
    camera.Draw();
    Picture fine = GraphicsDevice::Instance().Read(*camera.target), picture(width, height);
    for (int i = 0; i < width * height; ++i) {
        int x = i % width, y = i / width;
        Color mean;
        for (int k = 0; k < Fine * Fine; ++k) {
            // A running mean: weights of 1, 1/2, 1/3 and 1/4 give all four samples an equal share.
            mean = Lerp(mean, fine.At(x * Fine + k % Fine, y * Fine + k / Fine), 1 / static_cast<float>(k + 1));
        }
        // Whatever alpha the drawing left, the photograph is opaque.
        mean.a = 1;
        picture.At(x, y) = mean;
    }
    return picture;
}

}
