#pragma once
#include "engine/core/Log.h"
#include "framework/lifetime/Make.h"
#include "ui/window/IWindow.h"

namespace game {

// In place of a window that isn't written yet. Each feature's Missing.cpp lists its own.
template <class T>
class MissingWindow final : public virtual IWindow<T> {
public:
    explicit MissingWindow(std::string name) : _name(std::move(name)) {}

    framework::Promise<T> Open(framework::IDisposeProvider&) override {
        if (Noted) Noted(_name);
        return framework::Promise<T>::Resolved();
    }
    bool IsMissing() const override { return !Noted; }
    void Dispose() override {}

    // A test that takes their place hears of each that is opened.
    static inline framework::Callback<void(const std::string&)> Noted;

private:
    std::string _name;
};

struct Missing {
    std::string name;
    template <class T>
    operator std::shared_ptr<IWindow<T>>() const {
        return framework::Make<MissingWindow<T>>(name);
    }
};

}  // namespace game
