#pragma once
#include <algorithm>

#include "framework/lifetime/ADisposable.h"
#include "framework/reactive/ReactiveCollection.h"
#include "framework/ui/APresenter.h"
#include "framework/ui/ReactiveCollectionLayoutUIView.h"

namespace framework {

// Shows a list: one row per model, tied to it by `bind`, whose result ends with the row.
//
//     Add(Make<ReactiveCollectionPresenter<Quest, QuestView>>(quests, [this](const Quest& quest, auto view) {
//             return Make<QuestPresenter>(quest)->Bind(view);
//         })->Bind(view->Quests));
template <class TModel, class TView>
class ReactiveCollectionPresenter final : public APresenter<ReactiveCollectionLayoutUIView> {
public:
    using BindRow = Callback<std::shared_ptr<IDisposable>(const TModel&, engine::Handle<TView>)>;
    // Puts the models in the order to show them; the rows of those it leaves out are hidden.
    using Sort = Callback<std::vector<TModel>(const std::vector<TModel>&)>;

    // Follows the list's changes.
    ReactiveCollectionPresenter(ReadOnlyCollection<TModel> source, BindRow bind, Sort sort = nullptr)
        : _source(std::move(source)), _bind(std::move(bind)), _sort(std::move(sort)) {}
    // A list that doesn't change.
    ReactiveCollectionPresenter(std::vector<TModel> source, BindRow bind, Sort sort = nullptr)
        : ReactiveCollectionPresenter(ReactiveCollection<TModel>(std::move(source)), std::move(bind),
                                      std::move(sort)) {}

protected:
    void OnBind(engine::Handle<ReactiveCollectionLayoutUIView> view, IDisposeProvider& scope) override {
        const auto rows = Make<Rows>(*this, view);
        scope.AddDisposable(rows);
        _source.Follow(scope, [rows = rows.get()](auto& change) { rows->Apply(change); });
        rows->Open();
    }

private:
    struct Row {
        TModel model;
        engine::Handle<engine::SceneObject> view;
        std::shared_ptr<IDisposable> binding;
    };

    // The rows of one binding. A row may end it, by what it does while it is bound or disposed.
    class Rows final : public ADisposable {
    public:
        Rows(ReactiveCollectionPresenter& presenter, engine::Handle<ReactiveCollectionLayoutUIView> view)
            : _presenter(presenter), _view(view) {}

        void Open() {
            _open = true;
            ApplySortingFunction();
        }
        void Apply(const CollectionChange<TModel>& change) {
            if (_ended || !_view) return;
            switch (change.kind) {
                case ChangeKind::Add:
                    Bind(change.value, _view->CreateItemView(static_cast<int>(change.index)));
                    return ApplySortingFunction();
                case ChangeKind::Remove:
                    _view->RemoveItem(Release(change.value));
                    return ApplySortingFunction();
                case ChangeKind::Move:
                    if (const auto* row = Find(change.value)) {
                        _view->SetIndex(row->view, static_cast<int>(change.index));
                    }
                    return ApplySortingFunction();
                case ChangeKind::Replace:
                    if (auto view = Release(change.old)) Bind(change.value, view);
                    return;
                case ChangeKind::Reset: return Clear();
            }
        }

    private:
        void OnDispose() override {
            _ended = true;
            Clear();
        }
        void Clear() {
            for (auto& row : std::exchange(_rows, {})) {
                if (row.binding) row.binding->Dispose();
            }
            if (_view) _view->Clear();
        }
        void Bind(const TModel& model, engine::Handle<engine::SceneObject> view) {
            auto binding = _presenter._bind(model, view->template GetComponent<TView>());
            if (!_ended) {
                _rows.push_back({model, view, std::move(binding)});
            } else if (binding) {
                binding->Dispose();
            }
        }
        // Ends a row and gives back what showed it.
        engine::Handle<engine::SceneObject> Release(const TModel& model) {
            const auto* found = Find(model);
            if (!found) return nullptr;
            const Row row = *found;
            _rows.erase(_rows.begin() + (found - _rows.data()));
            if (row.binding) row.binding->Dispose();
            return row.view;
        }
        const Row* Find(const TModel& model) const {
            const auto at = std::ranges::find(_rows, model, &Row::model);
            return at == _rows.end() ? nullptr : &*at;
        }
        void ApplySortingFunction() {
            if (!_presenter._sort || !_open || _ended) return;
            const auto shown = _presenter._sort(_presenter._source.Items());
            int index = 0;
            for (auto& model : shown) {
                if (const auto* row = Find(model)) _view->SetIndex(row->view, index++);
            }
            for (auto& row : _rows) {
                if (row.view) row.view->SetActive(std::ranges::find(shown, row.model) != shown.end());
            }
        }

        ReactiveCollectionPresenter& _presenter;
        engine::Handle<ReactiveCollectionLayoutUIView> _view;
        std::vector<Row> _rows;
        bool _open = false;  // the first look at the list is complete: from now on it is sorted
        bool _ended = false;
    };

    ReadOnlyCollection<TModel> _source;
    BindRow _bind;
    Sort _sort;
};

}  // namespace framework
