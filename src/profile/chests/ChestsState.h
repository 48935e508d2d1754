/*
 * Owns the four chests of a profile and hands them out, read-only through a const state and
 * changeable otherwise. Storing and restoring covers them together, along with a streak that is
 * merely carried from one snapshot to the next.
 */
#pragma once
#include "framework/lifetime/ADisposable.h"
#include "profile/IPersistentState.h"
#include "profile/chests/ChestEntryState.h"

namespace game {

struct ProfileServices;

class ChestsState final : public framework::ADisposable, public IPersistentState<ChestsSnapshot> {
public:
    ChestsState(const ProfileServices& services, const framework::ReadOnlyProperty<bool>& battlePassSkipAds);

    const ChestEntryState& Silver() const { return _silver; }
    const ChestEntryState& Golden() const { return _golden; }
    const ChestEntryState& Obsidian() const { return _obsidian; }
    const ChestEntryState& Materials() const { return _materials; }

    ChestEntryState& Silver() { return _silver; }
    ChestEntryState& Golden() { return _golden; }
    ChestEntryState& Obsidian() { return _obsidian; }
    ChestEntryState& Materials() { return _materials; }

    ChestsSnapshot Store() const override;
    void Restore(const ChestsSnapshot* snapshot) override;

private:
    // A reference, read again whenever the time changes, so the services must outlive this state.
    const ProfileServices& _services;
    ChestEntryState _silver;
    ChestEntryState _golden;
    ChestEntryState _obsidian;
    ChestEntryState _materials;
    int32_t _nonEpicObsidianStreak = 0;  // only kept
};

}  // namespace game
