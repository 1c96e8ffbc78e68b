#pragma once

#include "client/features/collections/CollectionBrowser.h"
#include "client/features/pets/UIPetSubPanel.h"

namespace vanta {

// The collections of pets. The server registers each pet by itself.
class UISubPanel_PetCollection : public UIPetSubPanel {
public:
    bool OnBack() override { return _browser->CloseFilter(); }

protected:
    void Init() override;

private:
    Ref<CollectionBrowser> _browser;
};

}
