#pragma once

#include <cstdint>
#include <functional>

#include "client/ui/UIBase.h"

namespace vanta {

// The buttons by which the player chooses how many of a product to buy: at least one, at most as many as are left.
class BMAmount : public UICard {
public:
    template <class Visitor>
    static void Members(Visitor&& member) {
        member("isFirstStepWhole", &BMAmount::isFirstStepWhole);
    }

    // From 1 the buttons for 5 and 10 more lead to 5 and 10.
    bool isFirstStepWhole = false;
    std::function<void()> onChanged;

    int Amount() const { return _amount; }
    // What the player has chosen stays, as far as it can. If no more than 1 can be bought, there is nothing to choose.
    void SetMost(int most);
    // Begins anew, with 1.
    void Reset() { Apply(1); }

protected:
    void Init() override;

private:
    void Add(int step);
    void Apply(int64_t amount);

    int _amount = 1;
    int _most = 1;
};

}
