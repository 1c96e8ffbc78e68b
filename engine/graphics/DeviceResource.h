#pragma once

#include <memory>

namespace engine {

// What the graphics device keeps of a texture, a mesh or a shader.
class DeviceObject {
public:
    explicit DeviceObject(const std::shared_ptr<void>& device) : _device(device) {}
    virtual ~DeviceObject() = default;

    // Whether the device is gone, and all that it kept with it.
    bool IsLost() const { return _device.expired(); }

private:
    std::weak_ptr<void> _device;
};

// Something that is drawn with. It is made on any thread, with or without a graphics device; it goes to the device when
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
