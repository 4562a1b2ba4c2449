// Prints what was measured beside what it has to reach: one table, one row a measure.
#pragma once

#include <benchmark/benchmark.h>

#include <ctime>
#include <functional>
#include <string>

// A counter of the benchmark becomes a row by its limit. "ms" is the processor time of one round if no counter is
// called so.
inline void SetLimit(benchmark::State& state, const std::string& what, double limit) {
    state.counters["limit " + what] = limit;
}

// Ends the benchmark: it has reached nothing, and its row says why.
void Fail(benchmark::State& state, const std::string& why);

// Of the calling thread, or of the whole program with those that draw in software.
double ProcessorMs(clockid_t clock);

// Runs one frame for each round of the benchmark and counts its heap allocations too. Before that it runs long enough
// for buffers to grow and pictures to arrive.
void MeasureFrames(benchmark::State& state, double limitMs, const std::function<void()>& frame);

// Runs one drawn frame for each round: how long the middle one took, and the work of all threads that draw in software.
void MeasureDrawing(benchmark::State& state, double limitMs, double limitOfAllThreads, const std::function<void()>& frame);
