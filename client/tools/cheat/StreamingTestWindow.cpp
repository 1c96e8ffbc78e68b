/*
 * Loads the data tables in a routine and lists the zones' scene names as buttons in a scrolling
 * list. Drawing is subscribed in OnEnabled, before OnStarted begins loading, so Draw has to cope
 * with tables that are still empty.
 */
#include "client/tools/cheat/StreamingTestWindow.h"

#include <memory>

#include "client/core/RuntimeDataStream.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/zone/LoaderZoneSettingData.h"
#include "engine/base/PreloadedTexts.h"
#include "engine/device/Device.h"
#include "engine/gui/Gui.h"

namespace vanta {

REGISTER_KIND(StreamingTestWindow);

void StreamingTestWindow::OnEnabled() {
    _drawing = Gui::Draw([this] { Draw(); });
}

Routine StreamingTestWindow::LoadTables() {
    // Lives in the routine's frame, so the scope spans the wait for Preload and the Load that
    // follows.
    PreloadedTexts::Scope preloaded;
    DataManager& tables = DataManager::Instance();
    tables.Init(std::make_shared<RuntimeDataStream>(), nullptr, true);
    co_await tables.Preload(eRunType::loadJson);
    tables.Load(eRunType::loadJson);
}

void StreamingTestWindow::Draw() {
    Sheet<ZoneSettingData> zones = DataManager::Get<LoaderZoneSettingData>().GetZoneSettingDataList();
    // Nothing is listed until the zone table has rows.
    if (zones.Size() == 0) return;
    Gui::Overlay overlay;
    Gui::Scroll list("zones", {}, _scrolled);
    for (const ZoneSettingData& zone : zones) {
        // The zone's id tells the buttons apart even where two zones share a scene name.
        Gui::Id id(zone.Id);
        Gui::Button(zone.SceneName.Value());
    }
}

}
