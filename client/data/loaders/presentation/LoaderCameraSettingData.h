#pragma once

#include <optional>
#include <string>

#include "client/data/BaseLoader.h"
#include "client/data/records/Camera.h"

namespace vanta {

// A `cameraId` is a zero-based index into the sheet of views; a `cameraSettingId` is one more.
class LoaderCameraSettingData : public BaseLoader {
public:
    Sheet<CameraSettingData> GetCameraSettingDatas() const { return _views; }
    Row<CameraSettingData> GetCameraSetting(int cameraId) const { return _views.At(cameraId); }
    uint32_t GetCameraLayerMask(int cameraId) const;

    // The addresses of what comes with a view: in the scene, and on the player's character.
    std::vector<std::string> GetEnvironmentObject(int cameraId, int zoneId) const;
    std::vector<std::string> GetCharacterObject(int cameraId, int zoneId, eCharacterClass characterClass) const;

    Row<CameraViewSetting> GetViewSettingData(int characterBaseId, int cameraSettingId) const;

private:
    void ReadStream() override;
    std::vector<std::string> Addresses(const std::vector<int32_t>& ids, int zoneId,
                                       std::optional<eCharacterClass> wearer) const;

    Sheet<CameraSettingData> _views;
    RowMap<int, CameraActiveObject> _objects;
    RowGroups<int, CameraViewSetting> _rigsByBody;
};

}
