#pragma once

void BenchFrames();
void BenchWaitingRoutines();
