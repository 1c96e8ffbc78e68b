#pragma once

#include "client/ui/UIBase.h"

namespace engine {
class Label;
}

namespace vanta {

class ZoneCharacter;
struct ChatMessage;

// A speech bubble above a player's character: the beginning of what it has said last, for some seconds. It lies above
// the character's name.
class UIChatplateBoxBase : public UIBase {
public:
    // Gives a player's character its bubble, or clears the one that it has. The first may come only in a later frame.
    static void AttachChatplateAsync(Ref<ZoneCharacter> zc);
    // Null is ignored.
    static void RemoveChatplate(Ref<UIChatplateBoxBase> chatplate);

    eUIDrawType GetDrawType() const override { return eUIDrawType::Billboard; }
    PoolRest RestInPool() const override { return PoolRest::OffInPlace; }

    // Above the top of its model, in the world.
    void ChangeHeight(float height);

protected:
    void Init() override;
    void OnLateFrame() override { UpdatePosition(); }
    // Of this character.
    virtual bool IsToShow(const ChatMessage& line) const = 0;

private:
    // In UTF-16 units.
    static constexpr size_t MaxLength = 14;
    // In seconds.
    static constexpr float ShowTime = 10;

    void OnCreate(ZoneCharacter& zc);
    void PushPool();
    void OnReceiveChat(const ChatMessage& line);
    void Clear();
    void UpdatePosition();

    Ref<ZoneCharacter> _zc;
    Subscription _lines;
    float _height = 0;
    Ref<Label> _txtMessage;
};

}
