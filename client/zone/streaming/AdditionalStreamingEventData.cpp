/*
 * Ties an object of a zone to a visible change: hiding a roof, or fading the colours of its
 * clouds. Creation and destruction are reported to ZoneManager. Check and Excute are separate, so
 * Excute does not ask whether the condition holds. Cloud colours pass through two members, which
 * tweens move and ShowCloudColors copies to the renderer's overrides.
 */
#include "client/zone/streaming/AdditionalStreamingEventData.h"

#include "client/data/records/Zone.h"
#include "client/player/ZonePlayer.h"
#include "client/startup/scenes/SceneLoader.h"
#include "client/zone/ZoneManager.h"
#include "client/zone/streaming/CineParam.h"
#include "engine/motion/Tween.h"
#include "engine/object/SceneObject.h"

namespace vanta {

REGISTER_KIND(AdditionalStreamingEventData);

namespace {

constexpr float CloudFadeSeconds = 5;
constexpr int AreaOfGuildHouse = 1;
// Those of clouds that nothing has changed.
const Color PlainPeak = Color::FromBytes(137, 151, 152, 0);
const Color PlainValley = Color::FromBytes(102, 109, 119, 0);

}

bool AdditionalStreamingEventData::Check() const {
    Row<ZoneSettingData> zone = SceneLoader::Instance().loadZoneSettingData();
    // Conditions other than GuildHouseInOut give false here, as does a zone without settings.
    return eventCondition == SEventCondition::GuildHouseInOut && zone && zone->ZoneType == eZoneType::GuildPlace;
}

void AdditionalStreamingEventData::Excute() {
    if (eventExcute == SEventExcuteType::HideHouseRoof) HideHouseRoof();
    if (eventExcute == SEventExcuteType::ChangeCloud) ChangeCloud();
}

void AdditionalStreamingEventData::OnCreated() {
    // Found before the report, since IsVaild depends on it.
    _render = Object().Find<Renderer>(Search::WithInactive);
    ZoneManager::OnStreamingObjectEvent(*this, false);
}

void AdditionalStreamingEventData::OnDestroyed() {
    ZoneManager::OnStreamingObjectEvent(*this, true);
}

void AdditionalStreamingEventData::HideHouseRoof() {
    ZonePlayer* player = ZonePlayer::Existing();
    Row<AreaSettingData> area = player ? player->GetAreaSettingData() : nullptr;
    // The roof is set to fit the area, not toggled, so a repeated call changes nothing: area 1
    // hides it, area 2 shows it.
    if (eventComponent && area) eventComponent->SetActive(area->AreaId != AreaOfGuildHouse);
}

void AdditionalStreamingEventData::ChangeCloud() {
    Ref<CineParam_Cloud> changed = eventComponent ? eventComponent->Get<CineParam_Cloud>() : nullptr;
    if (!changed || !_render) return;
    // Without overrides the clouds look plain, so the fade has to start there. Otherwise the
    // members still hold the colours last shown.
    if (_render->overrides.Empty()) {
        _peak = PlainPeak;
        _valley = PlainValley;
    }
    _isCloudChanged = !_isCloudChanged;
    Ref<AdditionalStreamingEventData> self = this;
    Tween::To<&AdditionalStreamingEventData::_peak>(self, _isCloudChanged ? changed->colorDest : PlainPeak,
                                                    CloudFadeSeconds);
    Tween::To<&AdditionalStreamingEventData::_valley>(self, _isCloudChanged ? changed->colorDest1 : PlainValley,
                                                      CloudFadeSeconds)
        .EachFrame([this] { ShowCloudColors(); })
        .Then([this] {
            // Back at the plain colours the overrides can go, which also makes the next change
            // start from plain again.
            if (_render && !_isCloudChanged) _render->overrides.Clear();
        });
}

void AdditionalStreamingEventData::ShowCloudColors() {
    if (!_render) return;
    _render->overrides.SetColor("_ColorPeak", _peak);
    _render->overrides.SetColor("_ColorValley", _valley);
}

}
