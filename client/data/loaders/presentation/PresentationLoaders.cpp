/*
 * Builds the table of the loaders for presentation data: cameras, effects, icons, sounds, messages
 * and UI. Each entry ties a loader type to a JSON file name and a read type. The rows themselves
 * are taken in later, by each loader's own ReadStream.
 */
#include "client/data/loaders/AllLoaders.h"
#include "client/data/loaders/presentation/LoaderCameraSettingData.h"
#include "client/data/loaders/presentation/LoaderCinematicData.h"
#include "client/data/loaders/presentation/LoaderCombatFloatingData.h"
#include "client/data/loaders/presentation/LoaderCommonEffect.h"
#include "client/data/loaders/presentation/LoaderIconData.h"
#include "client/data/loaders/presentation/LoaderLocalization.h"
#include "client/data/loaders/presentation/LoaderPacketMessage.h"
#include "client/data/loaders/presentation/LoaderSoundData.h"
#include "client/data/loaders/presentation/LoaderSystemMessage.h"
#include "client/data/loaders/presentation/LoaderUIConfig.h"
#include "client/data/loaders/presentation/LoaderUiStatInfoData.h"

namespace vanta {

std::vector<LoaderKind> PresentationLoaders() {
    using enum eReadType;
    // The cinematics are the one entry read as `common`; the rest are `clientOnly`. An entry names
    // a single file even where its loader takes several record types: the one for SoundData.json
    // also asks for VoiceSoundData and SettingSoundData.
    return {
        DataLoader<LoaderCameraSettingData>("CameraSettingData.json", clientOnly),
        DataLoader<LoaderCinematicData>("CinematicData.json", common),
        DataLoader<LoaderCombatFloatingData>("CombatFloatingData.json", clientOnly),
        DataLoader<LoaderCommonEffect>("CommonEffectData.json", clientOnly),
        DataLoader<LoaderIconData>("IconData.json", clientOnly),
        DataLoader<LoaderLocalization>("Localization_Header.json", clientOnly),
        DataLoader<LoaderPacketMessage>("PacketMessageData.json", clientOnly),
        DataLoader<LoaderSoundData>("SoundData.json", clientOnly),
        DataLoader<LoaderSystemMessage>("SystemMessageData.json", clientOnly),
        DataLoader<LoaderUIConfig>("UIConfig.json", clientOnly),
        DataLoader<LoaderUiStatInfoData>("UiStatInfoData.json", clientOnly),
    };
}

}
