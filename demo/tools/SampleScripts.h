#pragma once

#include <filesystem>
#include <stdexcept>
#include <string>

#include "client/combat/action/ActionDataConverter.h"
#include "client/core/util/ClientPathUtil.h"
#include "client/data/LoaderSet.h"
#include "client/data/RuntimeDataStreamTools.h"
#include "engine/base/Files.h"

namespace vanta {

// Converts all action scripts of the project into the files that the game reads from a content folder. False if one
// fails, which is logged.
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

// The same, and the tables as well: all that a start of the game needs. Throws if a table is corrupt.
inline bool ConvertContent(const std::string& content) {
    LoaderSet().Load(std::make_shared<RuntimeDataStreamTools>(content, eStreamEnv::clientTools),
                     eRunType::serializeJsonToBinary);
    return ConvertActionScripts(content);
}

// The same for a copy of the sample's content in `folder`, so that programs may run at once. Returns its path, and
// throws if it fails.
inline std::string ConvertCopy(const std::string& folder) {
    std::string content = folder + "/content";
    std::filesystem::copy("demo/content", content, std::filesystem::copy_options::recursive);
    if (!ConvertContent(content)) throw std::runtime_error("the sample's content cannot be converted");
    return content;
}

}
