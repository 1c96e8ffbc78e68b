#pragma once

#include <memory>

namespace engine {

// The GPU-side object of a texture, a mesh or a shader.
class DeviceObject {
public:
    explicit DeviceObject(const std::shared_ptr<void>& device) : _device(device) {}
    virtual ~DeviceObject() = default;

    // Whether the device is gone, and all its objects with it.
    bool IsLost() const { return _device.expired(); }

private:
    std::weak_ptr<void> _device;
};

// A GPU resource. It can be created on any thread, with or without a graphics device; it is uploaded when it is first
// used for drawing, and again after it has changed.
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
