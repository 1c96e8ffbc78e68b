#pragma once

#include <algorithm>
#include <array>
#include <cmath>
#include <functional>
#include <stdexcept>
#include <string>

#include "client/core/Neighbours.h"
#include "client/net/NetworkManager.h"
#include "client/player/ZonePlayer.h"
#include "client/startup/lobby/LobbyManager.h"
#include "client/startup/lobby/LobbyStages.h"
#include "client/startup/lobby/UILobbyCreate.h"
#include "client/startup/scenes/LoadingManager.h"
#include "client/startup/scenes/SceneLoader.h"
#include "client/ui/UIManager.h"
#include "client/zone/ZoneManager.h"
#include "demo/tools/Player.h"
#include "engine/ui/ScrollView.h"

namespace vanta {

// A scripted player who goes from the login into the world. Throws if anything expected does not happen.
class Newcomer : public Player {
public:
    using Player::Player;

    // Each wait begins once no request is under way, but after no more than these seconds.
    double longestReply = 0;

    void Wait(double seconds) {
        auto isAnswered = [] { return !NetworkManager::Existing() || !NetworkManager::Instance().AwaitsReplies(); };
        if (longestReply > 0) _run.RunUntil(isAnswered, longestReply);
        Player::Wait(seconds);
    }

    static bool Sees(std::string_view key) { return static_cast<bool>(SceneObject::FindActive(key)); }
    static bool IsOnStage(eLobbyMoveType stage) {
        LobbyManager* lobby = LobbyManager::Existing();
        return lobby && lobby->LobbyType() == stage && lobby->IsInitLobby();
    }

    void Await(const std::string& what, const std::function<bool()>& hasCome, double seconds = 60) {
        if (!_run.RunUntil(hasCome, seconds)) throw std::runtime_error("waited in vain for " + what);
    }
    void Await(const std::string& key) {
        Await(key, [&] { return Sees(key); });
    }
    // Waits until it is shown and has settled.
    void Push(const std::string& key) {
        Await(key);
        Wait(0.2);
        Tap(key);
        Wait(0.2);
    }
    // Drags the list or page around it until it is in sight. Throws if that does not help.
    void ScrollTo(const std::string& key) {
        Await(key);
        Ref<SceneObject> element = SceneObject::FindActive(key);
        Ref<ScrollView> around = element->FindAbove<ScrollView>();
        if (!around) return;
        std::array<Vector3, 4> corners = around->Element().Corners();
        float bottom = corners[0].y;
        float height = corners[2].y - bottom;
        // Along its left edge nothing but texts takes the finger.
        Place edge{corners[0].x + 8, bottom + height / 2};
        float before = INFINITY;
        for (int turn = 0; turn < 20; ++turn) {
            float at = Place(*element->Get<Rectangle>()).point.y;
            float away = edge.point.y - at;
            // The first and the last of a page stay near its edges.
            bool isAtEnd = std::abs(at - before) < 1 && std::abs(away) < height / 2;
            if (std::abs(away) < height * 0.4f || isAtEnd) return;
            before = at;
            Drag(edge, {0, std::clamp(away, -height * 0.45f, height * 0.45f)});
            // A page that was pulled beyond its end springs back.
            Wait(0.5);
        }
        throw std::runtime_error("it does not come into sight: " + key);
    }
    void Write(const std::string& key, std::string text) {
        Push(key);
        Type(std::move(text));
    }

    void AwaitLogin() {
        Await("the login", [] { return Sees("btn_lobby") && !GameScenes::Get().IsInLoadingSequence(); });
    }
    // From the login to the characters on the server of that card.
    void JoinServer(size_t card) {
        Push("btn_severlist");
        Await("btnJoinServer");
        ChooseCard("obj_servercontent", card);
        Push("btn_lobby");
        AwaitSelection();
    }
    void AwaitCreation() {
        Await("the creation", [] { return IsOnStage(eLobbyMoveType::Create) && Sees("UILobbyCreate"); });
    }
    // Waits until all characters are on the stage, too.
    void AwaitSelection() {
        Await("the selection", [] {
            return IsOnStage(eLobbyMoveType::Select) && Sees("btnJoin") &&
                   LobbyManager::Instance().CharacterObjects().size() == LobbyManager::Instance().LobbyCharacterCount();
        });
        Wait(0.5);
    }
    void AwaitZone() {
        Await("the zone", [] { return SceneLoader::Instance().IsZone() && !LoadingManager::Instance().isLoading(); });
    }

    // With the selected character. Returns once it can walk, and the interface is there.
    void EnterZone() {
        Push("btnJoin");
        AwaitZone();
        Await("the start of the play", [] { return ZonePlayer::Instance().IsReadyComplited(); });
        Wait(2);
    }

    // From the zone to the characters.
    void ReturnToLobby() {
        ZoneManager::SendZoneLeave(eZoneChangeType::GotoLobby);
        AwaitSelection();
    }

    // Where a point of the world is seen.
    static Place OnScreen(Vector3 point) {
        Vector3 seen = UIManager::Instance().GetWorldToScreenPoint(point);
        return {seen.x, seen.y};
    }

    // A slot, or on the other stage a class.
    void TouchStage(int key) {
        for (const auto& place : Scenes::FindAllLive<LobbyCharacterIdentify>()) {
            if (place->Key == key) return Tap(OnScreen(place->Object().Position() + Vector3{0, 1, 0}));
        }
        throw std::runtime_error("the stage has no such place");
    }
    void ChooseClass(eCharacterClass type) {
        AwaitCreation();
        TouchStage(static_cast<int>(type));
        Await("btnCreate");
        Wait(1.2);
    }
    void OpenLooks() {
        Push("btnCreate");
        Wait(1);
    }
    // Cards are 0-based.
    void ChooseCard(std::string_view grid, size_t card) {
        Tap(*SceneObject::FindActive(grid)->Child(card)->Get<Rectangle>());
    }
    void TypeName(std::string name) {
        Push("btnCustomCreate");
        Write("inputNickname", std::move(name));
    }
    void ConfirmName() {
        Push("btnOK");
        Push("btn_yes");
    }
    // From the creation stage to the selection stage.
    void Create(eCharacterClass type, std::string name) {
        ChooseClass(type);
        OpenLooks();
        TypeName(std::move(name));
        ConfirmName();
        AwaitSelection();
    }
    void AddCharacter() {
        Push("btnAdd");
        Push("btn_yes");
    }
};

}
