#pragma once

#include <string>

#include "client/combat/action/ActionDataConverter.h"
#include "client/core/util/ClientPathUtil.h"
#include "engine/base/Files.h"

namespace vanta {

// Converts all action scripts of the project into the files that the game reads from a content folder. False if one
// fails, which the log tells.
inline bool ConvertActionScripts(const std::string& content) {
    ClientDataFactoryAction_XML sources;
    ActionDataConverter converter(sources);
    std::vector<std::string> files = Files::ListAll(ClientPathUtil::ProjectPath() + "../Table/XML/ActionScript");
    bool isComplete = !files.empty() && Files::CreateFolder(content + "/data/actiondata");
    for (const std::string& file : files) {
        std::string name = DataFactorySharedBase::GetFileName(file);
        std::string target = content + "/" + ClientPathUtil::GetReleasePath_Action(name);
        isComplete &= converter.Load(name) && converter.SaveToBin(target);
    }
    return isComplete;
}

}
