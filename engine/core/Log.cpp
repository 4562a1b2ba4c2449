#include "engine/core/Log.h"

#include <cstdio>
#include <cstdlib>
#include <mutex>

namespace engine {

namespace {
std::mutex mutex;
std::function<void(LogLevel, std::string_view)> sink;
}  // namespace

void WriteLog(LogLevel level, std::string_view text) {
    static const bool showDebug = std::getenv("VANTREL_DEBUG") != nullptr;
    static constexpr const char* names[] = {"debug", "info", "warning", "error"};
    std::lock_guard lock(mutex);
    if (level != LogLevel::Debug || showDebug)
        std::fprintf(stderr, "%s: %.*s\n", names[int(level)], int(text.size()), text.data());
    if (sink) sink(level, text);
}

void SetLogSink(std::function<void(LogLevel, std::string_view)> newSink) {
    std::lock_guard lock(mutex);
    sink = std::move(newSink);
}

}  // namespace engine
