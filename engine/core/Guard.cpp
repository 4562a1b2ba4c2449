#include "engine/core/Guard.h"

#include "engine/core/Log.h"
#include "engine/core/Ref.h"
#include "engine/core/Task.h"

namespace engine {

void ReportFailure(std::string_view where, std::exception_ptr error) {
    try {
        std::rethrow_exception(error);
    } catch (const DeadHandle& e) {
        LogDebug(where, " ended: ", e.what());
    } catch (const Cancelled& e) {
        LogDebug(where, " ended: ", e.what());
    } catch (const std::exception& e) {
        LogError(where, " failed: ", e.what());
    } catch (...) {
        LogError(where, " failed with an unknown error");
    }
}

}  // namespace engine
