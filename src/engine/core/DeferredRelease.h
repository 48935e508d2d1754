#pragma once
#include <cstddef>
#include <memory>
#include <vector>

namespace engine {

// Memory of finished objects is given back here, once per frame, when no game code is on the stack.
// Objects may therefore end while their own functions run. Single-threaded.
class DeferredRelease {
public:
    static DeferredRelease& Get();

    // Holds what may be the last reference until the next Drain.
    void Keep(std::shared_ptr<void> last);

    // Takes an object whose last reference has gone.
    void Bury(void* object, void (*destroy)(void*));

    // Releases everything, including what the released objects hand in meanwhile. Returns how many.
    std::size_t Drain();

private:
    struct Dead {
        void* object;
        void (*destroy)(void*);
    };

    std::vector<std::shared_ptr<void>> _held, _releasing;
    std::vector<Dead> _dead, _destroying;
    bool _draining = false;
};

}  // namespace engine
