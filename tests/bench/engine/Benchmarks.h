/*
 * The engine's benchmarks, each of which sets up its own run.
 */
#pragma once

void BenchFrames();
void BenchWaitingRoutines();
void BenchDownwardRays();
