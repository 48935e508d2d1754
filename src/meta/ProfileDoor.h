#pragma once
#include <type_traits>
#include <vector>

#include "framework/lifetime/Event.h"

namespace game {

// The one door through which operations change the profile. Whatever an operation changes, also with the help
// of other operations, is one change: when it ends, what follows from the profile is brought up to date, the
// profile is saved once, and only then are others told. The program may die at any moment: the operation has
// happened or it has not.
//
// An operation draws what it will give, checks, pays, and changes. Once it has paid nothing may fail.
class ProfileDoor {
public:
    // `refresh` runs after every change, before it is saved.
    ProfileDoor(framework::Action refresh, framework::Action save)
        : _refresh(std::move(refresh)), _save(std::move(save)) {}
    ProfileDoor(const ProfileDoor&) = delete;
    ProfileDoor& operator=(const ProfileDoor&) = delete;

    // Saves unless the operation is refused.
    template <class F>
    std::invoke_result_t<F&> Do(F operation) {
        return Run(operation, true);
    }
    // For small changes that the next save takes along.
    template <class F>
    std::invoke_result_t<F&> DoUnsaved(F operation) {
        return Run(operation, false);
    }

    // Within an operation it waits for the end.
    void Save();
    // Runs when the present operation is saved, or now.
    void Tell(framework::Action tell);

private:
    template <class F>
    std::invoke_result_t<F&> Run(F& operation, bool save) {
        struct Inside {
            explicit Inside(ProfileDoor& door) : door(door) { ++door._depth; }
            ~Inside() { door.Leave(); }
            ProfileDoor& door;
        } inside(*this);
        if constexpr (std::is_void_v<std::invoke_result_t<F&>>) {
            operation();
            OnChanged(save);
        } else {
            auto result = operation();
            if constexpr (requires { result.Why(); }) {
                if (!result) return result;
            }
            OnChanged(save);
            return result;
        }
    }
    void OnChanged(bool save) {
        _changed = true;
        _saveWanted |= save;
    }
    void Leave() noexcept;

    framework::Action _refresh, _save;
    std::vector<framework::Action> _told;
    int _depth = 0;
    bool _changed = false;
    bool _saveWanted = false;
};

}  // namespace game
