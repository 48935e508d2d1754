#include "configuration/application/PauseService.h"

namespace configuration {
namespace {

class Reason final : public framework::ADisposable {
public:
    Reason(framework::ReactiveProperty<int> count, const PauseService::Flag& source) : _count(count) {
        source.Subscribe(*this, [this](bool pauses) { Set(pauses); });
    }

private:
    void OnDispose() override { Set(false); }
    void Set(bool pauses) {
        if (pauses == _pauses) return;
        _pauses = pauses;
        _count.Set(_count.Get() + (pauses ? 1 : -1));
    }

    framework::ReactiveProperty<int> _count;
    bool _pauses = false;
};

}  // namespace

PauseService::PauseService(Flag applicationPause)
    : _applicationPause(std::move(applicationPause)),
      _pause(framework::Derive([](int reasons) { return reasons > 0; }, _reasons)) {
    (void)RegisterPauseHandle(_applicationPause);
}

std::shared_ptr<framework::IDisposable> PauseService::RegisterPauseHandle(const Flag& reason) {
    auto handle = framework::Make<Reason>(_reasons, reason);
    AddDisposable(handle);
    return handle;
}

}  // namespace configuration
