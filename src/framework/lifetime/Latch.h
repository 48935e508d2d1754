#pragma once

namespace framework {

// Holds a flag up while a function runs.
class Latch {
public:
    explicit Latch(bool& flag) : _flag(flag) { _flag = true; }
    Latch(const Latch&) = delete;
    Latch& operator=(const Latch&) = delete;
    ~Latch() { _flag = false; }

private:
    bool& _flag;
};

}  // namespace framework
