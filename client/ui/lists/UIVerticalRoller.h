#pragma once

#include <functional>
#include <vector>

#include "client/core/CoroutineManager.h"
#include "client/core/util/EasingFunction.h"
#include "client/ui/lists/ReusableScrollRect.h"

namespace vanta {

// Spins a list of one column like the reel of a slot machine. The player cannot move it. Its lines have no spacing.
class UIVerticalRoller {
public:
    struct Spin {
        // If nullopt, it starts from the current position.
        std::optional<int> startIndex;
        int stopIndex = 0;
        // In seconds.
        float delay = 0;
        float duration = 0;
        // All slots show the first entry when it starts, and the last one when it stops.
        bool replaceAllSlots = false;
        Ease easing = Ease::Linear;
    };

    std::function<void()> OnStart;
    std::function<void(const ListData&)> OnFinish;
    bool IsReverse = false;

    explicit UIVerticalRoller(Ref<ReusableScrollRect> scroll);

    // The list is repeated `addCycle` times more, and a roll passes as often through all of that. An empty one is
    // ignored.
    template <std::ranges::range Entries>
    void SetData(const Entries& list, int addCycle) {
        SetEntries({std::begin(list), std::end(list)}, addCycle);
    }
    void Clear();

    // Replaces the running roll. For a routine to await.
    While Roll(const Spin& spin);
    // Ends the roll where it is, without OnFinish.
    void Stop() { _processRoll.Target()->Stop(); }
    // Jumps there immediately.
    void SetTarget(int index);
    int GetCurrentIndex() const;

private:
    void SetEntries(const std::vector<ListData>& list, int addCycle);
    int Count() const { return static_cast<int>(_scroll->GetDataList().size()); }
    int Clamp(int index) const { return std::max(0, std::min(index, Count() - 1)); }
    Routine Run(Spin spin);
    void MoveTo(float line);
    void Show(int index, bool inAllSlots);

    Ref<ReusableScrollRect> _scroll;
    int _cycle = 1;
    Disposer<CoroutineExecutor> _processRoll = CoroutineManager::Create();
};

}
