/*
 * Keeps a short list of marked ids in step with one device entry for each account. Load has to
 * come before Set, and again after a change of account, because Set overwrites the whole entry
 * with the ids in memory.
 */
#include "client/ui/BookmarkList.h"

#include "client/core/Client.h"
#include "client/core/PopupParam.h"
#include "client/core/util/DevicePrefs.h"
#include "client/ui/UIManager.h"
#include "engine/base/Format.h"
#include "engine/base/Lists.h"
#include "engine/base/Parse.h"
#include "engine/base/Strings.h"

namespace vanta {

std::string BookmarkList::KeyOf(std::string_view name) {
    return Format("{0}_{1}", Client::Account().UID(), name);
}

bool BookmarkList::Has(int id) const {
    return Contains(_ids, id);
}

void BookmarkList::Load(const std::function<bool(int)>& exists) {
    _ids.clear();
    std::string stored = DevicePrefs::GetString(KeyOf(_name));
    // The parts are views into stored, which must outlive the loop. Text that is no number is
    // skipped, and a repeated id is added once.
    for (std::string_view part : Split(stored, std::string_view(&_separator, 1))) {
        std::optional<int> id = Parse<int>(part);
        if (id && exists(*id)) AddOnce(_ids, *id);
    }
}

bool BookmarkList::Set(int id, bool isMarked) {
    // An id that is already marked passes even when the list is full.
    if (isMarked && !Has(id) && std::ssize(_ids) >= MaxCount) {
        UIManager::Instance().ShowPopup(
            PopupOKParam::Localized(_title, "SystemMessage_323", "UI_Btn_Confirm", nullptr));
        return false;
    }
    if (isMarked) AddOnce(_ids, id);
    if (!isMarked) std::erase(_ids, id);
    std::string stored;
    // Each id is followed by the separator: 3 and 7 with a comma give "3,7,".
    for (int each : _ids) stored += Format("{0}", each) + _separator;
    DevicePrefs::SetString(KeyOf(_name), stored);
    return true;
}

}
