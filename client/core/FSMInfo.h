#pragma once

namespace vanta {

// The state of a state machine whose owner drives it in every frame: UpdateTime; then, if Next differs from Cur or
// IsTrans says so, the end of the state, TransNext and the beginning of the new one; then the state's update.
template <class T>
struct FSMInfo {
    T Cur{};
    T Next{};
    bool forceTrans = false;
    bool isTransByEndTime = false;
    // Both count down, in seconds.
    float timeMin = 0;
    float timeEnd = 0;

    void Clear() { *this = {.isTransByEndTime = true}; }

    T GetState() const { return Cur; }
    T GetNextState() const { return Next; }
    void SetNext(T next, bool isForce) {
        Next = next;
        forceTrans = isForce;
    }

    void EndCurState(float endtime) { timeEnd = endtime; }
    void EndCurStateImmedietly() {
        timeEnd = 0;
        isTransByEndTime = true;
    }

    void UpdateTime(float dt) {
        timeMin -= dt;
        timeEnd -= dt;
    }
    bool IsTrans() const { return forceTrans || (isTransByEndTime && timeEnd <= 0); }
    void TransNext() {
        Cur = Next;
        forceTrans = false;
    }
};

}
