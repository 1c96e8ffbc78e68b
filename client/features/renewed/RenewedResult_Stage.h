#pragma once

#include <memory>
#include <string_view>

#include "client/Namespace.h"
#include "client/protocol/enums/Item.h"
#include "engine/object/SceneObject.h"

namespace vanta {

class ZonePause;

// How an item fails to be restored: it cracks early, or shatters when all seems well.
enum class eFailureShowTime { NONE, FIRST, SECOND, MAX };

// The stage on which an item is restored, or breaks. Its last child has a set piece for each kind of item and outcome.
// While it stands, it is all that the player sees and hears: the zone, its windows and its music come back when it
// goes.
class RenewedResult_Stage : public Component {
public:
    static constexpr std::string_view Address = "UI/Renewed/RenewedResult_Stage.prefab";

    RenewedResult_Stage();
    ~RenewedResult_Stage() override;

    // Plays one of them. False if there is none, and nothing that would ever end.
    bool SetData(eRenewedItemType item, eFailureShowTime staging);

protected:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    std::unique_ptr<ZonePause> _zonePause;
};

// On each set piece, for its clip.
class RenewedResult_Event : public Component {
public:
    int sound = 0;

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("sound", &RenewedResult_Event::sound);
        member("PlaySoundRenewed", &RenewedResult_Event::PlaySoundRenewed);
        member("AnimationEventSuccess", &RenewedResult_Event::AnimationEventSuccess);
        member("AnimationEvnetFailureFist", &RenewedResult_Event::AnimationEvnetFailureFist);
        member("AnimationEvnetFailureSecond", &RenewedResult_Event::AnimationEvnetFailureSecond);
    }

    void PlaySoundRenewed();
    void AnimationEventSuccess();
    void AnimationEvnetFailureFist();
    void AnimationEvnetFailureSecond();
};

}
