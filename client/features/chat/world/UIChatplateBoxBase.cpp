#include "client/features/chat/world/UIChatplateBoxBase.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "client/core/text/PlainText.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/social/LoaderChatPolicyData.h"
#include "client/features/chat/ChatLook.h"
#include "client/features/chat/ChatManager.h"
#include "client/features/chat/world/UIChatplateBox.h"
#include "client/ui/UIManager.h"
#include "client/zone/objects/ZoneCharacter.h"
#include "client/zone/visual/ModelBase.h"
#include "engine/base/Unicode.h"
#include "engine/ui/Label.h"

namespace vanta {
namespace {

constexpr Vector2 OutOfSight{-10000, -10000};

// Another's is hidden while it has no name: the bubble would give its place away, too.
bool IsHidden(const ZoneCharacter& zc) {
    return !zc.IsMyPC && !zc.ShowsNameplate();
}

// Those in the lobby and in windows do not.
bool Speaks(const Ref<ZoneCharacter>& zc) {
    return zc && zc->zId != 0 && zc->IsPC() && !zc->HasLoadLevel(eLoadLevelFlag::HideChatPlate);
}

}

void UIChatplateBoxBase::AttachChatplateAsync(Ref<ZoneCharacter> zc) {
    UIManager* ui = UIManager::Existing();
    if (!ui || !ui->IsInitialized() || !Speaks(zc)) return;
    if (zc->Chatplate) return zc->Chatplate->OnCreate(*zc);
    ui->PopPoolObjectAsync<UIChatplateBox>({.parent = ui->GetBillboardCanvas()}, [zc](UIChatplateBox& arrived) {
        // Its object may be someone else by now.
        if (!Speaks(zc) || zc->Chatplate) return UIManager::Instance().PushPoolObject<UIChatplateBox>(&arrived);
        zc->Chatplate = &arrived;
        arrived.OnCreate(*zc);
    });
}

void UIChatplateBoxBase::RemoveChatplate(Ref<UIChatplateBoxBase> chatplate) {
    if (!chatplate) return;
    chatplate->PushPool();
    if (UIManager* ui = UIManager::Existing()) ui->PushPoolObject(chatplate, chatplate->Kind());
}

void UIChatplateBoxBase::ChangeHeight(float height) {
    _height = height;
    UpdatePosition();
}

void UIChatplateBoxBase::Init() {
    _txtMessage = Element<Label>("txt_message");
}

void UIChatplateBoxBase::OnCreate(ZoneCharacter& zc) {
    _zc = &zc;
    _height =
        CellOf(DataManager::Get<LoaderChatPolicyData>().GetChatPolicyData("SpeechBubbleLoc"), &ChatPolicyData::Value1);
    _lines = ChatManager::Instance().OnReceiveChatDel.Subscribe(
        Guarded([this](const ChatMessage& line) { OnReceiveChat(line); }));
    // The names of others are drawn over it.
    Object().SetFirst();
    Clear();
}

void UIChatplateBoxBase::PushPool() {
    Clear();
    _lines = {};
    _zc = nullptr;
}

void UIChatplateBoxBase::OnReceiveChat(const ChatMessage& line) {
    if (!_zc || _zc->Dead() || IsHidden(*_zc) || line.senderCID != _zc->GetCharacterID() || !IsToShow(line)) return;
    Utf16View message(line.message);
    bool isLong = message.Length() > MaxLength;
    _txtMessage->SetText(PlainText(message.Sub(0, MaxLength)) + (isLong ? "..." : ""));
    _txtMessage->SetColor(ChatLook::GetChatTextColor(line.type));
    Object().SetActive(true);
    UpdatePosition();
    CancelCalls("Clear");
    CallLater("Clear", ShowTime, [this] { Clear(); });
}

// A bubble without a line is inactive, and costs nothing.
void UIChatplateBoxBase::Clear() {
    CancelCalls("Clear");
    Object().SetActive(false);
}

void UIChatplateBoxBase::UpdatePosition() {
    // What its name and its gauges take up above the point that the nameplate stands on, in UI units.
    constexpr float NameplateRoom = 44;
    constexpr float UsualNameplateHeight = 2.3f;
    if (!_zc || _zc->Dead() || IsHidden(*_zc)) return Clear();
    Ref<ModelBase> model = _zc->Model();
    float top = model && model->ModelData() ? model->ModelData()->NamePlateHeight : UsualNameplateHeight;
    UIManager& ui = UIManager::Instance();
    Vector3 feet = _zc->Object().Position();
    Vector3 name = ui.GetUIPositionByWorldPosition(feet + Vector3{0, top, 0});
    Vector3 bubble = ui.GetUIPositionByWorldPosition(feet + Vector3{0, top + _height, 0});
    // From afar the name would reach into it.
    float height = std::max(bubble.y, name.y + NameplateRoom);
    RectTransform().SetAnchoredPosition(bubble.z > 0 ? Vector2{std::round(bubble.x), std::round(height)} : OutOfSight);
}

}
