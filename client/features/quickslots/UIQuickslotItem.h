#pragma once

#include "client/features/quickslots/UIQuickslotView.h"

namespace vanta {

// One item of the bag in a quick slot, such as a second weapon. It stays there when the bag has it no more.
class UIQuickslotItem : public UIQuickslotView {
public:
    void Refresh() override;

    void SetContent(const QuickInfos& content) override;
    void Use() override;
    bool CanUse() const override;
    void OnItemChanged(const InstanceItem& item) override;

protected:
    void Init() override;

private:
    QuickInfos _content;
};

}
