/*
 * Holds sounds and voices by Id, in separate maps, so the same number can name one of each. The
 * setting sounds are grouped by type instead, since several rows may share one, and are picked by
 * their position in the group.
 */
#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Sound.h"

namespace vanta {

class LoaderSoundData : public BaseLoader {
public:
    Row<SoundData> GetSoundData(int id) const { return _sounds[id]; }
    Row<VoiceSoundData> GetVoiceSoundData(int id) const { return _voices[id]; }
    // `index` counts the rows of that type from 0, whatever their Order.
    Row<SettingSoundData> GetSoundSettingData(eSettingType type, int index) const {
        return RowAt(_alarms[type], index);
    }

private:
    void ReadStream() override {
        _sounds = KeyRows(GetDataObjects<SoundData>(), &SoundData::Id);
        _voices = KeyRows(GetDataObjects<VoiceSoundData>(), &VoiceSoundData::Id);
        _alarms = GroupRows(GetDataObjects<SettingSoundData>(), &SettingSoundData::SettingType);
    }

    RowMap<int, SoundData> _sounds;
    RowMap<int, VoiceSoundData> _voices;
    RowGroups<eSettingType, SettingSoundData> _alarms;
};

}
