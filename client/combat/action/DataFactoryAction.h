#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "client/Namespace.h"

namespace vanta {

class ActionData;
using ActionScript = std::shared_ptr<const ActionData>;

// Loads an action script by name. One that is missing or corrupt is logged, and gives null.
class DataFactorySharedBase {
public:
    using OnResult = std::function<void(ActionScript)>;

    // Only the servers' events are kept.
    bool IsServer = false;

    virtual ~DataFactorySharedBase() = default;

    virtual std::string GetFilePath(std::string_view fileName) const = 0;
    // The name of the script in a file.
    static std::string GetFileName(std::string_view path);

    // From the disk, synchronously.
    virtual ActionScript Load(std::string_view fileName) const;
    ActionScript LoadWithFullPath(const std::string& fullPath) const;
    // Calls back synchronously, unless the factory has to wait for its bytes.
    virtual void LoadAsync(std::string_view fileName, OnResult onLoadResult) const;

protected:
    enum class Form { Binary, XML };

    explicit DataFactorySharedBase(Form form) : _form(form) {}
    static ActionScript LoadData(std::string_view bytes, std::string_view fileName, Form form, bool isServer);

private:
    ActionScript LoadFile(const std::string& path, std::string_view fileName) const;

    Form _form;
};

// The game's own: the binary form, from the content.
class ClientDataFactoryAction : public DataFactorySharedBase {
public:
    ClientDataFactoryAction() : DataFactorySharedBase(Form::Binary) {}
    std::string GetFilePath(std::string_view fileName) const override;
    ActionScript Load(std::string_view fileName) const override;
    void LoadAsync(std::string_view fileName, OnResult onLoadResult) const override;
};

// The servers': the binary form, from beside the tables.
class DataFactoryAction : public DataFactorySharedBase {
public:
    DataFactoryAction() : DataFactorySharedBase(Form::Binary) {}
    std::string GetFilePath(std::string_view fileName) const override;
};

// The sources, as they are found from the tables' folder,
class DataFactoryAction_XML : public DataFactorySharedBase {
public:
    DataFactoryAction_XML() : DataFactorySharedBase(Form::XML) {}
    std::string GetFilePath(std::string_view fileName) const override;
};

// and from the project's.
class ClientDataFactoryAction_XML : public DataFactorySharedBase {
public:
    ClientDataFactoryAction_XML() : DataFactorySharedBase(Form::XML) {}
    std::string GetFilePath(std::string_view fileName) const override;
};

}
