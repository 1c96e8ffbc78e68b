#pragma once

#include <cstdint>
#include <functional>

#include "client/ui/UIBase.h"

namespace vanta {

// One of the skills that a pet can learn.
class UICardPetSkill : public UICard {
public:
    std::function<void(int32_t buffId)> onClick;

    // Its buff. The pet may have learnt it.
    void SetData(int32_t buffId, bool isLearnt);
    int32_t PetSkillStatusEffectId() const { return _buffId; }
    void SetSelect(bool isSelected) { SetActive("obj_select", isSelected); }

protected:
    void Init() override;

private:
    int32_t _buffId = 0;
};

}
