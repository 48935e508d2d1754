/*
 * Binds a list of numbers to a column of labels and checks that the rows follow it. The presenter
 * makes rows from the inactive template, calls the function from BindRow for each and keeps what
 * it returns until the row's binding ends. The counter in the fixture thus tells how many bindings
 * are alive, and Shown tells what can be seen.
 */
#include "engine/ui/Label.h"
#include "framework/SceneTest.h"
#include "framework/ui/ReactiveCollectionPresenter.h"

namespace framework {
namespace {

using engine::Handle;
using engine::Label;
using testing::ElementsAre;

using Presenter = ReactiveCollectionPresenter<int, Label>;

struct ListTest : SceneTest {
    ~ListTest() override {
        // Ending a binding counts down a field of this fixture, so it is done while all fields
        // still exist.
        if (bound) bound->Dispose();
    }

    Presenter::BindRow BindRow() {
        return [this](int number, Handle<Label> row) {
            row->SetText(std::to_string(number));
            ++bindings;
            return Make<DeferredDisposable>([this] { --bindings; });
        };
    }
    std::vector<std::string> Shown() {
        std::vector<std::string> texts;
        // Destroyed rows can stay among the children for a while, and the template and hidden rows
        // are inactive, so both are passed over.
        for (auto& child : list->Children()) {
            if (!child->IsDestroyed() && child->ActiveSelf())
                texts.push_back(child->GetComponent<Label>()->Text());
        }
        return texts;
    }

    Handle<engine::SceneObject> list = Instantiate(R"(
        <column>
            <ReactiveCollectionLayoutUIView keep-existing-elements-offset="true"/>
            <text text="Title"/>
            <text name="Template" active="false"/>
        </column>)");
    // Declared after list because its initializer uses it.
    Handle<ReactiveCollectionLayoutUIView> view = list->GetComponent<ReactiveCollectionLayoutUIView>();
    ReactiveCollection<int> numbers{{1, 2, 3}};
    int bindings = 0;
    std::shared_ptr<IDisposable> bound;
};

TEST_F(ListTest, RowsFollowTheList) {
    bound = Make<Presenter>(numbers, BindRow())->Bind(view);
    EXPECT_THAT(Shown(), ElementsAre("Title", "1", "2", "3"));
    numbers.Remove(2);
    numbers.Insert(1, 7);
    numbers.Move(2, 0);
    const auto* row = list->Children().back().get();
    // The list went from 1, 3 over 1, 7, 3 to 3, 1, 7, so this replaces the 7 in the last row.
    numbers.Replace(2, 9);
    EXPECT_EQ(list->Children().back().get(), row);  // the same row shows the new one
    EXPECT_THAT(Shown(), ElementsAre("Title", "3", "1", "9"));
    EXPECT_EQ(bindings, 3);
    numbers.Clear();
    numbers.Add(5);
    EXPECT_THAT(Shown(), ElementsAre("Title", "5"));
    bound->Dispose();
    numbers.Add(6);
    EXPECT_THAT(Shown(), ElementsAre("Title"));
    EXPECT_EQ(bindings, 0);
}

TEST_F(ListTest, SortingAlsoHidesRows) {
    const auto oddOnesDown = [](std::vector<int> all) {
        std::erase_if(all, [](int x) { return x % 2 == 0; });
        std::ranges::sort(all, std::greater());
        return all;
    };
    bound = Make<Presenter>(numbers, BindRow(), oddOnesDown)->Bind(view);
    numbers.Add(5);
    EXPECT_THAT(Shown(), ElementsAre("Title", "5", "3", "1"));
    // The row for 2 is hidden, not dropped: four numbers keep four bindings while three rows are
    // shown.
    EXPECT_EQ(bindings, 4);
}

TEST_F(ListTest, BindingsEndWithTheViewAndHearNothingMore) {
    bound = Make<Presenter>(numbers, BindRow())->Bind(view);
    list->Destroy();
    // The view has been destroyed, but no frame has passed since. The change must neither fail nor
    // leave a new binding behind.
    numbers.Add(4);
    frame.Step(0.1f);
    EXPECT_EQ(bindings, 0);
    numbers.Remove(1);
    bound->Dispose();
    EXPECT_THAT(log.lines, ElementsAre());
}

TEST_F(ListTest, ARowMayEndTheBindingWhileTheListIsBuilt) {
    std::shared_ptr<Presenter> presenter;
    int made = 0;
    // The lambda holds presenter by reference, and it is assigned before Bind makes the first
    // call.
    presenter = Make<Presenter>(numbers, [&](int number, Handle<Label> row) {
        ++made;
        if (number == 2) presenter->Dispose();
        return BindRow()(number, row);
    });
    bound = presenter->Bind(view);
    numbers.Add(4);
    // Building stops at the second row. The binding returned for it after the Dispose is ended as
    // well, or the count below would be 1.
    EXPECT_EQ(made, 2);
    EXPECT_EQ(bindings, 0);
    EXPECT_THAT(Shown(), ElementsAre("Title"));
    // The view can be bound again afterwards, here to a plain vector.
    bound = Make<Presenter>(std::vector{8}, BindRow())->Bind(view);
    EXPECT_THAT(Shown(), ElementsAre("Title", "8"));
}

}  // namespace
}  // namespace framework
