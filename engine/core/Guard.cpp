#include "engine/core/Guard.h"

#include <unordered_set>

#include "engine/core/Log.h"
#include "engine/core/Ref.h"
#include "engine/core/Task.h"

namespace engine {

namespace {

// Nothing when it is an everyday end.
std::string Describe(std::string_view where, std::exception_ptr error) {
    try {
        std::rethrow_exception(error);
    } catch (const DeadHandle& e) {
        LogDebug(where, " ended: ", e.what());
    } catch (const Cancelled& e) {
        LogDebug(where, " ended: ", e.what());
    } catch (const std::exception& e) {
        return Join(where, " failed: ", e.what());
    } catch (...) {
        return Join(where, " failed with an unknown error");
    }
    return {};
}

}  // namespace

void ReportFailure(std::string_view where, std::exception_ptr error) {
    if (const std::string failure = Describe(where, error); !failure.empty()) LogError(failure);
}

void ReportFailingStep(std::string_view where, std::exception_ptr error) {
    static std::unordered_set<std::string> said;
    const std::string failure = Describe(where, error);
    if (!failure.empty() && said.insert(failure).second) LogError(failure, "; it is tried again in every frame");
}

}  // namespace engine
