#pragma once
#include <cstdint>

#include "engine/scene/Handle.h"
#include "framework/reactive/ReactiveProperty.h"
#include "framework/ui/ReactiveCollectionPresenter.h"

namespace configuration {
struct UIViewConfiguration;
}
namespace engine {
class Label;
class SceneObject;
}  // namespace engine
namespace game {
class NotifyCounter;
}

// What windows show over and over. Each line keeps a widget in step with a value for as long as `scope`
// lasts.
namespace game::Show {

using Scope = framework::IDisposeProvider;
template <class T>
using Value = framework::ReadOnlyProperty<T>;

void Number(Scope& scope, const Value<std::int32_t>& value, engine::Handle<engine::Label> label);
// "x80", in the colour of what can't be paid while the balance is short.
void Price(Scope& scope, std::int32_t price, const Value<std::int32_t>& balance,
           const configuration::UIViewConfiguration& ui, engine::Handle<engine::Label> label);
void Visible(Scope& scope, const Value<bool>& value, engine::Handle<engine::SceneObject> object);

// A badge while there is news, or with how much of it there is.
void News(Scope& scope, const Value<bool>& value, engine::Handle<NotifyCounter> badge);
void News(Scope& scope, const Value<std::int32_t>& count, engine::Handle<NotifyCounter> badge);

// How a window words the time that is left.
struct TimeTexts {
    const char* days;   // from one day on: {0} days, {1} hours, {2} minutes
    const char* hours;  // {0} hours, {1} minutes
};
void TimeLeft(Scope& scope, const Value<std::int64_t>& seconds, const TimeTexts& texts,
              engine::Handle<engine::Label> label);

// The same in one unit, for small buttons: "2 d", "5 h", "12 min".
void ShortTimeLeft(Scope& scope, const Value<std::int64_t>& seconds, engine::Handle<engine::Label> label);

// A row for each entry; a reactive list is followed. Whatever is added to the row's scope ends with that row:
//
//     Show::List<QuestView>(scope, quests, view->Quests, [](const Quest& quest, auto row, auto& ofRow) {
//         row->Title->SetText(quest.Title);
//         Subscribe(row->Done->Clicked, ofRow, [quest] { quest.Finish(); });
//     });
template <class TRow, class TEntries, class F>
void List(Scope& scope, const TEntries& entries,
          engine::Handle<framework::ReactiveCollectionLayoutUIView> list, F bind) {
    using Entry = std::decay_t<decltype(*entries.begin())>;
    const auto bindRow = [bind = std::move(bind)](const Entry& entry, engine::Handle<TRow> row) {
        const auto ofRow = framework::Make<framework::CompositeDisposable>();
        bind(entry, row, *ofRow);
        return ofRow;
    };
    scope.AddDisposable(
        framework::Make<framework::ReactiveCollectionPresenter<Entry, TRow>>(entries, bindRow)->Bind(list));
}

}  // namespace game::Show
