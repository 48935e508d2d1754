/*
 * Builds a converted list and a combined flag on top of the reactive types. The converted list is
 * fed by the source's changes. Elements that failed to convert have no place in it, so one flag
 * per source element records whether it got in, and positions in the target are counted from these
 * flags. Flags and target have to change together.
 */
#pragma once
#include <algorithm>
#include <optional>

#include "framework/reactive/ReactiveCollection.h"
#include "framework/reactive/ReactiveProperty.h"

namespace framework {

// The same list with every element converted, kept in step with the source until `owner` ends. Each element
// is converted once, however often it moves; one that can't be converted is logged and left out. (For single
// values there is Derive.)
template <class S, class F>
auto TransformReadOnly(const ReadOnlyCollection<S>& source, F convert, IDisposeProvider& owner) {
    using T = std::decay_t<std::invoke_result_t<F&, const S&>>;

    struct Follower {
        std::optional<T> Convert(const S& element) {
            std::optional<T> made;
            engine::Guard("converted list", [&] { made.emplace(convert(element)); });
            return made;
        }
        // Counts the converted elements before `index`: with flags true, false, true, source index
        // 2 is place 1 in the target.
        std::size_t Place(std::size_t index) const {
            return static_cast<std::size_t>(std::count(converted.begin(), At(index), true));
        }
        std::vector<bool>::const_iterator At(std::size_t index) const {
            return converted.begin() + static_cast<std::ptrdiff_t>(index);
        }
        void Insert(std::size_t index, std::optional<T> made) {
            converted.insert(At(index), made.has_value());
            if (made) target.Insert(Place(index), std::move(*made));
        }
        void Remove(std::size_t index) {
            const bool there = converted.at(index);
            converted.erase(At(index));
            if (there) target.RemoveAt(Place(index));
        }
        // The target sees a Replace only when both the old and the new element are converted;
        // otherwise it sees a removal, an insertion, or nothing when neither is.
        void Replace(std::size_t index, std::optional<T> made) {
            if (made && converted.at(index)) return target.Replace(Place(index), std::move(*made));
            Remove(index);
            Insert(index, std::move(made));
        }
        void Move(std::size_t from, std::size_t to) {
            const bool there = converted.at(from);
            // Counted before the flag is taken out. With flags true, false, true, moving 0 to 2
            // gives false, true, true, so the target moves 0 to 1.
            const auto place = Place(from);
            converted.erase(At(from));
            converted.insert(At(to), there);
            if (there) target.Move(place, Place(to));
        }

        F convert;
        ReactiveCollection<T> target;
        std::vector<bool> converted;  // for each element of the source
    };

    auto follower = std::make_shared<Follower>(Follower{std::move(convert), {}, {}});
    for (auto& element : source) follower->Insert(follower->converted.size(), follower->Convert(element));
    // The call holds the follower, so the flags and the target live as long as the subscription.
    // Changes that are in the content copied above aren't told again.
    source.Subscribe(owner, [follower](const CollectionChange<S>& change) {
        switch (change.kind) {
            case ChangeKind::Add: return follower->Insert(change.index, follower->Convert(change.value));
            case ChangeKind::Remove: return follower->Remove(change.index);
            case ChangeKind::Move: return follower->Move(change.fromIndex, change.index);
            case ChangeKind::Replace: return follower->Replace(change.index, follower->Convert(change.value));
            case ChangeKind::Reset: follower->converted.clear(); return follower->target.Clear();
        }
    });
    // The view shares the target's content: it stays readable after the owner has ended, but no
    // longer changes.
    return ReadOnlyCollection<T>(follower->target);
}

// True while any of the flags is.
inline ReadOnlyProperty<bool> ObservableAny(std::vector<ReadOnlyProperty<bool>> flags) {
    // All flags are registered as sources up front, so stopping at the first true one misses no
    // later change. An empty list gives false.
    return DeriveFromAll(
        [](auto& all) { return std::ranges::any_of(all, [](auto& flag) { return flag.Get(); }); },
        std::move(flags));
}

}  // namespace framework
