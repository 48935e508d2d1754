#pragma once
#include <algorithm>

#include "framework/reactive/ReactiveCollection.h"
#include "framework/reactive/ReactiveProperty.h"

namespace framework {

// The same list with every element converted, kept in step with the source until `owner` ends. Each element
// is converted once, however often it moves. (For single values there is Derive.)
template <class S, class F>
auto TransformReadOnly(const ReadOnlyCollection<S>& source, F convert, IDisposeProvider& owner) {
    using T = std::decay_t<std::invoke_result_t<F&, const S&>>;
    std::vector<T> converted;
    converted.reserve(source.Count());
    for (auto& element : source) converted.push_back(convert(element));
    ReactiveCollection<T> target(std::move(converted));
    source.Subscribe(owner, [target, convert](const CollectionChange<S>& change) mutable {
        switch (change.kind) {
            case ChangeKind::Add: return target.Insert(change.index, convert(change.value));
            case ChangeKind::Remove: return target.RemoveAt(change.index);
            case ChangeKind::Move: return target.Move(change.fromIndex, change.index);
            case ChangeKind::Replace: return target.Replace(change.index, convert(change.value));
            case ChangeKind::Reset: return target.Clear();
        }
    });
    return ReadOnlyCollection<T>(target);
}

// True while any of the flags is.
inline ReadOnlyProperty<bool> ObservableAny(std::vector<ReadOnlyProperty<bool>> flags) {
    return DeriveFromAll(
        [](auto& all) { return std::ranges::any_of(all, [](auto& flag) { return flag.Get(); }); },
        std::move(flags));
}

}  // namespace framework
