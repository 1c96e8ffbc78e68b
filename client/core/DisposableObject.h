#pragma once

#include <memory>
#include <utility>

namespace vanta {

// A shared object that any of its holders may dispose of for all of them.
class DisposableObject {
public:
    DisposableObject() = default;
    DisposableObject(const DisposableObject&) = delete;
    DisposableObject& operator=(const DisposableObject&) = delete;
    virtual ~DisposableObject() = default;

    // Only the first call has an effect.
    void Dispose() {
        if (!std::exchange(_isDisposed, true)) OnDispose();
    }
    bool IsDisposed() const { return _isDisposed; }

protected:
    virtual void OnDispose() {}

private:
    bool _isDisposed = false;
};

// Disposes of its target when it is itself disposed of or destroyed:
//
//     Disposer<CoroutineExecutor> _fading = CoroutineManager::Create();
template <class T>
class Disposer final : public DisposableObject {
public:
    Disposer(std::shared_ptr<T> target) : _target(std::move(target)) {}
    ~Disposer() override { Dispose(); }

    // Null once it has been disposed of.
    const std::shared_ptr<T>& Target() const { return _target; }

private:
    void OnDispose() override {
        if (auto target = std::exchange(_target, nullptr)) target->Dispose();
    }

    std::shared_ptr<T> _target;
};

}
