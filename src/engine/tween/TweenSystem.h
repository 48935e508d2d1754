#pragma once
#include <deque>
#include <vector>

#include "engine/core/RecycledMemory.h"
#include "engine/tween/Curve.h"
#include "engine/tween/Tween.h"

namespace engine {

// Keeps and moves all tweens, in the order they were made. The frame drives it.
class TweenSystem {
public:
    static TweenSystem& Get();

    void Update(float deltaTime, float realDeltaTime);
    void Clear();
    std::size_t Count() const { return _running.size(); }
    // Whether there are others than those that go on for ever.
    bool HasPassing() const;

private:
    friend class Tween;
    friend class Sequence;

    struct Child {
        std::uint32_t index;
        double at;
        bool done = false;
    };
    struct Record {
        std::unique_ptr<Motion> motion;
        std::vector<Child, RecycledMemory<Child>>
            children;  // of a sequence, by time, then as they were put in
        Action onUpdate, onComplete;
        Handle<Object> target;
        bool linked = false;
        Easing easing = Easing::OutQuad;
        Curve curve;  // used instead of `easing` when it has keys
        double delay = 0, duration = 0;
        double lastStart = 0;  // of what was appended last
        int loops = 1;
        bool realTime = false, kept = false;

        enum class State { Free, Running, Nested, Finished, Dead } state = State::Free;
        std::uint32_t generation = 0;
        std::uint32_t run = 0;  // counts what breaks off a running update: completing, killing, restarting
        double elapsed = 0;
        int round = 0;
        bool begun = false, failed = false;
    };
    // The outermost tween that is being moved, to notice when a callback has broken it off.
    struct Walk {
        const Record& root;
        std::uint32_t run = root.run;
        bool Broken() const { return root.run != run; }
    };

    Tween Add(std::unique_ptr<Motion> motion, double seconds);
    Record* Find(const Tween& tween);
    void Insert(const Tween& sequence, double at, const Tween& tween);

    // Brings a tween to this time since its making; true when it has reached its end.
    bool MoveTo(const Walk& walk, Record& record, double time);
    void Show(const Walk& walk, Record& record, double time);
    void ShowChildren(const Walk& walk, Record& record, double time);
    void Rewind(Record& record);
    void Finish(Record& record);
    void Complete(Record& record);
    void Kill(const Tween& tween);
    void Restart(const Tween& tween);
    void List(std::uint32_t index);
    void Release(std::uint32_t index);

    static bool TargetGone(const Record& record) { return record.linked && !record.target; }
    static double Length(const Record& record);

    std::deque<Record> _records;  // keeps addresses while tweens are made
    std::vector<std::uint32_t> _free;
    std::vector<std::uint32_t> _running;  // and what the next update lets go
};

}  // namespace engine
