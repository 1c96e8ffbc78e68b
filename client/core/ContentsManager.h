#pragma once

#include <array>
#include <memory>
#include <vector>

#include "client/core/Filling.h"
#include "client/core/MessageBroker.h"
#include "client/core/Singleton.h"
#include "client/net/PacketHandlers.h"
#include "client/protocol/enums/Contents.h"
#include "engine/base/ArgumentList.h"

namespace vanta {

template <class T = void>
class ContentsBase;
template <>
class ContentsBase<void>;

// Holds the state of the features, one object for each ContentsType, and notifies all of them as the player moves
// through the game: their hooks in the order in which they were created; resets, cleanups and schedules in that of
// their kinds. It also receives their packets, each of which creates its feature's object if that does not exist yet.
class ContentsManager : public PersistentSingleton<ContentsManager>, public IListener {
    struct Binding {
        std::unique_ptr<ContentsBase<>> (*create)() = nullptr;
        const std::vector<PacketHandler>* handlers = nullptr;
    };

public:
    template <class T>
    struct Registered : Filling<Binding> {
        Registered() : Filling(BindingOf(T::Type), Bind<T>()) {}
    };

    // The messages that invoke the features' hooks.
    struct OnReset {};
    struct OnCleanup {};
    struct OnEnterGame {};
    struct OnEnterZone {
        int ZoneSettingTableID;
    };
    struct OnReadyZone {
        int ZoneSettingTableID;
    };
    struct OnMoveArea {};
    struct OnExitZone {
        int ZoneSettingTableID;
    };
    struct OnExitGame {};

    ContentsManager();
    ~ContentsManager() override;

    // Creates and resets the object if it does not exist. Null for a kind without a class.
    ContentsBase<>* Get(ContentsType type);
    // The same, but throws instead of returning null.
    ContentsBase<>& Require(ContentsType type);
    // Never creates the object.
    ContentsBase<>* Find(ContentsType type) const;

    // These create nothing either.
    void ResetContents(ContentsType type);
    void ResetAllContents();
    void CleanupContents(ContentsType type);
    void CleanupAllContents();
    void DisposeContents(ContentsType type);
    void DisposeAllContents();

    // Enters the first zone as well.
    void EnterGame();
    void EnterZone();
    void ReadyZone();
    // After a teleport within the zone. Only triggers are notified.
    void MoveArea();
    void ExitZone();
    void ExitGame();

    // A pass creates missing objects as it reaches them.
    void ExecuteAllTriggerSchedule(ContentsScheduleTrigger trigger);
    void ExecuteAllTimeSchedule();
    void ExecuteAllConditionSchedule(const ArgumentList& args);

    // For a hook: the message that has called it.
    template <class T>
    const T* Message() const {
        return _messageBroker.Message<T>();
    }

protected:
    void OnCreated() override;
    void OnDestroyed() override;

private:
    static constexpr size_t Count = static_cast<size_t>(ContentsType::Max);

    template <class T>
    static Binding Bind() {
        Binding binding{[]() -> std::unique_ptr<ContentsBase<>> { return std::make_unique<T>(); }};
        if constexpr (requires { T::Handlers; }) binding.handlers = &T::Handlers;
        return binding;
    }
    static Binding& BindingOf(ContentsType type);
    static std::vector<PacketHandler> FeatureHandlers();

    ContentsBase<>* CreateContents(ContentsType type);
    void ExecuteAll(EventScheduleType type, const ArgumentList& args);
    Routine ProcessTimeSchedule();

    MessageBroker _messageBroker;
    std::array<std::unique_ptr<ContentsBase<>>, Count> _contentsList;
    RoutineHandle _processTimeSchedule;
};

}
