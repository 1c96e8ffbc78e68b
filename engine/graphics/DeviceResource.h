#pragma once

#include <memory>

namespace engine {

// What the graphics device keeps of a texture, a mesh or a shader.
class DeviceObject {
public:
    virtual ~DeviceObject() = default;
};

// Something that is drawn with. It can be made on any thread and without a graphics device; it goes to the device when
// it is first drawn with, and again after it has changed.
class DeviceResource {
public:
    DeviceResource() = default;
    DeviceResource(const DeviceResource&) = delete;
    DeviceResource& operator=(const DeviceResource&) = delete;

protected:
    ~DeviceResource() = default;

private:
    friend class GraphicsDevice;
    mutable std::unique_ptr<DeviceObject> _object;
};

}
