#include "engine/core/Callback.h"

namespace engine {

AnyCallback::AnyCallback(const AnyCallback& other) : _body(other._body) {
    if (_body) _body->users.fetch_add(1, std::memory_order_relaxed);
}

AnyCallback::~AnyCallback() {
    if (_body && _body->users.fetch_sub(1, std::memory_order_acq_rel) == 1) delete _body;
}

}  // namespace engine
