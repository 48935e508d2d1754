#pragma once
#include <vector>

namespace game {

// What a file holds of rows that the rules don't have now. It is carried along from file to file, so that a
// row that returns finds its state.
template <class TEntry>
class Rowless {
public:
    // `restore` is given each entry, and says whether it has a row.
    template <class F>
    void Restore(const std::vector<TEntry>& saved, F restore) {
        _entries.clear();
        for (const auto& entry : saved) {
            if (!restore(entry)) _entries.push_back(entry);
        }
    }
    void Add(const std::vector<TEntry>& entries) {
        _entries.insert(_entries.end(), entries.begin(), entries.end());
    }
    void AddTo(std::vector<TEntry>& stored) const {
        stored.insert(stored.end(), _entries.begin(), _entries.end());
    }

private:
    std::vector<TEntry> _entries;
};

}  // namespace game
