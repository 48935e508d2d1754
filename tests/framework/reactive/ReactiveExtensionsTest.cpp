/*
 * Checks lists and flags that follow their sources. TransformReadOnly repeats each change of the
 * source on converted elements until its owner is disposed, and ObservableAny joins several flags
 * into one.
 */
#include <gmock/gmock.h>

#include "framework/lifetime/CompositeDisposable.h"
#include "framework/reactive/ReactiveExtensions.h"

namespace framework {
namespace {

TEST(ReactiveExtensions, AConvertedListFollowsItsSourceAndConvertsEachElementOnce) {
    ReactiveCollection<int> source({1, 2, 3});
    CompositeDisposable owner;
    int conversions = 0;
    auto texts = TransformReadOnly(
        source,
        [&](int x) {
            ++conversions;
            return std::to_string(x);
        },
        owner);
    source.Insert(1, 9);
    source.Move(0, 3);
    source.RemoveAt(1);
    source.Replace(0, 8);
    EXPECT_THAT(texts.Items(), testing::ElementsAre("8", "3", "1"));
    // Three elements at the start, one inserted and one replaced make five conversions. Move and
    // RemoveAt reuse what was converted before.
    EXPECT_EQ(conversions, 5);
    owner.Dispose();
    // The owner has ended the link, so clearing the source leaves the three texts.
    source.Clear();
    EXPECT_EQ(texts.Count(), 3u);
}

TEST(ReactiveExtensions, AConvertedListStaysInStepAroundElementsThatCannotBeConverted) {
    ReactiveCollection<std::string> source({"1", "one", "2"});
    CompositeDisposable owner;
    auto numbers = TransformReadOnly(
        source, [](const std::string& text) { return std::stoi(text); }, owner);
    source.Add("3");
    source.Add("three");
    // std::stoi throws for "one" and "three", so they have no place in the result and indexes
    // differ between the lists. Moving 0 to 4 in the source moves 1 from the first to the last of
    // three numbers.
    source.Move(0, 4);
    EXPECT_THAT(numbers.Items(), testing::ElementsAre(2, 3, 1));
    source.Replace(0, "4");
    // An element that stops being convertible leaves the result: 4, 2, 3, 1 becomes 4, 3, 1.
    source.Replace(1, "two");
    source.RemoveAt(3);
    source.Add("5");
    EXPECT_THAT(numbers.Items(), testing::ElementsAre(4, 3, 1, 5));
}

TEST(ReactiveExtensions, AnyFlagIsEnough) {
    ReactiveProperty<bool> a, b(true);
    auto any = ObservableAny({a, b});
    EXPECT_TRUE(any.Get());
    b.Set(false);
    EXPECT_FALSE(any.Get());
    a.Set(true);
    EXPECT_TRUE(any.Get());
    EXPECT_FALSE(ObservableAny({}).Get());
}

}  // namespace
}  // namespace framework
