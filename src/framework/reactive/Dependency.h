#pragma once
#include <memory>
#include <vector>

namespace framework::detail {

// What a value has to do with the values that are computed from it. A change first marks everything that
// follows from it, then brings that up to date, each value after those that it depends on, and only then
// tells the subscribers: so nobody ever hears or reads a combination that never was.
class Dependency : public std::enable_shared_from_this<Dependency> {
public:
    Dependency() = default;
    Dependency(const Dependency&) = delete;
    Dependency& operator=(const Dependency&) = delete;
    virtual ~Dependency();

    // Call after the value has changed. Tells it and what follows from it, now or when the open batch closes.
    // Throws the first failure of a conversion, after everybody has been told.
    void Publish();

    void BringUpToDate() {
        if (_stale) Recompute();
    }

protected:
    void DependOn(std::shared_ptr<Dependency> source);

    // Computes the value anew. True when it is another one.
    virtual bool Compute() { return false; }
    // Tells the subscribers.
    virtual void Tell() = 0;

    bool _untold = false;  // has a value that still has to be told

private:
    friend void CloseBatch();

    void Recompute();
    void MarkFollowers();
    static void Settle();

    std::vector<std::shared_ptr<Dependency>> _sources;
    std::vector<Dependency*> _followers;  // they keep this alive and take themselves out
    bool _stale = false;                  // something that this follows from may have changed
    bool _sourceChanged = false;
};

}  // namespace framework::detail
