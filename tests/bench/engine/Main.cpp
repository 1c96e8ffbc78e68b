/*
 * Runs the engine's benchmarks one after another in a single process.
 */
#include "tests/bench/engine/Benchmarks.h"

int main() {
    BenchFrames();
    BenchWaitingRoutines();
    BenchDownwardRays();
}
