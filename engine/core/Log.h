// One line a happening: what failed, where, and what the game does instead.
#pragma once

#include <functional>
#include <sstream>
#include <string>
#include <string_view>

namespace engine {

enum class LogLevel { Debug, Info, Warning, Error };

// Lines go to standard error; Debug only when VANTREL_DEBUG is set. A sink sees every line as well.
void WriteLog(LogLevel level, std::string_view text);
void SetLogSink(std::function<void(LogLevel, std::string_view)> sink);

template <class... Parts>
std::string Join(const Parts&... parts) {
    std::ostringstream text;
    (text << ... << parts);
    return text.str();
}

template <class... Parts>
void LogDebug(const Parts&... parts) { WriteLog(LogLevel::Debug, Join(parts...)); }
template <class... Parts>
void LogInfo(const Parts&... parts) { WriteLog(LogLevel::Info, Join(parts...)); }
template <class... Parts>
void LogWarning(const Parts&... parts) { WriteLog(LogLevel::Warning, Join(parts...)); }
template <class... Parts>
void LogError(const Parts&... parts) { WriteLog(LogLevel::Error, Join(parts...)); }

}  // namespace engine
