/*
 * Loads a character's action script from XML when it is first asked for and keeps it by name, so
 * later calls get the same pointer.
 */
#include "demo/server/Scripts.h"

#include <map>
#include <string>

#include "client/combat/action/DataFactoryAction.h"
#include "engine/base/Format.h"

namespace vanta::demo {

const ActionData* ScriptOf(const CharacterBase& body) {
    static std::map<std::string, ActionScript, std::less<>> scripts;
    std::string_view name = body.ActionScript.Value();
    if (name.empty()) return nullptr;
    auto found = scripts.find(name);
    if (found != scripts.end()) return found->second.get();
    DataFactoryAction_XML sources;
    sources.IsServer = true;
    // The folder is the name up to its first underscore: Wolf_Grey is read from
    // Wolf/Wolf_Grey.XML. Without an underscore it is the whole name.
    std::string file = Format("demo/Table/XML/ActionScript/{0}/{1}.XML", name.substr(0, name.find('_')), name);
    // A null result is stored as well, so a failed load is not repeated.
    return scripts.emplace(name, sources.LoadWithFullPath(file)).first->second.get();
}

}
