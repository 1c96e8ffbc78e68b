/*
 * Moves the features through a play session. EnterGame creates the first ones, resets what exists
 * and leads into EnterZone; ReadyZone starts the time schedules that run every frame, ExitZone
 * stops them, and ExitGame ends with the cleanups. Hooks travel as messages through the manager's
 * own broker and reach the objects that exist at that moment, whereas schedule passes go through
 * Get and so create what is missing. Packets arrive through wrapped handlers that look up their
 * feature first.
 */
#include "client/core/ContentsManager.h"

#include <stdexcept>

#include "client/core/Client.h"
#include "client/core/ContentsBase.h"
#include "client/core/GameSteps.h"
#include "client/core/Neighbours.h"
#include "client/net/NetworkManager.h"
#include "engine/base/Format.h"

namespace vanta {
namespace {

const LeaveGame::Step exitGame(LeaveGame::Contents, [] { ContentsManager::Instance().ExitGame(); });

// These exist, in this order, before anyone hears that the game is entered.
constexpr ContentsType FirstCreated[] = {
    ContentsType::Common,     ContentsType::Punitive,        ContentsType::Morph,      ContentsType::Pet,
    ContentsType::Collection, ContentsType::PKDrop,          ContentsType::WorldMap,   ContentsType::Tutorial,
    ContentsType::HiddenBoss, ContentsType::Ranking,         ContentsType::EventPopup, ContentsType::Trade,
    ContentsType::Buff,       ContentsType::AttendanceCheck,
};

constexpr auto AllTypes = [] {
    std::array<ContentsType, static_cast<size_t>(ContentsType::Max)> types;
    for (size_t i = 0; i < types.size(); ++i) types[i] = static_cast<ContentsType>(i);
    return types;
}();

bool IsKind(ContentsType type) {
    return type > ContentsType::Invalid && type < ContentsType::Max;
}

int CurrentZoneId() {
    return GameScenes::Get().CurrentZoneId();
}

}

ContentsManager::ContentsManager() = default;
ContentsManager::~ContentsManager() = default;

// The reset follows OnCreate. If nothing could be created, ResetContents finds no object and does
// nothing, and the result is null.
ContentsBase<>* ContentsManager::Get(ContentsType type) {
    if (ContentsBase<>* contents = Find(type)) return contents;
    ContentsBase<>* contents = CreateContents(type);
    ResetContents(type);
    return contents;
}

ContentsBase<>& ContentsManager::Require(ContentsType type) {
    ContentsBase<>* contents = Get(type);
    if (!contents) throw std::logic_error(Format("there is no feature of the kind {0}", type));
    return *contents;
}

ContentsBase<>* ContentsManager::Find(ContentsType type) const {
    return IsKind(type) ? _contentsList[static_cast<size_t>(type)].get() : nullptr;
}

void ContentsManager::ResetContents(ContentsType type) {
    if (ContentsBase<>* contents = Find(type)) _messageBroker.Send(*contents, OnReset());
}

void ContentsManager::ResetAllContents() {
    for (ContentsType type : AllTypes) ResetContents(type);
}

void ContentsManager::CleanupContents(ContentsType type) {
    if (ContentsBase<>* contents = Find(type)) _messageBroker.Send(*contents, OnCleanup());
}

void ContentsManager::CleanupAllContents() {
    for (ContentsType type : AllTypes) CleanupContents(type);
}

void ContentsManager::DisposeContents(ContentsType type) {
    ContentsBase<>* contents = Find(type);
    if (!contents) return;
    // The broker has to let go of the listener before the object is destroyed, or it would keep a
    // dangling entry.
    _messageBroker.Remove(*contents);
    _contentsList[static_cast<size_t>(type)].reset();
}

void ContentsManager::DisposeAllContents() {
    // The time schedule goes through Get, so a pass that ran after the disposal would create the
    // features again.
    StopRoutines();
    for (ContentsType type : AllTypes) DisposeContents(type);
}

void ContentsManager::EnterGame() {
    for (ContentsType type : FirstCreated) {
        // CreateContents is used instead of Get because ResetAllContents follows: through Get, a
        // new feature would be reset twice.
        if (!Find(type)) CreateContents(type);
    }
    ResetAllContents();
    _messageBroker.Notify(OnEnterGame());
    // This pass creates the remaining features. They have missed the OnEnterGame message above,
    // but their triggers of that name still run.
    ExecuteAllTriggerSchedule(ContentsScheduleTrigger::OnEnterGame);
    EnterZone();
}

void ContentsManager::EnterZone() {
    _messageBroker.Notify(OnEnterZone{CurrentZoneId()});
    ExecuteAllTriggerSchedule(ContentsScheduleTrigger::OnEnterZone);
}

void ContentsManager::ReadyZone() {
    _messageBroker.Notify(OnReadyZone{CurrentZoneId()});
    ExecuteAllTriggerSchedule(ContentsScheduleTrigger::OnReadyZone);
    StartRoutine(_processTimeSchedule, ProcessTimeSchedule());
}

void ContentsManager::MoveArea() {
    _messageBroker.Notify(OnMoveArea());
    ExecuteAllTriggerSchedule(ContentsScheduleTrigger::OnMoveArea);
    StartRoutine(_processTimeSchedule, ProcessTimeSchedule());
}

void ContentsManager::ExitZone() {
    // Stopped first, so that no time schedule runs between this zone and the next ReadyZone.
    _processTimeSchedule.Stop();
    _messageBroker.Notify(OnExitZone{CurrentZoneId()});
    ExecuteAllTriggerSchedule(ContentsScheduleTrigger::OnExitZone);
}

void ContentsManager::ExitGame() {
    // Triggers come before the hooks here, the reverse of the other transitions, and the cleanups
    // come last so that both still find the state of the features.
    ExecuteAllTriggerSchedule(ContentsScheduleTrigger::OnExitGame);
    _messageBroker.Notify(OnExitGame());
    CleanupAllContents();
}

void ContentsManager::ExecuteAllTriggerSchedule(ContentsScheduleTrigger trigger) {
    ExecuteAll(EventScheduleType::Trigger, ArgumentList(trigger));
}

void ContentsManager::ExecuteAllTimeSchedule() {
    ExecuteAll(EventScheduleType::Time, {});
}

void ContentsManager::ExecuteAllConditionSchedule(const ArgumentList& args) {
    ExecuteAll(EventScheduleType::Condition, args);
}

void ContentsManager::OnCreated() {
    NetworkManager::Instance().BindHandler(*this, FeatureHandlers());
    Client::MessageBroker().Add(*this);
}

void ContentsManager::OnDestroyed() {
    // The client may already be gone at shutdown, and its broker is reached through the instance.
    if (Client::IsExistInstance()) Client::MessageBroker().Remove(*this);
    DisposeAllContents();
}

ContentsManager::Binding& ContentsManager::BindingOf(ContentsType type) {
    // A local static is built on first use. The Registered objects of other source files fill the
    // table during static initialization, whose order across files is not fixed, so a table at
    // namespace scope might not be built yet.
    static std::array<Binding, Count> bindings;
    return bindings.at(static_cast<size_t>(type));
}

std::vector<PacketHandler> ContentsManager::FeatureHandlers() {
    std::vector<PacketHandler> all;
    for (ContentsType type : AllTypes) {
        if (!BindingOf(type).handlers) continue;
        // The handler is copied, so the feature's own list stays unchanged while the copy's call
        // is replaced.
        for (PacketHandler handler : *BindingOf(type).handlers) {
            handler.call = [type, call = std::move(handler.call)](Tracked& manager, const void* packet) {
                // The network layer passes the manager as the receiver, since that is what was
                // bound. Require swaps in the feature, creating it if need be, and throws if there
                // is none.
                call(static_cast<ContentsManager&>(manager).Require(type), packet);
            };
            all.push_back(std::move(handler));
        }
    }
    return all;
}

ContentsBase<>* ContentsManager::CreateContents(ContentsType type) {
    // While the program quits, a kind that has a class yields null as well, so that late calls do
    // not bring features back.
    if (!IsKind(type) || !BindingOf(type).create || FrameLoop::IsQuitting()) return nullptr;
    auto& contents = _contentsList[static_cast<size_t>(type)];
    // The object is stored before OnCreate runs, so a feature that asks for its own Instance there
    // gets this object and not a second one.
    contents = BindingOf(type).create();
    _messageBroker.Add(*contents);
    contents->OnCreate();
    return contents.get();
}

void ContentsManager::ExecuteAll(EventScheduleType type, const ArgumentList& args) {
    for (ContentsType kind : AllTypes) {
        if (ContentsBase<>* contents = Get(kind)) contents->Scheduler().Execute(type, args);
    }
}

Routine ContentsManager::ProcessTimeSchedule() {
    while (true) {
        // Waiting comes first, so the first pass runs in the frame after the start and not inside
        // ReadyZone or MoveArea.
        co_await NextFrame();
        ExecuteAllTimeSchedule();
    }
}

}
