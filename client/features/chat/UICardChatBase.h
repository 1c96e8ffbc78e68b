#pragma once

#include "client/features/chat/ChatMessage.h"
#include "client/ui/UIBase.h"

namespace engine {
class Graphic;
class Label;
}

namespace vanta {

class DynamicIcon;

// One line of chat as a card: who says it, in which channel, with which marks. It is as high as its text. Pooled cards
// show one line after the other.
class UICardChatBase : public UICard {
public:
    virtual void SetData(const ChatMessage& line);
    const ChatMessage& Line() const { return _data; }

protected:
    void Init() override;
    void SetGreeted() { _data.isGreeted = true; }

private:
    ChatMessage _data;

    Ref<Label> _msg;
    Ref<Graphic> _imgStateBox;
    Ref<Label> _txtStateBox;
    Ref<SceneObject> _objNoticeBox;
    Ref<SceneObject> _objLeadingBox;
    Ref<SceneObject> _objWhisperMeIcon;
    Ref<SceneObject> _objWhisperOrderIcon;
    Ref<DynamicIcon> _imgRankGradeIcon;
};

}
