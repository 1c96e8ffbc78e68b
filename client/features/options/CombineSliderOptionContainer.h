#pragma once

#include <string>
#include <string_view>

#include "client/Namespace.h"
#include "engine/base/Enum.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Toggle.h"

namespace vanta {

class UIBase;

// A setting with a switch, a check box and an amount, of which it may lack some. Its elements are "tgl_on_{0}",
// "tgl_off_{0}", "tgl_check_{0}", "slr_target_{0}", "lbl_target_{0}", "btn_minus_{0}" and "btn_plus_{0}", by the
// option's name.
class CombineSliderOption {
public:
    struct Parts {
        bool slide = false;
        bool on = false;
        bool off = false;
        bool check = false;
        int min = 0;
        int max = 100;
    };

    CombineSliderOption() = default;
    CombineSliderOption(const CombineSliderOption&) = delete;
    virtual ~CombineSliderOption() = default;

    // Shows a state, without a call of the handlers.
    void InitToggleState(bool enable, bool check);
    void Refresh(int value, bool percent);
    // Fades the slider, and takes no touches while it is disabled.
    void SetEnable(bool enable);
    // The slider and its buttons alone, while the switch is ON or OFF.
    void SetSliderEnable(bool enable);

    // Null for the parts that it lacks.
    Ref<Toggle> tgl_on;
    Ref<Toggle> tgl_off;
    Ref<Toggle> tgl_check;
    Ref<Button> btn_plus;
    Ref<Button> btn_minus;
    Ref<Slider> targetSlider;
    Ref<Label> lbl_value;

protected:
    void Build(UIBase& parents, std::string_view option, const Parts& parts);
    // After a change of what GetCustomName returns for it.
    void SetToggleOFFName();

    // What the setting is now.
    virtual int GetDefaultSlideValue() const { return 0; }
    virtual bool GetDefaultSlideEnable() const { return false; }
    virtual bool GetDefaultSlideCheckEnable() const { return false; }
    // The control shows the setting: the place for SetSliderEnable.
    virtual void SetInitValue() {}

    // The player has changed it. Its sound is played, and its value shown already.
    virtual void OnChangedSlideValue(int /*value*/) {}
    virtual void OnCallbackON(bool /*isOn*/) {}
    virtual void OnCallbackOFF(bool /*isOn*/) {}
    virtual void OnCallbackCheck(bool /*isOn*/) {}
    // Of the OFF toggle. Empty for the template's own text.
    virtual std::string GetCustomName() const { return ""; }

private:
    void BuildSlider(UIBase& parents, std::string_view option, const Parts& parts);
    void Step(int by);
};

// The control of one member of a view's enumeration. The view derives from it to read and write the setting.
template <DeclaredEnum T>
class CombineSliderOptionContainer : public CombineSliderOption {
public:
    void Init(UIBase& parents, T member, const Parts& parts) {
        option = member;
        Build(parents, EnumName(member), parts);
    }

    T option{};
};

}
