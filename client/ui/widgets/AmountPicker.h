#pragma once

#include <cstdint>
#include <functional>
#include <limits>

#include "client/ui/UIBase.h"

namespace vanta {

// The buttons by which the player chooses how many. UI/Amount.frame has them: one fewer and one more, a number that is
// typed after a touch on it, and those that a window needs of the larger steps, as many as possible, and the least.
class AmountPicker : public UICard {
public:
    static constexpr int AsManyAsPossible = std::numeric_limits<int>::max();

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("least", &AmountPicker::least);
        member("isFirstStepWhole", &AmountPicker::isFirstStepWhole);
        member("takesZero", &AmountPicker::takesZero);
    }

    int least = 1;
    // From 1 the larger steps lead to 5, 10 and 100.
    bool isFirstStepWhole = true;
    // A typed 0 stands for the least, and is not refused.
    bool takesZero = true;

    // Both are asked whenever it matters. The player can choose more than is possible, if `most` allows it, but sees
    // that it is too many. Without `possible` that is `most`.
    std::function<int64_t()> most;
    std::function<int64_t()> possible;
    std::function<void()> onChanged;
    // The key pad stands to the right of it, and not in the middle.
    Ref<Rectangle> padNeighbour;

    int Amount() const { return _amount; }
    // What the player has chosen stays, as far as it can.
    void Refresh() override { Choose(_amount); }
    void Reset() { Choose(least); }

    // With these the window decides what a step does, and how a number is typed, and tells what has come of it.
    std::function<void(int change)> onStep;
    std::function<void()> onType;
    void Show(int64_t amount, bool canBeLess, bool canBeMore);

protected:
    void Init() override;
    void OnHide() override;

private:
    int Most() const;
    int Possible() const;
    void Step(int change);
    void Type();
    void Choose(int64_t amount);

    int _amount = 1;
};

}
