#pragma once

#include <string>
#include <vector>

#include "engine/content/Asset.h"
#include "engine/world/CameraView.h"

namespace engine {

// How a camera shakes: the sum of some waves. It is read from a text file with a line for each:
//
//     - position=-0.3,0,0 frequency=3
//     - rotation=0,0,2 frequency=5
struct NoiseProfile {
    struct Wave {
        // In the view's own axes; the angles as those of Quaternion::Euler.
        Vector3 position;
        Vector3 rotation;
        // In swings a second.
        float frequency = 1;
    };

    std::vector<Wave> waves;

    static constexpr bool DecodesAtOnce = true;
    static Asset<NoiseProfile> Decode(std::string text, const std::string& address);
};

// Shakes the CameraView on its object, while that leads a CameraDriver.
class CameraNoise : public Component {
public:
    // Without a profile nothing shakes.
    void Shake(Asset<NoiseProfile> profile, float amplitude, float frequency);
    // Both multiply what the profile has. A shake begins at once, and fades out.
    void SetGains(float amplitude, float frequency);
    float Amplitude() const { return _amplitude; }

    // The pose as it is shaken in this frame.
    CameraView::Pose Applied(CameraView::Pose pose) const;

protected:
    void OnFrame() override;
    void OnDisabled() override { _strength = 0; }

private:
    Asset<NoiseProfile> _profile;
    float _amplitude = 0;
    float _frequency = 0;
    // Follows the amplitude: up at once, down slowly.
    float _strength = 0;
    // In the waves, in seconds; the frequency speeds it up.
    float _time = 0;
};

}
