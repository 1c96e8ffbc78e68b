/*
 * Turns a script name into a parsed, shared and read-only action script. Each factory supplies a
 * path through GetFilePath; the bytes then come from the disk or, for the game's own factory, from
 * the content, and LoadData parses them as binary or XML. IsServer is read when a load starts, so
 * it must be set before that. Callers must expect null.
 */
#include "client/combat/action/DataFactoryAction.h"

#include "client/combat/action/ActionData.h"
#include "client/core/util/ClientPathUtil.h"
#include "client/data/DataManager.h"
#include "engine/base/ByteReader.h"
#include "engine/base/Files.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Strings.h"
#include "engine/base/Xml.h"
#include "engine/content/Content.h"

namespace vanta {
namespace {

// On the disk, with a slash at its end.
std::string TablesFolder() {
    // Without a stream the result is empty, and paths built on it become relative to the working
    // directory.
    const std::shared_ptr<IDataStream>& stream = DataManager::Instance().GetStream();
    return stream ? stream->DiskPath(stream->JSONPathRoot()) : std::string();
}

}

// Undoes the suffix of the binary files, so a script has the same name in either form.
std::string DataFactorySharedBase::GetFileName(std::string_view path) {
    return ReplaceAll(AssetName(path), "_Binary", "");
}

ActionScript DataFactorySharedBase::Load(std::string_view fileName) const {
    return LoadFile(GetFilePath(fileName), fileName);
}

// This reads from the disk in every factory, even the one that otherwise uses the content, and the
// file must be in the factory's own form.
ActionScript DataFactorySharedBase::LoadWithFullPath(const std::string& fullPath) const {
    return LoadFile(fullPath, GetFileName(fullPath));
}

void DataFactorySharedBase::LoadAsync(std::string_view fileName, OnResult onLoadResult) const {
    onLoadResult(Load(fileName));
}

// Being static, it can run in a callback that holds no factory. A DataError discards the
// half-filled script, so callers never see a partial one.
ActionScript DataFactorySharedBase::LoadData(std::string_view bytes, std::string_view fileName, Form form,
                                             bool isServer) {
    auto script = std::make_shared<ActionData>();
    script->scriptFileName = fileName;
    try {
        if (form == Form::XML) {
            script->LoadXML(XmlElement::Parse(bytes), isServer);
        } else {
            ByteReader reader(bytes);
            script->LoadBin(reader, isServer);
        }
        return script;
    } catch (const DataError& failure) {
        Log::Error(Format("cannot load the action script {0}: {1}", fileName, failure.what()));
        return nullptr;
    }
}

ActionScript DataFactorySharedBase::LoadFile(const std::string& path, std::string_view fileName) const {
    std::optional<std::string> bytes = Files::Read(path);
    return bytes ? LoadData(*bytes, fileName, _form, IsServer) : nullptr;
}

std::string ClientDataFactoryAction::GetFilePath(std::string_view fileName) const {
    return ClientPathUtil::GetReleasePath_Action(fileName);
}

// Blocks the calling thread until the content has arrived.
ActionScript ClientDataFactoryAction::Load(std::string_view fileName) const {
    Asset<FileContent> file = Content::Instance().Load<FileContent>(GetFilePath(fileName)).Wait();
    return file ? LoadData(file->bytes, fileName, Form::Binary, IsServer) : nullptr;
}

void ClientDataFactoryAction::LoadAsync(std::string_view fileName, OnResult onLoadResult) const {
    Content::Instance()
        .Load<FileContent>(GetFilePath(fileName))
        .Then([name = std::string(fileName), isServer = IsServer, onLoadResult](Asset<FileContent> file) {
            onLoadResult(file ? LoadData(file->bytes, name, Form::Binary, isServer) : nullptr);
        });
}

std::string DataFactoryAction::GetFilePath(std::string_view fileName) const {
    return Format("{0}../ActionData/{1}_Binary.bytes", TablesFolder(), fileName);
}

std::string DataFactoryAction_XML::GetFilePath(std::string_view fileName) const {
    std::string sources = TablesFolder() + "../../../../../Table/XML/ActionScript";
    // The folder is the part before the first underscore: "Mage_Attack_1" lies in "Mage". Without
    // an underscore, find returns npos and the whole name is the folder.
    std::string_view folder = fileName.substr(0, fileName.find('_'));
    // An empty name, or one that starts with an underscore, gives the root folder of the sources.
    return folder.empty() ? sources : Format("{0}/{1}/{2}.XML", sources, folder, fileName);
}

std::string ClientDataFactoryAction_XML::GetFilePath(std::string_view fileName) const {
    return ClientPathUtil::GetDebugPath_Action(fileName);
}

}
