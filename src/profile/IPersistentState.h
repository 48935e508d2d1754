#pragma once

namespace game {

// A part of the profile as its file sees it.
template <class TSnapshot>
class IPersistentState {
public:
    virtual ~IPersistentState() = default;

    // Describes the part completely.
    virtual TSnapshot Store() const = 0;

    // Takes the place of what the part held. Null: the file had no such part. An exception means that the
    // snapshot is unusable; the part is then restored from that of a new player.
    virtual void Restore(const TSnapshot* snapshot) = 0;
};

}  // namespace game
