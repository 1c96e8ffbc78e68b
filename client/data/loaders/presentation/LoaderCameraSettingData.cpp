/*
 * Answers camera lookups from three sheets that ReadStream takes in: the views, the objects that
 * views name by id, and the settings per character body. Both object getters find the view first
 * and hand its list of ids to Addresses, which filters them and turns them into prefab paths.
 * Without a view, the mask is 0 and the lists are empty.
 */
#include "client/data/loaders/presentation/LoaderCameraSettingData.h"

#include "engine/base/Layers.h"
#include "engine/base/Lists.h"

namespace vanta {

uint32_t LoaderCameraSettingData::GetCameraLayerMask(int cameraId) const {
    Row<CameraSettingData> view = _views.At(cameraId);
    return view ? Layers::MaskOf(view->RenderLayer) : 0;
}

std::vector<std::string> LoaderCameraSettingData::GetEnvironmentObject(int cameraId, int zoneId) const {
    Row<CameraSettingData> view = _views.At(cameraId);
    return view ? Addresses(view->activeObjectEnvironment, zoneId, std::nullopt) : std::vector<std::string>();
}

std::vector<std::string> LoaderCameraSettingData::GetCharacterObject(int cameraId, int zoneId,
                                                                     eCharacterClass characterClass) const {
    Row<CameraSettingData> view = _views.At(cameraId);
    return view ? Addresses(view->activeObjectCharacter, zoneId, characterClass) : std::vector<std::string>();
}

Row<CameraViewSetting> LoaderCameraSettingData::GetViewSettingData(int characterBaseId, int cameraSettingId) const {
    return FindRow(_rigsByBody[characterBaseId], &CameraViewSetting::CameraSettingId, cameraSettingId);
}

void LoaderCameraSettingData::ReadStream() {
    _views = GetDataObjects<CameraSettingData>();
    _objects = KeyRows(GetDataObjects<CameraActiveObject>(), &CameraActiveObject::Id);
    Sheet<CameraViewSetting> rigs = GetDataObjects<CameraViewSetting>();
    // Grouping by body lets many rows share a key, so it cannot reveal a repeated Id; that is
    // tested on its own.
    RequireUnique(rigs, &CameraViewSetting::Id);
    _rigsByBody = GroupRows(rigs, &CameraViewSetting::CharacterBaseId);
}

std::vector<std::string> LoaderCameraSettingData::Addresses(const std::vector<int32_t>& ids, int zoneId,
                                                            std::optional<eCharacterClass> wearer) const {
    std::vector<std::string> addresses;
    for (int id : ids) {
        Row<CameraActiveObject> object = _objects[id];
        if (!object || !Contains(object->ZoneId, zoneId)) continue;
        // Without a wearer the class is not tested at all. With one, an object of class None suits
        // everybody, and any other must match exactly.
        if (wearer && object->CharacterType != eCharacterClass::None && object->CharacterType != *wearer) continue;
        addresses.push_back(object->FilePath.Value() + ".prefab");
    }
    return addresses;
}

}
