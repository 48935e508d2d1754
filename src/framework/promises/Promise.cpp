#include "framework/promises/Promise.h"

namespace framework::detail {

void LogUnhandledRejection(const std::exception_ptr& error) noexcept {
    try {
        std::rethrow_exception(error);
    } catch (...) {
        engine::LogCurrentException("unhandled promise rejection");
    }
}

}  // namespace framework::detail
