#pragma once
#include <exception>
#include <utility>

namespace framework {
namespace detail {

void OpenBatch();
void CloseBatch();

}  // namespace detail

// Publishes several changes as one: the subscribers of every property set inside `change` run after all of
// them are set. Who reads a derived value meanwhile gets what follows from the present values.
template <class F>
void Batch(F&& change) {
    detail::OpenBatch();
    try {
        change();
    } catch (...) {
        auto error = std::current_exception();
        detail::CloseBatch();
        std::rethrow_exception(error);
    }
    detail::CloseBatch();
}

}  // namespace framework
