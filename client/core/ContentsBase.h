#pragma once

#include <vector>

#include "client/core/ContentsManager.h"
#include "client/core/CoroutineExecutor.h"
#include "client/core/EventScheduler.h"

namespace vanta {

// The state of one feature. It is created on first use and lives, through all zones and visits to the lobby, until the
// program ends. A feature's class derives from ContentsBase of itself, names its kind, lists the packets that it
// handles if there are any, and registers itself in its source:
//
//     static constexpr ContentsType Type = ContentsType::Mail;
//     static const PacketHandlers<MailContents> Handlers;
//
//     const ContentsManager::Registered<MailContents> mailContents;
template <>
class ContentsBase<void> : public Tracked, public IListener {
public:
    ~ContentsBase() override;

    // Its triggers are those of ContentsScheduleTrigger. Its time schedules run while a zone is ready.
    EventScheduler& Scheduler() { return _scheduler; }

    // An idle executor.
    Executor GetCoroutineFromPool();
    void StopAllCoroutines();

protected:
    // Once: the place to add schedules.
    virtual void OnCreate() {}
    // After its creation, before the lobby, and whenever the game is entered.
    virtual void OnReset() {}
    // Last of all when the game is left.
    virtual void OnCleanup() { StopAllCoroutines(); }

    // The entry hooks run before the triggers of the same name, and so does OnExitZone. Only features that exist by
    // then hear of the first game: those used in the lobby, and `FirstCreated` in ContentsManager.cpp.
    virtual void OnEnterGame() {}
    virtual void OnEnterZone() {}
    virtual void OnReadyZone() {}
    virtual void OnExitZone() {}
    virtual void OnExitGame() {}

private:
    friend class ContentsManager;

    void DeclareHandlers(MessageHandlers& handlers) override;

    std::vector<Executor> _coroutinePool;
    EventScheduler _scheduler;
};

template <class T>
class ContentsBase : public ContentsBase<> {
public:
    static T& Instance() { return dynamic_cast<T&>(ContentsManager::Instance().Require(T::Type)); }
    // Null before the first use and from the quit notice on.
    static T* Existing() {
        ContentsManager* manager = ContentsManager::Existing();
        return manager ? dynamic_cast<T*>(manager->Find(T::Type)) : nullptr;
    }
};

}
