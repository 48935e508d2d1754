/*
 * Tests the tree of scene objects by the hooks their components receive. Probes write the object's
 * name and the hook into the fixture's list and may run a test's own code inside a hook, to
 * destroy, switch or throw there. Created, enabled and disabled come at once, within the call that
 * causes them, unless an Assembly holds the first two back; start, update and destroyed wait for
 * the fixture's Frame, which runs one update, finishes destruction and returns the notes of that
 * time.
 */
#include <gmock/gmock.h>

#include <functional>
#include <map>

#include "engine/core/DeferredRelease.h"
#include "engine/scene/SceneSystem.h"

using namespace engine;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

using Notes = std::vector<std::string>;

// Writes down every hook and runs what the test hangs on it.
class Probe : public Component {
public:
    explicit Probe(Notes& notes, std::map<std::string, std::function<void(Probe&)>> acts = {})
        : _notes(notes), _acts(std::move(acts)) {}

private:
    // Writes the note before the act runs, so a hook that throws is still listed, and hooks set
    // off by the act come after it.
    void Note(const std::string& hook) {
        _notes.push_back(Owner().Name() + " " + hook);
        if (auto act = _acts.find(hook); act != _acts.end()) act->second(*this);
    }
    void OnCreated() override { Note("created"); }
    void OnEnabled() override { Note("enabled"); }
    void OnDisabled() override { Note("disabled"); }
    void OnStart() override { Note("start"); }
    void OnUpdate(float) override { Note("update"); }
    void OnDestroyed() override { Note("destroyed"); }

    Notes& _notes;
    std::map<std::string, std::function<void(Probe&)>> _acts;
};

class SceneTest : public testing::Test {
protected:
    // Clears the scene while _notes still exists, as the probes hold only a reference to it and
    // may write on their way out.
    ~SceneTest() override { SceneSystem::Get().Clear(); }

    // Earlier notes are thrown away first, so the result holds only this frame's. A test that
    // cares about hooks from before must call Taken itself.
    Notes Frame() {
        Taken();
        SceneSystem::Get().Update(0.1f);
        SceneSystem::Get().FinishDestroyed();
        DeferredRelease::Get().Drain();
        return Taken();
    }
    Notes Taken() { return std::exchange(_notes, {}); }

    Notes _notes;
};

TEST_F(SceneTest, HooksRunInOrderAndDestroyedOnesChildrenFirst) {
    auto parent = SceneObject::Create("parent");
    parent->AddComponent<Probe>(_notes);
    auto child = SceneObject::Create("child", parent.Get());
    child->AddComponent<Probe>(_notes);
    EXPECT_THAT(Taken(), ElementsAre("parent created", "parent enabled", "child created", "child enabled"));
    EXPECT_THAT(Frame(), ElementsAre("parent start", "child start", "parent update", "child update"));
    EXPECT_THAT(Frame(), ElementsAre("parent update", "child update"));

    parent->SetActive(false);
    EXPECT_THAT(Taken(), ElementsAre("parent disabled", "child disabled"));
    EXPECT_THAT(Frame(), IsEmpty());
    parent->SetActive(true);
    // Destroy disables at once, from the parent down; the destroyed hooks follow in the next
    // frame, from the child up.
    parent->Destroy();
    EXPECT_THAT(Taken(), ElementsAre("parent enabled", "child enabled", "parent disabled", "child disabled"));
    EXPECT_THAT(Frame(), ElementsAre("child destroyed", "parent destroyed"));
}

TEST_F(SceneTest, AnAssemblyStandsWholeBeforeItsFirstHook) {
    auto seesChild = [](Probe& probe) { EXPECT_TRUE(probe.Owner().Find("inner/leaf")); };
    {
        SceneSystem::Assembly assembly;
        auto root = SceneObject::Create("root");
        root->AddComponent<Probe>(_notes,
                                  std::map<std::string, std::function<void(Probe&)>>{{"created", seesChild}});
        auto leaf = SceneObject::Create("leaf", SceneObject::Create("inner", root.Get()).Get());
        {
            // The end of the inner assembly lets no hook run; only the outer one does, and then
            // both objects are created before the first is enabled.
            SceneSystem::Assembly inner;
            leaf->AddComponent<Probe>(_notes);
        }
        EXPECT_THAT(_notes, IsEmpty());
    }
    EXPECT_THAT(_notes, ElementsAre("root created", "leaf created", "root enabled", "leaf enabled"));
}

TEST_F(SceneTest, AnObjectMayEndItselfAndItsNeighboursInAnyHook) {
    for (std::string hook : {"created", "enabled", "start", "update", "disabled", "destroyed"}) {
        SCOPED_TRACE(hook);
        auto root = SceneObject::Create("root");
        auto other = SceneObject::Create("other", root.Get());
        other->AddComponent<Probe>(_notes);
        auto self = SceneObject::Create("self", root.Get());
        self->AddComponent<Probe>(_notes, std::map<std::string, std::function<void(Probe&)>>{
                                              {hook, [&](Probe& probe) {
                                                   other->Destroy();
                                                   probe.Owner().Destroy();
                                                   SceneObject::Create("late", root.Readable());
                                                   EXPECT_EQ(probe.Owner().Name(), "self");
                                               }}});
        Frame();
        // After one frame only the "disabled" and "destroyed" cases still have a living self,
        // since nothing has set off their hook yet; this call does.
        if (self) self->Destroy();
        Frame();
        EXPECT_FALSE(self);
        EXPECT_EQ(self.Readable(), nullptr);
        EXPECT_FALSE(other);
        root->Destroy();
        Frame();
        EXPECT_THAT(SceneSystem::Get().Root().Children(), IsEmpty());
    }
}

TEST_F(SceneTest, AHandleIsFalseAtOnceReadableThisFrameAndThrowsLater) {
    auto object = SceneObject::Create("thing");
    object->Destroy();
    EXPECT_FALSE(object);
    EXPECT_EQ(object.Get(), nullptr);
    EXPECT_EQ(object->Name(), "thing");
    Frame();
    // May take over the place of the destroyed object; the old handle must still tell them apart
    // and throw instead of reaching the new one.
    auto stranger = SceneObject::Create("takes the slot");
    EXPECT_THROW(object->Name(), GameError);
    EXPECT_FALSE(object == stranger);
}

TEST_F(SceneTest, WhatIsMadeUnderADestroyedParentNeverLives) {
    auto parent = SceneObject::Create("parent");
    parent->Destroy();
    auto child = SceneObject::Create("child", parent.Readable());
    child->AddComponent<Probe>(_notes);
    // The child's handle is false from the start although nobody destroyed the child itself, and
    // the frame brings no hook for it, not even "destroyed".
    EXPECT_FALSE(child);
    EXPECT_THAT(Frame(), IsEmpty());
    EXPECT_EQ(child.Readable(), nullptr);
}

TEST_F(SceneTest, AFailingHookDoesNotStopTheOthers) {
    auto fails = [](Probe&) { throw GameError("expected by the test"); };
    SceneObject::Create("bad")->AddComponent<Probe>(
        _notes, std::map<std::string, std::function<void(Probe&)>>{{"update", fails}});
    SceneObject::Create("good")->AddComponent<Probe>(_notes);
    Frame();
    // The bad object shows up again in this second frame, so an error neither ends the round of
    // updates nor switches off the object that threw.
    EXPECT_THAT(Frame(), ElementsAre("bad update", "good update"));
}

TEST_F(SceneTest, SwitchingBackInsideAHookLeavesEveryoneToldTheTruth) {
    auto root = SceneObject::Create("root");
    auto backOn = [root](Probe&) { root->SetActive(true); };
    root->AddComponent<Probe>(_notes,
                              std::map<std::string, std::function<void(Probe&)>>{{"disabled", backOn}});
    SceneObject::Create("child", root.Get())->AddComponent<Probe>(_notes);
    Taken();
    root->SetActive(false);
    // Root is on again before its child is told, so the child hears nothing: for it, nothing has
    // changed.
    EXPECT_THAT(Taken(), ElementsAre("root disabled", "root enabled"));
    EXPECT_THAT(Frame(), ElementsAre("root start", "child start", "root update", "child update"));
}

TEST_F(SceneTest, ReparentingKeepsTheWorldPlacement) {
    auto first = SceneObject::Create("first"), second = SceneObject::Create("second");
    first->SetLocalPosition({1, 2, 3});
    first->SetForward({1, 0, 0});
    second->SetLocalPosition({-4, 0, 1});
    second->SetLocalScale({2, 2, 2});
    second->SetForward({0, 0, -1});
    auto child = SceneObject::Create("child", first.Get());
    child->SetLocalPosition({0, 0, 5});
    const auto near = [](glm::vec3 a, glm::vec3 b) { return glm::distance(a, b) < 1e-4f; };
    EXPECT_TRUE(near(child->Position(), {6, 2, 3}));
    child->SetParent(second.Get());
    EXPECT_TRUE(near(child->Position(), {6, 2, 3}));
    EXPECT_TRUE(near(child->Forward(), {1, 0, 0}));
    EXPECT_TRUE(near(child->LossyScale(), {1, 1, 1}));
    // Facing +x, first puts the child at 1 + 5 = 6. Moving second from {-4, 0, 1} to the origin
    // shifts the child by {4, 0, -1}, from {6, 2, 3} to {10, 2, 2}.
    second->SetPosition({0, 0, 0});
    EXPECT_TRUE(near(child->Position(), {10, 2, 2}));
    EXPECT_THROW(second->SetParent(child.Get()), GameError);
}

TEST_F(SceneTest, SiblingOrderCountsOnlyLivingChildren) {
    auto root = SceneObject::Create("root");
    std::vector<Handle<SceneObject>> child;
    for (auto name : {"a", "b", "c", "d"}) child.push_back(SceneObject::Create(name, root.Get()));
    child[0]->Destroy();
    EXPECT_EQ(child[1]->SiblingIndex(), 0);
    // Among the living b, c, d this move gives d, b, c; the later index of 99 is cut to the last
    // place, 2.
    child[3]->SetSiblingIndex(0);
    EXPECT_EQ(child[3]->SiblingIndex(), 0);
    EXPECT_EQ(child[2]->SiblingIndex(), 2);
    child[3]->SetSiblingIndex(99);
    EXPECT_EQ(child[3]->SiblingIndex(), 2);
}

}  // namespace
