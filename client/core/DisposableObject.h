#pragma once

#include <memory>
#include <utility>

namespace vanta {

// What several may hold, and any of them may end for all.
class DisposableObject {
public:
    DisposableObject() = default;
    DisposableObject(const DisposableObject&) = delete;
    DisposableObject& operator=(const DisposableObject&) = delete;
    virtual ~DisposableObject() = default;

    // Only the first time counts.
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

    // None once it has been disposed of.
    const std::shared_ptr<T>& Target() const { return _target; }

private:
    void OnDispose() override {
        if (auto target = std::exchange(_target, nullptr)) target->Dispose();
    }

    std::shared_ptr<T> _target;
};

}
